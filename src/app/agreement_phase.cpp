// Before the first game the player is asked to accept the user agreement.
#include "app/phases.h"
#include "data/start_texts.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "platform/platform.h"
#include "render/render.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

// The values serve as index into eula_qes_str, as row on the screen, as offset from KEY_DIR_0 and
// as contents of selAsk, so their order cannot change alone. read_it is the third cursor entry but
// is drawn as a separate button.
enum Answer { refuse, agree, read_it };
enum State { cursor_active = 0, fading_in = 1, waiting = 2, confirmed = 3 }; // genFlg; above 3 it counts to 32
constexpr int fade_steps = 5;

// Set selAsk first, because selNum is copied from it. genFlg is overwritten here, so a caller that
// wants another state has to set it afterwards.
void activate_cursor(gameSystem& game)
{
    game.genFlg = cursor_active;
    game.selVec = game.selLoopMode = 0;
    game.selMax = 3;
    game.selXlen = 1;
    game.selNum = game.selAsk;
}

bool marked(const gameSystem& game, Answer answer)
{
    return game.selAsk == answer && game.genFlg == cursor_active && IsKeyPad(game);
}

void draw_answer(gameSystem& game, Answer answer)
{
    // After a confirmation genFlg runs from 3 up to 31, and for that time the chosen answer
    // blinks.
    const bool chosen = game.selAsk == answer && game.genFlg >= confirmed;
    const int mode = marked(game, answer) ? window_lit_cell : chosen ? window_lit_cell | window_blinks : window_cell;
    // A touch key is passed only while genCnt is 0, so the answers register none during a fade or
    // after the decision. For agree it is KEY_DIR_0 + 1.
    const int key = game.genCnt == 0 ? int{KEY_DIR_0} + answer : 0;
    draw_win_cur_area(game, 162, 480 + 60 * answer, 635, 50, mode, key);
    window_draw(game, 176, 489 + 60 * answer, 607, 32, window_band, 1, 100, 100);
    __setColor(game, mode == window_cell ? white : yellow);
    drawString_sub_key(game, eula_qes_str[answer], 479, 505 + 60 * answer - game.font_size / 2, 5, key);
}

void draw_agreement_button(gameSystem& game)
{
    const bool cursor = marked(game, read_it);
    draw_win_cur_area(game, 205, 310, 550, 78, cursor ? window_lit_cell : window_cell,
                      game.genCnt == 0 ? int{KEY_DIR_0} + read_it : 0);
    window_draw(game, 219, 319, 522, 60, window_band, 1, 100, 100);
    __setColor(game, cursor ? yellow : white);
    drawString_sub(game, eula_pp_str[0], 480, 345 - game.font_size, 5);
    // The text is copied because the three characters of the placeholder are replaced in place. A
    // text without the placeholder is drawn unchanged.
    std::u16string version(eula_pp_str[1]);
    if (const std::size_t at = version.find(u"{0}"); at != version.npos) version.replace(at, 3, eulaVer(game));
    drawString_sub(game, version, 480, 353, 5);
}

void draw(gameSystem& game)
{
    title_menu_back(game);
    window_draw(game, 10, 15, 940, 610, window_box, 1, 100, 100);
    draw_title_card(game, 22, 27, 916, 190);
    draw_win_line(game, 22, 216, 916, 100);
    __setColor(game, 0x000004);
    game.huti_col = 0;
    game.huti_alpha = 255;
    for (std::size_t i = 0; i < eula_qes_msg_str.size(); ++i)
        _drawStringWidthCenter(game, eula_qes_msg_str[i], 480, 50 + 32 * static_cast<int>(i) + game.fonty);
    draw_answer(game, refuse);
    draw_answer(game, agree);
    menu_ckpt_item_draw(game, 0, 872, 525, 0, KEY_DIR_SOFT1, 100);
    draw_agreement_button(game);
}

// Asking to read the agreement decides nothing, so it returns before anything is saved and leaves
// genFlg and genCnt as they were. For the two real answers the record is written before the fade
// starts.
void confirm(gameSystem& game, bool by_back_key)
{
    snd_req_sub(game, confirm_sound, 1);
    if (game.selAsk == read_it) return eulaView(game);
    if (game.selAsk == agree) eulaCheckOK(game);
    game.sys_save[option.agreed] = game.selAsk == agree;
    setRecord(game, system_record, game.sys_save);
    game.genCnt = fade_steps;
    // The back key skips the blinking: with genFlg at 0 and genCnt at 5 the next step of
    // run_agreement already fades out. Otherwise genFlg first climbs from 3 to 32, which takes 29
    // steps.
    game.genFlg = by_back_key ? cursor_active : confirmed;
}

// A tap on an answer decides it at once; the cursor follows.
bool tapped_answer(gameSystem& game)
{
    const long keys = game.joyOldOffTrg & (_KEY_DIR_0 | _KEY_DIR_1);
    if (keys == 0 || game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT)) return false;
    const int answer = get_sc_key_idx(keys);
    // While waiting no cursor is shown, so moving it makes no sound.
    if (answer != game.selAsk && game.genFlg != waiting) snd_req_sub(game, cursor_sound, 1);
    game.selAsk = game.selNum = answer;
    return true;
}

// The branches are in order of priority: select, back, a tapped answer, the agreement button, then
// cursor movement. One step therefore acts on one of them, even if several keys arrive together.
void ask(gameSystem& game)
{
    const bool tapped = tapped_answer(game);
    if (game.joyTrg & _KEY_DIR_SELECT) {
        if (tapped || game.genFlg == cursor_active) return confirm(game, false);
        // With a key pad the first press of select only brings up the cursor, on refuse; a second
        // press is needed to confirm.
        if (game.genFlg != waiting || !IsKeyPad(game)) return;
        game.selAsk = refuse;
        activate_cursor(game);
        snd_req_sub(game, cursor_sound, 1);
    } else if (game.joyTrg & _KEY_DIR_SOFT1) {
        // Back counts as refusing, and it overrides an answer tapped in the same step.
        game.selAsk = refuse;
        confirm(game, true);
    } else if (tapped) {
        confirm(game, false);
    } else if (game.joyTrg & _KEY_DIR_2) {
        eulaView(game);
    } else if (game.genFlg == cursor_active) {
        game.selAsk = sel_ctrl(game);
    } else if (game.genFlg == waiting && IsKeyPad(game)) {
        activate_cursor(game);
    }
}

// The division comes before the shift, so the result lands in the top byte: 5 steps give 255, full
// black, and 2 steps give 102.
void cover(gameSystem& game, int steps) { fillRectRGB(game, 0, 0, 960, 640, steps * 255 / fade_steps << 24); }

void leave(gameSystem& game)
{
    if (game.sys_save[option.agreed]) {
        changeNextPhasePhaTit(game, game.selNumMemEula);
        // Forgetting the label shown makes show_soft_labels set the next one that differs from
        // label_none.
        game.sftKeyNum = label_none;
        return;
    }
    game.gamPha = phase_title_list;
    if (auto* logo = game.engine->scene.get(game.titleLogoObj)) logo->active = true;
}

}

void start_agreement(gameSystem& game)
{
    _setSoftLabel(game, 0, u"戻る", 2);
    // The label was just set by hand, so request and shown value are made equal and
    // show_soft_labels does not set it again.
    game.sftKeyChg = game.sftKeyNum = label_back;
    game.gamPha = phase_agreement_asks;
    game.selAsk = refuse;
    activate_cursor(game);
    // This has to follow activate_cursor, which would put the state back to cursor_active.
    game.genFlg = fading_in;
    game.genCnt = fade_steps;
    if (auto* logo = game.engine->scene.get(game.titleLogoObj)) logo->active = false;
}

void run_agreement(gameSystem& game)
{
    // The screen is drawn first in every state, because the fades lay their black over it.
    draw(game);
    if (game.genFlg == fading_in) {
        cover(game, game.genCnt);
        if (--game.genCnt > 0) return;
        game.genFlg = waiting;
        if (IsKeyPad(game)) activate_cursor(game);
    } else if (game.genCnt == 0) {
        ask(game);
    } else if (game.genFlg >= confirmed) { // the answer stays lit for a moment
        if (++game.genFlg == 32) game.genFlg = cursor_active;
    } else {
        // genCnt falls from 5 to 1 here, so the black grows from 0 to 204 before leave changes the
        // phase.
        cover(game, fade_steps - game.genCnt);
        if (--game.genCnt == 0) leave(game);
    }
}
