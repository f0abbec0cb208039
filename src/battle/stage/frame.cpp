// A battle's picture: the place, everybody from far to near, effects between them, and the screens in front.
#include "battle/battle.h"
#include "battle/screens/screens.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "effects/effects.h"
#include "render/render.h"
#include "render/wipes.h"

#include <algorithm>
#include <utility>

namespace {

// Draws a frame of the battle, in an order that decides what covers what. btl_main_draw first
// brings the figures up to date through move_figures, then draws place, figures, effects and
// screens unless the battle is ending, and after them keys, chart, wipe and words. On the way
// draw_figures has find_on_screen write where each battler stands in pixels, so it must run before
// the screens that go by those numbers.
constexpr int ends = 47; // the phase in which a battle ends
constexpr int first_enemy_area = 9;

bool is_quick(const gameSystem& game) { return game.btl_short_cut_num > 14; }

// Numbers, gauges and cursors stand where the figure is seen. They stay while only the camera sways, and are found anew
// as long as it is nearer than usual.
void find_on_screen(gameSystem& game, int battler)
{
    const engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler));
    const engine::Object* const eye = game.engine->scene.get(game.gcam);
    const engine::Vec3 at = object ? object->position : engine::Vec3(0);
    const auto width = static_cast<float>(game.screen_width), height = static_cast<float>(game.screen_height);
    const float enlarged = enlarged_by_effects(game);
    Vec3f seen{};
    if (object && eye) {
        const bool nearer = stage(game).closer != engine::Vec3(0) || enlarged != 1;
        Vec3f& kept = game.btl_chr_keep_pos[battler];
        // Same place and usual view: the pixels found earlier still hold.
        if (!nearer && engine::Vec3(kept.x, kept.y, kept.z) == at) return;
        // Emptied while the view is nearer, so that the place kept from before does not match on
        // the first frame back home.
        kept = nearer ? Vec3f{} : Vec3f{at.x, at.y, at.z};
        seen = seen_on_stage(game, width / height, {at.x, at.y, at.z});
    } else {
        // Without a figure or camera the place comes from a table: members by their number,
        // enemies by area, where 9 is row 0.
        const int place = battler < game.btl_ply_max ? battler : game.btl_chr_area[battler] - first_enemy_area;
        const ScreenPlace known = row_or(cpos_tbl, place);
        seen = {known.x, known.y, 0};
    }
    // An enlarged picture also raises the head: 200 pixels at 1.5 reach 100 higher.
    const float taller = static_cast<float>(game.btl_chr_height[battler]) * (enlarged - 1);
    // seen runs from 0 to 1 and upwards, pixels run downwards: on a height of 640, 0.25 gives 480,
    // or 380 with those 100 taken off. The centre then lies half the recorded height above that,
    // at 280.
    const auto x = static_cast<short>(seen.x * width), y = static_cast<short>((1 - seen.y) * height - taller);
    game.btl_chr_down_x[battler] = game.btl_chr_cen_x[battler] = game.btl_chr_cen_xd[battler] = x;
    game.btl_chr_down_y[battler] = y;
    game.btl_chr_cen_y[battler] = static_cast<short>(y - game.btl_chr_height[battler] / 2);
}

// Fallen members lie there; an enemy is gone once it has faded, or fled.
bool is_shown(const gameSystem& game, int battler)
{
    if (game.btl_chr_alpha_now[battler] <= 0) return false;
    const bool there = game.btl_chr_hp[battler] > 0 || game.btl_chr_flg[battler] & mark::fallen;
    // The mark keeps an enemy without HP in the picture while its alpha runs down. Quick battles
    // show no enemies at all.
    return battler < game.btl_ply_max || (!is_quick(game) && there);
}

void draw_figure(gameSystem& game, int slot, bool shown)
{
    if (shown)
        g3d_req(game, row_or(game.cobj3d_tbl, slot));
    else
        g3d_del_req(game, slot);
}

void draw_figures(gameSystem& game)
{
    // The kept places stand for pixels of the old width, so a new width makes all of them be found
    // again.
    if (std::exchange(stage(game).seen_width, game.screen_width) != game.screen_width) game.btl_chr_keep_pos = {};
    // Spots are drawn only where real shadows are not.
    const bool spots = !IsRealShadowDraw(game);
    for (int battler = 0; battler < game.btl_chr_max; ++battler) {
        find_on_screen(game, battler);
        const bool shown = is_shown(game, battler);
        draw_figure(game, BtlChrObjIdxGet(game, battler), shown);
        draw_figure(game, BtlChrObjIdxGetKage(game, battler), shown && spots);
    }
    for (int i = 0; i < party_slots; ++i) { // who makes room for a doll
        draw_figure(game, first_parked_slot + i, true);
        draw_figure(game, first_parked_shadow + i, spots);
    }
}

void draw_effects(gameSystem& game)
{
    if (!game.btl_result_flg) draw_req_effect(game);
    draw_weather(game);
    req_flush(game);
    g2d_req_init(game, 1);
}

void move_figures(gameSystem& game)
{
    // Loading comes first, so that a figure asked for since the last frame is moved and coloured
    // within this one.
    load_figures(game);
    if (std::exchange(game.figures_go_home, false)) send_home(game);
    run_glides(game);
    run_motions(game);
    for (int battler = 0; battler < game.btl_chr_max; ++battler) follow_record(game, battler);
    pass_the_time(game);
}

// What lies over the figures, then what stands in the design area.
void draw_screens(gameSystem& game)
{
    const bool decided = game.btlWinFlg || game.btl_pha == btl::wiped_out;
    BtlScreenStatusDraw(game);
    if (game.btl_pha == btl::aims_at_party || game.btl_pha == btl::aims_at_enemies) BtlTargetCursorDraw(game);
    // From here on drawing is shifted into the design area; status and target cursor above still
    // use the offset 0 set by btl_main_draw.
    game.draw_ofx = static_cast<float>(game.screen_ofx);
    game.draw_ofy = static_cast<float>(game.screen_ofy);
    draw_2d_req_draw_sub(game, game.cam_layer);
    BtlDamageDraw(game);
    if (!game.result_start_flg && !decided && !is_quick(game)) BtlActQueDraw(game);
    if (game.btl_pha == btl::shows_results)
        BtlResultDraw(game);
    else
        BtlMenuDraw(game);
}

}

void btl_main_draw(gameSystem& game)
{
    // Asked when the wipe's turn comes and not beforehand, since the steps before it may change
    // the flag.
    const auto wipes = [&] { return game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended); };
    // Runs in the ending phase too, though no figure is drawn then.
    move_figures(game);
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
    // In other battles the words lie over the wipe. On a retry they are left out in both places.
    if (!wiped_out && !game.btl_retry_flg) BtlMojiDraw(game);
    if (game.gamPha != ends) return;
    setColor(game, 0);
    // Drawn last, so in the ending phase it covers the keys, words and wipe as well.
    _fillRect(game, 0, 0, 960, 640);
}
