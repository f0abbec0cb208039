// Raising a role: once its level has reached the maximum, gold lifts the maximum by 20, up to 100, and the hero learns
// a skill that stays whatever roles are set.
#pragma once

#include "state/game.h"

#include <string_view>

constexpr int role_levels_a_raise = 20, highest_role_level = 100;

void ShoukaListSet(Rules& game, int character); // the roles of a hero, into the list on screen
bool DividerUnLockChk(const Rules& game, int role);
int GetShoukaGold(const Rules& game, int role);                  // -1: it cannot be raised any more
std::u16string_view why_not_raised(const Rules& game, int role); // empty when it can be
bool CanShouka(const Rules& game, int role);
// What the next raise teaches, in this order; -1 nothing.
std::array<int, 2> skills_of_next_raise(const Rules& game, int role);
bool ShoukaOk(Rules& game, int role); // raises it; false, and nothing changed, when it cannot be
