// Floors that are figures of the map: some stand where there would be no way, others go to and fro and carry people.
#include "data/map_parts.h"
#include "field/control.h"
#include "field/floors.h"
#include "figures/figures.h"
#include "figures/walkers.h"

#include <algorithm>

namespace {

// As a row's flag it means that the floor waits for nothing; mov_flor_init tests for it before it
// looks up a flag.
constexpr int always = 999;
// A speed of 0 doubles as the mark of a floor whose flag is not set yet; step_moving_floor
// compares with it.
constexpr int starts_waiting = 0;

// Enters a standing floor as a rectangle of cells for kotei_flo_chk. A figure that is already
// listed keeps its slot and its old place, and with no slot free nothing is entered.
void kotei_flo_req(gameSystem& game, int character)
{
    if (std::ranges::find(game.kotei_flo_num, character) != game.kotei_flo_num.end()) return;
    const auto free = std::ranges::find(game.kotei_flo_num, -1);
    if (free == game.kotei_flo_num.end()) return;
    const auto slot = static_cast<int>(free - game.kotei_flo_num.begin());
    game.kotei_flo_num[slot] = static_cast<short>(character);
    game.kotei_flo_x[slot] = static_cast<short>(game.gchr_x[character] / cell_size);
    game.kotei_flo_y[slot] = static_cast<short>(game.gchr_y[character] / cell_size);
    game.kotei_flo_sx[slot] = static_cast<short>(game.gchr_atr_size_x[character] / cell_size);
    game.kotei_flo_sy[slot] = static_cast<short>(game.gchr_atr_size_y[character] / cell_size);
    ++game.kotei_flo_cnt;
}

bool is_floor(const gameSystem& game, int c) { return gchr_chk_life(game, c) && game.gchr_move_type[c] == gait::floor; }

bool rides(const gameSystem& game, int c, int floor)
{
    // Other floors, hidden figures and the two figures of the player are not carried from here.
    if (c == floor || !gchr_chk_life(game, c) || game.gchr_move_type[c] == gait::floor ||
        game.gchr_flg[c] & figure_hidden || c == game.ply_act_num || c == game.ply_sub_num)
        return false;
    // The foot lies one step above the figure's lower edge. With steps of 6 pixels, a floor at
    // 120, 120 carries figures whose x is 90 to 149 and whose y is 66 to 125.
    const int x = game.gchr_x[floor], y = game.gchr_y[floor], foot = game.gchr_y[c] + cell_size - step_size(game);
    return game.gchr_x[c] >= x - cell_size / 2 && game.gchr_x[c] < x + cell_size / 2 && foot >= y &&
           foot < y + cell_size;
}

// None for a floor that stands.
const MovingFloor* course_of(const gameSystem& game, int floor)
{
    // The gait is tested first, so that the think value of another kind of figure is not taken for
    // a row of the table.
    const int index = game.gchr_move_type[floor] == gait::floor ? game.gchr_think_val[floor] : -1;
    return index >= 0 && index < std::ssize(flo_thk_tbl) ? flo_thk_tbl.begin() + index : nullptr;
}

struct KeptPlace {
    short &x, &y, &facing; // facing + 1, 0 while nothing is kept
};
KeptPlace kept_place(gameSystem& game, const MovingFloor& course)
{
    constexpr int words = 3;
    // Three words for each floor, and numbers past the end wrap round: with room for four floors,
    // number 5 uses words 3 to 5.
    const int at = word.floor_places[words * (course.number % (word.floor_places.length / words))];
    return {game.scr_hensu[at], game.scr_hensu[at + 1], game.scr_hensu[at + 2]};
}

short& turning_point(gameSystem& game, const MovingFloor& course, int floor)
{
    // The pixel coordinate of the end that the floor is heading for, held in gchr_bef_x or
    // gchr_bef_y. It is a reference, so callers also set the end through it.
    return (course.vertical ? game.gchr_bef_y : game.gchr_bef_x)[floor];
}

// Whoever saved on a floor still stands on it.
void go_on_from_kept_place(gameSystem& game, const MovingFloor& course, int floor)
{
    const auto [x, y, facing] = kept_place(game, course);
    // The facing is kept plus 1, which tells direction 0 from an empty place.
    if (facing == 0) return;
    game.gchr_x[floor] = game.gchr_object_x[floor] = x;
    game.gchr_y[floor] = game.gchr_object_y[floor] = y;
    game.gchr_think_cnt[floor] = 0;
    const auto goes = static_cast<sbyte>(facing - 1);
    // mov_flor_init has just set the floor going from cell_a to cell_b. If the kept facing
    // differs, the floor was on its way back, so cell_a becomes its end.
    if (goes != game.gchr_move_muki[floor])
        turning_point(game, course, floor) = static_cast<short>(course.cell_a * cell_size);
    game.gchr_move_muki[floor] = goes;
}

void carry(gameSystem& game, int c, int floor)
{
    constexpr int carried = 4;
    game.now_mov_flg = carried;
    // Set around the move so that the passenger goes the floor's way without turning to it.
    game.gchr_flg[c] |= figure_keeps_facing;
    gctrl_gchr_move(game, c, game.gchr_move_muki[floor], game.gchr_spd[floor], carried, game.gchr_spd[floor]);
    game.gchr_flg[c] &= ~figure_keeps_facing;
}

}

void kotei_flo_init(gameSystem& game)
{
    forget_plates(game);
    game.kotei_flo_cnt = 0;
    // -1 marks a free slot; kotei_flo_req searches for it.
    game.kotei_flo_num.fill(-1);
}

int kotei_flo_chk(const gameSystem& game, int x, int y)
{
    // Takes cells, not pixels. The far edges are outside: a floor at column 3 that is 2 wide
    // covers columns 3 and 4.
    for (std::size_t i = 0; game.kotei_flo_cnt > 0 && i < game.kotei_flo_num.size(); ++i)
        if (game.kotei_flo_num[i] >= 0 && x >= game.kotei_flo_x[i] && x < game.kotei_flo_x[i] + game.kotei_flo_sx[i] &&
            y >= game.kotei_flo_y[i] && y < game.kotei_flo_y[i] + game.kotei_flo_sy[i])
            return 1;
    return 0;
}

// A row of the table says where it goes; any other floor stands.
void mov_flor_init(gameSystem& game, int character)
{
    using namespace way;
    // Floors are matched to rows by the order in which they are made. The counter moves on just
    // when a row is found, so once a number is lacking in a field, the floors made after it stand
    // too.
    const auto row = std::ranges::find_if(flo_thk_tbl, [&](const MovingFloor& floor) {
        return floor.field == game.scr_hensu[word.field] && floor.number == game.flo_idx_max;
    });
    game.gchr_think_val[character] = -1;
    if (row == flo_thk_tbl.end()) return kotei_flo_req(game, character);
    ++game.flo_idx_max;
    game.gchr_think_val[character] = static_cast<short>(row - flo_thk_tbl.begin());
    game.gchr_think_cnt[character] = row->pause;
    game.gchr_bas_spd[character] = static_cast<short>(2 * row->half_speed);
    const bool waits = row->flag != always && game.scr_flg[row->flag] == 0;
    game.gchr_spd[character] = waits ? starts_waiting : game.gchr_bas_spd[character];
    game.gchr_flg[character] |= figure_keeps_facing;
    // A floor from cell 10 to cell 4 across the map starts to the left, with pixel 240 as its end.
    const bool back = row->cell_a > row->cell_b;
    game.gchr_move_muki[character] = static_cast<sbyte>(row->vertical ? (back ? up : down) : back ? left : right);
    turning_point(game, *row, character) = static_cast<short>(row->cell_b * cell_size);
    // Comes last, because it compares with the facing and overrides the place, pause and end set
    // above.
    go_on_from_kept_place(game, *row, character);
}

void keep_moving_floors(gameSystem& game)
{
    for (int floor = 0; floor < figures; ++floor) {
        const MovingFloor* course = is_floor(game, floor) ? course_of(game, floor) : nullptr;
        if (!course) continue;
        // The members are references, so the assignments below write into the store although the
        // binding is const.
        const auto [x, y, facing] = kept_place(game, *course);
        x = static_cast<short>(game.gchr_x[floor]);
        y = static_cast<short>(game.gchr_y[floor]);
        facing = static_cast<short>(game.gchr_move_muki[floor] + 1);
    }
}

bool step_moving_floor(gameSystem& game, int floor)
{
    const MovingFloor* course = course_of(game, floor);
    if (!course) return false;
    short& speed = game.gchr_spd[floor];
    if (speed == starts_waiting) {
        // The flag just gives the floor its speed; it moves from the next call on.
        if (game.scr_flg[course->flag] != 0) speed = game.gchr_bas_spd[floor];
    } else if (game.gchr_think_cnt[floor] > 0) {
        // With a pause of 2, two calls count down and the third one moves.
        --game.gchr_think_cnt[floor];
    } else {
        gctrl_gchr_move(game, floor, game.gchr_move_muki[floor], speed, 3, speed);
    }
    return true;
}

void mov_flor_hit_chk(gameSystem& game, int floor)
{
    for (int c = figures - 1; c >= 0; --c)
        if (rides(game, c, floor)) carry(game, c, floor);
}

void mov_flor_think(gameSystem& game, int floor, int x, int y)
{
    const MovingFloor* course = course_of(game, floor);
    if (!course) return;
    short& end = turning_point(game, *course, floor);
    const int at = course->vertical ? y : x, goes = game.gchr_move_muki[floor];
    const bool backwards = goes == way::up || goes == way::left;
    // Goes on until the end is reached or passed. On the way right to 600, a floor at 598 returns
    // here, while one at 603 is put back on 600 exactly, so that no error builds up over many
    // trips.
    if (backwards ? at > end : at < end) return;
    (course->vertical ? game.gchr_object_y : game.gchr_object_x)[floor] = end;
    (course->vertical ? game.gchr_y : game.gchr_x)[floor] = end;
    // With cells 4 and 10, an end of 600 is cell 10, which is not cell_a, so the next end is cell
    // 4, pixel 240.
    end = static_cast<short>((end / cell_size == course->cell_a ? course->cell_b : course->cell_a) * cell_size);
    game.gchr_think_cnt[floor] = course->pause;
    // Opposite directions are two apart: 3 turns into 1.
    game.gchr_move_muki[floor] = static_cast<sbyte>((goes + 2) & 3);
}

int mov_flo_dis_chk(gameSystem& game, int character, int ofsx, int ofsy)
{
    const int step = step_size(game), x = game.gchr_x[character] + ofsx + game.gchr_atr_size_x[character] / 2;
    // From an offset of 0 upwards the probe starts at the figure's lower edge, below 0 at its
    // upper edge; the -1 then lets the test of the lower edge pass.
    const int bottom = ofsy >= 0 ? game.gchr_y[character] + game.gchr_atr_size_y[character] : -1;
    const int y = ofsy >= 0 ? bottom - step + ofsy : game.gchr_y[character] + ofsy;
    const bool player = character == game.plyIdx;
    const int below = player ? (game.now_mov_flg != 0 ? step : 3 * step) : 0;
    for (int floor = figures - 1; floor >= 0; --floor) {
        if (!is_floor(game, floor)) continue;
        const int left = game.gchr_x[floor], top = game.gchr_y[floor];
        const int right = left + game.gchr_atr_size_x[floor], end = top + game.gchr_atr_size_y[floor];
        if (x < left || x > right) continue;
        // With no offset, the player may hang over the floor's lower edge by a step, since the
        // probe lies one step above the feet. For others the step is added back, so their lower
        // edge itself must be on the floor. Of floors that overlap, the highest index wins.
        if (player ? y >= top && y <= end && bottom <= end + below : y + step >= top && y + step <= end) return floor;
    }
    return -1;
}
