// Who falls, who gets up, and what a fall is worth.
#pragma once

#include "state/game.h"

enum FallMode { in_the_fight = 0, at_the_start = 1, without_hp = 3 }; // removed, or entered without HP
void BtlDeathSet(Rules& game, int battler, int mode = in_the_fight);
void fall_later(Rules& game, int battler); // when all commands of the Act Over have been carried out
void fall_who_waited(Rules& game);
bool ends_the_battle(int monster);                              // all others fall with it
void promise_revival(Rules& game, int battler, int hp_percent); // it will rise by itself
void BtlRevivalSet(Rules& game, int battler, int hp_percent);
void BtlTotalDamageSet(Rules& game, int battler, long amount, int kind);
void BtlOverKillChk(Rules& game, int battler, int kind);
void BtlComboNumAdd(Rules& game, int battler);
void clear_combo(Rules& game);
int BtlHpCalc(int hp, int rate);
bool IsBtlEmyMimikku(const Rules& game, int battler);
void BtlEmyMimikkuOpen(Rules& game, int battler);
