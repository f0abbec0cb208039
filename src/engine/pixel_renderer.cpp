// Paints without a graphics card: faster than a driver that compiles shaders for the processor, in far less memory.
#include "engine/pixel_effects.h"
#include "engine/pixel_strip.h"
#include "engine/stretch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <utility>

namespace engine {

namespace {

// place, texel and colour come first, from place_corners or cut. project derives at and values
// from them, so it has to run again whenever place or texel has changed.
struct Corner {
    Vec4 place{0}; // before the division by w
    Vec2 texel{0};
    std::uint32_t colour = 0;
    Vec2 at{0};     // in pixels
    Vec4 values{0}; // texel / w, 1 / w and depth: they grow evenly from pixel to pixel
};

// Of a triangle, for four rows at once. Neighbours share it, and find the same pixels on it.
struct Edge {
    // A level edge has no finite slope. paint_seen doesn't use it for rows within the triangle,
    // and first_pixels brings whatever comes of it back into range.
    Edge(const Corner& low, const Corner& high) : from(low.at), slope((high.at.x - low.at.x) / (high.at.y - low.at.y))
    {
    }
    Floats at(Floats y) const { return from.x + (y - from.y) * slope; }
    Vec2 from;
    float slope;
};

using Rectangle = std::array<const Corner*, 4>; // lower left, lower right, upper left, upper right

constexpr float farthest = 1;

// The first whose middle lies behind an edge: in four rows.
Ints first_pixels(Floats edges)
{
    // Rounds up: truncates and adds one where something was cut off. An edge at 2.5 gives pixel 2,
    // whose middle lies just on it, and one at 2.6 gives 3. The limits keep the conversion to
    // whole numbers defined and turn a NaN into -1e6, because comparing with it is false.
    const Floats middles = smaller(larger(edges, floats(-1e6f)), floats(1e6f)) - 0.5f;
    const Ints below = whole(middles);
    return below - (middles > __builtin_convertvector(below, Floats)); // true is -1
}
int first_pixel(float edge) { return first_pixels(floats(edge))[0]; }

Corner cut(const Corner& a, const Corner& b, float share)
{
    return {glm::mix(a.place, b.place, share), glm::mix(a.texel, b.texel, share), mixed(a.colour, b.colour, share)};
}

const PixelSheet* sheet_of(const Sheet* sheet) { return static_cast<const PixelSheet*>(sheet); }
// Needs the picture too, because the callers scale the relief by its size relative to that of the
// picture.
const PixelSheet* relief_of(const Brush& brush)
{
    return brush.program == Program::map && brush.picture ? sheet_of(brush.relief) : nullptr;
}

// prepare sizes the buffers, open and enter set the part of the canvas that may be painted, and
// take names the mesh for the runs that follow. A run goes through place_corners and project into
// corners_, from there through paint_rectangle or paint_triangle, and ends row by row in
// paint_strip, which changes canvas and depth. leave softens the figures and runs the effects, and
// show stretches the canvas into the window. Row 0 is the lowest.
class PixelRenderer final : public Painter {
public:
    PixelRenderer(int w, int h) { width = w, height = h; }
    TexturePtr make_mask(int w, int h) override { return std::make_shared<PixelSheet>(w, h, true); }
    void update(Texture& texture, int x, int y, const Picture& part) override;
    Picture screenshot() override;
    std::string device_name() const override { return "processor"; }

private:
    std::shared_ptr<Sheet> make_sheet(int w, int h) override { return std::make_shared<PixelSheet>(w, h, false); }
    bool prepare(bool models) override;
    void open(const Box& part) override;
    void enter(const Camera& camera, const Box& viewport, const Box& part) override;
    std::size_t paint_ground(const View& view) override;
    void take(const MeshPtr& mesh) override { mesh_ = mesh.get(); }
    void paint(const Mesh::Run& run, const Brush& brush) override;
    void leave(const Camera& camera) override;
    void show(const std::vector<Box>& changed) override;

    template <class T> void fill(std::vector<T>& canvas, const Box& part, T value) const;
    void place_corners(std::span<const std::uint32_t> indices, const Brush& brush);
    Box around_corners() const;
    void project(Corner& corner, const Brush& brush) const;
    std::optional<Rectangle> rectangle_of(const std::uint32_t* indices) const;
    void paint_rectangle(const Rectangle& corners, const Brush& brush);
    void paint_triangle(const std::uint32_t* indices, const Brush& brush);
    void paint_seen(const Corner& a, const Corner& b, const Corner& c, const Brush& brush);
    void paint_strip(const Strip& strip, const Brush& brush);
    bool is_hidden(const Box& part, float depth, float step) const;
    void hide(std::uint32_t* row, const Strip& strip, Brush::Depth depth);
    void darken_once(std::uint32_t* row, const Strip& strip);

    Pixels canvas_, ground_;
    std::vector<std::size_t> ground_looks_, last_looks_; // of what lies on it, and of the last picture
    std::vector<float> depth_;                           // of what is nearest: -1 to 1
    bool deep_ = false;                                  // this view has begun to fill it; else it holds an older one
    std::vector<std::uint8_t> shaded_;
    std::vector<Box> figures_; // where they stand
    PixelEffects effects_;

    // While a run is painted.
    Box viewport_, open_;
    // Borrowed from take, so the caller has to keep the mesh alive until its last run is painted.
    const Mesh* mesh_ = nullptr;
    std::vector<Corner> corners_;
    std::uint32_t first_corner_ = 0;
    bool bright_ = false;
    PixelReader picture_, relief_;
    Axis across_, down_, relief_across_, relief_down_;
    std::vector<std::uint32_t> row_;
};

void PixelRenderer::update(Texture& texture, int x, int y, const Picture& part)
{
    lost = true;
    static_cast<PixelSheet&>(texture).update(x, y, part);
}

bool PixelRenderer::prepare(bool models)
{
    const bool fits = canvas_.width == width && canvas_.height == height;
    if (!fits) canvas_.fit(width, height);
    // Without models there is no depth: fill then does nothing, paint_strip leaves out hide, and
    // is_hidden says no. shaded_ exists at quality 2 alone, and darken_once doesn't ask for it, so
    // a shadow pass needs both models and that quality.
    depth_.resize(models ? canvas_.all.size() : 0);
    shaded_.resize(models && quality == 2 ? canvas_.all.size() : 0);
    row_.resize(static_cast<std::size_t>(width + 4)); // it ends with four clear pixels
    return !fits;
}

void PixelRenderer::open(const Box& part)
{
    open_ = part;
    // The depth isn't cleared here but by the first run that needs it, so flat views don't pay for
    // it.
    deep_ = false;
    fill(canvas_.all, part, black);
    fill(shaded_, part, std::uint8_t{0});
}

void PixelRenderer::enter(const Camera& camera, const Box& viewport, const Box& part)
{
    viewport_ = viewport, open_ = part;
    if (camera.clear == Camera::Clear::colour) fill(canvas_.all, part, packed(camera.colour) | black);
    // A camera that clears nothing goes on with the depth of the view before, so models of both
    // can hide each other.
    if (camera.clear != Camera::Clear::nothing) deep_ = false;
}

// Rows are `width` apart and the part isn't clipped, so it must lie within the canvas. An empty
// canvas is skipped.
template <class T> void PixelRenderer::fill(std::vector<T>& canvas, const Box& part, T value) const
{
    for (int y = part.low; y < part.high && !canvas.empty(); ++y)
        std::fill_n(canvas.begin() + y * width + part.left, part.right - part.left, value);
}

// What lies still behind all models, such as the place of a battle, is most of what there is to paint: it is kept from
// one picture to the next.
std::size_t PixelRenderer::paint_ground(const View& view)
{
    // What is kept is a picture of the whole canvas, so a view that paints a smaller part gets 0.
    if (view.eye->camera->orthographic || open_.area() != width * height) return 0;
    std::vector<std::size_t> looks;
    for (const Sight& thing : view.things)
        if (thing.stage == 0 && thing.object->mesh)
            looks.push_back(look_of(view, thing));
        else
            break;
    // Counts the looks at the start that are those of the last picture. After A B C, a picture of
    // A B D has 2: A and B are painted and kept, and the next one that begins with A B copies them
    // and returns 2. The first picture has nothing to compare with and keeps nothing.
    const auto still = static_cast<std::size_t>(std::ranges::mismatch(looks, last_looks_).in1 - looks.begin());
    last_looks_ = looks;
    const bool same_size = ground_.width == width && ground_.height == height;
    if (same_size && !ground_looks_.empty() && !renewed_ &&
        std::ranges::mismatch(ground_looks_, looks).in1 == ground_looks_.end()) {
        canvas_.all = ground_.all;
        return ground_looks_.size();
    }
    for (std::size_t i = 0; i < still; ++i) paint_mesh(view.things[i], view.things[i].object->mesh);
    looks.resize(still);
    ground_looks_ = std::move(looks);
    if (still > 0) ground_ = canvas_;
    return still;
}

void PixelRenderer::paint(const Mesh::Run& run, const Brush& brush)
{
    const std::span indices = std::span(mesh_->indices).subspan(run.first, run.count);
    place_corners(indices, brush);
    // Clipped to the open part, because smooth writes to these boxes without asking whether they
    // lie on the canvas.
    if (brush.program == Program::figure && brush.pass == Brush::Pass::fill)
        add(figures_, common(open_, around_corners()));
    const bool flat = brush.depth == Brush::Depth::none;
    // The first run with depth in this view sets the open part to the farthest value; later runs
    // build on it.
    if (!flat && !std::exchange(deep_, true)) fill(depth_, open_, farthest);
    for (std::size_t i = 0; i + 3 <= indices.size(); i += 3)
        if (const auto rectangle = flat && i + 6 <= indices.size() ? rectangle_of(&indices[i]) : std::nullopt) {
            paint_rectangle(*rectangle, brush);
            i += 3; // its other triangle
        } else
            paint_triangle(&indices[i], brush);
}

void PixelRenderer::place_corners(std::span<const std::uint32_t> indices, const Brush& brush)
{
    // Works out the vertices from the lowest to the highest index, so that a lookup is one
    // subtraction: indices from 40 to 47 make 8 corners, of which 42 is the third. An empty run
    // has no lowest index and must not come here.
    const auto [lowest, highest] = std::ranges::minmax(indices);
    first_corner_ = lowest;
    corners_.resize(highest - lowest + 1);
    const Mat4 place = projection_ * brush.world;
    const Vec2 texels = brush.picture ? sheet_of(brush.picture)->size() : Vec2(1);
    const float upwards = glm::length(Vec3(projection_[0][1], projection_[1][1], projection_[2][1]));
    // Colours end at 1. Where more light falls they are kept at half of it.
    bright_ = std::max({brush.tint.r, brush.tint.g, brush.tint.b}) > 1;
    const Vec4 tint = brush.tint * (bright_ ? Vec4(0.5f, 0.5f, 0.5f, 1) : Vec4(1));
    std::uint32_t vertex_colour = white, colour = packed(tint);
    for (std::size_t i = 0; i < corners_.size(); ++i) {
        const Vertex& vertex = mesh_->vertices[lowest + i];
        Corner& corner = corners_[i];
        corner.place = place * Vec4(vertex.x, vertex.y, vertex.z, 1);
        if (brush.outline > 0) { // equally wide wherever the figure stands
            // The length in the scene that one pixel covers at this depth: the height of the view
            // spans 2 * w before the division, and one unit of the scene adds `upwards` to it.
            // With w = 10, upwards = 2 and 500 pixels it is 20 / 1000 = 0.02.
            const float pixel = 2 * corner.place.w / (upwards * pixels_.y);
            const Vec3 out = glm::normalize(glm::mat3(brush.world) * mesh_->normals[lowest + i]);
            corner.place += projection_ * Vec4(out * brush.outline * pixel, 0);
        }
        const Vec2 at = Vec2(vertex.u, vertex.v) * Vec2(brush.cut) + Vec2(brush.cut.z, brush.cut.w);
        corner.texel = Vec2(at.x, 1 - at.y) * texels;
        if (vertex.rgba != vertex_colour) {
            vertex_colour = vertex.rgba;
            // A vertex has red in its lowest byte, where the canvas has blue: 0xFF0000FF, a full
            // red, becomes 0xFFFF0000.
            const std::uint32_t swapped =
                (vertex.rgba & 0xFF00FF00) | (vertex.rgba & 255) << 16 | (vertex.rgba >> 16 & 255);
            colour = packed(unpacked(swapped) * tint);
        }
        corner.colour = colour;
        project(corner, brush);
    }
}

Box PixelRenderer::around_corners() const
{
    constexpr int outline = 4;
    Vec2 low(1e6f), high(-1e6f);
    for (const Corner& corner : corners_) low = glm::min(low, corner.at), high = glm::max(high, corner.at);
    return {static_cast<int>(low.x) - outline, static_cast<int>(low.y) - outline, static_cast<int>(high.x) + outline,
            static_cast<int>(high.y) + outline};
}

void PixelRenderer::project(Corner& corner, const Brush& brush) const
{
    const float near = 1 / corner.place.w;
    corner.at = (Vec2(corner.place) * near * 0.5f + 0.5f) * pixels_;
    if (brush.program == Program::glyph) corner.at = glm::floor(corner.at + 0.5f); // letters stand on whole pixels
    // Edges half way between two pixels always fall to the same side, so that no strip of a neighbour shows.
    if (brush.texels == Texels::sharp || brush.texels == Texels::whole) corner.at += Vec2(-1, 1) / 128.0f;
    corner.at += Vec2(viewport_.left, viewport_.low);
    // Dividing the first two by the third gives the texel back at a pixel: texel 40 at w = 2 is
    // kept as 20 and 0.5.
    corner.values = Vec4(corner.texel * near, near, corner.place.z * near);
}

// Most of what flat layers show: two triangles that stand upright. None: these don't.
std::optional<Rectangle> PixelRenderer::rectangle_of(const std::uint32_t* indices) const
{
    const auto corner = [&](int i) -> const Corner& { return corners_[indices[i] - first_corner_]; };
    const Vec2 low = glm::min(glm::min(corner(0).at, corner(1).at), corner(2).at);
    const Vec2 high = glm::max(glm::max(corner(0).at, corner(1).at), corner(2).at);
    Rectangle corners{};
    unsigned triangles[2]{}; // the corners of each, a bit for one
    for (int i = 0; i < 6; ++i) {
        const Corner& one = corner(i);
        const bool right = one.at.x == high.x, up = one.at.y == high.y;
        // Each of the six corners must lie exactly on a corner of the box around the first
        // triangle, and w must be 1, because a rectangle is painted without dividing by it.
        if ((!right && one.at.x != low.x) || (!up && one.at.y != low.y) || one.place.w != 1) return {};
        corners[right + 2 * up] = &one;
        triangles[i / 3] |= 1u << (right + 2 * up);
    }
    // Together the triangles need all four corners, and the two they share must lie opposite:
    // 0b1001 is lower left and upper right, 0b0110 the other pair. A shape without width or height
    // fails here, as its corners fall together.
    const unsigned diagonal = triangles[0] & triangles[1];
    if ((triangles[0] | triangles[1]) != 0b1111 || (diagonal != 0b1001 && diagonal != 0b0110)) return {};
    // The picture must stand upright as well: a mirrored one passes, one turned by a quarter goes
    // to paint_triangle.
    const Vec2 first = corners[0]->texel, last = corners[3]->texel;
    if (corners[1]->texel != Vec2(last.x, first.y) || corners[2]->texel != Vec2(first.x, last.y)) return {};
    return corners;
}

void PixelRenderer::paint_rectangle(const Rectangle& corners, const Brush& brush)
{
    const Corner &first = *corners[0], &last = *corners[3];
    const Vec2 low = first.at, high = last.at;
    const Box part = common(open_, {first_pixel(low.x), first_pixel(low.y), first_pixel(high.x), first_pixel(high.y)});
    if (part.empty()) return;
    const int count = part.right - part.left;
    // begins is the way from the lower left corner to the middle of the first pixel painted: a
    // corner at 10.25 starts with pixel 10, and begins.x is 0.25. It is larger where the open part
    // cuts the rectangle off. step is below 0 where texels run backwards.
    const Vec2 size = high - low, begins = Vec2(part.left, part.low) + 0.5f - low,
               step = (last.texel - first.texel) / size;
    const auto look_at = [&](const PixelSheet& sheet, Axis& across, Axis& down, Vec2 scale) {
        const Vec2 start = (first.texel + begins * step) * scale;
        across.set(start.x, step.x * scale.x, count, sheet.columns, brush.texels);
        down.set(start.y, step.y * scale.y, part.high - part.low, sheet.rows, brush.texels);
    };
    const PixelSheet *const picture = sheet_of(brush.picture), *const relief = relief_of(brush);
    if (picture) look_at(*picture, across_, down_, Vec2(1));
    // A relief may have another resolution: at half the size of the picture its texels go by half
    // as fast.
    if (relief) look_at(*relief, relief_across_, relief_down_, relief->size() / picture->size());
    for (int y = part.low; y < part.high; ++y) {
        const float up = (static_cast<float>(y - part.low) + begins.y) / size.y;
        const std::uint32_t left = mixed(first.colour, corners[2]->colour, up),
                            right = mixed(corners[1]->colour, last.colour, up);
        Strip strip{part.left,
                    y,
                    count,
                    mixed(left, right, begins.x / size.x),
                    mixed(left, right, (begins.x + static_cast<float>(count - 1)) / size.x),
                    bright_};
        const int line = y - part.low;
        if (picture) strip.texels = picture_.row(*picture, across_, down_, line, count);
        if (relief) strip.relief = relief_.row(*relief, relief_across_, relief_down_, line, count);
        paint_strip(strip, brush);
    }
}

void PixelRenderer::paint_triangle(const std::uint32_t* indices, const Brush& brush)
{
    const auto corner = [&](int i) -> const Corner& { return corners_[indices[i % 3] - first_corner_]; };
    const auto depth = [](const Corner& one) { return one.place.z + one.place.w; };
    if (depth(corner(0)) > 0 && depth(corner(1)) > 0 && depth(corner(2)) > 0)
        return paint_seen(corner(0), corner(1), corner(2), brush);
    Corner corners[4]; // of the part before the camera
    std::size_t count = 0;
    // Walks round the triangle and keeps what lies before the near plane, with a new corner
    // wherever a side crosses it: depths 3 and -1 are cut at 3/4 of the way. One corner behind
    // gives four corners and two triangles, two give one triangle, three give none. The order
    // stays, and with it the side that faces the camera.
    for (int i = 0; i < 3; ++i) {
        const Corner &from = corner(i), &to = corner(i + 1);
        if (depth(from) > 0) corners[count++] = from;
        if ((depth(from) > 0) == (depth(to) > 0)) continue;
        corners[count] = cut(from, to, depth(from) / (depth(from) - depth(to)));
        project(corners[count++], brush);
    }
    for (std::size_t i = 2; i < count; ++i) paint_seen(corners[0], corners[i - 1], corners[i], brush);
}

void PixelRenderer::paint_seen(const Corner& a, const Corner& b, const Corner& c, const Brush& brush)
{
    const Vec2 ab = b.at - a.at, ac = c.at - a.at;
    const float area = ab.x * ac.y - ab.y * ac.x;
    if (area == 0 || (brush.side == Brush::Side::front && area < 0) || (brush.side == Brush::Side::back && area > 0))
        return;
    const auto [leftmost, rightmost] = std::minmax({a.at.x, b.at.x, c.at.x});
    const Corner *lowest = &a, *middle = &b, *highest = &c;
    const auto sort = [](const Corner*& one, const Corner*& other) {
        if (other->at.y < one->at.y) std::swap(one, other);
    };
    sort(lowest, middle), sort(middle, highest), sort(lowest, middle);
    const Box box = common(
        open_, {first_pixel(leftmost), first_pixel(lowest->at.y), first_pixel(rightmost), first_pixel(highest->at.y)});
    if (box.empty()) return; // most triangles of figures lie between the middles of pixels
    const bool deep = brush.depth != Brush::Depth::none;
    // The nearest of the three corners stands for the whole box, so this may miss a hidden
    // triangle but doesn't drop a visible one. The rows get a closer test below.
    if (deep && is_hidden(box, std::min({a.values.w, b.values.w, c.values.w}), 0)) return;

    const Edge long_edge{*lowest, *highest}, lower{*lowest, *middle}, upper{*middle, *highest};
    // to_b turns a way from a, in pixels, into the share of b: the dot product is 1 for the way to
    // b and 0 for the way to c. to_c does so for c, and a gets the rest.
    const Vec2 to_b = Vec2(ac.y, -ac.x) / area, to_c = Vec2(-ab.y, ab.x) / area;
    const Vec4 of_b = b.values - a.values, of_c = c.values - a.values;
    const Vec4 across = of_b * to_b.x + of_c * to_c.x, up = of_b * to_b.y + of_c * to_c.y;
    const PixelSheet *const picture = sheet_of(brush.picture), *const relief = relief_of(brush);
    Ints lefts, rights; // of four rows
    for (int y = box.low; y < box.high; ++y) {
        const int row = (y - box.low) % 4;
        if (row == 0) {
            const Floats middles = static_cast<float>(y) + Floats{0.5f, 1.5f, 2.5f, 3.5f};
            // The edge from the lowest to the highest corner bounds one side; the other changes at
            // the height of the middle corner. Which of them is left depends on the triangle,
            // hence smaller and larger.
            const Floats one = long_edge.at(middles),
                         other = middles < middle->at.y ? lower.at(middles) : upper.at(middles);
            lefts = first_pixels(smaller(one, other)), rights = first_pixels(larger(one, other));
        }
        const int left = std::max(lefts[row], box.left), count = std::min(rights[row], box.right) - left;
        if (count <= 0) continue;
        const Vec2 way = Vec2(left, y) + 0.5f - a.at;
        Strip strip{left, y, count, a.colour, a.colour, bright_, a.values + way.x * across + way.y * up, across};
        if (deep && is_hidden({left, y, left + count, y + 1}, strip.values.w, across.w)) continue;
        // Colours run evenly over the screen, without the division by w that texels get.
        if (a.colour != b.colour || a.colour != c.colour) {
            const auto colour = [&](Vec2 at) {
                const float share_b = glm::dot(at, to_b), share_c = glm::dot(at, to_c);
                return packed(unpacked(a.colour) * (1 - share_b - share_c) + unpacked(b.colour) * share_b +
                              unpacked(c.colour) * share_c);
            };
            strip.left = colour(way);
            strip.right = colour(way + Vec2(count - 1, 0));
        }
        const Vec3 from(strip.values), step(strip.step);
        if (picture) strip.texels = picture_.line(*picture, from, step, count);
        if (relief) {
            const Vec3 scale(relief->size() / picture->size(), 1);
            strip.relief = relief_.line(*relief, from * scale, step * scale, count);
        }
        paint_strip(strip, brush);
    }
}

void PixelRenderer::paint_strip(const Strip& strip, const Brush& brush)
{
    // Texels are coloured where they lie, so the reader must hand out words that may be
    // overwritten. The loops below go in fours and store up to three pixels past the end of the
    // strip: what lies there in row has to be clear, or it would be painted too.
    std::uint32_t* const row = strip.texels ? strip.texels : row_.data();
    colour(row, strip, brush, time_);
    if (brush.pass == Brush::Pass::shadow) darken_once(row, strip);
    if (brush.depth != Brush::Depth::none && !depth_.empty()) hide(row, strip, brush.depth);
    // The depth is written by now, so such a model hides others without being seen itself.
    if (brush.depth == Brush::Depth::alone) return;
    std::uint32_t* const to = canvas_.row(strip.y) + strip.x;
    if (brush.blend == Blend::add)
        for (int x = 0; x < strip.count; x += 4) store(to + x, light_on(load<Four>(row + x), load<Four>(to + x)));
    else
        for (int x = 0; x < strip.count; x += 4) {
            const Four paint = load<Four>(row + x);
            store(to + x, any(~paint & black) ? over(paint, load<Four>(to + x)) : paint);
        }
}

// Something nearer covers all of this part, as most of an outline, and the limbs behind a body. The depth grows by
// `step` from pixel to pixel.
bool PixelRenderer::is_hidden(const Box& part, float depth, float step) const
{
    // One pixel as near as what is stored, or nearer, is enough to say no. The comparison has to
    // match that of hide, where an equal depth counts as seen. Places right of the part are masked
    // out.
    for (int y = part.low; y < part.high && !depth_.empty(); ++y) {
        const float* const nearest = depth_.data() + y * width;
        Floats far = depth + step * Floats{0, 1, 2, 3};
        for (int x = part.left; x < part.right; x += 4, far += 4 * step)
            if (any((Four)((Ints{0, 1, 2, 3} < part.right - x) & (far <= load<Floats>(nearest + x))))) return false;
    }
    return !depth_.empty();
}

void PixelRenderer::hide(std::uint32_t* row, const Strip& strip, Brush::Depth depth)
{
    float* const place = depth_.data() + strip.y * width + strip.x;
    Floats far = strip.values.w + strip.step.w * Floats{0, 1, 2, 3};
    for (int x = 0; x < strip.count; x += 4, far += 4 * strip.step.w) {
        const auto nearest = load<Floats>(place + x);
        const Four paint = load<Four>(row + x) & (Four)(far <= nearest);
        store(row + x, paint);
        // Depth::hidden is tested but leaves no depth. Pixels with an alpha of 0 or 1 keep the old
        // value, so holes in a picture don't hide what lies behind them.
        if (depth != Brush::Depth::hidden) store(place + x, paint >> 24 > 1 ? far : nearest);
    }
}

void PixelRenderer::darken_once(std::uint32_t* row, const Strip& strip)
{
    std::uint8_t* const shaded = shaded_.data() + strip.y * width + strip.x;
    // The first strip to reach a pixel marks it, and later ones are cleared there, so that shadows
    // which overlap don't darken it twice. open resets the marks.
    for (int x = 0; x < strip.count; ++x)
        if (std::exchange(shaded[x], 1)) row[x] = 0;
}

void PixelRenderer::leave(const Camera& camera)
{
    // Comes before the effects, so that they work on softened edges. The boxes are cleared at
    // quality 0 too, or they would pile up.
    if (!figures_.empty() && quality > 0) effects_.smooth(canvas_, figures_);
    figures_.clear();
    for (const PostEffect& effect : camera.effects)
        if (effect.enabled) effects_.paint(effect, canvas_, time_);
}

void PixelRenderer::show(const std::vector<Box>& changed)
{
    shown.clear();
    if (!window_pixels.first) return;
    const bool same_size = width == window_width && height == window_height;
    constexpr int soft = 2; // an enlarged pixel reaches into its neighbours
    // With a canvas 800 wide in a window of 1200, a box from 100 to 200 becomes 148 to 302.
    for (const Box& box : changed)
        shown.push_back(
            same_size ? box
                      : common({0, 0, window_width, window_height},
                               {box.left * window_width / width - soft, box.low * window_height / height - soft,
                                box.right * window_width / width + soft, box.high * window_height / height + soft}));
    stretch(canvas_, window_pixels.first, window_width, window_height, window_pixels.words_in_a_row, shown);
}

Picture PixelRenderer::screenshot()
{
    Picture picture{canvas_.width, canvas_.height, {}};
    picture.rgba.reserve(4 * canvas_.all.size());
    // The canvas begins with its lowest row, the picture with its top one. The shifts bring
    // 0xFF102030 into the order red, green, blue, alpha: 0x10, 0x20, 0x30, 0xFF.
    for (int y = canvas_.height; y-- > 0;)
        for (const std::uint32_t word : std::span(canvas_.row(y), static_cast<std::size_t>(canvas_.width)))
            for (const int part : {16, 8, 0, 24}) picture.rgba.push_back(static_cast<std::uint8_t>(word >> part));
    return picture;
}

}

std::unique_ptr<Renderer> make_pixel_renderer(int width, int height)
{
    return std::make_unique<PixelRenderer>(width, height);
}

}
