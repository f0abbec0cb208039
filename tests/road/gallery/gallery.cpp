// Draws every kind of text, window, number, wipe and shape on a few pages and writes them as pictures:
//   gallery DATA_SET FOLDER [WIDTH HEIGHT]
#include "data/text_colours.h"
#include "engine/services.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"

#include <cstdio>
#include <cstdlib>

namespace {

// Fills the area of 960 by 640 and leaves its colour set, so what follows has to choose its own.
void cover(gameSystem& game, int colour)
{
    __setColor(game, colour);
    _fillRect(game, 0, 0, 960, 640);
}

// Leaves white as the current colour.
void caption(gameSystem& game, std::u16string_view text, int x, int y)
{
    __setColor(game, white);
    drawString_sub(game, text, x, y, 0);
}

void texts(gameSystem& game)
{
    cover(game, 0x2C4A6E);
    const std::u16string_view line = u"銀砂のロンド　しろがねの砂が歌う。Lv 24 ｶﾀｶﾅ！？";
    // Each line moves y by its own size and 10 more, so after the eight sizes y is 261, where the
    // rows of text types begin.
    int y = 20;
    for (const int size : {14, 16, 17, 19, 20, 21, 24, 30}) {
        game.font_size = size;
        __setColor(game, white);
        drawString_sub(game, line, 20, y, 0);
        y += size + 10;
    }
    game.font_size = 20;
    // The edge and shadow settings stay in the game after this page; later pages that depend on
    // them set them again.
    game.huti_col = 0x1B1032, game.huti_alpha = 255;
    game.shadow_col = 0, game.shadow_alpha = 255;
    // Odd types go to the right column in yellow, even ones to the left in white. Each type takes
    // its own row, so the columns are staggered.
    for (const int type : {0, 1, 2, 3, 4, 5, 8, 9, 0x10}) {
        __setColor(game, type & 1 ? 0xFFE08A : white);
        drawString_sub(game, u"縁どり影太字 123", type & 1 ? 480 : 20, y, type);
        y += 30;
    }
    window_draw(game, 560, 20, 380, 240, window_box, 1, 100, 100);
    __setColor(game, brown);
    for (int i = 0; i < 6; ++i) drawString_sub(game, u"古い鐘の音は、砂丘を越えて", 590, 46 + 32 * i, 0);
}

void windows(gameSystem& game)
{
    cover(game, 0x4F7A5B);
    // The captions are the modes in hexadecimal without a prefix, with combined flags added up: 20
    // with the selected flag 800000 reads 800020. A new entry needs its caption written by hand.
    const std::pair<int, std::u16string_view> modes[] = {
        {window_plate, u"1"},
        {window_panel, u"4"},
        {window_natural, u"8"},
        {window_header, u"10"},
        {window_box, u"20"},
        {window_button, u"40"},
        {window_dark, u"80"},
        {window_wide, u"100"},
        {window_cell, u"800"},
        {window_measured, u"1000"},
        {window_band, u"4000"},
        {window_line, u"8000"},
        {window_panel_open, u"20000"},
        {window_inset, u"100000"},
        {window_box | window_selected, u"800020"},
        {window_button | window_selected, u"800040"},
        {window_button | window_open, u"4000040"},
        {window_highlight_alone, u"1000000"},
        {window_box | window_highlight_second, u"40000020"},
        {window_dialog | window_selected, u"880000"},
    };
    int i = 0;
    for (const auto& [mode, name] : modes) {
        // Five to a row: entry 7 is in column 2 of row 1, at x = 396 and y = 190.
        const int x = 20 + i % 5 * 188, y = 40 + i / 5 * 150, message_height = 150;
        // Tests bits, so a button that is selected or open is still a low bar. The header below is
        // compared as a whole and would lose its height if combined with another flag.
        const bool bar = mode & (window_button | window_plate);
        const int high = bar ? 36 : mode == window_header ? message_height : 100;
        // The same window goes beneath the real one, moved by 3 pixels, as its shadow. The
        // selected flag is taken out so that only the upper window shows it.
        window_draw(game, x + 3, y + 3, 170, high, mode & ~window_selected, 1, 0, 50);
        window_draw(game, x, y, 170, high, mode, 1, 100, 100);
        caption(game, name, x, y - 24);
        ++i;
    }
}

void numbers(gameSystem& game)
{
    cover(game, 0x3A3650);
    for (int style = 0; style < 5; ++style)
        for (int colour = 0; colour < 6; ++colour) {
            // Styles 3 and 4 move 40 further down, which gives rows at 30, 90, 150, 250 and 310.
            const int y = 30 + 60 * style + (style > 2 ? 40 : 0);
            // Even colours show a long number, odd ones a negative number, so that each style is
            // seen with its sign too.
            draw_kazu_img_sub(game, colour % 2 ? -9048 : 1234567, 0, 130 + 150 * colour, y, 100, 100, colour, style, 0,
                              1, 0, 255);
        }
    draw_kazu_img_sub(game, 60425, 0, 480, 400, 100, 100, 0, 2, 0, 0, 1, 255);
    game.huti_alpha = 255, game.huti_col = 0x1B1032;
    __setColor(game, white);
    draw_kazu_str_sub(game, 12480, 0, 200, 470, 0, 4, -1, 0);
    draw_kazu_str_sub(game, -12480, 0, 400, 470, 1, 0, -1, 0);
    draw_kazu_str_sub(game, 777, 6, 600, 470, 0, 1, 12, 1);
    caption(game, get_str_large_num(-42, 3), 500, 520);
}

void shapes(gameSystem& game)
{
    fill_gradation(game, 0, 0, 960, 640, 0x27406B, 0xF2B880, 100, 100, 0, 0);
    // The cast is needed because this literal has its top bit set and is too large for an int.
    fillRectRGB(game, 20, 20, 200, 100, static_cast<int>(0x80FF4040));
    // Overlaps the rectangle before it from x = 120 and y = 60, so that the mixing of the two can
    // be seen.
    fillRect_halfRGB(game, 120, 60, 200, 100, 0x4040FF, 128, 2);
    // Both ends have the same white, so only the change from 0 to 100 is visible.
    fill_gradation(game, 360, 20, 200, 100, 0xFFFFFF, 0xFFFFFF, 0, 100, 0, 1);
    __setColor(game, white);
    // A fan from one point: the ends run from x = 680 to 900 and alternate between y = 20 and 180,
    // which gives slopes both upwards and downwards.
    for (int i = 0; i < 12; ++i) drawLine(game, 800, 100, 800 + (i - 6) * 20, 20 + i % 2 * 160);
    // The picture and the text both start at x = 40, left of the clip at 60, so a working clip
    // cuts into them. Without the pop everything after it would be cut as well.
    setClipPush(game);
    setClip(game, 60, 220, 100, 60);
    draw_ptn_sub2(game, 888, 40, 200, 100, 100, 0, 100, 100);
    caption(game, u"切り取られた文字の行", 40, 226);
    setClipPop(game);
    const int pictures[] = {676, 677, 678, 679, 688, 690, 692, 694};
    int x = 200;
    // One column for each picture, with a different way of drawing it in each row.
    for (const int ptn : pictures) {
        draw_ptn_sub(game, ptn, x, 220, 100, 100, 0);
        draw_ptn_sub2(game, ptn, x, 300, 100, 100, 0, 100, 50);
        draw_ptn_sub_rgb(game, ptn, x, 380, 100, 100, 0, 0xFF9090, 100);
        draw_ptn_sub(game, ptn, x, 460, 100, 100, 2);
        // x goes from 200 to 760 in steps of 80, so the eight pictures get the modes 2, 3, 4, 5,
        // 6, 7, 0 and 1, each once.
        game.trans_mode = x / 80 % 8;
        draw_ptn_sub(game, ptn, x, 540, 100, 100, 0);
        // The mode stays in the game until changed, so it is put back before the next picture.
        game.trans_mode = 0;
        x += 80;
    }
    draw_now_loading(game, 0, 100);
}

void question(gameSystem& game)
{
    cover(game, 0x6A8FB8);
    // Drawn before the mesh, to show how much of what lies below can still be seen.
    caption(game, u"下の絵", 40, 40);
    back_mesh_draw(game, 127);
    game.dialogAniTime = 5;
    const std::u16string_view lines[] = {u"この鐘を鳴らしますか？", u"砂嵐が起きるかもしれません。"};
    const std::u16string_view answers[] = {u"はい", u"いいえ"};
    sel_window_draw_sub(game, 5, 220, lines, answers, 2, 0, 14, 0, 1, 0, brown);
    // The second window has one line instead of two, and passes 1 where the first passes 0 after
    // the number of answers.
    sel_window_draw_sub(game, 0, 440, std::span(lines).first(1), answers, 2, 1, 14, 0, 1, 0, brown);
}

// A model between two layers of pictures, and what an image control shows while it glides.
void model(gameSystem& game)
{
    fill_gradation(game, 0, 0, 960, 640, 0x27406B, 0xF2B880, 100, 100, 0, 0);
    // The background must be flushed before the model is requested, and the model before the
    // window, or the layers would not keep this order.
    req_flush(game);
    g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, false);
    draw3d_camera(game, {0, 1, 5}, {0, 1, 0, 0}, 40);
    // If the model cannot be read the page is still made, with the pictures alone.
    if (fbx_data_read(game, 0, "chr/cha000")) g3d_req(game, game.cobj3d_tbl[0]);
    req_flush(game);
    g2d_req_init(game, 1);
    window_draw(game, 80, 470, 800, 110, window_box, 1, 100, 80);

    reqImgCtrl(game, u"mark", {100, 500}, {40, 40}, 20, 0xFF0000, 0);
    reqImgCtrl(game, u"mark", {820, 500}, {40, 40}, 100, 0x0000FF, 1);
    // The mark is drawn at steps 0, 6 and so on up to 54, which leaves ten marks along its way on
    // one picture.
    for (int step = 0; step < 60; ++step) {
        if (step % 6 == 0) drawFillRect(game, *getClassImgCtrl(game, u"mark"));
        execImgCtrl(game);
    }
    // Switched off because all pages share one game and the control would otherwise outlive this
    // one.
    offImgCtrl(game, u"mark");
}

// Buttons of an item list: things with their prices, and pieces with their strength.
void item_cells(gameSystem& game)
{
    cover(game, 0x2C4A6E);
    // The icon, name and price rectangles are used relative to the corner of the button, which is
    // why x and y are added to each.
    const RectInt button = layout_rect(game, "m_itemButton.win"), icon = layout_rect(game, "m_itemButton.icon_win"),
                  name = layout_rect(game, "m_itemButton.name_win"),
                  price = layout_rect(game, "m_itemButton.price_win");
    constexpr std::array<short, 5> fine_piece{123, 1, 50, 2, 60};
    // Clears the pieces first, so that the one added next is number 0, the number asked for by the
    // calls below.
    wep_work_init(game);
    add_have_wep_item(game, 80, 0, fine_piece);
    for (int i = 0; i < 4; ++i) {
        // Two columns and two rows: i = 3 lies at 480, 240. Button 1 has its third value set, and
        // button 2 is drawn at 50 instead of 100 to show it dimmed.
        const int x = 40 + i % 2 * 440, y = 120 + i / 2 * 120, rgb = i == 2 ? 50 : 100;
        button_draw(game, button.width, button.height, {x, y, i == 1, 0, rgb}, white);
        // Odd cells are pieces and pass -1 where things pass their count of 12.
        item_icon_draw(game, get_item_icon(i % 2 ? 80 : 3), x + icon.x, y + icon.y, rgb, i % 2 ? -1 : 12);
        item_name_draw(game, i % 2 ? GetWeaponName(game, 0) : u"ライフボトル", x + name.x, y + name.y, name.width, rgb);
        i % 2 ? item_atk_draw(game, 153, 123, x + price.x, y + price.y, rgb, false)
              : item_price_draw(game, 691, 12345, x + price.x, y + price.y, rgb);
    }
    game.font_size = 20;
    wep_name_draw(game, 0, 480, 500, 0, 5);
}

void wipe(gameSystem& game, int kind)
{
    // Starts left of zero and takes the full width of the screen, since a screen wider than 960
    // has margins that a wipe must cover too.
    fill_gradation(game, -game.screen_ofx, 0, game.screen_width, 640, 0xF2B880, 0x27406B, 100, 100, 0, 0);
    // Clears what the wipe of the page before left in the game.
    game.efe_draw_flg = game.efe_fade_draw_flg = 0;
    const bool iris = kind == 11 || kind == 12;
    // The two values depend on the kind: 9999 twice for 11 and 12, 200 with a colour for 17, 200
    // with 0 for 18, and 2 with 0 for the rest.
    efe_set(game, kind, 20,
            iris                       ? 9999
            : kind == 17 || kind == 18 ? 200
                                       : 2,
            iris         ? 9999
            : kind == 17 ? 0xFF4000
                         : 0,
            0);
    // 16 steps are fewer than the 20 given to efe_set(), so the picture catches the wipe on its
    // way.
    for (int i = 0; i < 16; ++i) disp_efe_ctrl(game);
    efe_draw(game);
    caption(game, get_str_large_num(kind, 1), 460, 300);
}

struct Gallery {
    engine::Services& services;
    gameSystem& game;
    std::filesystem::path folder;

    // Runs draw between opening and closing the requests, lets the scene take one step and writes
    // the picture. Settings that draw changes are not put back, so pages can affect those after
    // them.
    template <class Draw> void page(const std::string& name, Draw draw)
    {
        req_init(game);
        g2d_req_init(game, 1);
        draw();
        req_flush(game);
        req_end(game);
        services.scene.frame(1 / 60.0);
        services.renderer->render(services.scene, 0);
        engine::write_png(folder / (name + ".png"), services.renderer->screenshot());
    }
};

}

int main(int count, char** arguments)
{
    if (count < 3) return std::puts("gallery DATA_SET FOLDER [WIDTH HEIGHT]"), 1;
    // The size counts only when both numbers are given; a width alone is ignored.
    const int width = count > 4 ? std::atoi(arguments[3]) : 960, height = count > 4 ? std::atoi(arguments[4]) : 640;
    std::filesystem::create_directories(arguments[2]);
    // The pixel renderer is made without opening a window first.
    engine::Services services{.clock = std::make_unique<engine::SteppedClock>(),
                              .renderer = engine::make_pixel_renderer(width, height),
                              .audio = engine::make_silent_audio(),
                              .http = nullptr,
                              .assets = engine::Assets(arguments[1]),
                              .data_folder = engine::Folder(arguments[2]),
                              .scene = {},
                              .input = {},
                              .text_field = {},
                              .device = {}};
    const auto game = make_game(&services);
    game->shared_data.all_img.fill(-1);
    set_screen_size(*game);
    g2d_init(*game, game->screen_width, game->screen_height);
    // Loaded once before the pages, which draw from these pictures without loading them.
    for (const SystemPictureId id : {nsys00_ptn, sys01_ptn, sys06_ptn, st_bup_p_ptn}) load_system_picture(*game, id);
    image_ptn_set_name_png(*game, "set1", 39, -1, 25);

    Gallery gallery{services, *game, arguments[2]};
    gallery.page("texts", [&] { texts(*game); });
    gallery.page("windows", [&] { windows(*game); });
    gallery.page("numbers", [&] { numbers(*game); });
    gallery.page("shapes", [&] { shapes(*game); });
    gallery.page("question", [&] { question(*game); });
    gallery.page("item_cells", [&] { item_cells(*game); });
    gallery.page("model", [&] { model(*game); });
    for (int kind = 1; kind <= 22; ++kind) gallery.page("wipe" + std::to_string(kind), [&] { wipe(*game, kind); });
}
