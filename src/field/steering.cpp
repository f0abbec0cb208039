// Directions: what keys, the pad and touches say, the step that follows, slides, and what happens at a ledge.
#include "core/random.h"
#include "core/table.h"
#include "data/walking.h"
#include "field/actions.h"
#include "field/floors.h"
#include "field/player.h"
#include "field/routes.h"
#include "field/view.h"
#include "figures/walkers.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "save/save.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int none = -1; // no way at all

// Control modes numbered below control_pad count as touch modes. Those from control_pad on never
// have touches turned into movement in read_direction.
bool by_touch(const gameSystem& game) { return game.sys_save[option.control_mode] < control_pad; }

// steer_player calls this while the menu is open, so read_direction finds joy empty and only a
// touch can make choose_movement close the menu. As that empty joy is then kept in mov_joy_old, a
// direction found in joy after the menu has closed counts as newly pressed.
void drop_keys(gameSystem& game)
{
    for (long* mask :
         {&game.joy, &game.joyTrg, &game.joyCnt, &game.joyCntPad, &game.joyOld, &game.joyNowTrg, &game.joyOldOffTrg})
        *mask = 0;
    game.joyCnt_cnt = 0;
    game.joyCntPadCnt = game.joy_wait = 0;
}

// A tap on the player lets the next member of the party walk in front.

struct FrontTap {
    Pos2Int point;
    bool on_player;
};

// top_chg_x and top_chg_y hold where the player stood when a first touch hit them, or -1. The
// comparison fails once the player has moved, so a remembered touch counts only for a player who
// has stayed in place.
bool begun_on_player(const gameSystem& game)
{
    return game.top_chg_x == game.gchr_x[game.plyIdx] && game.top_chg_y == game.gchr_y[game.plyIdx];
}

// Takes the first touch position until a touch on the player has been remembered, and the last one
// after that, so a finger that has slid off the player no longer counts as on them.
FrontTap read_tap(const gameSystem& game)
{
    const Pos2Int point = begun_on_player(game) ? Pos2Int{game.last_touch_pos_x[0], game.last_touch_pos_y[0]}
                                                : Pos2Int{game.first_touch_pos_x[0], game.first_touch_pos_y[0]};
    // Map position minus scroll, plus 30, gives the centre of the circle on the screen. An offset
    // of 20 and 20 gives 800, below 900, and hits; 30 and 0 gives exactly 900 and misses. With one
    // party member nothing can hit, as nobody could change places.
    const int dx = point.x - (game.gchr_x[game.plyIdx] - game.scr_x + 30);
    const int dy = point.y - (game.gchr_y[game.plyIdx] - game.scr_y + 30);
    return {point, point.x != -1 && dx * dx + dy * dy < 30 * 30 && player_num_get(game) > 1};
}

bool walks(const gameSystem& game) { return game.scr_flg[flag.ride] == on_foot; }

void start_front_hop(gameSystem& game)
{
    if (game.scr_flg[flag.no_change]) return;
    game.top_chg_flg = 1;
    game.gchr_object_z[game.plyIdx] = pyon_spd_tbl[front_hop].speed;
}

void forget_front_tap(gameSystem& game) { game.top_chg_x = game.top_chg_y = -1; }

// Works over several calls: a touch on the player first stores their position, and a later call
// that finds that position unchanged starts the hop if the last point is still on them. A call
// without a touch point keeps the memory; a walking target drops it.
void read_front_tap(gameSystem& game, const FrontTap& tap)
{
    if (has_target(game)) return forget_front_tap(game);
    game.top_chg_flg = 0;
    if (tap.point.x == -1) return;
    if (begun_on_player(game)) {
        if (tap.on_player && walks(game)) start_front_hop(game);
        forget_front_tap(game);
    } else if (tap.on_player) {
        game.top_chg_x = game.gchr_x[game.plyIdx];
        game.top_chg_y = game.gchr_y[game.plyIdx];
    }
}

// Taps on the quick menu do not lead the player, nor do they mean who stands below it.
bool tapped_on_menu(gameSystem& game, Pos2Int tap)
{
    const int x = tap.x - game.screen_ofx, y = tap.y; // menus count from the middle's corner
    // A width below 1 means that no area is set. The right and lower borders lie outside: X 100
    // with width 50 takes x from 100 to 149.
    const bool inside = game.tapCancelAreaW >= 1 && x >= game.tapCancelAreaX &&
                        x < game.tapCancelAreaX + game.tapCancelAreaW && y >= game.tapCancelAreaY &&
                        y < game.tapCancelAreaY + game.tapCancelAreaH;
    // The area holds for one reading, hit or not, so whoever draws the menu has to set it again
    // before the next one.
    game.tapCancelAreaX = game.tapCancelAreaY = game.tapCancelAreaW = game.tapCancelAreaH = 0;
    if (!inside) return false;
    touch_pos_clr(game);
    ply_next_pos_init(game);
    game.nowTapMoveCancelArea = true;
    return true;
}

// Both keys of a pair must be down. With more than two directions down, the first fitting pair in
// the table wins.
int diagonal(long keys)
{
    struct Pair {
        long keys;
        int movement;
    };
    constexpr Pair pairs[]{{_KEY_DIR_UP | _KEY_DIR_LEFT, way::up_left},
                           {_KEY_DIR_LEFT | _KEY_DIR_DOWN, way::down_left},
                           {_KEY_DIR_RIGHT | _KEY_DIR_UP, way::up_right},
                           {_KEY_DIR_RIGHT | _KEY_DIR_DOWN, way::down_right}};
    for (const Pair& pair : pairs)
        if ((keys & pair.keys) == pair.keys) return pair.movement;
    return none;
}

// When several directions are newly pressed and no diagonal came of them, left goes before right,
// right before up, and up before down.
int pressed_direction(long pressed)
{
    return pressed & _KEY_DIR_LEFT    ? way::left
           : pressed & _KEY_DIR_RIGHT ? way::right
           : pressed & _KEY_DIR_UP    ? way::up
           : pressed & _KEY_DIR_DOWN  ? way::down
                                      : none;
}

int read_keys(gameSystem& game, long pressed)
{
    const long held = game.joy & DEF_KEY_MOVE;
    // The same keys held as in the last call repeat the last movement, so neither the ice check
    // nor the save counters below are touched while a key stays down.
    if (pressed == 0 && held != 0 && held == (game.mov_joy_old & DEF_KEY_MOVE))
        return game.mov_vec != none ? game.mov_vec : key_vect_get(game, game.joy);
    // Keys held since the last call join the new ones: with left held, pressing up gives up_left.
    // Keys that are merely held give a diagonal too, once another key of the set has been let go.
    int movement = diagonal(((game.joy & game.mov_joy_old) | pressed) & DEF_KEY_MOVE);
    // On ice a diagonal is replaced by what ice_yuka_mov_chk allows. If that is none, the press is
    // refused altogether; falling back to pressed_direction would turn a forbidden diagonal into a
    // straight step.
    const bool refused =
        movement != none && ice_yuka_chk(game) && (movement = ice_yuka_mov_chk(game, movement)) == none;
    if (movement == none && !refused) movement = pressed_direction(pressed);
    if (movement != none) {
        game.game_q_save_wait = 1;
        ++game.game_q_save_flg;
        return movement;
    }
    // Reached only when no direction came from held or new keys, so the automatic save makes no
    // progress while the player is being led about.
    step_automatic_save(game);
    return refused ? none : key_vect_get(game, game.joy);
}

int choose_movement(gameSystem& game, long pressed)
{
    const bool touched = by_touch(game) && game.touch_pos_x[0] != -1;
    // One press or touch undoes one thing: a zoomed view first, an open menu in a later call. It
    // does not also lead the player, because both branches return before read_keys.
    if (pressed != 0 || touched) {
        if (game.layer_zoom[1] != 1) {
            undo_zoom(game);
            game.joy = 0;
            ply_next_pos_init(game);
            return key_vect_get(game, game.joy);
        }
        if (game.menu_open_flg) {
            game.menu_open_flg = false;
            game.menu_open_anime = 10;
            game.shared_data.key_spr_not_draw = 0;
            return key_vect_get(game, game.joy);
        }
    }
    return read_keys(game, pressed);
}

// Counts down nine timers for whoever holds the first two places of the party. The two places lie
// side by side: timer 3 of the second place is entry 2 * 3 + 1 = 7. An empty place leaves its
// timers as they are, and a member whose health is below 1 loses theirs at once. It runs from
// read_direction, so the timers stand still whenever wanted_movement does not read input.
void chk_ply_spc_ctrl(gameSystem& game)
{
    for (int place = 0; place < 2; ++place) {
        const int member = game.scr_hensu[word.party_order[place]];
        if (member < 0) continue;
        const bool fallen = member < word.field_hp.length && game.scr_hensu[word.field_hp[member]] < 1;
        for (int timer = 0; timer < 9; ++timer) {
            short& left = game.scr_hensu[word.leader_timers[2 * timer + place]];
            if (fallen)
                left = 0;
            else if (left > 0)
                --left;
        }
    }
}

// Whoever has come through a door may hold the key that leads back: it counts again once it has been let go. After a
// map has loaded, keys are silent for some steps.
void ignore_key_back(gameSystem& game)
{
    const long held = game.joy & DEF_KEY_MOVE;
    // While directions are held, joy_back lasts as long as one of its keys is among them. With
    // none held it is cleared unless icade_move_key_on still reports a key.
    if (held ? !(held & game.joy_back) : !icade_move_key_on(game)) game.joy_back = 0;
    game.joy &= ~long{game.joy_back};
}

// The order matters: the key that leads back is masked before new presses are worked out, the tap
// is read before tapped_on_menu clears the touches, and mov_joy_old is renewed last because
// read_keys still compares against the previous call.
int read_direction(gameSystem& game)
{
    game.itemIdx = game.itemIdxSta = 0;
    game.player_walk_end_flg_bk = 0;
    chk_ply_spc_ctrl(game);
    game.shared_data.sys_window_flg |= field_control;

    ignore_key_back(game);
    const FrontTap tap = read_tap(game);
    const bool on_menu = tapped_on_menu(game, tap.point);
    long pressed = 0;
    if (!on_menu) {
        // New presses are the directions down now that were not down at the end of the last call.
        pressed = game.joy & ~long{game.mov_joy_old} & DEF_KEY_MOVE;
        if (by_touch(game)) touch_pos_chg_key(game, pressed);
        // A tapped target takes over from walking on by itself; otherwise wanted_movement would go
        // back to the old direction on reaching it.
        if (by_touch(game) && has_target(game)) game.jidou_muki = none;
    }
    if (pressed != 0 || on_menu)
        forget_front_tap(game);
    else
        read_front_tap(game, tap);
    const bool can_change = player_num_get(game) > 1 && walks(game);
    if (can_change && isEnableChangeFrontCharacter(game) && Input_GetButtonDown(game, pad_front)) start_front_hop(game);
    // When a touch on the player also came out as a direction, the hop wins. Clearing pressed and
    // joy keeps the same touch from moving the player as well.
    if (pressed != 0 && tap.on_player && can_change) {
        start_front_hop(game);
        pressed = game.joy = game.joyTrg = 0;
    }
    game.mov_vec = choose_movement(game, pressed);
    game.mov_joy_old = static_cast<int>(game.joy);
    return game.mov_vec;
}

// Input is read only when neither a forced walk, a slide (movKey), a pinch nor one of the
// stands_still keys is in the way. A forced walk goes where the player faces and keeps joy_wait at
// 3 or more. If nothing comes of this, the option for walking on supplies the last direction.
int wanted_movement(gameSystem& game)
{
    constexpr long stands_still = _KEY_DIR_SELECT | _KEY_DIR_0 | _KEY_DIR_1;
    int movement = none;
    if (game.worpWalk) {
        movement = game.gchr_muki[game.plyIdx];
        game.joy_wait = std::max(game.joy_wait, 3);
    } else if (!game.movKey && !game.pinch_flg && !(game.joy & stands_still)) {
        movement = read_direction(game);
    }
    return movement == none && game.sys_save[option.walks_on] ? game.jidou_muki : movement;
}

// The first press of all only turns.
int turn(gameSystem& game, int movement)
{
    // With movKey set, the next wanted_movement reads no keys, which lets steer_player carry the
    // slide on.
    if (game.scr_flg[flag.slides]) game.movKey = 1;
    game.ply_srp_flg = 0;
    const int p = game.plyIdx;
    if (game.scr_hensu[word.event] == event_floats) {
        movement = none;
    } else if (movement != game.gchr_move_muki[p]) {
        game.gchr_move_muki[p] = game.ply_fmov_muki[p] = static_cast<sbyte>(movement);
        game.gchr_muki[p] = static_cast<sbyte>(facing_of(movement));
        // Standing and facing down, a press of left turns the player and gives none. If the key
        // stays held, the next call gets left from read_keys again, finds the direction already
        // set and steps. A player who was already moving turns and steps in the same call.
        if (game.player_old_mov == 0) {
            game.movKey = 0;
            movement = none;
        }
    }
    // Stored after the turn, so a press that only turned stores none and does not set the player
    // walking on.
    if (game.sys_save[option.walks_on] && !has_target(game)) game.jidou_muki = static_cast<sbyte>(movement);
    return movement;
}

// Length begins as one step and speed as one or two. A slide sets both to what mov_srp_chk still
// allows, which can be 0.
struct Step {
    int movement, length, speed;
};

void count_stops(gameSystem& game, bool moved)
{
    if (moved) {
        game.cntPlayMoveStop = 0;
        return;
    }
    spc_key_set(game, 0, 0, 4);
    // The counter stops at 4, so chr_height_set runs once, on the fourth blocked step in a row,
    // and not again until the player has moved or stood without a direction.
    if (game.cntPlayMoveStop < 4 && ++game.cntPlayMoveStop == 4) chr_height_set(game, game.plyIdx);
}

// A straight walk to a tapped place gives up its target on the sixth blocked step in a row.
// Without this the player would go on pushing against an obstacle in the way.
void drop_blocked_target(gameSystem& game, bool moved)
{
    if (game.sys_save[option.control_mode] != control_straight_tap || moved) {
        game.ply_next_move_not_cnt = 0;
    } else if (++game.ply_next_move_not_cnt == 6) {
        ply_next_pos_init(game);
        game.ply_next_move_not_cnt = 0;
    }
}

// Whoever pushes against a ledge for a while hops over it.
void push_over_ledge(gameSystem& game, const Step& step, Pos2Int from, int jump)
{
    const int p = game.plyIdx;
    // look_for_ledge has moved the figure to where its blocked step was aimed, so it goes back to
    // where it stood before the push is counted.
    place_figure(game, p, from.x, from.y);
    // Normally twelve pushes are counted and the next call hops; with now_mov_flg set, two are
    // enough. A pending special key adds 20 to either limit.
    const int limit = (game.now_mov_flg >= 1 ? 2 : 12) + (spc_key_info(game) ? 20 : 0);
    const bool over = game.ply_hit_mv_cnt >= limit;
    if (!over) {
        const int pushed = ++game.ply_hit_mv_cnt;
        const bool queued = spc_key_info(game);
        // From the 13th push on, one call in sixteen on average drops the pending key; the other
        // calls from the 7th on let spc_key_chk work on it.
        if (pushed >= 13 && (srnd(game) & 15) == 0) {
            if (queued) spc_key_set(game, 0, 0, 4);
        } else if (pushed >= 7 && queued) {
            spc_key_chk(game);
        }
        // If the pending key ended in this very call, the count falls back by ten, to 0 at the
        // least: 13 becomes 3, so nine more pushes are needed to reach the normal limit of 12.
        if (queued && !spc_key_info(game)) game.ply_hit_mv_cnt = std::max(0, pushed - 10);
    }
    if (!over) return;
    const int kept = game.move_masu_flg;
    // move_masu_flg is 1 for the hop alone and then gets its former value back, so ordinary steps
    // keep their own setting.
    game.move_masu_flg = 1;
    gctrl_gchr_move(game, p, step.movement, 2 * jump, 0, step_size(game));
    game.move_masu_flg = kept;
    game.ply_hit_mv_cnt = 0;
}

// Runs after a step for which scr_move_flg stayed unset, and asks talk_chk_sub what floor lies
// ahead. Position and speed are changed just for that question and must be put back, as the figure
// has not really moved.
void look_for_ledge(gameSystem& game, const Step& step, Pos2Int from)
{
    const int p = game.plyIdx, length = step_size(game);
    // With a step of 4, jump is 8, or 12 for the two downward diagonals. push_over_ledge then
    // moves the figure by twice that.
    const int jump = length * (step.movement == way::down_left || step.movement == way::down_right ? 3 : 2);
    const short x = game.gchr_x[p], y = game.gchr_y[p], speed = game.gchr_spd[p];
    game.gchr_x[p] = game.gchr_object_x[p];
    game.gchr_y[p] = game.gchr_object_y[p];
    game.gchr_spd[p] = static_cast<short>(jump);
    const int ahead = talk_chk_sub(game, p, game.gchr_object_x[p], game.gchr_object_y[p], step.movement, 99, -1, -1);
    game.gchr_spd[p] = speed;
    // Floor values from 0 to the sea limit count as a ledge here. A limit below 1 means that this
    // map has none.
    if (ahead >= 0 && game.atrWlk[terrain::sea] >= 1 && ahead <= game.atrWlk[terrain::sea])
        return push_over_ledge(game, step, from, jump);
    game.gchr_x[p] = x;
    game.gchr_y[p] = y;
    game.ply_hit_mv_cnt = 0;
    if (ahead < 0)
        game.mini_map_wait = 16;
    else if (game.atrWlk[terrain::slippery] >= 1 && ahead <= game.atrWlk[terrain::slippery])
        spc_key_set(game, game.joy & DEF_KEY_MOVE, 120 / length, 1);
}

// Brings a figure back onto multiples of its speed, counted in steps of one step size at most.
// With speed 4, a position of 103 has 3 left over: the target moves back by 3, the position takes
// the target's value, and the exact position becomes the same value times 65536. All three have to
// agree, or the next move would start from different places.
void ply_pos_correct(gameSystem& game, int c, int speed)
{
    speed = std::min(speed, step_size(game));
    if (speed < 1) return;
    const auto correct = [&](short& at, short& target, int& exact) {
        const int past = at % speed;
        if (past == 0) return;
        target = static_cast<short>(target - past);
        at = target;
        exact = at * 65536;
    };
    correct(game.gchr_x[c], game.gchr_object_x[c], game.ply_fmov_x[c]);
    correct(game.gchr_y[c], game.gchr_object_y[c], game.ply_fmov_y[c]);
}

// The position is corrected before it is noted in from, so that the correction does not pass for
// movement. The second figure goes last, with the same movement, after the ledge check has dealt
// with the player alone.
void take_step(gameSystem& game, const Step& step)
{
    const int p = game.plyIdx;
    game.player_walk_end_flg = 1;
    ply_pos_correct(game, p, step.speed);
    const Pos2Int from{game.gchr_x[p], game.gchr_y[p]};
    gctrl_gchr_move(game, p, step.movement, step.length, 0, step.speed);
    const bool moved = game.gchr_x[p] != from.x || game.gchr_y[p] != from.y;
    count_stops(game, moved);
    drop_blocked_target(game, moved);
    if (game.scr_move_flg) {
        game.ply_hit_mv_cnt = 0;
        if (moved) game.mini_map_wait = 16;
    } else {
        look_for_ledge(game, step, from);
    }
    if (moves_both(game)) gctrl_gchr_move(game, game.ply_sub_num, step.movement, step.length, 0, step.speed);
}

// A long step that would pass the place that was tapped becomes a short one.
int speed_to_target(const gameSystem& game, int speed)
{
    if (game.sys_save[option.control_mode] != control_straight_tap || !has_target(game)) return speed;
    const int step = step_size(game);
    const auto [x, y] = player_position(game);
    // With a step of 4 and a speed of 8, a target 6 away on either axis cuts the speed to 4.
    // Distances of 8 or more leave it alone.
    const auto passes = [&](int way) { return std::abs(way) >= step && std::abs(way) < speed; };
    return passes(game.ply_next_pos_x - x) || passes(game.ply_next_pos_y - y) ? step : speed;
}

// Tells how far a slide may go in this step. It probes the floor beyond the middle of the side the
// figure faces: where sliding can go on it returns the full speed, otherwise just the rest of the
// way to the cell's border.
int mov_srp_chk(const gameSystem& game, int c, int speed)
{
    const int x = game.gchr_x[c], y = game.gchr_y[c], width = game.gchr_atr_size_x[c], height = game.gchr_atr_size_y[c];
    const int facing = game.gchr_muki[c];
    // Indexed by facing, so the order of right, up, left and down must match the numbers in way.
    const std::array<Pos2Int, 4> edges{{{x + width - 1 + speed, y + height / 2},
                                        {x + width / 2, y - speed},
                                        {x - speed, y + height / 2},
                                        {x + width / 2, y + height - 1 + speed}}};
    const Pos2Int probe = row(edges, facing);
    if ((row_or(row_or(game.map_data, probe.x / cell_size), probe.y / cell_size) & 0xFF) <= game.atrWlk[terrain::sea])
        return speed;
    const int past = (facing == way::up || facing == way::down ? y : x) % cell_size;
    // At 10 past a border, going left or up leaves 10 and going right or down leaves cell_size -
    // 10. Exactly on a border it is 0 and the figure stays.
    return facing == way::up || facing == way::left || past == 0 ? past : cell_size - past;
}

}

// Turns input into one step of the player and returns true when that step was a slide that nobody
// steered. A direction goes through turn, which can still take it back; without one, a set movKey
// carries the figure on the way it faces.
bool steer_player(gameSystem& game)
{
    const int p = game.plyIdx;
    game.gchr_think_cnt[p] = 0;
    Step step{none, step_size(game), chr_mov_spd_get(game)};
    if (game.menu_open_flg) drop_keys(game);
    game.ply_srp_cnt = 0;
    bool slid = false;
    step.movement = wanted_movement(game);
    if (step.movement != none) {
        step.movement = turn(game, step.movement);
        step.speed = speed_to_target(game, step.speed);
    } else {
        if (game.movKey == 1) {
            game.gchr_flg[p] |= figure_slides | figure_keeps_facing;
            step.movement = game.gchr_muki[p];
            step.length = step.speed = mov_srp_chk(game, p, step.length);
            slid = true;
        }
        game.gchr_stp_cnt[p] = game.ply_jmp_cnt = 0;
    }
    // Written after turn, so scripts see the new facing even when the press did nothing but turn.
    game.scr_hensu[word.moving_facing] = game.gchr_muki[p];
    if (step.movement == none)
        game.cntPlayMoveStop = 0;
    else
        take_step(game, step);
    return slid;
}

// On foot the speed doubles only if speed_max_chk agrees and nothing ties the player: no second
// figure moving along, no forced walk, no script lock and no pshChr. A sailing vehicle goes at one
// step, other rides at two.
int chr_mov_spd_get(gameSystem& game)
{
    const int step = step_size(game);
    if (!walks(game)) return sails(game) ? step : 2 * step;
    const bool alone = !moves_both(game) && !game.worpWalk && !Scr_lock_chk(game) && game.pshChr == -1;
    return alone && speed_max_chk(game) ? 2 * step : step;
}

// True only for characters 0 and 1 in control_tap mode, with no message waiting and both target
// coordinates set.
bool touch_mov_cel_chk(const gameSystem& game, int character, int mode)
{
    return mode != 4 && game.sys_save[option.control_mode] == control_tap && character <= 1 && game.scr_msg_wait == 0 &&
           game.ply_next_pos_x != -1 && game.ply_next_pos_y != -1;
}
