// Clouds that drift over the world map now and then, and their shadows over fields: they scroll with the map.
#include "core/random.h"
#include "core/table.h"
#include "data/fields.h"
#include "effects/map_picture.h"
#include "field/maps.h"
#include "field/view.h"
#include "render/render.h"

#include <algorithm>

namespace {

constexpr sbyte unused = -1;
constexpr int steps_between = 1200;

bool is_still(const gameSystem& game) { return game.scr_flg[flag.map_still] || game.rireki_disp_flg; }

// Takes the first unused slot of the arrays that together describe a cloud. If all are taken, the
// new cloud is dropped.
void map_top_obj_make(gameSystem& game, float x, float y, int pattern, int shape, const DriftStart& start)
{
    const auto free = std::ranges::find(game.map_top_obj_use, unused);
    if (free == game.map_top_obj_use.end()) return;
    const auto slot = free - game.map_top_obj_use.begin();
    *free = 0;
    game.map_top_obj_x[slot] = x;
    game.map_top_obj_y[slot] = y;
    game.map_top_obj_ptn[slot] = pattern;
    game.map_top_obj_spdx[slot] = start.speed_x;
    game.map_top_obj_spdy[slot] = start.speed_y;
    game.map_top_obj_shape[slot] = static_cast<sbyte>(shape);
    game.map_top_obj_age[slot] = 0;
}

// Used in two ways: below 0 the picture is drawn as it is, otherwise the number is the colour
// given to the drawing.
int clouds_here(const gameSystem& game) { return field_data(game.scr_hensu[word.field]).clouds; }

void begin_one(gameSystem& game)
{
    // The mask keeps the index within the eight rows, so it has to change with the size of the
    // table.
    const DriftStart& start = top_obj_make_tbl[srnd(game) & 7];
    const int pattern = start.pattern + srnd(game) % 3;
    // The start is then spread over twice the width, beginning half a screen further left: a row
    // with x 100 and a screen of 960 gives scr_x - 280 instead of scr_x + 100.
    const bool far = field_is_zoomed(game); // twice as much of the map is seen
    const int x = (far ? game.scr_x - game.screen_width / 2 + 2 * start.x : game.scr_x + start.x) + srnd(game) % 120;
    const int y = far ? game.scr_y - 320 : game.scr_y;
    const int height = get_ptn_height(game, pattern);
    // The cloud starts above the view by its height and drifts in. Without a shape it is drawn at
    // 200 per cent, so it has to be raised by twice the height.
    if (clouds_here(game) < 0)
        map_top_obj_make(game, x - 60, y - 2 * height, pattern, -1, start);
    else
        map_top_obj_make(game, x - 60, y - height, pattern, srnd(game) & 7, start);
}

// Goes up and down in a straight line: from 40 to 80 in 100 steps gives 60 at age 25, 80 at 50 and
// 60 again at 75. `steps` has to be at least 2, since half of it is a divisor.
int at_age(const Pulse& pulse, int age)
{
    const int half = pulse.steps / 2, step = age % pulse.steps;
    return step < half ? pulse.from + (pulse.to - pulse.from) * step / half
                       : pulse.to + (pulse.from - pulse.to) * (step - half) / half;
}

void draw_drifting(gameSystem& game, int slot)
{
    const int pattern = game.map_top_obj_ptn[slot], age = game.map_top_obj_age[slot];
    const float x = game.map_top_obj_x[slot] - game.scr_x, y = game.map_top_obj_y[slot] - game.scr_y;
    if (game.map_top_obj_shape[slot] < 0) return draw_ptn_sub2F(game, pattern, x, y, 200, 200, 0, 100, 100);
    const CloudShape& shape = row(kumo2_ctrl_tbl, game.map_top_obj_shape[slot]);
    const int width = at_age(shape.width, age), height = at_age(shape.height, age);
    // Dividing by 200 takes off half of the scaled size, so the cloud swells around its centre: at
    // 150 per cent a picture 100 wide moves 75 to the left.
    draw_ptn_sub_rgbF(game, pattern, x - get_ptn_width(game, pattern) * width / 200.0f,
                      y - get_ptn_height(game, pattern) * height / 200.0f, width, height, 0, clouds_here(game),
                      at_age(shape.alpha, age));
}

}

void map_top_obj_init(gameSystem& game)
{
    game.map_top_obj_on = 0;
    game.map_top_obj_make_time = 0;
    game.map_top_obj_use.fill(unused);
    game.map_top_obj_ptn.fill(-1);
    game.map_top_obj_x.fill(0);
    game.map_top_obj_y.fill(0);
    // Comes last and decides afresh whether clouds may drift where the player stands.
    map_top_obj_chk(game);
}

void map_top_obj_chk(gameSystem& game)
{
    ImageEffectSet(game);
    const int field = game.scr_hensu[word.field], x = game.gchr_x[game.plyIdx], y = game.gchr_y[game.plyIdx];
    if (field < 1) {
        const CellRect& clear = world_snow_area_tbl;
        // On the world map clouds begin only outside this rectangle. Its left and top edges belong
        // to it, its right and bottom ones do not.
        game.map_top_obj_on = x < clear.left || x >= clear.right || y < clear.top || y >= clear.bottom;
        return;
    }
    game.map_top_obj_on = is_outdoors(game) && weather_here(game) == Weather::none;
}

void map_top_obj_draw(gameSystem& game)
{
    const bool world = game.scr_hensu[word.field] < 1;
    // On the world map clouds that are already under way drift on after the player enters the area
    // without them; only new ones stop. Elsewhere nothing is drawn then.
    if ((!game.map_top_obj_on && !world) || is_still(game)) return;
    if (game.map_top_obj_on) {
        // A menu holds the count at 1, so nearly the whole interval has to pass after it closes.
        // It never reaches 0 there, and no cloud begins.
        game.map_top_obj_make_time = game.menuBackDrawFlg ? 1 : (game.map_top_obj_make_time + 1) % steps_between;
        // If the flag is set at this moment the turn is lost, and the next comes 1200 steps later.
        if (game.map_top_obj_make_time == 0 && !game.scr_flg[flag.no_drifting]) begin_one(game);
    }
    for (int i = 0; i < static_cast<int>(game.map_top_obj_use.size()); ++i) {
        if (game.map_top_obj_use[i] == unused) continue;
        // Behind a menu the clouds are still drawn, but neither move nor age.
        if (!game.menuBackDrawFlg) {
            game.map_top_obj_x[i] += game.map_top_obj_spdx[i];
            game.map_top_obj_y[i] += game.map_top_obj_spdy[i];
            ++game.map_top_obj_age[i];
        }
        draw_drifting(game, i);
    }
}

void top_half_draw(gameSystem& game)
{
    const int area = map_stop_area_chk(game, game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]);
    // The first row that fits counts: the field, the area, and the flag if the row names one.
    const auto tint = std::ranges::find_if(top_half_area_tbl, [&](const AreaTint& row) {
        return row.field == game.scr_hensu[word.field] && (row.flag < 0 || game.scr_flg[row.flag]) &&
               is_one_of(area, row.areas);
    });
    if (tint == top_half_area_tbl.end()) return;
    game.shared_data.alpha_mode = tint->adds_light;
    // Per cent become the top byte of the colour: 50 gives 127. The unsigned factor matters from
    // 128 on, where the shift would reach the sign of an int.
    fillRectRGB(game, 0, 0, 960, 640, static_cast<int>(tint->alpha * 255u / 100 << 24) | tint->rgb);
    // Put back, or whatever is drawn next would add light as well.
    game.shared_data.alpha_mode = 0;
}

// The world map goes round: what drifts keeps its place in the view.
void map_top_obj_ofs_add(gameSystem& game, int x, int y)
{
    if (game.scr_hensu[word.field] >= 1 || !game.map_top_obj_on || game.scr_flg[flag.map_still]) return;
    for (int i = 0; i < static_cast<int>(game.map_top_obj_use.size()); ++i) {
        if (game.map_top_obj_use[i] == unused) continue;
        // Clouds are drawn at their position less scr_x and scr_y, so they stay put in the view if
        // x and y are what the scroll itself jumps by.
        game.map_top_obj_x[i] += x;
        game.map_top_obj_y[i] += y;
    }
}
