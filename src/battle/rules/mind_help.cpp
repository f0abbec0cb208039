// Who needs help, and what helps best.
#include "battle/rules/items.h"
#include "battle/rules/minds.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/ailments.h"
#include "data/auto_battle.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Somebody below members_of(game) counts whether standing or fallen, so that revival can find the
// fallen. Battlers past that number drop out as soon as their HP reach 0, and dolls among them
// never count.
bool is_looked_after(const Rules& game, int battler)
{
    return battler < members_of(game) || (game.btl_chr_hp_write[battler] > 0 && !is_doll(game, battler));
}

// A percentage of 0 asks for the fallen, and other values ask for those who still stand at or
// below that share. With 250 HP at most and 30 per cent, 75 HP is low and 76 is not.
bool is_low(const Rules& game, int battler, int percent)
{
    if (!is_looked_after(game, battler)) return false;
    const int hp = game.btl_chr_hp_write[battler];
    if (percent == 0) return hp <= 0;
    return hp > 0 && hp <= static_cast<long>(game.btl_chr_hp_max[battler]) * percent / 100;
}

long missing_hp(const Rules& game, int battler) { return game.btl_chr_hp_max[battler] - game.btl_chr_hp[battler]; }

// A skill for the user reaches nobody else and one for neighbours needs the two to stand side by
// side. Other ranges count as reaching everybody.
bool reaches(const Rules& game, const Skill& skill, int from, int target)
{
    if (skill.range == skill_range::user) return from == target;
    return skill.range != skill_range::neighbours || beside(game, from, target);
}

// Estimates the HP a skill would give back, so that best_heel_skill_get can stop at one that is
// enough. Shares are per cent of the target's greatest HP: a value of 25 on 400 HP gives 100.
long healing_of(Rules& game, const Skill& skill, int number, int target, int battler)
{
    constexpr int enemies_less = 99;
    const long most = game.btl_chr_hp_max[target];
    if (skill.effect == skill_effect::heal_share_of_target) {
        // The share in `value` replaces the one in `value3` only if all three conditions hold: the
        // mark 99 in `value2`, an enemy as target, and normalBtlMode off.
        const bool less = skill.value2 == enemies_less && is_enemy(game, target) && !game.normalBtlMode;
        return most * (less ? skill.value : skill.value3) / 100;
    }
    if (skill.effect == skill_effect::heal_share) return most * skill.value / 100;
    const int mnd = game.btl_chr_mnd[battler] + game.btl_chr_mnd2[battler];
    const int levels = game.btl_chr_add_mnd[battler] + game.btl_chr_add_mnd2[battler];
    // The added levels raise the result by one per cent each: 80 mnd with a power of 150 gives
    // 120, and 20 levels make that 144.
    return heal_hp_damage_get(game, mnd, number, battler) * (100 + levels) / 100;
}

// Battlers of one side that stand, in an order of their own each time.
std::vector<int> in_any_order(Rules& game, int first, int end)
{
    std::vector<int> order;
    for (int i = first; i < end; ++i)
        if (game.btl_chr_hp[i] > 0) order.push_back(i);
    // Shuffles from the back, swapping each place with one of those not yet settled, itself
    // included. An empty or single list skips the loop and draws no random number.
    for (std::size_t i = order.size(); i > 1; --i) std::swap(order[i - 1], order[srnd(game) % i]);
    return order;
}

// With several bits in the parameter, having one of them is enough not to lack it. A test without
// a case here answers false, so such a skill is passed over.
bool lacks(const Rules& game, const UsefulSkill& skill, int battler)
{
    const int bits = skill.parameter;
    switch (skill.test) {
    case UsefulSkill::flags: return !(game.btl_chr_flg[battler] & bits);
    case UsefulSkill::flags2: return !(game.btl_chr_flg2[battler] & bits);
    case UsefulSkill::states: return !(game.btl_chr_stat[battler] & bits);
    case UsefulSkill::flags3: return !(game.btl_chr_flg3[battler] & bits);
    default: return false;
    }
}

bool helps(const Rules& game, const UsefulSkill& skill, int battler)
{
    constexpr int dodges = 1, of_liora = 0;
    switch (skill.test) {
    case UsefulSkill::less_mp: return game.btl_chr_sp_write[battler] < game.btl_chr_sp_max[battler];
    case UsefulSkill::less_gauge: return game.btl_chr_bp_write[battler] < full_skill_gauge;
    case UsefulSkill::special:
        // Parameter 1 asks that ply3KaihiFlg is not set, parameter 0 that the battler is Liora.
        // Other parameters help nobody.
        return skill.parameter == dodges ? !game.ply3KaihiFlg
                                         : skill.parameter == of_liora && IsThisCharacter(game, battler, liora);
    case UsefulSkill::waits: return game.btl_act_que_time_cnt[battler] != 0;
    default: return lacks(game, skill, battler);
    }
}

// Tests 4, 5 and 7 have a meaning of their own for hindering skills and must be caught before
// lacks, which would answer false for a test it has no case for.
bool hinders(const Rules& game, const UsefulSkill& skill, int enemy)
{
    constexpr int anybody = 4, ordinary_ones = 5, doll = 7;
    if (skill.test == anybody) return true;
    if (skill.test == ordinary_ones) return game.normalBtlMode;
    // Parameter 15 needs an enemy with at least one raised stat. Other special parameters hinder
    // nobody.
    if (skill.test == UsefulSkill::special) return skill.parameter == 15 && game.btl_chr_stat[enemy] & status::any_up;
    if (skill.test == doll) return is_doll(game, enemy);
    return lacks(game, skill, enemy);
}

// The result is a position in have_item_list, not a skill number, and is valid only until that
// list is filled anew. A skill that is listed but cannot be used now counts as missing.
int usable_entry(Rules& game, int skill)
{
    const int entry = have_item_list_idx_get(game, skill);
    return entry >= 0 && IsBtlSelectSkillUse(game, skill) ? entry : -1;
}

// Whom a support skill would help, -1 nobody.
int receiver_of(Rules& game, const UsefulSkill& useful)
{
    const int actor = actor_of(game), range = skill_data(useful.skill).range;
    if (range == skill_range::master || range == skill_range::user || range == skill_range::user_cross) {
        // A battler marked untouchable gives a skill of the master range to its master. Everybody
        // else who uses one of these three ranges is the receiver.
        const bool serves = range == skill_range::master && game.btl_chr_flg2[actor] & mark2::untouchable;
        const int target = serves ? game.btl_master_idx[actor] : actor;
        // The index is tested first because it may be negative and is then used to read the HP.
        return target >= 0 && game.btl_chr_hp[target] > 0 && helps(game, useful, target) ? target : -1;
    }
    const bool only_neighbours = range == skill_range::neighbours || useful.receiver == UsefulSkill::neighbour;
    // The random order spreads support among those who could use it instead of favouring the
    // lowest index, and it holds only those who stand.
    for (const int i : in_any_order(game, 0, members_of(game))) {
        if (only_neighbours && !beside(game, actor, i)) continue;
        if (useful.receiver == UsefulSkill::oneself && i != actor) continue;
        if (helps(game, useful, i)) return i;
    }
    return -1;
}

int cure_for(const Rules& game, const Ailment& ailment, int mode)
{
    constexpr int bitter_medicine = 28;
    if (mode == 0) {
        const int item = ailment.medicine, entry = have_item_list_idx_get(game, item);
        const bool has_other = item != 25 && item != 26;
        // Item 28 stands in for a medicine that is not held, except where that medicine is 25 or
        // 26.
        return entry < 0 && has_other ? have_item_list_idx_get(game, bitter_medicine) : entry;
    }
    // The ailment's own cure is preferred and the two general effects follow. The first one found
    // in the list wins.
    for (const skill_effect::Kind effect : {ailment.cure, skill_effect::cure_ailments, skill_effect::cure_one})
        if (const int entry = HaveSkillListFlgChk(game, effect); entry >= 0) return entry;
    return -1;
}

}

// The mode picks the answer: 0 how many are low, -1 who has the smallest share of HP, -2 the count
// less one, and a positive number whether the battler at that number less one is low. Where a
// battler is asked for, -1 means nobody.
int hp_down_chr_get(const Rules& game, int percent, int mode)
{
    int count = 0, worst = -1, least = 100;
    for (int i = 0; i < game.btl_ply_max; ++i) {
        if (!is_low(game, i, percent)) continue;
        ++count;
        const int share = static_cast<int>(100L * game.btl_chr_hp_write[i] / std::max(1, game.btl_chr_hp_max[i]));
        // Equal shares keep the lower index, so among several fallen the first is chosen. A share
        // of 100 is counted but never becomes the worst.
        if (share >= least) continue;
        least = share;
        worst = i;
    }
    if (mode == 0) return count;
    if (mode == -1) return worst;
    if (mode == -2) return count - 1;
    return mode <= game.btl_ply_max && is_low(game, mode - 1, percent) ? mode - 1 : -1;
}

long heal_hp_damage_get(Rules&, int mnd, int skill, int)
{
    return static_cast<long>(mnd) * skill_data(skill).power / 100;
}

// Keeps the last skill that can be used and reaches the target, and stops at the first whose
// estimate covers the missing HP. With 120 missing and skills for 50, 100 and 200 in that order,
// the third is taken, and it is also the answer for 300 missing. The order of the table therefore
// decides: a stronger skill placed early hides the weaker ones behind it.
int best_heel_skill_get(Rules& game, int target, int mode, int battler)
{
    const auto skills =
        mode == 1 ? std::span<const short>(zen_hp_heal_skl_tbl) : std::span<const short>(hp_heal_skl_tbl_num);
    int best = -1;
    for (const short number : skills) {
        const Skill& skill = skill_data(number);
        const int entry = usable_entry(game, number);
        if (entry < 0 || !reaches(game, skill, battler, target)) continue;
        best = entry;
        if (healing_of(game, skill, number, target, battler) >= missing_hp(game, target)) break;
    }
    return best;
}

int best_heel_item_get(Rules& game, int target, int threshold, int mode)
{
    const auto& singles = mode == 0 ? hp_heal_item_tbl : sp_heal_item_tbl;
    // The two tables are read with the same index, so each entry for all must stand where its
    // single counterpart stands, and neither may be shorter.
    const auto& for_all = mode == 0 ? all_hp_heal_item_tbl : all_sp_heal_item_tbl;
    const int hurt = hp_down_chr_get(game, threshold, 0);
    // For SP nothing counts as missing, so the first item found with an amount of 0 or more ends
    // the search.
    const long missing = mode == 0 ? missing_hp(game, target) : 0;
    int best = -1;
    for (std::size_t i = 0; i < singles.size(); ++i) {
        const int single = have_item_list_idx_get(game, singles[i]), all = have_item_list_idx_get(game, for_all[i]);
        // The item for all is taken from three hurt on if the single one is not held, and from
        // four on if it is.
        const bool rather_all = all >= 0 && hurt >= (single < 0 ? 3 : 4);
        const int found = rather_all ? all : single;
        if (found < 0) continue;
        best = found;
        if (battle_item_data(singles[i]).amount >= missing) break;
    }
    return best;
}

// On success the target is in Attack_Target, the cure in itemIdx, and the result is 1. The order
// of the table sets the priority: an earlier ailment with a cure at hand is treated first, whoever
// has it.
int stat_abnormal_chr_get(Rules& game, int mode, int battler)
{
    constexpr int medicine_bag = 29;
    game.Attack_Target = -1;
    int later_ones = status::any_ailment;
    for (const Ailment& ailment : ailments) {
        // Holds just the ailments after the current one, so that the bag is chosen below only when
        // the target has another ailment still to come in the table.
        later_ones &= ~ailment.bit();
        const int entry = cure_for(game, ailment, mode);
        if (entry < 0) continue;
        // In mode 0 the entry belongs to an item, so skill 0 only fills the reference. Its range
        // is not read, as the reach is tested in mode 1 alone.
        const Skill& skill = skill_data(mode == 1 ? game.have_item_list[entry] : 0);
        for (int i = 0; i < game.btl_ply_max; ++i) {
            if (game.btl_chr_hp[i] <= 0 || !(game.btl_chr_stat[i] & ailment.bit())) continue;
            if (mode == 1 && !reaches(game, skill, battler, i)) continue;
            game.Attack_Target = static_cast<short>(i);
            game.itemIdx = entry;
            const int bag = mode == 0 ? have_item_list_idx_get(game, medicine_bag) : -1;
            if (bag >= 0 && game.btl_chr_stat[i] & later_ones) game.itemIdx = bag;
            return 1;
        }
    }
    return -1;
}

// Returns the receiver and leaves the skill's position in itemIdx, which the caller needs for
// use_skill. Earlier skills in the table go first, and on -1 itemIdx keeps its old value.
int skill_all_up_kouka_tag_chk(Rules& game, int)
{
    for (const UsefulSkill& useful : support_skills) {
        const int entry = usable_entry(game, useful.skill);
        if (entry < 0) continue;
        if (const int target = receiver_of(game, useful); target >= 0) {
            game.itemIdx = entry;
            return target;
        }
    }
    return -1;
}

int skill_all_up_kouka_tag_chk2(Rules& game)
{
    // Pointers are shuffled, so the table itself keeps its order. The first usable skill that
    // finds a fitting enemy is taken, with the enemies shuffled anew for each skill.
    std::array<const UsefulSkill*, hindering_skills.size()> order;
    std::ranges::transform(hindering_skills, order.begin(), [](const UsefulSkill& skill) { return &skill; });
    for (std::size_t i = order.size(); i > 1; --i) std::swap(order[i - 1], order[srnd(game) % i]);
    for (const UsefulSkill* useful : order) {
        const int entry = usable_entry(game, useful->skill);
        if (entry < 0) continue;
        for (const int enemy : in_any_order(game, game.btl_ply_max, game.btl_chr_max)) {
            if (!hinders(game, *useful, enemy)) continue;
            game.itemIdx = entry;
            return enemy;
        }
    }
    return -1;
}
