// What skills cost, and when they can be used.
#include "battle/rules/commands.h"
#include "battle/rules/skills.h"
#include "battle_fixture.h"
#include "data/items.h"
#include "party/party.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

// Gives the index of the first row that passes the test, so reordering the table can change which
// skill a test works with. When no row passes, the result is the size of the table, which is no
// valid index.
template <class Test> int find_skill(Test test)
{
    return static_cast<int>(std::ranges::find_if(skill_data_tbl, test) - skill_data_tbl.begin());
}

TEST(Skills, BelongToMagicOrToTheBody)
{
    struct Case {
        int type, element;
        skill_effect::Kind effect2;
        bool magic;
    };
    // The kind of attack alone does not decide: a physical skill with element 0 counts as magic
    // once its second effect is is_magic, while support with element 0 does not.
    for (const Case& one : {Case{skill_type::physical, 16, skill_effect::none, false},
                            Case{skill_type::magic_hits, 0, skill_effect::none, true},
                            Case{skill_type::support, 0, skill_effect::none, false},
                            Case{skill_type::physical, 0, skill_effect::is_magic, true}}) {
        const int skill = find_skill([&](const Skill& s) {
            return s.type == one.type && s.element == one.element && s.effect2 == one.effect2 && s.value2 == -1;
        });
        // A combination without a row in the table is passed over, so a change of data can leave a
        // case unchecked without failing it.
        if (skill < std::ssize(skill_data_tbl)) {
            EXPECT_EQ(IsSkillTypeMagic(skill), one.magic) << skill;
        }
    }
}

TEST(Skills, ThirdRoleShortensTheirCoolTime)
{
    BattleGame battle;
    Rules& game = battle.game;
    const int skill = 1; // of role 0
    const int turns = skill_data(skill).cool_time;
    EXPECT_EQ(SkillCoolTimeGet(game, 0, skill), turns);
    // Entry 8 holds the third role of character 0 and entry 4 the second. Role 0, to which the
    // skill belongs, is put there; as a third role it takes one turn off the cool time, as a
    // second it gives 25.
    game.scr_hensu[word.role_slot[8]] = 0;
    EXPECT_EQ(SkillCoolTimeGet(game, 0, skill), turns - 1);
    game.scr_hensu[word.role_slot[4]] = 0;
    EXPECT_EQ(SecondRoleKoukaGet(game, 0, skill), 25);
    // The bonus of the second role does not extend to divine skills, even with the role still set.
    EXPECT_EQ(SecondRoleKoukaGet(game, 0, first_divine_skill), 0);
    EXPECT_EQ(SecondRoleKoukaGet(game, 4, skill), 0); // a doll has no role
}

TEST(Skills, TheGaugeStaysWithinItsBounds)
{
    BattleGame battle;
    // A reference into the game's own words, so it shows what the call has stored.
    short& gauge = battle.game.scr_hensu[word.skill_gauge[0]];
    // The bounds are 0 and 900: 880 + 50 would be 930 and stops at 900, 30 - 50 would be -20 and
    // stops at 0, and 100 + 20 stays 120.
    for (const auto& [from, add, to] : {std::tuple(880, 50, 900), {30, -50, 0}, {100, 20, 120}}) {
        gauge = static_cast<short>(from);
        chr_bskill_gauge_add(battle.game, 0, add);
        EXPECT_EQ(gauge, to);
    }
}

TEST(Skills, OneShotBonusesShortenTheNextWaitOnce)
{
    BattleGame battle;
    const int skill = find_skill([](const Skill& s) { return s.recoil == 50 && s.type == skill_type::physical; });
    battle.use(0, skill);
    // Asking for the wait spends the bonus: the first call halves 50 to 25, and the second, with
    // the same arguments, gives the full 50 again. Code that asks twice for one command would
    // therefore get two answers.
    battle.game.ZeroHitChk = true;
    EXPECT_EQ(SkillHandouGet(battle.game, 0, skill, 0), 25);
    EXPECT_EQ(SkillHandouGet(battle.game, 0, skill, 0), 50);
}

TEST(Skills, CoolTimeHoldsThemBack)
{
    BattleGame battle;
    const int skill = find_skill([](const Skill& s) {
        return s.effect == skill_effect::none && s.effect2 == skill_effect::none && s.type == 6;
    });
    // One turn is left to wait in both questions. They differ in the fourth argument alone, so
    // that argument decides whether the wait counts.
    battle.game.btlSkillCoolTime[skill] = 1;
    EXPECT_FALSE(IsBtlSkillUseOK(battle.game, 0, skill, 100, 1));
    EXPECT_TRUE(IsBtlSkillUseOK(battle.game, 0, skill, -1, 1)); // asked without a look at the clock
}

TEST(Skills, ARevivalNeedsSomebodyWhoHasFallen)
{
    BattleGame battle("01./.../...");
    const int revive = find_skill([](const Skill& s) {
        return s.effect == skill_effect::revive && s.type == skill_type::support && s.range == skill_range::one;
    });
    battle.use(0, revive);
    // Heroes 0 and 1 both stand, so there is nobody to aim at and the skill cannot be chosen at
    // all.
    EXPECT_FALSE(IsBtlSelectSkillUse(battle.game, revive));
    battle.fell(1);
    EXPECT_TRUE(IsBtlSelectSkillUse(battle.game, revive));
    battle.game.isActOver = true;
    // Battler 1 is still down, but during an Act Over a revival planned for it takes it off the
    // list, and no other fallen member is left.
    battle.game.btl_chr_flg3[1] |= mark3::revival_planned;
    EXPECT_FALSE(IsBtlSelectSkillUse(battle.game, revive)) << "an earlier command does it already";
}

TEST(Skills, AnActOverPlansACoolingSkillOnce)
{
    BattleGame battle;
    Rules& game = battle.game;
    game.isActOver = true;
    // One command is planned already, and it is entry 0. An entry names the kind of command, its
    // target and the number of the skill or item.
    game.actOverSetIdx = 1;
    game.main_koudou_data[0] = {0, planned::skill, 9, 1};
    // True here means that an earlier entry plans this very skill. Skill 2 is not planned, and
    // once the entry is an item, the same number 1 no longer matches.
    EXPECT_TRUE(IsBtlSelectableWithActOver(game, 0, 1));
    EXPECT_FALSE(IsBtlSelectableWithActOver(game, 0, 2));
    game.main_koudou_data[0] = {0, planned::item, 9, 1};
    EXPECT_FALSE(IsBtlSelectableWithActOver(game, 0, 1));
    // Planned items stay in the bag until they are used, so they are subtracted: 1 held less 1
    // planned leaves none, while 2 held less 1 leaves one to use.
    AddItem(game, 1, 1);
    EXPECT_FALSE(IsBtlItemUseOK(game, 1)) << "the only one is planned already";
    AddItem(game, 1, 1);
    EXPECT_TRUE(IsBtlItemUseOK(game, 1));
}

TEST(Skills, AnActOverOffersEachDollAnotherCell)
{
    BattleGame battle;
    Rules& game = battle.game;
    const int summon = find_skill([](const Skill& s) { return s.effect == skill_effect::summon; });
    battle.use(0, summon);
    // The first choice is made before the Act Over begins, when no cell is spoken for. It is then
    // entered as the target of a planned summon, and the same question has to pass over it.
    BtlFastTargetSet(game, party_side);
    const int first = game.area_check;
    game.isActOver = true;
    game.actOverSetIdx = 1;
    game.main_koudou_data[0] = {0, planned::skill, static_cast<short>(first), static_cast<short>(summon)};
    BtlFastTargetSet(game, party_side);
    EXPECT_NE(game.area_check, first);
}

TEST(Skills, OrbItemsNeedRoomOrAnEnemysOrb)
{
    BattleGame battle;
    Rules& game = battle.game;
    // Finds the first orb item whose amount is positive, which fills the party's own orbs, or else
    // one that takes from the enemy's. Without such an item it gives the size of the table.
    const auto item_with = [](bool ours) {
        return static_cast<int>(std::ranges::find_if(btlItemDataTbl,
                                                     [&](const BattleItem& i) {
                                                         return i.effect == battle_item::act_orbs &&
                                                                (i.amount > 0) == ours;
                                                     }) -
                                btlItemDataTbl.begin());
    };
    // Three orbs are the most a side holds. With 0 and 0 there is room but nothing to break; with
    // 3 and 0 neither item helps; with 2 and 1 both do.
    for (const auto& [ours, theirs, charges, breaks] :
         {std::tuple(0, 0, true, false), {3, 0, false, false}, {2, 1, true, true}}) {
        game.chrActOrb = static_cast<sbyte>(ours);
        game.emyActOrb = static_cast<sbyte>(theirs);
        if (const int item = item_with(true); item < 75) {
            EXPECT_EQ(IsBtlItemUseOK(game, item), charges);
        }
        if (const int item = item_with(false); item < 75) {
            EXPECT_EQ(IsBtlItemUseOK(game, item), breaks);
        }
    }
}

TEST(Skills, ASealLocksSkillsAndThings)
{
    BattleGame battle;
    // The question names no battler; the status of battler 0 is what decides it here.
    EXPECT_FALSE(IsBtlSkillLock(battle.game));
    battle.game.btl_chr_stat[0] = status::seal;
    EXPECT_TRUE(IsBtlSkillLock(battle.game));
    EXPECT_TRUE(IsBtlItemLock(battle.game));
}

}
