// The plainest battle: both sides strike the first they see. Whoever builds one of these operations takes it away here.
#include "battle/flow/flow.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/enemies.h"
#include "battle/rules/falling.h"
#include "battle/rules/minds.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"

#include <algorithm>

namespace {

int random_living(Rules& game, int first, int end)
{
    std::array<int, 18> living;
    int count = 0;
    for (int i = first; i < end; ++i)
        if (game.btl_chr_hp[i] > 0) living[count++] = i;
    return count ? living[srnd(game) % count] : -1;
}

}

// --- Who is aimed at ---

bool IsBtlEmySkillKoukaOk(Rules&, int) { return true; }

// --- What they do ---

void BtlSkillActionDataSet(Rules& game)
{
    const int actor = game.btl_act_que_tbl[0];
    game.btl_chr_flg[actor] &= ~mark::has_command;
    BtlNormalAttackDataSet(game, actor, game.btl_chr_skill_tag[actor]);
}

void auto_brain_set(Rules& game, int battler)
{
    const int target = random_living(game, game.btl_ply_max, game.btl_chr_max);
    if (target >= 0) return BtlNormalAttackDataSet(game, battler, game.btl_chr_area[target]);
    game.btl_pha = btl::ends_action;
    game.btlPhaEndChk = 0;
}

void BtlNormalAttackDataSet(Rules& game, int actor, int area)
{
    game.btl_com_dat = command::attack;
    game.btlAction = btl_action::attack;
    game.area_check = area;
    BtlTargetReset(game);
    BtlTargetSetRange(game, area, 0, 0);
    game.btl_pha = btl::acts;
    if (actor < game.btl_ply_max)
        BtlPlyAnimationSet(game, actor, hero_motion::attack, 0);
    else
        BtlEmyAnimationSet(game, actor, enemy_motion::attack, 0, 0);
}

void BtlActionNorAttack(Rules& game)
{
    constexpr int time = 28, wait = 20;
    const int actor = game.btl_act_que_tbl[0];
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int target = game.btl_tag_set_tbl[i];
        if (target >= 0)
            BtlDamageReqCtrl(game, target, -BtlBaceDamageGet(game, actor, target, 0), damage::hit, time, wait, 0,
                             actor);
    }
    game.btl_pha = btl::waits_for_stage;
}

long BtlBaceDamageGet(Rules& game, int actor, int target, int)
{
    const int strength = game.btl_chr_atk[actor] * 2 - game.btl_chr_def[target];
    return std::max(strength, game.btl_chr_atk[actor] / 8 + 1) * (90 + srnd(game) % 21) / 100 + 1;
}

long BtlDamageReqCtrl(Rules& game, int target, long amount, int kind, int time, int wait, int, int actor)
{
    BtlDamageReq(game, amount, time, actor, target, kind, wait);
    return amount;
}

void BtlDamageCommit(Rules& game, int)
{
    for (int i = 0; i < game.btl_chr_max; ++i) {
        if (game.btl_chr_hp[i] <= 0) continue;
        if (game.btl_chr_hp_write[i] <= 0)
            BtlDeathSet(game, i, 0);
        else
            game.btl_chr_hp[i] = game.btl_chr_hp_write[i];
    }
    for (int i = 0; i < game.dam_req_idx_max; ++i) game.req_dam_tbl[i][0] = -1;
    game.dam_req_idx_max = 0;
}

void BtlDeathSet(Rules& game, int battler, int)
{
    if (battler == game.btl_act_que_tbl[0]) game.other_flg |= action::ended_early;
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = 0;
    BtlActQueTblIdxDelete(game, battler);
    ++game.btl_chr_death;
    if (battler < game.btl_ply_max) {
        ++game.btl_ply_death;
        BtlPlyAnimationSet(game, battler, hero_motion::death, 0);
        return;
    }
    --game.btl_emy_max;
    game.btl_chr_flg[battler] |= mark::fallen;
    game.btldeathTime = 80;
    game.btl_chr_area[battler] = -1;
    std::ranges::replace(game.area_emy_idx_tbl, static_cast<sbyte>(battler), sbyte{-1});
    ++game.btl_get_exp;
}

void BtlRevivalSet(Rules& game, int battler, int hp_percent)
{
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] =
        std::max(game.btl_chr_hp_max[battler] * hp_percent / 100, 1);
    game.btl_chr_stat[battler] = 0;
    game.btl_chr_flg2[battler] &= mark2::fast | mark2::big | mark2::doll;
}
