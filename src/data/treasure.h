// The treasure boxes of all fields.
#pragma once

#include "data/list.h"

namespace box_content {
enum : short {
    gold = 2000, // amount 0: an empty box
    guild_coins = 4000,
};
}

// What a weapon or armour from a box has in a slot.
struct BoxSlot {
    short kind, level;
};
struct TreasureBox {
    short field, x, y;
    short content; // an item, or box_content
    short amount;
    short extra; // gold and coins: times the amount, 0 as 1; weapons and armour: plus value
    List<BoxSlot, 3> slots = {};
};
extern const std::array<TreasureBox, 481> tbox_data;

// Pictures of closed and open boxes by content; the first that fits.
struct BoxPicture {
    int closed, open, first, last; // last 0: `first` alone; otherwise it is not included
    int colour = -1;               // of these things in texts, -1 as their category has it
};
extern const std::array<BoxPicture, 8> itemTbxPicChangeTbl;
const BoxPicture* box_picture(int content); // none: nullptr

// Boxes from `first` on, by their place among those of the field, that are remembered in words of their own.
struct BoxesApart {
    int field, first, word;
};
extern const std::array<BoxesApart, 0> tboxHensuChgTbl;

// Boxes in one view of a field stand in another from some point of the story on.
struct BoxMove {
    int field, before, after, word, minimum, x, y; // x, y: moved besides
};
extern const std::array<BoxMove, 0> tbox_move_tbl;
