// What battles bring the party.
#include "battle/battle.h"
#include "battle/rules/rewards.h"
#include "party_fixture.h"

// Three unhurt heroes in an ordinary battle. Battlers below 9 belong to the party, so the first
// enemy is battler 9, and arrays kept for enemies alone begin with it at 0.
class SpoilsTest : public PartyTest {
protected:
    SpoilsTest()
    {
        join({0, 1, 2});
        game.btl_ply_max = 9;
        game.btl_ply_kara_num = 6;
        game.normalBtlMode = true;
        game.ply_speed = 1;
        // Parameter 8 is a hero's greatest hp and parameter 6 the present hp.
        for (int i = 0; i < 3; ++i) game.btl_chr_hp[i] = game.btl_chr_hp_max[i] = chr_para_get(game, i, 8);
        // A fixed seed makes the counted drops the same in each run.
        set_seed(game, 0, 5);
    }
    // The store is made of shorts; gold is read from it as a whole int through sint_get.
    int gold() const { return sint_get(game.scr_hensu, word.gold); }
    // Sets the three things that monster 0 may leave; -1 stands for nothing.
    void drop(int slot0, int slot1, int slot2)
    {
        game.monster_dat_tbl[0][15] = slot0;
        game.monster_dat_tbl[0][16] = slot1;
        game.monster_dat_tbl[0][17] = slot2;
    }
};

TEST_F(SpoilsTest, prizes_grow_by_skills_and_treasures_but_never_beyond_their_limits)
{
    constexpr int exp_treasure = 478;
    // Each treasure adds the prize and its bonus once more: (1,000 + 100) x 3 - 1,000 = 2,300. The
    // skill adds half, 4,500,000 on 9,000,000. Prize and bonus are held to 9,999,999 separately,
    // so together they can exceed it.
    struct {
        int exp, bonus;
        bool half_more;
        int treasures, expected_bonus;
    } cases[]{{1'000, 100, false, 0, 100},
              {1'000, 100, false, 2, 2'300},
              {9'000'000, 0, true, 0, 4'500'000},
              {9'000'000, 0, true, 1, 9'999'999},
              {20'000'000, 20'000'000, true, 3, 9'999'999}};
    for (const auto& c : cases) {
        game.btl_get_exp = c.exp;
        game.btl_get_exp_bonus = c.bonus;
        game.btl_exp_up_flg = c.half_more;
        item_set(game, exp_treasure, c.treasures, 0);
        BtlResultInit(game);
        EXPECT_EQ(game.btl_get_exp, std::min(c.exp, 9'999'999));
        EXPECT_EQ(game.btl_get_exp_bonus, c.expected_bonus);
    }
}

TEST_F(SpoilsTest, a_victory_is_paid_once)
{
    constexpr int potion = 1, ether = 2, sword = 76;
    // Two potions are found on top of 98, and the bag takes only one more, up to 99.
    item_set(game, potion, 98, 0);
    item_set(game, ether, 5, 0);
    const int gold_before = gold(), weapons_before = get_have_wep_num(game);
    game.btl_get_gold = 300;
    game.btl_get_gold_bonus = 30;
    game.btl_get_exp = 5'000;
    game.btl_get_skill_point = 2'000;
    game.get_item_cnt = 4;
    game.getItem = {potion, potion, ether, sword};
    game.btl_chr_hp[1] = 0; // the fallen learn, too
    BtlResultInit(game);
    EXPECT_EQ(gold(), gold_before + 330);
    EXPECT_EQ(item_get(game, potion, 0), 99);
    EXPECT_EQ(item_get(game, ether, 0), 6);
    EXPECT_EQ(get_have_wep_num(game), weapons_before + 1);
    // getWepSetIdx runs parallel to getItem: entry 3 was the sword, and its entry says where in
    // the bag the sword went.
    EXPECT_EQ(GetWeaponItemID(game, game.getWepSetIdx[3]), sword);

    // BtlResultInit has paid gold and things by now. Levels, role levels and skill points come
    // from credit_rewards, so the copy is taken between the two.
    const auto before = game.scr_hensu;
    credit_rewards(game);
    const auto after = game.scr_hensu;
    for (int c = 0; c < 3; ++c) {
        EXPECT_GT(after[word.level[c]], before[word.level[c]]);
        // Each hero ends with the full hp of the new level, including the one who had fallen.
        EXPECT_EQ(game.btl_chr_hp[c], chr_para_get(game, c, 8));
        EXPECT_GT(RoleLvGet(game, 10 * c), 1);
        EXPECT_GT(BtlGetSkillValue(game, c), 0);
    }
    // A second call must not change a single word of the store.
    credit_rewards(game);
    EXPECT_EQ(game.scr_hensu, after);
}

TEST_F(SpoilsTest, a_full_bag_loses_the_piece)
{
    // Fills the bag until add_weapon refuses with a negative number.
    while (add_weapon(76) >= 0) {
    }
    const int held = get_have_wep_num(game);
    game.get_item_cnt = 1;
    game.getItem[0] = 80;
    BtlResultInit(game);
    // The piece is still listed among the finds, but -1 says that it has no place in the bag, and
    // nothing was thrown out for it.
    EXPECT_EQ(game.getWepSetIdx[0], -1);
    EXPECT_EQ(get_have_wep_num(game), held);
}

TEST_F(SpoilsTest, every_so_many_battles_bring_seeds_and_stones)
{
    constexpr int since_seed = 1270, one_stone = 531;
    game.scr_hensu[since_seed] = 9;
    game.mayose_btl_flg = true; // counts as three battles
    EXPECT_EQ(BtlResultInit(game), 1);
    // 9 + 3 = 12 battles reach the ten that bring a seed, and the 2 left over count towards the
    // next one.
    EXPECT_EQ(game.scr_hensu[since_seed], 2);
    ASSERT_EQ(game.get_item_cnt, 2);
    EXPECT_EQ(item_get(game, game.getItem[0], 0), 1);
    EXPECT_EQ(game.getItem[1], one_stone);
    // The seed is in the bag already. The stone is only listed so far and not yet handed over.
    EXPECT_EQ(item_get(game, one_stone, 0), 0);

    game.btl_short_cut_num = 15; // beaten at once: only seeds
    const auto options = game.sys_save;
    // The flag for three battles is still set, so the count goes 2, 5, 8 and stays below ten.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(BtlResultInit(game), 0);
    EXPECT_EQ(game.sys_save, options);
    EXPECT_EQ(game.scr_hensu[since_seed], 8);
}

TEST_F(SpoilsTest, hp_are_kept_without_what_the_battle_lent)
{
    const int most = chr_para_get(game, 0, 8);
    // What the battle lent is the difference between the two maxima. With 60 lent, most + 50
    // becomes most - 10, and 5 would become -55 but is held at 1, so nobody dies of losing it.
    // Zero stays zero.
    struct {
        int hp, hp_max, expected;
    } cases[]{{most - 7, most, most - 7}, {most + 50, most + 60, most - 10}, {5, most + 60, 1}, {0, most, 0}};
    for (const auto& c : cases) {
        game.btl_chr_hp[0] = c.hp;
        game.btl_chr_hp_max[0] = c.hp_max;
        BtlChrHpHensuuKousin(game);
        EXPECT_EQ(chr_para_get(game, 0, 6), c.expected);
    }
}

TEST_F(SpoilsTest, an_enemy_leaves_its_things_as_often_as_it_should)
{
    drop(1, 2, 3);
    std::array<int, 4> times{};
    for (int i = 0; i < 20'000; ++i) {
        // Emptied before each fall, so that entry 0 can only be what this fall left. Place 0 of
        // times counts the falls that left nothing.
        game.get_item_cnt = 0;
        BtlEmyDropItemSet(game, 9);
        ASSERT_LE(game.get_item_cnt, 1);
        ++times[game.get_item_cnt ? game.getItem[0] : 0];
    }
    EXPECT_NEAR(times[1], 1'900, 150); // 20 % x 50 % x 95 %
    EXPECT_NEAR(times[2], 600, 100);   // 20 % x 50 % x 30 %
    EXPECT_NEAR(times[3], 100, 40);    // 20 % x 50 % x  5 %

    drop(-1, -1, -1);
    game.get_item_cnt = 0;
    for (int i = 0; i < 1'000; ++i) BtlEmyDropItemSet(game, 9);
    EXPECT_EQ(game.get_item_cnt, 0);

    drop(1, 2, 3);
    // Now each fall leaves something, and a thousand of them would overrun the list if adding did
    // not stop at 54.
    game.btl_drop_kakutei_flg = true;
    for (int i = 0; i < 1'000; ++i) BtlEmyDropItemSet(game, 9);
    EXPECT_EQ(game.get_item_cnt, 54); // there is room for seeds and stones
}

TEST_F(SpoilsTest, enemies_of_the_story_always_leave_something)
{
    drop(1, 2, -1);
    game.normalBtlMode = false;
    BtlEmyDropItemSet(game, 9);
    EXPECT_EQ(game.get_item_cnt, 1);
    game.scr_flg[flag.difficulty] = 2;
    // On difficulty 2 the same foe leaves two things, 1 + 2 = 3, and the last of them is the one
    // from the first slot.
    BtlEmyDropItemSet(game, 9);
    EXPECT_EQ(game.get_item_cnt, 3);
    EXPECT_EQ(game.getItem[2], 1);
}

TEST_F(SpoilsTest, stronger_enemies_are_worth_more)
{
    game.btl_chr_lv_ave = 25;
    // Each level above or below the average of 25 is worth 10: level 30 gives 50 and level 20
    // gives -50. The points do not sink below 3 for the weaker foe. In the last row the bonuses on
    // the rate are added up to 850, while those on the points multiply to 432.
    struct {
        int level, difficulty, marks, exp_rate, points;
    } cases[]{{25, 0, 0, 0, 3},
              {30, 0, 0, 50, 4},
              {20, 0, 0, -50, 3},
              {30, 3, mark2::fast | mark2::big, 50 + 350 + 50 + 200 + 200, 4 * 8 * 9 * 3 / 2}};
    for (const auto& c : cases) {
        game.btl_chr_lv[9] = static_cast<short>(c.level);
        game.scr_flg[flag.difficulty] = static_cast<sbyte>(c.difficulty);
        game.btl_chr_flg2[9] = c.marks;
        EXPECT_EQ(BtlEmyExpRateGet(game, 9), c.exp_rate);
        EXPECT_EQ(BtlEmySpGet(game, 9), c.points);
    }
}

TEST_F(SpoilsTest, what_a_client_wants_hunted_is_counted)
{
    constexpr int quest_runs = 533, felled = 102, wanted = 46;
    game.scr_flg[quest_runs] = 1;
    game.map_emy_data_x_ed = game.map_emy_data_y_ed = 100;
    // Monster 45 is not the one wanted and adds nothing. The five of kind 46 would make 5, but the
    // count stops at 4.
    for (const int monster : {45, wanted, wanted, wanted, wanted, wanted}) {
        game.btl_emy_no[0] = static_cast<short>(monster);
        BtlEmyKnockOutTypeCounterAdd(game, 9);
    }
    EXPECT_EQ(game.scr_flg[felled], 4); // as many as wanted
}
