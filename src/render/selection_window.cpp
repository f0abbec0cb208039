// A question: lines of text above a row of buttons.
#include "core/store_words.h"
#include "core/table.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "render/render.h"

#include <optional>

namespace {

// Places are relative to the window's x; step runs from one button's left edge to the next. The
// row is picked by the number of buttons less one: three text buttons start at 160, 380 and 600
// and end at 800, which leaves 160 on both sides of 960.
struct ButtonRow {
    int first, width, step;
};
constexpr ButtonRow text_rows[] = {{380, 200, 220}, {270, 200, 220}, {160, 200, 220}, {50, 200, 220}, {30, 180, 180}};
constexpr ButtonRow member_rows[] = {{402, 156, 216}, {294, 156, 216}, {186, 156, 216}, {78, 156, 216},
                                     {30, 156, 186},  {403, 130, 160}, {323, 130, 160}, {243, 130, 160}};

constexpr int centred_outlined = 5, centred_shadowed = 9;

// Where the members on the buttons come from; none for buttons with texts.
std::optional<Span> members_on_buttons(std::span<const std::u16string_view> labels)
{
    // The first label alone decides for the whole row, and an empty list has none to look at.
    if (labels.empty()) return {};
    if (labels[0] == u"%P") return word.formation;
    if (labels[0] == u"%P2" || labels[0] == u"%P3") return word.party_order;
    return {};
}

// Both alphas hold the same fade on different scales, text_alpha out of 255 for __setColor and
// alpha out of 100 for windows and pictures.
struct Question {
    gameSystem& game;
    int x, y, alpha, text_alpha;
};

void draw_rule(const Question& q, int y)
{
    constexpr int divider = 921, length = 880;
    // The zoom is in percent: a picture 440 wide is stretched to 200. A width of 0 leaves the rule
    // out and avoids the division.
    if (const int size = get_ptn_width(q.game, divider))
        draw_ptn_sub2(q.game, divider, q.x + 40, y, length * 100 / size, 100, 0, q.alpha, 100);
}

void draw_field_body(const Question& q, std::span<const std::u16string_view> lines, int further_colour)
{
    window_draw(q.game, q.x, q.y, 960, 408, window_box, 1, 100, q.alpha);
    window_draw(q.game, q.x + 66, q.y + 18, 828, 50, window_band, 1, 100, q.alpha);
    draw_rule(q, q.y + 82);
    draw_rule(q, q.y + 348);
    const bool alone = lines.size() == 1;
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
        // Set once before the second line and still in force for later ones. The first line gets
        // no colour here.
        if (i == 1) __setColor(q.game, further_colour, q.text_alpha);
        drawString_sub(q.game, lines[i], 480, q.y + (alone ? 35 : 21 + 25 * i),
                       alone ? centred_shadowed : centred_outlined);
    }
}

void draw_dialog_body(const Question& q, std::span<const std::u16string_view> lines, int further_colour)
{
    window_draw(q.game, 0, q.y, 960, 216, window_box, 1, 100, q.alpha);
    // _drawStringWidthCenter does not add fonty as drawString_sub does, so it is added here. A
    // lone line starts at 47, two lines at 22 and 54.
    const int top = q.y + (lines.size() == 1 ? 47 : 22) + q.game.fonty;
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
        __setColor(q.game, i == 0 ? brown : further_colour, q.text_alpha);
        _drawStringWidthCenter(q.game, lines[i], 480, top + 32 * i);
    }
}

void draw_text_button(const Question& q, int x, int width, std::u16string_view label, bool marked, int key)
{
    const int mode = marked ? window_lit_button : window_button;
    // The button comes first because its answer shifts the label, which moves along when the
    // button sinks.
    const int sunk = draw_win_cur_area(q.game, x, q.y + 115, width, 36, mode, 1, 100, q.alpha, key, 0, -8, 0, 16);
    __setColor(q.game, marked ? yellow : white, q.text_alpha);
    drawString_sub_font(q.game, label, x + sunk + width / 2, q.y + 123 + sunk, centred_outlined, 100);
}

void draw_member_button(const Question& q, int x, int character, bool marked, int key)
{
    constexpr int plain_card = 887, marked_card = 888, plain_frame = 1402, marked_frame = 1403;
    const int sunk = PushPtnDraw(q.game, marked ? marked_card : plain_card, x, q.y + 141, key, q.alpha);
    const int top = q.y + 141 + sunk;
    // Painted between card and frame, so that the frame lies over the portrait's edges.
    menu_bup_draw_sub(q.game, x + sunk + 17, top + 17, character, 0, 0, 0, 0, 0, 0, q.alpha);
    draw_ptn_sub2(q.game, marked ? marked_frame : plain_frame, x + sunk, top, 100, 100, 0, q.alpha, 100);
    if (marked) window_draw(q.game, x + sunk, top, 156, 150, window_highlight_alone, 0, 100, q.alpha);
}

}

void sel_window_draw_sub(gameSystem& game, int x, int y, std::span<const std::u16string_view> str_tbl,
                         std::span<const std::u16string_view> btn_str_tbl, int sel_max, int sel, int key_start,
                         int key_add, int cur_use, int win_mode, int nigyoume_col)
{
    // The fade is complete at dialogAniTime 5: 5 * 20 = 100 and 5 * 51 = 255.
    const Question q{game, x, y, game.dialogAniTime * 20, game.dialogAniTime * 51};
    __setColor(game, white, q.text_alpha);
    game.huti_col = game.shadow_col = 0;
    // draw_styled paints outlines and shadows just at 255, so at step 4, with 204, the texts still
    // stand without them.
    game.huti_alpha = game.shadow_alpha = q.text_alpha;
    if (win_mode == 1)
        draw_field_body(q, str_tbl, nigyoume_col);
    else
        draw_dialog_body(q, str_tbl, nigyoume_col);

    constexpr int mark_all = 2, no_keys = -1;
    const std::optional<Span> members = members_on_buttons(btn_str_tbl);
    const ButtonRow row = members ? row_or(member_rows, sel_max - 1) : row_or(text_rows, sel_max - 1);
    for (int i = 0; i < sel_max; ++i) {
        // With mark_all the whole row is marked unless sel is -1. Otherwise the button at sel is
        // marked, and when cur_use is 0 that also takes IsKeyPad.
        const bool marked = cur_use == mark_all ? sel != -1 : sel == i && (cur_use != 0 || IsKeyPad(game));
        const int button_x = x + row.first + i * row.step, key = key_start == no_keys ? 0 : key_start + i;
        if (members) {
            // Member buttons hand their key to PushPtnDraw and skip the sys_key_req below.
            draw_member_button(q, button_x, game.scr_hensu[(*members)[i]], marked, key);
            continue;
        }
        draw_text_button(q, button_x, row.width, row_or(btn_str_tbl, i), marked, key);
        // A non-zero key_add counts down from key_start: with 10, the third button requests key 8.
        if (key_start != no_keys)
            sys_key_req(game, key_add ? key_start - i : key_start + i, button_x, y + 115, row.width, 36, 2);
    }
}
