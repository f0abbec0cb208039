// The menu of the field: two pages of buttons beside the party.
#pragma once

#include "state/game.h"

struct TopMenu {
    bool second_page_leaves; // its labels stay on the buttons while the menu closes
    int choice, button;      // the open page of choices, and the button that was chosen on it
};

constexpr int entries_on_page = 7, page_steps = 12, first_panel_key = 16;

TopMenu& top_menu(gameSystem& game);
bool IsMenuLock(const gameSystem& game, int entry); // of both pages
void set_top_cursor(gameSystem& game, int at);
void start_closing(gameSystem& game);
void close_top_menu(gameSystem& game); // at once
void lead_with(gameSystem& game, int character);
std::u16string title_of(const gameSystem& game, int character); // as far as the story has come
void lead_with_next(gameSystem& game);
int tapped_entry(const gameSystem& game);  // of a page, -1 none
int tapped_member(const gameSystem& game); // the character of a panel, -1 none
void draw_top_buttons(gameSystem& game, int first); // of the page that begins with this entry
void menu_sys_init(gameSystem& game);
void menu_select_init(gameSystem& game);
void return_to_choices(gameSystem& game); // a screen behind them closes
