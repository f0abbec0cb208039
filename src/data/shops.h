// What shops sell, and for how much.
#pragma once

#include <array>

// Bit s: shop s sells the item. Of weapons and armour, bit 8 marks special pieces that any later shop may have in
// stock.
extern const std::array<short, 210> item_shop_tbl;

extern const std::array<int, 534> item_price_tbl; // gold; -1: nobody buys or sells it

// The exchange for guild coins. The last 8 come after the story's end.
struct GuildGoods {
    short coins, item;
};
extern const std::array<GuildGoods, 22> item_guild_shop_tbl;

// The exchange for premium stones. The last 4 items come after the story's end.
struct StoneGoods {
    short stones, item, count, limit; // limit: as many as one can hold
};
extern const std::array<StoneGoods, 18> kakin_item_para;
extern const std::array<StoneGoods, 1> kakin_soubi_para;
