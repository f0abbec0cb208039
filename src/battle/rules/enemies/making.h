// What those who make enemies share: when a battle begins, and when an enemy calls another.
#pragma once

#include "battle/flow/flow.h"
#include "battle/rules/enemies.h"
#include "battle/rules/who.h"
#include "data/battle_grid.h"
#include "data/enemies.h"

using MonsterRecord = std::array<int, 21>; // see monster_column
MonsterRecord monster_record(int monster);
constexpr int hard_target = -1; // a defence that no blow gets through; its HP are points

// Per cent of what a monster of its level has. `str` stands for MND too, `def` for MDEF.
struct EnemyRates {
    int hp, sp, str, def, spd;
};
EnemyRates rates_at(const Rules& game, const MonsterRecord& record, int monster); // of the difficulty
NewBattler strengthened(const MonsterRecord& record, const EnemyRates& rates);
void set_scale(Rules& game, int battler, const MonsterRecord& record);
int place_of_only_one(int size);
void choose_mind(Rules& game, int enemy, int mind); // how it thinks, and whom it likes to strike

bool variants_appear(const Rules& game); // large ones, fast ones, and rare boxes

// A battle that is fought again has the same enemies, in the same places, with the same treasure.
inline bool is_fought_again(const Rules& game)
{
    return game.btl_retry_flg || (game.mayose_btl_retry_flg && game.mayose_btl_chk_keep >= game.mayose_btl_chk);
}
inline int battle_of_chain(const Rules& game) { return game.mayose_btl_flg ? game.mayose_btl_chk : 0; }
