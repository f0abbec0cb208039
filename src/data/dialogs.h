// Questions with their answers, and what a clerk says.
#pragma once

#include "data/list.h"

#include <string_view>

// Prompts may hold {0}, for a name. An empty prompt comes from the screen that asks. "%P" as the answer: the party
// members' portraits are the buttons.
struct Question {
    short id;
    List<std::u16string_view, 2> prompt, answers;
};
enum QuestionId {
    question_to_title = 4,
    question_usual_volumes = 8,
    question_whom = 10,
    question_use,
    question_best_equipment = 13,
    question_best_for_all,
    question_travel = 16,
    question_buy = 18,
    question_sell,
    question_exchange,
    question_discard_armour = 22,
    question_discard_weapon = 24,
    question_first_lure, // and those after it, by lure
    question_swap_roles = 39,
    question_leave_shop = 65,
    question_exchange_list,
};
const Question& question(int id); // an empty one where nothing is asked

// No first, yes second; the other way round in ask_str2.
extern const std::array<std::u16string_view, 2> ask_str, ask_str2, esc_ask_str;

// By clerk; column 0 while the inn shows its price, else the kind of shop + 1.
extern const std::array<std::array<std::u16string_view, 4>, 12> shop_sel_msg_tbl;
