// The memo: chapters, side quests and daily missions, a card each. Only its own files use this.
#pragma once

#include "state/game.h"

struct MemoPage {
    enum State { browses, pays, asks, travels, looks_back };
    enum Focus { on_card, on_button, on_tabs };
    State state = browses;
    Focus focus = on_card;
    int tab = 0;
    int kept_card = 0; // while the messages of the past are shown
};
MemoPage& memo(gameSystem& game);

constexpr int first_side_quest = 130, first_mission = 150;
constexpr int memo_tab_key = 8, memo_button_key = 12, memo_backlog_key = 13, memo_answer_key = 14;

enum class MemoAction { none, accept, unfinished, report }; // what the card's button offers
MemoAction memo_action(const gameSystem& game, int quest);
int memo_quest(const gameSystem& game, int card);
void draw_memo_cards(gameSystem& game, int x); // with their button
