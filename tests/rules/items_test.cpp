/*
 * Checks what the party owns: things in the bag, found pieces, the log of held things, gold, coins
 * and premium stones. The functions under test talk through the game's state: a test sets an
 * amount or the powers of a piece beforehand, calls, and reads counts, flags and script words
 * afterwards. Some of these inputs are used up by the call, so they must be set again before the
 * next one.
 */
#include "party_fixture.h"
#include "save/save.h"

#include "data/items.h"

TEST_F(PartyTest, item_chk_gives_takes_and_asks)
{
    // A flg of 1 gives, 0 takes, 2 asks whether enough is held and 3 whether there is room; asking
    // changes no count. 97 and 5 stop at 99, and taking 5 from 4 fails but leaves 0. A stock above
    // 99 is not cut: 104 and one more stays 104, one less is 103.
    struct Case {
        int held, item, flg, amount;
        bool answer;
        int left, state;
    };
    for (const Case& c :
         {Case{97, 3, 1, 5, true, 99, 2}, Case{95, 3, 3, 5, true, 95, 2}, Case{95, 3, 3, 4, true, 95, 1},
          Case{4, 3, 2, 5, false, 4, 1}, Case{4, 3, 0, 5, false, 0, 0}, Case{0, 212, 1, 2, true, 2, 1},
          Case{104, 212, 1, 1, true, 104, 2}, Case{104, 212, 0, 1, true, 103, 2}}) {
        item_set(game, c.item, c.held, 0);
        game.item_chk_cnt = c.amount;
        EXPECT_EQ(item_chk(game, c.item, c.flg), c.answer);
        EXPECT_EQ(item_get(game, c.item, 0), c.left);
        EXPECT_EQ(game.scr_flg[flag.item_state], c.state);
        // The amount falls back to 1 after each call.
        EXPECT_EQ(game.item_chk_cnt, 1);
    }
    // Two numbers in one word: 4 in the high byte, 2 in the low one, together 1026.
    EXPECT_EQ(game.scr_hensu[word.item_handled], 4 << 8 | 2);
    EXPECT_TRUE(game.code_put_work_str[0] == GetItemName(212));
}

TEST_F(PartyTest, a_found_piece_keeps_its_powers_and_grows_with_the_difficulty)
{
    game.scr_hensu[word.difficulty_won] = 3;
    // At this difficulty the numbers grow by 35 percent: 20 becomes 27 and 100 becomes 135. 2900
    // would become 3915 and stops at 3000. The kinds, such as 38, stay.
    game.tbox_wep_param = {1, 20, 1, 100, 5, 2900, 38, 0};
    EXPECT_TRUE(item_chk(game, 80, 1));
    // tbox_wep_idx counts from one, the pieces from zero.
    const int record = GetWeaponParamIdx(game, game.tbox_wep_idx - 1);
    EXPECT_EQ(get_wep_param(game, record, piece_field::plus), 27);
    EXPECT_EQ(get_wep_param(game, record, piece_field::slot_level), 135);
    EXPECT_EQ(get_wep_param(game, record, piece_field::slot_level + 1), 3000);
    EXPECT_EQ(get_wep_param(game, record, piece_field::slot_kind + 2), 38);
    EXPECT_TRUE(game.code_put_work_str[0] == u"%C3" + std::u16string(GetItemName(80)) + u"＋２７%C0");
    EXPECT_TRUE(item_chk(game, 80, 1)); // the next one is plain
    EXPECT_EQ(get_have_wep_atk(game, game.tbox_wep_idx - 1, 2), 0);
}

TEST_F(PartyTest, a_full_bag_takes_as_many_pieces_as_fit)
{
    while (get_have_wep_num(game) < get_now_wep_have_max(game) - 1) ASSERT_GE(add_weapon(75), 0);
    // One place is free and three pieces are asked for: one goes in, and the call still succeeds.
    game.item_chk_cnt = 3;
    EXPECT_TRUE(item_chk(game, 76, 1));
    EXPECT_EQ(GetWeaponItemID(game, game.tbox_wep_idx - 1), 76);
    EXPECT_EQ(get_have_wep_num(game), get_now_wep_have_max(game));
    EXPECT_EQ(add_weapon(75), -1);
}

TEST_F(PartyTest, the_log_lists_what_is_held_once_and_never_overflows)
{
    // From the second round on everything is logged already, so a second entry for the same thing
    // would push the count past 171.
    for (int round = 0; round < 3; ++round)
        for (int item = 0; item < 534; ++item) {
            if (store_of(item)) continue;
            item_set(game, item, 0, 0); // used up without the log hearing of it
            AddItem(game, item, 1);
        }
    EXPECT_EQ(game.scr_hensu[word.items_logged], 75 + 96);
    // The only one of item 3 goes, and its entry with it, while the last entry stays.
    AddItem(game, 3, -1);
    EXPECT_FALSE(have_item_list_chk(game, 3));
    EXPECT_TRUE(have_item_list_chk(game, 533));
    EXPECT_EQ(worn_piece(game, 0, 0).item, GetWeaponItemID(game, 180)); // the next words are untouched
}

TEST_F(PartyTest, worn_things_count_as_held)
{
    join({0, 1});
    AddItem(game, 215, 3);
    for (const int slot : {3, 4}) EXPECT_TRUE(item_soubi_sub(game, slot, 215, 1, -1, 0, 0));
    // With 1 as the last argument only the bag counts, with 0 the two worn ones are added.
    EXPECT_EQ(get_have_item_num(game, 215, 1), 1);
    EXPECT_EQ(get_have_item_num(game, 215, 0), 3);
    EXPECT_EQ(all_chr_soubi_chk(game, 215), 2);
    EXPECT_TRUE(item_soubi_sub(game, 3, 215, 0, -1, 0, 0));
    EXPECT_FALSE(item_soubi_sub(game, 4, 215, 0, -1, 0, 0)); // none is left
}

TEST_F(PartyTest, tabs_list_their_things_and_keep_the_cursor_inside)
{
    AddItem(game, 130, 1);
    AddItem(game, 180, 1);
    AddItem(game, 125, 1);
    game.selGrp = 2;
    item_reset(game, 4, 2, 0);
    ASSERT_EQ(game.have_item_list_max, 3);
    // Sorted by number, not by the order in which they were got.
    EXPECT_EQ(game.have_item_list[0], 125);
    EXPECT_EQ(game.shop_item_list[0], 2);
    EXPECT_EQ(game.have_item_list[2], 180);

    for (int item = 0; item < 10; ++item) AddItem(game, item, 1);
    game.selGrp = 0;
    game.itemIdx = 9;
    game.itemIdxSta = 2;
    AddItem(game, 9, -1);
    item_reset(game, 4, 2, 0);
    // Nine things are left, so 8 is the last place.
    EXPECT_EQ(game.itemIdx, 8);
    AddItem(game, 8, -1);
    item_reset(game, 4, 2, 0);
    // Eight things fit on one page of 4 by 2, so the list goes back to its start. The cursor keeps
    // its place on the screen: 8 - 2 = 6.
    EXPECT_EQ(game.itemIdxSta, 0);
    EXPECT_EQ(game.itemIdx, 6);
}

TEST_F(PartyTest, the_drop_boost_lasts_an_hour_of_play)
{
    game.now_time = 5'000'000;
    drop_item_use_time_save(game);
    // Time runs in milliseconds: one second short of 3'600'000 still counts, the full hour does
    // not.
    game.now_time += 3'599'000;
    EXPECT_TRUE(drop_item_use_time_chk(game));
    game.now_time += 1'000;
    EXPECT_FALSE(drop_item_use_time_chk(game));
    EXPECT_FALSE(drop_item_use_time_chk(game, 5001)); // it has ended for good
}

TEST_F(PartyTest, gold_and_coins_keep_their_limits)
{
    sint_set(game.scr_hensu, word.gold, 300);
    hen_gold_add(game, -500);
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold), 0);
    // Only the 300 that were there count as spent, not the 500 asked for.
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold_spent), 300);
    for (int i = 0; i < 2; ++i) hen_gold_add(game, 50'000'000);
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold), 99'999'999);
    guild_coin_add(game, 10'000);
    EXPECT_EQ(guild_coin_get(game), 9'999);
}

TEST_F(PartyTest, premium_stones_belong_to_all_games)
{
    kakin_dat_set(game, 99'995, false);
    kakin_dat_add(game, 10, true);
    // The stones in memory are gone after this; reading brings back the capped sum, so the add has
    // stored it outside the game's own data.
    kakin_dat_init(game);
    game_data_init(game);
    EXPECT_EQ(kakin_dat_get(game), 0);
    kakin_dat_read(game);
    EXPECT_EQ(kakin_dat_get(game), 99'999);
}
