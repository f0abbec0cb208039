// Gold, premium stones, guild coins and the time played, in one line; beside them how long the drop boost lasts.
#include "core/store.h"
#include "data/text_colours.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "save/save.h"
#include "state/play_time.h"

#include <algorithm>

namespace {

struct Contents {
    long gold, stones, coins;
    int hours, minutes, seconds; // hours -1: no time at all
};

Contents of_this_game(const gameSystem& game)
{
    // The clock counts milliseconds. 3725 seconds become 1 hour, 2 minutes and 5 seconds.
    const long seconds = now_get_game_time(game, currentTimeMillis(game)) / 1000;
    return {sint_get(game.scr_hensu, word.gold),        kakin_dat_get(game),
            sint_get(game.scr_hensu, word.guild_coins), static_cast<int>(seconds / 3600),
            static_cast<int>(seconds / 60 % 60),        static_cast<int>(seconds % 60)};
}

// Gold, coins and time come from the header of the save, but the stones from the running game, so
// they are the same for each save. Minutes and seconds share one word: 12 * 256 + 34 = 3106 is 12
// minutes and 34 seconds.
Contents of_saved_game(const gameSystem& game, int place)
{
    const auto& header = game.sav_tmp_dat[place];
    return {sint_get(header, slot_word::gold),           kakin_dat_get(game),
            sint_get(header, slot_word::guild_coins),    header[slot_word::hours],
            header[slot_word::minutes_and_seconds] >> 8, header[slot_word::minutes_and_seconds] & 255};
}

void draw_time(gameSystem& game, const std::array<int, 3>& parts, int x, int y)
{
    constexpr int colon = 579;
    for (int i = 0; i < 3; ++i) {
        const int right = x + 30 * i, part = parts[static_cast<std::size_t>(i)];
        // The hours decide for all three parts: below 0, each is drawn as dashes.
        if (parts[0] >= 0) {
            draw_kazu_img_sub(game, part, 2, right, y + 9, 100, 100, 0, 0, 10, 0, 0, 255);
        } else {
            __setColor(game, brown);
            game.font_size = 16;
            _drawStringRight(game, u"--", right + 9, y + 8);
            game.font_size = 19;
        }
        if (i > 0) draw_ptn_sub(game, colon, right - 20, y + 9, 100, 100, 0);
    }
}

// How long everybody who falls still leaves something; 0 when nothing makes them.
int seconds_of_boost(const gameSystem& game)
{
    const auto& words = game.scr_hensu;
    // The fourth word tells whether the boost runs; the first three hold the time played at which
    // it began.
    if (words[word.drop_boost[3]] != 1) return 0;
    const int began = words[word.drop_boost[0]] * 3600 + words[word.drop_boost[1]] * 60 + words[word.drop_boost[2]];
    const long now = now_get_game_time(game, currentTimeMillis(game)) / 1000;
    // It lasts an hour of play. Begun at 3600 seconds and seen at 4500, it has 2700 left, which is
    // 45 minutes. The clamp gives 0 once it is over, and no more than an hour if the start lies
    // ahead of the clock.
    return static_cast<int>(std::clamp(began + 3600 - now, 0L, 3600L));
}

}

void menu_time_gold_drawF(gameSystem& game, int x, int y, int mode, bool shadow, bool centred)
{
    enum Picture { gold = 691, stones = 692, coins = 695, clock = 696, drops = 697 };
    // Mode 0 is the running game, 1 an empty bar with zeros and dashes, and from 2 on the save at
    // place mode - 2.
    const Contents now = mode == 0   ? of_this_game(game)
                         : mode == 1 ? Contents{0, 0, 0, -1, 0, 0}
                                     : of_saved_game(game, mode - 2);
    const int boost = mode == 0 ? seconds_of_boost(game) : 0, width = boost > 0 ? 580 : 480;
    // With the boost the bar is 100 wider, so half of that to the left keeps its middle in place.
    if (boost > 0 && centred) x -= 50;
    // Its shadow is no box: the corners of one so low would lie on each other.
    if (shadow) window_draw(game, x + 3, y + 3, width, 32, window_inset, 1, 0, 50);
    window_draw(game, {x, y, width, 32}, window_box);
    // Done after the window is drawn, so this moves the contents and not the frame.
    if (boost > 0) x -= 11;
    struct Amount {
        Picture icon;
        long value;
        int icon_x, right;
    };
    for (const Amount& a :
         {Amount{gold, now.gold, 48, 144}, Amount{stones, now.stones, 168, 230}, Amount{coins, now.coins, 252, 308}}) {
        draw_ptn_sub(game, a.icon, x + a.icon_x, y + 5, 77, 77, 0);
        draw_kazu_img_sub(game, a.value, 0, x + a.right, y + 9, 100, 100, 0, 0, 10, 0, 0, 255);
    }
    draw_ptn_sub(game, clock, x + 324, y + 5, 77, 77, 0);
    draw_time(game, {now.hours, now.minutes, now.seconds}, x + 360, y);
    // Past this line boost is above 0, so its hours cannot be negative and the digits are drawn
    // instead of dashes.
    if (boost == 0) return;
    draw_ptn_sub(game, drops, x + 442, y + 5, 77, 77, 0);
    draw_time(game, {boost / 3600, boost / 60 % 60, boost % 60}, x + 478, y);
}
