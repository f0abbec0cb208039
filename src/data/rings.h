// The pot: which ring each weapon or armour becomes, and how rings grow by eating more of them.
#pragma once

#include "data/list.h"

#include <array>

extern const std::array<short, 45> tubo_weapon_change; // from item 75; -1: the pot refuses it
extern const std::array<short, 90> tubo_armor_change;  // from item 120

extern const std::array<short, 135> soubiExpAddToRing; // from item 75; 0: cannot be fed

// A ring grows into the next item.
struct Ring {
    short grade, grades, next_exp; // next_exp 0: does not grow
    List<short, 3> favourites;     // what counts three times
};
extern const std::array<Ring, 228> ring_data_tbl; // from item 210

int pot_ring(long long piece); // -1 none
const Ring& ring_data(long long ring);
int GetRingExp(int ring); // needed for the next grade, 0: it cannot grow
int GetRingRank(int ring);
int GetRingRankMax(int ring);
