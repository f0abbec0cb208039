/*
 * Runs the forging menu and holds what its pages share. One `ForgeScreens`, kept in the game, says
 * which page is open and what it is doing; `step` and `draw` both go by it, so a page changes by
 * setting `page` and `state`. The front puts count and price there, has `why_not_forged` check
 * them, and then either asks or tells the reason. A yes goes to `gatya_now_init`, which pays and
 * moves on to the run. The box and the run come back through `to_front`, and use the same
 * questions, messages and balance.
 */
#include "extras/forging/pages.h"

#include "core/text.h"
#include "data/extras_texts.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

namespace {

using Page = ForgeScreens::Page;
using State = ForgeScreens::State;

// The order counts: the numbers are soft keys as well, the first two are places in `offers`, and
// the last two must stay neighbours for the cursor and for drawing.
enum Button { once, eleven_times, explain, show_box, buttons };
struct Offer {
    int count, price;
};
// Eleven at once cost about 91 each instead of 100.
constexpr Offer offers[] = {{1, 100}, {11, 1000}}; // by button

// Count and price are set before `why_not_forged`, which reads them from the screen, as do the
// question and the run after it. They stay there, so a further run costs the same.
void choose(gameSystem& game)
{
    ForgeScreens& screen = forge_screens(game);
    snd_req_sub(game, confirm_sound, 1);
    if (screen.button == explain) {
        screen.page = Page::help;
        return;
    }
    if (screen.button == show_box) return open_box(game);
    screen.count = offers[screen.button].count;
    screen.price = offers[screen.button].price;
    const std::vector<std::u16string> refusal = why_not_forged(game, false);
    refusal.empty() ? ask_to_forge(game) : tell(game, refusal);
}

void step_front(gameSystem& game)
{
    int& button = forge_screens(game).button;
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    // Soft key numbers are button numbers, so a tap chooses directly. It is passed over while a
    // direction or the select key is down.
    if (!(game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT)) && tapped >= 0 && tapped < buttons) {
        button = tapped;
        return choose(game);
    }
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return kill_menu(game);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return choose(game);
    const int before = button;
    // The sum of both numbers minus the one gives the other: 2 + 3 - 2 = 3. On the two offers,
    // which stand one above the other, left and right do nothing.
    if (game.joyCnt & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT) && button >= explain)
        button = explain + show_box - button;
    else if (game.joyCnt & _KEY_DIR_DOWN)
        button = button >= explain ? once : button + 1;
    else if (game.joyCnt & _KEY_DIR_UP)
        button = button >= explain ? eleven_times : button == once ? explain : once;
    if (button != before) snd_req_sub(game, cursor_sound, 1);
}

// A no leaves everything as it was, for nothing is paid before `gatya_now_init`.
void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, first_answer);
    if (given == Answer::open) return;
    if (given == Answer::yes) return gatya_now_init(game);
    forge_screens(game).state = State::chooses;
}

// The run and the box handle their own states, so their pages are asked first. What remains below
// belongs to the front, where the last line is left for `tells`.
void step(gameSystem& game)
{
    const ForgeScreens& screen = forge_screens(game);
    if (screen.page == Page::run) return step_run(game);
    if (screen.page == Page::box) return step_box(game);
    if (screen.page == Page::help) {
        if (game.joyOldOffTrg & _KEY_DIR_SOFT1) snd_req_sub(game, confirm_sound, 1), to_front(game);
        return;
    }
    if (screen.state == State::asks) return step_question(game);
    if (screen.state == State::chooses) return step_front(game);
    if (message_is_read(game, close_key)) forge_screens(game).state = State::chooses;
}

// Centres both picture and number on `middle_y`. The number is written in whatever font size the
// caller has set.
void draw_stones(gameSystem& game, int count, int x, int middle_y)
{
    constexpr int stone = 692, scale = 65;
    draw_ptn_sub2(game, stone, x, middle_y - get_ptn_height(game, stone) * scale / 200, scale, scale, 0, 100, 100);
    __setColor(game, white);
    drawString_sub(game, number_text(count), x + 72, middle_y - game.font_size / 2, text_centred | text_outlined);
}

void draw_front(gameSystem& game)
{
    constexpr int title = 1360, first_picture = 1350;
    constexpr std::u16string_view head[] = {
        u"■武器錬成■", u"強力な効果を宿す武器や、高いステータス補正を持つ武器などが手に入ります。"};
    const ForgeScreens& screen = forge_screens(game);
    // False under a question or message: the buttons are still drawn, but ask for no keys and lose
    // their highlight.
    const bool free = screen.state == State::chooses;
    const RectInt main = layout_rect(game, "main");
    draw_window_with_head(game, head);
    draw_ptn_sub(game, title, main.x + (main.width - get_ptn_width(game, title)) / 2, main.y + 86, 100, 100, 0);
    for (int i = 0; i < 2; ++i) {
        const int x = main.x + 126, y = main.y + 308 + 78 * i, picture = first_picture + i;
        const int width = get_ptn_width(game, picture), height = get_ptn_height(game, picture);
        // The cursor shows only for those who play with keys or a pad; a tap needs none.
        const bool lit = free && screen.button == i && IsKeyPad(game);
        draw_ptn_sub2(game, picture, x, y, 100, 100, 0, 100, lit ? icade_col_par_get(game) : 100);
        if (lit) window_draw(game, {x - 7, y - 7, width + 14, height + 14}, window_highlight_alone);
        if (free) sys_key_req(game, KEY_DIR_0 + i, x, y, width, height, 2);
        draw_stones(game, offers[i].price, x + 470, y + height / 2);
    }
    constexpr std::u16string_view labels[] = {u"説　明", u"リスト"};
    for (int i = 0; i < 2; ++i)
        text_button_draw(game, labels[i], {main.x + 106 + 498 * i, main.y + 466, 160, 36}, window_button,
                         IsKeyPad(game) && screen.button == explain + i, free ? KEY_DIR_0 + (explain + i) : 0, 19);
    // Drawn before the question, which brings its own balance: `draw_price` draws it again on top.
    draw_balance(game);
    if (screen.state == State::asks) draw_price(game, false);
    if (screen.state == State::tells) draw_message(game, close_key);
}

void draw_help(gameSystem& game)
{
    constexpr int heading_y = 186;
    const RectInt main = layout_rect(game, "main"), list = layout_rect(game, "list");
    window_draw(game, main, window_panel);
    window_draw(game, {main.x + list.x, main.y + list.y, list.width, list.height}, window_inset);
    int y = main.y + heading_y;
    for (const std::u16string_view line : gatya_help_str) {
        // Told by its text, so a later line equal to the first would look like a heading too.
        const bool heading = line == gatya_help_str.front();
        __setColor(game, heading ? yellow : white);
        game.font_size = heading ? 23 : 17;
        drawString_sub(game, line, main.x + main.width / 2, y, text_centred | text_outlined);
        y += heading ? 36 : 22;
    }
    game.font_size = 19;
}

void draw(gameSystem& game)
{
    set_black_outlines(game);
    switch (forge_screens(game).page) {
    case Page::front: return draw_front(game);
    case Page::help: return draw_help(game);
    case Page::box: return draw_box(game);
    case Page::run: return draw_run(game);
    }
}

}

// Made at first use. `why_not_forged` has a const game and can't make it, so it must not be called
// before this has run once.
ForgeScreens& forge_screens(gameSystem& game)
{
    if (!game.forge_screens) game.forge_screens = std::make_shared<ForgeScreens>();
    return *game.forge_screens;
}

void menu_forge_init(gameSystem& game)
{
    // Overwrites the old contents in place: the menu opens on the front with the first button,
    // whatever was left from the last visit.
    forge_screens(game) = {};
    add_menu(game, step, draw, step);
}

void to_front(gameSystem& game)
{
    forge_screens(game).page = Page::front;
    forge_screens(game).state = State::chooses;
}

// Changes the state but not the page, so whoever called decides where the player lands after
// reading: `step_run` goes to the front, `step_box` to its list.
void tell(gameSystem& game, std::vector<std::u16string> lines)
{
    forge_screens(game).state = State::tells;
    open_message(game, std::move(lines));
}

// Leaves the page alone too, which lets the front and the end of a run share it. `count` and
// `price` must be set, and `why_not_forged` asked, before.
void ask_to_forge(gameSystem& game)
{
    forge_screens(game).state = State::asks;
    open_question(game);
}

void draw_price(gameSystem& game, bool once_more)
{
    constexpr std::u16string_view no_text[] = {u"", u""};
    constexpr int dark_red = 0xB03018;
    const ForgeScreens& screen = forge_screens(game);
    const int left = GetGatyaBoxAmount(game);
    // With 5 pieces left and 11 wanted, the box is filled again on the way, and the player is told
    // so. With exactly 11 left there is no warning, since it is filled only before the next piece.
    const bool runs_out = left < screen.count;
    // The dialog gets empty lines because the text is written below, in two colours and up to
    // three lines.
    draw_question(game, no_text, u"挑戦する", first_answer);
    const std::u16string price = number_text(screen.price) + u"個";
    const std::u16string lines[] = {
        once_more ? u"続けて、挑戦しますか？"
                  : u"四季石" + price + u"を消費して" + number_text(screen.count) + u"回挑戦します。",
        once_more ? u"(四季石" + price + u"消費)" : u"(挑戦するを選択すると四季石を消費します。)",
        runs_out ? u"(残り個数が" + number_text(left) + u"個のため、途中でリセットが行われます)" : u""};
    int y = runs_out ? 243 : 257;
    game.font_size = 19;
    __setColor(game, brown);
    for (const std::u16string& line : lines) {
        drawString_sub(game, line, 480, y, text_centred);
        // Set after the first line, so that one is brown and those that follow are red.
        __setColor(game, dark_red);
        y += 32;
    }
    draw_balance(game);
}

void draw_balance(gameSystem& game)
{
    const RectInt main = layout_rect(game, "main");
    const int middle = main.x + main.width / 2;
    window_draw(game, {middle - 100, main.y + 466, 200, 34}, window_plate);
    draw_stones(game, kakin_dat_get(game), middle - 65, main.y + 483);
}

// Asks for room for `count` weapons, though some pieces may turn out to be something else: that
// isn't known before the draw. With 5 places free, eleven are refused. If both room and stones are
// lacking, the front names the room, the end of a run the stones.
std::vector<std::u16string> why_not_forged(const gameSystem& game, bool after_a_run)
{
    const ForgeScreens& screen = *game.forge_screens;
    const bool full = get_now_wep_have_max(game) - get_have_wep_num(game) < screen.count;
    const bool poor = kakin_dat_get(game) < screen.price;
    if (!full && !poor) return {};
    if (after_a_run)
        return {poor ? u"四季石が足りなくなったため錬成を終了します。"
                     : u"武器の所持上限を超えるため、錬成を終了します。"};
    if (full) return {u"武器の所持上限を超えるため、錬成できません。"};
    return {u"錬成に必要な四季石が足りません。", u"(四季石が" + number_text(screen.price) + u"個必要です。)"};
}

// The frame of the front, the box and the run. An empty `head` is allowed; `draw_run` passes one
// under its dialogs.
void draw_window_with_head(gameSystem& game, std::span<const std::u16string_view> head)
{
    const RectInt main = layout_rect(game, "main");
    draw_raised_window(game, main, window_panel);
    description_draw(game, head);
    draw_win_line(game, main.x + 40, main.y + 65, main.width - 80, 100);
}
