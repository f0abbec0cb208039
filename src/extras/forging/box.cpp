/*
 * Draws prizes from a box without putting them back. The saved game holds how many pieces of a row
 * are gone, and what is left is worked out from that each time, so amounts, chances and draws
 * agree. `forge_weapons` lets `GetGatyaItem` pick a row, weighted by its remaining pieces, and
 * counts the piece before picking again. The picks come from a random stream of their own, whose
 * state is written into `sys_save` after each step.
 */
#include "extras/forging/box.h"

#include "core/store.h"
#include "core/text.h"
#include "data/forging.h"
#include "data/items.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

constexpr int first_counter = 5200, lottery = 1;

// The counter goes by the prize's `slot`, not by its row. The reference lets callers raise or
// clear it in place.
short& drawn(Rules& game, int row) { return game.scr_hensu[first_counter + gatya_box_table[row].slot]; }

// `below` must be above 0; `GetGatyaItem` sees to that by filling an empty box first.
int lot(Rules& game, int below)
{
    const long value = step(game, lottery);
    keep_lottery(game);
    return static_cast<int>(value % below);
}

int GetGatyaItem(Rules& game)
{
    if (GetGatyaBoxAmount(game) <= 0) OnGatyaBoxReset(game);
    // Walks the rows as if their pieces lay in one line: with 2 and 3 pieces left, lot 3 passes
    // the first row, becomes 1 and falls into the second. A row with none left is passed over.
    int left = lot(game, GetGatyaBoxAmount(game)), row = 0;
    while (left >= GetGatyaBoxItemNum(game, row)) left -= GetGatyaBoxItemNum(game, row++);
    return row;
}

}

void keep_lottery(Rules& game)
{
    int place = option.forging_random.first;
    // Four words of four bytes, one after another: x, y, z, w.
    for (const long part : {game.srnd_x[lottery], game.srnd_y[lottery], game.srnd_z[lottery], game.srnd_w[lottery]}) {
        bdat_set(game.sys_save, place, static_cast<int>(part), 4);
        place += 4;
    }
}

// A save from elsewhere may count more than the box ever held.
int GetGatyaBoxItemNum(const Rules& game, int row)
{
    const ForgingPrize& prize = gatya_box_table[row];
    return std::clamp(prize.count - game.scr_hensu[first_counter + prize.slot], 0, int{prize.count});
}

int GetGatyaBoxAmount(const Rules& game)
{
    int sum = 0;
    for (int row = 0; row < static_cast<int>(gatya_box_table.size()); ++row) sum += GetGatyaBoxItemNum(game, row);
    return sum;
}

// Counts in thousandths of a per cent: 1 piece of 33 is 3030, so "3" and, from 1030 without its
// first digit, "030". The added 1000 keeps the leading zeros. An empty box gives 0.000.
std::u16string GetGatyaBoxItemRateStr(const Rules& game, int row)
{
    const int all = GetGatyaBoxAmount(game);
    const int rate = all > 0 ? GetGatyaBoxItemNum(game, row) * 100'000 / all : 0; // cut, not rounded
    const std::u16string thousandths = number_text(1000 + rate % 1000);
    return number_text(rate / 1000) + u"." + thousandths.substr(1);
}

void OnGatyaBoxReset(Rules& game)
{
    for (int row = 0; row < static_cast<int>(gatya_box_table.size()); ++row) drawn(game, row) = 0;
}

std::vector<ForgedWeapon> forge_weapons(Rules& game, int count)
{
    constexpr int forged = 1234, give = 1;
    std::vector<ForgedWeapon> weapons;
    for (int i = 0; i < count; ++i) {
        const int row = GetGatyaItem(game);
        // Counted at once, so that the next draw of the same run sees one piece less, and a box
        // that runs out midway is filled again.
        ++drawn(game, row);
        const int item = gatya_box_table[row].item;
        const short plus[]{gatya_box_table[row].plus};
        const bool is_weapon = item_data(item).kind == item_kind::weapon;
        weapons.push_back({row, is_weapon ? add_have_wep_item(game, item, 0, plus) : -1});
        if (!is_weapon) item_chk(game, item, give);
    }
    Update_Counter(game, forged, count);
    return weapons;
}
