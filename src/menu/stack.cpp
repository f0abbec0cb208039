// The stack of open menus: each level has a control, a drawing and a return function, and only the top one runs.
#include "effects/effects.h"
#include "input/input.h"
#include "menu/menu.h"
#include "sound/sound.h"

#include <cmath>

namespace {

constexpr int most_animation_steps = 51, slide_steps = 8;

// The last menu has closed: the top menu shows again, or the field if a shortcut had opened that one.
void back_to_top_menu(gameSystem& game)
{
    if (game.scut_save_flg) {
        game.scut_save_flg = 0;
        MenuActTimeSet(game, 18, 18, 0, 0, 1, 4);
        --game.menuActTime[0]; // the next step ends it
        game.not_flip_cnt = 1;
        MapBloomOn(game);
    } else {
        game.map_rewrite_flg = 1;
        game.sftKeyChg2 = label_none;
        game.mnuFlg &= ~menu_open;
    }
}

}

void menu_init(gameSystem& game) { menu_work_init(game); }

void menu_work_init(gameSystem& game)
{
    game.menu_func_tbl = {};
    game.delegate_idx = 0;
    game.menu_ret_req_flg = game.menu_ret_cancel_flg = game.menu_ret_snd_cancel_flg = 0;
}

void add_menu(gameSystem& game, Delegate control, Delegate draw, Delegate back)
{
    if (game.delegate_idx < static_cast<int>(game.menu_func_tbl.size()))
        game.menu_func_tbl[game.delegate_idx++] = {control, draw, back};
    game.joyTrg = 0; // the tap that opens a menu is not for it
}

void kill_menu(gameSystem& game)
{
    if (game.delegate_idx > 0) game.menu_func_tbl[--game.delegate_idx] = {};
}

void kill_menu_all(gameSystem& game)
{
    while (game.delegate_idx > 0) kill_menu(game);
}

void kill_menu_ret_all(gameSystem& game)
{
    while (game.delegate_idx > 0) {
        const int level = game.delegate_idx;
        game.menu_func_tbl[level - 1].back(game);
        if (game.delegate_idx == level) kill_menu(game); // every return function should have done so
    }
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.map_rewrite_flg = 1;
    game.mnuFlg &= ~menu_open;
}

void menu_exec(gameSystem& game, MenuStep step)
{
    if (game.delegate_idx == 0) return;
    const MenuLevel top = game.menu_func_tbl[game.delegate_idx - 1];
    game.menu_func_exec_idx = step;
    (step == menu_control ? top.control : step == menu_draw ? top.draw : top.back)(game);
}

void menu_screen_step(gameSystem& game)
{
    game.cptDrw |= 0x2;
    const bool back = game.joyOldOffTrg & _KEY_DIR_SOFT1 || game.menu_ret_req_flg;
    if (!back || game.menu_ret_cancel_flg || game.menu_pos_spd_x != 0) return menu_exec(game, menu_control);
    game.menu_ret_req_flg = 0;
    menu_exec(game, menu_back);
    if (!game.menu_ret_snd_cancel_flg) snd_req_sub(game, confirm_sound, 1);
    game.menu_ret_snd_cancel_flg = 0;
    if (game.delegate_idx == 0) back_to_top_menu(game);
    clearKeyData(game); // the key that closed this menu must not close the next one, too
}

void MenuActTimeSet(gameSystem& game, int start, int end, int wait, int wait_step, int add, int count)
{
    game.menuActTimeAdd = static_cast<short>(add);
    for (int i = 0; i < std::min(count, 4); ++i) {
        game.menuActTime[i] = static_cast<short>(start);
        game.menuActTimeEnd[i] = static_cast<short>(end);
        game.menuActTimeWait[i] = static_cast<short>(wait + i * wait_step);
    }
}

void MenuActTimeCtrl(gameSystem& game)
{
    for (int i = 0; i < 4; ++i) {
        if (game.menuActTimeWait[i] > 0)
            --game.menuActTimeWait[i];
        else if (game.menuActTime[i] != game.menuActTimeEnd[i])
            game.menuActTime[i] += game.menuActTimeAdd;
    }
    if (++game.menuActTimeForceEndCount < most_animation_steps) return;
    MenuActTimeClear(game);
    game.menuBackFadeTime = 0;
}

bool MenuActTimeEndChk(const gameSystem& game) { return game.menuActTime == game.menuActTimeEnd; }

void MenuActTimeClear(gameSystem& game)
{
    game.menuActTime = game.menuActTimeWait = game.menuActTimeEnd = {};
    game.menuActTimeAdd = game.menuActTimeForceEndCount = 0;
}

void panel_comes(gameSystem& game) { game.menuFadeTime = game.menuFadeTime2 = 8; }
void panel_leaves(gameSystem& game) { game.menuFadeTime = game.menuFadeTime2 = -8; }

// In: first the background fades in, then the panel comes down. Out: the other way round.
SlideStep menu_fade_update(gameSystem& game)
{
    short &panel = game.menuFadeTime, &ground = game.menuFadeTime2;
    if (panel == 0 && ground == 0) return SlideStep::rests;
    if (panel + ground > 0) {
        --(ground > 0 ? ground : panel);
        return SlideStep::moves;
    }
    ++(panel < 0 ? panel : ground);
    return panel == 0 && ground == 0 ? SlideStep::has_left : SlideStep::moves;
}

PanelPlace get_fade_ofsY(const gameSystem& game)
{
    const int panel = game.menuFadeTime, ground = game.menuFadeTime2;
    if (panel == 0 && ground == 0) return {0, 100};
    const bool in = panel + ground > 0;
    const double distance = game.screen_ofy + 603, at = in ? panel : panel + slide_steps;
    const int alpha = (in ? slide_steps - ground : -ground) * 100 / slide_steps;
    return {-static_cast<int>(std::exp(std::log(distance) * at / slide_steps)), alpha};
}
