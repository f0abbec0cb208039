// How each member fights when the battle goes on by itself.
#include "data/battle_texts.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

// The word holds the number of a card, 0 to 5. The same number serves as row of tactics_str_tbl,
// as cursor position and as offset from KEY_DIR_0 for taps, so the order of the cards can't change
// without changing what saved words mean.
constexpr int first_tactic = 1174, tactics = 6, columns = 2; // a word of scr_hensu for each character

// Puts the cursor on the tactic that the shown member already has. It is needed after every change
// of member, because confirming stores selNum for whoever is shown.
void begin_with_member(gameSystem& game)
{
    set_cursor(game, game.scr_hensu[first_tactic + shown_member(game)], tactics, columns);
}

void menu_tactics_ctrl(gameSystem& game)
{
    // The step ends here, so a press that changes the member can't also confirm a card with the
    // cursor of the member before.
    if (step_member(game)) return begin_with_member(game);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    // A tap moves the cursor and confirms in one go. Without a tap, only the select key goes on to
    // the store below, and any other step just lets sel_ctrl move the cursor.
    if (tapped >= 0 && tapped < tactics)
        game.selNum = tapped;
    else if (!(game.joyTrg & _KEY_DIR_SELECT))
        return static_cast<void>(sel_ctrl(game));
    game.scr_hensu[first_tactic + shown_member(game)] = static_cast<short>(game.selNum);
    snd_req_sub(game, confirm_sound, 1);
}

// Small faces in the corners of a tactic's card: who fights like this.
void draw_followers(gameSystem& game, int tactic, int x, int y, int width)
{
    // Faces fill the card in pairs, left then right, each pair 34 lower. Place 0 is the upper
    // left, 1 the upper right, and 2 lies under 0.
    constexpr int first_face = 712, scale = 36, size = 32;
    int place = 0;
    for (int i = 0; i < player_num_get(game) && i < word.formation.length; ++i) {
        const int character = game.scr_hensu[word.formation[i]];
        // The test for a negative character has to come first, since the number is then used as an
        // index. Skipped members leave no gap, because place counts only the faces drawn.
        if (character < 0 || game.scr_hensu[first_tactic + character] != tactic) continue;
        const int left = place % 2 == 0 ? x + 8 : x + width - size - 8;
        draw_ptn_sub2(game, first_face + character, left, y + 7 + (size + 2) * (place / 2), scale, scale, 0, 100, 100);
        ++place;
    }
}

void draw_tactic(gameSystem& game, int tactic, int x, int y, int width, int height)
{
    const TacticTexts& texts = tactics_str_tbl[tactic];
    const int chosen = game.scr_hensu[first_tactic + shown_member(game)];
    // With a pad the light follows the cursor, which may not be confirmed yet. Otherwise it shows
    // the stored tactic.
    const bool lit = tactic == (IsKeyPad(game) ? game.selNum : chosen);
    // The card's offset is added to everything drawn on it, so that text and faces move with it.
    // During a dialog the key is 0 instead of the card's own.
    const int sunk = draw_win_cur_area(game, x, y, width, height, lit ? window_lit_cell : window_cell,
                                       game.dialogFlg ? 0 : KEY_DIR_0 + tactic);
    window_draw(game, {x + 46 + sunk, y + 8 + sunk, width - 92, 30}, window_inset);
    __setColor(game, lit ? yellow : white);
    game.font_size = 19;
    drawString_sub(game, texts.name, x + width / 2 + sunk, y + 13 + sunk, text_centred | text_outlined);
    __setColor(game, brown);
    game.font_size = 15;
    drawString_sub(game, texts.description, x + width / 2 + sunk, y + 46 + sunk, text_centred);
    game.font_size = 14;
    drawString_sub(game, texts.leanings, x + width / 2 + sunk, y + 70 + sunk, text_centred);
    draw_followers(game, tactic, x + sunk, y + sunk, width);
}

void menu_tactics_draw(gameSystem& game)
{
    const auto rect = [&](const char* name) { return layout_rect(game, std::string("tacticsMenuLayoutData.") + name); };
    // The last three rectangles are relative to main, and item is relative to list as well, so
    // their corners are added up below.
    const RectInt main = rect("main"), help = rect("description_win"), list = rect("item_win"), item = rect("item_pos");
    draw_member_faces(game, !game.dialogFlg);
    draw_raised_window(game, main, window_panel);
    window_draw(game, {main.x + help.x, main.y + help.y, help.width, help.height}, window_band);
    for (const int y : {65, 462}) draw_win_line(game, main.x + 22, main.y + y, 820, 100);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, u"設定する作戦を選んでください。", main.x + help.x + help.width / 2, main.y + help.y + 5,
                   text_centred | text_outlined);
    drawString_sub(game, u"行動率は 高い ＞ 普通 ＞ 低い ＞ 無し となっています。", main.x + help.x + help.width / 2,
                   main.y + help.y + 27, text_centred | text_outlined);
    // Cards run row by row: card 3 is in column 1 of row 1, 396 to the right and 120 down.
    for (int t = 0; t < tactics; ++t)
        draw_tactic(game, t, main.x + list.x + item.x + 396 * (t % columns),
                    main.y + list.y + item.y + 120 * (t / columns), item.width, item.height);
    draw_list_tab(game, u"作戦", main.x / 2 + 480, true, false, 0);
}

void menu_tactics_ret(gameSystem& game)
{
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_tactics_init(gameSystem& game)
{
    game.show_chr = 0;
    // The cursor is placed before the page is added, so its first step and first drawing already
    // agree with the stored tactic.
    begin_with_member(game);
    PanelMissionCounterAdd(game, 4, 1);
    add_menu(game, menu_tactics_ctrl, menu_tactics_draw, menu_tactics_ret);
}
