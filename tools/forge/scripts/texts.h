// Texts as the game's messages hold them.
#pragma once

#include <string>
#include <string_view>

constexpr int line_width = 24, name_width = 5; // full-width characters; a hero's name at its longest

std::string shift_jis(std::string_view utf8);    // throws when a character has no code
std::string message_text(std::string_view utf8); // also with the heroes' names, "%P0" to "%P4"
int text_width(std::string_view utf8);
int speaker_number(std::string_view name); // throws when nobody is called so
int item_number(const std::string& name);  // by name or number

struct ItemPlace { // as lists and messages name items
    int group, index;
};
ItemPlace item_place(int item);
