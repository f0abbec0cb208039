// Which divine beast goes with the party, what it can do, and the others that would come.
#include "core/table.h"
#include "data/divine_beasts.h"
#include "data/portraits.h"
#include "data/skills.h"
#include "effects/effects.h"
#include "growth/beasts.h"
#include "growth/growth.h"
#include "growth/screens.h"
#include "input/input.h"
#include "menu/cells.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/skill_cell.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using View = BeastsPage::View;

constexpr int change_button = 0, buttons = 2, read_key = 2, middle = 265, beside_hero = image_slot::portrait + 1;

// The view kept here decides which step, which drawing and which way back apply, so changing it is
// all it takes to switch between the parts of the page.
BeastsPage& page(gameSystem& game) { return growth_screens(game).beasts; }
int beast_here(const gameSystem& game) { return game.scr_hensu[word.beast_set]; }

// Reads the beast from the script word, so it has to run again after call_beast; otherwise the old
// picture would stay.
void load_beast(gameSystem& game)
{
    image_ptn_set_name_png(game, "set1", beside_hero, guest_patterns[1],
                           row_or(divine_beasts, beast_here(game)).picture);
}

// The list is built anew each time, because the beast that is left out changes with each call.
void open_list(gameSystem& game)
{
    start_list(game);
    set_sinzyu_soubi_list(game);
    page(game).view = View::others;
}

void confirm(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    if (page(game).button == change_button) return open_list(game);
    // draw_skill_window darkens the ground by this count, so it has to start from 0 each time the
    // window opens.
    game.dialogAniTime = 0;
    page(game).view = View::skill;
}

void step_top(gameSystem& game)
{
    int& button = page(game).button;
    // A tap on a button selects and confirms at once, while keys first move the cursor. Numbers
    // other than the two buttons are ignored here.
    if (const int tapped = get_sc_key_idx(game.joyOldOffTrg); tapped >= 0 && tapped < buttons) {
        button = tapped;
        return confirm(game);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return confirm(game);
    if (!(game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN))) return;
    // Up and down do the same, since there are just two buttons and this swaps 0 and 1. A third
    // button would need real counting.
    button = !button;
    snd_req_sub(game, cursor_sound, 1);
}

void step_others(gameSystem& game)
{
    constexpr int joy = 612, name_y = 280;
    if (step_cells(game) != ListStep::chosen) return;
    snd_req_sub(game, confirm_sound, 1);
    // itemIdx is a place in the list; the entry there is the beast. The call has to come before
    // load_beast, which reads the word that it sets.
    call_beast(game, game.have_item_list[game.itemIdx]);
    load_beast(game);
    page(game).view = View::top;
    EffectRequest2D(game, joy, middle + game.screen_ofx, name_y + game.screen_ofy, game.end_cam_layer, true);
}

void menu_shinjuu_soubi_ctrl(gameSystem& game)
{
    switch (page(game).view) {
    case View::top: return step_top(game);
    case View::others: return step_others(game);
    case View::skill:
        // The key is 2, just past the buttons 0 and 1, so closing the window cannot be mistaken
        // for a press on one of them.
        if (message_is_read(game, read_key)) page(game).view = View::top;
    }
}

// It looks over the edge of a window.
void draw_beast(gameSystem& game, int x, int edge, int zoom)
{
    constexpr int half_width = 300, chin = 365;
    setClipPush(game);
    // The clip starts at the top of the screen and ends at the edge: with an offset of 20 and an
    // edge of 114 it runs from -20 over 134 pixels to 114.
    setClip(game, 0, -game.screen_ofy, 960, game.screen_ofy + edge);
    // Puts the point 300, 365 of the picture on x and the edge. At zoom 36 that means 108 pixels
    // to the left and 131 up.
    draw_ptn_sub2(game, guest_patterns[1], x - half_width * zoom / 100, edge - chin * zoom / 100, zoom, zoom, 0, 100,
                  100);
    setClipPop(game);
}

void draw_top(gameSystem& game)
{
    constexpr int left = 45, top = 110, width = 440, height = 420, ornament = 948;
    constexpr std::u16string_view labels[] = {u"変　更", u"効果確認"};
    const bool active = page(game).view == View::top;
    draw_member_bust(game);
    // Drawn before the window that it looks over. While the skill is shown, draw_skill_window
    // draws it larger instead.
    if (active) draw_beast(game, middle, top + 4, 36);
    draw_raised_window(game, {left, top, width, height}, window_panel);
    for (const int y : {186, 320}) draw_ptn_sub(game, ornament, 91, y, 100, 100, 0);
    __setColor(game, brown);
    game.font_size = 15;
    drawString_sub(game, u"現在装備している神獣", middle, 241, text_centred);
    draw_win_line(game, 115, 258, 298, 100);
    game.font_size = 21;
    drawString_sub(game, row_or(divine_beasts, beast_here(game)).name, middle, 269, text_centred);
    draw_win_line(game, 95, 296, 338, 100);
    // The buttons stay visible under the skill window, but without a key of their own, so taps do
    // not reach them there.
    for (int i = 0; i < buttons; ++i)
        text_button_draw(game, labels[i], {175, 370 + 64 * i, 180, 36}, window_button,
                         IsKeyPad(game) && page(game).button == i, active ? KEY_DIR_0 + i : 0, 21);
    // The font size is shared by all drawing, so it goes back to 19 after the changes above.
    game.font_size = 19;
}

void draw_skill_window(gameSystem& game)
{
    // The skills of the beasts follow one another in the order of divine_beasts: beast 3 has
    // first_beast_skill + 3.
    const int skill = first_beast_skill + beast_here(game);
    // Darkens in steps of 25: a count of 5 gives 125, and from 6 on it stays at 127.
    back_mesh_draw(game, std::min(game.dialogAniTime * 25, 127));
    draw_beast(game, 480, 214, 66);
    window_draw(game, {0, 212, 960, 140}, window_box);
    draw_win_line(game, 70, 258, 820, 100);
    __setColor(game, brown);
    game.font_size = 21;
    drawString_sub(game, u"使用スキル：" + get_pname_chg(game, skill_data(skill).name), 480, 228, text_centred);
    game.font_size = 17;
    for (int line = 0; line < 2; ++line)
        drawString_sub(game, get_pname_chg(game, skill_setumei(skill, line)), 480, 276 + 28 * line, text_centred);
    game.font_size = 19;
    // The key covers the whole screen, offsets included, so a tap anywhere closes the window.
    sys_key_req(game, KEY_DIR_0 + read_key, -game.screen_ofx, -game.screen_ofy, game.screen_width, game.screen_height,
                2);
}

void shinjuu_button_draw(gameSystem& game, int entry, const Cell& cell)
{
    constexpr int icon = 817;
    const int beast = game.have_item_list[entry];
    const auto [x, y, shade, colour] = cell;
    item_icon_draw(game, icon, x + 10, y + 13, shade, -1);
    __setColor(game, colour);
    item_name_draw(game, divine_beasts[beast].name, x + 72, y + 13, 228, shade);
    draw_skill_facts(game, first_beast_skill + beast, -1, x, y, shade);
}

void draw_others(gameSystem& game)
{
    draw_list_window(game);
    // With an empty list there is no entry at itemIdx to read, so the text must not ask for a
    // skill.
    if (game.have_item_list_max == 0) {
        draw_list_text(game, std::array<std::u16string, 1>{u"所持している神獣はありません。"});
    } else {
        const int skill = first_beast_skill + game.have_item_list[game.itemIdx];
        draw_list_text(game, std::array{get_pname_chg(game, skill_setumei(skill, 0)),
                                        get_pname_chg(game, skill_setumei(skill, 1))});
    }
    draw_cells(game, {[](gameSystem&, int) { return 100; }, shinjuu_button_draw}, true);
    draw_list_tab(game, u"神獣", 480, true, false, 0);
    draw_list_pages(game, true);
}

// The list replaces the page, while the skill window lies over it and needs draw_top first.
void menu_shinjuu_soubi_draw(gameSystem& game)
{
    set_black_outlines(game);
    if (page(game).view == View::others) return draw_others(game);
    draw_top(game);
    if (page(game).view == View::skill) draw_skill_window(game);
}

// Back leads from the list or the skill to the top view, and from there out of the page. The
// pictures are released just on that last step, as the top view still needs them.
void menu_shinjuu_soubi_ret(gameSystem& game)
{
    if (page(game).view != View::top) {
        page(game).view = View::top;
        return;
    }
    release_member_bust(game);
    image_delete(game, beside_hero);
    game.not_flip_cnt = 1;
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_shinjuu_soubi_init(gameSystem& game)
{
    // Clears what an earlier visit left, so the page does not open in an old view.
    page(game) = {};
    // A negative answer for the first place falls back to member 0.
    show_member(game, std::max(0, tairetu_idx_get(game, 0)));
    load_beast(game);
    add_menu(game, menu_shinjuu_soubi_ctrl, menu_shinjuu_soubi_draw, menu_shinjuu_soubi_ret);
}
