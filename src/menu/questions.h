// A question with two answers, and a message that is read: for screens that put either over what they show.
#pragma once

#include "data/text_colours.h"
#include "state/game.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// The first answer gives up. `dialog_ctrl` reads it, from the same soft key on.
void open_question(gameSystem& game); // as it opens
void draw_question(gameSystem& game, std::span<const std::u16string_view> lines, std::u16string_view agreed,
                   int first_key, int colour = brown);
void draw_question(gameSystem& game, std::u16string_view line, std::u16string_view agreed, int first_key);
std::u16string question_about(int id, std::u16string_view name); // the first line of a `question`

// Up to three lines, until they are confirmed.
void open_message(gameSystem& game, std::vector<std::u16string> lines);
bool message_is_read(gameSystem& game, int key);
void draw_message(gameSystem& game, int key);
