/*
 * Runs the options screen, either as a phase of its own from the title or as a menu during the
 * game. Changes go straight into sys_save; take_effect carries over what lives outside that record
 * when the screen is closed. menu_option_ctrl passes the frame to whatever the over field names: a
 * question, the wipe, the rights or, with nothing over the rows, browse. The cursor is the pair of
 * row and button, where button 0 means that it stands on a row.
 */
#include "menu/options.h"

#include "core/phases.h"
#include "engine/services.h"
#include "extras/extras.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "menu/work.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "render/wipes.h"
#include "save/save.h"
#include "script/messages.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using Over = OptionsScreen::Over;
// The sign is the way the page slides, so going on is -1 although the row numbers rise; turn_page
// subtracts it for that reason.
constexpr int page_before = 1, page_after = -1;

sbyte& value_of(gameSystem& game, const Option& option) { return game.sys_save[option.byte]; }

void store(gameSystem& game) { setRecord(game, system_record, game.sys_save); }

void apply_volume(gameSystem& game, int row)
{
    snd_vol_chg_idx(game, opt_dat_idx[row] - option_row::music, value_of(game, option_at(row)));
}

// --- Pages ---

void turn_page(gameSystem& game, int direction)
{
    const int to = options_screen(game).first_row - direction * rows_on_page;
    // -1 means the neighbouring page. Before the first page the jump goes to the last one and past
    // the last to row 0, so paging runs in a circle.
    game.menu_flick_jump_idx = to < 0 ? last_options_page : to > last_options_page ? 0 : -1;
    // A speed other than 0 marks a turning page; page_turns finishes the turn over the next
    // frames.
    game.menu_pos_spd_x = direction;
    game.menu_pos_add_x = 0;
    snd_req_sub(game, cursor_sound, 1);
}

void go_to_page(gameSystem& game, int page)
{
    const OptionsScreen& screen = options_screen(game);
    const int to = page * rows_on_page;
    if (to == screen.first_row) return;
    turn_page(game, to < screen.first_row ? page_before : page_after);
    // Has to follow turn_page, which sets a jump of its own.
    game.menu_flick_jump_idx = to;
}

bool page_turns(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    if (game.menu_pos_spd_x == 0) return false;
    if (menu_flick_ctrl(game, screen.first_row, rows_on_page)) {
        if (game.menu_flick_jump_idx >= 0) screen.first_row = game.menu_flick_jump_idx;
        game.menu_flick_jump_idx = -1;
        screen.row = screen.first_row;
        screen.button = screen.held = 0;
    }
    // Also true in the frame that ends the turn, so browse reads no key in it.
    return true;
}

bool asked_for_page(gameSystem& game)
{
    const OptionsScreen& screen = options_screen(game);
    const bool on_volume = screen.button == 0 && is_volume(screen.row);
    // On a volume left and right change the value, so they do not turn the page there.
    const long sideways = on_volume ? 0 : game.joyCnt;
    if (OnTap(game, _KEY_DIR_SC_UP, 105) || sideways & _KEY_DIR_LEFT) {
        turn_page(game, page_before);
    } else if (OnTap(game, _KEY_DIR_SC_DN, 106) || sideways & _KEY_DIR_RIGHT) {
        turn_page(game, page_after);
    } else if (const int page = page_window_touch_ctrl(game, 480, 490, 16, 30, last_options_page / rows_on_page + 1)) {
        go_to_page(game, page - 1);
    } else {
        const PageFlick flick = menu_flick_chk(game, screen.first_row, last_options_page);
        if (flick == PageFlick::past_end) turn_page(game, page_after);
        if (flick == PageFlick::past_start) turn_page(game, page_before);
    }
    // Judged by the speed: a touch on the number of the open page turns nothing and counts as no
    // request.
    return game.menu_pos_spd_x != 0;
}

// --- Values ---

void reset_volumes(gameSystem& game)
{
    game.sys_save[option.music_volume] = game.sys_save[option.effect_volume] = 40;
    game.sys_save[option.voice_volume] = 0;
    for (const int which : {0, 1}) snd_vol_chg_idx(game, which, 40);
    store(game);
}

// Applied at once but not saved: step_volume stores after each step, drag_volumes when the finger
// lifts.
void change_volume(gameSystem& game, int row, int value)
{
    value_of(game, option_at(row)) = static_cast<sbyte>(value);
    apply_volume(game, row);
}

// Held keys go faster and faster; past an end they go on at the other one.
void step_volume(gameSystem& game, int row)
{
    OptionsScreen& screen = options_screen(game);
    const bool down = game.joyCnt & _KEY_DIR_LEFT, up = game.joyCnt & _KEY_DIR_RIGHT;
    if (!(game.joy & DEF_KEY_MOVE)) screen.held = 0;
    if (!down && !up) return;
    screen.held = std::min(screen.held + 1, 20);
    const int before = value_of(game, option_at(row));
    // Steps grow from 1 to 20: from 50 the first three give 51, 53 and 56. Going round needs the
    // exact end: 98 plus 5 is held at 100 by the clamp, and the step after it goes to 0.
    const int to = down ? (before == 0 ? 100 : before - screen.held) : (before == 100 ? 0 : before + screen.held);
    change_volume(game, row, std::clamp(to, 0, 100));
    store(game);
}

// A finger on a gauge: its key is the one of the volume.
void drag_volumes(gameSystem& game)
{
    constexpr int left = 500, width = 340;
    OptionsScreen& screen = options_screen(game);
    int touched = -1;
    for (const int volume : {0, 1})
        if (game.joy & 1L << (KEY_DIR_ANA_ALL + 1 + volume)) touched = volume;
    if (touched >= 0) {
        // Rows 5 and 6 have to be the two volumes. A finger 170 from the left end of the gauge
        // gives 50, one beyond either end 0 or 100.
        const int row = 5 + touched, x = game.shared_data.analog_gage_x_w[1 + touched] - game.screen_ofx - left;
        screen.row = row;
        screen.button = 0;
        change_volume(game, row, std::clamp(x, 0, width) * 100 / width);
    } else if (screen.dragged >= 0) {
        store(game);
        if (screen.dragged == 1) snd_req_sub(game, cursor_sound, 1); // how loud is it now?
    }
    screen.dragged = touched;
}

void change_control_mode(gameSystem& game, int mode)
{
    ply_next_pos_init(game);
    if (mode < control_pad) {
        game.sys_save[option.touch_mode] = static_cast<sbyte>(mode);
        return;
    }
    game.sys_save[option.pad_size] = static_cast<sbyte>(mode - control_pad);
    const int size = get_sys_image_size(2) * pad_percent(mode) / 100;
    const KeyOfs pad = game.shared_data.key_disp_ofs[0];
    // A bigger pad must still fit: with a size of 200 it can start at x 226 and y 70 at most. One
    // that fits already keeps its place and no position is saved.
    const int x = std::min<int>(pad.ofsX, 426 - size), y = std::min<int>(pad.ofsY, 270 - size);
    if (x == pad.ofsX && y == pad.ofsY) return;
    key_pos_chg(game, x, y);
    key_pos_save(game, x, y);
}

void next_value(gameSystem& game, int row)
{
    const Option& o = option_at(row);
    sbyte& value = value_of(game, o);
    value = static_cast<sbyte>((value + 1) % o.values);
    switch (opt_dat_idx[row]) {
    case option_row::vibration: vib_time_set(game, 3); break;
    case option_row::control_mode: change_control_mode(game, value); break;
    case option_row::minimap:
        if (game.sys_save[option.minimap_size] == 0) game.sys_save[option.minimap_size] = 1;
        break;
    case option_row::quality:
        game.engine->renderer->quality = value;
        game.qualityLevelSetFlg = true; // the size of the picture follows when the menu has closed
        game.joy_wait = 10;
        break;
    }
    // Stored after the cases, since some of them change further bytes of sys_save.
    store(game);
}

void confirm_row(gameSystem& game, int row)
{
    if (is_locked(game, row) || is_volume(row)) return;
    snd_req_sub(game, confirm_sound, 1);
    if (opt_dat_idx[row] == option_row::pad_layout) return open_pad_layout(game);
    if (opt_dat_idx[row] != option_row::reset_volumes) return next_value(game, row);
    options_screen(game).over = Over::volumes_question;
    open_question(game);
}

// --- The cursor ---

void move_cursor(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    const int step = game.joyCnt & _KEY_DIR_UP ? -1 : game.joyCnt & _KEY_DIR_DOWN ? 1 : 0;
    if (step == 0) return;
    const int rows = rows_shown(screen.first_row), places = rows + 2;
    // The two buttons follow the rows as further places. With 6 rows, 0 to 5 are rows, 6 is button
    // 1 and 7 is button 2; down from 7 gives 0 and up from 0 gives 7.
    const int at = screen.button == 0 ? screen.row - screen.first_row : rows - 1 + screen.button;
    const int to = (at + step + places) % places;
    screen.button = std::max(to - rows + 1, 0);
    if (to < rows) screen.row = screen.first_row + to;
    snd_req_sub(game, cursor_sound, 1);
}

bool tapped(const gameSystem& game, int key)
{
    return !(game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT)) && game.joyOldOffTrg & list_key(key);
}

// A tap on another row moves there; on the chosen one it changes the value.
bool tapped_row(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    for (int i = 0; i < rows_shown(screen.first_row); ++i) {
        const int row = screen.first_row + i;
        const bool name = tapped(game, first_name_key + i), value = tapped(game, first_value_key + i);
        if (!name && !value) continue;
        // Has to be read before the cursor moves, else the first tap on a value would already
        // change it.
        const bool chosen = row == screen.row && screen.button == 0;
        screen.button = 0;
        screen.row = row;
        if (value && chosen)
            confirm_row(game, row);
        else if (!chosen)
            snd_req_sub(game, cursor_sound, 1);
        return true;
    }
    return false;
}

bool pressed_button(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    const bool select = game.joyTrg & _KEY_DIR_SELECT;
    const bool agreement = tapped(game, agreement_key) || (select && screen.button == 1);
    const bool rights = tapped(game, rights_key) || (select && screen.button == 2);
    if (!agreement && !rights) return false;
    snd_req_sub(game, confirm_sound, 1);
    if (agreement) {
        // browse lets this many frames pass before it reads keys again.
        screen.wait = 8;
        eulaView(game);
    } else {
        screen.over = Over::rights;
        screen.scroll = screen.scroll_speed = 0;
        game.menu_ret_cancel_flg = 1;
    }
    clearKeyData(game);
    return true;
}

void ask_for_title(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    options_screen(game).over = Over::title_question;
    open_question(game);
}

void answer(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    const Answer given = dialog_ctrl(game, 0);
    if (given == Answer::open) return;
    const bool yes = given == Answer::yes;
    if (screen.over == Over::volumes_question && yes) reset_volumes(game);
    const bool leaves = screen.over == Over::title_question && yes;
    // Either answer closes the question. A yes to the title puts the wipe in its place, and
    // leave_for_title waits for its end before it closes the menus.
    screen.over = leaves ? Over::wipe : Over::nothing;
    if (leaves) efe_set(game, wipe_to_black, 10, 0, 0, 0);
}

void leave_for_title(gameSystem& game)
{
    if (!disp_efe_ctrl(game)) return;
    if (game.btl_shouhi_agp_num != 0) kakin_dat_add(game, game.btl_shouhi_agp_num, true);
    game.btl_shouhi_agp_num = 0;
    game.efe_draw_flg = 0;
    options_screen(game).over = Over::nothing;
    kill_menu_all(game);
    game.mnuFlg = 0;
    game.gamPha = phase_title_reset;
}

// What the new options change outside their record.
void take_effect(gameSystem& game)
{
    store(game);
    vib_time_set(game, 99);
    txt_spd_chg(game);
    setQuality(game, game.sys_save[option.quality]);
    if (!from_title(game)) game.scr_flg[flag.difficulty] = game.sys_save[option.difficulty];
    game.chrMakChk = true;
    const bool accept = game.sys_save[option.accept_missions] != 0;
    game.dayQuestOrders.fill(accept);
    // Accepting marks the daily missions at once. Switching it off clears the orders but leaves
    // these words as they are.
    for (int i = 0; accept && i < word.daily_accepted.length; ++i) game.scr_hensu[word.daily_accepted[i]] = 1;
}

void close_to_title(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    take_effect(game);
    // Has to come after take_effect, which asks from_title and would otherwise write the
    // difficulty flag.
    game.title_jump = 0;
    game.gamPha = game.bk_gamPha;
    game.returnIcadeCursor = 3;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.not_flip_cnt = 2;
}

void menu_option_ret(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    if (screen.over != Over::nothing) {
        // Going back first closes what lies over the options; a wipe under way cannot be called
        // off.
        if (screen.over != Over::wipe) screen.over = Over::nothing;
        return;
    }
    take_effect(game);
    set_cursor(game, game.selSys, entries_on_page);
    game.sub_cock_draw_cancel_flg = 0;
    kill_menu(game);
}

void browse(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    // The order decides who gets the frame: a turning page and the pause shut out the rest, then a
    // dragged gauge goes before buttons, rows and pages.
    if (page_turns(game)) return;
    if (screen.wait > 0) {
        --screen.wait;
        return;
    }
    if (from_title(game) && game.joyOldOffTrg & _KEY_DIR_SOFT1) return close_to_title(game);
    if (!from_title(game) && (tapped(game, to_title_key) || Input_GetButtonDown(game, pad_x)))
        return ask_for_title(game);
    if (tapped(game, build_key)) screen.build_shown = !screen.build_shown;
    drag_volumes(game);
    if (screen.dragged >= 0 || pressed_button(game) || tapped_row(game) || asked_for_page(game)) return;
    if (screen.button == 0 && is_volume(screen.row)) step_volume(game, screen.row);
    if (screen.button == 0 && game.joyTrg & _KEY_DIR_SELECT) return confirm_row(game, screen.row);
    move_cursor(game);
}

}

OptionsScreen& options_screen(gameSystem& game) { return menu_work(game).options; }
const Option& option_at(int row) { return options[opt_dat_idx[row]]; }
bool is_volume(int row) { return opt_dat_idx[row] >= option_row::music && opt_dat_idx[row] <= option_row::effects; }
bool from_title(const gameSystem& game) { return game.title_jump != 0; }
bool is_locked(const gameSystem& game, int row)
{
    return from_title(game) && opt_dat_idx[row] == option_row::difficulty;
}
// Nobody speaks in a battle: the volume of the voices, the last row of its page, is left out.
int rows_shown(int first)
{
    const int last = std::min(first + rows_on_page, option_rows) - 1;
    // last - first is one less than the number of rows; the comparison adds the missing one unless
    // the last row is the voices. Rows 0 to 4 give 5, or 4 with the voices at the end.
    return last - first + (opt_dat_idx[last] != option_row::voices);
}

void menu_option_init(gameSystem& game)
{
    // dragged starts at -1 because 0 would mean that the first gauge is held.
    options_screen(game) = {.over = Over::nothing, .dragged = -1};
    game.sub_menu_flg = 0;
    game.sftKeyChg = label_back;
    game.bk_bgm = game.shared_data.bgm_no;
    game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    game.menu_pos_spd_x = game.menu_pos_add_x = 0;
    game.page_window_touch_id = game.page_window_touch_idx = -1;
    // From the title no menu is added, so menu_option_ret is not registered and close_to_title is
    // the way out.
    if (from_title(game)) {
        game.gamPha = phase_options_run;
        return;
    }
    add_menu(game, menu_option_ctrl, menu_option_draw, menu_option_ret);
    game.sub_cock_draw_cancel_flg = 1;
    // Reached during the game alone, so opening the options from the title does not add to this
    // counter.
    PanelMissionCounterAdd(game, 0, 1);
}

void menu_option_ctrl(gameSystem& game)
{
    // What lies over the options takes the whole frame, so the rows cannot change behind a
    // question.
    switch (options_screen(game).over) {
    case Over::nothing: return browse(game);
    case Over::volumes_question:
    case Over::title_question: return answer(game);
    case Over::wipe: return leave_for_title(game);
    case Over::rights: return scroll_rights(game);
    }
}
