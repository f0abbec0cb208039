// Things in pages of eight cells: the list on screen with its cursor, in the window that all such lists share.
#pragma once

#include "menu/cells.h"
#include "party/pieces.h"

#include <span>
#include <string>
#include <string_view>

constexpr int cells_on_page = 8, cell_columns = 2, cell_rows = 4; // their soft keys are the first eight

enum class CellKind { thing, to_wear, weapon, armour, favourite };

void item_list_draw2(gameSystem& game, CellKind kind, CellCursor cursor, bool with_keys);
// A weapon or armour by its list index: name and strength, the strength alone, or a whole cell.
void draw_piece(gameSystem& game, const PieceStore& store, int place, int x, int y, int shade,
                std::u16string_view instead_of_name = {});
void draw_piece_strength(gameSystem& game, const PieceStore& store, int place, int x, int y, int shade);
void draw_piece_card(gameSystem& game, const PieceStore& store, int place, int x, int y);
void ring_rank_draw(gameSystem& game, int ring, int x, int y, int rgb); // a star for each grade
void draw_list_window(gameSystem& game);
void draw_list_tab(gameSystem& game, std::u16string_view label, int x, bool open, bool cursor, int key,
                   int width = 110);                                          // key 0 none
void draw_list_text(gameSystem& game, std::span<const std::u16string> lines); // in the window's head
void draw_piece_count(gameSystem& game, const PieceStore& store);             // held, and how many there can be
void draw_list_pages(gameSystem& game, bool with_arrows);

int tapped_cell(const gameSystem& game); // its entry, -1 none
bool chosen_in_list(gameSystem& game);   // confirmed, or tapped again; a first tap moves the cursor there
bool step_list_cursor(gameSystem& game); // false when a direction key leads out of the page

// A list with tabs below it: direction keys lead from one to the other.
constexpr int first_tab_key = cells_on_page;
struct TabbedStep {
    bool chosen; // in the list
    int tab;     // the one that is to be open now
};
TabbedStep step_tabbed_list(gameSystem& game, int tab, int tabs);
bool cursor_on_tabs(gameSystem& game);
void leave_tabs(gameSystem& game, bool upwards); // for the last row of the page, or the first

bool worn_already(gameSystem& game, int entry); // a ring of which one member can wear but one
int shown_member(const gameSystem& game);       // the character that the screen shows
