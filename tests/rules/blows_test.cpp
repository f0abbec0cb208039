// Blows on a bare record: how hard they land, what stops them, who falls.
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "loaded_dice.h"
#include "state/battle/marks.h"

#include <functional>
#include <gtest/gtest.h>
#include <numeric>

namespace {

// Indices into the per-character tables. Party members sit below btl_ply_max, which is 9, and
// enemies from there on, so foe is enemy 0 in tables that hold only enemies, such as
// btl_emy_syuzoku.
constexpr int hero = 0, friendly = 1, foe = 9, other_foe = 10;

// Two heroes without equipment against two enemies, all in the middle row, where no row counts.
class BlowsTest : public testing::Test {
protected:
    BlowsTest()
    {
        game.battle_flg = game.normalBtlMode = true;
        game.btl_ply_max = 9;
        game.btl_ply_kara_num = 7;
        game.btl_chr_max = 11;
        game.btl_emy_max = 2;
        game.btlChrAverageSpd = 10;
        game.btl_com_dat = command::attack;
        for (int i = 0; i < 8; ++i) game.scr_hensu[word.formation[i]] = i < 2 ? i : -1;
        for (const int character : {0, 1})
            for (const Span& slot : word.worn) game.scr_hensu[slot[character]] = -1; // they wear nothing
        // Puts the hero at the head of the queue as the one who acts. Tests with another attacker
        // overwrite entry 0.
        std::iota(game.btl_act_que_tbl.begin(), game.btl_act_que_tbl.end(), short{0});
        game.area_emy_idx_tbl.fill(-1);
        game.btl_tag_set_tbl.fill(-1);
        game.req_dam_tbl.fill({-1});
        game.com_set_selUse = -1;
        for (const int i : {hero, friendly, foe, other_foe}) {
            game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = game.btl_chr_hp_max[i] = 1000;
            game.btl_chr_atk[i] = game.btl_chr_def[i] = game.btl_chr_mnd[i] = game.btl_chr_mdef[i] = 100;
            game.btl_chr_atk_keep[i] = game.btl_chr_def_keep[i] = 100;
            game.btl_chr_agl[i] = 50;
            game.btl_chr_lv[i] = 10;
            // Cells 0 to 8 belong to the party and 9 to 17 to the enemies, three to a row. This
            // gives the hero 3, the friend 4, the foe 12 and the other foe 13, so the two of a
            // side stand next to each other.
            game.btl_chr_area[i] = static_cast<short>(i < 9 ? 3 + i : i + 3);
        }
        aim_at({foe});
    }
    void aim_at(std::initializer_list<int> targets)
    {
        game.tag_set_idx_max = 0;
        for (const int target : targets) game.btl_tag_set_tbl[game.tag_set_idx_max++] = static_cast<short>(target);
    }

    // Declared before the reference below, because members are initialised in this order and game
    // binds to what owned points at.
    std::unique_ptr<gameSystem> owned = make_game();
    gameSystem& game = *owned;
};

TEST_F(BlowsTest, DamageFollowsStatsPlacesAndMarks)
{
    struct Case {
        const char* what;
        std::function<void(gameSystem&)> prepare;
        long damage; // before the dice
    };
    // The plain results fit attack squared over defence: 200 * 200 / 100 is 400, and 196 is what
    // an attack of 140 gives. In the 32-bit case the two attack values add up to 64,000, whose
    // square, 4,096,000,000, no longer fits a signed 32-bit number. Levels count as per cent, 30 -
    // 10 making 120. The softened case takes off 30, 50 and 20, which would leave nothing, yet 27
    // must remain.
    const Case cases[] = {
        {"plain", [](auto&) {}, 100},
        {"stronger", [](auto& g) { g.btl_chr_atk[hero] = 200; }, 400},
        {"berserk", [](auto& g) { g.btl_chr_flg2[hero] |= mark2::berserk; }, 196},
        {"beyond 32 bits", [](auto& g) { g.btl_chr_atk[hero] = 32'000, g.btl_chr_atk2[hero] = 32'000; }, 40'960'000},
        {"both in front", [](auto& g) { g.btl_chr_area[hero] = 1, g.btl_chr_area[foe] = 10; }, 130},
        {"both behind", [](auto& g) { g.btl_chr_area[hero] = 7, g.btl_chr_area[foe] = 16; }, 70},
        {"levels", [](auto& g) { g.btl_chr_add_str[hero] = 30, g.btl_chr_add_def[foe] = 10; }, 120},
        {"200 hits before", [](auto& g) { g.skl_combo_num = 300; }, 350},
        {"three orbs against", [](auto& g) { g.emyActOrb = 3; }, 70},
        {"a spirit", [](auto& g) { g.btl_emy_syuzoku[0] = race::spirit; }, 50},
        {"from behind", [](auto& g) { g.btl_chr_vector[foe] = 1; }, 200},
        {"two targets", [](auto& g) { g.btl_tag_set_tbl[1] = other_foe, g.tag_set_idx_max = 2; }, 97},
        {"softened below -70",
         [](auto& g) { g.btl_chr_add_def[foe] = 30, g.btl_emy_syuzoku[0] = race::spirit, g.emyActOrb = 2; }, 27},
        {"critical", [](auto& g) { g.other_flg |= action::critical; }, 125},
        {"a hard one, critical", [](auto& g) { g.btl_chr_def[foe] = -1, g.atk_critical_flg = true; }, 100},
    };
    for (const Case& c : cases) {
        // A fresh copy for each case, so that no change made by prepare reaches the next one.
        const std::unique_ptr<gameSystem> copy = std::make_unique<gameSystem>(game);
        c.prepare(*copy);
        // The dice move the result by up to a tenth: for 100 the spread is 10, a roll of 10 gives
        // 100 and a roll of 0 gives 90. The division drops the rest, so 97 has a spread of 9 and a
        // lowest result of 88.
        const auto spread = static_cast<int>(c.damage / 10);
        load_dice(*copy, {spread}); // the middle of the spread
        EXPECT_EQ(BtlBaceDamageGet(*copy, hero, foe, 0), c.damage) << c.what;
        load_dice(*copy, {0});
        EXPECT_EQ(BtlBaceDamageGet(*copy, hero, foe, 0), c.damage - spread) << c.what;
    }
}

TEST_F(BlowsTest, HardTargetsAreScratchedOrMissed)
{
    // A defence of -1 marks a hard target. A roll of 70 still scratches it for 1, while 69 is a
    // miss; together they pin the border.
    game.btl_chr_def[foe] = -1;
    load_dice(game, {70});
    EXPECT_EQ(BtlBaceDamageGet(game, hero, foe, 0), 1);
    // Set beforehand, so that finding it false shows that the miss cleared it.
    game.attack_hit_flg = true;
    load_dice(game, {69});
    EXPECT_EQ(BtlBaceDamageGet(game, hero, foe, 0), 0);
    EXPECT_FALSE(game.attack_hit_flg);
}

TEST_F(BlowsTest, BarriersMeetBlowsAndMagic)
{
    struct Case {
        const char* what;
        int command, flg, flg2, flg3;
        long left; // of 100
        int flg_after, flg3_after;
    };
    constexpr int mirrors = mark::magic_mirror | mark::blow_mirror;
    // A barrier loses its mark with the first hit it stops, while a wall keeps it. The magic
    // barrier lets an attack pass whole and keeps its mark; the magic wall lets a physical blow
    // through as -1 out of -100. With both mirrors set in flg, a single attack removes both marks.
    const Case cases[] = {
        {"none", command::attack, 0, 0, 0, -100, 0, 0},
        {"a barrier takes one blow", command::attack, 0, 0, mark3::blow_barrier, 0, 0, 0},
        {"not that against magic", command::attack, 0, 0, mark3::magic_barrier, -100, 0, mark3::magic_barrier},
        {"a barrier takes one spell", command::magic, 0, 0, mark3::magic_barrier, 0, 0, 0},
        {"a wall takes them all", command::magic, 0, 0, mark3::magic_wall, 0, 0, mark3::magic_wall},
        {"and softens blows", command::physical, 0, 0, mark3::magic_wall, -1, 0, mark3::magic_wall},
        {"a mirror is spent", command::attack, mirrors, 0, 0, 0, 0, 0},
        {"another stays", command::attack, 0, mark2::blow_mirror, 0, 0, 0, 0},
        {"no damage at all", command::magic, mark::no_damage, 0, 0, 0, mark::no_damage, 0},
    };
    for (const Case& c : cases) {
        // One record serves all the cases, so each sets the command and the three words of marks
        // anew.
        game.btl_com_dat = c.command;
        game.btl_chr_flg[foe] = c.flg;
        game.btl_chr_flg2[foe] = c.flg2;
        game.btl_chr_flg3[foe] = c.flg3;
        EXPECT_EQ(BtlDamageReqCtrl_O(game, foe, -100, 0, damage::hit, 0, hero), c.left) << c.what;
        EXPECT_EQ(game.btl_chr_flg[foe], c.flg_after) << c.what;
        EXPECT_EQ(game.btl_chr_flg3[foe], c.flg3_after) << c.what;
    }
}

TEST_F(BlowsTest, FrozenOnesShatter)
{
    game.btl_chr_stat[foe] = status::frozen;
    // A blow of 5 turns into 1000, the whole HP of the foe.
    EXPECT_EQ(BtlDamageReqCtrl_O(game, foe, -5, 0, damage::hit, 0, hero), -1000);
}

TEST_F(BlowsTest, CommitHurtsFellsAndSpares)
{
    // Writes a request straight into the tables, without the barriers and mirrors that
    // BtlDamageReqCtrl_O looks at. Amount and row share an index, so the counter may move on only
    // after the amount is stored.
    const auto queue = [&](int target, long amount, int kind) {
        game.req_dam_tbl_num[game.dam_req_idx_max] = amount;
        auto& row = game.req_dam_tbl[game.dam_req_idx_max++];
        row[request::target] = static_cast<short>(target);
        row[request::kind] = static_cast<short>(kind);
    };
    queue(foe, -300, damage::hit);
    queue(other_foe, -5000, damage::hit);
    // Aimed at one whom the request before it already kills. The HP must stay at 0 and the fall be
    // counted once, taking btl_emy_max from 2 to 1.
    queue(other_foe, -50, damage::hit);
    queue(hero, -5000, damage::never_kills);
    game.btl_com_dat = command::item; // nobody strikes back
    game.com_set_selUse = other_foe - game.btl_ply_max;
    game.btl_chr_flg[hero] = mark::has_command | mark::attacks;
    game.btl_chr_flg2[friendly] = mark2::strikes_together;
    BtlDamageCommit(game, 0);
    EXPECT_FALSE(game.btl_chr_flg[hero] & (mark::has_command | mark::attacks)) << "the action is over";
    EXPECT_FALSE(game.btl_chr_flg2[friendly] & mark2::strikes_together);
    EXPECT_EQ(game.com_set_selUse, -1) << "the cursor would wait on an empty cell";
    EXPECT_EQ(game.btl_chr_hp[foe], 700);
    EXPECT_EQ(game.btl_chr_hp[other_foe], 0);
    EXPECT_EQ(game.btl_chr_hp[hero], 1);
    EXPECT_EQ(game.btl_emy_max, 1);
    EXPECT_TRUE(game.btl_chr_flg[other_foe] & mark::fallen);
    EXPECT_EQ(game.dam_req_idx_max, 0);

    // Even with 0 as the last argument the fallen one returns with 1 HP, and the number of enemies
    // rises again.
    BtlRevivalSet(game, other_foe, 0);
    EXPECT_EQ(game.btl_chr_hp[other_foe], 1);
    EXPECT_EQ(game.btl_emy_max, 2);
}

TEST_F(BlowsTest, AGhostFrogPassesItsPainOnToThoseBesideIt)
{
    // The frog in cell 5 touches the friend in cell 4 but not the hero in cell 3, two cells off.
    // So the friend loses the same 100 and the hero nothing.
    constexpr int frog = 2, beside_the_friend = 5;
    game.btl_chr_hp[frog] = game.btl_chr_hp_write[frog] = game.btl_chr_hp_max[frog] = 1000;
    game.btl_chr_flg2[frog] = mark2::doll;
    game.btl_hitogata_idx[frog] = doll::ghost_frog;
    game.btl_chr_area[frog] = beside_the_friend;
    game.btl_act_que_tbl[0] = foe;
    BtlDamageReqCtrl(game, frog, -100, damage::hit, 0, 0, 0, foe);
    BtlDamageCommit(game, 0);
    EXPECT_EQ(game.btl_chr_hp[frog], 900);
    EXPECT_EQ(game.btl_chr_hp[friendly], 900);
    EXPECT_EQ(game.btl_chr_hp[hero], 1000);
}

TEST_F(BlowsTest, AHealingDollsBlowHelpsThoseBesideIt)
{
    constexpr int doll = 2, healing = 7;
    game.btl_chr_hp[doll] = game.btl_chr_hp_write[doll] = game.btl_chr_hp_max[doll] = 1000;
    game.btl_chr_atk[doll] = 100;
    game.btl_chr_flg2[doll] = mark2::doll;
    game.btl_hitogata_idx[doll] = healing;
    game.btl_chr_area[doll] = 5; // beside the friend
    game.btl_act_que_tbl[0] = doll;
    game.nor_atk_hit_flg[foe] = true;
    // Far below the maximum of 1000, so that healing shows in full: the friend gains 250, the hero
    // two cells away nothing.
    for (const int member : {hero, friendly}) game.btl_chr_hp[member] = game.btl_chr_hp_write[member] = 100;
    BtlNormalAttackCtrl(game, foe);
    BtlDamageCommit(game, 0);
    EXPECT_LT(game.btl_chr_hp[foe], 1000);
    EXPECT_EQ(game.btl_chr_hp[friendly], 350);
    EXPECT_EQ(game.btl_chr_hp[hero], 100);
}

TEST_F(BlowsTest, WhoStrikesBackReachesAsFarAsItsOwnWeapon)
{
    constexpr int ring_slot = 3, ring_that_hits_all = 305;
    game.scr_hensu[word.worn[ring_slot][hero]] = ring_that_hits_all;
    game.btl_chr_flg[hero] = game.btl_chr_flg[foe] = mark::strikes_back;
    // The hero acts and the foe answers; the hero's ring must not widen that answer. Further down
    // the roles are exchanged, and the ring takes in both enemies.
    BtlCounterAttackChk(game, foe);
    EXPECT_EQ(game.tag_set_idx_max, 1) << "the hero's friend did nothing to the foe";
    game.other_flg = 0;
    game.btl_act_que_tbl[0] = foe;
    BtlCounterAttackChk(game, hero);
    EXPECT_EQ(game.tag_set_idx_max, 2);
}

TEST_F(BlowsTest, LevelsStopAtTheirLimitAndTurnRound)
{
    const auto lower = [&](int amount) {
        return BtlStatusChangeCtrl(game, foe, amount, 0, stat_mode::str_down, 5, 5, 16, -30, 0);
    };
    const auto raise = [&](int amount) {
        return BtlStatusChangeCtrl(game, foe, amount, 0, stat_mode::str_up, 5, 5, 12, 30, 0);
    };
    // The return value tells whether the level moved: 28 + 5 stops at 30 and gives 1, a further 5
    // changes nothing and gives 0.
    game.btl_chr_add_str[foe] = 28;
    EXPECT_EQ(raise(5), 1);
    EXPECT_EQ(game.btl_chr_add_str[foe], 30);
    EXPECT_EQ(raise(5), 0);
    game.btl_chr_add_str[foe] = 10;
    // 10 - 15 passes zero and ends at -5, which also sets the mark of a lowered stat. Taking that
    // mark away puts the level back to 0.
    EXPECT_EQ(lower(-15), 1);
    EXPECT_EQ(game.btl_chr_add_str[foe], -5);
    EXPECT_EQ(game.btl_chr_stat[foe], status::str_down);
    BtlStatusFlgOff(game, foe, status::any_down);
    EXPECT_EQ(game.btl_chr_add_str[foe], 0);
}

TEST_F(BlowsTest, AilmentsWearOffAndLeaveImmunity)
{
    load_dice(game, {0});
    BtlBadStatusSet(game, foe, ailment::poison, 0, 100, 0, 0);
    EXPECT_EQ(game.btl_chr_stat[foe], status::poison);
    // Starts at 1 because the call that ends the poison is a turn as well: four calls return 0 and
    // the fifth does not.
    int turns = 1;
    while (!BtlStatusCounterCtrl(game, foe, slot::poison, status::poison, 0)) ++turns;
    EXPECT_EQ(turns, 5);
    EXPECT_EQ(game.btl_chr_stat[foe], 0);
    // Once poisoned, the foe ignores a chance of 100, while 200 gets through undiminished.
    EXPECT_EQ(BtlStatusIjyouRandomValueGet(game, foe, ailment::poison, 100), 0);
    EXPECT_EQ(BtlStatusIjyouRandomValueGet(game, foe, ailment::poison, 200), 200);
}

// Chances of 33, 66 and 99 per cent from the third turn on.
TEST_F(BlowsTest, SlotsWearOffEverMoreSurely)
{
    BtlStatusCounterSet(game, hero, slot::flinch, 3, 5);
    // A high roll is what ends the slot. With chances of 33, 66 and 99 per cent, the rolls 66, 33
    // and 0 are the highest that still fail; the two zeros before them fall in turns without a
    // chance. After these five turns the slot ends even on a 0.
    for (const int roll : {0, 0, 66, 33, 0}) {
        load_dice(game, {roll});
        EXPECT_EQ(BtlStatusCounterCtrl(game, hero, slot::flinch, mark3::flinches, 3), 0);
    }
    load_dice(game, {0});
    EXPECT_EQ(BtlStatusCounterCtrl(game, hero, slot::flinch, mark3::flinches, 3), 1);
}

TEST_F(BlowsTest, FrostbiteTwiceFreezesButNotInTheStory)
{
    for (const bool ordinary : {true, false}) {
        game.normalBtlMode = ordinary;
        // Sets the first frostbite directly and wipes the frozen state left by the round before.
        game.btl_chr_stat[foe] = status::frostbite;
        load_dice(game, {0, 0});
        BtlBadStatusSet(game, foe, ailment::frostbite, 0, 100, 0, 0);
        EXPECT_EQ(game.btl_chr_stat[foe] & status::frostbite, ordinary ? 0 : status::frostbite);
        EXPECT_EQ(game.btl_chr_stat[foe] & status::frozen, ordinary ? status::frozen : 0);
    }
}

} // namespace
