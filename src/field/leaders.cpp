// The two characters who can lead on the field: what the one in control does between two steps of the player, and how
// the other takes over.
#include "core/fixed_math.h"
#include "core/phases.h"
#include "core/table.h"
#include "data/map_parts.h"
#include "field/actions.h"
#include "field/control.h"
#include "field/view.h"
#include "figures/figures.h"
#include "input/input.h"
#include "script/script.h"

#include <cstdlib>
#include <utility>

namespace {

constexpr int moving_floor = 5, hop_speed = 576, hop_fall = 256;
constexpr long sideways = _KEY_DIR_LEFT | _KEY_DIR_RIGHT, upright = _KEY_DIR_UP | _KEY_DIR_DOWN;

int leave_view(gameSystem& game, int c)
{
    if (game.gchr_out_cnt[c] >= 1) {
        game.gchr_flg[c] |= figure_removed;
        game.gchr_think_cnt[c] = 120;
        game.gchr_out_cnt[c] = 0;
    }
    return 1;
}

bool out_of_view(gameSystem& game, int c)
{
    const bool seen = chk_scr_area(game, c, game.gchr_x[c], game.gchr_y[c], 120, 0);
    constexpr int always_steps = 0x10000, kept_awake = 9;
    const bool skips = game.gchr_move_type[c] != kept_awake && !(game.gchr_flg[c] & always_steps) &&
                       game.gchr_atr_type[c] != 1 && !seen;
    if (skips && c % 2 == 0) return true;
    if (!gchr_chk_life(game, c)) return true;
    return move_chr_chk(game, c) == -1 && !(game.gchr_flg[c] & figure_always_acts) &&
           game.gchr_move_type[c] != moving_floor && !seen;
}

// Starts a floor that waits for its flag.
bool mov_flor_flg_chk(gameSystem& game, int c)
{
    constexpr int always = 999;
    const int starts_with = row_or(flo_thk_tbl, game.gchr_think_val[c], {.flag = always}).flag;
    if (starts_with == always || game.gchr_spd[c] != 0 || game.scr_flg[starts_with] == 0) return false;
    game.gchr_spd[c] = game.gchr_bas_spd[c];
    return true;
}

void step_floor(gameSystem& game, int c)
{
    if (game.gchr_spd[c] < 1)
        mov_flor_flg_chk(game, c);
    else if (game.gchr_think_cnt[c] == 0)
        gctrl_gchr_move(game, c, game.gchr_move_muki[c], game.gchr_spd[c], 3, game.gchr_spd[c]);
    else if (--game.gchr_think_cnt[c] < 0)
        game.gchr_think_cnt[c] = 0;
}

bool is_moving(const gameSystem& game, int c)
{
    if (c != game.plyIdx) return !at_target(game, c);
    return game.ply_fmov_x[c] != game.gchr_object_x[c] * 65536 || game.ply_fmov_y[c] != game.gchr_object_y[c] * 65536;
}

bool is_animated(const gameSystem& game, int c)
{
    return game.gchr_old_z[c] || game.gchr_add_pru_cnt[c] || game.gchr_rot_add[c];
}

// A tap's target is nearly reached along one axis: no more keys for that one.
void trim_tap_keys(gameSystem& game, int c)
{
    if (c != game.plyIdx || game.sys_save[option.control_mode] > 1 || game.ply_next_pos_key == 0) return;
    if (std::abs(game.ply_next_pos_x - game.gchr_x[c]) < game.gchr_spd[c]) game.ply_next_pos_key &= ~sideways;
    if (std::abs(game.ply_next_pos_y - game.gchr_y[c]) < game.gchr_spd[c]) game.ply_next_pos_key &= ~upright;
}

void tremble(gameSystem& game, int c)
{
    if (!game.gchr_add_pru_cnt[c] || game.sysTim % 2) return;
    if (game.gchr_add_pru[c])
        game.gchr_add_pru[c] = 0;
    else
        game.gchr_add_pru[c] = --game.gchr_add_pru_cnt[c] ? 3 : 0;
}

// Codes below 20 turn one way, the others the other; the last digit is how many steps a quarter waits.
void spin(gameSystem& game, int c)
{
    const int code = game.gchr_rot_add[c];
    if (!code || game.sysTim % 2) return;
    if (code % 10 > game.gchr_rot_cnt[c]) {
        ++game.gchr_rot_cnt[c];
        return;
    }
    game.gchr_muki[c] = static_cast<sbyte>((game.gchr_muki[c] + (code <= 19 ? -1 : 1)) & 3);
    if (game.gchr_muki[c] == game.gchr_rot_muki[c]) game.gchr_rot_add[c] = 0;
    game.gchr_rot_cnt[c] = 0;
}

void hop(gameSystem& game, int c)
{
    if (!game.gchr_old_z[c]) return;
    if (const int turn = game.gchr_bef_z[c])
        game.gchr_muki[c] = static_cast<sbyte>((game.gchr_muki[c] + (turn == 1 ? -1 : 1)) & 3);
    game.gchr_object_z[c] -= hop_fall;
    game.gchr_z[c] += game.gchr_object_z[c];
    if (game.gchr_z[c] > 0) return;
    game.gchr_z[c] = 0;
    if (--game.gchr_old_z[c] >= 1) game.gchr_object_z[c] = game.gchr_make_z[c];
}

int step_towards_target(gameSystem& game, int c)
{
    trim_tap_keys(game, c);
    const int result = gctrl_gchr_move_add_sub(game, c, 1, move_chr_chk(game, c));
    game.gchr_stp_cnt[c] = 0;
    tremble(game, c);
    spin(game, c);
    hop(game, c);
    return result;
}

bool is_slippery(const gameSystem& game, int walk)
{
    return walk > (game.atrWlk[terrain::sea] < 1 ? -1 : game.atrWlk[terrain::sea]) &&
           game.atrWlk[terrain::slippery] >= 1 && walk <= game.atrWlk[terrain::slippery];
}

constexpr int returns = 0x100000;

// A step that ended against something is taken back.
void step_back(gameSystem& game, int c, int& result)
{
    game.gchr_flg[c] |= figure_slides | figure_keeps_facing;
    const int step = step_size(game);
    gctrl_gchr_move(game, c, (game.gchr_muki[c] + 2) & 3, step, 1, step);
    int ahead = -1;
    if (c == game.plyIdx) {
        result = 1;
        ahead = talk_chk(game, c, game.gchr_x[c], game.gchr_y[c], game.gchr_muki[c], 3);
        if (ahead >= 0 && is_slippery(game, ahead)) {
            game.ply_srp_flg = 1;
            game.ply_srp_cnt = 8;
        }
    }
    const int marks = figure_slides | figure_keeps_facing | figure_gives_way | returns;
    if (ahead < 0 && game.gchr_flg[c] & returns) {
        if (game.gchr_stp_cnt[c] >= 1) game.gchr_flg[c] &= ~marks;
        return;
    }
    game.gchr_flg[c] &= ~marks;
    if (!game.ply_srp_flg) game.gchr_move_muki[c] = game.gchr_muki[c];
}

void turn_while_leaving(gameSystem& game, int c)
{
    if (game.gchr_out_cnt[c] == 0 || game.gchr_out_cnt[c] % 4) return;
    game.gchr_muki[c] = game.gchr_move_muki[c] = static_cast<sbyte>((game.gchr_muki[c] + 1) & 3);
}

void place_on_target(gameSystem& game, int c) { place_figure(game, c, game.gchr_object_x[c], game.gchr_object_y[c]); }

// One point of the program that a script gave to a figure.
struct Point {
    int mover, at;
    template <class Table> auto& operator()(Table& table) const { return table[mover][at]; }
};

void jump_to_point(gameSystem& game, int c)
{
    if (c != game.plyIdx) {
        place_on_target(game, c);
        if (v2_chr_view_chk(game, c) != -1) gctrl_char_view_change(game, c);
        return;
    }
    game.player_walk_end_flg_bk = game.player_walk_end_flg;
    game.worpPosX = game.gchr_object_x[c];
    game.worpPosY = game.gchr_object_y[c];
    game.worpMap = game.mapNum;
    game.worpMuki = game.gchr_muki[c];
    game.scr_hensu[word.exit_request] = exit_to_map;
}

void take_point(gameSystem& game, int c, Point point)
{
    enum { walk_there, stand_there = 2 };
    game.gchr_object_x[c] = point(game.move_pos_x);
    game.gchr_object_y[c] = point(game.move_pos_y);
    const int way = point(game.move_jmp);
    if (way == stand_there) return place_on_target(game, c);
    if (way != walk_there) jump_to_point(game, c);
}

void face_as_told(gameSystem& game, int c, int facing)
{
    constexpr int towards_target = 127;
    if (game.gchr_flg[c] & figure_keeps_facing && !(game.gchr_flg2[c] & figure_turns_when_led)) return;
    int direction = facing;
    if (facing == towards_target) {
        game.gchr_talk_flg[c] = -1;
        const int x = game.gchr_x[c], y = game.gchr_y[c];
        if (x == game.gchr_object_x[c] && y == game.gchr_object_y[c]) return;
        direction = (sub_deg_get(x, y, game.gchr_object_x[c], game.gchr_object_y[c]) + 45) / 90 & 3;
    } else if (c == game.plyIdx && game.gchr_talk_id != -1) {
        game.gchr_talk_flg[game.gchr_talk_id] = -1;
        game.gchr_talk_id = -1;
    }
    game.gchr_muki[c] = game.gchr_move_muki[c] = static_cast<sbyte>(direction);
    if (c == game.plyIdx) game.worpMuki = direction;
    if (is_leader(c)) game.ply_fmov_muki[c] = game.gchr_move_muki[c];
}

void animate_as_told(gameSystem& game, int c, Point point)
{
    const int turns = static_cast<ubyte>(point(game.move_pyon_rot));
    if (const int hops = point(game.move_pyon_cnt)) {
        game.gchr_old_z[c] = hops;
        game.gchr_make_z[c] = game.gchr_object_z[c] = hop_speed;
        game.gchr_bef_z[c] = point(game.move_pyon_rot);
    } else if (turns) {
        game.gchr_rot_add[c] = static_cast<sbyte>(turns > 9 ? turns : turns * 10);
        game.gchr_rot_cnt[c] = 0;
        game.gchr_rot_muki[c] = game.gchr_muki[c];
    }
    if (const int beats = point(game.move_pru_cnt)) {
        game.gchr_add_pru_cnt[c] = static_cast<sbyte>(beats);
        game.gchr_add_pru[c] = 3;
    }
    if (point(game.move_kubifuri_cnt) >= 1) {
        game.gchr_image_num[c] = point(game.move_kubifuri_img);
        game.gchr_kubifuri_cnt[c] = point(game.move_kubifuri_cnt);
        game.gchr_kubifuri_wait[c] = point(game.move_kubifuri_wait);
    }
}

void run_command(gameSystem& game, Point point)
{
    // A point holds one value; the commands that need more of them do nothing.
    constexpr int vibrate = 'V';
    if (const auto& command = point(game.move_cmd_para)[0]; command[0] == vibrate) vib_time_set(game, command[1]);
}

void next_point(gameSystem& game, int c, int mover)
{
    const int at = game.move_pos_idx[mover], count = game.move_pos_cnt[mover];
    const bool loops = game.move_lop_flg[mover] != 0;
    if (at >= count || at >= static_cast<int>(game.move_pos_x[mover].size())) {
        if (loops)
            game.move_pos_idx[mover] = 0;
        else
            move_chr_kill(game, c);
        return;
    }
    const Point point{mover, at};
    take_point(game, c, point);
    game.gchr_spd[c] = point(game.move_spd);
    face_as_told(game, c, point(game.move_muki));
    game.move_wait_time[mover] = point(game.move_wait);
    game.gchr_flg[c] |= point(game.move_flg_set);
    game.gchr_flg[c] &= ~point(game.move_flg_clr);
    animate_as_told(game, c, point);
    run_command(game, point);
    game.move_pos_idx[mover] = at + 1;
    const bool ended = !loops && at + 1 >= count && game.move_wait_time[mover] == 0;
    if (ended && at_target(game, c) && !is_animated(game, c)) move_chr_kill(game, c);
}

void step_mover(gameSystem& game, int c)
{
    const int mover = move_chr_chk(game, c);
    if (mover == -1) {
        if (tnk_act_chk(game, c)) muki_chg_chk(game, c);
    } else if (game.move_wait_time[mover] >= 1) {
        --game.move_wait_time[mover];
    } else {
        next_point(game, c, mover);
    }
}

}

int gctrl_gchr_think(gameSystem& game, int c)
{
    if (out_of_view(game, c)) return leave_view(game, c);
    const bool floor = game.gchr_move_type[c] == moving_floor;
    if (!floor) {
        game.gchr_bef_x[c] = game.gchr_x[c];
        game.gchr_bef_y[c] = game.gchr_y[c];
    }
    int result = 0;
    if (game.ply_act_flg >= 1) {
        const bool acts_now = game.scr_hensu[word.party_status] & (jumps | acts) || game.ply_act_num == c;
        if (!acts_now) return 1;
        result = ply_act_go(game, c);
    } else if (floor) {
        step_floor(game, c);
    } else if (is_moving(game, c) || is_animated(game, c)) {
        return step_towards_target(game, c);
    }
    if (game.gchr_flg[c] & figure_stays) return result;
    game.gchr_flg[c] &= ~figure_held_once;
    if (game.gchr_flg[c] & figure_gives_way)
        step_back(game, c, result);
    else
        turn_while_leaving(game, c);
    step_mover(game, c);
    return result;
}

namespace {

int map_code(const gameSystem& game) { return (game.scr_hensu[word.field] & 0x3F) * 4 + game.scr_hensu[word.place]; }

void keep_leader(gameSystem& game, int leader)
{
    game.scr_hensu[word.leader_map[leader]] = static_cast<short>(map_code(game));
    const int member = game.scr_hensu[word.party_order[leader]];
    if (is_leader(member)) game.scr_hensu[word.field_hp[member]] = game.gchr_hp[leader];
    game.scr_hensu[word.kept_x[leader]] = game.gchr_object_x[leader];
    game.scr_hensu[word.kept_y[leader]] = game.gchr_object_y[leader];
}

void put(gameSystem& game, int c, short x, short y)
{
    game.gchr_object_x[c] = game.gchr_x[c] = x;
    game.gchr_object_y[c] = game.gchr_y[c] = y;
}

void swap_places(gameSystem& game, int old_leader, int new_leader)
{
    const short x = game.gchr_object_x[0], y = game.gchr_object_y[0];
    put(game, 0, game.gchr_object_x[1], game.gchr_object_y[1]);
    put(game, 1, x, y);
    std::swap(game.gchr_muki[old_leader], game.gchr_muki[new_leader]);
    std::swap(game.gchr_move_muki[old_leader], game.gchr_move_muki[new_leader]);
    chr_height_set(game, new_leader);
    settle(game, 0);
    game.ply_fmov_muki[0] = game.gchr_muki[0];
}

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
    if (game.continue_flg == 0 && maps_differ()) {
        game.gamPha = phase_wait_for_map;
        game.continue_flg = continues_there;
        return;
    }
    keep_leader(game, old_leader);
    if (maps_differ()) {
        game.scr_hensu[word.exit_request] = exit_to_map;
        game.worpMap = game.scr_hensu[word.leader_map[new_leader]];
        game.continue_flg = continues_there;
    }
    if (game.scr_hensu[word.party_status] & partner_apart)
        game.gchr_muki[old_leader] = 3;
    else
        swap_places(game, old_leader, new_leader);
    game.gchr_spd[new_leader] = static_cast<short>(step_size(game));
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
    constexpr std::array<int, 5> bits{carries | carried, carries, carried, partner_apart, moves_partner};
    return (game.scr_hensu[word.party_status] & row_or(bits, mode)) != 0;
}

void ply_status_init(gameSystem& game) { game.ply_act_mov_sub = {}; }
