// The panel that the save and the load screen share: one saved game at a time, its pages turned. Only this folder
// uses it.
#pragma once

#include "state/game.h"

#include <array>
#include <string>

constexpr int slots_listed = 5, explanation_key = 5;

struct SlotTexts {
    std::u16string place, chapter, title;
    std::array<std::u16string, 3> story;
};

struct SaveScreen {
    enum class State { chooses, asks, asks_to_leave, tells, leaves };
    State state;
    bool loads;                         // otherwise it saves
    int shown, next;                    // places in the list; `next` is sliding in
    std::array<std::u16string, 2> told; // the result, or what stands in the way
    std::array<SlotTexts, slots_listed> texts;
    int sel_num, sel_vec, sel_max, sel_xlen, sel_loop; // the caller's cursor
    enum class AtSavePoint { no, asks, chosen } at_save_point = AtSavePoint::no;
    bool on_explanation = false; // the cursor, at the save point
    int saving_point_slot = -1; // saved again whenever stones are spent
};

SaveScreen& save_screen(gameSystem& game);

bool has_game(const gameSystem& game, int place);                                      // of the list
std::u16string slot_name(const gameSystem& game, int place, std::u16string_view then); // "データ．１" and the rest

void read_slots(gameSystem& game); // their headers, and the texts about them
void open_slots(gameSystem& game, bool loads);
void restore_caller_cursor(gameSystem& game);
bool turn_pages(gameSystem& game); // true while a page slides
bool confirmed(const gameSystem& game);
void draw_slots(gameSystem& game);
