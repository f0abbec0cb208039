// The buttons over the field: the action button, the pad, the quick menu and the corner.
#include "core/fixed_math.h"
#include "core/phases.h"
#include "core/table.h"
#include "data/buttons.h"
#include "data/pad.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"

#include <algorithm>
#include <cmath>

namespace {

// All but frame_size are numbers of pictures; frame_size is the side in pixels used for touch,
// centring and the cursor.
constexpr int frame = 950, frame_size = 72, toggle_frame = 949, badge = 741, lock = 830;

bool starts_battle(const gameSystem& game) { return game.map_effect_mode == 1; }
bool has_pad(const gameSystem& game) { return game.sys_save[option.control_mode] >= control_pad; }
// Moves the menu at the right edge 54 pixels further out, unless kadomaruFlg is set.
int round_corner(const gameSystem& game) { return game.kadomaruFlg ? 0 : 54; }

bool player_is_hidden(const gameSystem& game)
{
    constexpr int hidden = 0x4;
    return game.gamPha == phase_field && game.gchr_flg[game.plyIdx] & hidden;
}

// The order of the tests matters: the iris and an open shop hide the buttons even in events 14 and
// 15, while those two events keep them in spite of a message, a lock or a flight. Outside the
// field phase a script hides nothing here.
bool script_hides_buttons(gameSystem& game)
{
    if (game.gamPha != phase_field) return false;
    if (game.efe_wait_pha) return true; // the iris opens or closes
    if (game.scr_hensu[word.shop_open_mode]) return true;
    const int event = game.scr_hensu[word.event];
    if (event == 14 || event == 15) return false;
    const bool flies = game.air_ship_addy || game.air_ship_obj_x || game.air_ship_obj_y;
    return flies || game.scr_msg_wait || Scr_lock_chk(game);
}

// key_spr_not_draw hides the buttons whatever else is set, and after it a running wait shows them
// whatever the window flags say.
bool window_hides_buttons(const SHARED_DATA& shared)
{
    constexpr int message_or_script = 0x101, windows = 0x2F, field_and_closed = 0x30, field = 0x10;
    if (shared.key_spr_not_draw) return true;
    if (shared.syswindow_key_on_wait > 0) return false;
    const int flags = shared.sys_window_flg;
    // Any bit of 0x101 hides the buttons. Otherwise a window hides them unless bit 0x10 is set
    // without 0x20: 0x12 leaves them visible, while 0x02, 0x20 and 0x32 hide them.
    return flags & message_or_script || (flags & windows && (flags & field_and_closed) != field);
}

void draw_action_button(gameSystem& game, int face, int alpha)
{
    if (face != 0) select_btn_draw(game, face, game.disp_size_ofs + 746, game.screen_ofy + 468, alpha);
}

void draw_pad(gameSystem& game, int alpha)
{
    // The held keys must equal a row of the table exactly, so a diagonal needs a row of its own. A
    // combination without a row shows the pad at rest.
    const long held = game.joy & DEF_KEY_MOVE;
    const auto* direction = std::ranges::find(padKeyTbl, held, &PadDirection::keys);
    const int picture = held != 0 && direction != padKeyTbl.end() ? direction->texture : pad_at_rest;
    const int zoom = pad_percent(game.sys_save[option.control_mode]);
    const KeyOfs place = game.shared_data.key_disp_ofs[0];
    const int x = place.ofsX + 44 + (game.kadomaruFlg ? 27 : 0) - game.disp_size_ofs;
    SprReqSub(game, system_texture(game, picture), x, place.ofsY + game.screen_ofy + 340, -1, 0, 0, 0, zoom, zoom, 0, 0,
              alpha, 100);
}

void draw_talk_button(gameSystem& game, int alpha)
{
    draw_action_button(game, 1, alpha);
    // The area is 40 larger than the image size and begins 20 pixels above and left of the button,
    // so a finger may land a little beside it.
    const int size = get_sys_image_size(0) + 40;
    sys_key_req(game, KEY_DIR_SELECT, game.disp_size_ofs + 726, game.screen_ofy + 448, size, size, 2);
}

// While the player walks, the quick menu's button makes way.
bool is_walking(const gameSystem& game)
{
    // Menu keys are tested first, so that using the menu never counts as walking. The second mask
    // adds the bit 0x100 for joyTrg.
    constexpr long menu_keys = 0x3400000200, released_menu_keys = 0x3400000300;
    if (game.menu_open_flg || game.joy & (_KEY_DIR_SOFT1 | menu_keys) || game.joyTrg & released_menu_keys) return false;
    if (game.joy & DEF_KEY_MOVE) return true;
    // Without a pad the player walks by touch: a finger on the screen counts, and so does a target
    // still to be reached. -1 stands for none, and one set coordinate is enough.
    const bool has_target = game.ply_next_pos_x != -1 || game.ply_next_pos_y != -1;
    return !has_pad(game) && (game.touch_pos_x[0] != -1 || has_target);
}

// Closes the menu only when it has finished opening, no key is held and the touch lies outside the
// cancel area. The flag falls at once and the 10 steps left in menu_open_anime let
// draw_closed_menu shrink the window.
void close_by_touch(gameSystem& game)
{
    if (!game.menu_open_flg || game.menu_open_anime > 0 || game.joy != 0 || has_pad(game)) return;
    if (game.touch_pos_x[0] == -1 || game.nowTapMoveCancelArea) return;
    game.menu_open_flg = false;
    game.menu_open_anime = 10;
}

// The quick menu.

struct QuickButton {
    int key, icon;
    bool left_column;
    int y;
    int cursor; // `hard_key_now` while the cursor is on it
    bool (*locked)(const gameSystem&);
    bool (*calls)(const gameSystem&);
};

bool never(const gameSystem&) { return false; }
bool cannot_save(const gameSystem& game)
{
    return game.scr_flg[flag.no_saving] || game.scr_hensu[word.saving_forbidden];
}
bool cannot_travel(const gameSystem& game) { return !game.scr_flg[flag.world_map_open]; }
// The story value 85 is the first that unlocks it.
bool has_no_pot(const gameSystem& game) { return game.scr_hensu[word.story] <= 84; }
bool can_spin(const gameSystem& game) { return game.sys_save[option.spins_left] != 0; }

constexpr QuickButton quick_buttons[]{
    {36, 801, false, 194, 22, cannot_save, never},
    {17, 810, true, 274, 3, cannot_travel, never},
    {18, 814, true, 194, 4, has_no_pot, never},
    {39, 825, false, 274, 25, never, [](const gameSystem& game) { return PanelMissionAllChk(game); }},
    {43, 832, true, 354, 29, never, can_spin},
};

// Takes the centre and works back to the corner from the picture's own size, so icons of different
// sizes sit in the middle of the same frame.
void draw_icon(gameSystem& game, int icon, Pos2Int centre, int key, int alpha, int brightness)
{
    draw_zoom_type_button(game, icon, centre.x - get_ptn_width(game, icon) / 2,
                          centre.y - get_ptn_height(game, icon) / 2, 100, key, alpha, brightness);
}

void draw_cursor(gameSystem& game, int x, int y)
{
    if (!IsKeyPad(game)) return;
    constexpr int red = 0xE8442E, width = 5, long_side = frame_size + 2 * width;
    __setColor(game, red);
    // Two passes draw four bars around the frame: 0 gives the left and top ones, starting 5 pixels
    // outside, and 77 the right and bottom ones, starting at x + 72 and y + 72.
    for (const int far : {0, frame_size + width}) {
        _fillRect(game, x - width + far, y - width, width, long_side);
        _fillRect(game, x - width, y - width + far, long_side, width);
    }
}

void draw_badge(gameSystem& game, int x, int y, int alpha)
{
    draw_ptn_sub2(game, badge, x + 46, y - 6, 100, 100, 0, alpha, 100);
}

void draw_quick_button(gameSystem& game, const QuickButton& button, bool answers, int alpha)
{
    const int x = game.screen_ofx + (button.left_column ? 717 : 801) + round_corner(game),
              y = game.screen_ofy + button.y;
    const bool locked = button.locked(game);
    // A lock changes only the look. The key stays in place, so whoever handles it still receives
    // presses on a locked button.
    const int key = answers ? button.key : 0;
    draw_menu_icon_button(game, frame, x, y, 100, key, alpha, 100, x, y, frame_size, frame_size);
    draw_icon(game, button.icon, {x + frame_size / 2, y + frame_size / 2}, key, alpha, locked ? 50 : 100);
    if (locked) draw_ptn_sub2(game, lock, x + 5, y + 5, 80, 80, 0, alpha, 100);
    if (button.calls(game)) draw_badge(game, x, y, alpha);
    if (game.hard_key_now == button.cursor) draw_cursor(game, x, y);
}

// Raises the size to a power from 0 to 1, so growth starts slowly and ends fast: 80 gives 1 at 0
// tenths, 8 at 5 and 80 at 10.
int grown(double size, int tenths) { return static_cast<int>(std::pow(size, tenths / 10.0)); }

// The window grows out of its button, or shrinks back into it.
RectInt quick_window(const gameSystem& game, int tenths)
{
    // What is taken off the left and top is added to the width and height, so the right edge stays
    // at 795 + 88 = 883 and the bottom at 277 + 158 = 435, before the offsets. The full window and
    // the closed tab share these two edges, which keeps the movement from jumping.
    const int wider = grown(80, tenths), higher = grown(170, tenths);
    return {game.screen_ofx + 795 + round_corner(game) - wider, game.screen_ofy + 277 - higher, 88 + wider,
            158 + higher};
}

void set_tap_area(gameSystem& game, int x, int y, int w, int h)
{
    game.tapCancelAreaX = x;
    game.tapCancelAreaY = y;
    game.tapCancelAreaW = w;
    game.tapCancelAreaH = h;
}

// The same key opens and closes the menu. The touch area is given apart from the picture, because
// the two do not coincide.
void draw_toggle(gameSystem& game, int x, int y, int icon, Pos2Int icon_centre, RectInt touch, bool answers, int alpha)
{
    const int key = answers ? KEY_DIR_SOFT2 : 0;
    draw_menu_icon_button(game, toggle_frame, x, y, 100, key, alpha, 100, touch.x, touch.y, touch.width, touch.height);
    draw_icon(game, icon, icon_centre, key, alpha, 100);
}

void draw_open_menu(gameSystem& game, int alpha)
{
    const bool moves = game.menu_open_anime > 0, answers = !moves && !game.dialogFlg;
    const RectInt full{game.screen_ofx + 711 + round_corner(game), game.screen_ofy + 104, 172, 331};
    // The counter runs down while the window grows: 10 left gives 0 tenths, 1 left gives 9, and at
    // 0 the full window takes over.
    const RectInt window = moves ? quick_window(game, 10 - game.menu_open_anime) : full;
    // The buttons stand at their final places from the start and the clip uncovers them as the
    // window grows. It is popped below under the same condition.
    if (moves) {
        setClipPush(game);
        setClip(game, window.x, window.y, window.width, window.height);
    }
    window_draw(game, window.x, window.y, window.width, window.height, window_box, 1, 100, alpha);
    set_tap_area(game, full.x, full.y, 230, 330);
    draw_toggle(game, full.x + 89, full.y + 20, 737, {full.x + 127, full.y + 45}, {full.x + 93, full.y + 7, 72, 72},
                answers, alpha);
    if (has_pad(game) && answers) sys_key_req(game, 37, -game.screen_ofx, game.screen_height - 540, 540, 540, 2);
    for (const QuickButton& button : quick_buttons) draw_quick_button(game, button, answers, alpha);
    pad_chg_draw(game, alpha, 80, -160);
    if (moves) setClipPop(game);
}

void draw_closed_menu(gameSystem& game, int alpha)
{
    if (game.c_menu_return[0] == 0 || game.gamPha == phase_battle || game.mnuFlg) return;
    // Here the counter is used as it is, so from 10 down to 0 the window shrinks to its tab.
    const RectInt window = quick_window(game, game.menu_open_anime);
    const RectInt tab{game.screen_ofx + 795 + round_corner(game), game.screen_ofy + 277, 88, 158};
    window_draw(game, window.x, window.y, window.width, window.height, window_box, 1, 100, alpha);
    set_tap_area(game, tab.x, tab.y, tab.width, tab.height); // beside it lie the ways out at the edges of maps
    draw_toggle(game, tab.x + 6, tab.y + 10, 736, {tab.x + 44, tab.y + 35}, {tab.x + 6, tab.y + 2, 76, 68},
                game.menu_open_anime == 0 && !game.dialogFlg, alpha);
    // Repeats the two conditions that put badges on the quick buttons, so that they show while the
    // menu is closed. A button that gets another condition in the table needs it here as well.
    if (PanelMissionAllChk(game) || can_spin(game)) draw_badge(game, tab.x + 6, tab.y + 6, alpha);
}

void draw_top_menu_button(gameSystem& game, int x, int y)
{
    const int alpha = get_top_field_menu_icon_alpha(game), key = game.menu_open_anime ? 0 : KEY_DIR_SOFT1;
    draw_menu_icon_button(game, frame, x, y, 100, key, alpha, 100, x, y, frame_size, frame_size);
    draw_icon(game, 812, {x + frame_size / 2, y + frame_size / 2}, key, alpha, 100);
    if (sub_quest_to_report(game)) draw_badge(game, x, y, alpha);
    if (game.menu_open_flg && game.hard_key_now == 26) draw_cursor(game, x, y);
}

void draw_backlog_button(gameSystem& game, int x, int y, int key, int scale)
{
    game.rireki_draw_on = 1; // it does not flicker up between two pages
    if (game.rireki_draw_cnt <= 3) return;
    // A pressed button shrinks to 80 per cent and moves by half of what it lost: a picture 100
    // wide at scale 100 is shown at 80 and shifted by 100 * 20 / 200 = 10. The touch area keeps
    // its size.
    const int picture = menu_item_tbl[5].picture, shown = IsKeyOshikomi(game, key) ? scale * 80 / 100 : scale;
    const int ofs_x = get_ptn_width(game, picture) * (scale - shown) / 200;
    const int ofs_y = get_ptn_height(game, picture) * (scale - shown) / 200;
    draw_ptn_sub2(game, picture, x + ofs_x, y + ofs_y, shown, shown, 0, game.sys_save[option.button_alpha],
                  ping_pong_num_get(game.sysTim, 100, 30, 2));
    sys_key_req(game, key, x, y, 90, 90, 2);
}

// A negative label draws the picture alone, and a key of 0 leaves out the touch area.
void draw_labelled_item(gameSystem& game, const FieldButton& item, int x, int y, bool selected, int key)
{
    const int picture = selected ? item.selected_picture : item.picture;
    draw_ptn_sub2(game, picture, x, y, 100, 100, 0, 100, 100);
    if (item.label >= 0) {
        __setColor(game, white);
        drawString_sub(game, row_or(sftKeyTbl, item.label), x + 50, y + 28,
                       text_centred | text_outlined | text_shadowed);
    }
    if (key != 0) sys_key_req(game, key, x, y, get_ptn_width(game, picture), get_ptn_height(game, picture), 2);
}

void draw_field_buttons(gameSystem& game)
{
    // This call moves the shared opacity one step, so it comes before
    // get_top_field_menu_icon_alpha, which only reads it. A second call in the same frame would
    // double the speed of the fade.
    const int alpha = TopMenuIconAlphaGet(game);
    draw_action_button(game, select_btn_typ_get(game), alpha);
    if (has_pad(game) && !IsKeyPad(game)) draw_pad(game, alpha);
    if (game.gchr_rinsetu_idx != -1) draw_talk_button(game, alpha);
    const bool walks = is_walking(game);
    // Comes before the menu is drawn, so that a touch starts the closing in this very frame.
    if (!walks) close_by_touch(game);
    const int panel_alpha = get_top_field_menu_icon_alpha(game);
    if (game.menu_open_flg)
        draw_open_menu(game, panel_alpha);
    else if (!walks)
        draw_closed_menu(game, panel_alpha);
    // Counted down once a frame, after everything that reads it, so the first frame of a movement
    // still sees the full 10.
    if (game.menu_open_anime > 0) --game.menu_open_anime;
    icase_joy_act_req(game, 106, 0);
    // draw_closed_menu shows nothing while this is 0, so walking makes the closed menu available
    // afterwards. cock_waku_draw reads the value later in the same frame.
    if (walks) game.c_menu_return[0] = 1;
}

}

// Items 0 and 3 ignore the given position, and item 1 uses its own key instead of key_req. For
// labelled items only the lowest bit of menu_item_sel tells whether they are selected.
void menu_ckpt_item_draw(gameSystem& game, int menu_item, int x, int y, int menu_item_sel, int key_req, int def_scale)
{
    constexpr int back_icon = 816, back_caption = 843;
    switch (menu_item) {
    case 0:
    case 3:
        if (!game.soft_key_ret_hide)
            menuSoftButtonDraw(game, back_icon, back_caption, shows_top_menu(game), key_req,
                               ping_pong_num_get(game.sysTim, 100, 15, 2));
        return;
    case 1: return draw_top_menu_button(game, x, y);
    case 5: return draw_backlog_button(game, x, y, key_req, def_scale);
    default: return draw_labelled_item(game, row(menu_item_tbl, menu_item), x, y, menu_item_sel & 1, key_req);
    }
}

void cock_waku_draw(gameSystem& game)
{
    enum Code { top_menu = 1, back = 2, back_too = 3, forth = 6, skip = 9, message_log = 12 };
    if (player_is_hidden(game)) return;
    if (starts_battle(game)) return;
    const bool buttons = !script_hides_buttons(game) && !window_hides_buttons(game.shared_data);
    if (buttons) draw_field_buttons(game);
    // Read after the field buttons, which may just have set it to 1. The codes that lead on are
    // drawn even where script or window hides those buttons; the top menu's code is not.
    const int code = game.c_menu_return[0];
    const bool leads_on = code == back || code == back_too || code == forth || code == skip ||
                          game.c_menu_return[1] == message_log; // from any screen
    if (leads_on || (buttons && code == top_menu)) SoftKeyDraw(game);
}

// With a direction held the wait starts at 0 and the buttons begin to fade; otherwise it starts at
// 40, the value that keeps them full, and the opacity is full at once.
void cock_half_wait_init(gameSystem& game)
{
    if (game.shared_data.key_deg != -1 || icade_move_key_on(game)) {
        game.cock_half_wait = 0;
        return;
    }
    game.cock_half_wait = 40;
    game.cock_draw_alpha = 100;
}

int TopMenuIconAlphaGet(gameSystem& game)
{
    constexpr int faded = 40, full = 100, change = 10;
    if (!game.menu_open_flg) {
        const int aim = game.cock_half_wait < 40 ? faded : full;
        // The clamp lets the opacity change by at most 10 a call, so from 100 to 40 takes six
        // calls. While the quick menu is open it stays where it is.
        game.cock_draw_alpha =
            static_cast<sbyte>(std::clamp<int>(aim, game.cock_draw_alpha - change, game.cock_draw_alpha + change));
    }
    // The player's setting scales the result: a faded 40 with a setting of 50 gives 20.
    return game.cock_draw_alpha * game.sys_save[option.pad_alpha] / 100;
}

// Reads the opacity without moving it, so it may be called often, and scales it by the setting for
// buttons rather than that for the pad.
int get_top_field_menu_icon_alpha(const gameSystem& game)
{
    return game.cock_draw_alpha * game.sys_save[option.button_alpha] / 100;
}
