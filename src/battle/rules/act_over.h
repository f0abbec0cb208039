// Orbs, the several commands that they buy at once, and skipping a turn.
#pragma once

#include "state/game.h"

// Who gains or loses orbs in BtlActOrbAdd.
namespace orbs {
enum Change : int { party, enemies, party_gives, enemies_give, actor_breaks };
constexpr int most = 3;
}
void BtlActOrbAdd(Rules& game, int add, int mode, int is_spent); // is_spent: it pays for an action
void BtlActOrbCounterAdd(Rules& game, int side);                 // a turn of 0 the party, 1 the enemies
void BtlSetActOver(Rules& game);                                 // the button: declares, starts or withdraws
void BtlActionActOver(Rules& game);
void BtlActionActOverInit(Rules& game);                 // the next planned command
void BtlActOverSetEffectInit(Rules& game, int battler); // a sign for the command planned last
void BtlActOverEffectSet(Rules& game);
void BtlActOverEnd(Rules& game);
void BtlRevivalTargetMarkReset(Rules& game, int withdrawn_row);
void BtlRevivalTargetMarkDelete(Rules& game);
void BtlActOverRevivalTargetMark(Rules& game, int type, int what, int area);
void BtlActionSkip(Rules& game);
void BtlChrCommandKeep(Rules& game, int battler, int type, int what, int area);
