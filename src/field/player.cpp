// The player's control, once a step while no menu and no wipe is up: news, hops and flights that are under way, what a
// finished step sets off, buttons, and the next step.
#include "field/player.h"
#include "core/table.h"
#include "data/walking.h"
#include "field/actions.h"
#include "field/floors.h"
#include "field/maps.h"
#include "field/routes.h"
#include "field/vehicles.h"
#include "field/view.h"
#include "figures/figures.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

void press_menu_by_pad(gameSystem& game)
{
    if (game.joy & DEF_KEY_MOVE || !Input_GetButtonDown(game, pad_menu)) return;
    game.joy |= _KEY_DIR_SOFT1;
    game.joyTrg |= _KEY_DIR_SOFT1;
}

template <class T> void count_down(T& counter)
{
    if (counter > 0) --counter;
}

void begin_step(gameSystem& game)
{
    // Capped at 8, then one less, but not below 0: 20 becomes 7, while 1 and 0 become 0.
    game.ply_next_pos_set_wait = static_cast<short>(std::max(0, std::min<int>(game.ply_next_pos_set_wait, 8) - 1));
    game.dmg_yuka_chk = 0;
    game.chr_ind_spd = 0;
    game.move_masu_flg = moves_both(game) ? 2 : 0;
    game.map_rewrite_flg = 1;
    count_down(game.now_mov_flg);
    count_down(game.first_suberi_flg);
    count_down(game.last_sepa_cnt);
    count_down(game.ply_next_pos_wait);
    // Settled before the rest of the step indexes figures with it; the cast makes a stored 255
    // count as -1, which is clamped to 0.
    game.plyIdx = std::clamp<int>(static_cast<sbyte>(game.scr_hensu[word.controlled]), 0, 1);
}

bool moved_by_script(gameSystem& game)
{
    if (move_play_chk(game, game.plyIdx)) return true;
    return game.move_aft_eve != -1 && game.move_chr_cnt == 1 && game.scr_msg_wait == waits_for_moves;
}

bool open_requested_menu(gameSystem& game)
{
    short& request = game.scr_hensu[word.save_point_request];
    if (request == 0 || !scripts_rest(game)) return false;
    request = 0;
    hide_banner(game);
    open_save_point(game);
    return true;
}

// Whom or what the player stands on when the map begins does not start at once.
void mark_first_place(gameSystem& game)
{
    if (game.ply_atr_now_eve_set_flg != map_is_new) return;
    const auto [x, y] = player_position(game);
    int met = gctrl_chr_idx_search_sub(game, game.plyIdx, x, y, 4, 0);
    // A warp is noted by worp_hit_idx, and a second search with sub 1 supplies the figure for
    // now_hit_chr_num, so both can be remembered. newly_touched compares what a step touches with
    // these two.
    if (met >= 0 && met == game.worp_chr_idx) {
        game.now_hit_worp_idx = static_cast<short>(game.worp_hit_idx);
        met = gctrl_chr_idx_search_sub(game, game.plyIdx, x, y, 4, 1);
    }
    if (met >= 0) {
        game.now_hit_chr_num = static_cast<short>(met);
        game.makParCnt = 0;
    }
    game.ply_atr_now_eve_set_flg = 0;
}

// Holds the player while followers come in: with mov_yuka_wait set, fairy_end_ctrl runs once a
// step until fairy_end_flg is 0, and only then are the followers' flag and the wait cleared. The
// step in which that happens is still held.
bool gathers_followers(gameSystem& game)
{
    if (game.fairy_end_flg == 2) return true;
    if (!game.mov_yuka_wait) return false;
    fairy_end_ctrl(game);
    if (game.fairy_end_flg == 0) {
        game.scr_flg[flag.followers] = 0;
        game.mov_yuka_wait = 0;
    }
    return true;
}

// The hop at whose end the next member of the party walks in front.

void change_front(gameSystem& game)
{
    constexpr int first_look = 72;
    short& front = game.scr_hensu[word.leader_look];
    const int place = hen_narabi_idx_get(game, front, 0);
    // The order wraps round: with three members and the front at place 2, place 0 comes next.
    front = game.scr_hensu[place + 1 < player_num_get(game) ? word.party_order[place + 1] : word.party_order[0]];
    fairy_narabi_reset(game);
    game.image_ptn[1] = static_cast<short>(front + first_look);
}

// top_chg_flg is the hop's clock. The height changes while it was 1 to 3 and again from 11 on, and
// rests in between; gchr_object_z is the speed, from which each such step takes the fall. On even
// counts from 6 to 20 the figure makes a quarter turn, the front changes at 12, and standing at
// height 0 stops the clock.
bool step_front_hop(gameSystem& game)
{
    if (game.top_chg_flg == 0) return false;
    const int p = game.plyIdx, before = game.top_chg_flg++, now = game.top_chg_flg;
    if (before < 4 || before > 10) {
        game.gchr_object_z[p] -= pyon_spd_tbl[front_hop].fall;
        game.gchr_z[p] = std::max(0, game.gchr_z[p] + game.gchr_object_z[p]);
    }
    if (now % 2 == 0 && now >= 6 && now <= 20) game.gchr_muki[p] = static_cast<sbyte>((game.gchr_muki[p] + 1) & 3);
    if (now == 12) change_front(game);
    if (game.gchr_z[p] == 0) game.top_chg_flg = game.gchr_object_z[p] = 0;
    return true;
}

void show_soft_keys(gameSystem& game)
{
    if (game.gchr_flg[game.plyIdx] & (figure_on_belt | figure_on_ice)) return;
    game.sftKeyChg = game.scr_flg[flag.no_top_menu] ? label_none : label_menu;
    game.sftKeyChg2 = label_map;
}

// A key ends a walk to where a tap pointed, and counts once the player stands.
void keep_key_for_later(gameSystem& game)
{
    if (!((game.joy | game.joyTrg) & ~DEF_KEY_MOVE) || !route_search_runs(game)) return;
    game.next_key_trg = game.joyTrg;
    ply_next_pos_init(game);
}

void step_busy(gameSystem& game)
{
    if (game.player_walk_end_flg && game.joyNowTrg & _KEY_DIR_SELECT) game.magTrg = 1;
    if (game.joyTrg & (_KEY_DIR_SOFT1 | _KEY_DIR_26)) game.next_key_trg = game.joyTrg; // the menu opens after the step
    if (game.chr_ind_spd)
        gctrl_gchr_move(game, game.ply_sub_num, game.chr_ind_muki, game.chr_ind_spd, 0, game.chr_ind_spd);
    if (game.scr_flg[flag.ride]) ship_btn_ctrl(game, reach(game, reach_vehicle));
}

void begin_free_step(gameSystem& game)
{
    if (game.next_key_trg != -1) game.joy = game.joyTrg = game.next_key_trg;
    game.next_key_trg = -1;
    const int p = game.plyIdx;
    if (IsWorldMap(game)) {
        game.scr_hensu[word.world_x] = game.gchr_x[p];
        game.scr_hensu[word.world_y] = game.gchr_y[p];
    }
    game.gchr_flg[p] &= ~(figure_slides | figure_keeps_facing);
    game.scr_flg[flag.player_number] = static_cast<sbyte>(p + 1);
}

void snap_to_steps(gameSystem& game)
{
    const int p = game.plyIdx;
    if (stands_on_moving_floor(game)) game.sftKeyChg2 = label_none;
    const bool snaps = game.scr_flg[flag.snaps_to_steps];
    if (snaps && !map_fal_chk(game, p)) {
        const int step = step_size(game);
        // Both positions lose the same remainder. The object's come first because they read gchr_x
        // and gchr_y before these are cut: with a step of 30, a gchr_x of 127 takes 7 off each and
        // ends at 120.
        game.gchr_object_x[p] = static_cast<short>(game.gchr_object_x[p] - game.gchr_x[p] % step);
        game.gchr_object_y[p] = static_cast<short>(game.gchr_object_y[p] - game.gchr_y[p] % step);
        game.gchr_x[p] = static_cast<short>(game.gchr_x[p] - game.gchr_x[p] % step);
        game.gchr_y[p] = static_cast<short>(game.gchr_y[p] - game.gchr_y[p] % step);
    }
    if (snaps) game.scr_flg[flag.item_state] = 0;
    game.worpWalkOld = game.worpWalk;
}

// What a finished step sets off.

void walk_out_of_warp(gameSystem& game)
{
    if (!game.worpWalk) return;
    // Contact cuts a long count short: 5 becomes 2 and then 1, where it would have become 4.
    if (touch_mov_cel_chk(game, game.plyIdx, 0) && game.worpWalk >= 3) game.worpWalk = 2;
    --game.worpWalk;
}

// On foot a vehicle does not count as touched. In flight it is the other way round: only vehicles
// count, unless isAirShipWorpType allows others, which is then noted in hitAirShipWorp2Char.
int touched_by_step(gameSystem& game)
{
    const int touched = reach(game, reach_step);
    if (touched < 1) return touched;
    const bool is_vehicle = row(game.gchr_char_type, touched) == kind_vehicle;
    if (!flies(game)) return is_vehicle ? -1 : touched;
    if (is_vehicle) return touched;
    if (!isAirShipWorpType(game)) return -1;
    game.hitAirShipWorp2Char = true;
    return touched;
}

// Whoever has just been met is not met again before the player has stepped onto something else.
int newly_touched(gameSystem& game, int touched)
{
    // Warps share one figure, so its number cannot tell two of them apart; worp_hit_idx does.
    // Touching figure 7 with now_hit_chr_num at 7 answers -1; a step onto nothing clears the note,
    // and the next touch of 7 answers 7.
    const bool is_warp = touched >= 0 && touched == game.worp_chr_idx;
    const bool same_warp = is_warp && game.worp_hit_idx == game.now_hit_worp_idx;
    if (!is_warp && (touched < 0 || touched != game.now_hit_chr_num)) game.now_hit_worp_idx = -1;
    const int met = same_warp ? -1 : touched;
    if (met == game.now_hit_chr_num) return -1;
    if (!same_warp) game.now_hit_chr_num = -1;
    return met;
}

bool start_touch_event(gameSystem& game, int touched)
{
    constexpr int still_floor = 8;
    const int p = game.plyIdx;
    const auto [x, y] = player_position(game);
    if (game.gchr_move_type[touched] == gait::floor && game.gchr_image_num[touched] != still_floor) return false;
    if (map_floor_chk(game, p, x, y)) return false;
    game.scr_hensu[word.event_character] = static_cast<short>(p);
    if (game.gchr_move_type[touched] == gait::stops_walkers) {
        game.scr_hensu[word.event_other] = static_cast<short>(touched);
        start_event(game, event_touched);
        return true;
    }
    if (!Scr_event_go_chk_sub(game, touched, 0)) return false;
    hide_banner(game);
    game.jidou_muki = -1;
    return true;
}

// Whom or what the player can reach where it looks.
int reach_ahead(gameSystem& game, Reach mode)
{
    const auto [x, y] = player_position(game);
    return talk_chk(game, game.plyIdx, x, y, game.gchr_muki[game.plyIdx], mode);
}

void walk_on(gameSystem& game)
{
    reach_ahead(game, reach_ground); // remembers an edge ahead
    game.gchr_flg[game.plyIdx] &= ~figure_looks_around;
    if (game.ply_act_flg == -1) encounter_chk(game);
}

// True when an event begins.
bool end_walked_step(gameSystem& game)
{
    const int touched = newly_touched(game, touched_by_step(game));
    bool starts = false;
    if (touched < 0) {
        game.bk_talk_id = -1;
        game.makParCnt = 0;
        walk_on(game);
    } else {
        game.scr_move_flg = 4;
        // bk_talk_id is the figure whose touch last started an event here. Meeting it again, or
        // one that swt_on_off_chr_chk pairs with it, counts as plain walking until newly_touched
        // answers -1 or another figure is met. A figure whose event did not start leaves -1, so it
        // is not barred.
        if (touched == game.bk_talk_id || swt_on_off_chr_chk(game, touched, game.bk_talk_id)) {
            walk_on(game);
        } else {
            starts = start_touch_event(game, touched);
            game.bk_talk_id = starts ? touched : -1;
            if (starts && touched == game.worp_chr_idx) game.joy_back = static_cast<int>(game.joy & DEF_KEY_MOVE);
        }
    }
    if (++game.not_srip_cnt == 5) {
        game.not_srip_cnt = 0;
        spc_key_set(game, 0, 0, 2);
    }
    return starts;
}

// Talking.

void release_talker(gameSystem& game)
{
    if (game.gchr_talk_id == -1) return;
    game.gchr_talk_flg[game.gchr_talk_id] = -1; // may turn back
    game.gchr_talk_id = -1;
}

int find_talker(gameSystem& game)
{
    // The figure in gchr_rinsetu_idx comes first, then the direction of movement, then the
    // direction of looking, which is left out during a slide. A vehicle is offered to
    // ship_btn_ctrl only when no talker was found, and is not returned.
    int talker = game.gchr_rinsetu_idx;
    if (talker == -1) talker = reach(game, reach_talk);
    if (talker == -1 && game.ply_srp_cnt == 0) talker = reach_ahead(game, reach_talk);
    ship_btn_ctrl(game, talker == -1 ? reach(game, reach_vehicle) : talker);
    return talker;
}

// The figure that a touch at this point reaches, -1 none.
int chr_touch_chk(gameSystem& game, int character, int x, int y)
{
    for (int c = game.eveChrCnt - 1; c >= 0; --c) {
        if (character == game.plyIdx && c == game.gchr_rinsetu_idx) return c;
        if (c == character || game.gchr_char_type[c] == kind_untouched) continue;
        if (!chk_scr_area(game, c, game.gchr_x[c], game.gchr_y[c], 0, 0)) continue;
        if (!gchr_chk_life(game, c) || game.gchr_flg[c] & figure_hidden) continue;
        // Half the sum of both offsets: for a character 60 wide the limit is 44, so 40 across and
        // 40 down hits with 40, while 50 and 40 misses with 45.
        const int distance = (std::abs(x - game.gchr_x[c]) + std::abs(y - game.gchr_y[c])) / 2;
        if (distance < game.gchr_atr_size_x[character] - 16) return c;
    }
    return -1;
}

void move_lop_end_set(gameSystem& game, int character)
{
    const int mover = move_chr_chk(game, character);
    if (mover < 0) return;
    // Puts the index at the end of the path, so no point is left, and places the figure where it
    // stands rather than at the goal.
    game.move_pos_idx[mover] = game.move_pos_cnt[mover];
    place_figure(game, character, game.gchr_x[character], game.gchr_y[character]);
    game.move_lop_flg[mover] = 0;
    game.move_lop_chr = -1;
}

void stop_looping_figure(gameSystem& game)
{
    if (!(game.joyTrg & _KEY_DIR_SELECT)) return;
    const auto [x, y] = player_position(game);
    const int touched = chr_touch_chk(game, game.plyIdx, x, y);
    if (touched == game.move_lop_chr) move_lop_end_set(game, touched);
}

// Answers gctrl_player_main's answer; `genFlg` tells whether the player may step.
int step_buttons(gameSystem& game)
{
    game.genFlg = 0;
    release_talker(game);
    const int talker = find_talker(game);
    if (game.gchr_think_cnt[game.plyIdx] != 0 && !(tnk_act_chk(game, game.plyIdx) && game.pshChr == -1)) return 0;
    if (game.move_lop_chr >= 0 && game.scr_msg_wait == waits_for_moves) {
        stop_looping_figure(game);
        return 0;
    }
    // genFlg is still 0 here, so whether step_free goes on to steer rests with press_buttons. A
    // nonzero script wait that gets past the checks above skips the buttons and lets the player
    // step.
    if (game.scr_msg_wait == 0) return press_buttons(game, talker);
    game.genFlg = 1;
    return 0;
}

// The end of every step.

void guide_partner(gameSystem& game)
{
    if (game.scr_hensu[word.party_status] & (partner_apart | carries)) return;
    constexpr int keeps_step = figure_slides | figure_keeps_facing;
    int& marks = game.gchr_flg[game.ply_sub_num];
    // The partner copies the slide: both marks stay on while ply_srp_cnt is at least 1 and are
    // taken off together at 0.
    marks = game.ply_srp_cnt >= 1 ? marks | keeps_step : marks & ~keeps_step;
}

// guide_partner must see ply_srp_cnt before it is counted down, so the last step of a slide, with
// count 1, still marks the partner. Floor damage needs a nonzero dmg_yuka_chk, set here or earlier
// in the step, and the mark is cleared either way.
void end_step(gameSystem& game, bool slid)
{
    if (game.scr_hensu[word.no_floor_damage] == 0 && at_target(game, game.plyIdx) && scripts_rest(game))
        game.dmg_yuka_chk = 2;
    guide_partner(game);
    if (slid) count_down(game.ply_srp_cnt);
    if (game.dmg_yuka_chk) hurt_by_floor(game);
    game.dmg_yuka_chk = 0;
}

// What the player does when nothing else is under way.
int step_free(gameSystem& game, bool& slid)
{
    constexpr int arrived = 4;
    snap_to_steps(game);
    if (game.pshChr == -1 && game.player_walk_end_flg & arrived) {
        walk_out_of_warp(game);
        // Cleared before events are looked at, so one finished step sets things off once, even if
        // an event ends this step early.
        game.player_walk_end_flg = 0;
        if (end_walked_step(game)) return 0;
    }
    if (game.scr_hensu[word.party_status] & (jumps | acts) || game.map_effect_mode) return 0;
    const int answer = step_buttons(game);
    game.magTrg = 0;
    if (game.genFlg == 1) slid = steer_player(game);
    return answer;
}

}

// Each early answer of 0 leaves out all that follows, end_step included, so floor damage and the
// slide's count stand still then. Otherwise a player who is still moving or has no hit points goes
// to step_busy, while a free one snaps to the grid, handles the finished step, reads buttons and
// steers.
int gctrl_player_main(gameSystem& game)
{
    press_menu_by_pad(game);
    if (tell_news(game)) return 0;
    begin_step(game);
    if (moved_by_script(game) || open_requested_menu(game)) return 0;
    // Worked out first because the next two statements wipe what it reads; map_stays_dark can be
    // stored only after mark_first_place has set the state to 0.
    const bool opens_from_dark = game.ply_atr_now_eve_set_flg == map_is_new && game.scr_flg[flag.screen_covered];
    game.scr_flg[flag.screen_covered] = 0;
    mark_first_place(game);
    if (opens_from_dark) game.ply_atr_now_eve_set_flg = map_stays_dark;
    if (step_airship(game) || gathers_followers(game) || step_front_hop(game)) return 0;
    show_soft_keys(game);
    keep_key_for_later(game);
    if (game.menu_open_flg) hard_key_ctrl(game, true);

    int answer = 0;
    bool slid = false;
    if (gctrl_gchr_think(game, game.plyIdx) != 0 || game.gchr_hp[game.plyIdx] < 1) {
        step_busy(game);
    } else {
        begin_free_step(game);
        answer = step_free(game, slid);
    }
    end_step(game, slid);
    return answer;
}

// Takes a share of each member's maximum, at least 1, but leaves at least 1 hit point: with a
// maximum of 250 and 10 percent the loss is 25, and someone with 20 left keeps 1. A negative
// member means the whole formation. The answer counts who was hit, including those already at 1.
int party_dmg(gameSystem& game, int member, int percent)
{
    constexpr int fallen = 0x4000, maximum_hp = 8;
    int hurt = 0;
    for (int slot = 0; slot < 5; ++slot) {
        const int c = game.scr_hensu[word.formation[slot]];
        if (c < 0 || (member >= 0 && c != member) || game.scr_hensu[word.ailments[c]] & fallen) continue;
        const int loss = std::max(1, percent * chr_para_get(game, c, maximum_hp) / 100);
        const int hp = sint_get2(game.scr_hensu, word.hp_low[c], word.hp_high[c]);
        sint_set2(game.scr_hensu, word.hp_low[c], word.hp_high[c], std::max(1, hp - loss));
        ++hurt;
    }
    return hurt;
}

int chr_dis_get(const gameSystem& game, int one, int other)
{
    const auto centre = [&](int c) {
        return Pos2Int{game.gchr_object_x[c] + game.gchr_atr_size_x[c] / 2,
                       game.gchr_object_y[c] + game.gchr_atr_size_y[c] / 2};
    };
    const Pos2Int a = centre(one), b = centre(other);
    // Half the sum across and down between centres, not a straight line: boxes of 60 at 0,0 and
    // 120,60 are 90 apart.
    return (std::abs(b.x - a.x) + std::abs(b.y - a.y)) / 2;
}

bool isEnableChangeFrontCharacter(const gameSystem& game)
{
    return game.top_chg_flg == 0 && game.top_chg_x == -1 && game.top_chg_y == -1 && game.joy == 0 &&
           player_num_get(game) > 1;
}

Pos2Int player_position(const gameSystem& game) { return {game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]}; }

int reach(gameSystem& game, Reach mode)
{
    const auto [x, y] = player_position(game);
    // Looks along gchr_move_muki, the way of movement; reach_ahead takes gchr_muki, the way the
    // figure faces.
    return talk_chk(game, game.plyIdx, x, y, game.gchr_move_muki[game.plyIdx], mode);
}

void start_event(gameSystem& game, int kind)
{
    // The kind is a single variable, so a second call before scripts take the first replaces it;
    // tell_news asks scripts_rest before it gets here.
    game.scr_hensu[word.event] = static_cast<short>(kind);
    game.scr_hensu[word.event_go] = 1;
}

void hide_banner(gameSystem& game)
{
    game.mini_map_alpha = 255;
    game.map_name_pha = game.map_name_cnt = 0;
}

void undo_zoom(gameSystem& game)
{
    constexpr int steps = 6, natural_size = 100;
    efe_set(game, wipe_zoom, steps, natural_size, 0, 0);
    game.pinch_flg = 0;
}

bool moves_both(const gameSystem& game)
{
    constexpr int both = partner_apart | moves_partner;
    // Both bits must be set; a bare test for nonzero would accept either one.
    return (game.scr_hensu[word.party_status] & both) == both;
}

bool stands_on_moving_floor(gameSystem& game)
{
    return game.flo_idx_max >= 1 && ply_status_chk(game, 2) && mov_flo_dis_chk(game, game.plyIdx, 0, 0) >= 1;
}
