// Ailments, raised and lowered stats, and the slots that count the turns until they wear off.
#include "battle/rules/ailments.h"

#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <array>
#include <bit>
#include <utility>

namespace {

// Sets, counts down and removes ailments, stat changes and marks. For an ailment BtlBadStatusSet
// starts the work: BtlStatusIjyouRandomValueGet turns the given chance into the real one,
// BtlStatusIjyouSet rolls and sets the bit, and BtlStatusCounterSet opens the slot that
// BtlStatusCounterCtrl later counts down. Stat levels go through set_level, which keeps level and
// arrow bits in step. Success is passed along in game.attack_hit_flg, so it must be false before
// an ailment is tried and read before another call can set it.
constexpr int certain = 200;

// Slots count the battler's own turns; battles of the story cut them to this.
constexpr int most_turns_in_story = 3;

// Start and end of 0 are what BtlStatusCounterSet recognises as a reset, so no equipment or
// passive changes them.
void reset_slot(Rules& game, int battler, int slot) { BtlStatusCounterSet(game, battler, slot, 0, 0); }

// Cuts both ends, so a slot of 5 to 7 turns becomes 3 to 3 and its end is no longer left to
// chance.
void cut_turns(Rules& game, int battler, int slot)
{
    for (auto* turns : {&game.btl_stat_chk_start_cnt, &game.btl_stat_chk_max_cnt}) {
        sbyte& value = (*turns)[battler][slot];
        value = std::min(value, sbyte{most_turns_in_story});
    }
}

void show(Rules& game, const Ailment& ailment, int target, int wait)
{
    // Must be read before the bit is set in the next line; only the first showing of an ailment
    // since the bit was last cleared passes true.
    const bool first = !(game.shown_ailments & ailment.bit());
    game.shown_ailments |= ailment.bit();
    effect_at(game, ailment.effect, target, wait, first);
}

} // namespace

// Raising and lowering the same stat differ by 4, so the remainder finds the stat for both. The
// result of the search is used unchecked: the table must hold all four remainders.
const MovingStat& stat_of(int mode) { return *std::ranges::find(moving_stats, mode % 4, &MovingStat::mode); }

void set_level(Rules& game, int battler, const MovingStat& stat, int level)
{
    (game.*stat.level)[battler] = static_cast<short>(level);
    // Magic defence has no mode of its own here; it follows this stat, and both must hold the same
    // level.
    if (stat.slot == slot::mnd) game.btl_chr_add_mdef[battler] = static_cast<short>(level);
    int& state = game.btl_chr_stat[battler];
    // Both arrows are cleared first, so at most one is set: a level of -30 leaves only the down
    // bit, 0 leaves none.
    state &= ~(stat.up | stat.down);
    state |= level > 0 ? stat.up : level < 0 ? stat.down : 0;
}

// Marks.

void BtlStatFlgSet(Rules& game, int battler, int mask, int mode)
{
    int& state = game.btl_chr_stat[battler];
    // Mode 0 sets the bits, any other mode clears them.
    state = mode == 0 ? state | mask : state & ~mask;
}

// This and the two functions below report a hit without any roll, even if the mark was already
// there. They differ only in the word of marks they write.
void BtlChrFlgSet(Rules& game, int battler, int mask)
{
    game.btl_chr_flg[battler] |= mask;
    game.attack_hit_flg = true;
}
void BtlChrFlgSet2(Rules& game, int battler, int mask)
{
    game.btl_chr_flg2[battler] |= mask;
    game.attack_hit_flg = true;
}
void BtlChrFlgSet3(Rules& game, int battler, int mask)
{
    game.btl_chr_flg3[battler] |= mask;
    game.attack_hit_flg = true;
}

void BtlReflectAndMukouFlgReset(Rules& game, int battler)
{
    game.btl_chr_flg[battler] &= ~(mark::magic_mirror | mark::blow_mirror | mark::no_magic | mark::no_damage);
    game.btl_chr_flg2[battler] &= ~(mark2::magic_mirror | mark2::blow_mirror);
    game.btl_chr_flg3[battler] &=
        ~(mark3::absorbs_fire | mark3::absorbs_water | mark3::absorbs_wood | mark3::absorbs_magic |
          mark3::magic_barrier | mark3::blow_barrier | mark3::magic_wall);
}

void BtlStatusFlgOff(Rules& game, int battler, int mask)
{
    // Remembered before the bits go, because the motion and the stat levels are touched only for
    // what was really present. Slots are reset for the whole mask.
    const int ended = game.btl_chr_stat[battler] & mask;
    game.btl_chr_stat[battler] &= ~mask;
    for (const Ailment& ailment : ailments)
        if (mask & ailment.bit()) reset_slot(game, battler, ailment.slot);
    if (mask & status::helpless) reset_slot(game, battler, slot::helpless);
    // Comes after the bits are cleared, so that the check sees the battler's new state.
    if (ended & status::stands_still) BtlChrStatusMotionChk(game, battler);
    for (const MovingStat& stat : moving_stats)
        if (ended & (stat.up | stat.down)) set_level(game, battler, stat, 0);
}

// Turns.

void BtlStatusCounterSet(Rules& game, int battler, int slot, int start, int end)
{
    // Moves both ends by the same number, which keeps the span between them; a negative number
    // shortens the time.
    const auto lengthen = [&](int turns) {
        start += turns;
        end += turns;
    };
    // Decided before anything is added, or a reset could turn into a slot of a few turns.
    const bool resets = start == 0 && end == 0;
    if (!resets && !is_enemy(game, battler)) {
        if (slot < slot::barrier || (slot >= slot::str && slot <= slot::mnd))
            lengthen(-PassiveParamGet(game, battler, passive::soon_well));
    } else if (!resets && slot < slot::barrier) {
        const Skill& skill = skill_data(game.selectSkillIdx);
        if (!game.normalBtlMode || game.btl_chr_flg2[battler] & (mark2::big | mark2::fast)) {
            // The cut comes before the additions below, so equipment and passives of the actor can
            // lift the time above it again: 5 is cut to 3, and 2 more make 5.
            start = std::min(start, most_turns_in_story);
            end = std::min(end, most_turns_in_story);
        } else if (skill.effect == skill_effect::three_ailments && skill.value2 == certain) {
            if (start != 0) start = 3;
            if (end != 0) end = 3;
        }
        if (const int more = soubi_kouka_chk(game, actor_of(game), worn::longer_ailments))
            lengthen(srnd(game) % more + 1);
        lengthen(PassiveParamGet(game, actor_of(game), passive::tormenting));
        if (slot == slot::frost) lengthen(PassiveParamGet3(game, actor_of(game), passive::deep_frost, 0));
    }
    game.btl_chr_stat_counter[battler][slot] = 0;
    // The table holds signed bytes, so larger values are cut to the range instead of wrapping
    // round.
    game.btl_stat_chk_start_cnt[battler][slot] = static_cast<sbyte>(std::clamp(start, -128, 127));
    game.btl_stat_chk_max_cnt[battler][slot] = static_cast<sbyte>(std::clamp(end, -128, 127));
}

namespace {

// Who has had an ailment may be proof against it from then on.
void become_immune(Rules& game, int battler, int ended)
{
    const int chiller = battler_of_hero(game, brenna);
    // Enemies become immune without further condition, party members only with the equipment for
    // it.
    const bool immune = is_enemy(game, battler) ||
                        (battler < game.player_max && soubi_kouka_chk(game, battler, worn::immune_once_cured) != 0);
    if (!immune) return;
    for (const Ailment& ailment : ailments) {
        if (!(ended & ailment.bit())) continue;
        // With her passive in the battle an enemy can get frostbite again and again. The index is
        // tested first because she may be absent.
        const bool stays_open = is_enemy(game, battler) && ailment.number == ailment::frostbite && chiller >= 0 &&
                                PassiveParamGet(game, chiller, passive::frost_gets_through) != 0;
        // BtlStatusIjyouRandomValueGet reads this bit and then gives a chance of 0, unless the
        // ailment is certain.
        if (!stays_open) game.btl_chr_flg3[battler] |= ailment.resistance;
    }
}

} // namespace

// Counts one turn of a slot and returns 1 if it ended. Modes 1, 2 and 3 clear a mark in the
// matching word, mode 0 ends ailments or stat changes.
int BtlStatusCounterCtrl(Rules& game, int battler, int slot, int mask, int mode)
{
    const int start = game.btl_stat_chk_start_cnt[battler][slot], end = game.btl_stat_chk_max_cnt[battler][slot];
    sbyte& elapsed = game.btl_chr_stat_counter[battler][slot];
    // A slot for the whole battle is not counted on, and the others stop at 127, the most the byte
    // can hold.
    if (end != for_the_whole_battle && elapsed < 127) ++elapsed;
    if (elapsed < start) return 0;

    const int span = end - start + 1;
    // The chance grows by equal steps from start to end. With 2 to 4 turns the span is 3 and 100 /
    // 3 is 33, so the slot ends with 33, 66 and 99 percent, and surely one turn later. With equal
    // start and end it ends on that turn.
    const int rate = span == 0 ? 0 : 100 / span * (elapsed - start + 1);
    const int roll = srnd(game) % 100;
    if (rate <= 5 || roll < 100 - rate) return 0;

    if (mode == 0) {
        // Taken before BtlStatusFlgOff clears the bits, since immunity is given only for an
        // ailment that was there.
        const int ended = game.btl_chr_stat[battler] & mask;
        BtlStatusFlgOff(game, battler, mask);
        become_immune(game, battler, ended);
    } else {
        (mode == 1 ? game.btl_chr_flg : mode == 2 ? game.btl_chr_flg2 : game.btl_chr_flg3)[battler] &= ~mask;
    }
    reset_slot(game, battler, slot);
    return 1;
}

// Stats.

int BtlStatusChangeCtrl(Rules& game, int battler, int amount, int wait, int mode, int start, int end, int kind,
                        int limit, int miss)
{
    // From here the flag says whether the stat moved, while the return value says whether
    // something was shown. They differ for a drawn miss: flag false, result 1.
    game.attack_hit_flg = false;
    const bool lowers = mode >= stat_mode::agl_down;
    const MovingStat& stat = stat_of(mode);
    const int level = (game.*stat.level)[battler];
    const bool refused = (amount < 0 && IsStatusNonDown(game, battler)) ||
                         game.btl_chr_flg2[battler] & mark2::stand_in ||
                         (mode == stat_mode::str_down && soubi_kouka_chk(game, battler, worn::firm_attack) != 0) ||
                         game.btl_chr_def[battler] == -1;
    // Only the way that is left to the limit is used: at level 40 with a limit of 50, an amount of
    // 30 becomes 10. At the limit it is 0, and then the running turns are not renewed either.
    const int change = lowers ? std::max(amount, limit - level) : std::min(amount, limit - level);
    if (!refused && (lowers ? change < 0 : change > 0)) {
        set_level(game, battler, stat, level + change);
        game.attack_hit_flg = true;
        const int longer = lowers ? PassiveParamGet(game, actor_of(game), passive::lasting_weakness) : 0;
        BtlStatusCounterSet(game, battler, stat.slot, start + longer, end + longer);
        // Cut once more, because BtlStatusCounterSet may have added turns after its own cut.
        if (lowers && !game.normalBtlMode) cut_turns(game, battler, stat.slot);
    }
    if (game.attack_hit_flg) {
        BtlDamageReqCtrl(game, battler, 0, kind, 28, wait, 0, -1);
        return 1;
    }
    // A raise that fails stays silent; a lowering that fails shows a miss if the caller asked for
    // it.
    if (!lowers || !miss) return 0;
    MissDrawRequest(game, battler, wait);
    return 1;
}

// Start and end are the same number of turns, so the change does not end at random within a span.
int change_stat(Rules& game, int battler, int mode, int amount, int wait, int turns, bool tells_miss)
{
    const int limit = mode >= stat_mode::agl_down ? -most_raised : most_raised;
    return BtlStatusChangeCtrl(game, battler, amount, wait, mode, turns, turns, damage::stat_change + mode, limit,
                               tells_miss);
}

namespace {

// The arrows rise and fall one after the other.
constexpr int between_arrows = 12;
constexpr std::array ups{stat_mode::agl_up, stat_mode::str_up, stat_mode::def_up, stat_mode::mnd_up};
// The order decides which arrow comes first: with no wait before them they start at 0, 12, 24 and
// 36.
constexpr std::array downs{stat_mode::agl_down, stat_mode::str_down, stat_mode::mnd_down, stat_mode::def_down};

} // namespace

void BtlAllParameterUpSet(Rules& game, int battler, int amount, int wait)
{
    for (int i = 0; i < 4; ++i) change_stat(game, battler, ups[i], amount, wait + i * between_arrows);
}

int BtlAllParameterDownSet(Rules& game, int battler, int amount, int chance, int wait, int, int miss)
{
    // One roll decides for all four stats together.
    if (!by_chance(game, chance)) return 0;
    int changed = 0;
    for (int i = 0; i < 4; ++i)
        changed += change_stat(game, battler, downs[i], amount, wait + i * between_arrows, usual_turns, miss);
    // change_stat leaves only the answer for the last stat in the flag, so it is set again for the
    // whole. It says that the roll succeeded, even if no stat could move.
    game.attack_hit_flg = true;
    return changed;
}

void BtlRandParameterDownSet(Rules& game, int battler, int amount, int chance, int wait, int, int miss)
{
    if (!by_chance(game, chance)) return;
    const int i = srnd(game) % 4;
    // The drawn index also sets the delay, so a single arrow appears when it would in the full row
    // of four.
    change_stat(game, battler, downs[i], amount, wait + i * between_arrows, usual_turns, miss);
    game.attack_hit_flg = true;
}

void BtlRandParameterUpSet(Rules& game, int battler, int amount, int wait)
{
    const int i = srnd(game) % 4;
    change_stat(game, battler, ups[i], amount, wait + i * between_arrows);
}

int BtlRandomChgStatsGet(Rules& game, int battler, int mode)
{
    const auto can_move = [&](const MovingStat& stat) {
        const int level = (game.*stat.level)[battler];
        return mode == 0 ? level < most_raised : level > -most_raised;
    };
    // If no stat can move, drawing would be useless, so -1 is returned at once. Otherwise the draw
    // is repeated until it meets a movable stat, at most 101 times.
    if (std::none_of(moving_stats.begin(), moving_stats.end(), can_move)) return -1;
    constexpr int tries = 101;
    for (int i = 0; i < tries; ++i)
        if (const int stat = srnd(game) % 4; can_move(stat_of(stat))) return stat;
    return -1;
}

void BtlStatUpDelete(Rules& game, int battler)
{
    for (const MovingStat& stat : moving_stats) {
        if (!(game.btl_chr_stat[battler] & stat.up)) continue;
        set_level(game, battler, stat, 0);
        // The slot must go with the level, or its old turns would still be there without a change
        // to count for.
        reset_slot(game, battler, stat.slot);
    }
}

void BtlBadStatusClear(Rules& game, int battler)
{
    for (const MovingStat& stat : moving_stats)
        if ((game.*stat.level)[battler] < 0) set_level(game, battler, stat, 0);
    // Also clears a down bit whose level is not below 0, which the loop passes over.
    game.btl_chr_stat[battler] &= ~status::any_down;
}

int IsBtlAllStatusDown(const Rules& game, int battler)
{
    return (game.btl_chr_stat[battler] & status::any_down) == status::any_down &&
           std::all_of(moving_stats.begin(), moving_stats.end(),
                       [&](const MovingStat& stat) { return (game.*stat.level)[battler] == -most_raised; });
}

int IsStatusNonDown(Rules& game, int battler)
{
    return is_member(game, battler) && soubi_kouka_chk(game, battler, worn::firm_stats) != 0;
}

int BtlStatusUpDownCountGet(const Rules& game, int battler, int mode)
{
    return std::popcount(
        static_cast<unsigned>(game.btl_chr_stat[battler] & (mode == 0 ? status::any_up : status::any_down)));
}

// Ailments.

namespace {

// What comes along with some of them.
void bring_on(Rules& game, const Ailment& ailment, int target, int wait)
{
    // The stronger poison comes from the equipment of the one who acts, not of the one who is hit.
    if (ailment.number == ailment::poison && soubi_kouka_chk(game, actor_of(game), worn::strong_poison) != 0)
        game.btl_chr_flg[target] |= mark::strong_poison;
    show(game, ailment, target, wait);
    if (ailment.number == ailment::curse) BtlRandParameterDownSet(game, target, -30, 100, wait, 0, 0);
}

void freeze(Rules& game, int target, int chance, int wait)
{
    // Read before the roll, because afterwards the bit no longer tells whether the battler was
    // already frozen.
    const bool was_frozen = game.btl_chr_stat[target] & status::frozen;
    BtlStatusIjyouSet(game, target, ailment::frozen, chance);
    // BtlStatusIjyouSet never sets the flag to false, so the caller must have cleared it, as
    // BtlBadStatusSet does.
    if (!game.attack_hit_flg) return;
    game.btl_chr_stat[target] |= status::stop_motion;
    if (!was_frozen) game.btl_chr_flg[target] |= mark::just_frozen;
    BtlStatusCounterSet(game, target, slot::helpless, for_the_whole_battle, for_the_whole_battle);
    show(game, *ailment_of(ailment::frozen), target, wait);
}

// Frostbite on frostbite freezes; the turns that are left count on.
void freeze_over(Rules& game, int target, int chance, int wait)
{
    if (!by_chance(game, BtlStatusIjyouRandomValueGet(game, target, ailment::frostbite, chance))) return;
    // The roll for frostbite has already decided, so the freezing itself is tried as certain.
    // Immunity still refuses it, and then the frostbite stays.
    freeze(game, target, certain, wait);
    if (game.attack_hit_flg) game.btl_chr_stat[target] &= ~status::frostbite;
}

} // namespace

void BtlBadStatusSet(Rules& game, int target, int number, int amount, int chance, int wait, int miss)
{
    // Numbers for lowered stats and for ailments arrive in the same parameter; this range belongs
    // to the stats and has its own path.
    if (number >= stat_mode::agl_down && number <= stat_mode::mnd_down) {
        const int firmness = FarstRoleKoukaGet(game, target, role_ability::firm_stats);
        if (firmness != 0 && by_chance(game, firmness)) return;
        change_stat(game, target, number, amount, wait, usual_turns, miss);
        return;
    }
    game.attack_hit_flg = false;
    const Ailment* ailment = ailment_of(number);
    // A number without an entry in the table changes nothing and leaves the hit flag false.
    if (!ailment) return;
    if (number == ailment::frozen) return freeze(game, target, chance, wait);
    if (number == ailment::frostbite && game.btl_chr_stat[target] & status::frostbite)
        return freeze_over(game, target, chance, wait);

    BtlStatusIjyouSet(game, target, number, chance);
    if (!game.attack_hit_flg) return;
    // A certain paralysis with amount 0 takes 2 turns instead of the usual number, except at the
    // start of a turn. The paralysis that a skill puts on its own user comes with a chance of 100
    // and keeps the usual number.
    const bool short_one =
        number == ailment::paralysis && chance == certain && amount == 0 && game.btl_com_dat != command::turn_start;
    const int turns = short_one ? 2 : ailment->turns;
    BtlStatusCounterSet(game, target, ailment->slot, turns, turns);
    bring_on(game, *ailment, target, wait);
}

void BtlStatusIjyouSet(Rules& game, int battler, int number, int chance)
{
    if (!by_chance(game, BtlStatusIjyouRandomValueGet(game, battler, number, chance))) return;
    // The number is the position of the bit in the state, which is_immune relies on when it shifts
    // by it.
    game.btl_chr_stat[battler] |= 1 << number;
    game.attack_hit_flg = true;
}

namespace {

// Arlo keeps frost from himself and those beside him, Liora curses from those beside her.
bool shielded_by_hero(const Rules& game, int battler, int number)
{
    // Any number other than frostbite looks for Liora, but only a curse passes the last test.
    const int hero = battler_of_hero(game, number == ailment::frostbite ? arlo : liora);
    if (hero < 0 || is_enemy(game, battler)) return false;
    if (number == ailment::frostbite)
        return PassiveParamGet(game, hero, passive::warm_fur) != 0 && (battler == hero || beside(game, hero, battler));
    return number == ailment::curse && PassiveParamGet(game, hero, passive::blessing) != 0 &&
           beside(game, hero, battler);
}

bool is_immune(Rules& game, int battler, int number)
{
    const int state = game.btl_chr_stat[battler];
    if (game.btl_chr_flg2[battler] & mark2::stand_in || shielded_by_hero(game, battler, number)) return true;
    if (soubi_kouka_chk(game, battler, worn::no_ailments) != 0) return true;
    if (number == ailment::frostbite) {
        // Frostbite on frostbite is let through, because the second one freezes; only a battler
        // already frozen is closed to it.
        if (soubi_kouka_chk(game, battler, worn::no_frostbite) != 0 || state & status::frozen) return true;
    } else if (number != ailment::frozen && state >> number & 1) {
        return true;
    }
    if (game.btl_chr_flg3[battler] & mark3::no_ailment) return true;
    // What follows holds only for enemies, and the last test needs an index into their own table.
    if (!is_enemy(game, battler)) return false;
    constexpr int immune_monster = 374;
    return (number == ailment::frozen && !game.normalBtlMode) || IsBtlEnemyTakarabako(game, battler) ||
           game.btl_emy_no[battler - game.btl_ply_max] == immune_monster;
}

// Adds up the percentages that guard a party member and takes them off once: a chance of 80 with a
// guard of 30 becomes 80 - 24 = 56.
int chance_on_ally(Rules& game, int battler, int number, int chance)
{
    const auto worn = [&](worn::Effect effect) { return soubi_kouka_chk(game, battler, effect); };
    int guard = worn(worn::fewer_ailments) + PassiveParamGet3(game, battler, passive::healthy, 0);
    if (worn(worn::fewer_for_all) == 0) guard += soubi_kouka_chk(game, -1, worn::fewer_for_all);
    const int watchdog = battler_of_hero(game, bongo);
    if (watchdog != battler && beside(game, watchdog, battler))
        guard += PassiveParamGet(game, watchdog, passive::good_watch);
    switch (number) {
    case ailment::poison:
        guard += worn(worn::less_poison) + worn(worn::less_but_frostbite) + worn(worn::less_poison_paralysis);
        break;
    case ailment::paralysis:
        guard += worn(worn::less_paralysis) + worn(worn::less_but_frostbite) + worn(worn::less_poison_paralysis);
        break;
    case ailment::curse: guard += worn(worn::less_but_frostbite) + worn(worn::less_curse_frostbite); break;
    case ailment::frostbite: guard += worn(worn::less_curse_frostbite); break;
    // For the seal this protection cuts the chance itself instead of joining the guard, so the two
    // work one after the other: 80 with 25 gives 60, and a guard of 50 then leaves 30.
    case ailment::seal: chance -= chance * worn(worn::less_but_frostbite) / 100; break;
    default: break;
    }
    if (FarstRoleKoukaGet(game, battler, role_ability::fewer_ailments) != 0) guard += 50;
    return chance - chance * guard / 100;
}

// Raises the chance by the sum of the actor's bonuses in percent: 50 with 30 becomes 65.
int chance_on_enemy(Rules& game, int number, int chance)
{
    const int user = actor_of(game);
    int skill =
        soubi_kouka_chk(game, user, worn::more_ailments) + FarstRoleKoukaGet(game, user, role_ability::more_ailments);
    if (number == ailment::frostbite) skill += PassiveParamGet(game, user, passive::deep_frost);
    // Areas from 3 up are the back row, and the place in front is 3 lower: from area 4 it is area
    // 1. The bonus needs a living battler there.
    if (const int area = game.btl_chr_area[user]; area >= 3) {
        const int in_front = BtlAreaChrGet(game, area - 3);
        if (in_front >= 0 && game.btl_chr_hp[in_front] > 0) skill += PassiveParamGet(game, user, passive::from_behind);
    }
    return chance + chance * skill / 100;
}

} // namespace

// The order matters: immunity stops even a certain ailment, a certain one passes the resistance
// bits, and only after that do equipment and passives change the chance.
int BtlStatusIjyouRandomValueGet(Rules& game, int battler, int number, int chance)
{
    if (is_immune(game, battler, number)) return 0;
    if (skill_data(game.selectSkillIdx).effect2 == skill_effect::sure_ailments || chance == certain) return chance;
    if (const Ailment* ailment = ailment_of(number); ailment && game.btl_chr_flg3[battler] & ailment->resistance)
        return 0;
    if (!is_enemy(game, battler)) return chance_on_ally(game, battler, number, chance);
    const int result = chance_on_enemy(game, number, chance);
    // Outside normal battles the chance is halved, 60 to 30, unless it was given as 100 or comes
    // out as exactly 200.
    return game.normalBtlMode || chance == 100 || result == certain ? result : result / 2;
}

// Draws until it meets an ailment the battler has, so each one present is equally likely; with
// none the result is 0. The table must cover the bits of any_ailment, or the loop would not end.
int some_ailment(Rules& game, int battler)
{
    const int present = game.btl_chr_stat[battler] & status::any_ailment;
    int drawn = 0;
    while (present != 0 && !(present & drawn)) drawn = ailments[srnd(game) % ailments.size()].bit();
    return drawn;
}

void BtlAllStatusIjyouSet(Rules& game, int battler, int, int chance, int wait)
{
    constexpr int nearly_certain = 300, turns = 3;
    game.attack_hit_flg = false;
    BtlStatusIjyouSet(game, battler, ailment::paralysis, chance);
    // The paralysis decides for all: if it fails, nothing else is tried.
    if (!game.attack_hit_flg) return;
    BtlStatusCounterSet(game, battler, slot::paralysis, turns, turns);
    // 300 is not the value for certain, so resistance still counts, but a guard of 50 percent
    // leaves 150.
    BtlStatusIjyouSet(game, battler, ailment::poison, nearly_certain);
    BtlStatusCounterSet(game, battler, slot::poison, turns, turns);
    BtlStatusIjyouSet(game, battler, ailment::curse, nearly_certain);
    BtlStatusCounterSet(game, battler, slot::curse, turns, turns);
    BtlRandParameterDownSet(game, battler, -15, 100, wait, 0, 0);
}

void BtlRandomStatusIjyouSet(Rules& game, int battler, int count, int wait)
{
    constexpr int turns = 3;
    constexpr std::array drawn{ailment::paralysis, ailment::frostbite, ailment::poison, ailment::curse, ailment::seal};
    int chosen = 0;
    // More than the five in the list cannot be drawn without repeating, and the inner loop would
    // then search for ever.
    for (int left = std::min<int>(count, drawn.size()); left > 0; --left) {
        int draw;
        do draw = srnd(game) % static_cast<int>(drawn.size());
        while (chosen >> draw & 1);
        // Marked before the attempt: an ailment that fails is not replaced by another draw.
        chosen |= 1 << draw;
        const Ailment& ailment = *ailment_of(drawn[draw]);
        // Must be cleared for each ailment, because the one before may have left it true.
        game.attack_hit_flg = false;
        // Sets the bit directly, so a battler who already has frostbite keeps it here and is not
        // frozen.
        BtlStatusIjyouSet(game, battler, ailment.number, 100);
        if (!game.attack_hit_flg) continue;
        BtlStatusCounterSet(game, battler, ailment.slot, turns, turns);
        bring_on(game, ailment, battler, wait);
    }
}

// No chance is rolled and nothing protects against it; the slot ends after 2 turns.
void frighten(Rules& game, int battler)
{
    BtlChrFlgSet3(game, battler, mark3::flinches);
    BtlStatusCounterSet(game, battler, slot::flinch, 2, 2);
}

void BtlCountDownSet(Rules& game, int battler, int count, int wait, int mode)
{
    // Only mode 0 respects the equipment; with another mode the countdown starts in spite of it.
    if (mode == 0 && is_member(game, battler) && soubi_kouka_chk(game, battler, worn::no_countdown) != 0)
        return MissDrawRequest(game, battler, wait);
    BtlChrFlgSet(game, battler, mark::countdown);
    BtlStatusCounterSet(game, battler, slot::countdown, count, count);
}

// Others.

int BtlHealPowUpValue(Rules& game, int user, int skill)
{
    const int levels = game.btl_chr_add_mnd[user] + game.btl_chr_add_mnd2[user];
    // Roles and equipment are asked only for party members; for others the two levels are the
    // whole bonus.
    if (!is_member(game, user)) return levels;
    return levels + FarstRoleKoukaGet(game, user, role_ability::healing) + soubi_kouka_chk(game, user, worn::healing) +
           SecondRoleKoukaGet(game, user, skill);
}

int BtlChrZokuGet(const Rules& game, int battler)
{
    if (!is_enemy(game, battler)) return battler < 9 ? game.btl_ply_zoku[battler] : 0;
    const int element = game.btl_emy_zoku[battler - game.btl_ply_max];
    // Enemies store a number, which becomes a bit here: element 3 gives 4, and 0 stays 0 for none.
    // The party's value is returned as it is stored.
    return element > 0 ? 1 << (element - 1) : 0;
}

// Puts a battler back to its kept values. With a death_mode other than 0 a few marks survive,
// among them those for revival; with 0 the marks go completely.
void BtlChangeParameterClear(Rules& game, int battler, int death_mode)
{
    constexpr int lasting2 = mark2::strikes_back | mark2::fast | mark2::untouchable | mark2::big | mark2::doll |
                             mark2::may_flee | mark2::strikes_all;
    constexpr int lasting3 = mark3::granted_revival | mark3::bought_revival;
    game.btl_chr_flg[battler] &= death_mode ? mark::revives : 0;
    game.btl_chr_flg2[battler] &= death_mode ? lasting2 : 0;
    game.btl_chr_flg3[battler] &= death_mode ? lasting3 : 0;
    // Ailments and arrows go together, so the levels must be set to 0 below to stay in step with
    // them.
    game.btl_chr_stat[battler] = 0;
    for (auto* changes : {&game.btl_chr_add_str, &game.btl_chr_add_def, &game.btl_chr_add_agl, &game.btl_chr_add_mnd,
                          &game.btl_chr_add_mdef, &game.btl_chr_add_str2, &game.btl_chr_add_def2,
                          &game.btl_chr_add_agl2, &game.btl_chr_add_mnd2, &game.btl_chr_add_mdef2, &game.btl_chr_atk2,
                          &game.btl_chr_def2, &game.btl_chr_mnd2, &game.btl_chr_mdef2, &game.btl_chr_agl2})
        (*changes)[battler] = 0;
    game.btl_chr_alpha[battler] = 100;
    game.btl_chr_alpha_now[battler] = 1;
    game.btl_chr_atk[battler] = game.btl_chr_atk_keep[battler];
    game.btl_chr_def[battler] = game.btl_chr_def_keep[battler];
    game.btl_chr_mnd[battler] = game.btl_chr_mnd_keep[battler];
    game.btl_chr_mdef[battler] = game.btl_chr_mdef_keep[battler];
    game.btl_chr_agl[battler] = game.btl_chr_agl_keep[battler];
    // The slots are emptied as well, since nothing is left that they could count for.
    game.btl_chr_stat_counter[battler].fill(0);
    game.btl_stat_chk_start_cnt[battler].fill(0);
    game.btl_stat_chk_max_cnt[battler].fill(0);
}
