// What is left in the box, with its chances, and the button that fills it again.
#include "extras/forging/pages.h"

#include "core/text.h"
#include "data/forging.h"
#include "data/items.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

using State = ForgeScreens::State;

// Rows use the soft keys from 0 up, so the table may have at most 30 rows before one would share
// the key of the reset button.
constexpr int columns = 4, on_page = 12, reset_key = 30, first_rank_icon = 1290;

std::string named(const char* value) { return std::string("m_gatyaBoxMenuData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
Pos2Int point(gameSystem& game, const char* value) { return layout_point(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

// Serves both questions about the reset; `state` alone tells `step_box` and `draw_box` which of
// them is open.
void ask(gameSystem& game, State question)
{
    forge_screens(game).state = question;
    open_question(game);
}

// One step handles one thing: going back comes first, then the reset, and only then the cursor.
// The first two return, so the list doesn't move under a question that has just opened.
void step_list(gameSystem& game)
{
    const int rows = static_cast<int>(gatya_box_table.size()), tapped = get_sc_key_idx(game.joyOldOffTrg);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return to_front(game);
    }
    if (tapped == reset_key || Input_GetButtonDown(game, pad_x)) {
        snd_req_sub(game, confirm_sound, 1);
        return ask(game, State::asks);
    }
    // A tap on the row that is already chosen does nothing and makes no sound. The bound matters,
    // since `itemIdx` goes straight into `gatya_box_table`.
    if (tapped >= 0 && tapped < rows && tapped != game.itemIdx) {
        game.itemIdx = tapped;
        snd_req_sub(game, cursor_sound, 1);
    }
    int turned = 0; // eleven rows are one page
    list_ctrl(game, columns, on_page, turned);
}

void draw_prize(gameSystem& game, int row, int x, int y)
{
    const RectInt window = rect(game, "item_button_win");
    const bool cursor = row == game.itemIdx;
    // Without a key while a question or message is open, so that the prizes behind it don't take
    // the tap.
    const int key = forge_screens(game).state == State::chooses ? KEY_DIR_0 + row : 0;
    // How far the button is pressed in; picture and numbers are moved by the same amount to stay
    // on it.
    const int sunk = button_draw(game, window.width, window.height, {x, y, cursor, key, 100}, 100);
    const int icon = first_rank_icon + gatya_box_table[row].rank, scale = number(game, "item_button_icon_scale");
    const int middle = x + window.width / 2 + sunk;
    // `scale` is in per cent, so dividing by 200 gives half of the scaled width: a picture 80 wide
    // at 50 is moved 20 to the left and stands centred.
    draw_ptn_sub2(game, icon, middle - get_ptn_width(game, icon) * scale / 200, y + 8 + sunk, scale, scale, 0, 100,
                  100);
    __setColor(game, cursor ? yellow : white);
    game.font_size = 17;
    drawString_sub(game, number_text(GetGatyaBoxItemNum(game, row)) + u"/" + number_text(gatya_box_table[row].count),
                   middle, y + number(game, "item_button_str_y") + sunk, text_centred | text_outlined);
}

void draw_list(gameSystem& game)
{
    const RectInt main = layout_rect(game, "main"), list = rect(game, "list"), first = rect(game, "item_button_win");
    const Pos2Int apart = point(game, "item_button_margin");
    // Filled line by line, four in each: row 5 stands in the second column of the second line.
    // `item_button_win` gives the place of the first prize, `item_button_margin` the distance from
    // one to the next, not the gap between them.
    for (int row = 0; row < static_cast<int>(gatya_box_table.size()); ++row)
        draw_prize(game, row, main.x + list.x + first.x + row % columns * apart.x,
                   main.y + list.y + first.y + row / columns * apart.y);
}

// Shows the chance together with the two numbers it comes from, the pieces of this row and those
// of the whole box. All are worked out anew each time it is drawn, so a reset shows at once.
void draw_chosen(gameSystem& game)
{
    const ForgingPrize& prize = gatya_box_table[game.itemIdx];
    const RectInt main = layout_rect(game, "main"), line = rect(game, "line");
    const Pos2Int name = point(game, "name_pos"), rate = point(game, "rate_str");
    __setColor(game, brown);
    game.font_size = 22;
    drawString_sub(game, std::u16string(GetItemName(prize.item)) + u"＋" + number_text(prize.plus), main.x + name.x,
                   main.y + name.y + game.fonty, text_plain);
    game.font_size = 18;
    drawString_sub(game,
                   u"出現確率　" + GetGatyaBoxItemRateStr(game, game.itemIdx) + u"％(" +
                       number_text(GetGatyaBoxItemNum(game, game.itemIdx)) + u"/" +
                       number_text(GetGatyaBoxAmount(game)) + u")",
                   main.x + rate.x, main.y + rate.y + game.fonty, text_plain);
    draw_win_line(game, main.x + line.x, main.y + line.y, line.width, 100);
}

void draw_note(gameSystem& game)
{
    constexpr std::u16string_view lines[] = {
        u"※個別の提供割合表示は小数第四位以下を切り捨てているため、合算しても100％に達しない場合があります。",
        u"実際の提供割合については、小数第四位以下の四捨五入や切り捨ては行っておりません。"};
    const RectInt window = rect(game, "sub_win");
    window_draw(game, {480 - window.width / 2, window.y, window.width, window.height}, window_panel);
    __setColor(game, brown);
    game.font_size = 14;
    int y = window.y + number(game, "sub_str_y");
    for (const std::u16string_view line : lines) {
        drawString_sub(game, line, 480, y, text_centred);
        y += number(game, "sub_str_margin_y");
    }
    // Puts the size back to 19, as the other pages do after text of another size.
    game.font_size = 19;
}

// The second question is in red and warns that the number of pieces left starts over.
void draw_reset_question(gameSystem& game, bool again)
{
    constexpr std::u16string_view first[] = {u"取得したアイテム情報をリセットし",
                                             u"錬成されるアイテムの初期化を行いますか？"};
    constexpr std::u16string_view second[] = {u"本当にリセットしますか？",
                                              u"※BOXをリセットするとBOX内残り個数が初期化されます。"};
    draw_question(game, again ? second : first, u"リセットする", first_answer, again ? 0xC01010 : brown);
}

}

// The shared list cursor serves as a row of the box here. The list is therefore made as long as
// the table: `draw_box` looks up the row under the cursor without checking it.
void open_box(gameSystem& game)
{
    forge_screens(game).page = ForgeScreens::Page::box;
    forge_screens(game).state = State::chooses;
    start_list(game);
    game.have_item_list_max = static_cast<short>(gatya_box_table.size());
}

// A reset needs two answers of yes: `asks` leads to `asks_again`, and only that one empties the
// counters. A no to either question goes back to the list, and so does closing the message at the
// end. While a dialog is open the list isn't stepped.
void step_box(gameSystem& game)
{
    ForgeScreens& screen = forge_screens(game);
    if (screen.state == State::chooses) return step_list(game);
    if (screen.state == State::tells) {
        if (message_is_read(game, close_key)) screen.state = State::chooses;
        return;
    }
    const Answer given = dialog_ctrl(game, first_answer);
    if (given == Answer::open) return;
    if (given == Answer::no) {
        screen.state = State::chooses;
    } else if (screen.state == State::asks) {
        ask(game, State::asks_again);
    } else {
        // Clears the counts of drawn pieces and nothing else: the lottery goes on from where it
        // stood, so a reset doesn't bring the same draws again.
        OnGatyaBoxReset(game);
        tell(game, {u"取得したアイテム情報をリセットしました。"});
    }
}

void draw_box(gameSystem& game)
{
    constexpr int icon = 1369, caption = 845;
    const State state = forge_screens(game).state;
    // Kept in a variable because `head` only holds views into it. The first two lines of the text
    // are used.
    const auto description = GetItemDescription(game, gatya_box_table[game.itemIdx].item);
    const std::u16string_view head[] = {description[0], description[1]};
    draw_window_with_head(game, head);
    draw_chosen(game);
    draw_list(game);
    draw_note(game);
    // Drawn only while the list can be used, for it also brings the key that starts the reset.
    if (state == State::chooses) menuSoftButtonDraw(game, icon, caption, 1, KEY_DIR_0 + reset_key, 100);
    if (state == State::asks || state == State::asks_again) draw_reset_question(game, state == State::asks_again);
    if (state == State::tells) draw_message(game, close_key);
}
