/*
 * Fills a list of entries in the game state, lets counts be chosen on it, and settles the whole
 * choice at once. open_shop_list sets the mode first, since room, price limits and currency depend
 * on it, then builds the list and clears the counts. The entry arrays run in parallel, and the
 * list word tells an entry for one particular piece from one that is counted. shop_set_count keeps
 * shop_all_price in step, get_buy_max reads it, and shop_buy moves the goods before it touches the
 * money.
 */
#include "party/shop.h"

#include "core/table.h"
#include "data/items.h"
#include "data/shops.h"
#include "extras/extras.h"
#include "party/pieces.h"
#include "save/save.h"

#include <algorithm>

namespace {

constexpr long most_gold = 99'999'999;
constexpr int shops = 12, stocked_shops = 10, most_of_a_thing = 99;
// Stocked weapons get the words 150 + i and stocked armour 210 + i, while ordinary goods get 0.
// single_of uses a weapon's word as its place unchanged, so the first of these has to equal
// owned_pieces.
constexpr int first_weapon_in_stock = 150, first_armour_in_stock = 210; // list words of entries
constexpr int new_after_the_story = 14; // entries that both exchanges have from the start

void list_entry(Rules& game, int item, int list_word, int price)
{
    const int entry = game.have_item_list_max;
    if (entry >= static_cast<int>(game.shop_item_list.size())) return;
    game.shop_item_list[entry] = static_cast<short>(item);
    game.have_item_list[entry] = static_cast<short>(list_word);
    game.shop_price_list[entry] = price;
    game.shop_buy_num_list[entry] = 0;
    ++game.have_item_list_max;
}

// A weapon of base 1200 with plus 6 and rate 10 costs 1200 + 600 + 120 = 1920. An item outside the
// table gives -1, and a base of 0 or less comes back as it is.
int piece_price(const Rules& game, const PieceStore& store, Piece piece)
{
    const int base = row_or(item_price_tbl, piece.item, -1);
    if (base <= 0) return base;
    const int divisor = &store == &weapons ? 12 : piece.item < first_head_armour ? 16 : 6;
    const long plus = get_param(game, store, piece.record, piece_field::plus);
    const long price =
        base + base * plus / divisor + base * static_cast<long>(price_rate(game, store, piece.record)) / 100;
    return static_cast<int>(std::min(price, most_gold));
}

// Each shop has a run of places behind the party's own pieces: with 3 a shop, shop 2 reads
// owned_pieces + 6 to + 8. Empty places are skipped but still counted in i, so a word keeps
// matching its place.
void list_stock(Rules& game, const PieceStore& store, int shop, int count, int first_word)
{
    for (int i = count * shop; i < count * (shop + 1); ++i) {
        const Piece piece = piece_at(game, store, owned_pieces + i);
        if (piece.item >= 0) list_entry(game, piece.item, first_word + i, piece_price(game, store, piece));
    }
}

void list_goods(Rules& game, int shop)
{
    game.have_item_list_max = 0;
    if (shop < 0 || shop >= shops) return;
    const bool equipment = game.shop_type == 1;
    const int kinds = equipment ? 0x200 | item_kind::equipment : item_kind::listed;
    for (int item = 0; item < static_cast<int>(item_shop_tbl.size()); ++item)
        if (item_shop_tbl[item] >> shop & 1 && item_data(item).kind & kinds)
            list_entry(game, item, 0, item_price_tbl[item]);
    // The stores hold runs for the first ten shops alone, so a later one would read past them.
    if (!equipment || shop >= stocked_shops) return;
    list_stock(game, weapons, shop, 3, first_weapon_in_stock);
    list_stock(game, armour, shop, 6, first_armour_in_stock);
}

// Entry i is row i of the table, and room_for and IsShopLimit rely on that when they look up a
// limit by entry. Neither exchange passes IsShopWeaponMode, so even equipment is counted here.
template <class Table> void list_exchange(Rules& game, const Table& goods, int price(const typename Table::value_type&))
{
    game.shop_type = 0;
    game.have_item_list_max = 0;
    const std::size_t count = game.scr_hensu[word.new_chapter] ? goods.size() : new_after_the_story;
    for (std::size_t i = 0; i < count; ++i) list_entry(game, goods[i].item, 0, price(goods[i]));
}

// Places are sorted before they are listed, so the list word is the piece's place and not its
// position in the list. The offer is a tenth of the piece's price, rounded down: 1920 gives 192.
void list_held_pieces(Rules& game, const PieceStore& store)
{
    std::array<short, owned_pieces> places;
    int count = 0;
    for (int place = 0; place < owned_pieces; ++place) {
        const Piece piece = piece_at(game, store, place);
        if (piece.item >= 0 && get_param(game, store, piece.record, piece_field::favourite) == 0 &&
            item_price_tbl[piece.item] >= 0)
            places[count++] = static_cast<short>(place);
    }
    const auto list = std::span(places).first(count);
    &store == &weapons ? wep_sort_list(game, list) : amr_sort_list(game, list);
    for (const short place : list) {
        const Piece piece = piece_at(game, store, place);
        list_entry(game, piece.item, place, piece_price(game, store, piece) / 10);
    }
}

bool sells(const Rules& game) { return game.shop_mode == shop_mode::sell; }

// Each entry is a piece of its own.
bool IsShopWeaponMode(const Rules& game)
{
    return game.shop_type == 1 && (sells(game) || game.shop_mode == shop_mode::buy);
}

// The piece behind an entry that stands for a single one.
struct Single {
    const PieceStore* store; // none: the entry is counted
    int list_idx;
};
// Gives no store for a counted entry. Selling is tested first because there even the word 0 is a
// place, whereas in a buying list it marks ordinary goods. Armour word 213 becomes place
// owned_pieces + 3.
Single single_of(const Rules& game, int entry)
{
    const int list_word = game.have_item_list[entry];
    const PieceStore* store = store_of(game.shop_item_list[entry]);
    if (!store || !IsShopWeaponMode(game)) return {};
    if (sells(game)) return {store, list_word};
    if (list_word < first_weapon_in_stock) return {};
    return {store, store == &weapons ? list_word : list_word - first_armour_in_stock + owned_pieces};
}

// The word and the bit that say whether a piece in stock has been bought.
struct SoldBit {
    int word, bit;
};
// Works for stocked places alone; one of the party's own would give a negative index. Weapon place
// owned_pieces + 7 is found in word 7 / 3 = 2 at bit 7 % 3 = 1.
SoldBit sold_bit(const Single& piece)
{
    const int place = piece.list_idx - owned_pieces, a_shop = piece.store == &weapons ? 3 : 6;
    const Span& words = piece.store == &weapons ? word.weapons_sold_out : word.armour_sold_out;
    return {words[place / a_shop], 1 << place % a_shop};
}

// Entries of one store share its free room, so their counts are taken together. The entry asked
// about is left out because its whole maximum is wanted, not the remainder.
int chosen_pieces(const Rules& game, const PieceStore& store, int without)
{
    int count = 0;
    for (int i = 0; i < game.have_item_list_max; ++i)
        if (i != without && is_in(store, game.shop_item_list[i])) count += game.shop_buy_num_list[i];
    return count;
}

// How many more of an entry the party can hold, beside all else that was chosen.
int room_for(const Rules& game, int entry)
{
    const int item = game.shop_item_list[entry];
    const PieceStore* store = store_of(item);
    int room = store ? free_room(game, *store) - chosen_pieces(game, *store, entry)
                     : most_of_a_thing - get_have_item_num(game, item, 0);
    if (game.shop_mode == shop_mode::premium_stones)
        room = std::min(room, kakin_item_para[entry].limit - get_have_item_num(game, item, 0));
    if (single_of(game, entry).store) room = std::min(room, IsSoldOut(game, entry) ? 0 : 1);
    // std::clamp in get_buy_max needs an upper bound that is not below 0.
    return std::max(0, room);
}

int amount_held(const Rules& game, int item)
{
    const PieceStore* store = store_of(item);
    return store ? owned(game, *store) : item_get(game, item, 0);
}

int buy(Rules& game, int entry, int count) // how many came
{
    const int item = game.shop_item_list[entry];
    if (const Single single = single_of(game, entry); single.store) {
        const PieceStore& store = *single.store;
        const auto para = parameters(game, store, piece_at(game, store, single.list_idx).record);
        const int added =
            &store == &weapons ? add_have_wep_item(game, item, 0, para) : add_have_amr_item(game, item, 0, para);
        // The bit is set only once the piece has been taken in; a refused one stays for sale and
        // costs nothing.
        if (added < 0) return 0;
        const auto [sold_word, bit] = sold_bit(single);
        game.scr_hensu[sold_word] = static_cast<short>(game.scr_hensu[sold_word] | bit);
        return 1;
    }
    const int before = amount_held(game, item);
    AddItem(game, item, count);
    return amount_held(game, item) - before;
}

int sell(Rules& game, int entry, int count) // how many went
{
    const int item = game.shop_item_list[entry];
    if (const Single single = single_of(game, entry); single.store) {
        single.store == &weapons ? del_have_wep_item_list(game, single.list_idx, 0)
                                 : del_have_amr_item_list(game, single.list_idx, 0);
        return 1;
    }
    const int before = amount_held(game, item);
    AddItem(game, item, -count);
    return before - amount_held(game, item);
}

// Called for purchases with a price above 0. The mission counter goes up by one a purchase,
// however much was bought.
void pay(gameSystem& game, int price)
{
    switch (game.shop_mode) {
    case shop_mode::guild_coins:
        guild_coin_add(game, -price);
        sint_set(game.scr_hensu, word.coins_spent,
                 std::min(sint_get(game.scr_hensu, word.coins_spent) + price, 99'999'999));
        return;
    case shop_mode::premium_stones: kakin_dat_add(game, -price, false); return requestSaveKakinShop(game, 0);
    default: hen_gold_add(game, -price); PanelMissionCounterAdd(game, 3, 1);
    }
}

void clear_choice(Rules& game)
{
    game.shop_buy_num_list.fill(0);
    game.shop_all_price = 0;
}

// Needs a selling list, where the list word is a place, and the store the entry belongs to;
// otherwise the record of some other piece is read.
void toggle_sale(Rules& game, const PieceStore& store, int entry)
{
    const int record = piece_at(game, store, game.have_item_list[entry]).record;
    if (get_param(game, store, record, piece_field::favourite) != 0) return;
    shop_set_count(game, entry, game.shop_buy_num_list[entry] ? 0 : 1);
}

void list_belongings(Rules& game)
{
    game.have_item_list_max = 0;
    if (game.shop_sell_type == 0) {
        list_held_pieces(game, weapons);
        list_held_pieces(game, armour);
        return;
    }
    for (int item = 0; item < static_cast<int>(item_price_tbl.size()); ++item)
        if (!store_of(item) && item_get(game, item, 0) > 0 && item_price_tbl[item] >= 0)
            list_entry(game, item, 0, item_price_tbl[item] / 2);
}

}

bool open_shop_list(Rules& game, int mode, int shop)
{
    const auto& words = game.scr_hensu;
    switch (mode) {
    case shop_opening::sale:
        game.shop_mode = shop_mode::buy;
        game.shop_type = words[word.shop_buy_kind] == 1;
        list_goods(game, shop);
        break;
    case shop_opening::purchase:
        game.shop_mode = shop_mode::sell;
        // A low byte of 1 becomes type 0, the pieces; 0 becomes -1, which lists counted items.
        game.shop_sell_type = static_cast<sbyte>((words[word.shop_sell_kind] & 0xFF) - 1);
        game.shop_type = game.shop_sell_type == 0;
        list_belongings(game);
        break;
    case shop_opening::guild_coins:
        game.shop_mode = shop_mode::guild_coins;
        list_exchange(game, item_guild_shop_tbl, [](const GuildGoods& goods) -> int { return goods.coins; });
        break;
    case shop_opening::premium_stones:
        game.shop_mode = shop_mode::premium_stones;
        list_exchange(game, kakin_item_para, [](const StoneGoods& goods) -> int { return goods.stones; });
        break;
    default: return false;
    }
    clear_choice(game);
    return true;
}

bool IsSoldOut(const Rules& game, int entry)
{
    const Single single = single_of(game, entry);
    if (!single.store || sells(game)) return false;
    const auto [sold_word, bit] = sold_bit(single);
    return game.scr_hensu[sold_word] & bit;
}

bool IsShopLimit(const Rules& game, int entry)
{
    return game.shop_mode == shop_mode::premium_stones &&
           get_have_item_num(game, game.shop_item_list[entry], 0) >= kakin_item_para[entry].limit;
}

// When buying, the entry's own cost is added back, so the answer is its whole maximum. With 1000
// gold, a total of 700 and 3 chosen at 100, 1000 - 700 + 300 = 600 allows 6, room permitting. A
// price of 0 gives 0 before it can divide.
int get_buy_max(const Rules& game, int entry)
{
    const int price = game.shop_price_list[entry], item = game.shop_item_list[entry];
    if (sells(game)) return single_of(game, entry).store ? 1 : get_have_item_num(game, item, 1);
    if (price <= 0) return 0;
    const long left =
        GetShopGold(game) - game.shop_all_price + static_cast<long>(price) * game.shop_buy_num_list[entry];
    return std::clamp(static_cast<int>(left / price), 0, room_for(game, entry));
}

int GetShopItemColor(const Rules& game, int entry)
{
    return game.shop_buy_num_list[entry] > 0 || get_buy_max(game, entry) > 0 ? 100 : 50;
}

// Doesn't check the count, so callers must keep it within get_buy_max. The total is added up
// afresh, so capping it leaves no lasting error.
void shop_set_count(Rules& game, int entry, int count)
{
    game.shop_buy_num_list[entry] = static_cast<short>(count);
    long total = 0;
    for (int i = 0; i < game.have_item_list_max; ++i)
        total += static_cast<long>(game.shop_buy_num_list[i]) * game.shop_price_list[i];
    game.shop_all_price = static_cast<int>(std::min(total, most_gold));
}

void shop_item_num_up(Rules& game, int entry)
{
    const int count = game.shop_buy_num_list[entry];
    shop_set_count(game, entry, count < get_buy_max(game, entry) ? count + 1 : 0);
}

// Goes round the other way: with a maximum of 3, 0 is followed by 3, then 2.
void shop_item_num_down(Rules& game, int entry)
{
    const int count = game.shop_buy_num_list[entry];
    shop_set_count(game, entry, count > 0 ? count - 1 : get_buy_max(game, entry));
}

void sell_weapon_select(Rules& game, int entry) { toggle_sale(game, weapons, entry); }
void sell_armor_select(Rules& game, int entry) { toggle_sale(game, armour, entry); }

// Only what changed hands is paid.
void shop_buy(gameSystem& game)
{
    long total = 0;
    for (int entry = 0; entry < game.have_item_list_max; ++entry)
        if (const int count = game.shop_buy_num_list[entry]; count > 0)
            total += static_cast<long>(game.shop_price_list[entry]) *
                     (sells(game) ? sell(game, entry, count) : buy(game, entry, count));
    const int price = static_cast<int>(std::min(total, most_gold));
    clear_choice(game);
    if (!sells(game)) {
        if (price > 0) pay(game, price);
        return;
    }
    hen_gold_add(game, price);
    // These two calls wait for the end of the loop, since entries still to be sold hold places
    // noted when the list was built. The selling list is then built anew, while a buying list
    // stays as it is.
    del_have_wep_item_list(game, -1, 1);
    del_have_amr_item_list(game, -1, 1);
    have_item_list_reset(game);
    list_belongings(game);
}

std::u16string_view GetShopStr(const Rules& game)
{
    return sells(game) ? u"売却" : game.shop_mode == shop_mode::buy ? u"購入" : u"交換";
}

int GetShopGold(const Rules& game)
{
    if (game.shop_mode == shop_mode::guild_coins) return guild_coin_get(game);
    if (game.shop_mode == shop_mode::premium_stones) return kakin_dat_get(game);
    return sint_get(game.scr_hensu, word.gold);
}

int GetShopItemID(const Rules& game, int entry) { return game.shop_item_list[entry]; }
bool GetShopArmorFlag(const Rules& game, int entry) { return game.shop_item_list[entry] >= armour.first_item; }
int GetShopWeaponID(const Rules& game, int entry) { return game.have_item_list[entry]; }

// Turns a stocked armour word into a place as single_of does; when selling, the word already is
// one.
int GetShopArmorID(const Rules& game, int entry)
{
    return game.have_item_list[entry] - (sells(game) ? 0 : first_armour_in_stock - owned_pieces);
}
