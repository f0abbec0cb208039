// The pages on which weapons are forged: the front, what it costs, what is left in the box, and a run with its results.
#pragma once

#include "extras/forging/box.h"
#include "menu/questions.h"

struct ForgeScreens {
    enum class Page { front, help, box, run };
    enum class State { chooses, asks, asks_again, tells, shows }; // a run shows what was forged
    Page page = Page::front;
    State state = State::chooses;
    int button = 0; // of the front
    int count = 1, price = 0;

    std::vector<ForgedWeapon> forged;
    int queued = 0, pause = 0; // weapons whose light was asked for, and steps until the next one
};
ForgeScreens& forge_screens(gameSystem& game);

constexpr int first_answer = 8, close_key = 20; // soft keys of questions and messages

void to_front(gameSystem& game); // from any other page
void tell(gameSystem& game, std::vector<std::u16string> lines);
void ask_to_forge(gameSystem& game);               // `count` for `price`
void draw_price(gameSystem& game, bool once_more); // the question before a run, and after one
void draw_balance(gameSystem& game);
std::vector<std::u16string> why_not_forged(const gameSystem& game, bool after_a_run); // empty when it can be
void draw_window_with_head(gameSystem& game, std::span<const std::u16string_view> head);

void open_box(gameSystem& game);
void step_box(gameSystem& game);
void draw_box(gameSystem& game);
void gatya_now_init(gameSystem& game); // pays, forges, saves, and only then shows it
void step_run(gameSystem& game);
void draw_run(gameSystem& game);
