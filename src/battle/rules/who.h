// Short questions about battlers that all rules ask.
#pragma once

#include "battle/rules/grid.h"
#include "core/random.h"
#include "data/enemies.h"
#include "state/game.h"

inline int actor_of(const Rules& game) { return game.btl_act_que_tbl[0]; }
inline bool is_enemy(const Rules& game, int battler) { return battler >= game.btl_ply_max; }
inline bool is_doll(const Rules& game, int battler) { return game.btl_chr_flg2[battler] & mark2::doll; }
inline int members_of(const Rules& game) { return game.btl_ply_max - game.btl_ply_kara_num; }
inline int monster_of(const Rules& game, int enemy) { return game.btl_emy_no[enemy - game.btl_ply_max]; }
inline bool by_chance(Rules& game, int per_cent) { return srnd(game) % 100 < per_cent; } // draws for 0 and 100, too
inline int traits_of(const Rules& game, int battler) // of a monster; 0 for the party's side
{
    return is_enemy(game, battler) ? game.monster_dat_tbl[battler - game.btl_ply_max][monster_column::traits] : 0;
}
inline bool beside(const Rules& game, int battler, int other) // also false when one of them is away, -1
{
    return battler >= 0 && other >= 0 && IsBtlAreaRinsetu(game.btl_chr_area[battler], game.btl_chr_area[other]);
}

// The time between two turns of somebody, in average speeds; many things shorten it by hundredths.
constexpr int a_turn = 40;
inline int part_of_turn(const Rules& game, int hundredths) { return game.btlChrAverageSpd * a_turn * hundredths / 100; }
