/*
 * Builds a party straight into the game state, hero by hero: position, level, role, outfit, then
 * stats. take_role and dress come before the stats are settled, since mastered skills and worn
 * pieces both feed them. take_role can also be called by itself to teach one role.
 */
#include "party/trial_party.h"

#include "data/roles.h"
#include "party/party.h"
#include "party/pieces.h"

#include <algorithm>
#include <array>
#include <span>

namespace {

constexpr int roles_a_hero = 10, role_places = 3, heroes = 4;

// What the shops on the way sell, by the level at which a party passes them: the first piece of each rank.
struct Rank {
    int level, weapon, body, head;
};
// Levels have to rise, because dress searches from the end.
constexpr std::array<Rank, 7> ranks{{{1, 75, 120, 167},
                                     {18, 76, 124, 171},
                                     {30, 77, 128, 175},
                                     {45, 78, 132, 179},
                                     {57, 79, 136, 183},
                                     {65, 80, 140, 187},
                                     {95, 81, 144, 191}}};
constexpr std::array<int, heroes> cuts{0, 2, 1, 0}; // armour, plate or dress

// The record makes up what the item lacks: 80 asked of an item of 50 gives 30, and a stronger item
// gets 0.
void wear(Rules& game, int hero, int slot, int item, int strength)
{
    constexpr int thrown_away = 2;
    const std::array plus{static_cast<short>(std::max(strength - piece_strength(item), 0))};
    const PieceStore& store = store_of_slot(slot);
    const int record = new_record(game, store, plus);
    if (list_piece(game, store, {item, record}) >= 0)
        item_soubi_sub(game, slot, record << 16 | item, hero, -1, 0, thrown_away);
}

// Pieces that foes leave keep up with the party's level; the first fights know only what one sets out with.
void dress(Rules& game, int hero, int level)
{
    constexpr int first_finds = 7, body_per_cent = 116, head_per_cent = 58;
    // The search leaves out the first row and falls back on it when no other fits. Level 50 takes
    // the row of 45; found is then 80, so the body asks for 92 and the head for 46.
    const Rank& rank = *std::find_if(ranks.rbegin(), ranks.rend() - 1, [&](const Rank& r) { return r.level <= level; });
    const int found = level < first_finds ? 0 : level + 30;
    wear(game, hero, 0, rank.weapon, found);
    wear(game, hero, 1, rank.body + cuts[hero], found * body_per_cent / 100);
    wear(game, hero, 2, rank.head + cuts[hero], found * head_per_cent / 100);
}

}

void make_trial_party(Rules& game, int members, int level)
{
    constexpr std::array<short, heroes> cells{4, 1, 6, 8};
    for (int hero = 0; hero < std::min(members, heroes); ++hero) {
        // Cells are numbered row by row in threes: 6 is row 2, column 0.
        game.scr_hensu[word.grid_row[hero]] = cells[hero] / 3;
        game.scr_hensu[word.grid_column[hero]] = cells[hero] % 3;
        game.scr_hensu[word.formation[hero]] = static_cast<short>(hero);
        game.scr_hensu[word.level[hero]] = static_cast<short>(std::max(level - 1, 0));
        // Level 30 gives role level 2 + 11 = 13.
        take_role(game, roles_a_hero * hero, std::clamp(2 + level * 3 / 8, 1, 20)); // as they grow on the way
        dress(game, hero, level);
        lvup_dat_set(game, hero, 2); // with full HP
        all_stat_add(game, hero, 0);
    }
    hen_player_reset(game);
}

bool take_role(Rules& game, int role, int level)
{
    if (role < 0 || role >= heroes * roles_a_hero) return false;
    const int hero = role / roles_a_hero;
    RoleUnLock(game, role);
    // Gains cover the difference to the level already held, so they come before role_level is
    // overwritten.
    for (const auto& [stat, amount] : role_add_stat_tbl[role])
        stat_add_set(game, hero, stat, amount * (level - RoleLvGet(game, role)), 1);
    game.scr_hensu[word.role_level[role]] = static_cast<short>(level - 1);
    magic_master_chk(game, hero, role, 1);
    for (int place = 0; place < role_places; ++place) {
        short& taken = game.scr_hensu[word.role_slot[hero + heroes * place]];
        if (taken >= 0 && taken != role) continue;
        taken = static_cast<short>(role);
        return true;
    }
    // When other roles hold all three places, the second one gives way.
    game.scr_hensu[word.role_slot[hero + heroes]] = static_cast<short>(role);
    return true;
}
