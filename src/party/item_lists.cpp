// The lists behind the tabs of the item menu, and the cursor that stays inside them.
#include "data/items.h"

#include "core/table.h"
#include "party/pieces.h"

#include <algorithm>

namespace {

// Rebuilds the list on screen for the chosen tab, then moves the cursor and the first visible
// entry to fit its length. item_reset empties the list and the append functions add behind what is
// there, so two groups can share a tab. Pieces pass through shop_item_list, which keeps the place
// of each in the bag at the same index.
enum Group { things, weapon_pieces, body_armour, head_armour, rings, key_items };

void append_counted(Rules& game, int first, int end)
{
    for (int item = first; item < end; ++item)
        if (item_get(game, item, 0) > 0) game.have_item_list[game.have_item_list_max++] = static_cast<short>(item);
}

// The sort works on places, so these are collected first and turned into item numbers afterwards.
// Only the part from start on is sorted; a group listed earlier keeps its order.
void append_pieces(Rules& game, const PieceStore& store, int first, int end)
{
    const int start = game.have_item_list_max;
    for (int place = 0; place < owned_pieces; ++place) {
        const int item = piece_at(game, store, place).item;
        if (item >= first && item < end) game.shop_item_list[game.have_item_list_max++] = static_cast<short>(place);
    }
    const auto added = std::span(game.shop_item_list).subspan(start, game.have_item_list_max - start);
    &store == &weapons ? wep_sort_list(game, added) : amr_sort_list(game, added);
    for (int i = start; i < game.have_item_list_max; ++i) {
        game.have_item_list[i] = static_cast<short>(piece_at(game, store, game.shop_item_list[i]).item);
        game.shop_price_list[i] = 0;
    }
}

// Whole pages: the last one holds what is left.
void stay_on_a_page(Rules& game, int size, int page)
{
    if (page >= size) {
        game.itemIdxSta = 0;
    } else if (game.itemIdxSta + page > size) {
        // With 8 entries, pages of 4 and a start of 8 this gives 4 * (8 / 4) = 8, an empty page,
        // so the start goes back to 4 and a cursor on 8 to 7.
        game.itemIdxSta = page * (size / page);
        if (game.itemIdxSta == size) {
            game.itemIdxSta -= page;
            --game.itemIdx;
        }
    }
}

// Rows move up one by one.
void stay_on_the_rows(Rules& game, int size, int rows, int columns)
{
    const int rounded = (size + columns - 1) / columns * columns, shown = rows * columns;
    if (rounded < rows) {
        if (game.itemIdx == size) --game.itemIdx;
    } else if (game.itemIdxSta > 0 && game.itemIdxSta + shown > rounded && size % columns == 0) {
        // With 10 entries in 2 columns, 5 rows and a start of 2, the view would end at 12, so view
        // and cursor go back one row together.
        game.itemIdxSta -= columns;
        game.itemIdx -= columns;
    }
}

}

int have_item_list_idx_get(const Rules& game, int value)
{
    // Entries past have_item_list_max may be left from a longer list and must not be found.
    const auto end = game.have_item_list.begin() + game.have_item_list_max;
    const auto found = std::find(game.have_item_list.begin(), end, value);
    return found == end ? -1 : static_cast<int>(found - game.have_item_list.begin());
}

void item_list_make_sub(Rules& game, int group)
{
    switch (group) {
    case things: return append_counted(game, 0, weapons.first_item);
    case weapon_pieces: return append_pieces(game, weapons, weapons.first_item, weapons.end_item);
    case body_armour: return append_pieces(game, armour, armour.first_item, first_head_armour);
    case head_armour: return append_pieces(game, armour, first_head_armour, armour.end_item);
    case rings: return append_counted(game, first_ring, first_key_item);
    case key_items: return append_counted(game, first_key_item, item_count);
    }
}

void item_reset(Rules& game, int rows, int columns, int mode)
{
    const int group = row_or(item_grp_tbl, game.selGrp);
    game.have_item_list_max = 0;
    item_list_make_sub(game, group);
    if (group == body_armour) item_list_make_sub(game, head_armour);
    const int size = game.have_item_list_max;
    mode == 1 ? stay_on_a_page(game, size, rows * columns) : stay_on_the_rows(game, size, rows, columns);
    // For an empty list the upper bound is 0, not -1, which std::clamp does not allow.
    game.itemIdx = std::clamp(game.itemIdx, 0, std::max(0, size - 1));
    game.itemIdxSta = std::max(0, game.itemIdxSta);
}
