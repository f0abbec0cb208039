// What the party's side does besides striking: orbs and planned commands, things used and stolen, minds of their own.
#include "battle/rules/act_over.h"
#include "battle/rules/items.h"
#include "battle/rules/stealing.h"
#include "battle_fixture.h"
#include "data/skills.h"
#include "party/party.h"

#include <gtest/gtest.h>

namespace {

constexpr int orb_cube = 65;

struct PartyInBattle : BattleGame, testing::Test {
    PartyInBattle() : BattleGame("012/.../...", "abc/.../...") { game.btl_chr_turn = {}; }

    void use_item(int item, int area)
    {
        game.have_item_list[0] = static_cast<short>(item);
        game.have_item_list_max = 1;
        BtlItemUseDataSet(game, 0, 1, area);
    }
};

}

TEST_F(PartyInBattle, orbs_stay_between_none_and_three)
{
    struct {
        int actor, mode, add, party, enemies, party_after, enemies_after;
    } cases[]{
        {0, orbs::party, 2, 2, 0, 3, 0},        {0, orbs::party, -2, 1, 0, 0, 0},
        {9, orbs::enemies, 5, 0, 1, 0, 3},      {0, orbs::enemies, -2, 0, 1, 0, 0},
        {9, orbs::party_gives, 2, 1, 1, 0, 2},  {9, orbs::party_gives, 2, 3, 2, 1, 3},
        {0, orbs::enemies_give, 2, 2, 1, 3, 0}, {0, orbs::actor_breaks, 2, 1, 3, 1, 1},
        {9, orbs::actor_breaks, 2, 1, 3, 0, 3},
    };
    for (const auto& c : cases) {
        game.btl_act_que_tbl[0] = static_cast<short>(c.actor);
        game.chrActOrb = static_cast<sbyte>(c.party);
        game.emyActOrb = static_cast<sbyte>(c.enemies);
        BtlActOrbAdd(game, c.add, c.mode, 0);
        EXPECT_EQ(game.chrActOrb, c.party_after) << c.mode << ' ' << c.add;
        EXPECT_EQ(game.emyActOrb, c.enemies_after) << c.mode << ' ' << c.add;
    }
}

TEST_F(PartyInBattle, an_act_over_ends_without_orbs_of_its_own_side)
{
    for (const int actor : {0, 9}) {
        game.btl_act_que_tbl[0] = game.act_chr_idx = static_cast<short>(actor);
        game.isActOver = true;
        game.chrActOrb = 1;
        BtlActOrbAdd(game, -1, orbs::party, 0);
        EXPECT_EQ(game.isActOver, actor == 9);
    }
}

TEST_F(PartyInBattle, things_work_once_they_have_been_shown)
{
    item_set(game, orb_cube, 1, 0);
    use_item(orb_cube, 0); // for all three, but charged once
    BtlActionItem(game);
    EXPECT_EQ(game.chrActOrb, 2);
}

TEST_F(PartyInBattle, each_thing_of_an_enemy_is_stolen_once)
{
    constexpr int thieving_attack = 193;
    for (int i = 0; i < 3; ++i) game.monster_dat_tbl[0][15 + i] = i;
    item_set(game, 1, 99, 0);
    game.selectSkillIdx = thieving_attack;
    for (int i = 0; i < 600; ++i) {
        if (i % 50 == 0) game.steal_msg_idx = 0;
        BtlSkillStealSet(game, 9, 0);
        ASSERT_LE(game.steal_msg_idx, 36);
    }
    EXPECT_EQ(item_get(game, 0, 0), 1);
    EXPECT_EQ(item_get(game, 1, 0), 99);
    EXPECT_EQ(item_get(game, 2, 0), 1);

    const int messages = game.steal_msg_idx;
    BtlSkillStealSet(game, 0, 0);
    EXPECT_EQ(game.steal_msg_idx, messages); // allies have nothing to say
}
