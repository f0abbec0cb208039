// Drawing the figures of a view, in their order. What moves a figure on the spot (hops, turns, tweens) goes on only
// while it is drawn.
#include "core/table.h"
#include "data/figures.h"
#include "data/pictures.h"
#include "data/walking.h"
#include "effects/effects.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/inside.h"
#include "party/party.h"
#include "render/render.h"
#include "script/messages.h"

#include <algorithm>

namespace {

// Each drawing pass picks its figures and hands them to gchr_disp, which tests whether a figure
// shows, turns its map position into a screen position and passes a FigureLook on to draw_thing or
// draw_person. These choose the frame and end in gchr_draw_chr. Mirroring and angle travel beside
// the look, in the shared trans_mode, which is set before a drawing call and put back to 0
// afterwards. An airship high up is queued during the passes, so top_draw_chr_disp has to run
// after them.
constexpr int mirrored = 4; // of `trans_mode`
constexpr int fine = 4096;  // heights are 1/4096 pixels

bool is_even(const gameSystem& game) { return game.sysTim % 2 == 0; }

// Animations on the spot.

void step_scale(gameSystem& game, int i)
{
    // The step that uses up the last of the wait still returns, so the change of size begins with
    // the next draw. Width and height then run on counts of their own and may end at different
    // times.
    if (game.gchr_scale_wait_cnt[i] > 0) {
        --game.gchr_scale_wait_cnt[i];
        return;
    }
    if (game.gchr_scaleW_cnt[i] >= 1) {
        game.gchr_scaleW[i] += game.gchr_scaleW_add[i];
        --game.gchr_scaleW_cnt[i];
    }
    if (game.gchr_scaleH_cnt[i] >= 1) {
        game.gchr_scaleH[i] += game.gchr_scaleH_add[i];
        --game.gchr_scaleH_cnt[i];
    }
}

void step_lift(gameSystem& game, int i)
{
    // The offset falls back to 0 at once when its time runs out. With a time of 0 from the start
    // nothing is counted, and the offset stays.
    if (game.gchr_ofy_tim[i] >= 1 && --game.gchr_ofy_tim[i] == 0) game.gchr_ofy[i] = 0;
}

// Answers the facing that shows.
int step_spin(gameSystem& game, int i, int facing, int quarter_turns)
{
    int& wait = game.gchr_muki_cnt[i];
    if (wait >= 1) --wait;
    // A wait that ends on an odd frame holds the turn back until the next draw on an even one.
    if (wait != 0 || !is_even(game)) return facing;
    wait = game.gchr_muki_add[i];
    // The mask keeps the facing within 0 to 3, also backwards: from right, 0, a turn of -1 gives
    // -1 & 3 = 3, which is down.
    return game.gchr_muki[i] = static_cast<sbyte>((game.gchr_muki[i] + quarter_turns) & 3);
}

// Shows one side until its wait runs out, then swaps sides while swings are left. With a count of
// 2, the first side ends and leaves 1, the other side shows for ten steps, and then the count
// reaches 0 and the figure gets the hero's image back.
void step_head_shake(gameSystem& game, int i)
{
    constexpr int one_side = 0, other_side = 30, steps_a_swing = 10;
    if (game.gchr_kubifuri_cnt[i] < 1) return;
    game.gchr_ptn_cnt[i] = static_cast<sbyte>(game.gchr_kubifuri_ptn[i]);
    if (--game.gchr_kubifuri_wait[i] > 0) return;
    if (--game.gchr_kubifuri_cnt[i] >= 1) {
        game.gchr_kubifuri_ptn[i] = game.gchr_kubifuri_ptn[i] == one_side ? other_side : one_side;
        game.gchr_kubifuri_wait[i] = steps_a_swing;
    } else {
        game.gchr_image_num[i] = image::hero;
    }
}

// gchr_object_z is the speed upwards, and each step takes the table's fall from it before it moves
// the height. gchr_old_z packs two numbers: the tens choose the row of the table, and the last
// digit says whether to hop again. So 31 uses row 3 and goes on hopping, while 30 uses row 3 and
// ends at the first landing.
void step_hop(gameSystem& game, int i)
{
    int& wait = game.gchr_pyon_wait[i];
    if (wait >= 1) --wait;
    if (wait != 0 || !is_even(game)) return;
    game.gchr_object_z[i] -= row_or(pyon_spd_tbl, game.gchr_old_z[i] / 10).fall;
    game.gchr_z[i] += game.gchr_object_z[i];
    wait = game.gchr_pyon_wait_add[i];
    if (game.gchr_z[i] > 0) return;
    game.gchr_z[i] = 0;
    if (game.gchr_old_z[i] % 10 >= 1) {
        // The next hop starts with the same speed as the first, because gchr_make_z keeps it while
        // gchr_object_z is used up.
        game.gchr_object_z[i] = game.gchr_make_z[i];
    } else {
        game.gchr_rot_add_frame_add[i] = 0;
        game.gchr_old_z[i] = 0;
    }
}

// `facing` is changed for the caller, so a turn made here shows in the same frame. The flags are
// read once, before the steps.
void step_on_the_spot(gameSystem& game, int i, int& facing)
{
    const unsigned flags = game.gchr_flg[i];
    if (flags & figure_spins) facing = step_spin(game, i, facing, 1);
    step_head_shake(game, i);
    if (flags & figure_spins_back) facing = step_spin(game, i, facing, -1);
    // The 3 pixels move the figure sideways, and gchr_disp adds them while gchr_add_pru_cnt is not
    // 0.
    if (flags & figure_trembles && is_even(game)) game.gchr_add_pru[i] = game.gchr_add_pru[i] == 0 ? 3 : 0;
    if (flags & figure_hops) step_hop(game, i);
}

// The hero at rest changes its pose now and then.
void step_idle_pose(gameSystem& game)
{
    constexpr int steps = 60;
    // About nine draws in ten count, so 60 counts take some 67 draws. Then the pose changes with a
    // chance of 15 in 100, and otherwise the count begins anew.
    if (srnd(game) % 100 < 90) ++game.gchr_idling_chg_cnt;
    if (game.gchr_idling_chg_cnt < steps) return;
    game.gchr_idling_chg_cnt = 0;
    if (srnd(game) % 100 < 15) game.gchr_idling_chg = !game.gchr_idling_chg;
}

// The look of somebody who stands: hands at the side, or the second pose that a script or the hero itself chose.
int standing_look(gameSystem& game, int image, int facing)
{
    constexpr int standing = 14, standing_townsman = 16, second_pose = 28;
    const int look = game.image_ptn[image];
    if (image >= image::first_townsman) return look + standing_townsman;
    const bool looks_along = facing == way::up || facing == way::down;
    // Script variables hold the choice of pose; the table tells which variable belongs to whom.
    const auto poses = [&](int who) { return game.scr_hensu[row_or(chrIdlingChgFlg, who)] != 0; };
    const bool event = !scripts_rest(game);
    if (image == image::hero) {
        // The hero's image can stand for several characters, so the row comes from the look it has
        // now, not from the image number. The pose is read before step_idle_pose, so a change
        // shows from the next draw.
        const bool second = event ? poses(look - first_hero_look) : game.gchr_idling_chg != 0;
        step_idle_pose(game);
        return look + (looks_along && second ? second_pose : standing);
    }
    const bool main_character = image <= 7;
    // Images 2 to 7 have rows 0 to 5 of the table. Sideways, or while no script is running, they
    // keep the plain pose.
    return look + (main_character && looks_along && event && poses(image - 2) ? second_pose : standing);
}

int opacity(const gameSystem& game, int i)
{
    if (!(game.gchr_flg[i] & figure_fades_with_zoom)) return static_cast<ubyte>(game.gchr_alpha[i]);
    const float zoom = game.layer_zoom[1];
    // Grows with the zoom of layer 1: below 1.05 it is 10, at 1.25 it is 10 + 50 = 60, and from
    // 1.45 on it stays at 100.
    return zoom < 1.05f ? 10 : std::min(100, 10 + static_cast<int>((zoom - 1) * 200));
}

// More copies that add their light.
void draw_glow(gameSystem& game, int i, int slot, FigureLook look)
{
    if (game.gchr_blend_add_cnt[i] == 0) return;
    game.shared_data.alpha_mode = 1;
    // A per cent of a per cent: a look of 80 with a glow of 50 gives copies of 40. They have no
    // shadow, or it would be laid down once more with each copy.
    look.alpha = look.alpha * game.gchr_blend_add_num[i] / 100;
    look.shadow = false;
    for (int copy = 0; copy < game.gchr_blend_add_cnt[i]; ++copy) gchr_draw_chr(game, slot, look);
    game.shared_data.alpha_mode = 0;
}

void draw_thing(gameSystem& game, int i, FigureLook look)
{
    const int image = game.gchr_image_num[i], slot = row_or(chr_ptn_idx_tbl, image).slot;
    look.pattern = chr_pat_get(game, image, game.gchr_muki[i], game.gchr_ptn_cnt[i]);
    if (image == image::tiled || image == image::tiled + 1) {
        // Repeats one picture over the whole box. A part of a cell at the far edge still gets a
        // full tile, so a box one and a half cells wide has two columns.
        for (int x = 0; x < game.gchr_atr_size_x[i]; x += cell_size)
            for (int y = 0; y < game.gchr_atr_size_y[i]; y += cell_size) {
                FigureLook tile = look;
                tile.x += x;
                tile.y += y;
                gchr_draw_chr(game, slot, tile);
            }
        return;
    }
    // These images use a mirrored picture when they face right.
    const bool turns_right = image == 91 || image == image::ship || image == image::airship;
    game.trans_mode = game.gchr_ang[i] + (turns_right && game.gchr_muki[i] == way::right ? mirrored : 0);
    // Two pattern numbers are not frames but marks for a darker picture: they are replaced by the
    // frame of count 0, drawn at brightness 70 or 40.
    if (look.pattern == dim_frame || look.pattern == dimmer_frame) {
        look.brightness = look.pattern == dim_frame ? 70 : 40;
        look.pattern = chr_pat_get(game, image, game.gchr_muki[i], 0);
    }
    gchr_draw_chr(game, slot, look);
    game.trans_mode = game.gchr_ang[i];
    draw_glow(game, i, slot, look);
    game.trans_mode = 0;
}

// At most two figures a frame are drawn over everything.
void top_draw_chr_req(gameSystem& game, int image_slot, int x, int y, int pattern, int alpha, int brightness,
                      bool shadow, int image_mode)
{
    // A request that finds the queue full is dropped without notice.
    if (game.top_draw_cnt >= static_cast<int>(game.top_draw_idx.size())) return;
    const int i = game.top_draw_cnt++;
    game.top_draw_idx[i] = image_slot;
    game.top_draw_x[i] = x;
    game.top_draw_y[i] = y;
    game.top_draw_pat[i] = static_cast<short>(pattern);
    game.top_draw_alpha[i] = alpha;
    game.top_draw_rgb_alpha[i] = brightness;
    game.top_draw_kage[i] = shadow;
    // The mirroring is stored with the request, because trans_mode will have changed by the time
    // the queue is drawn.
    game.top_draw_mode[i] = static_cast<short>(game.trans_mode);
    game.top_draw_img_mode[i] = static_cast<short>(image_mode);
}

// The shadow stays by the ground position while the ship rises by air_ship_ofy. At 40 the far
// shadow is used and both are drawn at once; from 48 on both go to the queue. The shadow comes
// first in either case, so that the ship covers it.
void draw_airship(gameSystem& game, int i, const FigureLook& look)
{
    constexpr int near_shadow = 974, far_shadow = 711, shadow_slot = 31, high = 36, over_all = 47;
    const bool far = game.air_ship_ofy > high;
    const int shadow = far ? far_shadow : near_shadow;
    const int x = look.x + (far ? 22 : 14), y = look.y + (far ? 40 : 36);
    FigureLook ship = look;
    ship.pattern = chr_pat_get(game, image::airship, game.gchr_muki[i], game.gchr_ptn_cnt[i]);
    ship.y -= game.air_ship_ofy;
    if (game.air_ship_ofy > over_all) {
        top_draw_chr_req(game, shadow_slot, x, y, shadow, 70, 100, false, 1);
        top_draw_chr_req(game, image_slot::things, ship.x, ship.y, ship.pattern, ship.alpha, 100, false, 2);
        return;
    }
    draw_ptn_sub2(game, shadow, x, y, 100, 100, 0, 70, 100);
    gchr_draw_chr(game, image_slot::things, ship);
}

void draw_vehicle(gameSystem& game, int i, int facing, FigureLook look)
{
    // Has to come before draw_airship, which may store trans_mode in the queue.
    game.trans_mode = facing == way::right ? mirrored : 0;
    if (flies(game)) {
        draw_airship(game, i, look);
    } else if (sails(game)) {
        look.pattern = chr_pat_get(game, image::ship, facing, game.gchr_ptn_cnt[i]);
        gchr_draw_chr(game, image_slot::things, look);
    }
    game.trans_mode = 0;
}

void draw_person(gameSystem& game, int i, FigureLook look)
{
    const int image = game.gchr_image_num[i];
    // While somebody talks to it, a figure may look elsewhere without losing its own facing; -1
    // means that it does not.
    int facing = game.gchr_talk_flg[i] != -1 ? game.gchr_talk_flg[i] : game.gchr_muki[i];
    // gchr_disp has already moved the figure up by this height, and `lift` tells how far below it
    // the shadow belongs. A hop made in the next line changes the height for the next draw.
    look.lift = game.gchr_z[i] / fine;
    step_on_the_spot(game, i, facing);
    if (i == game.plyIdx && game.scr_flg[flag.ride] != on_foot && IsWorldMap(game))
        return draw_vehicle(game, i, facing, look);

    // Slot and frame come from the disguise, while the rules for the idle pose, the shadow and
    // faintness below still go by the real image.
    const int shown = disguised(game, image);
    int slot = row_or(chr_ptn_idx_tbl, shown).slot;
    look.pattern = chr_pat_get(game, shown, facing, game.gchr_ptn_cnt[i]);
    game.trans_mode = game.gchr_ang[i] + (facing == way::right ? mirrored : 0);
    if (shown <= image::last_person) {
        if (stands(game, i))
            look.pattern = chr_pat_get_sub(standing_look(game, shown, facing), facing, game.gchr_ptn_cnt[i]);
        else if (image == image::hero)
            game.gchr_idling_chg_cnt = game.gchr_idling_chg = 0;
    }
    // Comes after the choice of a standing pose, so an animation that is running replaces it.
    if (FigurePattern animated{slot, look.pattern}; animated_figure(game, i, animated)) {
        slot = animated.image;
        look.pattern = animated.pattern;
    }

    constexpr int faint = 60, first_hero = 72;
    look.shadow = image != image::last_person && !(game.gchr_flg[i] & figure_without_shadow);
    const bool is_hero = image == 2 || (image == image::hero && game.image_ptn[image::hero] == first_hero);
    // The lower value wins: a figure already at 30 stays at 30 and is not raised to 60.
    if (game.scr_flg[flag.hero_is_faint] && is_hero) look.alpha = std::min(look.alpha, faint);
    gchr_draw_chr(game, slot, look);
    draw_glow(game, i, slot, look);
    game.trans_mode = 0;
}

// People stand a little above the lower edge of their cell; vehicles, signs and the world map have no such room.
bool isDispHoseiY(const gameSystem& game, int i)
{
    if (IsWorldMap(game)) return false;
    if (i == game.plyIdx && game.scr_flg[flag.ride] == on_foot) return true;
    return game.gchr_image_num[i] < image::first_sign || game.gchr_image_num[i] > image::last_sign;
}

bool is_visible(const gameSystem& game, int i)
{
    const unsigned flags = game.gchr_flg[i];
    if (game.gchr_image_num[i] == 0 || flags & figure_hidden) return false;
    // The position 0, 0 counts as nowhere.
    if (game.gchr_x[i] == 0 && game.gchr_y[i] == 0) return false;
    // Two frames hidden, two shown: with sysTim at 0 and 1 it is away, at 2 and 3 it is there.
    if (flags & figure_blinks && game.sysTim / 2 % 2 == 0) return false;
    if (i == game.plyIdx) return true;
    const int player = game.plyIdx;
    // Others show if they are in the same stop area as the player. One that a mover leads shows
    // from other areas too.
    return map_stop_area_chk(game, game.gchr_x[player], game.gchr_y[player]) ==
               map_stop_area_chk(game, game.gchr_x[i], game.gchr_y[i]) ||
           move_chr_chk(game, i) != -1;
}

void gchr_disp(gameSystem& game, int i)
{
    if (!is_visible(game, i)) return;
    const int x = game.gchr_x[i] - game.scr_x + game.map_stop_err_ofx - game.screen_ofx;
    const int y = game.gchr_y[i] - game.scr_y - game.gchr_z[i] / fine - game.gchr_ofy[i];
    // The look is put together before step_scale and step_lift run, so it has this frame's values,
    // and what they change shows at the next draw.
    const FigureLook look{.x = x + game.gchr_ofs_x[i] + (game.gchr_add_pru_cnt[i] ? game.gchr_add_pru[i] : 0),
                          .y = y + game.gchr_ofs_y[i] - (isDispHoseiY(game, i) ? 10 : 0),
                          .pattern = -1,
                          .alpha = opacity(game, i),
                          .scale_x = game.gchr_scaleW[i],
                          .scale_y = game.gchr_scaleH[i]};
    step_scale(game, i);
    step_lift(game, i);
    // The glow gets the position without the figure's own offsets, its trembling or the 10 pixels.
    draw_figure_glow(game, i, {x, y});
    const int image = game.gchr_image_num[i];
    // Images 48 to 51 have no picture drawn here, but their glow, scale and lift have been dealt
    // with by now.
    if (image > image::last_person && image < image::first_thing) return;
    if (image >= image::first_thing && image != image::large_person)
        draw_thing(game, i, look);
    else
        draw_person(game, i, look);
}

bool in_some_view(const gameSystem& game, int i)
{
    return gchr_chk_life(game, i) && chk_scr_area(game, i, game.gchr_x[i], game.gchr_y[i], 0);
}

template <class Chosen> void draw_each(gameSystem& game, Chosen chosen)
{
    // Goes from the last figure to the first, so that of two that overlap the one with the lower
    // number lies on top.
    for (int i = game.eveChrCnt - 1; i >= 0; --i)
        if (chosen(i) && in_some_view(game, i)) gchr_disp(game, i);
}

bool is_beside_player(const gameSystem& game, int i)
{
    const int player = game.plyIdx;
    return std::abs(game.gchr_x[i] - game.gchr_x[player]) <= cell_size &&
           std::abs(game.gchr_y[i] - game.gchr_y[player]) <= cell_size;
}

// Those that may stand behind each other: what lies flat on the ground is drawn first.
bool is_upright(const gameSystem& game, int i)
{
    const int width = game.gchr_atr_size_x[i], kind = game.gchr_char_type[i];
    const bool flat = kind == kind_stepped_on || kind == kind_vehicle || kind == kind_exit || kind == kind_untouched;
    // From one cell wide to just under two. Wider and narrower figures are drawn with the flat
    // ones, under everybody who is sorted.
    return width >= cell_size && width < 2 * cell_size && !flat;
}

// Followers share the list with the figures. Their numbers start far above the 190 figures, so
// `who` alone tells them apart.
constexpr int followers = 6, first_follower = 9999;

// Lower on the screen is nearer. Who stands on one line is drawn as it was found.
struct Upright {
    int y, found, who;
    // std::sort may swap equals, so `found` settles ties and keeps figures on one line from
    // changing places between frames.
    bool operator<(const Upright& other) const { return y != other.y ? y < other.y : found < other.found; }
};

}

bool stands(const gameSystem& game, int i)
{
    // These count as standing even on their way. The bit of figure_steps_in_place is also that of
    // figure_on_ice, so whoever slides on ice keeps a standing look.
    if (game.gchr_flg[i] & (figure_slides | figure_steps_in_place)) return true;
    return at_target(game, i) && !(game.gchr_image_num[i] == image::hero && game.mini_map_wait != 0);
}

void char_disp(gameSystem& game)
{
    // Holds each figure once, and the followers once, as they are added with the player alone.
    std::array<Upright, figures + followers> upright;
    int count = 0;
    const auto add = [&](int y, int who) { upright[count] = {y, count, who}, ++count; };
    game.gchr_rinsetu_idx = -1;
    for (int i = game.eveChrCnt - 1; i >= 0; --i) {
        const bool is_player = i == game.plyIdx;
        if (game.gchr_char_type[i] == kind_below || game.gchr_image_num[i] == image::on_top) continue;
        // A flying player is left to char_disp_sub, which draws it over the upper layers.
        if ((is_player && flies(game)) || !in_some_view(game, i)) continue;
        const int notices = game.gchr_spc_type[i];
        // Later finds replace earlier ones, so of several figures beside the player the one with
        // the lowest number is kept. Figure 0 never counts, nor do those skipped above.
        if (i != 0 && (notices == 1 || notices == 2) && is_beside_player(game, i)) game.gchr_rinsetu_idx = i;
        if (!is_upright(game, i)) {
            gchr_disp(game, i);
            continue;
        }
        // The followers enter before the player and in falling order. On one line the player
        // therefore covers them, and follower 0 covers follower 5. A negative place in
        // fairy_narabi is empty.
        if (is_player && game.scr_flg[flag.followers])
            for (int k = followers - 1; k >= 0; --k)
                if (game.fairy_narabi[k] >= 0) add(game.fairy_y[k], first_follower + k);
        add(game.gchr_y[i], i);
    }
    std::sort(upright.begin(), upright.begin() + count);
    for (int i = 0; i < count; ++i) {
        if (const int who = upright[i].who; who >= first_follower)
            fairy_draw(game, who - first_follower);
        else
            gchr_disp(game, who);
    }
}

void char_disp_sub2(gameSystem& game)
{
    draw_each(game, [&](int i) { return game.gchr_char_type[i] == kind_below; });
}

void char_disp_sub(gameSystem& game)
{
    draw_each(game, [&](int i) {
        // Whoever is up on a crossing has had its turn in char_disp as well, and is drawn here
        // again so that the upper layers do not hide it.
        return (i == game.plyIdx && flies(game)) || game.gchr_image_num[i] == image::on_top ||
               (game.m_IsDrawMapMLC && IsUpCharMultiLevelCrossing(game, i));
    });
}

void top_draw_chr_disp(gameSystem& game)
{
    for (int i = 0; i < game.top_draw_cnt; ++i) {
        // Odd modes, such as the airship's shadow with 1, are patterns that need no image slot;
        // even ones, such as the ship with 2, are frames of a figure's sheet.
        const bool plain_pattern = game.top_draw_img_mode[i] % 2 == 1;
        game.trans_mode = game.top_draw_mode[i];
        if (plain_pattern)
            draw_ptn_sub2(game, game.top_draw_pat[i], game.top_draw_x[i], game.top_draw_y[i], 100, 100, 0,
                          game.top_draw_alpha[i], game.top_draw_rgb_alpha[i]);
        else
            gchr_draw_chr(game, game.top_draw_idx[i],
                          {.x = game.top_draw_x[i],
                           .y = game.top_draw_y[i],
                           .pattern = game.top_draw_pat[i],
                           .alpha = game.top_draw_alpha[i],
                           .brightness = game.top_draw_rgb_alpha[i],
                           .shadow = game.top_draw_kage[i] != 0});
    }
    game.trans_mode = 0;
}

bool isPlayerHoseiY(const gameSystem& game, int character)
{
    return character == game.plyIdx && game.scr_flg[flag.ride] == on_foot && !IsWorldMap(game);
}

int disguised(const gameSystem& game, int image)
{
    constexpr int dog = 11, bunny = 42;
    // Image 20 becomes 42, while the dog and images above 47 stay as they are. The figure's own
    // image number is not changed.
    return image <= image::last_person && image != dog && in_disguise(game) ? bunny : image;
}

bool in_disguise(const Rules& game)
{
    constexpr int costume = 163, ring = 380;
    return all_chr_soubi_chk(game, costume) || all_chr_soubi_chk(game, ring);
}

// A cell crossed in 4 moves gives a quarter of a cell, rounded down. A count of 0 gives 0 and
// avoids the division.
int get_PlayerHoseiY(const gameSystem& game) { return game.cel_move_cnt ? cell_size / game.cel_move_cnt : 0; }
