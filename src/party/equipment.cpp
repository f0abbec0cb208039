// Wearing things and taking them off. Pieces go between the bag and the characters; none is lost or doubled.
#include "data/equipment.h"
#include "core/table.h"
#include "data/items.h"
#include "party/stats.h"

#include <algorithm>

namespace {

constexpr int characters = 8, new_piece = 0xF000;
enum Destination { into_the_bag = 0, thrown_away = 2 };

// Slots 3 and 4 hold things that the bag keeps as a plain number per item, with no record of their
// own.
bool counted(int slot) { return slot == 3 || slot == 4; }
// Guards both indexes of word.worn_record, which is read and written for the first three slots of
// the wearers only.
bool has_record_word(int slot, int character) { return slot < 3 && character < wearers; }

void set_worn(Rules& game, int slot, int character, Piece piece)
{
    game.scr_hensu[word.worn[slot][character]] = static_cast<short>(piece.item);
    if (has_record_word(slot, character))
        game.scr_hensu[word.worn_record[slot][character]] = static_cast<short>(piece.record);
}

// All checks come before the bag is touched, so a refusal takes nothing out. A piece must match as
// a whole, item and record, to be found; after it leaves, the gap is closed.
bool take_from_bag(Rules& game, int slot, int character, Piece piece)
{
    if (counted(slot)) {
        if (item_get(game, piece.item, 0) < 1) return false;
        item_add(game, piece.item, -1, 0);
        return true;
    }
    const PieceStore& store = store_of_slot(slot);
    const int place = list_index(game, store, piece);
    if (place < 0 || !has_record_word(slot, character)) return false;
    unlist(game, store, place);
    close_gaps(game, store);
    return true;
}

// An empty slot has nothing to give back and counts as success. False means that the list had no
// place for the piece, and the caller must then undo the exchange.
bool put_into_bag(Rules& game, int slot, Piece piece)
{
    if (piece.item < 0) return true;
    if (counted(slot)) {
        item_add(game, piece.item, 1, 0);
        return true;
    }
    const PieceStore& store = store_of_slot(slot);
    if (piece.record < 1) piece.record = new_record(game, store, plain_piece); // scripts give pieces without one
    return list_piece(game, store, piece) >= 0;
}

// May return false halfway, with the slot already emptied or the new piece already worn;
// item_soubi_sub puts the words back. When from_bag is false the piece comes from nowhere and the
// bag is not asked for it.
bool exchange(Rules& game, int slot, int character, Piece piece, bool from_bag, Destination destination)
{
    const Piece old = worn_piece(game, slot, character);
    set_worn(game, slot, character, no_piece);
    if (from_bag && piece.item >= 0 && !take_from_bag(game, slot, character, piece)) return false;
    // The new piece is worn before the old one asks for room, so that two which change places always fit.
    set_worn(game, slot, character, piece);
    if (destination == into_the_bag) return put_into_bag(game, slot, old);
    // A piece thrown away gives its record back for reuse; counted things have none to give.
    if (!counted(slot)) free_record(game, store_of_slot(slot), old.record);
    return true;
}

// Which ids each slot may hold, and where its copy of the step's beginning lies.
struct GuardedSlot {
    Span words;
    int first, end, checked_from; // ids below `checked_from` are left alone
    Array<short, 5> PartyState::*kept;
};
// Ranges are half open. Limits of 0 leave an empty slot, -1, alone, and in the last three rows
// everything below 75 passes unchecked.
const std::array<GuardedSlot, 6> guarded{
    {{word.worn[0], weapons.first_item, weapons.end_item, 0, &PartyState::keep_wep_tbl},
     {word.worn[1], armour.first_item, first_head_armour, 0, &PartyState::keep_amr_tbl},
     {word.worn[2], first_head_armour, armour.end_item, 0, &PartyState::keep_helm_tbl},
     {word.worn[3], first_ring, first_key_item, 75, &PartyState::keep_ace_tbl},
     {word.worn[4], first_ring, first_key_item, 75, &PartyState::keep_ace2_tbl},
     {word.worn_third, first_ring, first_key_item, 75, &PartyState::keep_ace3_tbl}}};

// Weapons and armour give 0 or 1, but the same ring can sit in several slots: worn in the first
// and the third it counts 2.
int worn_count(const Rules& game, int character, int item)
{
    const auto holds = [&](const Span& words) { return game.scr_hensu[words[character]] == item; };
    if (item < 0 || character < 0 || character >= characters) return 0;
    if (item < armour.first_item) return holds(word.worn[0]);
    if (item < armour.end_item) return holds(word.worn[1]) || holds(word.worn[2]);
    return holds(word.worn[3]) + holds(word.worn[4]) + holds(word.worn_third);
}

}

// Unpacks the item from the low 16 bits and the record from the 8 above: 5 << 16 | 12 becomes item
// 12 with record 5. saikyou_soubi_set packs its choice the same way.
Piece chosen_piece(int item_no)
{
    return (item_no & 0xFFFF) == take_off ? no_piece : Piece{item_no & 0xFFFF, item_no >> 16 & 0xFF};
}

bool fits(int slot, int item) { return item_data(item).kind & item_type_tbl[soubi_type_tbl[slot]]; }

// A negative `given` takes item_no out of the bag; otherwise `given` itself names the piece and
// item_no is ignored. With the bits of new_piece set, 0xF00C means item 12 with a fresh record.
// Returns false for a slot or character out of range, a piece that does not fit, or an exchange
// that fails.
bool item_soubi_sub(Rules& game, int slot, int item_no, int character, int given, int hp_mode, int list_mode)
{
    if (slot < 0 || slot >= 6 || character < 0 || character >= characters) return false;
    const bool from_bag = given < 0;
    Piece piece = chosen_piece(from_bag ? item_no : given & new_piece ? given & ~new_piece : given);
    if (piece.item >= 0 && !fits(slot, piece.item)) return false;
    if (!from_bag && given & new_piece && has_record_word(slot, character)) {
        piece.record = new_record(game, store_of_slot(slot), plain_piece);
        if (piece.record == 0) return false;
    }
    // Copied after new_record, so putting the words back does not undo that call; this is why a
    // failed gift must also free its record.
    const auto before = game.scr_hensu; // a step that fails changes nothing
    if (!exchange(game, slot, character, piece, from_bag, static_cast<Destination>(list_mode))) {
        game.scr_hensu = before;
        if (!from_bag) free_record(game, store_of_slot(slot), piece.record);
        return false;
    }
    // Stats depend on what is worn, so they are worked out again once the exchange has held.
    all_stat_add(game, character, hp_mode);
    return true;
}

// For each of the first three slots the piece with the best attack or defence; what is worn stays unless beaten. Boots
// that begin a fight with every step are put on by hand only.
void saikyou_soubi_set(Rules& game, int character)
{
    for (int slot = 0; slot < 3; ++slot) {
        const PieceStore& store = store_of_slot(slot);
        // Measures the character in the whole outfit with just this slot changed, so a piece is
        // judged by the stat it leads to and not by its own number alone. The weapon slot compares
        // shown stat 1, the other two shown stat 2.
        const auto measure = [&](Piece piece) {
            Outfit outfit = outfit_of(game, character);
            outfit.slots[slot] = piece;
            return shown_stats_in(game, character, outfit)[slot == 0 ? 1 : 2];
        };
        Piece chosen = no_piece;
        int best = measure(worn_piece(game, slot, character));
        for (int place = 0; place < owned_pieces; ++place) {
            const Piece piece = piece_at(game, store, place);
            if (!may_wear(character, slot, piece.item)) continue;
            if (worn_effects(piece.item).first.code == worn::battle_each_step) continue;
            const int value = measure(piece);
            // Strictly better only: a tie keeps what is worn, and among equal pieces in the bag
            // the first place wins.
            if (value > best) best = value, chosen = piece;
        }
        // Worn before the next slot is looked at, so later slots are measured together with the
        // choices already made.
        if (chosen.item >= 0) item_soubi_sub(game, slot, chosen.record << 16 | chosen.item, character, -1, 0, 0);
    }
    sint_set2(game.scr_hensu, word.hp_low[character], word.hp_high[character],
              chr_para_get(game, character, para::max_hp));
}

// Takes a place in the party, not a character. During a battle, places past the members who take
// part give 0, as does a place that no formation slot answers to.
int chr_soubi_chk(const Rules& game, int place, int item)
{
    if (game.battle_flg && place >= game.btl_ply_max - game.btl_ply_kara_num) return 0;
    const int slot = hen_tairetu_Xth_chr_get(game, place);
    return slot < 0 ? 0 : worn_count(game, game.scr_hensu[word.formation[slot]], item);
}

int all_chr_soubi_chk(const Rules& game, int item)
{
    int count = 0;
    for (int i = 0; i < player_num_get(game); ++i) count += worn_count(game, party_member(game, i), item);
    return count;
}

// Must run before ijyou_soubi_chk, which falls back on these copies.
void chr_soubi_keep(Rules& game)
{
    for (const GuardedSlot& slot : guarded)
        std::copy_n(&game.scr_hensu[slot.words], wearers, (game.*slot.kept).begin());
}

// A word outside its slot's range goes back to the kept one, or to -1 if that is out of range too.
// An armour id in the weapon slot, for instance, is replaced by the weapon kept from before.
void ijyou_soubi_chk(Rules& game)
{
    for (const GuardedSlot& slot : guarded) {
        const auto allowed = [&](int item) { return item >= slot.first && item < slot.end; };
        for (int c = 0; c < wearers; ++c) {
            short& item = game.scr_hensu[slot.words[c]];
            if (item < slot.checked_from || allowed(item)) continue;
            const short kept = (game.*slot.kept)[c];
            item = allowed(kept) ? kept : short{-1};
        }
    }
}
