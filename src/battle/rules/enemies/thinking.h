// The rules of an enemy's think program, as its choice and its events read them.
#pragma once

#include "battle/rules/enemies.h"
#include "data/enemy_thinking.h"

constexpr int first_event = ThinkRule::speak, last_event = ThinkRule::set_orbs;

const ThinkProgram& think_program(const Rules& game, int enemy);
bool condition_holds(Rules& game, int battler, const ThinkRule& rule); // those that choice and events share
bool ally_is_able(const Rules& game, int monster, int hindered_by);    // by a bit of btl_chr_stat
