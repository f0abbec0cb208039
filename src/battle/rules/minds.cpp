// What a member does whom nobody commands: the tactic draws a kind of act, and the first of that kind that makes sense
// becomes the command.
#include "battle/rules/minds.h"

#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/dolls.h"
#include "battle/rules/items.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/auto_battle.h"
#include "data/dolls.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

constexpr Span tactics{1174, 8}; // words of scr_hensu, by character
constexpr int badly_hurt = 30;   // per cent of HP

enum Outcome { fixed, failed, thinks_on }; // the last: nothing this time, ask again in the next step

// Holds what one decision needs. Its methods are const but write to the game through the
// reference, and the lists and indices there carry results from one method to the next. The order
// of the fields matters, because the tactic and the membership are worked out from the two before
// them.
struct Mind {
    Rules& game;
    int battler;
    int tactic = tactic_of(game, battler);
    // Somebody marked untouchable does not count as a member here, so draw gives them nothing but
    // attacks.
    bool is_member = battler < members_of(game) && !(game.btl_chr_flg2[battler] & mark2::untouchable);
    int enemy = -1; // aimed at unless the act has a better idea

    // --- The kind ---

    std::span<const sbyte, 14> brain() const
    {
        // The brain is a row of seven pairs, a chance followed by an act. The clamp keeps battlers
        // without a character of their own inside the table.
        const int c = character_of(game, battler);
        return game.job_brain_tbl[std::clamp(c, 0, 8)];
    }
    bool is_barred(int act) const
    {
        if (act == auto_act::item)
            return IsBtlItemLock(game) || BtlHitogataRinsetuCountGet(game, battler, doll::locking_frog) != 0;
        return act >= auto_act::magic_skill && act <= auto_act::physical_skill && IsBtlSkillLock(game);
    }
    int draw() const
    {
        if (!is_member) return auto_act::attack;
        const auto choices = brain();
        // Under the all-out tactic, an act noted by remember as straying makes the next draw
        // return the first act of the brain, and the count starts again at 0.
        sbyte& strayed = game.auto_brain_hosei_chk[battler];
        if (tactic == tactic::all_out && strayed >= 1) {
            strayed = 0;
            return choices[1];
        }
        // A sealed battler with this tactic attacks without drawing.
        if (tactic == tactic::guards && game.btl_chr_stat[battler] & status::seal) return auto_act::attack;
        constexpr int passes = 100;
        for (int pass = 0; pass < passes; ++pass)
            for (std::size_t i = 0; i < choices.size(); i += 2) {
                const int act = choices[i + 1];
                const int chance = choices[i] + sakusen_num_chg_get(game, act, 4, battler);
                // Each pair rolls anew from 1 to 100. The tactic adds at least 1, which makes up
                // for the strict comparison: a chance of 30 becomes 31 and succeeds on 1 to 30.
                // With a bonus of 10 it succeeds on 1 to 39. Earlier pairs are asked first, so
                // their place in the row favours them too.
                if (srnd(game) % 100 + 1 < chance && !is_barred(act)) return act;
            }
        // Reached when a hundred passes have brought nothing, for instance because the likely acts
        // are barred.
        return auto_act::attack;
    }

    // --- The command ---

    Outcome attack() const
    {
        game.btl_com_dat = command::attack;
        game.selectSkillIdx = 0;
        BtlFastTargetSet(game, enemy_side);
        // selUse counts enemies from 0, so adding btl_ply_max turns it into a battler index.
        const int target = BtlChangeDeathTarget(game, game.selUse + game.btl_ply_max, 0);
        // With nobody left to hit the action still has to end. The outcome is `fixed` so that
        // auto_brain_set does not draw again.
        if (target < 0) {
            end_action(game);
            return fixed;
        }
        game.Attack_Target = static_cast<short>(target);
        BtlNormalAttackDataSet(game, battler, game.btl_chr_area[target]);
        return fixed;
    }

    // Returns false if the skill makes no sense, and the caller may then try another. By then
    // selectSkillIdx and Attack_Target have been overwritten. A negative area means the cell of
    // the target, while a given one is kept as it is.
    bool use_skill(int entry, int target, int act, int area = -1) const
    {
        const int skill = game.have_item_list[entry];
        // Both must be set before koudou_ply_chk, which reads the skill from selectSkillIdx and
        // may replace Attack_Target.
        game.selectSkillIdx = static_cast<short>(skill);
        game.Attack_Target = static_cast<short>(target);
        if (target < 0 || !koudou_ply_chk(game, act, target, battler)) return false;
        if (act != auto_act::help_skill) target = game.Attack_Target; // the check may have found a better one
        // Help for neighbours is centred on the user. The switch comes after the check, which
        // should see the one in need, and before the area is taken from the target.
        if (act == auto_act::help_skill && skill_data(skill).range == skill_range::neighbours) target = battler;
        if (area < 0) area = game.btl_chr_area[target];
        // A plan that is already being played must not be recorded a second time.
        if (!game.isActOverPlay) BtlChrCommandKeep(game, battler, planned::skill, skill, area);
        // While a plan is being made the skill is recorded but not carried out: the phase goes
        // back to choosing, the mark for a given command is cleared, and the action is not ended.
        // The result is still true, since the choice is made.
        if (game.isActOver && !game.isActOverPlay) {
            BtlActOverRevivalTargetMark(game, planned::skill, skill, area);
            game.btl_pha = btl::chooses;
            game.btl_com_dat = command::turn_start;
            game.btl_chr_flg[battler] &= ~mark::has_command;
            return true;
        }
        game.selUse = is_enemy(game, target) ? target - game.btl_ply_max : target;
        BtlTargetSet(game, target, 0);
        BtlSkillUseDataSet(game, entry, area);
        end_action(game);
        return true;
    }

    // Where a skill that reaches several cells meets the most enemies.
    int best_area(const Skill& skill) const
    {
        const int aimed = game.btl_chr_area[enemy];
        // Ranges outside lane to square gain nothing from another cell, so the aimed one is kept.
        // The caller must make sure that `enemy` is not negative.
        if (skill.range < skill_range::lane || skill.range > skill_range::square) return aimed;
        int best = aimed, most = 0;
        for (int area = 9; area < 18; ++area) {
            BtlTargetReset(game);
            BtlTargetSetRange(game, area, skill.range, 0);
            // Only a greater number replaces the best, so among equal cells the lowest wins. The
            // aimed cell is kept only if no cell meets anybody.
            if (game.tag_set_idx_max <= most) continue;
            most = game.tag_set_idx_max;
            best = area;
        }
        // Clears the targets of the last trial, so that they do not mix with those use_skill sets.
        BtlTargetReset(game);
        return best;
    }

    // The search has left the skill's position in itemIdx. If the skill is refused after a victim
    // was found, the answer is `thinks_on`, which ends the draws for now, while `failed` lets
    // auto_brain_set draw another act.
    Outcome hinder(int act) const
    {
        const int target = skill_all_up_kouka_tag_chk2(game);
        if (target < 0) return failed;
        return use_skill(game.itemIdx, target, act) ? fixed : thinks_on;
    }

    Outcome strike(int act) const
    {
        use_skill_list_set(game, 0, battler, act == auto_act::magic_skill ? listed::magic : listed::physical);
        if (game.have_item_list_max == 0) return failed;
        // Rolls of 75 to 99, a quarter of them, look for a hindering skill first. Once there is
        // one, its outcome stands and no damage skill is tried in the same act.
        if (srnd(game) % 100 > 74) {
            have_skill_list_data_get(game, skill_type::hindrance, skill_type::hindrance);
            if (game.bh_item_list_max > 0) return hinder(act);
        }
        have_skill_list_data_get(game, skill_type::magic, skill_type::last_damage);
        bh_item_list_sort(game, battler);
        // The copy keeps the order steady while skills are tried, whatever happens to bh_item_list
        // meanwhile.
        const std::vector<short> order(game.bh_item_list.begin(), game.bh_item_list.begin() + game.bh_item_list_max);
        for (int i = 0, count = static_cast<int>(order.size()); i < count; ++i) {
            // Goes down from the strongest, each with a chance of 70, or 85 for the very first
            // under the all-out tactic. The last one is taken whatever the roll says, though the
            // roll is still made.
            const bool taken = by_chance(game, sakusen_num_chg_get(game, i, 0, battler)) || i == count - 1;
            const int entry = order[i];
            const Skill& skill = skill_data(game.have_item_list[entry]);
            if (!taken || enemy < 0 || skill.effect == skill_effect::revive) continue;
            // A skill that is refused does not end the act; the next weaker one gets its turn.
            if (use_skill(entry, enemy, act, best_area(skill))) return fixed;
        }
        return failed;
    }

    // The share of HP from which somebody counts as hurt: 60 per cent when safety comes first,
    // otherwise 40. Mode 1 does not look at the value passed.
    int hurt_from() const { return sakusen_num_chg_get(game, 0, 1, battler); }

    bool heal(int target, bool also_all) const
    {
        if (target < 0) return false;
        // A skill for all is tried first if several are hurt, and the single ones serve when none
        // is usable.
        int entry = also_all ? best_heel_skill_get(game, target, 1, battler) : -1;
        if (entry < 0) entry = best_heel_skill_get(game, target, 0, battler);
        return entry >= 0 && use_skill(entry, target, auto_act::help_skill);
    }

    bool revive() const
    {
        const int target = hp_down_chr_get(game, 0, -1);
        if (target < 0) return false;
        const auto try_all = [&](std::span<const short> skills) {
            for (const short skill : skills) {
                const int entry = have_item_list_idx_get(game, skill);
                const bool reaches =
                    skill_data(skill).range != skill_range::neighbours || beside(game, battler, target);
                if (entry >= 0 && reaches && use_skill(entry, target, auto_act::help_skill)) return true;
            }
            return false;
        };
        // Skills that revive all are tried only with more than one fallen. If none of them works,
        // or just one has fallen, the single ones follow.
        return (hp_down_chr_get(game, 0, 0) > 1 && try_all(zen_revival_skl_tbl)) || try_all(revival_skl_tbl);
    }

    // The order is the priority: the badly hurt, the fallen, ailments, the less hurt, and support
    // last. Each step goes on to the next if it finds nobody or its skill is refused, so moving a
    // step changes who is helped first.
    Outcome help() const
    {
        use_skill_list_set(game, 0, battler, listed::that_help);
        have_skill_list_data_get(game, skill_type::heal, skill_type::support);
        if (game.bh_item_list_max == 0) return failed;
        // Counted with the wider limit for both healing steps. One badly hurt and one slightly
        // hurt member are therefore enough for a skill for all.
        const bool several_hurt = hp_down_chr_get(game, hurt_from(), 0) > 1;
        if (heal(hp_down_chr_get(game, badly_hurt, -1), several_hurt)) return fixed;
        if (revive()) return fixed;
        if (stat_abnormal_chr_get(game, 1, battler) > 0 &&
            use_skill(game.itemIdx, game.Attack_Target, auto_act::help_skill))
            return fixed;
        if (heal(hp_down_chr_get(game, hurt_from(), -1), several_hurt)) return fixed;
        const int target = skill_all_up_kouka_tag_chk(game, 0);
        return target >= 0 && use_skill(game.itemIdx, target, auto_act::help_skill) ? fixed : failed;
    }

    // The thing and whom it is for; sets `itemIdx`.
    int find_use() const
    {
        // Sets itemIdx even when it fails, so the steps that follow must write it again before it
        // is used.
        const auto heals = [&](int threshold) {
            const int target = hp_down_chr_get(game, threshold, -1);
            game.itemIdx = target < 0 ? -1 : best_heel_item_get(game, target, threshold, 0);
            return game.itemIdx < 0 ? -1 : target;
        };
        if (const int target = heals(badly_hurt); target >= 0) return target;
        if (stat_abnormal_chr_get(game, 0, battler) > 0) return game.Attack_Target;
        if (const int target = heals(hurt_from()); target >= 0) return target;
        const int fallen = hp_down_chr_get(game, 0, -1);
        // Revival comes last here, after the less hurt, whereas help puts it second. The first
        // revival item held is taken.
        for (const short item : revival_item_tbl) {
            game.itemIdx = have_item_list_idx_get(game, item);
            if (fallen >= 0 && game.itemIdx >= 0) return fallen;
        }
        return -1;
    }

    Outcome use_thing() const
    {
        constexpr int things = 75;
        // Looks at items 0 to 74 and needs the list emptied by run, because the call only adds to
        // it.
        BtlItemListSet(game, things, 1, item_use::last_auto_battle);
        if (game.have_item_list_max == 0) return failed;
        const int target = find_use();
        if (target < 0) return failed;
        game.Attack_Target = static_cast<short>(target);
        game.selUse = target;
        game.btl_com_dat = command::item;
        BtlTargetSet(game, target, 0);
        BtlItemUseDataSet(game, game.itemIdx, 1, game.btl_chr_area[target]);
        return fixed;
    }

    Outcome run(int act) const
    {
        // Clears what an earlier draw left behind. Without this, things would be added to the
        // skills of the last attempt and itemIdx could point to an old choice.
        game.have_item_list_max = game.itemIdx = game.itemIdxSta = 0;
        switch (act) {
        case auto_act::attack:
        case auto_act::attack_too: return attack();
        case auto_act::magic_skill:
        case auto_act::physical_skill: return strike(act);
        case auto_act::help_skill: return help();
        case auto_act::item: return use_thing();
        // An unknown act gives no command and ends the draws for this step.
        default: return thinks_on;
        }
    }

    // Counts acts that are neither the first nor the second of the brain, which makes the next
    // draw return to the first. Both kinds of attack count as one here, and the limit of 100 keeps
    // the count within a signed byte.
    void remember(int act) const
    {
        if (!is_member || tactic != tactic::all_out) return;
        const auto choices = brain();
        if (act == auto_act::attack_too) act = auto_act::attack;
        sbyte& strayed = game.auto_brain_hosei_chk[battler];
        if (act != choices[1] && act != choices[3] && strayed < 100) ++strayed;
    }
};

int first_enemy(Rules& game)
{
    int target = game.btl_ply_max;
    // Runs from the last cell down and lets each enemy found replace the one before, so the lowest
    // occupied cell wins. With none found the first enemy index is passed on, and the result may
    // be negative, which strike tests for.
    for (int area = 17; area >= 9; --area)
        if (const int battler = BtlEmyAreaIdxGet(game, area); is_enemy(game, battler)) target = battler;
    return BtlChangeDeathTarget(game, target, 0);
}

void carry_out_plan(Rules& game)
{
    BtlActionActOver(game);
    game.btl_pha = btl::begins_act_over;
}

}

void btl_brain_set(Rules& game)
{
    for (int slot = 0; slot < 4; ++slot) {
        const int c = character_of(game, slot);
        if (c < 0 || c >= static_cast<int>(chr_brain_idx_tbl.size())) continue;
        // The stored tactic is clamped, so an odd value cannot lead outside the table of brains.
        const int kind = std::clamp<int>(game.scr_hensu[tactics[c]], 0, tactic_count - 1);
        // The rows are grouped by tactic, with one row for each variant inside a group. With 3
        // variants, tactic 2 and variant 1 would be row 7.
        const int row = kind * brain_variants + chr_brain_idx_tbl[c];
        // A row may hold seven pairs at most, since brain() reads fourteen values for each
        // character.
        auto brain = game.job_brain_tbl[c].begin();
        for (const auto& [chance, act] : job_brain_tbl_sub[row]) {
            *brain++ = chance;
            *brain++ = act;
        }
    }
}

int BrainSetTotalGet(const Rules& game, int kind)
{
    int count = 0;
    for (int slot = 0; slot < std::min(game.player_max, 4); ++slot) {
        const int c = character_of(game, slot);
        count += c >= 0 && c < tactics.length && game.scr_hensu[tactics[c]] == kind;
    }
    return count;
}

int tactic_of(const Rules& game, int battler)
{
    if (battler < 0 || battler >= members_of(game)) return tactic::balanced;
    const int c = character_of(game, battler);
    return c >= 0 && c < tactics.length ? game.scr_hensu[tactics[c]] : int{tactic::balanced};
}

// The mode decides what the number means: 0 is the chance of taking a skill at that place in the
// order, 1 and 3 are the limit of HP for being hurt, and anything else is a bonus to an act's
// chance.
int sakusen_num_chg_get(Rules& game, int value, int mode, int battler)
{
    const int kind = tactic_of(game, battler);
    if (mode == 0) return kind == tactic::all_out && battler < members_of(game) && value == 0 ? 85 : 70;
    if (mode == 1 || mode == 3) return kind == tactic::safety_first ? 60 : 40;
    const bool helps = (value == auto_act::item && kind == tactic::balanced) ||
                       (value == auto_act::help_skill && kind <= tactic::balanced);
    // Somebody at 30 per cent of HP or below raises the bonus for helping acts from 1 to 10. An
    // act with no chance of its own can then be drawn too, on rolls of 1 to 9.
    return helps && hp_down_chr_get(game, badly_hurt, 0) > 0 ? 10 : 1;
}

void auto_brain_set(Rules& game, int battler)
{
    if (every_orb_is_spoken_for(game)) return carry_out_plan(game);
    game.selectSkillIdx = 0;
    BtlTargetReset(game);
    game.useSkillTypeMax = 0;
    Mind mind{game, battler};
    if (mind.is_member) UseSkillTypeSet(game, character_of(game, battler));
    mind.enemy = first_enemy(game);

    constexpr int draws = 30;
    // The round after the thirty draws is always an attack. As attack never fails, the loop cannot
    // end without an outcome.
    for (int i = 0; i <= draws; ++i) {
        const int act = i < draws ? mind.draw() : int{auto_act::attack};
        const Outcome outcome = mind.run(act);
        if (outcome == failed) {
            game.selectSkillIdx = 0;
            // After a failure, rolls of 0 to 24 set the counter so that its next step lands on
            // that final attack.
            if (srnd(game) % 100 <= 24) i = draws - 1; // rather strikes than thinks on
            continue;
        }
        mind.remember(act);
        break;
    }
    // Asked again because the skill just chosen may have completed the plan.
    if (every_orb_is_spoken_for(game)) carry_out_plan(game);
}
