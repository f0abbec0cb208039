// Two or three large buttons between the top menu and the screens behind it.
#include "data/field_menu.h"
#include "data/text_colours.h"
#include "growth/growth.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using Open = void (*)(gameSystem&);
// Indexed by the place in menu_choices and then by button, so rows and columns must follow its
// order. The nullptr is kept from being called by the check against the number of buttons.
constexpr Open screens[3][3] = {{menu_narabi_init, menu_tactics_init, nullptr},
                                {menu_stat_skill_init, menu_role_init, menu_shinjuu_soubi_init},
                                {menu_soubi_init, menu_custom_init, menu_stat_init}};

const MenuChoice& choice_of(gameSystem& game) { return menu_choices[top_menu(game).choice]; }

// A negative lock_word means no lock. Otherwise the button opens once the word reaches lock_below:
// with 3, the values 0 to 2 keep it locked.
bool is_locked(const gameSystem& game, const MenuButton& button)
{
    return button.lock_word >= 0 && game.scr_hensu[button.lock_word] < button.lock_below;
}

// The select key takes the button under the cursor and overrides a tap. With no key, or one beyond
// the buttons of this choice, sel_ctrl handles the step instead.
void menu_select_ctrl(gameSystem& game)
{
    const auto& buttons = choice_of(game).buttons;
    int key = get_sc_key_idx(game.joyOldOffTrg & (_KEY_DIR_0 | _KEY_DIR_1 | _KEY_DIR_2));
    if (game.joyTrg & _KEY_DIR_SELECT) key = game.selNum;
    if (key < 0 || key >= static_cast<int>(buttons.size())) {
        sel_ctrl(game);
        return;
    }
    // Remembered in the top menu's state as well, because return_to_choices sets the cursor from
    // there.
    top_menu(game).button = game.selNum = key;
    snd_req_sub(game, confirm_sound, 1);
    // A locked button still takes the cursor and sounds, but brings its message instead of a
    // screen.
    if (is_locked(game, buttons[key])) return dialog(game, buttons[key].locked_message);
    screens[top_menu(game).choice][key](game);
}

void draw_choice_button(gameSystem& game, const MenuButton& button, int i, int x)
{
    constexpr int card = 887, lit_card = 888, scale = 110, y = 200;
    const bool cursor = game.selNum == i && IsKeyPad(game);
    // While a dialog is open the card is drawn with key 0, so it asks for no taps. The card's
    // sinking is passed on to icon and caption.
    const int sunk =
        PushPtnDrawScale(game, cursor ? lit_card : card, x, y, scale, game.dialogFlg ? 0 : KEY_DIR_0 + i, 100);
    // Scale over 200 is half the scaled width: a card 200 wide at 110 per cent has its middle 110
    // from its left edge.
    const int middle = x + get_ptn_width(game, card) * scale / 200 + sunk;
    const int shade = is_locked(game, button) ? 50 : 100;
    draw_ptn_sub2(game, button.icon, middle - get_ptn_width(game, button.icon) / 2, y + 18 + button.icon_y + sunk, 100,
                  100, 0, 100, shade);
    draw_ptn_sub2(game, button.caption, middle - get_ptn_width(game, button.caption) / 2, y + 112 + sunk, 100, 100, 0,
                  100, shade);
}

void menu_select_draw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "main"), help = layout_rect(game, "tairetuMenuLayoutData.description_win");
    const MenuChoice& choice = choice_of(game);
    draw_raised_window(game, main, window_panel);
    window_draw(game, {main.x + help.x, main.y + help.y, help.width, help.height}, window_band);
    __setColor(game, white);
    for (int i = 0; i < 2; ++i)
        drawString_sub(game, choice.help[i], 480, main.y + 14 + 25 * i, text_centred | text_outlined);
    draw_win_line(game, main.x + 40, main.y + 65, 790, 100);
    // Two cards start at 294 and 510, three at 186, 402 and 618; both rows have the same middle.
    const int count = static_cast<int>(choice.buttons.size()), first = count == 2 ? 294 : 186;
    for (int i = 0; i < count; ++i) draw_choice_button(game, choice.buttons[i], i, first + 216 * i);
}

void menu_select_ret(gameSystem& game)
{
    game.sub_cock_draw_cancel_flg = 0;
    game.not_flip_cnt = 1;
    set_top_cursor(game, game.selMnu);
    kill_menu(game);
}

}

// Puts the cursor back on the button last chosen and sets the flag that menu_select_ret clears.
// menu_select_init uses it too, after setting the button to 0.
void return_to_choices(gameSystem& game)
{
    const int buttons = static_cast<int>(choice_of(game).buttons.size());
    set_cursor(game, top_menu(game).button, buttons, buttons);
    game.sub_cock_draw_cancel_flg = 1;
}

void menu_select_init(gameSystem& game)
{
    const auto choice = std::ranges::find(menu_choices, game.selMnu, &MenuChoice::entry);
    // An entry of the top menu that has no choices falls back to the first choice, so choice_of
    // and screens get a valid index.
    top_menu(game).choice = choice == menu_choices.end() ? 0 : static_cast<int>(choice - menu_choices.begin());
    top_menu(game).button = 0;
    game.player_max = player_num_get(game);
    game.sub_cock_draw_cancel_flg = 1;
    return_to_choices(game);
    add_menu(game, menu_select_ctrl, menu_select_draw, menu_select_ret);
}
