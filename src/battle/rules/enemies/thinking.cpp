// What an enemy does in its turn: the first rule of its think program that holds names a row of chances, and these name
// an attack, a skill, the flight or its orbs.
#include "battle/rules/enemies/thinking.h"
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "core/random.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <optional>

namespace {

// Chooses the action of the enemy whose turn it is and leaves it in btlAction. BtlEmyActonSet asks
// choose, which settles the special cases first and otherwise lets think walk the think program
// until follow finds a rule that holds. Unless the choice is final, consider_orbs may then replace
// it, and only an action that is still a skill gets a skill drawn. Rule counters, the place in the
// skill cycle and the flag for a second skill are kept per enemy from turn to turn.
constexpr short no_skill_here = -120;

bool is_sealed(const Rules& game, int battler) { return game.btl_chr_stat[battler] & status::seal; }
// A sealed enemy strikes a plain blow wherever a skill was meant.
int skill_or_blow(const Rules& game, int battler)
{
    return is_sealed(game, battler) ? btl_action::enemy_attack : btl_action::skill;
}

// Kin are living enemies with the same monster number that are able to act; the asker counts
// itself too.
int count_able_kin(const Rules& game, int battler)
{
    const int monster = game.btl_emy_no[battler - game.btl_ply_max];
    int count = 0;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
        count += game.btl_chr_hp[i] > 0 && !(game.btl_chr_stat[i] & status::cannot_act) &&
                 game.btl_emy_no[i - game.btl_ply_max] == monster;
    return count;
}

bool holds_in_turn(Rules& game, int battler, const ThinkRule& rule)
{
    switch (rule.condition) {
    case ThinkRule::always: return true;
    case ThinkRule::kin_at_least: return count_able_kin(game, battler) >= rule.parameter;
    case ThinkRule::enemies_at_least: return BtlLivingCountGet(game, living::enemies) >= rule.parameter;
    case ThinkRule::ally_able: return ally_is_able(game, rule.parameter, status::cannot_act);
    // Everything not answered here goes to condition_holds, which events use as well.
    default: return condition_holds(game, battler, rule);
    }
}

enemy_act::Kind draw_act(Rules& game, const EnemyChances& chances)
{
    // Each chance gets its own roll in row order, and the first entry also catches the case where
    // all miss. Two entries that each hit half the time give the first 50 + 25 = 75 percent.
    const auto found = std::ranges::find_if(chances, [&](const EnemyChance& c) { return by_chance(game, c.chance); });
    return (found == chances.end() ? chances[0] : *found).act;
}

int action_of(Rules& game, int actor, enemy_act::Kind act)
{
    switch (act) {
    case enemy_act::attack: return btl_action::enemy_attack;
    case enemy_act::escape:
        // Where flight is barred or an act over is running, the enemy uses a skill instead, or a
        // blow if sealed.
        return IsBtlEmyEscapeKinsi(game) || game.isActOver ? skill_or_blow(game, actor) : +btl_action::flee;
    case enemy_act::charge_orb:
        // With its orbs full, or during an act over, there is nothing to charge and the turn
        // becomes an attack.
        return game.emyActOrb == orbs::most || game.isActOver ? btl_action::enemy_attack : btl_action::charge_orb;
    case enemy_act::start_act_over:
        return game.emyActOrb == 0 || game.isActOver || game.isActOverEnd ? btl_action::enemy_attack
                                                                          : btl_action::act_over;
    case enemy_act::end_act_over: return btl_action::act_over_ends;
    default: return skill_or_blow(game, actor);
    }
}

// The defaults make an empty Choice a plain attack, which is what a bare return of {} means in the
// methods below.
struct Choice {
    int action = btl_action::enemy_attack;
    enemy_act::Kind act = enemy_act::any_skill; // which of its skills
    bool is_final = false;                      // orbs change nothing any more
};

std::optional<Choice> follow(Rules& game, const ThinkRule& rule, sbyte& used)
{
    const int actor = actor_of(game);
    // Numbers below first_event are rows of btl_emy_act_tbl. Other actions, apart from use_skill,
    // belong to events and are passed over here.
    const bool acts = rule.action < first_event || rule.action == ThinkRule::use_skill;
    if (!acts || (rule.limit != 0 && used >= rule.limit)) return {};
    if (!holds_in_turn(game, actor, rule) || !BtlEmyAdditionalConditionCheck(game, rule.check)) return {};
    if (rule.action == ThinkRule::use_skill) {
        // The rule names the skill itself. The choice is final so that neither orbs nor
        // BtlEmyUseSkillSet can put something else in its place.
        game.selectSkillIdx = game.btl_chr_skill[actor] = rule.value;
        return Choice{.action = skill_or_blow(game, actor), .is_final = true};
    }
    // Counted only once the rule has held and is about to draw, so a rule that fails its
    // conditions does not use up its limit.
    if (rule.limit != 0) ++used;
    const enemy_act::Kind act = draw_act(game, row(btl_emy_act_tbl, rule.action));
    return Choice{.action = action_of(game, actor, act), .act = act};
}

Choice think(Rules& game, int enemy)
{
    std::size_t number = 0;
    // number moves on for every rule, also for those that do not act, so each counter stays tied
    // to the rule's place in the program.
    for (const ThinkRule& rule : think_program(game, enemy))
        if (const auto choice = follow(game, rule, game.btl_emy_ev_cnt[enemy][number++])) return *choice;
    return {}; // a program without a word for this turn
}

// The order of the checks is their rank: a doll never reaches the think program, berserk and
// distraction come before a promised second skill, and flight comes before thinking.
Choice choose(Rules& game, int enemy)
{
    const int actor = actor_of(game), marks = game.btl_chr_flg2[actor];
    if (marks & mark2::doll) {
        const bool charges =
            is_doll(game, actor, doll::skipping_frog) && game.emyActOrb < orbs::most && !game.isActOver;
        return charges ? Choice{.action = btl_action::charge_orb, .is_final = true} : Choice{};
    }
    if (IsBtlBerserkerMode(game, actor)) return {};
    if (game.btl_chr_flg3[actor] & mark3::distracted && by_chance(game, 20)) return {};
    // The second half of a pair of skills is due. entry_of reads the same flag, picks the skill
    // and clears it.
    if (game.skill_fore_use_flg[enemy]) return {.action = btl_action::skill};
    if (marks & mark2::may_flee && by_chance(game, 60) && game.normalBtlMode) return {.action = btl_action::flee};
    // Reading the flag also takes it down, so one setting makes one enemy run.
    if (std::exchange(game.btl_ranaway_flg, false)) return {.action = btl_action::flee};
    return think(game, enemy);
}

// Orbs tempt every enemy of an ordinary battle, whatever it had in mind.
void consider_orbs(Rules& game, int& action)
{
    constexpr int battle_of_guard = 158;
    // A request to end the act over beats whatever was chosen, in any kind of battle, and is used
    // up here.
    if (std::exchange(game.isActOverEndRequest, false)) {
        action = btl_action::act_over_ends;
        return;
    }
    const bool tempted = game.normalBtlMode || game.scr_hensu[word.battle_id] == battle_of_guard;
    if (!tempted || game.btl_chr_def[actor_of(game)] < 0) return;
    // The chance grows with the orbs held at the start of the turn: none gives 0, one 20 and two
    // 40 percent. It can replace any action that is not final, even flight.
    if (by_chance(game, game.emyActOrbTurnStartValue * 20) && !game.isActOver)
        action = btl_action::act_over;
    else if (by_chance(game, 15) && game.emyActOrb != orbs::most && !game.isActOver &&
             BtlLivingCountGet(game, living::enemies) >= 2)
        action = btl_action::charge_orb;
}

int next_in_turn(Rules& game, int enemy, int skills)
{
    sbyte& next = game.btl_emy_skl_tbl_no[enemy];
    // Hands out the present place and then moves on, back to 0 at the end. With four skills the
    // order is 0, 1, 2, 3, 0.
    const int entry = next++;
    if (next >= skills) next = 0;
    return entry;
}

int draw_skill(Rules& game, int enemy, int known)
{
    // Ten equal draws: the first skill comes up four times in ten, the second and third twice
    // each, the fourth and fifth once each.
    constexpr std::array entries{1, 1, 2, 2, 3, 4, 0, 0, 0, 0};
    const int entry = entries[srnd(game) % 10];
    // Sets are numbered from 1, and 0 means no set; BtlEmyUseSkillSet turns 0 away before this can
    // be reached.
    const auto& set = row(monster_skill_tbl, game.monster_dat_tbl[enemy][monster_column::skill_set] - 1);
    // An entry beyond the known skills, or one whose number has no name, falls back to the first
    // skill.
    return entry < known && set[entry] < static_cast<int>(skill_name_tbl.size()) ? entry : 0;
}

int entry_of(Rules& game, int enemy, enemy_act::Kind act, int known)
{
    constexpr int first_of_two = 3, second_of_two = 4;
    // Comes before any look at act, because choose sends a plain any_skill when the second of a
    // pair is due.
    if (std::exchange(game.skill_fore_use_flg[enemy], sbyte{0})) return second_of_two;
    if (act >= enemy_act::skill_1 && act <= enemy_act::skill_5) return act - enemy_act::skill_1;
    if (act <= enemy_act::any_skill) return draw_skill(game, enemy, known);
    if (act != enemy_act::skills_4_and_5) return next_in_turn(game, enemy, act == enemy_act::next_of_4 ? 4 : 5);
    // The pair takes two turns: this one uses entry 3, and the flag makes the next skill turn use
    // entry 4.
    game.skill_fore_use_flg[enemy] = 1;
    return first_of_two;
}

}

const ThinkProgram& think_program(const Rules& game, int enemy)
{
    return row(btl_emy_thk_tbl, game.btl_emy_thk[enemy]);
}

bool ally_is_able(const Rules& game, int monster, int hindered_by)
{
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
        if (game.btl_chr_hp[i] > 0 && !(game.btl_chr_stat[i] & hindered_by) &&
            game.btl_emy_no[i - game.btl_ply_max] == monster)
            return true;
    return false;
}

// battler must be an enemy, since its slot is found by taking off btl_ply_max. Orbs are those held
// at the start of the turn, so charging during it does not change the answer. An unknown condition
// does not hold.
bool condition_holds(Rules& game, int battler, const ThinkRule& rule)
{
    const int wanted = rule.parameter, turn = game.btl_chr_turn[battler];
    const int orbs = game.emyActOrbTurnStartValue, orbs_asked = game.useActOrbValue[battler - game.btl_ply_max];
    switch (rule.condition) {
    case ThinkRule::hp_at_most:
    case ThinkRule::hp_at_most_now:
        // With 1000 HP at most and 30 wanted, this holds from 300 HP down. The product is made in
        // long so that large HP cannot overflow.
        return game.btl_chr_hp[battler] <= static_cast<long>(game.btl_chr_hp_max[battler]) * wanted / 100;
    // Zero means turn 0 only and also keeps the remainder from dividing by zero; 3 holds on turns
    // 0, 3, 6 and so on.
    case ThinkRule::every_turns: return wanted == 0 ? turn == 0 : turn % wanted == 0;
    case ThinkRule::enemies_at_most: return BtlLivingCountGet(game, living::enemies) <= wanted;
    case ThinkRule::turn: return turn == wanted;
    case ThinkRule::fallen_for:
        return std::ranges::any_of(game.btl_chr_death_turn, [&](int turns) { return turns >= wanted; });
    case ThinkRule::counted: return game.skl_count[battler] == wanted;
    case ThinkRule::odd_turn: return turn % 2 != 0;
    case ThinkRule::orbs_at_least: return orbs >= wanted && orbs_asked != 0;
    case ThinkRule::orbs_at_most: return orbs <= wanted;
    case ThinkRule::in_act_over: return game.isActOver;
    case ThinkRule::perhaps_in_act_over: return by_chance(game, 50) && game.isActOver;
    case ThinkRule::orbs_ready: return orbs >= orbs_asked;
    default: return false;
    }
}

bool BtlEmyAdditionalConditionCheck(const Rules& game, int condition)
{
    const int actor = actor_of(game);
    switch (condition) {
    case ThinkRule::weakened:
        // One lowered stat among the four is enough, and so is poison, paralysis or a curse.
        return std::min({game.btl_chr_add_agl[actor], game.btl_chr_add_str[actor], game.btl_chr_add_def[actor],
                         game.btl_chr_add_mnd[actor]}) < 0 ||
               game.btl_chr_stat[actor] & (status::poison | status::paralysis | status::curse);
    case ThinkRule::less_than_3_orbs: return game.emyActOrbTurnStartValue != orbs::most;
    case ThinkRule::has_3_orbs: return game.emyActOrbTurnStartValue >= orbs::most;
    case ThinkRule::party_has_orb: return game.chrActOrb != 0;
    case ThinkRule::act_over: return game.isActOver;
    case ThinkRule::no_act_over: return !game.isActOver;
    case ThinkRule::no_orb: return game.emyActOrb == 0;
    case ThinkRule::party_has_2_orbs: return game.chrActOrb >= 2;
    // A rule with no further demand passes, the opposite of the default in condition_holds.
    default: return true;
    }
}

bool IsBtlEmyEscapeKinsi(Rules& game)
{
    const int battle = battle_of(game);
    // Flight is barred outright outside ordinary battles and in the groups of shells and nuts.
    // Elsewhere Brenna's passive decides by a roll, so two calls in one turn may differ.
    if (!game.normalBtlMode || (battle >= shell_and_nut_groups && battle < group_count)) return true;
    return by_chance(game, PassiveParamGet(game, battler_of_hero(game, brenna), passive::blocks_flight));
}

void BtlEmyUseSkillSet(Rules& game, int enemy, int act)
{
    if (game.monster_dat_tbl[enemy][monster_column::skill_set] == 0) return;
    const auto& skills = game.btl_emy_skill[enemy];
    // have_item_list serves as a scratch list here: the known skills are packed to its front so
    // that entries count without gaps. From skills A, none, B, entry 1 is B.
    const auto end = std::copy_if(skills.begin(), skills.end(), game.have_item_list.begin(),
                                  [](int skill) { return skill != no_skill_here; });
    const int known = static_cast<int>(end - game.have_item_list.begin());
    game.have_item_list_max = known;
    if (known == 0) return;
    const int entry = entry_of(game, enemy, static_cast<enemy_act::Kind>(act), known);
    // An entry past the end of the packed list gives the first known skill.
    game.selectSkillIdx = game.btl_chr_skill[actor_of(game)] = game.have_item_list[entry < known ? entry : 0];
}

void BtlEmyActonSet(Rules& game, int enemy)
{
    Choice choice = choose(game, enemy);
    if (!choice.is_final) {
        // Orbs come before the skill is drawn, because drawing moves the skill cycle and the pair
        // flag on; a turn spent on orbs leaves both as they were.
        consider_orbs(game, choice.action);
        if (choice.action == btl_action::skill) BtlEmyUseSkillSet(game, enemy, choice.act);
    }
    game.btlAction = choice.action;
}
