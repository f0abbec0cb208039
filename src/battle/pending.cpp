// Neutral answers of what is not built yet. Whoever builds an operation takes its line away.
#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/items.h"
#include "battle/rules/minds.h"
#include "battle/rules/passives.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/skills.h"
#include "battle/rules/stealing.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/turn_start.h"
#include "battle/screens/screens.h"

// rules/act_over.h
void BtlActOrbAdd(Rules&, int, int, int) {}
// The parameters have no names because nothing reads them. The types must stay as the header
// declares them, or calls would find no definition when linking.
void BtlActOrbCounterAdd(Rules&, int) {}
void BtlSetActOver(Rules&) {}
void BtlActionActOver(Rules&) {}
void BtlActionActOverInit(Rules&) {}
void BtlActOverSetEffectInit(Rules&, int) {}
void BtlActOverEffectSet(Rules&) {}
void BtlActOverEnd(Rules&) {}
void BtlRevivalTargetMarkReset(Rules&, int) {}
void BtlActionSkip(Rules&) {}

// rules/items.h
void BtlItemUseDataSet(Rules&, int, int, int) {}
void BtlActionItem(Rules&) {}
void BtlItemKoukaCtrl(Rules&, int) {}
// The only answer here that says yes: no item is refused, whatever number is passed.
bool IsBtlExpUpItemUseOK(const Rules&, int) { return true; }
void BtlItemKoukaMesageSet(Rules&, int, int) {}

// rules/minds.h
void btl_brain_set(Rules&) {}
// Empty braces give 0 for a number and false for a check, whatever the arguments are.
int BrainSetTotalGet(const Rules&, int) { return {}; }
int sakusen_num_chg_get(const Rules&, int, int, int) { return {}; }
// Writes nothing, so a list keeps what it held before the call.
void use_skill_list_set(Rules&, int, int, int) {}
void have_skill_list_data_get(Rules&, int, int) {}
void BtlItemListSet(Rules&, int, int, int) {}
int hp_down_chr_get(Rules&, int, int) { return {}; }
// A healing amount of 0; the state stays unchanged although it is passed as changeable.
long heal_hp_damage_get(Rules&, int, int, int) { return {}; }
int best_heel_skill_get(Rules&, int, int, int) { return {}; }
int best_heel_item_get(Rules&, int, int, int) { return {}; }
void bh_item_list_sort(Rules&, int) {}
long skl_pw_data_get(Rules&, int, int, int) { return {}; }
int stat_abnormal_chr_get(Rules&, int, int) { return {}; }
int skill_all_up_kouka_tag_chk(Rules&, int) { return {}; }
int skill_all_up_kouka_tag_chk2(Rules&) { return {}; }
// This check and the two after it answer false, so code that asks them takes its "no" branch.
bool koudou_ply_chk(Rules&, int, int, int) { return {}; }
bool skill_kouka_tag_chk(Rules&, int, int, int) { return {}; }
bool AutoUseSkillChk(Rules&, int) { return {}; }

// rules/stealing.h
void BtlSkillStealSet(Rules&, int, int) {}
void BtlStealItemSet(Rules&, int, int, int, int) {}
int BtlBreakChk(Rules&) { return {}; }
// Answers without drawing a random number, so the given chance has no influence and the sequence
// behind srnd does not move on.
bool BreakRandChk(Rules&, int, int, long) { return {}; }
