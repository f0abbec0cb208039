// Ailments, raised and lowered stats, and the 49 slots that count their turns. `attack_hit_flg` tells that it landed.
#pragma once

#include "data/ailments.h"
#include "state/game.h"

// Modes name changes of stats.
namespace stat_mode {
enum : int { agl_up, str_up, def_up, mnd_up, agl_down, str_down, def_down, mnd_down };
}

// A stat that is raised and lowered: its marks, its turns, its picture, and how far it has moved.
struct MovingStat {
    int up, down; // bits of btl_chr_stat
    int slot, mode, picture;
    Array<short, 18> BattlersState::*level;
};
constexpr int most_raised = 30, a_rank = 15;
constexpr std::array<MovingStat, 4> moving_stats{
    {{status::str_up, status::str_down, slot::str, stat_mode::str_up, 1017, &BattlersState::btl_chr_add_str},
     {status::def_up, status::def_down, slot::def, stat_mode::def_up, 1018, &BattlersState::btl_chr_add_def},
     {status::agl_up, status::agl_down, slot::agl, stat_mode::agl_up, 1019, &BattlersState::btl_chr_add_agl},
     {status::mnd_up, status::mnd_down, slot::mnd, stat_mode::mnd_up, 1020, &BattlersState::btl_chr_add_mnd}}};
const MovingStat& stat_of(int mode);                                         // raised or lowered
void set_level(Rules& game, int battler, const MovingStat& stat, int level); // the marks follow

void BtlStatFlgSet(Rules& game, int battler, int mask, int mode); // 0 sets, else clears
void BtlChrFlgSet(Rules& game, int battler, int mask);
void BtlChrFlgSet2(Rules& game, int battler, int mask);
void BtlChrFlgSet3(Rules& game, int battler, int mask);
void BtlReflectAndMukouFlgReset(Rules& game, int battler); // one barrier at a time
void BtlStatusFlgOff(Rules& game, int battler, int mask);

void BtlStatusCounterSet(Rules& game, int battler, int slot, int start, int end);
int BtlStatusCounterCtrl(Rules& game, int battler, int slot, int mask, int mode); // 1: it wore off in this turn

int BtlStatusChangeCtrl(Rules& game, int battler, int amount, int wait, int mode, int start, int end, int kind,
                        int limit, int miss);
// The same as most do it: as far as a stat can go.
constexpr int usual_turns = 5;
int change_stat(Rules& game, int battler, int mode, int amount, int wait, int turns = usual_turns,
                bool tells_miss = false);
void BtlAllParameterUpSet(Rules& game, int battler, int amount, int wait);
int BtlAllParameterDownSet(Rules& game, int battler, int amount, int chance, int wait, int mode, int miss);
void BtlRandParameterDownSet(Rules& game, int battler, int amount, int chance, int wait, int mode, int miss);
void BtlRandParameterUpSet(Rules& game, int battler, int amount, int wait);
int BtlRandomChgStatsGet(Rules& game, int battler, int mode);
void BtlStatUpDelete(Rules& game, int battler);
void BtlBadStatusClear(Rules& game, int battler);
int IsBtlAllStatusDown(const Rules& game, int battler);
int IsStatusNonDown(Rules& game, int battler);
int BtlStatusUpDownCountGet(const Rules& game, int battler, int mode);

void BtlBadStatusSet(Rules& game, int target, int ailment, int amount, int chance, int wait, int miss);
void BtlStatusIjyouSet(Rules& game, int battler, int ailment, int chance);
int BtlStatusIjyouRandomValueGet(Rules& game, int battler, int ailment, int chance); // per cent; 0: immune
int some_ailment(Rules& game, int battler); // one that it has, by chance: a bit of btl_chr_stat, 0 none
void BtlAllStatusIjyouSet(Rules& game, int battler, int mode, int chance, int wait);
void BtlRandomStatusIjyouSet(Rules& game, int battler, int count, int wait);
void frighten(Rules& game, int battler); // it loses a turn
void BtlCountDownSet(Rules& game, int battler, int count, int wait, int mode);

int BtlHealPowUpValue(Rules& game, int actor, int skill);
int BtlChrZokuGet(const Rules& game, int battler); // elements, a bit each
void BtlChangeParameterClear(Rules& game, int battler, int death_mode);
