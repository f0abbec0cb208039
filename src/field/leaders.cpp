// The two characters who can lead on the field: what the one in control does between two steps of the player, and how
// the other takes over.
#include "core/phases.h"
#include "field/actions.h"
#include "field/control.h"
#include "field/view.h"
#include "figures/figures.h"
#include "input/input.h"
#include "script/script.h"

#include <cstdlib>
#include <utility>

namespace {

// Both masks are cleared as pairs in trim_tap_keys, so one axis loses its two keys together.
constexpr long sideways = _KEY_DIR_LEFT | _KEY_DIR_RIGHT, upright = _KEY_DIR_UP | _KEY_DIR_DOWN;

// ply_fmov_x and ply_fmov_y hold the position times 65536, so the low 16 bits are a fraction of a
// unit. An object x of 100 is at rest only when ply_fmov_x is exactly 6553600; the smallest
// fraction left over still counts as moving.
bool is_moving(const gameSystem& game, int c)
{
    return game.ply_fmov_x[c] != game.gchr_object_x[c] * 65536 || game.ply_fmov_y[c] != game.gchr_object_y[c] * 65536;
}

// A script moves it, or what one asked for still goes on.
bool does_as_told(const gameSystem& game, int c)
{
    // For move_chr_chk only -1 means no; 0 is an answer like the others. Any other nonzero term is
    // enough on its own.
    return move_chr_chk(game, c) != -1 || game.gchr_old_z[c] || game.gchr_add_pru_cnt[c] || game.gchr_rot_add[c];
}

// A tap's target is nearly reached along one axis: no more keys for that one.
void trim_tap_keys(gameSystem& game, int c)
{
    if (game.sys_save[option.control_mode] >= control_pad || game.ply_next_pos_key == 0) return;
    // The comparison is strict. With a gchr_spd of 4, a distance of 3 drops the keys of this axis,
    // since another step would overshoot, while a distance of 4 keeps them for one full step.
    if (std::abs(game.ply_next_pos_x - game.gchr_x[c]) < game.gchr_spd[c]) game.ply_next_pos_key &= ~sideways;
    if (std::abs(game.ply_next_pos_y - game.gchr_y[c]) < game.gchr_spd[c]) game.ply_next_pos_key &= ~upright;
}

// The keys are trimmed before the move, and the step count goes back to zero whatever the move
// returns.
int step_towards_target(gameSystem& game, int c)
{
    trim_tap_keys(game, c);
    const int result = gctrl_gchr_move_add_sub(game, c, 1, -1);
    game.gchr_stp_cnt[c] = 0;
    return result;
}

bool is_slippery(const gameSystem& game, int walk)
{
    // The walk code must lie above the sea bound and not above the slippery one. With bounds 2 and
    // 5, the codes 3 to 5 are slippery. A sea bound below 1 becomes -1, so code 0 then counts too,
    // and a slippery bound below 1 means that nothing is slippery.
    return walk > (game.atrWlk[terrain::sea] < 1 ? -1 : game.atrWlk[terrain::sea]) &&
           game.atrWlk[terrain::slippery] >= 1 && walk <= game.atrWlk[terrain::slippery];
}

// A step that ended against something is taken back.
void step_back(gameSystem& game, int c)
{
    constexpr int marks = figure_slides | figure_keeps_facing;
    // Both marks hold only for the move back and are taken off again at the end.
    game.gchr_flg[c] |= marks;
    const int step = step_size(game);
    // Opposite directions are two apart among four, and the mask wraps the sum: 1 becomes 3, and 3
    // becomes 5 & 3, which is 1.
    gctrl_gchr_move(game, c, (game.gchr_muki[c] + 2) & 3, step, 1, step);
    // The position is read after the move back, so this looks ahead from where the figure now
    // stands. A negative answer is no walk code and starts no slide.
    const int ahead = talk_chk(game, c, game.gchr_x[c], game.gchr_y[c], game.gchr_muki[c], 3);
    if (ahead >= 0 && is_slippery(game, ahead)) {
        game.ply_srp_flg = 1;
        game.ply_srp_cnt = 8;
    }
    // figure_gives_way goes too, or gctrl_gchr_think would step back again on its next call.
    game.gchr_flg[c] &= ~(marks | figure_gives_way);
    if (!game.ply_srp_flg) game.gchr_move_muki[c] = game.gchr_muki[c];
}

}

// Tries the reasons to move in order of rank: an action under way, then what a script asked for,
// then a walk not yet finished. The last two return at once, so giving way and new actions are
// looked at only by a figure that is at rest or has just acted.
int gctrl_gchr_think(gameSystem& game, int c)
{
    if (!gchr_chk_life(game, c)) return 1;
    // Taken before anything below can move the figure, so these hold where it stood at the start
    // of this call.
    game.gchr_bef_x[c] = game.gchr_x[c];
    game.gchr_bef_y[c] = game.gchr_y[c];
    int result = 0;
    if (game.ply_act_flg >= 1) {
        // While an action runs, a figure other than the one in ply_act_num waits, unless the party
        // status has jumps or acts set.
        const bool acts_now = game.scr_hensu[word.party_status] & (jumps | acts) || game.ply_act_num == c;
        if (!acts_now) return 1;
        result = ply_act_go(game, c);
    } else if (does_as_told(game, c)) {
        return gchr_think(game, c);
    } else if (is_moving(game, c)) {
        return step_towards_target(game, c);
    }
    if (game.gchr_flg[c] & figure_stays) return result;
    if (game.gchr_flg[c] & figure_gives_way) {
        step_back(game, c);
        result = 1;
    }
    if (tnk_act_chk(game, c)) muki_chg_chk(game, c);
    return result;
}

// Must run before swap_places, which overwrites the positions stored here. The hit points are
// filed under the party member, not under the figure's index, and only if that member is a leader.
void keep_leader(gameSystem& game, int leader)
{
    game.scr_hensu[word.leader_map[leader]] = map_code(game);
    const int member = game.scr_hensu[word.party_order[leader]];
    if (is_leader(member)) game.scr_hensu[word.field_hp[member]] = game.gchr_hp[leader];
    game.scr_hensu[word.kept_x[leader]] = game.gchr_object_x[leader];
    game.scr_hensu[word.kept_y[leader]] = game.gchr_object_y[leader];
}

namespace {

// Sets both pairs of coordinates so that they agree, but leaves ply_fmov_x and ply_fmov_y alone,
// which is_moving compares with them.
void put(gameSystem& game, int c, short x, short y)
{
    game.gchr_object_x[c] = game.gchr_x[c] = x;
    game.gchr_object_y[c] = game.gchr_y[c] = y;
}

void swap_places(gameSystem& game, int old_leader, int new_leader)
{
    // Figure 0 is overwritten first, so its position has to be saved for figure 1.
    const short x = game.gchr_object_x[0], y = game.gchr_object_y[0];
    put(game, 0, game.gchr_object_x[1], game.gchr_object_y[1]);
    put(game, 1, x, y);
    std::swap(game.gchr_muki[old_leader], game.gchr_muki[new_leader]);
    std::swap(game.gchr_move_muki[old_leader], game.gchr_move_muki[new_leader]);
    chr_height_set(game, new_leader);
    settle(game, 0);
    // Read after the swap above, so this is the direction figure 0 has just taken over.
    game.ply_fmov_muki[0] = game.gchr_muki[0];
}

// With two views, nothing changes if one of them shows the new leader already. Otherwise the view
// that showed the old leader moves over, and the first one does if neither did. With views on 5
// and 0 and a change from 0 to 1, the second view becomes 1.
void follow_leader(gameSystem& game, int old_leader, int new_leader)
{
    const auto leader = static_cast<short>(new_leader);
    short &first = game.scr_hensu[word.view_follows[0]], &second = game.scr_hensu[word.view_follows[1]];
    if (game.scr_hensu[word.views] == 0)
        first = leader;
    else if (first != leader && second != leader)
        (first != old_leader && second == old_leader ? second : first) = leader;
    gctrl_char_view_change(game, new_leader);
}

bool scrolls_to(const gameSystem& game, int leader)
{
    const int x = game.scr_hensu[word.kept_x[leader]], y = game.scr_hensu[word.kept_y[leader]];
    // The upper bounds are exclusive: an x equal to scr_max_x lies outside.
    return x >= game.scr_min_x && x < game.scr_max_x && y >= game.scr_min_y && y < game.scr_max_y;
}

}

void ply_main_chg(gameSystem& game)
{
    constexpr int continues_there = 2;
    if (game.scr_hensu[word.leader_fixed]) return;
    const int old_leader = game.plyIdx, new_leader = game.ply_sub_num;
    if (!is_leader(old_leader) || !is_leader(new_leader)) return; // nobody to change with
    const auto maps_differ = [&] { return game.scr_hensu[word.leader_map[0]] != game.scr_hensu[word.leader_map[1]]; };
    // With the leaders on different maps, the first call only sets the phase and the flag and
    // changes nobody. A call made with the flag set goes past this point and does the change.
    if (game.continue_flg == 0 && maps_differ()) {
        game.gamPha = phase_wait_for_map;
        game.continue_flg = continues_there;
        return;
    }
    keep_leader(game, old_leader);
    // Compared anew, because keep_leader has just written the old leader's map.
    if (maps_differ()) {
        game.scr_hensu[word.exit_request] = exit_to_map;
        game.worpMap = game.scr_hensu[word.leader_map[new_leader]];
        game.continue_flg = continues_there;
    }
    // Leaders who are apart keep their own places; together, they trade them, so the new leader
    // goes on from where the old one stood.
    if (game.scr_hensu[word.party_status] & partner_apart)
        game.gchr_muki[old_leader] = way::down;
    else
        swap_places(game, old_leader, new_leader);
    game.gchr_spd[new_leader] = static_cast<short>(step_size(game));
    // Takes the old value of controlled before the next line flips it between 0 and 1. From here
    // on ply_sub_num no longer names the new leader, hence the local copy.
    game.ply_sub_num = game.scr_hensu[word.controlled];
    game.scr_hensu[word.controlled] = static_cast<short>(~game.scr_hensu[word.controlled] & 1);
    follow_leader(game, old_leader, new_leader);
    game.cptDrw |= ask_menu_mark;
    game.ply_hit_mst = 0;
    game.plyIdx = new_leader;
    game.ply_jmp_cnt = 0;
    if (!scrolls_to(game, 0) || !scrolls_to(game, 1)) game.next_sroll_init = 3;
}

bool ply_status_chk(const gameSystem& game, int mode)
{
    // The mode is an index: 0 asks whether either carrying bit is set, 1 and 2 ask for one of
    // them, 3 for partner_apart and 4 for moves_partner.
    constexpr std::array<int, 5> bits{carries | carried, carries, carried, partner_apart, moves_partner};
    return (game.scr_hensu[word.party_status] & row_or(bits, mode)) != 0;
}

void ply_status_init(gameSystem& game) { game.ply_act_mov_sub = {}; }
