// The grids of both sides, on which the player points at a cell, and what the command reaches from there.
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/targets.h"
#include "battle/screens/shared.h"
#include "core/fixed_math.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/dolls.h"
#include "data/skills.h"
#include "input/input.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Draws one or two windows of nine cells, says which cells can be tapped, and lays the cursor and
// the command's reach on top. The party's screen has one window; the enemies' adds the party's
// when the range covers both sides. Cells are drawn first and the reach last, since later pictures
// hide earlier ones. Where to draw it comes from area_check and btlTagRange, which are read here
// and not changed; a btlTagRange of -1 means no reach is shown.
constexpr int window_size = 254, window_y = 255, cell_size = 68;
constexpr int empty_cell = 1214, free_cell = 1239, cursor_cell = 1254, reached_cell = 1255;
// Nine keys a side without overlap: 14 to 22 for the party, 23 to 31 for the enemies.
constexpr int first_party_key = 14, first_enemy_key = 23;
enum Layout { cells, one_row, one_column }; // what a touch picks

// The party's front stands at the left of its window, the enemies' at the right.
struct Grid {
    int x;
    bool mirrored;
    Pos2Int at(int cell) const
    {
        const int rank = cell / 3;
        // Rank runs sideways and lane downwards, 68 a step. Cell 2 lies at x + 25 in the party's
        // window and at x + 161 in a mirrored one, both at y 416.
        return {x + (mirrored ? 161 - cell_size * rank : 25 + cell_size * rank), 280 + cell_size * (cell % 3)};
    }
};

// At the edge where the five commands stand. Of two windows the party's is the right one.
int window_x(const gameSystem& game, bool left_of_two = false, bool right_of_two = false)
{
    const int round_corner = game.kadomaruFlg ? 54 : 0;
    // A caller sets the flag of its own window, or neither when it stands alone. Without corner
    // and offset, the pair lies at 452 and 706, or at 0 and 254 when command_side is set.
    if (game.sys_save[option.command_side]) return round_corner - game.screen_ofx + (right_of_two ? window_size : 0);
    return 706 - round_corner + game.screen_ofx - (left_of_two ? window_size : 0);
}

void draw_window(gameSystem& game, int x)
{
    window_draw(game, x, window_y, window_size, window_size, window_dialog, 1, 100, 100);
}

void draw_cell(gameSystem& game, const Grid& grid, int cell, int picture, int brightness)
{
    const auto [x, y] = grid.at(cell);
    draw_picture(game, picture, x - 2, y - 2, 100, brightness);
}

// From the last cell to the one aimed at, which lies on top.
void draw_reach(gameSystem& game, const Grid& grid, int range, int aimed, int brightness, int aimed_picture)
{
    if (range <= skill_range::user || range == skill_range::one_marked)
        return draw_cell(game, grid, aimed, cursor_cell, brightness);
    if (range >= skill_range::all && range <= skill_range::both_front_ranks) {
        for (int cell = range == skill_range::both_front_ranks ? 2 : 8; cell > 0; --cell)
            draw_cell(game, grid, cell, reached_cell, brightness);
        return draw_cell(game, grid, 0, aimed_picture, brightness);
    }
    const CellShape& shape = skillTargetCheckAreaTbl[row_or(skill_range_shapes, range)];
    // Offsets are counted from the aimed cell, and those that leave the grid are dropped: aimed at
    // cell 7, rank 2, a step of one rank further gives 3 and is skipped. Counting down puts entry
    // 0 on top.
    for (int i = static_cast<int>(shape.size()); i-- > 0;) {
        const int rank = aimed / 3 + shape[i].rank, lane = aimed % 3 + shape[i].lane;
        if (rank < 0 || rank > 2 || lane < 0 || lane > 2) continue;
        draw_cell(game, grid, rank * 3 + lane, i == 0 ? aimed_picture : reached_cell, brightness);
    }
}

void register_cell(gameSystem& game, const Grid& grid, int cell, int first_key, int layout)
{
    const auto [x, y] = grid.at(cell);
    // In the strip layouts one touch area stands for three cells and reports the first: a column
    // for cells 0, 3 and 6, a row for cells 0 to 2. The other cells register nothing. A mirrored
    // row starts two cells further left, as its rank 0 is at the right end.
    const int whole = 3 * cell_size;
    if (layout == one_column && cell % 3 == 0)
        sys_key_req(game, first_key + cell, x, y, cell_size, whole, 2);
    else if (layout == one_row && cell <= 2)
        sys_key_req(game, first_key + cell, grid.mirrored ? x - 2 * cell_size : x, y, whole, cell_size, 2);
    else if (layout != one_column && layout != one_row)
        sys_key_req(game, first_key + cell, x, y, cell_size, cell_size, 2);
}

// 50 dims the face and, in draw_party_cell, also takes away its touch area unless IsKyouseiKeyOn
// allows it. A summon dims members even where the skill would have an effect on them.
int BtlChrSelectGetRGB(gameSystem& game, int battler)
{
    const int what = game.btl_com_dat == command::item ? chosen_item(game) : game.selectSkillIdx;
    if (!IsBtlOneTargetKoukaEffective(game, what, battler) || !IsBtlTargetSetOk(game, battler)) return 50;
    return IsBtlShoukanAction(game) && battler < members_of(game) ? 50 : 100;
}

// The picture of who stands there, 0 for nobody.
int face_of(const Rules& game, int battler)
{
    constexpr int first_member = 1210, borrowed = mark2::untouchable;
    if (battler < 0) return 0;
    const bool doll = game.btl_chr_flg2[battler] & mark2::doll, stands = game.btl_chr_hp[battler] >= 1;
    if (battler < members_of(game)) {
        const int member = game.scr_hensu[word.formation[battler]];
        if (member < 0 || (!stands && (doll || game.btl_chr_flg2[battler] & borrowed))) return 0;
        return doll ? row_or(tagShoukanIconTbl, game.btl_hitogata_idx[battler]) : first_member + member;
    }
    return stands ? row_or(tagShoukanIconTbl, game.btl_hitogata_idx[battler]) : 0;
}

void draw_party_cell(gameSystem& game, const Grid& grid, int cell, int layout)
{
    const int battler = BtlAreaChrGet(game, cell), face = face_of(game, battler);
    const auto [x, y] = grid.at(cell);
    const int brightness = face ? BtlChrSelectGetRGB(game, battler) : 100;
    draw_picture(game, face ? face : IsBtlShoukanAction(game) ? free_cell : empty_cell, x, y, 100, brightness);
    if (brightness == 100 || IsKyouseiKeyOn(game, battler)) register_cell(game, grid, cell, first_party_key, layout);
}

// Skills that strike both sides show the party, too.
void draw_party_among_targets(gameSystem& game, int range)
{
    const Grid grid{window_x(game, false, true), false};
    const bool only_shown = skill_data(game.selectSkillIdx).effect == skill_effect::summon;
    draw_window(game, grid.x);
    for (int cell = 0; cell < 9; ++cell) {
        const int face = face_of(game, BtlAreaChrGet(game, cell));
        const auto [x, y] = grid.at(cell);
        draw_picture(game, face ? face : empty_cell, x, y, 100, face && only_shown ? 50 : 100);
        // With a summoning skill the party's faces are just for show: they are dimmed and take no
        // tap. A tap on a cell that does register counts as the enemy cell with the same number.
        if (!face || !only_shown) register_cell(game, grid, cell, first_party_key, cells);
    }
    if (game.btlTagRange == -1) return;
    for (int cell = range == skill_range::both_front_ranks ? 2 : 8; cell >= 0; --cell) {
        const auto [x, y] = grid.at(cell);
        window_draw(game, x - 2, y - 2, cell_size, cell_size, cell ? window_highlight_second : window_highlight_alone,
                    1, cell ? 100 : ping_pong_num_get(game.sysTim, 100, 30, 2), 100);
    }
}

int size_of(const Rules& game, int battler) { return game.monster_dat_tbl[battler - game.btl_ply_max][1]; }

// Its ground covers all of its cells; the portrait stands in their middle.
void draw_enemy(gameSystem& game, const Grid& grid, int cell, int battler)
{
    struct Ground {
        int picture, ranks, lanes;
    };
    const Ground ground = [&]() -> Ground {
        switch (size_of(game, battler)) {
        case enemy_size::two_deep: return {1117 + cell, 2, 1};
        case enemy_size::whole_grid: return {1107, 3, 3};
        case enemy_size::rank: return {1126 + cell / 3, 1, 3};
        case enemy_size::lane: return {1123 + cell % 3, 3, 1};
        default: return {1108 + cell, 1, 1};
        }
    }();
    constexpr int rim = 4;
    const int brightness = IsBtlEmySkillKoukaOk(game, battler) ? 100 : 50;
    // The grid is mirrored, so an enemy two ranks deep reaches left from its cell: at rank 0 the
    // ground starts at 161 - 68 = 93 from the window's edge. Spans of three start at the grid's
    // corner instead.
    const int x = ground.ranks == 3 ? grid.x + 25 : grid.at(cell).x - cell_size * (ground.ranks - 1),
              y = ground.lanes == 3 ? 280 : grid.at(cell).y;
    const int width = cell_size * ground.ranks, height = cell_size * ground.lanes;
    // The shorter side decides, less a rim on both ends: a ground of 136 by 68 gets a portrait of
    // 60, set 38 from the left and 4 from the top.
    const int side = std::min(width, height) - 2 * rim;
    draw_picture(game, ground.picture, x, y, 100, brightness);
    if (game.btl_chr_flg2[battler] & mark2::doll)
        return draw_picture(game, row_or(tagShoukanIconTbl, game.btl_hitogata_idx[battler]), x, y, 100, brightness);
    draw_portrait(game, battler, {0, 0, portrait_side, portrait_side}, x + (width - side) / 2, y + (height - side) / 2,
                  side * 100 / portrait_side, brightness);
}

}

void BtlChrSelectDraw(gameSystem& game)
{
    const Grid grid{window_x(game), false};
    const int layout = BtlAtkRangeTyepGet(game);
    draw_window(game, grid.x);
    for (int cell = 0; cell < 9; ++cell) draw_party_cell(game, grid, cell, layout);
    if (game.btlTagRange != -1)
        draw_reach(game, grid, game.btlTagRange, std::clamp(game.area_check, 0, 8),
                   ping_pong_num_get(game.sysTim, 100, 50, 1), cursor_cell);
}

void BtlEmySelectDraw(gameSystem& game)
{
    const int range = range_of_command(game), layout = BtlAtkRangeTyepGet(game);
    const bool both = range == skill_range::both_sides || range == skill_range::both_front_ranks;
    const bool fills_grid = size_of(game, game.btl_ply_max) == enemy_size::whole_grid;
    if (both) draw_party_among_targets(game, range);
    const Grid grid{window_x(game, both), true};
    draw_window(game, grid.x);
    for (int cell = 0; cell < 9; ++cell) {
        const int battler = BtlAreaChrGet(game, 9 + cell);
        const auto [x, y] = grid.at(cell);
        // An enemy is drawn from the cell BtlAreaChrGet finds it in; a cell BtlEmyAreaIdxGet still
        // assigns to an enemy gets no empty picture, which would cover part of a larger ground.
        if (battler >= 0 && game.btl_chr_hp[battler] >= 1)
            draw_enemy(game, grid, cell, battler);
        else if (BtlEmyAreaIdxGet(game, 9 + cell) == -1)
            draw_picture(game, empty_cell, x, y);
        if (!fills_grid) register_cell(game, grid, cell, first_enemy_key, layout);
    }
    // Nine separate cells would mean nothing here, so a single touch area reports cell 1 for the
    // whole ground.
    if (fills_grid) sys_key_req(game, first_enemy_key + 1, grid.x + 25, 280, 3 * cell_size, 3 * cell_size, 2);
    if (game.btlTagRange == -1) return;
    const int brightness = 170 - ping_pong_num_get2(game, 100, 30, 2);
    if (fills_grid) return draw_picture(game, cursor_cell, grid.x + 23, 278, 300, brightness);
    draw_reach(game, grid, game.btlTagRange, std::clamp(game.area_check - 9, 0, 8), brightness,
               both ? reached_cell : cursor_cell);
}
