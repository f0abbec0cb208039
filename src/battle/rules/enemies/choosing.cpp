// An enemy's turn: whom it aims at, what it does, and how that begins.
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/enemies.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "core/random.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/dolls.h"
#include "data/enemy_models.h"
#include "data/enemy_thinking.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Stands for no battler. Callers test for it, or for any negative number, before using a result as
// an index.
constexpr int nobody = -1;

bool lives(const Rules& game, int battler) { return game.btl_chr_hp[battler] > 0; }

// First match in [first, end), in rising order; an empty range gives nobody. The test may have
// side effects, and it isn't called again after a match.
template <class Test> int find_battler(int first, int end, Test test)
{
    for (int i = first; i < end; ++i)
        if (test(i)) return i;
    return nobody;
}
// Goes over the enemy slots up to btl_chr_max, the fallen ones included, so tests ask for life
// themselves.
template <class Test> int find_enemy(const Rules& game, Test test)
{
    return find_battler(game.btl_ply_max, game.btl_chr_max, test);
}

// --- The first target: a matter of character ---

int member_of_rank(Rules& game, int rank)
{
    // Each later match replaces the earlier one by a 50 percent chance, so the choice leans to the
    // last. Of three in the rank, the first two get 25 percent each and the third 50. An empty
    // rank falls back to a random target.
    int found = nobody;
    for (int i = 0; i < members_of(game); ++i)
        if (lives(game, i) && game.btl_chr_pos[i] == rank && (found == nobody || by_chance(game, 50))) found = i;
    return found == nobody ? BtlRandomTargetGet(game) : found;
}

// The queue's valid part is as long as the battlers minus the dead. Entries after that aren't
// looked at, so the two counts must stay in step with the queue.
int next_to_act(const Rules& game)
{
    const auto begin = game.btl_act_que_tbl.begin(), end = begin + game.btl_chr_max - game.btl_chr_death;
    const auto found = std::find_if(begin, end, [&](int battler) { return !is_enemy(game, battler); });
    return found == end ? nobody : *found;
}

// Life isn't asked here. BtlEmyFastTargetSet exchanges a fallen target afterwards.
int hero(Rules& game, int character)
{
    const int found = find_battler(0, members_of(game), [&](int i) { return character_of(game, i) == character; });
    return found == nobody ? BtlRandomTargetGet(game) : found;
}

// Turns the enemy's aiming habit into a battler. From 9 on, the number names a hero: 11 looks for
// character 2. Numbers below 9 without a case of their own mean a random target.
int favourite_target(Rules& game, int way)
{
    constexpr int leader = 6, back_rank = 7, first_hero = 9;
    switch (way) {
    case enemy_aim::first_in_row:
    case enemy_aim::first_in_row_too: return find_battler(0, game.btl_ply_max, [&](int i) { return lives(game, i); });
    case enemy_aim::next_to_act: return next_to_act(game);
    case enemy_aim::front_rank: return member_of_rank(game, 0);
    case back_rank: return member_of_rank(game, 2);
    case leader: return 0;
    default: return way >= first_hero ? hero(game, way - first_hero) : BtlRandomTargetGet(game);
    }
}

// --- The target of a skill for their own side; nobody: it would be wasted ---

int hurt_ally(const Rules& game)
{
    return find_enemy(game, [&](int i) {
        return lives(game, i) && !is_doll(game, i) && game.btl_chr_hp[i] < game.btl_chr_hp_max[i];
    });
}

// When the user is alone, it may take the skill itself if effect2 says so; otherwise there is
// nobody and the skill is dropped.
int other_ally(const Rules& game, int actor, const Skill& skill)
{
    const int ally = find_enemy(game, [&](int i) { return lives(game, i) && i != actor; });
    return ally == nobody && skill.effect2 == skill_effect::else_when_alone ? actor : ally;
}

// A stand_in is passed over, so a revival isn't spent on its empty hp.
int fallen_ally(const Rules& game)
{
    return find_enemy(game, [&](int i) { return !lives(game, i) && !(game.btl_chr_flg2[i] & mark2::stand_in); });
}

// The order of the questions matters: a healing skill looks for somebody hurt even if its range is
// centred on the user. What no question catches goes to a random enemy.
int ally_for(Rules& game, int actor, const Skill& skill)
{
    constexpr std::array around_the_user{skill_range::master, skill_range::user, skill_range::user_cross,
                                         skill_range::neighbours};
    if (skill.type == skill_type::heal) return hurt_ally(game);
    if (IsNonMeSkill(game.selectSkillIdx)) return other_ally(game, actor, skill);
    if (skill.effect2 == skill_effect::on_one_monster)
        return find_enemy(
            game, [&](int i) { return lives(game, i) && game.btl_emy_no[i - game.btl_ply_max] == skill.value3; });
    if (is_one_of(skill.range, around_the_user)) return actor;
    // In a normal battle there must be room for one of the caller's own size, or the call counts
    // as wasted. In other modes room isn't asked here.
    if (skill.effect == skill_effect::call_ally || skill.effect == skill_effect::call_once)
        return !game.normalBtlMode || IsBtlEmyCanPlaced(game, game.btl_chr_size[actor], 1, 1) ? actor : nobody;
    if (skill.effect == skill_effect::revive) return fallen_ally(game);
    // The maximum keeps the remainder from dividing by zero. A pick that has fallen is left to
    // BtlChangeDeathTarget.
    return BtlChangeDeathTarget(game, game.btl_ply_max + srnd(game) % std::max<int>(game.btl_emy_all_max, 1), 1);
}

// Answers true when a raise would bring nothing, and aim_skill then refuses the skill. Dolls count
// as raised already.
bool already_raised(const Rules& game, int battler, const Skill& skill)
{
    if (skill.effect < skill_effect::spd_up || skill.effect > skill_effect::mnd_up) return false;
    // The shift comes before the `&`: the effect's number selects the status bit, counted from
    // agl_up. The raising effects and their status bits must therefore keep the same order.
    return is_doll(game, battler) || game.btl_chr_stat[battler] & status::agl_up << static_cast<int>(skill.effect);
}

// False means that the skill would be wasted, and begin_skill turns it into a plain attack. A
// skill against the party isn't refused here and may keep the target chosen earlier.
bool aim_skill(Rules& game, int actor)
{
    const Skill& skill = skill_data(game.selectSkillIdx);
    if (IsSupportTypeSkill(game.selectSkillIdx)) {
        const int ally = ally_for(game, actor, skill);
        if (ally < 0 || already_raised(game, ally, skill)) return false;
        game.Attack_Target = static_cast<short>(ally);
        return true;
    }
    const auto is_raised = [&](int i) { return lives(game, i) && game.btl_chr_stat[i] & status::any_up; };
    const bool strips = skill.effect == skill_effect::strip_ups || skill.effect == skill_effect::strip_ups_quietly;
    if (strips && game.btl_chr_stat[game.Attack_Target] & status::any_up)
        if (const int raised = find_battler(0, members_of(game), is_raised); raised != nobody)
            game.Attack_Target = static_cast<short>(raised);
    return true;
}

// --- How it begins ---

void end_turn(Rules& game) { end_action(game); }

// Also the way out for a skill without a use, so the action, phase, skill number, command and
// has_command mark are all set anew here, whatever was chosen before.
void begin_attack(Rules& game, int actor)
{
    const int enemy = actor - game.btl_ply_max;
    game.btlAction = btl_action::enemy_attack;
    game.btl_pha = btl::acts;
    game.selectSkillIdx = 0;
    game.btl_com_dat = command::attack;
    game.btl_chr_flg[actor] &= ~mark::has_command;
    constexpr int steps_before_hit = 20;
    BtlTargetReset(game);
    // The chosen target is settled once more after the reset. With a negative answer the turn ends
    // before any table is indexed by it.
    const int target = game.Attack_Target = BtlTargetSet(game, game.Attack_Target, 0);
    if (target < 0) return end_turn(game);
    BtlEmyAnimationSet(game, enemy, enemy_motion::attack, 0, 0);
    const int hits_at = row_or(enemy_model_data, game.btl_chr_img_no[actor]).attack_frame;
    // The wait ends 20 steps before the model's blow lands: a blow at frame 35 waits 15 steps, one
    // at frame 12 doesn't wait.
    game.atk_btl_wait = static_cast<short>(std::max(hits_at - steps_before_hit, 0));
    // The critical and the tuigeki checks are made just for a blow that hits.
    if (BtlNormalAttackHitChk(game, actor, target)) {
        BtlNormalAttackCriticalChk(game, actor, target);
        BtlTuigekiChk(game, actor, target);
    }
    game.nor_atk_hit_flg[target] = game.attack_hit_flg;
    game.battle_efe_idx = BtlNormalAttackEffectSet(game, actor, target + 1, 0);

    let_queen_order(game, actor);
}

void begin_skill(Rules& game, int actor)
{
    game.btl_com_dat = BtlSkillModeGet(game.selectSkillIdx);
    // The target must be settled before the area, since BtlEmySkillTargetAreaSet uses
    // Attack_Target as an index. If aiming fails, begin_attack also replaces the command set
    // above.
    if (!aim_skill(game, actor)) return begin_attack(game, actor);
    game.btl_chr_flg[actor] |= mark::has_command;
    BtlEmySkillTargetAreaSet(game);
    if (game.isActOver)
        game.btl_pha = btl::chooses; // the next one of its Act Over follows
    else
        end_turn(game);
}

// Marks the enemy as escaped and sends it off, but doesn't remove it. That is left to
// BtlActionEscapeEmy once btlCountTime has run out: 60 steps for the words, against 30 for the
// run.
void begin_flight(Rules& game, int actor)
{
    constexpr short words = 60;
    constexpr int steps = 30;
    constexpr float far_away = 16;
    game.Attack_Target = 0;
    game.btl_chr_flg[actor] |= mark::escaped;
    BtlMessageReq(game, BtlEmyNameGet(game, actor) + u"は逃げ出した", u"", words);
    game.btlCountTime = words;
    game.btl_chr_vector[actor] = 1;
    const Vec3f from = game.btl_chr_keep_pos[actor];
    BtlObjPositionChgReq(game, actor, {far_away, from.y, from.z}, 0, steps, 0, 0);
}

// The orb is the whole action: the turn ends at once.
void charge_orb(Rules& game, int actor)
{
    constexpr int gleam = 469;
    BtlActOrbAdd(game, 1, orbs::enemies, 0);
    effect_request2(game, gleam, actor, 0);
    end_turn(game);
}

// An orb buys one action more.
void begin_act_over(Rules& game, int actor)
{
    constexpr short words = 90;
    game.isActOverEndRequest = false;
    game.actOverOrbHeal = 0;
    game.isActOver = true;
    game.emyActOrbKeep = game.emyActOrb;
    // 0 means all the orbs there are; any other wish is limited by the stock. A wish of 5 with 3
    // orbs spends 3.
    const int wanted = game.useActOrbValue[actor - game.btl_ply_max];
    const int spent = wanted == 0 ? game.emyActOrb : std::min<int>(wanted, game.emyActOrb);
    // The member itself is the counter, so the called function can see which action is meant.
    // Spending 2 orbs runs through 1, 2 and 3: the usual action and two more.
    for (game.actOverSetIdx = 1; game.actOverSetIdx <= spent + 1; ++game.actOverSetIdx)
        BtlActOverSetEffectInit(game, actor);
    // The loop leaves the index one too high, at 4 in the case of 2 orbs, so it is set back to the
    // last action, 3.
    game.actOverSetIdx = static_cast<sbyte>(spent + 1);
    BtlActOverEffectSet(game);
    game.commandWait = words;
    BtlMessageReq(game, u"アクトオーバー発動！！", u"", words);
    game.btl_pha = btl::begins_act_over;
}

// Goes back to the choosing phase instead of ending the turn.
void end_act_over(Rules& game)
{
    game.commandWait = 0;
    game.btl_pha = btl::chooses;
    BtlActOverEnd(game);
}

}

// Draws from all places of the party's side, those of dolls included. The maximum avoids a
// remainder by zero, and a fallen pick is exchanged.
int BtlRandomTargetGet(Rules& game)
{
    return BtlChangeDeathTarget(game, srnd(game) % std::max<int>(game.btl_ply_max, 1), 1);
}

// Who must be aimed at, before the enemy's own habit is asked: first the target it is locked on,
// then a decoy doll, then a member whose equipment draws attacks. Returns nobody if none of them
// applies. A locked target is returned without asking whether it lives.
int BtlEmyKyouseiTargetChk(Rules& game)
{
    const int locked = row_or(game.tag_lock_idx, actor_of(game) - game.btl_ply_max, nobody);
    if (locked != nobody) return locked;
    // Each candidate rolls for itself, in order, so earlier ones have the advantage: of two
    // members with 30 percent each, the first draws 30 and the second 70 * 30 / 100 = 21.
    const auto draws = [&](int i, int chance) { return game.btl_chr_hp_write[i] > 0 && by_chance(game, chance); };
    const int doll = find_battler(members_of(game), game.btl_ply_max, [&](int i) {
        return is_doll(game, i, doll::decoy) && draws(i, hitogataStatusTbl[doll::decoy].skill);
    });
    if (doll != nobody) return doll;
    return find_battler(0, members_of(game),
                        [&](int i) { return draws(i, soubi_kouka_chk(game, i, worn::draws_attacks)); });
}

// Forced target first, habit second, then the exchange of a fallen one. Attack_Target ends up as a
// living battler or as nobody, which BtlEmyCommandCtrl takes as the sign to end the turn.
void BtlEmyFastTargetSet(Rules& game)
{
    const int actor = actor_of(game);
    int target = BtlEmyKyouseiTargetChk(game);
    if (target == nobody) target = favourite_target(game, game.btl_emy_tag_thk[actor - game.btl_ply_max]);
    if (target >= 0) target = BtlChangeDeathTarget(game, target, 1);
    game.Attack_Target = static_cast<short>(target >= 0 && lives(game, target) ? target : nobody);
    if (game.Attack_Target >= 0) BtlEmySkillTargetSet(game, actor, game.btl_chr_area[game.Attack_Target]);
}

// Stores the area the actor aims at. For the ranges listed, the target's area is replaced by a
// fixed one or by the actor's lane; for the others it is kept as given. One side's areas run from
// 0 to 8, so 4 is the middle.
void BtlEmySkillTargetSet(Rules& game, int actor, int area)
{
    switch (BtlAtkRangeTyepGet(game)) { // some ranges don't follow the target
    case aim::front_corner: area = 0; break;
    case aim::own_lane: area = lane_of(game.btl_chr_area[actor]); break;
    case aim::back_corner: area = 6; break;
    case aim::middle: area = 4; break;
    }
    game.btl_chr_skill_tag[actor] = static_cast<sbyte>(area);
}

// Starts from the target's own area and moves to another if the skill would reach nobody from
// there. Needs a valid Attack_Target.
void BtlEmySkillTargetAreaSet(Rules& game)
{
    constexpr int first_enemy_area = 9, areas = 9;
    const int skill = game.selectSkillIdx, range = skill_data(skill).range;
    // A reference: each assignment below changes the actor's stored area directly.
    sbyte& area = game.btl_chr_skill_tag[actor_of(game)];
    area = static_cast<sbyte>(BtlSkillTargetChk(game, game.btl_chr_area[game.Attack_Target]));
    // These skills keep the area of their target, even if the search below would have moved it.
    if (range == skill_range::one_marked || IsLockSkill(skill)) return;
    // Trying an area has a side effect: the target list is emptied and filled again, so afterwards
    // it holds the result of the last area tried.
    const auto reaches_somebody = [&](int from) {
        BtlTargetReset(game);
        BtlTargetSetRange(game, from, range, 0);
        return game.tag_set_idx_max > 0;
    };
    if (reaches_somebody(area)) return;
    // Support skills search areas 9 to 17, the enemies' side, and others 0 to 8. If no area
    // reaches anybody, the first choice stays.
    const int first = IsSupportTypeSkill(skill) ? first_enemy_area : 0;
    const int other = find_battler(first, first + areas, reaches_somebody);
    if (other != nobody) area = static_cast<sbyte>(other);
}

// Goes by the order of the area table, not of the slots. is_enemy is asked first, so other entries
// aren't used as an index. Opened boxes are passed over, and if nothing is left the answer is the
// first enemy slot, living or not.
int BtlEmyFastAreaTargetGet(const Rules& game)
{
    for (const int battler : game.area_emy_idx_tbl)
        if (is_enemy(game, battler) && lives(game, battler) && !(game.btl_chr_flg[battler] & mark::box_opened))
            return battler;
    return game.btl_ply_max;
}

int BtlPlyStatusRockCountGet(const Rules& game)
{
    int count = 0;
    // `&` binds before `&&`, so a member adds 1 if alive and standing still, otherwise 0. Dolls
    // aren't counted.
    for (int i = 0; i < members_of(game); ++i) count += lives(game, i) && game.btl_chr_stat[i] & status::stands_still;
    return count;
}

// One choice of an enemy: clear the last action, find a target, let BtlEmyActonSet decide, then
// start what btlAction says. The phase is set first because some of the beginnings replace it,
// such as Act Over or a skill within it.
void BtlEmyCommandCtrl(Rules& game)
{
    const int actor = actor_of(game);
    game.btl_pha = btl::acts;
    game.btlCountTime = 0;
    game.btl_com_dat = command::turn_start;
    // Drops the marks of the last turn and keeps those meant to outlast it.
    game.btl_chr_flg[actor] &= mark::outlast_a_turn;
    BtlEmyFastTargetSet(game);
    if (game.Attack_Target < 0) return end_turn(game); // nobody of the party is left
    BtlEmyActonSet(game, actor - game.btl_ply_max);
    switch (game.btlAction) {
    case btl_action::skill: return begin_skill(game, actor);
    case btl_action::enemy_attack: return begin_attack(game, actor);
    case btl_action::flee: return begin_flight(game, actor);
    case btl_action::charge_orb: return charge_orb(game, actor);
    case btl_action::act_over: return begin_act_over(game, actor);
    case btl_action::act_over_ends: return end_act_over(game);
    }
}

void BtlActionEscapeEmy(Rules& game)
{
    // Waits until the words of begin_flight have had their time; until then a call changes
    // nothing.
    if (game.btlCountTime != 0) return;
    const int actor = actor_of(game);
    // The hp set to 0 in here keeps a second call from lowering the counts again.
    if (lives(game, actor)) {
        constexpr int of_its_kind = mark2::fast | mark2::big | mark2::may_flee;
        forget_aim(game, actor);
        BtlObjDestroyReq(game, actor, 0, 0);
        BtlEmyAreaDataDelete(game, actor);
        game.btl_chr_area[actor] = -1;
        // With no hp the slot counts as free, and BtlNakamaYobuCtrl can give it to a called ally.
        game.btl_chr_hp[actor] = game.btl_chr_hp_write[actor] = 0;
        game.btl_chr_flg[actor] = game.btl_chr_flg3[actor] = game.btl_chr_stat[actor] = 0;
        game.btl_chr_flg2[actor] &= of_its_kind;
        game.btl_chr_alpha[actor] = 0;
        game.dam_bar_write_flg[actor] = false;
        game.btl_chr_col[actor] = {1, 1, 1};
        // Queue and counts change together. btl_chr_max stays, so the one who fled is counted as
        // dead; otherwise next_to_act would read one entry too many.
        BtlActQueTblIdxDelete(game, actor);
        --game.btl_emy_max;
        ++game.btl_chr_death;
    }
    // When no more enemies are left than takara_num and IsBtlEmyZenmetu agrees, the battle is
    // marked as ended early. Otherwise the phase goes on to wait for the next turn.
    if (game.btl_emy_max == game.takara_num && IsBtlEmyZenmetu(game)) {
        game.renzoku_koudou_cnt = 0;
        game.other_flg |= action::ended_early;
        return end_turn(game);
    }
    game.btl_pha = btl::waits_for_a_turn;
    game.act_chr_flg = false;
}
