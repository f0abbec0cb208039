// The open shop: what it lists, what it costs, what may be chosen, and the bargain itself. Its screen lies elsewhere.
#pragma once

#include "state/game.h"

#include <string_view>

namespace shop_mode {
enum : sbyte { buy = 0, sell = 1, guild_coins = 4, premium_stones = 8 };
}

namespace shop_opening { // as scripts ask for it
enum { sale = 1, purchase = 2, guild_coins = 7, premium_stones = 9 };
}
bool open_shop_list(Rules& game, int mode, int shop); // false for any other number

int GetShopItemColor(const Rules& game, int entry); // 100 can be chosen, 50 cannot
bool IsSoldOut(const Rules& game, int entry);
bool IsShopLimit(const Rules& game, int entry); // for stones: as many are held as one can hold
int get_buy_max(const Rules& game, int entry);
void shop_set_count(Rules& game, int entry, int count);
void shop_item_num_up(Rules& game, int entry); // after the most comes 0
void shop_item_num_down(Rules& game, int entry);
void sell_weapon_select(Rules& game, int entry); // in or out of the sale; favourites stay
void sell_armor_select(Rules& game, int entry);
void shop_buy(gameSystem& game); // or sell

std::u16string_view GetShopStr(const Rules& game); // what one does here
int GetShopGold(const Rules& game);
int GetShopItemID(const Rules& game, int entry);
bool GetShopArmorFlag(const Rules& game, int entry);
int GetShopWeaponID(const Rules& game, int entry); // list index of the piece
int GetShopArmorID(const Rules& game, int entry);
