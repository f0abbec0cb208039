// Walking where a script says, by cells or to a point, and what others ask about scripted moves.
#include "engine/animation.h"
#include "field/floors.h"
#include "figures/walkers.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int on_the_way = 255, arrived = 2;

enum class Way { free, refused, off_map };

// Ships keep to the sea; the airship flies over everything.
Way test_cell(gameSystem& game, int c, int x, int y)
{
    if (x < 0 || y < 0 || hit_chk(game, x, y, 0, 0) != 0) return Way::off_map;
    if (c != game.plyIdx || game.scr_flg[flag.ride] == on_foot || (flies(game) && !game.scr_flg[flag.ship_anchored]))
        return Way::free;
    const int met = chr_idx_search(game, c, x, y, 0);
    // The range is checked before the array is read, since the search can also answer -1 or
    // met_warp instead of a figure.
    const bool somebody = met >= 0 && met < figures && !is_walked_on(game.gchr_char_type[met]);
    map_data_get(game, x / cell_size, y / cell_size);
    return somebody || !game.map_hit_umi ? Way::refused : Way::free;
}

void refuse(gameSystem& game, int c)
{
    if (game.gchr_stp_cnt[c] < 80) ++game.gchr_stp_cnt[c];
    if (c != game.plyIdx) return;
    game.movKey = 0;
    if (game.worpWalk == 0) return;
    game.worpWalk = 1;
    // The same bit that arriving sets, so a refused warp walk also counts as ended.
    game.player_walk_end_flg |= 4;
}

// Scripts may ask for moves that speed up and slow down.
void ease_move(gameSystem& game, int c)
{
    using engine::Ease;
    enum { only_step = 5, first_step, last_step };
    const int mode = game.gchr_curve_mode[c];
    const Ease curve = mode == only_step    ? Ease::in_out_sine
                       : mode == first_step ? Ease::in_quad
                       : mode == last_step  ? Ease::out_quad
                                            : Ease::linear;
    const int time = game.gchr_curve_time[c];
    // A time of 0 or less lands at once, and the cap at 1 keeps late calls on the target.
    const float at = time > 0 ? std::min(static_cast<float>(game.gchr_curve_count[c]) / time, 1.0f) : 1.0f;
    const float way = at >= 1 ? 1.0f : engine::ease(curve, at);
    const auto between = [way](int from, int to) { return static_cast<short>(from + (to - from) * way); };
    // Worked out from the start, not from the last position, so rounding does not add up: from 100
    // to 160 in time 4, a linear move stands at 115 for count 1.
    game.gchr_x[c] = between(game.gchr_start_x[c], game.gchr_object_x[c]);
    game.gchr_y[c] = between(game.gchr_start_y[c], game.gchr_object_y[c]);
    ++game.gchr_curve_count[c];
}

void go_straight(gameSystem& game, int c)
{
    // A negative speed would turn the clamp's bounds round, hence the abs. Each axis moves by at
    // most this much and stops on the target: at 100 with target 105 and speed 8 it lands on 105.
    const int speed = std::abs(game.gchr_spd[c]);
    const auto advance = [speed](short& at, int target) {
        at = static_cast<short>(at + std::clamp(target - at, -speed, speed));
    };
    advance(game.gchr_x[c], game.gchr_object_x[c]);
    advance(game.gchr_y[c], game.gchr_object_y[c]);
}

bool script_moves(const gameSystem& game) { return game.scr_msg_wait == waits_for_moves || game.mov_next_flg; }

}

void gchr_move(gameSystem& game, int c, int code, int distance, int speed, int size)
{
    enum { repeats = 0x80, repeats_standing = 0xFE, only_turns = 0x10, stays = 0x8 };
    // 0xFE contains the repeat bit too, so it must be tested before the old move replaces the
    // code. With speed 0 only the facing is set, and target and old move stay as they were.
    if ((code & 0xFF) == repeats_standing) speed = distance = 0;
    if (code & repeats) code = game.gchr_old_move[c];
    game.gchr_spd[c] = static_cast<short>(speed);

    const bool walks = !(code & (only_turns | stays));
    const Pos2Int way = walks ? way_of(code & 15) : Pos2Int{};
    const int x = game.gchr_x[c] + way.x * distance, y = game.gchr_y[c] + way.y * distance;
    const int facing = facing_of(code);
    game.gchr_move_muki[c] = static_cast<sbyte>(facing);
    if (!(game.gchr_flg[c] & figure_keeps_facing)) game.gchr_muki[c] = static_cast<sbyte>(facing);
    if (speed == 0 || code & only_turns) return;

    // Sizes of 2 and up skip the cell test, map edge included.
    const Way found = size < 2 ? test_cell(game, c, x, y) : Way::free;
    if (found == Way::off_map) return;
    if (found == Way::refused && !(game.gchr_flg[c] & figure_ignores_map)) return refuse(game, c);

    const bool player = c == game.plyIdx;
    if (player) game.player_walk_end_flg |= 2;
    game.gchr_old_move[c] = static_cast<sbyte>(facing);
    game.gchr_object_x[c] = static_cast<short>(x);
    game.gchr_object_y[c] = static_cast<short>(y);
    // Takes the first step in the same call. The target must be set by now, as both the step and
    // the arrival are measured against it.
    gchr_move_add(game, c);
    if (player && at_target(game, c) && !mov_yuka_chk(game, c)) encounter_chk(game);
}

// Who strolls waits while a leader stands in the way.
static bool waits_for_leader(const gameSystem& game, int c)
{
    const int dx = std::clamp(game.gchr_object_x[c] - game.gchr_x[c], -1, 1),
              dy = std::clamp(game.gchr_object_y[c] - game.gchr_y[c], -1, 1);
    // Looks 8 units ahead. A leader who is already touched does not hold the stroller, or the two
    // could stay stuck together.
    const FigureBox now = box_of(game, c), next = box_at(game, c, game.gchr_x[c] + 8 * dx, game.gchr_y[c] + 8 * dy);
    for (const int leader : {0, 1}) {
        const FigureBox other = box_of(game, leader);
        if (gchr_chk_life(game, leader) && next.touches(other) && !now.touches(other)) return true;
    }
    return false;
}

int gchr_move_add(gameSystem& game, int c)
{
    if (strolls(game, c) && waits_for_leader(game, c)) return on_the_way;
    if (c == game.pshChr && game.gchr_think_cnt[c] > 0) {
        --game.gchr_think_cnt[c];
        return on_the_way;
    }
    if (game.scr_flg[flag.eased_moves] && !at_target(game, c))
        ease_move(game, c);
    else
        go_straight(game, c);
    gctrl_play_pos_set(game, c);
    if (!at_target(game, c)) return on_the_way;
    if (c == game.plyIdx) game.player_walk_end_flg |= 4;
    return arrived;
}

// Without a target, marked by -1 in either coordinate, the move ends at once. The call that sets
// the flag to 2 still answers true, later ones false until the flag is 1 again.
bool chr_mov_code_get(gameSystem& game, int c)
{
    if (game.chr_mov_flg != 1 || c != game.chr_mov_num) return false;
    const bool led = game.chr_mov_x != -1 && game.chr_mov_y != -1;
    const bool there = game.chr_mov_x == game.gchr_x[c] && game.chr_mov_y == game.gchr_y[c];
    if (!led || there) game.chr_mov_flg = 2;
    return true;
}

// While a script moves figures and move_act_flg is 0, an unlisted figure passes here and fails in
// move_char_chk; with the flag set, the two answers swap.
bool move_play_chk(const gameSystem& game, int c)
{
    return script_moves(game) &&
           (game.move_act_flg == 0 || (c == game.plyIdx && move_chr_chk(game, game.plyIdx) != -1));
}

bool move_char_chk(const gameSystem& game, int c)
{
    return script_moves(game) && (game.move_act_flg != 0 || move_chr_chk(game, c) != -1);
}

bool strolls(const gameSystem& game, int c)
{
    // move_lop_flg goes by place in MoveChr, not by figure number.
    const int mover = move_chr_chk(game, c);
    return mover >= 0 && game.move_lop_flg[mover] == mover_strolls;
}

int move_chr_chk(const gameSystem& game, int c)
{
    const auto found = std::ranges::find(game.MoveChr, c);
    return found == game.MoveChr.end() ? -1 : static_cast<int>(found - game.MoveChr.begin());
}

bool tnk_act_chk(gameSystem& game, int c)
{
    // Counts down on each call, also when the answer is no. A count of 1 no longer holds the
    // figure back in this call.
    if (game.gchr_act_cnt[c] > 0) --game.gchr_act_cnt[c];
    const int flags = game.gchr_flg[c];
    // Comes before figure_always_acts, so a figure with both flags stops at 0 hit points.
    if (flags & figure_acts_alive && game.gchr_hp[c] == 0) return false;
    return flags & figure_always_acts || (game.gchr_act_cnt[c] <= 0 && !Scr_lock_chk(game));
}

// Uses up one unit of waiting per call: a value of 3 answers false three times, then true.
bool muki_chg_chk(gameSystem& game, int c)
{
    if (game.gchr_muki_chg[c] == 0) return true;
    --game.gchr_muki_chg[c];
    return false;
}

int chr_idx_search(gameSystem& game, int my, int x, int y, int mode)
{
    enum { downwards = 0, downwards_too = 3, without_event = 4 };
    const bool asks_warps = mode == downwards || mode == without_event;
    const int warp = asks_warps ? worp_hit_chk(game, my, x, y) : -1;
    if (warp != -1 && game.gchr_char_type[my] == kind_townsman) return met_warp;

    const bool by_box = mode == 0 || mode == 1 || mode == 3 || mode == 4;
    const auto hit = [&](int n) {
        if (!by_box) return std::abs(game.gchr_x[n] - x) + std::abs(game.gchr_y[n] - y) < 120;
        const int left = game.gchr_object_x[n], top = game.gchr_object_y[n];
        // The whole box of my must lie inside the box n is heading for: with width 60 against 120
        // at left 60, x may run from 60 to 120.
        return x >= left && x + game.gchr_atr_size_x[my] <= left + game.gchr_atr_size_x[n] && y >= top &&
               y + game.gchr_atr_size_y[my] <= top + game.gchr_atr_size_y[n];
    };
    const bool backwards = asks_warps || mode == downwards_too;
    for (int i = 0; i < game.eveChrCnt; ++i) {
        const int n = backwards ? game.eveChrCnt - 1 - i : i;
        if (n == my || !is_seen(game, n)) continue;
        // The warp's figure counts without the box test, but only when the scan reaches it, so a
        // higher number that is hit wins. Mode 4 answers the number without calling
        // worp_hit_para_set.
        if (by_box && n == warp) {
            if (mode != without_event) worp_hit_para_set(game);
            return n;
        }
        if (hit(n)) return n;
    }
    return -1;
}
