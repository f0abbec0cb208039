// The plain attack: chosen, rolled, struck, followed up by allies, answered by the one it hit.
#include "battle/rules/attack.h"

#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/stealing.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "data/battle_motions.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "input/input.h"
#include "party/party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <utility>

namespace {

// Carries a plain blow from command to damage in two stages. BtlNormalAttackDataSet fills the
// target table and, through roll_for_targets, settles hits, criticals and followers at once;
// BtlActionNorAttack later turns those marks into damage, when btlCountTime has run down to 0. The
// stages share state in `game`: nor_atk_* marks by target, renkei_atk_* marks by follower, and one
// critical bit in other_flg that has to be moved or cleared before another battler rolls. A
// counter takes the same road, with BtlAttackChrIdxGet naming the one who strikes back.
constexpr int attack_row = 0;                             // among planned commands
constexpr int countdown_shown = 30, countdown_unseen = 6; // steps of an attack
constexpr int next_number = 18;                           // steps between the numbers of several hits

bool stands(const Rules& game, int battler) { return game.btl_chr_hp_write[battler] > 0; }
bool fights_alone(const Rules& game, int battler) // dolls that neither follow nor strike back
{
    return is_doll(game, battler, doll::ghost_frog) || is_doll(game, battler, doll::locking_frog);
}

// Half-open range of battler indices: `end` is one past the last. The party lies from 0 up to
// btl_ply_max, enemies from there up to btl_chr_max.
struct Side {
    int first, end;
};
Side side_of(const Rules& game, int battler)
{
    return is_enemy(game, battler) ? Side{game.btl_ply_max, game.btl_chr_max} : Side{0, game.btl_ply_max};
}

// Steps of the blow itself, before its effect and its numbers.
void set_clock(Rules& game, int actor, int unseen_steps)
{
    const bool seen = IsBtlEffectDrawOk(game);
    game.btlCountTime = static_cast<short>(seen ? countdown_shown : unseen_steps);
    game.atk_btl_wait = static_cast<short>(!seen ? 0 : is_member(game, actor) ? attack_wait : 5);
}

// Entries of -1 in the target table are empty and are skipped, so `strike` receives a battler
// index each time.
template <class Strike> void for_each_target(Rules& game, Strike strike)
{
    for (int i = 0; i < game.tag_set_idx_max; ++i)
        if (const int target = game.btl_tag_set_tbl[i]; target != -1) strike(target);
}

// With several targets each keeps its own critical mark: they share one otherwise.
void roll_for_targets(Rules& game, int actor)
{
    // Counted once, before the rolls, so that the same rule holds for the whole table.
    const bool several = BtlTargetCountGet(game) > 1;
    for_each_target(game, [&](int target) {
        const bool hits = BtlNormalAttackHitChk(game, actor, target);
        if (hits) {
            BtlNormalAttackCriticalChk(game, actor, target);
            // Read before BtlTuigekiChk, which moves the shared bit to the attacker's own mark as
            // soon as somebody follows.
            const bool critical = game.other_flg & action::critical;
            BtlTuigekiChk(game, actor, target);
            if (several) {
                // Stored after BtlTuigekiChk, because a follower's critical roll clears
                // nor_atk_cri_flg of the same target. The shared bit and the attacker's follow-up
                // mark are then cleared, or one critical would spill over to the other targets.
                game.nor_atk_cri_flg[target] = critical;
                game.other_flg &= ~action::critical;
                game.renkei_atk_clr_flg[actor] = false;
            }
        }
        // Has to come after BtlTuigekiChk: followers roll through BtlNormalAttackHitChk too, which
        // sets this mark to false on entry. Written earlier, the attacker's hit would be lost.
        game.nor_atk_hit_flg[target] = hits;
        game.battle_efe_idx = BtlNormalAttackEffectSet(game, actor, target + 1, 0);
    });
}

} // namespace

// During a counter the one who strikes is in btl_act_chr_idx, while actor_of still gives the one
// whose turn it is.
int BtlAttackChrIdxGet(const Rules& game)
{
    return game.other_flg & action::counter ? game.btl_act_chr_idx : actor_of(game);
}
bool IsBtlActiveChr(const Rules& game, int battler) { return actor_of(game) == battler; }
bool IsBtlChrHanten(const Rules& game, int battler) { return game.btl_chr_vector[battler] != 0; }
bool IsBtlBerserkerMode(const Rules& game, int battler) { return game.btl_chr_flg2[battler] & mark2::berserk; }
// Stricter than being alive: a battler that is turned, disabled, berserk, about to fall or waiting
// to strike back is refused as well. can_follow relies on this to choose followers.
bool BtlCanActChk(const Rules& game, int battler)
{
    return stands(game, battler) && !IsBtlChrHanten(game, battler) &&
           !(game.btl_chr_stat[battler] & status::cannot_act) && !IsBtlBerserkerMode(game, battler) &&
           !(game.btl_chr_flg2[battler] & mark2::falls_later) && !(game.btl_chr_flg[battler] & mark::strikes_back);
}
bool IsBtlButuriKougeki(const Rules& game)
{
    return game.btl_com_dat == command::attack || game.btl_com_dat == command::physical;
}

void BtlNormalAttackFlgClear(Rules& game)
{
    game.nor_atk_hit_flg.fill(false);
    game.nor_atk_cri_flg.fill(false);
}

// Goes through nine places, 0 to 8, and then starts again: 7 becomes 8, 8 becomes 0.
void BtlDamagePositionAdd(Rules& game)
{
    game.dam_draw_position = game.dam_draw_position >= 8 ? 0 : game.dam_draw_position + 1;
}

// Both counters stop at most_hits. The drawn count rises in either case, skl_combo_num only when
// `also_counts` is not 0.
void BtlComboNumForDrawCtrlAdd(Rules& game, int value, int also_counts)
{
    game.skl_combo_draw_num_sub = std::min(game.skl_combo_draw_num_sub + value, most_hits);
    if (also_counts) game.skl_combo_num = std::min(game.skl_combo_num + value, most_hits);
}

// Closes an act that comes to nothing: it is marked as a miss, yet as carried out, and the phase
// moves on so that the battle does not wait for a blow.
void BtlSkillHatudouMissEnd(Rules& game)
{
    game.attack_hit_flg = false;
    game.skill_act_flg = true;
    game.btl_pha = btl::waits_for_stage;
}

// Spreading lowered stats or ailments needs a battler that has at least one of them. The two
// effects on elements refuse dolls; other effects pass.
bool IsBtlEmySkillKoukaOk(Rules& game, int battler)
{
    const int state = game.btl_chr_stat[battler];
    switch (skill_data(game.selectSkillIdx).effect) {
    case skill_effect::spread_downs: return state & status::any_down;
    case skill_effect::spread_ailments: return state & status::any_ailment;
    case skill_effect::share_element:
    case skill_effect::make_weak_to_shoot: return !is_doll(game, battler);
    default: return true;
    }
}

// Preparation.

void BtlNormalAttackDataSet(Rules& game, int actor, int area)
{
    // A command that is being played back is not kept a second time. Otherwise it is recorded
    // first, and while isActOver is set it stops there: the phase returns to choosing and no blow
    // is prepared.
    if (!game.isActOverPlay) {
        BtlChrCommandKeep(game, actor, attack_row, 0, area);
        if (game.isActOver) {
            game.btl_pha = btl::chooses;
            game.btl_com_dat = command::turn_start;
            return;
        }
    }
    game.selectSkillIdx = 0;
    game.btl_keep_sp = game.btl_chr_sp_write[actor];
    set_clock(game, actor, countdown_unseen);
    game.startBtlCountTime = countdown_shown;
    game.btl_com_dat = command::attack;
    game.btlAction = btl_action::attack;
    game.btl_pha = btl::acts;
    game.btl_chr_flg[actor] |= mark::attacks;
    game.nor_atk_all_flg = by_chance(game, soubi_kouka_chk(game, actor, worn::may_hit_all));

    // The table is emptied before it is filled for this area and reach. The rolls at the end of
    // the method go through this table, so they have to come after it.
    BtlTargetReset(game);
    BtlTargetSetRange(game, area, BtlNormalAttackRangeGet(game, actor), 0);
    if (BtlTargetCountGet(game) == 0) {
        // Nobody in reach still uses up the act: it ends as a miss with a message, before any
        // animation or roll.
        BtlSkillHatudouMissEnd(game);
        BtlMessageReq2(game, u"対象が見つかりませんでした・・・", 110);
        return;
    }
    if (BtlTargetCountGet(game) > 1) game.atk_btl_wait = 0;
    if (game.sys_save[option.effects_shown] > 0) {
        if (is_enemy(game, actor))
            BtlEmyAnimationSet(game, actor - game.btl_ply_max, enemy_motion::attack, 0, 0);
        else
            BtlPlyAnimationSet(game, actor, hero_motion::attack, 0);
    }
    roll_for_targets(game, actor);
}

// Rolls.

bool BtlNormalAttackHitChk(Rules& game, int actor, int target)
{
    game.nor_atk_hit_flg[target] = false;
    game.attack_hit_flg = true;
    // The chance to miss starts at 2 and adds what the attacker and the target wear. With 10 for
    // the attacker's misses and 5 for the target's dodges it is 17. Targets outside the enemy side
    // add the party's dodges, and slipping_away adds its skill value.
    int misses = soubi_kouka_chk(game, actor, worn::misses) + soubi_kouka_chk(game, target, worn::dodges) + 2;
    if (!is_enemy(game, target)) misses += soubi_kouka_chk(game, -1, worn::party_dodges);
    if (PassiveParamGet(game, target, passive::slipping_away) != 0) misses += skill_data(passive::slipping_away).value;
    // A target that cannot act is hit whatever the roll says.
    const bool dodged = by_chance(game, misses) && !(game.btl_chr_stat[target] & status::cannot_act);
    if (dodged) game.attack_hit_flg = false;
    return !dodged;
}

bool BtlNormalAttackCriticalChk(Rules& game, int actor, int target)
{
    // Both marks are cleared first, so a failed roll leaves no critical from an earlier hit or
    // battler.
    game.other_flg &= ~action::critical;
    game.nor_atk_cri_flg[target] = false;
    const int rate =
        game.btl_chr_flg2[actor] & mark2::critical_attacks ? 100 : BtlCommonCriticalCheck(game, actor, target);
    if (!by_chance(game, rate)) return false;
    game.other_flg |= action::critical;
    return true;
}

// Gives the rate and may also change state: one_sure_critical is used up by asking. Call it once
// for a real roll, not to look at the rate. sure_criticals is tested first and so spares the
// single one.
int BtlCommonCriticalCheck(Rules& game, int actor, int)
{
    constexpr int charm = 493;
    int& marks = game.btl_chr_flg2[actor];
    if (marks & mark2::sure_criticals) return 100;
    if (marks & mark2::one_sure_critical) {
        marks &= ~mark2::one_sure_critical;
        return 100;
    }
    // Two charms give 3 + 2 * 2 = 7. A member with 5 from worn things and 2 for each of three
    // living enemies comes to 7 + 5 + 6 = 18.
    int rate = 3 + 2 * get_have_item_num(game, charm, 1);
    if (is_member(game, actor))
        rate += soubi_kouka_chk(game, actor, worn::critical) + FarstRoleKoukaGet(game, actor, role_ability::critical) +
                FarstRoleKoukaGet(game, actor, role_ability::critical_by_enemies) *
                    BtlLivingCountGet(game, living::enemies);
    // The 50 is added once for the party's side, however many of these dolls stand there.
    if (!is_enemy(game, actor) && BtlHitogataHaichiChk(game, doll::simple_cat) >= 0) rate += 50;
    return rate;
}

// Enemies strike once. For others the lucky strikes add at least one: with `sure` 1 and by_luck 3,
// remainders 0, 1 and 2 give 2, 3 and 4 strikes. by_luck below 1 has to leave early, since it
// would be a division by zero.
int BtlNormalAttackKaisuuGet(Rules& game, int actor)
{
    if (is_enemy(game, actor)) return 1;
    const int sure =
        1 + soubi_kouka_chk(game, actor, worn::more_strikes) + PassiveParamGet(game, actor, passive::another_blow);
    const int by_luck = soubi_kouka_chk(game, actor, worn::random_strikes);
    return by_luck < 1 ? sure : sure + 1 + srnd(game) % by_luck;
}

// The blow.

void BtlActionNorAttack(Rules& game)
{
    for_each_target(game, [&](int target) {
        game.Attack_Target = static_cast<short>(target);
        BtlNormalAttackCtrl(game, target);
    });
}

namespace {

// The critical may lie in three places: the shared bit for a single target, the attacker's own
// mark once allies follow, or the target's mark when there are several.
bool strikes_critically(const Rules& game, int actor, int target)
{
    return game.other_flg & action::critical || game.renkei_atk_clr_flg[actor] || game.nor_atk_cri_flg[target];
}

// One hit; what came through.
long strike(Rules& game, int actor, int target, int& wait)
{
    const long base = BtlBaceDamageGet(game, actor, target, 0);
    const bool lands = game.nor_atk_hit_flg[target] && !IsBtlKoukaMukou(game, target);
    // Against a defence of 0 or more a landed hit does at least 1. A negative defence lifts that
    // floor, so the hit may come to 0.
    const long damage = !lands ? 0 : game.btl_chr_def[target] >= 0 ? std::max(base, 1L) : base;
    const bool critical = strikes_critically(game, actor, target);
    // The number of a critical hit comes 16 steps later than that of a usual one.
    const int kind = critical ? damage::critical_hit : damage::hit, at = wait + (critical ? 16 : 0);
    if (critical) vib_time_set(game, 6);
    game.btl_damage_point = game.all_damage_point = 0;
    if (damage < 1) {
        // A hit that does nothing still shows its 0, but adds no combo and leaves `wait` as it
        // was.
        BtlDamageReqCtrl_O(game, target, 0, at, kind, 0, -1);
        return 0;
    }
    if (const int parts = soubi_kouka_chk(game, actor, worn::splits_blows); parts != 0) {
        BtlNormalAttackMultiDamageSet(game, target, damage <= parts ? 0 : damage, at, parts, actor, kind);
    } else {
        // Damage is asked for as a negative amount and healing as a positive one. The answer has
        // the same sign, so it is turned round to give what came through.
        game.all_damage_point = -BtlDamageReqCtrl_O(game, target, -damage, at, kind, 0, -1);
        if (game.all_damage_point != 0) BtlComboNumAdd(game, actor);
    }
    game.btl_damage_point = game.all_damage_point;
    if (!game.btl_auto_flg) wait += next_number;
    return game.btl_damage_point;
}

template <class Act> void for_each_neighbour(Rules& game, int battler, Act act)
{
    const auto [first, end] = side_of(game, battler);
    for (int i = first; i < end; ++i)
        if (i != battler && stands(game, i) && beside(game, battler, i)) act(i);
}

// What some dolls do with each of their hits.
void act_as_doll(Rules& game, int doll, int wait)
{
    if (!is_doll(game, doll)) return;
    switch (game.btl_hitogata_idx[doll]) {
    case doll::pillow:
        for_each_neighbour(game, doll, [&](int i) {
            if (!is_member(game, i)) return;
            BtlDamageReqCtrl_O(game, i, game.btl_chr_hp_max[i] / 4, wait, damage::heal, 0, -1);
            wait += next_number;
        });
        break;
    case doll::iceman: {
        const int speed = game.btl_chr_agl[doll] + game.btl_chr_agl2[doll] +
                          game.btl_chr_agl[doll] * (game.btl_chr_add_agl[doll] + game.btl_chr_add_agl2[doll]) / 100;
        // Enemy time counts drop by the speed less a fiftieth of it, and stop at 0. At speed 100
        // that is 2 - 100, so a count of 300 becomes 202 and one of 50 becomes 0.
        for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
            game.btl_act_que_time_cnt[i] = std::max(0, game.btl_act_que_time_cnt[i] + speed / 50 - speed);
        break;
    }
    case doll::helper:
        for_each_neighbour(game, doll, [&](int i) {
            if (is_member(game, i)) BtlSkillCoolTimeSub(game, i, 1);
        });
        break;
    default: break;
    }
}

// A weapon that gives back some of the damage as HP or MP.
void drain_by_weapon(Rules& game, int actor, long damage, int& wait)
{
    if (!is_member(game, actor)) return;
    // A share that rounds down to nothing still gives 1: 10 per cent of 50 is 5, of 5 it is 1.
    const auto gained = [&](int per_cent) { return std::max(1L, damage * per_cent / 100); };
    const auto give = [&](int battler, long amount, int kind) {
        wait += next_number;
        BtlDamageReqCtrl_O(game, battler, amount, wait, kind, 0, -1);
    };
    if (const int own = soubi_kouka_chk(game, actor, worn::drain)) give(actor, gained(own), damage::heal);
    if (soubi_kouka_chk(game, actor, worn::shares_damage) != 0)
        if (const int living = BtlLivingCountGet(game, living::members); living > 0)
            for (int i = 0; is_member(game, i); ++i)
                if (stands(game, i)) give(i, std::max(1L, damage / living), damage::heal);
    if (const int sp = soubi_kouka_chk(game, actor, worn::drains_mp)) give(actor, gained(sp), damage::sp);
}

// Later hits of the same blow roll for themselves, without asking for followers again.
// BtlNormalAttackHitChk clears the mark, so the result is written back afterwards.
void roll_again(Rules& game, int actor, int target)
{
    const bool hits = BtlNormalAttackHitChk(game, actor, target);
    if (hits) BtlNormalAttackCriticalChk(game, actor, target);
    game.nor_atk_hit_flg[target] = hits;
}

} // namespace

void BtlNormalAttackCtrl(Rules& game, int target)
{
    // Until the clock has run out nothing happens, so it may be called at each step of the
    // countdown.
    if (game.btlCountTime != 0) return;
    const int actor = BtlAttackChrIdxGet(game);
    const int hits = BtlNormalAttackKaisuuGet(game, actor);
    int wait = game.btl_auto_flg ? 0 : game.keep_atk_wait;
    for (int hit = 0; hit < hits; ++hit) {
        // The first hit uses what roll_for_targets settled in advance; only those after it are
        // rolled here.
        if (hit > 0) roll_again(game, actor, target);
        if (const long damage = strike(game, actor, target, wait); damage > 0) {
            act_as_doll(game, actor, wait);
            drain_by_weapon(game, actor, damage, wait);
            BtlDamagePositionAdd(game);
        }
        // The shared critical holds for one hit, unless the attacker has a mark that makes its
        // attacks critical throughout.
        if (!(game.btl_chr_flg2[actor] & (mark2::sure_criticals | mark2::critical_attacks)))
            game.other_flg &= ~action::critical;
    }
    // Runs once after all hits and reads btl_damage_point, which `strike` sets anew each time: the
    // last hit decides, not the sum.
    BtlNormalAttackKoukaChk(game, actor, target);
    game.nor_atk_cri_flg[target] = false; // those who follow have marks of their own
    game.other_flg &= ~action::critical;
    // Followers come after the attacker's own hits, and after the shared critical is cleared, so
    // that it does not reach them.
    if (game.btl_chr_flg2[actor] & mark2::strikes_together) BtlTuigekiDamageSet(game, target, actor);
    game.btl_pha = btl::waits_for_stage;
}

// Cuts one hit into `parts` numbers, two steps apart. 103 in 4 parts gives 25 each and the
// remainder of 3 is dropped; parts of a damage above 0 are at least 1.
void BtlNormalAttackMultiDamageSet(Rules& game, int target, long damage, int wait, int parts, int actor, int kind)
{
    game.all_damage_point = 0;
    if (parts < 1) return;
    // Against a defence of -1 each part has a chance of 50 to come to nothing, unless the hit is
    // critical or something worn pierces shells.
    const bool slips = kind != damage::critical_hit && game.btl_chr_def[target] == -1 &&
                       soubi_kouka_chk(game, actor, worn::pierces_shells) == 0;
    for (int i = 0; i < parts; ++i) {
        long part = damage == 0 ? 0 : std::max(1L, damage / parts);
        if (slips && by_chance(game, 50)) part = 0;
        game.all_damage_point -= BtlDamageReqCtrl_O(game, target, -part, wait + 2 * i, kind, 0, -1);
        if (game.all_damage_point != 0) BtlComboNumAdd(game, actor);
        BtlDamagePositionAdd(game);
    }
    // The time of the last part: from 0, four parts come at 0, 2, 4 and 6, and 6 is kept.
    // BtlNormalAttackCtrl starts from it for the next target.
    game.keep_atk_wait = static_cast<short>(wait + 2 * parts - 2);
}

// What a weapon does to whom it hits.
void BtlNormalAttackKoukaChk(Rules& game, int actor, int target)
{
    if (game.btl_damage_point < 1) return;
    constexpr int steal = 193;
    if (is_member(game, actor) && by_chance(game, PassiveParamGet(game, actor, passive::stealing_blow))) {
        game.selectSkillIdx = steal;
        BtlSkillStealSet(game, target, 0);
        BtlMessageReq(game, u"盗む効果が発動した！", u"", 90);
    }
    const int fells =
        soubi_kouka_chk(game, actor, worn::fells_outright) + PassiveParamGet(game, actor, passive::knocking_out);
    // Felling needs the normal battle mode, a defence other than -1, and a blow that is no
    // counter. It leaves the method, so a target about to fall is not also frightened, poisoned or
    // stripped.
    if (by_chance(game, fells) && game.normalBtlMode && game.btl_chr_def[target] != -1 &&
        !(game.other_flg & action::counter)) {
        fall_later(game, target);
        BtlMessageReq(game, u"気絶効果が発動した！", u"", 90);
        return;
    }
    if (by_chance(game, soubi_kouka_chk(game, actor, worn::frightens))) {
        frighten(game, target);
        BtlMessageReq(game, u"衝撃でひるんだ！", u"", 60);
        // exchange hands back the old mark while setting it, so the last argument is true only for
        // the first flinch until the mark is cleared.
        effect_at(game, sparks::flinch, target, 0, !std::exchange(game.hirumiEfeReqFlg, true));
    }
    if (const int poison = soubi_kouka_chk(game, actor, worn::poisons))
        BtlBadStatusSet(game, target, ailment::poison, 0, poison, 0, 0);
    if (soubi_kouka_chk(game, actor, worn::strips_ups) != 0 && game.btl_chr_stat[target] & status::any_up) {
        BtlStatUpDelete(game, target);
        BtlMessageReq(game, u"ステータスアップ効果を解除した", u"", 60);
    }
}

// Allies who follow.

int BtlTuigekiKaisuuGet(const Rules& game, int) { return BtlHitogataCountGet(game, doll::hawk) + 1; }

namespace {

// Whoever already strikes together is refused, so with several targets an ally follows against one
// of them at most. Those with a command of their own, or an agility of 0, stay out too.
bool can_follow(const Rules& game, int ally, int actor)
{
    return ally != actor && !fights_alone(game, ally) && !IsBtlActiveChr(game, ally) && BtlCanActChk(game, ally) &&
           game.btl_chr_agl[ally] != 0 && !(game.btl_chr_flg2[ally] & mark2::strikes_together) &&
           !(game.btl_chr_flg[ally] & (mark::attacks | mark::has_command));
}

// Added to the chance BtlTuigekiChk has gathered. A hawk beside the ally gives 100 at once;
// enemies with the attacker's picture get 15 more, so 20 becomes 35.
int own_chance_to_follow(Rules& game, int ally, int actor)
{
    if (BtlHitogataRinsetuCountGet(game, ally, doll::hawk) > 0) return 100;
    const bool of_a_kind = is_enemy(game, actor) && game.btl_chr_img_no[ally] == game.btl_chr_img_no[actor];
    return soubi_kouka_chk(game, ally, worn::follow_up_chance) + (of_a_kind ? 15 : 0);
}

void follow(Rules& game, int ally, int actor, int target, int wait)
{
    // The target is remembered by follower, because BtlTuigekiDamageSet later picks out those
    // whose target matches.
    game.renkei_atk_chr_idx[ally] = static_cast<sbyte>(target);
    game.btl_chr_flg2[ally] |= mark2::strikes_together;
    const bool hits = BtlNormalAttackHitChk(game, ally, target);
    game.renkei_atk_hit_flg[ally] = hits;
    // The critical is rolled only after a hit, so a miss does not use up a one_sure_critical. It
    // has to be kept here, as the next follower's roll clears the shared bit.
    game.renkei_atk_clr_flg[ally] = hits && BtlNormalAttackCriticalChk(game, ally, target);
    if (is_enemy(game, ally))
        BtlEmyAnimationReq(game, ally - game.btl_ply_max, enemy_motion::attack, 0, 0, pictures_until(game, wait));
    else
        BtlPlyAnimationReq(game, ally, hero_motion::attack, 0, 0, pictures_until(game, wait));
    BtlNormalAttackEffectSet(game, ally, target + 1, wait);
    // The ability is the attacker's, but it is the follower whose turn comes sooner.
    if (const int hundredths = FarstRoleKoukaGet(game, actor, role_ability::hurries_followers)) {
        bring_forward(game, ally, hundredths);
        effect_at(game, sparks::hurry, ally, 0);
    }
}

} // namespace

void BtlTuigekiChk(Rules& game, int actor, int target)
{
    constexpr int charm = 494, usual_chance = 20;
    const bool by_party = !is_enemy(game, actor);
    int chance = usual_chance;
    if (by_party)
        chance += soubi_kouka_chk(game, actor, worn::draws_follow_ups) + get_have_item_num(game, charm, 1) +
                  FarstRoleKoukaGet(game, actor, role_ability::more_followers);
    const int spur = by_party ? battler_of_hero(game, arlo) : -1;
    // Followers roll through the same shared fields as the attacker. These are saved here and put
    // back after the loop, or the last follower's result would stand as the attacker's.
    const int marks = game.other_flg, attack_wait = game.atk_btl_wait;
    int wait = 0;
    const auto [first, end] = side_of(game, actor);
    for (int i = first; i < end; ++i) {
        if (!can_follow(game, i, actor)) continue;
        // It grows from follower to follower, on purpose: whoever comes later has the spur of all before.
        if (beside(game, spur, i)) chance += PassiveParamGet(game, spur, passive::spurring);
        if (!by_chance(game, chance + own_chance_to_follow(game, i, actor))) continue;
        // Each follower starts 12 steps after the one before, or 6 unseen. A `wait` still at 0
        // after the loop therefore means that nobody followed.
        wait += IsBtlEffectDrawOk(game) ? 12 : 6;
        follow(game, i, actor, target, wait);
    }
    game.attack_hit_flg = true;
    game.other_flg = marks;
    game.atk_btl_wait = static_cast<short>(attack_wait);
    if (wait == 0) return;
    // The attacker joins the group: strikes_together makes BtlNormalAttackCtrl call
    // BtlTuigekiDamageSet, and the critical moves from the shared bit to the attacker's own mark.
    game.btl_chr_flg[actor] &= ~mark::attacks;
    game.btl_chr_flg2[actor] |= mark2::strikes_together;
    game.renkei_atk_clr_flg[actor] = game.other_flg & action::critical;
    game.other_flg &= ~action::critical;
}

void BtlTuigekiDamageSet(Rules& game, int target, int actor)
{
    game.dam_draw_position = 1;
    const bool seen = IsBtlEffectDrawOk(game);
    int wait = seen ? 15 : 6;
    const auto [first, end] = side_of(game, actor);
    for (int i = first; i < end; ++i) {
        // The attacker has the same mark but has struck already, and followers against another
        // target wait for that target's turn.
        if (i == actor || !(game.btl_chr_flg2[i] & mark2::strikes_together) || game.renkei_atk_chr_idx[i] != target)
            continue;
        game.btl_keep_sp = game.btl_chr_sp_write[i];
        const int more =
            soubi_kouka_chk(game, i, worn::more_follow_up_damage) + soubi_kouka_chk(game, i, worn::follow_up_damage);
        for (int strikes = BtlTuigekiKaisuuGet(game, i); strikes > 0; --strikes) {
            long damage = 0;
            if (game.renkei_atk_hit_flg[i]) {
                // A follower does half the base damage, then the bonus in per cent of that half:
                // base 101 gives 50, and 30 more makes 65. A landed strike does at least 1; a miss
                // stays at 0.
                const long half = BtlBaceDamageGet(game, i, target, 0) / 2;
                damage = std::max(1L, half + half * more / 100);
            }
            const int kind = damage > 0 && game.renkei_atk_clr_flg[i] ? damage::critical_hit : damage::hit;
            if (BtlDamageReqCtrl_O(game, target, -damage, wait, kind, 0, i) != 0) BtlComboNumAdd(game, i);
            wait += seen ? 12 : 6;
        }
    }
}

// Striking back.

bool IsBtlCounter(Rules& game, int battler)
{
    constexpr int charm = 495;
    if (fights_alone(game, battler)) return false;
    if (game.btl_chr_flg[battler] & mark::strikes_back) return true;
    if (is_enemy(game, battler)) return false;
    return by_chance(game, soubi_kouka_chk(game, battler, worn::counter) + 2 * get_have_item_num(game, charm, 1));
}

void BtlCounterAttackChk(Rules& game, int battler)
{
    // IsBtlCounter stands last because it may roll: the chance is tried only when nothing else
    // forbids the answer. The test for action::counter keeps a counter from being countered.
    if (!stands(game, battler) || IsBtlChrHanten(game, battler) || game.btl_chr_stat[battler] & status::cannot_act ||
        game.other_flg & (action::counter | action::ended_early) || !IsBtlCounter(game, battler))
        return;
    const int attacker = actor_of(game);
    game.btl_com_dat = command::attack;
    game.selectSkillIdx = 0;
    game.btl_act_chr_idx = static_cast<short>(battler);
    game.other_flg |= action::counter; // from here on its own reach counts
    game.nor_atk_all_flg = false;
    BtlTargetReset(game);
    // Aims at the area where the attacker stands, with no choice of target. If the reach does not
    // get there, the counter mark is taken back and no blow follows.
    BtlTargetSetRange(game, game.btl_chr_area[attacker], 0, 0);
    if (game.tag_set_idx_max == 0) {
        game.other_flg &= ~action::counter;
        return;
    }
    // The answer counts its own combo, so the attacker's is cleared before the new rolls and hits.
    clear_combo(game);
    game.btl_pha = btl::acts;
    game.btl_chr_flg[battler] |= mark::attacks;
    set_clock(game, battler, countdown_unseen);
    roll_for_targets(game, battler);
    // An enemy's counter is complete here; the message, the kept MP and the hero's motion below
    // are for the party's side.
    if (is_enemy(game, battler)) return;
    game.btlAction = btl_action::attack;
    game.btl_keep_sp = game.btl_chr_sp_write[battler];
    BtlMessageReq(game, u"カウンター！", u"", 60);
    BtlPlyAnimationSet(game, battler, hero_motion::attack, 0);
}
