// Heights of the ground under each figure, and crossings, where one may pass below higher ground.
#include "figures/walkers.h"

#include <algorithm>

namespace {

// Keeps a height for each corner of a figure and tells who is at a crossing, where one cell has
// two levels. gchr_hig_get sets the corners from a given place and chr_height_set from where the
// figure is now. While m_IsMultiLevelCrossing is set, the player keeps m_HeiMultiLevelCrossing
// instead of the height of the ground, until UpdateMultiLevelCrossing finds it clear of all
// crossings. A height of -1 in these checks means any level.
int GetIdxOnMLCData(const gameSystem& game, int mx, int my)
{
    const auto& crossings = game.MLCDataTbl;
    const auto found = std::ranges::find_if(crossings, [&](const MLCData& one) { return one.IsOn(mx, my); });
    return found == crossings.end() ? -1 : static_cast<int>(found - crossings.begin());
}

// The player, or somebody behind it; all count as high as the player.
bool IsFairyMultiLevelCrossing(const gameSystem& game, bool up)
{
    if (game.MLCDataTbl.empty()) return false;
    const int player = game.plyIdx, height = GetGchrHeightLow(game, player);
    if (IsCharMultiLevelCrossing(game, game.gchr_x[player], game.gchr_y[player], true, height, up)) return true;
    for (std::size_t i = 0; i < game.fairy_narabi.size(); ++i)
        if (game.fairy_narabi[i] >= 0 &&
            IsCharMultiLevelCrossing(game, game.fairy_x[i], game.fairy_y[i], true, height, up))
            return true;
    return false;
}

}

void gchr_hig_set(gameSystem& game, int character, int height)
{
    game.gchr_height[character].fill(static_cast<sbyte>(height));
}

void gchr_hig_get(gameSystem& game, int character, int x, int y)
{
    // Cut to 16 bits before the cell is looked up, so larger values wrap around.
    x = static_cast<short>(x);
    y = static_cast<short>(y);
    const int ground = cell_or(game.map_dat_height, x / cell_size, y / cell_size, -1);
    // Without a height for this cell the figure keeps the one it has.
    if (ground == -1) return;
    const int kept = game.scr_hensu[word.crossing_height];
    if (character != game.plyIdx || kept <= 0) {
        // The low four bits are the height. A figure at 0, 0 gets 1, whatever the ground there.
        gchr_hig_set(game, character, x == 0 && y == 0 ? 1 : ground & 15);
        return;
    }
    // A game that was saved below a bridge goes on there.
    const bool crossing = IsCharMultiLevelCrossing(game, x, y, false, -1, false);
    gchr_hig_set(game, character, crossing ? kept : ground & 15);
    if (!crossing) return;
    // Both are set so that chr_height_set goes on using the kept height and not that of the higher
    // ground.
    game.m_IsMultiLevelCrossing = true;
    game.m_HeiMultiLevelCrossing = game.gchr_height[character][0];
}

void chr_height_set(gameSystem& game, int character)
{
    const int x = game.gchr_object_x[character], y = game.gchr_object_y[character];
    for (int corner = 0; corner < 4; ++corner) {
        const Pos2Int at = corner_of(game, character, corner, x, y);
        sbyte& height = game.gchr_height[character][corner];
        // Applies to the player only; other figures take the ground's height even on a crossing. A
        // corner too far outside the map keeps its old height.
        if (game.m_IsMultiLevelCrossing && character == game.plyIdx)
            height = static_cast<sbyte>(game.m_HeiMultiLevelCrossing);
        else if (at.x > -60 && at.y > -60 && at.x / cell_size < game.map_size_x && at.y / cell_size < game.map_size_y)
            height = static_cast<sbyte>(height_at(game, at.x / cell_size, at.y / cell_size));
    }
}

void resetCharMoveHeight(gameSystem& game, int character, int mover)
{
    if (mover < 0 || mover >= 32 || character < 0 || character >= figures) return;
    auto& heights = game.move_height[mover];
    const int end = std::min<int>(game.move_pos_cnt[mover], heights.size());
    // Only the points still ahead take the present height: at index 3 of 6 these are 3, 4 and 5.
    // The end is also held within the array.
    for (int i = std::max(game.move_pos_idx[mover], 0); i < end; ++i) heights[i] = game.gchr_height[character][0];
}

void UpdateMultiLevelCrossing(gameSystem& game)
{
    const int player = game.plyIdx;
    // Only the four corners of the body count here, not the head, so the state ends as soon as the
    // feet are clear.
    if (!game.m_IsMultiLevelCrossing ||
        IsCharMultiLevelCrossing(game, game.gchr_x[player], game.gchr_y[player], false, -1, false))
        return;
    game.m_IsMultiLevelCrossing = false;
    // Cleared along with the flag, or gchr_hig_get would take up the old height at the next
    // crossing.
    game.scr_hensu[word.crossing_height] = 0;
}

bool IsOnMLCData(const gameSystem& game, int mx, int my) { return GetIdxOnMLCData(game, mx, my) != -1; }

bool IsCharMultiLevelCrossing(const gameSystem& game, int x, int y, bool with_head, int height, bool up)
{
    // The corners of the body, then two points 45 above it for the head.
    constexpr Pos2Int points[] = {{0, 0}, {59, 0}, {0, 59}, {59, 59}, {0, -45}, {59, -45}};
    for (int i = 0; i < (with_head ? 6 : 4); ++i) {
        const int found = GetIdxOnMLCData(game, (x + points[i].x) / cell_size, (y + points[i].y) / cell_size);
        if (found == -1) continue;
        const int level = game.MLCDataTbl[found].height;
        // At height 3, a crossing of level 3 counts when up is set and does not otherwise; one of
        // level 4 is the reverse. A point that fails leaves the decision to the next.
        if (height == -1 || (up ? level <= height : height < level)) return true;
    }
    return false;
}

bool IsDrawMLCData(const gameSystem& game, bool up)
{
    return game.m_IsMultiLevelCrossing || IsFairyMultiLevelCrossing(game, up) || game.scr_flg[flag.crossings_shown];
}

bool IsUpCharMultiLevelCrossing(const gameSystem& game, int character)
{
    // Without crossings on the map the costlier checks are skipped. The figure is then measured by
    // its lowest corner, head included.
    return !game.MLCDataTbl.empty() && IsDrawMLCData(game, true) &&
           IsCharMultiLevelCrossing(game, game.gchr_x[character], game.gchr_y[character], true,
                                    GetGchrHeightLow(game, character), true);
}

bool IsGchrHeightStep(const gameSystem& game, int character)
{
    const auto& heights = game.gchr_height[character];
    return std::ranges::any_of(heights, [&](sbyte one) { return one != heights[0]; });
}

int GetGchrHeightLow(const gameSystem& game, int character)
{
    int lowest = 15;
    // Read as unsigned, a negative height becomes a large one and cannot be the lowest; the result
    // is at most 15.
    for (const sbyte height : game.gchr_height[character]) lowest = std::min<int>(lowest, static_cast<ubyte>(height));
    return lowest;
}
