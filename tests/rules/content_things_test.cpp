// Guards the tables of things: what one table says about an id must hold in the others.
#include "data/descriptions.h"
#include "data/equipment.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/rings.h"
#include "data/roles.h"
#include "data/shops.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

int letters_wide(std::u16string_view text) // half-width signs count half, rounded up
{
    int halves = 0;
    for (char16_t c : text) halves += c < 0x80 || (c >= 0xff61 && c <= 0xff9f) ? 1 : 2;
    return (halves + 1) / 2;
}

bool full_width_digit(char16_t c) { return c >= u'０' && c <= u'９'; }

}

TEST(ContentThings, items_are_what_their_id_range_says)
{
    using namespace item_kind;
    constexpr short kind[] = {0, weapon, 0, 0, ring, keepsake};
    for (int item = 0; item < 534; ++item) {
        SCOPED_TRACE(item);
        const Item& data = item_data(item);
        const int category = item_category(item);
        if (category == 0)
            EXPECT_TRUE(data.kind & listed);
        else if (category == 2 || category == 3)
            EXPECT_EQ(data.kind, category == 2 ? body_armour : head_armour);
        else
            EXPECT_EQ(data.kind, kind[category]);
        EXPECT_EQ((data.kind & battle_use) != 0, item < 75 && btlItemDataTbl[item].marker != -1);
        EXPECT_EQ((data.kind & equipment) != 0, data.amount > 0 && category > 0) << "somebody can wear it";
        const int length = static_cast<int>(GetItemName(item).size());
        EXPECT_TRUE(length >= 2 && length <= 11);
    }
    EXPECT_EQ(item_category(437), 4);
    EXPECT_EQ(item_category(438), 5);
    EXPECT_EQ(item_data(534).kind, 0);
}

TEST(ContentThings, descriptions_state_the_numbers_of_the_rules)
{
    const struct
    {
        int item, line;
        std::u16string_view text;
    } cases[] = {
        {0, 0, u"味方１人のＨＰを５００回復。"},
        {45, 0, u"使った味方のＳＴＲの基本値を２～５上げる。"},
        {60, 0, u"味方２ｘ２マスのＳＴＲとＭＮＤを２ランク上げる。"},
        {67, 0, u"敵のアクトオーブを２つ破壊する。"},
        {71, 1, u"(３５００００ＧＯＬＤで売れる)"},
        {110, 1, u"戦闘開始時、最初のターンが０.３ターン早く来る。ＳＴＲとＩＮＴ＋１０％。"},
        {256, 0, u"行動した後、次のターンが０.１５ターン早く来る。"},
        {383, 0, u"ＳＴＲが５％アップ。"},
        {533, 0, u""},
    };
    for (const auto& c : cases) EXPECT_EQ(item_setumei(c.item, c.line), c.text) << c.item;

    for (int item = 0; item < 534; ++item)
        for (int line = 0; line < 2; ++line) {
            const std::u16string text = item_setumei(item, line);
            EXPECT_LE(letters_wide(text), 44) << item;
            EXPECT_EQ(text.find_first_of(u"{}"), text.npos) << item;
            const std::size_t zero = text.find(u"０％");
            EXPECT_TRUE(zero == text.npos || full_width_digit(text[zero - 1]))
                << item << ": an effect it does not have";
        }
}

TEST(ContentThings, heroes_can_wear_what_they_start_with)
{
    for (int hero = 0; hero < 4; ++hero)
        for (int slot = 0; slot < 6; ++slot) {
            const int start = init_ply_data[hero].worn[slot];
            if (start == -1) continue;
            const Item& piece = item_data(start - StartData::new_piece);
            EXPECT_TRUE(piece.kind & item_type_tbl[slot]) << hero << ' ' << slot;
            EXPECT_TRUE(piece.amount & 1 << hero) << hero << ' ' << slot;
        }
}

TEST(ContentThings, rings_grow_stronger_within_their_family)
{
    for (int item = 210; item < 438; ++item) {
        SCOPED_TRACE(item);
        const Ring& ring = ring_data(item);
        EXPECT_EQ(ring.next_exp > 0, ring.grade + 1 < ring.grades);
        if (ring.next_exp == 0) continue;
        const WornEffects &mine = worn_effects(item), &next = worn_effects(item + 1);
        EXPECT_EQ(ring_data(item + 1).grade, ring.grade + 1);
        EXPECT_GE(next.first.value, mine.first.value);
        EXPECT_EQ(item_price_tbl[item + 1] * (ring.grade + 1), item_price_tbl[item] * (ring.grade + 2));
        for (int stat = 0; stat < 8; ++stat)
            EXPECT_GE(equ_up_stat_tbl[item + 1 - 75][stat], equ_up_stat_tbl[item - 75][stat]);
    }
}

TEST(ContentThings, the_pot_keeps_the_effect_of_a_piece_and_earns_no_gold)
{
    for (int piece = 75; piece < 210; ++piece) {
        const int item = pot_ring(piece);
        if (item < 0) continue;
        SCOPED_TRACE(piece);
        EXPECT_EQ(ring_data(item).grade, 0);
        EXPECT_EQ(worn_effects(item).first.code, worn_effects(piece).first.code);
        EXPECT_EQ(worn_effects(item).second.code, worn_effects(piece).second.code);
        EXPECT_LE(item_price_tbl[item], std::max(2 * item_price_tbl[piece], 0));
        if (ring_data(item).grades == 1) continue;
        const auto& favourites = ring_data(item).favourites;
        EXPECT_NE(std::find(favourites.begin(), favourites.end(), piece), favourites.end());
    }
    EXPECT_EQ(pot_ring(75), -1);
    EXPECT_EQ(pot_ring(210), -1);
}

TEST(ContentThings, what_is_sold_has_a_price)
{
    for (int item = 0; item < 210; ++item) EXPECT_TRUE(item_shop_tbl[item] == 0 || item_price_tbl[item] > 0) << item;
    EXPECT_EQ(std::count(item_price_tbl.begin(), item_price_tbl.end(), -1), 96);
    for (const StoneGoods& goods : kakin_item_para) EXPECT_GE(goods.limit, goods.count) << goods.item;
}

TEST(ContentThings, crystals_name_their_role_and_those_it_needs)
{
    for (int i = 0; i < 34; ++i) {
        SCOPED_TRACE(i + 496);
        const int role = sinshouUnLockRole[i];
        EXPECT_TRUE(item_setumei(i + 496, 0).starts_with(roleNameTbl[role]));
        const std::u16string terms = item_setumei(i + 496, 1);
        EXPECT_EQ(sinshouUseJyoukenTbl[role][0] >= 0, terms.starts_with(u"使用条件:"));
        for (int needed : sinshouUseJyoukenTbl[role])
            EXPECT_TRUE(needed < 0 || terms.find(roleNameTbl[needed]) != terms.npos) << needed;
    }
}

TEST(ContentThings, role_texts_fit_their_window)
{
    for (std::u16string_view line : roleSetumeiTbl) EXPECT_TRUE(!line.empty() && line.size() <= 45) << line.size();
}
