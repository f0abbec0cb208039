// Short questions about battlers that all rules ask.
#pragma once

#include "battle/rules/grid.h"
#include "core/random.h"
#include "data/enemies.h"
#include "state/game.h"

#include <algorithm>

inline int battle_of(const Rules& game) { return game.scr_hensu[word.battle_id]; }
inline int difficulty_of(const Rules& game) { return std::clamp<int>(game.scr_flg[flag.difficulty], 0, 3); }
inline int actor_of(const Rules& game) { return game.btl_act_que_tbl[0]; }
inline bool is_enemy(const Rules& game, int battler) { return battler >= game.btl_ply_max; }
inline bool is_doll(const Rules& game, int battler) { return game.btl_chr_flg2[battler] & mark2::doll; }
inline bool is_doll(const Rules& game, int battler, int kind)
{
    return is_doll(game, battler) && game.btl_hitogata_idx[battler] == kind;
}
inline int members_of(const Rules& game) { return game.btl_ply_max - game.btl_ply_kara_num; }
inline int home_of(const Rules& game, int character) // the cell of the formation's page
{
    return game.scr_hensu[word.grid_row[character]] * grid_side + game.scr_hensu[word.grid_column[character]];
}
inline int character_of(const Rules& game, int member) { return game.scr_hensu[word.formation[member]]; } // -1 nobody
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

// How far clocks run in one picture.
inline int steps_of(const Rules& game) { return std::max(static_cast<int>(game.ply_speed), 1); }
inline int pictures_until(const Rules& game, int time) { return (time + steps_of(game) - 1) / steps_of(game); }

inline void end_action(Rules& game)
{
    game.btl_pha = btl::ends_action;
    game.btlPhaEndChk = 0;
}

// The time between two turns of somebody, in average speeds; many things shorten it by hundredths.
constexpr int a_turn = 40;
inline int part_of_turn(const Rules& game, int hundredths) { return game.btlChrAverageSpd * a_turn * hundredths / 100; }
inline void bring_forward(Rules& game, int battler, int hundredths) // its next turn
{
    int& time = game.btl_act_que_time_cnt[battler];
    time = std::max(time - part_of_turn(game, hundredths), 0);
}
