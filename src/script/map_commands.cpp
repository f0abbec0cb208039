// What texts do with the map: its figures, views and vehicles, fogs and lights, and the colour that lies over it.
#include "core/store.h"
#include "core/table.h"
#include "data/text_colours.h"
#include "effects/map_picture.h"
#include "field/floors.h"
#include "field/vehicles.h"
#include "field/view.h"
#include "figures/figures.h"
#include "script/messages.h"
#include "script/named_commands.h"
#include "script/text_codes.h"

#include <algorithm>

namespace {

// Figure numbers come from texts, so a handler that indexes a `gchr_` array with one has to test
// it first.
bool is_figure(int c) { return c >= 0 && c < figures; }
float percent(int value) { return static_cast<float>(value) / 100; }

// Figures.

enum Axis { width = 1, height = 2 };
void scale(gameSystem& game, int c, int axes, int size_w, int size_h, int time)
{
    if (!is_figure(c)) return;
    const int steps = std::max(time, 1);
    if (axes & width) {
        game.gchr_scaleW_cnt[c] = steps;
        game.gchr_scaleW_add[c] = (percent(size_w) - game.gchr_scaleW[c]) / static_cast<float>(steps);
    }
    if (axes & height) {
        game.gchr_scaleH_cnt[c] = steps;
        game.gchr_scaleH_add[c] = (percent(size_h) - game.gchr_scaleH[c]) / static_cast<float>(steps);
    }
}
void scale_both(gameSystem& game, const Numbers& n)
{
    scale(game, n[0], width | height, n[1], n[2], n[3]);
    if (is_figure(n[0])) game.gchr_scale_wait_cnt[n[0]] = n[4];
}

void glow(gameSystem& game, const Numbers& n)
{
    // The figure is the second number here, not the first as in `scale_both`.
    if (is_figure(n[1])) glow_figure(game, n[1], n[4], percent(n[2]), n[3]);
}

void speak(gameSystem& game, const Numbers& n)
{
    constexpr int party = 249, caller = 255, follows_order = 99;
    if (!acts_now(game.mes_fuki_cnt, game.mes_fuki_bit)) return;
    int c = n[0];
    if (c == caller) {
        c = game.wk_scr_gosub_chr;
    } else if (c >= party && c < caller) {
        // 249 to 254 name a member by order: 251 looks at the word two behind `event_leader`. If
        // that holds 99, the place is 2 itself, otherwise it is the word's value. What
        // `event_looks` holds at that place is the figure that speaks.
        const int place = game.scr_hensu[word.event_leader + c - party];
        c = row_or(game.scr_hensu, word.event_looks + (place == follows_order ? c - party : place));
    }
    show_balloon(game, c, n[1], n[2]);
}

void end_move(gameSystem& game, const Numbers& n)
{
    const int c = n[0];
    if (!is_figure(c) || game.move_chr_cnt < 1 || move_chr_chk(game, c) == -1) return;
    if (game.move_aft_eve == c) game.move_aft_eve = -1;
    move_chr_kill(game, c);
    // The object position is set to where the figure stands, so that the two agree once the move
    // is gone.
    game.gchr_object_x[c] = game.gchr_x[c];
    game.gchr_object_y[c] = game.gchr_y[c];
    if (game.gchr_old_z[c] == 0) return;
    game.gchr_old_z[c] = game.gchr_z[c] = 0;
    game.gchr_object_z[c] = game.gchr_make_z[c];
}

void walk_in_step(gameSystem& game, const Numbers& n)
{
    // The first figure takes over the second one's pattern count, so both go on from the same
    // count.
    if (is_figure(n[0]) && is_figure(n[1])) game.gchr_ptn_cnt[n[0]] = game.gchr_ptn_cnt[n[1]];
}
void change_look(gameSystem& game, const Numbers& n)
{
    if (is_figure(n[0])) game.gchr_image_num[n[0]] = static_cast<short>(n[1]);
}

constexpr int player_looks = 72;
// Numbers below 8 are the look itself, 99 takes the event's look and others the leader's. Look 3
// becomes picture 75.
void dress_player(gameSystem& game, const Numbers& n)
{
    constexpr int heroes = 8, event_look = 99;
    const int look = n[0] < heroes        ? n[0]
                     : n[0] == event_look ? game.scr_hensu[word.event_look]
                                          : game.scr_hensu[word.leader_look];
    game.image_ptn[1] = static_cast<short>(player_looks + look);
}

// Views.

void lock_view(gameSystem& game, const Numbers& n)
{
    sbyte& locked = game.scr_flg[flag.view_stays];
    if (n[0] == locked) return;
    // Flipping instead of storing the number keeps the flag at 0 or 1; a request that equals the
    // present state has returned above.
    locked = locked == 0;
    if (!locked) return;
    game.view_now_x = game.view_object_x = game.scr_x;
    game.view_now_y = game.view_object_y = game.scr_y;
}

void follow(gameSystem& game, const Numbers& n)
{
    const int c = n[0], view = std::clamp(n[1], 0, most_views - 1);
    if (!is_figure(c) || game.scr_hensu[word.view_follows[view]] == c) return;
    scroll_base_pos_get(game, game.gchr_x[c], game.gchr_y[c]);
    game.v2_scr_x[view] = game.scr_x;
    game.v2_scr_y[view] = game.scr_y;
    game.scr_hensu[word.view_follows[view]] = static_cast<short>(c);
    v2_scr_stop_set(game, 0, game.scr_min_x, game.scr_min_y, game.scr_max_x, game.scr_max_y);
}

void cross_levels(gameSystem& game, const Numbers& n)
{
    sbyte& crosses = game.scr_flg[flag.crossings_shown];
    // Turning on needs entries in `MLCDataTbl`, while turning off does not. With an empty table
    // the flag stays 0.
    if (n[0] != crosses) crosses = crosses == 0 && !game.MLCDataTbl.empty();
}

// The player steps off, and the vehicle stays where it is.
void leave_vehicle(gameSystem& game, const Numbers&)
{
    const int ride = game.scr_flg[flag.ride];
    if (ride == on_foot) return;
    // Only the ship and the airship are set down on the map; for another ride just the flag and
    // the player's picture change below.
    if (ride == by_ship || ride == by_airship) {
        const int vehicle = ride == by_ship ? vehicle_ship : vehicle_airship;
        if (ride == by_airship) game.air_ship_ofy = 0;
        leave_vehicle_here(game, vehicle);
        turn_vehicle(game, vehicle, game.gchr_muki[game.plyIdx]);
        world_flg_ride_map_set(game, vehicle + 1, 1);
    }
    game.scr_flg[flag.ride] = on_foot;
    game.image_ptn[1] = static_cast<short>(player_looks + game.scr_hensu[word.leader_look]);
    game.chrMakChk = true;
}

// The colour over the map: HALF=mode, colour, strength, strength it fades to, steps.

constexpr int one = 4096;
// Work and change count in 1/4096 of a unit of strength, so slow fades keep their fractions: 50 to
// 0 in 100 steps changes by -2048, half a unit, each step. For that the multiplication must come
// before the division. Without steps the change is 0.
void fade_tint(gameSystem& game, int from, int to, int steps)
{
    game.data_FlgHalfDrawAlphaObj = to;
    game.data_FlgHalfDrawAlphaWork = from * one;
    game.data_FlgHalfDrawAlphaWait = std::max(steps, 0);
    game.data_FlgHalfDrawAlphaAdd = steps >= 1 ? (to - from) * one / steps : 0;
}

void tint(gameSystem& game, const Numbers& n)
{
    sbyte &mode = game.scr_flg[flag.map_tint], &strength = game.scr_flg[flag.tint_strength];
    // Returning here leaves a running fade alone when mode, colour and strength, if given, are
    // what is set already. For mode 0 the mode alone decides.
    const bool same =
        n[0] == mode &&
        (n[0] == 0 || (sint_get(game.scr_hensu, word.tint) == n[1] && (n.count() < 3 || strength == n[2])));
    if (same) return;
    game.data_FlgHalfDrawAlphaWait = 0;
    mode = static_cast<sbyte>(n[0]);
    if (n[0] == 0) {
        sint_set(game.scr_hensu, word.tint_before, 0);
        if (n[1] < 1) return;
        fade_tint(game, strength, 0, n[1]);
        // The mode must not stay 0 while the strength still fades. With `n[1]` below 1 there is no
        // fade, and the 0 set above stands.
        mode = 1;
        return;
    }
    sint_set(game.scr_hensu, word.tint, n[1]);
    const int usual = n[0] == 1 ? 50 : 100;
    // Clamping comes before the cast, since a signed byte ends at 127. A strength left out is 50
    // in mode 1 and 100 in the others.
    strength = static_cast<sbyte>(n.count() >= 3 ? std::clamp(n[2], 0, 100) : usual);
    game.data_FlgHalfDrawAlphaObj = strength;
    // A fade needs all five numbers; with four, the last is ignored.
    if (n.count() >= 5) fade_tint(game, strength, std::clamp(n[3], 0, 100), n[4]);
}

template <PictureEffect Kind> void picture_effect(gameSystem& game, const Numbers& n)
{
    run_picture_effect(game, Kind, n[0], n[1], n[2]);
}

void particle(gameSystem& game, const Numbers& n)
{
    if (!is_repeated(game, {particles, n[0], n[1], n[2]})) make_particle(game, n[0], {n[1], n[2]}, {n[1], n[2]});
}

void moving_particle(gameSystem& game, const Numbers& n)
{
    // Only `n[0]` and the two places make up the key, so commands that differ just in `n[1]`,
    // `n[2]` or `n[7]` count as the same.
    if (is_repeated(game, {moving_particles, n[0], n[3], n[4], n[5], n[6]})) return;
    // Subtracting `scr_x` and `scr_y` makes the places relative to the view.
    const Pos2Int from{n.cells(3) - game.scr_x, n.cells(4) - game.scr_y},
        to{n.cells(5) - game.scr_x, n.cells(6) - game.scr_y};
    make_particle(game, n[0], from, to, n[1], n[2], n[7]);
}

// The small functions mostly rearrange numbers: SetScale passes one size for both axes, SetScaleW
// and SetScaleH a 0 for the axis that `scale` skips. For WFOG_ON a 0 means full strength, 1.0, not
// none.
constexpr CommandRow rows[]{
    {u"EFFECT", glow},
    {u"SetScaleWH", scale_both},
    {u"SetScaleW", [](gameSystem& game, const Numbers& n) { scale(game, n[0], width, n[1], 0, n[2]); }},
    {u"SetScaleH", [](gameSystem& game, const Numbers& n) { scale(game, n[0], height, 0, n[1], n[2]); }},
    {u"SetScale", [](gameSystem& game, const Numbers& n) { scale(game, n[0], width | height, n[1], n[1], n[2]); }},
    {u"WFOG_OFF", [](gameSystem& game, const Numbers& n) { map_fog(game, n[0], 0); }},
    {u"WFOG_ON", [](gameSystem& game, const Numbers& n) { map_fog(game, n[0], n[1] == 0 ? 1.0f : percent(n[1])); }},
    {u"FOG_OFF", [](gameSystem& game, const Numbers&) { wave_fog_off(game); }},
    {u"FOG_ON",
     [](gameSystem& game, const Numbers& n) {
         // Units differ by number: `n[1]` is a percentage, `n[2]` is taken whole and `n[3]` is in
         // thousandths, so 250 becomes 0.25.
         wave_fog_on(game, n[0], percent(n[1]), static_cast<float>(n[2]), static_cast<float>(n[3]) / 1000);
     }},
    {u"FadeEffect", picture_effect<PictureEffect::fade>},
    {u"TWIRL", picture_effect<PictureEffect::twirl>},
    {u"VORTEX", picture_effect<PictureEffect::vortex>},
    {u"VIGNETTE", picture_effect<PictureEffect::vignette>},
    {u"SEPIA", picture_effect<PictureEffect::sepia>},
    {u"INVERT", picture_effect<PictureEffect::invert>},
    {u"BLOOM", picture_effect<PictureEffect::bloom>},
    {u"PARTICLE", particle},
    {u"M_PARTICLE", moving_particle},
    {u"HALF", tint},
    {u"CSET", dress_player},
    {u"VLOCK", lock_view},
    {u"VCHAR", follow},
    {u"MBIT",
     [](gameSystem& game, const Numbers& n) {
         // The text counts from 1 and the call takes one less, so 0 sets nothing.
         if (n[0] >= 1) MapBitSet(game, n[0] - 1);
     }},
    {u"MBITCLR",
     [](gameSystem& game, const Numbers& n) {
         sint_bit_set(game.scr_hensu, word.points_seen, word.points_seen.length, n[0], false);
     }},
    {u"B_OFF", leave_vehicle},
    {u"FUKI", speak},
    {u"FOE", [](gameSystem& game, const Numbers& n) { name_foe(game, n[0]); }},
    {u"MCKL", end_move},
    {u"MYCS",
     [](gameSystem& game, const Numbers& n) {
         if (is_figure(n[0])) mov_yuka_ctrl_chr_set(game, n[0]);
     }},
    {u"MYCC",
     [](gameSystem& game, const Numbers& n) {
         if (is_figure(n[0])) mov_yuka_ctrl_chr_clr(game, n[0]);
     }},
    {u"PTRST", walk_in_step},
    {u"ICH", change_look},
    {u"MAPOBJCLR", [](gameSystem& game, const Numbers&) { map_top_obj_init(game); }},
    {u"KOUSA", cross_levels},
    {u"ENC_LOK",
     [](gameSystem& game, const Numbers& n) { game.scr_hensu[word.encounter_lock[0]] = static_cast<short>(n[0]); }},
    {u"TRE_LOK",
     [](gameSystem& game, const Numbers& n) { game.scr_hensu[word.encounter_lock[1]] = static_cast<short>(n[0]); }},
    {u"ESCNUM",
     [](gameSystem& game, const Numbers& n) { game.scr_hensu[word.point_entered] = static_cast<short>(n[0]); }},
    {u"ENC_RESET", [](gameSystem& game, const Numbers&) { game.encounter_init_flg = 1; }},
};

}

// The span copies nothing; it may be kept because `rows` lasts as long as the program.
const std::span<const CommandRow> map_commands = rows;
