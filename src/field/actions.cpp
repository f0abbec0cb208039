// Actions of the two leaders. Each runs for some steps in which nothing else moves the leader.
#include "field/actions.h"

#include "field/routes.h"
#include "figures/walkers.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int patience = 40; // steps after which a phase ends where it should
constexpr int hop = 6, put_down = 9, hop_sound = 31;

// Start of the x and y pair in the action arrays: 2 and 3 for leader 0, 4 and 5 for leader 1, and
// 0 for anyone else.
int slot_of(int c) { return is_leader(c) ? 2 * c + 2 : 0; }
short& party_status(gameSystem& game) { return game.scr_hensu[word.party_status]; }

void order_to_wait(gameSystem& game)
{
    party_status(game) |= partner_apart;
    keep_leader(game, game.ply_sub_num);
    game.scr_hensu[word.leader_map[game.plyIdx]] = map_code(game);
}

// Expects the landing place in ply_act_mov_pos already, as ply_jump_chk_sub leaves it there.
// Height is up the screen, so rising means a negative speed.
void start_hop(gameSystem& game, int c)
{
    constexpr int rises = -5;
    const int slot = slot_of(c), p = game.plyIdx;
    int& keys_wait = game.shared_data.syswindow_key_on_wait;
    // Taking the larger value keeps a longer wait that is already running.
    keys_wait = std::max(keys_wait, 22);
    snd_req_sub(game, hop_sound, 1);
    game.ply_act_flg = hop;
    game.ply_act_mov_sub[slot] = game.gchr_x[p];
    game.ply_act_mov_sub[slot + 1] = static_cast<short>(game.gchr_y[p] - step_size(game)); // the highest point
    game.gchr_spd_y[c] = rises;
    // Makes ply_act_go deal with the followers first; the hop does not move until this flag is
    // cleared.
    if (game.scr_flg[flag.followers]) game.fairy_end_flg = 1;
}

void ply_act_end(gameSystem& game, int c)
{
    game.shared_data.syswindow_key_on_wait += 2;
    if (c == game.plyIdx) {
        // Must read the jumps bit before the next line clears it.
        if (party_status(game) & jumps) game.joy_wait = 3;
        party_status(game) &= ~(jumps | acts);
    } else {
        party_status(game) &= ~(carries | carried);
        if (c >= 3) party_status(game) &= ~acts;
        game.ply_act_num = -1;
    }
    game.gchr_spd_y[c] = 0;
    chr_height_set(game, c);
    // Has to come before ply_act_flg is reset below, or a finished hop could no longer be
    // recognised.
    if (game.ply_act_flg == hop) call_followers(game);
    game.gchr_flg[c] &= ~figure_slides;
    game.ply_act_flg = -1;
    game.worpWalk = game.worpWalkOld = 0;
}

int land_hop(gameSystem& game, int c)
{
    // The status is copied before the landing steps, so the answer tells whether the partner was
    // apart when the hop ended.
    const int slot = slot_of(c), status = party_status(game);
    game.ply_act_time_out = 0;
    place_figure(game, c, game.ply_act_mov_pos[slot], game.ply_act_mov_pos[slot + 1]);
    ply_act_end(game, c);
    walk_on_below(game);
    return status & partner_apart ? 1 : 0;
}

// A hop has two phases told apart by peak: while it is not 0 the figure rises, and 0 means that it
// falls towards the landing place.
int step_hop(gameSystem& game, int c)
{
    const int slot = slot_of(c);
    short& peak = game.ply_act_mov_sub[slot + 1];
    const int aside = game.ply_act_mov_pos[slot] - game.gchr_x[c];
    const int y = game.gchr_object_y[c] + game.gchr_spd_y[c];
    // At most 16 to the side per step: a distance of 40 is covered as 16, 16 and 8.
    place_figure(game, c, game.gchr_x[c] + std::clamp(aside, -16, 16), y);
    int answer = 0;
    if (peak != 0) {
        if (game.ply_act_time_out <= patience && y > peak) return 0;
        // The count starts again, so the fall gets its own 40 steps.
        game.ply_act_time_out = 0;
        place_figure(game, c, game.gchr_x[c], peak);
        peak = 0;
        // Turns the rise into a fall twice as fast: -5 becomes 10.
        game.gchr_spd_y[c] *= -2;
    } else if (game.ply_act_time_out > patience || y >= game.ply_act_mov_pos[slot + 1]) {
        answer = land_hop(game, c);
    }
    if (c == game.plyIdx) fairy_init(game);
    return answer;
}

// What is carried sinks to the leader's feet.
int step_put_down(gameSystem& game, int c)
{
    const int ground = game.gchr_object_y[game.plyIdx], speed = game.gchr_spd[c] ? game.gchr_spd[c] : 5;
    const bool carries_somebody = ply_status_chk(game, 0) && game.ply_act_num != -1;
    const int y = game.gchr_object_y[c] + speed;
    game.gchr_object_y[c] = game.gchr_y[c] = static_cast<short>(y);
    // Sinking ends at the ground, after 40 steps, or as soon as nobody is carried any more.
    if (carries_somebody && game.ply_act_time_out <= patience && y < ground) return 0;
    game.ply_act_time_out = 0;
    // Sets the exact ground height, since the last step may have gone past it.
    game.gchr_object_y[c] = game.gchr_y[c] = static_cast<short>(ground);
    ply_act_end(game, c);
    return 0;
}

}

// Prepares an action that ply_act_go then carries out step by step. The key wait grows even if the
// action is refused below.
void ply_act_init(gameSystem& game, int c, int action)
{
    game.shared_data.syswindow_key_on_wait += 4;
    // The partner cannot start a hop while the carries bit is set.
    if (action == action_hop && c == game.ply_sub_num && party_status(game) & carries) return;
    if (c == game.plyIdx && game.gchr_hp[c] == 0) return;
    game.ply_act_time_out = 0;
    if (action == action_wait_here && is_leader(game.ply_sub_num)) order_to_wait(game);
    if (action == action_put_down) game.ply_act_flg = put_down;
    if (action == action_hop) start_hop(game, c);
}

int ply_act_go(gameSystem& game, int c)
{
    if (game.fairy_end_flg) {
        // While the followers are being dealt with, the step counter stands still, so this time
        // does not use up the patience of the hop.
        fairy_end_ctrl(game);
        if (!game.fairy_end_flg) game.scr_flg[flag.followers] = 0;
        return 0;
    }
    if (c == game.plyIdx && game.gchr_hp[c] == 0) return 1;
    ++game.ply_act_time_out;
    if (game.ply_act_flg == hop) return step_hop(game, c);
    return game.ply_act_flg == put_down ? step_put_down(game, c) : 0;
}

namespace {

// The height is in the low four bits, so it ranges from 0 to 15.
int ground_height(const gameSystem& game, int mx, int my) { return game.map_dat_height[mx][my] & 0xF; }

// How many cells away the ground below a wall is; 0 when there is none to land on.
int below_wall(gameSystem& game, int p, Pos2Int aside, int height)
{
    for (int far = 1; far <= 2; ++far) {
        const int x = game.gchr_object_x[p] + aside.x, y = game.gchr_object_y[p] + far * cell_size;
        if (x < 0 || y < 0 || map_over_chk(game, p, x / cell_size, y / cell_size)) return 0;
        const int ground = map_data_get(game, x / cell_size, y / cell_size);
        // Open ground ends the search and is accepted only if it lies lower than the figure. With
        // a wall one cell away and lower open ground behind it, the answer is 2.
        if (ground < game.atrWlk[terrain::blocked])
            return height > ground_height(game, x / cell_size, y / cell_size) ? far : 0;
        // Kinds above the wall range cannot be crossed; a wall itself lets the loop try one cell
        // further.
        if (ground > game.atrWlk[terrain::wall]) return 0;
    }
    return 0;
}

bool somebody_on_cell(gameSystem& game, int p, int mx, int my)
{
    // Tests the cell at each step of the way down, as a figure may stand between two cell borders.
    for (int way = 0; way < cell_size; way += step_size(game))
        if (chr_hit_chk_sub(game, p, mx * cell_size, my * cell_size + way, 0, -1, false) >= 0) return true;
    return false;
}

}

// Allows a hop down in two cases: both lower corners leave a ledge from the same height, or both
// cross a wall with the same distance to the ground. The landing place is written only on success,
// for step_hop to use.
bool ply_jump_chk_sub(gameSystem& game, int x, int y)
{
    constexpr int no_walls = 1499;
    const int p = game.plyIdx;
    if (IsCharMultiLevelCrossing(game, x, y, false, -1, false) || game.atrWlk[terrain::wall] == no_walls) return false;
    int lower = 0, over_wall = 0, cells = 1;
    std::array<int, 2> heights{};
    for (const int probe : {0, 1}) {
        const int corner = move_point_tbl[way::down][static_cast<std::size_t>(probe)];
        const Pos2Int at = corner_of(game, p, corner, x, y);
        const int mx = at.x / cell_size, my = at.y / cell_size;
        if (at.x < 0 || at.y < 0 || map_over_chk(game, p, mx, my)) return false;
        // The low 12 bits hold the kind of ground, which is compared with the last number of each
        // terrain range.
        const int ground = game.map_data[mx][my] & 0xFFF, ahead = ground_height(game, mx, my);
        const int height = heights[probe] = game.gchr_height[p][corner];
        const bool open = ground < game.atrWlk[terrain::blocked];
        // Refuses ground beyond the wall range, and open ground higher than the corner, which
        // would be a hop upwards.
        if (ground > game.atrWlk[terrain::wall] || (open && height < ahead)) return false;
        if (open) {
            lower += height > ahead;
        } else if (height != ahead) {
            const int far = below_wall(game, p, probe == 1 ? jmp_chk_hosei_tbl[way::down] : Pos2Int{}, height);
            if (far == 0 || (over_wall > 0 && far != cells)) return false; // half of the figure would land in the wall
            cells = far;
            ++over_wall;
        }
        if (somebody_on_cell(game, p, mx, my)) return false;
    }
    const bool off_ledge = lower == 2 && heights[0] == heights[1];
    // One corner at a ledge and the other at a wall leaves both counts at 1 and is refused.
    if (!off_ledge && over_wall != 2) return false;
    const int landing_x = game.gchr_object_x[p];
    // The division rounds down to the top of a cell, so the figure lands on the grid even if it
    // started between two cells.
    const int landing_y = (game.gchr_object_y[p] + cells * cell_size) / cell_size * cell_size;
    if (map_worp_chk(game, landing_x, landing_y) >= 0) return false; // a doorway below the ledge
    game.ply_act_mov_pos[2 * p + 2] = static_cast<short>(landing_x);
    game.ply_act_mov_pos[2 * p + 3] = static_cast<short>(landing_y);
    return true;
}

bool map_floor_chk(const gameSystem& game, int c, int x, int y)
{
    const auto& last = game.atrWlk;
    if ((last[terrain::hole] & 0xFF) == 0xFF) return false;
    // Lower limit of the kinds that count. The - 1 keeps the drop number itself inside: with sea
    // 100, slippery 120, drop 131 and hole 140, the kinds 131 to 140 count.
    const int above = std::max<int>({last[terrain::sea], last[terrain::slippery], last[terrain::drop] - 1});
    for (int corner = 0; corner < 4; ++corner) {
        const Pos2Int at = corner_of(game, c, corner, x, y);
        const int ground = row_or(row_or(game.map_data, at.x / cell_size), at.y / cell_size) & 0xFFF;
        // One corner over such ground is enough.
        if (ground > above && ground <= last[terrain::hole]) return true;
    }
    return false;
}

bool swt_on_off_chr_chk(const gameSystem& game, int talk_id, int old_talk_id)
{
    if (talk_id == -1 || old_talk_id == -1) return false;
    const int a = game.gchr_image_num[talk_id], b = game.gchr_image_num[old_talk_id];
    // Taking the smaller and larger image makes the order of the two figures irrelevant; it relies
    // on switch_off being the lower number.
    const bool pair = std::min(a, b) == image::switch_off && std::max(a, b) == image::switch_on;
    return pair && game.gchr_x[talk_id] == game.gchr_x[old_talk_id] && game.gchr_y[talk_id] == game.gchr_y[old_talk_id];
}
