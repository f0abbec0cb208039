// Telling others of a great moment: a weapon of a high rank, or a blow that nobody expected. This desktop has no sheet
// to share with, so the text goes to the clipboard, and the window says so.
#include "core/text.h"
#include "data/extras_texts.h"
#include "data/links.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/questions.h"
#include "party/party.h"
#include "platform/platform.h"
#include "platform/windows.h"
#include "render/render.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

// twitter_req sets opens, twitter_ctrl moves on to asks, and the answer leads to told when the
// player shares or straight back to idle when he declines. Closing the told window also ends in
// idle.
enum State { idle, opens, asks, told }; // twitter_req_stat
// Kinds 0 to 3 are forged weapons, kinds from 4 on are damage milestones. Kind 5 is thus milestone
// 1: 1,000,000 damage and a reward of 10. The two tables below have to keep the same order and
// length.
constexpr int first_answer = 16, first_milestone = 4;
constexpr std::u16string_view milestones[] = {u"５０００００", u"１００００００", u"２００００００", u"３００００００"};
constexpr int rewards[] = {5, 10, 15, 20};

bool forged(int kind) { return kind < first_milestone; }
// Kind 0 takes entry 2 of the table and kind 3 takes entry 5. Only forged kinds may be asked for.
std::u16string_view rank(int kind) { return gatya_rare_str_tbl[static_cast<std::size_t>(kind) + 2]; }

std::u16string text_of(int kind)
{
    const std::u16string moment = forged(kind) ? u"錬成で" + std::u16string(rank(kind)) + u"錬成に成功したよ！"
                                               : u"給仕の休日byお嬢で給仕神　受付嬢に" +
                                                     std::u16string(milestones[kind - first_milestone]) +
                                                     u"のダメージを与えたよ！";
    return u"#銀砂のロンド " + moment + u"あなたもザルンのＲＰＧで遊ぼう！ #ZARUN ";
}

// Marked before it is paid: the reward comes once, whatever happens in between.
void reward(gameSystem& game, int milestone)
{
    // Sharing leaves 2 in this flag and declining leaves 0, so the two outcomes can be told apart.
    game.scr_flg[flag.damage_reached[milestone]] = 2;
    game.sys_save[option.damage_shared[milestone]] = 1;
    setRecord(game, system_record, game.sys_save);
    kakin_point_add(game, rewards[milestone]);
}

void share(gameSystem& game)
{
    const int kind = platform_windows(game).told;
    // Text and link travel as one string with a tab between them.
    const std::string text = utf8(text_of(kind)) + '\t' + std::string(game_page);
    // Without an engine the copy counts as done. When copying fails no reward is paid, but the
    // told window still comes and says so.
    platform_windows(game).copied = !game.engine || game.engine->device.copy_text(text);
    if (!forged(kind) && platform_windows(game).copied) reward(game, kind - first_milestone);
    game.twitter_req_stat = told;
}

void decline(gameSystem& game)
{
    const int kind = platform_windows(game).told;
    // Only milestones have a flag to put back. The mark in sys_save is left alone, so declining
    // does not use up the reward.
    if (!forged(kind)) game.scr_flg[flag.damage_reached[kind - first_milestone]] = 0;
    game.twitter_req_stat = idle;
}

void read_answer(gameSystem& game)
{
    constexpr int answered_steps = 6;
    PlatformWindows& windows = platform_windows(game);
    // While a movement or select key is down the answer buttons are not read, so one step never
    // takes an answer from both.
    const bool keys = game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT);
    bool decided = game.joyTrg & _KEY_DIR_SELECT;
    // A tap on a button picks its answer and decides at once, whereas left and right only move the
    // cursor until select is pressed.
    for (const int answer : {0, 1})
        if (!keys && game.joyTrg & list_key(first_answer + answer)) windows.answer = answer, decided = true;
    // This key wins over a decision in the same step. On the told window it merely closes, since
    // the sharing is over by then; before that it counts as declining.
    if (game.joyTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return game.twitter_req_stat == told ? void(game.twitter_req_stat = idle) : decline(game);
    }
    if (decided) {
        snd_req_sub(game, confirm_sound, 1);
        game.not_flip_cnt = answered_steps;
        // On the told window any decision closes it, whatever answer is still stored, so nothing
        // is shared or paid twice.
        if (game.twitter_req_stat == told)
            game.twitter_req_stat = idle;
        else
            windows.answer == 1 ? share(game) : decline(game);
    } else if (game.twitter_req_stat == asks && game.joyCnt & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) {
        snd_req_sub(game, cursor_sound, 1);
        // There are two answers, so left and right do the same: 0 becomes 1 and 1 becomes 0.
        windows.answer = !windows.answer;
    }
}

// What lies below hears nothing. A finger that is down stays known, or its tap on a button would never end.
void keep_keys(gameSystem& game)
{
    for (long* keys : {&game.joyCnt, &game.joy, &game.joyTrg, &game.joyNowTrg, &game.joyOldOffTrg}) *keys = 0;
    game.joyCntPad = game.joyPad = 0;
    // The area covers the whole widened screen: with an offset of 100 it starts at -100 and is
    // 1160 wide.
    game.tapCancelAreaX = -game.screen_ofx;
    game.tapCancelAreaY = 0;
    game.tapCancelAreaW = 960 + 2 * game.screen_ofx;
    game.tapCancelAreaH = 640;
}

void line(gameSystem& game, std::u16string_view text, int y) { drawString_sub(game, text, 480, y, 1); }

void draw_question(gameSystem& game, int kind)
{
    if (forged(kind)) {
        line(game, u"おめでとうございます！", 221);
        line(game, std::u16string(rank(kind)) + u"の錬成に成功しました！", 253);
    } else {
        const int milestone = kind - first_milestone;
        // The milestone text starts 64 pixels higher than the forging one, which makes room for
        // three lines about the reward.
        line(game, u"おめでとうございます！", 157);
        line(game, u"給仕神　受付嬢に" + std::u16string(milestones[milestone]) + u"ダメージを与えました！", 189);
        line(game, u"結果をシェアすることで、一度だけ貴重な", 253);
        line(game, u"アイテムとの交換や、武器錬成などに使える", 285);
        line(game, u"四季石が" + get_str_large_num(rewards[milestone], 0) + u"個もらえます！", 317);
    }
    line(game, u"※ＳＮＳ連携を使用しない場合、オプション画面で", 349);
    line(game, u"設定を切り替えられます。", 381);
}

void draw_button(gameSystem& game, int answer, std::u16string_view label, int x)
{
    // Without a key pad no button is lit, because the cursor means nothing to a finger.
    const bool chosen = IsKeyPad(game) && platform_windows(game).answer == answer;
    // The key number has to fit the one that read_answer tests: 16 for answer 0, 17 for answer 1.
    // The returned offset moves the label along with its button.
    const int sunk = draw_win_cur_area(game, x, 460, 175, 42, chosen ? window_lit_button : window_button, 1, 100, 100,
                                       KEY_DIR_0 + first_answer + answer, 0, -8, 0, 16);
    __setColor(game, chosen ? yellow : white);
    drawString_sub(game, label, x + 87 + sunk, 468 + sunk, 5);
}

}

void twitter_req(gameSystem& game, int kind)
{
    // With sharing switched off in the options no window opens and the state stays as it is.
    if (game.sys_save[option.sharing] == 0) return;
    PlatformWindows& windows = platform_windows(game);
    windows.told = kind;
    // The cursor starts on answer 0, which cancels, so a hasty confirmation shares nothing.
    windows.answer = windows.opens_for = 0;
    game.twitter_req_stat = opens;
    game.not_flip_cnt = 1;
}

// Call it only while a request is under way: in the idle state it would still read answers and
// silence the keys.
void twitter_ctrl(gameSystem& game)
{
    constexpr int opening_steps = 5;
    if (!game.mnuFlg) game.shared_data.key_spr_not_draw = 1;
    if (game.twitter_req_stat == opens) {
        // No input is read during the five opening steps, so a press in that time cannot answer a
        // question that is not yet visible.
        if (++platform_windows(game).opens_for == opening_steps) game.twitter_req_stat = asks;
    } else {
        read_answer(game);
    }
    if (game.twitter_req_stat == idle && !game.mnuFlg) game.shared_data.key_spr_not_draw = 0;
    // This has to come last, since read_answer needs the keys that are wiped here.
    keep_keys(game);
}

void twitter_draw(gameSystem& game)
{
    constexpr int back_icon = 816, back_caption = 843;
    const PlatformWindows& windows = platform_windows(game);
    back_mesh_draw(game, 127);
    if (game.twitter_req_stat == opens) {
        const int t = windows.opens_for;
        // The panel grows evenly around the point 480, 283. At t = 4 it is 574 wide from x 193 and
        // 224 high from y 171; one step later the state is asks and the full panel is drawn.
        window_draw(game, 480 - t * 7180 / 100, 283 - t * 2800 / 100, t * 14360 / 100, t * 5600 / 100, window_panel, 1,
                    100, 100);
        return;
    }
    menuSoftButtonDraw(game, back_icon, back_caption, 1, KEY_DIR_SOFT1, 100);
    window_draw(game, 61, 143, 838, 385, window_panel, 1, 100, 100);
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    game.font_size = 19;
    __setColor(game, brown);
    if (game.twitter_req_stat == told) {
        line(game, u"シェアする文章とリンクを", 253);
        line(game, windows.copied ? u"クリップボードにコピーしました。" : u"コピーできませんでした。", 285);
        return draw_button(game, 0, u"ＯＫ", 393);
    }
    draw_question(game, windows.told);
    draw_button(game, 0, u"キャンセル", 250);
    draw_button(game, 1, u"シェアする", 550);
}
