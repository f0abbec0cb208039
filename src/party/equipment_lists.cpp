// Lists of weapons and armour on screen, all in one order: by item, then by filled slots, then by plus value.
#include "core/table.h"
#include "data/items.h"
#include "party/stats.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace {

// Entries beyond the size of the list are dropped silently.
void append(Rules& game, int entry)
{
    if (game.have_item_list_max < static_cast<int>(game.have_item_list.size()))
        game.have_item_list[game.have_item_list_max++] = static_cast<short>(entry);
}

// A view into the list itself, so sorting it reorders the entries in place and leaves those before
// `start` where they are.
std::span<short> list_from(Rules& game, int start)
{
    return std::span(game.have_item_list).subspan(start, game.have_item_list_max - start);
}

// Entries may be places in the bag or worn ones, as long as piece_at understands them. The keys
// are gathered once, so the comparison does no lookups.
void sort_pieces(const Rules& game, const PieceStore& store, std::span<short> list)
{
    struct Key {
        int item, slots, plus;
        short entry;
    };
    std::vector<Key> keys;
    for (const short entry : list) {
        const Piece piece = piece_at(game, store, entry);
        keys.push_back({piece.item, filled_slots(game, store, piece.record),
                        get_param(game, store, piece.record, piece_field::plus), entry});
    }
    // Works only together with the stable sort: of equal pieces at places 4 and 9, 9 is listed
    // first.
    std::reverse(keys.begin(), keys.end()); // of equal pieces the one found last comes first
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) {
        return std::tie(a.item, a.slots, a.plus) < std::tie(b.item, b.slots, b.plus);
    });
    std::transform(keys.begin(), keys.end(), list.begin(), [](const Key& key) { return key.entry; });
}

// Word 0 stands for no condition at all.
bool is_the_players(const Rules& game, const JoinCondition& joined)
{
    return joined.word == 0 || game.scr_hensu[joined.word] >= joined.minimum;
}

}

// For things to wear, `amount` is a set of bits, one per character: 5 lets characters 0 and 2 wear
// it. The test for a negative item comes first, because the others look the item up.
bool may_wear(int character, int slot, int item)
{
    return item >= 0 && fits(slot, item) && item_data(item).amount >> character & 1;
}

// What an entry means depends on the slot: an item id for slots 3 and 4, a place in the bag for
// the others. In both cases take_off leads the list when something is worn.
void soubi_list_set(Rules& game, int character, int slot)
{
    game.have_item_list_max = 0;
    const int worn = worn_piece(game, slot, character).item;
    game.nowSoubiIdx = static_cast<short>(worn);
    if (worn >= 0) append(game, take_off);
    if (slot == 3 || slot == 4) {
        // Runs through the ids in ascending order, so this list needs no sorting.
        for (int item = first_ring; item < first_key_item; ++item)
            if (may_wear(character, slot, item) && item_get(game, item, 0) > 0) append(game, item);
        return;
    }
    const PieceStore& store = store_of_slot(slot);
    for (int place = 0; place < owned_pieces; ++place)
        if (may_wear(character, slot, piece_at(game, store, place).item)) append(game, place);
    // The comparison gives 1 when take_off was added and 0 otherwise, which keeps take_off out of
    // the sort.
    sort_pieces(game, store, list_from(game, worn >= 0));
}

// Worn weapons come first in the order of the characters, then the bag's in sorted order. Weapons
// evolved more than once are left out of both parts.
void wep_list_set(Rules& game)
{
    constexpr int most_evolved = 1;
    const auto listed = [&](Piece piece) {
        return is_in(weapons, piece.item) &&
               get_param(game, weapons, piece.record, piece_field::evolution) <= most_evolved;
    };
    game.have_item_list_max = 0;
    for (int c = 0; c < wearers; ++c)
        if (hen_narabi_idx_get(game, c, -1) >= 0 && is_the_players(game, row_or(soubi_wep_chk_tbl, c)) &&
            listed(worn_piece(game, 0, c)))
            append(game, worn_index(0, c));
    // Remembers where the worn entries end, so that only those from the bag are sorted.
    const int worn = game.have_item_list_max;
    for (int place = 0; place < owned_pieces; ++place)
        if (listed(piece_at(game, weapons, place))) append(game, place);
    sort_pieces(game, weapons, list_from(game, worn));
}

void amr_list_set(Rules& game, int head)
{
    const int slot = head ? 2 : 1;
    const auto listed = [&](Piece piece) {
        // Both sides are truth values, so a single test picks head armour when `head` is set and
        // body armour when it is not.
        return is_in(armour, piece.item) && (piece.item >= first_head_armour) == (head != 0);
    };
    game.have_item_list_max = 0;
    for (int i = 0; i < player_num_get(game); ++i) {
        const int c = party_member(game, i);
        if (is_the_players(game, row_or(head ? soubi_helm_chk_tbl : soubi_amr_chk_tbl, c)) &&
            listed(worn_piece(game, slot, c)))
            append(game, worn_index(slot, c));
    }
    const int worn = game.have_item_list_max;
    for (int place = 0; place < owned_pieces; ++place)
        if (listed(piece_at(game, armour, place))) append(game, place);
    sort_pieces(game, armour, list_from(game, worn));
}

void wep_sort_list(const Rules& game, std::span<short> list) { sort_pieces(game, weapons, list); }
void amr_sort_list(const Rules& game, std::span<short> list) { sort_pieces(game, armour, list); }
