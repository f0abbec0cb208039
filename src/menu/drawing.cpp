// Cells, gauges and small windows that many menus share.
#include "core/text.h"
#include "data/buttons.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "render/render.h"

#include <algorithm>

namespace {

// Draws shared menu parts straight from the values passed in, with some positions taken from the
// layout data. The button methods ask `draw_win_cur_area` for the cell and shift their text by the
// offset it returns. Gauges turn a value into a scale in percent for pictures of a known width,
// with a minimum so that a small value stays visible. Many of these methods leave the font size at
// 19, so a caller with another size has to set it again.
constexpr int no_gauge = 4;

// How much of a gauge is filled: whoever lives shows at least a little.
int filled_percent(long value, long most, int least)
{
    // Also keeps a maximum of 0 out of the division. Below, 1 of 500 would round to 0 and is
    // raised to `least`, while a value above the maximum stops at 100.
    if (most < 1) return 0;
    return value >= 1 ? static_cast<int>(std::clamp<long>(value * 100 / most, least, 100)) : 0;
}

}

int button_draw(gameSystem& game, int w, int h, const ButtonData& data, int color)
{
    const int style = data.active ? window_lit_cell : window_cell;
    // A darkened cell stays grey even when it is active.
    __setColor(game, data.rgb == 50 ? dark_grey : data.active ? yellow : color);
    // The caller needs the returned offset to shift what it draws inside the cell.
    return draw_win_cur_area(game, data.win_x, data.win_y, w, h, style, 1, data.rgb, 100, data.keyID);
}

void text_button_draw(gameSystem& game, std::u16string_view text, RectInt box, int style, bool active, int key,
                      int size)
{
    const int sunk =
        draw_win_cur_area(game, box.x, box.y, box.width, box.height, style | (active ? window_selected : 0), key);
    __setColor(game, active ? yellow : white);
    // Both sizes are changed and neither is put back.
    game.font_size = game.old_font_size = size;
    // Half the box less half the letters, and one pixel up: height 40 with size 18 puts the text
    // 10 below the top.
    drawString_sub(game, text, box.x + box.width / 2 + sunk, box.y + box.height / 2 - size / 2 - 1 + sunk,
                   text_centred | text_outlined);
}

void text_button_draw(gameSystem& game, std::u16string_view text, int x, int y, int w, bool active, int key, int rgb)
{
    const int sunk = draw_win_cur_area(game, x, y, w, 36, active ? window_lit_button : window_button, 1, rgb, 100, key);
    __setColor(game, rgb != 100 ? grey : active ? yellow : white); // the darkened button hides darker ones
    game.font_size = 19;
    drawString_sub(game, text, x + w / 2 + sunk, y + 8 + sunk, text_centred | text_outlined);
}

void description_draw(gameSystem& game, std::span<const std::u16string_view> lines, int x, int y, int w)
{
    game.huti_col = 0;
    game.huti_alpha = 255;
    __setColor(game, white);
    game.font_size = 17;
    // A single line starts lower so that it sits near the middle of the space for two, which begin
    // at 14 and 36.
    y += lines.size() > 1 ? 14 : 24;
    for (const std::u16string_view line : lines) {
        drawString_sub(game, line, x + w / 2, y, text_centred | text_outlined);
        y += 22;
    }
    game.font_size = 19;
}

void description_draw(gameSystem& game, std::span<const std::u16string_view> lines)
{
    const RectInt main = layout_rect(game, "main"), win = layout_rect(game, "description_win");
    window_draw(game, {main.x + win.x, main.y + win.y, win.width, win.height}, window_band);
    description_draw(game, lines, main.x + win.x, 11, win.width);
}

void empty_cell_draw(gameSystem& game, int x, int y, int w, int h)
{
    constexpr int covers = 40;
    window_draw(game, x, y, w, h, window_cell, 1, 100, covers);
}

void item_icon_draw(gameSystem& game, int icon, int x, int y, int rgb, int amount)
{
    const RectInt win = layout_rect(game, "m_itemButton.icon_win");
    // `scale` is in percent, so dividing by 200 below gives half the scaled size: 40 wide at 80
    // percent moves the picture 16 left of the centre.
    const int scale = layout_number(game, "m_itemButton.m_icon_scale"), colour = rgb == 100 ? 0 : 5;
    window_draw(game, x, y, win.width, win.height, window_inset, 1, rgb, 100);
    draw_ptn_sub2(game, icon, x + win.width / 2 - scale * get_ptn_width(game, icon) / 200,
                  y + win.height / 2 - scale * get_ptn_height(game, icon) / 200, scale, scale, 0, 100, rgb);
    // -1 means no number; 0 is still drawn.
    if (amount == -1) return;
    const Pos2Int number = layout_point(game, "m_itemButton.have_num");
    // The layout point is measured from the lower right corner.
    const int right = x + win.width - number.x - 2, top = y + win.height - number.y - 2;
    const int digits = static_cast<int>(number_text(amount).size());
    draw_kazu_img_sub(game, amount, 0, right, top, 100, 100, colour, 0, 10, 0, 0, 255);
    // Each digit takes 10 pixels, so this picture stands 20 left of `right` for an amount of 12.
    draw_ptn_sub_rgb(game, 582, right - 10 * digits, top, 100, 100, 0, ptn_col_tbl[colour], 100);
}

void item_name_draw(gameSystem& game, std::u16string_view name, int x, int y, int w, int rgb)
{
    const int height = layout_rect(game, "m_itemButton.name_win").height;
    window_draw(game, x, y, w, height, window_inset, 1, rgb, 100);
    game.font_size = 19;
    drawString_sub(game, name, x + layout_point(game, "m_itemButton.name_pos").x, y + height / 2 - 9, text_outlined);
}

void stat_gauge_draw_sub(gameSystem& game, long value, long most, int x, int y, int style, int natural, int width,
                         int alpha, int rgb, int height)
{
    // Has to come before the table lookup, since this style stands for no pictures.
    if (style == no_gauge) return;
    const GaugePictures& pictures = gage_ptn[style];
    // `natural` is the width the scale is reckoned from: 56 of 62 gives 90 percent, and the added
    // 1 makes up for rounding down.
    draw_ptn_sub2(game, pictures.frame, x, y, width * 100 / natural + 1, height, 0, alpha, 0);
    const int percent = filled_percent(value, most, width > 200 ? 2 : 4); // the least that is seen
    if (percent == 0) return;
    // The fill lies one pixel inside the frame on both sides. At 50 percent, width 56 and natural
    // 62, it is 27 pixels long, a scale of 45.
    draw_ptn_sub2(game, pictures.fill, x + 1, y + 1, percent * (width - 2) / 100 * 100 / (natural - 2),
                  height - (100 - height) / 5, 0, alpha, rgb);
}

void DivineGaugeDraw(gameSystem& game, int x, int y, int valueX, int valueY, int width)
{
    // The pictures differ during a battle and at its end.
    const DivineGaugePictures& p = divineGaugePtnTbl[game.battle_flg || game.battle_end_flg];
    const int gauge = game.scr_hensu[word.divine_gauge], inner = width - 173;
    draw_ptn_sub(game, p.left, x, y, 100, 100, 0);
    draw_ptn_sub(game, p.right, x + width - 63, y, 100, 100, 0);
    // The middle stretches between the fixed ends; a scale of `inner * 10` gives `inner` pixels
    // for a picture 10 wide.
    draw_ptn_sub(game, p.middle, x + 111, y, inner * 10, 100, 0);
    // At least 2 percent shows once the gauge is above 0. With `inner` 100 and a gauge of 50, the
    // length is 50 and the scale 83.
    if (gauge >= 1) draw_ptn_sub(game, p.fill, x + 111, y + 5, std::max(gauge, 2) * inner / 100 * 100 / 60, 100, 0);
    game.font_size = 14;
    __setColor(game, brown);
    drawString_sub(game, number_text(gauge) + u"%", valueX, valueY, text_centred);
    game.font_size = 19;
}

void vol_gage_draw(gameSystem& game, int value, int most, int x, int y, int width)
{
    enum Piece { cap = 679, fill = 680, end = 681, knob = 822 };
    constexpr int gold = 0xB07A22, night = 0x2C2646;
    const int at = most > 0 ? x + value * width / most : x;
    fillRect_halfRGB(game, x + 3, y + 3, width, 16, 0, 128, 0);
    // The same knob 3 pixels right and down at half strength serves as its shadow, so it has to go
    // under the track.
    draw_ptn_sub2(game, knob, at - 31, y - 23, 100, 100, 0, 50, 0);
    __setColor(game, gold);
    _fillRect(game, x, y, width, 16);
    __setColor(game, night);
    _fillRect(game, x + 2, y + 2, width - 4, 12);
    draw_ptn_sub(game, cap, x, y, 100, 100, 0);
    // A value of at least 1 fills 2 pixels or more; a maximum of 0 fills none.
    if (const int filled = most < 1 ? 0 : value >= 1 ? std::max(value * width / most, 2) : 0; filled > 0) {
        // The two end pieces take 10 pixels each: 100 filled leaves 80 for the middle, a scale of
        // 800. Below 20 the middle vanishes instead of turning negative.
        draw_ptn_sub(game, fill, x + 10, y, std::max((filled - 20) * 10, 0), 100, 0);
        draw_ptn_sub(game, end, x + filled - 10, y, 100, 100, 0);
    }
    draw_ptn_sub(game, knob, at - 34, y - 26, 100, 100, 0);
}

void simple_status_base_draw(gameSystem& game, int x, int y, int character)
{
    constexpr int first_face = 1511;
    draw_raised_window(game, {x, y, 200, 93}, window_box);
    draw_ptn_sub(game, first_face + character, x + 5, y + 4, 100, 100, 0);
    // The shade goes over the face but under the two pictures that follow, which keep their
    // brightness.
    if (game.scr_hensu[word.shop_open_mode] != 0) fillRect_halfRGB(game, x + 3, y + 3, 194, 87, 0, 128, 0);
    draw_ptn_sub(game, 969, x - 1, y, 100, 100, 0);
    draw_ptn_sub(game, 970, x - 1, y + 73, 100, 100, 0);
}

void simple_status_bar_draw(gameSystem& game, int x, int y, int hp, int max_hp)
{
    // The bar is 56 pixels long on a picture scale based on 62; 30 of 120 fills 13 pixels.
    stat_gauge_draw_sub(game, hp, max_hp, x + 135, y + 45, 0, 62, 56, 255, 100, 100);
    __setColor(game, brown);
    game.font_size = 18;
    _drawStringRight(game, number_text(hp), x + 186, y + 22);
    game.font_size = 19;
}
