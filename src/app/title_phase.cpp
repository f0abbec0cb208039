// The title: tap to start, six choices, a guide, and the way out to pages and mail.
#include "app/phases.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "platform/platform.h"
#include "render/render.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// The values are what selNum holds. The first six stand in the order of the table below; guide and
// social have no entry there and are handled by choose_pages.
enum Choice { new_game, from_automatic_save, load_game, options, help, review, guide, social };

struct Button {
    std::u16string_view text;
    // The number of a bit in joyTrg, not a mask: key 14 is tested as 1L << 14.
    int key;
    Choice choice;
    int x, y;
};
constexpr Button buttons[] = {{u"ニューゲーム", 14, new_game, 103, 377},
                              {u"自動セーブから", 26, from_automatic_save, 103, 503},
                              {u"ロードゲーム", 16, load_game, 103, 440},
                              {u"オプション", 17, options, 328, 440},
                              {u"ヘルプ", 15, help, 328, 377},
                              {u"レビュー", 19, review, 328, 503}};
constexpr int guide_key = 24, social_key = 25, notice_key = 20;

bool has_save(const gameSystem& game, Choice choice)
{
    // Loading needs ttlDsp, the automatic save needs game_q_save_data to be exactly 1, and the
    // other choices pass. A value of -1, not looked up yet, thus counts as no automatic save.
    return choice == load_game ? game.ttlDsp != 0 : choice != from_automatic_save || game.game_q_save_data == 1;
}

void register_whole_screen(gameSystem& game)
{
    sys_key_req(game, KEY_DIR_SELECT, -game.screen_ofx, -game.screen_ofy, game.screen_width, game.screen_height, 2);
}

// "Tap to start" and the logo's entrance come first; a tap ends each. While one lasts there are no buttons.
bool before_the_buttons(gameSystem& game)
{
    const bool tapped = game.joyTrg & _KEY_DIR_SELECT;
    if (game.logo_cnt != -1) {
        register_whole_screen(game);
        if (tapped) {
            snd_req_sub(game, confirm_sound, 1);
            game.logo_cnt = -1;
        }
        // True even in the frame of the tap, so that one tap cannot end the logo and also count
        // for the step after it.
        return true;
    }
    if (!game.tapStartFlg) return false;
    register_whole_screen(game);
    if (!tapped) return true;
    // A tap during the fade or the animation just finishes both, and it takes another to get to
    // the buttons. With fade_cnt at 40, the first tap makes it 0 and the second clears
    // tapStartFlg.
    if (game.fade_cnt > 0 || game.titleAnimTime > 0)
        game.fade_cnt = game.titleAnimTime = 0;
    else
        game.tapStartFlg = false;
    return true;
}

void draw_guide_button(gameSystem& game)
{
    const bool chosen = game.selNum == guide && IsKeyPad(game);
    const int key = game.titleDataLoadErr ? 0 : guide_key;
    if (key != 0) sys_key_req_num_tag(game, guide, 1);
    const int sunk = draw_win_cur_area(game, 25 - game.screen_ofx, game.screen_ofy + 5, 210, 36,
                                       chosen ? window_lit_button : window_button, 1, 100, 100, key, 0, -8, 0, 16);
    __setColor(game, chosen ? yellow : white);
    drawString_sub(game, u"攻略/お問合せ", 130 - game.screen_ofx + sunk, game.screen_ofy + 12 + sunk, 5);
}

void draw_buttons(gameSystem& game)
{
    // While the notice is up the buttons are drawn with key 0, so that they take no taps. One
    // without a save otherwise keeps its key, because pressing it is what brings up the notice.
    for (const Button& b : buttons)
        draw_ptn_key2(game, b.text, b.x, b.y, game.titleDataLoadErr ? 0 : b.key, b.choice, game.selNum,
                      !has_save(game, b.choice));
    if (game.fade_cnt <= 0 && game.titleAnimTime <= 0) news_window_ctrl(game);
    // Clearing joyTrg here works because run_title draws the buttons before it calls choose and
    // choose_pages, which then see no key in this frame.
    if (game.otoiawase_wait != 0) {
        --game.otoiawase_wait;
        game.joyTrg = 0;
    } else {
        draw_guide_button(game);
    }
}

void show_no_save_notice(gameSystem& game)
{
    req_flush(game);
    g2d_req_init(game, game.layer_zoom[game.cam_layer]);
    dialog_style_msg_draw(game, u"セーブデータがありません。セーブデータ作成後選択できます。", notice_key);
    if (!(game.joyTrg & (1L << notice_key | _KEY_DIR_SELECT))) return;
    snd_req_sub(game, confirm_sound, 1);
    game.titleDataLoadErr = false;
    sys_key_work_init(game);
    if (game.returnIcadeCursor == -1) return;
    game.shared_data._selNum = game.selNum = game.check_dim_key_csr_num = game.returnIcadeCursor;
    game.check_dim_key_csr_num_chg_wait = -1;
    game.returnIcadeCursor = -1;
}

void refuse_for_lack_of_save(gameSystem& game, Choice choice)
{
    snd_req_sub(game, confirm_sound, 1);
    game.titleDataLoadErr = true;
    game.returnIcadeCursor = choice;
    sys_key_work_init(game);
    game.dialogAniTime = 0;
}

void leave_title(gameSystem& game, Choice choice)
{
    news_window_release(game);
    for (int mode : {0, 1}) _setSoftLabel(game, mode, u"", 0);
    game.sftKeyChg = game.sftKeyChg2 = label_as_is;
    game.sftKeyNum = game.sftKeyNum2 = label_none;
    game.joy_wait = 2;
    game.continue_flg = 0;
    game.worpFlg = 0;
    game.efe_draw_flg = 0;
    snd_req_sub(game, confirm_sound, 1);
    // When the agreement has to be asked first, the choice is kept in selNumMemEula, since the
    // title is left before the choice is carried out.
    if (isChangeEulaQuestion(game, choice)) {
        game.selNumMemEula = choice;
        game.gamPha = phase_agreement;
    } else {
        changeNextPhasePhaTit(game, choice);
    }
}

void choose(gameSystem& game)
{
    if (!MenuActTimeEndChk(game) || game.fade_cnt > 0 || game.titleAnimTime > 0 || game.daily_bonus_flg) return;
    const auto pressed =
        std::ranges::find_if(buttons, [&](const Button& b) { return (game.joyTrg & 1L << b.key) != 0; });
    if (pressed == std::end(buttons)) return;
    const Choice choice = pressed->choice;
    // Read before the next line overwrites selNum. With touch_mode at 0, a first press on another
    // button just selects it, and a second one carries it out.
    const bool was_chosen = game.selNum == choice;
    game.selNum = game.shared_data._selNum = choice;
    // Tested before the rule of two presses, so a missing save is reported at the first press.
    if (!has_save(game, choice)) return refuse_for_lack_of_save(game, choice);
    if (game.touch_mode == 0 && !was_chosen) return snd_req_sub(game, cursor_sound, 1);
    leave_title(game, choice);
}

void choose_pages(gameSystem& game)
{
    // choose runs first and may have left the title; without the test of gamPha, the phase it set
    // could be overwritten here.
    if (game.fade_cnt > 0 || game.titleAnimTime > 0 || game.gamPha != phase_title || game.tapStartFlg) return;
    const bool select = game.joyTrg & _KEY_DIR_SELECT && !game.daily_bonus_flg;
    if (game.joyTrg & 1L << guide_key || (select && game.selNum == guide))
        game.gamPha = phase_support;
    else if (game.joyTrg & 1L << social_key || (select && game.selNum == social))
        game.gamPha = phase_social_page;
    else
        return;
    snd_req_sub(game, confirm_sound, 1);
}

void fade_in(gameSystem& game)
{
    if (game.fade_cnt > 0) {
        req_flush(game);
        g2d_req_init(game, game.layer_zoom[game.cam_layer]);
        // The shift comes last: a count of 90 gives an alpha of 255, 45 gives 127 and 1 gives 2,
        // over black.
        fillRectRGB(game, 0, 0, 960, 640, game.fade_cnt * 255 / 90 << 24);
        --game.fade_cnt;
    } else if (game.titleAnimTime > 0) {
        --game.titleAnimTime;
    }
}

}

void run_title(gameSystem& game)
{
    if (game.game_q_save_data == -1) game.game_q_save_data = quick_save_chk(game);
    game.title_jump = 0;
    bgm_req(game, 0);
    if (!game.titleDataLoadErr) game.selNum = icade_key_csr_get(game, game.selNum);
    draw_title(game);
    const bool has_buttons = !before_the_buttons(game);
    if (has_buttons) draw_buttons(game);
    if (game.titleDataLoadErr) return show_no_save_notice(game);
    if (has_buttons) {
        choose(game);
        choose_pages(game);
    }
    if (game.gamPha == phase_title) fade_in(game);
}

void run_social_page(gameSystem& game)
{
    news_window_release(game);
    fill_black(game);
    open_social_page(game);
    game.gamPha = phase_title_reset;
}

void run_support(gameSystem& game)
{
    news_window_release(game);
    // Set before run_title is called, which skips its fade and its page buttons in any other
    // phase.
    game.gamPha = phase_title;
    game.otoiawase_wait = 8; // the tap that opened the mail must not choose anything
    otoiawase_req(game);
    run_title(game);
}
