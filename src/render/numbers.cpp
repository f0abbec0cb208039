#include "core/table.h"
#include "render/digits.h"
#include "render/render.h"

#include <algorithm>

Digits::Digits(long value, int at_least)
{
    unsigned long rest = value < 0 ? 0ul - static_cast<unsigned long>(value) : static_cast<unsigned long>(value);
    const int wanted = std::clamp(at_least, 1, static_cast<int>(digit.size()));
    do {
        digit[count++] = static_cast<sbyte>(rest % 10);
        rest /= 10;
    } while (rest || count < wanted);
}

namespace {

constexpr std::u16string_view half_width = u"0123456789", full_width = u"０１２３４５６７８９";
constexpr std::array<std::u16string_view, 2> minus_str = {u"-", u"－"}, plus_str = {u"+", u"＋"};

struct DigitLook {
    int colour, scale_x, scale_y, alpha;
};

void draw_digit(gameSystem& game, int ptn, float x, float y, const DigitLook& look)
{
    if (look.colour == plain_digits || look.colour == dimmed_digits)
        draw_ptn_sub2F(game, ptn, x, y, look.scale_x, look.scale_y, 0, look.alpha,
                       look.colour == dimmed_digits ? 50 : 100);
    else
        draw_ptn_sub_rgbF(game, ptn, x, y, look.scale_x, look.scale_y, 0,
                          has_own_colour(ptn) ? 0xFFFFFF : row_or(digit_tints, look.colour, 0xFFFFFF), look.alpha);
}

// Styles 1 to 3 have sets of their own for some colours.
int first_digit(int style, int colour)
{
    const bool coloured = style >= 1 && style <= 3 && (colour == 3 || colour == 4);
    return coloured ? coloured_digits[colour - 1].first : row_or(digit_styles, style, digit_styles[0]).first;
}

int sign_pattern(int style, int colour, bool negative)
{
    if (colour >= 1 && colour <= 4) {
        const DigitSet& set = coloured_digits[colour - 1];
        return negative ? set.minus : set.plus;
    }
    const DigitStyle look = row_or(digit_styles, style, digit_styles[0]);
    return negative ? look.minus : look.plus;
}

int digit_advance(gameSystem& game, int digit, int mode, int ofs)
{
    if (ofs >= 0) return ofs;
    return mode ? str_getWidth(game, full_width.substr(digit, 1)) : game.kazuSmallSize;
}

// Calls `write(text, x)` for each digit from the last to the first, then for the sign; answers the leftmost x.
template <class Number, class Write>
Number write_number(gameSystem& game, long data, const Digits& digits, Number x, int mode, int ofs, bool plus,
                    Write write)
{
    Number leftmost = x;
    for (int i = 0; i < digits.count; ++i) {
        const int digit = digits.digit[i];
        leftmost = x;
        write((mode ? full_width : half_width).substr(digit, 1), x);
        x -= digit_advance(game, digit, mode, ofs);
    }
    if (data >= 0 && !plus) return leftmost;
    leftmost = data < 0 ? x : x - 1;
    write(data < 0 ? minus_str[mode != 0] : plus_str[mode != 0], leftmost);
    return leftmost;
}

constexpr int centred = 1, outlined = 4, outline_alone = 16;

template <class Number> Number centred_start(gameSystem& game, long data, int zketa, Number x, int mode, int ofs)
{
    return x + kazu_str_width_get(game, data, zketa, mode, ofs) / 2 - digit_advance(game, 0, mode, ofs);
}

struct Dash {
    int pattern;
    int brightness = 100;
};

Dash dash_of(int mode, int colour)
{
    constexpr std::array<std::array<int, 2>, 3> dashes = {{{515, 581}, {544, 594}, {532, 606}}};
    if (colour == dimmed_digits) return {dashes[0][mode != 0], 50};
    return {row_or(dashes, colour, dashes[0])[mode != 0]};
}

}

void draw_kazu_img_sub(gameSystem& game, long data, int zketa, int psX, int psY, int scalex, int scaley, int col,
                       int img_no, int w_size, int fugou_draw, int cen_flg, int alpha)
{
    draw_kazu_img_subF(game, data, zketa, scalex, scaley, col, img_no, psX, psY, w_size, fugou_draw, cen_flg, alpha);
}

void draw_kazu_img_subF(gameSystem& game, long data, int zketa, int scalex, int scaley, int col, int img_no, float psX,
                        float psY, int w_size, int fugou_draw, int cen_flg, int alpha)
{
    const int advance = w_size ? w_size : row_or(digit_styles, img_no, digit_styles[0]).advance;
    const DigitLook natural{col, 100, 100, alpha};
    const DigitLook look = w_size ? DigitLook{col, scalex, scaley, alpha} : natural;
    if (cen_flg) psX += advance / 2 * (Digits(data, 1).count - 2);

    const Digits digits(data, zketa);
    for (int i = 0; i < digits.count; ++i) {
        const bool narrow_four = img_no == 1 && digits.digit[i] == 4;
        draw_digit(game, first_digit(img_no, col) + digits.digit[i], psX - narrow_four, psY, look);
        psX -= advance;
    }
    if (fugou_draw) draw_digit(game, sign_pattern(img_no, col, data < 0), psX, psY, natural);
}

int draw_kazu_str_sub(gameSystem& game, long data, int zketa, int psX, int psY, int mode, int type, int ofs,
                      int plus_flg)
{
    if (type & centred) psX = centred_start(game, data, zketa, psX, mode, ofs);
    type &= ~centred;
    const Digits digits(data, zketa);
    const int style = type & outlined ? outline_alone : type;
    const int leftmost =
        write_number(game, data, digits, psX, mode, ofs, plus_flg,
                     [&](std::u16string_view text, int x) { drawString_sub(game, text, x, psY, style); });
    // All outlines lie below all digits.
    if (type & outlined)
        write_number(game, data, digits, psX, mode, ofs, plus_flg,
                     [&](std::u16string_view text, int x) { _drawStringWidth(game, text, x, psY + game.fonty); });
    return leftmost;
}

float draw_kazu_str_subF(gameSystem& game, long data, int zketa, float psX, float psY, int mode, int type, int ofs,
                         int plus_flg)
{
    if (type & centred) psX = centred_start(game, data, zketa, psX, mode, ofs);
    return write_number(
        game, data, Digits(data, zketa), psX, mode, ofs, plus_flg,
        [&](std::u16string_view text, float x) { drawString_subF(game, text, x, psY, type & ~centred); });
}

int kazu_str_width_get(gameSystem& game, long data, int zketa, int mode, int ofs)
{
    const Digits digits(data, zketa);
    int width = 0;
    for (int i = 0; i < digits.count; ++i) width += digit_advance(game, digits.digit[i], mode, ofs);
    return width;
}

void draw_kazu_str_slash(gameSystem& game, int data, int data2, int posX, int posY, int mode, int type, int ofs,
                         int max_keta)
{
    if (type == centred) {
        const int side = ofs / 2 + ofs * max_keta / 2;
        draw_kazu_str_sub(game, data, 1, posX - side, posY, mode, type, ofs, 0);
        drawString_sub(game, u"/", posX, posY, type);
        draw_kazu_str_sub(game, data2, 1, posX + side, posY, mode, type, ofs, 0);
        return;
    }
    const int places = Digits(data2, 1).count;
    draw_kazu_str_sub(game, data2, 1, posX, posY, mode, type, ofs, 0);
    drawString_sub(game, u"/", posX + 2 - ofs * places, posY - 1, type);
    draw_kazu_str_sub(game, data, 1, posX - ofs * (places + 1), posY, mode, type, ofs, 0);
}

std::u16string get_str_large_num(gameSystem&, int data, int zketa)
{
    const Digits digits(data, zketa);
    std::u16string text(data < 0 ? minus_str[1] : u"");
    for (int i = digits.count; i-- > 0;) text += full_width[digits.digit[i]];
    return text;
}

void minus_draw_img(gameSystem& game, int x, int y, int num, int mode, int ofs, int col)
{
    minus_draw_imgF(game, x, y, num, mode, ofs, col);
}

void minus_draw_imgF(gameSystem& game, float x, float y, int num, int mode, int ofs, int col)
{
    const Dash dash = dash_of(mode, col);
    for (int i = 0; i < num; ++i) {
        if (dash.brightness == 100)
            draw_ptn_subF(game, dash.pattern, x - i * ofs, y, 100, 100, 0);
        else
            draw_ptn_sub2F(game, dash.pattern, x - i * ofs, y, 100, 100, 0, 100, dash.brightness);
    }
}

void minus_draw_str(gameSystem& game, int x, int y, int num, int mode, int type, int ofs)
{
    for (int i = 0; i < num; ++i) drawString_sub(game, minus_str[mode != 0], x - i * ofs, y, type);
}
