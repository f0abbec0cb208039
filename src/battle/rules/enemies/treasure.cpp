// Boxes, shells and nuts among the enemies: what they hold, and what the party finds in them.
#include "battle/rules/enemies/making.h"
#include "battle/rules/requests.h"
#include "core/random.h"
#include "core/table.h"
#include "data/encounters.h"
#include "data/items.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Decides what boxes, shells and nuts hold and hands it over when they open. BtlEmyTakaraItemSet
// draws an item, a better one and whether there is anything inside, and keeps all three per battle
// of the chain so that a battle fought again offers the same. BtlEmyHakoOpen in mode 0 only marks
// the box as opened; in other modes open gives the find to the party and shows the message.
constexpr short no_item = -1, guild_coin = 533, premium_stone = 531;

struct Contents {
    short item = no_item, better = no_item;
    bool holds_something = false;
};

// What lies behind the drawn thing in its list is the better find.
template <class Row> Contents draw(Rules& game, const Row& loot, int weights, int rank, bool large)
{
    // A large one doubles its roll, capped at the last value, which favours the end of the list:
    // of 1000, a roll of 300 becomes 600 and 700 becomes 999.
    const int roll = std::min(srnd(game) % weights * (large ? 2 : 1), weights - 1);
    // Weights are added up until they pass the roll. With 600, 300, 100 a roll of 600 lands on the
    // second entry. The last entry takes whatever remains, and is also its own better find.
    int sum = 0;
    std::size_t at = 0;
    while (at + 1 < loot.size() && (sum += loot[at].weight) <= roll) ++at;
    return {loot[at].item, loot[std::min(at + 1, loot.size() - 1)].item,
            by_chance(game, row_or(non_kara_percent, rank))};
}

Contents fill(Rules& game, int monster, bool large)
{
    constexpr int stone_chance = 25;
    // Ordinary enemies and mimics hold nothing.
    if (monster < first_shell || is_mimic(monster)) return {};
    if (monster < first_mimic)
        return draw(game, row(takara_tbl, monster - first_shell), 1000, monster - first_shell, large);
    if (by_chance(game, stone_chance)) return {premium_stone, premium_stone, true};
    // Nuts beyond the last list share that list.
    const int rank = std::min<int>(monster - first_nut, iwa_tbl.size() - 1);
    return draw(game, iwa_tbl[rank], 500, rank, large);
}

void find_stone(Rules& game)
{
    constexpr int most = 99'999;
    // Stones gather in a count for this battle, which together with kakin_dat_get may not pass
    // 99,999.
    game.btl_shouhi_agp_num = std::min(game.btl_shouhi_agp_num + 1, most - kakin_dat_get(game));
}

void find_coin(Rules& game)
{
    constexpr int most = 9'999;
    if (sint_get(game.scr_hensu, word.guild_coins) < most) sint_add(game.scr_hensu, word.guild_coins, 1);
}

void find_item(Rules& game, int item)
{
    constexpr int most = 99, give = 1;
    // With 99 already held nothing is added, but open still shows the find.
    if (item != no_item && item_get(game, item, 0) < most) item_chk(game, item, give);
}

void show(Rules& game, std::u16string_view text, short steps)
{
    BtlMessageReq2(game, text, steps);
    game.moji_time = steps;
    game.kaiwa_flg = true;
}

void open(Rules& game, int enemy)
{
    constexpr int better_chance = 40;
    const bool rock = game.btl_emy_no[enemy] >= first_nut;
    const bool better = game.takara_rare_lv_up_flg && by_chance(game, better_chance);
    // turuhasi_flg lets even an empty one yield, which works because draw names an item whether or
    // not it reports something inside.
    if (!game.takara_non_kara_flg[enemy] && !game.turuhasi_flg)
        return show(game, rock ? u"何も発見できなかった・・・" : u"からっぽだった・・・", 50);
    const int item = game.takara_item_idx[enemy][better];
    std::u16string_view found = rock ? u"を発掘した！" : u"を手に入れた！";
    if (item == guild_coin) {
        found = u"を１枚発掘した！";
        find_coin(game);
    } else if (item == premium_stone) {
        found = u"を発掘した！";
        find_stone(game);
    } else {
        find_item(game, item);
    }
    show(game, std::u16string(row_or(item_nam_tbl, item)).append(found), 80);
}

}

void BtlEmyTakaraItemSet(Rules& game, int enemy)
{
    const int battle = battle_of_chain(game);
    const bool large = game.btl_chr_flg2[game.btl_ply_max + enemy] & mark2::big;
    // These are references into the kept tables, so a fresh draw is stored by the assignments
    // below, and a repeated battle reads the old values.
    short &item = game.takara_item_idx_kp[enemy][battle], &better = game.takara_item_idx_kp2[enemy][battle];
    bool& holds_something = game.takara_non_kara_flg_kp[enemy][battle];
    if (!is_fought_again(game)) {
        const Contents drawn = fill(game, game.btl_emy_no[enemy], large);
        item = drawn.item;
        better = drawn.better;
        holds_something = drawn.holds_something;
    }
    game.takara_item_idx[enemy] = {item, better};
    game.takara_non_kara_flg[enemy] = holds_something;
}

void BtlEmyHakoOpen(Rules& game, int battler, int mode)
{
    if (mode == 0)
        game.btl_chr_flg[battler] |= mark::box_opened;
    else
        open(game, battler - game.btl_ply_max);
}
