/*
 * Paints the world map from two blocks of text signs, one for the ground and one for the things on
 * it. World first colours all pixels in parallel: tone chooses sea, shore, land or road, and aged
 * lays the look of old paper over it. Then peaks and trees are drawn one after another on top. All
 * of this happens on a canvas three times too large, which is shrunk at the end.
 */
#include "world_picture.h"

#include "canvas.h"
#include "noise.h"

#include <fstream>
#include <map>
#include <stdexcept>

using glm::mix;
using glm::vec2;
using glm::vec3;

namespace {

// The canvas measures 1536 x 1176; distances in pixels below are in this size, so 3 of them make
// one of the finished picture.
constexpr int kScale = 3, kWidth = 512 * kScale, kHeight = 392 * kScale;
constexpr int kColumns = 300, kRows = 226; // of the game's world: beyond the far edges it begins anew, and here is sea
constexpr char kSea = '~', kRoad = '-', kSnowRoad = '=';

using Rows = std::vector<std::string>;

// The lines below "ground" and "things" of the map, up to the next empty one.
Rows read_section(const std::filesystem::path& path, const std::string& name)
{
    std::ifstream file(path);
    Rows rows;
    std::string line;
    while (std::getline(file, line) && line != name) {
    }
    while (std::getline(file, line) && !line.empty()) rows.push_back(line);
    // A missing heading and an empty section end in the same error.
    if (rows.empty()) throw std::runtime_error(path.string() + " has no " + name);
    return rows;
}

class World {
public:
    World(const std::filesystem::path& map, const Palette& palette)
        : palette_(palette), ground_(read_section(map, "ground")), things_(read_section(map, "things"))
    {
    }

    Picture paint()
    {
        // A call writes only to its own row, so the threads never meet at a pixel. The signs have
        // to wait for the end of this, or the ground would paint over them.
        in_parallel(kHeight, [&](int y) {
            for (int x = 0; x < kWidth; ++x) canvas_.colour(x, y) = aged(tone({x, y}), {x, y});
        });
        // From top to bottom, so that signs farther down cover those behind them.
        for (int y = 0; y < int(ground_.size()); ++y)
            for (int x = 0; x < int(ground_[y].size()); ++x) draw_sign(x, y);
        return canvas_.shrunk(kScale);
    }

private:
    vec3 colour(const char* name, int tone = 0) const
    {
        const Colour colour = palette_.colour(name, tone);
        return {colour.red, colour.green, colour.blue};
    }

    // About 5.12 x 5.20 pixels, not a whole number, hence the floats.
    static vec2 cell_size() { return {float(kWidth) / kColumns, float(kHeight) / kRows}; }

    char sign(const Rows& rows, vec2 place) const
    {
        // floor instead of a plain cast: -0.5 becomes -1 and counts as outside, while a cast would
        // give 0. Places past the end of a short row are sea as well.
        const int x = int(std::floor(place.x / cell_size().x)), y = int(std::floor(place.y / cell_size().y));
        const bool inside = y >= 0 && y < int(rows.size()) && x >= 0 && x < int(rows[y].size());
        return inside ? rows[y][x] : kSea;
    }

    // The cells have straight edges; a hand with a quill draws them a little off.
    char ground(vec2 place) const
    {
        // The second noise is taken 40 further on, so that x and y do not shift alike. A noise of
        // 0.5 moves nothing, 0.7 moves 7 * 0.2 = 1.4 pixels.
        const vec2 shake{noise(place * 0.035f), noise(place * 0.035f + 40.0f)};
        return sign(ground_, place + 7.0f * (shake - 0.5f));
    }

    // Share of land around a place, for shores and shallows
    float land_near(vec2 place, float distance) const
    {
        int land = 0;
        // Twelve probes on a circle, 30 degrees apart (0.5236 in radians); three on land give
        // 0.25.
        for (int i = 0; i < 12; ++i) {
            const float angle = 0.5236f * i;
            land += ground(place + distance * vec2(std::cos(angle), std::sin(angle))) != kSea;
        }
        return land / 12.0f;
    }

    vec3 tone(vec2 place) const
    {
        const char here = ground(place);
        if (here == kSea) {
            // The coast line lies on the sea side: ink wherever a probe 4 pixels away meets land.
            if (land_near(place, 4) > 0) return colour("ink");
            // Two rings make the water change gradually: 6 of 12 probes at 13 pixels and 3 of 12
            // at 24 give 0.25 + 0.125 = 0.375.
            const float shallows = 0.5f * land_near(place, 13) + 0.5f * land_near(place, 24);
            return mix(mix(colour("water", -1), colour("water"), 0.35f), colour("water", 1), shallows);
        }
        static const std::map<char, std::pair<const char*, int>> tones{
            {'.', {"leaf", 1}},  {'f', {"leaf", 0}},  {'^', {"leaf", 1}},      {'a', {"sand", -1}},
            {'o', {"sand", 0}},  {'b', {"sand", 0}},  {'d', {"parchment", 0}}, {'r', {"parchment", 0}},
            {'s', {"white", 0}}, {'t', {"white", 0}}, {'i', {"white", 0}}};
        const auto found = tones.find(here);
        if (found == tones.end()) return colour("leaf", 1);
        const vec3 land = colour(found->second.first, found->second.second);
        // Roads are looked up without the shake of the ground. Over sea they never show, since
        // that case has returned above.
        const char thing = sign(things_, place);
        return thing == kRoad || thing == kSnowRoad ? mix(land, colour("earth"), 0.6f) : land;
    }

    // Yellowed paper with darker corners
    static vec3 aged(vec3 tone, vec2 place)
    {
        const vec2 from_middle = (place - vec2(kWidth, kHeight) * 0.5f) / vec2(kWidth, kHeight);
        // In a corner from_middle is half in both directions, so the product is 0.5 and the paper
        // 0.25 darker than in the middle.
        const float stain = 0.92f + 0.12f * noise(place * 0.012f) - 0.5f * glm::dot(from_middle, from_middle);
        return mix(tone, vec3(0.96f, 0.90f, 0.74f), 0.22f) * stain;
    }

    void triangle(vec2 foot, float width, float height, vec3 light, vec3 shade)
    {
        const vec2 top = foot - vec2(0, height), left = foot - vec2(width, 0), right = foot + vec2(width, 0);
        // The larger ink triangle goes first and remains visible as an outline. Width is measured
        // from the foot to one side, so 17 makes a peak 34 wide.
        canvas_.fill({top - vec2(0, 3), left - vec2(3, -2), right + vec2(3, 2)}, 0, colour("ink"));
        canvas_.fill({top, left, foot}, 0, light);
        canvas_.fill({top, foot, right}, 0, shade);
    }

    // Peaks and trees stand a few cells apart.
    void draw_sign(int x, int y)
    {
        const char here = ground_[y][x];
        const vec2 foot = (vec2(x, y) + vec2(0.5f, 0.9f)) * cell_size();
        // Every fourth row has a place in every fifth column, shifted in turn: columns 0, 5, 10 in
        // row 0, but 3, 8, 13 in row 4. The trees below do the same in steps of three.
        if ((x + 2 * (y / 4 % 2)) % 5 == 0 && y % 4 == 0) {
            if (here == '^' || here == 'b') triangle(foot, 17, 26, colour("stone", 1), colour("stone", -1));
            if (here == 'r') triangle(foot, 17, 22, colour("earth", 1), colour("earth", -1));
            if (here == 'i') triangle(foot, 17, 26, colour("white"), colour("silver", -1));
        }
        if ((x + y / 3 % 2) % 3 == 0 && y % 3 == 0) {
            if (here == 'f') triangle(foot, 7, 15, colour("leaf", -1), colour("deep-leaf"));
            if (here == 'a') triangle(foot, 7, 15, colour("roof-red", 1), colour("roof-red"));
            if (here == 't') triangle(foot, 7, 15, colour("deep-leaf"), colour("deep-leaf", -1));
        }
    }

    const Palette& palette_;
    const Rows ground_, things_;
    Canvas canvas_{kWidth, kHeight};
};

} // namespace

Picture paint_world(const std::filesystem::path& map, const Palette& palette) { return World(map, palette).paint(); }
