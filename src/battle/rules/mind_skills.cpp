// Which skills and things those may choose from who act by themselves, how strong a skill is, and whether it is worth
// it.
#include "battle/rules/ailments.h"
#include "battle/rules/enemies.h"
#include "battle/rules/minds.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/auto_battle.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

bool is_listed(std::span<const UsefulSkill> skills, int skill)
{
    return std::ranges::find(skills, skill, &UsefulSkill::skill) != skills.end();
}

// Appends without clearing, so whoever fills the list must set have_item_list_max to 0 first. Once
// the list is full, further entries are dropped without notice.
void list(Rules& game, int what)
{
    if (game.have_item_list_max < static_cast<int>(game.have_item_list.size()))
        game.have_item_list[game.have_item_list_max++] = static_cast<short>(what);
}

// An ailment or a lowered stat that a skill brings.
struct Harm {
    // The defaults mean no harm: a bit of 0 brings nothing, a resistance of 0 can never block, and
    // a counter of -1 has nothing to prolong.
    int bit = 0, resists = 0, counter = -1;
};
Harm harm_of(skill_effect::Kind effect)
{
    // Relies on the effects that lower stats being numbered without a gap from spd_down to
    // mnd_down. They get no resistance, so would_suffer accepts whoever does not have the bit yet.
    if (effect >= skill_effect::spd_down && effect <= skill_effect::mnd_down) {
        const MovingStat& stat = stat_of(static_cast<int>(effect));
        return {stat.down, 0, stat.slot};
    }
    const Ailment* const brought = ailment_of(static_cast<int>(effect));
    return brought ? Harm{brought->bit(), brought->resistance, brought->slot} : Harm{};
}

// An enemy without the harm suffers unless a resistance blocks it. One who has it already counts
// only if prolonging is wanted and its counter still runs; the counter's index is tested before it
// is used.
bool would_suffer(const Rules& game, const Harm& harm, int enemy, bool prolongs)
{
    if (!(game.btl_chr_stat[enemy] & harm.bit)) return !(game.btl_chr_flg3[enemy] & harm.resists);
    return prolongs && harm.counter >= 0 && game.btl_chr_stat_counter[enemy][harm.counter] > 0;
}

// The enemy aimed at, or else another one who would suffer.
bool finds_victim(Rules& game, const Harm& harm, int target, bool prolongs)
{
    const auto suits = [&](int enemy) {
        return is_enemy(game, enemy) && game.btl_chr_hp[enemy] > 0 && would_suffer(game, harm, enemy, prolongs);
    };
    // If the aimed enemy suits, the loop starts there and ends in its first round. Otherwise it
    // searches from the first enemy and takes the lowest index that suits.
    for (int enemy = suits(target) ? target : game.btl_ply_max; enemy < game.btl_chr_max; ++enemy)
        if (suits(enemy)) {
            // use_skill reads this back after the check, which is how a change of target gets to
            // the command.
            game.Attack_Target = static_cast<short>(enemy);
            return true;
        }
    return false;
}

// Skills that reach the same cells wherever one aims need somebody there.
bool meets_somebody(Rules& game, const Skill& skill, int battler)
{
    // Range types 4 to 7 pick their cell here by position, and the second depends on the lane the
    // user stands in. Other types are not probed and pass.
    const std::array<int, 4> cells{9, 9 + lane_of(game.btl_chr_area[battler]), 15, 13};
    constexpr int first_fixed = 4;
    const int type = BtlAtkRangeTyepGet(game) - first_fixed;
    if (type < 0 || type >= static_cast<int>(cells.size())) return true;
    game.area_check = cells[type];
    game.selUse = std::max(BtlEmyAreaIdxGet(game, game.area_check) - game.btl_ply_max, 0);
    BtlTargetReset(game);
    BtlTargetSetRange(game, game.area_check, skill.range, 0);
    // The number of targets is taken between the two resets: the first clears the way for the
    // probe, the second ends it before the real target is set.
    const bool any = game.tag_set_idx_max > 0;
    BtlTargetReset(game);
    return any;
}

int hits_of(Rules& game, int skill, int battler)
{
    const int type = skill_data(skill).type;
    const bool several = type >= skill_type::magic_hits && type <= skill_type::physical_random;
    return several ? SklKougekiKaisuuGet(game, skill, 0, battler) : 1;
}

int hero_of(const Rules& game, int battler) // a doll counts as Arlo
{
    // The result is never negative, so it can index tables kept by character.
    return std::max<int>(battler < 6 ? character_of(game, battler) : 0, 0);
}

struct Strength {
    long hp, hp_max, sp, sp_max, gauge;
};
// During battle the numbers come from the battle arrays, elsewhere from the character's own
// values, so that skl_pw_data_get works in both.
Strength strength_of(const Rules& game, int battler)
{
    if (game.battle_flg)
        return {game.btl_chr_hp_write[battler], game.btl_chr_hp_max[battler], game.btl_chr_sp_write[battler],
                game.btl_chr_sp_max[battler], game.btl_chr_bp_write[battler]};
    const int c = hero_of(game, battler);
    return {chr_para_get(game, c, para::hp), chr_para_get(game, c, para::max_hp), chr_para_get(game, c, para::mp),
            chr_para_get(game, c, para::max_mp), game.scr_hensu[word.skill_gauge[c]]};
}

}

// Fills have_item_list with the skills of one kind that a member can choose from. For anybody past
// the members the list stays empty, which strike and help take as a failure.
void use_skill_list_set(Rules& game, int, int battler, int mode)
{
    constexpr int unlearned = 351;
    game.have_item_list_max = 0;
    if (battler >= members_of(game)) return;
    const int character = character_of(game, battler);
    std::vector<short> skills;
    for (int tab = 0; tab < game.useSkillTypeMax; ++tab) {
        RoleSkillListSet(game, character, tab);
        // RoleSkillListSet delivers each tab through have_item_list, the very list being built, so
        // its entries are copied out before the next tab overwrites them.
        skills.insert(skills.end(), game.have_item_list.begin(), game.have_item_list.begin() + game.have_item_list_max);
    }
    game.have_item_list_max = 0;
    for (const short skill : skills) {
        if (skill >= unlearned || IsPassiveSkill(skill)) continue;
        // Support is asked first, so a skill that is both support and magic is listed among those
        // that help.
        const int kind = IsSupportTypeSkill(skill) ? listed::that_help
                         : IsSkillTypeMagic(skill) ? listed::magic
                                                   : listed::physical;
        if (kind == mode) list(game, skill);
    }
}

// Collects positions in have_item_list, not skill numbers, so that list must not change while they
// are in use. It runs from the back, which puts the later skills first.
void have_skill_list_data_get(Rules& game, int lowest_type, int highest_type)
{
    game.bh_item_list_max = 0;
    for (int i = game.have_item_list_max - 1; i >= 0; --i) {
        const int skill = game.have_item_list[i], type = skill_data(skill).type;
        if (type < lowest_type || type > highest_type) continue;
        // Support and hindering skills need an entry in their tables, since that entry holds the
        // test that tells whom they would serve.
        if (type == skill_type::support && !is_listed(support_skills, skill)) continue;
        if (type == skill_type::hindrance && !is_listed(hindering_skills, skill)) continue;
        game.bh_item_list[game.bh_item_list_max++] = static_cast<short>(i);
    }
}

// Adds to have_item_list and does not clear it, so run empties it beforehand. From then on its
// entries are item numbers instead of skills.
void BtlItemListSet(Rules& game, int end, int lowest_effect, int highest_effect)
{
    for (int item = 0; item < end; ++item) {
        const int effect = item_data(item).effect;
        if (effect < lowest_effect || effect > highest_effect || item_get(game, item, 0) < 1) continue;
        if (IsBtlItemUseOK(game, item)) list(game, item);
    }
}

// Puts the strongest guess first, which strike relies on when it goes down the list. Each power is
// worked out once, and equal ones keep their order.
void bh_item_list_sort(Rules& game, int battler)
{
    std::vector<std::pair<long, short>> order;
    for (int i = 0; i < game.bh_item_list_max; ++i) {
        const short entry = game.bh_item_list[i];
        order.emplace_back(skl_pw_data_get(game, game.have_item_list[entry], battler, 0), entry);
    }
    std::ranges::stable_sort(order, std::greater{}, &std::pair<long, short>::first);
    std::ranges::transform(order, game.bh_item_list.begin(), &std::pair<long, short>::second);
}

// A guess: what the skill would do if its user were of average strength.
long skl_pw_data_get(Rules& game, int number, int battler, int)
{
    const Skill& skill = skill_data(number);
    const int hits = hits_of(game, number, battler);
    const long base = static_cast<long>(hits) * skill.power;
    const Strength of = strength_of(game, battler);
    // Keeps the divisions below from dividing by zero when a maximum is 0.
    const long hp_max = std::max(of.hp_max, 1L), sp_max = std::max(of.sp_max, 1L);
    switch (skill.effect) {
    case skill_effect::with_gauge: return base + static_cast<long>(game.btl_keep_bp) * skill.value;
    case skill_effect::at_last_hp:
        // At other HP the case is left, and the level and full-strength rules after the switch
        // still apply.
        if (of.hp == 1) return base * skill.value3;
        break;
    case skill_effect::when_healthy: return base * of.hp / hp_max;
    // Counts half of the lost HP, the next case all of it. With a base of 200 and 100 of 400 HP
    // left, this gives 200 + 200 * 150 / 400 = 275, the next one 350.
    case skill_effect::when_hurt: return base + base * ((of.hp_max - of.hp) / 2) / hp_max;
    case skill_effect::when_hurt_too: return base + base * (of.hp_max - of.hp) / hp_max;
    case skill_effect::when_sp_are_low: return base + base * (of.sp_max - of.sp) / sp_max;
    // Neither power nor hits matter here: a gauge of 40 gives 120.
    case skill_effect::by_gauge: return of.gauge * 3;
    case skill_effect::with_weapon:
        return base + static_cast<long>(get_equ_wep_atk(game, hero_of(game, battler), 3, -1)) * skill.value / 100;
    default: break;
    }
    if (IsSkillFlgSame(number, skill_effect::power_by_level) && battler < members_of(game) &&
        game.btl_chr_lv[battler] >= skill.level) {
        const long levels = game.btl_chr_lv[battler] - skill.level + 1, step = std::max<long>(skill.value2, 1);
        // From skill level 10 a user at level 19 has 10 levels. With a step of 5 a single hit
        // gains 50 and a skill of several hits gains 2, and `value3` caps the sum.
        return std::min<long>(base + (hits > 1 ? levels / step : levels * step), skill.value3);
    }
    const bool full = of.sp >= of.sp_max && of.hp >= of.hp_max;
    return skill.effect2 == skill_effect::power_when_full && full ? skill.value3 : base;
}

// Acts outside the range of skills pass if they are not negative. For skills the caller must have
// set selectSkillIdx, and the check that may change the target comes last, so a skill refused
// earlier leaves the target alone.
bool koudou_ply_chk(Rules& game, int action, int target, int battler)
{
    if (action < auto_act::magic_skill || action > auto_act::physical_skill) return action >= 0;
    const int skill = game.selectSkillIdx;
    return AutoUseSkillChk(game, skill) && IsBtlSelectSkillUse(game, skill) &&
           skill_kouka_tag_chk(game, skill, target, battler);
}

bool skill_kouka_tag_chk(Rules& game, int number, int target, int battler)
{
    const Skill& skill = skill_data(number);
    // Written before the tests, so btl_com_dat changes even if the answer is false.
    game.btl_com_dat = BtlSkillModeGet(number);
    if (IsSupportTypeSkill(number)) return true;
    if (!meets_somebody(game, skill, battler)) return false;
    if (skill.type != skill_type::hindrance) return true;
    // Either of the two effects is enough. They are tried in order, so the victim of the first one
    // that finds somebody stays in Attack_Target.
    const Harm harms[]{harm_of(skill.effect), harm_of(skill.effect2)};
    if (harms[0].bit == 0 && harms[1].bit == 0) return true; // its own test has found whom it hinders
    // Only the all-out tactic spends a skill on making a running harm last longer. The others look
    // for an enemy who does not have it yet.
    const bool prolongs = tactic_of(game, battler) == tactic::all_out;
    return std::ranges::any_of(
        harms, [&](const Harm& harm) { return harm.bit != 0 && finds_victim(game, harm, target, prolongs); });
}

// One effect from the list is enough to bar a skill from being chosen without a command.
bool AutoUseSkillChk(Rules&, int skill)
{
    return std::ranges::none_of(jidou_non_use_skill_kouka_list,
                                [&](skill_effect::Kind effect) { return IsSkillFlgSame(skill, effect); });
}
