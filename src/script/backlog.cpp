// What was said last: 150 lines, and the window that shows them.
#include "core/keys.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "script/messages.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int kept_lines = 150, line_height = 32, shown_lines = 17, shown_height = 544;
enum LineKind { text_line = -1, name_line = 1 };
constexpr int one_pixel = 65535; // of `genCnt`

// Text and kind lie in two arrays under the same index, so both must move together. Once 150 lines
// are held, the rotation carries the oldest to the last slot, where the new line overwrites it.
void keep(gameSystem& game, std::u16string_view text, LineKind kind)
{
    if (game.scr_keep_msg_idx >= kept_lines) {
        std::rotate(game.scr_keep_msg.begin(), game.scr_keep_msg.begin() + 1, game.scr_keep_msg.end());
        std::rotate(game.scr_keep_name_idx.begin(), game.scr_keep_name_idx.begin() + 1, game.scr_keep_name_idx.end());
        game.scr_keep_msg_idx = kept_lines - 1;
    }
    game.scr_keep_msg[game.scr_keep_msg_idx] = text;
    game.scr_keep_name_idx[game.scr_keep_msg_idx++] = kind;
}

int content_height(const gameSystem& game) { return game.scr_keep_msg_idx * line_height; }
// Negative while fewer than 17 lines are kept (10 lines give 320 - 544 = -224), so callers cap it
// at 0 or first make sure that there is enough text.
int last_position(const gameSystem& game) { return content_height(game) - shown_height; }
// The position is the sum of itemIdxSta, where the view rests, and itemIdx, how far a drag has
// taken it. The two are folded into one only when the sum lies outside the text; true tells the
// caller that the motion has hit an end.
bool keep_inside(gameSystem& game)
{
    const int inside = std::clamp(game.itemIdxSta + game.itemIdx, 0, std::max(0, last_position(game)));
    if (inside == game.itemIdxSta + game.itemIdx) return false;
    game.itemIdxSta = inside;
    game.itemIdx = 0;
    return true;
}

void draw_kept(gameSystem& game)
{
    constexpr int x = 124;
    const int position = game.itemIdxSta + game.itemIdx;
    // Position 100 gives first = 3 and rest = 4: the fourth line starts 4 pixels higher than a
    // full line would, and an eighteenth line is needed to fill the bottom.
    const int first = position / line_height, rest = position - line_height * first;
    if (game.scr_keep_msg_idx == 0) {
        __setColor(game, white);
        drawString_sub(game, u"会話の履歴がありません。", 480, 294 - rest, text_centred | text_outlined);
        return;
    }
    setClipPush(game);
    setClip(game, 120, 28, 800, 552);
    const int lines = shown_lines + (rest != 0);
    for (int i = 0; i < lines; ++i) {
        const int line = first + i, y = 38 - rest + i * line_height;
        if (line < 0 || line >= game.scr_keep_msg_idx) continue;
        const bool name = game.scr_keep_name_idx[line] == name_line;
        __setColor(game, name ? yellow : brown);
        drawString_sub(game, game.scr_keep_msg[line], x, y, name ? text_outlined : text_plain);
    }
    setClipPop(game);
}

void draw_scroll_bar(gameSystem& game)
{
    if (game.scr_keep_msg_idx < shown_lines) return;
    draw_item_bar_analog(game, 802, 92, 382, content_height(game), shown_height, game.itemIdxSta);
    drag_area_set_sub(game, 0, {-game.screen_ofx, 0, game.screen_ofx + 760, game.screen_height});
}

void close(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    game.rireki_disp_flg = 0;
    if (Scr_lock_chk(game)) {
        game.sftKeyChg = label_none;
        game.sftKeyChg2 = label_history;
    }
    if (!game.itemIdxKeepFlag || game.menu_memo_jump) return;
    game.genFlg = game.genFlgKeep;
    game.itemIdxKeepFlag = false;
}

void drag(gameSystem& game, const DragResult& finger)
{
    // Set, not added: move_y counts as the whole way since the drag began. That is why the start
    // of the drag has to be moved once keep_inside has folded the offset away.
    game.itemIdx = -finger.move_y;
    if (finger.code == drag_moving) {
        if (keep_inside(game)) drag_ctrl_start_pos_set(game, 0, 0, 0);
        return;
    }
    // Each flick direction has four consecutive codes, and the distance from the first sets the
    // speed. up = 2 gives -40 pixels, which coast() subtracts, so the view moves on towards newer
    // lines.
    const int up = finger.code - flick_up, down = finger.code - flick_down;
    if (finger.code != drag_none && !(up >= 0 && up < 4) && !(down >= 0 && down < 4)) return;
    game.itemIdxSta += game.itemIdx;
    game.itemIdx = 0;
    if (up >= 0 && up < 4)
        game.genCnt = -(20 + 10 * up) * one_pixel;
    else if (down >= 0 && down < 4)
        game.genCnt = (20 + 10 * down) * one_pixel;
    else
        keep_inside(game);
}

void coast(gameSystem& game)
{
    constexpr int slowest = 15;
    if (game.drag[0].drag_start_y != -1) {
        game.genCnt = 0;
    } else {
        game.itemIdxSta -= game.genCnt / one_pixel;
        // Each step keeps 0.4 of the speed until it is below 15 pixels: a flick of 40 moves the
        // view by 40, 16 and 6 pixels and then stops.
        game.genCnt = std::abs(game.genCnt) >= slowest * one_pixel ? static_cast<int>(game.genCnt * 0.4) : 0;
    }
    if (keep_inside(game)) game.genCnt = 0;
}

// At either end, keys lead on to the other.
void scroll_by(gameSystem& game, int pixels)
{
    // last must not be below 0, or the clamp has no valid range; scroll_by_keys sees to that by
    // leaving when 17 lines or fewer are kept.
    const int last = last_position(game);
    int& at = game.itemIdxSta;
    const int end = pixels < 0 ? 0 : last;
    at = at == end ? last - end : std::clamp(at + pixels, 0, last);
}

void scroll_by_keys(gameSystem& game)
{
    constexpr int page = 7 * line_height;
    // rireki_init sets this to 2, so keys do nothing in the first two calls that get here after
    // opening.
    if (game.rireki_key_wait > 0) {
        --game.rireki_key_wait;
        return;
    }
    if (game.scr_keep_msg_idx <= shown_lines) return;
    game.itemIdx = 0;
    if (game.joyCnt & _KEY_DIR_UP || Input_GetButtonDown(game, 4))
        scroll_by(game, -line_height);
    else if (game.joyCnt & _KEY_DIR_DOWN || Input_GetButtonDown(game, 5))
        scroll_by(game, line_height);
    else if (game.joyCnt & _KEY_DIR_LEFT)
        scroll_by(game, -page);
    else if (game.joyCnt & _KEY_DIR_RIGHT)
        scroll_by(game, page);
}

void control(gameSystem& game)
{
    constexpr int bar_top = 92, bar_way = 372;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return close(game);
    if (game.scr_keep_msg_idx < shown_lines) drag_ctrl_wait_set(game, 0, 1);
    const DragResult finger = drag_ctrl(game, 0, true, 7, 6);
    // A coasting view takes neither drags nor keys; coast() itself stops it when a finger touches.
    if (game.genCnt != 0) return coast(game);
    if (finger.move_y != 0) return drag(game, finger);
    if (game.joy & _KEY_DIR_ANA_ALL3 && game.scr_keep_msg_idx >= shown_lines) {
        const int at = std::clamp(game.shared_data.analog_gage_y - bar_top, 0, bar_way);
        // With 150 lines the last position is 4256, so half way down the bar, at = 186, gives
        // 2128. Multiplying before dividing keeps the precision.
        game.itemIdxSta = std::max(0, last_position(game) * at / bar_way);
        return;
    }
    scroll_by_keys(game);
}

}

void msg_rireki_init(gameSystem& game)
{
    for (std::u16string& line : game.scr_keep_msg) line.clear();
    game.scr_keep_name_idx.fill(text_line);
    game.scr_keep_msg_idx = 0;
    game.keep_scr_name_idx = -1;
}

void msg_rireki_set(gameSystem& game)
{
    for (unsigned i = 0; i < game.save_now_scr_msg.size(); ++i) {
        std::u16string& line = game.save_now_scr_msg[i];
        game.now_scr_msg[i].clear();
        // Blank lines are not kept, and kept ones are emptied below, so a second call for the same
        // page adds nothing.
        if (line.empty() || line == u" ") continue;
        keep(game, line, i == 0 ? name_line : text_line);
        if (i == 0) {
            game.keep_scr_name_idx = game.name_win_cod;
        }
        line.clear();
    }
    game.key_zero_cnt_time = 0;
}

void rireki_init(gameSystem& game)
{
    game.rireki_disp_flg = 1;
    game.rireki_key_wait = 2;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.itemIdx = game.genCnt = 0;
    game.itemIdxSta = std::max(0, last_position(game));
}

void rireki_draw(gameSystem& game)
{
    constexpr int half = 127;
    game.key_zero_cnt_time = game.scr_msg_draw_cnt_old = game.scr_msg_draw_cnt = 0;
    game.not_key_zero_cnt_time = 3;
    game.shared_data.sys_window_flg = (game.shared_data.sys_window_flg & ~message_waits) | closed_screen;
    back_mesh_draw(game, half);
    window_draw(game, 96, 20, 768, 570, window_dialog, 1, 100, 100);
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    draw_kept(game);
    draw_scroll_bar(game);
    // The label is set before control() because close() may replace it. Drawing also comes first,
    // so a change of position shows at the next call.
    game.sftKeyChg = label_back;
    control(game);
    cock_waku_draw(game);
}
