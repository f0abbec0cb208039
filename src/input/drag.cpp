// Drags, taps and flicks inside areas that a screen registers, and the page that slides after a flick.
#include "input/soft_keys.h"

#include <cmath>
#include <cstdlib>

namespace {

using DragArea = KeyState::DragArea;

// Points on the border do not count: with x 10 and width 5, only 11 to 14 are inside. A cell
// without size is therefore never tapped.
bool strictly_inside(const RectInt& r, int x, int y)
{
    return x > r.x && x < r.x + r.width && y > r.y && y < r.y + r.height;
}

int length(int x, int y)
{
    return static_cast<int>(std::sqrt(static_cast<double>(x) * x + static_cast<double>(y) * y));
}

void end_tracking(DragArea& area)
{
    area.drag_start_x = area.drag_start_y = area.drag_idx = -1;
    area.drag_mode = area.drag_time = 0;
}

// The finger that belongs to the area: it went down inside, or it is the one already followed.
int tracked_slot(const gameSystem& game, const DragArea& area)
{
    for (int slot = 0; slot < 3; ++slot) {
        if (game.touch_pos_x[slot] == -1 || game.last_touch_pos_x[slot] != -1) continue;
        if (area.drag_idx != -1 && area.drag_idx != slot) continue;
        // The test uses the place where the finger went down. One that slides in from outside is
        // not taken, and one that began inside stays followed when it leaves the area.
        const bool begins = strictly_inside(area.start, game.first_touch_pos_x[slot], game.first_touch_pos_y[slot]);
        const bool stays =
            area.drag_idx != -1 && strictly_inside(area.keep, game.touch_pos_x[slot], game.touch_pos_y[slot]);
        if (begins || stays) return slot;
    }
    return -1;
}

DragResult follow(const gameSystem& game, DragArea& area, int slot, int dist)
{
    DragResult result;
    const int x = game.touch_pos_x[slot], y = game.touch_pos_y[slot];
    area.drag_idx = slot;
    if (area.drag_time < 100) ++area.drag_time;
    area.drag_end_x = x;
    area.drag_end_y = y;
    result.at_x = x - area.start.x;
    result.at_y = y - area.start.y;
    if (area.drag_start_x == -1) {
        area.drag_start_x = x;
        area.drag_start_y = y;
    } else {
        const int dx = x - area.drag_start_x, dy = y - area.drag_start_y;
        // The mode stays set until tracking ends, so a finger that returns to its start still
        // drags and does not tap. With a `dist` of 10, a move of 9 reports nothing and the next
        // pixel reports all 10.
        if (length(dx, dy) >= dist) area.drag_mode = 1;
        if (area.drag_mode == 1) {
            result.move_x = dx;
            result.move_y = dy;
        }
    }
    result.code = area.drag_mode;
    return result;
}

int tapped_cell(const DragArea& area)
{
    for (int cell = 0; cell < area.key_max; ++cell) {
        const int column = cell % area.key_xlen, row = cell / area.key_xlen;
        const RectInt place{area.start.x + area.key.x + column * area.key_addx,
                            area.start.y + area.key.y + row * area.key_addy, area.key.width, area.key.height};
        if (strictly_inside(place, area.drag_end_x, area.drag_end_y)) return cell;
    }
    return -1;
}

int flick_code(const gameSystem& game, const DragArea& area)
{
    if (area.drag_mode != 1 || area.drag_idx < 0 || game.last_touch_pos_x[area.drag_idx] == -1) return drag_none;
    const int dx = area.drag_start_x - game.last_touch_pos_x[area.drag_idx];
    const int dy = area.drag_start_y - game.last_touch_pos_y[area.drag_idx];
    // Takes off the offset that `drag_ctrl_start_pos_set` put between finger and start, which the
    // finger did not travel.
    const int ax = std::abs(dx) - area.drag_sub_dist_x, ay = std::abs(dy) - area.drag_sub_dist_y;
    if (ax <= 20 && ay <= 20) return drag_none;
    const int direction = ax < ay ? (dy < 0 ? flick_down : flick_up) : (dx < 0 ? flick_right : flick_left);
    const int travel = ax < ay ? ay : ax;
    // The differences are start minus end, so letting go 80 pixels above the start gives `dy` 80
    // and the answer `flick_up` + 2, which is 8.
    return direction + (travel > 100 ? 3 : travel > 70 ? 2 : travel > 30 ? 1 : 0);
}

DragResult finish(const gameSystem& game, const DragArea& area, bool flick_on, int flick_time)
{
    DragResult result;
    if (area.drag_mode == 0 && area.drag_start_x != -1) {
        result.at_x = area.drag_end_x - area.start.x;
        result.at_y = area.drag_end_y - area.start.y;
        result.cell = tapped_cell(area);
        result.code = result.cell >= 0 ? drag_tap : drag_none;
    } else if (area.drag_mode == 1) {
        // The move is reported even when the code stays `drag_none`; `drag_button_ctrl` uses it to
        // bring the list onto a row.
        result.move_x = area.drag_end_x - area.drag_start_x;
        result.move_y = area.drag_end_y - area.drag_start_y;
        if (flick_on && area.drag_time < flick_time) {
            result.code = flick_code(game, area);
        } else {
            result.at_x = area.drag_end_x - area.start.x;
            result.at_y = area.drag_end_y - area.start.y;
        }
    }
    return result;
}

}

void forget_drag_area(DragArea& area)
{
    end_tracking(area);
    area.drag_set_flg = area.drag_reset_flg = area.key_max = 0;
    area.drag_end_x = area.drag_end_y = -1;
    area.drag_sub_dist_x = area.drag_sub_dist_y = 0;
    area.drag_wait = 5; // the touch that opened a screen does not act on it
}

void drag_area_set_sub(gameSystem& game, int drag_id, RectInt place, const DragCells& cells)
{
    DragArea& area = game.drag[drag_id];
    // Only the layout is written, so registering again in the next step does not disturb a drag
    // that is under way.
    area.drag_set_flg = 1;
    area.drag_reset_flg = 0;
    area.start = area.keep = {place.x + game.screen_ofx, place.y, place.width, place.height};
    area.key_max = cells.max;
    // `tapped_cell` divides by this.
    area.key_xlen = cells.xlen > 0 ? cells.xlen : 1;
    area.key = {cells.ofx, cells.ofy, cells.width, cells.height};
    area.key_addx = cells.addx;
    area.key_addy = cells.addy;
}

DragResult drag_ctrl(gameSystem& game, int drag_id, bool flick_on, int flick_time, int dist)
{
    DragArea& area = game.drag[drag_id];
    if (!area.drag_set_flg) return {};
    // Counts only calls with the area registered: a wait of 5 swallows five of them, and the sixth
    // looks at the touch.
    if (area.drag_wait > 0) {
        --area.drag_wait;
        return {};
    }
    area.drag_reset_flg = 0;
    // Movement keys win over the finger. If it went down inside and is still down when they are
    // released, the drag starts anew from where it is then.
    if (game.joy & DEF_KEY_MOVE) {
        end_tracking(area);
        return {.code = drag_cancelled};
    }
    if (const int slot = tracked_slot(game, area); slot >= 0) return follow(game, area, slot, dist);
    // The result has to be taken first, because `end_tracking` wipes the start, slot and mode that
    // `finish` reads.
    const DragResult result = finish(game, area, flick_on, flick_time);
    end_tracking(area);
    area.drag_sub_dist_x = area.drag_sub_dist_y = 0;
    return result;
}

void drag_ctrl_start_pos_set(gameSystem& game, int drag_id, int ofx, int ofy)
{
    DragArea& area = game.drag[drag_id];
    const int slot = area.drag_idx;
    if (area.drag_start_x == -1 || slot < 0 || game.touch_pos_x[slot] == -1 || game.last_touch_pos_x[slot] != -1)
        return;
    if (!strictly_inside(area.start, game.touch_pos_x[slot], game.touch_pos_y[slot])) return;
    // Shifts the start instead of the finger: with `ofy` 12, a finger at 200 gets a start of 212,
    // and `follow` reports a move of -12 while it rests.
    area.drag_start_x = game.touch_pos_x[slot] + ofx;
    area.drag_start_y = game.touch_pos_y[slot] + ofy;
    area.drag_sub_dist_x = area.drag_sub_dist_y = 0;
    if (length(ofx, ofy) < 5) return;
    // An offset of 5 or more counts as a drag at once; a smaller one still lets the touch end as a
    // tap.
    area.drag_mode = 1;
    area.drag_sub_dist_x = std::abs(ofx);
    area.drag_sub_dist_y = std::abs(ofy);
}

void drag_ctrl_wait_set(gameSystem& game, int drag_id, int wait) { game.drag[drag_id].drag_wait = wait; }

void flick_draw(gameSystem& game)
{
    // The negative x cancels the shift that `drag_area_set_sub` adds. Without cells, a tap here
    // reports `drag_none`.
    drag_area_set_sub(game, 0, {-game.screen_ofx, 0, game.screen_width, game.screen_height});
}

void flick_start(gameSystem& game, int flick_dir, int disp_max, int list_width)
{
    if (disp_max <= 0 || game.have_item_list_max <= disp_max || flick_dir == 0) return;
    // Rounds up: 25 items at 10 a page make 3 pages, and going on from page 2 wraps to page 0.
    const int pages = (game.have_item_list_max + disp_max - 1) / disp_max;
    int page = game.itemIdxSta / disp_max + flick_dir;
    if (page < 0 || page >= pages) {
        page = page < 0 ? pages - 1 : 0;
        game.menu_flick_jump_idx = page;
    }
    game.itemIdxStaKeep = disp_max * page;
    game.menu_pos_count = game.menu_pos_add_x = 0;
    game.menu_pos_spd_x = flick_dir;
    flick_update(game, list_width);
}

void flick_update(gameSystem& game, int size)
{
    constexpr int steps = 12;
    const float t = static_cast<float>(++game.menu_pos_count) / steps;
    // Fast at first, then slowing: with a size of 240, step 6 of 12 has t = 0.5 and an offset of
    // 180. The page moves against the flick direction.
    game.menu_pos_add_x = -game.menu_pos_spd_x * static_cast<int>(t * (2 - t) * static_cast<float>(size));
    if (game.menu_pos_count >= steps) game.menu_pos_add_x = game.menu_pos_spd_x = game.menu_pos_count = 0;
}

void flick_end(gameSystem& game)
{
    game.menu_flick_jump_idx = -1;
    game.itemIdx += game.itemIdxStaKeep - game.itemIdxSta; // the cursor keeps its place on the page
    game.itemIdxSta = game.itemIdxStaKeep;
    // The last page may be short: of 25 items at 10 a page, item 18 would become 28 there, so it
    // is held at 24.
    if (game.itemIdx >= game.have_item_list_max) game.itemIdx = game.have_item_list_max - 1;
}

bool OnTap(const gameSystem& game, long key, int sftKey)
{
    return (key & game.joyOldOffTrg) != 0 || IsButtonDownSoftKey(game, sftKey);
}
