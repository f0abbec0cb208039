// Scripts written byte by byte, on a whole game without a display.
#pragma once

#include "game_fixture.h"

#include "script/machine.h"

#include <gtest/gtest.h>

#include <vector>

using Bytes = std::vector<int>;

// Takes the left side by value and appends to that copy, so pieces of script can be joined and
// used again.
inline Bytes operator+(Bytes a, const Bytes& b)
{
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
inline Bytes label(int number) { return {0xFF, 0xFC, number}; }
inline Bytes ref(int label) { return {252, label}; }
// Low byte first: 300 becomes 44, 1. For -2 it gives 254, -1, which load() stores as FE FF.
inline Bytes number(int value) { return {value & 255, value >> 8}; }

class ScriptTest : public testing::Test {
protected:
    ScriptTest()
    {
        game.cel_move_cnt = 10;
        game.MoveChr.fill(-1);
        game.npc_eve_req = -1;
    }
    void load(const Bytes& bytes)
    {
        // Bytes are stored signed, so 252 becomes -4.
        for (std::size_t i = 0; i < bytes.size(); ++i) game.scr_data[i] = static_cast<sbyte>(bytes[i]);
        scr_init(game, 0, static_cast<int>(bytes.size()));
    }
    void steps(int count)
    {
        for (int i = 0; i < count; ++i) scr_go(game);
    }
    // Reads the two-byte number that stands where the label points.
    int cell(int label) const { return getScrShortData(game, game.scr_label[label]); }

    TestGame whole;
    gameSystem& game = whole.game;
};
