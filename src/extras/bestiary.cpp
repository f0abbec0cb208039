// The bestiary remembers whom the party has met: two bits for each monster, met and looked at.
#include "data/bestiary.h"
#include "core/store.h"
#include "core/store_words.h"
#include "core/table.h"
#include "extras/extras.h"

#include <algorithm>

namespace {

constexpr Span bits{1449, 118}; // of scr_flg
// The values are places within a monster's pair of bits: monster 5 has met in bit 10 and seen in
// bit 11. Changing their order would change what the stored bits mean.
enum Mark { met, seen };

bool mark_of(const Rules& game, int monster, Mark mark)
{
    // Negative entries of the order table are no monsters and answer false, which lets callers
    // pass the table's entries unchecked.
    return monster >= 0 && byte_bit_get(game.scr_flg, bits, bits.length, 2 * monster + mark);
}

bool opens(const Rules& game, const ClosedArea& area)
{
    switch (area.asks) {
    case ClosedArea::word: return row_or(game.scr_hensu, area.number) >= area.at_least;
    case ClosedArea::flag: return row_or(game.scr_flg, area.number) >= area.at_least;
    case ClosedArea::point:
        // The bit asked for is one above the area's number: number 4 asks for bit 5.
        return sint_bit_get(game.scr_hensu, word.points_seen, word.points_seen.length, area.number + 1);
    }
    return true;
}

}

void mon_zukan_set(Rules& game, int monster)
{
    constexpr int monsters_met = 48; // a mission
    // A second meeting stops here, so the mission counts each monster once.
    if (monster < 0 || mark_of(game, monster, met)) return;
    byte_bit_set(game.scr_flg, bits, bits.length, 2 * monster, true);
    PanelMissionCounterAdd(game, monsters_met, 1);
}

void look_at_monster(Rules& game, int monster)
{
    byte_bit_set(game.scr_flg, bits, bits.length, 2 * monster + seen, true);
}

bool is_new_in_bestiary(const Rules& game, int monster)
{
    return mark_of(game, monster, met) && !mark_of(game, monster, seen);
}

void zukan_data_touroku(Rules& game)
{
    constexpr short unknown = -1;
    game.have_item_list_max = static_cast<int>(mon_zukan_narabi_tbl2.size());
    for (int i = 0; i < game.have_item_list_max; ++i) {
        const short entry = mon_zukan_narabi_tbl2[i];
        // Unmet monsters become -1, while entries that were negative already pass through
        // unchanged and keep their places in the list.
        game.have_item_list[i] = entry >= 0 && !mark_of(game, entry, met) ? unknown : entry;
    }
}

bool zukan_list_kaihou_chk(const Rules& game, int area)
{
    if (area < 0 || area >= bestiary_areas) return false;
    const auto closed = std::ranges::find(mon_zukan_kaihou_tbl, area, &ClosedArea::area);
    // An area that the table doesn't list has no condition.
    if (closed != mon_zukan_kaihou_tbl.end() && !opens(game, *closed)) return false;
    // The area's start is a heading, so its monsters begin one further on. They end before the
    // next negative entry or with the table.
    const auto first = mon_zukan_narabi_tbl2.begin() + mon_zukan_atama_tbl2[area] + 1;
    const auto last = std::find_if(first, mon_zukan_narabi_tbl2.end(), [](short entry) { return entry < 0; });
    return std::any_of(first, last, [&](short monster) { return mark_of(game, monster, met); });
}

int get_zukan_num(const Rules& game)
{
    // Headings don't add to the count, as mark_of refuses negative numbers.
    return static_cast<int>(
        std::ranges::count_if(mon_zukan_narabi_tbl2, [&](short entry) { return mark_of(game, entry, met); }));
}
