/*
 * Adds up, in per cent, what changes the damage of a single blow. damage_change picks the groups
 * of terms by the kind of the blow and by the sides of attacker and target, then adds the terms
 * for rows, the skill's own demand and the state of the moment. Each group is a list of conditions
 * with percentages, summed by sum_of, except of_skill, where first_of lets one term count. The
 * groups read the blow and the battle state it refers to; on_enemy also resets the count of skill
 * hits, so a second call for the same blow can give another result.
 */
#include "battle/rules/damage_terms.h"

#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/damage_bonuses.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "data/equipment.h"

#include <algorithm>
#include <bit>
#include <initializer_list>

namespace {

// A condition, and by how many per cent it changes the damage.
struct Term {
    // An int takes a masked value as it is; with bool, the braces of the lists below would refuse
    // it as a narrowing conversion.
    int applies; // a condition, or what a mask leaves of some marks
    int per_cent;
};

// Percentages are added, not multiplied, so +50 and -50 cancel out. The whole list is worked out
// before the call, also where a condition is false, which is why some values below carry a check
// of their own.
int sum_of(std::initializer_list<Term> terms)
{
    int sum = 0;
    for (const Term& term : terms)
        if (term.applies) sum += term.per_cent;
    return sum;
}

// The condition decides, not the value: a term that applies with 0 per cent still ends the search.
int first_of(std::initializer_list<Term> terms)
{
    const auto found = std::find_if(terms.begin(), terms.end(), [](const Term& term) { return term.applies != 0; });
    return found == terms.end() ? 0 : found->per_cent;
}

constexpr int rare_variant = mark2::big | mark2::fast;

// The charms that the whole party feels: each piece held counts.
namespace charm {
enum Item { of_levels = 486, of_strength = 489, of_magic = 490, of_armour = 491, of_magic_armour = 492 };
}

// of_rows uses these values as indexes into its table, so their order has to match both that table
// and what rank_of returns.
enum Row { front, middle, back };
int row_of(const Rules& game, int battler) { return rank_of(game.btl_chr_area[battler]); }

bool at_full_hp(const Rules& game, int battler)
{
    // This reads btl_chr_hp_write, while the term on_unhurt in of_skill compares btl_chr_hp; the
    // two needn't agree until the commit has stored both.
    return game.btl_chr_hp_write[battler] == game.btl_chr_hp_max[battler];
}
bool has_ailment(const Rules& game, int battler) { return game.btl_chr_stat[battler] & status::any_ailment; }
bool is_frostbitten(const Rules& game, int battler) { return game.btl_chr_stat[battler] & status::frostbite; }
// The share grows with what is gone: 40 per cent with 50 of 200 left gives 40 * 150 / 200 = 30,
// and nothing when full. A maximum of 0 is caught before the division.
int missing(int per_cent, int most, int left) { return most == 0 ? 0 : per_cent * (most - left) / most; }

// Ranks of stats, each worth one per cent. Some skills pass by what raised the target's.
int levels(const Blow& b, int own, int of_target, skill_effect::Kind passes_by)
{
    // Only raised stats are passed by. With own ranks of 10 against 20 the result is -10, or 10
    // for a skill that passes them; against -20 it is 30 either way, so a lowered stat still helps
    // the attacker.
    return own - (b.has(passes_by) && of_target >= 0 ? 0 : of_target);
}
int mind_levels(const Blow& b)
{
    const Rules& game = b.game;
    return levels(b, game.btl_chr_add_mnd[b.user] + game.btl_chr_add_mnd2[b.user],
                  game.btl_chr_add_mdef[b.target] + game.btl_chr_add_mdef2[b.target], skill_effect::passes_mnd_ups);
}
int strength_levels(const Blow& b)
{
    const Rules& game = b.game;
    return levels(b, game.btl_chr_add_str[b.user] + game.btl_chr_add_str2[b.user],
                  game.btl_chr_add_def[b.target] + game.btl_chr_add_def2[b.target], skill_effect::passes_def_ups);
}

int of_magic(const Blow& b)
{
    const Rules& game = b.game;
    const int screen = battler_of_hero(game, arlo);
    // The screen helps those beside its bearer, but not the bearer, and only against magic.
    const bool screened = b.on_party && b.target != screen && beside(game, screen, b.target) &&
                          PassiveParamGet(b.game, screen, passive::screening) != 0;
    // Ten ranks of mind above the target's defence make 20 per cent. The party's charms add 2 for
    // each piece held, and one of the worn bonuses leaves out items.
    return sum_of({
        {true, 2 * mind_levels(b)}, // the mind counts twice
        {screened, -skill_data(passive::screening).value},
        {b.by_party, b.knows(passive::magic_damage) + b.worn(worn::magic_damage) + 2 * b.held(charm::of_magic)},
        {game.btl_com_dat != command::item, b.worn(worn::magic_but_items)},
        {true, -b.worn_by_target(worn::magic_guard)},
    });
}

int of_physical(const Blow& b)
{
    const Rules& game = b.game;
    // Such a skill strikes physically but is measured by mind against magic defence. There the
    // ranks count once, not twice as in of_magic.
    const bool with_mind = b.with_skill && b.skill.effect2 == skill_effect::magic_blow;
    const bool attacks = game.btl_com_dat == command::attack;
    // The side is asked first because the index counts enemies from 0; for a target in the party
    // it would be negative.
    const bool on_spirit = !b.on_party && game.btl_emy_syuzoku[b.target - game.btl_ply_max] == race::spirit;
    // Lowered strength counts as 0 here, and the division by 15 below drops the rest: 14 ranks
    // give nothing, 30 give the passive skill's value twice.
    const int raised = std::max<int>(game.btl_chr_add_str[b.user], 0);
    return sum_of({
        {on_spirit && b.role(role_ability::cuts_spirits) == 0, -50},
        {with_mind, mind_levels(b)},
        {!with_mind, strength_levels(b) + b.knows(passive::strength_pays) * (raised / 15)},
        {b.by_member && attacks && PassiveParamGet(b.game, b.user, passive::plain_strength) != 0,
         skill_data(passive::plain_strength).value},
        {b.by_member && game.btl_com_dat == command::physical, b.worn(worn::physical_skill_damage)},
        {b.by_member && has_ailment(game, b.target), b.worn(worn::damage_to_ailing)},
        {b.by_member, b.worn(worn::physical_damage)},
        {b.by_member && b.skill.element == skill_element::strike, b.knows(passive::strike_damage)},
        {b.by_party, 2 * b.held(charm::of_strength)},
        {true, -b.target_knows(passive::thick_skin)},
        {attacks, BtlNormalAttackDamageUpChk(b.game, b.user, b.target)},
    });
}

int on_party(const Blow& b)
{
    const Rules& game = b.game;
    const int target = b.target;
    // Both row checks are limited to members, so dolls get nothing from equipment made for a row.
    const bool in_front = b.on_member && row_of(game, target) == front;
    const bool behind = b.on_member && row_of(game, target) == back;
    const int guards = BtlHitogataRinsetuCountGet(game, target, doll::penguin);
    // Terms with a minus protect the target. Only a physical blow is met by the armour charms; a
    // blow of either other sort meets those against magic. Each penguin beside the target and each
    // orb of the party lowers the damage further.
    return sum_of({
        {b.kind == Blow::physical, -2 * b.held(charm::of_armour)},
        {b.kind != Blow::physical, -2 * b.held(charm::of_magic_armour)},
        {game.btl_chr_flg[target] & mark::endures, -b.target_knows(passive::firm_stance)},
        {is_frostbitten(game, b.user), -b.target_knows(passive::guard_from_frostbitten)},
        {in_front, -b.worn_by_target(worn::strong_in_front)},
        {behind, -b.worn_by_target(worn::strong_behind)},
        {b.on_member, b.worn_by_target(worn::more_damage_taken) + b.worn_by_target(worn::wild) -
                          PassiveParamGet(b.game, target, passive::healthy)},
        {true, -FarstRoleKoukaGet(b.game, target, role_ability::guard)},
        {true, -guards * hitogataStatusTbl[doll::penguin].skill},
        {is_doll(game, target), -PassiveParamGet(game, battler_of_hero(game, liora), passive::guards_dolls)},
        {true, -10 * game.chrActOrb},
    });
}

// Skills that suit a target's weakness: by element 0 to 7, the first effect that does it.
bool suits_element(const Blow& b, int element)
{
    const skill_effect::Kind effect = b.skill.effect;
    // The numbers are the target's element. Elements 1 and 5 are matched by no effect and fall to
    // the default, as does a number outside the range.
    switch (element) {
    case 0: return effect == skill_effect::suits_plain;
    case 2: return effect == skill_effect::suits_water || effect == skill_effect::suits_water_too;
    case 3: return effect == skill_effect::suits_wood;
    case 4: return effect == skill_effect::suits_rock;
    case 6: return effect == skill_effect::suits_strike;
    case 7: return b.has(skill_effect::suits_shoot);
    default: return false;
    }
}

worn::Effect worn_for_element(int element) // of the skill
{
    // Two pairs of elements share a piece of equipment here. by_member adds a second set with
    // other pairs, so a member's fire skill can gain from both.
    switch (element) {
    case skill_element::fire:
    case skill_element::rock: return worn::fire_rock_damage;
    case skill_element::water:
    case skill_element::wood: return worn::water_wood_damage;
    case skill_element::slash: return worn::slash_damage;
    case skill_element::strike: return worn::strike_damage;
    case skill_element::shoot: return worn::shoot_damage;
    default: return worn::nothing;
    }
}

int slayer(const Blow& b, int element, int race)
{
    int sum = 0;
    // Rows aren't exclusive: if several match the enemy's element or race, their bonuses add up.
    // Equipment brings its own value, while the slaying effects bring the skill's.
    for (const ElementBonus& bonus : soubiMonZokuDamUpTbl)
        if (bonus.element == element) sum += b.worn(bonus.worn);
    for (const RaceBonus& bonus : skillSyuzokuDamUpTbl)
        if (bonus.race == race && b.has(bonus.slays)) sum += b.skill.value;
    const auto& races = skillSyuzokuDamUpTbl2;
    // The races that count are those in the table; one that isn't listed there gets nothing from
    // this effect.
    if (b.skill.effect == skill_effect::slays_all_but_humans &&
        std::find(races.begin(), races.end(), race) != races.end())
        sum += b.skill.value;
    return sum;
}

int on_enemy(const Blow& b)
{
    Rules& game = b.game;
    // The target has to be an enemy, as this index is used for the enemy tables. damage_change
    // makes sure of that by the side.
    const int enemy = b.target - game.btl_ply_max, turn = game.btl_chr_turn[b.user];
    const int element = game.btl_emy_zoku[enemy], race = game.btl_emy_syuzoku[enemy];
    const int value = b.skill.value, skill = game.selectSkillIdx;
    const skill_effect::Kind effect = b.skill.effect;
    const int traits = game.monster_dat_tbl[enemy][monster_column::traits];
    // This must be read before the next line sets the count to 0. The count starts anew whether or
    // not it was right, so the bonus can't be carried into the next count.
    const bool hits_counted = b.has(skill_effect::right_count) && game.SkillHitNum == b.skill.value2;
    if (b.has(skill_effect::right_count)) game.SkillHitNum = 0;
    // Element 4 has two terms, but the second asks that the first effect isn't the suiting one, so
    // a skill with both is paid once. The range of races depends on the order of their enum. For
    // on_large an enemy on three places gives the value twice and one on a single place nothing.
    // Each orb of the enemies takes off 10.
    return sum_of({
        {BtlHitogataHaichiChk(game, doll::guarding_frog) >= 0, -50},
        {true, b.role(role_ability::damage)},
        {turn >= 2 && game.btlTargetFirst[enemy], b.knows(passive::same_target)},
        {true, slayer(b, element, race)},
        {b.with_skill && suits_element(b, element), value},
        {b.with_skill && element == 4 && effect != skill_effect::suits_rock &&
             b.skill.effect2 == skill_effect::suits_rock,
         b.skill.value2},
        {b.with_skill && b.skill.element != 0, b.worn(worn_for_element(b.skill.element))},
        {b.with_skill && b.skill.element == 0, b.role(role_ability::plain_skills)},
        {b.skill.element != 0 && BtlChrZokuGet(game, b.target) == b.skill.element, b.role(role_ability::weak_spots)},
        {element == 2, b.knows(passive::water_hunter)},
        {race >= race::animal && race <= race::spirit, b.knows(passive::hunter)},
        {race == race::animal || race == race::beast, b.knows(passive::game_hunter)},
        {race == race::beast, b.role(role_ability::hunts_beasts)},
        {true, b.knows(passive::damage_by_fallen) * game.btl_emy_death_cnt},
        {is_frostbitten(game, b.target), b.knows(passive::damage_to_frostbitten)},
        {race == race::animal, b.worn(worn::damage_to_animals)},
        {b.has(skill_effect::after_many_hits) && game.skl_combo_draw_num >= b.skill.value3, value},
        {hits_counted, value},
        {b.has(skill_effect::prepared_strike) && game.btl_chr_flg2[b.user] & mark2::strike_prepared, value},
        {effect == skill_effect::on_large, value * std::max(BtlEmyAreaPlacedCount(game, b.target) - 1, 0)},
        {traits & monster_trait::easy_prey, b.worn(worn::damage_to_easy_prey)},
        {game.btl_chr_flg2[b.target] & rare_variant, b.role(role_ability::hunts_rare)},
        {game.isActOver, b.role(role_ability::act_over_damage)},
        {(effect == skill_effect::first_turn && turn == 1) || (effect == skill_effect::second_turn && turn == 2),
         value},
        {is_divine_skill(skill), b.worn(worn::beast_damage)},
        {skill >= first_sublimation && skill < first_divine_skill, b.worn(worn::sublimation_damage)},
        {true, -10 * game.emyActOrb},
    });
}

// These pairs differ from those in worn_for_element: rock goes with wood here and with fire there.
worn::Effect worn_for_master_of(int element)
{
    switch (element) {
    case skill_element::fire: return worn::fire_damage;
    case skill_element::water: return worn::water_damage;
    case skill_element::wood:
    case skill_element::rock: return worn::wood_rock_damage;
    default: return worn::nothing;
    }
}

int by_member(const Blow& b)
{
    Rules& game = b.game;
    // Without a skill the role is -1. The value in the last term checks it once more, because
    // RoleLvGet would otherwise be called with -1 although the term doesn't apply.
    const int role = b.with_skill ? SkillRoleGet(game.selectSkillIdx) : -1;
    // The term for targets multiplies the equipment's value by the number of targets set, so it
    // grows with wide attacks, while of_the_moment takes 3 off for each target beyond the first.
    return sum_of({
        {true, b.worn(worn_for_master_of(b.skill.element))},
        {b.with_skill, SecondRoleKoukaGet(game, b.user, game.selectSkillIdx)},
        {beside(game, b.user, battler_of_hero(game, liora)), b.knows(passive::beside_liora)},
        {true, b.worn(worn::damage_by_targets) * game.tag_set_idx_max},
        {game.isActOver, b.worn(worn::act_over_damage)},
        {role >= 0 && b.held(charm::of_levels) != 0, role >= 0 ? RoleLvGet(game, role) : 0},
    });
}

int by_party(const Blow& b)
{
    Rules& game = b.game;
    const int user = b.user, skill = game.selectSkillIdx, value = b.skill.value;
    const skill_effect::Kind effect = b.skill.effect;
    const int state = game.btl_chr_stat[user], marks2 = game.btl_chr_flg2[user];
    const int enemies = BtlLivingCountGet(game, living::enemies);
    // Each mark that is set counts as one: two lowered stats and one ailment make 3, and the
    // equipment's value is added three times. The cast is there because popcount takes unsigned
    // types only.
    const int weaknesses = std::popcount(static_cast<unsigned>(state & (status::any_down | status::any_ailment)));
    // Wounds and spent SP grow in proportion to what is missing, so both are 0 at full HP and SP.
    const int wounds = missing(b.worn(worn::pinch_damage), game.btl_chr_hp_max[user], game.btl_chr_hp_write[user]);
    // The SP come from btl_keep_sp and not from the battler's current value, the same source that
    // of_skill uses to ask for full SP.
    const int spent = missing(b.worn(worn::spent_damage), game.btl_chr_sp_max[user], game.btl_keep_sp);
    const int spurs = BtlHitogataRinsetuCountGet(game, user, doll::little_ones);
    const int master = marks2 & mark2::stand_in ? game.btl_master_idx[user] : -1;
    // The cool time bonus is multiplied before it is divided: a value of 5 with a cool time of 30
    // gives 15. Several terms have no condition because equipment that isn't there is expected to
    // add 0.
    return sum_of({
        {effect == skill_effect::for_each_ally, value * enemies},
        {effect == skill_effect::on_one_enemy && enemies == 1, value},
        {effect == skill_effect::gathered_force && marks2 & mark2::force_gathered, value},
        {row_of(game, user) == front, b.worn(worn::strong_in_front)},
        {row_of(game, user) == back, b.worn(worn::strong_behind)},
        {true, game.btlKillEmyValue[user] * b.worn(worn::damage_by_kills) + b.worn(worn::wild) + wounds + spent},
        {is_divine_skill(skill), b.worn(worn::more_beast_damage)},
        {b.with_skill, b.worn(worn::cool_time_damage) * b.skill.cool_time / 10 + b.worn(worn::skill_damage)},
        {game.btl_chr_turn[user] == 1, b.worn(worn::first_turn_damage)},
        {true, b.worn(worn::damage) + b.worn_by_all(worn::party_damage)},
        {weaknesses > 0, b.worn(worn::damage_by_woes) * weaknesses},
        {has_ailment(game, user), b.worn(worn::damage_when_ailing)},
        {game.btl_chr_stat[b.target] & status::any_down, b.worn(worn::damage_to_weakened)},
        {true, b.worn(worn::damage_by_company) * BtlLivingCountGet(game, living::party)},
        {at_full_hp(game, user), b.worn(worn::damage_at_full_hp)},
        {at_full_hp(game, b.target), b.worn(worn::damage_to_unhurt)},
        {master >= 0, master >= 0 ? soubi_kouka_chk(game, master, worn::doll_damage) : 0},
        {b.with_skill && b.skill.range == skill_range::one && skill <= last_divine_skill, b.worn(worn::damage_to_one)},
        {true, spurs * hitogataStatusTbl[doll::little_ones].skill},
    });
}

int by_enemy(const Blow& b)
{
    const Rules& game = b.game;
    // The guards below go by the attacking enemy's own element, not by that of its skill. The user
    // must be an enemy for the index to be right.
    const int element = game.btl_emy_zoku[b.user - game.btl_ply_max];
    // A skill that counts its uses grows by 15 for each, so a count of 3 gives 45.
    return sum_of({
        {BtlHitogataHaichiChk(game, doll::cheering_frog) >= 0, 50},
        {b.skill.effect2 == skill_effect::counts_its_uses, 15 * game.skl_count[b.user]},
        {element == 3, -b.worn_by_target(worn::wood_guard)},
        {element == 2, -b.worn_by_target(worn::water_guard)},
        {element == 1, -b.worn_by_target(worn::fire_guard)},
    });
}

bool was_aimed_at(const Blow& b)
{
    const Rules& game = b.game;
    const int area = game.btl_chr_skill_tag[actor_of(game)];
    // In the party the aimed area is compared directly. On the other side it is first turned into
    // the enemy standing there, since an enemy can take up several areas.
    return b.on_party ? area == game.btl_chr_area[b.target] : BtlEmyAreaIdxGet(game, area) == b.target;
}

int allies_beside_actor(const Rules& game, bool only_neighbours)
{
    const int actor = actor_of(game);
    int count = 0;
    // The condition adds 1 or 0. The actor isn't counted, nor is anyone without HP.
    for (int i = 0; i < game.btl_ply_max; ++i)
        count += i != actor && game.btl_chr_hp_write[i] > 0 && (!only_neighbours || beside(game, i, actor));
    return count;
}

bool tapir_stands(const Rules& game)
{
    // Having the doll in the party isn't enough; it needs HP left.
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (game.btl_chr_hp_write[i] > 0 && is_doll(game, i, doll::tapir)) return true;
    return false;
}

// What the skill itself asks for: the first of these that it is.
int of_skill(const Blow& b)
{
    Rules& game = b.game;
    const int user = b.user, target = b.target, value = b.skill.value;
    const skill_effect::Kind effect = b.skill.effect;
    // The counts of marks come from the user, while poison and ailments are looked for on the
    // target.
    const int state = game.btl_chr_stat[target], own_state = game.btl_chr_stat[user];
    const int ups = std::popcount(static_cast<unsigned>(own_state & status::any_up));
    // Poison alone gives 1 and together with paralysis 2; paralysis without poison gives 0.
    const int poisoned = state & status::poison ? state & status::paralysis ? 2 : 1 : 0;
    const bool full_sp = game.btl_keep_sp == game.btl_chr_sp_max[user], full_hp = at_full_hp(game, user);
    // The slower the target, the larger the bonus: with a bar of 400, a time of 100 and a value of
    // 20 it is 20 * 300 / 400 = 15. At or past the bar it is 0, and a bar of 0 is never divided
    // by.
    const int bar = game.btlChrAverageSpd * 40, time = game.btl_act_que_time_cnt[target];
    // A demand that isn't met gives 0 here, yet its term has still matched and the search ends
    // with it.
    const auto when = [&](bool holds) { return holds ? value : 0; };
    // Order matters for skills with two effects: the one listed higher counts and the other is
    // dropped. The terms for full HP and SP put the demand into the condition, so when it fails
    // the search goes on. when_full stands before at_full_hp as it asks for more.
    return first_of({
        {effect == skill_effect::for_each_up, value * ups},
        {effect == skill_effect::with_highest_str, when(game.btl_chr_add_str[user] == 30)},
        {effect == skill_effect::on_poisoned, value * poisoned},
        {effect == skill_effect::hits_aimed, when(was_aimed_at(b))},
        {b.skill.effect2 == skill_effect::hits_aimed, was_aimed_at(b) ? b.skill.value2 : 0},
        {effect == skill_effect::for_each_paste, value * game.pasteCount},
        {effect == skill_effect::with_def_up, when(own_state & status::def_up)},
        {b.skill.effect2 == skill_effect::for_each_doll, value * BtlHitogataCountGet(game)},
        {effect == skill_effect::hits_the_ailing, has_ailment(game, target) ? 30 : 0},
        {effect == skill_effect::for_each_item,
         effect == skill_effect::for_each_item ? value * get_have_item_num(game, b.skill.value3, 0) : 0},
        {effect == skill_effect::with_full_sp, full_sp ? 25 : 0},
        {effect == skill_effect::with_full_gauge, game.btl_keep_bp == 900 ? 50 : 0},
        {effect == skill_effect::hits_from_front, when(row_of(game, user) == front)},
        {b.has(skill_effect::when_full) && full_hp && full_sp, value},
        {b.has(skill_effect::at_full_hp) && full_hp, value},
        {effect == skill_effect::on_unhurt, when(game.btl_chr_hp[target] == game.btl_chr_hp_max[target])},
        {effect == skill_effect::slays_dolls, when(is_doll(game, target))},
        {effect == skill_effect::on_the_last, when(BtlLivingCountGet(game, living::enemies) == 1)},
        {effect == skill_effect::on_four, when(game.tag_set_idx_max_kp == 4)},
        {effect == skill_effect::with_fewer_orbs, when(game.chrActOrb < game.emyActOrb)},
        {effect == skill_effect::without_orbs, when(game.chrActOrb == 0)},
        {effect == skill_effect::in_act_over, when(game.isActOver)},
        {effect == skill_effect::with_first_doll, when(tapir_stands(game))},
        {effect == skill_effect::on_the_slow, bar > 0 && time < bar ? value * (bar - time) / bar : 0},
        {effect == skill_effect::for_each_enemy_orb, game.emyActOrb * value},
        {effect == skill_effect::for_each_neighbour, value * allies_beside_actor(game, true)},
        {effect == skill_effect::for_each_companion, value * allies_beside_actor(game, false)},
        {effect == skill_effect::prepared_arrow,
         when(game.selectSkillIdx == 135 && game.btl_chr_flg2[user] & mark2::arrow_prepared)},
    });
}

int of_row_asked_for(const Blow& b)
{
    const int row = row_of(b.game, b.target);
    const skill_effect::Kind effect = b.skill.effect;
    // These effects are kept out of of_skill, so they are added even if the skill's second effect
    // has already matched there.
    const bool fits = (effect == skill_effect::hits_front_rank && row == front) ||
                      (effect == skill_effect::hits_back_rank && row == back) ||
                      (effect == skill_effect::first_hit && b.game.skl_combo_draw_num_sub == 0);
    return fits ? b.skill.value : 0;
}

// Who stands in front strikes harder and suffers more.
int of_rows(const Blow& b)
{
    // 30 is what front against front gives, so the wearer strikes as if both stood there.
    if (b.worn(worn::ignores_rows) != 0) return 30;
    constexpr std::array by_row{15, 0, -15};
    const int own = by_row[row_of(b.game, b.user)];
    // Front against front gives 30, front against back 0 and back against back -30. Far reach
    // removes only the user's own loss, so from the back it gives 15 against the front and -15
    // against the back.
    return (own < 0 && b.role(role_ability::far_reach) != 0 ? 0 : own) + by_row[row_of(b.game, b.target)];
}

int of_the_moment(const Blow& b)
{
    Rules& game = b.game;
    const int target = b.target, marks3 = game.btl_chr_flg3[target];
    const bool behind = row_of(game, target) == back;
    // The elements are worked out for each blow, but they change the damage only if a skill or
    // magic is used; the last term checks that again to spare the call.
    const int elements = BtlEmySkillZokuGet(game, b.user, game.selectSkillIdx);
    const bool has_element = b.with_skill || b.kind == Blow::magic;
    // The hit bonus enlarges the combo's share: 20 with a combo of 50 gives 120 * 50 / 100 = 60.
    // Each target beyond the first costs 3, so four targets lose 9 each, and the lower limit of 1
    // keeps an empty count from turning into a gain. The term for IsBtlChrHanten needs attacker
    // and target on different sides.
    return sum_of({
        {behind, b.knows(passive::reaches_back) + b.knows(passive::aims_back)},
        {has_ailment(game, target), b.knows(passive::damage_to_ailing)},
        {game.btl_chr_flg3[b.user] & mark3::charged, 75},
        {game.btl_chr_flg2[target] & rare_variant, b.worn(worn::damage_to_variants)},
        {IsBtlChrHanten(game, target) && b.by_party != b.on_party, 100},
        {true, (b.worn(worn::hit_bonus) + 100) * BtlComboDamageUpGet(game, game.skl_combo_num) / 100},
        {game.btl_chr_flg[b.user] & mark::fierce, 100},
        {game.btl_chr_flg[target] & mark::exposed, 50},
        {true, -b.worn_by_target(worn::less_damage_taken)},
        {marks3 & mark3::reckless, 100},
        {marks3 & mark3::guarded, -50},
        {b.skill.effect2 == skill_effect::softer_behind && behind, -25},
        {true, of_rows(b)},
        {true, -3 * (std::max(BtlTargetCountGet(game), 1) - 1)},
        {has_element, has_element ? BtlZokuseiDamageChangeChk(game, b.user, target, elements) : 0},
    });
}

} // namespace

// A blow that is neither magic nor physical skips the first group but goes through the others. A
// member's blow gets by_member on top of by_party, while a doll's gets by_party alone.
int damage_change(const Blow& b)
{
    int sum = b.kind == Blow::magic ? of_magic(b) : b.kind == Blow::physical ? of_physical(b) : 0;
    sum += b.on_party ? on_party(b) : on_enemy(b);
    if (b.by_member) sum += by_member(b);
    sum += b.by_party ? by_party(b) : by_enemy(b);
    // The sum is handed back without limits, so many guards together can push it below -100; the
    // caller has to reckon with that.
    return sum + of_row_asked_for(b) + of_skill(b) + of_the_moment(b);
}
