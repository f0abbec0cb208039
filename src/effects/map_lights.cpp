// Lamps, fires and hearths light the map around them. Boxes of the map stop their light.
#include "core/store.h"
#include "core/table.h"
#include "data/map_files.h"
#include "data/map_light.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/maps.h"
#include "figures/figures.h"
#include "render/render.h"
#include "resources/resources.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

// Made on first use by lights() and dropped as a whole by ClearMapLightCtrl. The lamps and boxes
// are in pixels of the map; `scroll` is what turns those into pixels of the screen.
struct MapLights {
    struct Lamp {
        RectInt area;           // in pixels of the map
        bool of_street = false; // it burns at night alone
        MapLightData data;
        int radius;
    };
    std::vector<Lamp> lamps;
    std::vector<RectInt> boxes;
    Pos2Int scroll;
    bool map_drawn = false; // in this step

    // The strength runs in a straight line from `from` to `to`; `gone` counts how many of the
    // `steps` have passed.
    struct Glow {
        float strength = 0, from = 0, to = 0;
        int steps = 0, gone = 0, colour = 0xFFFFFF;
    };
    std::vector<std::pair<int, Glow>> glows; // by figure
};

namespace {

// 48 rays are one for every 7.5 degrees around a lamp.
constexpr int cell = 60, rays = 48;
using Reach = std::array<float, rays>;

// Creates the state if there is none. Whoever merely draws tests game.map_lights instead, so that
// a map without lights costs nothing.
MapLights& lights(gameSystem& game)
{
    if (!game.map_lights) game.map_lights = std::make_shared<MapLights>();
    return *game.map_lights;
}

Colour colour_of_light(int rgb, float alpha)
{
    return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
            static_cast<float>(rgb & 255) / 255, alpha};
}

// Where a ray from the middle enters a box, as a share of `far`; 1 when it passes.
float entry(const RectInt& box, engine::Vec2 middle, engine::Vec2 far)
{
    // `in` is the latest entry and `out` the earliest exit over both axes; the ray hits only if it
    // enters before it leaves. From (0, 0) to (200, 0), a box at (60, -30) of 60 by 60 gives 0.3
    // and 0.6 on the x axis, and the y axis sets no limit: the answer is 0.3.
    float in = 0, out = 1;
    const float starts[]{middle.x, middle.y}, ways[]{far.x, far.y};
    const float lows[]{static_cast<float>(box.x), static_cast<float>(box.y)};
    const float sizes[]{static_cast<float>(box.width), static_cast<float>(box.height)};
    for (int axis = 0; axis < 2; ++axis) {
        const float low = lows[axis] - starts[axis], high = low + sizes[axis];
        // A ray along the other axis cannot be divided by its way here. It either misses the box
        // altogether, or this axis has no say.
        if (std::abs(ways[axis]) < 0.001f) {
            if (low > 0 || high < 0) return 1;
            continue;
        }
        const float a = low / ways[axis], b = high / ways[axis];
        in = std::max(in, std::min(a, b));
        out = std::min(out, std::max(a, b));
    }
    // `in` is still 0 when the ray starts inside the box, so a lamp that stands in a box is not
    // darkened by it.
    return in > 0 && in < out ? in : 1;
}

// Gives the length of each ray in pixels, cut by the nearest box it meets.
Reach reach_of(const MapLights& map, engine::Vec2 middle, float radius)
{
    constexpr float into_box = 24; // the side that looks at the lamp is lit
    Reach reach;
    for (int ray = 0; ray < rays; ++ray) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(ray) / rays;
        const engine::Vec2 far(radius * std::cos(turn), radius * std::sin(turn));
        float share = 1;
        for (const RectInt& box : map.boxes) share = std::min(share, entry(box, middle, far));
        // With a radius of 200 and a share of 0.3 the light ends at 60 + 24 = 84. Rays that meet
        // no box get exactly `radius`, on which the comparison in draw_lamp relies.
        reach[ray] = share < 1 ? std::min(radius, share * radius + into_box) : radius;
    }
    return reach;
}

// Each lamp breathes for itself, slowly enough for machines that paint without a card.
float flicker(const gameSystem& game, std::size_t lamp)
{
    constexpr int pause = 8;
    // A division of whole numbers: the value stands still for eight ticks and then jumps. The
    // result lies between 0.84 and 1, and the lamp's index shifts its phase.
    const auto time = static_cast<float>(game.sysTim / pause);
    return 0.92f + 0.08f * std::sin(time * 1.3f + static_cast<float>(lamp) * 2.1f) * std::sin(time * 0.37f);
}

// Of the room in view, not of the one next door.
bool lies_in_view(const gameSystem& game, const RectInt& area)
{
    return area.x + area.width > game.scr_min_x && area.x < game.scr_max_x && area.y + area.height > game.scr_min_y &&
           area.y < game.scr_max_y;
}

bool is_seen(const gameSystem& game, engine::Vec2 middle, const MapLights::Lamp& lamp)
{
    // The area is in pixels of the map, but `middle` is already in pixels of the screen; the two
    // tests must not swap them.
    if (!lies_in_view(game, lamp.area)) return false;
    const auto wide = static_cast<float>(std::max(lamp.radius, lamp.area.width)),
               high = static_cast<float>(std::max(lamp.radius, lamp.area.height));
    const auto width = static_cast<float>(game.screen_width - game.screen_ofx);
    return middle.x + wide >= static_cast<float>(-game.screen_ofx) && middle.x - wide <= width &&
           middle.y + high >= static_cast<float>(-game.screen_ofy) && middle.y - high <= 640;
}

void draw_lamp(gameSystem& game, const MapLights& map, const MapLights::Lamp& lamp, std::size_t i)
{
    const engine::Vec2 middle(lamp.area.x + lamp.area.width / 2 + lamp.data.ofX,
                              lamp.area.y + lamp.area.height / 2 + lamp.data.ofY);
    // Boxes are tested around `middle` on the map, while drawing happens around `shown` on the
    // screen.
    const engine::Vec2 shown = middle - engine::Vec2(map.scroll.x, map.scroll.y);
    if (!is_seen(game, shown, lamp)) return;
    const float radius = static_cast<float>(lamp.radius) * flicker(game, i);
    // The next index gives another phase, so size and brightness do not swell in step.
    const float strength = static_cast<float>(lamp.data.alp) / 100 * flicker(game, i + 1);
    const auto shine = [&](engine::Vec2 from, const Reach& reach, float share) {
        draw_light(game, shown.x + from.x, shown.y + from.y, radius, reach,
                   colour_of_light(lamp.data.col, share * strength));
    };
    Reach open;
    open.fill(radius);
    // With no box in reach one light does the work of four.
    if (reach_of(map, middle, radius) == open) return shine({}, open, 1);
    // The shares add up to the 1 of an open lamp: 0.5 here and three times 0.5 / 3 below.
    shine({}, open, 0.5f); // walls throw half of it back into the shadows, and a wide flame makes their edges soft
    for (const engine::Vec2 tongue : {engine::Vec2(-17, -8), engine::Vec2(17, -8), engine::Vec2(0, 15)})
        shine(tongue, reach_of(map, middle + tongue, radius), 0.5f / 3);
}

// Lamps that go with their figures, and fade and grow with them.
std::vector<MapLights::Lamp> carried_lamps(const gameSystem& game)
{
    // Built anew at each call, because the figures move, fade and change their pictures.
    std::vector<MapLights::Lamp> lamps;
    for (int figure = 0; figure < figures; ++figure) {
        const auto carried = std::ranges::find(MapLightCharTbl, game.gchr_image_num[figure], &CarriedLight::image);
        if (carried == MapLightCharTbl.end() || !gchr_chk_life(game, figure)) continue;
        // A copy, so that the table keeps its own value: an alp of 80 on a figure with an alpha of
        // 50 becomes 40.
        MapLightData data = carried->data;
        data.alp = data.alp * game.gchr_alpha[figure] / 100;
        const float size = std::max(game.gchr_scaleW[figure], game.gchr_scaleH[figure]);
        lamps.push_back({.area = {game.gchr_x[figure], game.gchr_y[figure], game.gchr_atr_size_x[figure],
                                  game.gchr_atr_size_y[figure]},
                         .data = data,
                         .radius = static_cast<int>(static_cast<float>(data.radius) * size)});
    }
    return lamps;
}

// Fog, dust and the light of a wonder lie over a map, too; no lamp burns for them.
bool is_dark(const gameSystem& game)
{
    constexpr int dusk = 160;
    // The tint counts by its brightness, with green weighing most. 0x6080C0 gives (2880 + 7552 +
    // 2112) / 100 = 125 and is dark; 0xC0C0C0 gives 192 and is not.
    const int rgb = sint_get(game.scr_hensu, word.tint);
    return game.scr_flg[flag.map_tint] != 0 &&
           (30 * (rgb >> 16 & 255) + 59 * (rgb >> 8 & 255) + 11 * (rgb & 255)) / 100 < dusk;
}

}

void ClearMapLightCtrl(gameSystem& game) { game.map_lights.reset(); }

// Adds to what is there, so ClearMapLightCtrl has to run before another map is read, or the old
// lamps and boxes would stay.
void CreateMapLightCtrl(gameSystem& game)
{
    constexpr std::size_t record = 5;
    constexpr int street_lamp = 1;
    // Without this a map that has no lamps of its own would leave no state, and draw_map_lights
    // would return before it reached the carried ones.
    if (!MapLightCharTbl.empty()) lights(game); // for whoever carries one
    const std::string name = map_layer_file(map_files(game, game.scr_hensu[word.field]), MapLayer::lights);
    if (name.empty()) return;
    const std::vector<ubyte> bytes = read_data_file(game, name);
    if (bytes.empty()) return;
    // The first byte tells how many records follow, but no more are read than the file holds in
    // full: 12 bytes have room for (12 - 1) / 5 = 2.
    const std::size_t count = std::min<std::size_t>(bytes[0], (bytes.size() - 1) / record);
    for (std::size_t i = 0; i < count; ++i) {
        const ubyte* at = &bytes[1 + record * i];
        const RectInt area{at[1] * cell, at[2] * cell, at[3] * cell, at[4] * cell};
        // Kind 0 is a box that stops light. Other kinds are rows of the table counted from 1, and
        // those past its end are skipped. A lamp's radius grows with its width in cells, so one of
        // two cells reaches twice as far.
        if (at[0] == 0)
            lights(game).boxes.push_back(area);
        else if (at[0] <= MapLightDataTbl.size())
            lights(game).lamps.push_back(
                {area, at[0] == street_lamp, MapLightDataTbl[at[0] - 1], MapLightDataTbl[at[0] - 1].radius * at[3]});
    }
}

void set_light_view(gameSystem& game, Pos2Int scroll)
{
    if (!game.map_lights) return;
    game.map_lights->scroll = {scroll.x - game.map_stop_err_ofx + game.screen_ofx, scroll.y + game.screen_ofy};
    game.map_lights->map_drawn = true;
}

// By day they shine as part of the map. A night lies over the map, and they over the night.
void draw_map_lights(gameSystem& game, bool over_tint)
{
    // Of a call with over_tint and one without, just the one that fits the present tint draws.
    if (!game.map_lights || over_tint != is_dark(game)) return;
    const MapLights& map = *game.map_lights;
    if (!map.map_drawn || quality(game) == Quality::fast) return;
    for (std::size_t i = 0; i < map.lamps.size(); ++i)
        if (over_tint || !map.lamps[i].of_street) draw_lamp(game, map, map.lamps[i], i);
    // Carried lamps share one index and so flicker together.
    for (const MapLights::Lamp& lamp : carried_lamps(game)) draw_lamp(game, map, lamp, map.lamps.size());
}

void glow_figure(gameSystem& game, int figure, int colour, float strength, int steps)
{
    auto& glows = lights(game).glows;
    auto found = std::ranges::find(glows, figure, &std::pair<int, MapLights::Glow>::first);
    if (found == glows.end()) found = glows.insert(glows.end(), {figure, {}});
    MapLights::Glow& glow = found->second;
    glow.colour = row_or(efe_color_tbl, colour, glow.colour);
    // Starts from the strength of this moment, so a new request in the middle of a fade causes no
    // jump.
    glow.from = glow.strength;
    glow.to = strength;
    glow.steps = steps;
    glow.gone = 0;
    // draw_figure_glow takes no step when there are none to take, so the final strength has to be
    // set here.
    if (steps <= 0) glow.strength = strength;
}

// It fades only while its figure is drawn.
void draw_figure_glow(gameSystem& game, int figure, Pos2Int at)
{
    constexpr float radius = 62, half_cell = 30, above_feet = 14;
    if (!game.map_lights) return;
    for (auto& [of, glow] : game.map_lights->glows) {
        if (of != figure) continue;
        // From 0 to 1 in 4 steps shows 0.25, 0.5, 0.75 and 1, one for each call.
        if (glow.gone < glow.steps) {
            ++glow.gone;
            glow.strength =
                glow.from + (glow.to - glow.from) * static_cast<float>(glow.gone) / static_cast<float>(glow.steps);
        }
        Reach reach;
        // The same length all around: boxes do not cut the glow of a figure.
        reach.fill(radius);
        if (glow.strength > 0)
            draw_light(game, static_cast<float>(at.x) + half_cell, static_cast<float>(at.y) + above_feet, radius, reach,
                       colour_of_light(glow.colour, glow.strength));
    }
}

// Lamps and boxes belong to the map and stay.
void MapEffectAllDelete(gameSystem& game)
{
    if (game.map_lights) game.map_lights->glows.clear();
}
