// Who stands in the way of a figure. All tests answer a figure's number, or -1.
#include "field/view.h"
#include "figures/walkers.h"

namespace {

// The partner and what is carried go with the player: they never block.
bool never_blocks(const gameSystem& game, int character, int other)
{
    return other == character || other == game.ply_act_num || other == game.ply_sub_num ||
           game.gchr_char_type[other] == kind_untouched;
}

// Differs from never_blocks in ply_sub_num, which may block here depending on the mover's gait,
// the mode and the party status.
bool ignored_at_point(const gameSystem& game, int character, int other, int mode)
{
    if (other == character || other == game.ply_act_num || game.gchr_char_type[other] == kind_untouched) return true;
    if (character == game.ply_sub_num && other == game.plyIdx) return true;
    if (other == game.ply_sub_num) {
        const int movement = game.gchr_move_type[character];
        // In modes 0 and 2 apart stays false, and then ply_sub_num stands only in the way of
        // gait::floor and gait 4.
        const bool apart = mode != 0 && mode != 2 && game.scr_hensu[word.party_status] & partner_apart;
        if (movement != gait::floor && movement != 4 && !apart) return true;
    }
    return false;
}

// A large figure is two cells wide across its way: a point in its second half also counts one cell before.
Pos2Int second_half(const gameSystem& game, int character, int x, int y)
{
    // Odd directions are up and down, where the width lies along x: with a cell_size of 60, a
    // figure at x 120 asked about x 150 also tests x 90.
    const bool upright = game.gchr_move_muki[character] & 1;
    if (upright && x > game.gchr_x[character]) return {x - cell_size, y};
    if (!upright && y > game.gchr_y[character]) return {x, y - cell_size};
    return {-1, -1};
}

// Unseen figures over a gap do not block.
bool nul_floor_chk(const gameSystem& game, int x, int y)
{
    const int hit = cell_or(game.map_data, x / cell_size, y / cell_size, 0) & 0xFFF;
    // True means the unseen figure does block: its ground lies outside the codes from drop to sea,
    // both bounds counting as gap.
    return hit < game.atrWlk[terrain::drop] || hit > game.atrWlk[terrain::sea];
}

bool blocks_point(const gameSystem& game, int character, int other, int x, int y, int mode)
{
    const FigureBox box = box_of(game, other);
    if (game.gchr_move_type[character] == gait::large) {
        const Pos2Int half = second_half(game, character, x, y);
        if (half.x != -1 && box.holds(half.x, half.y)) return true;
    }
    if (!box.holds(x, y)) return false;
    const int kind = game.gchr_char_type[other];
    if (is_walked_on(kind)) return mode == 2 && game.gchr_char_type[character] == kind_townsman;
    // Image 0 is an unseen figure: unless it is of kind 3 or kind_solid, the ground under the top
    // left corner of its box decides.
    return game.gchr_image_num[other] != 0 || kind == 3 || kind == kind_solid || nul_floor_chk(game, box.left, box.top);
}

int first_at_point(const gameSystem& game, int character, int x, int y, int mode, int not_chk)
{
    // gait::turns_back meets only the figures 1 and 0, in that order. Other movers scan upwards,
    // so the lowest number wins when several figures cover the point.
    const bool leaders_only = game.gchr_move_type[character] == gait::turns_back;
    const int count = leaders_only ? 2 : game.eveChrCnt;
    for (int i = 0; i < count; ++i) {
        const int other = leaders_only ? 1 - i : i;
        if (other == not_chk || !is_seen(game, other) || ignored_at_point(game, character, other, mode)) continue;
        const bool near = leaders_only || game.eveChrCnt == 2 ||
                          chk_scr_area(game, other, game.gchr_x[other], game.gchr_y[other], 120, 0);
        if (near && blocks_point(game, character, other, x, y, mode)) return other;
    }
    return -1;
}

FigureBox cell_of(const gameSystem& game, int character)
{
    return {game.gchr_x[character], game.gchr_y[character], cell_size, cell_size};
}

}

// Height and flight are judged on the first figure found; if that one is let pass, the answer is
// -1 and no further figure is tried.
int chr_hit_chk_sub(gameSystem& game, int character, int x, int y, int mode, int not_chk, bool same_height)
{
    const int found = first_at_point(game, character, x, y, mode, not_chk);
    if (found == -1) return -1;
    if (same_height && game.gchr_height[character][0] != game.gchr_height[found][0]) return -1;
    const bool above_all = game.air_ship_ofy >= 1 && character == game.plyIdx && flies(game);
    return above_all && game.gchr_char_type[found] != kind_solid ? -1 : found;
}

// Modes other than 2 stop at the first hit and leave squ_hit_cnt at 0. Mode 2 goes on and counts
// the hits, but still answers the highest number. Mode 0 also skips what is walked on.
int squ_hit_chk(gameSystem& game, int character, int x, int y, int mode)
{
    constexpr int counts_all = 2;
    game.squ_hit_cnt = 0;
    int first = -1;
    // Trimmed by one unit on each side, so that an overlap of one unit does not count: at x 120
    // with width 60 the box starts at 121 and is 58 wide.
    FigureBox box = box_at(game, character, x + 1, y + 1);
    box.width -= 2;
    box.height -= 2;
    for (int other = game.eveChrCnt - 1; other >= 0; --other) {
        const bool flat = is_walked_on(game.gchr_char_type[other]);
        if (never_blocks(game, character, other) || !is_seen(game, other) || (mode == 0 && flat) ||
            !chk_scr_area(game, other, game.gchr_x[other], game.gchr_y[other], 0, 0))
            continue;
        if (!box.touches(flat ? cell_of(game, other) : box_of(game, other))) continue;
        if (mode != counts_all) return other;
        if (game.squ_hit_cnt++ == 0) first = other;
    }
    return first;
}

// Unlike squ_hit_chk it takes the full box, does without the screen area test, passes over what is
// walked on in any case and leaves squ_hit_cnt alone.
int chr_hit_chk2(const gameSystem& game, int character, int x, int y)
{
    for (int other = game.eveChrCnt - 1; other >= 0; --other)
        if (!never_blocks(game, character, other) && is_seen(game, other) &&
            !is_walked_on(game.gchr_char_type[other]) && box_at(game, character, x, y).touches(box_of(game, other)))
            return other;
    return -1;
}

// Boxes are told by image number, so the order of the image values from small_box to switch_on
// matters. The mover counts as one cell whatever its size.
int chr_box_hit_chk(const gameSystem& game, int character, int x, int y)
{
    for (int other = game.eveChrCnt - 1; other >= 0; --other) {
        const bool is_box =
            game.gchr_image_num[other] >= image::small_box && game.gchr_image_num[other] <= image::switch_on;
        if (is_box && !never_blocks(game, character, other) && gchr_chk_life(game, other) &&
            FigureBox{x, y, cell_size, cell_size}.touches(cell_of(game, other)))
            return other;
    }
    return -1;
}

bool chr_wid_range_chk(const gameSystem& game, int character, int other, int direction, int size)
{
    // Sides of the box that reach further, by direction.
    enum { right = 1, up = 2, left = 4, down = 8 };
    constexpr int sides[] = {right, up, left, down, right | up, left | up, left | down, right | down};
    const int wider = row_or(sides, direction, right | up | left | down);
    const FigureBox box = box_of(game, character), target = box_of(game, other);
    // With direction 0 and size 8, a box at 100 of width 60 reaches from 100 to 159 + 8 = 167. The
    // comparisons are strict, so a target whose left is 166 is in range and one at 167 is not.
    const int from_x = box.left - (wider & left ? size : 0), from_y = box.top - (wider & up ? size : 0);
    const int to_x = box.left + box.width - 1 + (wider & right ? size : 0);
    const int to_y = box.top + box.height - 1 + (wider & down ? size : 0);
    return from_x < target.left + target.width - 1 && to_x > target.left && from_y < target.top + target.height - 1 &&
           to_y > target.top;
}

bool char_atr_chk(const gameSystem& game, int character, int direction, int other)
{
    constexpr int anywhere = 9999;
    if (game.gchr_act_cnt[character]) return false;
    // Each height is taken for its figure's own facing, so the two may come from different
    // columns.
    const int own = game.gchr_height[character][game.gchr_muki[character] & 3];
    if (own != game.gchr_height[other][game.gchr_muki[other] & 3]) return false;
    return direction == anywhere || chr_wid_range_chk(game, character, other, direction, 8);
}
