/*
 * Runs the field's button menu, one step per call of menu_ctrl. A step goes to the opening or
 * closing animation while one is running, else to the open screen, else to the buttons, so input
 * can't reach a menu that is still moving. The bits of mnuFlg say whether the menu and a screen
 * over it are open, and selMnu holds the chosen entry. Closing takes two stages: start_closing
 * sets the counters, and animate runs them down until it calls close_top_menu, which can also be
 * called directly.
 */
#include "menu/top_menu.h"

#include "core/phases.h"
#include "core/table.h"
#include "data/field_menu.h"
#include "data/menu_texts.h"
#include "effects/effects.h"
#include "field/field.h"
#include "figures/figures.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using Open = void (*)(gameSystem&);
// Indexed by selMnu, so the order has to match the first seven rows of field_menu, from which
// names and locks are read. Three entries share menu_select_init.
constexpr Open first_page[entries_on_page] = {menu_sys_init,    menu_kakin_init,  menu_select_init, menu_memo_init,
                                              menu_select_init, menu_select_init, menu_item_init};

void menuTopObjRelease(gameSystem& game)
{
    for (const SystemPictureId id : {st_bup_p_ptn, sys01_ptn}) free_system_picture(game, id);
}

// Opening: the background comes, then the buttons. Closing: the other way round.
void animate(gameSystem& game)
{
    game.sftKeyChg = label_none;
    // The sign of menuActTimeAdd tells opening from closing. When opening, the pieces wait until
    // the background's counter has come down to 0.
    if (game.menuActTimeAdd < 0) {
        if (game.menuBackFadeTime > 0)
            --game.menuBackFadeTime;
        else
            MenuActTimeCtrl(game);
        return;
    }
    MenuActTimeCtrl(game);
    // The background starts only when the pieces are away. Its counter then climbs from -8 to 0,
    // and reaching 0 closes the menu.
    if (!MenuActTimeEndChk(game)) return;
    if (game.menuBackFadeTime < 0) ++game.menuBackFadeTime;
    if (game.menuBackFadeTime == 0) close_top_menu(game);
}

void open_entry(gameSystem& game)
{
    if (IsMenuLock(game, game.selMnu)) return;
    snd_req_sub(game, confirm_sound, 1);
    // The bit is set before the opener runs and taken back if no screen was added. Left set, it
    // would send each later step to menu_screen_step with nothing there.
    game.mnuFlg |= menu_open;
    game.cptDrw &= ~0x8;
    first_page[game.selMnu](game);
    if (game.delegate_idx == 0) game.mnuFlg &= ~menu_open; // it did not open
    if (game.selMnu == 0) game.pageChgAnimetion = page_steps;
}

// Takes at most one action per step, in this order: close, confirm, tap on a member, tap on an
// entry, next leader. Only a step without any of them moves the cursor.
void step_buttons(gameSystem& game)
{
    if (game.pageChgAnimetion > 0) return;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1 || Input_GetButtonDown(game, pad_y)) {
        snd_req_sub(game, confirm_sound, 1);
        return start_closing(game);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return open_entry(game);
    if (const int character = tapped_member(game); character >= 0) return lead_with(game, character);
    if (const int entry = tapped_entry(game); entry >= 0) {
        // The cursor goes first, because open_entry reads the entry from selMnu.
        set_top_cursor(game, entry);
        return open_entry(game);
    }
    if (Input_GetButtonDown(game, pad_x)) return lead_with_next(game);
    game.selMnu = sel_ctrl(game);
}

}

TopMenu& top_menu(gameSystem& game) { return menu_work(game).top; }

bool shows_top_menu(const gameSystem& game)
{
    const bool screen_open = game.mnuFlg & menu_open;
    // A screen hides the buttons, except that the second page counts as part of the menu until a
    // further screen is opened on it.
    return game.mnuFlg & top_menu_shown && (!screen_open || (game.systemMenuDrawFlg && game.delegate_idx <= 1));
}

bool IsMenuLock(const gameSystem& game, int entry)
{
    constexpr int save = 8, load = 9;
    if (entry == load && game.ttlDsp == 0) return true;
    if (entry == save && game.scr_hensu[word.saving_forbidden] != 0) return true;
    const MenuEntry& shown = row(field_menu, entry);
    // A negative lock_word means that the entry has no lock. Otherwise it opens once the word
    // reaches lock_below: with a limit of 5 it is locked at 4 and open at 5.
    return shown.lock_word >= 0 && game.scr_hensu[shown.lock_word] < shown.lock_below;
}

std::u16string title_of(const gameSystem& game, int character)
{
    const Profile& profile = row(personal_data, character);
    std::u16string_view title = profile.title;
    for (const LaterTitle& later : profile.later_titles) {
        // The search ends at the first title not yet earned, so later_titles must be listed in the
        // order in which the story grants them.
        if (game.scr_hensu[later.word] < later.at_least) break;
        title = later.title;
    }
    return get_pname_chg(game, title);
}

void set_top_cursor(gameSystem& game, int at)
{
    game.selMnu = at;
    set_cursor(game, at, entries_on_page);
}

void close_top_menu(gameSystem& game)
{
    game.map_rewrite_flg = 1;
    game.mnuFlg = 0;
    game.shared_data.key_spr_not_draw = 0;
    game.cptDrw &= ~top_menu_shown;
    game.scr_hensu[word.screen_open] = 0;
    // The press that closed the menu is taken out, so that nothing else in this step acts on it.
    game.joyTrg &= ~long{_KEY_DIR_SOFT1};
    MenuActTimeClear(game);
    top_menu(game).second_page_leaves = false;
    // Screens and pictures are released only in the field phase; in other phases they are left as
    // they are.
    if (game.gamPha == phase_field) {
        kill_menu_ret_all(game);
        menuTopObjRelease(game);
        MapBloomOn(game);
        game.ply_next_pos_wait = 5;
        if (game.menu_open_flg) hard_key_init(game, 18, 1, 2, 0, 0);
    }
    game.sftKeyChg = label_menu;
    game.sftKeyChg2 = label_map;
}

void start_closing(gameSystem& game)
{
    MenuActTimeSet(game, 0, 18, 6, -2, 1, 4);
    --game.menuActTime[3];
    game.menuBackFadeTime = -8;
    game.menuActTimeForceEndCount = 0;
}

// Changes who is seen leading, by the look and its picture: character 2 gets picture 74. The words
// of party_order are not written here.
void lead_with(gameSystem& game, int character)
{
    game.scr_hensu[word.leader_look] = static_cast<short>(character);
    game.image_ptn[1] = static_cast<short>(character + 72);
    fairy_narabi_reset(game);
    snd_req_sub(game, confirm_sound, 1);
}

void lead_with_next(gameSystem& game)
{
    const int members = player_num_get(game);
    const auto order = game.scr_hensu.begin() + word.party_order;
    const auto leader = std::find(order, order + members, game.scr_hensu[word.leader_look]);
    // After the last member comes the first again: with the order 0, 2, 5 and leader 5, the next
    // is 0. A leader who isn't in the order also gives the first.
    if (members > 1) lead_with(game, leader + 1 < order + members ? leader[1] : order[0]);
}

int tapped_entry(const gameSystem& game)
{
    // Panel keys start at 16 and so give -1 here. A negative key passes through, which is why
    // callers test for 0 or more.
    const int key = tapped_key(game);
    return key < entries_on_page ? key : -1;
}

int tapped_member(const gameSystem& game)
{
    const int panel = get_sc_key_idx(game.joyOldOffTrg) - first_panel_key;
    // Key 18 means panel 2. A party of one has nobody to change to, so its panel is not reported.
    const bool known = panel >= 0 && panel < player_num_get(game) && player_num_get(game) > 1;
    return known ? game.scr_hensu[word.formation[panel]] : -1;
}

void menu_ctrl(gameSystem& game)
{
    menu_work(game).last_step = game.sysTim;
    if (game.pageChgAnimetion > 0) --game.pageChgAnimetion;
    const bool busy = game.menu_pos_spd_x != 0 || (game.selMnu == 0 && game.efe_draw_flg != 0);
    game.sftKeyChg = busy ? label_none : label_back;
    if (!MenuActTimeEndChk(game) || game.menuBackFadeTime != 0)
        animate(game);
    else if (game.mnuFlg & menu_open)
        menu_screen_step(game);
    else
        step_buttons(game);
    // This comes after the step, so a menu that has just closed has mnuFlg 0 and adds no bits
    // again.
    game.cptDrw |= game.mnuFlg;
}
