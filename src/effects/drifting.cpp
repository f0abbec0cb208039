// Clouds that drift over the world map now and then, and their shadows over fields: they scroll with the map.
#include "core/random.h"
#include "core/table.h"
#include "data/weather.h"
#include "effects/map_picture.h"
#include "field/maps.h"
#include "field/view.h"
#include "render/render.h"

#include <algorithm>

namespace {

constexpr sbyte unused = -1;
constexpr int steps_between = 1200;

bool is_still(const gameSystem& game) { return game.scr_flg[flag.map_still] || game.rireki_disp_flg; }

void map_top_obj_make(gameSystem& game, float x, float y, int pattern, const DriftStart& start)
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
    game.map_top_obj_alpha[slot] = 100;
}

void begin_one(gameSystem& game)
{
    const DriftStart& start = top_obj_make_tbl[srnd(game) & 7];
    const int pattern = start.pattern + srnd(game) % 3;
    const bool far = field_is_zoomed(game); // twice as much of the map is seen
    const int x = (far ? game.scr_x - game.screen_width / 2 + 2 * start.x : game.scr_x + start.x) + srnd(game) % 120;
    const int y = far ? game.scr_y - 320 : game.scr_y;
    map_top_obj_make(game, x - 60, y - 2 * get_ptn_height(game, pattern), pattern, start);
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
    map_top_obj_chk(game);
}

void map_top_obj_chk(gameSystem& game)
{
    ImageEffectSet(game);
    const int field = game.scr_hensu[word.field], x = game.gchr_x[game.plyIdx], y = game.gchr_y[game.plyIdx];
    if (field < 1) {
        const CellRect& clear = world_snow_area_tbl;
        game.map_top_obj_on = x < clear.left || x >= clear.right || y < clear.top || y >= clear.bottom;
        return;
    }
    game.map_top_obj_on = is_outdoors(game) && weather_here(game) == Weather::none;
}

void map_top_obj_draw(gameSystem& game)
{
    const bool world = game.scr_hensu[word.field] < 1;
    if ((!game.map_top_obj_on && !world) || is_still(game)) return;
    if (game.map_top_obj_on) {
        game.map_top_obj_make_time = game.menuBackDrawFlg ? 1 : (game.map_top_obj_make_time + 1) % steps_between;
        if (game.map_top_obj_make_time == 0 && !game.scr_flg[flag.no_drifting]) begin_one(game);
    }
    for (int i = 0; i < static_cast<int>(game.map_top_obj_use.size()); ++i) {
        if (game.map_top_obj_use[i] == unused) continue;
        if (!game.menuBackDrawFlg) {
            game.map_top_obj_x[i] += game.map_top_obj_spdx[i];
            game.map_top_obj_y[i] += game.map_top_obj_spdy[i];
        }
        draw_ptn_sub2F(game, game.map_top_obj_ptn[i], game.map_top_obj_x[i] - game.scr_x,
                       game.map_top_obj_y[i] - game.scr_y, 200, 200, 0, game.map_top_obj_alpha[i], 100);
    }
}

// The world map goes round: what drifts keeps its place in the view.
void map_top_obj_ofs_add(gameSystem& game, int x, int y)
{
    if (game.scr_hensu[word.field] >= 1 || !game.map_top_obj_on || game.scr_flg[flag.map_still]) return;
    for (int i = 0; i < static_cast<int>(game.map_top_obj_use.size()); ++i) {
        if (game.map_top_obj_use[i] == unused) continue;
        game.map_top_obj_x[i] += x;
        game.map_top_obj_y[i] += y;
    }
}
