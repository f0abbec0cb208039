/*
 * Draws a list as pages of cells and turns the player's input into a ListStep. The caller's
 * CellLook gives each cell its brightness and contents, while position and frame are settled here.
 * Drawing and stepping share the cursor, the first entry of the page and the slide offset, all
 * kept in game.
 */
#include "menu/cells.h"

#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "render/render.h"

namespace {

constexpr int left = 99, top = 86, pitch_x = 392, pitch_y = 90, page_width = 960;

// Places past the end of the list become empty cells. Keys go by place on the page, not by entry,
// and what is written on a cell moves with it when it sinks.
void draw_page(gameSystem& game, const CellLook& look, int first, int slid, bool with_keys, CellCursor cursor)
{
    for (int k = 0; k < cells_on_page; ++k) {
        const int entry = first + k, x = left + slid + pitch_x * (k % cell_columns),
                  y = top + pitch_y * (k / cell_columns);
        if (entry >= game.have_item_list_max) {
            empty_cell_draw(game, x, y, cell_width, cell_height);
            continue;
        }
        const bool at = cursor != CellCursor::hidden && entry == game.itemIdx;
        const int shade = look.shade(game, entry);
        const int sunk = draw_win_cur_area(game, x, y, cell_width, cell_height,
                                           at && cursor == CellCursor::framed ? window_lit_cell : window_cell, 1, shade,
                                           100, with_keys ? KEY_DIR_0 + k : 0);
        const Cell cell{x + sunk, y + sunk, shade, shade < 100 ? grey : at ? yellow : white};
        __setColor(game, cell.colour);
        look.contents(game, entry, cell);
    }
}

}

void draw_cells(gameSystem& game, const CellLook& look, bool with_keys, CellCursor cursor)
{
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    // Keys are given out only when both offset and speed are 0, so a page in motion takes no taps.
    const bool rests = slid == 0 && game.menu_pos_spd_x == 0;
    setClipPush(game);
    setClip(game, left - 47, top - 6, 856, 368);
    draw_page(game, look, game.itemIdxSta, slid, with_keys && rests, slid == 0 ? cursor : CellCursor::hidden);
    // With an offset of 200 the page before slides in, drawn at 200 - 960 = -760; with -200 it is
    // the page after, at 760. A pending jump names its own page instead.
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdxSta - side * cells_on_page;
    if (slid != 0 && next >= 0) draw_page(game, look, next, slid - side * page_width, false, CellCursor::hidden);
    setClipPop(game);
}

// A page flick comes first: in that step the cursor neither moves nor chooses. The slide itself is
// carried on in every call.
ListStep step_cells(gameSystem& game, bool has_cursor)
{
    ListStep answer = ListStep::nothing;
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none && has_cursor) {
        if (chosen_in_list(game))
            answer = ListStep::chosen;
        else if (!step_list_cursor(game))
            answer = ListStep::left_page;
    }
    menu_flic_itemIdx_ctrl(game, cells_on_page);
    return answer;
}

// The mode holds for this one call and is then set to edge_stops, not to what it was before.
bool chose_cell(gameSystem& game)
{
    game.item_csr_mode = edge_goes_round;
    const bool chosen = step_cells(game) == ListStep::chosen;
    game.item_csr_mode = edge_stops;
    return chosen;
}
