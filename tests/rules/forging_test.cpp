// The box of forged weapons: what was promised comes out of it, whatever it is asked for.
#include "extras/forging/box.h"

#include "core/random.h"
#include "data/forging.h"
#include "party/party.h"

#include <gtest/gtest.h>
#include <map>

namespace {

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
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"0.000");
    forge_weapons(game, 1);
    EXPECT_EQ(GetGatyaBoxAmount(game), 39);
}

TEST_F(ForgingTest, ARunThatEmptiesTheBoxGoesOnWithAFullOne)
{
    forge_weapons(game, 33);
    EXPECT_EQ(GetGatyaBoxAmount(game), 7);
    EXPECT_EQ(forge_weapons(game, 11).size(), 11u);
    EXPECT_EQ(GetGatyaBoxAmount(game), 36);
}

TEST_F(ForgingTest, EveryRunGivesWhatItTakesFromTheBox)
{
    for (int run = 0; run < 2000; ++run) {
        const int count = run % 3 ? 1 : 11, left = GetGatyaBoxAmount(game);
        if (get_now_wep_have_max(game) - get_have_wep_num(game) < count) sell_all();
        const int held = get_have_wep_num(game);
        forge_weapons(game, count);
        ASSERT_EQ(get_have_wep_num(game), held + count);
        ASSERT_EQ(GetGatyaBoxAmount(game), left >= count ? left - count : left - count + 40);
    }
}

TEST_F(ForgingTest, ChancesAreCutNotRounded)
{
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"12.500");
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 10), u"2.500");
    game.scr_hensu[5200] = 4;
    game.scr_hensu[5201] = 100; // a save that counts more than there was
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 0), u"3.225");
    EXPECT_EQ(GetGatyaBoxItemRateStr(game, 1), u"0.000");
}

}
