// From a battle back to the field.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/who.h"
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

void show_loading(gameSystem& game)
{
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
    draw_now_loading(game, game.sysTim, icade_col_par_get(game));
}

// Members leave every battle in full health; what they spent on skills is spent.
void restore_party(Rules& game)
{
    for (int i = 0; i < members_of(game); ++i) {
        const int member = character_of(game, i);
        if (member < 0) continue;
        short& sp = game.scr_hensu[word.sp[member]];
        // Skill points are cut to the maximum but not filled up: with a maximum of 25, 30 become
        // 25 and 10 stay 10.
        sp = static_cast<short>(std::min<int>(sp, chr_para_get(game, member, para::max_mp)));
        const int hp = chr_para_get(game, member, para::max_hp);
        sint_set2(game.scr_hensu, word.hp_low[member], word.hp_high[member], hp);
    }
    // Order and formation return to what was kept of them, over all four slots, so that empty ones
    // come back as well.
    for (int i = 0; i < 4; ++i) {
        game.scr_hensu[word.party_order[i]] = game.keep_chr_narabi[i];
        game.scr_hensu[word.formation[i]] = game.keep_chr_tairetu[i];
    }
}

void pay_for_lure(gameSystem& game)
{
    constexpr int price = 10;
    // Chains whose first group lies below shell_and_nut_groups cost nothing.
    if (!game.mayose_btl_flg || game.scr_hensu[word.lured_battle] < shell_and_nut_groups) return;
    // Takes no more than there is: of 6 stones 6 are taken, and the balance ends at 0.
    kakin_dat_add(game, -std::min(price, kakin_dat_get(game)), true);
}

}

void credit_stones(gameSystem& game)
{
    // The sum is set to 0 as it is taken, so a second call credits nothing. It may be negative,
    // and then pays for revivals.
    if (const int stones = std::exchange(game.btl_shouhi_agp_num, 0)) kakin_dat_add(game, stones, true);
}

void empty_stage(gameSystem& game)
{
    for (int slot = 0; slot < figure_slots; ++slot) g3d_del_req(game, slot);
    end_effects_on_stage(game);
}

namespace {

void take_down_stage(gameSystem& game)
{
    clear_colours(game, true);
    white_fog_off(game);
    ImageEffectRset(game);
    empty_stage(game);
}

}

void PhaBtlEndInit(gameSystem& game)
{
    game.gamPha = phase_battle_result;
    show_loading(game);
    take_down_stage(game);
}

void PhaBtlEndCtrl(gameSystem& game)
{
    constexpr int effects_channel = 1;
    snd_stop(game, effects_channel);
    game.result_start_flg = game.battle_end_flg = game.battle_flg = false;
    // After a battle called by a script, neither the field's key labels nor its music are set
    // here; the script goes on from the 1.
    if (short& called = game.scr_hensu[word.facility]; called != 0) {
        called = 1; // the message that began it goes on
        bgm_stop(game);
    } else {
        game.sftKeyChg = label_menu;
        game.sftKeyChg2 = label_map;
        map_bgm_req_set(game);
        game.joy_wait = 12;
    }
    restore_party(game);
    BtlImageAndObjectInit(game);
    game.gamPha = phase_after_battle;
    // return_to_field counts this down, so the field comes up in its sixth step.
    game.genCnt = 5;
    game.player_max = player_num_get(game);
    // The arena's flag stays set for its later battles, while the other one is used up by a single
    // save.
    if (game.scr_flg[flag.arena] != 0 || game.scr_flg[flag.saves_after_battle] != 0) {
        game.game_q_save_flg = 1;
        game.scr_flg[flag.saves_after_battle] = 0;
    }
    pay_for_lure(game);
    // Speeds 1 to 3 are stored as 0 to 2. This has to happen before BtlEndDataReset, which sets
    // ply_speed back to 1.
    game.sys_save[option.battle_speed] = static_cast<sbyte>(std::clamp(static_cast<int>(game.ply_speed) - 1, 0, 2));
    if (game.map_op_del_flg) BtlEndDataReset(game, 0); // its pictures are there when the field is shown again
    show_loading(game);
}

void return_to_field(gameSystem& game)
{
    constexpr short shows_the_map_again = 2;
    show_loading(game);
    if (game.genCnt > 0) {
        --game.genCnt;
        return;
    }
    // The 2 comes from PhaBtlRetryInit; any other value was there before the battle and is kept.
    if (short& then = game.scr_hensu[word.saving_forbidden]; then == shows_the_map_again) {
        then = 0;
        efe_set(game, wipe_from_black, 10, 0, 0, 0);
    }
    show_fog(game, 10);
    game.selMnu = game.mnuFlg = 0;
    game.map_rewrite_flg = 1;
    game.gamPha = game.bk_gamPha = phase_field;
    game.shared_data.sys_window_flg &= ~closed_screen;
    game.shared_data.key_spr_not_draw = 0;
    if (const float zoom = std::exchange(game.bk_layer_zoom, 0.0f); zoom != 0) game.layer_zoom[1] = zoom;
    key_buf_clear(game);
    credit_stones(game);
}

void BtlEndDataReset(gameSystem& game, int mode)
{
    enum { after_battle, field_is_made_anew };
    FieldImageSet(game, mode);
    // After a battle return_to_field credits the stones; when the field is made anew it is done
    // here.
    if (mode == field_is_made_anew) credit_stones(game);
    take_down_stage(game);
    btl_snow_set(game);
    game.map_op_del_flg = false;
    game.battle_flg = false;
    game.ply_speed = 1;
}
