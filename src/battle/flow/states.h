// Steps of the battle's states that have a file of their own. An answer tells that the next state follows at once.
#pragma once

#include "battle/flow/flow.h"
#include "core/keys.h"

constexpr long confirm_keys = _KEY_DIR_SELECT | _KEY_DIR_5; // the latter is a tap on the picture

bool wait_for_stage(Rules& game);
void commit_damage(gameSystem& game);
void strike_late(Rules& game);

void credit_stones(gameSystem& game); // that were found in this battle
void empty_stage(gameSystem& game);   // no figure or effect is seen any more
void show_battle_fog(gameSystem& game);
bool show_victory(gameSystem& game);
void end_fight(gameSystem& game);
bool hand_over(gameSystem& game);
void show_defeat(gameSystem& game);
void BtlChartCtrl(gameSystem& game);
void close_lesson(gameSystem& game);
