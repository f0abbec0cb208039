// Cuts of textures.
#include "core/table.h"
#include "render/clipping.h"
#include "render/colours.h"
#include "render/requests.h"

#include <algorithm>
#include <cmath>

namespace {

// Which corner of the cut (clockwise from its top left) each corner of the quad shows, by flip mode. From `turned` on
// the cut lies on its side: as wide as the quad is high.
struct Flip {
    std::array<int, 4> corner;
    bool turned = false;
};
// Also what texture_corners falls back on for a flip mode outside the table.
constexpr Flip mirrored{{1, 0, 3, 2}};
// Mode 5 reads {3, 0, 1, 2}: the quad's top left shows the cut's bottom left and its top right the
// cut's top left, a quarter turn clockwise.
constexpr std::array<Flip, 10> flips = {{{{0, 1, 2, 3}},
                                         mirrored,
                                         {{3, 2, 1, 0}},
                                         {{2, 3, 0, 1}},
                                         {{2, 1, 0, 3}, true},
                                         {{3, 0, 1, 2}, true},
                                         {{0, 1, 2, 3}},
                                         mirrored,
                                         {{0, 3, 2, 1}, true},
                                         {{1, 2, 3, 0}, true}}};

// A scaled cut would mix its outermost pixels with its neighbours on the sheet: stay in the middle of them. At whole
// scales the first pixel of the screen does not lie on the very edge, and less is enough.
float inset(float scale)
{
    const bool whole = scale > 0.99f && std::abs(scale - std::round(scale)) < 0.01f;
    // In pixels of the sheet: 0 at scale 1, 0.25 at scale 2, and the full 0.5 at 1.5 or at any
    // scale below 0.99.
    return whole ? 0.5f - 0.5f / std::max(scale, 1.0f) : 0.5f;
}

std::array<engine::Vec2, 4> texture_corners(engine::Vec2 size, const PlacedCut& cut, int flip_mode, float layer_scale)
{
    const Flip flip = row_or(flips, flip_mode, mirrored);
    engine::Vec2 extent(cut.w, cut.h);
    // Scales are taken without their sign, since the inset depends on size alone, and include the
    // layer's own scale because that is what the window finally shows.
    engine::Vec2 edge(inset(std::abs(cut.scale_x) * layer_scale), inset(std::abs(cut.scale_y) * layer_scale));
    // cut.w is measured along the quad. For a cut on its side that is the sheet's height, so
    // extent and inset change places together.
    if (flip.turned) std::swap(extent.x, extent.y), std::swap(edge.x, edge.y);
    const engine::Vec2 from = engine::Vec2(cut.u, cut.v) + edge, to = engine::Vec2(cut.u, cut.v) + extent - edge;
    const std::array<engine::Vec2, 4> cut_corners = {{from, {to.x, from.y}, to, {from.x, to.y}}};
    std::array<engine::Vec2, 4> result;
    // Division by the texture's size turns pixels into fractions: at scale 1, a cut from 32 to 96
    // on a texture 256 wide runs from 0.125 to 0.375.
    for (int i = 0; i < 4; ++i) result[i] = cut_corners[flip.corner[i]] / size;
    return result;
}

struct Cut {
    int x, y, w, h;
};

// What every sprite call does once its own arguments are sorted out.
void draw_sprite(gameSystem& game, int texture, float x, float y, Cut cut, float zoom_x, float zoom_y, int turn,
                 int flag, Colour colour)
{
    // A negative number stands for no texture and draws nothing.
    if (texture < 0) return;
    // An x of -1 asks for the whole texture, whatever the other three values say.
    if (cut.x == -1) cut = {0, 0, tex_getWidth(game, texture), tex_getHeight(game, texture)};
    // Cuts and positions are doubled by separate flags. The shared offset is added afterwards and
    // stays undoubled.
    if (game.draw_cut_bai_flg) cut = {cut.x * 2, cut.y * 2, cut.w * 2, cut.h * 2};
    if (game.draw_pos_bai_flg) x *= 2, y *= 2;
    // The turning point is the middle of the cut, in unscaled pixels; drawImage applies the zoom
    // to it.
    drawImage(game, texture, x + game.shared_data.sys_2d_ofs_x, y + game.shared_data.sys_2d_ofs_y, cut.x, cut.y, cut.w,
              cut.h, zoom_x, zoom_y, turn, cut.w / 2, cut.h / 2, colour, colour, colour, colour, flag,
              game.shared_data.sprite_hanten_flg);
}

constexpr int ask_light = 4096, ask_dark = 8192;

Colour grey(int flg, int alpha, int brightness)
{
    // ask_dark sets the brightness to 0.3 and ignores the one handed in.
    const float part = flg == ask_dark ? 0.3f : brightness / 100.0f;
    return {part, part, part, alpha / 100.0f};
}

int light_of(int flg) { return flg == ask_light ? light_flag : 0; }

// Light through a tint shows only on pictures that are fully opaque.
int tinted_light_of(int flg, int alpha) { return alpha == 100 ? light_of(flg) : 0; }

}

// A texture that is not loaded measures 0, which makes drawImage leave it out.
int tex_getWidth(const gameSystem& game, int no) { return row_or(game.isTexLoadSuccess, no) ? game.tex_width[no] : 0; }
int tex_getHeight(const gameSystem& game, int no)
{
    return row_or(game.isTexLoadSuccess, no) ? game.tex_height[no] : 0;
}

void drawImage(gameSystem& game, int tno, float x, float y, float u, float v, float w, float h, float sx, float sy,
               float roll, int rcx, int rcy, Colour col0, Colour col1, Colour col2, Colour col3, int flg, int hanten)
{
    const engine::Vec2 size(tex_getWidth(game, tno), tex_getHeight(game, tno));
    if (size.x <= 0 || size.y <= 0) return;
    // The turning point grows with the zoom: a cut 64 wide with rcx 32 at zoom 2 turns about x +
    // 64, the middle of its 128.
    const engine::Vec2 centre(x + rcx * sx, y + rcy * sy);
    PlacedCut cut{x, y, u, v, w, h, sx, sy};
    // Turned pictures are not cut by the clip rectangle. For upright ones this must come before
    // the quad is built, as it changes both the place and the part of the sheet shown. The flip
    // mode goes along because a mirrored picture loses the opposite side of its cut.
    if (roll == 0 && game.clip_enable_flg &&
        !clip_picture(cut, {game.clip_x, game.clip_y, game.clip_w, game.clip_h}, hanten))
        return;

    const float right = cut.x + cut.w * sx, bottom = cut.y + cut.h * sy;
    Quad quad{.corner = {{{cut.x, cut.y}, {right, cut.y}, {right, bottom}, {cut.x, bottom}}},
              .uv = texture_corners(size, cut, hanten, drawing(game).layer_scale),
              .colour = {packed(col0), packed(col1), packed(col2), packed(col3)},
              .texture = static_cast<short>(tno),
              .light = adds_light(flg)};
    // Just the corners turn; the texture places stay tied to them, so the picture turns along.
    if (roll != 0) turn_corners(quad.corner, roll, centre);
    add_quad(game, quad);
}

void SprReq(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, int zoomx, int zoomy)
{
    draw_sprite(game, no, x, y, {cutx, cuty, sizex, sizey}, zoomx / 100.0f, zoomy / 100.0f, 0, 0, {1, 1, 1, 1});
}

void SprReqSub(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, int zoomx, int zoomy,
               int turn, int flg, int alpha, int rgb_alpha)
{
    // Same work with the position moved behind the cut, as SprReqSubF expects.
    SprReqSubF(game, no, cutx, cuty, sizex, sizey, x, y, zoomx, zoomy, turn, flg, alpha, rgb_alpha);
}

void SprReqSubF(gameSystem& game, int no, int cutx, int cuty, int sizex, int sizey, float x, float y, int zoomx,
                int zoomy, int turn, int flg, int alpha, int rgb_alpha)
{
    // Zooms arrive in percent here and in SprReq, but as plain factors in SprReqSubRGBF and
    // SprReqSubZoomF.
    draw_sprite(game, no, x, y, {cutx, cuty, sizex, sizey}, zoomx / 100.0f, zoomy / 100.0f, turn, light_of(flg),
                grey(flg, alpha, rgb_alpha));
}

void SprReqSubRGBF(gameSystem& game, int no, int cutx, int cuty, int sizex, int sizey, float x, float y, float zoomx,
                   float zoomy, int turn, int flg, int alpha, int rgb)
{
    // The tint takes the place of the grey, so ask_dark has no effect here.
    draw_sprite(game, no, x, y, {cutx, cuty, sizex, sizey}, zoomx, zoomy, turn, tinted_light_of(flg, alpha),
                colour_of(rgb, alpha / 100.0f));
}

void SprReqSubZoomF(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, float zoomx,
                    float zoomy, int turn, int flg, int alpha, int rgb_alpha)
{
    // Below full alpha the flag is dropped for the brightness too: ask_dark then gives way to
    // rgb_alpha.
    draw_sprite(game, no, x, y, {cutx, cuty, sizex, sizey}, zoomx, zoomy, turn, tinted_light_of(flg, alpha),
                grey(alpha == 100 ? flg : 0, alpha, rgb_alpha));
}
