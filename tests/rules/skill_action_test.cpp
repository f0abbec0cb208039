// A skill from its command to its end, and what works without a command.
#include "battle/rules/passives.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/skills.h"
#include "battle_fixture.h"
#include "party/party.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace {

constexpr int hero = 0, foe = 9;

// Gives the number of the first skill that passes the test, or the size of the table if there is
// none.
template <class Test> int find_skill(Test test)
{
    return static_cast<int>(std::ranges::find_if(skill_data_tbl, test) - skill_data_tbl.begin());
}

// Leaves the game as if the hero, first in the queue, had just chosen a skill. The target is given
// as an area of the field, not as the number of a battler. Nothing runs yet: BtlSkillActionDataSet
// has to take the command up.
void command(BattleGame& battle, int skill, int area)
{
    Rules& game = battle.game;
    game.ply_speed = 1;
    game.battle_efe_idx = -1;
    game.btl_act_que_tbl[0] = hero;
    game.btl_chr_flg[hero] |= mark::has_command;
    game.btl_chr_skill[hero] = static_cast<short>(skill);
    game.btl_chr_skill_tag[hero] = static_cast<sbyte>(area);
    game.btl_pha = btl::chooses;
}

TEST(SkillAction, GoesFromTheCommandToTheCommit)
{
    BattleGame battle("0../.../...", "a.b/.../...");
    Rules& game = battle.game;
    // The cooling time must be above 0, or the check that it has been started would also pass if
    // nothing had happened.
    const int skill = find_skill([](const Skill& s) {
        return s.type == skill_type::physical && s.range == skill_range::one && s.effect == skill_effect::none &&
               s.cool_time > 0;
    });
    command(battle, skill, 11);
    BtlSkillActionDataSet(game);
    EXPECT_EQ(game.btl_pha, btl::acts);
    EXPECT_EQ(game.btl_com_dat, command::physical);
    EXPECT_EQ(game.btlSkillCoolTime[skill], skill_data(skill).cool_time);
    EXPECT_TRUE(game.other_flg & action::recoil);
    // The first call only prepares the blow and starts the cooling time; the damage is worked out
    // here.
    BtlActionSkill(game);
    EXPECT_EQ(game.btl_pha, btl::waits_for_stage);
    // The foes stand in areas 9 and 11 and are numbered 9 and 10 without a gap, so the command for
    // area 11 hits battler 10.
    EXPECT_EQ(game.Attack_Target, 10);
    EXPECT_GT(game.dam_keep_tbl[10], 0);
    EXPECT_EQ(game.dam_keep_tbl[9], 0);
    EXPECT_FALSE(game.btl_chr_flg[hero] & mark::has_command);
}

TEST(SkillAction, CostsNothingWhenItCannotBegin)
{
    const int skill = find_skill([](const Skill& s) { return s.type == skill_type::physical && s.cool_time > 0; });
    BattleGame battle;
    command(battle, skill, 9);
    battle.game.btl_chr_stat[hero] = status::paralysis;
    BtlSkillActionDataSet(battle.game);
    // Paralysis skips the acting phase, and the cooling time is not started.
    EXPECT_EQ(battle.game.btl_pha, btl::waits_for_stage);
    EXPECT_EQ(battle.game.btlSkillCoolTime[skill], 0);
}

TEST(SkillAction, StrikesAsOftenAsItsRowSays)
{
    const int skill = find_skill([](const Skill& s) { return s.effect == skill_effect::more_hits && s.value3 > 1; });
    const Skill& data = skill_data(skill);
    BattleGame battle;
    std::set<int> rolled;
    // Enough rolls for both ends of the range to turn up; the set is sorted, so its first and last
    // members are the fewest and the most strikes.
    for (int i = 0; i < 200; ++i) rolled.insert(SklKougekiKaisuuGet(battle.game, skill, 0, hero));
    EXPECT_EQ(*rolled.begin(), data.hits);
    EXPECT_EQ(*rolled.rbegin(), data.hits + data.value3);
    // The third argument chooses between a roll (0), the fewest strikes (1) and the most (2).
    EXPECT_EQ(SklKougekiKaisuuGet(battle.game, skill, 1, hero), data.hits);
    EXPECT_EQ(SklKougekiKaisuuGet(battle.game, skill, 2, hero), data.hits + data.value3);
}

TEST(SkillAction, RandomStrikesPickATargetEach)
{
    // With five strikes or more it is unlikely that all of them pick the same one of three foes.
    const int skill = find_skill([](const Skill& s) {
        return s.type == skill_type::physical_random && s.range == skill_range::all && s.hits > 4;
    });
    if (skill == std::ssize(skill_data_tbl)) GTEST_SKIP();
    BattleGame battle("0../.../...", "abc/.../...");
    command(battle, skill, 9);
    BtlSkillActionDataSet(battle.game);
    const auto& set = battle.game.btl_tag_set_tbl;
    EXPECT_GE(battle.game.tag_set_idx_max, skill_data(skill).hits);
    EXPECT_GT((std::set<int>(set.begin(), set.begin() + battle.game.tag_set_idx_max).size()), 1u);
}

TEST(SkillAction, TheWoundedStrikeHarder)
{
    const int skill = find_skill([](const Skill& s) { return s.effect == skill_effect::when_hurt; });
    const int power = skill_data(skill).power;
    BattleGame battle;
    battle.use(foe, skill);
    EXPECT_EQ(BtlSkillIryokuGet(battle.game), power);
    // The bonus is half the power in whole numbers: a power of 75 would become 75 + 37 = 112.
    battle.game.btl_chr_hp_write[foe] = 500;
    EXPECT_EQ(BtlSkillIryokuGet(battle.game), power + power / 2);
}

TEST(SkillAction, LeavesTheFallenAlone)
{
    const int heal = find_skill([](const Skill& s) { return s.effect == skill_effect::regeneration; });
    BattleGame battle("01./.../...");
    battle.fell(1);
    battle.use(hero, heal);
    BtlSkillKoukaSet(battle.game, 1);
    EXPECT_EQ(battle.game.btl_chr_flg3[1], 0);
    // The same call on the standing user does take hold, so the fallen ally was passed over and
    // the skill is not simply without effect.
    BtlSkillKoukaSet(battle.game, 0);
    EXPECT_NE(battle.game.btl_chr_flg3[0], 0);
}

TEST(SkillAction, ItsPriceIsPaidAfterwards)
{
    // Runs the check after an action for one effect and hands the game out for a closer look. The
    // move is written out because owned is a member, and a return moves only whole local variables
    // by itself. The check returns false for the effect that costs the user its life.
    const auto after = [](skill_effect::Kind effect) {
        BattleGame battle;
        battle.use(hero, find_skill([&](const Skill& s) { return s.has(effect); }));
        EXPECT_EQ(BtlPhaActEndSkillKoukaChk(battle.game), effect != skill_effect::dies);
        return std::move(battle.owned);
    };
    after(skill_effect::recoil);
    EXPECT_GT(after(skill_effect::user_spd_up)->btl_chr_add_agl[hero], 0);
    EXPECT_LT(after(skill_effect::dies)->btl_chr_hp[hero], 1);
}

TEST(Passives, BeginWithTheFirstBattleOfAChain)
{
    constexpr int shields_neighbours = 50;
    // The second round marks the battle as following another, and then the passive skill must add
    // nothing.
    for (const bool follows_another : {false, true}) {
        BattleGame battle("01./..2/...");
        Rules& game = battle.game;
        game.btlChrAverageSpd = 100;
        game.btl_mayose_next_btl_flg = follows_another;
        // Whole division gives 50 / 6 = 8 for the role, while the bit of the skill is one past its
        // number, 51.
        game.scr_hensu[word.role_slot] = shields_neighbours / 6;
        sint_bit_set(game.scr_hensu, word.skills, 27, shields_neighbours + 1, true);
        PhaBtlInitKoukaChk(game);
        const int amount = follows_another ? 0 : skill_data(shields_neighbours).value;
        EXPECT_EQ(game.btl_chr_add_def[1], amount);
        EXPECT_EQ(game.btl_chr_add_mnd[1], amount);
        EXPECT_EQ(game.btl_chr_add_def[2], 0); // two steps away
    }
}

}
