// What the menus keep: the layout of their windows, and the state of screens that nobody else reads.
#pragma once

#include "menu/charts.h"
#include "menu/help.h"
#include "menu/item_use.h"
#include "menu/memo.h"
#include "menu/name_entry.h"
#include "menu/options.h"
#include "menu/roulette.h"
#include "menu/shop_screen.h"
#include "menu/top_menu.h"

#include <map>
#include <string>
#include <vector>

struct MissionsPage {
    int tab, place; // the cursor; the tabs come after the places
    bool pays;      // when the effect has ended
};

struct TravelPage {
    enum State { chooses, asks, leaves } state;
    int places; // in the list
};

struct MenuWork {
    std::map<std::string, std::vector<int>, std::less<>> layout;
    OptionsScreen options;
    HelpScreen help;
    TopMenu top;
    ItemUse use;
    ShopScreen shop;
    NameEntry name;
    Roulette roulette;
    int reward_effect = 0; // that plays over the screen
    MissionsPage missions;
    MemoPage memo;
    ChartPages charts;
    int save_point_page = 0;
    int equipment_page = 0;           // what is worn, or the best of what is held
    int favourites_tab = 0;           // weapons, body armour, head armour
    int mark_shakes = 0;              // steps until the favourite under the cursor wears its new mark
    bool cursor_on_tabs = false;      // of a list with tabs below it
    std::vector<std::u16string> told; // the message over a screen
    TravelPage travel;
    int role_slot = 0;                                // that a role is chosen for
    int formation_cell = -1;                          // whose member is being moved, -1 none
    int last_step = 0;                                // with an open menu
    void (*after_role_skills)(gameSystem&) = nullptr; // set while the skills of one role are shown
};

MenuWork& menu_work(gameSystem& game);
