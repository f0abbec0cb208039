// The box of forged weapons: what was promised comes out of it, whatever it is asked for.
#include "extras/forging/pages.h"

#include "core/random.h"
#include "data/forging.h"
#include "game_fixture.h"
#include "party/party.h"
#include "save/save.h"
#include "save/slot_screen.h"

#include <gtest/gtest.h>
#include <map>

namespace {

// Gives each test a new game with a full box and a fixed seed, so its draws can be repeated.
struct ForgingTest : testing::Test {
    ForgingTest()
    {
        wep_work_init(game);
        set_seed(game, 1, 7);
    }
    void sell_all()
    {
        while (get_have_wep_num(game) > 0) del_have_wep_item(game, 0, 0);
    }

    std::unique_ptr<gameSystem> owned = make_game();
    gameSystem& game = *owned;
};

TEST_F(ForgingTest, FortyPiecesAreThoseOfTheBoxAndThenItIsFullAgain)
{
    std::map<int, int> came;
    // Pieces are drawn without being put back, so forty draws must give each row exactly its
    // count.
    for (int i = 0; i < 40; ++i) {
        const ForgedWeapon weapon = forge_weapons(game, 1).front();
        ++came[weapon.row];
        EXPECT_EQ(GetWeaponItemID(game, weapon.place), gatya_box_table[weapon.row].item);
        EXPECT_EQ(get_wep_param(game, GetWeaponParamIdx(game, weapon.place), piece_field::plus),
                  gatya_box_table[weapon.row].plus);
    }
    for (std::size_t row = 0; row < gatya_box_table.size(); ++row)
        EXPECT_EQ(came[static_cast<int>(row)], gatya_box_table[row].count);
    EXPECT_EQ(GetGatyaBoxAmount(game), 0);
    // An empty box has nothing to divide by and shows zero.
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"0.000");
    // The next draw refills the box first: 40 - 1 = 39.
    forge_weapons(game, 1);
    EXPECT_EQ(GetGatyaBoxAmount(game), 39);
}

TEST_F(ForgingTest, ARunThatEmptiesTheBoxGoesOnWithAFullOne)
{
    forge_weapons(game, 33);
    EXPECT_EQ(GetGatyaBoxAmount(game), 7);
    // Seven come from the old box and four from a new one, which leaves 36.
    EXPECT_EQ(forge_weapons(game, 11).size(), 11u);
    EXPECT_EQ(GetGatyaBoxAmount(game), 36);
}

void run(gameSystem& game, int count)
{
    forge_screens(game).count = count;
    forge_screens(game).price = count == 1 ? 100 : 1000;
    gatya_now_init(game);
}

TEST_F(ForgingTest, StonesAndPiecesStayAccountedFor)
{
    for (int forged = 0, turn = 0; forged < 10'000; ++turn) {
        // Every third turn, beginning with the first, forges eleven, the others one.
        const int count = turn % 3 ? 1 : 11, left = GetGatyaBoxAmount(game);
        if (get_now_wep_have_max(game) - get_have_wep_num(game) < count) sell_all();
        const int held = get_have_wep_num(game);
        kakin_dat_set(game, 1000 + turn, false);
        run(game, count);
        // 1000 + turn less 1000 leaves turn; less 100 it leaves turn + 900.
        ASSERT_EQ(kakin_dat_get(game), turn + (count == 1 ? 900 : 0));
        ASSERT_EQ(get_have_wep_num(game), held + count);
        // A run that takes exactly the rest leaves 0; the box is not refilled until the next draw.
        ASSERT_EQ(GetGatyaBoxAmount(game), left >= count ? left - count : left - count + 40);
        forged += count;
    }
}

TEST(Forging, WhoIsCutOffRightAfterPayingHasTheWeapons)
{
    constexpr int slot = 0;
    TestGame test;
    gameSystem& game = test.game;
    for (const Span list : {word.party_order, word.formation})
        for (int i = 0; i < list.length; ++i) game.scr_hensu[list[i]] = -1;
    game.scr_hensu[word.party_order] = game.scr_hensu[word.formation] = 0;
    game.scr_hensu[word.field] = 1;
    wep_work_init(game);
    set_seed(game, 1, 7);
    kakin_dat_set(game, 1500, true);
    save_screen(game).at_save_point = SaveScreen::AtSavePoint::chosen;
    save_screen(game).saving_point_slot = slot;
    const int held = get_have_wep_num(game);
    run(game, 11);

    // A second game on the same services stands for a restart. The test itself never saves after
    // the run, so weapons, box and stones must have been stored by the run.
    const auto next = make_game(&test.services);
    kakin_dat_read(*next);
    ASSERT_GT(game_load(*next, slot), 0);
    EXPECT_EQ(kakin_dat_get(*next), 500);
    EXPECT_EQ(get_have_wep_num(*next), held + 11);
    EXPECT_EQ(GetGatyaBoxAmount(*next), 29);
}

TEST_F(ForgingTest, ChancesAreCutNotRounded)
{
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"12.500");
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 10), u"2.500");
    // Row 0 has five pieces, 12.5 % of 40, and keeps one. The 100 of row 1 counts as its five at
    // most, so 40 - 4 - 5 = 31 are left, and 1 of 31 is 3.2258, cut to 3.225.
    game.scr_hensu[5200] = 4;
    game.scr_hensu[5201] = 100; // a save that counts more than there was
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"3.225");
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 1), u"0.000");
}

}
