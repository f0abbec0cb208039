// Rectangles, gradients, lines, and the clip rectangle.
#include "core/fixed_math.h"
#include "render/clipping.h"
#include "render/colours.h"
#include "render/requests.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

RectInt clip_of(const gameSystem& game) { return {game.clip_x, game.clip_y, game.clip_w, game.clip_h}; }

// Corners and colours share one order, clockwise from the top left: c0 is the top left, c1 the top
// right, c2 the bottom right and c3 the bottom left.
Quad flat_quad(const Box& box, int flg, Colour c0, Colour c1, Colour c2, Colour c3)
{
    return {
        .corner = {{{box.x, box.y}, {box.x + box.w, box.y}, {box.x + box.w, box.y + box.h}, {box.x, box.y + box.h}}},
        .colour = {packed(c0), packed(c1), packed(c2), packed(c3)},
        .texture = no_texture,
        .light = adds_light(flg)};
}

// Positions of the callers that know about the shared offset.
struct Place {
    int x, y, w, h;
};

Place shared_place(const gameSystem& game, Place at)
{
    const int doubled = game.draw_pos_bai_flg ? 1 : 0;
    // The offset is added after doubling and is not doubled itself: x = 100 with an offset of 8
    // becomes 208.
    return {(at.x << doubled) + game.shared_data.sys_2d_ofs_x, (at.y << doubled) + game.shared_data.sys_2d_ofs_y,
            at.w << doubled, at.h << doubled};
}

Place over_whole_screen(const gameSystem& game, Place at)
{
    // Just a rectangle that covers the design area exactly is widened. On a screen 1138 wide with
    // offset 89, it becomes x = -89 and w = 1138, so that no strips stay bare at the sides.
    if (at.x != 0 || at.y != 0 || at.w != 960 || at.h != 640) return at;
    if (game.screen_ofx) at.x = -game.screen_ofx, at.w = game.screen_width;
    return at;
}

}

void setColor(gameSystem& game, int rgb) { drawing(game).colour = colour_of(rgb); }
void setColor(gameSystem& game, int rgb, int a) { drawing(game).colour = colour_of(rgb, a / 255.0f); }

void __setColor(gameSystem& game, int col) { __setColor(game, col, 255); }

void __setColor(gameSystem& game, int col, int a)
{
    setColor(game, col, a);
    // Remembered so that back_to_text_colour can return to it after an outline or shadow has
    // borrowed the drawing colour through setColor, which leaves these two alone.
    game.shared_data.now_col = col;
    game.shared_data.now_alpha = a;
}

void fillRect(gameSystem& game, float x, float y, float w, float h, int flg, Colour col0, Colour col1, Colour col2,
              Colour col3)
{
    Box box{x, y, w, h};
    // clip_box shrinks the box and answers false when nothing is left. The corner colours are then
    // put on the shrunken box.
    if (game.clip_enable_flg && !clip_box(box, clip_of(game))) return;
    add_quad(game, flat_quad(box, flg, col0, col1, col2, col3));
}

void fillRect(gameSystem& game, int x, int y, int w, int h, int flg)
{
    const Colour c = drawing(game).colour;
    fillRect(game, x, y, w, h, flg, c, c, c, c);
}

void _fillRect(gameSystem& game, int x, int y, int sx, int sy)
{
    // Widening goes first: it compares with the plain 960 by 640, which doubling or the shared
    // offset would change.
    const Place at = shared_place(game, over_whole_screen(game, {x, y, sx, sy}));
    fillRect(game, at.x, at.y, at.w, at.h, 0);
}

void fillRectRGB(gameSystem& game, int sx, int sy, int szx, int szy, int col)
{
    const Place at = shared_place(game, over_whole_screen(game, {sx, sy, szx, szy}));
    // The top byte of col is the alpha: 0x80FF0000 is red at 128. The mask with 255 removes the
    // sign bits that the shift drags in when that byte is 128 or more.
    fillRect_halfRGB(game, at.x, at.y, at.w, at.h, col & 0xFFFFFF, (col >> 24) & 255,
                     game.shared_data.alpha_mode == 1 ? 2 : 0);
}

void fillRect_halfRGB(gameSystem& game, int x, int y, int w, int h, int rgb, int alpha, int blend)
{
    const Colour c = colour_of(rgb, alpha / 255.0f);
    fillRect(game, x, y, w, h, blend == 2 ? light_flag : 0, c, c, c, c);
}

void fill_gradation(gameSystem& game, int x, int y, int w, int h, int rgb0, int rgb1, int alpha0, int alpha1, int blend,
                    int vec)
{
    // Alphas are out of 100 here, while fillRect_halfRGB takes them out of 255.
    const Colour first = colour_of(rgb0, alpha0 / 100.0f), second = colour_of(rgb1, alpha1 / 100.0f);
    const bool to_the_right = blend == 4 || vec != 0;
    // Downwards the corners get first, first, second, second; to the right they get first, second,
    // second, first.
    fillRect(game, x, y, w, h, blend == 2 ? light_flag : 0, first, to_the_right ? second : first, second,
             to_the_right ? first : second);
}

void fillRectGradationRGB(gameSystem& game, int sx, int sy, int szx, int szy, int rgb0, int rgb1, int alpha0,
                          int alpha1, int vec)
{
    const Place at = shared_place(game, {sx, sy, szx, szy});
    const int mode = game.shared_data.alpha_mode;
    // alpha_mode 3 becomes blend 4, which runs to the right whatever vec says; alpha_mode 1
    // becomes blend 2, which adds light.
    fill_gradation(game, at.x, at.y, at.w, at.h, rgb0, rgb1, alpha0, alpha1, mode == 3 ? 4 : mode == 1 ? 2 : 0, vec);
}

void turn_corners(std::array<engine::Vec2, 4>& corners, float degrees, engine::Vec2 centre)
{
    const float r = degrees * std::numbers::pi_v<float> / 180, c = std::cos(r), s = std::sin(r);
    for (engine::Vec2& corner : corners) {
        const engine::Vec2 d = corner - centre;
        // As y grows downwards, positive degrees turn clockwise: at 90, a corner at (1, 0) from
        // the centre goes to (0, 1), below it.
        corner = centre + engine::Vec2(c * d.x - s * d.y, s * d.x + c * d.y);
    }
}

void drawLine(gameSystem& game, float x0, float y0, float x1, float y1, Colour col, float h, int flg)
{
    // Half a pixel up and left of the stated points, so that a line one pixel wide covers whole pixels.
    const float dx = x1 - x0, dy = y1 - y0;
    Box box{x0 - 0.5f, y0 - h / 2, std::hypot(dx, dy) + 1.4f, h};
    if (game.clip_enable_flg && !clip_box(box, clip_of(game))) return;
    Quad line = flat_quad(box, flg, col, col, col, col);
    // The box is built level, running right from the start. Lines in other directions are turned
    // about the start point: half a pixel inside the box's left edge and halfway down it, which is
    // (x0, y0) when the box is uncut.
    if (dy != 0 || dx < 0)
        turn_corners(line.corner, std::atan2(dy, dx) * 180 / std::numbers::pi_v<float>,
                     {box.x + 0.5f, box.y + box.h / 2});
    add_quad(game, line);
}

void drawLine(gameSystem& game, int x0, int y0, int x1, int y1)
{
    drawLine(game, x0, y0, x1, y1, drawing(game).colour, 1, 0);
}

void setClip(gameSystem& game, int x, int y, int sx, int sy)
{
    // The stored clip is cut to the visible screen, whose left edge lies at -screen_ofx in these
    // coordinates.
    const RectInt clip = clip_on_screen({x, y, sx, sy}, {-game.screen_ofx, 0, game.screen_width, game.screen_height});
    game.clip_x = clip.x, game.clip_y = clip.y, game.clip_w = clip.width, game.clip_h = clip.height;
}

void setClipPush(gameSystem& game)
{
    // Saves the clip without changing it; at most ten are held, and further ones are not saved.
    if (drawing(game).clips.size() < 10) drawing(game).clips.push_back(clip_of(game));
}

void setClipPop(gameSystem& game)
{
    auto& clips = drawing(game).clips;
    // With nothing saved, the current clip stays.
    if (clips.empty()) return;
    const RectInt clip = clips.back();
    clips.pop_back();
    // Goes through setClip, so a saved clip is cut to the present screen once more.
    setClip(game, clip.x, clip.y, clip.width, clip.height);
}

// Paints a fan of light round the middle. reach holds how far it gets in directions spread evenly
// over a full turn, and neighbouring rays are joined by quads. Since the brightness falls with the
// square of what is left, one straight blend from middle to rim would miss the curve, so the fan
// is split at the heart.
void draw_light(gameSystem& game, float x, float y, float radius, std::span<const float> reach, Colour colour)
{
    constexpr float heart = 0.35f; // within it the light hardly fades
    const engine::Vec2 middle(x, y);
    const auto brightness = [&](float distance) { // flames are yellow at heart and red at the rim
        // Held at 0 beyond the radius, so a longer reach gets darkness there and not a rising
        // square. At half the radius, left is 0.5 and the alpha a quarter.
        const float left = 1 - std::min(distance / radius, 1.0f);
        return packed({colour.r, colour.g + 0.6f * left * (colour.r - colour.g),
                       colour.b + 0.2f * left * (colour.r - colour.b), colour.a * left * left});
    };
    const auto direction = [&](std::size_t ray) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(ray) / static_cast<float>(reach.size());
        // Ray 0 points right and later ones go clockwise: four rays point right, down, left and
        // up.
        return engine::Vec2(std::cos(turn), std::sin(turn));
    };
    for (std::size_t ray = 0; ray < reach.size(); ++ray) {
        // The last ray is joined to the first, which closes the circle.
        const std::size_t next = (ray + 1) % reach.size();
        const float near_a = std::min(reach[ray], heart * radius), near_b = std::min(reach[next], heart * radius);
        const engine::Vec2 a = direction(ray), b = direction(next);
        const std::uint32_t at_middle = brightness(0), at_a = brightness(near_a), at_b = brightness(near_b);
        // Two corners share the middle, so this quad is really a triangle.
        add_quad(game, {.corner = {middle, middle, middle + near_b * b, middle + near_a * a},
                        .uv = {},
                        .colour = {at_middle, at_middle, at_b, at_a},
                        .texture = no_texture,
                        .light = true});
        // Nothing lies beyond the heart between these rays. If just one goes further, the outer
        // quad narrows to a triangle: with radius 100 and reaches 80 and 20, it runs from 35 to 80
        // on one side and stays at 20 on the other.
        if (reach[ray] <= near_a && reach[next] <= near_b) continue;
        add_quad(game, {.corner = {middle + near_a * a, middle + near_b * b, middle + reach[next] * b,
                                   middle + reach[ray] * a},
                        .uv = {},
                        .colour = {at_a, at_b, brightness(reach[next]), brightness(reach[ray])},
                        .texture = no_texture,
                        .light = true});
    }
}
