// After a defeat the party may rise again for a price, begin the battle anew, or give up.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/who.h"
#include "battle/screens/screens.h"
#include "battle/stage/stage.h"
#include "core/phases.h"
#include "data/enemy_groups.h"
#include "effects/effects.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int price = 120, full_revival = 484; // in stones, or this treasure instead
constexpr long arrows_and_select = DEF_KEY_MOVE | _KEY_DIR_SELECT;
// The values are also the rows of the menu. q_active2 holds the choice plus 1, so that 0 can mean
// that no question is open.
enum Choice { rise_again, fight_again, give_up, choices };

// A defeat that the story allows: a script called the battle and marked it with kind 2. leave then
// goes on to phase_after_last_blow instead of the title.
bool may_be_lost(const Rules& game)
{
    constexpr int lost_battle = 2;
    return !game.normalBtlMode && game.scr_hensu[word.facility] != 0 &&
           game.scr_hensu[word.facility_kind] == lost_battle;
}

bool can_pay(const gameSystem& game)
{
    // btl_shouhi_agp_num is what has yet to be added to the stones and falls below 0 with each
    // revival bought. With 200 stones and -120 pending, 80 are left, which is too little for
    // another.
    return item_get(game, full_revival, 0) > 0 || kakin_dat_get(game) + game.btl_shouhi_agp_num >= price;
}
bool may_rise(const gameSystem& game) { return can_pay(game) && !IsNoRestartBtl(game); }

// --- Rising again ---

void pay(gameSystem& game)
{
    // The treasure is used up before any stones are.
    if (item_get(game, full_revival, 0) > 0)
        item_add(game, full_revival, -1, 0);
    else
        game.btl_shouhi_agp_num -= price; // credited when the battle is left
}

// The end of the action runs once more and finds the marks.
void mark_for_revival(Rules& game)
{
    const int actor = actor_of(game);
    const bool twice = game.btl_chr_flg2[actor] & mark2::acts_again || game.two_active_flg;
    if (twice && !(game.other_flg & action::ended_early)) game.action_two_flg[actor] = true;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
        if (game.btl_act_que_time_cnt[i] == 0) game.btl_act_que_time_cnt[i] = 1;
    for (int i = 0; i < members_of(game); ++i) game.btl_chr_flg3[i] |= mark3::bought_revival;
    game.repeat_flg = true;
    game.doubleMagicFlg = false;
    end_action(game);
}

// Turns the defeat back without leaving the battle: the marks are set, the phase and the flags go
// back to those of a running fight, and then the price is taken. Stones stay pending in
// btl_shouhi_agp_num meanwhile.
void rise(gameSystem& game)
{
    constexpr int message_time = 60;
    if (!may_rise(game)) return;
    mark_for_revival(game);
    game.gamPha = phase_battle;
    game.zenmetu_flg = game.battle_end_flg = false;
    game.battle_flg = true;
    game.scr_flg[flag.battle_lost] = 0;
    BtlMessageReq(game, u"全回復で復活！！", u"", message_time);
    // The wish goes first and BtlAutoChangeChk then acts on it, so the party doesn't rise into an
    // automatic battle.
    game.btl_auto_flg_keep = false;
    BtlAutoChangeChk(game);
    pay(game);
    show_battle_fog(game);
    BtlChrPositionReset(game);
    bgm_req(game, game.keep_bgm_no);
    BtlCameraSet(game, game.screen_ofx == 0);
    EndDialogBtlMapChk(game, true);
    game.not_flip_cnt = 1;
}

// --- Fighting again ---

void BtlRetry(gameSystem& game)
{
    // Everything kept in the script's flags and words goes back to the copy of BtlRetryInit, the
    // formation and the members' skill points among it.
    game.scr_flg = game.mem_flg_btl;
    game.scr_hensu = game.mem_hensu_btl;
    game.scr_btl_field = game.mem_scr_btl_field;
    game.gamPha = phase_battle_again;
    bgm_stop(game);
    game.btl_retry_flg = true;
    // The chain's marks aren't part of that copy. How far the chain had come is noted before
    // choose_battle_of_chain sets the counter back to 0.
    if (game.mayose_btl_flg) {
        game.btl_auto_flg_keep = false;
        BtlAutoChangeChk(game);
        game.mayose_btl_retry_flg = true;
        game.mayose_btl_chk_keep = game.mayose_btl_chk;
    }
    drop_dolls(game);
    drop_enemies(game);
}

void leave(gameSystem& game)
{
    if (may_be_lost(game)) {
        game.gamPha = phase_after_last_blow;
        BtlChrHpHensuuKousin(game);
    } else {
        game.gamPha = phase_title_reset;
    }
    game.fade_cnt = 5;
}

// Runs when the wipe has ended. Rising stays in the battle and leaves the stones pending; the
// other two choices give the battle up, so the stones are credited before BtlRetry or leave.
void carry_out(gameSystem& game, int choice)
{
    game.q_active2 = 0;
    game.efe_draw_flg = 0;
    free_game_over_picture(game);
    if (choice == rise_again) return rise(game);
    credit_stones(game);
    choice == fight_again ? BtlRetry(game) : leave(game);
    efe_all_reset(game);
}

// --- The page ---

// The row that was touched, -1 none. Whoever steers with keys touches nothing.
int touched_row(const gameSystem& game, int rows)
{
    if (game.joyCnt & arrows_and_select) return -1;
    const int row = get_sc_key_idx(game.joyOldOffTrg);
    return row >= 0 && row < rows ? row : -1;
}

void move_cursor(gameSystem& game, sbyte& cursor, int rows)
{
    // Going up is done by adding rows - 1, which keeps the sum from falling below 0: from row 0 of
    // 3 it gives (0 + 2) % 3 = 2, the last row.
    const int step = game.joyCnt & _KEY_DIR_UP ? rows - 1 : game.joyCnt & _KEY_DIR_DOWN ? 1 : 0;
    if (step == 0) return;
    cursor = static_cast<sbyte>((cursor + step) % rows);
    snd_req_sub(game, cursor_sound, 1);
}

void ask(gameSystem& game, int choice)
{
    // The cursor may rest on this row even if the price can't be paid; choosing it then does
    // nothing, without a sound.
    if (choice == rise_again && !may_rise(game)) return;
    snd_req_sub(game, confirm_sound, 1);
    game.q_active2 = static_cast<sbyte>(choice + 1);
    // The question opens on row 1, which leads back to the menu, so a hasty second press gives
    // nothing away.
    game.q_selAsk = 1;
    game.not_flip_cnt = 1;
    // The press that chose the row must not answer the question as well.
    game.joyOldOffTrg = game.joyTrg = 0;
}

void read_menu(gameSystem& game)
{
    auto cursor = static_cast<sbyte>(game.selAsk);
    const int touched = touched_row(game, choices);
    // Touching the marked row chooses it. Touching another row just moves the mark there, unless
    // touch_mode is set, in which case one touch is enough.
    const bool chosen = touched == cursor || (touched >= 0 && game.touch_mode);
    if (touched >= 0 && touched != cursor) {
        game.selAsk = cursor = static_cast<sbyte>(touched);
        snd_req_sub(game, cursor_sound, 1);
    }
    if (chosen || game.joyTrg & _KEY_DIR_SELECT) return ask(game, cursor);
    move_cursor(game, cursor, choices);
    game.selAsk = cursor;
}

void read_question(gameSystem& game)
{
    constexpr int wipe_time = 10;
    game.sftKeyChg = label_back;
    const int touched = touched_row(game, 2);
    // A touched row counts as marked and confirmed in one; with keys the cursor is moved first and
    // confirmed with select. The back key means row 1, whatever is marked.
    if (touched >= 0) game.q_selAsk = static_cast<sbyte>(touched);
    const bool back = game.joyOldOffTrg & _KEY_DIR_SOFT1;
    if (!back && touched < 0 && !(game.joyTrg & _KEY_DIR_SELECT)) return move_cursor(game, game.q_selAsk, 2);
    snd_req_sub(game, confirm_sound, 1);
    if (back || game.q_selAsk == 1) {
        game.q_active2 = 0;
        game.sftKeyChg = label_none;
        return;
    }
    // From here on efe_draw_flg keeps PhaBtlGameOverCtrl from reading input, and carry_out follows
    // when the wipe has ended.
    efe_set(game, wipe_to_black, wipe_time, 0, 0, 0);
    game.sftKeyChg = game.sftKeyChg2 = label_none;
}

}

bool IsNoRestartBtl(const Rules& game)
{
    return game.scr_flg[flag.no_revival] != 0 || battle_of(game) == special_battle::zetsu;
}

void PhaBtlGameOverInit(gameSystem& game)
{
    game.genCnt = 0;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.q_active = game.q_active2 = 0;
    game.efe_draw_flg = 0;
    game.gamPha = phase_game_over_runs;
    white_fog_off(game);
    efe_all_reset(game);
    end_effects_of_fight(game);
    empty_stage(game);
    load_game_over_picture(game);
}

void PhaBtlGameOverCtrl(gameSystem& game)
{
    constexpr int opens_after = 6, window_mode = 16;
    game.shared_data.sys_window_flg = window_mode;
    ++game.genCnt;
    if (!game.q_active) {
        // The count has already been raised, so the menu opens in the sixth step and is read in
        // that same step.
        if (game.genCnt < opens_after) return;
        game.selAsk = may_rise(game) ? rise_again : fight_again;
        game.q_active = game.q_selAsk = 1;
    }
    if (game.efe_draw_flg == 0) return game.q_active2 == 0 ? read_menu(game) : read_question(game);
    // The mark is tested anew after the wipe's step, so the choice is carried out in the very step
    // that ends it.
    if (!(game.efe_draw_flg & wipe_ended)) disp_efe_ctrl(game);
    if (game.efe_draw_flg & wipe_ended) carry_out(game, game.q_active2 - 1);
}

void PhaBtlGameOverDraw(gameSystem& game)
{
    // After carry_out has changed the phase the picture is already freed, so nothing but black may
    // be drawn.
    if (game.gamPha != phase_game_over_runs) {
        __setColor(game, 0);
        _fillRect(game, 0, 0, 960, 640);
        game.scr_flg[flag.screen_covered] = 0;
        return;
    }
    draw_game_over_picture(game);
    if (game.q_active) {
        game.q_active2 == 0 ? draw_game_over_menu(game) : draw_game_over_question(game, game.q_active2 - 1);
        draw_game_over_balance(game);
    }
    if (game.efe_draw_flg != 0) efe_draw(game);
}
