// A battle's picture: the place, everybody from far to near, effects between them, and the screens in front.
#include "battle/battle.h"
#include "battle/screens/screens.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "effects/effects.h"
#include "render/render.h"
#include "render/sorting_layers.h"
#include "render/wipes.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int ends = 47; // the phase in which a battle ends
constexpr int battlers_a_lane = 8, first_enemy_area = 9;
constexpr std::array lane_ends{10.2f, 14.0f}; // how near the far lane and the middle one reach

bool is_member(const gameSystem& game, int battler) { return battler < game.btl_ply_max - game.btl_ply_kara_num; }
bool is_quick(const gameSystem& game) { return game.btl_short_cut_num > 14; }
int lane_of(float z)
{
    return static_cast<int>(std::ranges::count_if(lane_ends, [=](float end) { return z >= end; }));
}

void set_place_in_depth(gameSystem& game, int battler, int place)
{
    const int slot = BtlChrObjIdxGet(game, battler);
    if (std::exchange(stage(game).figures[slot].place, place) == place) return;
    for (const int one : {slot, BtlChrObjIdxGetKage(game, battler)})
        if (engine::Object* const object = figure(game, one))
            object->each([=](engine::Object& part) { part.sorting_layer = sorting_layer::of_battler(place); });
}

// Whoever stands in a nearer lane is painted later; effects lie between the lanes.
void sort_by_depth(gameSystem& game)
{
    struct Standing {
        float z;
        int area, battler;
        auto operator<=>(const Standing&) const = default;
    };
    std::array<Standing, 18> all;
    int count = 0;
    for (int battler = 0; battler < game.btl_chr_max; ++battler)
        if (const engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler)))
            all[count++] = {object->position.z, game.btl_chr_area[battler], battler};
    std::sort(all.begin(), all.begin() + count);
    int place = 0;
    for (int i = 0; i < count; ++i) {
        place = std::max(place, battlers_a_lane * lane_of(all[i].z));
        set_place_in_depth(game, all[i].battler, std::min(place++, sorting_layer::battlers - 1));
    }
}

// Numbers, gauges and cursors stand where the figure is seen. They stay while only the camera sways.
void find_on_screen(gameSystem& game, int battler)
{
    const engine::Object *const object = figure(game, BtlChrObjIdxGet(game, battler)), *const eye =
                                                                                           game.engine->scene.get(
                                                                                               game.gcam);
    const engine::Vec3 at = object ? object->position : engine::Vec3(0);
    const auto width = static_cast<float>(game.screen_width), height = static_cast<float>(game.screen_height);
    engine::Vec2 seen;
    if (object && eye) {
        Vec3f& kept = game.btl_chr_keep_pos[battler];
        if (engine::Vec3(kept.x, kept.y, kept.z) == at) return;
        kept = {at.x, at.y, at.z};
        seen = engine::Vec2(engine::to_viewport(*eye, width / height, at));
    } else {
        const int place = battler < game.btl_ply_max ? battler : game.btl_chr_area[battler] - first_enemy_area;
        const ScreenPlace known = row_or(cpos_tbl, place);
        seen = {known.x, known.y};
    }
    const auto x = static_cast<short>(seen.x * width), y = static_cast<short>((1 - seen.y) * height);
    game.btl_chr_down_x[battler] = game.btl_chr_cen_x[battler] = game.btl_chr_cen_xd[battler] = x;
    game.btl_chr_down_y[battler] = y;
    game.btl_chr_cen_y[battler] = static_cast<short>(y - game.btl_chr_height[battler] / 2);
}

bool is_shown(const gameSystem& game, int battler)
{
    const bool lives = game.btl_chr_hp[battler] > 0;
    if (battler < game.btl_ply_max) return lives || is_member(game, battler);
    return !is_quick(game) && (lives || game.btl_chr_flg[battler] & mark::fallen);
}

void draw_figures(gameSystem& game)
{
    sort_by_depth(game);
    const auto draw = [&](int slot) { g3d_req(game, row_or(game.cobj3d_tbl, slot)); };
    const bool spots = !IsRealShadowDraw(game);
    for (int battler = 0; battler < game.btl_chr_max; ++battler) {
        if (!is_shown(game, battler)) continue;
        find_on_screen(game, battler);
        draw(BtlChrObjIdxGet(game, battler));
        if (spots) draw(BtlChrObjIdxGetKage(game, battler));
    }
    for (int i = 0; i < party_slots; ++i) { // who makes room for a doll
        draw(first_parked_slot + i);
        if (spots) draw(first_parked_shadow + i);
    }
}

void draw_effects(gameSystem& game)
{
    if (!game.btl_result_flg) draw_req_effect(game);
    if (game.btlSnowType >= 0) g3d_req(game, game.snow_obj[game.btlSnowType][1]);
    req_flush(game);
    g2d_req_init(game, 1);
}

// What lies over the figures, then what stands in the design area.
void draw_screens(gameSystem& game)
{
    BtlScreenStatusDraw(game);
    if (game.btl_pha == btl::aims_at_party || game.btl_pha == btl::aims_at_enemies) BtlTargetCursorDraw(game);
    game.draw_ofx = static_cast<float>(game.screen_ofx);
    game.draw_ofy = static_cast<float>(game.screen_ofy);
    BtlDamageDraw(game);
    if (!game.result_start_flg && !is_quick(game)) BtlActQueDraw(game);
    if (game.btl_pha == btl::shows_results)
        BtlResultDraw(game);
    else
        BtlMenuDraw(game);
}

}

int ObjectSortingLayerLineIdxGet(const gameSystem& game, int battler)
{
    const engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler));
    return object ? lane_of(object->position.z) : 0;
}

void btl_main_draw(gameSystem& game)
{
    const auto wipes = [&] { return game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended); };
    load_figures(game);
    run_glides(game);
    run_motions(game);
    if (game.gamPha != ends) {
        game.draw_ofx = game.draw_ofy = 0;
        draw_place(game);
        draw_figures(game);
        draw_effects(game);
        draw_screens(game);
    }
    BtlSoftKeyButtonDraw(game);
    if (game.btl_pha == btl::shows_chart) btl_chart_draw(game);
    const bool wiped_out = game.btl_pha == btl::wiped_out; // then the last words go under with the picture
    if (wiped_out && !game.btl_retry_flg) BtlMojiDraw(game);
    if (wipes()) efe_draw(game);
    if (!wiped_out && !game.btl_retry_flg) BtlMojiDraw(game);
    if (game.gamPha != ends) return;
    setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
}
