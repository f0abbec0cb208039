// "Quit?" on the title, "back to the title?" in the game, and somebody walking below it.
#include "app/app.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "data/dialogs.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "platform/platform.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/script.h"
#include "sound/sound.h"

#include <cmath>
#include <utility>

namespace {

// Values of game_end_flg. The step that finds opening sets the dialog up and moves on to open; an
// answer leads to closing, or to leaving while the wipe runs, which then ends in closing as well.
enum State { opening = 2, open = 3, closing = 4, leaving = 5 };
constexpr int figure = 916;

// Decides three things that must agree: the wording of the question, the labels of the buttons and
// whether the confirm button quits or goes back to the title.
bool on_title_side(const gameSystem& game)
{
    const int phase = game.gamPha;
    return phase == phase_title_reset || phase == phase_title_list || phase == phase_title ||
           phase == phase_download_runs;
}

void open_dialog(gameSystem& game)
{
    news_window_release(game);
    if (game.gamPha == phase_title) game.returnIcadeCursor = game.selNum; // this question has a cursor of its own
    // Button 1 is the one that cancels, so confirming without moving the cursor first does no
    // harm.
    game.end_idx = 1;
    game.shared_data._selNum = -1;
    game.end_y_anime = static_cast<short>(srnd(game) % (2 * game.screen_ofx + 896));
    game.end_y_anime_add = static_cast<short>(srnd(game) % 2 * 2 - 1);
    game.end_y_jump = false;
    game.end_jump_time = 0;
    // Speed 0 is a valid draw: that figure stays where it is, and walk() makes it jump again as
    // soon as it has landed.
    game.end_y_spd = static_cast<ubyte>(srnd(game) % 4);
    EndDialogBtlMapChk(game, false);
    if (game.req_efe_idx > 0) game.menuEfeAllDestroyFlg = true;
    game.game_end_flg = open;
}

// Animations go on although no phase runs.
void step_timers(gameSystem& game)
{
    ++game.sysTim;
    if (!game.menuBackDrawFlg) ++game.mapTim;
    game.curTim = game.sysTim % 3;
    // A triangle wave with a period of one second: at 0.25 s beat is 2 and curMov 2, at 0.5 s it
    // peaks at 4, and at 0.75 s beat is 6 and curMov is back at 2.
    const double beat = std::fmod(game.engine->clock->seconds(), 1.0) * 8;
    game.curMov = static_cast<float>(beat < 4 ? beat : 8 - beat);
}

void draw_question(gameSystem& game)
{
    game.font_size = 19;
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
    window_draw(game, 0, 220, 960, 216, window_dialog, 1, 100, 100);
    __setColor(game, brown);
    if (on_title_side(game)) {
        _drawStringWidthCenter(game, u"ゲームを終了しますか？", 480, game.fonty + 256);
        return;
    }
    _drawStringWidthCenter(game, u"タイトルへ戻りますか？", 480, game.fonty + 242);
    _drawStringWidthCenter(game,
                           u"タイトル画面の『自動セーブから』を押すと直前のオートセーブポイントから再開できます。", 480,
                           game.fonty + 274);
}

void draw_buttons(gameSystem& game)
{
    // The first index is on_title_side() as 0 or 1, so the first row belongs to the game and the
    // second to the title. Button 0 stands on the right.
    const std::u16string_view labels[2][2] = {{u"タイトルへ戻る", u"キャンセル"}, {ask_str[1], ask_str[0]}};
    for (int i = 0; i < 2; ++i) {
        const bool chosen = i == game.end_idx && IsKeyPad(game);
        const int x = i == 0 ? 490 : 270;
        sys_key_req_num_tag(game, i, 1);
        const int sunk = draw_win_cur_area(game, x, 328, 200, 36, chosen ? window_lit_button : window_button, 1, 100,
                                           100, KEY_DIR_0 + i, 0, -8, 0, 16);
        __setColor(game, chosen ? yellow : white);
        drawString_sub(game, labels[on_title_side(game)][i], x + 100 + sunk, 336 + sunk, 5);
    }
}

// A parabola fitted to the 75 steps of a jump: steps 0 and 74 give 0 after truncation, and step 37
// gives the peak of 62.
int jump_height(int time) { return static_cast<int>(std::pow(time - 37, 2) * -0.045 + 62); }

void walk(gameSystem& game)
{
    int height = 0;
    if (game.end_y_jump) {
        height = jump_height(game.end_jump_time);
        if (++game.end_jump_time == 75) {
            game.end_y_jump = false;
            game.end_jump_time = 0;
        }
    }
    if (game.end_y_anime_add >= 0) game.shared_data.sprite_hanten_flg = 1;
    draw_ptn_sub(game, figure, game.end_y_anime - game.screen_ofx, game.screen_ofy - height + 546, 100, 100, 0);

    const int right = 2 * game.screen_ofx + 960;
    int x = game.end_y_anime + game.end_y_anime_add * game.end_y_spd;
    if (x <= -65 || x > right) { // it turns back, or comes in again on the other side
        const bool left_side = x <= -65, turns = srnd(game) % 100 < 60;
        if (turns) game.end_y_anime_add = left_side ? 1 : -1;
        // Left and turning, or right and not turning, puts the figure at -64; the other two cases
        // put it at the right edge. Both places lie just inside the limits tested above, so the
        // next step doesn't count as leaving again.
        x = left_side == turns ? -64 : right;
    }
    game.end_y_anime = static_cast<short>(x);
    if (!game.end_y_jump && (game.end_y_spd == 0 || srnd(game) % 30 == 0)) game.end_y_jump = true;
}

void return_to_title(gameSystem& game)
{
    // Runs once per step until the wipe is done. The phase changes only then, because
    // on_title_side() reads gamPha and an earlier change would swap the question's text in the
    // middle of the wipe.
    const bool done = disp_efe_ctrl(game) != 0;
    efe_draw(game);
    if (!done) return;
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
    if (game.mnuFlg) menu_work_init(game);
    game.efe_draw_flg = 0;
    game.gamPha = phase_title_reset;
    game.game_end_flg = closing;
}

void cancel(gameSystem& game)
{
    game.game_end_flg = closing;
    if (game.gamPha == phase_title) {
        sys_key_work_init(game);
        // The cursor saved by open_dialog() goes back into all three places that hold one, and the
        // saved copy becomes -1.
        game.selNum = game.shared_data._selNum = game.check_dim_key_csr_num = std::exchange(game.returnIcadeCursor, -1);
        game.check_dim_key_csr_num_chg_wait = -1;
    }
    EndDialogBtlMapChk(game, true);
    if (!on_title_side(game)) MapBloomOn(game);
}

void answer(gameSystem& game)
{
    // Cancel is looked at first, so it wins over a button pressed in the same step.
    if (game.joyOldOffTrg & _KEY_DIR_CANCEL) {
        snd_req_sub(game, confirm_sound, 1);
        return cancel(game);
    }
    const long keys = game.joyOldOffTrg & (_KEY_DIR_0 | _KEY_DIR_1);
    if (keys == 0) return;
    const int chosen = get_sc_key_idx(keys);
    if (chosen != game.end_idx) {
        game.end_idx = static_cast<ubyte>(chosen);
        game.shared_data._selNum = game.check_dim_key_csr_num = chosen;
        game.check_dim_key_csr_num_chg_wait = -1;
        // With touch_mode 0, pressing the key of button 0 while button 1 is chosen only moves the
        // cursor, and a second press confirms. In other modes a single press on an unchosen button
        // goes straight on to the confirmation below.
        if (game.touch_mode == 0) return snd_req_sub(game, cursor_sound, 1); // keys move first, then confirm
    }
    snd_req_sub(game, confirm_sound, 1);
    if (chosen == 1) return cancel(game);
    if (on_title_side(game)) return game.engine->device.quit();
    efe_set(game, wipe_to_black, 10, 0, 0, 0);
    game.game_end_flg = leaving;
}

}

void draw_end_dialog(gameSystem& game)
{
    step_timers(game);
    if (game.game_end_flg == opening) return open_dialog(game);
    // The cursor is updated before anything is drawn, so the lit button is the current one. The
    // answer comes last, and only while open; in closing the dialog is still drawn but takes no
    // input.
    game.end_idx = static_cast<ubyte>(icade_key_csr_get(game, game.end_idx));
    draw_question(game);
    draw_buttons(game);
    walk(game);
    if (game.game_end_flg == leaving)
        return_to_title(game);
    else if (game.game_end_flg == open)
        answer(game);
}
