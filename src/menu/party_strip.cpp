// The members at the bottom of the battle: the one who acts stands out.
#include "menu/menu.h"
#include "render/render.h"

// Draws the battle party in layers, each across the whole row before the next: boxes, faces,
// corners, highlight, then numbers and gauges on top. The faces are clipped to the strip, and the
// clip is popped before the corners. The member heading the action queue gets the highlight and,
// while act_chr_flg is set, no corners.
void ply_stat_one_draw_sub(gameSystem& game)
{
    constexpr int corner_top = 969, corner_bottom = 970;
    const int members = game.btl_ply_max - game.btl_ply_kara_num, y = game.screen_ofy + 555;
    // A queue head outside the party, such as an enemy's slot, becomes -1 and matches no panel.
    const int next = game.btl_act_que_tbl[0], acting = next >= 0 && next < members ? next : -1;
    const auto each = [&](auto draw) {
        for (int i = 0; i < members && i < word.formation.length; ++i)
            if (game.scr_hensu[word.formation[i]] >= 0) draw(i, 480 - 100 * members + 200 * (i % 4));
    };
    each([&](int, int x) { window_draw(game, {x, y, 200, 73}, window_box); });
    setClipPush(game);
    setClip(game, 0, game.screen_ofy + 560, 960, 63);
    each([&](int i, int x) { ply_stat_one_draw(game, x, y, i, 1, false, false); });
    setClipPop(game);
    each([&](int i, int x) {
        if (i == acting && game.act_chr_flg) return;
        draw_ptn_sub(game, corner_top, x - 1, y, 100, 100, 0);
        draw_ptn_sub(game, corner_bottom, x - 1, game.screen_ofy + 608, 100, 100, 0);
    });
    each([&](int i, int x) {
        if (i == acting) window_draw(game, {x, y, 200, 73}, window_highlight_second);
    });
    for (const int pass : {2, 3}) each([&](int i, int x) { ply_stat_one_draw(game, x, y, i, pass, false, false); });
}
