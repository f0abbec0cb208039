/*
 * Follows pieces of equipment from finds, shops and scripts into the bag, onto characters and
 * back, and checks the numbers computed from them. A piece in the bag is reached by its place,
 * which moves when an earlier piece leaves; its record holds its fields and goes along when it is
 * worn. The state lives in the fixture's game, largely in scr_hensu, so comparing that whole array
 * shows whether a refused change left a trace. The last test mixes these operations at random and
 * checks the result after each step.
 */
#include "party_fixture.h"

#include "battle/flow/flow.h"
#include "data/items.h"
#include "data/roles.h"
#include "data/shops.h"

TEST_F(PartyTest, records_keep_every_field_apart)
{
    constexpr std::array<short, 14> para{12, 5, 1500, 38, 90, 1, 7, 2, -3, 3, 4, 4, 5, 2};
    const int place = add_have_wep_item(game, 80, 0, para);
    const int record = GetWeaponParamIdx(game, place);
    EXPECT_EQ(parameters(game, weapons, record), para);
    set_wep_param(game, record, piece_field::favourite, 1);
    EXPECT_EQ(parameters(game, weapons, record), para);
    EXPECT_EQ(get_wep_param(game, record, piece_field::favourite), 1);
    EXPECT_EQ(get_wep_atk(game, 80, record, 2, 0), 12 + 30 * 2);
    // In whole numbers: 1500 * 2 * 300 / 3000 = 300, and 7 * 300 / 200 = 10 with the half dropped,
    // 310 together.
    EXPECT_EQ(price_rate(game, weapons, record), 1500 * 2 * 300 / 3000 + 7 * 300 / 200);
}

TEST_F(PartyTest, members_go_into_a_fight_with_what_their_role_gives)
{
    constexpr int bongo = 1, gauge = 120;
    join({bongo});
    game.battle_flg = true;
    game.scr_hensu[word.skill_gauge[bongo]] = gauge;
    const auto hp_with = [&](int role) {
        game.scr_hensu[word.role_slot[bongo]] = static_cast<short>(role);
        BtlInit(game);
        make_members(game);
        EXPECT_EQ(game.btl_chr_hp[0], game.btl_chr_hp_max[0]);
        EXPECT_EQ(game.btl_chr_bp_write[0], gauge);
        return game.btl_chr_hp_max[0];
    };
    // The role after more_hp serves as the measure, so it must not change HP itself. The bonus is
    // cut to a whole number: 10 percent of 255 adds 25.
    const int usual = hp_with(role_ability::more_hp + 1);
    EXPECT_EQ(hp_with(role_ability::more_hp), usual + usual * farst_role_kouka_tbl[role_ability::more_hp] / 100);
}

TEST_F(PartyTest, pieces_change_places_with_the_bag)
{
    const Piece first = worn_piece(game, 0, 0);
    for (const int item : {76, 80, 77}) add_weapon(item, item);
    // Place 1 holds 80. Once it is worn, 77 moves up from place 2 to 1, and the piece worn before
    // joins at the end, at place 2 with its old record.
    ASSERT_TRUE(wear(0, 0, 1));
    EXPECT_EQ(worn_piece(game, 0, 0).item, 80);
    EXPECT_EQ(get_have_wep_atk(game, 180, 2), 80);
    EXPECT_EQ(GetWeaponItemID(game, 1), 77);
    EXPECT_EQ(GetWeaponParamIdx(game, 2), first.record);

    EXPECT_TRUE(item_soubi_sub(game, 0, take_off, 0, -1, 0, 0));
    EXPECT_EQ(GetWeaponItemID(game, 3), 80);
    EXPECT_EQ(get_equ_wep_atk(game, 0, 0, -1), 0);
    // The slot is empty now, so wearing 76 from place 0 sends nothing back to the bag. The final 2
    // in the next call drops the piece instead of returning it, and the list no longer has it.
    ASSERT_TRUE(wear(0, 0, 0));
    EXPECT_TRUE(item_soubi_sub(game, 0, take_off, 0, -1, 0, 2)); // thrown away
    EXPECT_EQ(list_index(game, weapons, {76, 1}), -1);
}

TEST_F(PartyTest, what_cannot_be_worn_changes_nothing)
{
    add_weapon(80);
    AddItem(game, 130, 1);
    while (get_have_wep_num(game) < get_now_wep_have_max(game)) ASSERT_GE(add_weapon(75), 0);
    const auto words = game.scr_hensu;
    const int given = 0x1000;
    EXPECT_FALSE(item_soubi_sub(game, 0, -1, 0, given | 81, 0, 0));     // no room for a new piece
    // The upper half of the number is the record and the lower 16 bits the item: 1 << 16 | 80
    // means item 80 with record 1. Both have to match a piece in the bag.
    EXPECT_FALSE(item_soubi_sub(game, 0, 140 << 16 | 80, 0, -1, 0, 0)); // nobody has this one
    EXPECT_FALSE(wear(6, 0, 0));                                        // guests do not borrow pieces
    EXPECT_FALSE(item_soubi_sub(game, 1, 1 << 16 | 80, 0, -1, 0, 0));   // a sword is no robe
    EXPECT_FALSE(item_soubi_sub(game, 3, 215, 0, -1, 0, 0));
    EXPECT_TRUE(game.scr_hensu == words);
}

TEST_F(PartyTest, scripts_dress_characters_without_harm)
{
    const Piece head = worn_piece(game, 2, 0);
    EXPECT_TRUE(item_soubi_sub(game, 1, -1, 5, 130, 0, 0)); // a guest; its words end before the heads begin
    EXPECT_EQ(worn_piece(game, 2, 0).record, head.record);

    // A script names the item directly, without a piece from the bag, so what is worn has record
    // 0. The bag needs a real record, which is why taking it off has to make one.
    EXPECT_TRUE(item_soubi_sub(game, 0, -1, 1, 80, 0, 0));
    EXPECT_EQ(worn_piece(game, 0, 1).record, 0);
    const int held = get_have_wep_num(game);
    EXPECT_TRUE(item_soubi_sub(game, 0, take_off, 1, -1, 0, 0)); // it gets its record now
    EXPECT_EQ(get_have_wep_num(game), held + 1);
    EXPECT_EQ(GetWeaponItemID(game, 1), 80);
}

TEST_F(PartyTest, the_best_equipment_is_chosen_among_what_fits)
{
    add_weapon(77, 40);
    add_weapon(81, 0);
    add_weapon(77, 500);
    add_weapon(77, 500);
    // Places 2 and 3 hold equal pieces, and the first of them wins. The second call must not swap
    // it for its equal.
    const int chosen = GetWeaponParamIdx(game, 2);
    game.scr_hensu[word.hp_low] = 1;
    saikyou_soubi_set(game, 0);
    EXPECT_EQ(worn_piece(game, 0, 0).record, chosen);
    EXPECT_EQ(chr_para_get(game, 0, 6), chr_para_get(game, 0, 8));
    saikyou_soubi_set(game, 0);
    EXPECT_EQ(worn_piece(game, 0, 0).record, chosen);
}

TEST_F(PartyTest, the_best_equipment_never_begins_a_fight_with_every_step)
{
    constexpr int boots = 164, coat = 124;
    constexpr std::array<short, 1> great{500};
    const int found = add_have_amr_item(game, boots, 0, great);
    add_have_amr_item(game, coat, 0, plain_piece);
    // The boots have 500 to their credit and still lose to a plain coat, since the automatic
    // choice avoids them. Worn by hand, they are left alone by the next automatic choice. They
    // came into the bag before the coat, so their place is still right after the coat has left.
    saikyou_soubi_set(game, 0);
    EXPECT_EQ(worn_piece(game, 1, 0).item, coat);
    EXPECT_TRUE(wear(0, 1, found)); // on purpose
    saikyou_soubi_set(game, 0);
    EXPECT_EQ(worn_piece(game, 1, 0).item, boots);
}

TEST_F(PartyTest, lists_go_by_item_then_slots_then_plus_value)
{
    constexpr std::array<short, 3> with_slot{0, 3, 5};
    add_have_wep_item(game, 80, 0, with_slot);
    for (const int plus : {5, 12, 5}) add_weapon(80, plus);
    add_weapon(77);
    soubi_list_set(game, 0, 0);
    const std::vector<short> list(game.have_item_list.begin(), game.have_item_list.begin() + game.have_item_list_max);
    // Place 4 is the lone 77, and lower items come first. Of the 80s, those without slots lead:
    // plus 5 at places 3 and 1, then plus 12 at 2. The one with slots, place 0, is last although
    // its plus is 0. Between equals the later place comes first.
    EXPECT_EQ(list, (std::vector<short>{take_off, 4, 3, 1, 2, 0}));
    EXPECT_EQ(game.nowSoubiIdx, game.scr_hensu[word.worn[0]]);

    join({3, -1, 0}); // neither order nor gaps hide a member's weapon
    set_wep_param(game, GetWeaponParamIdx(game, 2), piece_field::evolution, 2);
    wep_list_set(game);
    EXPECT_EQ(game.have_item_list_max, 1 + 4);
    game.scr_hensu[word.story] = 105;
    wep_list_set(game);
    // 183 is 180 + 3: worn weapons are counted from 180 by character, and character 3 leads this
    // party.
    EXPECT_EQ(game.have_item_list[1], 183);
}

TEST_F(PartyTest, the_guard_puts_back_what_cannot_be_worn)
{
    const short sword = game.scr_hensu[word.worn[0]];
    // The guard restores from what is kept here, so this has to come before the words are spoilt.
    chr_soubi_keep(game);
    game.scr_hensu[word.worn[0]] = 130;
    game.scr_hensu[word.worn[3]] = 80;
    ijyou_soubi_chk(game);
    EXPECT_EQ(game.scr_hensu[word.worn[0]], sword);
    EXPECT_EQ(game.scr_hensu[word.worn[3]], -1);
}

TEST_F(PartyTest, shops_stock_pieces_of_their_rank)
{
    shop_random_wep_reset(game);
    shop_random_amr_reset(game);
    for (int place = 150; place < 180; ++place) {
        // Weapons of the shops fill places 150 to 179, three to a shop: place 165 belongs to shop
        // 5. Shops 2 to 6 may stock other weapons, the rest item 75 alone. Armour below has six to
        // a shop, the last three of them for the head.
        const int shop = (place - 150) / 3, item = GetWeaponItemID(game, place);
        ASSERT_EQ(GetWeaponParamIdx(game, place), place + 1);
        EXPECT_TRUE((shop >= 2 && shop <= 6) || item == 75);
        EXPECT_GE(get_have_wep_atk(game, place, 0), 25 - 5);
    }
    for (int place = 150; place < 210; ++place)
        EXPECT_EQ(GetArmorItemID(game, place) >= first_head_armour, (place - 150) % 6 >= 3);
    const auto words = game.scr_hensu;
    wep_work_err_chk(game);
    amr_work_err_chk(game);
    EXPECT_TRUE(game.scr_hensu == words);

    struct Rank {
        int word, value, rank;
    };
    for (const auto& [story, value, rank] :
         {Rank{0, 175, 4}, Rank{1, 45, 8}, Rank{1, 155, 16}, Rank{2, 110, 32}, Rank{2, 180, 64}, Rank{3, 72, 128}}) {
        // The words of earlier rows stay set, so the rows must follow the order of the story. The
        // rank doubles from row to row.
        game.scr_hensu[word.story[story]] = static_cast<short>(value);
        EXPECT_EQ(ShopRankGet(game), rank);
    }
}

TEST_F(PartyTest, finds_depend_on_the_finder_only_in_battle)
{
    sint_bit_set(game.scr_hensu, word.skills, 27, 196 + 1, true);
    const auto best_of = [&](int better) {
        // The same seed before each find leaves the arguments and the finder as the only causes of
        // a difference.
        set_seed(game, 0, 7);
        return get_have_wep_atk(game, BtlWeaponGet(game, 75, 900, 3, -1, 0, better), 2);
    };
    game.scr_hensu[word.level] = 300;
    game.btl_act_que_tbl[0] = 0;
    const int plain = best_of(0);
    game.btl_act_que_tbl[0] = -1;
    EXPECT_EQ(best_of(0), plain);
    EXPECT_GT(best_of(1), plain);
    game.btl_act_que_tbl[0] = 12; // an enemy's place
    game.battle_flg = true;
    game.btl_ply_max = 9;
    game.btl_ply_kara_num = 8;
    EXPECT_EQ(best_of(0), plain);
}

// A long game in short: whatever comes in whatever order, the party's things stay whole.
TEST_F(PartyTest, a_hundred_thousand_random_steps_lose_and_double_nothing)
{
    join({0, 1, 2, 3});
    set_seed(game, 0, 20260401);
    // The steps are chosen from a stream of their own, so the draws the game makes can't shift
    // them, and a failure can be repeated.
    RandomStreams dice{};
    set_seed(dice, 0, 4711);
    const auto roll = [&](int sides) { return srnd(dice) % sides; };
    const auto random_item = [&](const PieceStore& store) {
        return store.first_item + roll(store.end_item - store.first_item);
    };
    for (int step = 0; step < 100'000; ++step) {
        const int c = roll(5), slot = roll(6), kind = roll(16);
        const PieceStore& store = roll(2) ? weapons : armour;
        const int place = roll(owned_pieces);
        // Kinds 0 to 6 only move pieces between bag and characters, so the belongings must be the
        // same afterwards. They are compared on each sixteenth step; on others the map stays
        // empty, which skips the check.
        const bool moves_only = kind < 7;
        const auto before = moves_only && step % 16 == 0 ? belongings(game) : std::map<int, int>{};
        switch (kind) {
        case 0:
        case 1:
        case 2:
        case 3:
            // Slots 3 and 4 take an item number, the others a place in the bag. The + 1 also draws
            // the place just past the end, and keeps roll from dividing by 0 when the bag is
            // empty.
            slot == 3 || slot == 4 ? void(item_soubi_sub(game, slot, 210 + roll(20), c, -1, 0, 0))
                                   : void(wear(c, slot, roll(owned(game, store_of_slot(slot)) + 1)));
            break;
        case 4:
        case 5: item_soubi_sub(game, slot, take_off, c, -1, roll(2), 0); break;
        case 6: saikyou_soubi_set(game, roll(4)); break;
        // Bit 12 is the mark 0x1000 of a given piece. This kind creates pieces and may throw old
        // ones away, so it doesn't count as a mere move.
        case 7: item_soubi_sub(game, slot, -1, roll(8), random_item(store) | roll(2) << 12, 0, roll(2) ? 0 : 2); break;
        case 8: AddItem(game, random_item(store), 1 + roll(4)); break;
        case 9: AddItem(game, 210 + roll(20), roll(9) - 4); break;
        case 10: AddItem(game, roll(75), roll(9) - 4); break;
        case 11: BtlWeaponGet(game, random_item(weapons), roll(300), roll(4), roll(4), 0, 0); break;
        case 12: BtlArmorGet(game, random_item(armour), roll(300), roll(4), -1, 0, 1); break;
        case 13: &store == &weapons ? del_have_wep_item(game, place, 0) : del_have_amr_item(game, place, 0); break;
        case 14: // several are sold at once
            for (int i = 0; i < 6; ++i) del_have_amr_item_list(game, roll(owned_pieces), 0);
            del_have_amr_item_list(game, -1, 1);
            break;
        case 15:
            // Kind 15 comes about 6250 times, so the story moves some 12 times in the whole run.
            if (roll(500) == 0) game.scr_hensu[word.story] = static_cast<short>(game.scr_hensu[word.story] + 40);
            if (roll(500) == 0) AddItem(game, 482 + roll(2), 1);
            exp_dat_set(game, roll(4), roll(1000));
            break;
        }
        ASSERT_EQ(fault_of(game), "") << "step " << step << ", kind " << kind;
        ASSERT_TRUE(before.empty() || belongings(game) == before) << "step " << step << ", kind " << kind;
    }
}
