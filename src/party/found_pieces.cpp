// Weapons and armour that enemies drop and shops stock: how good each one is, by chance.
#include "core/table.h"
#include "data/items.h"
#include "data/new_pieces.h"
#include "data/passive_skills.h"
#include "data/shops.h"
#include "party/pieces.h"

#include <algorithm>
#include <bit>

namespace {

constexpr int shops = 10, most_plus = 999;

// How the two kinds differ.
struct FindRule {
    // A larger keep_divisor lets high values stay more often, and great_find is added on top of a
    // lucky find. From first_ranked_shop on, shops sell by the rank of the story instead of their
    // own number.
    const PieceStore& store;
    int keep_divisor, great_find, first_ranked_shop;
    Span sold_out;
};
constexpr FindRule weapon_rule{weapons, 6, 25, 7, word.weapons_sold_out};
constexpr FindRule armour_rule{armour, 5, 20, 8, word.armour_sold_out};

// A piece should keep up with the level of the party ...
int lacks(const Rules& game, int item)
{
    constexpr int per_cent_body = 116, per_cent_head = 58;
    const int wanted = ChrLvAverageGet(game) + 30;
    if (is_in(weapons, item)) return std::max(0, wanted - piece_strength(item));
    return std::max(0,
                    wanted * (item < first_head_armour ? per_cent_body : per_cent_head) / 100 - piece_strength(item));
}

// ... and with what shops sell by now. The last rank begins anew at the lowest.
int below_shops(const Rules& game, int item)
{
    const auto& lowest = is_in(weapons, item)       ? wepLowestAtkTbl
                         : item < first_head_armour ? amrLowestDefTbl
                                                    : helmLowestDefTbl;
    // Ranks are single bits, so the count of zeros below the bit is the index: rank 16 reads entry
    // 4.
    const std::size_t rank = std::countr_zero(static_cast<unsigned>(ShopRankGet(game)));
    // Can be negative for a strong piece; plus_value takes the larger of this and lacks, which is
    // never below zero.
    return lowest[rank < lowest.size() ? rank : 0] - piece_strength(item);
}

// Per cent more for who strikes next, if it is one of the party and knows how to look.
int finders_bonus(Rules& game, int better)
{
    const int striker = game.battle_flg || game.battle_end_flg ? game.btl_act_que_tbl[0] : -1;
    const bool finder = striker >= 0 && striker < game.btl_ply_max - game.btl_ply_kara_num &&
                        PassiveParamGet2(game, striker, passive::better_pieces, 0) > 0;
    // The lowest bit of `better` gives 15 and a finder 20; both together give 35.
    return better & 1 ? (finder ? 35 : 15) : finder ? 20 : 0;
}

// High values rarely stay.
int chance_plus(RandomStreams& random, int span, int keep_divisor)
{
    for (;;) {
        const int value = srnd(random) % span;
        if (srnd(random) % (value / keep_divisor + 1) == 0) return value;
    }
}

int plus_value(Rules& game, const FindRule& rule, int item, int level, int rare, int killer, int better)
{
    rare = std::clamp(rare, 0, 3);
    // The draw comes before the test of the story, so the random stream moves on equally whether
    // or not great finds are open yet.
    const bool great = srnd(game) % ooatari_rnd_tbl[rare] == 0 && game.scr_hensu[word.story[1]] > 87;
    const int base = std::max(lacks(game, item), below_shops(game, item));
    const int span = std::max(level, 1) / lv_hiritu_tbl[rare] + 21;
    // The chance part can cost up to 5: with a base of 10 and a draw of 15 the value is 20, and a
    // finder's 20 per cent makes it 24.
    int plus = base + chance_plus(game, span, rule.keep_divisor) - 5;
    plus += plus * finders_bonus(game, better) / 100;
    // Stocking passes -1, so no worn effect helps what shops sell.
    if (killer >= 0 && killer < 4) plus += soubi_kouka_chk(game, killer, worn::better_finds);
    if (game.battle_flg) plus += row_or(std::array{0, 0, 2, 5}, game.scr_flg[flag.difficulty]);
    // Cut off at zero before the guaranteed part is added, so a bad draw cannot eat into that
    // part.
    return std::min(std::max(plus, 0) + lv_hoshou_tbl[rare] + (great ? rule.great_find : 0), most_plus);
}

int put_on_sale(Rules& game, const PieceStore& store, int item, int place, std::span<const short> para)
{
    if (place < 0 || place >= store.in_shops.length) return -1;
    // Records of shop pieces are numbered after those up to owned_pieces, one fixed record per
    // place, so new stock simply overwrites the old.
    const int record = owned_pieces + 1 + place;
    write_record(game, store, record, para);
    game.scr_hensu[store.in_shops[place]] = entry_of(store, {item, record});
    return place;
}

int find_piece(Rules& game, const FindRule& rule, int item, int level, int rare, int killer, int set_mode, int better)
{
    if (!is_in(rule.store, item)) return -1;
    const std::array para{static_cast<short>(plus_value(game, rule, item, level, rare, killer, better))};
    // A negative set_mode names a place in the shops, shifted by one so that place 0 can be told
    // apart: -1 is place 0 and -4 is place 3. Otherwise the piece goes to the party.
    if (set_mode < 0) return put_on_sale(game, rule.store, item, -set_mode - 1, para);
    return &rule.store == &weapons ? add_have_wep_item(game, item, 0, para) : add_have_amr_item(game, item, 0, para);
}

// goods_of fills this without checking for room, so a range must not yield more than 47 goods.
struct Goods {
    std::array<short, 47> items;
    int count = 0;
};
// An ordinary shop looks for the bit of its own number, 8 for shop 3. Special goods are also sold
// once the mask reaches 4 for weapons or 2 for armour.
Goods goods_of(const Rules& game, const FindRule& rule, int shop, int first, int end)
{
    constexpr int special = 0x100;
    const int mask = shop >= rule.first_ranked_shop ? ShopRankGet(game) : 1 << shop;
    const int sells_special = &rule.store == &weapons ? 0xFC : 0xFE;
    Goods goods;
    for (int item = first; item < end; ++item)
        if (item_shop_tbl[item] & mask || (item_shop_tbl[item] & special && mask & sells_special))
            goods.items[goods.count++] = static_cast<short>(item);
    return goods;
}

// Fills three places in a row, and the same item may be drawn more than once. With no goods to
// choose from, the places keep what they held.
void stock(Rules& game, const FindRule& rule, int shop, int level, int rare, int place, int first, int end)
{
    const Goods goods = goods_of(game, rule, shop, first, end);
    for (int i = 0; i < 3 && goods.count > 0; ++i, ++place)
        find_piece(game, rule, goods.items[srnd(game) % goods.count], level, rare, -1, -1 - place, 0);
}

void stock_all(Rules& game, const FindRule& rule)
{
    // The places of a shop follow from its number: shop 4 has weapons at 12 to 14, body armour at
    // 24 to 26 and head armour at 27 to 29.
    for (int shop = 0; shop < shops; ++shop) {
        const int more = srnd(game) % 20;
        const bool ranked = shop >= rule.first_ranked_shop;
        const int level = game.scr_hensu[word.level] + (ranked ? 30 : more), rare = ranked ? 3 : 1;
        if (&rule.store == &weapons) {
            stock(game, rule, shop, level, rare, 3 * shop, weapons.first_item, weapons.end_item);
        } else {
            stock(game, rule, shop, level, rare, 6 * shop, armour.first_item, first_head_armour);
            stock(game, rule, shop, level, rare, 6 * shop + 3, first_head_armour, armour.end_item);
        }
    }
    // Everything on sale is new, so the marks of what was sold out are cleared with it.
    std::fill_n(&game.scr_hensu[rule.sold_out], rule.sold_out.length, short{0});
}

}

int ShopRankGet(const Rules& game)
{
    struct Step {
        int story, above;
        short rank;
    };
    constexpr std::array<Step, 6> steps{
        {{3, 71, 128}, {2, 179, 64}, {2, 109, 32}, {1, 154, 16}, {1, 44, 8}, {0, 174, 4}}};
    // Ordered from the highest rank down, and the first step passed decides: story word 2 at 150
    // gives 32, unless word 3 is already above 71.
    for (const auto& [story, above, rank] : steps)
        if (game.scr_hensu[word.story[story]] > above) return rank;
    return 1;
}

int BtlWeaponGet(Rules& game, int item, int level, int rare, int killer, int set_mode, int better)
{
    return find_piece(game, weapon_rule, item, level, rare, killer, set_mode, better);
}

int BtlArmorGet(Rules& game, int item, int level, int rare, int killer, int set_mode, int better)
{
    return find_piece(game, armour_rule, item, level, rare, killer, set_mode, better);
}

void shop_random_wep_reset(Rules& game) { stock_all(game, weapon_rule); }
void shop_random_amr_reset(Rules& game) { stock_all(game, armour_rule); }
