/*
 * Keeps weapons and armour in the game's shared word array, each kind in a store with a list of
 * held entries and a table of twelve-word records. An entry packs an item and a record number into
 * one short, and the record holds what sets two pieces of the same item apart. Adding a piece
 * claims a free record, fills it and then lists it; deleting goes the other way. Counts and the
 * search for lost records look at held and worn pieces together. The general operations take a
 * store, and the named functions at the end bind them to one kind.
 */
#include "party/pieces.h"

#include "core/table.h"
#include "data/new_pieces.h"

#include <algorithm>
#include <bitset>

namespace {

constexpr int stock_begins = owned_pieces; // list index of the first piece in a shop
constexpr int more_weapons_item = 482, more_armour_item = 483;

// How a field lies in its record.
struct Field {
    // Offset in words from the start of the record. Two fields may share a word: 5 is the high
    // byte and 11 the low byte of word 5.
    sbyte word;
    enum Part : sbyte { none, whole, high_byte, low_byte, low_bits, top_bits } part;
};
// The index is the field number. Fields 8 to 10 have no place, so they read as 0 and writing them
// does nothing. Field 21 is the top four bits of the word whose lower twelve are field 1.
constexpr std::array<Field, 22> fields{
    {{0, Field::whole},     {1, Field::low_bits},  {2, Field::whole},     {3, Field::whole},      {4, Field::whole},
     {5, Field::high_byte}, {6, Field::high_byte}, {7, Field::high_byte}, {0, Field::none},       {0, Field::none},
     {0, Field::none},      {5, Field::low_byte},  {6, Field::low_byte},  {7, Field::low_byte},   {8, Field::high_byte},
     {8, Field::low_byte},  {9, Field::high_byte}, {9, Field::low_byte},  {10, Field::high_byte}, {10, Field::low_byte},
     {11, Field::whole},    {1, Field::top_bits}}};

// Each byte 0x26 is 38, the value of slot_locked, so the byte fields 14 to 19 start out locked
// until parameters overwrite them.
constexpr std::array<short, record_length> fresh_record{0, 0, 0, 0, 0, 0, 0, 0, 0x2626, 0x2626, 0x2626, 0};
// The eleven words after the -1 are zero, so freeing a record also wipes its old values.
constexpr std::array<short, record_length> free_mark{-1};

bool has_record(const PieceStore& store, int record)
{
    // Records count from 1 because 0 means that a piece has none. The bound is the whole table, of
    // which is_owned_record accepts the first 150.
    return record >= 1 && record <= store.records.length / record_length;
}

// Record 3 starts 24 words in. The number is not checked here: record 0 would give an offset of
// -12.
int record_word(const PieceStore& store, int record) { return store.records[record_length * (record - 1)]; }
bool is_owned_record(int record) { return record >= 1 && record <= owned_pieces; }

std::span<short> held_list(Rules& game, const PieceStore& store)
{
    return std::span(game.scr_hensu).subspan(store.held, store.held.length);
}

std::span<const short> held_list(const Rules& game, const PieceStore& store)
{
    return std::span(game.scr_hensu).subspan(store.held, store.held.length);
}

// What heroes wear who are still to join counts neither as owned nor as room.
int worn_by_strangers(const Rules& game, const PieceStore& store)
{
    // Indexed by equipment slot. A condition with word 0 does not count; any other counts while
    // its word is below the minimum, so with a minimum of 5 a value of 4 counts and 5 does not.
    constexpr std::array conditions{&soubi_wep_chk_tbl, &soubi_amr_chk_tbl, &soubi_helm_chk_tbl};
    int count = 0;
    for (int slot = store.first_slot; slot < store.end_slot; ++slot)
        for (const JoinCondition& joined : *conditions[slot])
            count += joined.word != 0 && game.scr_hensu[joined.word] < joined.minimum;
    return count;
}

}

Piece worn_piece(const Rules& game, int slot, int character)
{
    const int item = game.scr_hensu[word.worn[slot][character]];
    const bool is_ring = item >= first_ring && item < first_key_item;
    // Rings have no records. An item that is no ring is treated as nothing worn in these two
    // slots.
    if (slot == 3 || slot == 4) return is_ring ? Piece{item, 0} : no_piece;
    if (!is_in(store_of_slot(slot), item)) return no_piece; // what was never filled may hold 0
    // Slot 5 also holds weapons, but its pieces come back with record 0, as do those of characters
    // past the first five.
    const bool recorded = slot < 3 && character < wearers;
    return {item, recorded ? game.scr_hensu[word.worn_record[slot][character]] : 0};
}

Piece piece_at(const Rules& game, const PieceStore& store, int list_idx)
{
    // Worn pieces follow in groups of five per slot: for armour, index 217 is 7 past 210, which
    // gives slot 2 and character 2.
    const int slot = store.first_slot + (list_idx - store.first_worn) / wearers;
    // The lower bound must be tested as well, since division rounds toward zero: armour index 208
    // would otherwise also come out as slot 1.
    if (list_idx >= store.first_worn && slot < store.end_slot)
        return worn_piece(game, slot, (list_idx - store.first_worn) % wearers);
    if (list_idx < 0 || list_idx >= stock_begins + store.in_shops.length) return no_piece;
    return piece_of_entry(store, game.scr_hensu[store.held[list_idx]]); // the shops' list follows the held one
}

int get_param(const Rules& game, const PieceStore& store, int record, int field)
{
    // A bad record or field reads as -1, which a signed field may also hold, so the result alone
    // does not prove an error.
    if (!has_record(store, record) || field < 0 || field >= static_cast<int>(fields.size())) return -1;
    const auto [offset, part] = fields[field];
    // Kept as a signed short so that a high byte keeps its sign: 0xFF05 gives -1 for the high byte
    // and 5 for the low one.
    const short value = game.scr_hensu[record_word(store, record) + offset];
    switch (part) {
    case Field::whole: return value;
    case Field::high_byte: return value >> 8;
    case Field::low_byte: return static_cast<sbyte>(value);
    case Field::low_bits: return value & 0xFFF;
    // The mask removes the sign bits that the shift drags in: 0xF123 gives 15, not -1.
    case Field::top_bits: return value >> 12 & 0xF;
    case Field::none: break;
    }
    return 0;
}

bool is_favourite(const Rules& game, const PieceStore& store, int list_idx)
{
    return get_param(game, store, piece_at(game, store, list_idx).record, piece_field::favourite) != 0;
}

void set_param(Rules& game, const PieceStore& store, int record, int field, int value)
{
    if (!has_record(store, record) || field < 0 || field >= static_cast<int>(fields.size())) return;
    const auto [offset, part] = fields[field];
    short& target = game.scr_hensu[record_word(store, record) + offset];
    // Changes the masked bits and keeps the field that shares the word. Setting the high byte of
    // 0x1234 to 0x56 gives 0x5634, and a value too wide for its field is cut.
    const auto replace = [&](int mask, int bits) { target = static_cast<short>((target & ~mask) | (bits & mask)); };
    switch (part) {
    case Field::whole: return replace(0xFFFF, value);
    case Field::high_byte: return replace(0xFF00, value << 8);
    case Field::low_byte: return replace(0xFF, value);
    case Field::low_bits: return replace(0xFFF, value);
    case Field::top_bits: return replace(0xF000, value << 12);
    case Field::none: break;
    }
}

// The order in which parameters describe a new piece.
constexpr std::array<sbyte, 14> parameter_fields{1, 14, 2, 15, 3, 16, 4, 17, 5, 18, 6, 19, 7, 20};

void write_record(Rules& game, const PieceStore& store, int record, std::span<const short> para)
{
    // Word 0 turns from -1 to 0 here, which is what marks the record as taken. Fields that para
    // leaves out keep these defaults.
    std::copy(fresh_record.begin(), fresh_record.end(), &game.scr_hensu[record_word(store, record)]);
    // A short para fills just the first fields, and extra values are ignored. The last parameter
    // goes to word 11 and is cut to twelve bits.
    for (std::size_t i = 0; i < std::min(para.size(), parameter_fields.size()); ++i)
        set_param(game, store, record, parameter_fields[i], i == 13 ? para[i] & 0xFFF : para[i]);
}

// Uses the order that write_record reads, so the result can be passed straight to it. Fields 0, 11
// to 13 and 21 are not included and start at 0 in a copy.
std::array<short, 14> parameters(const Rules& game, const PieceStore& store, int record)
{
    std::array<short, 14> para;
    for (std::size_t i = 0; i < para.size(); ++i)
        para[i] = static_cast<short>(get_param(game, store, record, parameter_fields[i]));
    return para;
}

int owned(const Rules& game, const PieceStore& store)
{
    const auto held = held_list(game, store);
    // Held entries count whether or not they have a record, while worn pieces need one.
    int count = static_cast<int>(held.size() - std::count(held.begin(), held.end(), -1));
    for (int slot = store.first_slot; slot < store.end_slot; ++slot)
        for (int c = 0; c < wearers; ++c) count += worn_piece(game, slot, c).record > 0;
    return count - worn_by_strangers(game, store);
}

int capacity(const Rules& game, const PieceStore& store)
{
    // The store is told apart by its address, so callers must pass weapons or armour itself; a
    // copy of weapons would be taken for armour.
    const int growths = get_have_item_num(game, &store == &weapons ? more_weapons_item : more_armour_item, 0);
    // Three growths and one stranger's piece give 100 + 30 - 1 = 129. The limit of 150 is the
    // number of owned records.
    return std::min(100 + 10 * growths - worn_by_strangers(game, store), owned_pieces);
}

int free_room(const Rules& game, const PieceStore& store)
{
    return std::max(0, capacity(game, store) - owned(game, store));
}

void free_record(Rules& game, const PieceStore& store, int record)
{
    // Ignoring other numbers lets callers pass the record 0 of an empty place, and keeps records
    // beyond the owned ones intact.
    if (is_owned_record(record))
        std::copy(free_mark.begin(), free_mark.end(), &game.scr_hensu[record_word(store, record)]);
}

// Marks each record that a held or worn piece refers to, then frees the rest. A record just
// claimed but not yet listed or worn counts as lost, so it must be placed before this runs again,
// which new_record does on every call.
void free_lost_records(Rules& game, const PieceStore& store)
{
    // An entry has eight bits for its record, hence 256 places. Pieces without a record set bit 0,
    // which the sweep from 1 ignores.
    std::bitset<256> used;
    for (int slot = store.first_slot; slot < store.end_slot; ++slot)
        for (int c = 0; c < wearers; ++c) used.set(worn_piece(game, slot, c).record & 0xFF);
    for (const short entry : held_list(game, store)) used.set(piece_of_entry(store, entry).record);
    for (int record = 1; record <= owned_pieces; ++record)
        if (!used[record] && game.scr_hensu[record_word(store, record)] != -1) free_record(game, store, record);
}

int new_record(Rules& game, const PieceStore& store, std::span<const short> para)
{
    // Comes first so that records nobody refers to can be handed out again.
    free_lost_records(game, store);
    // Room is counted in pieces, not records, so a free record alone is not enough.
    if (free_room(game, store) == 0) return 0;
    for (int record = 1; record <= owned_pieces; ++record) {
        if (game.scr_hensu[record_word(store, record)] != -1) continue;
        write_record(game, store, record, para);
        return record;
    }
    return 0;
}

int list_piece(Rules& game, const PieceStore& store, Piece piece)
{
    const auto held = held_list(game, store);
    const auto place = std::find(held.begin(), held.end(), -1);
    // On failure the record stays claimed but unlisted, and the next free_lost_records takes it
    // back.
    if (place == held.end() || !is_owned_record(piece.record) || free_room(game, store) == 0) return -1;
    *place = entry_of(store, piece);
    return static_cast<int>(place - held.begin());
}

int list_index(const Rules& game, const PieceStore& store, Piece piece)
{
    const auto held = held_list(game, store);
    // Compares item and record together, so the same item with another record does not match.
    const auto place = std::find(held.begin(), held.end(), entry_of(store, piece));
    return place == held.end() ? -1 : static_cast<int>(place - held.begin());
}

void unlist(Rules& game, const PieceStore& store, int list_idx)
{
    // The record is left alone and the gap stays, so the indices of other pieces remain valid
    // until close_gaps.
    if (list_idx >= 0 && list_idx < owned_pieces) game.scr_hensu[store.held[list_idx]] = -1;
}

void close_gaps(Rules& game, const PieceStore& store)
{
    const auto held = held_list(game, store);
    // Stable, so the pieces keep their order, but those behind a gap get lower indices.
    std::stable_partition(held.begin(), held.end(), [](short entry) { return entry != -1; });
}

int filled_slots(const Rules& game, const PieceStore& store, int record)
{
    int count = 0;
    for (int slot = 0; slot < countable_slots; ++slot) {
        const int kind = get_param(game, store, record, piece_field::slot_kind + slot);
        // Kinds 5, 38 and 0 count as one filled slot. The test for above 0 also drops the -1 of a
        // missing record.
        count += kind > 0 && kind != slot_locked;
    }
    return count;
}

int strength_of_record(const Rules& game, const PieceStore& store, int record)
{
    constexpr int per_evolution = 30;
    // Without this a piece with no record would get -1 + 30 * -1 = -31. With one, plus 7 and
    // evolution 2 make 67.
    if (record < 1) return 0;
    return get_param(game, store, record, piece_field::plus) +
           per_evolution * get_param(game, store, record, piece_field::evolution);
}

int get_soubi_slot_rank(int kind, int level)
{
    constexpr std::array<int, 6> levels_a_rank{100, 100, 100, 100, 1000, 200};
    // Kind 1 at level 250 has rank 250 / 100 + 1 = 3, and kind 5 needs level 2000 for the same.
    // Kinds without a step take a fixed rank from the table, and no rank exceeds 5.
    const int step = row_or(levels_a_rank, kind - 1);
    return std::min(5, step ? level / step + 1 : row_or(slot_rank_tbl, kind - 1));
}

int price_rate(const Rules& game, const PieceStore& store, int record)
{
    int rate = 0;
    for (int slot = 0; slot < countable_slots; ++slot) {
        const int kind = get_param(game, store, record, piece_field::slot_kind + slot);
        const int level = get_param(game, store, record, piece_field::slot_level + slot);
        const int maximum = row_or(slot_param_min_max_tbl, kind - 1).maximum;
        // Multiplies before dividing to keep the fraction: level 150 of 200 at rank 2 adds 150 * 2
        // * 300 / 200 = 450. The test also avoids a division by zero.
        if (maximum > 0) rate += level * get_soubi_slot_rank(kind, level) * 300 / maximum;
    }
    return rate;
}

// The operations that others know, once for each kind.

namespace {

int add_piece(Rules& game, const PieceStore& store, int item, int mode, std::span<const short> para)
{
    // Bits 16 to 23 may carry a record: 0x30050 is item 80 with record 3. Mode 0 replaces that
    // record with a new one, while other modes list the piece with the record it brought.
    Piece piece{item & 0xFFFF, item >> 16 & 0xFF};
    if (!is_in(store, piece.item)) return -1;
    if (mode == 0) piece.record = new_record(game, store, para);
    return piece.record > 0 ? list_piece(game, store, piece) : -1;
}

void delete_with_gap(Rules& game, const PieceStore& store, int list_idx, int mode)
{
    if (list_idx < 0 || list_idx >= owned_pieces) return;
    // Must come before unlist, because the record number is read from the entry. Other modes keep
    // the record for a piece that lives on elsewhere.
    if (mode == 0) free_record(game, store, piece_at(game, store, list_idx).record);
    unlist(game, store, list_idx);
}

void clear_store(Rules& game, const PieceStore& store)
{
    for (int record = 1; record <= owned_pieces; ++record) free_record(game, store, record);
    std::ranges::fill(held_list(game, store), short{-1});
}

int strength(const Rules& game, const PieceStore& store, Piece piece, int mode, int more)
{
    if (!is_in(store, piece.item)) return 0;
    // Mode 1 gives the table value alone and mode 2 leaves it out. With 40 in the table, 5 more
    // and 67 from the record, the modes give 40 and 72, and any other gives 112.
    const int table = mode == 2 ? 0 : piece_strength(piece.item);
    return piece.record < 1 || mode == 1 ? table : table + more + strength_of_record(game, store, piece.record);
}

}

void wep_work_init(Rules& game) { clear_store(game, weapons); }
void amr_work_init(Rules& game) { clear_store(game, armour); }
int get_wep_param(const Rules& game, int record, int field) { return get_param(game, weapons, record, field); }
int get_amr_param(const Rules& game, int record, int field) { return get_param(game, armour, record, field); }

void set_wep_param(Rules& game, int record, int field, int value) { set_param(game, weapons, record, field, value); }

void set_amr_param(Rules& game, int record, int field, int value) { set_param(game, armour, record, field, value); }

int add_have_wep_item(Rules& game, int item, int mode, std::span<const short> para)
{
    return add_piece(game, weapons, item, mode, para);
}

int add_have_amr_item(Rules& game, int item, int mode, std::span<const short> para)
{
    return add_piece(game, armour, item, mode, para);
}

void del_have_wep_item_list(Rules& game, int list_idx, int mode)
{
    // Here mode chooses the step: 0 deletes and leaves a gap, anything else closes the gaps and
    // ignores list_idx. Several pieces can thus be deleted by their old indices before one closing
    // call.
    mode == 0 ? delete_with_gap(game, weapons, list_idx, 0) : close_gaps(game, weapons);
}

void del_have_amr_item_list(Rules& game, int list_idx, int mode)
{
    mode == 0 ? delete_with_gap(game, armour, list_idx, 0) : close_gaps(game, armour);
}

void del_have_wep_item(Rules& game, int list_idx, int mode)
{
    // Here mode decides whether the record is freed too, and the gaps are closed either way.
    delete_with_gap(game, weapons, list_idx, mode);
    close_gaps(game, weapons);
}

void del_have_amr_item(Rules& game, int list_idx, int mode)
{
    delete_with_gap(game, armour, list_idx, mode);
    close_gaps(game, armour);
}

void wep_work_err_chk(Rules& game) { free_lost_records(game, weapons); }
void amr_work_err_chk(Rules& game) { free_lost_records(game, armour); }
int get_have_wep_num(const Rules& game) { return owned(game, weapons); }
int get_have_amr_num(const Rules& game) { return owned(game, armour); }
int get_now_wep_have_max(const Rules& game) { return capacity(game, weapons); }
int get_now_amr_have_max(const Rules& game) { return capacity(game, armour); }

int get_wep_atk(const Rules& game, int item, int record, int mode, int more)
{
    return strength(game, weapons, {item, record}, mode, more);
}

int get_have_wep_atk(const Rules& game, int list_idx, int mode)
{
    return strength(game, weapons, piece_at(game, weapons, list_idx), mode, 0);
}

int get_have_amr_def(const Rules& game, int list_idx, int mode)
{
    return strength(game, armour, piece_at(game, armour, list_idx), mode, 0);
}

int GetWeaponItemID(const Rules& game, int list_idx) { return piece_at(game, weapons, list_idx).item; }
int GetArmorItemID(const Rules& game, int list_idx) { return piece_at(game, armour, list_idx).item; }

int GetWeaponParamIdx(const Rules& game, int list_idx)
{
    // A negative index gives -1, while an empty place gives record 0.
    return list_idx < 0 ? -1 : piece_at(game, weapons, list_idx).record;
}

int GetArmorParamIdx(const Rules& game, int list_idx)
{
    return list_idx < 0 ? -1 : piece_at(game, armour, list_idx).record;
}
