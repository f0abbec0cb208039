/*
 * Draws a 3 by 3 map of small pictures that shows which cells a skill reaches, the aimed cell
 * marked apart, on the enemies' side or, for support skills, on the party's.
 */
#include "menu/skill_reach.h"

#include "battle/battle.h"
#include "data/skills.h"
#include "party/party.h"
#include "render/render.h"

namespace {

constexpr int side = 3; // of the grid; cell = rank * 3 + lane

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
        // Ranks run left to right for allies and right to left for enemies: cell 7, rank 2 and
        // lane 1, stands at x + 25 or at x + 3.
        const int rank = cell / side, left = on_allies ? x + 3 + pitch * rank : x + 25 - pitch * rank;
        const int picture = !reached[cell] ? untouched : cell == aimed ? aimed_picture : on_allies ? ally : enemy;
        draw_ptn_sub2(game, picture, left, y + 4 + pitch * (cell % side), 100, 100, 0, 100, shade);
    }
}
