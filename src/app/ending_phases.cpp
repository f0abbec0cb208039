// The text after the ending, and what is said about clear data.
#include "app/phases.h"
#include "data/start_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

#include <span>

namespace {

enum Step { start = 0, wipe_in = 5, scroll = 6, wipe_out = 7 };
// The text rises 2 pixels a step, so 26 steps make exactly the 52 pixels between two lines.
constexpr int line_steps = 26, lines_shown = 9;

void register_whole_screen(gameSystem& game)
{
    sys_key_req(game, KEY_DIR_SELECT, -game.screen_ofx, -game.screen_ofy, game.screen_width,
                game.screen_height + 2 * game.screen_ofy, 2);
}

// In the step in which the wipe ends nothing more is drawn for it; the caller goes on to the next
// state.
bool wipe_is_over(gameSystem& game)
{
    disp_efe_ctrl(game);
    if (game.efe_draw_flg & wipe_ended) return true;
    efe_draw(game);
    return false;
}

// The system record notes the clearing before the save screen opens, so it holds even if the
// player then saves nothing.
void open_clear_save(gameSystem& game)
{
    game.gamPha = phase_save;
    game.clr_save_flg = game.title_jump = 1;
    clear_save_make(game);
    game.sys_save[option.cleared] = 1;
    setRecord(game, system_record, game.sys_save);
}

void scroll_text(gameSystem& game)
{
    const int lines = static_cast<int>(prologue2_str.size());
    setClip(game, 0, 115, 960, 429);
    // From -9 the first change comes at genCnt 26, the next at 52. genCnt grows by 8 at most, less
    // than line_steps, so one change a step is enough.
    if (game.genCnt >= game.pro_str_idx * line_steps + 260) ++game.pro_str_idx;
    for (int i = 0; i < lines_shown; ++i) {
        const int line = game.pro_str_idx + i;
        // Rows before the first and after the last line stay empty. At index -8 the first line
        // stands in row 8, at 128 + 416 = 544, the lower edge of the clip.
        if (line < 0 || line >= lines) continue;
        __setColor(game, col_tbl[prologue2_str[line].colour]);
        _drawStringWidthCenter(game, prologue2_str[line].text, 480,
                               128 + 52 * i + game.fonty - 2 * (game.genCnt % line_steps));
    }
    // The clip has to be opened again, or the wipe and all later drawing would be cut to the text
    // area.
    setClip(game, -game.screen_ofx, -game.screen_ofy, game.screen_width, game.screen_height);
    // The last line has left at lines * 26 + 234, when the index equals the number of lines; the
    // wipe starts a few steps later.
    if (game.genCnt <= lines * line_steps + 238) return;
    game.proPha = wipe_out;
    efe_set(game, wipe_to_black, 20, 0, 0, 0);
}

void leave_text(gameSystem& game)
{
    fill_black(game);
    image_delete(game, image_slot::screen);
    // In the new chapter the two pages about clear data are skipped and the save screen opens
    // directly.
    if (game.scr_hensu[word.new_chapter] != 0) {
        open_clear_save(game);
    } else {
        game.credit_idx = game.sftKeyChg2 = label_none;
        game.gamPha = phase_after_clear;
        game.genCnt = 30;
    }
    game.efe_draw_flg = game.sftKeyChg = label_none;
    snd_stop(game, 0);
}

struct Line {
    int y;
    std::u16string_view text;
};
constexpr Line clear_mark[] = {{210, u"クリアデータをセーブすると「◆」マークがつきます。"},
                               {250, u"「◆」マークのついたセーブデータをロードすると、"},
                               {290, u"ラスボス撃破後のイベントから始まります。"},
                               {330, u"選択肢の１つ目の『【ゼツメツ】の手を取らない』を選択すると、"},
                               {370, u"引き続き新しいストーリーが始まりますので、続けて新章をお楽しみください。"}};
constexpr Line new_things[] = {
    {60, u"■■■新しいストーリーでの追加要素■■■"},
    {140, u"闘技場の交換所に新たな交換商品の追加"},
    {180, u"世界のどこかに不思議な給仕人【給仕神　受付嬢】が登場"},
    {220, u"【メニュー】⇒【ショップ】の交換商品の追加"},
    {260, u"新たなクエストとダンジョンの追加"},
    {380, u"注意：クリアセーブデータを上書きしてしまうとサルヴァードと"},
    {420, u"二度と戦闘を行うことができませんので、別スロットにセーブすることをお勧めします。"},
    {500, u"それではクリアデータをセーブする画面へ移行します。"}};

}

void run_ending(gameSystem& game)
{
    // The flag is off while this phase draws and gets its old value back at the end, so this
    // function must not return early.
    const int doubled = game.draw_pos_bai_flg;
    game.draw_pos_bai_flg = 0;
    __setColor(game, 0x0C063A);
    _fillRect(game, 0, 0, 960, 640);
    register_whole_screen(game);
    // Holding select makes the text run eight times as fast. The count also grows during the first
    // wipe, which is why it is set to 0 when scrolling begins.
    game.genCnt += (game.joy | game.joyPad) & _KEY_DIR_SELECT ? 8 : 1;
    if (game.proPha == start) {
        bgm_req(game, 12);
        efe_set(game, wipe_from_black, 20, 0, 0, 0);
        game.proPha = wipe_in;
    }
    if (game.proPha == wipe_in) {
        if (wipe_is_over(game)) {
            game.genCnt = 0;
            game.pro_str_idx = -lines_shown;
            game.proPha = scroll;
        }
    } else if (game.proPha == scroll) {
        scroll_text(game);
    } else if (wipe_is_over(game)) {
        leave_text(game);
    }
    game.draw_pos_bai_flg = doubled;
}

void run_after_clear(gameSystem& game)
{
    fill_black(game);
    req_flush(game);
    g2d_req_init(game, game.layer_zoom[game.cam_layer]);
    window_draw(game, 0, 0, 960, 640, window_dialog, 1, 100, 100);
    __setColor(game, brown);
    // The two arrays differ in length and so in type; naming the span on one side gives both a
    // common type.
    const std::span<const Line> page = game.credit_idx == 0 ? std::span<const Line>(clear_mark) : new_things;
    for (const Line& line : page) _drawStringWidthCenter(game, line.text, 480, line.y);
    draw_ptn_sub(game, 710, 904, 546 + static_cast<int>(game.curMov), 100, 100, 0);
    register_whole_screen(game);
    // Presses are ignored for the first 30 steps, so one meant to hurry the text does not turn the
    // page. The second page has no such wait.
    if (game.genCnt > 0) {
        --game.genCnt;
        return;
    }
    if (!(game.joyTrg & _KEY_DIR_SELECT)) return;
    snd_req_sub(game, confirm_sound, 1);
    // The first press leads from page 0 to page 1, the second makes it 2 and opens the save
    // screen.
    if (++game.credit_idx < 2) return;
    open_clear_save(game);
    game.sftKeyChg = label_title;
}
