// What becomes of a blow: barriers, dodges, reflections and covers on its way to the number that is shown, and the
// commit, which takes all numbers of an action from the battlers.
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <array>
#include <utility>

namespace {

constexpr int dodge_effect = 437, enemy_dodge_effect = 440;
constexpr int usual_time = 28; // steps that a number is seen

// Negative amounts are damage, positive ones healing, and 0 stands for a miss or a bare label. The
// steps below change target, amount and kind in place, so that after resolve the request tells who
// was really hit and by how much. Both request functions fill it by position, so a change in the
// order of fields must be made there too.
struct Request {
    int target;
    long amount;
    int kind, time, wait;
    bool is_cost;
    int actor;
};

bool divine_skill_runs(const Rules& game) { return IsBtlSkillUse(game) && is_divine_skill(game.selectSkillIdx); }

// Damage that goes back is shown over the attacker in a row of places of its own.
void give_back(Rules& game, const Request& blow, long amount)
{
    // The place is kept and put back, because the blow itself still has to be shown at its own
    // position after the returned damage has been asked for.
    const int shown_at = game.dam_draw_position;
    // The counter belongs to the attacker and runs from 0 to 8 before it starts again, so nine
    // returned numbers get places of their own. The actor serves as an index here, which is why
    // resolve fills in a missing one first.
    sbyte& place = game.btl_req_reflect_pos[blow.actor];
    game.dam_draw_position = place;
    place = place >= 8 ? 0 : place + 1;
    // Attacker and target change roles, and the amount runs through the whole path again, so the
    // attacker's own defences can still lessen it.
    BtlDamageReqCtrl_O(game, blow.actor, amount, blow.wait, damage::returned, 0, blow.target);
    game.dam_draw_position = shown_at;
}

// Damage that was itself returned or passed on must not be returned again; otherwise two battlers
// with mirrors would send one blow back and forth without end.
bool can_go_back(const Request& blow)
{
    return blow.kind != damage::aimless && blow.kind != damage::returned && blow.kind != damage::passed_on;
}

// Thorns: the attacker feels a share of what the target suffers all the same.
void prick(Rules& game, const Request& blow)
{
    // The equipment gives a percentage. With 30, a blow of -250 returns -75, while one of -2 works
    // out at 0 and is raised to a loss of 1.
    const int thorns = soubi_kouka_chk(game, blow.target, worn::thorns);
    if (thorns == 0 || !can_go_back(blow)) return;
    // A defence of -1 marks an attacker who loses just 1 to thorns, however hard the blow was.
    const bool hard = game.btl_chr_def[blow.actor] == -1;
    give_back(game, blow, hard ? -1 : std::min(-1L, blow.amount * thorns / 100));
}

// The ways in which a target meets a blow, in order. Each may change the amount; at 0 the others are spared.
using Defence = void (*)(Rules& game, Request& blow);

void be_out_of_reach(Rules& game, Request& blow)
{
    if (game.btl_chr_flg[blow.target] & (mark::no_damage | mark::out_of_reach)) blow.amount = 0;
}

// The effect is played here because the kind of the blow stays as it was; nothing later would tell
// this dodge from a blow stopped in another way.
void dodge_by_skill(Rules& game, Request& blow)
{
    if (PassiveParamGet(game, blow.target, passive::dodging) == 0) return;
    if (!by_chance(game, skill_data(passive::dodging).value)) return;
    effect_at(game, dodge_effect, blow.target, blow.wait);
    blow.amount = 0;
}

// What physical blows and magic meet alike, each with marks of its own.
struct Guard {
    // This can hold several marks, one of which is enough to stop the blow. For magic it includes
    // magic_wall, which against physical blows only softens.
    int barrier3; // btl_chr_flg3: takes one blow
    int trait;    // of a monster that it doesn't hurt
    worn::Effect dodge;
    int softens2, softens3; // only 1 gets through
    int mirror, mirror2;    // btl_chr_flg, spent by a blow; btl_chr_flg2, lasting
};
// The values follow the order of the fields in Guard. A 0 in a mask, as for the trait and softens3
// of magic, never matches and so switches that defence off.
constexpr Guard against_blows{mark3::blow_barrier,      monster_trait::immune_to_blows,
                              worn::dodges_blow_damage, mark2::softens_blows,
                              mark3::magic_wall,        mark::blow_mirror,
                              mark2::blow_mirror};
constexpr Guard against_magic{mark3::magic_barrier | mark3::magic_wall,
                              0,
                              worn::dodges_magic_damage,
                              mark2::softens_magic,
                              0,
                              mark::magic_mirror,
                              mark2::magic_mirror};

// The barrier comes before the dodge is rolled, so it is spent even on a battler who might have
// dodged.
bool is_stopped(Rules& game, Request& blow, const Guard& guard)
{
    int& marks = game.btl_chr_flg3[blow.target];
    if (marks & guard.barrier3) {
        // Whichever barrier was met, both are cleared, but magic_wall is left standing although it
        // can be what stopped the magic.
        marks &= ~(mark3::blow_barrier | mark3::magic_barrier);
        return true;
    }
    if (traits_of(game, blow.target) & guard.trait) return true;
    if (!by_chance(game, soubi_kouka_chk(game, blow.target, guard.dodge))) return false;
    // Of the three ways to stop a blow, only the dodge changes the kind; barriers and traits leave
    // it as it came.
    blow.kind = damage::evaded;
    return true;
}

// Marks in btl_chr_flg3 soften whatever skill is used, while those in btl_chr_flg2 give way to a
// skill whose second effect passes softening.
bool is_softened(const Rules& game, int target, const Guard& guard)
{
    return game.btl_chr_flg3[target] & guard.softens3 ||
           (game.btl_chr_flg2[target] & guard.softens2 &&
            skill_data(game.selectSkillIdx).effect2 != skill_effect::passes_softening);
}

// The order is stop, soften, mirror, thorns. As softening comes before the mirror and the thorns,
// a softened blow also sends back no more than 1.
void meet(Rules& game, Request& blow, const Guard& guard)
{
    const int target = blow.target;
    if (is_stopped(game, blow, guard)) {
        blow.amount = 0;
        return;
    }
    if (is_softened(game, target, guard)) blow.amount = -1;

    const bool mirrored = game.btl_chr_flg[target] & guard.mirror || game.btl_chr_flg2[target] & guard.mirror2;
    // A blow that may not go back lands in spite of the mirror and doesn't spend it. When the
    // mirror does work, the thorns are left out, as the attacker already gets the full amount.
    if (!mirrored || !can_go_back(blow)) return prick(game, blow);
    give_back(game, blow, blow.amount);
    // A mirror from btl_chr_flg is used up together with its counterpart for the other kind of
    // attack. If only the lasting mark in btl_chr_flg2 was there, nothing is spent.
    if (game.btl_chr_flg[target] & guard.mirror) game.btl_chr_flg[target] &= ~(mark::blow_mirror | mark::magic_mirror);
    blow.amount = 0;
}

void meet_command(Rules& game, Request& blow)
{
    // A sturdy enemy always loses 1 here, and its barriers, mirrors and thorns aren't consulted or
    // used up.
    if (is_enemy(game, blow.target) && game.btl_chr_flg[blow.target] & mark::sturdy)
        blow.amount = -1;
    else if (IsBtlButuriKougeki(game))
        meet(game, blow, against_blows);
    else if (game.btl_com_dat == command::magic)
        meet(game, blow, against_magic);
}

// Being out of reach comes first, so that such a battler neither rolls a dodge nor loses a barrier
// to a blow that can't arrive.
constexpr std::array<Defence, 3> defences{be_out_of_reach, dodge_by_skill, meet_command};

void shatter(Rules& game, Request& blow)
{
    if (!(game.btl_chr_stat[blow.target] & status::stands_still) || game.btl_chr_flg[blow.target] & mark::escaped)
        return;
    // The full HP replace whatever the defences left, even a softened 1. A blow that was stopped
    // altogether never gets here, since hurt asks for an amount other than 0.
    blow.amount = -game.btl_chr_hp_max[blow.target];
    BtlChrStatusMotionChk(game, blow.target);
}

void become_heal(Request& blow)
{
    blow.amount = -blow.amount;
    blow.kind = damage::heal;
}

// What an enemy's blow can turn into for the one it hits.
void absorb(Rules& game, Request& blow)
{
    // Absorbing one element takes away the marks for the other two as well.
    constexpr int absorbs_element = mark3::absorbs_fire | mark3::absorbs_water | mark3::absorbs_wood;
    constexpr std::array absorbed{0, int{mark3::absorbs_fire}, int{mark3::absorbs_water}, int{mark3::absorbs_wood}};
    int& marks = game.btl_chr_flg3[blow.target];
    // Absorbing magic goes before absorbing an element, so a spell uses up this mark and leaves
    // the elemental ones.
    if (game.btl_com_dat == command::magic && marks & mark3::absorbs_magic) {
        marks &= ~mark3::absorbs_magic;
        return become_heal(blow);
    }
    // The attacking enemy's own element picks the mark, not the element of its skill. Element 0
    // finds an empty mask and is never absorbed.
    if (marks & row_or(absorbed, game.btl_emy_zoku[blow.actor - game.btl_ply_max])) {
        marks &= ~absorbs_element;
        // The kind becomes heal on the next line, so this flag is what still tells note_struck at
        // the commit that an attack has landed.
        if (blow.kind == damage::hit) game.nor_atk_heel_flg = true;
        return become_heal(blow);
    }
    // The blow stays as it is, and the healing is a request of its own, 12 steps later. At 25 per
    // cent a loss of 400 gives 10000, so 100 HP; below 100 in this product nothing is asked for.
    const long healing = -blow.amount * soubi_kouka_chk(game, blow.target, worn::heals_by_damage);
    if (healing > 99)
        BtlDamageReqCtrl_O(game, blow.target, healing / 100, blow.wait + 12, damage::heal, 0, blow.target);
}

// Others step into the way.
void cover(Rules& game, Request& blow)
{
    // Costs and these two kinds stay with the battler they were meant for.
    if (blow.is_cost || blow.kind == damage::never_kills || blow.kind == damage::plain) return;
    constexpr int later = 15;
    if (BtlChrChk(game, blow.target, liora))
        if (const int doll = BtlHitogataHaichiChk(game, doll::princess); doll >= 0) {
            // The doll is now the target, so in the loop for the party below a member beside the
            // doll can take the blow over in turn.
            blow.target = doll;
            game.kabau_dam_draw_wait[doll] += later;
        }
    if (is_enemy(game, blow.target)) {
        for (int protector = game.btl_ply_max; protector < game.btl_chr_max; ++protector) {
            if (!(game.btl_chr_flg[protector] & mark::endures) || !BtlCanActChk(game, protector)) continue;
            // The monster is read anew in each round, because the target may already be an earlier
            // protector. It is then that protector which must be listed for this battle to be
            // covered.
            const int monster = game.btl_emy_no[blow.target - game.btl_ply_max];
            const bool covered = std::any_of(kabau_idx_tbl.begin(), kabau_idx_tbl.end(), [&](BattleMonster row) {
                return row.battle == battle_of(game) && row.monster == monster;
            });
            if (covered) blow.target = protector;
        }
        return;
    }
    // Each protector is compared with the target as it now stands, so a blow can travel along
    // neighbours. If 0 covers 1 and 2 stands beside 0, 2 takes it in the end, and both have gained
    // the delay.
    for (int protector = 0; protector < game.btl_ply_max; ++protector) {
        if (protector == blow.target || !(game.btl_chr_flg[protector] & mark::endures)) continue;
        if (!BtlCanActChk(game, protector)) continue;
        if (!beside(game, protector, blow.target)) continue;
        blow.target = protector;
        game.kabau_dam_draw_wait[protector] += later;
    }
}

// What damage sets off besides.
void spread_pain(Rules& game, const Request& blow)
{
    if (is_enemy(game, blow.target)) {
        constexpr int arena_of_thorns = 11;
        // In this arena the attacker from the party suffers the same amount as the enemy. The kind
        // says returned, so mirrors and thorns don't answer it.
        if (!is_enemy(game, blow.actor) && IsThisTougijyouRank(game, arena_of_thorns))
            BtlDamageReqCtrl_O(game, blow.actor, blow.amount, blow.wait, damage::returned, 0, blow.target);
        return;
    }
    // The neighbours get the whole amount, not a part of it, and meet it with their own defences.
    // The kind passed_on keeps two such dolls from handing the pain to each other for ever.
    const bool shares = is_doll(game, blow.target, doll::ghost_frog) && game.btl_chr_hp[blow.target] > 0;
    if (!shares || blow.kind == damage::returned || blow.kind == damage::passed_on) return;
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (i != blow.target && game.btl_chr_hp[i] > 0 && beside(game, i, blow.target))
            BtlDamageReqCtrl_O(game, i, blow.amount, blow.wait, damage::passed_on, 0, blow.target);
}

void hurt(Rules& game, Request& blow)
{
    // Damage of the kind never_kills skips the limits, defences and absorbing, and isn't covered
    // either.
    if (blow.kind != damage::never_kills) {
        // From here on the loss is at least 1 and at most most_damage, whatever was counted
        // before.
        blow.amount = std::clamp(blow.amount, -most_damage, -1L);
        // These blows are cut to the limits but meet no defence and can't shatter or be absorbed;
        // cover and spread_pain still see them.
        const bool unresolved = divine_skill_runs(game) || blow.kind == damage::plain ||
                                blow.kind == damage::sp_unresolved || blow.kind == damage::gauge_unresolved;
        if (!unresolved) {
            if (!IsNotMukouSkill(game))
                for (const Defence defence : defences)
                    if (blow.amount != 0) defence(game, blow);
            if (blow.amount != 0 && IsHpDamageType(blow.kind) && blow.kind != damage::gauge_quietly) {
                shatter(game, blow);
                if (is_enemy(game, blow.actor)) absorb(game, blow);
            }
            // A blow that was stopped is now 0 and one that was absorbed is positive. Both end
            // here, so nobody steps in front of them and no pain spreads.
            if (blow.amount >= 0) return;
        }
    }
    if (is_enemy(game, blow.target) && counts_damage_only(game)) game.btl_damage_flg = true;
    // Covering comes after the defences, which are therefore those of the first target; the
    // protector takes what they let through. It comes before spread_pain, which has to look at the
    // battler who is really hit.
    cover(game, blow);
    spread_pain(game, blow);
}

void heal(Rules& game, Request& request)
{
    // A doll takes healing only from a skill made for it, and while the thirsty frog stands nobody
    // in the party is healed. The refused healing goes on as 0 and is still shown.
    const bool refused =
        (is_doll(game, request.target) && skill_data(game.selectSkillIdx).effect2 != skill_effect::heals_dolls) ||
        (!is_enemy(game, request.target) && BtlHitogataHaichiChk(game, doll::thirsty_frog) >= 0);
    request.amount = refused ? 0 : std::min(request.amount, most_damage);
    if (request.amount > 0 && request.target != request.actor &&
        soubi_kouka_chk(game, request.target, worn::healer_shares) != 0) // the healer shares in it
        BtlDamageReqCtrl_O(game, request.actor, request.amount, request.wait + game.btl_req_wait_time[request.target],
                           request.kind, 0, -1);
}

// Decides what is left of it and for whom, and shows that.
void resolve(Rules& game, Request& request)
{
    // This has to come first, since returning, absorbing and sharing use the actor as an index or
    // as a target.
    if (request.actor < 0) request.actor = BtlAttackChrIdxGet(game);
    if (request.amount > 0)
        heal(game, request);
    else if (request.amount < 0)
        hurt(game, request);
    // Target, amount and kind are read after the changes, and the waiting time is that of the
    // final target. Whatever the blow set off has been asked for by now, ahead of the blow itself.
    BtlDamageReq(game, request.amount, request.time, request.actor, request.target, request.kind,
                 request.wait + game.btl_req_wait_time[request.target]);
}

} // namespace

bool counts_damage_only(const Rules& game) { return battle_of(game) == special_battle::most_damage; }

// The result is what was left after the defences: 0 for a stopped blow, positive for an absorbed
// one. Unlike BtlDamageReqCtrl_O, this doesn't add to an enemy's total or check for overkill.
long BtlDamageReqCtrl(Rules& game, int target, long amount, int kind, int time, int wait, int is_cost, int actor)
{
    Request request{target, amount, kind, time, wait, is_cost != 0, actor};
    resolve(game, request);
    return request.amount;
}

long BtlDamageReqCtrl_O(Rules& game, int target, long amount, int wait, int kind, int is_cost, int actor)
{
    if (amount < 0 && kind == damage::heal) kind = damage::unnamed;
    // The label is a request of amount 0, which passes resolve unchanged; the number follows 16
    // steps after it.
    if (amount < 0 && is_enemy(game, target) && game.over_kill_num[target] != 0 && !counts_damage_only(game)) {
        BtlDamageReqCtrl(game, target, 0, damage::overkill_label, usual_time, wait, is_cost, actor);
        wait += 16;
    }
    Request request{target, amount, kind, usual_time, wait, is_cost != 0, actor};
    resolve(game, request);
    // The total is kept for the battler who was hit in the end, so a covering enemy is credited
    // with it and not the one that was aimed at.
    if (request.amount != 0 && is_enemy(game, request.target) && IsHpDamageType(kind)) {
        BtlTotalDamageSet(game, request.target, request.amount, request.kind);
        BtlOverKillChk(game, request.target, request.kind);
    }
    return request.amount;
}

void MissDrawRequest(Rules& game, int target, int wait)
{
    BtlDamageReqCtrl(game, target, 0, damage::heal, usual_time, wait, 0, -1);
}

// Whatever isn't listed counts as HP. A new kind for SP or the gauge has to be added here, or
// commit_row would take it from the HP.
bool IsHpDamageType(int kind)
{
    constexpr std::array of_sp_or_gauge{
        damage::sp,          damage::sp_only,       damage::gauge,           damage::gauge_full, damage::sp_unresolved,
        damage::gauge_shown, damage::gauge_quietly, damage::gauge_unresolved};
    return std::find(of_sp_or_gauge.begin(), of_sp_or_gauge.end(), kind) == of_sp_or_gauge.end();
}

// Barriers that meet an action before its damage is counted.

bool IsBtlMagicMukou(const Rules& game, int battler) { return game.btl_chr_flg[battler] & mark::no_magic; }
bool IsBtlButuriMukou(const Rules& game, int battler) { return game.btl_chr_flg3[battler] & mark3::no_blows; }
bool IsReflect(const Rules&, int) { return false; } // skills never bounce, only their damage

bool IsNotMukouSkill(const Rules& game)
{
    return skill_data(game.selectSkillIdx).effect == skill_effect::strip_barriers;
}
bool IsNotReflectSkill(const Rules& game) { return IsNotMukouSkill(game); }

bool BtlChrChk(const Rules& game, int battler, int character)
{
    return is_member(game, battler) && battler < 4 && character_of(game, battler) == character;
}

// True means that the action does nothing to this battler. Marks and flags that are already set
// are asked before chances are rolled, and a skill that strips barriers passes all of this.
bool IsBtlKoukaMukou(Rules& game, int battler)
{
    const bool with_skill = IsBtlSkillUse(game);
    if (with_skill && IsNotMukouSkill(game)) return false;

    const bool physical = IsBtlButuriKougeki(game), magic = game.btl_com_dat == command::magic;
    if ((physical && IsBtlButuriMukou(game, battler)) || (magic && IsBtlMagicMukou(game, battler))) {
        effect_at(game, is_enemy(game, battler) ? enemy_dodge_effect : dodge_effect, battler, 0);
        return true;
    }
    if (game.btl_com_dat == command::physical && game.btl_bkaihi_flg[battler]) return true;
    if (magic && game.btl_kaihi_flg[battler]) return true;
    const bool brenna_dodges =
        game.ply3KaihiFlg && is_enemy(game, BtlAttackChrIdxGet(game)) && BtlChrChk(game, battler, brenna);
    if ((physical || magic) && brenna_dodges && by_chance(game, 25)) return true;
    if (game.btl_com_dat == command::attack &&
        by_chance(game, FarstRoleKoukaGet(game, battler, role_ability::dodges_attacks)))
        return true;

    if (with_skill && skill_data(game.selectSkillIdx).type <= skill_type::hindrance &&
        game.btl_chr_flg3[battler] & mark3::no_skills) {
        // The mark is used up for the whole party at once, so it stops one skill and not one for
        // each member.
        for (int i = 0; i < game.btl_ply_max; ++i) game.btl_chr_flg3[i] &= ~mark3::no_skills;
        return true;
    }
    return false;
}

// The commit.

bool BtlNonDeathChk(Rules& game, int battler, int while_drawn)
{
    if (game.btl_chr_stat[battler] & status::frozen) return false;
    if (soubi_kouka_chk(game, battler, worn::deathless) != 0) return true;
    // Drawing and committing ask the same question at different times, so each has a flag of its
    // own. The exchange reads and clears it in one step, and only for a battler who has the
    // passive skill; the equipment above isn't spent.
    bool& left = while_drawn ? game.Ply2TaeruDrawFlg : game.Ply2TaeruFlg;
    return PassiveParamGet(game, battler, passive::holding_out) != 0 && std::exchange(left, false);
}

namespace {

void store_sp(Rules& game, int member)
{
    if (!is_member(game, member)) return;
    const int character = character_of(game, member);
    if (character >= 0) game.scr_hensu[word.sp[character]] = static_cast<short>(game.btl_chr_sp[member]);
}

// A blow that takes the last HP: who holds out keeps 1.
bool holds_out(Rules& game, int battler, int kind, int hp_before)
{
    if (kind == damage::never_kills || kind == damage::leaves_one || kind == damage::leaves_one_critical) return true;
    // BtlNonDeathChk asks this too, but the equipment at the end of the next line would otherwise
    // save a frozen battler.
    if (game.btl_chr_stat[battler] & status::frozen) return false;
    // This equipment needs more than 1 HP before the blow, so it can't save its wearer twice in a
    // row without healing.
    return BtlNonDeathChk(game, battler, 0) || (hp_before > 1 && soubi_kouka_chk(game, battler, worn::holds_out) != 0);
}

void commit_hp(Rules& game, int battler, long amount, int kind)
{
    int& hp = game.btl_chr_hp[battler];
    // hp is a reference and is overwritten next, so the old value has to be copied for holds_out.
    const int before = hp;
    const bool never_hurt = is_enemy(game, battler) && counts_damage_only(game);
    // Where only damage counts, an enemy is put back to full HP at each row and can't fall.
    hp = never_hurt ? game.btl_chr_hp_max[battler]
                    : static_cast<int>(std::clamp(hp + amount, 0L, static_cast<long>(game.btl_chr_hp_max[battler])));
    game.btl_chr_hp_write[battler] = hp;
    if (amount >= 0) return;

    if (!(game.other_flg & action::status_hurts) && !(game.btl_chr_flg[battler] & mark::stays_turned))
        game.btl_chr_vector[battler] = 0;
    if (kind != damage::never_kills && IsBtlEmyMimikku(game, battler)) BtlEmyMimikkuOpen(game, battler);
    if (hp >= 1) return;
    if (holds_out(game, battler, kind, before))
        hp = game.btl_chr_hp_write[battler] = 1;
    else
        BtlDeathSet(game, battler);
}

void commit_row(Rules& game, int target, long amount, int kind)
{
    if (IsHpDamageType(kind)) {
        commit_hp(game, target, amount, kind);
    } else if (kind == damage::sp || kind == damage::sp_only || kind == damage::sp_unresolved) {
        const long most = game.btl_chr_sp_max[target];
        game.btl_chr_sp_write[target] = game.btl_chr_sp[target] =
            static_cast<int>(std::clamp(game.btl_chr_sp[target] + amount, 0L, most));
    } else if (is_member(game, target)) {
        // Gauge points are added to the character's stored gauge and then copied back to the
        // battler, so both agree after the commit.
        const int character = character_of(game, target);
        chr_bskill_gauge_add(game, character, static_cast<int>(amount));
        game.btl_chr_bp_write[target] = game.scr_hensu[word.skill_gauge[character]];
    }
    store_sp(game, target);
}

// Whom a plain attack hit may strike back: of several the first.
void note_struck(Rules& game, int target, int kind, int& striking_back)
{
    const bool by_attack = game.btl_com_dat == command::attack &&
                           (kind == damage::hit || kind == damage::critical_hit || game.nor_atk_heel_flg);
    const int attacker = actor_of(game);
    if (!by_attack || is_enemy(game, target) == is_enemy(game, attacker)) return;
    // With a range of 0 each later target replaces the earlier one, so the last one hit strikes
    // back; with other ranges the first stays.
    if (BtlNormalAttackRangeGet(game, attacker) == 0 || striking_back < 0) striking_back = target;
    game.nor_atk_heel_flg = false;
}

void end_marks_of_action(Rules& game)
{
    if (!(game.other_flg & action::ended_early)) game.btl_chr_flg[actor_of(game)] &= ~mark::has_command;
    for (int i = 0; i < 18; ++i) {
        game.btl_chr_flg[i] &= ~(mark::until_commit | mark::attacks);
        game.btl_chr_flg2[i] &= ~mark2::strikes_together;
    }
    BtlNormalAttackFlgClear(game);
    game.other_flg &= ~action::critical;
}

} // namespace

void BtlDamageCommit(Rules& game, int turn_ends)
{
    game.btl_pha = btl::ends_action;
    // The requests stay in the table here, so that a later commit can still take them.
    if (game.isActOverPlay) return;

    int striking_back = -1;
    for (int i = 0; i < game.dam_req_idx_max; ++i) {
        auto& row = game.req_dam_tbl[i];
        const int target = row[request::target], kind = row[request::kind];
        if (target == -1) continue;
        // Rows count in order: once a target has fallen, its later rows change nothing, not even
        // healing. They are still emptied below.
        if (game.btl_chr_hp[target] > 0 && !(game.btl_chr_flg[target] & mark::box_opened))
            commit_row(game, target, game.req_dam_tbl_num[i], kind);
        if (!turn_ends) note_struck(game, target, kind, striking_back);
        row[request::target] = -1;
        row[request::kind] = 0;
        game.req_dam_tbl_num[i] = 0;
    }
    game.dam_req_idx_max = 0;
    // The table is already empty at this point, so requests of a counterattack can't mix with
    // those just committed.
    if (striking_back >= 0) BtlCounterAttackChk(game, striking_back);
    // The phase was set at the top. If it has moved on since, the action isn't over and its marks
    // have to stay.
    if (!turn_ends && game.btl_pha == btl::ends_action) end_marks_of_action(game);
    for (int i = 0; i < 18; ++i)
        if (game.btl_chr_hp_write[i] > 0) BtlChrStatusMotionChk(game, i);
}
