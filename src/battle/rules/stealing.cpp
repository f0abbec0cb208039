// Each enemy carries up to three things that can be stolen once a battle: a common, an uncommon and a rare one.
#include "battle/rules/stealing.h"

#include "battle/rules/requests.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/items.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"
#include "party/pieces.h"

#include <algorithm>

namespace {

// Not the only skill that takes things: BtlSkillStealSet compares with this number just to choose
// between the words for stealing and those for being given something.
constexpr int thieving_attack = 193; // the skill that lets normal attacks steal
constexpr int things = 3;

// Skill::value2 of those that steal. Others take the common thing, with luck a better one.
namespace steal_mode {
enum : int { rather_rare = 1, uncommon = 2, two_things = 3, everything = 4, two_good_things = 5 };
}

struct Plan {
    int mode, chance, tries, luck;
};
// Starts from one try at 80 percent and lets later lines override earlier ones, so their order
// decides. An also_physical skill keeps whatever stands by then, before the check on physical_hits
// could turn value from luck into the number of tries.
Plan plan_of(const Skill& skill)
{
    constexpr int sure = 99;
    Plan plan{skill.value2, 80, 1, skill.value};
    if (plan.mode == steal_mode::everything) plan = {plan.mode, 100, 3, plan.luck};
    if (plan.mode == steal_mode::two_things) plan = {plan.mode, 100, 2, plan.luck};
    if (skill.value3 == sure) plan.chance = 100;
    if (skill.effect2 == skill_effect::also_physical) return plan;
    if (skill.effect2 == skill_effect::steals_two) return {steal_mode::two_good_things, 100, 2, plan.luck};
    if (skill.type == skill_type::physical_hits) return {plan.mode, plan.chance, skill.value, 0};
    return plan;
}

// Which of its things a successful try takes.
int thing_taken(Rules& game, const Plan& plan, int attempt)
{
    int dice = srnd(game) % 100;
    bool rare = plan.luck == 2 && by_chance(game, 15);
    // With luck 2 the rare thing comes first at 15 percent, then the uncommon at 25 percent of the
    // rest, about 21 in 100. Luck 1 leaves out the rare.
    const bool better = !rare && (plan.luck == 1 || plan.luck == 2) && by_chance(game, 25);
    bool uncommon = better;
    switch (plan.mode) {
    case steal_mode::rather_rare:
        if (!better && !rare) (by_chance(game, 80) ? uncommon : rare) = true;
        break;
    case steal_mode::uncommon: uncommon = true; break;
    case steal_mode::two_things:
        // The first try drops an uncommon won by luck and, with dice at 0, ends on the common
        // thing unless luck made it rare. The second takes the uncommon or, by luck, the rare.
        uncommon = attempt > 0;
        if (attempt == 0) dice = 0;
        break;
    case steal_mode::everything: return attempt;
    case steal_mode::two_good_things:
        rare |= attempt > 0;
        uncommon |= attempt == 0;
        break;
    default: break;
    }
    // Without either flag the dice decide. Mode 0 returns the common thing; a mode that has no
    // case above gives the common at 0 to 79, the uncommon at 80 to 94 and the rare at 95 to 99.
    if (!rare && !uncommon && (plan.mode == 0 || dice <= 79)) return 0;
    return rare || (dice > 94 && !uncommon) ? 2 : 1;
}

// An enemy as the target of theft. The table rows count from the first enemy, so battler must be
// at least btl_ply_max; BtlSkillStealSet asks is_enemy before it makes one.
struct Victim {
    Rules& game;
    int battler;

    int item(int thing) const
    {
        return row(game.monster_dat_tbl, battler - game.btl_ply_max)[monster_column::drops + thing];
    }
    auto& taken() const { return game.steal_end_chk[battler - game.btl_ply_max]; }
    bool has_nothing() const { return item(0) < 0 && item(1) < 0 && item(2) < 0; }
    bool is_robbed() const { return is_doll(game, battler) || (taken()[0] && taken()[1] && taken()[2]); }
    bool can_lose(int thing) const { return !taken()[thing] && item(thing) >= 0; }
};

void show_theft(Rules& game, int battler, int item, int thing)
{
    effect_request2(game, BtlDropItemEffectNoGet(item, thing), battler, 0);
    if (game.btl_auto_flg) game.item_drop_efe_req_flg = true;
}

void try_to_steal(Rules& game, const Victim& victim, const Plan& plan, int attempt, bool given)
{
    const std::u16string name = BtlChrNameGet(game, victim.battler);
    // The slot at steal_msg_idx, the same one BtlStealItemSet fills through the index, so the
    // index may move on only once the try is over.
    std::u16string& words = game.steal_msg[game.steal_msg_idx];
    const std::u16string nothing_there = name + (given ? u"は貰える物がない" : u"は盗める物がない");
    const std::u16string failed = name + (given ? u"から貰えなかった" : u"から盗めなかった");
    if (victim.is_robbed()) {
        words = nothing_there;
    } else if (!by_chance(game, plan.chance)) {
        words = victim.has_nothing() ? nothing_there : failed;
        if (victim.has_nothing()) std::fill_n(victim.taken().begin(), things, true);
    } else if (const int thing = thing_taken(game, plan, attempt); victim.can_lose(thing)) {
        // Marked before the bag is asked, so a thing that does not fit counts as taken too.
        victim.taken()[thing] = true;
        show_theft(game, victim.battler, victim.item(thing), thing);
        BtlStealItemSet(game, victim.item(thing), victim.battler, thing, given);
    } else {
        // In these modes the turn largely settles the thing, so a miss means there is nothing to
        // have; in the others the pick is drawn and something else may remain.
        const bool by_turns = plan.mode == steal_mode::two_things || plan.mode == steal_mode::everything;
        words = by_turns || victim.has_nothing() ? nothing_there : failed;
    }
    ++game.steal_msg_idx;
}

// A new piece, or -1 when the bag is full.
int take_piece(Rules& game, int item, int battler, int rare)
{
    const bool weapon = is_in(weapons, item);
    if (free_room(game, weapon ? weapons : armour) < 1) return -1;
    constexpr int pieces_won = 1383;
    Update_Counter(game, pieces_won, 1);
    const auto make = weapon ? BtlWeaponGet : BtlArmorGet;
    return make(game, item, game.btl_chr_lv[battler], rare, actor_of(game), 0, 0);
}

}

void BtlSkillStealSet(Rules& game, int battler, int)
{
    if (!is_enemy(game, battler)) return;
    const Plan plan = plan_of(skill_data(game.selectSkillIdx));
    const bool given = game.selectSkillIdx != thieving_attack;
    // The room in steal_msg limits the tries as well, since a try writes one message.
    for (int i = 0; i < plan.tries && game.steal_msg_idx < static_cast<int>(game.steal_msg.size()); ++i)
        try_to_steal(game, {game, battler}, plan, i, given);
}

void BtlStealItemSet(Rules& game, int item, int battler, int rare, int given)
{
    const auto entry = game.steal_msg_idx;
    std::u16string name{GetItemName(item)};
    bool fits = false;
    // Items with a store are pieces of equipment, made one by one and named by what was made; the
    // rest are counted, up to 99 of a kind.
    if (store_of(item)) {
        const int piece = take_piece(game, item, battler, rare);
        fits = piece >= 0;
        const bool weapon = is_in(weapons, item);
        if (fits) name = weapon ? get_have_wep_name_code(game, piece, 0) : get_have_amr_name_code(game, piece, 0);
    } else {
        constexpr int most_held = 99;
        fits = get_have_item_num(game, item, 0) < most_held;
        if (fits) AddItem(game, item, 1);
    }
    game.steal_msg[entry] = name + (given ? u"を貰った" : u"を盗んだ") + (fits ? u"" : u"が持ちきれない");
}

int BtlBreakChk(Rules&) { return 0; } // nothing breaks any more

bool BreakRandChk(Rules& game, int actor, int target, long damage)
{
    constexpr int smallest_party = 4;
    const bool target_is_enemy = is_enemy(game, target), actor_is_enemy = is_enemy(game, actor);
    const int difficulty = difficulty_of(game);
    if (game.btl_chr_flg2[target] & mark2::stand_in || target_is_enemy == actor_is_enemy) return false;
    if (player_num_get(game) < smallest_party || (!target_is_enemy && difficulty == 0)) return false;

    // Damage of 900 against 1000 HP gives 900 / 15 * 100 / 1000 = 6; the cap of 15 needs 2.25
    // times the full HP. The inner max prevents a division by 0.
    long chance = std::min(15L, damage / 15 * 100 / std::max(1, game.btl_chr_hp_max[target]));
    if (const Skill& skill = skill_data(game.selectSkillIdx); skill.effect == skill_effect::breaks_orbs)
        chance += skill.value;
    const bool desperate = game.btl_chr_hp_write[actor] < game.btl_chr_hp_max[actor_of(game)] / 5;
    constexpr std::array<int, 4> by_difficulty{0, 3, 6, 10};
    if (desperate) chance += actor_is_enemy ? by_difficulty[difficulty] : 10;
    if (!actor_is_enemy) chance += soubi_kouka_chk(game, actor, worn::breaks_more);
    // Halved unless normalBtlMode is set when an enemy is hit, or difficulty is 3 when the party
    // is hit. A chance of 1 halves to 0 and is lifted back to 1 below.
    if (target_is_enemy ? !game.normalBtlMode : difficulty != 3) chance /= 2;
    return by_chance(game, static_cast<int>(std::max(chance, 1L)));
}
