// Keys and pads play every screen that was made for touch: a cursor jumps between its numbered keys and presses them.
#include "input/key_cursor.h"

#include "input/devices.h"
#include "input/soft_keys.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Keys beyond the tenth line, or the tenth in a line, get no cell, so the cursor does not reach
// them.
constexpr int lines_max = 10, columns_max = 10;

bool is_target(const SoftKey& key)
{
    const bool choice = key.request == KEY_DIR_SELECT || (key.request >= KEY_DIR_0 && key.request <= KEY_DIR_30);
    return registered(key) && key.number != -1 && choice;
}

void select_number(gameSystem& game, int number) { game.shared_data._selNum = game.selNum = number; }

int number_at(const gameSystem& game, int column, int line)
{
    const int row = game.check_key_dim_tbl[line][column];
    return row < 0 ? -1 : game.sys_button_key[row].number;
}

void place_cursor(gameSystem& game)
{
    if (game.check_dim_key_csr_num == -1) return;
    int& wait = game.check_dim_key_csr_num_chg_wait;
    // A wait of -1 holds the request until the grid has keys and then places the cursor in that
    // same step. A positive wait counts steps instead.
    if (wait == -1) {
        if (game.check_key_dim_y_max == 0) return;
        wait = 0;
    } else if (wait > 0) {
        --wait;
        return;
    }
    game.check_dim_key_csr_x = game.check_dim_key_csr_y = 0;
    for (int line = 0; line < game.check_key_dim_y_max; ++line)
        for (int column = 0; column < columns_max; ++column)
            if (number_at(game, column, line) == game.check_dim_key_csr_num) {
                game.check_dim_key_csr_x = column;
                game.check_dim_key_csr_y = line;
                game.check_dim_key_csr_num = -1;
                return;
            }
    // The number was not found. The request is dropped all the same, and the cursor stays on the
    // first cell.
    game.check_dim_key_csr_num = -1;
}

void dim_key_csr_move(gameSystem& game, int dx, int dy)
{
    const int lines = game.check_key_dim_y_max;
    if (lines == 0 || (dx == 0 && dy == 0)) return;
    int column = game.check_dim_key_csr_x + dx, line = game.check_dim_key_csr_y + dy;
    line = line < 0 ? lines - 1 : line >= lines ? 0 : line;
    if (column < 0) column = columns_max - 1;
    if (column >= columns_max) column = 0;
    const auto& cells = game.check_key_dim_tbl[line];
    // Lines are filled from the left without gaps. With keys in columns 0 to 2, right from 2 meets
    // an empty cell and wraps to 0; left from 0 tries 9 and walks back to 2. Coming from a longer
    // line, the cursor lands on the last key.
    if (cells[column] < 0 && dx > 0) column = 0;
    while (cells[column] < 0 && column > 0) --column;
    if (column == game.check_dim_key_csr_x && line == game.check_dim_key_csr_y) return;
    game.check_dim_key_csr_x = column;
    game.check_dim_key_csr_y = line;
    if (!game.dim_key_flg || cells[column] < 0) return;
    select_number(game, number_at(game, column, line));
    snd_req_sub(game, cursor_sound, 1);
}

bool overlaps(const SoftKey& a, const SoftKey& b)
{
    return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}

// Numbered keys grow until they nearly touch, so that a press between them meets one.
void sys_key_resize(gameSystem& game)
{
    std::array<SoftKey*, 120> keys;
    std::size_t count = 0;
    for (SoftKey& key : game.sys_button_key) {
        if (!registered(key) || key.number == -1) continue;
        // Starts again from the registered rectangle, so that growth does not add up from press to
        // press.
        key.x = key.registered.x;
        key.y = key.registered.y;
        key.w = key.registered.width;
        key.h = key.registered.height;
        keys[count++] = &key;
    }
    static constexpr RectInt sides[] = {{-1, 0, 1, 0}, {0, -1, 0, 1}, {0, 0, 1, 0}, {0, 0, 0, 1}};
    // One pixel a side in each pass lets neighbours share a gap: with 10 pixels between them, both
    // grow by 5 and meet. A side gains at most 15, and keys that already overlap do not grow.
    for (int pass = 0; pass < 15; ++pass)
        for (std::size_t i = 0; i < count; ++i)
            for (const RectInt& side : sides) {
                SoftKey grown = *keys[i];
                grown.x += side.x;
                grown.y += side.y;
                grown.w += side.width;
                grown.h += side.height;
                const bool free = std::none_of(keys.begin(), keys.begin() + count, [&](const SoftKey* other) {
                    return other != keys[i] && overlaps(grown, *other);
                });
                if (free) *keys[i] = grown;
            }
}

// A press by the cursor counts like a tap that was let go inside the key.
void press_keys_at(gameSystem& game, int x, int y)
{
    sys_key_resize(game);
    for (const SoftKey& key : game.sys_button_key) {
        if (!registered(key) || key.number == -1 || !key.enabled) continue;
        if (x < key.x || x >= key.x + key.w || y < key.y || y >= key.y + key.h) continue;
        if (key.tag == 1) select_number(game, key.number);
        const long mask = 1L << (key.request & 63);
        // With the count at 0 the press goes only into `icade_joy_mem`. That makes
        // `dim_key_move_ctrl` raise the count at the end of the step, so the next press reaches
        // the key state too.
        if (game.icade_btn_on_cnt > 0) {
            for (long* keys : {&game.joy, &game.joyAdd, &game.joyTrg, &game.joyAddTrg, &game.joyNowTrg}) *keys |= mask;
        }
        game.icade_joy_mem |= mask;
    }
}

void confirm(gameSystem& game)
{
    // 1 is a press that has not acted yet; turning it into 2 below lets it act only once.
    if (game.sys_menu_csr_select == 1) {
        game.sys_key_clr_time = 2;
        InitSysKeyFlg(game);
        game.sys_menu_csr_select = 2;
        const int row = game.check_key_dim_tbl[game.check_dim_key_csr_y][game.check_dim_key_csr_x];
        if (game.dim_key_flg && game.check_key_dim_y_max > 0 && row >= 0) {
            press_keys_at(game, game.sys_button_key[row].x, game.sys_button_key[row].y);
        } else if (!game.dim_key_flg) {
            const long action = icade_joy_data_get(game, game.icade_btn_num); // no cursor has to be shown first
            for (long* keys : {&game.joyTrg, &game.joyNowTrg, &game.icade_joy_mem}) *keys |= action;
        }
    } else if (game.sys_menu_csr_select < 0) {
        InitSysKeyFlg(game);
        game.sys_menu_csr_select = 0;
    } else {
        return;
    }
    // Drops a waiting direction, so that it does not move the cursor after the press.
    game.sys_menu_csr_add_x = game.sys_menu_csr_add_y = 0;
}

void fresh_button(gameSystem& game)
{
    if (game.sys_key_flg != 1) return;
    // With the timer at 0, `move_cursor` takes the direction in this same step.
    game.sys_move_key_timer = 0;
    game.sys_key_flg = 2;
    const long action = icade_joy_data_get(game, game.icade_btn_num);
    for (long* keys : {&game.joyTrg, &game.joyAddTrg, &game.joyNowTrg, &game.icade_joy_mem}) *keys |= action;
    if (game.menu_ok_wait < 1 && (game.code_escape_on || game.code_menu_on)) {
        if (game.code_escape_on) onKeyEventBack(game, 1);
        if (game.code_menu_on) onKeyEventMenu(game);
        // Holds off another back or menu in the next step, where the wait is still 1. One step
        // later it is 0 and they act again.
        game.menu_ok_wait = 2;
    }
    game.code_escape_on = game.code_menu_on = 0;
}

void move_cursor(gameSystem& game)
{
    if (game.sys_key_flg == 0) return;
    if (game.sys_move_key_timer == 0) {
        game.sys_menu_csr_add_x_old = game.sys_menu_csr_add_x;
        game.sys_menu_csr_add_y_old = game.sys_menu_csr_add_y;
        game.sys_menu_csr_add_x = game.sys_menu_csr_add_y = 0;
    } else if (game.sys_move_key_timer >= 12) {
        // The timer goes up by one a step, so a held direction moves at once, again after 12
        // steps, and from then on every 8, from 4 to 12.
        game.sys_move_key_timer = 4;
    } else {
        if (game.sys_key_flg == 3) InitSysKeyFlg(game);
        return;
    }
    dim_key_csr_move(game, game.sys_menu_csr_add_x_old, game.sys_menu_csr_add_y_old);
    // The reset comes after the move, so a direction whose flag is already 3 still gets its step.
    if (game.sys_key_flg == 3) InitSysKeyFlg(game);
}

// The confirm button also repeats by itself, for screens that scroll text with it.
void repeat_confirm(gameSystem& game)
{
    game.joyCntPad = game.joyPad = 0;
    if (game.joyCntPadCnt > 0) --game.joyCntPadCnt;
    if (!Input_GetButton(game, 4) || !stick_at_rest(game)) return;
    game.joyPad = _KEY_DIR_SELECT;
    if (game.joyCntPadCnt > 14) return;
    game.joyCntPad = _KEY_DIR_SELECT;
    // The first press fires and sets 30. The count falls to 14 after 16 steps, fires again and is
    // set to 29, so later repeats come every 15 steps. It also runs down while the button is up,
    // so a quick second press may have to wait.
    game.joyCntPadCnt = game.joyCntPadCnt == 0 ? 30 : game.joyCntPadCnt + 15;
}

}

void reset_key_cursor(gameSystem& game)
{
    game.check_dim_key_csr_x = game.check_dim_key_csr_y = 0;
    game.check_dim_key_csr_num = -1;
    game.check_dim_key_csr_num_chg_wait = 0;
    game.sys_menu_csr_select = game.dim_key_flg = 0;
}

// Sorts the numbered keys of the last step into lines, in reading order.
void check_dim_key_get(gameSystem& game)
{
    struct Target {
        int line, order, row;
    };
    std::array<Target, KEY_DIR_MAX> targets;
    std::size_t count = 0;
    for (int row = 0; row < KEY_DIR_MAX; ++row) {
        const SoftKey& key = game.sys_button_key[row];
        if (is_target(key)) targets[count++] = {key.y / 4, key.y / 4 * 1024 + key.x / 4, row};
    }
    std::sort(targets.begin(), targets.begin() + count, [](const Target& a, const Target& b) {
        return std::pair{a.order, a.row} < std::pair{b.order, b.row};
    });

    for (auto& line : game.check_key_dim_tbl) line.fill(-1);
    int line = -1, column = 0;
    for (std::size_t i = 0; i < count; ++i) {
        // Keys at the same place share one cell. The sort puts the lowest row first, so that one
        // is kept.
        if (i > 0 && targets[i].order == targets[i - 1].order) continue;
        if (i == 0 || targets[i].line > targets[i - 1].line) {
            if (++line == lines_max) break;
            column = 0;
        }
        if (column < columns_max) game.check_key_dim_tbl[line][column++] = targets[i].row;
    }
    game.check_key_dim_y_max = std::min(line + 1, lines_max);
    place_cursor(game);
}

void dim_key_move_ctrl(gameSystem& game)
{
    const auto count_down = [](int& steps) {
        if (steps > 0) --steps;
    };
    count_down(game.menu_ok_wait);
    count_down(game.sys_key_clr_time);
    game.code_escape_on = game.code_menu_on = 0;
    game.icade_joy_mem = 0;
    read_directions(game);
    count_down(game.battle_auto_cancel);

    confirm(game);
    fresh_button(game);
    const long held = icade_joy_data_get(game, 12);
    game.joy |= held;
    game.joyAdd |= held;
    game.icade_joy_mem |= held;
    move_cursor(game);

    ++game.sys_move_key_timer;
    // Cleared in each step: a screen must set it again before the next call for the cursor to
    // select and press keys.
    game.dim_key_flg = 0;
    icase_joy_act_clr(game);
    if (game.icade_joy_mem != 0)
        game.icade_btn_on_cnt = 99999;
    else if (game.icade_btn_on_cnt < 99999)
        count_down(game.icade_btn_on_cnt);
    repeat_confirm(game);
}

int icade_key_csr_get(gameSystem& game, int csr)
{
    if (game.shared_data._selNum == -1) {
        game.shared_data._selNum = game.check_dim_key_csr_num = csr;
        // Nothing is selected yet, so `csr` becomes the selection at once, while the cursor
        // follows when `place_cursor` finds keys in the grid.
        game.check_dim_key_csr_num_chg_wait = -1;
    }
    return game.shared_data._selNum;
}
