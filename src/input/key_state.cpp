// The key masks of a step: held, pressed, let go, repeating.
#include "data/buttons.h"
#include "input/devices.h"
#include "input/soft_keys.h"

#include <algorithm>
#include <bit>

namespace {

bool listed(std::span<const std::u16string_view> labels, std::u16string_view label)
{
    return std::ranges::find(labels, label) != labels.end();
}

void blank(gameSystem& game) { game.joy = game.joyTrg = game.joyNowTrg = game.joyAdd = game.joyAddTrg = 0; }

// Derives the masks of a step from joy and from what the last step left. joyNowTrg holds the bits
// that joyOld lacks, while joyTrg reports keys whose finger was lifted, together with the back and
// menu triggers. Those triggers are spent here, so they last one step.
void _key_make(gameSystem& game)
{
    const long held = game.joy;
    game.joyNowTrg = held & ~game.joyOld;
    game.joyAdd = held | game.joyOld;
    game.joyAddTrg = game.joyAdd & ~game.joyAddOld;
    game.backKeyOnFlg = game.backKeyTrg != 0 && game.backKeyPadFlg != 0;
    game.backKeyPadFlg = 0;
    game.joyTrg = (held & game.joyOffTrg) | game.backKeyTrg | game.menuKeyTrg;
    game.backKeyTrg = game.menuKeyTrg = 0;

    // While either count runs, the masks stay empty, and joy_wait empties them for one step more:
    // 2 drops to 1 and blanks, then 1 drops to 0 and lets the keys through.
    if (game.not_flip_cnt != 0 || game.not_flip_cnt_w != 0) {
        blank(game);
        game.joy_wait = 2;
    } else if (game.joy_wait > 0 && --game.joy_wait > 0) {
        blank(game);
    }
    game.joyAddOld = game.joyAdd;
    game.joyOld = held; // a key held through the wait is not pressed anew after it
}

}

void read_soft_labels(gameSystem& game)
{
    game.menu_return[0] = listed(chkLabelTbl, game.soft_label[0]);
    game.menu_return[1] = listed(chkLabelTbl2, game.soft_label[1]);
}

void key_ctrl(gameSystem& game)
{
    SHARED_DATA& shared = game.shared_data;
    shared.analog_gage_y = shared.analog_gage_y_w[0];
    read_soft_labels(game);
    if (!registered(game.sys_button_key[KEY_DIR_MOVE])) shared.analog_key_dir_flg = 0;
    game.joyOldOffTrg = game.joyTrg;

    long up = 0;
    long held = sys_key_ctrl(game, up);
    // As a mask, -1 would mean that all keys are held, so it must become 0 before it is merged
    // below.
    if (held == -1) {
        shared.analog_key_dir_flg = game.joyTrg = game.joyNowTrg = held = up = 0;
    }
    game.gameWork.key = shared.analog_key_dir_flg | held;
    game.joy = game.gameWork.key;
    game.joyOffTrg = up;
    _key_make(game);
    if (shared.not_sel_cnt > 0) --shared.not_sel_cnt;
    // Once a move key has reached joy, the pad forgets its direction, so a finger back at its
    // centre does not repeat it.
    if (game.joy & DEF_KEY_MOVE) game.old_key = 0;
}

// SELECT repeats after 33 steps and then every 3, others after 12 and then every 8.
void key_proc(gameSystem& game)
{
    game.joyCnt = game.joyNowTrg;
    if (game.joy != 0 && game.joy == game.joy_mem) {
        const bool select = game.joy & _KEY_DIR_SELECT;
        if (++game.joyCnt_cnt == (select ? 33 : 12)) {
            // Going back to 30 leaves 3 steps until 33, and going back to 4 leaves 8 until 12.
            game.joyCnt_cnt = select ? 30 : 4;
            game.joyCnt = game.joy;
        }
    } else if (game.not_flip_cnt == 0 && game.joy_wait == 0) {
        game.joy_mem = game.joy;
        game.joyCnt_cnt = 0;
    }
    if (!(game.joy & _KEY_DIR_SELECT)) return;
    for (int drag_id = 0; drag_id < 3; ++drag_id) {
        if (!drag_button_stat_chk(game, drag_id)) continue;
        // joyOld and joy_mem keep the bit, so a SELECT still held when the check ends is not taken
        // for a new press.
        for (long* mask : {&game.joyCnt, &game.joy, &game.joyTrg, &game.joyNowTrg}) *mask &= ~long{_KEY_DIR_SELECT};
    }
}

// key_buf_clear also frees the soft keys, so screens must register theirs again before touches can
// reach them.
void clearKeyData(gameSystem& game)
{
    game.joyCnt = game.joyCntPad = game.joyPad = game.joy_mem = game.joy = game.joyTrg = 0;
    game.joyOld = game.joyNowTrg = game.joyOldOffTrg = 0;
    game.joyCntPadCnt = game.joy_wait = 0;
    key_buf_clear(game);
    touch_pos_clr(game);
}

bool IsKeyOshikomi(const gameSystem& game, int row)
{
    return row > 0 && row < 64 && (game.joy & ~game.joyTrg) >> row & 1;
}

int get_sc_key_idx(long mask)
{
    // Bits 2 and 5 above KEY_DIR_0 give 2, as the lowest one wins. Without the test for 0, an
    // empty mask would give the bit width.
    const auto keys = static_cast<unsigned>(mask >> KEY_DIR_0);
    return keys == 0 ? -1 : std::countr_zero(keys);
}
