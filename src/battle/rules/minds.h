// The party fights by itself, after its tactics.
#pragma once

#include "state/game.h"

namespace tactic {
enum Kind : int { all_out, balanced, attacks_only, safety_first, guards, thrifty };
}

void btl_brain_set(Rules& game);
int BrainSetTotalGet(const Rules& game, int tactics);
void auto_brain_set(Rules& game, int battler); // chooses and fixes its command
int tactic_of(const Rules& game, int battler); // dolls are balanced
// By tactic. 0: chance to take the skill at place `value`; 1 and 3: per cent of HP from which one is hurt; 4: more
// chance of the act `value`.
int sakusen_num_chg_get(Rules& game, int value, int mode, int battler);

// Lists to choose from: what is held in `have_item_list`, what fits in `bh_item_list`, as places of the first.
namespace listed {
enum Skills : int { magic = 12, physical = 13, that_help = 15 };
}
void use_skill_list_set(Rules& game, int elements, int battler, int mode); // listed
void have_skill_list_data_get(Rules& game, int lowest_type, int highest_type);
void BtlItemListSet(Rules& game, int end, int lowest_effect, int highest_effect);

// Who needs help, and with what. Places of the list, -1 none.
// Per cent 0: the fallen. Mode 0 counts them, -1 finds the worst, above 0 asks for battler mode - 1.
int hp_down_chr_get(const Rules& game, int percent, int mode);
long heal_hp_damage_get(Rules& game, int mnd, int skill, int battler);
int best_heel_skill_get(Rules& game, int target, int mode, int battler);  // mode 1: for all
int best_heel_item_get(Rules& game, int target, int threshold, int mode); // mode 1: cool times instead of HP
int stat_abnormal_chr_get(Rules& game, int mode, int battler); // 0 items, 1 skills; 1: `itemIdx`, `Attack_Target`
int skill_all_up_kouka_tag_chk(Rules& game, int mode);         // who lacks support, by `itemIdx`
int skill_all_up_kouka_tag_chk2(Rules& game);                  // the same of enemies and what hinders them

void bh_item_list_sort(Rules& game, int battler); // the strongest first
long skl_pw_data_get(Rules& game, int skill, int battler, int mode);
bool koudou_ply_chk(Rules& game, int action, int target, int battler);
bool skill_kouka_tag_chk(Rules& game, int skill, int target, int battler);
bool AutoUseSkillChk(Rules& game, int skill);
