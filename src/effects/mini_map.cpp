// The map in the corner, and the points of the world map that the player has reached.
#include "core/store.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "figures/figures.h"
#include "input/input.h"
#include "render/render.h"

#include <algorithm>

namespace {

constexpr int touch_key = 34, touch_size = 80;
constexpr int cell = 60, unit = 4; // pixels of a cell on the map, and in the corner

// A unit is 15 pixels of the map: 150 pixels are 2 cells and 30 more, 8 + 2 = 10 units.
int units(int pixels) { return unit * (pixels / cell) + pixels % cell / 15; }
// Drops what is left over of a cell: 150 pixels give 8.
int cells_of(int pixels) { return unit * (pixels / cell); }

// What the corner shows: a window of the map, in units, and where its corner lies on the screen.
struct Window {
    // Counted from the corner of the whole map, not of the area in view. On the screen a unit is
    // one pixel.
    int x, y, width, height;
    Pos2Int at;
};

void draw_picture(gameSystem& game, const Window& window, int opacity)
{
    constexpr int edge = 3;
    // Drawn first, as the picture goes on top and leaves a rim of 3 pixels.
    __setColor(game, 0x1C2A4A, game.mini_map_alpha * 3 / 4); // sets it apart from the ground
    _fillRect(game, window.at.x - edge, window.at.y - edge, window.width + 2 * edge, window.height + 2 * edge);
    // The picture has one pixel for two units, so the part taken from it is halved and then drawn
    // at 200 percent.
    SprReqSub(game, game.shared_data.all_img[image_slot::mini_map], window.at.x, window.at.y, window.x / 2,
              window.y / 2, window.width / 2, window.height / 2, 200, 200, 0, 0, opacity * game.mini_map_alpha / 255,
              100);
}

void draw_box(gameSystem& game, const Window& window, int x, int y, int width, int height)
{
    // Cuts the box to the window: with a window from 20 to 100, a box at 16 that is 8 wide is
    // drawn from 20 to 24. A box outside leaves left >= right or top >= bottom and draws nothing.
    const int left = std::max(x, window.x), top = std::max(y, window.y);
    const int right = std::min(x + width, window.x + window.width);
    const int bottom = std::min(y + height, window.y + window.height);
    if (left < right && top < bottom)
        _fillRect(game, window.at.x + left - window.x, window.at.y + top - window.y, right - left, bottom - top);
}

void draw_ways_out(gameSystem& game, const Window& window)
{
    // Set once for both loops, since draw_box sets no colour of its own.
    __setColor(game, 0x00FF00, game.mini_map_alpha);
    // A way out that does not begin on a cell's edge moves on to the next unit: x = 90 gives 4 + 1
    // = 5.
    for (int i = 0; i < game.worp_chr_cnt; ++i)
        if (game.worp_flg[i])
            draw_box(game, window, cells_of(game.worp_x[i]) + (game.worp_x[i] % cell != 0),
                     cells_of(game.worp_y[i]) + (game.worp_y[i] % cell != 0), cells_of(game.worp_atr_size_x[i]),
                     cells_of(game.worp_atr_size_y[i]));
    for (int i = 0; i < game.eveChrCnt; ++i)
        if (game.gchr_flg[i] && game.gchr_char_type[i] == kind_exit)
            draw_box(game, window, cells_of(game.gchr_x[i]), cells_of(game.gchr_y[i]),
                     cells_of(game.gchr_atr_size_x[i]), cells_of(game.gchr_atr_size_y[i]));
}

void draw_player(gameSystem& game, int x, int y, int colour)
{
    // Changes between white and the given colour every 16 ticks.
    const bool blinks = game.sysTim / 16 % 2;
    __setColor(game, blinks ? white : colour, game.mini_map_alpha);
    _fillRect(game, x, y, 4, 4);
}

// A window no larger than the area, with the player in its middle except near the area's edges.
int window_start(int player, int half, int size, int area)
{
    // With a size of 80, a half of 40 and an area of 120, a player at 100 gives 120 - 80 = 40 and
    // one at 10 gives 0. An area smaller than the window would give a negative start, which
    // becomes 0 as well.
    return std::max(0, player - half + size > area ? area - size : player - half);
}

void draw_whole_area(gameSystem& game, Pos2Int at, Pos2Int player)
{
    const Window window{units(game.scr_min_x), units(game.scr_min_y), unit * ((game.scr_max_x - game.scr_min_x) / cell),
                        unit * ((game.scr_max_y - game.scr_min_y) / cell), at};
    draw_picture(game, window, 65);
    draw_ways_out(game, window);
    // The player moves in steps of half a cell: 30 pixels of the map are 2 on the screen.
    draw_player(game, at.x + 2 * (player.x / 30), at.y + 2 * (player.y / 30), 0xFF432E);
    game.isMini50DrawArea = true;
}

void draw_surroundings(gameSystem& game, Pos2Int at, Pos2Int player, int stage)
{
    const int columns = (game.screen_width + cell - 1) / cell, rows = (game.screen_height + cell - 1) / cell;
    // The window grows with the stage: 16 columns at stage 1 make 8 * 16 = 128 units, twice the 64
    // that the screen itself covers.
    const int width = (unit * stage + unit) * columns, height = (unit * stage + unit) * rows;
    const int area_width = unit * ((game.scr_max_x - game.scr_min_x) / cell);
    const int area_height = unit * ((game.scr_max_y - game.scr_min_y) / cell);
    // `left` and `top` count from the area's corner, as `player` does. The window adds the area's
    // own start to them, and the player's mark subtracts them.
    const int left = window_start(units(player.x), unit * columns, width, area_width);
    const int top = window_start(units(player.y), unit * rows, height, area_height);
    // True when the window is larger than the area both ways, so that all of it shows.
    game.isMini50DrawArea = width > area_width && height > area_height;
    const Window window{units(game.scr_min_x) + left, units(game.scr_min_y) + top, std::min(width, area_width),
                        std::min(height, area_height), at};
    draw_picture(game, window, 75);
    draw_ways_out(game, window);
    draw_player(game, at.x - left + 2 * (player.x / 30), at.y - top + 2 * (player.y / 30), 0x1010E0);
}

}

void mini_map_draw(gameSystem& game)
{
    game.isMini50DrawArea = false;
    // Both counters run down before any return, so they also pass while the map is hidden.
    if (game.mini_map_wait > 0) --game.mini_map_wait;
    if (game.mini_map_draw_wait > 0) --game.mini_map_draw_wait;
    if (game.map_size_x == 0 || game.shared_data.all_img[image_slot::mini_map] == -1) return;
    const Pos2Int at{(game.kadomaruFlg ? 54 : 0) - game.screen_ofx, -game.screen_ofy};
    // Asked for before the stage is looked at, so the corner takes touches even while the option
    // hides the map.
    sys_key_req(game, touch_key, at.x, at.y, touch_size, touch_size, 2);
    const int stage = game.sys_save[option.minimap_size];
    if (stage == 0 || game.efe_draw_flg != 0 || game.mini_map_draw_wait > 0) return;
    // Keeps the index within 0 to 189 before the figure arrays are read with it.
    const int followed = std::clamp(game.v2_scr_chr, 0, 189);
    const Pos2Int player{game.gchr_x[followed] - game.scr_min_x, game.gchr_y[followed] - game.scr_min_y};
    // The last stage shows the whole area; with a range of 1 that is stage 3.
    if (stage == game.sys_save[option.minimap_range] + 2)
        draw_whole_area(game, at, player);
    else
        draw_surroundings(game, at, player, stage);
}

void MapBitSet(gameSystem& game, int point)
{
    constexpr int reached_mission = 42;
    const int length = word.points_seen.length;
    // Returns for a point already reached, so none counts twice for the mission. Bits count from
    // 1: point 0 has bit 1.
    if (sint_bit_get(game.scr_hensu, word.points_seen, length, point + 1)) return;
    sint_bit_set(game.scr_hensu, word.points_seen, length, point + 1, true);
    // A point is remembered in any case, but it counts for the mission only if a field names it
    // and has an icon.
    const auto is_listed = [&](const Field& field) { return field.travel.point == point && field.travel.icon; };
    if (std::ranges::any_of(fields, is_listed)) PanelMissionCounterAdd(game, reached_mission, 1);
}
