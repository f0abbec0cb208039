// What rules may ask of the stage. Each writes a row and returns; the stage serves it when it comes to it, and a battle
// without a screen forgets it.
#pragma once

#include "state/game.h"

// Words on the two lines over the battle. The first counts, with `moji_time`, how long the battle waits for it.
void BtlMessageReq(Rules& game, std::u16string_view text, std::u16string_view more, int steps);
void BtlMessageReq2(Rules& game, std::u16string_view text, int steps);
void BtlMessageClear(Rules& game);
void BtlMessageCtrl(Rules& game); // their time runs, also where nobody draws
std::u16string BtlChrNameGet(const Rules& game, int battler);
std::u16string BtlEmyNameGet(const Rules& game, int battler);
std::u16string BtlEmyNameGetArea(const Rules& game, int area);

// A number over a battler; see damage.h for what rules call.
void BtlDamageReq(Rules& game, long amount, int time, int actor, int target, int kind, int wait);
void BtlComboDrawControl(Rules& game); // the shown count of hits climbs to the real one
void run_shown_damage(Rules& game);    // a step: shown HP follow the numbers, and numbers end

// Figures. Motions are numbers of data/battle_motions.h; they alone wait for pictures, at every speed of the battle.
void BtlEmyObjLoad(Rules& game, int battler, int area); // a new one; BtlEmySclPar tells how its size makes it stronger
void BtlHitogataFbxLoad(Rules& game, int battler, int kind);
void make_room_for_doll(Rules& game, int battler); // whoever stood there fades away beside it
void BtlObjAlphaChangeReq(Rules& game, int battler, int alpha, int steps, int wait);
void BtlObjDestroyReq(Rules& game, int battler, int steps, int wait);
void BtlObjPositionChgReq(Rules& game, int battler, Vec3f to, float fov, int steps, int wait, int easing);
void BtlObjScaleChgReq(Rules& game, int battler, float x, float y, float z, int steps, int wait);
void BtlPlyAnimationSet(Rules& game, int battler, int motion, int fade);
void BtlPlyAnimationReq(Rules& game, int battler, int motion, int fade, int mode, int wait);
void BtlEmyAnimationSet(Rules& game, int enemy, int motion, int fade, int mode);
void BtlEmyAnimationReq(Rules& game, int enemy, int motion, int fade, int mode, int wait);
void BtlObjAnimationStopReq(Rules& game, int motion, int slot, int wait); // of a party figure, by its slot
void BtlObjAnimationReqReset(Rules& game, int slot);
void BtlChrStatusMotionChk(Rules& game, int battler);   // weak or well again: the pose follows
int BtlChrObjIdxGet(const Rules& game, int battler);    // the slot of its figure
void BtlChrAlphaReset(Rules& game);                     // all who are shown can be seen again
void BtlChrPositionReset(Rules& game);                  // everybody back to their place
void BtlChrRoleChg(Rules& game, int battler, int role); // a hero in the clothes and arms of another role
void forget_figure_requests(Rules& game);               // of the last battle, or where nobody watches
void BtlEmyDropEfectMoveChk(Rules& game, int battler);

namespace sparks { // effects that several rules show
enum : int { hurry = 473, next_action = 474, flinch = 475 };
}

// Effects. Places are hundredths of the stage's units; -1 when none began.
void efe_pos_set(Rules& game, int battler, int mode); // puts the battler's place into `efe_pos`
int effect_request_sub(Rules& game, int effect, int x, int y, int z, int mode, int wait, int act_mode, float size,
                       int from, int to, int layer, bool first);
int effect_request2(Rules& game, int effect, int battler, int wait); // at a battler's own place
void efe_kill(Rules& game, int effect);                              // -1 does nothing
void efe_all_reset(Rules& game);
// Those that stay until they are told to end: auras, things on the ground, signs over the picture (in its pixels).
KeptEffect keep_effect(Rules& game, int effect, int battler, Vec3f beside);
KeptEffect keep_effect_on_picture(Rules& game, int effect, int x, int y);
void end_effect(Rules& game, KeptEffect& effect);
void end_effect_in(Rules& game, KeptEffect& effect, int steps, int taker = -1); // a member whom it flies to, first
void send_effect_to_party(Rules& game, KeptEffect& effect, int steps); // it leaves after so many, and ends there
inline int effect_at(Rules& game, int effect, int battler, int wait, bool first = true) // the action waits for it
{
    efe_pos_set(game, battler, 0);
    return effect_request_sub(game, effect, game.efe_pos[0], game.efe_pos[1], game.efe_pos[2], battler + 1, wait, 0, 1,
                              battler, battler, 0, first);
}
bool IsBtlEffectDrawEnd(const Rules& game); // the one in battle_efe_idx has ended
bool IsBtlEffectDrawOk(const Rules& game);  // effects are shown at all
void BtlEffectRequestInit(Rules& game, int actor);
void BtlEffectWaitSet(Rules& game); // one target after the other
void BtlEffectWaitClear(Rules& game);
int BtlNormalAttackEffectSet(Rules& game, int actor, int target, int wait);
void BtlMultiAttackSkillEffectReq(Rules& game, int wait, int target, int hit, int hits);
int BtlSkillHatudouEffectNoGet(const Rules& game);
int BtlDrainHealEffectGet(int skill);
int BtlDropItemEffectNoGet(int item, int rarity);
int SkillDrawDamageWaitGet(const Rules& game, int skill, int hit); // steps until the number of this hit
void draw_2d_req(Rules& game, int effect, int x, int y, int z, int delay, int with_sound); // over the picture
