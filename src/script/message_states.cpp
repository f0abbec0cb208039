// The open message, step by step: it reads a page, shows it letter by letter, and waits for a key, a choice, effects,
// moves or a facility before it goes on.
#include "core/phases.h"
#include "core/table.h"
#include "data/characters.h"
#include "data/portraits.h"
#include "data/scripts.h"
#include "extras/extras.h"
#include "field/control.h"
#include "field/field.h"
#include "figures/figures.h"
#include "input/input.h"
#include "platform/platform.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/cast.h"
#include "script/events.h"
#include "script/image.h"
#include "script/messages.h"
#include "script/texts.h"
#include "sound/sound.h"
#include "state/play_time.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int no_text = -1;
constexpr int kinds_over_message = 3, battle_result = 56;

bool wipe_runs(const gameSystem& game) { return game.efe_draw_flg != 0; }
bool wipe_has_ended(const gameSystem& game) { return (game.efe_draw_flg & wipe_ended) != 0; }
// The ended bit keeps efe_draw_flg nonzero, so a finished wipe still counts as running until it is
// cleared here.
void step_wipe(gameSystem& game)
{
    if (wipe_has_ended(game))
        game.efe_draw_flg = 0;
    else
        disp_efe_ctrl(game);
}
bool waits_for_effects(const gameSystem& game)
{
    return game.tefe_lock_cnt < game.effect_req_cnt && game.gamPha != battle_result;
}
bool is_revealed(const gameSystem& game) { return game.scr_msg_put_cnt == game.scr_msg_cnt_max; }

// Somebody moves, and no event waits for it to arrive.
bool moves_on(const gameSystem& game)
{
    // Two moving figures give true even when an event waits; a single one with an event gives
    // false.
    return game.move_chr_cnt != 0 && !(game.move_chr_cnt == 1 && game.move_aft_eve != -1);
}

void forget_page_codes(gameSystem& game)
{
    for (int* bits :
         {&game.mes_fuki_bit, &game.mes_hen_bit, &game.mes_flg_bit, &game.mes_flg_hen_rnd_cnt,
          &game.mes_flg_hen_rnd_bit, &game.item_set_flg, &game.item_clr_flg, &game.top_msg_set_flg, &game.tefe_set_flg})
        *bits = 0;
}
void forget_requests(gameSystem& game)
{
    game.scr_snd_req_flg = game.scr_bgm_req_flg = 0;
    game.mes_vib_flg = game.mes_gold_flg = game.mes_medal_flg = 0;
}

// The steps after a message.

void turn_back(gameSystem& game)
{
    // Only a person other than the player turns back. The range check comes first because the
    // number is then used as an index, and figures that slide or keep their facing are left alone.
    const int one = game.eve_chr_num;
    if (one < 0 || one >= figures || one == game.plyIdx || game.gchr_flg[one] & (figure_slides | figure_keeps_facing))
        return;
    if (is_person(game.gchr_image_num[one])) game.gchr_muki[one] = game.gchr_make_muki[one];
}

void free_images(gameSystem& game)
{
    constexpr int map_is_gone = 10;
    if (game.gamPha == phase_field) ctl_img_free(game);
    if (game.gamPha != map_is_gone) return;
    game.not_flip_cnt = 3;
    image_delete(game, image_slot::expressions);
    image_delete(game, image_slot::portrait);
    game.bup_read_idx = -1;
}

void save_when_floors_moved(gameSystem& game)
{
    constexpr int automatic = 3;
    if (!sp_chr_save_chk(game) || !can_save_by_itself(game)) return;
    // Takes back the flag that end_message set just before, as the automatic save now follows.
    game.game_q_save_flg = 0;
    game_save(game, now_get_game_time(game, currentTimeMillis(game)), automatic);
}

void end_message(gameSystem& game)
{
    game.scr_hensu[word.event_other] = game.scr_hensu[word.event_character] = -1;
    game.cptDrw &= ~ask_message_frame;
    if (game.scr_hensu[word.screen_open] == 0) game.map_rewrite_flg = 1;
    game.name_win_cod = no_speaker;
    bup_set(game, 0, 3);
    game.yad_plate_flg = 0;
    game.scr_msg_disp_up_flg = game.scr_msg_win_put_flg = 0;
    fukidasi_ctrl(game, balloon_ends_with_message);
    turn_back(game);
    free_images(game);
    // Figures that still move keep the message in a waiting state, and the skipping is not ended
    // yet. wait_for_moves can come back here through next_msg_set, and then the other branch is
    // taken once they rest.
    if (moves_on(game))
        game.scr_msg_wait = waits_for_moves;
    else
        game.scr_flg[flag.view_stays] = 0, end_skipping(game);
    game.scr_unprotect_flg = 0;
    game.shared_data.sys_window_flg &= ~closed_screen;
    game.ply_next_pos_wait = 5;
    game.scr_hensu[word.encounter_id] = game.scr_hensu[word.box_message] = 0;
    game.game_q_save_flg = 1; // nobody wants to fight and read it all again
    save_when_floors_moved(game);
    game.player_walk_end_flg_bk = game.player_walk_end_flg = 0;
    const int player = game.plyIdx;
    game.bk_talk_id = talk_chk(game, player, game.gchr_x[player], game.gchr_y[player], game.gchr_muki[player], 0);
    game.scr_tbox_msg_flg = 0;
    game.mini_map_draw_wait = 3;
    clearUpdateBustupPosition(game);
    game.scrViewX = game.scrViewY = 9999;
    clearSelScrMsg(game);
    clearMapInEveTyp(game);
    game.m_IsBupKeep = false;
}

// Showing a page.

void reveal(gameSystem& game)
{
    // Nothing grows while not_flip_cnt is set, except at speed 2, which shows the whole page.
    // Three letters make 60, so at 10 per call the page is full after six calls, and the clamp
    // keeps is_revealed exact.
    constexpr int at_once = 2;
    if (game.not_flip_cnt == 0) game.scr_msg_put_cnt += game.scr_msg_cnt_add;
    if (game.scr_msg_put_cnt >= game.scr_msg_cnt_max || game.sys_save[option.text_speed] == at_once)
        game.scr_msg_put_cnt = game.scr_msg_cnt_max;
}

bool next_is_pressed(gameSystem& game)
{
    const bool effect_done = wipe_has_ended(game) && game.efe_draw_key_wait == 0;
    // The order matters: skipping needs no key, a page without letters waits only for an ended
    // wipe, and a page shown while figures move on takes no key at all.
    if (skips_scene(game)) return !game.mov_next_flg;
    if (game.msg_null_flg != 0) return effect_done;
    if (game.mov_next_flg) return false;
    return (game.joyCntPad | game.joyCnt) & _KEY_DIR_SELECT || (game.scr_tbox_msg_flg && Input_GetButtonDown(game, 1));
}

void show_page(gameSystem& game, bool just_read)
{
    if (!moves_on(game)) game.mov_next_flg = false;
    const bool covered = wipe_runs(game) && !wipe_has_ended(game);
    // A page just read is not turned in the same step, so the key that ended the page before
    // cannot also end this one unseen. A running wipe or a missing effect holds it back in the
    // same way.
    if (just_read || covered || waits_for_effects(game)) {
        reveal(game);
        if (game.mov_next_flg) step_wipe(game);
        if (game.scr_msg_idx == no_text && game.scr_msg_wait == reads_text && IsViewMove(game))
            CreateResetEventViewMove(game);
        return;
    }
    if (!next_is_pressed(game)) return reveal(game);
    if (game.joyCntPad == 0) game.joyCntPadCnt = 30;
    // Behind an ended wipe the page counts as shown, so this press goes on at once.
    if (wipe_has_ended(game) && game.efe_draw_key_wait == 0) game.scr_msg_put_cnt = game.scr_msg_cnt_max;
    game.mov_next_flg = false;
    if (game.scr_msg_draw_chk > 0) return;
    if (is_revealed(game)) {
        snd_stop(game, 1);
        return next_msg_set(game);
    }
    // The first press shows the rest of the page; only the next one leaves it.
    game.scr_msg_put_cnt = game.scr_msg_cnt_max;
    game.joy_wait = 3;
}

// Choices.

bool cancels(gameSystem& game)
{
    constexpr int most = 31, all_choices = 9, last_choice = 3;
    constexpr std::array with_back{23, 24, 25, most, 32, 33, 37};
    const int event = game.scr_hensu[word.event];
    const bool in_menu = (game.mnuFlg & 0x10) != 0;
    const bool story_allows = event == event_story && game.scr_flg[flag.cancel_allowed];
    if (!in_menu && !story_allows && std::ranges::find(with_back, event) == with_back.end()) return false;
    // Set before the key is tested, so the label shows in each step in which cancelling is
    // possible.
    game.sftKeyChg = label_back;
    if (!(game.joyTrg & _KEY_DIR_SOFT1)) return false;
    // With two marks to a line this is the last line: 4 marks give 1, 6 give 2. Fewer than 4 give
    // 0.
    const int otherwise = game.sel_cnt >= 4 ? game.sel_cnt / 2 - 1 : 0;
    // In a menu the number given by \C goes first. Outside a menu the results are 9 or 3, answers
    // that take_choice uses as they are.
    const int chosen = in_menu                         ? (game.can_idx != -1 ? game.can_idx : otherwise)
                       : event == most || story_allows ? all_choices
                                                       : last_choice;
    game.sel_idx = static_cast<short>(chosen);
    return true;
}

bool taps_line(gameSystem& game)
{
    // Held keys of the first mask block the tap. A tap sets the line, and choose can confirm it in
    // the same step.
    constexpr long directions = 0x8C9, lines = 0x3C000;
    if (game.joyCnt & directions || !(game.joyOldOffTrg & lines)) return false;
    game.sel_idx = static_cast<short>(get_sc_key_idx(game.joyOldOffTrg & lines));
    return true;
}

void move_cursor(gameSystem& game)
{
    const int lines = game.uin_cnt / 2;
    const bool small_shop = game.scr_msg_shop_msg_flg == 1 && game.scr_hensu[word.shop_buy_kind] <= 3 &&
                            game.scr_hensu[word.shop_buy_kind] != 2;
    if (lines < 1 || (small_shop && game.uin_cnt < 4)) return;
    const bool down = game.joyCnt & _KEY_DIR_DOWN, up = game.joyCnt & _KEY_DIR_UP;
    if (!down && !up) return;
    game.sel_idx = static_cast<short>((game.sel_idx + (down ? 1 : lines - 1)) % lines);
    snd_req_sub(game, cursor_sound, 1);
}

int steps_shown(const gameSystem& game)
{
    constexpr int longer = 23, longer_too = 24, none = 34;
    const int event = game.scr_hensu[word.event];
    return event == longer || event == longer_too ? 4 : event == none ? 0 : 3;
}

void take_choice(gameSystem& game, bool cancelled)
{
    constexpr int answers = 98990;
    game.scr_msg_wait = game.scr_msg_wait_mode = 0;
    // A shuffled line becomes the answer it had in the script. A cancelled choice skips this,
    // because its number need not be a line.
    if (!cancelled && game.rnd_idx != -1)
        game.sel_idx = row_or(row_or(rnd_sel_tbl, game.rnd_idx), game.sel_idx, static_cast<sbyte>(game.sel_idx));
    game.scr_hensu[word.answer] = game.sel_idx;
    game.scr_msg_idx = chk_scr_msg(game, game.scr_msg_idx, game.sel_idx + game.uin_sindo * 10 + answers);
    scr_msg_clr(game);
    forget_page_codes(game);
    forget_requests(game);
    game.cptDrw &= ~ask_message_frame;
    if (game.scr_hensu[word.screen_open] == 0) game.map_rewrite_flg = 1;
    bup_set(game, 0, 3);
    game.not_flip_cnt = static_cast<short>(steps_shown(game));
    if (!(game.mnuFlg & ask_quest)) return;
    game.mnuFlg &= ~ask_quest;
    game.cptDrw &= ~ask_quest;
    game.map_rewrite_flg = 1;
}

// True once the choice is taken.
bool choose(gameSystem& game)
{
    constexpr int lit = 15;
    // The countdown runs before keys are read, so a confirmed choice cannot be changed while it
    // waits. From 1 the next call takes it; from 15 the fifteenth does.
    if (game.scr_msg_sel_wait != 0) {
        if (--game.scr_msg_sel_wait != 0) return false;
        take_choice(game, false);
        return true;
    }
    // taps_line also writes sel_idx, so it must not run after a cancel has chosen its answer.
    const bool cancelled = cancels(game), tapped = !cancelled && taps_line(game);
    if (game.scr_msg_draw_chk != 0) return false;
    constexpr int refuses = 1;
    const bool refused = game.sel_idx != refuses && quest_is_closed(game);
    const bool confirmed = game.joyTrg & _KEY_DIR_SELECT && !refused;
    if (!cancelled && !tapped && !confirmed) {
        move_cursor(game);
        return false;
    }
    snd_req_sub(game, confirm_sound, 1);
    if (cancelled || game.yad_plate_flg >= 3) {
        take_choice(game, cancelled);
        return true;
    }
    const bool in_shop = game.scr_msg_shop_msg_flg != 0;
    game.tap_key_select = in_shop && confirmed;
    game.scr_msg_sel_wait = in_shop ? 1 : lit;
    return false;
}

void offer_choice(gameSystem& game)
{
    if (game.uin_cnt < 1) {
        game.uin_cnt = 0;
        return;
    }
    if (choose(game)) return;
    // The count is emptied after each step that leaves the choice open and is kept in the copy.
    // The choice needs a new count before its next step; without one, choose is not called.
    game.uin_cnt_copy = game.uin_cnt;
    game.uin_cnt = 0;
}

// Between two pages.

bool gathers_followers(gameSystem& game)
{
    if (game.fairy_end_flg == 0) return false;
    if (!game.scr_flg[flag.followers]) {
        game.fairy_end_flg = 0;
        return true;
    }
    fairy_end_ctrl(game);
    if (game.fairy_end_flg == 0) game.scr_flg[flag.followers] = 0;
    // True also in the step in which the gathering ends, so the text goes on one step later at the
    // earliest.
    return true;
}

bool goes_on(gameSystem& game)
{
    if (wipe_runs(game)) {
        step_wipe(game);
        return false;
    }
    if (waits_for_effects(game) || gathers_followers(game)) return false;
    // Mode 1 comes from \k and mov_next_chk from \N; both let the text go on while figures move.
    const bool does_not_wait = game.scr_msg_wait_mode == 1 || game.mov_next_chk;
    if (moves_on(game) && !does_not_wait) return false;
    if (game.move_chr_cnt != 0 || does_not_wait) game.scr_move_wait = 0;
    // wait_for_moves sets 2 while something moves. The first quiet step lowers it to 1 and waits,
    // the second lowers it to 0 and goes on.
    if (game.scr_move_wait > 0) --game.scr_move_wait;
    return game.scr_move_wait == 0;
}

void wait_for_moves(gameSystem& game)
{
    if (goes_on(game)) {
        // The flag must be set before next_msg_set, which otherwise clears the wipe. The exchange
        // uses up the request, so the pages after this one wait for moves again.
        if (std::exchange(game.mov_next_chk, false)) game.mov_next_flg = true;
        next_msg_set(game);
    } else if (chr_move_chk(game)) {
        game.scr_move_wait = 2; // the page stays for two steps after the last move
    }
    cptDraw_clr(game, game.bup_not_clr);
    game.shared_data.sys_window_flg |= message_waits;
}

void run_page_codes(gameSystem& game)
{
    // scr_msg_clr resets the mode, and goes_on needs the one that end_page chose.
    const int mode = game.scr_msg_wait_mode;
    // Runs while the page still has its lines; the clearing below empties them.
    scr_msg_code_set(game);
    if (!game.bup_not_clr && is_whole_picture(game.bupImg[0])) bup_set(game, 0, 0);
    cptDraw_clr(game, game.bup_not_clr);
    // Makes end_line pass over a line end right behind the codes.
    game.old_scr_msg_wait = 1;
    scr_msg_clr(game);
    game.scr_msg_wait = waits_for_moves;
    game.scr_msg_wait_mode = mode;
    mes_chr_make_chk(game);
    game.shared_data.sys_window_flg |= message_waits;
}

void wait_for_facility(gameSystem& game)
{
    constexpr int closed = 1;
    if (game.scr_hensu[word.facility] != closed) return;
    game.scr_hensu[word.facility] = game.scr_hensu[word.facility_kind] = 0;
    next_msg_set(game);
    bup_init(game);
    forget_choice(game);
    game.uin_cnt_copy = 0;
    game.map_rewrite_flg = 1;
    game.cptDrw &= ~ask_message_frame;
}

// The key that looks back.

bool may_look_back(const gameSystem& game)
{
    constexpr std::array screens{4, 5, 8, 9, 10, 11, 12, 13};
    const int facility = game.scr_hensu[word.facility_kind];
    const bool battle = facility == facility_battle || facility == facility_battle_too;
    return !game.scr_flg[flag.side_screen] && !skips_scene(game) && !game.rireki_disp_flg && game.yad_plate_flg == 0 &&
           std::ranges::find(screens, facility) == screens.end() && game.scr_hensu[word.shop_open_mode] == 0 &&
           !game.scr_msg_shop_msg_flg && (game.scr_hensu[word.facility] == 0 || !battle);
}

bool looks_back(gameSystem& game)
{
    constexpr int pad_button = 9;
    constexpr std::array vehicles{event_board_ship,    event_leave_ship,      event_board_airship,  event_leave_airship,
                                  event_airship_lands, event_board_airship_2, event_leave_airship_2};
    if (!may_look_back(game)) return false;
    // Vehicle events leave the label out, though the key still works.
    if (std::ranges::find(vehicles, game.scr_hensu[word.event]) == vehicles.end()) game.sftKeyChg2 = label_history;
    if (!(game.joyTrg & _KEY_DIR_SOFT2) && !Input_GetButtonDown(game, pad_button)) return false;
    snd_req_sub(game, confirm_sound, 1);
    game.genFlgKeep = game.genFlg;
    game.itemIdxKeepFlag = true;
    rireki_init(game);
    if (game.scr_msg_wait == waits_for_moves || game.scr_msg_wait == runs_codes) cptDraw_clr(game, game.bup_not_clr);
    if (game.scr_msg_wait == offers_choice) {
        if (game.uin_cnt >= 1) game.uin_cnt_copy = game.uin_cnt;
        game.uin_cnt = 0;
    }
    return true;
}

void request_window(gameSystem& game)
{
    if (game.scr_msg_wait != facility_open) game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.cptDrw |= game.msgFlg;
    // The ended bit is masked out, so a finished wipe of kind 1 to 3 still hides the window and
    // the portraits until its flag is cleared, unless figures move on.
    const int wipe = game.efe_draw_flg & ~wipe_ended & 0x7F;
    const bool covered = wipe >= 1 && wipe <= kinds_over_message;
    if ((covered || waits_for_effects(game)) && !game.mov_next_flg) game.cptDrw &= ~(ask_message_frame | ask_portraits);
    game.map_rewrite_flg = 1;
}

// A message whose last page has nothing to say ends without a key.
void end_when_empty(gameSystem& game)
{
    if (game.scr_msg_wait != waits_for_key || game.scr_msg_line != 0 || !game.scr_msg[0].empty()) return;
    if (game.scr_msg_idx != no_text) game.scr_msg_idx_mem = game.scr_msg_idx;
    game.scr_msg_idx = no_text;
    game.wk_scr_ofs_x = game.wk_scr_ofs_y = game.wk_scr_ofs_chr = 0;
    game.scr_msg_wait_mode = 0;
    next_msg_set(game);
    scr_msg_clr(game);
    bup_set(game, 0, 3);
    game.msg_not_clr_cnt = 0;
    ++game.not_flip_cnt;
}

void follow_jump(gameSystem& game)
{
    // Cleared first, so a value other than 0 comes from the codes just run. The jump is then taken
    // directly, without the steps of next_msg_set that could end the message.
    game.msg_not_clr_cnt = 0;
    scr_msg_code_set(game);
    if (game.msg_not_clr_cnt != 0) {
        scr_msg_clr(game);
        msg_jmp_chk(game);
    } else {
        next_msg_set(game);
    }
    game.scr_msg_wait = reads_text;
}

// Reads a page, and follows its jumps. Texts that lead in circles go on in the next step.
bool fill_page(gameSystem& game)
{
    constexpr int jumps_a_step = 64;
    bool any = false;
    for (int i = 0; i < jumps_a_step; ++i) {
        // New marks for each round, because a page behind a jump is judged by its own letters and
        // codes.
        PageMarks marks;
        read_message(game, marks);
        any |= marks.any;
        // A page that was already waiting from an earlier step reads nothing and must not be ended
        // here.
        if (marks.any) end_when_empty(game);
        if (game.scr_msg_wait != follows_jump) break;
        follow_jump(game);
    }
    return any;
}

}

void message_step(gameSystem& game)
{
    if (game.map_name_pha != 0 && game.scr_flg[flag.banner_wait] == 0 && wipe_runs(game)) return step_wipe(game);
    if (game.scr_msg_wait_time > 0) {
        --game.scr_msg_wait_time;
        if (is_whole_picture(game.bupImg[0])) game.cptDrw |= ask_portraits;
        return;
    }
    const bool just_read = fill_page(game);
    request_window(game);
    offer_to_skip(game);
    if (game.scr_msg_wait == offers_choice || game.scr_msg_wait == facility_open) end_skipping(game);
    if (looks_back(game)) return;
    // fill_page can have changed the state in this step, so a page that needs no key runs its
    // codes at once.
    switch (game.scr_msg_wait) {
    case offers_choice: return offer_choice(game);
    case waits_for_moves: return wait_for_moves(game);
    case runs_codes: return run_page_codes(game);
    case facility_open: return wait_for_facility(game);
    default: return show_page(game, just_read);
    }
}

void next_msg_set(gameSystem& game)
{
    forget_requests(game);
    game.mes_clear_save_flg = 0;
    game.bup_not_clr = false;
    // A wipe goes on behind the new page only while mov_next_flg is set.
    if (!game.mov_next_flg) game.efe_draw_flg = game.efe_draw_key_wait = 0;
    game.msg_null_flg = 1;
    // A page still being read keeps its lines, and neither the end nor a jump is handled.
    if (game.scr_msg_wait == reads_text) return;
    if (game.gamPha == phase_field)
        game.joy_wait = 3;
    else
        game.not_flip_cnt = 2;
    forget_page_codes(game);
    game.old_scr_msg_wait = 1;
    const int mode = game.scr_msg_wait_mode;
    scr_msg_clr(game);
    game.scr_msg_wait_mode = mode;
    // Comes after scr_msg_clr, because end_message may set waits_for_moves, which the clearing
    // would undo.
    if (game.scr_msg_idx == no_text) {
        if (IsViewMove(game))
            CreateResetEventViewMove(game);
        else
            end_message(game);
    }
    mes_worp_chk(game);
    // Comes after the end is handled, so a jump can give a text that has just ended a new
    // position; find_text then starts from the kept one.
    msg_jmp_chk(game);
    game.scr_now_chk_msg = -1;
    game.tbox_wep_idx = game.tbox_amr_idx = 0;
}

void txt_spd_chg(gameSystem& game)
{
    enum { slow, normal };
    const int speed = game.sys_save[option.text_speed];
    // A letter counts 20, so slow takes four calls of reveal per letter and normal two. Other
    // speeds leave the value alone, and reveal itself handles speed 2.
    if (speed == slow) game.scr_msg_cnt_add = 5;
    if (speed == normal) game.scr_msg_cnt_add = 10;
}
