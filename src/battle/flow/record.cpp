// A battle begins with a clean record. What goes on from the battle before it is put back.
#include "battle/flow/flow.h"
#include "battle/rules/enemies/making.h"
#include "core/table.h"
#include "party/party.h"

#include <algorithm>
#include <memory>

namespace {

// Zero is the number of the first battler, so an empty place needs a value below it.
constexpr int nobody = -1;
constexpr short no_skill = -120;

// Asked for by the stage, or begun before the battle: no battle changes it.
template <class Keep> void keep_always(Keep keep)
{
    using B = BattleState;
    // These are pointers to members, and each named field is copied whole from the old state. A
    // field that stands in no list starts anew. This list is applied before set_start_values, so a
    // field set there as well would lose what was kept.
    keep(&B::mayose_btl_flg, &B::mayose_btl_retry_flg, &B::btl_mayose_next_btl_flg, &B::mayose_btl_num,
         &B::mayose_btl_chk, &B::mayose_btl_chk_keep, &B::btl_retry_flg, &B::mem_scr_btl_field);
    keep(&B::shadowOffBtlFlg, &B::btlSnowType, &B::btlSnowWait);
    keep(&B::btl_ply_tex_col, &B::btl_chr_role_idx, &B::cobj_ani_type);
    // The first try's group of enemies, which a retry meets again.
    keep(&B::keepRandTblIdx, &B::mst_no_keep_tbl, &B::now_monster_group_keep_tbl, &B::kp_mon_set_area_tbl,
         &B::kp_emy_chg_bone_flg, &B::kp_emy_chg_bone_addScl, &B::kp_idaten_emy_flg, &B::kp_big_emy_flg,
         &B::takara_item_idx_kp, &B::takara_item_idx_kp2, &B::takara_non_kara_flg_kp);
}

// In the next battle of a lure chain the party stands as it stood, and what it has won adds up.
template <class Keep, class KeepParty> void keep_in_chain(Keep keep, KeepParty keep_party)
{
    using B = BattleState;
    // Copied whole, for both sides where a field has entries for both. The number of members is
    // among them, because set_party_start_values, which serves a fresh battle, is skipped in a
    // chain.
    keep(&B::btl_ply_max, &B::btl_ply_kara_num, &B::btl_chr_pos_dat, &B::btl_efe_obj_id, &B::btl_ply_zoku,
         &B::btlKillEmyValue, &B::keep_chr_tairetu, &B::keep_chr_narabi, &B::auto_brain_hosei_chk, &B::job_brain_tbl,
         &B::btlSkillCoolTime, &B::chrActOrb, &B::emyActOrb, &B::chrActOrbAddCounter, &B::emyActOrbAddCounter);
    // Of these only the first entries are copied, as many as the party had battlers. With a party
    // of 4, entries 0 to 3 go on and those from 4 up start clean for the new enemies.
    keep_party(&B::btl_chr_hp, &B::btl_chr_hp_write, &B::btl_chr_hp_max, &B::btl_chr_sp, &B::btl_chr_sp_max,
               &B::btl_chr_sp_write, &B::btl_chr_bp_write, &B::btl_chr_flg, &B::btl_chr_flg2, &B::btl_chr_flg3,
               &B::btl_chr_rerays_value, &B::btl_chr_stat, &B::btl_chr_pos, &B::btl_chr_area, &B::btl_chr_death_area,
               &B::btl_chr_size, &B::btl_chr_turn, &B::btl_chr_skill, &B::btl_chr_skill_tag, &B::btl_chr_vector,
               &B::btl_chr_lv);
    keep_party(&B::btl_chr_atk, &B::btl_chr_atk2, &B::btl_chr_atk_keep, &B::btl_chr_def, &B::btl_chr_def2,
               &B::btl_chr_def_keep, &B::btl_chr_mnd, &B::btl_chr_mnd2, &B::btl_chr_mnd_keep, &B::btl_chr_mdef,
               &B::btl_chr_mdef2, &B::btl_chr_mdef_keep, &B::btl_chr_agl, &B::btl_chr_agl2, &B::btl_chr_agl_keep);
    keep_party(&B::btl_chr_add_str, &B::btl_chr_add_def, &B::btl_chr_add_agl, &B::btl_chr_add_mnd, &B::btl_chr_add_mdef,
               &B::btl_chr_add_str2, &B::btl_chr_add_def2, &B::btl_chr_add_agl2, &B::btl_chr_add_mnd2,
               &B::btl_chr_add_mdef2, &B::btl_chr_stat_counter, &B::btl_stat_chk_start_cnt, &B::btl_stat_chk_max_cnt,
               &B::kp_btl_chr_flg3, &B::btl_hitogata_idx, &B::btl_master_idx);
    keep_party(&B::btl_chr_img_no, &B::btl_chr_col_no, &B::btl_chr_width, &B::btl_chr_height, &B::btl_chr_pos_ofs_x,
               &B::btl_chr_alpha, &B::btl_chr_alpha_now, &B::btl_chr_col, &B::btl_chr_scale, &B::btl_nakama_scale,
               &B::btl_chr_scale_kp);
    keep_party(&B::skl_count, &B::active_taiki, &B::action_two_flg, &B::hajaUseFlg, &B::over_kill_num,
               &B::count_atk_chr, &B::count_atk_skl, &B::btl_chr_drain_damage);
}

void set_start_values(Rules& game)
{
    game.btl_start_mov = true;
    game.btl_act_chr_idx = game.com_set_selUse = nobody;
    game.com_set_area_check = nobody;
    game.command_ini_wait_time = 8;
    // end_turn and hurry_neighbours multiply this to get their lower bound. At 1 the bound is -20,
    // while at 0 no time could fall below zero.
    game.btlChrAverageSpd = 1;
    game.battle_efe_idx = -1;
    game.btl_tag_set_tbl.fill(nobody);
    game.btl_tag_set_tbl_keep.fill(nobody);
    game.btl_hitogataPrincess_tag_tbl.fill(nobody);
    game.req_dam_tbl.fill({nobody, 0, 0, -1, 0, 0, -1, 0, 0});
    for (auto& digits : game.btl_dam_moji) digits.fill({-1, -1, 0});
    for (auto& skills : game.btl_emy_skill) skills.fill(no_skill);
    game.tag_lock_idx.fill(nobody);
    game.area_emy_idx_tbl.fill(nobody);
    game.takara_item_idx.fill({-1, -1});
}

// Battlers are numbered without gaps, and so must be the places of the formation while the battle lasts.
void close_gaps(Rules& game)
{
    const auto begin = game.scr_hensu.begin() + word.formation, end = begin + 4;
    // The members keep their order and the free places move to the end: 2, -1, 0, 3 becomes 2, 0,
    // 3, -1.
    std::fill(std::stable_partition(begin, end, [](short member) { return member >= 0; }), end, short{-1});
}

void set_party_start_values(Rules& game)
{
    for (int i = 0; i < 4; ++i) {
        // Both copies are taken before close_gaps moves the members together, so they hold the
        // arrangement from before the battle.
        game.keep_chr_narabi[i] = game.scr_hensu[word.party_order[i]];
        game.keep_chr_tairetu[i] = static_cast<sbyte>(character_of(game, i));
    }
    close_gaps(game);
    game.btl_drop_kakutei_flg = drop_item_use_time_chk(game);
}

void set_looks(Rules& game, int first)
{
    // In a chain first is the size of the party, so with 4 members only entries 4 to 17 are set. A
    // fresh battle sets all 18.
    for (int i = first; i < 18; ++i) {
        game.btl_chr_alpha[i] = 100;
        game.btl_chr_alpha_now[i] = 1;
        game.btl_chr_col[i] = {1, 1, 1};
    }
}

// What boxes held stays as it was when a battle is tried again, but the rarest treasure shows only once.
void keep_treasure(Rules& game)
{
    constexpr short rarest = 531;
    const bool again = is_fought_again(game);
    for (int enemy = 0; enemy < 9; ++enemy)
        for (int battle = 0; battle < 3; ++battle) {
            short& item = game.takara_item_idx_kp[enemy][battle];
            // There are three cases. A retry keeps what was noted, except the rarest item, which
            // becomes 0 in both tables. A fresh battle forgets everything and writes -1. The next
            // battle of a chain changes nothing.
            if (again) {
                if (item == rarest) item = game.takara_item_idx_kp2[enemy][battle] = 0;
            } else if (!game.btl_mayose_next_btl_flg) {
                item = game.takara_item_idx_kp2[enemy][battle] = -1;
                game.takara_non_kara_flg_kp[enemy][battle] = false;
            }
        }
}

void set_frame_state(Rules& game)
{
    // end_fight sets this pair the other way round. win_battle and fight_by_itself go by
    // battle_flg.
    game.battle_flg = true;
    game.battle_end_flg = false;
    game.use_item_num = -1;
    game.item_chk_cnt = 1;
    game.mnuFlg = game.selMnu = 0;
    game.map_rewrite_flg = 1;
    game.player_max = player_num_get(game);
    game.req_efe_idx = 0;
}

}

bool called_by_script(const Rules& game)
{
    enum { message = 0, may_be_lost = 2 };
    const int kind = game.scr_hensu[word.facility_kind];
    // The kind alone is not enough, because a message has the value 0, the same as a word never
    // set. A facility must be named too, and a kind of 1 answers no.
    return game.scr_hensu[word.facility] != 0 && (kind == message || kind == may_be_lost);
}

void BtlInit(Rules& game)
{
    BattleState& now = game;
    // The old state is copied to the heap before it is wiped, and the copy is freed on return.
    // Everything that goes on is read from it.
    const auto before = std::make_unique<BattleState>(now);
    const bool chain_goes_on = before->btl_mayose_next_btl_flg, again = before->btl_retry_flg;
    // Assigning through this reference resets only the battle's part of Rules. What Rules holds
    // beside it stays.
    now = BattleState{};

    // The fold repeats the assignment for each member pointer in the call, so a new field needs
    // only its name in a list.
    const auto keep = [&](auto... fields) { ((now.*fields = (*before).*fields), ...); };
    // The number of entries comes from the old state, since the new one may not have its party
    // yet.
    const auto keep_party = [&](auto... fields) {
        (std::copy_n(((*before).*fields).begin(), before->btl_ply_max, (now.*fields).begin()), ...);
    };
    keep_always(keep);
    set_start_values(game);
    set_looks(game, chain_goes_on ? before->btl_ply_max : 0);
    if (chain_goes_on) {
        keep_in_chain(keep, keep_party);
        // Only the spoils are taken from the old state here. This is how the winnings of a chain
        // add up.
        static_cast<SpoilsState&>(game) = *before;
    } else {
        set_party_start_values(game);
    }
    // A retry opens with the same advantage or ambush flags as the first try, and these must come
    // after the start values.
    if (again) keep(&BattleState::sensei_flg, &BattleState::fuiuchi_flg, &BattleState::btl_efe_obj_id);
    // Fighting by itself goes on through a retry or a chain. In any other battle it starts
    // switched off.
    if (again || before->mayose_btl_num != 0) keep(&BattleState::btl_auto_flg_keep);
    keep_treasure(game);
    set_frame_state(game);
    game.normalBtlMode = !called_by_script(game);
    // A lure battle keeps the speed that was running, if it is at least 1. Otherwise the option is
    // held between 0 and 2 and raised by one: 0 gives 1, and a stray 5 gives 3.
    game.ply_speed = before->mayose_btl_flg && before->ply_speed >= 1
                         ? before->ply_speed
                         : static_cast<float>(std::clamp<int>(game.sys_save[option.battle_speed], 0, 2) + 1);
}
