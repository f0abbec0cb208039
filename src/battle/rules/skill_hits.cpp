// How often a skill strikes, how hard, and when critically.
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/enemies.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <span>
#include <utility>

namespace {

constexpr int label_time = 8, after_label = 16; // steps

const Skill& running_skill(const Rules& game) { return skill_data(game.selectSkillIdx); }

int hero_level(const Rules& game, int slot)
{
    const int character = row_or(std::span(game.scr_hensu).subspan(word.formation, 4), slot, -1);
    return character < 0 ? 0 : game.scr_hensu[word.level[character]];
}

void strike_once(Rules& game, int target, int wait)
{
    const int actor = actor_of(game);
    game.attack_hit_flg = true;
    if (!IsDamageTypeSkill(game.selectSkillIdx)) return;
    game.atk_critical_flg = game.btlCriticalFlgKeep[target];
    const Skill& skill = running_skill(game);
    long damage = IsBtlKoukaMukou(game, target) ? 0 : BtlSkillDamageGet(game, target);
    if (skill.effect == skill_effect::may_miss && by_chance(game, skill.value2)) damage = 0;

    const bool critical = damage > 0 && game.atk_critical_flg;
    if (critical && std::exchange(game.btlCriticalDrawReqFlg[target], false)) {
        BtlDamageReqCtrl(game, target, 0, damage::critical_label, label_time, wait, 0, -1);
        game.btlCritiaclVibrationWait = static_cast<short>(wait);
    }
    game.btl_damage_point = BtlDamageReqCtrl_O(game, target, -damage, wait + (critical ? after_label : 0),
                                               critical ? +damage::critical_hit : damage::by_amount, 0, -1);
    if (game.btl_damage_point != 0) BtlComboNumAdd(game, actor);
}

}

void BtlMultiAttackSkillWorkInit(Rules& game)
{
    game.btlCriticalFlgKeep.fill(false);
    game.btlCriticalDrawReqFlg.fill(true);
    for (const int target : std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max)) {
        if (target < 0) continue;
        BtlSkillCriticalChk(game, actor_of(game), target, 0);
        game.btlCriticalFlgKeep[target] = game.atk_critical_flg;
    }
    game.attack_hit_flg = true;
    game.other_flg &= ~action::critical;
}

// The set of targets is filled anew, hit by hit.
void BtlMultiAttackSkillCtrl(Rules& game)
{
    constexpr int places_of_numbers = 9;
    if (!IsBtlSkillMultiAttackType(game.selectSkillIdx)) return;
    BtlEffectWaitClear(game);
    BtlMultiAttackSkillWorkInit(game);
    const int actor = actor_of(game),
              targets = std::min<int>(game.tag_set_idx_max, std::ssize(game.btl_random_tag_tbl));
    game.tag_set_idx_max_kp = static_cast<short>(targets);
    std::copy_n(game.btl_tag_set_tbl.begin(), targets, game.btl_random_tag_tbl.begin());
    BtlTargetReset(game);

    const int hits = SklKougekiKaisuuGet(game, game.selectSkillIdx, 0, actor);
    if (running_skill(game).effect == skill_effect::right_count) game.SkillHitNum = static_cast<short>(hits);
    for (int hit = 0; hit < hits; ++hit) {
        const int wait = IsBtlEffectDrawOk(game) ? SkillDrawDamageWaitGet(game, game.selectSkillIdx, hit) : 0;
        int first = 0, end = targets;
        if (IsBtlRandomSkill(game.selectSkillIdx)) {
            first = srnd(game) % targets;
            end = first + 1;
        }
        for (int i = first; i < end; ++i) {
            const int target = BtlTargetSet(game, game.btl_random_tag_tbl[i], 0);
            if (target < 0) continue;
            strike_once(game, target, wait);
            BtlMultiAttackSkillEffectReq(game, wait, target, hit, hits);
        }
        game.dam_draw_position = (game.dam_draw_position + 1) % places_of_numbers;
    }
    game.dam_draw_position = 0;
}

int SklKougekiKaisuuGet(Rules& game, int number, int mode, int battler)
{
    enum Mode { rolled, at_least, at_most };
    const Skill& skill = skill_data(number);
    const bool by_level = skill.effect == skill_effect::hits_by_level;
    int hits = skill.hits;
    if (by_level || IsSkillFlgSame(number, skill_effect::more_hits)) {
        if (mode == at_most) hits += skill.value3;
        if (mode == rolled) {
            const int drawn = hits + srnd(game) % (skill.value3 + 1);
            hits = FarstRoleKoukaGet(game, battler, role_ability::more_random_hits)
                       ? std::max(drawn, hits + skill.value3 / 2)
                       : drawn;
        }
        if (by_level) hits = std::min<int>(hits + hero_level(game, battler) / 2, skill.value2);
    }
    return std::max(hits, 1);
}

void BtlSkillCriticalChk(Rules& game, int battler, int target, int vibrates)
{
    const Skill& skill = running_skill(game);
    int chance = BtlCommonCriticalCheck(game, battler, target);
    if (IsSkillFlgSame(game.selectSkillIdx, skill_effect::critical)) chance += skill.value;
    switch (skill.effect) {
    case skill_effect::critical_on_beasts:
        if (is_enemy(game, target) && game.btl_emy_syuzoku[target - game.btl_ply_max] == race::beast)
            chance += skill.value;
        break;
    case skill_effect::critical_on_shells:
        if ((game.btl_chr_flg2[target] & mark2::may_flee) || game.btl_chr_def[target] < 0) chance += skill.value;
        break;
    case skill_effect::critical_in_act_over:
        if (game.isActOver) chance = skill.value;
        break;
    case skill_effect::share_of_full_hp:
    case skill_effect::fixed_damage:
    case skill_effect::share_of_hp: chance = 0; break;
    default: break;
    }
    game.atk_critical_flg = by_chance(game, chance);
    if (game.atk_critical_flg && vibrates && game.sys_save[option.vibration] != 0) game.vib_cnt = 1;
}

long BtlSkillDamageGet(Rules& game, int target)
{
    if (!game.attack_hit_flg) return 0;
    const skill_effect::Kind effect = running_skill(game).effect;
    const bool has_power = IsDamageTypeSkill(game.selectSkillIdx) && effect != skill_effect::share_of_hp &&
                           effect != skill_effect::fixed_power && effect != skill_effect::share_of_full_hp;
    if (!has_power) return BtlBaceDamageGet(game, actor_of(game), target, 1);
    const long damage = BtlBaceDamageGet(game, actor_of(game), target, game.btl_com_dat == command::magic);
    if (damage <= 1 || (effect == skill_effect::to_the_brink && game.hinshi_hit_flg)) return damage;
    return std::clamp(damage * BtlSkillIryokuGet(game) / 100, 1L, most_damage);
}

int BtlSkillIryokuGet(Rules& game)
{
    constexpr int prepared_skill = 103;
    const Skill& skill = running_skill(game);
    const int actor = actor_of(game), power = skill.power;
    const long hp = game.btl_chr_hp_write[actor], most_hp = std::max(game.btl_chr_hp_max[actor], 1);
    const auto share = [&](long part) { return static_cast<int>(power * part / most_hp); };
    switch (skill.effect) {
    case skill_effect::when_healthy: return share(hp);
    case skill_effect::when_hurt:
    case skill_effect::when_hurt_too: return power + share(most_hp - hp);
    case skill_effect::when_sp_are_low: return power + share(most_hp - game.btl_keep_sp);
    case skill_effect::at_last_hp: return hp == 1 ? power * skill.value3 : power;
    case skill_effect::by_luck: return power + srnd(game) % (skill.value3 + 1);
    case skill_effect::may_be_stronger:
        if (srnd(game) % 100 >= skill.value2) return power;
        BtlMessageReq(game, u"ダメージアップ効果発動！！", u"", 60);
        return power * skill.value3 / 100;
    case skill_effect::by_enemies_beaten: {
        constexpr int enemies_beaten = 1260; // play record
        return std::max(1, power * std::min<int>(sint_get(game.scr_hensu, enemies_beaten), skill.value3) / 100);
    }
    case skill_effect::strong_on_one: return game.tag_set_idx_max == 1 ? skill.value3 : power;
    case skill_effect::with_weapon: {
        const int character = is_enemy(game, actor) ? -1 : row_or(game.scr_hensu, word.formation + actor, -1);
        return character < 0 ? power : power + get_equ_wep_atk(game, character, 3, -1) * skill.value / 100;
    }
    case skill_effect::for_each_ally:
        return is_enemy(game, actor) ? power * BtlLivingCountGet(game, living::enemies) : power;
    case skill_effect::prepared_claws: {
        const bool prepared = game.btl_chr_flg2[actor] & mark2::claws_prepared;
        return game.selectSkillIdx == prepared_skill && prepared ? power + skill.value : power;
    }
    case skill_effect::by_level:
        return power + std::min<int>(skill.value * (hero_level(game, actor) + 1), skill.value3);
    default: return power;
    }
}

bool IsBtlRandomSkill(int skill)
{
    const int type = skill_data(skill).type;
    return type == skill_type::magic_random || type == skill_type::physical_random;
}
