// Where the text goes on when a code asked for another part of it, and what a new page begins with.
#include "core/table.h"
#include "data/scripts.h"
#include "field/field.h"
#include "render/render.h"
#include "script/events.h"
#include "script/image.h"
#include "script/messages.h"
#include "script/text_reader.h"

#include <algorithm>

namespace {

// The condition that held names the target.
void take_condition(gameSystem& game)
{
    // The index must lie inside the table and below the number of conditions in use. A value of
    // -1, or a target of 0, leaves a jump that a code asked for directly as it is.
    const int which = game.msg_if_jyoken;
    if (which >= 0 && which < static_cast<int>(game.msg_if_jmp_lavel.size()) && which < game.msg_if_jmp_cnt &&
        game.msg_if_jmp_lavel[which] > 0) {
        game.msg_jmp_flg = game.msg_if_jmp_lavel_adr[which] ? jump_to_position : jump_to_message;
        game.msg_jmp_lavel = game.msg_if_jmp_lavel[which];
        game.msg_jmp_map = game.msg_if_jmp_map[which];
        game.msg_jmp_x = game.msg_if_jmp_x[which];
        game.msg_jmp_y = game.msg_if_jmp_y[which];
        game.msg_jmp_muki = game.msg_if_jmp_muki[which];
    }
    // Done even when no target was taken, so a condition counts for one call and cannot send a
    // later page away.
    forget_choice(game);
    game.msg_if_jyoken = -1;
}

// The counter is the index of the newest saved position, and -1 means that none is saved. In that
// case the reading position stays where it is.
void return_from_part(gameSystem& game)
{
    game.msg_jmp_flg = jump_none;
    if (game.wk_scr_gosub_cnt >= 0) game.scr_msg_idx = game.wk_scr_gosub[game.wk_scr_gosub_cnt--];
}

// False when parts call each other deeper than any text does.
bool enter_part(gameSystem& game)
{
    if (game.wk_scr_gosub_cnt + 1 >= static_cast<int>(game.wk_scr_gosub.size())) return false;
    // From -1 the first position goes to slot 0. It is saved before go_on_here moves scr_msg_idx,
    // since return_from_part reads on from it.
    game.wk_scr_gosub[++game.wk_scr_gosub_cnt] = game.scr_msg_idx;
    // No x and the current field as map lead msg_jmp_chk to go_on_here without a warp.
    game.msg_jmp_x = -1;
    game.msg_jmp_map = game.scr_hensu[word.field];
    game.msg_jmp_flg = jump_to_message;
    return true;
}

// Numbers 10000 to 10169 also name events: 10005 becomes event 5, while 10170 is only a message
// number. The event that was due so far goes to flg_eve_sys_set before the new one replaces it.
void note_event(gameSystem& game)
{
    constexpr int first = 10000, events = 170;
    const int event = game.msg_jmp_lavel - first;
    if (event >= 0 && event < events) {
        flg_eve_sys_set(game, game.scr_hensu[word.event_due]);
        game.scr_hensu[word.event_due] = static_cast<short>(event);
        game.map_msg_eve = event;
    }
    game.scr_hensu[word.message_number] = static_cast<short>(game.msg_jmp_lavel);
}

// Gives the byte position of the target, or -1. A block is looked for only from the event texts. A
// message number is tried from the current text, then the event texts, then the common ones, and
// the first hit wins.
int find_text(gameSystem& game)
{
    const int number = game.msg_jmp_lavel, event_texts = game.scr_hensu[word.message_base];
    if (game.msg_jmp_flg == jump_to_position) return number >= 0 && number < script_bytes ? number : -1;
    if (game.msg_jmp_flg == jump_to_block) return chk_scr_msg(game, event_texts, number);
    const int here = game.scr_msg_idx != -1 ? game.scr_msg_idx : game.scr_msg_idx_mem;
    for (const int start : {here, event_texts, static_cast<int>(game.scr_hensu[word.common_messages])})
        if (const int found = chk_scr_msg(game, start, number); found != -1) return found;
    return -1;
}

void go_on_here(gameSystem& game)
{
    game.scr_msg_idx = find_text(game);
    if (game.msg_jmp_x >= 0) {
        chara_worp(game, game.msg_jmp_x * cell_size, game.msg_jmp_y * cell_size, game.msg_jmp_muki);
        game.msg_jmp_x = -1;
    }
    game.scr_hensu[word.message_number] = no_event;
}

// Asks for the map change and leaves the reading position alone. A message number set by
// note_event stays, whereas go_on_here clears it.
void go_on_elsewhere(gameSystem& game)
{
    game.scr_hensu[word.exit_request] = exit_to_map;
    game.worpPosX = game.msg_jmp_x * cell_size;
    game.worpPosY = game.msg_jmp_y * cell_size;
    game.worpFlg = 2;
    game.worpMuki = game.msg_jmp_muki;
    game.worpMap = game.msg_jmp_map;
    game.mes_worp_flg = 1;
}

}

void forget_choice(gameSystem& game) { game.uin_cnt = game.uin_cnt_max = game.sel_idx = game.uin_sindo = 0; }

// Handles one request and clears it. The condition comes first because it can replace the request.
// Going back returns early, since it needs neither a search nor a map.
void msg_jmp_chk(gameSystem& game)
{
    take_condition(game);
    if (game.msg_jmp_flg == jump_none) return;
    if (game.msg_jmp_flg == jump_back) return return_from_part(game);
    if (game.msg_jmp_flg == jump_to_part) {
        if (!enter_part(game)) {
            script_fault(game, game.scr_msg_idx, "texts that call each other without an end");
            game.msg_jmp_flg = jump_none;
            return;
        }
    } else if (game.msg_jmp_flg != jump_to_position) {
        note_event(game);
    }
    if (game.msg_jmp_map == game.scr_hensu[word.field])
        go_on_here(game);
    else
        go_on_elsewhere(game);
    game.msg_jmp_flg = jump_none;
    forget_choice(game);
}

void scr_msg_code_set(gameSystem& game)
{
    constexpr int icon_width = 30;
    for (int* acted : {&game.mes_flg_cnt, &game.mes_hen_cnt, &game.mes_fuki_cnt, &game.mes_flg_hen_rnd_cnt,
                       &game.item_set_cnt, &game.item_clr_cnt, &game.top_msg_set_cnt, &game.tefe_set_cnt})
        *acted = 0;
    // end_line can leave scr_msg_line one past the last line, so the index is limited to the
    // table. The waiting time is tested before each line, so a pause begun by one line holds back
    // the next.
    const int last = std::min(game.scr_msg_line, static_cast<int>(game.scr_msg.size()) - 1);
    for (int i = 0; i <= last && game.scr_msg_wait_time < 1; ++i) {
        const std::u16string& line = game.scr_msg[i];
        if (line.empty()) continue;
        const bool icon = line.find(u"%C7") != line.npos;
        game.cur_msg_len = static_cast<short>(str_getWidth(game, game.a_msg[i]) + (icon ? icon_width : 0));
        // The flag stays set until clear_record, so a line's codes run as first once per page,
        // although this function can walk the same page again.
        const bool first = game.scr_keep_msg_code_flg[i] == 0;
        game.scr_keep_msg_code_flg[i] = 1;
        read_text(game, line, first ? act_first : act_again, {game.scr_msg_x, game.scr_msg_y + i * game.fontHeight});
    }
}

namespace {

void keep_page(gameSystem& game)
{
    setSelScrMsg(game);
    for (unsigned i = 0; i < game.scr_msg.size(); ++i) {
        game.bk_scr_msg[i] = game.scr_msg[i];
        game.bk_a_msg[i] = game.a_msg[i];
        game.scr_msg[i].clear();
        game.a_msg[i].clear();
        game.scr_msg_cnt[i] = 0;
    }
    // These copies must be taken before scr_msg_clr resets the same fields further down.
    game.bk_scr_msg_up_flg = game.scr_msg_up_flg;
    game.bk_scr_msg_user_x = game.scr_msg_user_x;
    game.bk_scr_msg_user_y = game.scr_msg_user_y;
}

void clear_record(gameSystem& game)
{
    game.scr_msg_draw_cnt = game.scr_msg_draw_cnt_old = game.scr_msg_draw_chk = game.scr_msg_record = 0;
    for (unsigned i = 0; i < game.now_scr_msg.size(); ++i) {
        game.scr_keep_msg_code_flg[i] = game.scr_keep_msg_line[i] = 0;
        game.now_scr_msg[i].clear();
        game.save_now_scr_msg[i].clear();
    }
}

}

void scr_msg_clr(gameSystem& game)
{
    clear_record(game);
    game.msg_skip_wait = 5;
    keep_page(game);
    fukidasi_ctrl(game, balloon_ends_with_page);

    game.can_idx = game.rnd_idx = -1;
    game.sel_cnt = 0;
    game.rnd_line_sta = 10;
    game.rnd_line_end = 0;
    game.uin_cnt = game.uin_cnt_max = game.sel_idx = game.scr_msg_sel_wait = 0;
    game.uin_posi[0][2] = 0;
    game.scr_msg_cnt_max = game.scr_msg_put_cnt = 0;
    // The wait falls back too, so a caller that needs a certain state or mode sets it after this
    // call. The reading position is not touched.
    game.scr_msg_line = game.scr_msg_wait = game.scr_msg_wait_mode = 0;
    game.mes_quest_data_draw = 0;

    const bool record_open = game.scr_hensu[word.screen_open] != 0;
    game.scr_msg_x = record_open ? 76 : 64;
    game.scr_msg_y = record_open ? 191 : 186;
    game.msgFlg = msgDrw[record_open];
    game.cur_ofs_x = game.cur_msg_len = 0;
    game.msg_null_flg = 1;
    game.scr_msg_up_flg = 0;
    game.scr_yad_flg = game.bup_all_clr_flg = 0;
    game.scr_msg_user_x = -1;
    game.scr_work32 = 0;
    game.tbox_wep_param = {};
    game.tbox_amr_param = {};
}
