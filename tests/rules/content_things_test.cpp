// Guards the tables of things: what one table says about an id must hold in the others.
#include "data/descriptions.h"
#include "data/equipment.h"
#include "data/forging.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/missions.h"
#include "data/quests.h"
#include "data/rings.h"
#include "data/roles.h"
#include "data/shops.h"
#include "data/side_games.h"
#include "data/treasure.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <numeric>
#include <set>

namespace {

int letters_wide(std::u16string_view text) // half-width signs count half, rounded up
{
    int halves = 0;
    // ASCII and the half-width katakana from U+FF61 to U+FF9F count one half, the rest two. "ＨＰ5"
    // makes 2 + 2 + 1 = 5 halves and so (5 + 1) / 2 = 3 letters.
    for (char16_t c : text) halves += c < 0x80 || (c >= 0xff61 && c <= 0xff9f) ? 1 : 2;
    return (halves + 1) / 2;
}

bool full_width_digit(char16_t c) { return c >= u'０' && c <= u'９'; }

}

TEST(ContentThings, items_are_what_their_id_range_says)
{
    using namespace item_kind;
    // Indexed by category. The zeros at 0, 2 and 3 are never compared, because those categories
    // have branches of their own below.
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
        // btlItemDataTbl is read only for items below 75; the test of the id must stay in front of
        // it.
        EXPECT_EQ((data.kind & battle_use) != 0, item < 75 && btlItemDataTbl[item].marker != -1);
        // For things that are worn, amount holds one bit for each hero who may wear them, so 0
        // means nobody. Category 0 uses the field otherwise and must not count as equipment.
        EXPECT_EQ((data.kind & equipment) != 0, data.amount > 0 && category > 0) << "somebody can wear it";
        const int length = static_cast<int>(GetItemName(item).size());
        EXPECT_TRUE(length >= 2 && length <= 11);
    }
    // The border between rings and keepsakes: 437 is the last ring, 438 the first keepsake.
    EXPECT_EQ(item_category(437), 4);
    EXPECT_EQ(item_category(438), 5);
    // The id just past the last item must give an entry without any kind.
    EXPECT_EQ(item_data(534).kind, 0);
}

TEST(ContentThings, descriptions_state_the_numbers_of_the_rules)
{
    const struct {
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
            // A brace that is left over means a place in the text that was never filled in.
            EXPECT_EQ(text.find_first_of(u"{}"), text.npos) << item;
            // "１０％" is fine, as a digit stands before the zero. A bare "０％" would promise an
            // effect of nothing, so it fails.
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
            // The slot is empty at the start.
            if (start == -1) continue;
            // The table stores the item id with new_piece added to it, so that has to come off
            // before the item is looked up.
            const Item& piece = item_data(start - StartData::new_piece);
            EXPECT_TRUE(piece.kind & item_type_tbl[slot]) << hero << ' ' << slot;
            // The shift binds before the &: hero 2 is tested with the value 4.
            EXPECT_TRUE(piece.amount & 1 << hero) << hero << ' ' << slot;
        }
}

TEST(ContentThings, rings_grow_stronger_within_their_family)
{
    for (int item = 210; item < 438; ++item) {
        SCOPED_TRACE(item);
        const Ring& ring = ring_data(item);
        // Grades count from 0. In a family of three, grades 0 and 1 need experience for the next
        // one, and grade 2 must have 0 there.
        EXPECT_EQ(ring.next_exp > 0, ring.grade + 1 < ring.grades);
        // The last grade stops here, since the id after it no longer belongs to this family.
        if (ring.next_exp == 0) continue;
        const WornEffects &mine = worn_effects(item), &next = worn_effects(item + 1);
        EXPECT_EQ(ring_data(item + 1).grade, ring.grade + 1);
        EXPECT_GE(next.first.value, mine.first.value);
        // Prices grow in proportion to grade + 1, as in 100, 200, 300. Multiplying crosswise
        // checks this without a division that rounds: 200 * 1 equals 100 * 2.
        EXPECT_EQ(item_price_tbl[item + 1] * (ring.grade + 1), item_price_tbl[item] * (ring.grade + 2));
        // This table begins with item 75, so the first ring, 210, has row 135.
        for (int stat = 0; stat < 8; ++stat)
            EXPECT_GE(equ_up_stat_tbl[item + 1 - 75][stat], equ_up_stat_tbl[item - 75][stat]);
    }
}

TEST(ContentThings, the_pot_keeps_the_effect_of_a_piece_and_earns_no_gold)
{
    for (int piece = 75; piece < 210; ++piece) {
        const int item = pot_ring(piece);
        // Not every piece can become a ring; a negative answer means this one cannot.
        if (item < 0) continue;
        SCOPED_TRACE(piece);
        EXPECT_EQ(ring_data(item).grade, 0);
        EXPECT_EQ(worn_effects(item).first.code, worn_effects(piece).first.code);
        EXPECT_EQ(worn_effects(item).second.code, worn_effects(piece).second.code);
        // A piece priced 300 allows a ring of up to 600. A piece without a price has -1, which
        // would double to -2; max lifts that to 0, so its ring may not have a price above 0.
        EXPECT_LE(item_price_tbl[item], std::max(2 * item_price_tbl[piece], 0));
        // Rings with a single grade need not name the piece among their favourites.
        if (ring_data(item).grades == 1) continue;
        const auto& favourites = ring_data(item).favourites;
        EXPECT_NE(std::find(favourites.begin(), favourites.end(), piece), favourites.end());
    }
    // Both ends: 75 is a piece that gives no ring, and 210 is itself a ring.
    EXPECT_EQ(pot_ring(75), -1);
    EXPECT_EQ(pot_ring(210), -1);
}

TEST(ContentThings, what_is_sold_has_a_price)
{
    for (int item = 0; item < 210; ++item) EXPECT_TRUE(item_shop_tbl[item] == 0 || item_price_tbl[item] > 0) << item;
    // Pins how many items have no price, so that one more or one less is noticed.
    EXPECT_EQ(std::count(item_price_tbl.begin(), item_price_tbl.end(), -1), 96);
    for (const StoneGoods& goods : kakin_item_para) EXPECT_GE(goods.limit, goods.count) << goods.item;
}

TEST(ContentThings, crystals_name_their_role_and_those_it_needs)
{
    for (int i = 0; i < 34; ++i) {
        SCOPED_TRACE(i + 496);
        // The 34 crystals are the items 496 to 529, and this table has one role for each in the
        // same order.
        const int role = sinshouUnLockRole[i];
        EXPECT_TRUE(item_setumei(i + 496, 0).starts_with(roleNameTbl[role]));
        const std::u16string terms = item_setumei(i + 496, 1);
        // The second line opens with the word for terms exactly when the role needs others; a role
        // without needs must not show it.
        EXPECT_EQ(!sinshouUseJyoukenTbl[role].empty(), terms.starts_with(u"使用条件:"));
        for (int needed : sinshouUseJyoukenTbl[role]) EXPECT_NE(terms.find(roleNameTbl[needed]), terms.npos) << needed;
    }
}

TEST(ContentThings, role_texts_fit_their_window)
{
    for (std::u16string_view line : roleSetumeiTbl) EXPECT_TRUE(!line.empty() && line.size() <= 45) << line.size();
}

// Saves know a box by its field and its number there, so neither the numbers of boxes nor the order of fields may
// change.
TEST(ContentThings, treasure_boxes_keep_their_places_in_the_saves)
{
    struct Boxes {
        int first_bit = 0, count = 0;
    };
    std::map<int, Boxes> fields;
    int bit = 0;
    for (const TreasureBox& box : tbox_data) {
        const auto [field, is_new] = fields.try_emplace(box.field);
        // Each field starts on a whole byte. Field 1 has 9 boxes and uses bits 0 to 8, so the next
        // field begins at (9 + 7) / 8 * 8 = 16. The boxes of one field have to lie together in the
        // table for this count to hold.
        if (is_new) field->second.first_bit = bit = (bit + 7) / 8 * 8;
        ++field->second.count;
        ++bit;
    }
    EXPECT_EQ(fields.size(), 45u);
    // The order is that of the table, not of the field numbers: 49 comes before 48. It starts at
    // 616 and has 22 boxes, which ends at 638 and puts field 48 at 640.
    const struct {
        int field, count, first_bit;
    } cases[] = {{1, 9, 0},     {2, 9, 16},    {19, 14, 176}, {26, 10, 280},
                 {35, 24, 424}, {44, 22, 536}, {49, 22, 616}, {48, 21, 640}};
    for (const auto& c : cases) {
        // Looking up a field that is missing would add it with a count of 0, so the number of
        // fields is checked before this loop.
        EXPECT_EQ(fields[c.field].count, c.count) << c.field;
        EXPECT_EQ(fields[c.field].first_bit, c.first_bit) << c.field;
    }
}

TEST(ContentThings, treasure_boxes_hold_something_on_a_cell_of_their_own)
{
    std::set<std::array<int, 3>> cells;
    for (const TreasureBox& box : tbox_data) {
        SCOPED_TRACE(testing::Message() << box.field << ": " << box.x << ", " << box.y);
        EXPECT_TRUE(box.x > 0 && box.y > 0);
        EXPECT_TRUE(cells.insert({box.field, box.x, box.y}).second);
        EXPECT_NE(box_picture(box.content), nullptr);
        // From gold upwards the content is an amount of money, which has no name, number of pieces
        // or plus value to check.
        const bool money = box.content >= box_content::gold;
        EXPECT_TRUE(money || !GetItemName(box.content).empty());
        EXPECT_TRUE(money || (box.amount > 0 && box.amount < 100));
        EXPECT_TRUE(money || box.extra == 0 || (box.content >= 75 && box.content < 210))
            << "only pieces have a plus value";
    }
    EXPECT_EQ(box_picture(500)->closed, 54);
    EXPECT_EQ(box_picture(450)->closed, 52);
    EXPECT_EQ(box_picture(3500), nullptr);
}

TEST(ContentThings, quests_name_what_they_want)
{
    for (int quest = 130; quest < 150; ++quest)
        for (const QuestTerm& term : sub_quest_clear_tbl[quest - 130]) {
            // A request for a single piece need not spell out the name of the item; larger numbers
            // must.
            if (term.kind != quest_value::item || term.at_least == 1) continue;
            const auto& lines = quest_setumei_tbl[quest];
            // The two lines are joined before the search, so a name that is broken across them is
            // still found.
            const std::u16string request = std::u16string(lines[2]) + std::u16string(lines[3]);
            EXPECT_NE(request.find(GetItemName(term.index)), request.npos) << quest;
        }
    for (const QuestTarget& target : sub_quest_mon_cnt) {
        const auto& terms = sub_quest_clear_tbl[target.quest - 130];
        // The counter and the goal of a target must turn up again as a term of its quest. If they
        // differed, the count could be reached without the quest being fulfilled.
        EXPECT_TRUE(std::any_of(terms.begin(), terms.end(), [&](const QuestTerm& term) {
            return term.kind == quest_value::flag && term.index == target.counter_flag && term.at_least == target.count;
        })) << target.quest;
    }
    EXPECT_EQ(quest_narabi_tbl[121], 130);
    EXPECT_EQ(quest_narabi_tbl[143], 152);
    EXPECT_EQ(quest_narabi_tbl[168], 168);
}

TEST(ContentThings, games_of_chance_are_complete)
{
    // The shares must add up to exactly 100.
    EXPECT_EQ(std::accumulate(rlt_item_tbl.begin(), rlt_item_tbl.end(), 0), 100);
    int weapons = 0;
    for (const ForgingPrize& prize : gatya_box_table) weapons += prize.count;
    EXPECT_EQ(weapons, 40);
    // Visits missions 9, 19, 29, 39 and 49, the last of each ten.
    for (int mission = 9; mission < 50; mission += 10) EXPECT_EQ(panelMissionData[mission].goal, 9);
}
