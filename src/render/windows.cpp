// Framed boxes, put together from patterns: corners at their own size, edges and fills stretched.
#include "core/table.h"
#include "data/portraits.h"
#include "input/input.h"
#include "render/colours.h"
#include "render/requests.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Percent, rounded up.
int stretch_zoom(int span, int source) { return (span * 65535 / source * 100 + 58982) / 65535; }

// One window's rectangle, with the brightness and alpha its pieces share, so that drawing routines
// choose only pattern, place and zoom.
struct Painter {
    gameSystem& game;
    float x, y, w, h;
    int brightness, alpha;

    float right() const { return x + w; }
    float bottom() const { return y + h; }
    // Zooms are percent. The call takes alpha before brightness, the reverse of the fields' order.
    void piece(int ptn, float at_x, float at_y, int zoom_x = 100, int zoom_y = 100) const
    {
        draw_ptn_sub2F(game, ptn, at_x, at_y, zoom_x, zoom_y, 0, alpha, brightness);
    }
};

// The pattern is source pixels wide and high: with fill<947, 4, 20> a width of 200 leaves 192
// pixels, a zoom of 960 percent.
template <int ptn, int inset, int source> void fill(const Painter& p, unsigned)
{
    p.piece(ptn, p.x + inset, p.y + inset, stretch_zoom(p.w - 2 * inset, source),
            stretch_zoom(p.h - 2 * inset, source));
}

// Nine patterns from b on, row by row, with corners of k pixels.
template <int b, int k> void nine_pieces(const Painter& p, unsigned mode)
{
    // With k = 20 and a width of 200, 160 pixels lie between the corners, so across is 800
    // percent; a window must be at least 2 * k wide and high. Pattern b + 4, the centre, is left
    // to the fills: 902 for the frame from 898.
    const int across = stretch_zoom(p.w - 2 * k, k), down = stretch_zoom(p.h - 2 * k, k);
    p.piece(b + 1, p.x + k, p.y, across);
    p.piece(b + 7, p.x + k, p.bottom() - k, across);
    // The left edge is left out only if window_panel_open is set without window_panel.
    if (!(mode & window_panel_open) || mode & window_panel) p.piece(b + 3, p.x, p.y + k, 100, down);
    p.piece(b + 5, p.right() - k, p.y + k, 100, down);
    // Corners come after the edges to cover what rounding up adds: 100 pixels from a pattern of 30
    // take 334 percent, which is 100.2 pixels.
    p.piece(b, p.x, p.y);
    p.piece(b + 2, p.right() - k, p.y);
    p.piece(b + 8, p.right() - k, p.bottom() - k);
    p.piece(b + 6, p.x, p.bottom() - k);
}

// Its right pieces are 60 wide, the lower corner 90.
void wide_30_frame(const Painter& p, unsigned)
{
    // The corners take 90 pixels of the top but 120 of the bottom, so each edge has its own zoom:
    // a width of 390 gives 1000 percent above, 900 below.
    const int across = stretch_zoom(p.w - 90, 30), down = stretch_zoom(p.h - 60, 30);
    p.piece(890, p.x + 30, p.y, across);
    p.piece(896, p.x + 30, p.bottom() - 30, stretch_zoom(p.w - 120, 30));
    p.piece(892, p.x, p.y + 30, 100, down);
    p.piece(894, p.right() - 60, p.y + 30, 100, down);
    p.piece(889, p.x, p.y);
    p.piece(891, p.right() - 60, p.y);
    p.piece(897, p.right() - 90, p.bottom() - 30);
    p.piece(895, p.x, p.bottom() - 30);
}

// Laid out by what its patterns measure.
void measured_frame(const Painter& p, unsigned)
{
    const auto w = [&](int ptn) { return get_ptn_width(p.game, ptn); };
    const auto h = [&](int ptn) { return get_ptn_height(p.game, ptn); };
    // A pattern that measures 0 gets zoom 0 instead of a division by zero. Rounds down, unlike
    // stretch_zoom.
    const auto zoom = [](float span, int size) { return size ? static_cast<int>(span) * 100 / size : 0; };
    // Measured on the top row and the left column but used for all four edges, so the bottom row
    // and the right column need the same sizes for edges and corners to meet.
    const int across = zoom(p.w - w(958) - w(960), w(959)), down = zoom(p.h - h(958) - h(963), h(961));
    p.piece(959, p.x + w(958), p.y, across);
    p.piece(964, p.x + w(963), p.bottom() - h(964), across);
    p.piece(961, p.x, p.y + h(958), 100, down);
    p.piece(962, p.right() - w(962), p.y + h(960), 100, down);
    p.piece(958, p.x, p.y);
    p.piece(960, p.right() - w(960), p.y);
    p.piece(965, p.right() - w(965), p.bottom() - h(965));
    p.piece(963, p.x, p.bottom() - h(963));
}

void plate(const Painter& p, unsigned)
{
    p.piece(908, p.x + 40, p.y, stretch_zoom(p.w - 80, 20));
    p.piece(907, p.x, p.y);
    p.piece(909, p.right() - 40, p.y);
}

void header_bar(const Painter& p, unsigned)
{
    const int across = stretch_zoom(p.w - 100, 50);
    p.piece(944, p.x, p.y);
    p.piece(946, p.right() - 50, p.y);
    p.piece(945, p.x + 50, p.y, across);
    p.piece(682, p.x + 50, p.bottom() - 6, across);
}

// The left end of the title bar; its middle and its right end follow it.
int title_bar_pattern(const gameSystem& game, unsigned mode)
{
    // sysTim 0 to 7 shows the selected look, 8 to 15 the plain one, because bit 1 of sysTim / 4
    // changes every 8 ticks.
    const bool blinked_off = mode & window_blinks && game.sysTim / 4 & 2;
    if (mode & window_open) return 727;
    return mode & window_selected && !blinked_off ? 724 : 721;
}

void natural_fill(const Painter& p, unsigned) { p.piece(949, p.x, p.y); }

// At least 100 percent, so a bar lower than 36 pixels is not squashed but reaches below its
// rectangle; 72 pixels give 200.
int title_bar_zoom(const Painter& p) { return std::max(stretch_zoom(static_cast<int>(p.h), 36), 100); }

void title_bar_fill(const Painter& p, unsigned mode)
{
    p.piece(title_bar_pattern(p.game, mode) + 1, p.x + 30, p.y, stretch_zoom(p.w - 60, 18), title_bar_zoom(p));
}

void title_bar_ends(const Painter& p, unsigned mode)
{
    const int left = title_bar_pattern(p.game, mode);
    p.piece(left, p.x, p.y, 100, title_bar_zoom(p));
    p.piece(left + 2, p.right() - 30, p.y, 100, title_bar_zoom(p));
}

// A window takes the first row of each list that its mode names.
struct Style {
    unsigned modes;
    void (*draw)(const Painter&, unsigned mode);
};
// The first match wins, and frames has another order: window_wide with window_cell takes fill 893
// but the frame from 860. Plate, line and measured windows have no row here, hence no fill.
constexpr Style fills[] = {{window_panel | window_panel_open, fill<902, 40, 40>},
                           {window_inset, fill<882, 10, 10>},
                           {window_band, fill<979, 10, 10>},
                           {window_box | window_dialog, fill<873, 20, 20>},
                           {window_natural, natural_fill},
                           {window_dark, fill<998, 20, 20>},
                           {window_wide, fill<893, 30, 30>},
                           {window_header, fill<947, 4, 20>},
                           {window_cell, fill<864, 25, 25>},
                           {window_button, title_bar_fill}};
constexpr Style frames[] = {{window_plate, plate},
                            {window_panel | window_panel_open, nine_pieces<898, 40>},
                            {window_inset, nine_pieces<878, 10>},
                            {window_band, nine_pieces<975, 10>},
                            {window_line, nine_pieces<984, 10>},
                            {window_measured, measured_frame},
                            {window_cell, nine_pieces<860, 25>},
                            {window_wide, wide_30_frame},
                            {window_header, header_bar},
                            {window_box | window_dialog, nine_pieces<869, 20>},
                            {window_dark, nine_pieces<994, 20>},
                            {window_button, title_bar_ends}};

void draw_first(std::span<const Style> styles, const Painter& p, unsigned mode)
{
    const auto style = std::find_if(styles.begin(), styles.end(), [=](const Style& s) { return s.modes & mode; });
    if (style != styles.end()) style->draw(p, mode);
}

void draw_highlight(const Painter& p, unsigned mode)
{
    // A title bar shows its selection by its patterns instead, so it leaves before the selection
    // bits count.
    if (mode & (window_natural | window_button | window_dialog)) return;
    if (!(mode & (window_selected | window_highlight_alone | window_highlight_second))) return;
    // Dark while sysTim / 4 is odd: ticks 4 to 7 of every 8.
    if (mode & window_blinks && p.game.sysTim / 4 & 1) return;
    const int s = mode & window_highlight_second ? 934 : 926;
    const int across = stretch_zoom(p.w - 36, 30), down = stretch_zoom(p.h - 36, 30);
    // Eight patterns in rows of three, two and three; there is no centre, so the right side is s +
    // 4.
    p.piece(s + 1, p.x + 18, p.y - 2, across);
    p.piece(s + 6, p.x + 18, p.bottom() - 18, across);
    p.piece(s + 3, p.x - 2, p.y + 18, 100, down);
    p.piece(s + 4, p.right() - 18, p.y + 18, 100, down);
    p.piece(s, p.x - 2, p.y - 2);
    p.piece(s + 2, p.right() - 18, p.y - 2);
    p.piece(s + 7, p.right() - 18, p.bottom() - 18);
    p.piece(s + 5, p.x - 2, p.bottom() - 18);
}

// Serves as shadow offset and as press distance, so a pressed button lands exactly on its shadow.
constexpr int sinks_by = 3;

// A button's own touch area, which is not widened however small it is.
void register_button(gameSystem& game, int key, int x, int y, int w, int h)
{
    if (key == 0) return;
    // Off for this one request, then set to 1 whatever it was before.
    game.sys_key_req_hosei_flg = 0;
    sys_key_req(game, key, x, y, w, h, 2);
    game.sys_key_req_hosei_flg = 1;
}

int press_offset(const gameSystem& game, int key) { return IsKeyOshikomi(game, key) ? sinks_by : 0; }

void draw_button_picture(gameSystem& game, int ptn, int x, int y, int scale, int alpha, int brightness, int sunk)
{
    const bool on_its_side = game.shared_data.sprite_hanten_flg == 4;
    // The flag of 4 is turned into a rotation by -90. It stays cleared afterwards, so it holds for
    // one picture.
    if (on_its_side) game.shared_data.sprite_hanten_flg = 0;
    const int turn = on_its_side ? -90 : 0;
    // The shadow has brightness 0 and half the alpha, and stays put while the picture moves by
    // sunk.
    draw_ptn_sub2(game, ptn, x + sinks_by, y + sinks_by, scale, scale, 0, alpha / 2, 0, 0, 0, 0, 0, turn);
    draw_ptn_sub2(game, ptn, x + sunk, y + sunk, scale, scale, 0, alpha, brightness, 0, 0, 0, 0, turn);
}

void draw_divider(gameSystem& game, int ptn, int x, int y, int width, int brightness)
{
    const int size = get_ptn_width(game, ptn);
    draw_ptn_sub2(game, ptn, x, y, size ? width * 100 / size : 0, 100, 0, 100, brightness);
}

}

void window_draw(gameSystem& game, int x, int y, int wh, int ht, int mode, int backDraw, int rgb_alpha, int alpha)
{
    Painter painter{game, x * 1.0f, y * 1.0f, wh * 1.0f, ht * 1.0f, rgb_alpha, alpha};
    if (!(mode & window_highlight_alone)) {
        if (backDraw) draw_first(fills, painter, mode);
        draw_first(frames, painter, mode);
    }
    // rgb_alpha dims fill and frame but not the highlight, which is drawn at 100.
    painter.brightness = 100;
    draw_highlight(painter, mode);
}

void window_draw(gameSystem& game, const RectInt& at, int mode)
{
    window_draw(game, at.x, at.y, at.width, at.height, mode, 1, 100, 100);
}

void draw_raised_window(gameSystem& game, const RectInt& at, int mode)
{
    // Key 0 registers no touch area, so this window has a shadow but cannot be pressed.
    draw_win_cur_area(game, at.x, at.y, at.width, at.height, mode, 0);
}

int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int key_req)
{
    return draw_win_cur_area(game, x, y, wh, ht, mode, 1, 100, 100, key_req, 0, 0, 0, 0);
}

int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int col, int rgb_alpha, int alpha,
                      int key_req)
{
    return draw_win_cur_area(game, x, y, wh, ht, mode, col, rgb_alpha, alpha, key_req, 0, 0, 0, 0);
}

int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int col, int rgb_alpha, int alpha,
                      int key_req, int key_ofsx, int key_ofsy, int key_ofsw, int key_ofsh)
{
    const int sunk = press_offset(game, key_req);
    // The shadow has a fill whatever col says, and half the alpha. window_selected is removed
    // because window_draw would light the highlight at 100 even with an rgb_alpha of 0.
    if (mode != window_natural)
        window_draw(game, x + sinks_by, y + sinks_by, wh, ht, mode & ~window_selected, 1, 0, alpha * 50 / 100);
    window_draw(game, x + sunk, y + sunk, wh, ht, mode, col, rgb_alpha, alpha);
    // Placed without sunk, so the touch area does not move while the button is down.
    register_button(game, key_req, x + key_ofsx, y + key_ofsy, wh + key_ofsw, ht + key_ofsh);
    return sunk;
}

int PushPtnDraw(gameSystem& game, int ptn, int x, int y, int key_req, int alpha)
{
    return PushPtnDrawScale(game, ptn, x, y, 100, key_req, alpha);
}

int PushPtnDrawScale(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha)
{
    const int sunk = press_offset(game, key_req);
    draw_button_picture(game, ptn, x, y, scale, alpha, 100, sunk);
    register_button(game, key_req, x, y, scale * get_ptn_width(game, ptn) / 100,
                    scale * get_ptn_height(game, ptn) / 100);
    return sunk;
}

int PushPtnDraw(gameSystem& game, int ptn, int x, int y, int kw, int kh, int alpha, int rgb, int key_req, int kOfsY)
{
    const int sunk = press_offset(game, key_req);
    draw_button_picture(game, ptn, x, y, 100, alpha, rgb, sunk);
    // kw, kh and kOfsY shape the touch area alone; the picture keeps its own size and place.
    register_button(game, key_req, x, y + kOfsY, kw, kh);
    return sunk;
}

void menu_bup_draw_sub(gameSystem& game, int x, int y, int chr, int mode, int gray_flg, int ofs_w, int key, int cen_flg,
                       int def_ptn, int alpha)
{
    // With def_ptn given, mode counts up from it; otherwise chr picks the row and mode has no
    // effect.
    const int ptn = def_ptn ? def_ptn + mode : row_or(menu_bup_start_tbl, chr, -1);
    const int w = get_ptn_width(game, ptn), h = get_ptn_height(game, ptn);
    // A pattern without width ends here, so its key is not registered either.
    if (w == 0) return;
    if (cen_flg == 1 || cen_flg == 2) x -= w / 2;
    // With cen_flg 2 the picture is centred on x and stands on y; with 1 it is centred and hangs
    // below y.
    if (cen_flg == 2) y -= h;
    const int brightness = gray_flg == 1 || gray_flg == 3 ? 50 : 100;
    draw_ptn_sub2(game, ptn, x, y, 100, 100, 0, alpha, brightness, -ofs_w / 2, 0, ofs_w, 0, 0);
    if (key) sys_key_req(game, key, x, y, w, h, 2);
}

void draw_win_line(gameSystem& game, int line_x, int line_y, int line_w, int rgb)
{
    draw_divider(game, 921, line_x, line_y, line_w, rgb);
}

void draw_win_line_green(gameSystem& game, int line_x, int line_y, int line_w, int rgb)
{
    draw_divider(game, 993, line_x, line_y, line_w, rgb);
}

int _code_drawString2(gameSystem& game, std::u16string_view base_str, int x, int y, int col_num, int cen_flg,
                      int bold_num)
{
    constexpr int icon_width = 30;
    const bool has_codes = base_str.find(u'%') != base_str.npos;
    // With codes, the width is measured on text.plain while text.drawn is what gets drawn. Without
    // a % the string is used as it is and this stays empty.
    const PlainText text = has_codes ? del_com_str(base_str) : PlainText{};
    const int width = str_getWidth(game, has_codes ? text.plain : base_str);
    const bool has_icon = base_str.find(u"C7") != base_str.npos;
    // cur_msg_len counts the icon's 30 pixels, the returned width does not.
    game.cur_msg_len = static_cast<short>(width + (has_icon ? icon_width : 0));

    // Kept so that colours changed while drawing do not carry over to the next text. huti_alpha is
    // not kept but set to 255.
    const Colour colour = drawing(game).colour;
    const int outline = game.huti_col;
    // Colour number from bit 8, centring in bit 0, bold from bit 12: colour 3, centred, bold 2 is
    // 0x2301. The cap at 9 keeps the colour below the bold bits.
    _code_drawString(game, has_codes ? text.drawn : base_str, 0, 0xFFFF, x, y,
                     std::min(col_num, 9) << 8 | (cen_flg & 1) | bold_num << 12);
    drawing(game).colour = colour;
    game.huti_col = outline;
    game.huti_alpha = 255;
    return width;
}
