// The treasure boxes of all fields.
#pragma once

#include <array>

namespace box_content {
enum : short {
    gold = 2000, // amount 0: an empty box
    guild_coins = 4000,
};
}

struct TreasureBox {
    short field, x, y;
    short content; // an item, or box_content
    short amount;
    short extra; // gold and coins: times the amount, 0 as 1; weapons and armour: plus value, all slots empty
};
extern const std::array<TreasureBox, 481> tbox_data;

// Pictures of closed and open boxes by content; the first that fits.
struct BoxPicture {
    int closed, open, first, last; // last 0: `first` alone; otherwise it is not included
};
extern const std::array<BoxPicture, 8> itemTbxPicChangeTbl;
const BoxPicture* box_picture(int content); // none: nullptr

// Boxes in one view of a field stand in another from some point of the story on.
struct BoxMove {
    int field, before, after, word, minimum, x, y; // x, y: moved besides
};
extern const std::array<BoxMove, 0> tbox_move_tbl;
