// Rings grow in three grades, each the next item, by eating weapons and armour.
#pragma once

#include "state/game.h"

// A ring that can grow: held ones have no wearer.
struct GrowingRing {
    short item = -1;
    short wearer = -1; // character * 2 + which of the two ring slots
    bool operator==(const GrowingRing&) const = default;
};

int GetCharaAcc(const Rules& game, int character, int slot); // slot 0 or 1, -1 nothing
void SetCharaAcc(Rules& game, int character, int slot, int ring);
bool has_room_for_next_grade(const Rules& game, int ring);

// Into the list on screen: the rings, worn ones first, with their wearers in `shop_item_list`.
void set_tubo_ring_list(Rules& game);
GrowingRing ring_in_list(const Rules& game, int entry);

// What a ring can eat, weapons first, with its item, its worth and whether it is chosen in the lists of the shops.
void set_tubo_lvup_list(Rules& game, int ring);
bool is_weapon_entry(const Rules& game, int entry);
int GetWeaponRingExp(const Rules& game, int place);
int GetArmorRingExp(const Rules& game, int place);
bool IsRingExpUp(int ring, int piece); // it counts three times
bool CanRingLvUp(const Rules& game, int ring);
bool choose_food(Rules& game, int ring, int entry); // or not any more; false: there is enough already
bool choose_enough_food(Rules& game, int ring);     // from the first on
bool TuboRingLvUp(Rules& game, GrowingRing ring);   // eats what is chosen; false, and nothing changed, when it can't
