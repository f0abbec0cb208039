// Enemies: how strong they are, who comes, where they stand, what they choose.
#include "battle/battle.h"
#include "data/battle_grid.h"
#include "data/battle_texts.h"
#include "data/enemy_groups.h"
#include "data/enemy_skills.h"
#include "data/enemy_thinking.h"
#include "enemies_fixture.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

TEST(Enemies, GrowWithLevelAndDifficulty)
{
    using namespace enemy_stat;
    // From level 99 to 100 and from 100 to 101 the HP grow by the same 180, so nothing jumps where
    // the level passes a hundred.
    EXPECT_EQ(BtlEmyDataGet(100, 99, hp), 15'951);
    EXPECT_EQ(BtlEmyDataGet(100, 100, hp), 16'131);
    EXPECT_EQ(BtlEmyDataGet(100, 101, hp), 16'311);
    EXPECT_EQ(BtlEmyDataGet(50, 100, def), 69);
    EXPECT_EQ(BtlEmyDataGet(100, 101, def), 139);

    EnemiesGame test;
    // The first column goes into a script flag, the next three are arguments and the last is the
    // expected rate. The rows sit around steps: on difficulty 3, level 2 gives 100 but level 3
    // gives 196, and level 400 gives no more than level 25.
    const struct {
        int difficulty, level, mode, bonus, rate;
    } cases[] = {
        {0, 40, 0, 0, 60},  {0, 1, 1, 1, 70},   {1, 99, 2, 0, 100}, {3, 2, 0, 1, 100},   {3, 3, 0, 0, 196},
        {3, 15, 0, 1, 296}, {3, 20, 0, 1, 228}, {3, 25, 0, 0, 260}, {3, 400, 0, 0, 260}, {2, 15, 1, 0, 118},
        {2, 25, 1, 0, 130}, {2, 15, 0, 0, 130}, {3, 50, 3, 0, 100},
    };
    for (const auto& [difficulty, level, mode, bonus, rate] : cases) {
        test.game.scr_flg[flag.difficulty] = static_cast<sbyte>(difficulty);
        EXPECT_EQ(BtlEmyNanidoChangeStatusGet(test.game, level, mode, bonus), rate)
            << difficulty << ' ' << level << ' ' << mode;
    }
}

TEST(Enemies, ABrokenParameterFileIsRefusedAndChangesNothing)
{
    EnemiesGame test;
    const std::vector<sbyte> good = plain_parameters();
    // The good file goes in first, so that the refusals below have something to leave alone.
    EXPECT_TRUE(read_enemy_parameters(good));
    EXPECT_FALSE(read_enemy_parameters({}));
    EXPECT_FALSE(read_enemy_parameters(std::span(good).first(good.size() - 1)));
    std::vector<sbyte> few_columns = good, strange_mind = good, strange_skills = good;
    few_columns[2] = 14;
    // After a header of 4 bytes come values of 4 bytes, 15 to a monster. Byte 4 + 4 * 12 = 52
    // begins value 12 of monster 0, and 4 + 4 * 13 + 3 = 59 is the last byte of value 13.
    strange_mind[4 + 4 * 12] = 99;
    strange_skills[4 + 4 * 13 + 3] = -128;
    EXPECT_FALSE(read_enemy_parameters(few_columns));
    EXPECT_FALSE(read_enemy_parameters(strange_mind));
    EXPECT_FALSE(read_enemy_parameters(strange_skills));
    BtlEmyNakamaYobuDataSet(test.game, 5);
    EXPECT_EQ(test.game.monster_dat_tbl_uni[monster_column::hp], 100);
}

namespace {

// The grid counts row by row from 0 to 8, so cell / 3 * 3 begins a row and cell % 3 a column: from
// 5, rank gives 3, 4, 5, lane gives 2, 5, 8 and two_deep gives 5, 8. Nothing is clipped: two_deep
// from 7 gives 10, which fault_of_group has to catch.
std::vector<int> cells_under(int size, int cell)
{
    switch (size) {
    case enemy_size::two_deep: return {cell, cell + 3};
    case enemy_size::whole_grid: return {0, 1, 2, 3, 4, 5, 6, 7, 8};
    case enemy_size::rank: return {cell / 3 * 3, cell / 3 * 3 + 1, cell / 3 * 3 + 2};
    case enemy_size::lane: return {cell % 3, cell % 3 + 3, cell % 3 + 6};
    }
    return {cell};
}

// What the group of this battle gets wrong; empty when all is well.
std::string fault_of_group(const gameSystem& game)
{
    // Kept across all enemies, so a cell that goes in twice betrays an overlap.
    std::set<int> taken;
    // Battle positions 0 to 8 belong to the party; taking off 9 turns an enemy's position into a
    // grid cell.
    for (int enemy = 0; enemy < game.btl_emy_max; ++enemy)
        for (const int cell :
             cells_under(game.monster_dat_tbl[enemy][monster_column::size], game.mon_set_area_tbl[enemy] - 9)) {
            if (cell < 0 || cell > 8) return "enemy " + std::to_string(enemy) + " stands outside";
            if (!taken.insert(cell).second) return "enemy " + std::to_string(enemy) + " stands on another";
        }
    return taken.empty() ? "nobody came" : "";
}

}

TEST(Enemies, EveryGroupFitsTheGrid)
{
    // Battles below random_groups are drawn again and again, since one draw shows little; the
    // others have a fixed formation and are made once.
    constexpr int draws = 40;
    EnemiesGame test;
    gameSystem& game = test.game;
    for (int battle = 0; battle < group_count; ++battle)
        for (int draw = 0; draw < (battle < random_groups ? draws : 1); ++draw) {
            game.scr_hensu[word.battle_id] = static_cast<short>(battle);
            game.btl_chr_max = 9;
            game.btl_emy_max = game.btl_emy_all_max = 0;
            game.btl_chr_flg2 = {};
            make_enemies(game);
            ASSERT_EQ(fault_of_group(game), "") << "battle " << battle;
            if (battle < random_groups) continue;
            const Formation& formation = formation_tbl[battle - random_groups];
            const auto members = std::ranges::count_if(formation, [](int monster) { return monster >= 0; });
            // A negative entry is an empty place, and a formation of nothing but those still
            // brings one enemy. 1L has the type that count_if returns here, as std::max wants both
            // alike.
            EXPECT_EQ(game.btl_emy_max, std::max(members, 1L)) << "battle " << battle;
        }
}

TEST(Enemies, ARetryMeetsTheSameEnemies)
{
    EnemiesGame test;
    gameSystem& game = test.game;
    // Both runs start from the same counters and differ in btl_retry_flg alone. The test sets no
    // seed between them, so equal groups must come from that flag and not from equal luck.
    const auto begin = [&](bool again) {
        game.btl_retry_flg = again;
        game.btl_chr_max = 9;
        game.btl_emy_max = game.btl_emy_all_max = game.btl_short_cut_num = 0;
        game.btl_chr_flg2 = {};
        make_enemies(game);
        return std::tuple(game.now_monster_group_tbl, game.mon_set_area_tbl, game.btl_chr_flg2, game.takara_item_idx);
    };
    for (int battle = 0; battle < 60; ++battle) {
        game.scr_hensu[word.battle_id] = static_cast<short>(battle);
        const auto first = begin(false);
        EXPECT_EQ(first, begin(true)) << "battle " << battle;
    }
}

namespace {

// One enemy whose turn it is.
struct OneEnemy : EnemiesGame {
    // The enemy is character 9, behind the nine places of the party, but number 0 in the enemy
    // tables. With 100 of 100 HP, its HP are also its percentage. The skills count up from 350, so
    // the number tells which was picked: 352 is the third.
    OneEnemy()
    {
        constexpr int skill_set = 1;
        game.btl_act_que_tbl[0] = 9;
        game.btl_chr_max = 10;
        game.btl_emy_max = game.btl_emy_all_max = 1;
        game.btl_chr_hp[9] = game.btl_chr_hp_write[9] = game.btl_chr_hp_max[9] = 100;
        game.monster_dat_tbl[0][monster_column::skill_set] = skill_set;
        game.btl_emy_skill[0] = {350, 351, 352, 353, 354};
        game.normalBtlMode = false; // orbs don't tempt it
    }
    void think_as(std::string_view mind)
    {
        // A mind is stored as its place in mind_names. The name must be in that list: for another
        // one find returns the end, and the list's length would be stored.
        game.btl_emy_thk[0] = static_cast<short>(std::ranges::find(mind_names, mind) - mind_names.begin());
    }
    int skill_of_turn(int turn)
    {
        game.btl_chr_turn[9] = static_cast<short>(turn);
        BtlEmyActonSet(game, 0);
        // An action that is no skill comes back negative, so one number can answer for both
        // without mixing them up.
        return game.btlAction == btl_action::skill ? game.selectSkillIdx : -game.btlAction;
    }
};

}

TEST(Enemies, DoWhatTheirMindSays)
{
    OneEnemy test;
    // Every third turn its third skill, in other odd ones it only watches, else the first.
    test.think_as("wakes");
    // Turn 3 is both odd and a third turn; 352 shows that the rule for third turns is asked before
    // the one for odd turns.
    const std::array<int, 6> expected{enemy_skill::watch, 350, 352, 350, enemy_skill::watch, 352};
    for (int turn = 1; turn <= 6; ++turn) EXPECT_EQ(test.skill_of_turn(turn), expected[turn - 1]) << "turn " << turn;

    test.game.btl_chr_stat[9] = status::seal;
    for (int turn = 1; turn <= 3; ++turn) EXPECT_EQ(test.skill_of_turn(turn), -btl_action::enemy_attack);
    test.game.btl_chr_stat[9] = 0;

    test.game.btl_ranaway_flg = true; // an event told it to
    EXPECT_EQ(test.skill_of_turn(2), -btl_action::flee);
    EXPECT_EQ(test.skill_of_turn(2), 350) << "the order holds for one turn";
}

// The great skills of some reach five cells of nine: a party that stands on the others would be safe for good.
TEST(Enemies, WhoIsLeftAloneDoesMoreThanOneThing)
{
    for (const std::string_view mind : mind_names) {
        // Rules remember how often they were used, so each mind gets an enemy of its own.
        OneEnemy test;
        test.think_as(mind);
        int great = 0;
        for (int turn = 1; turn <= 40; ++turn) great += test.skill_of_turn(turn) == 354;
        EXPECT_LT(great, 40) << mind;
    }
}

TEST(Enemies, OrbsTemptThemInOrdinaryBattles)
{
    constexpr int sure = 5; // five orbs would leave no doubt; three leave some
    OneEnemy test;
    test.think_as("wakes");
    // The flags stay set from one step to the next, so the order of the steps matters. At first
    // normalBtlMode is still off from OneEnemy, and the orbs change nothing.
    test.game.emyActOrbTurnStartValue = sure;
    EXPECT_EQ(test.skill_of_turn(2), 350);
    test.game.normalBtlMode = true;
    EXPECT_EQ(test.skill_of_turn(2), -btl_action::act_over);
    test.game.isActOver = true;
    EXPECT_EQ(test.skill_of_turn(2), 350) << "one has begun";
    test.game.isActOverEndRequest = true;
    EXPECT_EQ(test.skill_of_turn(2), -btl_action::act_over_ends);
}

TEST(Enemies, UseARuleOnlyAsOftenAsItAllows)
{
    OneEnemy test;
    test.think_as("wobbles"); // raises itself once, in the first turn
    EXPECT_EQ(test.skill_of_turn(1), 351);
    int again = 0;
    // The turn stays 1, so it can only be the earlier use that keeps 351 away.
    for (int i = 0; i < 50; ++i) again += test.skill_of_turn(1) == 351;
    EXPECT_EQ(again, 0);
}

TEST(Enemies, AnEventComesOnceBeforeTheTurn)
{
    OneEnemy test;
    gameSystem& game = test.game;
    test.think_as("stage"); // at three quarters of its HP it plays with fire
    // BtlEmyEventChk leaves the phase alone when an event is due and moves on when none is, so the
    // phase must be set anew before each question.
    const auto due = [&](int hp) {
        game.btl_chr_hp[9] = hp;
        game.btl_pha = btl::checks_events;
        BtlEmyEventChk(game);
        return game.btl_pha == btl::checks_events;
    };
    // Of 100 HP, 76 is just above three quarters and 75 is on it. Paralysis holds the event back
    // without using it up: once cured, the enemy has it due at the same 75.
    EXPECT_FALSE(due(76));
    game.btl_chr_stat[9] = status::paralysis;
    EXPECT_FALSE(due(75)) << "it can't move";
    game.btl_chr_stat[9] = 0;
    ASSERT_TRUE(due(75));
    BtlEmyEventSet(game);
    EXPECT_EQ(game.btl_pha, btl::checks_status);
    EXPECT_EQ(game.btl_chr_skill[9], enemy_skill::fire_between_acts);
    EXPECT_TRUE(game.btl_chr_flg[9] & mark::has_command);
    game.btl_chr_flg[9] = 0;
    EXPECT_FALSE(due(75));
}

TEST(Enemies, WhoHasSomethingToSaySaysItOnce)
{
    OneEnemy test;
    gameSystem& game = test.game;
    test.think_as("staccato");
    std::vector<std::u16string> heard;
    // Plays events until none is due, six at most so that a repeating one can't hang the loop.
    // When an event leaves btlCountTime running, its text is noted, the time is zeroed and
    // BtlEmyEventSet is called again to go on. A line said twice would stand in the list twice.
    for (int events = 0; events < 6; ++events) {
        game.btl_pha = btl::checks_events;
        BtlEmyEventChk(game);
        if (game.btl_pha != btl::checks_events) break;
        BtlEmyEventSet(game);
        if (game.btlCountTime == 0) continue;
        heard.push_back(game.btl_msg_log_tbl);
        game.btlCountTime = 0; // it has been read
        BtlEmyEventSet(game);
    }
    EXPECT_EQ(heard, std::vector<std::u16string>{std::u16string(btl_msg_tbl[2])});
}

// Those of the arena are as strong on every difficulty; whoever is harder elsewhere is worth more.
TEST(Enemies, TheBestiaryTellsThemAsTheyAreMet)
{
    constexpr int pudding = 0, of_the_arena = 307;
    EnemiesGame test;
    const auto on = [&](int difficulty, int monster) {
        test.game.scr_flg[flag.difficulty] = static_cast<sbyte>(difficulty);
        return monster_facts(test.game, monster);
    };
    EXPECT_EQ(on(0, of_the_arena).hp, on(3, of_the_arena).hp);
    EXPECT_LT(on(0, pudding).hp, on(1, pudding).hp);
    const long usual = on(1, pudding).exp;
    EXPECT_GT(usual, 0);
    // Multiplied first and then cut to a whole number: 10 would become 1250 / 100 = 12. With a
    // usual value of 0 these checks would prove nothing, hence the one above.
    EXPECT_EQ(on(2, pudding).exp, usual * 125 / 100);
    EXPECT_EQ(on(3, pudding).exp, usual * 150 / 100);
    EXPECT_EQ(on(1, pudding).drops, (std::array{-1, -1, -1}));

    // Value 3 of monster 208 begins at byte 4 + 4 * (15 * 208 + 3) = 12496. Filling its four bytes
    // with -1 makes the whole value -1.
    constexpr int metal_pudding = 208, defence = 4 + 4 * (15 * metal_pudding + 3);
    std::vector<sbyte> with_metal = plain_parameters();
    std::fill_n(with_metal.begin() + defence, 4, sbyte{-1});
    ASSERT_TRUE(read_enemy_parameters(with_metal));
    EXPECT_LT(on(1, metal_pudding).hp, on(3, metal_pudding).hp);
}
