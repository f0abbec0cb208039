#include "party/trial_party.h"

#include "party/party.h"

#include <algorithm>
#include <array>
#include <span>

namespace {

constexpr int roles_a_hero = 10, role_places = 3, heroes = 4;

// Pieces grow stronger with their numbers.
void dress(Rules& game, int hero, int level)
{
    struct Slot {
        int number, first, end;
    };
    for (const auto& [slot, first, end] : {Slot{0, 75, 116}, Slot{1, 120, 164}, Slot{2, 167, 207}})
        for (int item = first + std::min(level, 99) * (end - first - 1) / 99; item >= first; --item)
            if (item_soubi_sub(game, slot, -1, hero, item, 0, 2)) break;
}

}

void make_trial_party(Rules& game, int members, int level)
{
    constexpr std::array<short, heroes> cells{4, 1, 6, 8};
    for (int hero = 0; hero < std::min(members, heroes); ++hero) {
        game.scr_hensu[word.grid_row[hero]] = cells[hero] / 3;
        game.scr_hensu[word.grid_column[hero]] = cells[hero] % 3;
        game.scr_hensu[word.formation[hero]] = static_cast<short>(hero);
        game.scr_hensu[word.level[hero]] = static_cast<short>(std::max(level - 1, 0));
        lvup_dat_set(game, hero, 2);
        take_role(game, roles_a_hero * hero, std::clamp(2 + level * 3 / 8, 1, 20)); // as they grow on the way
        dress(game, hero, level);
        all_stat_add(game, hero, 0);
    }
    hen_player_reset(game);
}

bool take_role(Rules& game, int role, int level)
{
    if (role < 0 || role >= heroes * roles_a_hero) return false;
    const int hero = role / roles_a_hero;
    RoleUnLock(game, role);
    game.scr_hensu[word.role_level[role]] = static_cast<short>(level - 1);
    magic_master_chk(game, hero, role, 1);
    for (int place = 0; place < role_places; ++place) {
        short& taken = game.scr_hensu[word.role_slot[hero + heroes * place]];
        if (taken >= 0 && taken != role) continue;
        taken = static_cast<short>(role);
        return true;
    }
    game.scr_hensu[word.role_slot[hero + heroes]] = static_cast<short>(role);
    return true;
}
