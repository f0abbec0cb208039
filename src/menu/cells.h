// Lists of eight buttons on a page, in the window that all lists share; two pages while one slides in.
#pragma once

#include "state/game.h"

#include <functional>

constexpr int cell_width = 370, cell_height = 84;

struct Cell {
    int x, y;
    int shade;  // its brightness, per cent
    int colour; // of what is written on it
};

// How the buttons of one list look: their brightness, and what stands on them.
struct CellLook {
    std::function<int(gameSystem& game, int entry)> shade;
    std::function<void(gameSystem& game, int entry, const Cell& cell)> contents;
};
enum class CellCursor { framed, text_only, hidden };
void draw_cells(gameSystem& game, const CellLook& look, bool with_keys, CellCursor cursor = CellCursor::framed);

// What the player did in a list. While the cursor is elsewhere on the screen, only its pages turn.
enum class ListStep { nothing, chosen, left_page };
ListStep step_cells(gameSystem& game, bool has_cursor = true);
bool chose_cell(gameSystem& game); // the same where nothing lies beside the list: up and down go round the page
