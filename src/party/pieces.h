// Weapons and armour are kept alike, each kind in a store of its own; these operations serve both.
#pragma once

#include "data/equipment.h"
#include "party/party.h"

struct PieceStore {
    int first_item, end_item;
    Span held, in_shops, records;
    int first_slot, end_slot; // equipment slots that wear its pieces
    int first_worn;           // list index of what character 0 wears
};
inline constexpr PieceStore weapons{75, 120, word.weapons_held, word.weapons_in_shops, word.weapon_records, 0, 1, 180};
inline constexpr PieceStore armour{120, 210, word.armour_held, word.armour_in_shops, word.armour_records, 1, 3, 210};

constexpr int owned_pieces = 150, record_length = 12;
constexpr int wearers = 5; // characters whose worn pieces have records
constexpr int slot_locked = 38, countable_slots = 3;
constexpr int first_head_armour = 167, first_ring = 210, first_key_item = 438, item_count = 534; // ids

constexpr bool is_in(const PieceStore& store, int item) { return item >= store.first_item && item < store.end_item; }
constexpr const PieceStore* store_of(int item)
{
    return is_in(weapons, item) ? &weapons : is_in(armour, item) ? &armour : nullptr;
}
constexpr const PieceStore& store_of_slot(int slot) { return slot == 0 || slot == 5 ? weapons : armour; }

struct Piece {
    int item, record; // record 0: it has none
};
constexpr Piece no_piece{-1, 0};
constexpr Piece piece_of_entry(const PieceStore& store, short entry)
{
    const auto bits = static_cast<std::uint16_t>(entry);
    return entry == -1 ? no_piece : Piece{(bits & 0xFF) + store.first_item, bits >> 8};
}
constexpr short entry_of(const PieceStore& store, Piece piece)
{
    return static_cast<short>(piece.record << 8 | ((piece.item - store.first_item) & 0xFF));
}

constexpr int worn_index(int slot, int character) // the list index of what somebody wears
{
    const PieceStore& store = store_of_slot(slot);
    return store.first_worn + wearers * (slot - store.first_slot) + character;
}
Piece piece_at(const Rules& game, const PieceStore& store, int list_idx); // held, in a shop, or worn
bool is_favourite(const Rules& game, const PieceStore& store, int list_idx);
Piece worn_piece(const Rules& game, int slot, int character);

int get_param(const Rules& game, const PieceStore& store, int record, int field);
void set_param(Rules& game, const PieceStore& store, int record, int field, int value);
void write_record(Rules& game, const PieceStore& store, int record, std::span<const short> para);
std::array<short, 14> parameters(const Rules& game, const PieceStore& store, int record); // to make a copy from

int owned(const Rules& game, const PieceStore& store);
int capacity(const Rules& game, const PieceStore& store);
int free_room(const Rules& game, const PieceStore& store);

int new_record(Rules& game, const PieceStore& store, std::span<const short> para); // 0 when there is no room
void free_record(Rules& game, const PieceStore& store, int record);
void free_lost_records(Rules& game, const PieceStore& store);

int list_piece(Rules& game, const PieceStore& store, Piece piece); // its list index, -1 when there is no room
int list_index(const Rules& game, const PieceStore& store, Piece piece);
void unlist(Rules& game, const PieceStore& store, int list_idx);
void close_gaps(Rules& game, const PieceStore& store);

int filled_slots(const Rules& game, const PieceStore& store, int record);
int strength_of_record(const Rules& game, const PieceStore& store, int record); // plus value and evolution
int price_rate(const Rules& game, const PieceStore& store, int record);
