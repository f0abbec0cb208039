// An invitation to write a review, from the title.
#include "data/links.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

constexpr std::array<std::u16string_view, 2> review_str{u"レビューを書く", u"戻る"};

void leave(gameSystem& game)
{
    // Answer 0 is the review, any other goes back.
    if (game.selAsk == 0) {
        review_jump_set(game);
    } else {
        game.returnIcadeCursor = 5;
        game.not_flip_cnt = 2;
    }
    // Cleared only after review_jump_set, which reads it to tell the title from a story.
    game.title_jump = 0;
    game.gamPha = game.bk_gamPha;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
}

}

// Stories open the page, too; then the script that asked for it goes on.
void review_jump_set(gameSystem& game)
{
    constexpr int open_review = 9, done = 1;
    // Without an address no page opens, but the review still counts as done below.
    if (!review_page.empty()) game.engine->device.open_url(std::string(review_page));
    game.back_draw_cnt = 3;
    game.sys_save[option.reviewed] = 1;
    setRecord(game, system_record, game.sys_save);
    // From the title there is no script waiting, so the story's flags and words stay untouched.
    if (game.title_jump) return;
    game.scr_flg[flag.reviewed] = 1;
    constexpr int kind = 438;
    // Only a script that asked with 9 gets its answer: the facility word becomes 1 and the request
    // goes back to 0.
    if (game.scr_hensu[kind] != open_review) return;
    game.scr_hensu[word.facility] = done;
    game.scr_hensu[kind] = 0;
}

void menu_review_ctrl(gameSystem& game)
{
    const int tapped = tapped_key(game);
    const bool back = game.joyOldOffTrg & _KEY_DIR_SOFT1;
    // A tap or the back key chooses and confirms in one go; select confirms the answer under the
    // cursor. Up and down only move it, and leave before the confirm.
    if (tapped == 0 || tapped == 1) {
        game.selAsk = tapped;
    } else if (back) {
        game.selAsk = 1;
    } else if (!(game.joyTrg & _KEY_DIR_SELECT)) {
        if (!(game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN))) return;
        // With two answers, up and down both come to the same change.
        game.selAsk = !game.selAsk;
        return snd_req_sub(game, cursor_sound, 1);
    }
    snd_req_sub(game, confirm_sound, 1);
    leave(game);
}

void menu_review_draw(gameSystem& game)
{
    window_draw(game, {6, 130, 948, 372}, window_panel);
    __setColor(game, brown);
    drawString_sub(game, u"このアプリのレビューを書いてみませんか？", 480, 207, text_centred);
    drawString_sub(game, u"あなたのご意見・ご感想はゲームの発展に役立てられます！", 480, 241, text_centred);
    for (int i = 0; i < 2; ++i)
        text_button_draw(game, review_str[i], {224, 332 + 80 * i, 512, 36}, window_button,
                         i == game.selAsk && IsKeyPad(game), KEY_DIR_0 + i, 18);
    game.font_size = game.old_font_size = 19;
}
