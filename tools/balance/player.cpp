// Commands the party as people do: revives and heals in time, strikes at weaknesses, spends great skills, the divine
// beast and an Act Over where they count, and is careful when a foe gathers strength.
#include "player.h"

#include "battle/battle.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/damage.h"
#include "battle/rules/items.h"
#include "battle/rules/minds.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/enemies.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <vector>

namespace {

// The type is one of planned, what is the number of the skill or thing, and area is where it is
// aimed. The worth serves to compare blows; help leaves it at 0.
struct Command {
    int type, what, area;
    long worth = 0;
};
// A type below 0 is the sign for nothing to do, which best_help and best_command test.
constexpr Command none{-1, 0, 0};

// It has said so, or an icon shows it: its next blow is a great one.
bool gathers_strength(const Rules& game, int enemy)
{
    // skill_fore_use_flg counts the enemies from 0, whereas the fighters' own numbers begin with
    // the heroes, hence the subtraction.
    return game.btl_chr_flg3[enemy] & mark3::charged || game.skill_fore_use_flg[enemy - game.btl_ply_max];
}

// Made anew for a single decision. The later members are computed from the earlier ones, so their
// order must stay: actor and great_fight need game, is_dangerous needs heaviest. The methods are
// const, but they work through the reference and overwrite the game's target and item lists as
// they weigh commands.
struct Turn {
    Rules& game;
    int heaviest; // blow so far, per cent of HP
    int actor = actor_of(game);
    bool great_fight = !game.normalBtlMode;
    bool is_dangerous = heaviest >= 30;

    // --- Blows ---

    // What the icons above an enemy tell, or the last blow's 0.
    bool shuts_out(int enemy, bool magic) const
    {
        // Marks that merely soften a blow count as much as those that stop or mirror it: damage
        // then reckons 0, and the choice falls on the other kind if that does anything.
        const int marks = game.btl_chr_flg[enemy], marks2 = game.btl_chr_flg2[enemy], marks3 = game.btl_chr_flg3[enemy];
        if (magic)
            return marks & (mark::no_magic | mark::magic_mirror) ||
                   marks2 & (mark2::magic_mirror | mark2::softens_magic) ||
                   marks3 & (mark3::magic_barrier | mark3::magic_wall | mark3::absorbs_magic);
        return marks & mark::blow_mirror || marks2 & (mark2::blow_mirror | mark2::softens_blows) ||
               marks3 & (mark3::blow_barrier | mark3::no_blows);
    }

    // An estimate for comparing commands. With strength 200, guard 100 and power 150 it gives
    // 40000 / 100 * 150 / 100 = 600; a weakness makes 800 of it, and a spirit takes 300 from a
    // blow that is not magic. The guard is at least 1, as it divides.
    long damage(int enemy, bool magic, long power, int element) const
    {
        if (shuts_out(enemy, magic)) return 0;
        const long strength = magic ? game.btl_chr_mnd[actor] : game.btl_chr_atk[actor];
        const long guard = std::max<long>(magic ? game.btl_chr_mdef[enemy] : game.btl_chr_def[enemy], 1);
        // Element 0 stands for none, so it must not match an enemy that has 0 as well.
        const bool weak = element != 0 && BtlChrZokuGet(game, enemy) == element;
        const bool is_spirit = game.btl_emy_syuzoku[enemy - game.btl_ply_max] == race::spirit;
        return strength * strength / guard * power / 100 * (weak ? 4 : 3) / (is_spirit && !magic ? 6 : 3);
    }

    // Takes the command if it does more than the best one so far: HP that it costs them, and somewhat more for a fall.
    void consider(Command& best, Command command, int range, bool magic, long power, int element, bool scattered) const
    {
        // The targets of the command before are cleared first, or they would be counted for this
        // one too.
        BtlTargetReset(game);
        BtlTargetSetRange(game, command.area, range, 0);
        // The table may name a fighter more than once. Sorting brings equal numbers together,
        // since unique drops only neighbours; each enemy is then valued once.
        std::vector<int> targets(game.btl_tag_set_tbl.begin(), game.btl_tag_set_tbl.begin() + game.tag_set_idx_max);
        std::ranges::sort(targets);
        targets.erase(std::unique(targets.begin(), targets.end()), targets.end());
        std::erase_if(targets, [&](int t) { return t < game.btl_ply_max || game.btl_chr_hp_write[t] <= 0; });
        for (const int target : targets) {
            // A scattered skill is taken to share its hits evenly: 900 among three enemies are 300
            // for each. The loop does not run without targets, so nothing is divided by 0.
            const long done = damage(target, magic, power, element) / (scattered ? std::ssize(targets) : 1);
            const long left = game.btl_chr_hp_write[target];
            // More than an enemy has left is not counted, but its fall brings a quarter of its
            // full HP: with 300 left of 1000, a blow of 250 is worth 250 and one of 500 is worth
            // 300 + 250 = 550.
            command.worth += done < left ? done : left + game.btl_chr_hp_max[target] / 4;
        }
        // Equal worth does not replace the command found earlier, so the plain attack, weighed
        // first, wins a tie against a skill.
        if (command.worth > best.worth) best = command;
    }

    std::vector<short> skills() const
    {
        const int character = game.scr_hensu[word.formation[actor]];
        std::vector<short> found;
        UseSkillTypeSet(game, character);
        for (int tab = 0; tab < game.useSkillTypeMax; ++tab) {
            RoleSkillListSet(game, character, tab);
            // Copied after each tab, because the next one is listed in the same have_item_list.
            found.insert(found.end(), game.have_item_list.begin(),
                         game.have_item_list.begin() + game.have_item_list_max);
        }
        if (IsSinjyuuUnLock(game))
            found.push_back(static_cast<short>(first_divine_skill + game.scr_hensu[word.beast_set]));
        constexpr int great = 8; // cool time
        std::erase_if(found, [&](short skill) {
            // In common fights the divine beast is kept for later, and so are skills with a cool
            // time of 8 or more, unless one action has already cost a hero 30 per cent of his HP.
            const bool is_kept = !great_fight && (skill >= first_divine_skill ||
                                                  (skill_data(skill).cool_time >= great && !is_dangerous));
            return skill > last_divine_skill || skill_data(skill).type > skill_type::last_damage || is_kept ||
                   !IsBtlSelectSkillUse(game, skill);
        });
        return found;
    }

    Command best_blow() const
    {
        constexpr int first = 9, last = 17;
        // Starts with the plain attack on a target that the game itself picks, worth 0. So there
        // is a command even when every enemy shuts everything out.
        Command best{planned::attack, 0, game.btl_chr_area[BtlChangeDeathTarget(game, game.btl_ply_max, 0)]};
        const auto everywhere = [&](Command command, int range, bool magic, long power, int element, bool scattered) {
            // Tries each of the nine areas from 9 to 17; consider keeps the best across all calls.
            for (command.area = first; command.area <= last; ++command.area)
                consider(best, command, range, magic, power, element, scattered);
        };
        game.btl_com_dat = command::attack;
        game.selectSkillIdx = 0;
        everywhere({planned::attack, 0, 0}, BtlNormalAttackRangeGet(game, actor), false, 100, 0, false);
        if (IsBtlSkillLock(game)) return best;
        for (const short number : skills()) {
            const Skill& skill = skill_data(number);
            game.selectSkillIdx = number;
            game.btl_com_dat = BtlSkillModeGet(number);
            const bool scattered = skill.type == skill_type::magic_random || skill.type == skill_type::physical_random;
            // Recoil lowers the value of a skill: power 300 with a recoil of 50 counts as 300 *
            // 100 / 150 = 200.
            const long power = skl_pw_data_get(game, number, actor, 0) * 100 / (100 + skill.recoil);
            everywhere({planned::skill, number, 0}, skill.range, game.btl_com_dat == command::magic, power,
                       skill.element, scattered);
        }
        return best;
    }

    // --- Help ---

    bool is_threatened() const
    {
        for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy)
            if (game.btl_chr_hp[enemy] > 0 && gathers_strength(game, enemy)) return true;
        return game.emyActOrb == orbs::most;
    }

    // The entry is a place in have_item_list as the last call filled it, so this must come before
    // the list is filled again. A skill that reaches the neighbours is aimed at the one who uses
    // it.
    Command skill_on(int entry, int target) const
    {
        if (entry < 0) return none;
        const short skill = game.have_item_list[static_cast<std::size_t>(entry)];
        const bool around = skill_data(skill).range == skill_range::neighbours;
        return {planned::skill, skill, game.btl_chr_area[around ? actor : target]};
    }

    Command item_on(int entry, int target) const
    {
        if (entry < 0) return none;
        // Fallen heroes are reached through an area of their own, which is what revival needs.
        const bool stands = game.btl_chr_hp[target] > 0;
        return {planned::item, game.have_item_list[static_cast<std::size_t>(entry)],
                stands ? game.btl_chr_area[target] : game.btl_chr_death_area[target]};
    }

    Command revival(int fallen) const
    {
        // Emptied first: if things are locked or there is no stone, the last entry is number -1,
        // and item_on turns that into none.
        game.have_item_list_max = 0;
        constexpr int things = 75;
        if (!IsBtlItemLock(game)) BtlItemListSet(game, things, item_use::revive, item_use::revive);
        return item_on(game.have_item_list_max - 1, fallen); // the strongest stone
    }

    Command healing(int hurt, int threshold) const
    {
        constexpr int that_helps = 15, things = 75, strongest_bottle = 6;
        if (!IsBtlSkillLock(game)) {
            use_skill_list_set(game, 0, actor, that_helps);
            // If more than one hero is below the threshold, a skill for several is looked for
            // first; failing that, one for the hurt hero, and after that a bottle.
            int entry = hp_down_chr_get(game, threshold, 0) > 1 ? best_heel_skill_get(game, hurt, 1, actor) : -1;
            if (entry < 0) entry = best_heel_skill_get(game, hurt, 0, actor);
            if (entry >= 0) return skill_on(entry, hurt);
        }
        // The list may still hold skills from above, whose numbers must not be taken for things.
        game.have_item_list_max = 0;
        if (!IsBtlItemLock(game)) BtlItemListSet(game, things, 1, strongest_bottle);
        return item_on(best_heel_item_get(game, hurt, threshold, 0), hurt);
    }

    // Against a foe that strikes hard: whatever raises the party.
    Command support() const
    {
        constexpr int that_helps = 15;
        if (!great_fight || !is_dangerous || IsBtlSkillLock(game)) return none;
        use_skill_list_set(game, 0, actor, that_helps);
        const int target = skill_all_up_kouka_tag_chk(game, 0);
        // The check leaves the place of the skill it has chosen in itemIdx, so skill_on has to
        // follow it directly.
        return target < 0 ? none : skill_on(game.itemIdx, target);
    }

    // First the fallen, then the hurt, then support. If nobody can be revived, for want of a stone
    // perhaps, it goes on to the healing instead of giving up.
    Command best_help() const
    {
        if (const int fallen = hp_down_chr_get(game, 0, -1); fallen >= 0)
            if (const Command command = revival(fallen); command.type >= 0) return command;
        // Heals earlier the harder the enemies have struck. After a loss of 40 per cent the
        // threshold is 44, and 70 while a great blow is coming; it stays between 40 and 80, so 50
        // under threat gives 80 and not 87.
        const int threshold = std::clamp(heaviest * (is_threatened() ? 175 : 110) / 100, 40, 80);
        const int hurt = hp_down_chr_get(game, threshold, -1);
        return hurt < 0 ? support() : healing(hurt, threshold);
    }

    // --- The command ---

    Command best_command() const
    {
        const Command blow = best_blow();
        long left = 0;
        for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy) left += game.btl_chr_hp_write[enemy];
        // The addition for a fall lifts the worth above the HP left: a single enemy with 300 of
        // 1000 gives 550 against 300. Ending the fight then goes before any help.
        if (blow.worth > left) return blow; // the last one
        const Command help = best_help();
        return help.type < 0 ? blow : help;
    }

    // Hands the command over as a choice from the menu would. The list is reduced to this one
    // entry, since the calls for things and skills below take a place in it, here 0.
    void give(const Command& command) const
    {
        BtlTargetReset(game);
        game.have_item_list[0] = static_cast<short>(command.what);
        game.have_item_list_max = 1;
        if (command.type == planned::attack) {
            game.btl_com_dat = command::attack;
            game.selectSkillIdx = 0;
            return BtlNormalAttackDataSet(game, actor, command.area);
        }
        if (command.type == planned::item) {
            game.btl_com_dat = command::item;
            return BtlItemUseDataSet(game, 0, 1, command.area);
        }
        BtlChrCommandKeep(game, actor, planned::skill, command.what, command.area);
        // While an Act Over is planned a skill is only noted down; the action must not end here,
        // as plan_act_over gives further commands.
        if (game.isActOver) return BtlActOverRevivalTargetMark(game, planned::skill, command.what, command.area);
        BtlSkillUseDataSet(game, 0, command.area);
        game.btl_pha = btl::ends_action;
        game.btlPhaEndChk = 0;
    }

    // Gives the best blow again and again until no orb is free, and only then lets the whole row
    // begin.
    void plan_act_over() const
    {
        BtlSetActOver(game);
        while (!every_orb_is_spoken_for(game)) give(best_blow());
        BtlActionActOver(game);
        game.btl_pha = btl::begins_act_over;
    }
};

// True only when the battle really waits for this hero: the menu stands still, both waiting times
// have run out, and he is alive, not a doll and not untouchable.
bool is_asked(const Rules& game)
{
    const int actor = actor_of(game);
    return game.btl_pha == btl::chooses && !game.btl_auto_flg && game.btl_menu_move_time == 0 &&
           game.command_ini_wait_time == 0 && IsBtlCommandDraw(game) &&
           !(game.btl_chr_flg2[actor] & (mark2::doll | mark2::untouchable)) && game.btl_chr_hp[actor] > 0;
}

}

// Called in every step, but counts just when a new action has begun: what the HP have lost since
// the last count is the work of the action before it.
void Player::count_losses(const Rules& game)
{
    // Joins the turn and the place within an Act Over into one number: turn 3, place 2 gives 26,
    // and 26 / 8 is turn 3 again.
    const int turn = game.btl_all_trun, now = turn * 8 + game.actOverPlayIdx;
    // Stands before the early return because an Act Over may begin while the number of the action
    // is still the same.
    is_sudden = is_sudden && !game.isActOver; // full orbs have announced it
    if (now == action) return;
    for (int i = 0; i < 4; ++i) {
        const int hp = game.btl_chr_hp[i], full = std::max(game.btl_chr_hp_max[i], 1);
        // 300 lost of 1000 are 30 per cent. Healing gives a negative loss, as does the first count
        // with its zeros in before, and max ignores both.
        heaviest = std::max(heaviest, static_cast<int>(100L * (before[i] - hp) / full));
        // Needs is_healthy from the last count, so it must come before the line that renews it.
        sudden_fall = sudden_fall || (is_sudden && is_healthy[i] && hp <= 0);
        is_healthy[i] = hp == full && !(game.btl_chr_stat[i] & status::frozen); // ice breaks
        before[i] = hp;
    }
    const int actor = actor_of(game);
    // Judged once, as the turn begins: by the time the blow has landed, the sign that the enemy
    // gathered strength may be gone.
    if (turn != action / 8) is_sudden = is_enemy(game, actor) && !gathers_strength(game, actor);
    action = now;
}

// The losses are counted for both kinds of player, since the felled heroes are wanted for the
// party that fights by itself too.
void Player::look(Rules& game)
{
    count_losses(game);
    if (!thinks) return;
    game.btl_auto_flg_keep = false;
    if (!is_asked(game)) return;
    const Turn turn{game, heaviest};
    // An Act Over is begun only in a great fight, with all orbs, and when nobody has to be
    // revived, healed or supported first.
    const bool is_ready = turn.great_fight && game.chrActOrb == orbs::most && turn.best_help().type < 0;
    is_ready ? turn.plan_act_over() : turn.give(turn.best_command());
}
