// Events that a map starts by itself: each is a number and conditions, in the order in which they are tried.
#include "core/table.h"
#include "party/party.h"
#include "script/events.h"
#include "script/image.h"

#include <utility>

namespace {

// The top seven bits of a condition cell tell its kind and the low nine a place from 0 to 511. The
// kinds in `with_value`, which are the word tests and the item test, are followed by a cell with
// the value to compare. The flag tests need none.
constexpr int entry_end = 0xA5A5, condition_bits = 0xFE00, place_bits = 0x1FF, with_value = 0x4E00;
enum : int {
    word_at_least = 0x200,
    word_equals = 0x400,
    word_at_most = 0x800,
    flag_clear = 0x1000,
    flag_set = 0x2000,
    item_held = 0x4000,
};

using Entry = std::vector<short>;

std::vector<Entry> read_entries(const gameSystem& game, int pos)
{
    std::vector<Entry> entries;
    Entry entry;
    for (; !isScrLabelData(game, pos) && pos < script_bytes; pos += 2) {
        int cell = getScrShortData(game, pos);
        if (cell == entry_end) {
            // An entry with no cells is dropped, so `chk_event` can take the front of what is
            // stored. Cells that no end mark closes are not kept.
            if (!entry.empty()) entries.push_back(std::exchange(entry, {}));
            continue;
        }
        if (cell & condition_bits) {
            // Kind and place come as two cells and are joined into one: 0x2000 and then 0x0012
            // become 0x2012, which asks that flag 18 is set.
            pos += 2;
            cell |= getScrShortData(game, pos);
        }
        entry.push_back(static_cast<short>(cell));
    }
    return entries;
}

bool holds(const gameSystem& game, int condition, int value)
{
    const int place = condition & place_bits;
    switch (condition & condition_bits) {
    case word_at_least: return game.scr_hensu[place] >= value;
    case word_equals: return game.scr_hensu[place] == value;
    case word_at_most: return game.scr_hensu[place] <= value;
    case flag_clear: return game.scr_flg[place] == 0;
    case flag_set: return game.scr_flg[place] != 0;
    case item_held: return get_have_item_num(game, place, 0) >= value;
    default: return true;
    }
}

// Element 0 is the event's number, so conditions start at 1. In {12, 0x0205, 3} the cell 0x0205
// consumes the 3 and asks that word 5 is at least 3.
bool all_hold(const gameSystem& game, const Entry& entry)
{
    for (std::size_t i = 1; i < entry.size(); ++i) {
        const int condition = static_cast<std::uint16_t>(entry[i]);
        const int value = condition & with_value && i + 1 < entry.size() ? entry[++i] : 0;
        if (!holds(game, condition, value)) return false;
    }
    return true;
}

}

void make_eve_field_map_tbl(gameSystem& game, int pos)
{
    const int map = game.scr_hensu[word.field];
    if (map < 0 || map >= static_cast<int>(game.eve_field_map_tbl.size())) return;
    auto& entries = game.eve_field_map_tbl[map];
    // A list that is already filled stays as it is, so running the opcode again for this map adds
    // no second copy.
    if (entries.empty()) entries = read_entries(game, pos);
}

int chk_event(gameSystem& game, int map)
{
    if (map < 0 || map >= static_cast<int>(game.eve_field_map_tbl.size())) return no_event;
    for (const Entry& entry : game.eve_field_map_tbl[map]) {
        const int event = entry.front();
        // A negative number ends the search, so entries behind it are not tried.
        if (event < 0) return no_event;
        if (row_or(game.scr_flg, flag.events_done + event) == 0 && all_hold(game, entry)) return event;
    }
    return no_event;
}
