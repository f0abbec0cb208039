// Numbered cuts of the loaded picture sets.
#include "core/table.h"
#include "render/render.h"

namespace {

struct Pattern {
    int texture = -1, x = 0, y = 0, w = 0, h = 0;
    bool asked_for = false; // a set was requested for its slot
};

Pattern pattern(const gameSystem& game, int ptn)
{
    if (ptn < 0 || ptn >= static_cast<int>(game.all_idx.size())) return {};
    const int slot = game.all_idx[ptn];
    const short* cut = &game.all_ptn[ptn * 4];
    return {row_or(game.shared_data.all_img, slot, -1), cut[0], cut[1], cut[2], cut[3],
            row_or(game.img_type_tbl, slot) == 1};
}

constexpr int ask_light = 4096;

struct Look {
    int alpha, flag;
};

Look look_of(const gameSystem& game, int alpha_flg, int alpha)
{
    if (alpha_flg == 1) return {50, 0};
    if (alpha_flg == 2) return {alpha, ask_light};
    if (alpha_flg == 5) return {game.draw_req_alpha, 0};
    return {alpha, 0};
}

// Turns by `trans_mode` and leaves the next picture unmirrored.
template <class Draw> void draw_transformed(gameSystem& game, int ptn, Draw draw)
{
    const Pattern p = pattern(game, ptn);
    if (!p.asked_for) return;
    const int mode = game.trans_mode;
    const bool turns = mode >= 1 && mode <= 7;
    if (turns && mode >= 4) game.shared_data.sprite_hanten_flg = 1;
    draw(p, turns ? mode % 4 * 90 : 0);
    game.shared_data.sprite_hanten_flg = 0;
}

}

void draw_ptn_sub(gameSystem& game, int ptn, int x, int y, int scalex, int scaley, int alpha_flg)
{
    draw_ptn_subF(game, ptn, x, y, scalex, scaley, alpha_flg);
}

void draw_ptn_subF(gameSystem& game, int ptn, float x, float y, int scalex, int scaley, int alpha_flg)
{
    draw_transformed(game, ptn, [&](const Pattern& p, int turn) {
        const Look look = look_of(game, alpha_flg, 100);
        SprReqSubF(game, p.texture, p.x, p.y, p.w, p.h, x, y, scalex, scaley, turn, look.flag, look.alpha, 100);
    });
}

void draw_ptn_sub_rgb(gameSystem& game, int ptn, int x, int y, int scalex, int scaley, int alpha_flg, int rgb,
                      int alpha)
{
    draw_ptn_sub_rgbF(game, ptn, x, y, scalex, scaley, alpha_flg, rgb, alpha);
}

void draw_ptn_sub_rgbF(gameSystem& game, int ptn, float x, float y, int scalex, int scaley, int alpha_flg, int rgb,
                       int alpha)
{
    draw_transformed(game, ptn, [&](const Pattern& p, int turn) {
        const Look look = look_of(game, alpha_flg, alpha);
        SprReqSubRGBF(game, p.texture, p.x, p.y, p.w, p.h, x, y, scalex / 100.0f, scaley / 100.0f, turn, look.flag,
                      look.alpha, rgb);
    });
}

void draw_ptn_sub2(gameSystem& game, int ptn, int x, int y, int zoomx, int zoomy, int flg, int alpha, int rgb_alpha)
{
    draw_ptn_sub2F(game, ptn, x, y, zoomx, zoomy, flg, alpha, rgb_alpha);
}

void draw_ptn_sub2(gameSystem& game, int ptn, int x, int y, int zoomx, int zoomy, int flg, int alpha, int rgb_alpha,
                   int ofx, int ofy, int ofw, int ofh, int deg)
{
    const Pattern p = pattern(game, ptn);
    SprReqSub(game, p.texture, x, y, p.x + ofx, p.y + ofy, p.w + ofw, p.h + ofh, zoomx, zoomy, deg, flg, alpha,
              rgb_alpha);
}

void draw_ptn_sub2F(gameSystem& game, int ptn, float x, float y, int zoomx, int zoomy, int flg, int alpha,
                    int rgb_alpha)
{
    const Pattern p = pattern(game, ptn);
    SprReqSubF(game, p.texture, p.x, p.y, p.w, p.h, x, y, zoomx, zoomy, 0, flg, alpha, rgb_alpha);
}

int get_ptn_width(const gameSystem& game, int ptn)
{
    const Pattern p = pattern(game, ptn);
    return p.texture < 0 ? 0 : p.w;
}

int get_ptn_height(const gameSystem& game, int ptn)
{
    const Pattern p = pattern(game, ptn);
    return p.texture < 0 ? 0 : p.h;
}

void set_ptn_zoom_ofs(gameSystem& game, int ptn, int def_scale, int after_scale)
{
    const auto shift = [=](int size) { return (def_scale * size / 100 - after_scale * size / 100) / 2; };
    game.zoom_ofs = {shift(get_ptn_width(game, ptn)), shift(get_ptn_height(game, ptn))};
}

int get_sys_image_size(int idx) { return idx < 2 ? 128 : 256; }

void drawAtPointMapBuff_Write(gameSystem& game, int tex_idx, int x, int y, int wx, int wy, int szx, int szy, int mode)
{
    if (tex_idx < 0) return;
    const SHARED_DATA& shared = game.shared_data;
    if (mode == 1) x += shared.sys_2d_ofs_x + shared.offwidth, y += shared.sys_2d_ofs_y + shared.offheight;
    constexpr Colour white{1, 1, 1, 1};
    drawImage(game, tex_idx, x, y, wx, wy, szx, szy, 1, 1, 0, 0, 0, white, white, white, white, 0, 0);
}

void _drawImageNum(gameSystem& game, int idx, int x, int y, int color)
{
    SprReqSub(game, row_or(game.shared_data.all_img, idx, -1), x, y, -1, 0, 0, 0, 100, 100, 0, 0, 100, color);
}
