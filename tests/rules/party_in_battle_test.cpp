// What the party's side does besides striking: orbs and planned commands, things used and stolen, minds of their own.
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/grid.h"
#include "battle/rules/items.h"
#include "battle/rules/minds.h"
#include "battle/rules/stealing.h"
#include "battle_fixture.h"
#include "data/skills.h"
#include "party/party.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

constexpr int potion = 0, revival_stone = 22, orb_cube = 65;

// Three allies stand on areas 0 to 2, so a battler's number is also its area; some checks below
// rely on this. Enemies start at 9.
struct PartyInBattle : BattleGame, testing::Test {
    PartyInBattle() : BattleGame("012/.../...", "abc/.../...") { game.btl_chr_turn = {}; }

    void plan(int type, int what, int area) { BtlChrCommandKeep(game, 0, type, what, area); }
    // Makes the item the only entry of the list, so that entry 0 is always the one just asked for.
    void use_item(int item, int area)
    {
        game.have_item_list[0] = static_cast<short>(item);
        game.have_item_list_max = 1;
        BtlItemUseDataSet(game, 0, 1, area);
    }
};

}

// Both sides stay within 0 and 3, also when orbs change hands. A giver passes on no more than it
// has: asked for 2 with 1 left, it gives 1. What the receiver cannot hold is lost: 3 and 2 become
// 1 and 3.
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
        // The battler in front of the queue is the one who acts; when orbs are broken, this
        // decides which side loses them.
        game.btl_act_que_tbl[0] = static_cast<short>(c.actor);
        game.chrActOrb = static_cast<sbyte>(c.party);
        game.emyActOrb = static_cast<sbyte>(c.enemies);
        BtlActOrbAdd(game, c.add, c.mode, 0);
        EXPECT_EQ(game.chrActOrb, c.party_after) << c.mode << ' ' << c.add;
        EXPECT_EQ(game.emyActOrb, c.enemies_after) << c.mode << ' ' << c.add;
    }
}

// The party gets its first orb with the sixth turn and the enemies with the seventh. The loop
// stops one turn short, so an orb that comes too early is noticed as well.
TEST_F(PartyInBattle, turns_charge_the_orbs_of_both_sides)
{
    for (const auto& [actor, turns] : {std::pair{0, 6}, {int{first_enemy}, 7}}) {
        game.btl_act_que_tbl[0] = static_cast<short>(actor);
        // A reference, because the counter is read again after each turn; a copy would stay at 0.
        const sbyte& orbs = actor == 0 ? game.chrActOrb : game.emyActOrb;
        for (int turn = 1; turn < turns; ++turn) BtlInitEveryTurn(game);
        EXPECT_EQ(orbs, 0) << actor;
        BtlInitEveryTurn(game);
        EXPECT_EQ(orbs, 1) << actor;
    }
}

// In both rounds the party loses its last orb. This ends the act of a hero, while an enemy's goes
// on, since the orbs were not its own.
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

// The first BtlSetActOver opens the planning and the second, with commands planned, starts them.
// One potion is in stock for three plans: the first is carried out, and the other two end their
// action at once. They still count as played, so the index reaches 3.
TEST_F(PartyInBattle, planned_commands_run_in_order_and_never_use_what_is_not_there)
{
    item_set(game, potion, 1, 0);
    game.chrActOrb = 2;
    BtlSetActOver(game);
    for (int i = 0; i < 3; ++i) use_item(potion, i);
    EXPECT_EQ(game.actOverSetIdx, 3);
    EXPECT_EQ(item_get(game, potion, 0), 1); // planning costs nothing

    BtlSetActOver(game);
    EXPECT_TRUE(game.isActOverPlay);
    for (int i = 0; i < 3; ++i) {
        BtlActionActOverInit(game);
        EXPECT_EQ(game.area_check, i);
        EXPECT_EQ(game.btl_pha, i == 0 ? btl::acts : btl::ends_action);
    }
    EXPECT_EQ(item_get(game, potion, 0), 0);
    EXPECT_EQ(game.actOverPlayIdx, 3);
}

// With a single command planned, the second call does not start anything but takes the plan back,
// and the two orbs are still there.
TEST_F(PartyInBattle, one_planned_command_can_be_withdrawn)
{
    game.chrActOrb = 2;
    BtlSetActOver(game);
    plan(planned::attack, 0, 9);
    BtlSetActOver(game);
    EXPECT_FALSE(game.isActOver);
    EXPECT_EQ(game.actOverSetIdx, 0);
    EXPECT_EQ(game.chrActOrb, 2);
}

TEST_F(PartyInBattle, things_work_once_they_have_been_shown)
{
    item_set(game, revival_stone, 2, 0);
    item_set(game, orb_cube, 1, 0);
    fell(1);
    ++game.btl_ply_death;
    ++game.btl_chr_death;
    // The revival is aimed at an area, so the place where the ally fell has to be known.
    game.btl_chr_death_area[1] = 1;
    use_item(revival_stone, 1);
    // The stock goes down as soon as the use is set up; the effect comes with BtlActionItem.
    EXPECT_EQ(item_get(game, revival_stone, 0), 1);
    BtlActionItem(game);
    EXPECT_EQ(game.btl_chr_hp[1], 300);

    // The count starts anew, so that the second item is worked through from its beginning.
    game.btlCountTime = 0;
    use_item(orb_cube, 0); // for all three, but charged once
    BtlActionItem(game);
    // Charged once for each ally, the orbs would have reached their limit of 3; exactly 2 shows a
    // single charge.
    EXPECT_EQ(game.chrActOrb, 2);
}

// The enemy carries items 0, 1 and 2. With 600 attempts there is ample opportunity to take one of
// them twice, yet 0 and 2 end at 1, and item 1 stays at the 99 already in stock.
TEST_F(PartyInBattle, each_thing_of_an_enemy_is_stolen_once)
{
    constexpr int thieving_attack = 193;
    for (int i = 0; i < 3; ++i) game.monster_dat_tbl[0][15 + i] = i;
    item_set(game, 1, 99, 0);
    game.selectSkillIdx = thieving_attack;
    for (int i = 0; i < 600; ++i) {
        // Starts the messages afresh every 50 attempts; in between, their number must keep within
        // 36.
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

// In three of four turns one ally is down to 250, in the fourth nobody is. No ally stands on area
// 3, so a potion used in such a turn fails the check of the target.
TEST_F(PartyInBattle, whoever_acts_alone_heals_those_who_need_it)
{
    constexpr int tactics = 1174;
    for (int c = 0; c < 3; ++c) game.scr_hensu[tactics + c] = tactic::safety_first;
    btl_brain_set(game);
    int healed = 0;
    for (int turn = 0; turn < 200; ++turn) {
        const int hurt = turn % 4; // 3: nobody
        for (int i = 0; i < 3; ++i) game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = i == hurt ? 250 : 900;
        // Filled up to 5 again each turn, so anything below that means a potion was used in this
        // very turn.
        item_set(game, potion, 5, 0);
        game.btl_act_que_tbl[0] = 0;
        game.btl_pha = btl::chooses;
        auto_brain_set(game, 0);
        EXPECT_NE(game.btl_pha, btl::chooses);
        const bool used = item_get(game, potion, 0) < 5;
        EXPECT_TRUE(!used || game.btl_chr_area[game.Attack_Target] == hurt) << turn;
        healed += used;
    }
    // Healing is not demanded every time, but it has to happen often enough for the checks above
    // to mean something.
    EXPECT_GT(healed, 40);
}

TEST_F(PartyInBattle, whoever_heals_alone_takes_the_skill_for_all_once_two_need_it)
{
    constexpr int for_one = 96, for_all = 87, skills_of_a_role = 6, tactics = 1174;
    for (int slot = 0; const int skill : {for_one, for_all}) {
        // A skill belongs to the role given by its number divided by 6: 96 leads to role 16 and 87
        // to role 14. Both roles have to be set for the hero to use the skills.
        game.scr_hensu[word.role_slot[4 * slot++]] = static_cast<short>(skill / skills_of_a_role);
        SetCharaSkill(game, 0, skill, true);
    }
    game.scr_hensu[tactics] = tactic::safety_first;
    btl_brain_set(game);
    // The cases enclose the limit for a second ally in need: next to one at 350, health of 600
    // still asks for the skill for all, and 610 does not.
    struct {
        int hp[3], skill;
    } cases[]{
        {{900, 350, 900}, for_one}, {{900, 350, 350}, for_all}, {{350, 600, 900}, for_all},
        {{350, 610, 900}, for_one}, {{900, 250, 900}, for_one}, {{900, 250, 600}, for_all},
    };
    for (const auto& c : cases) {
        int healed = 0;
        for (int turn = 0; turn < 100; ++turn) {
            for (int i = 0; i < 3; ++i) game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = c.hp[i];
            game.btl_act_que_tbl[0] = 0;
            game.btl_pha = btl::chooses;
            auto_brain_set(game, 0);
            // Turns with another command are passed over; only the choice between the two skills
            // is compared, and the count below makes sure that it was made often.
            if (game.btl_com_dat != command::magic) continue;
            EXPECT_EQ(game.selectSkillIdx, c.skill) << c.hp[0] << ' ' << c.hp[1] << ' ' << c.hp[2];
            ++healed;
        }
        EXPECT_GT(healed, 40);
    }
}

// Looks at the three cells of the lane before his. Each must be more than 1.1 away from him
// sideways, and each rank must lie at least 0.7 further down the x axis than the one before.
TEST_F(PartyInBattle, nobody_is_hidden_behind_bongo_and_all_keep_their_order)
{
    constexpr float half_of_him = 1.1f, room_for_one = 0.7f;
    // Cells 0, 3 and 6 are left out, because no lane comes before theirs.
    for (const int his : {1, 2, 4, 5, 7, 8}) {
        game.scr_hensu[word.grid_row[bongo]] = static_cast<short>(rank_of(his));
        game.scr_hensu[word.grid_column[bongo]] = static_cast<short>(lane_of(his));
        // Starting at 1 also binds the first cell: its x has to be below 0.3.
        float before = 1;
        for (int cell = lane_of(his) - 1; cell < grid_cells; cell += grid_side) {
            const float x = party_place(game, cell).place.x;
            EXPECT_GT(std::abs(x - party_place(game, his).place.x), half_of_him) << his << ' ' << cell;
            EXPECT_LT(x, before - room_for_one) << his << ' ' << cell;
            before = x;
        }
    }
}
