// Gold, premium stones, guild coins and the time played, in one line.
#include "core/store.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "state/play_time.h"

namespace {

struct Contents {
    long gold, stones, coins;
    int hours, minutes, seconds; // hours -1: no time at all
};

Contents of_this_game(const gameSystem& game)
{
    const long seconds = now_get_game_time(game, currentTimeMillis(game)) / 1000;
    return {sint_get(game.scr_hensu, word.gold),        kakin_dat_get(game),
            sint_get(game.scr_hensu, word.guild_coins), static_cast<int>(seconds / 3600),
            static_cast<int>(seconds / 60 % 60),        static_cast<int>(seconds % 60)};
}

Contents of_saved_game(const gameSystem& game, int place)
{
    const auto& header = game.sav_tmp_dat[place];
    return {sint_get(header, 6), kakin_dat_get(game), sint_get(header, 125),
            header[2],           header[3] >> 8,      header[3] & 255};
}

}

void menu_time_gold_drawF(gameSystem& game, int x, int y, int mode, bool shadow, bool)
{
    enum Picture { gold = 691, stones = 692, coins = 695, clock = 696, colon = 579 };
    constexpr int brown = 0x450E09;
    const Contents now = mode == 0   ? of_this_game(game)
                         : mode == 1 ? Contents{0, 0, 0, -1, 0, 0}
                                     : of_saved_game(game, mode - 2);
    if (shadow) window_draw(game, x + 3, y + 3, 480, 32, 32, 1, 0, 50);
    window_draw(game, x, y, 480, 32, 32, 1, 100, 100);
    const auto number = [&](long value, int digits, int right) {
        draw_kazu_img_sub(game, value, digits, x + right, y + 9, 100, 100, 0, 0, 10, 0, 0, 255);
    };
    struct Amount {
        Picture icon;
        long value;
        int icon_x, right;
    };
    for (const Amount& a :
         {Amount{gold, now.gold, 48, 144}, Amount{stones, now.stones, 168, 230}, Amount{coins, now.coins, 252, 308}}) {
        draw_ptn_sub(game, a.icon, x + a.icon_x, y + 5, 77, 77, 0);
        number(a.value, 0, a.right);
    }
    draw_ptn_sub(game, clock, x + 324, y + 5, 77, 77, 0);
    const auto draw_unknown = [&](int right) {
        __setColor(game, brown);
        game.font_size = 16;
        _drawStringRight(game, u"--", x + right + 9, y + 8);
        game.font_size = 19;
    };
    const int parts[] = {now.hours, now.minutes, now.seconds};
    for (int i = 0; i < 3; ++i) {
        const int right = 360 + 30 * i;
        if (now.hours >= 0)
            number(parts[i], 2, right);
        else
            draw_unknown(right);
        if (i > 0) draw_ptn_sub(game, colon, x + right - 20, y + 9, 100, 100, 0);
    }
}
