/*
 * Paints in picture units onto a grid of colour samples that is finer than the picture, and
 * averages them down when it saves. Shapes paint straight over what is there, so the order of
 * calls decides what lies in front. Lines, stars, grass and sand all come down to area() and
 * spot(), which leave covered samples alone; land() records the skyline in each column. Changes to
 * the whole picture, such as strokes() and shine(), touch only what has been painted before them.
 */
#include "painting.h"

#include <algorithm>
#include <cmath>

// Blends neighbouring sky colours by height, then adds the glow around the sun. With five colours,
// halfway up gives 4 * 0.5^0.85 = 2.22, so 22 percent of the way from sky[2] to sky[3]. Heights
// outside the sky are clamped. It needs at least two colours and a horizon that is not zero.
vec3 sky_at(const Air& air, vec2 place, float horizon)
{
    const float last = float(air.sky.size() - 1);
    const float position = last * std::pow(glm::clamp((horizon - place.y) / horizon, 0.0f, 1.0f), 0.85f);
    // Stops one short of the last colour so that i + 1 exists; at the very top the weight becomes
    // 1 and gives the last colour exactly.
    const size_t i = std::min(size_t(position), air.sky.size() - 2);
    const float near = 0.9f * std::exp(-5 * glm::length(place - air.sun) / Painting::height);
    return mix(mix(air.sky[i], air.sky[i + 1], position - float(i)), air.glow, near);
}

void Painting::sky(const Air& air, float horizon)
{
    each([&](vec2 place, vec3) {
        const vec3 clear = sky_at(air, place, horizon);
        const float up = (horizon - place.y) / horizon, from_sun = glm::length(place - air.sun) / height;
        const vec2 p = place / 170.0f * vec2(0.6f, 1.5f) + 3.0f;
        const float density = billows(p, 6);
        // Samples the cloud again a small step towards the sun. Where it is thinner there, light
        // gets in and the cloud takes its bright colour. The 0.01 avoids normalizing a zero vector
        // at the sun itself.
        const float behind = billows(p + 0.12f * glm::normalize(air.sun - place + 0.01f), 6);
        const vec3 cloud =
            mix(mix(clear, air.cloud_shade, 0.5f), air.cloud, smoothstep(-0.06f, 0.08f, density - behind));
        // Keeps clouds away from the horizon and from the sun, fading them in over a range of
        // heights and distances.
        const float room = smoothstep(0.0f, 0.25f, up) * smoothstep(0.10f, 0.4f, from_sun);
        // More cover lowers the density a cloud needs: at 0.32 it begins at about 0.57, at 0.55 at
        // about 0.46.
        const float cover = room * smoothstep(0.72f - 0.48f * air.cover, 0.94f - 0.48f * air.cover, density);
        return mix(clear, cloud, 0.85f * cover);
    });
}

// Walks each column of samples from near to far and fills only rows above those already filled, so
// near hills hide far ones without sorting. Columns write only their own samples and skyline
// entry, which lets them run in parallel. The near distance must be above zero: the step is a
// share of the distance, and the projection divides by it.
void Painting::land(const Land& land, const Air& air)
{
    // A point in the landscape that stands for the sun. The lower limit of 1600 applies when the
    // sun is less than about 178 units above the horizon, and keeps slopes from being lit too
    // flatly.
    const vec3 sun{(air.sun.x - width / 2) * 5, std::max(1600.0f, (land.horizon - air.sun.y) * 9), 5400};
    in_parallel(width * fine, [&](size_t column) {
        int top = height * fine;
        const float x = (float(column) + 0.5f) / fine;
        for (float distance = land.near; distance < land.far && top > 0;
             distance += std::min(distance * 0.0014f, 3.0f)) {
            const vec2 p{(x - width / 2) * distance / land.focus, distance};
            const float up = land.height(p);
            // Ground at eye height lands on the horizon; higher ground lands above it, at a
            // smaller row.
            const float row = land.horizon + (land.eye - up) * land.focus / distance;
            const int from = std::max(0, int(std::ceil(row * fine)));
            if (from >= top) continue;
            const float step = 0.6f + distance * 0.0012f;
            // The slope comes from height differences on both sides. The sampling step widens with
            // distance, which smooths out detail too fine to show.
            const vec3 normal =
                glm::normalize(vec3(land.height(p - vec2(step, 0)) - land.height(p + vec2(step, 0)), 2 * step,
                                    land.height(p - vec2(0, step)) - land.height(p + vec2(0, step))));
            const float lit = glm::dot(normal, glm::normalize(sun - vec3(p.x, up, p.y)));
            vec3 colour = land.colour(p, up, normal) * mix(air.shade, air.light, smoothstep(0.0f, 0.42f, lit));
            // Mist sets in between 700 and 3000 and thins with height: at 100 units up about 0.37
            // of it is left.
            const float mist = 0.55f * smoothstep(700.0f, 3000.0f, distance) * std::exp(-up / 100);
            colour = mix(colour, air.haze, 1 - std::exp(-distance / air.clear - mist));
            while (top > from) at(int(column), --top) = colour;
        }
        // The topmost filled row, counted in samples. It stays at the bottom limit if the column
        // shows no land.
        skyline_[column] = top;
    });
}

// Every sample gets the mean colour of its calmest neighbouring square.
void Painting::strokes(int size)
{
    // Reads from a copy, because neighbours and other threads overwrite the samples during the
    // pass.
    const std::vector<vec3> before = colours_;
    const int across = width * fine, down = height * fine;
    // Leaves a margin of size samples unchanged on all sides, so that no square reaches outside
    // the grid.
    in_parallel(size_t(down - 2 * size), [&](size_t row) {
        const int y = int(row) + size;
        for (int x = size; x < across - size; ++x) {
            float calmest = 1e9f;
            // The four squares have this sample as a shared corner; for size 2 each holds 3 by 3
            // samples. A square across an edge varies more and loses, so edges stay sharp while
            // flat parts turn into dabs.
            for (const int left : {x - size, x})
                for (const int top : {y - size, y}) {
                    vec3 sum(0), squares(0);
                    for (int v = top; v <= top + size; ++v)
                        for (int u = left; u <= left + size; ++u) {
                            const vec3 colour = before[size_t(v) * across + u];
                            sum += colour;
                            squares += colour * colour;
                        }
                    const float count = float((size + 1) * (size + 1));
                    // The mean of the squares minus the square of the mean is the variance, taken
                    // for each colour channel.
                    const vec3 mean = sum / count, spread = squares / count - mean * mean;
                    if (const float unrest = spread.x + spread.y + spread.z; unrest < calmest) {
                        calmest = unrest;
                        at(x, y) = mean;
                    }
                }
        }
    });
}

// Fills a polygon row by row between pairs of crossings, so outlines may be concave. The last
// corner joins the first, and corners must not be empty. Here high is the smallest y, as y grows
// downwards.
void Painting::area(const std::vector<vec2>& corners, vec3 colour, float opacity)
{
    const auto [high, low] = std::ranges::minmax(corners, {}, &vec2::y);
    const int last = std::min(height * fine - 1, int(std::floor(low.y * fine)));
    for (int y = std::max(0, int(std::ceil(high.y * fine))); y <= last; ++y) {
        std::vector<float> crossings;
        for (size_t i = 0; i < corners.size(); ++i) {
            const vec2 a = corners[i] * float(fine), b = corners[(i + 1) % corners.size()] * float(fine);
            // One end counts and the other does not, so a corner shared by two edges is not
            // counted twice. Level edges never pass the test, which also keeps the division below
            // from dividing by zero.
            if ((a.y <= float(y)) != (b.y <= float(y)))
                crossings.push_back(mix(a.x, b.x, (float(y) - a.y) / (b.y - a.y)));
        }
        std::ranges::sort(crossings);
        for (size_t i = 0; i + 1 < crossings.size(); i += 2)
            for (int x = std::max(0, int(std::ceil(crossings[i])));
                 x < std::min(width * fine, int(std::ceil(crossings[i + 1]))); ++x)
                if (!covered(x, y)) at(x, y) = mix(at(x, y), colour, opacity);
    }
}

// Builds an outline, down the left side and back up the right, and hands it to area(). The width
// swells from 12 percent at the ends to full in the middle: 10 wide means 1.2 at the tips. It
// needs at least two points, as part divides by one less than their number.
void Painting::line(const std::vector<vec2>& points, float wide, vec3 colour, float opacity)
{
    std::vector<vec2> left, right;
    for (size_t i = 0; i < points.size(); ++i) {
        const vec2 way = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
        const float part = float(i) / float(points.size() - 1),
                    half = wide / 2 * (0.12f + 0.88f * std::sin(3.14159f * part));
        // The tiny offset gives normalize() a direction even where neighbouring points coincide.
        const vec2 side = glm::normalize(vec2(-way.y, way.x) + 1e-5f) * half;
        left.push_back(points[i] + side);
        right.push_back(points[i] - side);
    }
    left.insert(left.end(), right.rbegin(), right.rend());
    area(left, colour, opacity);
}

void Painting::spot(vec2 middle, vec2 radii, vec3 colour, float opacity, float soft)
{
    const vec2 from = (middle - radii) * float(fine), to = (middle + radii) * float(fine);
    for (int y = std::max(0, int(from.y)); y < std::min(height * fine, int(to.y) + 1); ++y)
        for (int x = std::max(0, int(from.x)); x < std::min(width * fine, int(to.x) + 1); ++x) {
            // Distance from the middle as a share of the radii, 1 at the rim. Opacity is full up
            // to 1 - soft and then fades: with soft 0.4, a sample at 0.8 gets half. Soft 0 gives a
            // hard edge.
            const float out = glm::length(((vec2(x, y) + 0.5f) / float(fine) - middle) / radii);
            if (out < 1 && !covered(x, y))
                at(x, y) = mix(at(x, y), colour, opacity * (soft > 0 ? std::min(1.0f, (1 - out) / soft) : 1));
        }
}

void Painting::star(vec2 middle, float size, vec3 colour, float opacity)
{
    const float thin = size * 0.1f;
    area({middle - vec2(size, 0), middle + vec2(0, thin), middle + vec2(size, 0), middle - vec2(0, thin)}, colour,
         opacity);
    area({middle - vec2(0, size), middle + vec2(thin, 0), middle + vec2(0, size), middle - vec2(thin, 0)}, colour,
         opacity);
    spot(middle, vec2(size * 0.32f), colour, opacity);
}

void Painting::shine(vec2 middle, float reach, vec3 colour, float strength)
{
    each([&](vec2 place, vec3 now) {
        const float near = strength * std::exp(-3 * glm::length(place - middle) / reach);
        // Adds light only into the room left below 1: 0.8 with 0.5 added becomes 0.9. The min
        // keeps that room from going negative for samples already brighter than 1.
        return now + (1.0f - glm::min(now, 1.0f)) * near * colour;
    });
}

// Blows each image pixel up to a block of samples and blends it by its alpha. An empty light
// leaves the colours alone. Unlike area() and spot() it does not ask covered(), so figures can
// stand in front of the land.
void Painting::lay(const Image& image, vec2 corner, const std::function<vec3(vec3, vec2)>& light, float opacity)
{
    for (int y = 0; y < image.height * fine; ++y)
        for (int x = 0; x < image.width * fine; ++x) {
            const glm::ivec2 to = glm::ivec2(glm::round(corner * float(fine))) + glm::ivec2(x, y);
            if (to.x < 0 || to.y < 0 || to.x >= width * fine || to.y >= height * fine) continue;
            const Image::Pixel& pixel = image.at(x / fine, y / fine);
            if (!pixel.a) continue;
            vec3 colour = vec3(pixel.r, pixel.g, pixel.b) / 255.0f;
            if (light) colour = light(colour, (vec2(x, y) + 0.5f) / float(fine));
            at(to.x, to.y) = mix(at(to.x, to.y), colour, opacity * float(pixel.a) / 255);
        }
}

void Painting::grass(const std::function<float(float)>& edge, vec3 dark, vec3 lit, vec3 petals, int seed)
{
    Dice dice{unsigned(seed)};
    // Rows step downwards, towards the viewer, so nearer blades overlap farther ones. They reach
    // 1.7 * 194, about 330 units, below the edge.
    for (int row = 0; row < 195; ++row)
        for (int i = 0; i < 380; ++i) {
            const float x = dice.between(0, width), top = edge(x) + 1.7f * float(row);
            // The slack of 20 keeps blades rooted just below the picture, whose tips rise up to 19
            // units.
            if (top > height + 20) continue;
            const vec2 root{x, top}, tip = root + vec2(dice.between(-6, 6), dice.between(-19, -8));
            const float sunlit = dice.between(0.15f, 1) * std::exp(-0.025f * float(row));
            area({root + vec2(-2, 8), root + vec2(2, 8), tip}, mix(dark * dice.between(0.82f, 1.05f), lit, sunlit));
            // Every third row tries five flowers, at i 0, 76, 152, 228 and 304. Those at 76 and
            // 228 take the petal colour and the others are near white.
            if (i % 76 != 0 || row % 3 != 0) continue;
            const vec3 petal = i % 152 ? petals : vec3(0.98f, 0.97f, 0.93f);
            const float size = dice.between(3, 5.2f);
            for (int leaf = 0; leaf < 5; ++leaf) {
                // Five petals a fifth of a turn apart; adding the size turns each flower
                // differently.
                const float angle = 1.2566f * float(leaf) + size;
                const vec2 out = size * vec2(std::cos(angle), 0.75f * std::sin(angle)),
                           side = 0.42f * vec2(-out.y, out.x);
                area({tip, tip + 0.6f * out + side, tip + out, tip + 0.6f * out - side}, petal);
            }
            spot(tip, {1.2f, 1}, {0.93f, 0.72f, 0.28f}, 1, 0);
        }
}

void Painting::save(const std::string& path) const
{
    Image image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            vec3 sum(0);
            // Clamps each sample before averaging, so one overbright sample cannot whiten its
            // whole pixel. The 0.5 added afterwards rounds to nearest and still fits a byte, as
            // 255.5 is cut to 255.
            for (int i = 0; i < fine * fine; ++i)
                sum += glm::clamp(colours_[size_t(y * fine + i / fine) * width * fine + size_t(x * fine + i % fine)],
                                  0.0f, 1.0f);
            sum = sum * 255.0f / float(fine * fine) + 0.5f;
            image.at(x, y) = {uint8_t(sum.x), uint8_t(sum.y), uint8_t(sum.z), 255};
        }
    save_png(image, path);
}

// A Catmull-Rom spline, which passes through all the given points. The ends stand in for their
// missing neighbours. Seven points with 12 steps give 6 * 12 + 1 = 73. Points must not be empty.
std::vector<vec2> curve(const std::vector<vec2>& points, int steps)
{
    std::vector<vec2> line;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const vec2 a = points[i ? i - 1 : 0], b = points[i], c = points[i + 1],
                   d = points[std::min(i + 2, points.size() - 1)];
        for (int step = 0; step < steps; ++step) {
            const float t = float(step) / float(steps), t2 = t * t, t3 = t2 * t;
            line.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t2 +
                                   (3.0f * b - a - 3.0f * c + d) * t3));
        }
    }
    // The steps stop short of the end of each stretch, so the last point is added by itself.
    line.push_back(points.back());
    return line;
}

void paint_sand(Painting& painting, const std::vector<vec2>& way, const std::function<float(float)>& wide, bool flows,
                int grains)
{
    // Returns the place and direction at a share of the way, counted in points rather than length,
    // so sand moves faster where points lie farther apart. It needs two points or more, and
    // neighbours that differ, since it normalizes their difference.
    const auto at = [&](float part) {
        const float place = part * float(way.size() - 1);
        const size_t i = std::min(size_t(place), way.size() - 2);
        return std::pair(mix(way[i], way[i + 1], place - float(i)), glm::normalize(way[i + 1] - way[i]));
    };
    const vec3 silver{0.93f, 0.95f, 1.0f}, dim{0.66f, 0.70f, 0.86f}, gold{1.0f, 0.93f, 0.74f};
    // The spots are very faint but overlap heavily, and together add up to an even glow.
    for (int i = 0; i <= 260; ++i) { // the light of all of them together
        const float part = float(i) / 260;
        const auto [middle, along] = at(part);
        painting.spot(middle, vec2(wide(part) * 1.7f), flows ? silver : dim, flows ? 0.075f : 0.035f);
    }
    Dice dice(23);
    for (int strand = 0; flows && strand < 46; ++strand) { // currents
        const float side = dice.between(-0.9f, 0.9f), from = dice.between(0, 0.7f), length = dice.between(0.12f, 0.4f);
        const float wave = dice.between(0, 6);
        std::vector<vec2> line;
        for (int i = 0; i <= 40; ++i) {
            // A strand may run past the end of the way and is held there; line() copes with the
            // repeated points.
            const float part = std::min(1.0f, from + length * float(i) / 40);
            const auto [middle, along] = at(part);
            line.push_back(middle + vec2(-along.y, along.x) * wide(part) * (side + 0.12f * std::sin(part * 30 + wave)));
        }
        painting.line(line, dice.between(1.2f, 4.5f), strand % 4 ? silver : gold, dice.between(0.12f, 0.4f));
    }
    for (int i = 0; i < grains; ++i) {
        const float part = dice.between(0, 1);
        // The product of two draws gathers grains around the middle, with a few straying up to
        // 1.25 widths out.
        const float across = dice.between(-1, 1) * dice.between(0.25f, 1.25f);
        const auto [middle, along] = at(part);
        vec2 place =
            middle + vec2(-along.y, along.x) * across * wide(part) + vec2(dice.between(-2, 2), dice.between(-2, 2));
        // The seventh power leaves most grains nearly in place and throws a few far: 0.5 moves one
        // by about 1.3 units, 0.9 by about 81.
        if (!flows) place += along * 170.0f * std::pow(dice.between(0, 1), 7.0f); // it frays at its end
        const float size = (flows ? 0.55f : 0.7f) * dice.between(0.6f, 1.5f) * (0.4f + wide(part) / 60);
        const float bright = dice.between(0, 1);
        const vec3 colour = bright < 0.2f ? dim : bright < 0.86f ? silver : gold;
        if (flows)
            painting.line({place - along * size * 2.2f, place, place + along * size * 2.2f}, size * 1.3f, colour, 0.9f);
        else
            painting.spot(place, vec2(size), colour, 0.95f, 0.3f);
        // A sparkle on every 640th grain, so 36000 grains carry 57.
        if (i % 640 == 0) painting.star(place, dice.between(4, 9) * (0.5f + wide(part) / 70), {1, 1, 1}, 0.9f);
    }
}
