// Lists that follow the finger, coast after a flick, and always come to rest on a whole row.
#include "input/input.h"
#include "menu/menu.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

using DragList = KeyState::DragList;

constexpr int pixel = 65535; // a pixel a step, as coasting speed

int visible(const DragList& list) { return list.columns * list.rows; }
int last_start(const DragList& list) { return std::max(list.item_count - visible(list), 0); }
// Offsets below 0 move the list up, towards later items: with rows of 40 and two columns, -95
// gives 2 rows, or 4 items. The part of a row is dropped.
int rows_in(const DragList& list, int offset) { return -offset / list.height * list.columns; }
bool gliding(const DragList& list) { return list.drag_btn_spdy != 0 || list.drag_btn_hoseiy != 0; }

// Between two rows the list goes on to the next one in its direction, `step` pixels at a time. The answer is the
// offset at which it is drawn now.
int snap_onward(DragList& list, int offset, int step)
{
    const int last = last_start(list), rest = offset % list.height;
    int& first = list.drag_btn_idx;
    if (offset == 0 || (offset < 0 && first >= last) || (offset > 0 && first < 1)) return 0;
    first += rows_in(list, offset);
    if (rest != 0 && offset > 0) first -= list.columns;
    const bool past_end = first > last || first < 0;
    first = std::clamp(first, 0, last);
    if (past_end || rest == 0) return 0;
    if (offset < 0) first += list.columns;
    list.drag_btn_hosei_addy = offset < 0 ? -step : step;
    // With rows of 40 in one column, an offset of -95 moves on 2 rows and leaves -15. The list
    // then takes the next row as its first and draws it at 25, which is the same picture, and
    // glides from 25 to 0.
    list.drag_btn_hoseiy = offset < 0 ? rest + list.height : rest - list.height;
    return list.drag_btn_hoseiy;
}

int coast(DragList& list)
{
    list.drag_btn_addy += list.drag_btn_spdy / pixel;
    // Each step keeps 40% of the speed: a flick that starts at 20 pixels a step moves 20, then 8.
    // The 3 that are left are below 5, so the list goes over to `snap_onward` with a step of 3.
    list.drag_btn_spdy = static_cast<int>(long{list.drag_btn_spdy} * 40 / 100);
    const int speed = std::abs(list.drag_btn_spdy), offset = list.drag_btn_addy;
    if (speed >= 5 * pixel) return offset;
    list.drag_btn_spdy = list.drag_btn_addy = 0;
    // The step is at least 1, because a glide with step 0 would not end.
    return snap_onward(list, offset, std::max(speed / pixel, 1));
}

int glide_to_row(DragList& list)
{
    list.drag_btn_hoseiy += list.drag_btn_hosei_addy;
    const int left = std::abs(list.drag_btn_hoseiy);
    // A last piece shorter than a step is dropped: 25 in steps of 3 goes 22, 19 and so on to 4,
    // then 0 instead of 1.
    if (left >= list.height || left < std::abs(list.drag_btn_hosei_addy))
        list.drag_btn_hoseiy = list.drag_btn_hosei_addy = 0;
    return list.drag_btn_hoseiy;
}

// A finger catches the moving list: it stays where it is under the finger.
int grab(gameSystem& game, int drag_id, int offset)
{
    DragList& list = game.drag_list[drag_id];
    list.drag_btn_spdy = list.drag_btn_addy = list.drag_btn_hoseiy = list.drag_btn_hosei_addy = 0;
    list.drag_btn_idx += rows_in(list, offset);
    const int rest = offset % list.height;
    // The whole rows are now in the index. The rest goes into the drag start, so that `follow`
    // reports it as the move in the next step and the list does not jump.
    drag_ctrl_start_pos_set(game, drag_id, 0, -rest);
    // From a rest of 5 pixels the drag mode is now 1, so the list counts as moving and is still
    // drawn at its offset in this step.
    list.drag_btn_stat = game.drag[drag_id].drag_mode;
    return rest;
}

// Splits the offset into whole rows and what is left; the ends of the list hold.
void apply(gameSystem& game, int drag_id, int offset, int code, int travel_x)
{
    DragList& list = game.drag_list[drag_id];
    // Moving down needs one more row above: an offset of 15 with rows of 40 draws from one row
    // earlier, at -25. The position thus lies between minus one row and 0.
    list.drag_btn_add_idx = rows_in(list, offset) - (offset > 0 ? list.columns : 0);
    list.drag_btn_add_posy = offset % list.height - (offset > 0 ? list.height : 0);
    const int first = list.drag_btn_idx + list.drag_btn_add_idx;
    const bool at_end = offset < 0 && first >= last_start(list), at_start = offset > 0 && first < 0;
    if (at_end || at_start) {
        list.drag_btn_idx = at_end ? last_start(list) : 0;
        list.drag_btn_add_idx = list.drag_btn_add_posy = list.drag_btn_spdy = list.drag_btn_addy = 0;
        if (code == drag_moving) { // what the finger went too far does not count on its way back
            game.drag[drag_id].drag_start_x += travel_x;
            game.drag[drag_id].drag_start_y += offset;
        }
    }
    const bool up = code >= flick_up && code < flick_left, down = code >= flick_down && code < drag_tap;
    if (!up && !down) return;
    // Strengths 0 to 3 give 20 to 50 pixels a step, negative for up: `flick_up` + 1 is 7, and 4 -
    // 7 makes -30. The formula depends on the numbers in `Drag`.
    list.drag_btn_spdy = (up ? 4 - code : code - 12) * 10 * pixel;
    list.drag_btn_addy = offset;
}

void keep_cursor_visible(const DragList& list, int& cursor)
{
    const int first = list.drag_btn_idx + list.drag_btn_add_idx, columns = list.columns;
    if (cursor < first) cursor = first + cursor % columns;
    // Goes back by whole rows to keep the column: with two columns and items 0 to 7 in view,
    // cursor 11 goes back 4 to 7.
    if (cursor >= first + visible(list)) cursor -= columns * ((cursor - first - visible(list)) / columns + 1);
}

}

void drag_button_init(gameSystem& game, int drag_id, int width, int height, int list_all_num, int dsp_max, int retu,
                      int idx)
{
    // Replaces the whole record, so members not named here return to their defaults. `height` and
    // `columns` are divisors and must not be 0.
    game.drag_list[drag_id] = {.width = width,
                               .height = std::max(height, 1),
                               .item_count = list_all_num,
                               .columns = std::max(retu, 1),
                               .rows = dsp_max,
                               .drag_btn_idx = idx};
}

int drag_button_ctrl(gameSystem& game, int drag_id, int& list_start, int& list_idx, bool flick_on, int dist)
{
    DragList& list = game.drag_list[drag_id];
    if (!game.drag[drag_id].drag_set_flg || list.height == 0) return -1;
    list.drag_btn_stat = 0;
    const DragResult drag = drag_ctrl(game, drag_id, flick_on, 7, dist);
    // Movement keys end the work here, but a glide to a row runs on, or the list would be left
    // between two rows.
    if (drag.code == drag_cancelled && list.drag_btn_hoseiy == 0) return -1;
    if (drag.code != drag_tap && list.item_count <= visible(list)) return -1;
    if (drag.code == drag_tap && list.drag_btn_idx + drag.cell >= list.item_count) return -1;
    list.drag_btn_stat = drag.code == drag_cancelled ? 0 : drag.code;
    list.drag_btn_add_idx = list.drag_btn_add_posy = 0;
    list.drag_btn_add_posx = drag.move_x;

    int tapped = -1;
    if (gliding(list)) {
        // A finger on the moving list only catches it; a tap that is let go during the motion is
        // not reported.
        const bool coasts = list.drag_btn_spdy != 0, touched = game.drag[drag_id].drag_start_x != -1;
        const int offset = touched  ? grab(game, drag_id, coasts ? list.drag_btn_addy : list.drag_btn_hoseiy)
                           : coasts ? coast(list)
                                    : glide_to_row(list);
        apply(game, drag_id, offset, drag_none, 0);
    } else if (drag.code == drag_tap) {
        tapped = drag.cell;
    } else if (drag.code != drag_none) {
        apply(game, drag_id, drag.move_y, drag.code, drag.move_x);
    } else if (drag.move_y != 0) {
        // The finger let go without a flick, perhaps between two rows, so the list glides on at 5
        // pixels a step.
        apply(game, drag_id, snap_onward(list, drag.move_y, 5), drag_none, 0);
    }
    list_start = list.drag_btn_idx;
    if (list.drag_btn_add_posy == 0 && list.drag_btn_add_posx == 0) keep_cursor_visible(list, list_idx);
    return tapped;
}

bool drag_button_draw_ctrl(const gameSystem& game, int drag_id, int& y, int& list_start)
{
    const DragList& list = game.drag_list[drag_id];
    if (!game.drag[drag_id].drag_set_flg || (list.drag_btn_stat != drag_moving && !gliding(list))) return false;
    y += list.drag_btn_add_posy;
    list_start = list.drag_btn_idx + list.drag_btn_add_idx;
    return true;
}

bool drag_button_stat_chk(const gameSystem& game, int drag_id)
{
    const DragList& list = game.drag_list[drag_id];
    const bool touched = list.drag_btn_stat != drag_none && list.drag_btn_stat != drag_tap;
    return game.drag[drag_id].drag_set_flg && (touched || gliding(list));
}

void drag_button_idx_chk(gameSystem& game, int drag_id, int list_start)
{
    DragList& list = game.drag_list[drag_id];
    // When keys have moved the list, its index must follow, or `drag_button_ctrl` would write the
    // old one back into the start. While the list moves, its own index rules.
    if (game.drag[drag_id].drag_set_flg && list.drag_btn_stat == drag_none && !gliding(list))
        list.drag_btn_idx = list_start;
}

int item_list_ctrl_sub(gameSystem& game, int now_sel, int sel_sta, int chk_key_str, int chk_key_max, int sel_mode,
                       int slot)
{
    const int tapped = drag_button_ctrl(game, slot, game.itemIdxSta, game.itemIdx, true, 10);
    if (tapped != -1) {
        const int index = tapped + sel_sta;
        if (sel_mode != 0 || index == now_sel)
            game.joyTrg |= _KEY_DIR_SELECT; // a second tap confirms
        else
            snd_req_sub(game, cursor_sound, 1);
        return index;
    }
    if (game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT)) return game.itemIdx;
    for (int i = 0; i < chk_key_max; ++i) {
        if (!(game.joyTrg & list_key(chk_key_str + i))) continue;
        if (game.itemIdx != sel_sta + i) {
            snd_req_sub(game, cursor_sound, 1);
            return sel_sta + i;
        }
        // The key of the item already under the cursor confirms, through the same select bit that
        // `drag_list_ctrl` reads.
        game.joyTrg |= _KEY_DIR_SELECT;
        break;
    }
    return game.itemIdx;
}

bool drag_list_ctrl(gameSystem& game, int start, int dist, int list_max, int disp_max)
{
    const int now = game.itemIdx;
    if (game.joy & _KEY_DIR_ANA_ALL3 && !drag_button_stat_chk(game, 0)) {
        const int first = game.itemIdxSta;
        analog_item_start_idx_move(game, 2, start, dist, 0, list_max, disp_max, 1, game.itemIdxSta);
        // The cursor moves with the list and so keeps its line on the screen.
        game.itemIdx += game.itemIdxSta - first;
        drag_button_idx_chk(game, 0, game.itemIdxSta);
    } else {
        game.itemIdx = item_list_ctrl_sub(game, now, game.itemIdxSta, 0, disp_max, 0, 0);
    }
    // A step that moved the cursor does not confirm, so the first tap on another item only selects
    // it.
    if (game.itemIdx != now || drag_button_stat_chk(game, 0)) return false;
    if (game.joyTrg & _KEY_DIR_SELECT) return true;
    if (game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) return false;
    if (game.joyCnt & _KEY_DIR_SC_UP)
        game.joyCnt |= _KEY_DIR_UP;
    else if (game.joyCnt & _KEY_DIR_SC_DN)
        game.joyCnt |= _KEY_DIR_DOWN;
    item_csr_ctrl(game, disp_max, list_max, 1, 1);
    drag_button_idx_chk(game, 0, game.itemIdxSta);
    return false;
}
