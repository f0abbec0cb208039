// The command of the battler whose turn it is: what it reaches, where it aims at first, and how it is remembered.
#pragma once

#include "state/game.h"

int range_of_command(const Rules& game); // skill_range
bool IsBtlSkillSelect(const Rules& game);
bool IsBtlShoukanAction(const Rules& game); // it places a doll
bool IsBtlNonMeUseSkill(const Rules& game, int skill);

// The state of the battle to come back to when the player cancels.
void remember_state(Rules& game);
void return_to_state(Rules& game);

enum Side { party_side, enemy_side };
void BtlFastTargetSet(Rules& game, int side, int range);
void BtlFastTargetSet(Rules& game, int side);
void forget_aim(Rules& game, int battler); // commands no longer aim at it first
void BtlTargetCursorCtrl(Rules& game); // the targets of the cell under the cursor

void BtlSkillUseDataSet(Rules& game, int entry, int area); // without a cursor
bool every_orb_is_spoken_for(const Rules& game);           // nothing more can be planned
