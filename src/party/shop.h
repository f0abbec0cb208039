// The open shop: what it lists, what it costs, what may be chosen, and the bargain itself. Its screen lies elsewhere.
#pragma once

#include "state/game.h"

#include <string_view>

namespace shop_mode {
enum : sbyte { buy = 0, sell = 1, guild_coins = 4, premium_stones = 8 };
}

// mode 1 for sale, 2 buys from the party, 7 for guild coins, 9 for premium stones.
void menu_shop_init(gameSystem& game, int mode, int shop);
void menu_shop_ret(gameSystem& game);

int GetShopItemColor(const gameSystem& game, int entry); // 100 can be chosen, 50 cannot
bool IsSoldOut(const gameSystem& game, int entry);
bool IsShopLimit(const gameSystem& game, int entry); // for stones: as many are held as one can hold
int get_buy_max(const gameSystem& game, int entry);
void shop_set_count(gameSystem& game, int entry, int count);
void shop_item_num_up(gameSystem& game, int entry); // after the most comes 0
void shop_item_num_down(gameSystem& game, int entry);
void sell_weapon_select(gameSystem& game, int entry); // in or out of the sale; favourites stay
void sell_armor_select(gameSystem& game, int entry);
void shop_buy(gameSystem& game); // or sell

std::u16string_view GetShopStr(const gameSystem& game); // what one does here
int GetShopGold(const gameSystem& game);
int GetShopItemID(const gameSystem& game, int entry);
bool GetShopArmorFlag(const gameSystem& game, int entry);
int GetShopWeaponID(const gameSystem& game, int entry); // list index of the piece
int GetShopArmorID(const gameSystem& game, int entry);
