/*
 * Plays through visits to a shop and checks what may be chosen, what is paid and what changes
 * hands. A test prepares the purse and the bag, opens a list with open_shop_list, sets counts on
 * its entries and settles them with shop_buy. All steps work on the one game of the fixture, so an
 * entry number is good only for the list opened last, and gold and goods carry over to the next
 * step.
 */
#include "data/shops.h"
#include "party/shop.h"
#include "party_fixture.h"

class ShopTest : public PartyTest {
protected:
    // Returns have_item_list_max when the item is not listed, which a test can use to check that
    // an entry is gone.
    int entry_of(int item, int from = 0) const
    {
        const auto& list = game.shop_item_list;
        return static_cast<int>(std::find(list.begin() + from, list.begin() + game.have_item_list_max, item) -
                                list.begin());
    }
    void open_equipment_shop(int shop)
    {
        shop_random_wep_reset(game);
        shop_random_amr_reset(game);
        game.scr_hensu[word.shop_buy_kind] = 1;
        open_shop_list(game, shop_opening::sale, shop);
    }
    int gold() const { return sint_get(game.scr_hensu, word.gold); }
};

TEST_F(ShopTest, goods_are_paid_as_they_are_chosen)
{
    open_shop_list(game, shop_opening::sale, 0);
    ASSERT_GT(game.have_item_list_max, 0);
    const int item = game.shop_item_list[0], price = game.shop_price_list[0];
    sint_set(game.scr_hensu, word.gold, 5 * price);
    shop_item_num_up(game, 0);
    EXPECT_EQ(get_buy_max(game, 0), 5); // its own count does not stand in its way
    for (int i = 0; i < 4; ++i) shop_item_num_up(game, 0);
    EXPECT_EQ(game.shop_all_price, 5 * price);
    EXPECT_EQ(GetShopItemColor(game, 0), 100);
    // The five pieces of entry 0 take up the whole purse, so entry 1 is out of reach.
    EXPECT_EQ(GetShopItemColor(game, 1), 50);
    // A step beyond the largest count wraps to 0, and a step down from 0 wraps to that largest
    // count.
    shop_item_num_up(game, 0);
    EXPECT_EQ(game.shop_buy_num_list[0], 0);
    shop_item_num_down(game, 0);
    EXPECT_EQ(game.shop_buy_num_list[0], 5);

    item_set(game, item, 97, 0); // only two fit by now, and only they are paid
    shop_buy(game);
    EXPECT_EQ(item_get(game, item, 0), 99);
    // Five were chosen and 99 - 97 = 2 bought, so 5 - 2 = 3 prices are left.
    EXPECT_EQ(gold(), 3 * price);
    EXPECT_EQ(get_buy_max(game, 0), 0);

    game.shop_price_list[1] = 0;
    EXPECT_EQ(get_buy_max(game, 1), 0);
}

TEST_F(ShopTest, a_piece_in_stock_is_sold_once_with_all_its_powers)
{
    open_equipment_shop(3);
    sint_set(game.scr_hensu, word.gold, 99'999'999);
    const int entry = game.have_item_list_max - 9 + 1; // the second of three weapons, before six pieces of armour
    // Read before the purchase, to be compared with the piece that the party then owns.
    const int plus = get_have_wep_atk(game, GetShopWeaponID(game, entry), 2);
    EXPECT_EQ(get_buy_max(game, entry), 1);
    shop_item_num_up(game, entry);
    shop_item_num_up(game, game.have_item_list_max - 1);
    const int price = game.shop_all_price;
    shop_buy(game);
    EXPECT_EQ(gold(), 99'999'999 - price);
    EXPECT_EQ(get_have_wep_atk(game, 0, 2), plus);
    EXPECT_EQ(GetArmorItemID(game, 0), GetShopItemID(game, game.have_item_list_max - 1));
    EXPECT_TRUE(IsSoldOut(game, entry));
    EXPECT_FALSE(IsSoldOut(game, entry + 1));
    EXPECT_TRUE(IsSoldOut(game, game.have_item_list_max - 1));
    EXPECT_EQ(GetShopItemColor(game, entry), 50);

    open_shop_list(game, shop_opening::sale, 11); // a shop without a stock
    // The list before this one had a stock, and none of its entries may linger here.
    for (int i = 0; i < game.have_item_list_max; ++i) EXPECT_EQ(game.have_item_list[i], 0);
}

TEST_F(ShopTest, a_nearly_full_bag_limits_all_pieces_together)
{
    constexpr int head = 207, body = 160;
    while (free_room(game, armour) > 3) ASSERT_GE(add_have_amr_item(game, 120, 0), 0);
    game.scr_hensu[word.new_chapter] = 1;
    guild_coin_add(game, 9999);
    open_shop_list(game, shop_opening::guild_coins, 0);
    EXPECT_EQ(game.have_item_list_max, 22);
    const int first = entry_of(head), second = entry_of(body);
    shop_set_count(game, first, 2);
    // Three places are free. Entry first ignores its own two pieces and may go up to 3, while
    // second gets only the 3 - 2 = 1 place they leave.
    EXPECT_EQ(get_buy_max(game, first), 3);
    EXPECT_EQ(get_buy_max(game, second), 1);
    shop_set_count(game, second, 3); // more than fit
    shop_buy(game);
    EXPECT_EQ(free_room(game, armour), 0);
    // Two pieces at 100 and a single one at 150 are paid, 350 in all, although three of the second
    // were asked for.
    EXPECT_EQ(guild_coin_get(game), 9999 - 2 * 100 - 150);
    EXPECT_EQ(sint_get(game.scr_hensu, word.coins_spent), 350);
}

TEST_F(ShopTest, the_party_sells_what_is_not_dear_to_it)
{
    for (const int plus : {3, 0, 9}) add_weapon(82, plus);
    set_wep_param(game, GetWeaponParamIdx(game, 2), piece_field::favourite, 1);
    game.scr_hensu[word.shop_sell_kind] = 1;
    open_shop_list(game, shop_opening::purchase, 0);
    ASSERT_EQ(game.have_item_list_max, 2);
    // The favourite, weapon 2, is not listed, and the order of the list is not the order of
    // ownership: entry 1 is weapon 0.
    EXPECT_EQ(GetShopWeaponID(game, 1), 0);
    EXPECT_EQ(game.shop_price_list[1], 750);
    const int before = gold();
    sell_weapon_select(game, 1);
    shop_buy(game);
    EXPECT_EQ(gold(), before + 750);
    EXPECT_EQ(game.have_item_list_max, 1);
    // Weapons behind the sold one move up, so the favourite with its 9 is now number 1 instead of
    // 2.
    EXPECT_EQ(get_have_wep_atk(game, 1, 2), 9);

    add_weapon(118, 30'000); // worth more than a purse can hold
    open_shop_list(game, shop_opening::purchase, 0);
    for (int i = 0; i < game.have_item_list_max; ++i) EXPECT_GT(game.shop_price_list[i], 0);

    const int item = 3;
    AddItem(game, item, 4);
    game.scr_hensu[word.shop_sell_kind] = 2;
    open_shop_list(game, shop_opening::purchase, 0);
    // One step down from 0 wraps to all four pieces held.
    shop_item_num_down(game, entry_of(item));
    shop_buy(game);
    // The price is halved before it is multiplied: at a price of 25 four pieces would bring 4 * 12
    // = 48, not 50.
    EXPECT_EQ(gold(), before + 750 + 4 * (item_price_tbl[item] / 2));
    EXPECT_EQ(entry_of(item), game.have_item_list_max);
}

TEST_F(ShopTest, premium_goods_have_limits_of_their_own)
{
    kakin_dat_set(game, 65, false);
    item_set(game, 482, 1, 0);
    open_shop_list(game, shop_opening::premium_stones, 0);
    EXPECT_EQ(game.have_item_list_max, 14);
    const int entry = entry_of(482);
    // The stones are not what sets this limit: three pieces cost 65 - 35 = 30, so 65 would pay for
    // six.
    EXPECT_EQ(get_buy_max(game, entry), 3);
    shop_item_num_down(game, entry);
    shop_buy(game);
    EXPECT_EQ(item_get(game, 482, 0), 4);
    kakin_dat_read(game);
    EXPECT_EQ(kakin_dat_get(game), 35); // written at once
}
