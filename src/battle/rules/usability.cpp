// May a skill or a thing be used now? Nothing here changes anything.
#include "battle/rules/act_over.h"
#include "battle/rules/dolls.h"
#include "battle/rules/items.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/enemy_groups.h"
#include "data/items.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>
#include <span>

namespace {

// The range is half open and the search stops at the first hit. An empty side, with from equal to
// to, gives false without any test being run.
template <class Test> bool any_battler(int from, int to, Test test)
{
    for (int battler = from; battler < to; ++battler)
        if (test(battler)) return true;
    return false;
}

bool has_up(const Rules& game, int battler) { return game.btl_chr_stat[battler] & status::any_up; }

// Enemies hold the places from btl_ply_max up to btl_chr_max. Only their state bits are read here,
// not their hit points.
bool any_enemy_with(const Rules& game, int states)
{
    return any_battler(game.btl_ply_max, game.btl_chr_max,
                       [&](int enemy) { return (game.btl_chr_stat[enemy] & states) != 0; });
}

// The battler is no neighbour of himself. end sets how far into the party's side the search goes:
// members_of() leaves out the last btl_ply_kara_num places, btl_ply_max takes the entire side.
template <class Test> bool any_neighbour(const Rules& game, int battler, int end, Test test)
{
    return any_battler(0, end,
                       [&](int other) { return other != battler && beside(game, battler, other) && test(other); });
}

// Orbs that earlier commands of the same Act Over have not spoken for.
int free_orbs(const Rules& game)
{
    if (!game.isActOver) return game.chrActOrb;
    // With 5 orbs, 3 actions planned and 1 orb promised to skills, commands is 2 and 5 - 1 - 1 - 2
    // leaves 1. With nothing or one action planned, commands is 0. The result may fall below zero,
    // which callers must read as too few.
    const int commands = game.actOverSetIdx >= 2 ? game.actOverSetIdx - 1 : 0;
    return game.chrActOrb - game.orbUseActOver - 1 - commands;
}

bool liora_stands(const Rules& game)
{
    const int battler = std::max(battler_of_hero(game, liora), 0);
    return game.btl_chr_hp_write[battler] > 0;
}

bool effects_allow(const Rules& game, int battler, const Skill& skill)
{
    // This answer is final: a once-a-battle skill is judged by its used flag alone, whatever its
    // first effect would ask for.
    if (skill.effect2 == skill_effect::once_a_battle) return !game.hajaUseFlg[battler];
    switch (skill.effect) {
    case skill_effect::cure_everything: return !(game.btl_chr_stat[battler] & (status::any_down | status::any_ailment));
    case skill_effect::share_ups: return has_up(game, battler) && BtlLivingCountGet(game, living::members) >= 2;
    case skill_effect::pass_on_ups_as_downs:
    case skill_effect::hand_out_ups: return has_up(game, battler);
    case skill_effect::strengthen_doll: return BtlLivingCountGet(game, living::dolls) > 0;
    case skill_effect::copy_doll: return BtlHitogataHaichiChk(game, doll::princess) != -1 && game.btl_ply_death != 0;
    case skill_effect::doll_turn_now: return BtlHitogataHaichiChk(game, doll::shadow) != -1;
    case skill_effect::break_both_orbs:
    // skill.value is the price in the party's own orbs, so it is held against the free ones and
    // not against chrActOrb. The enemies need at least one orb to break.
    case skill_effect::spend_orbs_to_break: return game.emyActOrb > 0 && free_orbs(game) >= skill.value;
    default: break;
    }
    // Only effects without a case of their own get this far, as each case above returns.
    if (skill.effect2 == skill_effect::needs_liora) return liora_stands(game);
    if (skill.effect == skill_effect::rob_orb) return game.emyActOrb > 0;
    // Standing beside somebody is enough here; the test passes any member, whatever his hit
    // points.
    if (skill.effect == skill_effect::cover_allies)
        return any_neighbour(game, battler, members_of(game), [](int) { return true; });
    return true;
}

// Somebody must be there for whom it is.
bool finds_somebody(const Rules& game, int battler, int number)
{
    const Skill& skill = skill_data(number);
    const bool revives = skill.effect == skill_effect::revive;
    // A lone survivor has nobody else to use it on. Revival is let through because its target
    // isn't among the living that are counted.
    if (IsNonMeSkill(number) && !revives && BtlLivingCountGet(game, living::party) < 2) return false;
    if (skill.range != skill_range::neighbours) return true;
    // Revival looks for hit points below 1 and only among members. Other skills want a living
    // neighbour and search up to btl_ply_max, where dolls stand too.
    return revives ? any_neighbour(game, battler, members_of(game),
                                   [&](int other) { return game.btl_chr_hp_write[other] < 1; })
                   : any_neighbour(game, battler, game.btl_ply_max,
                                   [&](int other) { return game.btl_chr_hp_write[other] > 0; });
}

// An earlier command of the same Act Over may revive the last one who lies.
bool somebody_lies(const Rules& game)
{
    return any_battler(0, members_of(game), [&](int member) { return !IsBtlAliveChr(game, member); });
}

bool may_be_commanded(const Rules& game, int battler, int number)
{
    const Skill& skill = skill_data(number);
    // The states that the skill would pass on; 0 for every other effect, which switches the next
    // test off.
    const int spread = skill.effect == skill_effect::spread_downs      ? status::any_down
                       : skill.effect == skill_effect::spread_ailments ? status::any_ailment
                                                                       : 0;
    // Spreading takes a source and somebody to receive it. A single free enemy is refused even
    // when it bears the state.
    if (spread && (BtlLivingCountGet(game, living::free_enemies) < 2 || !any_enemy_with(game, spread))) return false;
    if (is_divine_skill(number) && game.scr_hensu[word.divine_gauge] < full_divine_gauge) return false;
    return finds_somebody(game, battler, number);
}

}

// mode is the row in the table below, so the order of the rows must agree with the numbers in
// living. A battler counts if he has hit points, bears none of the marks in without and all of
// those in with; a mask of 0 asks for nothing.
int BtlLivingCountGet(const Rules& game, int mode)
{
    struct Count {
        bool enemies;
        int without, with; // marks
    };
    // The first four rows count on the party's side, the last two among the enemies. Row 2 leaves
    // dolls out and row 3 counts nothing but dolls.
    constexpr std::array<Count, 6> counts{{{false, 0, 0},
                                           {false, mark2::stand_in, 0},
                                           {false, mark2::doll, 0},
                                           {false, 0, mark2::doll},
                                           {true, 0, 0},
                                           {true, mark2::stand_in, 0}}};
    if (mode < 0 || mode >= std::ssize(counts)) return 0;
    const auto& [enemies, without, with] = counts[mode];
    int count = 0;
    for (int b = enemies ? game.btl_ply_max : 0; b < (enemies ? game.btl_chr_max : game.btl_ply_max); ++b)
        count += game.btl_chr_hp[b] > 0 && !(game.btl_chr_flg2[b] & without) && (game.btl_chr_flg2[b] & with) == with;
    return count;
}

// Modes 1 and 2 ask the battle rules. With any other mode battler and sp play no part, and the
// kind of skill alone decides.
bool IsSkillUseOK(Rules& game, int battler, int skill, int sp, int mode)
{
    if (mode == 1 || mode == 2) return IsBtlSkillUseOK(game, battler, skill, sp, mode);
    const int type = skill_data(skill).type;
    return type == skill_type::heal || type == skill_type::passive ||
           IsSkillFlgSame(skill, skill_effect::on_the_field) || IsSkillFlgSame(skill, skill_effect::on_the_field_too);
}

// Mode 1 stands for a command being chosen and adds the tests for targets and the divine gauge;
// mode 2 stops after cool time and effect. An sp of -1 skips the cool time, and no other value of
// sp makes a difference here.
bool IsBtlSkillUseOK(Rules& game, int battler, int skill, int sp, int mode)
{
    if (sp != -1 && row_or(game.btlSkillCoolTime, skill) > 0) return false;
    if (!effects_allow(game, battler, skill_data(skill))) return false;
    return mode != 1 || may_be_commanded(game, battler, skill);
}

bool IsBtlSelectSkillUse(Rules& game, int skill)
{
    // A negative number must go before anything looks it up in the skill tables.
    if (skill < 0) return false;
    const int actor = actor_of(game);
    if (!IsSkillUseOK(game, actor, skill, game.btl_chr_sp_write[actor], 1)) return false;
    if (skill_data(skill).effect == skill_effect::revive && !somebody_lies(game)) return false;
    return !game.isActOver || !IsBtlSelectableWithActOver(game, actor, skill);
}

// True means that the skill is blocked, whatever the name suggests: it is planned already and
// can't come twice in one Act Over. Callers negate the result.
bool IsBtlSelectableWithActOver(Rules& game, int battler, int skill)
{
    // Rows from actOverSetIdx on may hold actions that were taken back, so they are left out. The
    // clamp keeps the span within four rows.
    const auto rows = std::span(game.main_koudou_data).first(std::clamp<int>(game.actOverSetIdx, 0, 4));
    const bool is_planned =
        std::ranges::any_of(rows, [&](const auto& row) { return row[1] == planned::skill && row[3] == skill; });
    // A skill without cool time that is neither divine nor once a battle may be planned again.
    return is_planned && (skill >= first_divine_skill || skill_data(skill).effect2 == skill_effect::once_a_battle ||
                          SkillCoolTimeGet(game, battler, skill) > 0);
}

namespace {

// An Act Over can't plan a thing more often than the bag holds it.
bool all_are_planned(const Rules& game, int item)
{
    // While the Act Over is being played its rows are no longer a plan, so they don't hold things
    // back.
    if (!game.isActOver || game.isActOverPlay) return false;
    const auto rows = std::span(game.main_koudou_data).first(std::clamp<int>(game.actOverSetIdx, 0, 4));
    const auto uses =
        std::ranges::count_if(rows, [&](const auto& row) { return row[1] == planned::item && row[3] == item; });
    // With 2 in the bag, one planned use passes and two block. Without uses > 0 a thing that isn't
    // in the bag would count as planned, since 0 >= 0.
    return uses > 0 && uses >= item_get(game, item, 0);
}

}

bool IsBtlItemUseOK(Rules& game, int item)
{
    constexpr int arena_without_items = 2;
    // A thing without a row gets the marker -1 and is refused by the next line.
    const BattleItem& data = row_or(btlItemDataTbl, item, BattleItem{-1, 0, 0, 0, 0});
    if (data.marker == -1 || IsThisTougijyouRank(game, arena_without_items)) return false;
    if (all_are_planned(game, item)) return false;
    if (item_data(item).effect == item_use::revive && !somebody_lies(game)) return false;
    if (!IsBtlExpUpItemUseOK(game, item)) return false;
    // One thing may carry several effect bits, and it has to pass the test of each one it carries.
    const auto has = [&](int effect) { return (data.effect & effect) != 0; };
    if (has(battle_item::drop_boost) && drop_item_use_time_chk(game)) return false;
    if (has(battle_item::summon_doll) && game.btl_ply_death == 0) return false;
    if (has(battle_item::only_in_lesson) && battle_of(game) != special_battle::first_lesson) return false;
    if (has(battle_item::charge_divine) &&
        (!IsSinjyuuUnLock(game) || game.scr_hensu[word.divine_gauge] >= full_divine_gauge))
        return false;
    // Compared as a whole, not by bit: only a thing whose sole effect is on orbs goes on to the
    // last test.
    if (data.effect != battle_item::act_orbs) return true;
    // The sign of amount tells whose orbs change. Above 0 the party needs room below orbs::most;
    // otherwise the enemies need an orb to lose.
    return data.amount > 0 ? game.chrActOrb < orbs::most : game.emyActOrb > 0;
}

bool IsBtlSkillLock(const Rules& game) { return game.btl_chr_stat[actor_of(game)] & status::seal; }

// A seal locks items as well as skills; a locking frog beside the actor locks items only.
bool IsBtlItemLock(const Rules& game)
{
    return IsBtlSkillLock(game) || BtlHitogataRinsetuCountGet(game, actor_of(game), doll::locking_frog) > 0;
}
