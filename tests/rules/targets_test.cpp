// Whom a command reaches.
#include "battle/rules/targets.h"
#include "battle_fixture.h"
#include "data/items.h"
#include "data/skills.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

// The two grids with everybody who is hit.
std::string hit(const Rules& game)
{
    std::string grids = ".../.../... .../.../...";
    // Walks the set and not the grid, so a battler set twice is met twice.
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int battler = game.btl_tag_set_tbl[i], area = game.btl_chr_area[battler], cell = area % 9;
        // The enemies' grid begins at character 12, and cell / 3 skips the slashes: area 13 is
        // cell 4 and lands on 12 + 4 + 1 = 17.
        char& sign = grids[(area < 9 ? 0 : 12) + cell + cell / 3];
        // A cell hit a second time turns into an exclamation mark, so doubled targets cannot go
        // unnoticed. Heroes are digits, and enemies are letters from a for battler 9.
        sign = sign != '.'   ? '!'
               : battler < 9 ? static_cast<char>('0' + battler)
                             : static_cast<char>('a' + battler - 9);
    }
    return grids;
}

TEST(Targets, ARangeReachesItsCells)
{
    struct Case {
        int range, area;
        const char* reached;
    };
    // A rank aimed at area 10 runs from there to the edge and leaves out a on area 9. Neighbours
    // on area 13 reach nobody, although b stands right in front of it. Where a range covers fixed
    // ranks or whole sides, the area makes no difference.
    for (const auto& [range, area, reached] : std::initializer_list<Case>{
             {skill_range::one, 10, ".../.../... .b./.../..."},
             {skill_range::one, 12, ".../.../... .../.../..."},  // nobody there
             {skill_range::rank, 10, ".../.../... .bc/.../..."}, // a shape ends at the grid's edge
             {skill_range::lane, 9, ".../.../... a../.../g.."},
             {skill_range::two_ranks, 9, ".../.../... abc/.e./..."}, // e holds two cells and is hit once
             {skill_range::cross, 13, ".../.../... .b./.e./..."},
             {skill_range::four_corners, 9, ".../.../... a.c/.../g.."},
             {skill_range::neighbours, 4, ".1./2../... .../.../..."}, // never the user
             {skill_range::neighbours, 13, ".../.../... .../.../..."},
             {skill_range::all, 9, ".../.../... abc/.e./g.."},
             {skill_range::both_sides, 9, ".1./20./..3 abc/.e./g.."},
             {skill_range::both_front_ranks, 9, ".1./.../... abc/.../..."},
             {skill_range::user, 4, ".../.0./... .../.../..."}}) {
        BattleGame battle(".1./20./..3", "abc/.ee/g..");
        battle.use(0, 0);
        BtlTargetSetRange(battle.game, area, range, 0);
        EXPECT_EQ(hit(battle.game), reached) << "range " << range << " on " << area;
    }
}

TEST(Targets, MenusPreviewTheSameCells)
{
    const auto drawn = [](int range, int cell) {
        std::string cells;
        for (const bool reached : SkillTargetAreaWhetherSet(range, cell)) cells += reached ? 'x' : '.';
        return cells;
    };
    // The preview knows only the range and the cell, not who stands there, so its pictures match
    // the shapes of the battle and not its targets.
    EXPECT_EQ(drawn(skill_range::one, 4), "....x....");
    EXPECT_EQ(drawn(skill_range::long_cross, 0), "xxxx..x..");
    EXPECT_EQ(drawn(skill_range::both_front_ranks, 7), "xxx......");
    EXPECT_EQ(drawn(skill_range::all, 0), "xxxxxxxxx");
}

TEST(Targets, AFixedRangeIsAnchoredWhereItBelongs)
{
    const auto skill_of = [](int range) {
        const auto found = std::ranges::find(skill_data_tbl, range, &Skill::range);
        return static_cast<int>(found - skill_data_tbl.begin());
    };
    // The user stands in the third lane, and the aim is area 16, which is cell 7 of the enemies'
    // grid.
    BattleGame battle("..0/.../...", "a../.../...");
    // Cell 7 lies in lane 1 and rank 2, so a lane is anchored at 9 + 1 = 10 and a rank at 9 + 6 =
    // 15. The user's own lane gives 9 + 2 = 11 whatever the aim, the middle cross 13 and the
    // corners 9.
    const struct {
        int range, anchor;
    } cases[] = {{skill_range::one, 16},       {skill_range::lane, 10},         {skill_range::own_lane, 11},
                 {skill_range::rank, 15},      {skill_range::middle_cross, 13}, {skill_range::four_corners, 9},
                 {skill_range::two_ranks, 15}, {skill_range::cross, 16}};
    for (const auto& [range, anchor] : cases) {
        const int skill = skill_of(range);
        // A range that no skill in the table has is passed over.
        if (skill == static_cast<int>(skill_data_tbl.size())) continue;
        battle.use(0, skill);
        EXPECT_EQ(BtlSkillTargetChk(battle.game, 16), anchor) << "range " << range;
    }
}

int skill_with(skill_effect::Kind effect)
{
    const auto found = std::ranges::find(skill_data_tbl, effect, &Skill::effect);
    return static_cast<int>(found - skill_data_tbl.begin());
}

TEST(Targets, RevivalsAreForTheFallenAndHealingForTheLiving)
{
    BattleGame battle("012/.../...");
    Rules& game = battle.game;
    battle.fell(1);
    battle.fell(2);
    const int revive = skill_with(skill_effect::revive), heal = skill_with(skill_effect::regeneration);
    // Makes hero 0 use the skill and asks for the four places in turn; the answer depends on the
    // skill set just before.
    const auto accepted = [&](int skill) {
        battle.use(0, skill);
        std::string all;
        for (int member = 0; member < 4; ++member) all += IsBtlTargetSetOk(game, member) ? 'x' : '.';
        return all;
    };
    EXPECT_EQ(accepted(revive), ".xx."); // the fourth place is empty
    EXPECT_EQ(accepted(heal), "x...");
    game.isActOver = true;
    // A planned revival makes battler 2 count as living for the commands that follow: it can no
    // longer be revived, but it can be healed.
    game.btl_chr_flg3[2] |= mark3::revival_planned; // by an earlier command of the same Act Over
    EXPECT_EQ(accepted(revive), ".x..");
    EXPECT_EQ(accepted(heal), "x.x.");
}

TEST(Targets, AWaitingRevivalIsNeverMadeWeaker)
{
    BattleGame battle;
    Rules& game = battle.game;
    const auto item = std::ranges::find(btlItemDataTbl, skill_effect::wait_revive, &BattleItem::special_effect);
    ASSERT_NE(item, btlItemDataTbl.end());
    game.btl_com_dat = command::item;
    // The command is an item, and the first place of the list names which one.
    game.have_item_list[0] = static_cast<short>(item - btlItemDataTbl.begin());
    EXPECT_TRUE(IsBtlTargetSetOk(game, 0));
    game.btl_chr_flg[0] |= mark::revives;
    // One less than the item gives may be replaced. An equal value is refused, so the item is not
    // wasted on somebody who already has as much.
    game.btl_chr_rerays_value[0] = item->waiting_revive - 1;
    EXPECT_TRUE(IsBtlTargetSetOk(game, 0));
    game.btl_chr_rerays_value[0] = item->waiting_revive;
    EXPECT_FALSE(IsBtlTargetSetOk(game, 0));
}

TEST(Targets, AnotherStepsInForTheFallen)
{
    BattleGame battle("012/.../...", ".ba/c../...");
    Rules& game = battle.game;
    // A target that still stands is kept.
    EXPECT_EQ(BtlChangeDeathTarget(game, 11, 0), 11);
    battle.fell(11);
    // Area 10 holds battler 10 and area 11 battler 9. The search goes by area, so 10 steps in
    // before 9.
    EXPECT_EQ(BtlChangeDeathTarget(game, 11, 0), 10); // by their places, not by their numbers
    battle.fell(0);
    EXPECT_EQ(BtlChangeDeathTarget(game, 0, 0), 1);
    battle.fell(1);
    EXPECT_EQ(BtlChangeDeathTarget(game, 0, 1), 2);
    EXPECT_EQ(BtlRandomChrGet(game, 0), 2);
    battle.fell(2);
    // The division only asks that the answer is not an enemy's number; which one it is stays open.
    EXPECT_EQ(BtlChangeDeathTarget(game, 0, 1) / 9, 0); // nobody is left, and it still ends
    EXPECT_EQ(BtlRandomChrGet(game, 0), -1);
}

TEST(Targets, TheSetHoldsWhatFits)
{
    BattleGame battle;
    Rules& game = battle.game;
    // The set takes the same battler again and again and does not sort out doubles. It is full at
    // 2,000, and the next call is refused with 0 and leaves the set as it was.
    for (int i = 0; i < 2000; ++i) BtlTargetSet(game, 9, 0);
    EXPECT_EQ(BtlTargetSet(game, 0, 0), 0);
    EXPECT_EQ(game.tag_set_idx_max, 2000);
    EXPECT_FALSE(IsTargetSetChr(game, 0));
    BtlTargetReset(game);
    EXPECT_FALSE(IsTargetSetChr(game, 9));
}

TEST(Targets, ALargeEnemyIsAnchoredAtItsFirstCell)
{
    // Enemy a covers areas 9 and 12, and b stands on area 10.
    BattleGame battle("0../.../...", "ab./a../...");
    Rules& game = battle.game;
    EXPECT_EQ(BtlTopAreaEmyIdxGet(game, 9), 9);
    EXPECT_EQ(BtlTopAreaEmyIdxGet(game, 12), -1);
    // Only first cells count here: a covers area 12 too, but no enemy is anchored there.
    EXPECT_TRUE(IsBtlEmyTopAreaFree(game, 12, 0, -1, 0));
    EXPECT_FALSE(IsBtlEmyTopAreaFree(game, 10, 0, -1, 0));
    EXPECT_FALSE(IsBtlEmyTopAreaFree(game, 4, 0, -1, 0)); // the party's own grid
    battle.fell(10);
    // With 1 as the last argument, the place of the fallen b counts as free.
    EXPECT_TRUE(IsBtlEmyTopAreaFree(game, 10, 0, -1, 1));
}

}
