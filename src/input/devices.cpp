// Keyboard and gamepads as twelve logical buttons, and what each of these does.
#include "input/devices.h"

#include "core/phases.h"
#include "engine/services.h"
#include "input/soft_keys.h"
#include "menu/work.h"

#include <algorithm>
#include <cmath>

namespace {

using engine::Key;
using engine::PadAxis;
using engine::PadButton;

// What the game calls inputs 0 to 9: the cross, four buttons, two shoulders. Enter confirms like A.
struct Device {
    // The value count stands for "no such input" in each field, and ask answers no for it.
    Key key;
    PadButton pad;
    Key also = Key::count;
};
// The place in this table is the number that read takes, so the order must hold: up, down, right,
// left, then a, b, x, m, r, l. The directions name no pad button because the cross is read as two
// axes.
constexpr Device devices[] = {
    {Key::up, PadButton::count},
    {Key::down, PadButton::count},
    {Key::right, PadButton::count},
    {Key::left, PadButton::count},
    {Key::a, PadButton::a, Key::enter},
    {Key::b, PadButton::b},
    {Key::x, PadButton::x},
    {Key::m, PadButton::y},
    {Key::r, PadButton::r},
    {Key::l, PadButton::l},
};

enum class Edge { held, down, up };

template <class Id> bool ask(const engine::Input& input, Id id, Edge edge)
{
    if (id == Id::count) return false;
    return edge == Edge::held ? input.held(id) : edge == Edge::down ? input.went_down(id) : input.went_up(id);
}

bool cross(const engine::Input& input, int no)
{
    // Upwards and to the right are positive. Numbers from 4 on belong to buttons and get no.
    const float x = input.axis(PadAxis::dpad_x), y = input.axis(PadAxis::dpad_y);
    return no == 0 ? y > 0 : no == 1 ? y < 0 : no == 2 ? x > 0 : no == 3 && x < 0;
}

bool read(const gameSystem& game, int no, Edge edge)
{
    if (no < 0 || no >= static_cast<int>(std::size(devices))) return false;
    if (game.sys_key_clr_time >= 1) return edge == Edge::up; // a confirm just acted: everything counts as let go
    const engine::Input& input = game.engine->input;
    const Device& device = devices[no];
    // An input counts when any of its keys or its pad button does. An axis has no edges: a pushed
    // cross answers yes to held and to down in each step it is pushed, and it is not asked about
    // up.
    return ask(input, device.key, edge) || ask(input, device.also, edge) || ask(input, device.pad, edge) ||
           (edge != Edge::up && cross(input, no));
}

// The events that the buttons listen to, and the option that says which button an event means.
struct Source {
    int code;
    int button; // or the place of its assignment among the options
    bool assigned;
};
// The order decides which event icade_key_event_chk takes when several happen in one step.
// Directions run up, right, down, left here, unlike in the device table, which is why code_event
// translates them.
constexpr Source sources[] = {{24, 0, false},  {25, 1, false},  {26, 2, false},  {27, 3, false},  {28, 102, true},
                              {29, 105, true}, {30, 104, true}, {31, 103, true}, {32, 108, true}, {33, 106, true}};

bool code_event(const gameSystem& game, int code, Edge edge)
{
    static constexpr long directions[] = {_KEY_DIR_UP, _KEY_DIR_RIGHT, _KEY_DIR_DOWN, _KEY_DIR_LEFT};
    // From code to device: 29 is entry 1, device 6, the key x. Directions come from the bits that
    // read_directions fills, so that has to run earlier in the step.
    static constexpr int inputs[] = {4, 6, 7, 5, 9, 8};
    if (code >= 28) return read(game, inputs[code - 28], edge);
    const long bit = directions[code - 24];
    if (edge == Edge::held) return game.chk_real_ana_key & bit;
    if (edge == Edge::down) return game.chk_real_ana_key_trg & bit;
    return game.chk_real_ana_key_old & ~game.chk_real_ana_key & bit;
}

int button_of(const gameSystem& game, const Source& source)
{
    // An assigned number comes from the stored options and may be out of range, so it must be
    // checked before it is used as an index.
    return source.assigned ? game.sys_save[source.button] : source.button;
}

void SetSysKeyFlg(gameSystem& game, int button, int state)
{
    game.sys_key_flg = state;
    game.m_SysKeyFlg[button] = state;
}

void icade_setState(gameSystem& game, bool pressed, int button)
{
    // Events are dropped until icade_active is set, which icade_key_event_chk does only at its
    // end.
    if (button < 0 || button >= 12 || !game.icade_active) return;
    short& types = game.icade_button_type[button];
    // One bit for each kind of input that holds the button; letting go clears them all. With -1 no
    // kind is known and the bits stay as they are.
    if (game.icade_button_type_now != -1)
        types = static_cast<short>(pressed ? types | 1 << game.icade_button_type_now : 0);
    // A repeated report of the same state ends here, so holding a button does not press it again
    // or move the cursor again.
    if (game.icade_button_selected[button] == pressed) return;
    game.icade_button_selected[button] = pressed;
    const bool action = button >= 4;
    // A press also goes this way while the button's flag is not yet back at 0: it counts as held,
    // but the flag becomes 3 instead of 1 and the cursor does not step.
    if (!pressed || game.m_SysKeyFlg[button] != 0) {
        if (game.m_SysKeyFlg[button] != 0) SetSysKeyFlg(game, button, 3);
        if (action) game.sys_menu_csr_select = game.sys_menu_csr_select == 2 ? -1 : 0;
        return;
    }
    game.touch_mode = 0;
    SetSysKeyFlg(game, button, 1);
    game.icade_btn_num = button;
    if (action) {
        // Only the button in the first slot of the options confirms in menus; the other action
        // buttons are merely noted as pressed.
        if (button == game.sys_save[option.pad_button]) game.sys_menu_csr_select = 1;
        return;
    }
    // Indexed by button, so the order is up, right, down, left, with y growing downwards.
    static constexpr Pos2Int steps[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    game.sys_menu_csr_add_x = steps[button].x;
    game.sys_menu_csr_add_y = steps[button].y;
}

// Lets go of buttons whose key-up event got lost. A button with several keys stays while one of them is held.
void icade_key_err_release_chk(gameSystem& game)
{
    Array<bool, 12> held{}, lost{};
    for (const Source& source : sources) {
        const int button = button_of(game, source);
        // Several codes may be assigned to one button, so both answers are gathered before
        // anything is released. If codes 28 and 29 both mean button 9 and one is held, 9 is marked
        // in both arrays and stays.
        if (button < 0 || button >= 12 || !game.icade_button_selected[button]) continue;
        (code_event(game, source.code, Edge::held) ? held : lost)[button] = true;
    }
    for (int button = 0; button < 12; ++button) {
        if (!lost[button] || held[button]) continue;
        game.icade_button_type_now = 1;
        icade_setState(game, false, button);
    }
}

// Of two directions that came in the same step, the second follows here.
void press_missed_direction(gameSystem& game)
{
    const auto missed = std::ranges::find_if(sources, [&](const Source& source) {
        // The first test also guards the index: a source that is not assigned names a direction, 0
        // to 3. Action buttons are not made up for here.
        return !source.assigned && !game.icade_button_selected[source.button] &&
               code_event(game, source.code, Edge::held);
    });
    if (missed == std::end(sources)) return;
    game.icade_button_type_now = 1;
    icade_setState(game, true, missed->button);
}

// What a button does: two masks, the second on request. -2 is the back key, -3 the menu key.
constexpr long action_back = -2, action_menu = -3;
// Rows 0 to 3 belong to the directions and row 4 + s to slot s of the assigned buttons. The order
// must therefore follow the slots in the options.
constexpr long icade_joy_tbl[][2] = {{_KEY_DIR_UP, 0},
                                     {_KEY_DIR_RIGHT, 0},
                                     {_KEY_DIR_DOWN, 0},
                                     {_KEY_DIR_LEFT, 0},
                                     {_KEY_DIR_SELECT, 0},
                                     {action_back, 0},
                                     {0, 0},
                                     {_KEY_DIR_SOFT2, _KEY_DIR_SOFT2},
                                     {_KEY_DIR_2, _KEY_DIR_13},
                                     {_KEY_DIR_0, _KEY_DIR_13},
                                     {_KEY_DIR_1, 0}};
// One button for each slot, in slot order: by default button 9 is in the first slot, the one that
// confirms.
constexpr sbyte default_buttons[] = {9, 11, 4, 8, 10, 7, 5};

long icase_joy_act_chk(const gameSystem& game, int button)
{
    const auto& masks = icade_joy_tbl[game.icade_joy_data_idx[button]];
    if (!game.icade_joy_act_chk[button]) return masks[0];
    const int request = game.icade_joy_act[button];
    // A request of 0 means that no screen asked, 1 gives the first mask and 2 the second. For the
    // button in slot 4, which has row 8, these are _KEY_DIR_2 and _KEY_DIR_13.
    return request == 0 ? 0 : masks[request - 1];
}

}

bool Input_GetButton(const gameSystem& game, int no) { return read(game, no, Edge::held); }

// What lies below the question whether to share hears no button.
bool Input_GetButtonDown(const gameSystem& game, int no)
{
    return game.twitter_req_stat == 0 && read(game, no, Edge::down);
}

bool IsButtonDownSoftKey(const gameSystem& game, int code)
{
    switch (code) {
    case 1:
    case 117:
    case 118: return Input_GetButtonDown(game, pad_y);
    case 100:
    case 102:
    case 103:
    case 104:
    case 107:
    case 108:
    case 109:
    case 111:
    case 112:
    case 119: return Input_GetButtonDown(game, pad_x);
    case 101:
    case 105: return Input_GetButtonDown(game, pad_l);
    case 106: return Input_GetButtonDown(game, pad_r);
    case 110:
    case 115:
    case 116: return Input_GetButtonDown(game, pad_b);
    case 113: return Input_GetButtonDown(game, pad_a);
    default: return false;
    }
}

bool stick_at_rest(const gameSystem& game)
{
    const engine::Input& input = game.engine->input;
    // Scaled to thousandths and cut off, so the stick rests below about a tenth of its way on both
    // axes: 0.05 gives 50 and rests, 0.2 gives 200 and does not.
    return std::abs(static_cast<int>(input.axis(PadAxis::left_x) * 1000)) <= 99 &&
           std::abs(static_cast<int>(input.axis(PadAxis::left_y) * 1000)) <= 99;
}

void read_directions(gameSystem& game)
{
    long direction = 0;
    // Keys and cross are asked only while the stick rests; a tilted stick decides alone.
    if (stick_at_rest(game)) {
        static constexpr long directions[] = {_KEY_DIR_UP, _KEY_DIR_DOWN, _KEY_DIR_RIGHT, _KEY_DIR_LEFT};
        for (int no = 0; no < 4; ++no) // also one that was let go within the step
            if (Input_GetButton(game, no) || read(game, no, Edge::down)) direction |= directions[no];
    } else { // straight up to 31 degrees beside an axis
        constexpr float slant = 0.6f;
        const engine::Input& input = game.engine->input;
        const float x = input.axis(PadAxis::left_x), y = input.axis(PadAxis::left_y);
        // A direction joins in when its part exceeds 0.6 of the other. With x 0.5 and y 1 only up
        // is set; with x 0.8 and y 1 both are, which gives a diagonal.
        if (std::abs(x) > slant * std::abs(y)) direction |= x > 0 ? _KEY_DIR_RIGHT : _KEY_DIR_LEFT;
        if (std::abs(y) > slant * std::abs(x)) direction |= y > 0 ? _KEY_DIR_UP : _KEY_DIR_DOWN;
    }
    // The old bits must be saved before the new ones replace them, as the trigger is what is set
    // now and was not before. It should run once a step: a second call would compare the
    // directions with themselves and lose the trigger.
    game.real_ana_key_old = game.real_ana_key;
    game.real_ana_key = game.chk_real_ana_key = direction;
    game.chk_real_ana_key_trg = direction & ~game.real_ana_key_old;
    game.chk_real_ana_key_old = game.real_ana_key_old;
}

// Takes one event a step: the first that happened.
void icade_key_event_chk(gameSystem& game)
{
    const auto happened = [&](Edge edge) {
        return std::ranges::find_if(sources, [&](const Source& s) { return code_event(game, s.code, edge); });
    };
    const auto down = happened(Edge::down), up = happened(Edge::up), none = std::end(sources);
    if (down == none && up == none) {
        // A step without events catches up on what the single event of earlier steps left behind,
        // first releases, then one direction.
        icade_key_err_release_chk(game);
        press_missed_direction(game);
    } else {
        game.icade_button_type_now = 1;
        // When one button goes down and another up in the same step, the press is taken. The
        // release is made good by icade_key_err_release_chk in a later step without events.
        const bool pressed = down != none;
        icade_setState(game, pressed, button_of(game, pressed ? *down : *up));
    }
    game.icade_active = true;
}

void InitSysKeyFlg(gameSystem& game)
{
    game.sys_key_flg = 0;
    game.m_SysKeyFlg = {};
}

void icade_init(gameSystem& game)
{
    game.icade_button_selected = {};
    game.icade_button_type = {};
    game.sys_menu_csr_add_x = game.sys_menu_csr_add_y = 0;
    game.sys_menu_csr_add_x_old = game.sys_menu_csr_add_y_old = 0;
    game.code_escape_on = game.code_menu_on = game.icade_btn_on_cnt = 0;
    game.icade_joy_mem = 0;
    game.icade_button_type_now = -1;
    InitSysKeyFlg(game);
}

void icade_btn_data_init(gameSystem& game)
{
    std::ranges::copy(default_buttons, game.sys_save.begin() + option.pad_button);
}

// Also a button that no table knows needs the defaults.
bool icade_btn_data_init_chk(const gameSystem& game)
{
    // Action buttons are numbered 4 to 11. A single slot outside that range is enough for a yes.
    const auto* slots = game.sys_save.data() + option.pad_button;
    return std::any_of(slots, slots + option.pad_button.length, [](sbyte b) { return b < 4 || b > 11; });
}

void icade_joy_data_work_set(gameSystem& game)
{
    for (int button = 0; button < 4; ++button) {
        game.icade_joy_data_idx[button] = static_cast<sbyte>(button);
        game.icade_joy_act_chk[button] = 0;
    }
    // Goes from the last slot to the first so that the lower one overwrites. If slots 0 and 3 both
    // name button 9, slot 3 gives it row 7 and slot 0 then row 4, which also lets it act without a
    // request.
    for (int slot = option.pad_button.length - 1; slot >= 0; --slot) { // the first slot that names a button wins
        const int button = game.sys_save[option.pad_button[slot]];
        if (button < 4 || button > 11) continue;
        game.icade_joy_data_idx[button] = static_cast<sbyte>(4 + slot);
        game.icade_joy_act_chk[button] = slot >= 3; // acts only when a screen asks for it
    }
    // Requests made under the former assignment must not carry over to the new one.
    icase_joy_act_clr(game);
}

// A number from 0 to 11 asks for that button alone, 12 or more for all that are held, and a
// negative one for none. The back and menu signals are cleared before anything else, so they
// describe the latest call only.
long icade_joy_data_get(gameSystem& game, int button)
{
    game.code_escape_on = game.code_menu_on = 0;
    if (button < 0 || game.icade_not_flip_flg) return 0;
    long keys = 0;
    for (int b = 0; b < 12; ++b) {
        if (!game.icade_button_selected[b] || (button < 12 && b != button)) continue;
        const long action = icase_joy_act_chk(game, b);
        // The two special actions are negative numbers, not masks. Joined to the keys they would
        // set nearly every bit, so they are turned into signals instead.
        if (action == action_menu)
            game.code_menu_on = 1;
        else if (action == action_back)
            game.code_escape_on = 1;
        else
            keys |= action;
    }
    return keys;
}

void icase_joy_act_req(gameSystem& game, int option_byte, int type)
{
    const int slot = option_byte - option.pad_button;
    if (slot < 0 || slot >= option.pad_button.length) return;
    const int button = game.sys_save[option_byte];
    // Moves type 0 or 1 to request 1 or 2, since 0 stands for no request; other types are brought
    // into that range first. Buttons that act without being asked are passed over. The request
    // lasts until icase_joy_act_clr.
    if (button >= 4 && button < 12 && game.icade_joy_act_chk[button])
        game.icade_joy_act[button] = static_cast<sbyte>(std::clamp(type, 0, 1) + 1);
}

void icase_joy_act_clr(gameSystem& game) { game.icade_joy_act = {}; }

bool icade_move_key_on(const gameSystem& game)
{
    return std::any_of(game.icade_button_selected.begin(), game.icade_button_selected.begin() + 4,
                       [](bool held) { return held; });
}

bool IsKeyPad(const gameSystem& game) { return game.sys_save[option.pad_used] != 0; }

void xplay_ctrl(gameSystem& game) { game.sys_save[option.pad_used] = game.icade_btn_on_cnt >= 1; }

void vib_time_set(Rules& game, int time)
{
    // A time of 99 means no vibration. Any other time starts the same count; its length is not
    // used here.
    if (time != 99 && game.sys_save[option.vibration] != 0) game.vib_cnt = 1;
}

int b_icade_col_par_get_sub(int wait, int time)
{
    static constexpr int b_col_par_tbl[] = {99, 95, 90, 85, 80, 75, 70, 65, 60, 55, 51,
                                            51, 55, 60, 65, 70, 75, 80, 85, 90, 95, 99};
    // The values fall from 99 to 51 and rise again over 22 entries, each lasting wait units of
    // time. With a wait of 2 a round takes 44, and time 20 gives entry 10, which is 51. The wait
    // must not be 0, nor the time negative.
    return b_col_par_tbl[time / wait % static_cast<int>(std::size(b_col_par_tbl))];
}

int icade_col_par_get(const gameSystem& game) { return b_icade_col_par_get_sub(2, game.sysTim); }

void onKeyEventMenu(gameSystem& game)
{
    // Added to what is already waiting and then cleared at the source, so that a key is handed
    // over once.
    game.menuKeyTrg |= game.shared_data.menuKeyChk;
    game.shared_data.menuKeyChk = 0;
}

namespace {

// Escape with nothing else to go back from raises the question whether to quit. A menu that comes or goes has no way
// back for a moment, and whoever leaves one may press once too often.
void raise_quit_dialog(gameSystem& game)
{
    constexpr int pause = 30;
    // There may be no menus at all, hence the first test. If the last menu step was at 100, the
    // question is held back up to 129 and can come from 130 on.
    const bool just_left = game.menus && game.sysTim - game.menus->last_step < pause;
    if (!game.back_enable_flg || game.mnuFlg != 0 || just_left) return;
    game.game_end_flg = 1;
    game.joy_wait = 3;
    game.not_flip_cnt = 1;
}

}

// Turns the back key into the key that the topmost thing on screen understands. The first branch
// that fits takes it, so their order is the order in which things lie over each other. With a mode
// other than 0 the branches after the end of battle do nothing.
void onKeyEventBack(gameSystem& game, int mode)
{
    game.backKeyPadFlg = 1;
    // Must precede the tests of menu_return, which would otherwise go by the labels of the screen
    // before.
    read_soft_labels(game); // of the screen that the last step opened
    if (game.game_end_flg != 0) {
        game.backKeyTrg |= _KEY_DIR_CANCEL; // the question lies over all else
    } else if (game.menu_return[0] || game.twitter_req_stat != 0) {
        game.backKeyTrg |= _KEY_DIR_SOFT1;
    } else if (game.menu_return[1]) {
        game.backKeyTrg |= _KEY_DIR_SOFT2;
    } else if (game.dialogFlg || game.titleDataLoadErr) {
        game.backKeyTrg |= _KEY_DIR_SELECT;
    } else if (game.battle_end_flg) {
        game.backKeyTrg |= game.selView == 1 ? _KEY_DIR_0 : _KEY_DIR_SELECT;
    } else if (mode == 0 && game.gamPha == phase_field && game.menu_open_flg) {
        game.backKeyTrg |= _KEY_DIR_SOFT2; // the quick menu closes
    } else if (mode == 0 && game.c_menu_return[1] == 12) {
        game.backKeyTrg |= _KEY_DIR_SOFT2;
    } else if (mode == 0) {
        // A running download is cancelled instead of raising the question whether to quit. In mode
        // 29 it does not count as one, and the question can come.
        const bool downloading = game.gamPha == phase_download_runs && game.gamMod != 29;
        if (downloading) game.dataDownLoadCancel = true;
        if (!downloading) raise_quit_dialog(game);
    }
}
