// The party walks behind its leader on the leader's own trail.
#include "field/followers.h"

#include "party/party.h"

#include <algorithm>

namespace {

constexpr int places = 4;

bool hidden(const gameSystem& game) { return game.scr_flg[flag.followers] == 0; }

void remember(gameSystem& game, int entry)
{
    const int leader = game.plyIdx;
    game.fairy_log_x[entry] = game.gchr_x[leader];
    game.fairy_log_y[entry] = game.gchr_y[leader];
    game.fairy_vec_muki[entry] = game.gchr_muki[leader];
}

void lengthen_trail(gameSystem& game)
{
    // The oldest entry falls out at the end. Entry 0 keeps its value, which fairy_move_chk then
    // overwrites and fairy_end_ctrl relies on.
    const auto push = [](auto& trail) { std::shift_right(trail.begin(), trail.end(), 1); };
    push(game.fairy_log_x);
    push(game.fairy_log_y);
    push(game.fairy_vec_muki);
}

int entry_of(const gameSystem& game, int follower)
{
    // A cell takes cel_move_cnt entries, so followers keep one cell apart: with 10, the first
    // reads entry 10 and the third entry 30. The limit keeps the index within the trail.
    return std::min((follower + 1) * game.cel_move_cnt, static_cast<int>(game.fairy_log_x.size()) - 1);
}

void step_along(gameSystem& game)
{
    for (int k = 0; k < places; ++k) {
        if (game.fairy_narabi[k] < 0) continue;
        const int entry = entry_of(game, k);
        game.fairy_x[k] = game.fairy_log_x[entry];
        game.fairy_y[k] = game.fairy_log_y[entry];
        game.fairy_disp_muki[k] = game.fairy_vec_muki[entry];
    }
}

}

void fairy_narabi_reset(gameSystem& game)
{
    game.fairy_narabi.fill(-1);
    const int members = player_num_get(game);
    // Starts behind the leader and wraps round: with four members and the leader at 2, the
    // followers are 3, 0 and 1. A party of one leaves the places at -1.
    int place = hen_narabi_idx_get(game, game.scr_hensu[word.leader_look], 0);
    for (int k = 0; k < std::min(members - 1, places); ++k) {
        if (++place >= members) place = 0;
        game.fairy_narabi[k] = static_cast<short>(party_member(game, place));
    }
}

void fairy_init(gameSystem& game)
{
    const int leader = game.plyIdx;
    // The whole trail starts at the leader, so followers stand there until it has walked far
    // enough.
    for (int entry = 0; entry < static_cast<int>(game.fairy_log_x.size()); ++entry) remember(game, entry);
    game.fairy_x.fill(game.gchr_x[leader]);
    game.fairy_y.fill(game.gchr_y[leader]);
    game.fairy_disp_muki.fill(game.gchr_muki[leader]);
    game.ply_old_x = game.gchr_x[0];
    game.ply_old_y = game.gchr_y[0];
    fairy_narabi_reset(game);
}

void fairy_move_chk(gameSystem& game)
{
    if (hidden(game) || game.fairy_end_flg) return;
    const int leader = game.plyIdx;
    // The trail grows with movement alone; if it grew while the leader stood, the followers would
    // close up.
    if (game.fairy_log_x[0] == game.gchr_x[leader] && game.fairy_log_y[0] == game.gchr_y[leader]) return;
    lengthen_trail(game);
    remember(game, 0);
    step_along(game);
}

void fairy_end_ctrl(gameSystem& game)
{
    if (hidden(game) || !game.fairy_end_flg) return;
    lengthen_trail(game); // its first entry stays, and so the leader's place spreads along it
    step_along(game);
    for (int k = 0; k < places; ++k) {
        const int entry = entry_of(game, k);
        const bool gathered =
            game.fairy_log_x[entry] == game.fairy_log_x[0] && game.fairy_log_y[entry] == game.fairy_log_y[0];
        // One follower still on its way keeps the flag, so gathering goes on at the next call.
        if (game.fairy_narabi[k] >= 0 && !gathered) return;
    }
    game.fairy_end_flg = 0;
}
