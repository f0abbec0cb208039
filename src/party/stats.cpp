/*
 * Keeps each stat as three stored parts: what the level gives, what was gained for good, and what
 * the outfit adds. worn_gains computes the last from the other two, and all_stat_add stores it, so
 * it has to run again when the outfit or another part changes. chr_para_get reads the stored
 * parts, while shown_stats_in computes the outfit's share afresh and writes nothing, which lets
 * stats_if_worn try a piece on. Worn effects and passive skills are looked up by place in the
 * formation.
 */
#include "party/stats.h"

#include "core/table.h"
#include "data/growth.h"
#include "data/skills.h"

#include <algorithm>

namespace {

constexpr int heroes = 4, curve_end = 98;
constexpr std::array<int, stat_count> most{99999, 9999, 9999, 9999, 9999, 9999};

// A stat is the sum of three parts.
enum Part { from_level, lasting, from_equipment };

// Maximum HP can reach 99999, more than a short holds, so it is split over a low and a high word.
// The stats table begins at str, hence the shifted index.
int part(const Rules& game, int character, int stat, Part which)
{
    const auto& words = game.scr_hensu;
    if (stat == max_hp) return sint_get2(words, word.max_hp_low[which][character], word.max_hp_high[which][character]);
    return words[stat == max_mp ? word.max_sp[which][character] : word.stats[stat - str][which][character]];
}

void set_part(Rules& game, int character, int stat, Part which, int value)
{
    auto& words = game.scr_hensu;
    if (stat == max_hp)
        sint_set2(words, word.max_hp_low[which][character], word.max_hp_high[which][character], value);
    else
        words[stat == max_mp ? word.max_sp[which][character] : word.stats[stat - str][which][character]] =
            static_cast<short>(value);
}

int without_equipment(const Rules& game, int character, int stat)
{
    return part(game, character, stat, from_level) + part(game, character, stat, lasting);
}

int total(const Rules& game, int character, int stat)
{
    return without_equipment(game, character, stat) + part(game, character, stat, from_equipment);
}

int current_hp(const Rules& game, int character)
{
    return sint_get2(game.scr_hensu, word.hp_low[character], word.hp_high[character]);
}

void set_current_hp(Rules& game, int character, int hp)
{
    sint_set2(game.scr_hensu, word.hp_low[character], word.hp_high[character], hp);
}

void lower_current_mp(Rules& game, int character)
{
    short& mp = game.scr_hensu[word.sp[character]];
    mp = static_cast<short>(std::min<int>(mp, total(game, character, max_mp)));
}

// Mode 1 counts the item's own strength, mode 2 that of its record, and other modes both. An item
// from outside the store counts 0.
int piece_value(const Rules& game, const PieceStore& store, Piece piece, int mode)
{
    if (!is_in(store, piece.item)) return 0;
    return (mode == 2 ? 0 : piece_strength(piece.item)) +
           (mode == 1 ? 0 : strength_of_record(game, store, piece.record));
}

int weapon_value(const Rules& game, const Outfit& outfit, int mode)
{
    return piece_value(game, weapons, outfit.slots[0], mode);
}

// Part 0 the body, 1 the head, -1 both.
int armour_value(const Rules& game, const Outfit& outfit, int mode, int which)
{
    // which 1 skips slot 1 and which 0 skips slot 2; -1 matches neither, so both are added.
    int sum = 0;
    for (int slot = 1; slot <= 2; ++slot)
        if (which != 2 - slot) sum += piece_value(game, armour, outfit.slots[slot], mode);
    return sum;
}

// A skill counts if it is mastered and its role is one of the character's own ten. The values are
// points, not percentages.
std::array<int, stat_count> passive_gains(const Rules& game, int character)
{
    std::array<int, stat_count> gains{};
    for (const auto& [skill, stat] : stat_skills)
        if (SkillRoleGet(skill) / 10 == character && IsSkillMaster(game, character, skill))
            gains[stat] += skill_data(skill).value;
    return gains;
}

// A total of more than nothing gives at least one point for each piece that took part, and so does -1 %.
int with_floor(int value, int pieces, int sum) { return sum > 0 || sum == -1 ? std::max(value, pieces) : value; }

}

Outfit outfit_of(const Rules& game, int character)
{
    Outfit outfit;
    for (int slot = 0; slot < 6; ++slot) outfit.slots[slot] = worn_piece(game, slot, character);
    return outfit;
}

WornGains worn_gains(const Rules& game, int character, const Outfit& outfit)
{
    // Columns 0 to 5 follow Stat, 6 is attack and 7 defence. pieces counts the pieces that touch a
    // column, for with_floor.
    std::array<int, 8> percent{}, pieces{};
    for (const Piece& piece : outfit.slots) {
        const auto columns = row_or(equ_up_stat_tbl, piece.item - weapons.first_item);
        for (std::size_t k = 0; k < columns.size(); ++k) {
            percent[k] += columns[k];
            pieces[k] += columns[k] != 0;
        }
    }
    for (int& p : percent) p = std::max(p, -100);

    WornGains gains{};
    const auto passive = passive_gains(game, character);
    for (int stat = 0; stat < stat_count; ++stat) {
        // Percentages are taken from the parts without equipment, so storing the gains and
        // computing them again doesn't compound them.
        const int own = without_equipment(game, character, stat);
        const int more = passive[stat] + static_cast<int>(static_cast<long>(percent[stat]) * own / 100);
        // With 20 of its own and one piece of 3 %, 20 * 3 / 100 rounds to 0 and the floor makes it
        // 1. At 9950 strength, 10 % would add 995, but the cap leaves 49.
        gains.stats[stat] = std::min(with_floor(more, pieces[stat], passive[stat] + percent[stat]), most[stat] - own);
    }
    // Reads the finished gains for str and vit, so the loop above has to come first.
    const auto bonus = [&](int k, int sum) { return with_floor(percent[k] * sum / 100, pieces[k], percent[k]); };
    const int strength = without_equipment(game, character, str) + gains.stats[str];
    gains.attack = bonus(6, strength + weapon_value(game, outfit, 3));
    const int toughness = without_equipment(game, character, vit) + gains.stats[vit];
    // Without body armour, a head piece adds nothing to the base of the defence bonus.
    const bool dressed = is_in(armour, outfit.slots[1].item);
    gains.defence = bonus(7, toughness + (dressed ? armour_value(game, outfit, 3, -1) : 0));
    return gains;
}

ShownStats shown_stats_in(const Rules& game, int character, const Outfit& outfit)
{
    const WornGains gains = worn_gains(game, character, outfit);
    const auto sum = [&](int stat) { return without_equipment(game, character, stat) + gains.stats[stat]; };
    const auto shown = [&](int stat) { return std::min(sum(stat), most[stat]); };
    const int attack =
        is_in(weapons, outfit.slots[0].item) ? weapon_value(game, outfit, 3) + sum(str) + gains.attack : 0;
    const int defence = armour_value(game, outfit, 3, -1) + sum(vit) + gains.defence;
    return {shown(max_hp), attack, defence, shown(str), shown(vit), shown(intelligence), shown(spd)};
}

ShownStats shown_stats(const Rules& game, int character)
{
    return shown_stats_in(game, character, outfit_of(game, character));
}

ShownStats stats_if_worn(const Rules& game, int character, int slot, int piece)
{
    Outfit outfit = outfit_of(game, character);
    outfit.slots.at(slot) = chosen_piece(piece);
    return shown_stats_in(game, character, outfit);
}

// Relies on the equipment part stored by all_stat_add. Attack and defence add the pieces to the
// stat but leave out the stored percentage bonus. An unknown mode gives 0.
int chr_para_get(const Rules& game, int character, int mode)
{
    const auto capped = [&](int stat) { return std::min(total(game, character, stat), most[stat]); };
    const auto with_piece = [&](int stat, int value) { return std::min(total(game, character, stat) + value, 9999); };
    switch (mode) {
    case para::attack: return with_piece(str, get_equ_wep_atk(game, character, 3, -1));
    case para::defence: return with_piece(vit, get_equ_amr_def(game, character, 3, -1));
    case para::str: return capped(str);
    case para::vit: return capped(vit);
    case para::intelligence: return capped(intelligence);
    case para::spd: return capped(spd);
    case para::hp: return std::min(current_hp(game, character), most[max_hp]);
    case para::mp: return std::min<int>(game.scr_hensu[word.sp[character]], most[max_mp]);
    case para::max_hp: return capped(max_hp);
    case para::max_mp: return capped(max_mp);
    default: return 0;
    }
}

// Growth follows the curve's percentage up to row 98, and each level beyond adds a fixed step:
// level 100 takes row 98 and two steps. HP and MP have their own step, and the other stats share
// the third.
int lv_base_data_get(int stat, int character, int level)
{
    const auto& curve = stat_tbl[std::clamp(level, 0, curve_end)];
    const int after_curve = std::max(0, level - curve_end) * chr_lv100_parameter[std::min(stat, 2)];
    return chr_stat_hosei.at(character).at(stat) + lvup_par_tbl[character][stat] * curve[stat] / 100 + after_curve;
}

// Other modes work the level part out from the curve, so one that stat_add_set cut down is not
// used.
int get_stat(const Rules& game, int character, int stat, int mode)
{
    if (mode == 0) return total(game, character, stat);
    if (mode == 2) return without_equipment(game, character, stat);
    return lv_base_data_get(stat, character, game.scr_hensu[word.level[character]]) +
           part(game, character, stat, lasting);
}

// The part from the level gives way when the sum grows too large.
void stat_add_set(Rules& game, int character, int stat, int value, int mode)
{
    if (stat < 0 || stat >= stat_count) return;
    // A lasting part of 4000 beside a level part of 7000 passes 9999, so the level part becomes
    // 5999.
    const auto yield_to = [&](int others) {
        if (part(game, character, stat, from_level) + others > most[stat])
            set_part(game, character, stat, from_level, most[stat] - others);
    };
    const int gained = part(game, character, stat, lasting);
    if (mode == 0) {
        set_part(game, character, stat, lasting, value);
    } else if (mode == 1) {
        set_part(game, character, stat, lasting, gained + value);
        // Has to come before all_stat_add, which takes its percentages from the level part. That
        // call also refills HP.
        yield_to(part(game, character, stat, lasting));
        all_stat_add(game, character, 0);
    } else if (stat >= str && character < heroes) {
        set_part(game, character, stat, from_level,
                 lv_base_data_get(stat, character, game.scr_hensu[word.level[character]]));
    }
    // Counts equipment too, because outside mode 1 its stored part was not fitted to the new sum.
    yield_to(part(game, character, stat, lasting) + part(game, character, stat, from_equipment));
    if (stat == max_hp)
        set_current_hp(game, character, std::min(current_hp(game, character), total(game, character, max_hp)));
    if (stat == max_mp) lower_current_mp(game, character);
}

// Adding 0 leaves the lasting part alone; the call is there for the cap and a fresh equipment
// part.
void set_level_stat(Rules& game, int character, int stat, int level)
{
    set_part(game, character, stat, from_level, lv_base_data_get(stat, character, level));
    stat_add_set(game, character, stat, 0, 1);
}

// With hp_mode 0, HP is refilled to the maximum but MP is merely lowered if it exceeds its own.
// Both read the totals, so the equipment part must be stored first. Other values leave current HP
// and MP untouched.
void all_stat_add(Rules& game, int character, int hp_mode)
{
    const WornGains gains = worn_gains(game, character, outfit_of(game, character));
    for (int stat = 0; stat < stat_count; ++stat) set_part(game, character, stat, from_equipment, gains.stats[stat]);
    game.scr_hensu[word.attack_bonus[character]] = static_cast<short>(gains.attack);
    game.scr_hensu[word.defence_bonus[character]] = static_cast<short>(gains.defence);
    if (hp_mode != 0) return;
    set_current_hp(game, character, chr_para_get(game, character, para::max_hp));
    lower_current_mp(game, character);
}

int get_equ_wep_atk(const Rules& game, int character, int mode, int hand)
{
    const Outfit outfit = outfit_of(game, character);
    if (hand > 0 || !is_in(weapons, outfit.slots[0].item)) return 0;
    if (mode != 0) return weapon_value(game, outfit, mode);
    return weapon_value(game, outfit, 3) + total(game, character, str) + game.scr_hensu[word.attack_bonus[character]];
}

// Unlike a missing weapon, missing armour still leaves vit and the bonus in mode 0. The parameter
// hides the function part here.
int get_equ_amr_def(const Rules& game, int character, int mode, int part)
{
    const Outfit outfit = outfit_of(game, character);
    if (mode != 0) return armour_value(game, outfit, mode, part);
    return armour_value(game, outfit, 3, part) + total(game, character, vit) +
           game.scr_hensu[word.defence_bonus[character]];
}

int soubi_kouka_chk(Rules& game, int slot, worn::Effect effect, int mode)
{
    constexpr int asked = 5; // slots of pieces
    const bool members_only = game.battle_flg && mode != 3;
    if (members_only && slot >= game.btl_ply_max - game.btl_ply_kara_num) return 0;
    int sum = 0;
    bool found = false;
    for (int i = slot < 0 ? 0 : slot; i <= (slot < 0 ? 5 : std::min(slot, 5)); ++i) {
        const int character = game.scr_hensu[word.formation[i]];
        if (character < 0 || character >= wearers) continue;
        for (int worn = 0; worn < asked; ++worn) {
            const int item = game.scr_hensu[word.worn[worn][character]];
            const WornEffects& effects = worn_effects(item);
            if (effects.first.code != effect && effects.second.code != effect) continue;
            // If both effects of a piece carry the code, the first one's value counts. The last
            // matching piece stays in kouka_hatudou_soubi.
            sum += effects.first.code == effect ? effects.first.value : effects.second.value;
            game.kouka_hatudou_soubi = static_cast<short>(item);
            found = true;
        }
    }
    // Effects of 10 and 15 give 25. A sum of 0 becomes 1, so callers can tell a worn effect from
    // none.
    return found && sum == 0 ? 1 : sum;
}

int PassiveParamGet2(const Rules& game, int slot, int skill, int also_out_of_battle)
{
    const bool all = !game.battle_flg || also_out_of_battle & 1;
    if (slot < 0 || slot > 5 || (!all && slot >= game.btl_ply_max - game.btl_ply_kara_num)) return 0;
    const int character = game.scr_hensu[word.formation[slot]];
    return IsSkillMaster(game, character, skill) ? skill_data(skill).value : 0;
}
