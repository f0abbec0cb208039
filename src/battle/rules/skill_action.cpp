// A skill from its command to its effect: it begins, waits, is paid for, finds its targets, and befalls each of them.
#include "battle/rules/skill_action.h"

#include "battle/flow/flow.h"
#include "battle/rules/attack.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"
#include "script/script.h"

#include <algorithm>
#include <span>
#include <utility>

namespace {

const Skill& running_skill(const Rules& game) { return skill_data(game.selectSkillIdx); }

// Settles selectSkillIdx, btl_com_dat and area_check. The other parts of the preparation read the
// skill from there and not from the command, so this has to run before them.
void choose_skill(Rules& game, int actor)
{
    int skill = game.btl_chr_skill[actor];
    // When a single enemy is left alive, such a skill gives way to the one numbered in value3,
    // aimed at the cell where the actor itself stands. The new aim is stored before area_check is
    // read from it below.
    if (skill_data(skill).effect2 == skill_effect::else_when_alone && BtlLivingCountGet(game, living::enemies) == 1) {
        skill = skill_data(skill).value3;
        game.btl_chr_skill_tag[actor] = static_cast<sbyte>(game.btl_chr_area[actor]);
    }
    game.selectSkillIdx = static_cast<short>(skill);
    game.btl_com_dat = BtlSkillModeGet(skill);
    game.area_check = game.btl_chr_skill_tag[actor];
}

void strike_a_pose(Rules& game, int actor)
{
    enum Pose { none, magic, attack };
    // In automatic battle a member takes the magic pose whatever the table says; otherwise a
    // member without a pose in the table stays still. An enemy follows the table in both cases.
    const int pose = row_or(skl_hatudou_motion_type, game.selectSkillIdx);
    if (!is_enemy(game, actor)) {
        if (game.btl_auto_flg || pose == magic) BtlPlyAnimationSet(game, actor, hero_motion::magic, 0);
        if (!game.btl_auto_flg && pose == attack) BtlPlyAnimationSet(game, actor, hero_motion::attack, 0);
        return;
    }
    const int enemy = actor - game.btl_ply_max;
    if (pose != none)
        BtlEmyAnimationSet(game, enemy, pose == attack ? enemy_motion::attack : enemy_motion::magic, 0, 0);
    let_queen_order(game, actor);
}

// The cells that an enemy's skill threatens light up.
void show_danger(Rules& game, int actor)
{
    constexpr int cell_in_danger = 441, centre_of_danger = 442;
    if (!is_enemy(game, actor) || IsSupportTypeSkill(game.selectSkillIdx)) return;
    // The aim must be a cell of the grid, because the reached cells are worked out from it and the
    // centre is marked on it.
    if (game.area_check < 0 || game.area_check >= grid_cells) return;
    const auto mark = [&](int effect, int cell) {
        const Vec3f place = party_place(game, cell).place;
        effect_request_sub(game, effect, static_cast<int>(place.x * 100), static_cast<int>(place.y * 100),
                           static_cast<int>((place.z - 0.5f) * 100), 0, 0, 0, 1, 0, 0, 0, false);
    };
    const auto reached = SkillTargetAreaWhetherSet(running_skill(game).range, game.area_check);
    for (int cell = 0; cell < grid_cells; ++cell)
        if (reached[cell]) mark(cell_in_danger, cell);
    // The aimed cell gets this mark besides the one it may have received in the loop.
    mark(centre_of_danger, game.area_check);
}

// The party makes room for the beast.
void call_divine_beast(Rules& game)
{
    // The fade takes 20 and is asked for at 60 - 20 = 40, so that it ends together with the
    // opening. For the two helping beasts a second request at 60 + 250 = 310 brings the party
    // back.
    constexpr int opening = 60, fading = 20, beast_leaves = 250;
    constexpr std::array beasts_that_help{345, 347};
    game.btlCountTime = opening;
    for (int battler = 0; battler < game.btl_ply_max; ++battler) {
        if (game.btl_chr_hp_write[battler] < 1) continue;
        BtlObjAlphaChangeReq(game, battler, 0, fading, opening - fading);
        // Everyone standing on the party's side fades, but the effect and the pose are for members
        // alone.
        if (is_member(game, battler)) {
            effect_request2(game, BtlSkillHatudouEffectNoGet(game), battler, 0);
            BtlPlyAnimationSet(game, battler, hero_motion::magic, 0);
        }
        if (is_one_of(game.selectSkillIdx, beasts_that_help))
            BtlObjAlphaChangeReq(game, battler, 100, fading, opening + beast_leaves);
    }
}

// Chooses the opening and, where it needs a time of its own, puts it into btlCountTime, which
// still_opens counts down. Without drawn effects the count is 0. The plain opening leaves the
// count as it was.
void show_beginning(Rules& game, int actor)
{
    constexpr int changes_role = 17, change_of_role = 10;
    if (!IsBtlEffectDrawOk(game)) {
        game.btlCountTime = 0;
        return;
    }
    game.skl_effect_on = true;
    game.ambient_light_chg_tim = 20;
    BtlEffectRequestInit(game, actor);
    const int role = SkillRoleGet(game.selectSkillIdx);
    if (is_divine_skill(game.selectSkillIdx)) {
        call_divine_beast(game);
    } else if (role == -1 || !is_member(game, actor) || role == game.btl_chr_role_idx[actor]) {
        effect_request2(game, BtlSkillHatudouEffectNoGet(game), actor, 0);
    } else {
        BtlChrRoleChg(game, actor, role);
        effect_request2(game, changes_role, actor, 0);
        game.hensinFlg = true;
        game.btlCountTime = change_of_role;
    }
}

void announce(Rules& game, int actor)
{
    const bool magic = game.btl_com_dat == command::magic;
    const bool names_user = running_skill(game).effect2 == skill_effect::names_the_user;
    const std::u16string before = names_user ? BtlChrNameGet(game, actor) + u"は"
                                  : magic    ? u"魔法スキル："
                                             : u"物理スキル：";
    game.btl_moji_flg |= words::names_skill;
    // The name stays for 30 steps when effects are not drawn. Otherwise it stays for 90 if the
    // sentence begins with its user, and for 60 if it begins with the kind of skill.
    BtlMessageReq(game, before + get_pname_chg(game, running_skill(game).name), u"",
                  !IsBtlEffectDrawOk(game) ? 30
                  : names_user             ? 90
                                           : 60);
    if (magic) game.btl_skl_msg_flg = true;
}

// True while the opening must go on. Members wait only for a divine skill or a change of role;
// other actors also wait unless IsBtlEffectWaitNonSkill excuses them.
bool still_opens(Rules& game, int actor)
{
    const bool waits = is_divine_skill(game.selectSkillIdx) || game.hensinFlg ||
                       (!is_member(game, actor) && !IsBtlEffectWaitNonSkill(game));
    if (!waits) {
        if (!game.btl_auto_flg) game.btlCountTime = 0;
        return false;
    }
    // Automatic battle counts twice as fast. With ply_speed 2 that is 4 a call, so a count of 10
    // goes 6, 2, 0 and the third call ends the opening; the floor of 0 keeps it from going
    // negative.
    const int passed = static_cast<int>(game.ply_speed) * (game.btl_auto_flg ? 2 : 1);
    game.btlCountTime = static_cast<short>(std::max(game.btlCountTime - passed, 0));
    return game.btlCountTime > 0;
}

// Ends a skill that cannot act. The phase goes straight to waits_for_stage, replacing the acts
// phase set before it, so the effect is not applied, yet skill_act_flg is set as after a skill
// that worked.
void come_to_nothing(Rules& game, std::u16string_view why, int steps)
{
    game.attack_hit_flg = false;
    game.btl_pha = btl::waits_for_stage;
    game.skill_act_flg = true;
    BtlMessageReq2(game, why, steps);
}

// Paid after the check for a hindered user but before targets are sought: a user who cannot act
// pays nothing here, while a skill that finds nobody is still paid for.
void pay(Rules& game, int actor)
{
    if (!is_member(game, actor)) return;
    if (is_divine_skill(game.selectSkillIdx))
        DivineGaugeAdd(game, PassiveParamGet(game, actor, passive::thrifty_prayer) - full_divine_gauge);
    else
        SkillCoolTimeSet(game, actor, game.selectSkillIdx);
}

// Fills btl_tag_set_tbl and puts the first valid target into Attack_Target. On false,
// come_to_nothing has already ended the action and the caller must not go on.
bool find_targets(Rules& game)
{
    const Skill& skill = running_skill(game);
    BtlTargetReset(game);
    BtlTargetSetRange(game, game.area_check, skill.range, 1);
    // Only the first tag_set_idx_max entries belong to this skill, and there may be gaps of -1
    // among them, which every walk over the table has to pass over.
    const auto set = std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max);
    const auto first =
        std::ranges::find_if(set, [&](int target) { return target != -1 && !IsBtlSkillNotTarget(game, target); });
    game.Attack_Target = first == set.end() ? short{-1} : *first;
    // A summoning needs no target, so it goes on even with Attack_Target at -1, and no dodges are
    // rolled for it.
    if (skill.effect == skill_effect::summon) return true;
    if (game.Attack_Target == -1) {
        come_to_nothing(game,
                        IsLockSkill(game.selectSkillIdx) ? u"スキル(固定範囲攻撃)の対象がいなかった"
                                                         : u"対象が見つかりませんでした・・・",
                        110);
        return false;
    }
    BtlSkillMukoukaChk(game);
    return true;
}

// Asks for one effect for each target in the table. battle_efe_idx ends up with the last one that
// was really shown, or -1 if none was.
void show_effects(Rules& game, int actor)
{
    constexpr int first_of_skills = 5100, of_random_hit = -4870;
    if (!IsBtlEffectDrawOk(game)) return;
    BtlEffectRequestInit(game, actor);
    if (IsNonEffectSkill(game.selectSkillIdx)) return;
    const Skill& skill = running_skill(game);
    // Skill 12 plays effect 5112. If the second strike was won, the fixed negative number plays
    // instead.
    const int effect = game.isRandSkillAtari ? of_random_hit : first_of_skills + game.selectSkillIdx;
    // Among these numbers only the one for a won second strike is negative, so a skill of several
    // hits skips the common wait only in that case.
    const bool paced_by_hits = effect < 0 && IsBtlSkillMultiAttackType(game.selectSkillIdx);
    if (skill.effect != skill_effect::summon && !paced_by_hits) BtlEffectWaitSet(game);
    game.battle_efe_idx = -1;
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int target = game.btl_tag_set_tbl[i];
        if (target == -1) continue;
        // For an effect in the middle, battler 0 stands in for every target, both for the place
        // and for the waiting time.
        const int centre = skill.effect == skill_effect::plays_in_the_middle ? 0 : target;
        const int wait = game.btl_req_wait_time[centre];
        efe_pos_set(game, centre, 0);
        // efe_pos_set leaves its answer in game.efe_pos, which the next call overwrites, so it is
        // copied out at once.
        const auto [x, y, z] = game.efe_pos;
        const int shown = effect_request_sub(game, effect, x, y, z, centre + 1, wait, 0, 1, actor, centre,
                                             game.area_check, wait == 0);
        if (shown != -1) game.battle_efe_idx = shown;
    }
}

bool makes_wait(const Rules& game, int actor) { return !(traits_of(game, actor) & monster_trait::never_slowed); }

}

// Does its work once for an action: BtlSkillActionDataSet calls it each step, and the flag turns
// the later calls away until it is cleared for the next action.
void BtlSkillActionInit(Rules& game)
{
    if (std::exchange(game.BtlSkillActionDataSetFlg, true)) return;
    const int actor = actor_of(game);
    game.selBtl = 1;
    game.btlAction = btl_action::skill;
    choose_skill(game, actor);
    strike_a_pose(game, actor);
    show_danger(game, actor);
    show_beginning(game, actor);
    announce(game, actor);
}

// Returns early in each step while the opening lasts, then does all the rest in a single step. The
// order matters: the phase is set to acts first, so that come_to_nothing can still replace it;
// payment comes before the search; and the effects need both the targets and the roll for a second
// strike.
void BtlSkillActionDataSet(Rules& game)
{
    BtlSkillActionInit(game);
    const int actor = actor_of(game);
    if (still_opens(game, actor)) return;
    game.hensinFlg = false;
    game.btl_pha = btl::acts;
    if (IsSkillHatudouMiss(game)) return come_to_nothing(game, u"発動できる状態ではなかった", 90);

    // The points are noted before anything is paid, so they show what the user had when the skill
    // began.
    game.btl_keep_sp = game.btl_chr_sp_write[actor];
    game.btl_keep_bp = game.btl_chr_bp_write[actor];
    pay(game, actor);
    BtlSkillUseCountAdd(game);
    const Skill& skill = running_skill(game);
    if (skill.effect == skill_effect::summon || skill.effect == skill_effect::copy_doll) BtlHitogataShoukan(game);
    if (!find_targets(game)) return;
    // The chance is rolled only for skills with this effect; for others the flag becomes false,
    // which also clears what an earlier skill left. show_effects reads it here and roll_for_repeat
    // later.
    game.isRandSkillAtari = skill.effect == skill_effect::may_strike_twice && by_chance(game, skill.value);
    show_effects(game, actor);
    BtlMultiAttackSkillCtrl(game);
    BtlNakamaYobuCtrl(game);
    if (makes_wait(game, actor)) game.other_flg |= action::recoil;
    game.skill_act_flg = true;
}

// Does nothing until the words and the effects are over, then applies the skill to all its targets
// in one step.
void BtlActionSkill(Rules& game)
{
    if (game.btl_moji_flg & words::answers_call || !IsBtlEffectDrawEnd(game)) return;
    game.battle_efe_idx = -1;
    game.btlSkillKoukaChk.fill(false);
    bool reached = false;
    const auto apply = [&](int place) {
        const int target = game.btl_tag_set_tbl[place];
        // A battler may be in the table more than once but is affected once: entries 2, 5, -1, 2
        // affect 2 and 5. The mark is set before the effect is applied.
        if (target == -1 || std::exchange(game.btlSkillKoukaChk[target], true)) return;
        game.Attack_Target = static_cast<short>(target);
        BtlSkillKoukaSet(game, target);
        reached = true;
    };
    if (IsTargetCheckFromBehind(game)) {
        for (int place = game.tag_set_idx_max - 1; place >= 0; --place) apply(place);
    } else {
        for (int place = 0; place < game.tag_set_idx_max; ++place) apply(place);
    }
    // BtlSkillKoukaSet moves the phase on by itself. With an empty table it is never called, and
    // the action would stay here for ever.
    if (!reached) game.btl_pha = btl::waits_for_stage;

    // A drain sets the phase back to acts and leaves its own action behind, so it is recognised by
    // btlAction. The use is counted here, after the loop, and thus once however many targets there
    // were.
    const bool done = game.btl_pha == btl::waits_for_stage || game.btlAction == btl_action::drain;
    if (done && IsSkillFlgSame(game.selectSkillIdx, skill_effect::counts_its_uses)) {
        game.oneChkKoukaFlg = true;
        ++game.skl_count[actor_of(game)];
    }
}

// The gesture goes to the enemy in place 2 and not to the actor. It is left out when the actor is
// the queen, and outside her battle nothing happens.
void let_queen_order(Rules& game, int actor)
{
    constexpr int queen = 274, her_place = 2;
    if (battle_of(game) == special_battle::queen && monster_of(game, actor) != queen)
        BtlEmyAnimationSet(game, her_place, enemy_motion::special, 0, 0);
}

// Only a push that reaches more than one cell walks the table from its end; with the range of one
// the order stays as it is.
bool IsTargetCheckFromBehind(const Rules& game)
{
    return running_skill(game).range != skill_range::one && IsSkillFlgSame(game.selectSkillIdx, skill_effect::push);
}

bool IsSkillHatudouMiss(Rules& game)
{
    return game.btl_chr_stat[actor_of(game)] & status::cannot_use_skills || IsBtlBerserkerMode(game, actor_of(game));
}

// The table has one entry for each skill and none for battlers, so a new use overwrites the time
// whoever used it before. Numbers outside the table are ignored.
void SkillCoolTimeSet(Rules& game, int battler, int skill)
{
    if (skill >= 0 && skill < std::ssize(game.btlSkillCoolTime))
        game.btlSkillCoolTime[skill] = static_cast<short>(SkillCoolTimeGet(game, battler, skill));
}

// Counts for records and missions only what a member does, and not a repeated use. A divine skill
// counts for both beast missions instead of as magic or physical; every counted use adds to the
// mission for skills in general.
void BtlSkillUseCountAdd(Rules& game)
{
    enum Record { physical_used = 1246, magic_used = 1262, beasts_called = 1395 };
    enum Mission { use_physical = 5, use_magic = 11, call_beast = 16, call_beasts = 30, use_skills = 40 };
    if (!IsBtlSkillUse(game) || !is_member(game, actor_of(game)) || game.repeat_flg) return;
    if (is_divine_skill(game.selectSkillIdx)) {
        Update_Counter(game, beasts_called, 1);
        PanelMissionCounterAdd(game, call_beast, 1);
        PanelMissionCounterAdd(game, call_beasts, 1);
    } else {
        const bool magic = IsSkillTypeMagic(game.selectSkillIdx);
        Update_Counter(game, magic ? magic_used : physical_used, 1);
        PanelMissionCounterAdd(game, magic ? use_magic : use_physical, 1);
    }
    PanelMissionCounterAdd(game, use_skills, 1);
}

bool IsLockSkill(int skill) { return is_one_of(skill_data(skill).range, lockSkillTypeTbl); }
bool IsNonEffectSkill(int skill) { return is_one_of(skill, nonEffectSkillTbl); }

// Rolls dodges for party targets of an enemy's harmful skill, with separate flags for magic and
// blows. This only raises flags and never lowers them.
void BtlSkillMukoukaChk(Rules& game)
{
    if (!is_enemy(game, actor_of(game)) || IsSupportTypeSkill(game.selectSkillIdx)) return;
    const bool magic = game.btl_com_dat == command::magic;
    auto& dodges = magic ? game.btl_kaihi_flg : game.btl_bkaihi_flg;
    for (const int target : std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max))
        if (target >= 0 && !is_enemy(game, target) &&
            srnd(game) % 100 + 1 < soubi_kouka_chk(game, target, magic ? worn::evades_magic : worn::evades_blows, 1))
            dodges[target] = true;
}
