// Spending premium stones saves the game at once, and a sign in the corner says so.
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "save/save.h"
#include "save/slot_screen.h"
#include "state/play_time.h"

namespace {

// sign and shade are also the keys under which reqImgCtrl, getClassImgCtrl and offImgCtrl find the
// two pictures, so every call has to use the same spelling.
constexpr std::u16string_view sign = u"NotifySaveNow", shade = u"FillRect";
constexpr float fade_seconds = 0.25f;
constexpr int black = 0, beside_back_button = 90;

void fade(gameSystem& game, std::u16string_view name, int alpha, float seconds)
{
    const bool is_sign = name == sign;
    const Pos2Int at = is_sign ? Pos2Int{beside_back_button, 574} : Pos2Int{-game.screen_ofx, -game.screen_ofy};
    const Pos2Int size = is_sign ? Pos2Int{100, 100} : Pos2Int{game.screen_width, game.screen_height};
    reqImgCtrl(game, name, at, size, alpha, is_sign ? 0xFFFFFF : black, seconds);
}

void draw_sign(gameSystem& game, const ImgCtrl& control)
{
    enum Picture { words = 1353, wheel = 1354, stone = 801 };
    const int x = control.pos.x, y = control.pos.y, scale = control.sca.x, alpha = control.alp;
    draw_ptn_sub2(game, words, x + 60, y + 20, scale, scale, 0, alpha, 100);
    // The last argument runs 0, 10 and so on to 350 and then starts again: at sysTim 40 it is 4 *
    // 10 = 40. One turn takes 36 ticks.
    draw_ptn_sub2(game, wheel, x, y, scale, scale, 0, alpha, 100, 0, 0, 0, 0, game.sysTim % 36 * 10);
    draw_ptn_sub2(game, stone, x + 234, y - 8, scale, scale, 0, alpha, 100);
}

}

void requestNotifySaveNow(gameSystem& game, bool with_shade)
{
    for (const std::u16string_view name : {sign, shade}) {
        // The shade stands last in the list, so leaving the loop here still leaves the sign
        // requested.
        if (name == shade && !with_shade) break;
        // A fade of 0 seconds puts the picture at alpha 0 first, so that the next call fades in
        // from nothing.
        fade(game, name, 0, 0);
        fade(game, name, name == sign ? 100 : 50, fade_seconds);
    }
    game.timerNotifySaveNow = 1;
}

void ctrlNotifySaveNow(gameSystem& game)
{
    const ImgCtrl* control = getClassImgCtrl(game, sign);
    if (!control) return;
    // Each call takes off a sixtieth, so the 1 set by the request lasts about 60 calls.
    game.timerNotifySaveNow = std::max(game.timerNotifySaveNow - 1 / 60.0f, 0.0f);
    // The shade goes first so that the sign lies on top of it.
    if (const ImgCtrl* ground = getClassImgCtrl(game, shade)) drawFillRect(game, *ground);
    draw_sign(game, *control);
    if (game.timerNotifySaveNow <= 0) {
        offImgCtrl(game, sign);
        offImgCtrl(game, shade);
    } else if (control->alpDst == 100 && game.timerNotifySaveNow <= fade_seconds) {
        // The target alpha is 100 only until this request makes it 0, so the fade-out is asked for
        // once. It lasts as long as the timer still has to run, and both end together.
        fade(game, sign, 0, game.timerNotifySaveNow);
        if (getClassImgCtrl(game, shade)) fade(game, shade, 0, game.timerNotifySaveNow);
    }
}

// What stones have paid for is kept before their new number is: nobody pays for nothing.
void requestSaveKakinShop(gameSystem& game, int draw)
{
    const int slot = save_screen(game).saving_point_slot;
    if (slot < 0) return kakin_dat_write(game);
    // Taken once for both saves, because the first game_save already sets startGameTime anew.
    const long played = now_get_game_time(game, currentTimeMillis(game));
    const bool saved = game_save(game, played, slot) > 0;
    game_save(game, played, 3);
    kakin_dat_write(game);
    if (saved) requestNotifySaveNow(game, draw != 0);
}
