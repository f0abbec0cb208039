/*
 * Runs a map's script by sending the bytes at `scr_idx` through the `opcodes` table until a
 * handler yields, a message starts or a fault ends the step. `scr_go` is the step: it blanks the
 * keys around messages, lets `scr_go_sub` choose between `message_step` and `run_opcodes`, then
 * restores the keys. Handlers find `scr_idx` on their first operand and must leave it where the
 * script goes on. `Scr_lock_chk` reads the same message and event state to tell whether scripts
 * hold the game.
 */
#include "script/machine.h"

#include "core/table.h"
#include "script/cast.h"
#include "script/conditions.h"
#include "script/messages.h"

#include <algorithm>
#include <functional>

namespace {

constexpr int no_message = -1, calls = 7;

Flow ignore(gameSystem&) { return Flow::next; }

// Faults are reported at `scr_idx - 1` because `run_opcodes` has already stepped over the opcode
// byte. `script_fault` moves `scr_idx` itself, so the step has to end with a yield rather than run
// on from the new place.
Flow jump_to(gameSystem& game, int place)
{
    if (place < 0)
        script_fault(game, game.scr_idx - 1, "a jump that names no label");
    else
        game.scr_idx = place;
    return place < 0 ? Flow::yield : Flow::next;
}
Flow call(gameSystem& game, int place, int operand_bytes)
{
    if (game.ret_cnt >= calls) {
        script_fault(game, game.scr_idx - 1, "more than 7 calls inside each other");
        return Flow::yield;
    }
    // The return place lies behind the operands and must be taken before `jump_to` overwrites
    // `scr_idx`. If the jump fails, `script_fault` empties the stack again.
    game.ret_idx[game.ret_cnt++] = game.scr_idx + operand_bytes;
    return jump_to(game, place);
}
// A label of a table of references, chosen by a cell.
int table_place(const gameSystem& game)
{
    // Entries are two bytes, so index 3 reads the label 6 bytes behind the start of the table.
    return get_scr_code(game, place_operand(game, 0) + 2 * value_operand(game, 2), Operand::position);
}

Flow yield(gameSystem& game)
{
    mes_chr_make_chk(game);
    return Flow::yield;
}
Flow jump(gameSystem& game) { return jump_to(game, place_operand(game, 0)); }
Flow jump_by_table(gameSystem& game) { return jump_to(game, table_place(game)); }
Flow call_label(gameSystem& game) { return call(game, place_operand(game, 0), 2); }
Flow call_position(gameSystem& game) { return call(game, value_operand(game, 0), 2); }
Flow call_by_table(gameSystem& game) { return call(game, table_place(game), 4); }
Flow return_from_call(gameSystem& game)
{
    if (game.ret_cnt > 0) game.scr_idx = game.ret_idx[--game.ret_cnt];
    return Flow::next;
}

constexpr int steps_without_keys = 3;

// Setting `scr_msg_idx` is what ends the step: `run_opcodes` stops on it although `go_on` answers
// next. By then `scr_idx` stands behind the operand, ready for when opcodes run again. A missing
// label gives -1, which equals `no_message`, and the script goes on at once.
Flow begin_message(gameSystem& game)
{
    game.joy_wait = steps_without_keys;
    game.scr_msg_idx = place_operand(game, 0);
    scr_msg_clr(game);
    return go_on(game, 2);
}
Flow begin_numbered_message(gameSystem& game, int start)
{
    game.joy_wait = steps_without_keys;
    // A number waiting in `scr_work32` replaces the operand once; reading it clears it.
    const int number = game.scr_work32 != 0 ? std::exchange(game.scr_work32, 0) : value_operand(game, 2);
    game.scr_msg_idx = chk_scr_msg(game, start, number);
    if (game.scr_msg_idx != no_message) scr_msg_clr(game);
    return go_on(game, 4);
}
Flow numbered_message(gameSystem& game) { return begin_numbered_message(game, place_operand(game, 0)); }
Flow numbered_message_from(gameSystem& game) { return begin_numbered_message(game, value_operand(game, 0)); }
Flow choose_message(gameSystem& game)
{
    const int block = scr_action_chk_sub(game, place_operand(game, 0), choice_list, false);
    if (block >= 0) game.scr_msg_idx = get_scr_code(game, block + 1, Operand::position);
    return go_on(game, 2);
}

Flow make_figures(gameSystem& game)
{
    scr_action_chk_sub(game, place_operand(game, 0), creation_list, false);
    char_make_ctrl(game);
    return go_on(game, 2);
}
Flow next_event_part(gameSystem& game)
{
    const int block = scr_action_chk_sub(game, 0, event_list, false);
    game.scr_idx += 2;
    if (block < 0) return Flow::next;
    const int kind = get_byte_code(game, block + 1);
    game.scr_hensu[word.event] = static_cast<short>(kind);
    if (game.gchr_flg[game.plyIdx] != 0 || (kind != event_message && kind != event_story)) return Flow::next;
    char_make_ctrl(game);
    return Flow::yield;
}

// Values are compared as 0 to 65535, so a cell in which -1 was stored counts as 65535 and is
// greater than 1.
template <class Compare> Flow jump_when(gameSystem& game)
{
    return Compare{}(value_operand(game, 0), value_operand(game, 2)) ? jump_to(game, place_operand(game, 4))
                                                                     : go_on(game, 6);
}
Flow jump_when_flag(gameSystem& game)
{
    // Flags are signed bytes, so the operand is cut to a signed short: 65535 becomes -1 and can
    // equal a flag of -1.
    return row_or(game.scr_flg, value_operand(game, 0)) == static_cast<short>(value_operand(game, 2))
               ? jump_to(game, place_operand(game, 4))
               : go_on(game, 6);
}
Flow jump_when_word(gameSystem& game)
{
    // The word's number is read raw, so that a low byte of 252 to 254 is not taken for a label.
    return chk_hensu(game, raw_operand(game, 2), value_operand(game, 4), value_operand(game, 0))
               ? jump_to(game, place_operand(game, 6))
               : go_on(game, 8);
}

Flow set_cell_not_0(gameSystem& game)
{
    store_operand(game, 2, std::max(value_operand(game, 0), 1));
    return go_on(game, 4);
}
Flow set_cell(gameSystem& game)
{
    store_operand(game, 0, value_operand(game, 2));
    return go_on(game, 4);
}
template <class Operation> Flow calculate(gameSystem& game)
{
    // The first operand is both source and target, and the store keeps 16 bits: 3 - 5 is stored as
    // 65534.
    store_operand(game, 0, Operation{}(value_operand(game, 0), value_operand(game, 2)));
    return go_on(game, 4);
}
struct Product { // of two 16-bit numbers, cut to 16 bits
    // 65535 * 65535 overflows a signed int but fits in 32 unsigned bits; the 16 bits stored are
    // then 1.
    int operator()(int a, int b) const { return static_cast<int>(static_cast<unsigned>(a) * static_cast<unsigned>(b)); }
};
struct Quotient {
    int operator()(int a, int b) const { return b == 0 ? 0 : a / b; }
};
struct Remainder {
    int operator()(int a, int b) const { return b == 0 ? 0 : a % b; }
};
Flow flag_to_cell(gameSystem& game)
{
    store_operand(game, 0, row_or(game.scr_flg, value_operand(game, 2)));
    return go_on(game, 4);
}
Flow word_to_cell(gameSystem& game)
{
    store_operand(game, 0, row_or(game.scr_hensu, raw_operand(game, 2)));
    return go_on(game, 4);
}
Flow place_to_cell(gameSystem& game)
{
    store_operand(game, 0, place_operand(game, 2));
    return go_on(game, 4);
}
Flow ignore_cell(gameSystem& game) { return go_on(game, 2); }

// The index is the opcode's byte, so an entry moved or inserted changes the meaning of the codes
// behind it. The ignored codes need their rows for the same reason.
constexpr std::array<Opcode, 47> opcodes{
    yield,
    jump,
    begin_message,
    set_cell_not_0,
    jump_by_table,
    ignore,
    make_figures,
    next_event_part,
    choose_message,
    jump_when<std::equal_to<>>,
    jump_when<std::not_equal_to<>>,
    jump_when<std::less<>>,
    jump_when<std::greater<>>,
    jump_when<std::less_equal<>>,
    jump_when<std::greater_equal<>>,
    calculate<std::plus<>>,
    calculate<std::minus<>>,
    calculate<Product>,
    calculate<Quotient>,
    calculate<Remainder>,
    ignore,
    set_cell,
    numbered_message,
    set_flag_opcode,
    set_word_opcode,
    jump_when_flag,
    jump_when_word,
    flag_to_cell,
    word_to_cell,
    call_label,
    call_position,
    return_from_call,
    place_to_cell,
    warp_opcode,
    walk_opcode,
    call_by_table,
    item_opcode,
    numbered_message_from,
    place_code_opcode,
    treasure_opcode,
    table_entry_opcode,
    parameter_opcode,
    wipe_opcode,
    music_opcode,
    ignore_cell,
    sound_opcode,
    event_table_opcode,
};

void run_opcodes(gameSystem& game)
{
    constexpr int opcodes_a_step = 20000, label = 255;
    for (int i = 0; i < opcodes_a_step; ++i) {
        if (game.scr_idx < 0 || game.scr_idx >= script_bytes) {
            script_fault(game, game.scr_idx, "the script leaves its file");
            return;
        }
        const int code = get_scr_code(game, game.scr_idx++, Operand::byte);
        // A label's mark is 255 and 252, with one more byte behind them. The other two are skipped
        // here, and the size test below then passes over 255 as it does over unknown codes from 47
        // up.
        if (code == label) game.scr_idx += 2;
        if (code >= static_cast<int>(opcodes.size())) continue;
        const Flow flow = row(opcodes, code)(game);
        if (flow == Flow::yield || game.scr_msg_idx != no_message) {
            game.scr_flg[flag.script_busy] = 0;
            return;
        }
    }
    script_fault(game, game.scr_idx, "a loop that never waits");
}

void scr_go_sub(gameSystem& game)
{
    if (game.scr_msg_idx != no_message || game.scr_msg_wait != 0) return message_step(game);
    if (game.scr_idx == -1) return; // no scripts have been read
    game.uin_sindo = 0;
    game.scr_msg_shop_msg_flg = 0;
    run_opcodes(game);
}

}

void run_scr_work_clr(gameSystem& game)
{
    if (game.scr_move_flg > 0) --game.scr_move_flg;
    game.ship_btn_ctrl_typ = 0;
}

namespace {

// Presses that belong to the steps around a message's appearance and end are not for the message.
void update_key_pauses(gameSystem& game)
{
    if (game.scr_msg_draw_cnt_old == 0 && game.scr_msg_draw_cnt != 0) game.spc_key_zero_cnt_time = 3;
    bool counted = false;
    if (game.not_key_zero_cnt_time >= 1) {
        --game.not_key_zero_cnt_time;
        counted = true;
    }
    if (game.scr_msg_draw_cnt_old != 0) {
        game.not_scr_msg_draw_cnt = 0;
    } else {
        if (counted) game.not_key_zero_cnt_time = std::min(game.not_key_zero_cnt_time, 10);
        if (game.not_scr_msg_draw_cnt <= 1) ++game.not_scr_msg_draw_cnt;
    }
    // `not_scr_msg_draw_cnt` is 0 after a step with a drawn message and 1 in the first step
    // without one, then stays at 2. The pause of 2 is thus renewed up to that first step and runs
    // out after it.
    if (game.not_key_zero_cnt_time == 0 && game.scr_msg_put_cnt <= 0 && game.not_scr_msg_draw_cnt <= 1)
        game.key_zero_cnt_time = 2;
}
bool keys_are_blank(gameSystem& game)
{
    bool blank = false;
    const auto count_down = [&](int& steps) {
        if (steps < 1) return;
        --steps;
        blank = true;
    };
    // The counters go down side by side; joining the calls with || would stop at the first that
    // blanks.
    count_down(game.key_zero_cnt_time);
    count_down(game.spc_key_zero_cnt_time);
    if (game.msg_null_flg == 0) count_down(game.msg_skip_wait);
    return blank;
}

}

void scr_go(gameSystem& game)
{
    update_key_pauses(game);
    const long pressed = game.joyTrg, repeated = game.joyCnt;
    if (keys_are_blank(game)) game.joyTrg = game.joyCnt = 0;

    const bool was_shown = game.scr_msg_put_cnt == game.scr_msg_cnt_max;
    scr_go_sub(game);
    const bool is_shown = game.scr_msg_put_cnt == game.scr_msg_cnt_max;
    // This step's keys were dealt with above, so the added pause works from the next step on.
    if (!was_shown && is_shown) game.msg_skip_wait += 2;
    // An empty message has both counts at 0 and would pass for fully shown, hence the test of
    // `scr_msg_cnt_max`.
    if ((game.scr_msg_record == 0 || !was_shown) && game.scr_msg_cnt_max != 0 && is_shown &&
        game.scr_msg_draw_chk == 0) {
        constexpr int until_recorded = 999;
        game.scr_msg_draw_chk = until_recorded;
        game.scr_msg_record = 1;
    }

    game.joyTrg = pressed;
    game.joyCnt = repeated;
    // This comes last because `update_key_pauses` compares the two counts in the next step to find
    // where a message appears.
    game.scr_msg_draw_cnt_old = std::exchange(game.scr_msg_draw_cnt, 0);
}

// The order of the tests matters: a message in `waits_for_moves` without `mov_next_chk` has to
// answer false before the lines below set `script_holds`. The ways out with false leave that bit
// as it was. While a choice is offered the answer is still true, but the bit is cleared.
bool Scr_lock_chk(gameSystem& game)
{
    constexpr int arrived = 7;
    int& windows = game.shared_data.sys_window_flg;
    if (game.scr_msg_wait_time > 0) return true;
    if (game.npc_eve_req != -1 && game.player_walk_end_flg != arrived) {
        windows |= script_holds;
        return true;
    }
    if (game.scr_msg_wait == waits_for_moves && !game.mov_next_chk) return false;
    if (game.scr_flg[flag.event_runs] == 0 && game.scr_hensu[word.event] == 0 && game.chr_mov_flg == 0 &&
        game.scr_msg_wait == 0 && game.scr_msg_idx == no_message)
        return false;
    if (game.scr_msg_wait == offers_choice)
        windows &= ~script_holds;
    else
        windows |= script_holds;
    return true;
}

// `Scr_lock_chk` can answer false while `scr_msg_wait` is `waits_for_moves`, so the wait is tested
// as well. Asking may change the `script_holds` bit.
bool scripts_rest(gameSystem& game) { return !Scr_lock_chk(game) && game.scr_msg_wait == 0; }
