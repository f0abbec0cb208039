// What others may ask of menus, dialogs, the field's overlay and the title.
#pragma once

#include "state/game.h"

#include <span>
#include <string_view>

// --- The stack of open menus: only the top one runs ---

enum { menu_open = 0x10, top_menu_shown = 0x20 }; // bits of `mnuFlg`
enum MenuStep { menu_control, menu_draw, menu_back };
void menu_init(gameSystem& game);
void menu_work_init(gameSystem& game); // empties it
void add_menu(gameSystem& game, Delegate control, Delegate draw, Delegate back);
void kill_menu(gameSystem& game); // the return function of a menu closes it with this
void kill_menu_all(gameSystem& game);
void kill_menu_ret_all(gameSystem& game); // each is told to return
void menu_exec(gameSystem& game, MenuStep step);
void menu_screen_step(gameSystem& game); // control, or return when the back key says so

// From the field; what opens closes the quick menu, unless the player keeps it.
void open_top_menu(gameSystem& game);
void open_save_screen(gameSystem& game);
void open_save_point(gameSystem& game);
void open_screen(gameSystem& game, int phase); // one that comes back to where it was opened ...
void close_screen(gameSystem& game);           // ... with this
void toggle_quick_menu(gameSystem& game);

// Four clocks by which the top menu opens and closes.
void MenuActTimeSet(gameSystem& game, int start, int end, int wait, int wait_step, int add, int count);
void MenuActTimeCtrl(gameSystem& game);
void MenuActTimeClear(gameSystem& game);
bool MenuActTimeEndChk(const gameSystem& game);

// A panel that comes down and goes up again.
void panel_comes(gameSystem& game);
void panel_leaves(gameSystem& game);
enum class SlideStep { rests, moves, has_left };
struct PanelPlace {
    int offset_y, ground_alpha;
};
SlideStep menu_fade_update(gameSystem& game);
PanelPlace get_fade_ofsY(const gameSystem& game);

// --- Cursors and pages ---

// `selNum` among so many entries: a column, a row, or a grid whose rows and columns close on themselves.
void set_cursor(gameSystem& game, int at, int entries, int columns = 1);
int sel_ctrl(gameSystem& game);    // steps it by the direction keys
void start_list(gameSystem& game); // the list on screen is at its beginning, and nothing slides
void item_csr_ctrl(gameSystem& game, int disp_max, int list_max, int columns, int snd); // on itemIdx, itemIdxSta
void item_csr_move_sub(gameSystem& game, int& cursor, int& first, int rows, int entries, int columns, bool with_sound);
// Lists whose pages slide: the cursor goes on to the next page, and so do the page arrows.
void item_csr_ctrl3(gameSystem& game, int rows, int entries, int columns, int& cursor, int& first);
// The same on itemIdx for pages that `flick_start` turns: `flick_dir` becomes -1 or 1 when the cursor leaves its page,
// and itemIdx may lie past the end until the page has turned. True when the cursor went round within the page.
bool list_ctrl(gameSystem& game, int columns, int per_page, int& flick_dir);
int tab_ctrl(gameSystem& game, int tabs, int& tab); // -1 up, 1 down, 0 otherwise
bool get_ok_key(const gameSystem& game, long keys); // a tap, confirm or back
int tapped_key(const gameSystem& game);             // the numbered soft key, -1 none or while direction keys are held

enum class PageFlick { none, slides, past_end, past_start };
int get_flick_dir(gameSystem& game); // -1 the page before, 1 the next
PageFlick menu_flick_chk(gameSystem& game, int page, int last);
PageFlick menu_flick_itemIdx_chk(gameSystem& game, int per_page);
bool menu_flick_ctrl(gameSystem& game, int& page, int step); // true when the slide has ended
void menu_flic_itemIdx_ctrl(gameSystem& game, int per_page);
void page_window_draw(gameSystem& game, int x, int y, int width, int spacing, int pages, int page, int offset,
                      int distance);
int page_window_touch_ctrl(gameSystem& game, int x, int y, int width, int spacing,
                           int pages); // 1 + the page tapped, or 0
void menu_allow_draw(gameSystem& game, int left_x, int right_x, int y);
void page_slot_draw(gameSystem& game, int x, int y, int per_page);
void draw_item_bar_analog(gameSystem& game, int x, int y, int height, int content, int shown, int position);
void analog_item_start_idx_move(gameSystem& game, int ana_key_idx, int start, int dist, int mode, int list_max,
                                int disp_max, int retu, int& idx_start); // by the scroll bar
float BezieCursorMoveGet(const gameSystem& game, int max);

// Dialogs. While one is up, the phase below waits.
void dialog(gameSystem& game, std::u16string_view text);
bool drawDialog(gameSystem& game);
void dialog_style_msg_draw(gameSystem& game, std::u16string_view text, int key);
void menu_dialog_draw(gameSystem& game, std::span<const std::u16string_view> lines, int ok_key);

// A question with two answers: draw it, and ask each step. The cursor is `selAsk`; the back key says no.
enum class Answer { open, no, yes };
void sel_dialog_draw(gameSystem& game, int question_id, int first_key);
Answer dialog_ctrl(gameSystem& game, int first_key, bool show_choice = false);

// Buttons of many screens.
void draw_ptn_key2(gameSystem& game, std::u16string_view text, int x, int y, int key, int idx, int csr, int sel);
void draw_ptn_key_sub(gameSystem& game, std::u16string_view text, int x, int y, int w, int h, int key, int idx, int csr,
                      int sel, int win_mode, int act_sel_draw, int sys_btn_tag);
void menu_ckpt_item_draw(gameSystem& game, int menu_item, int x, int y, int menu_item_sel, int key_req, int def_scale);

struct ButtonData {
    int win_x, win_y;
    bool active;
    int keyID, rgb;
};
int button_draw(gameSystem& game, int w, int h, const ButtonData& data, int color);
void text_button_draw(gameSystem& game, std::u16string_view text, RectInt box, int style, bool active, int key,
                      int size);
void text_button_draw(gameSystem& game, std::u16string_view text, int x, int y, int w, bool active, int key, int rgb);
void description_draw(gameSystem& game, std::span<const std::u16string_view> lines, int x, int y, int w);
void description_draw(gameSystem& game, std::span<const std::u16string_view> lines); // in the lists' own window
void empty_cell_draw(gameSystem& game, int x, int y, int w, int h);                  // where a list has nothing
void item_icon_draw(gameSystem& game, int icon, int x, int y, int rgb, int amount);  // -1 shows no amount
void item_name_draw(gameSystem& game, std::u16string_view name, int x, int y, int w, int rgb);
void item_price_draw(gameSystem& game, int icon, int price, int x, int y, int rgb);
void item_atk_draw(gameSystem& game, int value, int more, int x, int y, int rgb, bool defence);

// Gauges: `natural` is the width of the trough's picture.
void stat_gauge_draw_sub(gameSystem& game, long value, long most, int x, int y, int style, int natural, int width,
                         int alpha, int rgb, int height);
constexpr int gauge_known = 135; // in the story
void DivineGaugeDraw(gameSystem& game, int x, int y, int valueX, int valueY, int width);
void vol_gage_draw(gameSystem& game, int value, int most, int x, int y, int width);
// Money, stones, coins and time played: `mode` 0 of this game, 1 of none, from 2 on of a saved game in the list.
void menu_time_gold_drawF(gameSystem& game, int x, int y, int mode, bool shadow, bool centred);
void simple_status_base_draw(gameSystem& game, int x, int y, int character);
void simple_status_bar_draw(gameSystem& game, int x, int y, int hp, int max_hp);

void ply_stat_one_draw(gameSystem& game, int x, int y, int slot, int mode, bool active,
                       bool tagged);          // a member's panel
void ply_stat_one_draw_sub(gameSystem& game); // all panels of the battle
// The party below a menu: `cursor` 99 marks all but the `locked` one; `key` is the soft key of the first panel.
void party_stat_draw(gameSystem& game, int cursor, int locked, int mode, int key, int offset_x, int offset_y);

// The field's overlay.
void cock_disp(gameSystem& game);
void cock_waku_draw(gameSystem& game);
void cock_half_wait_init(gameSystem& game);

// The top menu, open while `mnuFlg` is not 0.
void menu_ctrl(gameSystem& game);
void TopMenuDraw(gameSystem& game, int mode, int requests);
bool shows_top_menu(const gameSystem& game); // no screen lies over its buttons
int TopMenuIconAlphaGet(gameSystem& game);   // of the field's buttons, per cent; steps their fading
int get_top_field_menu_icon_alpha(const gameSystem& game);

// Splash and title.
void init_start_draw(gameSystem& game);
void init_start_end(gameSystem& game);
void draw_title_init(gameSystem& game);
void free_title_pictures(gameSystem& game); // also its logo
void draw_title(gameSystem& game);
void draw_title_card(gameSystem& game, int x, int y, int width, int height); // the logo before its valley
void changeNextPhasePhaTit(gameSystem& game, int selNum);
void draw_menu_back(gameSystem& game, int steps); // behind full-screen menus; -1 as the top menu fades
void draw_menu_back_alpha(gameSystem& game, int alpha);
void title_menu_back(gameSystem& game);

// Screens: `init` opens, `ctrl` reads keys and leaves through `gamPha`, `draw` draws.
void menu_help_init(gameSystem& game);
void menu_help_ctrl(gameSystem& game);
void menu_help_draw(gameSystem& game);
void menu_item_init(gameSystem& game);
void menu_item_ctrl(gameSystem& game); // these four are lists of the battle, too
void menu_item_draw(gameSystem& game);
void menu_stat_skill_ctrl(gameSystem& game);
void menu_stat_skill_draw(gameSystem& game);
void open_skill_tab(gameSystem& game, int tab); // of `show_chr`
void menu_memo_init(gameSystem& game);          // quests
void menu_narabi_init(gameSystem& game);
void menu_tactics_init(gameSystem& game);
void menu_stat_skill_init(gameSystem& game);
void menu_role_init(gameSystem& game);
void menu_soubi_init(gameSystem& game);
void menu_custom_init(gameSystem& game);
void menu_stat_init(gameSystem& game);
void menu_zukan_init(gameSystem& game);
void menu_kakin_init(gameSystem& game);                    // of a save point
void menu_shop_init(gameSystem& game, int mode, int shop); // a `shop_opening`
void menu_shop_ctrl(gameSystem& game);
void menu_shop_draw(gameSystem& game);
void item_use_windows_draw(gameSystem& game); // on whom, and how many of it
// Naming a member in the middle of a message; `ctrl` answers false when the name is given.
void name_input_init(gameSystem& game, int character);
bool name_input_ctrl(gameSystem& game);
void name_input_draw(gameSystem& game);
// Over the field, not in the top menu; travel: `mode` 0 so, 1 from a message.
void menu_world_map_init(gameSystem& game);
void menu_world_map_ctrl(gameSystem& game, int mode);
void menu_world_map_draw(gameSystem& game, int mode);
bool refuses_travel(gameSystem& game); // where no magic carries anybody away, and says so
void PanelMissionInit(gameSystem& game);
void PanelMissionCtrl(gameSystem& game);
void PanelMissionDraw(gameSystem& game);
void RouletteInit(gameSystem& game);
void RouletteCtrl(gameSystem& game);
void RouletteDraw(gameSystem& game);
void menu_option_init(gameSystem& game);
void menu_option_ctrl(gameSystem& game);
void menu_option_draw(gameSystem& game);
void menu_setting_ctrl(gameSystem& game);
void menu_setting_draw(gameSystem& game);
void review_jump_set(gameSystem& game); // opens the page for reviews
void menu_review_ctrl(gameSystem& game);
void menu_review_draw(gameSystem& game);
