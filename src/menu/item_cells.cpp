// Small cells on the buttons of item lists: the price of a thing, the strength of a piece.
#include "core/text.h"
#include "data/rings.h"
#include "data/text_colours.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "render/render.h"

namespace {

// Takes the right edge, so that numbers of different length line up. The text size must be set
// before, as the width is measured here.
void draw_right(gameSystem& game, int value, int right, int y)
{
    const std::u16string text = number_text(value);
    drawString_sub(game, text, right - str_getWidth(game, text), y, text_outlined);
}

}

void item_price_draw(gameSystem& game, int icon, int price, int x, int y, int rgb)
{
    // An rgb of 100 is full brightness; any other value picks the dimmed digits.
    constexpr int digit_width = 10, first_digit = 569, plain = 0, dimmed = 5;
    const RectInt win = layout_rect(game, "m_itemButton.price_win");
    const int scale = layout_number(game, "m_itemButton.price_icon_scale");
    window_draw(game, x, y, win.width, win.height, window_inset, 1, rgb, 100);
    draw_ptn_sub2(game, icon, x + layout_point(game, "m_itemButton.price_icon").x,
                  y + win.height / 2 - scale * get_ptn_height(game, icon) / 200, scale, scale, 0, 100, rgb);
    draw_kazu_img_sub(game, price, 0, x + layout_point(game, "m_itemButton.price_num").x - digit_width,
                      y + (win.height - get_ptn_height(game, first_digit)) / 2, 100, 100, rgb == 100 ? plain : dimmed,
                      0, digit_width, 0, 0, 255);
}

void item_atk_draw(gameSystem& game, int value, int more, int x, int y, int rgb, bool defence)
{
    const RectInt win = layout_rect(game, "m_itemButton.atk_win");
    window_draw(game, x, y, win.width, win.height, window_inset, 1, rgb, 100);
    // The size stays at 16 afterwards; whoever goes on drawing text sets it again, as draw_piece
    // does.
    game.font_size = 16;
    __setColor(game, rgb == 100 ? white : grey);
    const int top = y + win.height / 2 - 8;
    drawString_sub(game, defence ? u"DEF" : u"ATK", x + 9, top, text_outlined);
    draw_right(game, value, x + 63, top);
    // No plus sign for a piece without a gain.
    if (more <= 0) return;
    drawString_sub(game, u"+", x + 74, top, text_outlined);
    draw_right(game, more, x + 103, top);
}

void ring_rank_draw(gameSystem& game, int ring, int x, int y, int rgb)
{
    constexpr int reached = 674, to_come = 675, alone = 972, scale = 75;
    const RectInt win = layout_rect(game, "m_itemButton.ring_rank_win");
    const int first = x + layout_point(game, "m_itemButton.ring_rank_icon").x;
    const int apart = layout_number(game, "m_itemButton.ring_rank_margin_x");
    // One star for each grade that the ring can reach. Ranks count from 0, so with 3 grades and
    // rank 1 two stars are lit and one is still to come. A ring with a single grade gets a star of
    // its own kind.
    const int grades = GetRingRankMax(ring);
    window_draw(game, x, y, win.width, win.height, window_inset, 1, rgb, 100);
    for (int grade = 0; grade < grades; ++grade) {
        const int star = grades == 1 ? alone : grade <= GetRingRank(ring) ? reached : to_come;
        draw_ptn_sub2(game, star, first + apart * grade,
                      y + (win.height - get_ptn_height(game, star) * scale / 100) / 2, scale, scale, 0, 100, rgb);
    }
}
