// A battle from the field to the field: made, stepped, ended.
#pragma once

#include "state/game.h"

// Enemies that are far too weak are beaten before anybody has drawn a sword.
constexpr int quick_battle = 15; // btl_short_cut_num from which on
inline bool is_quick_battle(const Rules& game) { return game.btl_short_cut_num >= quick_battle; }
bool called_by_script(const Rules& game);

// A battler, as the party's record or the enemy's table has it. Enemies give their stats in per cent of their level's.
struct NewBattler {
    bool is_enemy;
    int hp_max, hp, sp_max, sp, str, def, mnd, mdef, agl;
    int picture; // of an enemy: model, and colour << 8; -1 a member's
    int status, size, area, level;
};
void BtlInit(Rules& game);
int BtlChrMake(Rules& game, const NewBattler& made);         // its slot, -1 when all are taken
void make_members(Rules& game);
void BtlChrPosSet(Rules& game); // each battler's rank
void take_places(Rules& game);  // the fight can begin

void BtlRetryInit(Rules& game); // remembers all that a retry needs
int BtlMapIdxGet(const gameSystem& game);
void BtlInitEveryTurn(Rules& game);
void BtlComboResetChk(Rules& game);

void btl_main_ctrl(gameSystem& game); // a step
void BtlActionCtrl(gameSystem& game);
void BtlPhaEnd(gameSystem& game); // a step of an action's end
void choose_next_turn(Rules& game);
bool BtlWinChk(Rules& game);
bool IsBtlEmyZenmetu(Rules& game);
void DivineGaugeAdd(Rules& game, int add);
bool BtlAutoChangeChk(Rules& game); // the automatic battle goes on or off: whether it did
bool IsNoRestartBtl(const Rules& game);
bool BtlChartSet(gameSystem& game, int chart); // explains something, once; true when it begins
