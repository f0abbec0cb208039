// A map has been entered: its scripts are checked and start from the beginning.
#include "data/characters.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "script/cast.h"
#include "script/events.h"
#include "script/image.h"
#include "script/messages.h"

#include <algorithm>

namespace {

void find_labels(gameSystem& game, int size)
{
    game.scr_label.fill(0);
    game.script.reset();
    game.scr_idx = game.scr_idxw = -1;
    for (int pos = 0; pos < size - 3; ++pos) {
        if (!isScrLabelData(game, pos)) continue;
        const int label = get_byte_code(game, pos + 2);
        if (label < script_labels)
            game.scr_label[label] = pos + 3;
        else
            engine::log_once(place_in_scripts(game, pos) + ": label " + std::to_string(label) + " is above 199");
        if (game.scr_idx == -1) game.scr_idx = game.scr_idxw = pos + 3;
        pos += 2;
    }
    if (game.scr_idx == -1) engine::log_once(place_in_scripts(game, 0) + ": a script without labels");
}

void clear_message(gameSystem& game)
{
    game.msg_show_flg = game.msg_bust_clr_flg = 0;
    game.msg_not_clr_cnt = 0;
    game.scr_msg_idx = game.scr_msg_idx_mem = -1;
    game.scr_msg_wait_time = game.scr_msg_wait = game.scr_msg_wait_mode = 0;
    game.old_scr_msg_wait = 0;
    game.sel_idx = game.uin_cnt = game.uin_cnt_max = game.uin_sindo = game.uin_cnt_copy = 0;
    game.wk_scr_ofs_x = game.wk_scr_ofs_y = game.wk_scr_ofs_chr = 0;
    game.wk_scr_gosub_cnt = game.wk_scr_gosub_chr = -1;
    game.msg_null_flg = 1;
    game.name_win_cod = no_speaker;
    game.mov_next_chk = game.mov_next_flg = game.bup_not_clr = false;
    game.yad_plate_flg = game.scr_tbox_msg_flg = 0;
    game.scr_msg_disp_up_flg = game.scr_msg_win_put_flg = 0;
    game.msg_jmp_flg = 0;
    game.msg_if_jyoken = game.msg_jmp_muki = game.msg_jmp_x = game.msg_jmp_y = -1;
    game.rireki_disp_flg = 0;
    game.m_IsBupKeep = false;
    game.scr_keep_msg_idx2 = 0;
    for (unsigned i = 0; i < game.now_scr_msg.size(); ++i) {
        game.now_scr_msg[i].clear();
        game.save_now_scr_msg[i].clear();
        game.scr_keep_msg_line[i] = 0;
    }
}

// What the codes of a page have done already.
void forget_codes(gameSystem& game)
{
    for (int* count : {&game.mes_flg_cnt, &game.mes_hen_cnt, &game.mes_fuki_cnt, &game.item_set_cnt, &game.item_clr_cnt,
                       &game.top_msg_set_cnt, &game.tefe_set_cnt, &game.mes_flg_bit, &game.mes_hen_bit,
                       &game.mes_fuki_bit, &game.item_set_flg, &game.item_clr_flg, &game.top_msg_set_flg,
                       &game.tefe_set_flg, &game.mes_flg_hen_rnd_cnt, &game.mes_flg_hen_rnd_bit})
        *count = 0;
    game.mes_vib_flg = game.mes_gold_flg = game.mes_medal_flg = 0;
    game.scr_snd_req_flg = game.scr_bgm_req_flg = game.mes_clear_save_flg = 0;
}

void clear_effects_and_notices(gameSystem& game)
{
    constexpr short free_slot = 9999;
    game.tefe_lock_tbl.fill(-1);
    game.tefe_lock_cnt = 0;
    for (unsigned i = 0; i < game.top_msg.size(); ++i) {
        game.top_msg_tbl[i][0] = free_slot;
        game.top_msg[i].clear();
    }
    game.top_msg_tbl_cnt = 0;
    game.mes_worp_flg = 0;
    game.mini_map_wait = 0;
    game.data_FlgHalfDrawAlphaWait = 0;
}

void clear_stores(gameSystem& game)
{
    for (const int place : {0, 6, 7, 8, 9, 13, 16, 17, 36}) game.scr_flg[place] = 0;
    for (const int place : {250, 251, 257, 258, 440, 479}) game.scr_hensu[place] = 0;
    game.scr_hensu[word.event_message] = no_event;
}

void clear_map(gameSystem& game)
{
    for (auto& entries : game.eve_field_map_tbl) entries.clear();
    game.nowTapMoveCancelArea = false;
    game.tapCancelAreaX = game.tapCancelAreaY = game.tapCancelAreaW = game.tapCancelAreaH = 0;
    game.itemEatKeep = game.hensuEatKeep = -1;
    game.numEatKeep = 0;
    game.scrViewX = game.scrViewY = 9999;
    game.m_ViewMoveX = game.m_ViewMoveY = 0;
    ClearViewPosition(game);
    InitEvePtnCtrl(game);
    ClearMapLightCtrl(game);
    CreateMapLightCtrl(game);
}

}

void scr_init(gameSystem& game, int common_size, int scr_size)
{
    const int size = std::clamp(scr_size, 0, script_bytes);
    game.scr_common_size = std::clamp(common_size, 0, size);
    if (scr_size > script_bytes) engine::log_once(place_in_scripts(game, size) + ": the scripts are too long");
    std::fill(game.scr_data.begin() + size, game.scr_data.end(), sbyte{0});

    game.scr_move_wait = 0;
    init_name_bust_up(game);
    clear_message(game);
    scr_msg_clr(game);
    forget_codes(game);
    clear_effects_and_notices(game);
    txt_spd_chg(game);
    find_labels(game, size);

    game.ret_cnt = 0;
    game.chrMakChk = false;
    clear_stores(game);
    game.makParCnt = game.set_par_flg = 0;
    game.ply_atr_now_eve_set_flg = 1;
    game.scr_unprotect_flg = 0;
    game.scr_work32 = 0;
    clearUpdateBustupPosition(game);
    clearTbxPicChange(game);
    clearSelScrMsg(game);
    clear_map(game);
}
