/*
 * Fights a whole battle within one call. set_up writes the battle number and the quickest options
 * into the game and builds both sides; the loop then cuts the waits, lets the player callback act
 * and runs one step of btl_main_ctrl, until the battle is decided or a limit is met. The result is
 * read from the same game state, which stays changed for the caller.
 */
#include "battle/rules/simulate.h"

#include "battle/flow/flow.h"
#include "battle/rules/enemies.h"
#include "battle/rules/requests.h"
#include "battle/rules/who.h"
#include "core/phases.h"

#include <algorithm>

namespace {

constexpr int most_steps = 100'000, most_turns = 1000;

void set_up(gameSystem& game, int battle)
{
    constexpr int fastest = 2;
    game.scr_hensu[word.battle_id] = static_cast<short>(battle);
    game.sys_save[option.battle_speed] = fastest;
    game.sys_save[option.effects_shown] = 0;
    game.btl_retry_flg = game.btl_mayose_next_btl_flg = game.mayose_btl_flg = game.mayose_btl_retry_flg = false;
    game.mayose_btl_num = game.mayose_btl_chk = 0;
    BtlInit(game);
    make_members(game);
    make_enemies(game);
    game.btl_auto_flg_keep = true;
    take_places(game);
    game.gamPha = phase_battle;
}

// Nobody reads words or watches figures: all that was asked of the stage is done.
void skip_waits(Rules& game)
{
    forget_figure_requests(game);
    game.chr_move_flg = false;
    game.battle_efe_idx = -1;
    game.efe_req_wait_chk = 0;
    game.btl_start_mov_wait = game.sensei_msg_wait = game.command_ini_wait_time = game.takara_op_ani_wait = 0;
    // The short timers are lowered to 1 rather than cleared, so the code that counts them down
    // still sees them run out; a timer already at 0 or below keeps its value.
    for (short* const time : {&game.moji_time, &game.btlCountTime, &game.btldeathTime, &game.commandWait})
        *time = std::min<short>(*time, 1);
}

bool runs(const Rules& game)
{
    const bool decided = game.btlWinFlg || game.btl_pha == btl::wiped_out || game.btl_pha == btl::over ||
                         game.btl_all_trun >= most_turns;
    return !decided && game.gamPha == phase_battle;
}

// The win flag is asked first, so it outweighs a wiped-out party. What remains as hangs is a
// battle that stopped undecided, because the steps ran out or gamPha left the battle.
FoughtBattle::Winner winner_of(const Rules& game)
{
    if (game.btlWinFlg) return FoughtBattle::party;
    if (game.btl_pha == btl::wiped_out) return FoughtBattle::enemies;
    return game.btl_all_trun >= most_turns || game.btl_pha == btl::over ? FoughtBattle::nobody : FoughtBattle::hangs;
}

}

FoughtBattle fight_battle(gameSystem& game, int battle, const std::function<void(Rules&)>& player)
{
    set_up(game, battle);
    int steps = 0;
    for (; runs(game) && steps < most_steps; ++steps) {
        skip_waits(game);
        // Called after the waits are cut and before the step, so a command given here is in place
        // for that very step.
        if (player) player(game);
        btl_main_ctrl(game);
    }
    FoughtBattle fought{
        .winner = winner_of(game), .turns = game.btl_all_trun, .steps = steps, .hp_left = 0, .fallen = {}};
    const int members = members_of(game);
    long left = 0, full = 0;
    for (int i = 0; i < members; ++i) {
        left += game.btl_chr_hp[i];
        full += game.btl_chr_hp_max[i];
        fought.fallen[i] = game.btl_chr_hp[i] <= 0;
    }
    // Rounded down: 150 of 400 points give 37. Without any maximum the result is 0 instead of a
    // division by zero.
    fought.hp_left = full ? static_cast<int>(left * 100 / full) : 0;
    return fought;
}
