// The party fights by itself, after its tactics.
#pragma once

#include "state/game.h"

void btl_brain_set(Rules& game);
int BrainSetTotalGet(const Rules& game, int tactics);
void auto_brain_set(Rules& game, int battler); // chooses and fixes its command
int sakusen_num_chg_get(const Rules& game, int value, int mode, int battler);

void use_skill_list_set(Rules& game, int elements, int battler, int mode);
void have_skill_list_data_get(Rules& game, int lowest_type, int highest_type);
void BtlItemListSet(Rules& game, int end, int lowest_effect, int highest_effect);
int hp_down_chr_get(Rules& game, int percent, int mode);
long heal_hp_damage_get(Rules& game, int mnd, int skill, int battler);
int best_heel_skill_get(Rules& game, int needed, int mode, int battler);
int best_heel_item_get(Rules& game, int needed, int threshold, int mode);
void bh_item_list_sort(Rules& game, int battler);
long skl_pw_data_get(Rules& game, int skill, int battler, int mode);
int stat_abnormal_chr_get(Rules& game, int mode, int battler);
int skill_all_up_kouka_tag_chk(Rules& game, int mode);
int skill_all_up_kouka_tag_chk2(Rules& game);
bool koudou_ply_chk(Rules& game, int action, int target, int battler);
bool skill_kouka_tag_chk(Rules& game, int skill, int target, int battler);
bool AutoUseSkillChk(Rules& game, int skill);
