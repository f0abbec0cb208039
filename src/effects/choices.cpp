// Which effect is shown for what happens, and when.
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/who.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_effects.h"
#include "data/battle_motions.h"
#include "data/enemy_models.h"
#include "data/skills.h"
#include "effects/effects.h"
#include "effects/timing.h"

#include <algorithm>

namespace {

constexpr int quick_hit = 88, quick_dash = 710, no_dash = -1;
constexpr int usual_dash = 704, dash_through_the_air = 707;
constexpr int doll_with_shadows = 10, largest_that_runs = 1;

// Takes its place from efe_pos, so efe_pos_set has to come first.
int at_target(Rules& game, int effect, int mode, int wait, bool leads)
{
    const auto [x, y, z] = game.efe_pos;
    return effect_request_sub(game, effect, x, y, z, mode, wait, 0, 1, 0, 0, 0, leads);
}

// 1 for the first who follows the attack of another.
int follower_number(const Rules& game, int actor)
{
    // The battler whose turn it is never counts as a follower, even if it bears the mark.
    const auto follows = [&](int i) { return i != actor_of(game) && game.btl_chr_flg2[i] & mark2::strikes_together; };
    if (!follows(actor)) return 0;
    int count = 0;
    // The actor counts itself as well: 1 if it alone is marked, 2 if one other is marked by now.
    for (int i = 0; i < game.btl_chr_max; ++i) count += follows(i);
    return count;
}

// The quick form ignores the wait and starts at once.
int dash(Rules& game, int actor, int usual, int mode, int wait, bool quickly)
{
    const int slot = at_target(game, quickly ? quick_dash : usual, mode, quickly ? 0 : wait, true);
    // A negative slot means that there is no request to write the number into.
    if (slot >= 0) game.effect_requests[slot].follower = static_cast<sbyte>(follower_number(game, actor));
    return slot;
}

// Asks for the hit and, where one is due, for the dash towards the target. The result is the slot
// of the dash if it was asked for, otherwise that of the hit.
int attack_of_party(Rules& game, int actor, int mode, int wait)
{
    constexpr int hit_of_doll = 250, shadows = 991, delay_of_doll = 30;
    const bool is_doll = game.btl_chr_flg2[actor] & mark2::doll,
               has_shadows = game.btl_hitogata_idx[actor] == doll_with_shadows;
    const RoleAttack& role = row(role_attacks, game.btl_chr_role_idx[actor]);
    const int usual = !is_doll ? role.effect : has_shadows ? shadows : hit_of_doll;
    // A doll's hit comes 30 steps after the wait, where others take the delay of their role.
    // atk_btl_wait is added to both.
    const int slot = at_target(game, IsBtlEffectDrawOk(game) ? usual : quick_hit, mode,
                               wait + (is_doll ? delay_of_doll : role.delay) + game.atk_btl_wait, true);
    const int approach = !is_doll ? role.approach : has_shadows ? no_dash : usual_dash;
    // A doll with shadows never dashes, nor does a role without an approach, nor anybody while the
    // option is below 1.
    if (game.sys_save[option.effects_shown] < 1 || approach == no_dash) return slot;
    return dash(game, actor, approach, mode, wait, game.btl_auto_flg);
}

int attack_of_enemy(Rules& game, int actor, int mode, int wait)
{
    constexpr int before_it_strikes = 10;
    const bool shown = IsBtlEffectDrawOk(game);
    const EnemyModel& model = row(enemy_model_data, game.btl_chr_img_no[actor]);
    // The hit is timed to the model's own motion: with a wait of 0 and an attack frame of 20 it
    // comes at step 30.
    const int slot = at_target(game, shown ? model.attack_effect : quick_hit, mode,
                               wait + before_it_strikes + model.attack_frame, true);
    if (shown) game.btlCountTime = model.attack_frame;
    // Larger enemies and models with hit 0 strike from where they stand, so only the hit is asked
    // for.
    if (game.btl_chr_size[actor] > largest_that_runs || model.hit == 0) return slot;
    return dash(game, actor, model.hit == 2 ? dash_through_the_air : usual_dash, mode, wait, !shown);
}

const SkillWorkData* work_of(const Rules& game, int skill)
{
    return game.effect_work ? &game.effect_work->GetSkillData(skill) : nullptr;
}

}

int BtlNormalAttackEffectSet(Rules& game, int actor, int target, int wait)
{
    // Here targets count from 1, while positions count from 0. The position has to be set before
    // the attack asks for its effects.
    efe_pos_set(game, target - 1, 0);
    BtlEffectRequestInit(game, actor);
    return actor < game.btl_ply_max ? attack_of_party(game, actor, target, wait)
                                    : attack_of_enemy(game, actor, target, wait);
}

int BtlSkillHatudouEffectNoGet(const Rules& game)
{
    const bool magic = game.btl_com_dat == command::magic;
    // The first in the queue of actions decides the side: numbers below btl_ply_max belong to the
    // party.
    if (game.btl_act_que_tbl[0] < game.btl_ply_max) return magic ? 5 : 8;
    return magic ? 706 : 705;
}

int BtlDrainHealEffectGet(int skill) { return skill == 999 ? 80 : 205; }

int BtlDropItemEffectNoGet(int item, int rarity) { return drop_effect(item, rarity); }

int SkillDrawDamageWaitGet(const Rules& game, int skill, int hit)
{
    const SkillWorkData* const work = work_of(game, skill);
    // Without work data a hit's damage has no wait of its own.
    return work ? work->wait_of_hit(hit) : 0;
}

// Here the target counts from 0, unlike in BtlNormalAttackEffectSet, hence the target + 1 for the
// mode.
void BtlMultiAttackSkillEffectReq(Rules& game, int wait, int target, int hit, int hits)
{
    const SkillWorkData* const work = work_of(game, game.selectSkillIdx);
    if (!work || !IsBtlEffectDrawOk(game)) return;
    efe_pos_set(game, target, 0);
    const auto ask = [&](int effect, int at) { // by the effect's own clock: sparks begin between two steps
        // Turns steps into hundredths of a second below zero: 30 steps become -50. A start that
        // already lies in the past becomes 0.
        game.battle_efe_idx = at_target(game, effect, target + 1, std::min(0, at * 100 / -60), true);
    };
    if (work->randomFlag) ask(work->randomEfeID, wait - work->randomEfeWait);
    // Hits count from 0, so this one comes with the last alone. Its own wait is added, while that
    // of the effect above is subtracted.
    if (work->ranEndFlag && hit + 1 == hits) ask(work->ranEndEfeID, wait + work->ranEndEfeWait);
}

bool IsBtlEffectWaitNonSkill(const Rules& game)
{
    return std::ranges::find(nonWaitSkillTbl, game.selectSkillIdx) != nonWaitSkillTbl.end();
}

// What lies where somebody comes to stand flies to the party, one thing after the other.
void BtlEmyDropEfectMoveChk(Rules& game, int battler)
{
    constexpr int first_area = 9, between = 15;
    // With this option at 1 nothing flies, and the things keep their areas.
    if (game.sys_save[option.drops_shown] == 1) return;
    int wait = 0;
    for (int cell = 0; cell < 9; ++cell)
        for (int i = 0; i < game.get_item_cnt && game.area_emy_idx_tbl[cell] == battler; ++i) {
            auto& areas = game.getItemEfeArea[i];
            // The nine cells stand in the list as areas 9 to 17, so cell 4 is looked for as 13.
            if (!game.getItemEfeObj[i] || std::ranges::find(areas, cell + first_area) == areas.end()) continue;
            send_effect_to_party(game, game.getItemEfeObj[i], wait);
            // Emptied so that a battler who covers several cells does not send the same thing
            // twice.
            areas = {};
            // Grows only for things that are sent: the first leaves at 0, the next at 15 and 30.
            wait += between;
        }
}
