// Which monsters fight together. A story's battle has its group; all others are drawn until the party has enough to do,
// and now and then a shell, a nut or somebody of metal joins them.
#include "battle/rules/enemies/making.h"
#include "core/random.h"
#include "core/table.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "field/control.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Fills now_monster_group_tbl, whose nine places hold a monster each or a negative number for
// nobody. BtlEmyGroupSet copies a fixed formation for battle numbers from random_groups on; below
// that it draws monsters until their area scores reach a budget and then lets guests join at the
// end. mst_no_keep_tbl_idx counts the kinds met on the way and decides whether more guests may
// come. BtlEmyDatainit should run first, since drawing writes only the places it uses.
constexpr int most_enemies = 9;

int budget_of(Rules& game, const RandomGroup& group)
{
    // Both ends are included: least 3 and most 5 give 3 + roll % 3, so 3, 4 or 5. Equal ends use
    // up no random number.
    return group.least == group.most ? group.least : group.least + srnd(game) % (group.most - group.least + 1);
}

void remember_kind(Rules& game, int monster)
{
    if (IsBtlEmyKeepSet(game, monster)) return;
    if (game.mst_no_keep_tbl_idx < game.mst_no_keep_tbl.size())
        game.mst_no_keep_tbl[game.mst_no_keep_tbl_idx] = static_cast<short>(monster);
    // The count goes on even when the table is full, so it can exceed the table's size;
    // IsBtlEmyKeepSet allows for that.
    ++game.mst_no_keep_tbl_idx;
}

int draw_usual_ones(Rules& game, int battle)
{
    constexpr int most_tries = 201;
    const RandomGroup& group = row(monster_group_tbl, battle);
    const int budget = budget_of(game, group);
    float sum = 0;
    int count = 0, limited = 0;
    for (int tries = 0; static_cast<int>(sum) < budget && count < most_enemies; ++tries) {
        short& place = game.now_monster_group_tbl[count];
        // Draws that are turned down count as tries too. If luck or the table never fills the
        // budget, monster 0 takes the open place and the drawing ends.
        if (tries == most_tries) {
            place = 0;
            return count + 1;
        }
        place = static_cast<short>(BtlEmyNoGet(game, battle));
        if (place < 0) continue;
        // The counter rises only for the limited monster. With a limit of 1 the first passes (0 >=
        // 1 is false) and the second is refused.
        if (place == group.limited && group.limit >= 0 && limited++ >= group.limit) {
            place = -1;
            continue;
        }
        remember_kind(game, place);
        // The sum is cut to a whole number for the comparison: with a budget of 2, one score of
        // 1.5 counts as 1 and another monster is drawn, which brings it to 3.
        sum += BtlEmyAreaScoreGet(place);
        ++count;
    }
    return count;
}

// The best ranks are rare.
int lowered_rank(Rules& game, int rank)
{
    constexpr int stays = 75;
    // Each step down has a chance of 25 in 100 and the first failure ends it. From rank 2 that is
    // 75 % for 2, 18.75 % for 1 and 6.25 % for 0.
    for (int tries = rank; tries > 0 && rank > 0 && srnd(game) % 100 >= stays; --tries) --rank;
    return rank;
}

int BtlEmyHakoNoGet(Rules& game, int best)
{
    constexpr int rare_chance = 25;
    const int rank = lowered_rank(game, best);
    const bool rare = by_chance(game, rare_chance) && variants_appear(game);
    return (rare ? first_mimic : first_shell) + rank;
}
int BtlEmyIwaNoGet(Rules& game, int best) { return first_nut + lowered_rank(game, best); }
int metal_monster(Rules&, int rank) { return first_of_metal + rank; }

int BtlEmyHakoRandomGet(Rules& game) { return soubi_kouka_chk(game, -1, worn::more_boxes) + 15; }
int BtlEmyIwaRandomGet(Rules& game) { return static_cast<short>(soubi_kouka_chk(game, -1, worn::more_rocks)) + 15; }
int BtlEmyMetalRandomGet(Rules&) { return 10; }

// One sort of guest: its chance in per cent for each try, the best rank it may have (negative for
// none), the member that holds the number of tries, and what picks the monster.
struct Guest {
    int (*chance)(Rules&);
    int (*best_rank)(Rules&, bool);
    sbyte BattlersState::*tries;
    int (*monster)(Rules&, int best_rank);
};
constexpr std::array<Guest, 3> guests{{
    {BtlEmyHakoRandomGet, haichi_kibako_idx, &BattlersState::emy_takara_num, BtlEmyHakoNoGet},
    {BtlEmyIwaRandomGet, haichi_iwa_idx, &BattlersState::emy_iwa_num, BtlEmyIwaNoGet},
    {BtlEmyMetalRandomGet, haichi_metal_idx, &BattlersState::emy_metal_num, metal_monster},
}};

void add_guests(Rules& game, int count)
{
    constexpr int most_kinds = 4, sure = 100; // others only join two and more
    for (const Guest& guest : guests) {
        // The limit of kinds is looked at once per sort of guest, not per try, so the tries of one
        // sort may still carry the count past it.
        if (count >= most_enemies || game.mst_no_keep_tbl_idx >= most_kinds) return;
        const int chance = guest.chance(game);
        if (chance < sure && count < 2) continue;
        const int rank = guest.best_rank(game, false);
        if (rank < 0) continue;
        for (int tries = game.*guest.tries; tries > 0; --tries) {
            // The roll comes before the check for room, so each try uses a random number even when
            // the group is full.
            if (srnd(game) % 100 >= chance || count >= most_enemies) continue;
            game.now_monster_group_tbl[count++] = static_cast<short>(guest.monster(game, rank));
            // Each guest counts as a kind of its own, even if the same monster joined before.
            ++game.mst_no_keep_tbl_idx;
        }
    }
}

}

bool variants_appear(const Rules& game)
{
    constexpr int from_chapter_on = 135;
    return game.scr_hensu[word.story] >= from_chapter_on;
}

void BtlEmyDatainit(Rules& game)
{
    game.mst_no_keep_tbl = {};
    game.now_monster_group_tbl.fill(-1);
    game.mon_set_area_tbl.fill(-1);
}

void BtlEmyGroupSet(Rules& game, int battle)
{
    constexpr int middle = 4;
    auto& group = game.now_monster_group_tbl;
    if (battle >= random_groups) {
        group = row_or(formation_tbl, battle - random_groups);
        const bool exists =
            battle < group_count && std::ranges::any_of(group, [](int monster) { return monster >= 0; });
        if (exists) return;
        group.fill(-1);
        group[middle] = 0; // a battle without a group would never begin
        return;
    }
    game.mst_no_keep_tbl_idx = 0;
    const int count = draw_usual_ones(game, battle);
    // A budget of 0 or less draws nobody; monster 0 then stands in the first place, and guests are
    // added behind it.
    if (count == 0) group[0] = 0;
    add_guests(game, std::max(count, 1));
}

int BtlEmyNoGet(Rules& game, int battle)
{
    constexpr std::array chances{40, 66, 90, 100};
    const int roll = srnd(game) % 100;
    // The chances are running totals: a roll of 39 takes the first monster, 40 the second, 66 the
    // third and 90 the fourth. The entry may be negative, which draw_usual_ones draws again.
    const auto found = std::ranges::find_if(chances, [&](int chance) { return roll < chance; });
    return row(monster_group_tbl, battle).monsters[found - chances.begin()];
}

float BtlEmyAreaScoreGet(int monster)
{
    constexpr std::array<float, 5> scores{1, 1.5f, 9, 2, 2}; // by enemy_size
    return row_or(scores, monster_data(monster).size, 1);
}

bool IsBtlEmyKeepSet(const Rules& game, int monster)
{
    const auto begin = game.mst_no_keep_tbl.begin();
    const auto end = begin + std::min<std::size_t>(game.mst_no_keep_tbl_idx, game.mst_no_keep_tbl.size());
    return std::find(begin, end, monster) != end;
}

bool otameshi_group_chk(const Rules& game)
{
    const int battle = battle_of(game);
    return (battle >= 100 && battle <= 110) || battle == 999;
}
