// Prizes of the side activities: things, guild coins, stones, or gold (box_content::gold).
#pragma once

#include "state/game.h"

#include <string>

int reward_amount(const gameSystem& game, int item, int count); // a treasure multiplies guild coins
bool has_room_for(const gameSystem& game, int item, int count);
void give_reward(gameSystem& game, int item, int count);
std::u16string reward_text(int item, int count); // "name２個"
std::u16string_view reward_unit(int item);

// The effect over the screen before a reward is told; the back key cuts it short.
void begin_reward_effect(gameSystem& game, int effect, Pos2Int at);
bool reward_effect_plays(gameSystem& game); // asked in each step, until it answers no
void dim_behind_reward(gameSystem& game);   // last of the screen: the layer of the effect begins there
