#include "menu/skill_reach.h"

#include "core/table.h"
#include "data/battle_grid.h"
#include "data/skills.h"
#include "party/party.h"
#include "render/render.h"

namespace {

constexpr int side = 3; // of the grid; cell = rank * 3 + lane

}

int SkillTargetKijyunAreaGet(const gameSystem& game, int range, int character)
{
    const int cell = row_or(targetRangeKijyunAreaIdxTbl, range);
    return cell == lane_of_user ? game.scr_hensu[word.grid_column[character]] : cell;
}

std::array<bool, 9> SkillTargetAreaWhetherSet(int range, int cell)
{
    std::array<bool, 9> reached{};
    if (range == skill_range::all || range == skill_range::both_sides) {
        reached.fill(true);
    } else if (range == skill_range::both_front_ranks) {
        for (int lane = 0; lane < side; ++lane) reached[lane] = true;
    } else if (range <= skill_range::user || range == skill_range::one_marked) {
        reached[cell] = true;
    } else {
        for (const CellOffset& offset : skillTargetCheckAreaTbl[row_or(skill_range_shapes, range)]) {
            const int rank = cell / side + offset.rank, lane = cell % side + offset.lane;
            if (rank >= 0 && rank < side && lane >= 0 && lane < side) reached[rank * side + lane] = true;
        }
    }
    return reached;
}

// The heroes face right, the enemies left: each side's front rank lies towards the other.
void KanniSklTargetAreaDraw(gameSystem& game, int skill, int character, int x, int y, int shade)
{
    enum Picture { enemy = 641, enemy_aimed = 642, around_user = 643, friend_aimed = 644, ally = 645, untouched = 646 };
    constexpr int pitch = 11;
    const int range = skill_data(skill).range, aimed = SkillTargetKijyunAreaGet(game, range, character);
    const auto reached = SkillTargetAreaWhetherSet(range, aimed);
    const bool on_allies = IsSupportTypeSkill(skill);
    const int aimed_picture = !on_allies ? enemy_aimed : range == skill_range::neighbours ? around_user : friend_aimed;
    for (int cell = 0; cell < side * side; ++cell) {
        const int rank = cell / side, left = on_allies ? x + 3 + pitch * rank : x + 25 - pitch * rank;
        const int picture = !reached[cell] ? untouched : cell == aimed ? aimed_picture : on_allies ? ally : enemy;
        draw_ptn_sub2(game, picture, left, y + 4 + pitch * (cell % side), 100, 100, 0, 100, shade);
    }
}
