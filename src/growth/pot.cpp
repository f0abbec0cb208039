/*
 * Finds the pieces that can become rings and carries out the change. list_material puts their
 * places in the bag, not their items, into the shared list, and tubo_conversion_item expects such
 * a place. It takes the piece, adds the ring and counts both a play record and a mission.
 */
#include "growth/pot.h"

#include "data/rings.h"
#include "extras/extras.h"
#include "party/pieces.h"

#include <span>

namespace {

constexpr int most_rings = 99, mission_of_new_rings = 12, rings_made = 1198; // a play record

const PieceStore& store_of(PotKind kind) { return kind == PotKind::weapon ? weapons : armour; }

}

int ring_of_material(const Rules& game, PotKind kind, int place)
{
    const int item = piece_at(game, store_of(kind), place).item;
    return item < 0 ? -1 : pot_ring(item);
}

void list_material(Rules& game, PotKind kind)
{
    const PieceStore& store = store_of(kind);
    const int places = capacity(game, store);
    game.have_item_list_max = 0;
    for (int place = 0; place < places; ++place)
        if (ring_of_material(game, kind, place) >= 0 && !is_favourite(game, store, place))
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(place);
    // Sorts just the part filled above; entries behind it are left from earlier lists.
    const auto list = std::span(game.have_item_list).first(game.have_item_list_max);
    (kind == PotKind::weapon ? wep_sort_list : amr_sort_list)(game, list);
}

bool has_room_for_ring(const Rules& game, int ring) { return item_get(game, ring, 0) < most_rings; }

bool tubo_conversion_item(Rules& game, PotKind kind, int place)
{
    const int ring = ring_of_material(game, kind, place);
    // All reasons to refuse are checked before the piece is deleted, so a refusal leaves bag and
    // counters alone.
    if (ring < 0 || is_favourite(game, store_of(kind), place) || !has_room_for_ring(game, ring)) return false;
    (kind == PotKind::weapon ? del_have_wep_item_list : del_have_amr_item_list)(game, place, 0);
    AddItem(game, ring, 1);
    Update_Counter(game, rings_made, 1);
    PanelMissionCounterAdd(game, mission_of_new_rings, 1);
    return true;
}

void close_pot(Rules& game)
{
    del_have_wep_item_list(game, 0, 1);
    del_have_amr_item_list(game, 0, 1);
}
