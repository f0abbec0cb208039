// Lists of eight buttons on a page, in the window that all lists share; two pages while one slides in.
#pragma once

#include "state/game.h"

constexpr int cell_width = 370, cell_height = 84;

// How the buttons of one list look: their brightness in per cent, and what stands on them.
struct CellLook {
    int (*shade)(gameSystem& game, int entry);
    void (*contents)(gameSystem& game, int entry, int x, int y, int shade); // its names in the colour that is set
};
void draw_cells(gameSystem& game, const CellLook& look, bool with_keys, bool with_cursor);

// What the player did in a list. While the cursor is elsewhere on the screen, only its pages turn.
enum class ListStep { nothing, chosen, left_page };
ListStep step_cells(gameSystem& game, bool has_cursor = true);
