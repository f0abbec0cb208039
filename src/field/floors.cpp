// Floors that hurt whoever steps on them, once for each cell.
#include "field/floors.h"

#include "core/table.h"
#include "data/map_parts.h"
#include "field/maps.h"
#include "field/player.h"
#include "figures/figures.h"
#include "render/render.h"
#include "render/wipes.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// A yuka_dam_ptn of -1 means that no cell is remembered, which lets hurt_by_floor do harm again.
void forget_floor(gameSystem& game) { game.yuka_dam_ptn = game.yuka_dam_posx = game.yuka_dam_posy = -1; }

}

// As it looks right now: animated parts take turns.
int map_ptn_no_get(const gameSystem& game, int x, int y, int layer)
{
    const int column = x / cell_size, row = y / cell_size;
    const bool inside = column >= game.scr_min_x / cell_size && column < game.scr_max_x / cell_size &&
                        row >= game.scr_min_y / cell_size && row < game.scr_max_y / cell_size;
    // Must precede the lookups, as it keeps the indices within the grid. A pixel outside gives
    // part 0, whereas an empty overlay cell gives -1.
    if (!inside || column < 0 || column >= map_columns || row < 0 || row >= map_rows) return 0;
    const auto which = static_cast<PartLayer>(layer);
    const int part = which == PartLayer::ground  ? game.map_data_put[column][row] & 0xFFFF
                     : which == PartLayer::upper ? getMapExData(game, column, row)
                                                 : game.map_ex2_data[column][row];
    if (part < 0) return -1;
    const SheetAnimations& sheet = row_or(map_ani_ofs_tbl, gctrl_map_png_idx_get(game));
    const auto shown = [&](const auto& animations) {
        for (const AnimatedPart& animated : animations) {
            // An interval of 0 is passed over because it is the divisor below.
            if (animated.part != part || animated.interval == 0) continue;
            // Turn 0 is the part itself, the others are its frames. With interval 10 and three
            // frames, a mapTim of 25 gives turn 2, which is frames[1].
            const std::size_t turn =
                static_cast<std::size_t>(game.mapTim / animated.interval) % (animated.frames.size() + 1);
            if (turn != 0) return static_cast<int>(animated.frames[turn - 1]);
        }
        return part;
    };
    return which == PartLayer::ground ? shown(sheet.ground) : shown(sheet.upper);
}

void hurt_by_floor(gameSystem& game)
{
    const int sheet = gctrl_map_png_idx_get(game);
    const FloorParts parts = row_or(map_dmg_ptn_tbl, sheet, {-1, -1, {}});
    if (parts.first == -1) return forget_floor(game);
    const auto [x, y] = player_position(game);
    // Two points at the left and two at the right of the lower half; one on a hurting part is
    // enough.
    const std::array<Pos2Int, 4> feet{{{x + 15, y + 35}, {x + 44, y + 35}, {x + 15, y + 55}, {x + 44, y + 55}}};
    const auto part_below = [&](Pos2Int foot) {
        return map_ptn_no_get(game, foot.x, foot.y, static_cast<int>(parts.layer));
    };
    const auto hit = std::ranges::find_if(feet, [&](Pos2Int foot) {
        const int part = part_below(foot);
        return part >= parts.first && part <= parts.last;
    });
    if (hit == feet.end()) return forget_floor(game);
    // While one of the feet is still on the remembered cell, its neighbours do no harm either.
    // When the last foot leaves it, the cell is forgotten, and a new one hurts at the next call at
    // the earliest.
    if (game.yuka_dam_ptn != -1) {
        const bool still_there = std::ranges::any_of(feet, [&](Pos2Int foot) {
            return foot.x / cell_size == game.yuka_dam_posx && foot.y / cell_size == game.yuka_dam_posy;
        });
        if (!still_there) forget_floor(game);
        return;
    }
    constexpr int percent = 15, hurt_sound = 19;
    // If nobody was hurt, no cell is remembered, so the next call tries again.
    if (party_dmg(game, -1, percent) == 0) return;
    snd_req_sub(game, hurt_sound, 1);
    efe_set(game, wipe_flash, 1, 1, 2, 0);
    game.yuka_dam_ptn = static_cast<short>(part_below(*hit));
    game.yuka_dam_posx = static_cast<short>(hit->x / cell_size);
    game.yuka_dam_posy = static_cast<short>(hit->y / cell_size);
}
