#include "core/table.h"
#include "data/digits.h"
#include "data/text_colours.h"
#include "render/render.h"

#include <algorithm>

namespace {

// A number as its digits, the last one first.
struct Digits {
    std::array<sbyte, 64> digit;
    int count = 0;

    Digits(long value, int at_least)
    {
        unsigned long rest = value < 0 ? 0ul - static_cast<unsigned long>(value) : static_cast<unsigned long>(value);
        const int wanted = std::clamp(at_least, 1, static_cast<int>(digit.size()));
        do {
            digit[count++] = static_cast<sbyte>(rest % 10);
            rest /= 10;
        } while (rest || count < wanted);
    }
};

enum DigitColour { plain_digits = 0, dimmed_digits = 5 };

DigitFont font(int style) { return row_or(num_size_tbl, style, num_size_tbl[0]); }

struct DigitLook {
    int colour, scale_x, scale_y, alpha;
};

void draw_digit(gameSystem& game, int ptn, float x, float y, const DigitLook& look)
{
    constexpr int first_coloured = 521, last_coloured = 567;
    if (look.colour == plain_digits || look.colour == dimmed_digits)
        draw_ptn_sub2F(game, ptn, x, y, look.scale_x, look.scale_y, 0, look.alpha,
                       look.colour == dimmed_digits ? 50 : 100);
    else
        draw_ptn_sub_rgbF(game, ptn, x, y, look.scale_x, look.scale_y, 0,
                          ptn >= first_coloured && ptn <= last_coloured ? white
                                                                        : row_or(ptn_col_tbl, look.colour, white),
                          look.alpha);
}

// Styles 1 to 3 have sets of their own for some colours.
int first_digit(int style, int colour)
{
    const bool coloured = style >= 1 && style <= 3 && (colour == 3 || colour == 4);
    return coloured ? num_col_chg_tbl[colour - 1].first_digit : font(style).plain.first_digit;
}

int sign_pattern(int style, int colour, bool negative)
{
    const DigitSet set = row_or(num_col_chg_tbl, colour - 1, font(style).plain);
    return negative ? set.minus : set.plus;
}

int digit_advance(gameSystem& game, int digit, int mode, int ofs)
{
    if (ofs >= 0) return ofs;
    return mode ? str_getWidth(game, num_str[1].substr(digit, 1)) : game.kazuSmallSize;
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
        write(num_str[mode != 0].substr(digit, 1), x);
        x -= digit_advance(game, digit, mode, ofs);
    }
    if (data >= 0 && !plus) return leftmost;
    leftmost = data < 0 ? x : x - 1;
    write(data < 0 ? minus_str[mode != 0] : plus_str[mode != 0], leftmost);
    return leftmost;
}

template <class Number> Number centred_start(gameSystem& game, long data, int zketa, Number x, int mode, int ofs)
{
    return x + kazu_str_width_get(game, data, zketa, mode, ofs) / 2 - digit_advance(game, 0, mode, ofs);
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
    const int advance = w_size ? w_size : font(img_no).advance;
    const DigitLook natural{col, 100, 100, alpha};
    const DigitLook look = w_size ? DigitLook{col, scalex, scaley, alpha} : natural;
    if (cen_flg) psX += advance / 2 * (Digits(data, 1).count - 2);

    const Digits digits(data, zketa);
    for (int i = 0; i < digits.count; ++i) {
        const int moved = digits.digit[i] == 4 ? font(img_no).four_ofs : 0;
        draw_digit(game, first_digit(img_no, col) + digits.digit[i], psX + moved, psY, look);
        psX -= advance;
    }
    if (fugou_draw) draw_digit(game, sign_pattern(img_no, col, data < 0), psX, psY, natural);
}

int draw_kazu_str_sub(gameSystem& game, long data, int zketa, int psX, int psY, int mode, int type, int ofs,
                      int plus_flg)
{
    if (type & text_centred) psX = centred_start(game, data, zketa, psX, mode, ofs);
    type &= ~text_centred;
    const Digits digits(data, zketa);
    const int style = type & text_outlined ? text_outline_alone : type;
    const int leftmost =
        write_number(game, data, digits, psX, mode, ofs, plus_flg,
                     [&](std::u16string_view text, int x) { drawString_sub(game, text, x, psY, style); });
    // All outlines lie below all digits.
    if (type & text_outlined)
        write_number(game, data, digits, psX, mode, ofs, plus_flg,
                     [&](std::u16string_view text, int x) { _drawStringWidth(game, text, x, psY + game.fonty); });
    return leftmost;
}

int kazu_str_width_get(gameSystem& game, long data, int zketa, int mode, int ofs)
{
    const Digits digits(data, zketa);
    int width = 0;
    for (int i = 0; i < digits.count; ++i) width += digit_advance(game, digits.digit[i], mode, ofs);
    return width;
}

std::u16string get_str_large_num(int data, int zketa)
{
    const Digits digits(data, zketa);
    std::u16string text(data < 0 ? minus_str[1] : u"");
    for (int i = digits.count; i-- > 0;) text += num_str[1][digits.digit[i]];
    return text;
}
