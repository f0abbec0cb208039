// Dice that fall as a test wants them: the next one to three rolls of the game.
#pragma once

#include "core/random.h"

#include <array>
#include <cassert>
#include <initializer_list>

inline void load_dice(RandomStreams& random, std::initializer_list<int> rolls)
{
    constexpr long word = 0xFFFFFFFF;
    // Each roll comes from the word before it and one of the state's four; here that one is worked out backwards.
    const auto source_of = [](long made) {
        long t = made;
        for (int i = 0; i < 4; ++i) t = made ^ t >> 8;
        long x = t;
        for (int i = 0; i < 3; ++i) x = (t ^ x << 11) & word;
        return x;
    };
    assert(rolls.size() <= 3);
    long last = 0;
    std::array<long, 4> state{};
    int i = 0;
    for (const long roll : rolls) {
        state[i++] = source_of(roll ^ last ^ last >> 19);
        last = roll;
    }
    set_seed(random, 0, state[0], state[1], state[2], state[3]);
}
