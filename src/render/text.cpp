/*
 * Writes text letter by letter as quads that start on whole pixels of the window. The drawing
 * calls work out a starting place, some pass through draw_styled for outlines and shadows, and
 * they end in write_letters, which queues its quads through add_quad. Widths are measured at
 * metric_size and kept in the work area, while the letters are requested at the size the window
 * shows. Until text_font_reload has loaded a font, nothing is written and widths are 0. The pixel
 * grid relies on the rectangle stored by fit_screen.
 */
#include "core/fixed_math.h"
#include "input/input.h"
#include "render/clipping.h"
#include "render/colours.h"
#include "render/requests.h"

#include <array>
#include <cmath>

namespace {

constexpr char16_t wide_space = u'\u3000';

// The nearest whole pixel of the window, as a place on the logical screen. Layers show the logical screen's middle in
// the middle of the window's picture.
struct PixelGrid {
    engine::Vec2 logical_middle, pixel_middle, offset;
    float scale;

    explicit PixelGrid(gameSystem& game)
        : logical_middle(game.disp_width / 2, game.disp_height / 2), offset(game.draw_ofx, game.draw_ofy)
    {
        const ScreenPixels& at = drawing(game).pixels;
        pixel_middle = {at.width / 2.0f, at.height / 2.0f};
        scale = at.scale;
    }
    engine::Vec2 pixel(engine::Vec2 at) const
    {
        // With 960 by 640 shown at scale 1.5 and no offset, x = 100.5 lies at pixel 150.75 and is
        // rounded to 151.
        return glm::round((at + offset - logical_middle) * scale + pixel_middle);
    }
    // The way back: pixel 151 becomes 100.667. The offset is taken off because add_quad adds it
    // again.
    engine::Vec2 logical(engine::Vec2 pixel) const { return (pixel - pixel_middle) / scale + logical_middle - offset; }
};

void add_letter(gameSystem& game, Box box, char16_t letter, int seen_at, std::uint32_t colour)
{
    // clip_box shrinks box, so the uncut one is kept to tell which share of the letter is left: 10
    // wide at x = 95 with the clip ending at 100 gives u from 0 to 0.5.
    const Box whole = box;
    if (!clip_box(box, {game.clip_x, game.clip_y, game.clip_w, game.clip_h})) return;
    const float u0 = (box.x - whole.x) / whole.w, u1 = (box.x + box.w - whole.x) / whole.w;
    const float v0 = (box.y - whole.y) / whole.h, v1 = (box.y + box.h - whole.y) / whole.h;
    add_quad(
        game,
        {.corner = {{{box.x, box.y}, {box.x + box.w, box.y}, {box.x + box.w, box.y + box.h}, {box.x, box.y + box.h}}},
         .uv = {{{u0, v0}, {u1, v0}, {u1, v1}, {u0, v1}}},
         .colour = {colour, colour, colour, colour},
         .texture = letter_texture,
         .light = false,
         .letter = letter,
         .letter_size = static_cast<short>(seen_at)});
}

float advance_of(RenderWork& work, char16_t letter)
{
    // The table has an entry for each char16_t value, so the index fits once a font is loaded.
    // Callers check work.letters first, as an unmeasured letter is looked up there.
    float& known = work.advances[letter];
    if (std::isnan(known)) {
        const engine::Glyph glyph = work.letters->glyph(letter);
        known = glyph.exists ? glyph.advance : -1;
    }
    return known;
}

void write_letters(gameSystem& game, std::u16string_view text, float x, float y)
{
    RenderWork& work = drawing(game);
    if (!work.letters || game.font_size <= 0) return;
    const PixelGrid grid(game);
    // The size in real pixels: 20 at scale 1.6875 is 33.75, so the letter is requested at 34.
    const int seen_at = std::max(1, static_cast<int>(std::lround(game.font_size * grid.scale)));
    // Steps between letters follow the logical size and not the rounded pixel size, so the length
    // of a line does not depend on the window. An advance of 15 at size 20 moves x by 10.
    const float size = static_cast<float>(game.font_size) / metric_size;
    const float to_pixels = static_cast<float>(seen_at) / metric_size;
    const std::uint32_t colour = packed(work.colour);

    for (const char16_t letter : text) {
        const float advance = advance_of(work, letter);
        if (advance >= 0) {
            const engine::Rect place = work.letters->glyph(letter, seen_at).place;
            // The pen stands 0.9 of the font size below y, 18 at size 20. Pen and letter offset
            // are rounded separately, so their sum is a whole pixel too.
            const engine::Vec2 pen = grid.pixel({x, y + game.font_size * 0.9f});
            const engine::Vec2 from = grid.logical(pen + glm::round(engine::Vec2(place.x, place.y) * to_pixels));
            const engine::Vec2 extent = engine::Vec2(place.width, place.height) * to_pixels / grid.scale;
            // Blank letters have no width and just move x on; add_letter would divide by that
            // width.
            if (place.width > 0) add_letter(game, {from.x, from.y, extent.x, extent.y}, letter, seen_at, colour);
        }
        // A missing letter leaves a gap as wide as the font size, and the wide space takes the
        // same.
        x += size * (advance < 0 || letter == wide_space ? metric_size : advance);
    }
}

engine::Vec2 shared_place(const gameSystem& game, float x, float y)
{
    const float bigger = game.draw_pos_bai_flg ? 2 : 1;
    return {x * bigger + game.shared_data.sys_2d_ofs_x, y * bigger + game.shared_data.sys_2d_ofs_y};
}

// Shifts of the eight copies that form an outline, in logical pixels. drawString_sub uses the wide
// one, drawString_subF the thin one.
constexpr std::array<std::array<int, 2>, 8> wide_outline = {
    {{-2, 0}, {0, -2}, {2, 0}, {0, 2}, {-1, -1}, {1, -1}, {1, 1}, {-1, 1}}};
constexpr std::array<std::array<int, 2>, 8> thin_outline = {
    {{-1, 0}, {0, -1}, {1, 0}, {0, 1}, {-1, -1}, {1, -1}, {1, 1}, {-1, 1}}};

void back_to_text_colour(gameSystem& game) { __setColor(game, game.shared_data.now_col, game.shared_data.now_alpha); }

void draw_styled(gameSystem& game, std::u16string_view text, engine::Vec2 at, int type,
                 const std::array<std::array<int, 2>, 8>& outline)
{
    // One style wins, in this order: bold, outlined, shadowed. Bold is the text written twice, one
    // pixel apart.
    if (type & text_bold) {
        write_letters(game, text, at.x, at.y);
        at.x += 1;
    } else if (type & (text_outlined | text_outline_alone)) {
        // An outline less than fully opaque is left out altogether. When it is drawn, it takes the
        // text's own alpha, whereas a shadow is drawn at 255.
        if (game.huti_alpha == 255) {
            setColor(game, game.huti_col, game.shared_data.now_alpha);
            for (const auto& [dx, dy] : outline) write_letters(game, text, at.x + dx, at.y + dy);
        }
        // Needed before the text itself and also before the early return, so that later calls do
        // not inherit the outline's colour.
        back_to_text_colour(game);
        if (type & text_outline_alone) return;
    } else if (type & text_shadowed) {
        if (game.shadow_alpha == 255) {
            setColor(game, game.shadow_col, 255);
            write_letters(game, text, at.x + 1, at.y + 1);
        }
        back_to_text_colour(game);
    }
    write_letters(game, text, at.x, at.y);
}

}

void set_black_outlines(gameSystem& game)
{
    game.huti_col = game.shadow_col = 0;
    // 255 is the value at which draw_styled paints them.
    game.huti_alpha = game.shadow_alpha = 255;
}

void text_font_release(gameSystem& game) { drawing(game).letters.reset(); }

void text_font_reload(gameSystem& game)
{
    RenderWork& work = drawing(game);
    // A loaded font is kept, so loading it anew takes text_font_release first.
    if (work.letters || !game.engine) return;
    const auto ttf = game.engine->assets.file("font/PixelMplusRegular_0", engine::AssetKind::font);
    work.letters.emplace(*game.engine->renderer, ttf, metric_size);
    if (!work.letters->valid()) {
        // An unusable font is removed again, so that the other functions need to test just whether
        // letters holds one.
        work.letters.reset();
        engine::log_once("no font: texts stay empty");
    }
    // Not a number marks a letter as not yet measured; refilling drops what an earlier font left.
    work.advances.assign(0x10000, NAN);
}

void set_font_type(gameSystem& game, int type)
{
    // Type 0 is size 20 and type 1 is 14; other types leave the size as it was.
    if (type == 0 || type == 1) game.font_size = game.old_font_size = type == 0 ? 20 : 14;
}

int str_getWidth(gameSystem& game, std::u16string_view str)
{
    RenderWork& work = drawing(game);
    if (!work.letters) return 0;
    float sum = 0;
    for (const char16_t letter : str) sum += std::max(advance_of(work, letter), 0.0f);
    // Adding 0.5 rounds to the nearest: a sum of 31 at size 20 is 20.67 and answers 21.
    return static_cast<int>(sum * game.font_size / metric_size + 0.5f);
}

bool can_write(gameSystem& game, char16_t letter)
{
    RenderWork& work = drawing(game);
    // Without a font nothing can be ruled out, so the answer is yes.
    return !work.letters || advance_of(work, letter) >= 0;
}

int drawString_sub(gameSystem& game, std::u16string_view str, int x, int y, bool write_flg, int moji_max)
{
    return static_cast<int>(drawString_subF(game, str, x, y, write_flg, moji_max));
}

float drawString_subF(gameSystem& game, std::u16string_view str, float x, float y, bool write_flg, int)
{
    // A view without data answers 0 and not x.
    if (!str.data()) return 0;
    if (write_flg) write_letters(game, str, x, y);
    // Answers where the text ends, so with write_flg off the call just measures.
    return x + str_getWidth(game, str);
}

void _drawStringWidthF(gameSystem& game, std::u16string_view str, float x, float y)
{
    const engine::Vec2 at = shared_place(game, x, y);
    write_letters(game, str, at.x, at.y);
}

void _drawStringWidth(gameSystem& game, std::u16string_view str, int x, int y) { _drawStringWidthF(game, str, x, y); }
void _drawStringRight(gameSystem& game, std::u16string_view str, int x, int y)
{
    const engine::Vec2 at = shared_place(game, x, y);
    // x is the right edge, so the text's width is taken off after doubling and offset.
    write_letters(game, str, at.x - str_getWidth(game, str), at.y);
}

int _drawStringWidthCenter(gameSystem& game, std::u16string_view str, int x, int y)
{
    const engine::Vec2 at = shared_place(game, x, y);
    write_letters(game, str, at.x - str_getWidth(game, str) / 2, at.y);
    return 0;
}

void drawString_sub(gameSystem& game, std::u16string_view str, int x, int y, int type)
{
    // fonty is added before shared_place and is therefore doubled along with y.
    const engine::Vec2 at = shared_place(game, x, y + game.fonty);
    draw_styled(game, str, {at.x - (type & text_centred ? str_getWidth(game, str) / 2 : 0), at.y}, type, wide_outline);
}

void drawString_subF(gameSystem& game, std::u16string_view str, float x, float y, int type)
{
    const engine::Vec2 at = shared_place(game, x, y + game.fonty);
    // text_outline_alone is removed, so the text itself is written here too. Half the width keeps
    // its fraction, unlike in drawString_sub.
    draw_styled(game, str, {at.x - (type & text_centred ? str_getWidth(game, str) * 0.5f : 0), at.y},
                type & ~text_outline_alone, thin_outline);
}

void drawString_sub_key(gameSystem& game, std::u16string_view str, int x, int y, int type, int key_req)
{
    // While the key is held down, the text sinks three pixels right and down.
    const int sunk = IsKeyOshikomi(game, key_req) ? 3 : 0;
    drawString_sub(game, str, x + sunk, y + sunk, type);
}

void drawString_sub_font(gameSystem& game, std::u16string_view str, int x, int y, int type, int f_size)
{
    const int size = game.font_size, remembered = game.old_font_size;
    // f_size is a percentage of the current size: 80 at size 20 gives 16. A negative result is
    // taken off the remembered size: -10 gives -2, and with 20 remembered the text is written at
    // 18.
    int wanted = f_size * size / 100;
    if (wanted == 999) wanted = remembered;
    if (wanted < 0) wanted += remembered;
    game.font_size = game.old_font_size = wanted;
    drawString_sub(game, str, x, y, type);
    // Both sizes were replaced for this one text and must be put back for the next.
    game.font_size = size;
    game.old_font_size = remembered;
}
