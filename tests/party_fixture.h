// A new game, and the promise that whatever is done to it, nothing that the party owns is lost or doubled.
#pragma once

#include "app/new_game.h"
#include "game_fixture.h"
#include "party/pieces.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

// What is wrong with the pieces of one kind; empty when all is well.
inline std::string fault_of(const gameSystem& game, const PieceStore& store)
{
    // Counts the held and worn pieces that name each record; entry 0 collects held pieces without
    // one.
    std::array<int, 256> references{};
    int held = 0;
    bool gap = false;
    for (int place = 0; place < owned_pieces; ++place) {
        const Piece piece = piece_at(game, store, place);
        if (piece.item < 0) {
            gap = true;
            continue;
        }
        // The bag has to be packed from the front: after the first empty place no further piece
        // may come.
        if (gap) return "a gap before place " + std::to_string(place);
        if (!is_in(store, piece.item))
            return "a strange item " + std::to_string(piece.item) + " at place " + std::to_string(place);
        ++held;
        ++references[piece.record];
    }
    int worn = 0;
    for (int slot = store.first_slot; slot < store.end_slot; ++slot)
        for (int c = 0; c < wearers; ++c) {
            const int record = game.scr_hensu[word.worn_record[slot][c]];
            // Record 0 means that nothing is worn there; any other must agree with what worn_piece
            // finds.
            if (record == 0) continue;
            if (worn_piece(game, slot, c).record != record) return "a record worn without its piece";
            ++worn;
            ++references[record];
        }
    for (int record = 1; record <= owned_pieces; ++record) {
        const bool used = get_param(game, store, record, piece_field::experience) != -1;
        // The bool compares as 0 or 1, so this one test catches a used record without an owner, a
        // free one with an owner, and one with two owners. An experience of -1 marks a free
        // record.
        if (references[record] != used)
            return "record " + std::to_string(record) + " has " + std::to_string(references[record]) + " owners";
    }
    if (references[0] != 0) return "a held piece without a record";
    // Pieces found here beyond those that owned() counts. Up to two for each slot of the store are
    // allowed, so three slots would allow 6, but fewer than none is a fault.
    const int strangers = held + worn - owned(game, store);
    if (strangers < 0 || strangers > 2 * (store.end_slot - store.first_slot)) return "a wrong count";
    return owned(game, store) > capacity(game, store) ? "more than fits" : "";
}

inline std::string fault_of(const gameSystem& game)
{
    // A copy, because sorting, which brings equal items side by side, must not disturb the game's
    // log.
    std::vector<short> log(&game.scr_hensu[word.item_log],
                           &game.scr_hensu[word.item_log] + game.scr_hensu[word.items_logged]);
    std::sort(log.begin(), log.end());
    if (std::adjacent_find(log.begin(), log.end()) != log.end()) return "an item logged twice";
    const std::string fault = fault_of(game, weapons);
    return fault.empty() ? fault_of(game, armour) : fault;
}

// Everything owned: how many of each item, and the plus values of all pieces.
inline std::map<int, int> belongings(const gameSystem& game)
{
    // Plus values get keys above all item numbers: two pieces of item 20 with plus 3 and 0 give
    // all[20] = 2 and all[1020] = 3.
    constexpr int of_plus = 1000;
    std::map<int, int> all;
    const auto add = [&](Piece piece) {
        if (piece.item < 0) return;
        ++all[piece.item];
        if (piece.record < 1) return;
        const int plus = get_param(game, *store_of(piece.item), piece.record, piece_field::plus);
        if (plus > 0) all[of_plus + piece.item] += plus;
    };
    for (int place = 0; place < owned_pieces; ++place) {
        add(piece_at(game, weapons, place));
        add(piece_at(game, armour, place));
    }
    // Items with a store are counted piece by piece instead. A count of zero adds no key, so that
    // two maps can be compared directly.
    for (int item = 0; item < 534; ++item)
        if (const int count = store_of(item) ? 0 : item_get(game, item, 0)) all[item] += count;
    // Worn pieces count too, so putting one on from the bag leaves the map as it was.
    for (int slot = 0; slot < 6; ++slot)
        for (int c = 0; c < 8; ++c) add(worn_piece(game, slot, c));
    return all;
}

class PartyTest : public testing::Test {
protected:
    PartyTest()
    {
        game.item_chk_cnt = 1;
        game_data_init(game);
    }
    // Runs after each test's body, so a test need not ask for this check itself.
    void TearDown() override { EXPECT_EQ(fault_of(game), ""); }

    int add_weapon(int item, int plus = 0)
    {
        const std::array para{static_cast<short>(plus)};
        return add_have_wep_item(game, item, 0, para);
    }
    // Wears what lies at a place of the bag.
    bool wear(int character, int slot, int place)
    {
        const Piece piece = piece_at(game, store_of_slot(slot), place);
        // Record and item travel in one number: record 2 with item 5 is 131077.
        return item_soubi_sub(game, slot, piece.record << 16 | piece.item, character, -1, 0, 0);
    }
    void join(std::initializer_list<int> characters)
    {
        // Fills the formation from its first place; places beyond the list keep what they had.
        int slot = 0;
        for (const int c : characters) game.scr_hensu[word.formation[slot++]] = static_cast<short>(c);
        hen_player_reset(game);
    }

    TestGame test;
    gameSystem& game = test.game;
};
