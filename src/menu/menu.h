// What others may ask of menus, dialogs, the field's overlay and the title.
#pragma once

#include "state/game.h"

#include <string_view>

// The stack of open menus.
void menu_init(gameSystem& game);
void menu_work_init(gameSystem& game); // empties it
void MenuActTimeClear(gameSystem& game);
bool MenuActTimeEndChk(const gameSystem& game);
int sel_ctrl(gameSystem& game); // steps `selNum` by the direction keys
void item_csr_ctrl(gameSystem& game, int disp_max, int list_max, int mode, int snd);
void analog_item_start_idx_move(gameSystem& game, int ana_key_idx, int start, int dist, int next_dist, int mode,
                                int list_max, int disp_max, int retu, int& idx_start); // by the scroll bar
float BezieCursorMoveGet(const gameSystem& game, int max);

// Dialogs. While one is up, the phase below waits.
void dialog(gameSystem& game, std::u16string_view text);
bool drawDialog(gameSystem& game);
void dialog_style_msg_draw(gameSystem& game, std::u16string_view text, int key);

// Buttons of many screens.
void draw_ptn_key2(gameSystem& game, std::u16string_view text, int x, int y, int key, int idx, int csr, int sel);
void draw_ptn_key_sub(gameSystem& game, std::u16string_view text, int x, int y, int w, int h, int key, int idx, int csr,
                      int sel, int win_mode, int act_sel_draw, int font_sc, int sys_btn_tag);
void menu_ckpt_item_draw(gameSystem& game, int menu_item, int x, int y, int ignored, int menu_item_sel, int key_req,
                         int def_scale);

// The field's overlay.
void cock_waku_draw(gameSystem& game);
void cock_half_wait_init(gameSystem& game);

// Splash and title.
void init_start_draw(gameSystem& game, int mode);
void init_start_end(gameSystem& game);
void draw_title_init(gameSystem& game);
void draw_title(gameSystem& game);
void changeNextPhasePhaTit(gameSystem& game, int selNum, int isTitle);
void title_menu_back(gameSystem& game);

// Screens: `init` opens, `ctrl` reads keys and leaves through `gamPha`, `draw` draws.
void menu_help_init(gameSystem& game);
void menu_help_ctrl(gameSystem& game);
void menu_help_draw(gameSystem& game);
void menu_option_init(gameSystem& game);
void menu_option_ctrl(gameSystem& game);
void menu_option_draw(gameSystem& game);
void menu_setting_ctrl(gameSystem& game);
void menu_setting_draw(gameSystem& game);
void menu_review_ctrl(gameSystem& game);
void menu_review_draw(gameSystem& game);
