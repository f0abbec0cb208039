// How heroes grow: roles that are raised, the pot, rings that eat weapons and armour.
#include "data/roles.h"
#include "growth/beasts.h"
#include "growth/pot.h"
#include "growth/rings.h"
#include "growth/sublimation.h"
#include "party_fixture.h"

#include <random>

namespace {

// Short ways to the words and lists that the growth rules read and change. mission gives a
// reference into the game's words, so it always shows the present count.
class GrowthTest : public PartyTest {
protected:
    // The word holds the level less one: level 20 is stored as 19.
    void reach(int role, int level) { game.scr_hensu[word.role_level[role]] = static_cast<short>(level - 1); }
    int gold() const { return sint_get(game.scr_hensu, word.gold); }
    void set_gold(int gold) { sint_set(game.scr_hensu, word.gold, gold); }
    short& mission(int number) { return game.scr_hensu[1332 + number]; }
    int held(int item) const { return item_get(game, item, 0); }
    // The entry of a piece in the list on screen.
    int entry_of_place(int place) const { return have_item_list_idx_get(game, place); }
};

TEST_F(GrowthTest, roles_are_raised_four_times)
{
    // What each of the four raises costs and teaches; -1 stands for no skill.
    struct Case {
        int role;
        std::array<int, 4> costs, first_skill, second_skill;
    };
    const Case cases[] = {
        {12, {5000, 15000, 25000, 35000}, {270, 271, -1, -1}, {-1, -1, -1, -1}},
        {8, {25000, 75000, 125000, 175000}, {258, 259, 260, -1}, {-1, -1, -1, -1}},
        {39, {100000, 300000, 500000, 700000}, {339, 340, 341, 342}, {-1, -1, -1, 343}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.role);
        for (int nth = 0; nth < 4; ++nth) {
            // Read anew in each round, because every raise moves the highest level up by 20.
            const int cost = c.costs[nth], most = RoleMaxLvGet(game, c.role);
            set_gold(cost);
            // One level short with enough gold, then one gold short at full level: each refusal is
            // provoked alone, so its message can be told apart.
            reach(c.role, most - 1);
            EXPECT_EQ(why_not_raised(game, c.role), u"ロールのレベルが最大でないため昇華できません。");
            reach(c.role, most);
            set_gold(cost - 1);
            EXPECT_EQ(why_not_raised(game, c.role), u"所持金が足りないため、昇華できません。");
            EXPECT_FALSE(ShoukaOk(game, c.role));
            EXPECT_EQ(gold(), cost - 1);

            set_gold(cost);
            // Must be asked before the raise, since afterwards it would speak of the following
            // one.
            EXPECT_EQ(skills_of_next_raise(game, c.role), (std::array{c.first_skill[nth], c.second_skill[nth]}));
            EXPECT_TRUE(ShoukaOk(game, c.role));
            EXPECT_EQ(gold(), 0);
            EXPECT_EQ(RoleMaxLvGet(game, c.role), most + 20);
            // Ten roles belong to each character, so role / 10 is the learner: 39 belongs to
            // character 3.
            for (const int skill : {c.first_skill[nth], c.second_skill[nth]})
                EXPECT_TRUE(skill < 0 || IsSkillMaster(game, c.role / 10, skill));
        }
        EXPECT_EQ(GetShoukaGold(game, c.role), -1);
        EXPECT_EQ(why_not_raised(game, c.role), u"これ以上は昇華できません。");
    }
    EXPECT_EQ(mission(21), 1);
    // Three roles raised four times each.
    EXPECT_EQ(mission(31), 12);
}

TEST_F(GrowthTest, a_highest_role_is_counted_with_its_raises)
{
    set_gold(90'000'000);
    for (int raises = 1; raises <= 3; ++raises) {
        reach(19, 100);
        ASSERT_TRUE(ShoukaOk(game, 19));
        EXPECT_EQ(mission(41), raises);
    }
}

TEST_F(GrowthTest, the_hidden_role_is_listed_once_all_its_steps_are_known)
{
    for (const int role : {0, 4, 9, 19}) RoleUnLock(game, role);
    // Builds the list for one character and looks the role up in it; a negative index means it is
    // not shown.
    const auto listed = [&](int character, int role) {
        ShoukaListSet(game, character);
        return have_item_list_idx_get(game, role) >= 0;
    };
    for (const LockStep& step : divLockData) {
        // Checked before each step is taken, so the role must stay hidden up to the very last one,
        // although it is unlocked already.
        EXPECT_FALSE(listed(0, 9));
        // Only ever raises the word, so a step cannot undo a higher value that is already there.
        game.scr_hensu[step.word] = std::max(game.scr_hensu[step.word], step.minimum);
    }
    EXPECT_TRUE(listed(0, 9));
    EXPECT_TRUE(listed(1, 19));
}

TEST_F(GrowthTest, the_pot_makes_a_ring_of_a_piece)
{
    const int poison = add_weapon(84), plain = add_weapon(75), kept = add_weapon(84);
    // A favourite must neither be listed nor be converted when asked for directly.
    set_wep_param(game, GetWeaponParamIdx(game, kept), piece_field::favourite, 1);
    list_material(game, PotKind::weapon);
    EXPECT_EQ(game.have_item_list_max, 1);
    EXPECT_EQ(entry_of_place(poison), 0);

    // 99 rings are the most that can be held, so the piece is refused; with 98 the same piece goes
    // through.
    item_set(game, 227, 99, 0);
    EXPECT_FALSE(tubo_conversion_item(game, PotKind::weapon, poison));
    item_set(game, 227, 98, 0);
    EXPECT_FALSE(tubo_conversion_item(game, PotKind::weapon, plain));
    EXPECT_FALSE(tubo_conversion_item(game, PotKind::weapon, kept));
    EXPECT_TRUE(tubo_conversion_item(game, PotKind::weapon, poison));
    EXPECT_EQ(held(227), 99);
    EXPECT_EQ(GetWeaponItemID(game, poison), -1);
    EXPECT_EQ(mission(12), 1);
    close_pot(game); // the promise of the fixture: no gap stays
}

TEST_F(GrowthTest, rings_grow_by_what_they_eat)
{
    join({0, 1});
    const int poison = add_weapon(84), another = add_weapon(84), hospital = add_weapon(96, 50);
    // The plus of 50 adds half: 35 becomes 52.5, and 52 counts.
    EXPECT_EQ(GetWeaponRingExp(game, hospital), 52); // a half more, rounded down
    item_set(game, 227, 1, 0);
    set_tubo_ring_list(game);
    const GrowingRing ring = ring_in_list(game, have_item_list_idx_get(game, 227));
    // The -1 marks a ring from the bag rather than from a finger.
    ASSERT_EQ(ring, (GrowingRing{227, -1}));

    set_tubo_lvup_list(game, 227);
    const auto worth = [&](int place) { return game.shop_price_list[entry_of_place(place)]; };
    EXPECT_EQ(worth(hospital), 52);
    // The ring made from weapon 84 takes another 84 at three times its worth, 5 * 3 = 15, while
    // the hospital piece counts its plain 52.
    EXPECT_EQ(worth(poison), 15); // its own kind: three times
    EXPECT_TRUE(choose_food(game, 227, entry_of_place(poison)));
    // 15 of the 25 needed is too little. The second piece makes 30, and from then on no more food
    // is accepted.
    EXPECT_FALSE(CanRingLvUp(game, 227));
    EXPECT_FALSE(TuboRingLvUp(game, ring));
    EXPECT_TRUE(choose_food(game, 227, entry_of_place(another)));
    EXPECT_FALSE(choose_food(game, 227, entry_of_place(hospital))); // 30 of 25: enough
    EXPECT_FALSE(choose_enough_food(game, 227));

    // A full stock of the next ring blocks the growth, and the chosen food must stay chosen for
    // the second try.
    item_set(game, 228, 99, 0);
    EXPECT_FALSE(TuboRingLvUp(game, ring));
    item_set(game, 228, 0, 0);
    EXPECT_TRUE(TuboRingLvUp(game, ring));
    EXPECT_EQ(held(227), 0);
    EXPECT_EQ(held(228), 1);
    EXPECT_EQ(GetWeaponItemID(game, poison), -1);
    // Refused as food above, so it must still lie in its place.
    EXPECT_EQ(GetWeaponItemID(game, hospital), 96);
    close_pot(game);
}

TEST_F(GrowthTest, a_worn_ring_grows_on_its_finger)
{
    join({0, 1});
    SetCharaAcc(game, 1, 1, 384); // strength
    // Brings the stats up to date with the ring on, so that the later rise comes from its growth
    // alone.
    all_stat_add(game, 1, 0);
    const int before = get_stat(game, 1, 2, 0);
    for (int i = 0; i < 12; ++i) add_weapon(119);
    set_tubo_ring_list(game);
    const GrowingRing ring = ring_in_list(game, 0);
    // The 3 tells where the ring is worn: character 1, slot 1.
    ASSERT_EQ(ring, (GrowingRing{384, 3}));
    set_tubo_lvup_list(game, ring.item);
    EXPECT_TRUE(choose_enough_food(game, ring.item));
    EXPECT_TRUE(TuboRingLvUp(game, ring));
    EXPECT_EQ(GetCharaAcc(game, 1, 1), 385);
    // The grown ring goes straight to the finger and must not be added to the bag too.
    EXPECT_EQ(held(385), 0);
    // The test does not recompute the stats, so the growth has to do it.
    EXPECT_GT(get_stat(game, 1, 2, 0), before);
    close_pot(game);
}

TEST_F(GrowthTest, beasts_come_once_the_story_has_met_them)
{
    // Rebuilds the list and copies its filled part; entries from have_item_list_max on may be left
    // over from earlier lists.
    const auto others = [&] {
        set_sinzyu_soubi_list(game);
        return std::vector<int>(game.have_item_list.begin(), game.have_item_list.begin() + game.have_item_list_max);
    };
    EXPECT_EQ(others(), std::vector<int>{});
    game.scr_hensu[2] = 45; // enough for the god of autumn, not for that of winter
    EXPECT_EQ(others(), std::vector<int>{2});
    game.scr_hensu[1] = 135;
    call_beast(game, 2);
    // The beast called is no longer offered, so only the newly met one is left.
    EXPECT_EQ(others(), std::vector<int>{0});
    EXPECT_EQ(mission(18), 1);
}

// Whatever is raised, thrown in and eaten: gold pays for roles alone, each piece gives its ring, each ring its next
// one.
TEST_F(GrowthTest, nothing_is_lost_or_won_besides)
{
    join({0, 1, 2, 3});
    std::mt19937 dice(7);
    const auto any = [&](int below) { return static_cast<int>(dice() % static_cast<unsigned>(below)); };
    // A second account, changed only when the game reports success and compared with the real
    // belongings after every step.
    std::map<int, int> expected = belongings(game);
    int expected_gold = gold(), raises = 0, rings = 0, grown = 0;
    const int stones = kakin_dat_get(game);
    const auto add = [&](int item, int count) {
        // An entry that falls to zero is erased, because a key with 0 would make the two maps
        // differ.
        if ((expected[item] += count) == 0) expected.erase(item);
    };
    // The plus is booked under 1000 + item: weapon 84 with plus 30 adds 1 to 84 and 30 to 1084, so
    // a lost or doubled plus is noticed as well.
    const auto add_piece = [&](int item, int plus, int count) {
        add(item, count);
        if (plus > 0) add(1000 + item, count * plus);
    };
    for (int use = 0; use < 10'000; ++use) {
        const PotKind kind = any(2) ? PotKind::weapon : PotKind::armour;
        switch (any(5)) {
        case 0: { // found and earned on the way
            const int item = any(2) ? 75 + any(45) : 120 + any(90), plus = any(60);
            const std::array para{static_cast<short>(plus)};
            const int place =
                item < 120 ? add_have_wep_item(game, item, 0, para) : add_have_amr_item(game, item, 0, para);
            // A negative place means the piece was not taken, so nothing is booked.
            if (place >= 0) add_piece(item, plus, 1);
            hen_gold_add(game, any(20'000));
            expected_gold = gold();
            reach(any(40), 20 * (1 + any(5)));
            break;
        }
        case 1: {
            // The price is read first; after a raise the function would give that of the next one.
            const int role = any(40), cost = GetShoukaGold(game, role);
            if (!ShoukaOk(game, role)) break;
            expected_gold -= cost;
            ++raises;
            break;
        }
        case 2: {
            list_material(game, kind);
            // With nothing listed, any place is tried, even an empty one.
            const int place = game.have_item_list_max ? game.have_item_list[any(game.have_item_list_max)] : any(150);
            const int item = kind == PotKind::weapon ? GetWeaponItemID(game, place) : GetArmorItemID(game, place);
            const int record = kind == PotKind::weapon ? GetWeaponParamIdx(game, place) : GetArmorParamIdx(game, place);
            // Item numbers below 120 are weapons, the others armour. An empty place has no record
            // to read from.
            const int plus =
                item < 0 ? 0 : (item < 120 ? get_wep_param : get_amr_param)(game, record, piece_field::plus);
            // Ring, item and plus are all read before the conversion, which empties the place.
            const int ring = ring_of_material(game, kind, place);
            if (!tubo_conversion_item(game, kind, place)) break;
            add_piece(item, plus, -1);
            add(ring, 1);
            ++rings;
            break;
        }
        default: {
            set_tubo_ring_list(game);
            // May ask for the entry just past the list's end, which has to be harmless.
            const GrowingRing ring = ring_in_list(game, any(game.have_item_list_max + 1));
            set_tubo_lvup_list(game, ring.item);
            for (int i = any(4); i > 0 && game.have_item_list_max > 0; --i)
                choose_food(game, ring.item, any(game.have_item_list_max));
            if (any(2)) choose_enough_food(game, ring.item);
            // The chosen pieces are noted beforehand, since growing the ring uses them up.
            std::vector<std::pair<int, int>> food;
            for (int e = 0; e < game.have_item_list_max; ++e) {
                if (!game.shop_buy_num_list[e]) continue;
                const int place = game.have_item_list[e];
                food.emplace_back(game.shop_item_list[e],
                                  is_weapon_entry(game, e)
                                      ? get_wep_param(game, GetWeaponParamIdx(game, place), piece_field::plus)
                                      : get_amr_param(game, GetArmorParamIdx(game, place), piece_field::plus));
            }
            if (!TuboRingLvUp(game, ring)) break;
            for (const auto& [item, plus] : food) add_piece(item, plus, -1);
            add(ring.item, -1);
            // A ring's next stage is the item number after it.
            add(ring.item + 1, 1);
            ++grown;
        }
        }
        // Done in about one round of three, so the other actions also run while gaps from used
        // pieces are still there.
        if (any(3) == 0) close_pot(game);
        ASSERT_EQ(gold(), expected_gold) << use;
        ASSERT_EQ(belongings(game), expected) << use;
    }
    close_pot(game);
    EXPECT_EQ(kakin_dat_get(game), stones);
    // Without these lower limits the test would pass even if every action had been refused.
    EXPECT_GT(raises, 20);
    EXPECT_GT(rings, 100);
    EXPECT_GT(grown, 20);
}

}
