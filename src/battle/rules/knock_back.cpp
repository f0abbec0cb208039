// A blow that pushes an enemy to a place beside its own.
#include "battle/rules/commands.h"
#include "battle/rules/enemies.h"
#include "battle/rules/grid.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_effects.h"
#include "battle/rules/who.h"
#include "data/battle_grid.h"

#include <algorithm>

namespace {

// Moves an enemy one cell when a skill pushes it. knock_back reads the direction from the skill,
// checks the size and the room, and only then changes the tables, so a refused push leaves the
// enemy where it was. The area table, the battler's own area and rank and the drawn position must
// change together.
struct Step {
    int ranks, lanes;
};

Step direction(const SkillRun& run)
{
    enum Way { left, right, forward, back };
    // A skill that also has more_hits keeps its direction in value2. An unknown value gives a step
    // of zero, which knock_back takes as no push.
    switch (run.has(skill_effect::more_hits) ? run.skill.value2 : run.skill.value3) {
    case left: return {0, -1};
    case right: return {0, 1};
    case forward: return {-1, 0};
    case back: return {1, 0};
    }
    return {};
}

// All of its cells must find room, beside those that it leaves itself.
bool has_room(const Rules& game, int enemy, Step step)
{
    for (int cell = 0; cell < grid_cells; ++cell) {
        if (game.area_emy_idx_tbl[cell] != enemy) continue;
        const int rank = cell / grid_side + step.ranks, lane = cell % grid_side + step.lanes;
        if (rank < 0 || rank >= grid_side || lane < 0 || lane >= grid_side) return false;
        const int holder = game.area_emy_idx_tbl[rank * grid_side + lane];
        // Its own cells don't block it, or an enemy two cells wide could never move sideways.
        if (is_enemy(game, holder) && holder != enemy) return false;
    }
    return true;
}

bool can_be_moved(int size) { return size <= enemy_size::lane || size == enemy_size::raised_cell; }

}

void knock_back(SkillRun& run)
{
    Rules& game = run.game;
    const int enemy = run.target;
    run.takes();
    if (run.on_party()) return;
    const int size = game.btl_chr_size[enemy];
    const Step step = direction(run);
    if ((step.ranks == 0 && step.lanes == 0) || !can_be_moved(size) || !has_room(game, enemy, step)) return;

    // The old cells are cleared before the new ones are written, as the two sets may overlap. One
    // rank forward takes area 13 to 10.
    BtlEmyAreaDataDelete(game, enemy);
    const int area = game.btl_chr_area[enemy] + grid_side * step.ranks + step.lanes;
    game.btl_chr_area[enemy] = static_cast<short>(area);
    game.btl_chr_pos[enemy] = static_cast<short>(rank_of(area));
    BtlEmyAreaDataSet(game, area, enemy, size);
    BtlObjPositionChgReq(game, enemy, btl_emy_pos_dat[enemy_place_block(size)][cell_of(area)], 0, 16, 0, 0);
    BtlEmyDropEfectMoveChk(game, enemy);
    forget_aim(game, enemy);
}
