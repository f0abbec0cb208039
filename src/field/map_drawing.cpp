// Drawing the layers of a map, and all that belongs to a view, in order.
#include "core/fixed_math.h"
#include "core/phases.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/fields.h"
#include "data/map_parts.h"
#include "data/pictures.h"
#include "effects/effects.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"
#include "render/render.h"
#include "script/messages.h"

#include <algorithm>

namespace {

// Parts that show another frame of their animation now.
class Animations {
public:
    // Step 0 shows the part itself, so only the other steps are recorded. With an interval of 10
    // and three frames, a mapTim of 25 gives step 2 and the second frame, and 40 gives step 0
    // again. The interval must not be zero, and no more than most_animated_parts entries fit.
    template <class Parts> Animations(const gameSystem& game, const Parts& parts)
    {
        // Leaves the table empty, so that every part shows as itself.
        if (game.scr_flg[flag.map_still]) return;
        for (const AnimatedPart& part : parts) {
            const int step = game.mapTim / part.interval % static_cast<int>(part.frames.size() + 1);
            if (step > 0) shown_[count_++] = {part.part, part.frames[step - 1]};
        }
    }
    // A part without an entry comes back unchanged, negative ones included, so callers may look up
    // empty cells too.
    int operator()(int part) const
    {
        for (int i = 0; i < count_; ++i)
            if (shown_[i].part == part) return shown_[i].frame;
        return part;
    }

private:
    struct Shown {
        short part, frame;
    };
    // Not initialised: only the first count_ entries may be read.
    std::array<Shown, most_animated_parts> shown_;
    int count_ = 0;
};

// The cells of the view that is being drawn, and where they lie on the screen.
struct Cells {
    int first_x, first_y, last_x, last_y; // the last ones are not included
    int origin_x, origin_y;               // of the map on the screen
    RectInt area;                         // what of the screen they may cover
    RectInt limits;                       // cells that show what the layers hold
};

bool goes_on_outside(const gameSystem& game)
{
    // Matches the field together with the current scroll area, so one area of a field can go on
    // while another stops.
    return std::ranges::any_of(writeMapScrlStopTbl, [&](const ScrollArea& open) {
        return open.field == game.scr_hensu[word.field] && open.area == game.scr_stop_idx;
    });
}

Cells cells_of_view(const gameSystem& game, Pos2Int scroll)
{
    RectInt area{game.scr_ofs_x - game.screen_ofx, game.scr_ofs_y, game.scr_put_dot_size_x, game.scr_put_dot_size_y};
    // Worked out before the area grows below. Taken from the widened area, the whole map would
    // shift when the field is zoomed.
    Cells cells{.origin_x = area.x - scroll.x, .origin_y = area.y - scroll.y};
    if (field_is_zoomed(game)) { // a camera that stands back shows as much again around the view
        // Each side gains half the view and one cell: a width of 400 grows to 800 and two cells
        // more.
        const int more_x = area.width / 2 + cell_size, more_y = area.height / 2 + cell_size;
        area = {area.x - more_x, area.y - more_y, area.width + 2 * more_x, area.height + 2 * more_y};
    }
    cells.area = area;
    cells.first_x = floor_cell(area.x - cells.origin_x);
    cells.first_y = floor_cell(area.y - cells.origin_y);
    // Takes the cell of the last pixel inside and adds one. Without the -1, an area that ends
    // exactly on a cell's edge would gain a column that cannot be seen.
    cells.last_x = floor_cell(area.x + area.width - 1 - cells.origin_x) + 1;
    cells.last_y = floor_cell(area.y + area.height - 1 - cells.origin_y) + 1;
    const int width = game.map_size_x, height = game.map_size_y;
    cells.limits = {0, 0, width, height};
    if (goes_on_outside(game)) return cells;
    // The scroll area in whole cells, cut to the size of the map, so that the layers are not read
    // beyond it.
    const int left = std::max(game.scr_min_x / cell_size, 0), top = std::max(game.scr_min_y / cell_size, 0);
    cells.limits = {left, top, std::min(game.scr_max_x / cell_size, width) - left,
                    std::min(game.scr_max_y / cell_size, height) - top};
    return cells;
}

// A part of a sheet, cut where the view ends.
void draw_part(gameSystem& game, int sheet, int part, int x, int y, const RectInt& area)
{
    const int texture = game.shared_data.all_img[sheet];
    // Sheets that are not loaded and negative parts draw nothing, so callers need not test for
    // either.
    if (texture == -1 || part < 0) return;
    const int left = std::max(x, area.x), top = std::max(y, area.y);
    const int width = std::min(x + cell_size, area.x + area.width) - left;
    const int height = std::min(y + cell_size, area.y + area.height) - top;
    if (width <= 0 || height <= 0) return;
    // What is cut off at the left or top is skipped in the sheet as well. A part at x -10 in an
    // area that starts at 0 is drawn at 0, from 10 pixels further into the part and 10 narrower.
    drawAtPointMapBuff_Write(game, texture, left, top, part % sheet_columns * cell_size + left - x,
                             part / sheet_columns * cell_size + top - y, width, height, 0);
}

// Calls draw(column, row, x, y) for each cell within the limits.
template <class Draw> void each_inside(const Cells& cells, Draw draw)
{
    const RectInt& limits = cells.limits;
    // Cuts the view to the limits, which lie within the map. The callbacks rely on this when they
    // index the layers with i and j unchecked.
    const int last_x = std::min(cells.last_x, limits.x + limits.width);
    const int last_y = std::min(cells.last_y, limits.y + limits.height);
    for (int i = std::max(cells.first_x, limits.x); i < last_x; ++i)
        for (int j = std::max(cells.first_y, limits.y); j < last_y; ++j)
            draw(i, j, cells.origin_x + i * cell_size, cells.origin_y + j * cell_size);
}

int bare_ground(const gameSystem& game) { return field_data(game.scr_hensu[word.field]).files.bare_ground; }

// What lies beyond the limits of the view's area.
int outside_part(const gameSystem& game)
{
    const int player = game.plyIdx;
    // Goes by where the player in control stands, whichever figure the view follows.
    const int area = map_stop_area_chk(game, game.gchr_x[player], game.gchr_y[player]);
    for (const OutsidePart& outside : map_over_ptn_tbl) {
        if (outside.field != game.scr_hensu[word.field] || outside.area != area) continue;
        // Numbers from looping_part on are not parts: what exceeds it is the row of the loop
        // table.
        if (outside.part < looping_part) return outside.part;
        const PartLoop& loop = row(map_over_loop_ptn_tbl, outside.part - looping_part);
        // Unlike in Animations, each step has its own entry. With an interval of 8 and four parts,
        // a mapTim of 20 gives the third.
        return loop.parts[game.mapTim / loop.interval % static_cast<int>(loop.parts.size())];
    }
    return bare_ground(game);
}

void draw_outside(gameSystem& game, const Cells& cells, int part)
{
    const RectInt& in = cells.limits;
    for (int i = cells.first_x; i < cells.last_x; ++i)
        for (int j = cells.first_y; j < cells.last_y; ++j) {
            // Cells within the limits are left to each_inside, so between them the two cover each
            // cell of the view once.
            if (i >= in.x && i < in.x + in.width && j >= in.y && j < in.y + in.height) continue;
            draw_part(game, image_slot::ground, part, cells.origin_x + i * cell_size, cells.origin_y + j * cell_size,
                      cells.area);
        }
}

// Hidden passages show while an item's effect lasts.
int revealed(const gameSystem& game, const HiddenPassage& passage, PartLayer layer, int part)
{
    // Compares the part as the layer stores it, which is why callers ask this before they animate
    // it.
    const bool shows = game.scr_hensu[word.effect_steps] >= 1 && part == passage.part && layer == passage.layer;
    return shows ? passage.revealed : part;
}

struct Sheets {
    SheetAnimations animations;
    HiddenPassage passage;
};

Sheets sheets_of(const gameSystem& game)
{
    const int group = gctrl_map_png_idx_get(game);
    // A sheet without a passage gets -1 for both parts, which turns an empty cell into an empty
    // cell and changes nothing else.
    return {row_or(map_ani_ofs_tbl, group), row_or(kakusi_yuka_tbl, group, {-1, -1, PartLayer::ground})};
}

void draw_ground(gameSystem& game, const Cells& cells, const Sheets& sheets)
{
    const Animations animated(game, sheets.animations.ground);
    draw_outside(game, cells, animated(outside_part(game)));
    each_inside(cells, [&](int i, int j, int x, int y) {
        // The order matters: a passage is revealed first, an empty cell then becomes bare ground,
        // and the result is animated last, so bare ground can move too.
        int part = revealed(game, sheets.passage, PartLayer::ground, game.map_data_put[i][j]);
        if (part == no_part) part = bare_ground(game);
        draw_part(game, image_slot::ground, animated(part), x, y, cells.area);
    });
}

using Layer = Array<short, map_columns, map_rows>;

void draw_overlay(gameSystem& game, const Cells& cells, const Sheets& sheets, const Layer& layer, bool over_figures)
{
    const Animations animated(game, sheets.animations.upper);
    each_inside(cells, [&](int i, int j, int x, int y) {
        if (layer[i][j] < 0) return;
        const int part = animated(revealed(game, sheets.passage, PartLayer::upper, layer[i][j]));
        // Each call draws one half of the layer, split by the part number. The number is taken
        // after the animation, so a frame can lie on the other side of the figures than the part
        // it replaces.
        if ((part >= overlay_start) == over_figures) draw_part(game, image_slot::overlay, part, x, y, cells.area);
    });
}

void draw_crossings(gameSystem& game, const Cells& cells, const Sheets& sheets)
{
    // Stored even when it is false, so the mark does not outlast the view it was set for. With an
    // empty table IsDrawMLCData is not asked.
    game.m_IsDrawMapMLC = !game.MLCDataTbl.empty() && IsDrawMLCData(game, false);
    if (!game.m_IsDrawMapMLC) return;
    const Animations ground(game, sheets.animations.ground), upper(game, sheets.animations.upper);
    each_inside(cells, [&](int i, int j, int x, int y) {
        draw_part(game, image_slot::ground, ground(game.map_data_MLC1[i][j]), x, y, cells.area);
    });
    // A second round over the cells, so that the whole ground of the crossing is down before its
    // overlay.
    each_inside(cells, [&](int i, int j, int x, int y) {
        draw_part(game, image_slot::overlay, upper(game.map_data_MLC2[i][j]), x, y, cells.area);
    });
}

// Some of it bobs, each part in one of three phases.
void draw_canopy(gameSystem& game, const Cells& cells, const Sheets& sheets)
{
    constexpr int phases = 3, steps = static_cast<int>(bobbing_heights.size());
    std::array<int, phases> bob{};
    // The clock advances only where the sheet has bobbing parts, once for each canopy drawn. The
    // three phases lie a third of the cycle apart: with 12 heights, step 5 uses entries 5, 9 and
    // 1.
    if (!row_or(bobbing_parts, gctrl_map_png_idx_get(game)).heads.empty())
        for (int step = game.movTim++ / bobbing_interval; int& height : bob) {
            height = bobbing_heights[step % steps];
            step += steps / phases;
        }
    const Animations animated(game, sheets.animations.upper);
    each_inside(cells, [&](int i, int j, int x, int y) {
        if (game.map_ex2_data[i][j] < 0) return;
        // A negative phase means that the cell keeps still; otherwise it is an index into bob and
        // must be below 3.
        const int phase = game.mapMoveData[i][j];
        // Animated under its full number, and only then counted from the start of the canopy's own
        // sheet.
        draw_part(game, image_slot::canopy, animated(game.map_ex2_data[i][j]) - overlay_start, x,
                  y + (phase < 0 ? 0 : bob[phase]), cells.area);
    });
}

// While the screen shakes, the map does, over black.
Pos2Int shaken(gameSystem& game, MapPass pass)
{
    constexpr int shakes = 7;
    if (game.efe_draw_flg != shakes || game.efe_draw_time < 2) return {game.scr_x, game.scr_y};
    // Only before the ground, which is drawn first; in a later pass the black would cover what is
    // already there.
    if (pass == MapPass::ground) {
        setColor(game, 0);
        fillRect(game, -game.screen_ofx, 0, game.screen_width, game.screen_height);
    }
    // Kept from going negative, since it becomes an index. Each pass works out the offset from the
    // same two times, so the layers shake together as long as these stand still.
    const int step = std::max(game.efe_draw_st_time - game.efe_draw_time, 0);
    const auto by = shake_pos_tbl[step % shake_pos_tbl.size()];
    return {game.scr_x + by.x, game.scr_y + by.y};
}

}

bool field_is_zoomed(const gameSystem& game) { return game.layer_zoom[1] != 1 || game.zoom_normal_flg; }

void gctrl_scr_map_write(gameSystem& game, MapPass pass)
{
    // Nothing is drawn without a map. When no redraw is asked for, the portraits mark alone still
    // lets the passes through.
    if (game.map_size_x == 0 || (game.map_rewrite_flg == 0 && !(game.cptDrw & ask_portraits_mark))) return;
    // Only once per view: easing again in a later pass would shift the upper layers against the
    // ground.
    if (pass == MapPass::ground) ease_scroll(game);
    const Pos2Int scroll = shaken(game, pass);
    const Cells cells = cells_of_view(game, scroll);
    const Sheets sheets = sheets_of(game);
    switch (pass) {
    case MapPass::ground:
        draw_ground(game, cells, sheets);
        // Given the shaken scroll, so that the lights move with the ground.
        set_light_view(game, scroll);
        break;
    case MapPass::below_figures:
        draw_overlay(game, cells, sheets, game.map_ex_data, false);
        draw_overlay(game, cells, sheets, game.map_ex_data2, false);
        break;
    case MapPass::above_figures:
        draw_crossings(game, cells, sheets);
        draw_overlay(game, cells, sheets, game.map_ex_data, true);
        break;
    case MapPass::canopy: draw_canopy(game, cells, sheets); break;
    }
}

namespace {

// Pulses where a tap sent the player.
void draw_target(gameSystem& game)
{
    constexpr int marker = 647, none = 9999;
    // A negative position on either axis hides the marker, and so does the talk id 9999.
    if (game.ply_next_pos_disp_x < 0 || game.ply_next_pos_disp_y < 0 || game.ply_next_talk_id == none) return;
    draw_ptn_sub2(game, marker, game.ply_next_pos_disp_x + 4 - game.scr_x + game.map_stop_err_ofx - game.screen_ofx,
                  game.ply_next_pos_disp_y + 32 - game.scr_y, 100, 100, 0,
                  100 - ping_pong_num_get(game.sysTim, 60, 60.0f, 1), 100);
}

// The order of the calls is the order of depth. The figures come between the two halves of the
// overlay, so they stand before one and behind the other, and the canopy covers both.
void draw_view(gameSystem& game)
{
    gctrl_scr_map_write(game, MapPass::ground);
    char_disp_sub2(game);
    gctrl_scr_map_write(game, MapPass::below_figures);
    draw_image_effects(game);
    char_disp(game);
    gctrl_scr_map_write(game, MapPass::above_figures);
    gctrl_scr_map_write(game, MapPass::canopy);
    char_disp_sub(game);
    draw_target(game);
    fukidasi_draw(game);
    map_top_obj_chk(game);
    map_top_obj_draw(game);
    top_draw_chr_disp(game);
}

bool is_covered(const gameSystem& game) { return game.scr_flg[flag.screen_covered] || game.menuBackDrawFlg; }

void scroll_and_draw(gameSystem& game, int view)
{
    const bool two_views = game.scr_hensu[word.views] != 0, zoomed = field_is_zoomed(game);
    // Clamped because it is used as an index into the figures' positions just below.
    game.v2_scr_chr = std::clamp<int>(game.scr_hensu[word.view_follows[view]], 0, figures - 1);
    // What the view changes is put back by v2_scr_pop at the end, with the same view number.
    v2_scr_push(game, view);
    // The cells of a zoomed field reach beyond the view, and clipping would cut them off. It is
    // switched on again before the view is left.
    if (zoomed) game.clip_enable_flg = false;
    if (two_views) {
        setClipPush(game);
        setClip(game, game.scr_ofs_x - game.screen_ofx, game.scr_ofs_y, game.scr_put_dot_size_x,
                game.scr_put_dot_size_y);
    }
    // Runs for a covered screen too, so the scroll is already right when the cover goes. Two views
    // share the width, and each gets half.
    gctrl_scroll_map(game, game.gchr_x[game.v2_scr_chr], game.gchr_y[game.v2_scr_chr],
                     two_views ? game.screen_width / 2 : game.screen_width, game.screen_height);
    if (is_covered(game)) {
        setColor(game, 0);
        fillRect(game, 0, 0, 1, 1); // the layer must not stay empty
    } else {
        draw_view(game);
    }
    if (two_views) setClipPop(game);
    if (zoomed) game.clip_enable_flg = true;
    v2_scr_pop(game, view);
}

// While scripts are busy the mini map is hidden, except during the four events of boarding or
// leaving a vehicle. The phase, shop and menu tests come first and win over both.
bool shows_mini_map(gameSystem& game)
{
    if (game.gamPha == phase_travel_runs || game.scr_hensu[word.shop_open_mode] != 0) return false;
    if (game.gamPha == phase_field && (game.mnuFlg || game.scr_flg[flag.map_tint])) return false;
    if (scripts_rest(game)) return true;
    constexpr int of_vehicles[] = {event_board_ship, event_leave_ship, event_board_airship_2, event_leave_airship_2};
    return std::ranges::find(of_vehicles, game.scr_hensu[word.event]) != std::end(of_vehicles);
}

void draw_mini_maps(gameSystem& game, int last_view)
{
    // A single view needs no switching, so the map is drawn at once.
    if (last_view == 0) return mini_map_draw(game);
    for (int view = last_view; view >= 0; --view) {
        // With two views it appears in each one that follows the player in control, and in none if
        // neither does.
        if (game.scr_hensu[word.view_follows[view]] != game.plyIdx) continue;
        game.v2_scr_chr = game.plyIdx;
        v2_scr_push(game, view);
        mini_map_draw(game);
        v2_scr_pop(game, view);
    }
}

void draw_divider(gameSystem& game)
{
    setColor(game, 0xFFFFFF);
    // Two pixels wide and centred on the second view's left edge: with the edge at 240 it covers
    // 239 and 240, before screen_ofx is taken off.
    fillRect(game, game.v2_scr_ofs_x[1] - 1 - game.screen_ofx, game.v2_scr_ofs_y[1], 2, game.v2_scr_put_dot_size_y[1]);
}

}

void gctrl_v2_ctrl_draw(gameSystem& game)
{
    const int last_view = std::clamp<int>(game.scr_hensu[word.views], 0, most_views - 1);
    // Set to zero before the views are drawn, and once for both of them.
    game.top_draw_cnt = 0;
    for (int view = 0; view <= last_view; ++view) scroll_and_draw(game, view);
    // From here on the work is done once for the whole screen, after the last view has been
    // popped.
    if (!is_covered(game)) top_half_draw(game);
    draw_map_lights(game, false);
    snow_draw(game);
    // What has been drawn so far is flushed before the next line starts on the camera's layer, so
    // the mini maps and the divider come after the field.
    req_flush(game);
    g2d_req_init(game, row_or(game.layer_zoom, game.cam_layer, 1));
    if (shows_mini_map(game)) draw_mini_maps(game, last_view);
    if (last_view > 0) draw_divider(game);
}
