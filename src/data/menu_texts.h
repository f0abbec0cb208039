// Labels and short texts of the menus.
#pragma once

#include "data/list.h"

#include <array>
#include <string_view>

// Tabs: consumables, weapons, armour, accessories, valuables. The second set stands inside sentences.
extern const std::array<std::u16string_view, 5> item_tab_str, item_tab_str2;
extern const std::array<std::u16string_view, 5> soubi_tab_str2; // by equipment slot
extern const std::array<std::u16string_view, 3> okiniiriTabStr; // favourites

// What the status screen tells of the heroes; may name others as %P0 to %P3.
struct LaterTitle {
    short word, at_least; // of the story
    std::u16string_view title;
};
struct Profile {
    std::u16string_view title;
    std::array<std::u16string_view, 6> facts;
    List<LaterTitle, 3> later_titles = {}; // each follows the one before
};
extern const std::array<std::u16string_view, 6> personal_data_idx; // labels of the facts
extern const std::array<Profile, 4> personal_data;

extern const std::array<std::u16string_view, 2> review_str;

extern const std::array<std::u16string_view, 2> kakinShopMessageTable; // the save point explains itself
