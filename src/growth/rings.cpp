/*
 * Works out which rings can grow and what they may eat, and carries out the growth. The game's own
 * lists hold everything between the calls: set_tubo_ring_list() fills them with rings, and
 * set_tubo_lvup_list() overwrites them with weapons and armour and sets the total to 0.
 * choose_food() marks entries and keeps shop_all_price as the sum of the marked ones, which
 * CanRingLvUp() compares with the ring's need. TuboRingLvUp() reads those marks, so it has to run
 * while the food list still stands.
 */
#include "growth/rings.h"

#include "core/table.h"
#include "data/rings.h"
#include "extras/extras.h"
#include "party/pieces.h"

#include <algorithm>
#include <span>

namespace {

constexpr int most_rings = 99;
constexpr int ring_slots = 2, first_ring_slot = 3, mission_of_grown_rings = 28;

// Answers 0 when the place holds no piece. The table is counted from the first weapon for armour
// too, and the plus adds that many percent, rounded down: a base of 50 with a plus of 25 gives 50
// + 12 = 62.
int worth(const Rules& game, const PieceStore& store, int place)
{
    const auto [item, record] = piece_at(game, store, place);
    if (item < 0) return 0;
    const int base = row_or(soubiExpAddToRing, item - weapons.first_item);
    return base + base * get_param(game, store, record, piece_field::plus) / 100;
}

void list_pieces(Rules& game, int ring, const PieceStore& store)
{
    // The armour is appended behind the weapons, so only the entries from here on are sorted and
    // the two kinds never mix.
    const int start = game.have_item_list_max, places = capacity(game, store);
    for (int place = 0; place < places; ++place)
        if (worth(game, store, place) > 0 && !is_favourite(game, store, place))
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(place);
    const auto pieces = std::span(game.have_item_list).subspan(start, game.have_item_list_max - start);
    (&store == &weapons ? wep_sort_list : amr_sort_list)(game, pieces);
    // The lists run side by side by entry, so these are filled only after sorting has settled the
    // order of the places.
    for (int i = start; i < game.have_item_list_max; ++i) {
        const int place = game.have_item_list[i], item = piece_at(game, store, place).item;
        game.shop_item_list[i] = static_cast<short>(item);
        game.shop_price_list[i] = worth(game, store, place) * (IsRingExpUp(ring, item) ? 3 : 1);
        game.shop_buy_num_list[i] = 0;
    }
}

}

int GetCharaAcc(const Rules& game, int character, int slot)
{
    return game.scr_hensu[word.worn[first_ring_slot + slot][character]];
}

void SetCharaAcc(Rules& game, int character, int slot, int ring)
{
    game.scr_hensu[word.worn[first_ring_slot + slot][character]] = static_cast<short>(ring);
}

bool has_room_for_next_grade(const Rules& game, int ring) { return get_have_item_num(game, ring + 1, 0) < most_rings; }

void set_tubo_ring_list(Rules& game)
{
    game.have_item_list_max = 0;
    // A wearer packs character and slot into one number: character 3 with slot 1 gives 3 * 2 + 1 =
    // 7, which TuboRingLvUp() takes apart again with / and %.
    const auto add = [&](int ring, int wearer) {
        if (GetRingExp(ring) == 0) return;
        game.have_item_list[game.have_item_list_max] = static_cast<short>(ring);
        game.shop_item_list[game.have_item_list_max++] = static_cast<short>(wearer);
    };
    for (int i = 0; i < player_num_get(game); ++i)
        for (int slot = 0; slot < ring_slots; ++slot)
            if (const int character = party_member(game, i); character >= 0)
                add(GetCharaAcc(game, character, slot), character * ring_slots + slot);
    for (int ring = first_ring; ring < first_key_item; ++ring)
        if (get_have_item_num(game, ring, 1) > 0) add(ring, -1);
}

GrowingRing ring_in_list(const Rules& game, int entry)
{
    if (entry < 0 || entry >= game.have_item_list_max) return {};
    return {game.have_item_list[entry], game.shop_item_list[entry]};
}

int GetWeaponRingExp(const Rules& game, int place) { return worth(game, weapons, place); }
int GetArmorRingExp(const Rules& game, int place) { return worth(game, armour, place); }

bool IsRingExpUp(int ring, int piece)
{
    const auto& favourites = ring_data(ring).favourites;
    return std::ranges::find(favourites, piece) != favourites.end();
}

void set_tubo_lvup_list(Rules& game, int ring)
{
    game.have_item_list_max = game.shop_all_price = 0;
    for (const PieceStore* store : {&weapons, &armour}) list_pieces(game, ring, *store);
}

bool is_weapon_entry(const Rules& game, int entry) { return is_in(weapons, game.shop_item_list[entry]); }

bool CanRingLvUp(const Rules& game, int ring) { return game.shop_all_price >= GetRingExp(ring); }

bool choose_food(Rules& game, int ring, int entry)
{
    short& chosen = game.shop_buy_num_list[entry];
    // Taking a piece off always works, but adding stops once the need is met. The last piece may
    // overshoot: with 90 of 100 chosen, a piece worth 30 still goes in and makes 120.
    if (!chosen && CanRingLvUp(game, ring)) return false;
    game.shop_all_price += chosen ? -game.shop_price_list[entry] : game.shop_price_list[entry];
    chosen = !chosen;
    return true;
}

bool choose_enough_food(Rules& game, int ring)
{
    if (CanRingLvUp(game, ring)) return false;
    for (int entry = 0; entry < game.have_item_list_max && !CanRingLvUp(game, ring); ++entry)
        if (!game.shop_buy_num_list[entry]) choose_food(game, ring, entry);
    return true;
}

bool TuboRingLvUp(Rules& game, GrowingRing ring)
{
    const int next = ring.item + 1;
    // All of this is tested before anything changes. A need of 0 has to be tested apart, because
    // CanRingLvUp() would pass it with nothing chosen.
    if (GetRingExp(ring.item) == 0 || !CanRingLvUp(game, ring.item) || !has_room_for_next_grade(game, ring.item))
        return false;
    if (ring.wearer < 0) {
        AddItem(game, ring.item, -1);
        AddItem(game, next, 1);
    } else {
        const int character = ring.wearer / ring_slots;
        SetCharaAcc(game, character, ring.wearer % ring_slots, next);
        all_stat_add(game, character, 1);
    }
    for (int entry = 0; entry < game.have_item_list_max; ++entry)
        if (game.shop_buy_num_list[entry])
            (is_weapon_entry(game, entry) ? del_have_wep_item_list
                                          : del_have_amr_item_list)(game, game.have_item_list[entry], 0);
    PanelMissionCounterAdd(game, mission_of_grown_rings, 1);
    return true;
}
