/*
 * Keeps the state of the panel in one SaveScreen owned by the game and moves it from page to page.
 * open_slots starts it afresh, notes the caller's cursor and reads the slots;
 * restore_caller_cursor puts that cursor back. In between, turn_pages takes keys and flicks, and a
 * menu_pos_spd_x other than 0 means that a turn is under way. Until it ends, `shown` is the old
 * page and `next` the new one, and the drawing relies on both.
 */
#include "save/slot_screen.h"

#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

constexpr int page_before = -1, page_after = 1;

int page_width(gameSystem& game) { return layout_rect(game, "list").width; }

// Pages wrap round: from 4 forward, 5 becomes 0, and from 0 back, -1 + 5 becomes 4. Adding
// slots_listed keeps the remainder from being negative. Only a wrapped turn puts its target in
// menu_flick_jump_idx; others leave it at -1.
void start_turn(gameSystem& game, int direction)
{
    SaveScreen& screen = save_screen(game);
    const int to = screen.shown + direction;
    screen.next = (to + slots_listed) % slots_listed;
    game.menu_flick_jump_idx = to == screen.next ? -1 : screen.next;
    game.menu_pos_spd_x = direction;
    game.menu_pos_add_x = game.menu_pos_count = 0;
}

}

SaveScreen& save_screen(gameSystem& game)
{
    if (!game.save_screen) game.save_screen = std::make_shared<SaveScreen>();
    return *game.save_screen;
}

bool has_game(const gameSystem& game, int place) { return game.sav_tmp_dat[place][slot_word::state] != 0; }

std::u16string slot_name(const gameSystem& game, int place, std::u16string_view then)
{
    return game.menu_one_page_data[place] + std::u16string(then);
}

void open_slots(gameSystem& game, bool loads)
{
    SaveScreen& screen = save_screen(game);
    const int last = game.sys_save[option.last_slot], at = last >= 0 && last < slots_listed ? last : 0;
    // The new value is built in full before it replaces the old one, so saving_point_slot can be
    // carried over from the same object. Fields not named, such as at_save_point, return to their
    // defaults.
    screen = {.state = SaveScreen::State::chooses,
              .loads = loads,
              .shown = at,
              .next = at,
              .told = {},
              .texts = {},
              .sel_num = game.selNum,
              .sel_vec = game.selVec,
              .sel_max = game.selMax,
              .sel_xlen = game.selXlen,
              .sel_loop = game.selLoopMode,
              .saving_point_slot = screen.saving_point_slot};
    // Has to follow the assignment, which empties the texts and sets `loads`, on which their
    // wording depends.
    read_slots(game);
    game.sftKeyChg = label_back;
    game.menu_pos_spd_x = game.menu_pos_add_x = game.menu_pos_count = 0;
    game.menu_flick_jump_idx = game.page_window_touch_id = game.page_window_touch_idx = -1;
}

void restore_caller_cursor(gameSystem& game)
{
    const SaveScreen& screen = save_screen(game);
    game.selNum = screen.sel_num;
    game.selVec = screen.sel_vec;
    game.selMax = screen.sel_max;
    game.selXlen = screen.sel_xlen;
    game.selLoopMode = screen.sel_loop;
}

bool turn_pages(gameSystem& game)
{
    SaveScreen& screen = save_screen(game);
    if (game.menu_pos_spd_x != 0) {
        flick_update(game, page_width(game));
        if (game.menu_pos_spd_x == 0) {
            screen.shown = screen.next;
            game.menu_flick_jump_idx = -1;
        }
        // Also true for the call in which the slide ends, so a key pressed then does not start
        // another turn at once.
        return true;
    }
    const long keys = game.joyOldOffTrg;
    const bool back = keys & (_KEY_DIR_LEFT | _KEY_DIR_SC_UP), on = keys & (_KEY_DIR_RIGHT | _KEY_DIR_SC_DN);
    // Keys go before a flick, and back goes before on if both are held.
    const int direction = back ? page_before : on ? page_after : get_flick_dir(game);
    if (direction == 0) return false;
    if (back || on) snd_req_sub(game, cursor_sound, 1);
    start_turn(game, direction);
    return true;
}

bool confirmed(const gameSystem& game)
{
    constexpr int action = 4;
    return game.joyTrg & _KEY_DIR_SELECT || tapped_key(game) == action;
}
