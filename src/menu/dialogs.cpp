// Notices that freeze the game until a tap, questions with two answers, and messages in the same dress.
#include "data/dialogs.h"
#include "core/phases.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/dialogs.h"
#include "menu/menu.h"
#include "render/render.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Draws a notice, a question or a message over the screen, and reads the answer. `dialog` opens a
// notice by setting `dialogFlg`; from then on `drawDialog` paints it with what lies behind and,
// once the opening has run, closes it on a tap. `close_notice` resets the shared text and key
// state before handing the keys back to the menu below. Questions are split: `sel_dialog_draw`
// paints and `dialog_ctrl` decides, both through `selAsk`. The fading parts take their strength
// from `dialogAniTime`.
constexpr int opening_steps = 5, go_on_arrow = 710, tap_key = 34;

int rising(const gameSystem& game, int full)
{
    // Grows in fifths and then stays full: at step 2 a full value of 255 gives 102, and from step
    // 5 on 255.
    return std::min<int>(game.dialogAniTime, opening_steps) * full / opening_steps;
}

void request_whole_screen(gameSystem& game, int key)
{
    // Key 0 requests no area. The height adds the vertical offset twice because the top edge has
    // already moved up by it, so the area reaches equally far beyond both ends.
    if (key != 0)
        sys_key_req(game, key, -game.screen_ofx, 64 - game.screen_ofy, game.screen_width, 576 + 2 * game.screen_ofy, 2);
}

void draw_band(gameSystem& game, int style)
{
    back_mesh_draw(game, rising(game, 127));
    window_draw(game, 0, 220, 960, 216, style, 1, 100, rising(game, 100));
}

void draw_arrow(gameSystem& game)
{
    if (game.selectWait > 0) return;
    draw_ptn_sub2(game, go_on_arrow, 902, 366 + static_cast<int>(BezieCursorMoveGet(game, 4)), 100, 100, 0,
                  rising(game, 100), 100);
}

// One line, with a picture before it when there is one; both stand centred.
void draw_line(gameSystem& game, std::u16string_view text, int y, int icon, int style)
{
    if (icon == -1) return drawString_sub(game, text, 480, y, style);
    // The picture takes 30 pixels of the line: a text 200 wide starts its picture at 365 and its
    // letters at 395. Centring is masked out below because the text now starts from its left edge.
    const int left = 480 - (str_getWidth(game, text) + 30) / 2;
    draw_ptn_sub2(game, icon, left, y - 3, 40, 40, 0, rising(game, 100), 100);
    drawString_sub(game, text, left + 30, y, style & ~text_centred);
}

void draw_behind(gameSystem& game)
{
    if (game.gamPha == phase_travel_runs) return menu_world_map_draw(game, 0);
    // Outside the field and the travel map nothing is repainted here.
    if (game.gamPha != phase_field) return;
    if (game.scr_hensu[word.shop_open_mode] != 0) game.cptDrw |= ask_shop;
    if (!(game.mnuFlg & top_menu_shown)) return paint_scr(game);
    TopMenuDraw(game, 0, game.mnuFlg);
    if (game.mnuFlg & menu_open) menu_exec(game, menu_draw);
}

void draw_notice(gameSystem& game)
{
    draw_behind(game);
    draw_band(game, window_box);
    draw_arrow(game);
    request_whole_screen(game, tap_key);
    const bool plain = game.dia_str_col_num != 0;
    const int style = plain ? text_centred : text_centred | text_outlined, alpha = rising(game, 255);
    game.font_size = 19;
    __setColor(game, plain ? brown : game.dialogFlg == 3 ? white : yellow, alpha);
    const int lines = 1 + !game.diaSubStr.empty() + !game.dia_sub_str[0].empty() + !game.dia_sub_str[1].empty();
    // The block stays centred on 317: three lines start at 289 and follow at 317 and 345. Empty
    // lines are not counted and leave no gap.
    int y = 317 - 14 * (lines - 1);
    if (!plain) { // light letters need a dark ground
        window_draw(game, 90, y - 16, 780, 28 * lines + 26, window_band, 1, 100, rising(game, 100));
        // Set again because the window was drawn in between and the lines must not depend on the
        // colour it leaves.
        __setColor(game, game.dialogFlg == 3 ? white : yellow, alpha);
    }
    draw_line(game, game.diaStr, y, game.msgIcon, style);
    for (const std::u16string* line : {&game.diaSubStr, &game.dia_sub_str[0], &game.dia_sub_str[1]}) {
        if (line->empty()) continue;
        y += 28;
        drawString_sub(game, *line, 480, y, style);
    }
    if (game.diaTtlStr.empty()) return;
    window_draw(game, 180, 192, 600, 56, window_inset, 1, 100, rising(game, 100));
    __setColor(game, white, alpha);
    drawString_sub(game, game.diaTtlStr, 480, 204, text_centred | text_outlined);
}

void close_notice(gameSystem& game)
{
    if (game.gamPha == phase_field) game.not_flip_cnt = 2;
    game.diaStr.clear();
    game.diaSubStr.clear();
    game.diaTtlStr.clear();
    for (std::u16string& line : game.dia_sub_str) line.clear();
    game.dia_str_col_num = 0;
    game.msgIcon = -1;
    game.joyTrg = 0; // the tap that closes it is not for what lies below
    game.joy_wait = 5;
    game.sysTim = game.diaTim; // what blinks goes on where it was
    game.map_rewrite_flg = 1;
    game.dialogAniTime = 0;
    game.dialogFlg = 0;
    // The old label has to be saved before the next line clears it.
    game.sftKeyChg = game.sftKeyNum;
    game.sftKeyNum = label_none;
    drag_ctrl_wait_set(game, 0, 5);
    // An open equipment screen takes the keys here, so the second label, the sound and the item
    // use below are passed over.
    if (return_to_equipment(game)) return;
    game.sftKeyChg2 = game.sftKeyNum2;
    game.sftKeyNum2 = label_none;
    snd_req_sub(game, confirm_sound, 1);
    return_to_item_use(game);
}

}

void dialog(gameSystem& game, std::u16string_view text)
{
    // A value set beforehand is kept, so a caller can choose 3 for white letters. The extra lines
    // and the title are not cleared here but when the notice closes.
    if (!game.dialogFlg) game.dialogFlg = 1;
    for (int mode : {0, 1}) _setSoftLabel(game, mode, u"", 0);
    game.diaStr = text;
    game.joy_wait = 5;
    // Closing puts this time back into `sysTim`.
    game.diaTim = game.sysTim;
    game.dialogAniTime = 0;
}

bool drawDialog(gameSystem& game)
{
    if (!game.dialogFlg) return false;
    draw_notice(game);
    const bool answered = game.dialog_trg & (_KEY_DIR_SELECT | 1L << tap_key);
    // Taps during the first five steps are ignored. The closing call still returns true, since it
    // has painted the notice.
    if (game.dialogAniTime >= opening_steps && answered) close_notice(game);
    return true;
}

Answer dialog_ctrl(gameSystem& game, int first_key, bool show_choice)
{
    constexpr long keys = DEF_KEY_MOVE | _KEY_DIR_SELECT;
    if (game.dialogSelectWait > 0) {
        // While the choice is lit no keys are read. A wait of 1 runs out on the next call, which
        // returns the answer.
        if (--game.dialogSelectWait > 0) return Answer::open;
        snd_req_sub(game, confirm_sound, 1);
        return game.selAsk ? Answer::yes : Answer::no;
    }
    bool decided = false;
    // A tap on an answer counts only when no move or select key came with it. Answer 0 is no and 1
    // is yes.
    if (!(game.joyTrg & keys))
        for (int answer : {0, 1})
            if (game.joyTrg & list_key(first_key + answer)) {
                game.selAsk = answer;
                decided = true;
            }
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        // The first soft key means no, whatever was chosen, and skips the lit stage just as a
        // tapped answer does.
        game.selAsk = 0;
        decided = true;
    }
    if (!decided && !(game.joyTrg & _KEY_DIR_SELECT)) {
        if (game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) {
            // With two answers, left and right both simply swap them.
            game.selAsk = !game.selAsk;
            snd_req_sub(game, cursor_sound, 1);
        }
        return Answer::open;
    }
    if (!decided && show_choice) { // the answer lights up before it counts
        game.dialogSelectWait = 1;
        return Answer::open;
    }
    snd_req_sub(game, confirm_sound, 1);
    return game.selAsk ? Answer::yes : Answer::no;
}

void sel_dialog_draw(gameSystem& game, int question_id, int first_key)
{
    // `first_key` must match the one given to `dialog_ctrl`, or taps on the drawn answers will not
    // be recognised.
    const Question& asked = question(question_id);
    back_mesh_draw(game, 127);
    sel_window_draw_sub(game, 5, 220, {asked.prompt.data(), asked.prompt.size()},
                        {asked.answers.data(), asked.answers.size()}, static_cast<int>(asked.answers.size()),
                        game.selAsk, KEY_DIR_0 + first_key, 0, 1, 0, brown);
}

void menu_dialog_draw(gameSystem& game, std::span<const std::u16string_view> lines, int ok_key)
{
    draw_band(game, window_dialog);
    draw_arrow(game);
    request_whole_screen(game, ok_key);
    game.font_size = 19;
    __setColor(game, brown, rising(game, 255));
    // Centres the lines on 328: two of them start at 300 and 328, plus `fonty`.
    int y = 328 - 14 * static_cast<int>(lines.size()) + game.fonty;
    for (const std::u16string_view line : lines) {
        _drawStringWidthCenter(game, line, 480, y);
        y += 28;
    }
}

void dialog_style_msg_draw(gameSystem& game, std::u16string_view text, int key)
{
    // `dialogFlg` plays no part here: the caller repeats this call for as long as the message
    // should show.
    draw_band(game, window_box);
    __setColor(game, brown, rising(game, 255));
    draw_line(game, text, 317, game.msgIcon, 1);
    draw_arrow(game);
    request_whole_screen(game, key);
}
