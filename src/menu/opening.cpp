// Opens menus and screens from the field.
#include "core/phases.h"
#include "effects/effects.h"
#include "field/field.h"
#include "figures/figures.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

// Copies where the player stands and looks into scr_hensu when a menu opens; the values do not
// follow later moves.
void remember_place(gameSystem& game)
{
    const int p = game.plyIdx;
    game.scr_hensu[word.player_x] = game.gchr_object_x[p];
    game.scr_hensu[word.player_y] = game.gchr_object_y[p];
    game.scr_hensu[word.player_facing] = game.gchr_muki[p];
}

// What every menu of the field begins with.
void open_menu(gameSystem& game, int shown, int menu)
{
    game.mnuFlg = shown;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.scr_hensu[word.screen_open] = 1;
    game.selMnu = menu;
    start_list(game); // no menu closes while a page slides, and a screen may have closed before its page had turned
    remember_place(game);
    game.player_max = player_num_get(game);
    game.show_chr = 0;
    game.jidou_muki = -1;
    game.sub_cock_draw_cancel_flg = 0;
    game.shared_data.key_spr_not_draw = 1;
    cock_half_wait_init(game);
    ply_next_pos_init(game);
}

void close_quick_menu(gameSystem& game)
{
    // With the option set, the quick menu stays as it is, open or not.
    if (!game.sys_save[option.keep_quick_menu]) game.menu_open_flg = false;
}

// A menu of the top menu that opens without it, and leads back to the field.
void open_shortcut(gameSystem& game, int menu, void open(gameSystem&))
{
    open_menu(game, menu_open | top_menu_shown, menu);
    load_system_picture(game, st_bup_p_ptn);
    game.scut_save_flg = 1;
    draw_2d_req_init(game);
    MapBloomOff(game);
    MapNameEffectClear(game);
    // Runs after the common preparation, so what the menu sets for itself stands.
    open(game);
    close_quick_menu(game);
    sys_key_req_init(game);
    game.not_flip_cnt = 1;
}

}

void open_top_menu(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    open_menu(game, top_menu_shown, 6);
    draw_2d_req_init(game);
    set_cursor(game, 6, entries_on_page);
    game.sub_menu_flg = 0;
    game.systemMenuDrawFlg = false;
    game.menuBackFadeTime = 8;
    game.menuActTimeForceEndCount = 0;
    game.pageChgAnimetion = 0;
    close_quick_menu(game);
    MenuActTimeSet(game, 18, 0, 0, 2, -1, 4);
    load_system_picture(game, st_bup_p_ptn);
    load_system_picture(game, sys01_ptn);
    sp_chr_save(game);
    wep_work_err_chk(game);
    MapBloomOff(game);
    MapNameEffectClear(game);
    game.map_name_pha = 0;
    game.mini_map_alpha = 255;
}

void open_save_screen(gameSystem& game)
{
    open_shortcut(game, 8, menu_save_init);
    game.selSys = 1;
    panel_comes(game);
}

void open_save_point(gameSystem& game) { open_shortcut(game, 1, menu_kakin_init); }

// Pairs with close_screen, which goes back to the phase kept here. There is one place to keep it,
// so a screen opened from another screen overwrites the way back to the field.
void open_screen(gameSystem& game, int phase)
{
    game.bk_gamPha = game.gamPha;
    game.gamPha = phase;
    game.jidou_muki = -1;
    game.not_flip_cnt = 1;
    close_quick_menu(game);
}

// Takes back what a screen has set up: the missions page, for one, changes the key labels and
// switches the bloom off, and both return here. It relies on bk_gamPha still holding the phase
// from before the screen.
void close_screen(gameSystem& game)
{
    game.shared_data.key_spr_not_draw = 0;
    game.sftKeyChg = label_menu;
    game.sftKeyChg2 = label_map;
    game.not_flip_cnt = 1;
    game.ply_next_pos_wait = 5;
    game.gamPha = game.bk_gamPha;
    // Forgets the press that closed the screen, so that the field does not act on it as well.
    clearKeyData(game);
    MapBloomOn(game);
}

// The flag is flipped first and the rest depends on its new value. The animation starts both ways,
// whereas the cursor and the key layout are set on opening alone.
void toggle_quick_menu(gameSystem& game)
{
    constexpr int animation = 10, layout = 18;
    game.pad_chg_wait = 5;
    ply_next_pos_init(game);
    snd_req_sub(game, confirm_sound, 1);
    game.menu_open_flg = !game.menu_open_flg;
    game.menu_open_anime = animation;
    if (!game.menu_open_flg) {
        sys_key_req_init(game);
        game.shared_data.key_spr_not_draw = 0;
        return;
    }
    game.selMnu = 4;
    game.cock_draw_alpha = 100;
    game.not_flip_cnt = 1;
    // The missions page puts back this same layout when it leaves.
    hard_key_init(game, layout, 1, 2, 0, 0);
}
