/*
 * Draws one frame of the options screen and, in the same pass, registers its touch areas, so what
 * is seen and what answers are decided together. menu_option_draw is the way in: it paints the
 * frame, the help, the rows, the version and the buttons, and last whatever lies over them. The
 * cursor, the page and the covering question come from OptionsScreen, the slide between pages from
 * gameSystem. Most touch areas wait for is_free, which is false while a page slides, a question is
 * open or a wait runs.
 */
#include "data/dialogs.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/options.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using Over = OptionsScreen::Over;
constexpr int faint = 0x949494, pale = 0xC0C0C0;
constexpr int page_width = 960;

constexpr std::array<std::u16string_view, 3> agreement_help{u"エンドユーザライセンス同意書(ＥＵＬＡ)の内容と",
                                                            u"プライバシーポリシーが確認できます。", u""};
constexpr std::array<std::u16string_view, 3> rights_help{u"権利表記に関する内容を確認できます。", u"", u""};
constexpr std::array<std::u16string_view, 3> locked_help{u"タイトルでは変更できません。", u"", u""};

bool is_free(gameSystem& game)
{
    const OptionsScreen& screen = options_screen(game);
    return screen.over == Over::nothing && game.menu_pos_spd_x == 0 && screen.wait == 0;
}

// The rectangles and points of the layout count from the corner of the main window, so moving that
// window takes the help band and both lines along.
void draw_frame(gameSystem& game, const RectInt& main)
{
    const RectInt help = layout_rect(game, "optionMenuLayoutData.description_win");
    const Pos2Int line = layout_point(game, "optionMenuLayoutData.line_pos");
    const int apart = layout_number(game, "optionMenuLayoutData.line_margin_y"),
              length = layout_number(game, "optionMenuLayoutData.line_len");
    draw_raised_window(game, main, window_panel);
    window_draw(game, {main.x + help.x, main.y + help.y, help.width, help.height}, window_band);
    draw_win_line(game, main.x + line.x, main.y + line.y, length, 100);
    draw_win_line(game, main.x + line.x, main.y + line.y + apart, length, 100);
}

// A button under the cursor comes before the row, because screen.row keeps its value while the
// cursor is below the rows. The font size is put back to 19 for what is drawn next.
void draw_help(gameSystem& game)
{
    const OptionsScreen& screen = options_screen(game);
    const auto& lines = screen.button == 1            ? agreement_help
                        : screen.button == 2          ? rights_help
                        : is_locked(game, screen.row) ? locked_help
                                                      : option_at(screen.row).help;
    __setColor(game, white);
    game.font_size = 17;
    constexpr int apart = 25;
    // Empty lines count half a line each, which centres the text: one moves the start from 27 to
    // 39, two move it to 52. They have to come last, since an empty line in front would still take
    // its 25 pixels in the loop.
    int y = 27 + apart * static_cast<int>(std::ranges::count(lines, u"")) / 2;
    for (const std::u16string_view line : lines) {
        drawString_sub(game, line, 480, y, text_centred | text_outlined);
        y += apart;
    }
    game.font_size = 19;
}

// Indexes the saved settings without looking for a negative byte, as draw_value does, so it must
// only get rows that have one.
void draw_volume(gameSystem& game, int row, int x, int y, bool chosen)
{
    vol_gage_draw(game, game.sys_save[option_at(row).byte], 100, x + 500, y, 340);
    if (chosen && IsKeyPad(game)) window_draw(game, x + 463, y - 29, 417, 78, window_highlight_alone, 0, 100, 100);
    if (!is_free(game)) return;
    // The key follows the option's entry in the table, not its place on the page, unlike the keys
    // for names and values.
    const int key = KEY_DIR_ANA_ALL + opt_dat_idx[row];
    sys_key_req(game, key, 466, y - 19, 408, 33, 2);
}

// A key of 0 draws the button without an answer, as it does for a locked row. Coming from the
// title the chosen row is lit even without a pad, but a locked one stays dim.
void draw_value(gameSystem& game, int row, int x, int y, bool chosen, int key)
{
    const Option& option = option_at(row);
    const bool locked = is_locked(game, row), lit = chosen && (IsKeyPad(game) || from_title(game)) && !locked;
    // An option without a saved byte shows its first label, and a value past the last label shows
    // no text instead of reading beyond the list.
    const int value = option.byte < 0 ? 0 : game.sys_save[option.byte];
    // The call returns how far the button is pressed in; the label is moved by the same amount
    // both ways so that it stays on the button.
    const int sunk = draw_win_cur_area(game, x + 498, y - 10, 346, 36, lit ? window_lit_button : window_button, 1,
                                       locked ? 50 : 100, 100, locked ? 0 : key, 0, -8, 0, 16);
    __setColor(game, locked ? pale : lit ? yellow : white);
    const std::u16string_view label = value < static_cast<int>(option.labels.size()) ? option.labels[value] : u"";
    drawString_sub(game, locked ? u"タイトルでは変更不可" : label, x + 672 + sunk, y - 2 + sunk,
                   text_centred | text_outlined);
}

// Where a page has one row less, its rows stand in the middle.
void draw_page(gameSystem& game, int first, int x)
{
    const OptionsScreen& screen = options_screen(game);
    // A full page has its rows at 145, 235, 325 and 415. With two rows the top is 145 + 45 * 2 =
    // 235, so they stand at 235 and 325, around the same middle of 280.
    const int rows = rows_shown(first), top = 145 + 45 * (rows_on_page - rows);
    for (int i = 0; i < rows; ++i) {
        const int row = first + i, y = top + 90 * i;
        const bool chosen = row == screen.row && screen.button == 0, free = is_free(game);
        __setColor(game, is_locked(game, row) ? faint : brown);
        drawString_sub(game, option_at(row).name, x + 135, y - 2, text_plain);
        // This area has a fixed x and does not follow a sliding page, so it exists only while the
        // screen is free. Its number gives the place on the page, 0 to 3, and not the row.
        if (free) sys_key_req(game, KEY_DIR_0 + first_name_key + i, 95, y - 20, 340, 52, 2);
        if (is_volume(row))
            draw_volume(game, row, x, y, chosen);
        else
            draw_value(game, row, x, y, chosen, free ? KEY_DIR_0 + first_value_key + i : 0);
    }
}

void draw_pages(gameSystem& game, const RectInt& main)
{
    const OptionsScreen& screen = options_screen(game);
    const int slid = game.menu_pos_add_x, direction = game.menu_pos_spd_x;
    // The clip keeps a sliding page from running over the window's sides, and must be popped
    // before the page marks and arrows are drawn.
    setClipPush(game);
    setClip(game, main.x + 7, main.y, main.width - 14, main.height);
    draw_page(game, screen.first_row, slid);
    // The speed also serves as the sign of the direction, so it has to be 1 or -1. From first row
    // 8, a 1 draws the page of row 4 one width to the left and a -1 that of row 12 to the right. A
    // jump index of 0 or more replaces this step; it is a first row, not a page number.
    if (direction != 0) {
        const int next =
            game.menu_flick_jump_idx >= 0 ? game.menu_flick_jump_idx : screen.first_row - direction * rows_on_page;
        draw_page(game, next, slid - direction * page_width);
    }
    setClipPop(game);
    const int page = screen.first_row / rows_on_page;
    page_window_draw(game, 480, 490, 16, 30, 6, page, game.menu_flick_jump_idx >= 0 ? 0 : slid, page_width);
    if (!is_free(game)) return;
    menu_allow_draw(game, 48, 887, main.y + 250 - get_ptn_height(game, 749) / 2);
    flick_draw(game);
}

void draw_version(gameSystem& game)
{
    const bool build = options_screen(game).build_shown;
    __setColor(game, white);
    game.font_size = 15;
    if (build) drawString_sub(game, u"Res:" + game.ver_str_res, 91, 478, text_outlined);
    drawString_sub(game, game.ver_str, 91, 497, text_outlined);
    game.font_size = 19;
    if (is_free(game)) sys_key_req(game, KEY_DIR_0 + build_key, 85, 490, 120, 30, 2);
}

}

// Both boxes have their middle at x 480, where the labels are centred; a box moved sideways would
// leave its label behind. A sliding page does not silence these buttons, only a wait or something
// lying over the screen does.
void draw_options_buttons(gameSystem& game)
{
    const OptionsScreen& screen = options_screen(game);
    struct Button {
        std::u16string_view label;
        RectInt box;
        int key, number;
    };
    static constexpr Button buttons[] = {{u"ＥＵＬＡおよびプライバシーポリシー", {220, 535, 520, 34}, agreement_key, 1},
                                         {u"権利表記について", {390, 588, 180, 34}, rights_key, 2}};
    const bool free = screen.over == Over::nothing;
    for (const Button& b : buttons) {
        const bool lit = screen.button == b.number && IsKeyPad(game) && free;
        const int sunk = draw_win_cur_area(game, b.box.x, b.box.y, b.box.width, b.box.height,
                                           lit ? window_lit_button : window_button, 1, free ? 100 : 50, 100,
                                           free && screen.wait == 0 ? KEY_DIR_0 + b.key : 0);
        __setColor(game, !free ? grey : lit ? yellow : white);
        game.font_size = 18;
        drawString_sub(game, b.label, 480 + sunk, b.box.y + 8 + sunk, text_centred | text_outlined);
    }
    game.font_size = 19;
}

void menu_option_draw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "optionMenuLayoutData.option_main");
    const OptionsScreen& screen = options_screen(game);
    bgm_req(game, game.bk_bgm); // a music that was off is heard as soon as it has a volume
    draw_frame(game, main);
    // The help is left out during a slide, when the row it describes is on its way out.
    if (game.menu_pos_spd_x == 0) draw_help(game);
    draw_pages(game, main);
    draw_version(game);
    draw_options_buttons(game);
    if (!from_title(game)) menuSoftButtonDraw(game, 816, 846, 1, is_free(game) ? KEY_DIR_0 + to_title_key : 0, 100);
    if (screen.over == Over::volumes_question) sel_dialog_draw(game, question_usual_volumes, 0);
    if (screen.over == Over::title_question) sel_dialog_draw(game, question_to_title, 0);
    if (screen.over == Over::wipe) efe_draw(game);
    if (screen.over == Over::rights) draw_rights(game);
}
