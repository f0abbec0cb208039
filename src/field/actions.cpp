// Actions of the two leaders. Each runs for some steps in which nothing else moves the leader.
#include "field/actions.h"

#include "core/table.h"
#include "data/walking.h"
#include "field/control.h"
#include "figures/figures.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int patience = 40; // steps after which a phase ends where it should
constexpr int hop = 6, put_down = 9, hop_sound = 31;

int slot_of(int c) { return is_leader(c) ? 2 * c + 2 : 0; }
short& party_status(gameSystem& game) { return game.scr_hensu[word.party_status]; }

void order_to_wait(gameSystem& game)
{
    party_status(game) |= partner_apart;
    keep_leader(game, game.ply_sub_num);
    game.scr_hensu[word.leader_map[game.plyIdx]] = map_code(game);
}

void start_hop(gameSystem& game, int c)
{
    constexpr int rises = -5;
    const int slot = slot_of(c), p = game.plyIdx;
    int& keys_wait = game.shared_data.syswindow_key_on_wait;
    keys_wait = std::max(keys_wait, 22);
    snd_req_sub(game, hop_sound, 1);
    game.ply_act_flg = hop;
    game.ply_act_mov_sub[slot] = game.gchr_x[p];
    game.ply_act_mov_sub[slot + 1] = static_cast<short>(game.gchr_y[p] - step_size(game)); // the highest point
    game.gchr_spd_y[c] = rises;
    if (game.scr_flg[flag.followers]) game.fairy_end_flg = 1;
}

void ply_act_end(gameSystem& game, int c)
{
    game.shared_data.syswindow_key_on_wait += 2;
    if (c == game.plyIdx) {
        if (party_status(game) & jumps) game.joy_wait = 3;
        party_status(game) &= ~(jumps | acts);
    } else {
        party_status(game) &= ~(carries | carried);
        if (c >= 3) party_status(game) &= ~acts;
        game.ply_act_num = -1;
    }
    game.gchr_spd_y[c] = 0;
    chr_height_set(game, c);
    if (game.ply_act_flg == hop) call_followers(game);
    game.gchr_flg[c] &= ~figure_slides;
    game.ply_act_flg = -1;
    game.worpWalk = game.worpWalkOld = 0;
}

int land_hop(gameSystem& game, int c)
{
    const int slot = slot_of(c), status = party_status(game);
    game.ply_act_time_out = 0;
    place_figure(game, c, game.ply_act_mov_pos[slot], game.ply_act_mov_pos[slot + 1]);
    ply_next_pos_init(game);
    ply_act_end(game, c);
    return status & partner_apart ? 1 : 0;
}

int step_hop(gameSystem& game, int c)
{
    const int slot = slot_of(c);
    short& peak = game.ply_act_mov_sub[slot + 1];
    const int aside = game.ply_act_mov_pos[slot] - game.gchr_x[c];
    const int y = game.gchr_object_y[c] + game.gchr_spd_y[c];
    place_figure(game, c, game.gchr_x[c] + std::clamp(aside, -16, 16), y);
    int answer = 0;
    if (peak != 0) {
        if (game.ply_act_time_out <= patience && y > peak) return 0;
        game.ply_act_time_out = 0;
        place_figure(game, c, game.gchr_x[c], peak);
        peak = 0;
        game.gchr_spd_y[c] = game.gchr_muki[game.plyIdx] == way::up ? -game.gchr_spd_y[c] / 2 : -game.gchr_spd_y[c] * 2;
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
    if (carries_somebody && game.ply_act_time_out <= patience && y < ground) return 0;
    game.ply_act_time_out = 0;
    game.gchr_object_y[c] = game.gchr_y[c] = static_cast<short>(ground);
    ply_act_end(game, c);
    return 0;
}

}

void ply_act_init(gameSystem& game, int c, int action)
{
    game.shared_data.syswindow_key_on_wait += 4;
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

constexpr int no_hop = -1, blocked = -2, occupied = -3;

struct Corner {
    int index, x, y;
};

Corner corner_of(const gameSystem& game, int p, int x, int y, int corner)
{
    const int right = x + game.gchr_atr_size_x[p] - 1, bottom = y + game.gchr_atr_size_y[p] - 1;
    return {corner, corner & 1 ? right : x, corner & 2 ? bottom : y};
}

int ground_height(const gameSystem& game, int mx, int my) { return game.map_dat_height[mx][my] & 0xF; }

// How many cells away the ground behind a higher wall is; 0 when there is none to land on.
int behind_wall(gameSystem& game, int p, int probe, int direction, int height, int& refusal)
{
    const Pos2Int aside = probe == 1 ? jmp_chk_hosei_tbl[direction] : Pos2Int{0, 0}, ahead = way_of(direction);
    for (int far = 1; far <= 2; ++far) {
        const int x = game.gchr_object_x[p] + aside.x + far * cell_size * ahead.x;
        const int y = game.gchr_object_y[p] + aside.y + far * cell_size * ahead.y;
        refusal = blocked;
        if (x < 0 || y < 0 || map_over_chk(game, p, x / cell_size, y / cell_size)) return 0;
        const int ground = map_data_get(game, x / cell_size, y / cell_size);
        if (ground < game.atrWlk[terrain::blocked]) {
            refusal = no_hop;
            return height - ground_height(game, x / cell_size, y / cell_size) < 1 ? 0 : far;
        }
        if (ground > game.atrWlk[terrain::wall]) return 0;
    }
    return 0;
}

bool somebody_on_cell(gameSystem& game, int p, Pos2Int cell, int direction)
{
    const Pos2Int ahead = way_of(direction);
    for (int way = 0; way < cell_size; way += step_size(game))
        if (chr_hit_chk_sub(game, p, cell.x + way * ahead.x, cell.y + way * ahead.y, 0, -1, false) >= 0) return true;
    return false;
}

}

int ply_jump_chk_sub(gameSystem& game, int x, int y, int direction, int mode)
{
    constexpr int for_real = 0, unused = 1499;
    const int p = game.plyIdx;
    if (mode == for_real && direction != way::down) return no_hop;
    if (IsCharMultiLevelCrossing(game, x, y, false, -1, false)) return no_hop;
    int answer = no_hop, lower = 0, over_wall = 0, cells = 1;
    std::array<int, 2> heights{};
    for (int probe = 0; probe < 2; ++probe) {
        const Corner corner = corner_of(game, p, x, y, move_point_tbl[direction][static_cast<std::size_t>(probe)]);
        const int mx = corner.x / cell_size, my = corner.y / cell_size;
        if (corner.x < 0 || corner.y < 0 || map_over_chk(game, p, mx, my)) break;
        const int ground = game.map_data[mx][my] & 0xFFF;
        const bool sideways = direction % 2 == 0;
        if (game.atrWlk[terrain::wall] == unused || ground > game.atrWlk[terrain::wall] ||
            (sideways && ground >= game.atrWlk[terrain::blocked]))
            return blocked;
        const int height = heights[probe] = game.gchr_height[p][corner.index];
        const bool open = ground < game.atrWlk[terrain::blocked];
        if (height > ground_height(game, mx, my) && open) {
            if (++lower == 2) answer = 2;
            cells = 1;
        } else if (height != ground_height(game, mx, my)) {
            if (sideways || open) return no_hop;
            int refusal = no_hop;
            const int far = behind_wall(game, p, probe, direction, height, refusal);
            if (far == 0) return refusal;
            if (++over_wall == 2) answer = 1;
            cells = over_wall == 2 ? far : 1;
        }
        if (somebody_on_cell(game, p, {mx * cell_size, my * cell_size}, direction)) return occupied;
    }
    if (answer == 2 && heights[0] != heights[1]) answer = no_hop;
    if (answer < 1 || mode != for_real) return answer;
    const Pos2Int ahead = way_of(direction);
    const int landing_x = game.gchr_object_x[p] + cells * cell_size * ahead.x;
    const int landing_y = (game.gchr_object_y[p] + cells * cell_size * ahead.y) / cell_size * cell_size;
    if (map_worp_chk(game, landing_x, landing_y) >= 0) return no_hop; // a doorway below the ledge
    game.ply_act_mov_pos[2 * p + 2] = static_cast<short>(landing_x);
    game.ply_act_mov_pos[2 * p + 3] = static_cast<short>(landing_y);
    return answer;
}

bool map_floor_chk(gameSystem& game, int c, int x, int y, int direction, int mode)
{
    enum { all_slippery = 1, some_hole = 2 };
    int slippery = 0;
    for (const int index : move_point_tbl2[direction & 3]) {
        const Corner corner = corner_of(game, c, x, y, index);
        const int ground = row_or(row_or(game.map_data, corner.x / cell_size), corner.y / cell_size) & 0xFFF;
        if (ground < game.atrWlk[terrain::drop] || ground > game.atrWlk[terrain::hole] ||
            ground <= game.atrWlk[terrain::sea])
            continue;
        if (ground <= game.atrWlk[terrain::slippery]) {
            if (++slippery == 4 && mode == all_slippery) return true;
        } else if (mode == some_hole && (game.atrWlk[terrain::hole] & 0xFF) != 0xFF) {
            return true;
        }
    }
    return false;
}

bool swt_on_off_chr_chk(const gameSystem& game, int talk_id, int old_talk_id)
{
    if (talk_id == -1 || old_talk_id == -1) return false;
    const int a = game.gchr_image_num[talk_id], b = game.gchr_image_num[old_talk_id];
    const bool pair = std::min(a, b) == image::switch_off && std::max(a, b) == image::switch_on;
    return pair && game.gchr_x[talk_id] == game.gchr_x[old_talk_id] && game.gchr_y[talk_id] == game.gchr_y[old_talk_id];
}
