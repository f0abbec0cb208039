// The stats of a character from its levels, its lasting gains and what it wears.
#pragma once

#include "party/pieces.h"

enum Stat { max_hp, max_mp, str, vit, intelligence, spd, stat_count };

// What a character wears, or would wear.
struct Outfit {
    std::array<Piece, 6> slots;
};
Outfit outfit_of(const Rules& game, int character);

// What an outfit gives, with the passive skills of its wearer.
struct WornGains {
    std::array<int, stat_count> stats;
    int attack, defence; // bonuses on top
};
WornGains worn_gains(const Rules& game, int character, const Outfit& outfit);
ShownStats shown_stats_in(const Rules& game, int character, const Outfit& outfit);

Piece chosen_piece(int item_no); // record << 16 | item, or take_off
bool fits(int slot, int item);
bool may_wear(int character, int slot, int item);

void set_level_stat(Rules& game, int character, int stat, int level);
