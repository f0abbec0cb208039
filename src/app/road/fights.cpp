// Fights: how they go on, and who is in them.
#include "app/road/player.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "data/enemy_groups.h"
#include "extras/extras.h"
#include "party/party.h"
#include "party/trial_party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <vector>

namespace {

// Whoever thinks wins a fight that the party lost by itself: it strikes harder and stands longer.
void lend_strength(Rules& game)
{
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (game.btl_chr_hp[i] > 0) game.btl_chr_hp[i] = i < game.btl_ply_max ? game.btl_chr_hp_max[i] : 1;
}

}

bool in_fight(const gameSystem& game)
{
    constexpr std::array phases{phase_battle_setup,  phase_battle_again, phase_battle_pictures, phase_battle_data,
                                phase_battle_models, phase_battle_party, phase_battle_enemies,  phase_battle_opens,
                                phase_battle,        phase_game_over,    phase_game_over_runs,  phase_after_last_blow,
                                phase_battle_result, phase_after_battle};
    return std::ranges::find(phases, game.gamPha) != phases.end();
}

// The party fights by itself, with the best that it has; no word of the road takes notice. A lost fight is told, begun
// anew and won.
void Player::fight_through()
{
    constexpr int longest = 10 * 60 * 60, again = 349, yes = 323;
    for (int character = 0; character < 4; ++character) saikyou_soubi_set(*game_, character);
    const int level = ChrLvAverageGet(*game_);
    fights_ = run_by_themselves;
    int steps = 0, losses = 0;
    for (; in_fight(*game_) && steps < longest && !quit_; ++steps) {
        const bool asks = game_->gamPha == phase_game_over_runs && game_->q_active && game_->efe_draw_flg == 0;
        if (asks) ++losses, touch_briefly(480, game_->q_active2 == 0 ? again : yes);
        const bool never_ends = losses > 2 || steps > longest / 2; // two healers can go on for ever
        if (game_->gamPha == phase_battle && (game_->btl_pha == btl::shows_results || never_ends)) win_battle(*game_);
        if (game_->gamPha == phase_battle && losses > 0) lend_strength(*game_);
        frames(1);
    }
    fights_ = are_real;
    std::printf("battle %d at level %d, %d steps%s\n", game_->scr_hensu[word.battle_id], level, steps,
                losses ? ", lost at first" : "");
    if (game_->scr_hensu[word.battle_id] < random_groups) read_notice(); // after others the story goes on
}

// What a fight taught or opened is told on the map; whoever walks on stands still for it.
void Player::read_notice()
{
    constexpr int comes_within = 90;
    std::vector<engine::Key> held;
    for (const engine::Key key : {engine::Key::up, engine::Key::down, engine::Key::left, engine::Key::right})
        if (services_.input.held(key)) held.push_back(key);
    for (const engine::Key key : held) services_.input.key(key, false);
    frames(comes_within);
    if (std::istringstream all; game_->scr_msg_wait != 0) read(all);
    for (const engine::Key key : held) services_.input.key(key, true);
}

// Against a group of enemies, as met on the way.
std::string Player::fight(std::istringstream& in)
{
    int battle = 0;
    if (!(in >> battle)) return "fight which battle?";
    game_->scr_hensu[word.battle_id] = static_cast<short>(battle);
    game_->gamPha = phase_battle_setup;
    frames(1);
    return {};
}

// Whoever walks a road for something else wins all fights at once.
std::string Player::fights(std::istringstream& in)
{
    std::string how;
    in >> how;
    if (how == "won")
        fights_ = are_won;
    else if (how == "automatic")
        fights_ = run_by_themselves;
    else if (how == "real")
        fights_ = are_real;
    else if (how == "played")
        fights_ = are_played;
    else
        return "fights won, automatic, real or played?";
    return {};
}

// So many heroes, all of a level.
std::string Player::party(std::istringstream& in)
{
    int members = 0, level = 0;
    if (!(in >> members >> level) || members < 1 || members > 4 || level < 1) return "how many, of which level?";
    make_trial_party(*game_, members, level);
    return {};
}

std::string Player::role(std::istringstream& in)
{
    int role = -1;
    return in >> role && take_role(*game_, role) ? "" : "which role?";
}

std::string Player::orbs(std::istringstream& in)
{
    int count = 0;
    if (!(in >> count) || count < 0 || count > 3) return "how many orbs, up to 3?";
    game_->chrActOrb = static_cast<sbyte>(count);
    return {};
}

// The others fight by themselves until this member is asked what to do.
std::string Player::turn(std::istringstream& in)
{
    int member = -1;
    if (!(in >> member)) return "whose turn?";
    for (int step = 0; step < patience; ++step) {
        const bool comes = game_->btl_act_que_tbl[0] == member;
        game_->btl_auto_flg_keep = !comes;
        if (comes && !game_->btl_auto_flg && game_->btl_pha == btl::chooses && IsBtlCommandDraw(*game_)) return {};
        frames(1);
    }
    return "it never comes; the battle is in state " + std::to_string(game_->btl_pha);
}
