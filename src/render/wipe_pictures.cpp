// What each kind of screen wipe draws in a step.
#include "core/fixed_math.h"
#include "core/table.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "render/render.h"
#include "render/wipes.h"

#include <algorithm>

namespace {

// The visible screen, and the covers laid over it.
struct Cover {
    gameSystem& game;
    // x undoes the screen offset, so a cover starts at the left of what is visible. The sizes are
    // read anew for each wipe drawn.
    int x = -game.screen_ofx, y = 0, w = game.screen_width, h = game.screen_height;

    void fill(int at_x, int at_y, int wide, int high) const
    {
        // Uses the colour set last. Some wipes work out empty or negative spans, and those are
        // skipped.
        if (wide > 0 && high > 0) _fillRect(game, at_x, at_y, wide, high);
    }
    void fill_all(int rgb, int alpha, bool light, int high) const
    {
        // Alpha goes into the top byte, hence the clamp and the need for rgb to leave that byte
        // clear. alpha_mode goes back to 0 so that later drawing is not affected.
        game.shared_data.alpha_mode = light ? 1 : 2;
        fillRectRGB(game, x, y, w, high, rgb | std::clamp(alpha, 0, 255) << 24);
        game.shared_data.alpha_mode = 0;
    }
};

void draw_flash(const Cover& c, const Wipe& wipe)
{
    const int half_step = wipe.left / 2, period = 2 * wipe.speed;
    // Lit in two half steps of each period: at speed 3 the remainder runs from 0 to 5, so four
    // steps are lit and eight are not. Speed 0 has no period and lights only the last few steps.
    const int phase = period ? half_step % period : half_step;
    if (phase > 1) return;
    __setColor(c.game, row_or(col_tbl, wipe.extra, col_tbl[0]));
    c.fill(c.x, c.y, c.w, c.h);
}

void draw_bands(const Cover& c, const Wipe& wipe)
{
    const int grown = wipe.gone() * (c.h / 2) / wipe.total;
    // With 640 high, 20 steps and 5 gone, each band is 240 pixels when opening and 81 when
    // closing; the extra pixel closes the middle of an odd height.
    int high = std::max(wipe.kind == wipe_bands_open ? c.h / 2 - grown : grown + 1, 0);
    if (wipe.extra) high = wipe.extra; // bars of a film
    c.fill(c.x, c.y, c.w, high);
    c.fill(c.x, c.y + c.h - high, c.w, high);
}

// Eight-pixel strips with pointed ends, over the top of the screen.
void draw_arrows_open(const Cover& c, const Wipe& wipe)
{
    constexpr int point[] = {8, 16, 24, 32, 24, 16, 8};
    for (int i = 0; i < 32; ++i) {
        // Slide speeds are in 32nds of a pixel. The body runs from end to the right edge of the
        // screen, so the picture appears from the left.
        const int moved = c.game.efe_draw_slide_x[i] + wipe.gone() * c.game.efe_draw_slide_spd[i] / 32;
        const int end = c.x + moved;
        for (int row = 0; row < 7; ++row) c.fill(end - point[row], 8 * i + row, point[row], 1);
        c.fill(end, 8 * i, c.w - moved, 8);
    }
}

void draw_arrows_close(const Cover& c, const Wipe& wipe)
{
    struct Row {
        int y, width, height;
    };
    constexpr Row point[] = {{0, 8, 2}, {2, 16, 3}, {5, 24, 3}, {8, 32, 4}, {12, 24, 3}, {15, 16, 3}, {18, 8, 2}};
    for (int i = 0; i < 32; ++i) {
        const int start = c.game.efe_draw_slide_x[i], moved = wipe.gone() * c.game.efe_draw_slide_spd[i] / 32;
        // The rows of the point add up to 20 pixels, the height of a strip, and begin where the
        // body ends.
        for (const Row& row : point) c.fill(c.x + 8 + start + moved, 20 * i + row.y, row.width, row.height);
        c.fill(c.x + start, 20 * i, moved + 8, 20);
    }
}

void draw_blinds(const Cover& c, const Wipe& wipe)
{
    // Slat i starts at step i and grows two pixels a step up to 20. All rise by up to 15 pixels
    // and then lie edge to edge; 640 high needs 16 from each end, complete when 25 steps are gone.
    const int gone = wipe.gone(), slats = (c.h + 39) / 40, drop = std::max(-(gone + 1), -15);
    for (int i = 0; i <= gone && i < slats; ++i) {
        const int high = std::min(2 * (gone - i) + 1, 20);
        c.fill(c.x, 15 + 20 * i + drop + c.y, c.w, high);
        c.fill(c.x, 635 - 20 * i + drop - c.y, c.w, high);
    }
}

void draw_border(const Cover& c, const Wipe& wipe)
{
    const int steps = wipe.kind == wipe_border_open ? wipe.left : wipe.gone();
    // Up to 120 pixels: 5 of 20 steps give 30. Multiplying by 65536 first keeps the fraction of
    // 120 / total.
    const int wide = static_cast<int>(120L * 65536 / wipe.total * steps / 65536);
    c.fill(c.x, 0, c.w, wide);
    c.fill(c.x, 640 - wide, c.w, wide);
    c.fill(c.x, wide, wide, 640 - 2 * wide);
    c.fill(c.x + c.w - wide, wide, wide, 640 - 2 * wide);
}

void draw_iris(const Cover& c, const Wipe& wipe)
{
    // efe_para_fix holds pixels per step in 4096ths, in the order top, bottom, left, right that
    // set_up_iris writes. 320 pixels over 20 steps are stored as 65536, so 10 steps cover 160.
    const long steps = (wipe.kind == wipe_iris_open ? wipe.left : wipe.gone()) + 1;
    const auto cover = [&](int side) { return static_cast<int>(c.game.efe_para_fix[side] * steps / 4096); };
    const int top = cover(0), bottom = cover(1), left = cover(2), right = cover(3);
    c.fill(c.x, c.y, c.w, top);
    c.fill(c.x, c.y + c.h - bottom, c.w, bottom);
    c.fill(c.x, c.y, left, c.h);
    c.fill(c.x + c.w - right, c.y, right, c.h);
}

void draw_fade(const Cover& c, const Wipe& wipe)
{
    const bool light = wipe.kind == wipe_from_white || wipe.kind == wipe_to_white;
    const bool opens = wipe.kind == wipe_from_black || wipe.kind == wipe_from_white;
    // 255 / total is rounded down first: 20 steps give 12 each, so 5 make 60, and with more than
    // 255 steps nothing shows. A nonzero extra limits the height.
    c.fill_all(light ? 0xFFFFFF : 0, 255 / wipe.total * (opens ? wipe.left : wipe.gone()), light,
               wipe.extra ? wipe.extra : c.h);
}

void draw_glow(const Cover& c, const Wipe& wipe)
{
    // Half a sine wave: with 20 steps each is 9 degrees, so alpha peaks near the value of speed
    // after 10 steps and falls again.
    const int alpha =
        static_cast<int>(static_cast<long>(wipe.speed) * sin_get(wipe.gone() * (180 / wipe.total)) / 65536);
    const bool white = wipe.kind == wipe_white_flash;
    c.fill_all(white ? 0xFFFFFF : wipe.extra & 0xFFFFFF, alpha, white, c.h);
}

// Interlocking bands of twenty pixels, with stepped ends: the lower half of the screen mirrors the upper.
void draw_combs(const Cover& c, const Wipe& wipe)
{
    const bool opens = wipe.kind == wipe_combs_open;
    constexpr int row_y[2][3] = {{0, 7, 14}, {0, 6, 13}}, row_h[2][3] = {{7, 7, 6}, {6, 7, 7}};
    for (int i = 0; i < 32; ++i) {
        const int lower = i >= 16, start = c.game.efe_draw_slide_x[i];
        const int moved = c.game.efe_draw_slide_spd[i] * (wipe.gone() + !opens);
        for (int row = 0; row < 3; ++row) {
            const int step = 4 * (lower ? row : 2 - row);
            // Even bands hang on the left side, odd ones on the right. Opening shrinks a length
            // that begins wider than the screen, closing lets it grow.
            const int length = opens ? c.w + (i % 2 ? 112 : 120) + step - moved : moved + step;
            const int x = i % 2 == 0 ? c.x + start : c.x + c.w - start - length;
            c.fill(x, 20 * i + row_y[lower][row], length, row_h[lower][row]);
        }
    }
}

void move_zoom(const Cover& c, const Wipe& wipe)
{
    // Start zoom plus extra per step, both in 65536ths as set_up_zoom stored them: from 1.0 to 2.0
    // in 20 steps, 10 steps give just under 1.5.
    c.game.layer_zoom[1] = (c.game.efe_para_fix[0] + static_cast<float>(wipe.extra) * wipe.gone()) / 65536;
}

void draw_pictures(const Cover& c, const Wipe& wipe)
{
    constexpr int width = 256, height = 128, spare = 5, steps_each = 4, first_step = 12, last_step = 43;
    if (wipe.gone() < first_step) return;
    if (wipe.gone() > last_step) return c.fill(c.x, c.y, c.w, c.h);
    // Steps 12 to 43 show pictures 0 to 7, four steps each, from a sheet of two columns: picture 5
    // is at 256, 256.
    const int picture = wipe.gone() / steps_each - 3;
    SprReqSubZoomF(c.game, c.game.shared_data.all_img[image_slot::brush_strokes], c.x - spare, c.y - spare,
                   picture % 2 * width, picture / 2 * height, width, height, (c.w + 12.0f) / width,
                   (c.h + 12.0f) / height, 0, 0, 100, 100);
}

struct Picture {
    void (*draw)(const Cover&, const Wipe&);
    bool redraws_map = false;
};
// Indexed by kind, so the rows have to keep the order of the wipe kinds.
constexpr Picture pictures[] = {{},
                                {draw_flash, true},
                                {draw_bands, true},
                                {draw_bands, true},
                                {draw_arrows_open},
                                {draw_arrows_close},
                                {draw_blinds},
                                {}, // only lets time pass
                                {draw_border, true},
                                {draw_border, true},
                                {draw_flash, true},
                                {draw_iris},
                                {draw_iris},
                                {draw_fade},
                                {draw_fade},
                                {draw_fade},
                                {draw_fade},
                                {draw_glow},
                                {draw_glow},
                                {draw_combs},
                                {draw_combs},
                                {move_zoom},
                                {draw_pictures}};

void draw_wipe(gameSystem& game, const Wipe& wipe)
{
    const Picture picture = row_or(pictures, wipe.kind);
    if (!picture.draw) return;
    if (picture.redraws_map) game.map_rewrite_flg = 1;
    __setColor(game, 0);
    picture.draw({game}, wipe);
}

}

void efe_draw(gameSystem& game)
{
    draw_wipe(game,
              {game.efe_draw_flg, game.efe_draw_time, game.efe_draw_st_time, game.efe_draw_spd, game.efe_draw_next_bg});
    if (game.efe_fade_draw_flg & wipe_ended) game.efe_fade_draw_flg = wipe_none;
    // Drawn after the first wipe, and so over it. This second slot has no speed of its own and
    // shares efe_draw_spd.
    draw_wipe(game, {game.efe_fade_draw_flg, game.efe_fade_draw_time, game.efe_fade_draw_st_time, game.efe_draw_spd,
                     game.efe_fade_draw_next_bg});
}
