/*
 * Draws the field menu: background, buttons, party panels, gauge, time and money. TopMenuDraw
 * decides which parts are visible, and draw_top_buttons also serves a page that begins with
 * another entry. Nothing here moves the animation on; positions follow from menuActTime and
 * pageChgAnimetion, which are stepped elsewhere. Tap areas are requested while drawing, and only
 * when the menu is at rest with no dialog open, so a moving piece can't be tapped.
 */
#include "core/store.h"
#include "core/table.h"
#include "core/text.h"
#include "data/field_menu.h"
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "script/script.h"

#include <cmath>
#include <cstdlib>

namespace {

constexpr int page_covered = ask_menu | 0x2000 | ask_question; // a screen lies over the menu

// How far a piece still is from its place: it comes ever faster.
float away(const gameSystem& game, int slot)
{
    // The distance is 378 to the power of t/18: 378 at 18, about 19 at 9 and about 1.4 at 1. The
    // formula would give 1 at 0, so that case is set apart to let the piece reach its exact place.
    const int t = game.menuActTime[slot];
    return t == 0 ? 0 : std::exp(std::log(378.0f) * static_cast<float>(t) / 18);
}

// All three counters have to be at 0: the pieces, the turning of the page and the background.
bool is_still(const gameSystem& game)
{
    return MenuActTimeEndChk(game) && game.pageChgAnimetion == 0 && game.menuBackFadeTime == 0;
}

void draw_background(gameSystem& game)
{
    if (game.scut_save_flg)
        draw_menu_back_alpha(game, get_fade_ofsY(game).ground_alpha);
    else
        draw_menu_back(game, -1);
}

void draw_values(gameSystem& game, int character, int x, int y)
{
    // Hit points are split over two words and have to be joined before use.
    const int hp = sint_get2(game.scr_hensu, word.hp_low[character], word.hp_high[character]);
    const int most = chr_para_get(game, character, 8);
    __setColor(game, brown);
    game.font_size = 26;
    drawString_sub(game, get_chr_name(game, character), x + 423, y + 8, text_centred);
    game.font_size = 15;
    drawString_sub(game, title_of(game, character), x + 513, y + 87, text_centred);
    game.font_size = 19;
    // The level is stored counting from 0, so a stored 9 is shown as 10.
    drawString_sub(game, u"LV " + number_text(game.scr_hensu[word.level[character]] + 1), x + 378, y + 47, text_plain);
    drawString_sub(game, u"HP " + number_text(hp) + u"/" + number_text(most), x + 470, y + 47, text_plain);
    stat_gauge_draw_sub(game, hp, most, x + 378, y + 73, 0, 62, 270, 100, 100, 100);
}

void TopMenuCharaDraw(gameSystem& game, int character, int x, int y, int panel)
{
    constexpr int first_face = 1507, leader_mark = 674, corner_top = 958, corner_bottom = 963, w = 680, h = 120;
    draw_raised_window(game, {x, y, w, h}, window_box);
    draw_ptn_sub(game, first_face + character, x + 6, y + 6, 100, 100, 0);
    draw_ptn_sub(game, corner_top, x, y, 100, 100, 0);
    draw_ptn_sub(game, corner_bottom, x, y + h - get_ptn_height(game, corner_bottom), 100, 100, 0);
    draw_values(game, character, x, y);
    // The leader gets a mark and no tap area, since tapping would change nothing. The others
    // request key 16 plus their panel, which tapped_member turns back into a character.
    if (game.scr_hensu[word.leader_look] == character)
        draw_ptn_sub(game, leader_mark, x + 648, y + 46, 100, 100, 0);
    else if (is_still(game) && !game.dialogFlg)
        sys_key_req(game, KEY_DIR_0 + first_panel_key + panel, x, y, w, h, 2);
}

void draw_party(gameSystem& game)
{
    constexpr int faint = 12; // where somebody may still join
    for (int k = 0; k < 4; ++k) {
        const int character = k < player_num_get(game) ? game.scr_hensu[word.formation[k]] : -1;
        // Panel 2 uses slot 0, panels 1 and 3 slot 1, and panel 0 slot 2. The upper two come from
        // above and the lower two from below. At rest the panels are 128 apart, starting at 34.
        const int slid = static_cast<int>(away(game, std::abs(2 - k)) * (k <= 1 ? -1 : 1)), y = 34 + 128 * k + slid;
        if (character >= 0)
            TopMenuCharaDraw(game, character, 267, y, k);
        else
            window_draw(game, 267, y, 680, 120, window_box, 1, 100, faint);
    }
}

// Draws one button of either page. Entries 0 to 6 are the first page and 7 to 13 the second, so
// entry 9 is place 2 on the second. Alpha and brightness are percentages.
void TopMenuButtonDraw(gameSystem& game, int entry, float x, float y, int alpha, int brightness)
{
    constexpr int face = 852, lit_face = 853, attention = 741, quests = 3;
    const int place = entry % entries_on_page;
    // While the second page leaves, the callers pass entries of the first, and this flag keeps the
    // second page's labels on them.
    const bool second = entry >= entries_on_page || top_menu(game).second_page_leaves, locked = IsMenuLock(game, entry);
    const MenuEntry& shown = field_menu[place + (second ? entries_on_page : 0)];
    const bool cursor = game.selNum == place && IsKeyPad(game) && is_still(game);
    // A locked button is darkened to 50 but keeps its key; open_entry is what turns the tap away.
    const int key = is_still(game) && !game.dialogFlg ? KEY_DIR_0 + place : 0, shade = locked ? 50 : brightness;
    const int sunk = draw_menu_icon_buttonF(game, cursor ? lit_face : face, x, y, 100, key, alpha, shade,
                                            static_cast<int>(x), static_cast<int>(y) - 10, 204, 78);
    const float left = x + static_cast<float>(sunk), top = y + static_cast<float>(sunk);
    if (shown.icon >= 0) draw_ptn_sub2F(game, shown.icon, left + 7, top + 5, 70, 70, 0, alpha, shade);
    // Alpha is turned from 0 to 100 into 0 to 255, so 50 becomes 127.
    __setColor(game, locked ? grey : cursor ? yellow : white, alpha * 255 / 100);
    game.huti_col = 0;
    game.huti_alpha = 255;
    game.font_size = 19;
    drawString_subF(game, shown.name, left + 64, top + 21, locked ? text_plain : text_outlined);
    // The mark stands just behind the name, so its place depends on the width of the text at the
    // font size set above.
    if (!second && place == quests && sub_quest_to_report(game))
        draw_ptn_sub2F(game, attention, left + 68 + static_cast<float>(str_getWidth(game, shown.name)), top + 14, 80,
                       80, 0, alpha, 100);
}

}

void draw_top_buttons(gameSystem& game, int first)
{
    // The page that goes is the other one: a first entry of 0 gives 7, and 7 gives 0. The counter
    // a runs from 12 to 0 during a turn, and steps is how much of it is done.
    const int a = game.pageChgAnimetion, steps = page_steps - a, leaving = entries_on_page - first;
    for (int i = 0; i < entries_on_page; ++i) {
        const float slid = away(game, std::abs(3 - i)) * (i <= 3 ? -1 : 1);
        // The old page moves right and down while it fades. Halfway, with a at 6, both pages are
        // at 50 percent; at 0 only the new one is drawn, in its final place.
        if (a > 0)
            TopMenuButtonDraw(game, leaving + i, static_cast<float>(12 + 4 * steps),
                              static_cast<float>(54 + 78 * i + 2 * steps), a * 100 / page_steps, a * 100 / page_steps);
        TopMenuButtonDraw(game, first + i, static_cast<float>(12 - 4 * a),
                          static_cast<float>(54 - 2 * a + 78 * i) + slid, steps * 100 / page_steps, 100);
    }
}

void TopMenuDraw(gameSystem& game, int mode, int requests)
{
    draw_background(game);
    const bool full_screen = game.sub_cock_draw_cancel_flg != 0;
    // A covering screen hides the menu unless systemMenuDrawFlg keeps it in view. In that case the
    // party and the money are drawn, but not the first page's buttons.
    if (!(requests & page_covered) || (game.systemMenuDrawFlg && !full_screen)) {
        game.shadow_col = 0;
        game.shadow_alpha = 255;
        if (!game.systemMenuDrawFlg) draw_top_buttons(game, 0);
        draw_party(game);
        // Gauge and money share slot 1, so they come in from below together.
        const int slid = static_cast<int>(away(game, 1));
        if (game.scr_hensu[word.story] >= gauge_known) DivineGaugeDraw(game, 264, 544 + slid, 829, 547 + slid, 596);
        menu_time_gold_drawF(game, 266, 572 + slid, 0, true, false);
    } else if (mode == 0 && !full_screen && game.item_use_mode == 0) {
        party_stat_draw(game, -1, -1, 0, 0, 0, 0);
    }
    req_flush(game);
    g2d_req_init(game, game.layer_zoom[game.cam_layer]);
    game.clip_enable_flg = true;
}
