/*
 * Checks which cells of a three-by-three grid the menu marks for a skill's range when it is aimed
 * at a given cell. Each case turns the preview's flags into a string by rank, x for a reached cell
 * and a dot for the rest, and compares the two pictures.
 */
#include "menu/skill_reach.h"

#include "data/skills.h"

#include <gtest/gtest.h>

namespace {

std::string drawn(int range, int cell)
{
    std::string cells;
    for (const bool reached : SkillTargetAreaWhetherSet(range, cell)) cells += reached ? 'x' : '.';
    return cells;
}

TEST(SkillReach, CellsOutsideTheGridFallAway)
{
    struct Case {
        int range, cell;
        const char* cells; // by rank
    };
    // A long cross on cell 0 keeps rank 0 and lane 0, so cells 0, 1, 2, 3 and 6. A square on cell
    // 8 keeps that cell alone, and nothing wraps round to the next rank.
    for (const auto& [range, cell, cells] : std::initializer_list<Case>{{skill_range::one, 4, "....x...."},
                                                                        {skill_range::long_cross, 4, ".x.xxx.x."},
                                                                        {skill_range::long_cross, 0, "xxxx..x.."},
                                                                        {skill_range::outer_ranks, 0, "xxx...xxx"},
                                                                        {skill_range::square, 8, "........x"},
                                                                        {skill_range::both_front_ranks, 7, "xxx......"},
                                                                        {skill_range::all, 0, "xxxxxxxxx"}})
        EXPECT_EQ(drawn(range, cell), cells) << "range " << range << ", cell " << cell;
}

}
