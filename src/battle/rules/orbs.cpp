// Each side holds up to three orbs. Turns charge them, skills break and steal them, an Act Over spends them.
#include "battle/rules/act_over.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Keeps the orb counts of both sides within their limits and draws each change. `BtlActOrbAdd` is
// the entrance: it notes both counts, lets the mode choose who gains or loses, and then shows the
// difference or the spending. All changes go through `change`, whose answer is what really came or
// went, and missions, gifts and Act Over totals rely on that. `BtlActOrbCounterAdd` feeds it with
// orbs earned by turns.
struct Row { // of orbs on the picture
    int first_x, step, gained, lost;
};
// The rows grow away from each other: the party's orbs stand at 729, 753 and 777, the enemies' at
// 231, 207 and 183.
constexpr Row party_row{729, 24, 483, 485}, enemy_row{231, -24, 486, 488};
constexpr int row_y = 17;

// One flash for each orb that has come or gone.
void show_change(Rules& game, int side, int before, int after)
{
    constexpr int between = 15;
    const Row& row = side == 0 ? party_row : enemy_row;
    const bool charging = side == 0 ? game.isActOverPlay : game.isActOver; // those are drawn as full already
    int wait = 0;
    // Runs over the places that differ, in either direction: from 1 to 3 the orbs 1 and 2 flash,
    // 15 apart.
    for (int orb = std::min(before, after); orb < std::max(before, after); ++orb) {
        if (after > before && charging && game.isActOrbCharge[side][orb]) continue;
        draw_2d_req(game, after > before ? row.gained : row.lost, row.first_x + row.step * orb, row_y, 0, wait, 1);
        wait += between;
    }
}

void show_spent(Rules& game, int side)
{
    constexpr int party_spends = 484, enemies_spend = 487;
    int x = 0;
    if (side == 0)
        x = game.isActOverPlay ? 681 + 24 * game.actOverPlayIdx
                               : 729 + 24 * (game.chrActOrbKeep - 1 - game.orbUseActSkill - game.chrActOrb);
    else
        x = game.isActOverPlay ? 279 - 24 * game.actOverPlayIdx : 255 + 24 * (game.emyActOrb - game.emyActOrbKeep);
    // Outside `isActOverPlay` the place follows from the orbs kept and left: for enemies with 3
    // kept and 2 left, 255 - 24 = 231.
    draw_2d_req(game, side == 0 ? party_spends : enemies_spend, x, row_y, 0, 0, 1);
}

// Answers how many have come, below 0 gone.
int change(sbyte& held, int add)
{
    const int before = held;
    held = static_cast<sbyte>(std::clamp(before + add, 0, orbs::most));
    // The answer is the real change after the limits: 2 held and 3 added answers 1.
    return held - before;
}

// Without orbs the party's own Act Over is over; what the enemies take in theirs doesn't end it.
void end_without_orbs(Rules& game)
{
    if (game.chrActOrb <= 0 && game.isActOver && !is_enemy(game, actor_of(game))) BtlActOverEnd(game);
}

bool breaks_one_more(Rules& game)
{
    if (!by_chance(game, PassiveParamGet(game, actor_of(game), passive::chain_breaker))) return false;
    BtlMessageReq2(game, u"連鎖破壊の効果発動！", 90);
    return true;
}

void count_broken(Rules& game, int broken)
{
    constexpr int breaks_orbs = 18;
    if (broken > 0) PanelMissionCounterAdd(game, breaks_orbs, broken);
}

void party_changes(Rules& game, int add)
{
    const int gained = change(game.chrActOrb, add);
    if (gained > 0 && game.isActOverPlay) game.actOverOrbHeal = static_cast<sbyte>(game.actOverOrbHeal + gained);
    // Looks at what was asked, not at what was lost, so a party already at 0 is checked too.
    if (add < 0) end_without_orbs(game);
}

void enemies_change(Rules& game, int add, bool is_spent)
{
    const bool is_broken = add < 0 && !is_spent;
    // The extra orb is added before the limits apply, so only orbs that were there get counted as
    // broken. Spending never triggers it.
    if (is_broken && breaks_one_more(game)) --add;
    const int gained = change(game.emyActOrb, add);
    if (is_broken) count_broken(game, -gained);
    if (gained > 0 && game.isActOver) game.actOverOrbHeal = static_cast<sbyte>(game.actOverOrbHeal + gained);

    const int sharer = battler_of_hero(game, arlo);
    // Depends on the request alone: the party may get its orb even when the enemies were full.
    if (add > 0 && sharer >= 0 && FarstRoleKoukaGet(game, sharer, role_ability::shares_orbs) != 0 &&
        by_chance(game, 50))
        change(game.chrActOrb, 1);
}

void actor_breaks(Rules& game, int count)
{
    if (is_enemy(game, actor_of(game))) {
        change(game.chrActOrb, -count);
        return;
    }
    constexpr int spares_own_orbs = 260;
    const int more = breaks_one_more(game) ? 1 : 0;
    count_broken(game, -change(game.emyActOrb, -count - more));
    if (!IsBtlSkillUse(game) || game.selectSkillIdx == spares_own_orbs) return;
    // The party pays the plain count with its own orbs, without the extra one from the chain.
    change(game.chrActOrb, -count);
    end_without_orbs(game);
}

}

void BtlActOrbAdd(Rules& game, int add, int mode, int is_spent)
{
    const int party = game.chrActOrb, enemies = game.emyActOrb;
    switch (mode) {
    case orbs::party: party_changes(game, add); break;
    case orbs::enemies: enemies_change(game, add, is_spent); break;
    case orbs::party_gives:
        // Only orbs the party really lost are passed on: asked for 2 while holding 1, it gives 1.
        change(game.emyActOrb, -change(game.chrActOrb, -add));
        end_without_orbs(game);
        break;
    case orbs::enemies_give: change(game.chrActOrb, -change(game.emyActOrb, -add)); break;
    case orbs::actor_breaks: actor_breaks(game, add); break;
    default: return;
    }
    // The mode doubles as the side here, which works only for the first two modes.
    if (is_spent && mode <= orbs::enemies) return show_spent(game, mode);
    show_change(game, 0, party, game.chrActOrb);
    show_change(game, 1, enemies, game.emyActOrb);
}

void BtlActOrbCounterAdd(Rules& game, int side)
{
    constexpr std::array<int, 2> turns{6, 7};
    sbyte& counter = side == 0 ? game.chrActOrbAddCounter : game.emyActOrbAddCounter;
    // The party earns an orb on every sixth call, the enemies on every seventh. The counter starts
    // again even if the row is full.
    if (++counter < turns[side == 0 ? 0 : 1]) return;
    counter = 0;
    BtlActOrbAdd(game, 1, side == 0 ? orbs::party : orbs::enemies, 0);
}
