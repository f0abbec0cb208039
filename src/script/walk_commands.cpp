// Walks that a script leads step by step, and the movers of texts.
#include "core/table.h"
#include "field/control.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "script/cast.h"
#include "script/image.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// A walk starts in `reads`, and each movement command puts it in `walks`. No further command is
// read until it is back in `reads`.
enum { idle, walks, reads }; // chr_mov_flg
constexpr int keeps_facing_and_slides = figure_slides | figure_keeps_facing;
constexpr int arrived = 7; // player_walk_end_flg
// Bytes below 0x80 are directions and go straight into chr_mov_cod. Only other_figure has an
// operand, the number of the figure in the next byte.
enum Command : int {
    end_of_walk = 0x80,
    other_figure = 0x81,
    keep_facing = 0x82,
    turn_freely = 0x83,
    leave_screen = 0x84,
    board_first = 0x85,
    board_second = 0x86,
    board_last = 0x87,
};

// The number comes from a script byte, so it is limited to the last figure before it is used as an
// index.
int walker(const gameSystem& game) { return std::min<int>(game.chr_mov_num, figures - 1); }

// A walk begins with the player, one cell per command, at the player's step size. The map is
// ignored until the walk ends or another figure takes over.
void begin(gameSystem& game)
{
    game.chr_mov_ply = 0;
    game.chr_mov_idx = 0;
    game.chr_mov_flg = reads;
    game.chr_mov_num = static_cast<ubyte>(game.plyIdx);
    game.chr_mov_spd = static_cast<sbyte>(step_size(game));
    game.chr_mov_dis = cell_size;
    game.gchr_flg[walker(game)] |= figure_ignores_map;
    game.chr_mov_x = game.chr_mov_y = -1;
}

// Until the figure stands at its target this returns false without moving chr_mov_idx, so the next
// call reads the same end byte and asks again. Only then are the flags taken back and the walk set
// to idle.
bool finish(gameSystem& game)
{
    const int i = walker(game);
    if (!at_target(game, i)) {
        game.map_rewrite_flg = 1;
        return false;
    }
    if (game.chr_mov_ply) game.player_walk_end_flg = arrived;
    game.gchr_flg[i] &= ~(figure_ignores_map | keeps_facing_and_slides);
    game.chr_mov_flg = idle;
    return true;
}

// Rounds up to whole cells: with cells of 60 pixels, 60 stays 60 and 61 becomes 120.
int cells_up(int pixels) { return (pixels + cell_size - 1) / cell_size * cell_size; }

// Sends the figure just beyond the edge it is heading for, at double speed. The view is pinned
// first, or it could follow the figure and the edge would move away. The direction is that of the
// command before, so one must have been given.
void walk_off_screen(gameSystem& game)
{
    const int i = walker(game);
    const int x = game.gchr_x[i], y = game.gchr_y[i];
    game.scr_flg[flag.view_stays] = 1;
    game.view_now_x = game.view_object_x = game.scr_x;
    game.view_now_y = game.view_object_y = game.scr_y;
    game.chr_mov_spd = static_cast<sbyte>(2 * step_size(game));
    // In the order of the direction codes: right, up, left, down. With a screen 960 wide scrolled
    // to 400, a figure at 700 going right gets 960 + 400 - 700 = 660 pixels, or 11 cells of 60.
    const std::array<int, 4> distance{cells_up(game.screen_width) + game.scr_x - x, y + cell_size - game.scr_y,
                                      x + cell_size - game.scr_x, cells_up(game.screen_height) + game.scr_y - y};
    game.chr_mov_dis = static_cast<short>(row_or(distance, game.chr_mov_cod, game.chr_mov_dis));
}

// Events in which the player gets off.
struct Landing {
    int event, vehicle;
};
constexpr std::array<Landing, 4> landings{{{event_leave_ship, vehicle_ship},
                                           {event_leave_airship_2, vehicle_airship_2},
                                           {event_leave_airship, vehicle_airship},
                                           {event_airship_lands, vehicle_airship}}};

// Vehicles are figures too, at their number plus one. The facing set here matters beyond looks,
// because board copies it as the direction of the step.
void walk_to_vehicle(gameSystem& game, int vehicle)
{
    const int i = walker(game), to = vehicle + 1;
    if (game.gchr_move_muki[i] != game.gchr_muki[i])
        game.gchr_muki[i] =
            static_cast<sbyte>(move_muki_get(game.gchr_x[i], game.gchr_y[i], game.gchr_x[to], game.gchr_y[to]));
    game.chr_mov_x = game.gchr_object_x[to];
    game.chr_mov_y = game.gchr_object_y[to];
}

// Handles three cases: stepping ashore to the left, getting off a vehicle in one of the landing
// events, and otherwise walking to a vehicle to board it. All of them end in a step of one cell in
// the way the walker faces.
void board(gameSystem& game, int command)
{
    const int event = game.scr_hensu[word.event];
    const int i = walker(game);
    const bool first = command == board_first;
    if (first && event == event_steps_ashore) {
        game.gchr_muki[i] = way::left;
        if (game.sys_save[option.walk_speed] & 15) game.chr_mov_spd = static_cast<sbyte>(game.chr_mov_spd * 2);
        game.ply_old_x = game.gchr_x[game.plyIdx];
        game.ply_old_y = game.gchr_y[game.plyIdx];
    } else {
        const auto* landing = std::find_if(landings.begin(), landings.end(), [&](const Landing& l) {
            // board_first belongs to the ship and the other two commands to the airships. A
            // command that does not suit the event's vehicle finds no row and becomes a walk to
            // the vehicle.
            return l.event == event && first == (l.vehicle == vehicle_ship);
        });
        if (landing == landings.end()) {
            walk_to_vehicle(game, first ? vehicle_ship : vehicle_airship);
        } else {
            game.gchr_muki[landing->vehicle + 1] = game.gchr_muki[i];
            turn_vehicle(game, landing->vehicle, game.gchr_muki[i]);
        }
    }
    game.chr_mov_dis = cell_size;
    // Copied after the branches, since two of them may change the facing.
    game.chr_mov_cod = game.gchr_muki[i];
    game.chr_mov_ply = 1;
}

// Starts one movement and steps past its command, so that the next reading begins with the one
// behind it.
void walk(gameSystem& game, int command)
{
    if (command == leave_screen) {
        walk_off_screen(game);
    } else if (command >= board_first && command <= board_last) {
        board(game, command);
    } else {
        game.chr_mov_cod = static_cast<sbyte>(command);
        if (game.chr_mov_num == game.plyIdx) game.chr_mov_ply = 1;
    }
    game.map_rewrite_flg = 1;
    game.chr_mov_flg = walks;
    ++game.chr_mov_idx;
}

}

// Call it every step with the same `moves`, the place of the first command; true means that the
// list is over. Commands that only change the figure or its flags are carried out in one call, up
// to the next movement or the end.
bool chr_mov_ctrl(gameSystem& game, int moves)
{
    if (game.chr_mov_flg == idle) begin(game);
    if (game.chr_mov_flg == walks) return false;
    for (;;) {
        const int at = moves + game.chr_mov_idx, command = get_byte_code(game, at);
        switch (command) {
        case end_of_walk: return finish(game);
        case other_figure:
            // The flags are taken from the old figure before the number changes, or it would go on
            // ignoring the map after the walk.
            game.gchr_flg[walker(game)] &= ~(figure_ignores_map | keeps_facing_and_slides);
            game.chr_mov_num = static_cast<ubyte>(get_byte_code(game, at + 1));
            game.gchr_flg[walker(game)] |= figure_ignores_map;
            game.chr_mov_idx += 2;
            break;
        case keep_facing:
            game.gchr_flg[walker(game)] |= keeps_facing_and_slides;
            ++game.chr_mov_idx;
            break;
        case turn_freely:
            game.gchr_flg[walker(game)] &= ~keeps_facing_and_slides;
            ++game.chr_mov_idx;
            break;
        default:
            // No command lies above 0x87, so such a byte is reported as a list that lacks its end.
            if (command > board_last) {
                script_fault(game, at, "a walk without an end");
                return true;
            }
            walk(game, command);
            return false;
        }
    }
}

// Reserves a free slot for a mover and returns its index, or -1 if the figure is absent, already
// has a mover or all slots are taken. Numbers from `figures` on are not figures and skip the test
// for absence. Only the slot and the count are set, so the caller must reset the slot's other
// fields, as CreateResetEventViewMove does.
int move_chr_make_idx_get(gameSystem& game, int character)
{
    const bool absent = character < figures && !(row_or(game.gchr_flg, character) & figure_used);
    // Has to precede the check for an existing mover, which a stroll would otherwise fail.
    if (!absent && strolls(game, character)) move_chr_kill(game, character); // a scene has other plans
    if (absent || move_chr_chk(game, character) >= 0) return -1;
    for (unsigned i = 0; i < game.MoveChr.size(); ++i) {
        if (game.MoveChr[i] != -1) continue;
        game.MoveChr[i] = character;
        ++game.move_chr_cnt;
        return static_cast<int>(i);
    }
    return -1;
}

// Strolling figures are left out, so a stroll alone does not make the answer true.
bool chr_move_chk(const gameSystem& game)
{
    if (game.scr_move_set != 0 || IsMoveViewPosition(game)) return true;
    return std::ranges::any_of(game.MoveChr, [&](int character) {
        return character >= 0 && character < figures && !strolls(game, character) && !at_target(game, character);
    });
}

// Track 0 is music, 1 an effect, and any other a jingle. On the music track 99 remembers the
// current piece and stops it, and 98 requests it again: with piece 12 playing, 99 followed by 98
// brings 12 back.
void scr_snd_req(gameSystem& game, int track, int number)
{
    enum { music, effect, comes_back = 98, leaves = 99 };
    if (track != music) return snd_req_sub(game, number, track == effect ? 1 : 3);
    if (number == comes_back) return bgm_req(game, game.bk_bgm);
    if (number != leaves) return bgm_req(game, number);
    game.bk_bgm = game.shared_data.bgm_no;
    snd_stop(game, 0);
}
