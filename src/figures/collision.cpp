// May a figure's box move there? The corners that lead the way are tested against ground, heights and other figures.
#include "figures/walkers.h"

namespace {

// Tests a move by following up to three corners of the figure's box from where they are to where
// they would be. mov_hit_chk stops at the first corner that is blocked and returns its code;
// BoxMove::test goes from map edge to height, fences and finally figures and warps. New heights
// are stored only when all corners have passed, but the state of the player's crossing and
// ply_hit_mst can change during a mere test. A refused move may therefore leave traces.
constexpr int stands_on_two_heights = 63; // as a walk code

// Movements 0 to 3 are straight, 4 to 7 diagonal.
bool is_diagonal(int movement) { return movement >= 4; }

// One corner on its way, with what the tests find out about it. The hit may be rewritten by later
// tests, while the code for stairs is kept apart for the comparison of heights at the end.
struct Corner {
    int number;
    Pos2Int from, to;
    int hit = 0;    // what is tested in the cell ahead
    int stairs = 0; // the walk code that tells whether it takes stairs
    int height = 0; // on which the corner stands afterwards
};

// One attempt to move: the position x, y is the wanted one, not the present one. It refers to the
// game and changes it.
struct BoxMove {
    gameSystem& game;
    int character, x, y, movement;

    int cell_x(const Corner& corner) const { return corner.to.x / cell_size; }
    int cell_y(const Corner& corner) const { return corner.to.y / cell_size; }
    // The bound also serves as the answer where no code of the ground explains the refusal, such
    // as beyond the map or at a height out of reach.
    int blocked() const { return game.atrWlk[terrain::blocked]; }

    Corner corner(int number) const;
    // Only the player can be below a crossing; the flag says nothing about other figures.
    bool is_below() const { return character == game.plyIdx && game.m_IsMultiLevelCrossing; }
    int own_height(const Corner& corner) const;
    bool go_below_crossing(const Corner& corner);
    bool take_stairs(Corner& corner, int level);
    bool change_height(Corner& corner);
    bool pass_fences(const Corner& corner) const;
    int why_blocked(int hit) const;
    int meet_figures(const Corner& corner) const;
    int test(Corner& corner, bool leading);
};

Corner BoxMove::corner(int number) const
{
    return {number, corner_of(game, character, number, game.gchr_object_x[character], game.gchr_object_y[character]),
            corner_of(game, character, number, x, y)};
}

int BoxMove::own_height(const Corner& corner) const
{
    // In flight the height ahead counts as the player's own, so the climb is always 0 and no
    // stairs are needed.
    if (character == game.plyIdx && flies(game)) return height_at(game, cell_x(corner), cell_y(corner));
    if (is_below()) return game.m_HeiMultiLevelCrossing;
    // On a crossing, or diagonally with corners at different heights, the lower height counts for
    // each corner alike.
    if (IsOnMLCData(game, cell_x(corner), cell_y(corner)) ||
        (is_diagonal(movement) && IsGchrHeightStep(game, character)))
        return GetGchrHeightLow(game, character);
    return game.gchr_height[character][corner.number];
}

bool BoxMove::go_below_crossing(const Corner& corner)
{
    if (is_below()) return true;
    // Remembers the height from which the player goes below; while the flag is set, own_height
    // answers with it. The script word gets a copy.
    game.m_IsMultiLevelCrossing = true;
    game.m_HeiMultiLevelCrossing = corner.height;
    game.scr_hensu[word.crossing_height] = static_cast<short>(corner.height);
    // A diagonal move from stairs or between two heights is refused this once while the height is
    // set. The flag is already on, so a further try passes at the top of this method.
    if (!is_diagonal(movement) || (!game.m_IsOnStairs && !IsGchrHeightStep(game, character))) return true;
    gchr_hig_set(game, character, corner.height);
    return false;
}

bool BoxMove::take_stairs(Corner& corner, int level)
{
    if (is_below() || !toti_kaidan_chk(game, corner.stairs)) return false;
    // Changed only when the stairs are accepted, so a refused corner keeps its old height.
    corner.height = level;
    return true;
}

// Stairs belong to the lower of the two heights that they join. Down, the cell ahead has them; up, the one below.
bool BoxMove::change_height(Corner& corner)
{
    const int level = height_at(game, cell_x(corner), cell_y(corner));
    // From height 2 to 3 the climb is 1 and needs stairs under the figure; from 3 to 2 it is -1
    // and needs them ahead. A drop of more than one is refused, and a larger rise is possible only
    // for the player below a crossing.
    const int climb = level - corner.height;
    if (climb == 0) return true;
    if (climb < -1) return false;
    if (climb == -1) {
        if (!IsOnMLCData(game, corner.from.x / cell_size, corner.from.y / cell_size)) return take_stairs(corner, level);
        // Read by may_slide, which then refuses to slide on a straight move.
        game.m_IsLockNuruMoveCheck = true;
        return false;
    }
    // For the way up, the code of the cell ahead that test had put here is replaced by that of the
    // cell being left.
    corner.stairs = map_hit_get(game, character, corner.from.x / cell_size, corner.from.y / cell_size, 0);
    // Only the player passes below a crossing; everybody else keeps to its top.
    if (character == game.plyIdx && IsOnMLCData(game, cell_x(corner), cell_y(corner))) return go_below_crossing(corner);
    return climb == 1 && take_stairs(corner, level);
}

bool BoxMove::pass_fences(const Corner& corner) const
{
    const CornerWay way{corner.number, corner.from.x, corner.from.y, corner.to.x, corner.to.y};
    return !fence_hit_chk(game, corner.hit, way, box_at(game, character, x, y), cell_x(corner), cell_y(corner));
}

// Ground blocks the first corner; a figure or a warp at the second one still counts.
int BoxMove::why_blocked(int hit) const
{
    if (is_diagonal(movement) || hit & blocked_by_figure || game.gchr_char_type[character] != kind_person) return hit;
    // The second entry of the row is the other corner that leads a straight move.
    const Pos2Int at = corner(row(move_point_tbl, movement)[1]).to;
    // Figure 0 does not count here, unlike in meet_figures, where anything but -1 does.
    if (chr_hit_chk_sub(game, character, at.x, at.y, 0, -1, game.m_IsMultiLevelCrossing) >= 1) {
        game.ply_hit_mst = 1;
        return blocked_by_figure;
    }
    return gctrl_ex_worp_hit_chk(game, character, at.x, at.y) == 0 ? hit | blocked_by_figure : hit;
}

int BoxMove::meet_figures(const Corner& corner) const
{
    const int met = chr_hit_chk_sub(game, character, corner.to.x, corner.to.y, 2, -1, game.m_IsMultiLevelCrossing);
    if (met != -1) {
        // Notes that the player ran into a townsman; for other figures nothing is noted.
        if (character == game.plyIdx && game.gchr_char_type[met] == kind_townsman) game.ply_hit_mst = 1;
        return corner.hit | blocked_by_figure;
    }
    const bool warp = gctrl_ex_worp_hit_chk(game, character, corner.to.x, corner.to.y) == 0;
    return warp ? corner.hit | blocked_by_figure : corner.hit;
}

int BoxMove::test(Corner& corner, bool leading)
{
    // Negative pixels must be caught before the division: with cells of 60, -30 / 60 is 0 and
    // would pass for the first cell.
    if (corner.to.x < 0 || corner.to.y < 0 || map_over_chk(game, character, cell_x(corner), cell_y(corner)))
        return blocked();
    corner.hit = corner.stairs = map_hit_get(game, character, cell_x(corner), cell_y(corner), 0);
    corner.height = own_height(corner);
    int base = game.map_hit_base;
    // Figures with this gait skip the test of heights and keep the height they have.
    if (game.gchr_move_type[character] != gait::turns_back) {
        const bool climbs = change_height(corner);
        base = climbs ? game.map_hit_base : blocked();
        if (!climbs) corner.hit = blocked();
    }
    // Codes below the bound of stairs are stairs, and a stone is not moved onto them.
    if (game.gchr_char_type[character] == kind_stone &&
        (corner.hit < game.atrWlk[terrain::stairs] || base < game.atrWlk[terrain::stairs]))
        return corner.hit | blocked_by_figure;
    // Codes above solid bar only part of a cell. If the corner's way misses the obstacle, the
    // ground counts as free.
    if (corner.hit > game.atrWlk[terrain::solid] && pass_fences(corner)) corner.hit = 0;
    if (!is_blocked(game, corner.hit)) return meet_figures(corner);
    return leading ? why_blocked(corner.hit) : corner.hit;
}

}

int mov_hit_chk(gameSystem& game, int character, int x, int y, int movement, int mode)
{
    // This gait is never blocked, and its heights are not touched.
    if (game.gchr_move_type[character] == gait::floor) return 0;
    BoxMove move{game, character, x, y, movement & 7};
    const auto& numbers = row(move_point_tbl, move.movement);
    std::array<Corner, 3> corners{};
    int hit = 0;
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        corners[i] = move.corner(numbers[i]);
        // Only the first corner leads, so only there does a blocked ground lead to a look at the
        // second.
        hit = move.test(corners[i], i == 0);
        if (is_blocked(game, hit)) return hit;
    }
    const auto is_stairs = [&](const Corner& corner) { return corner.stairs < game.atrWlk[terrain::stairs]; };
    // Corners may differ in height only if the first one or the one compared with it is on stairs.
    // Heights 1 and 2 on plain ground give 63.
    for (std::size_t i = 1; i < numbers.size(); ++i)
        if (!is_stairs(corners[0]) && !is_stairs(corners[i]) && corners[0].height != corners[i].height)
            return stands_on_two_heights;
    // Other modes only ask; mode 0 also takes the new heights over.
    if (mode == 0)
        for (std::size_t i = 0; i < numbers.size(); ++i)
            game.gchr_height[character][corners[i].number] = static_cast<sbyte>(corners[i].height);
    // Removes the mark that set_walk_codes leaves on the second form of a kind: 0x4005 becomes 5.
    return hit & ~0x4000;
}
