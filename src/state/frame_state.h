// The frame, the phases of the game, and the two stores that a saved game consists of.
#pragma once

#include "core/object_id.h"
#include "core/random.h"
#include "core/store_words.h"
#include "core/types.h"

#include <string>

struct FrameState : RandomStreams {
    // The stores: options for all games; then flags and variables of the running game, which a slot keeps.
    Array<sbyte, 356> sys_save;
    Array<sbyte, 7000> scr_flg, mem_flg; // running, last saved or loaded
    Array<short, 9000> scr_hensu, mem_hensu;
    Array<sbyte, 0x80000> any_buff; // the last data file that was read

    // What runs: a phase, and the one to come back to.
    int gamPha, bk_gamPha;
    int genCnt;
    sbyte genFlg;
    int init_flg, _init_flg;
    short dialogAniTime, dialogAniTimeBtl; // opening of a dialog, 0 to 5 and 0 to 6
    bool paint_sub_flg, menuBackDrawFlg;
    ubyte back_draw_cnt; // steps that stay black

    // Animation clocks, in steps; `mapTim` stands still under a menu.
    int sysTim, mapTim, curTim;
    float curMov;

    // Play time, in whole seconds x 1000.
    long startGameTime, suspendTime;
    long now_time; // the clock at this step

    // Steps that run without being shown: asked for, and left.
    short not_flip_cnt, not_flip_cnt_w;
    bool not_render_flg;
    short msg_not_clr_cnt;

    // The question whether to quit.
    ubyte game_end_flg, end_idx, end_jump_time, end_y_spd, back_enable_flg;
    short end_y_anime, end_y_anime_add;
    bool end_y_jump;

    // Loading a map, a piece a frame: asked for, and running.
    sbyte coroutine_make_flg, coroutine_pha;

    // Leaving and coming back: 0 here, -1 release asked for, -2 released, 1 reload pending.
    int map_img_set_flg;
    ubyte map_img_set_cnt;
    int pause_draw_cnt, focus_pause, focus_pause_snd_req, focus_pause_bgm_wait, back_bgm, next_bgm_fukki;
    bool lies_anew; // the window has another size, and no step has been drawn in it

    bool battle_flg, battle_end_flg; // a battle runs, or ends
    short keep_btl_field;
    bool dataDownLoadCancel;

    int GameMode;     // 0 boot step pending, 2 running
    int qualityLevel; // the "Quality" file: 1 speed, 0 standard, 2 high, 99 none
    short vib_cnt;
    std::string mem_path; // the data folder, with a slash at the end

    // The way from the start to the title, and from there into a game.
    float logoTime;
    bool fade_read_flg, tapStartFlg;
    int fade_cnt; // steps of black over the title
    ubyte logoFadeTime2;
    int logo_cnt; // -1 once "tap to start" was tapped
    short titleAnimTime;
    sbyte title_jump;  // a screen was opened from the title
    bool ttlDsp;       // a save can be loaded
    int selNumMemEula; // the choice that waits for the agreement
    int otoiawase_wait;
    bool qualityLevelSetFlg; // chosen, to be applied on the way to the map
    sbyte continue_flg;      // resumed from the automatic save
    sbyte game_load_flg;
    int player_model_tries;
    std::u16string ver_str, ver_str2, ver_str_res;

    // The field's step, and the way into a battle and back.
    int back_sys_key_mode; // the control mode to restore after this step, -1 none
    int player_move_flg;
    float bk_layer_zoom;
    int btl_shouhi_agp_num; // premium stones found in the battle

    // The ending's text.
    sbyte proPha;
    short pro_str_idx;
    int credit_idx;

    // Loading, and what the dispatcher asks of the step.
    sbyte get_res_mode, get_res_mode_idx; // loading sequence: 0 none, 1 boot, 2 map
    sbyte daily_bonus_flg;                // the date is being asked for
    int game_q_save_data;                 // is there an automatic save: -1 not looked yet
    long dialog_trg;                      // the keys that a dialog reads
    int selectWait, world_jump_flg;
    int rireki_draw_cnt; // steps for which the backlog is drawn
    short key_pad_chg_draw;
};

// Of the graphics, as the player's option says.
enum class Quality : sbyte { fast, standard, best };
inline Quality quality(const FrameState& game) { return static_cast<Quality>(game.sys_save[option.quality]); }
