// What others may ask of touches, soft keys, pads and drags.
#pragma once

#include "core/keys.h"
#include "state/game.h"

#include <string_view>

// The input work of a logic step, in this order.
void onTouchEvent(gameSystem& game);      // shown steps only
void double_touch_ctrl(gameSystem& game); // shown steps only
void sys_touch_ctrl(gameSystem& game);
void key_ctrl(gameSystem& game);
void check_dim_key_get(gameSystem& game); // these two while `joy_wait` is 0
void dim_key_move_ctrl(gameSystem& game);
void begin_key_registration(gameSystem& game);
void key_proc(gameSystem& game); // auto-repeat, before the screen of the step
void end_key_registration(gameSystem& game);

// Start and reset.
void sys_key_init(gameSystem& game);
void sys_key_req_init(gameSystem& game);
void sys_key_work_init(gameSystem& game);
void key_buf_clear(gameSystem& game);
void clearKeyData(gameSystem& game);
void touch_pos_clr(gameSystem& game);
void key_old_posi_work_init(gameSystem& game);

// Soft keys: a screen registers its touch rectangles in every step.
void sys_key_req(gameSystem& game, int row, int x, int y, int w, int h, int proc_prog);
void sys_key_req_num_tag(gameSystem& game, int num, int tag); // of the next one, for the key cursor
void _setSoftLabel(gameSystem& game, int mode, std::u16string_view text, int code);
bool IsKeyOshikomi(const gameSystem& game, int row);   // is the key held down, so that its face sinks
int get_sc_key_idx(long mask);                         // the lowest numbered key, -1 none
enum { pad_a = 4, pad_b, pad_x, pad_y, pad_r, pad_l }; // after the four directions
bool IsButtonDownSoftKey(const gameSystem& game, int code);
bool OnTap(const gameSystem& game, long key, int sftKey);
void double_touch_init(gameSystem& game, int mode);
bool double_touch_chk(const gameSystem& game, int finger);

// Keyboard, gamepads, and the cursor that they move over the numbered keys.
void onKeyEventBack(gameSystem& game, int mode);
void onKeyEventMenu(gameSystem& game);
bool IsKeyPad(const gameSystem& game); // keys drive the menus: draw cursor frames
void xplay_ctrl(gameSystem& game);
void vib_time_set(Rules& game, int time);
bool Input_GetButtonDown(const gameSystem& game, int no);
void icade_btn_data_init(gameSystem& game);
bool icade_btn_data_init_chk(const gameSystem& game);
void icade_joy_data_work_set(gameSystem& game);
void icase_joy_act_req(gameSystem& game, int option_byte, int type);
bool icade_move_key_on(const gameSystem& game);
int icade_key_csr_get(gameSystem& game, int csr);
int icade_col_par_get(const gameSystem& game);
int b_icade_col_par_get_sub(int wait, int time);

// Drag areas. `drag_ctrl` answers what the finger does.
enum Drag {
    drag_none = 0,
    drag_moving = 1,
    flick_right = 2,
    flick_up = 6,
    flick_left = 10,
    flick_down = 14,
    drag_tap = 18,
    drag_cancelled = 19
}; // flicks: + 0 to 3 by strength
struct DragResult {
    int code = drag_none;
    int move_x = 0, move_y = 0; // since the touch went down
    int cell = -1;              // the key cell that was tapped
    int at_x = -1, at_y = -1;   // from the area's corner
};
struct DragCells {
    int ofx = 0, ofy = 0, max = 0, xlen = 1, width = 0, height = 0, addx = 0, addy = 0;
};
void drag_area_set_sub(gameSystem& game, int drag_id, RectInt area, const DragCells& cells = {});
DragResult drag_ctrl(gameSystem& game, int drag_id, bool flick_on, int flick_time, int dist);
void drag_ctrl_start_pos_set(gameSystem& game, int drag_id, int ofx, int ofy);
void drag_ctrl_wait_set(gameSystem& game, int drag_id, int wait);
void flick_draw(gameSystem& game);
void flick_start(gameSystem& game, int flick_dir, int disp_max, int list_width);
void flick_update(gameSystem& game, int size);
void flick_end(gameSystem& game);

// Lists that are dragged and flicked.
void drag_button_init(gameSystem& game, int drag_id, int width, int height, int list_all_num, int dsp_max, int retu,
                      int idx);
int drag_button_ctrl(gameSystem& game, int drag_id, int& list_start, int& list_idx, bool flick_on, int dist);
bool drag_button_draw_ctrl(const gameSystem& game, int drag_id, int& y, int& list_start); // moving: where to draw
bool drag_button_stat_chk(const gameSystem& game, int drag_id);                           // is it moving
void drag_button_idx_chk(gameSystem& game, int drag_id, int list_start);
int item_list_ctrl_sub(gameSystem& game, int now_sel, int sel_sta, int chk_key_str, int chk_key_max, int sel_mode,
                       int slot);
bool drag_list_ctrl(gameSystem& game, int start, int dist, int list_max, int disp_max);

// The key cursor over a free layout of buttons; `hard_key_now` is the button under it.
void hard_key_init(gameSystem& game, int layout, int x, int y, int max_x, int max_y);
void hard_key_data_init(gameSystem& game, int layout, int button);
void hard_key_move(gameSystem& game, int button);
void hard_key_ctrl(gameSystem& game, bool with_sound);

// The corner buttons and the field's own controls.
void SoftKeyDraw(gameSystem& game);
void menuSoftButtonDraw(gameSystem& game, int iconIdx, int mjIdx, int buttonMode, int key, int rgb);
int draw_menu_icon_button(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha, int rgb_alpha,
                          int key_x, int key_y, int key_wh, int key_ht);
int draw_menu_icon_buttonF(gameSystem& game, int ptn, float x, float y, int scale, int key_req, int alpha,
                           int rgb_alpha, int key_x, int key_y, int key_wh, int key_ht);
void draw_zoom_type_button(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha, int rgb_alpha);
int get_tap_icon_scale(gameSystem& game, int ptn, int scale, int key_req);
bool soft_all_chg_chk(const gameSystem& game);
int select_btn_typ_get(const gameSystem& game); // the face of the field's action button, 0 none
void select_btn_draw(gameSystem& game, int btnTyp, int wx, int wy, int alpha);
void pad_chg_draw(gameSystem& game, int alpha, int ofsx, int ofsy);
void pad_chg_chk(gameSystem& game);
int pad_percent(int control_mode);                    // the size of the pad
void key_pos_chg(gameSystem& game, int ofx, int ofy); // where the pad lies; 9999 leaves a value
void key_pos_save(gameSystem& game, int x, int y);
