// The menu of the field: fourteen entries on two pages, the choice screens behind three of them, the pages that explain
// a screen on its first visit, and the play information.
#pragma once

#include "data/list.h"

#include <string_view>

struct MenuEntry {
    std::u16string_view name;
    short icon;                           // -1: the entry turns the page
    short lock_word = -1, lock_below = 0; // locked while the story word is lower; -1 never
};
extern const std::array<MenuEntry, 14> field_menu;

struct MenuButton {
    short icon, icon_y, caption; // patterns; icon_y moves the icon
    short lock_word, lock_below; // locked while the story word is lower; -1 never
    std::u16string_view locked_message;
};
struct MenuChoice {
    signed char entry; // of the field menu
    std::array<std::u16string_view, 2> help;
    List<MenuButton, 3> buttons;
};
extern const std::array<MenuChoice, 3> menu_choices; // formation, skills and roles, equipment

// Shown once: bit k of word.charts_seen remembers chart k.
struct MenuChartData {
    short Image_;                     // picture set1_NNN
    List<std::u16string_view, 3> str; // empty lines count
};
extern const std::array<List<MenuChartData, 4>, 12> MenuChart;

struct PlayRecord {
    std::u16string_view name;
    short word;
    signed char width; // 0 one word, 1 two words, 2 one word and 1 more, 3 three words
};
extern const std::array<PlayRecord, 12> jyouhouHensuuTbl;
