// How hard a blow lands: attack against defence, then one sum of percentages, a critical hit and the dice.
#include "battle/rules/damage.h"

#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage_terms.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "data/damage_bonuses.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "extras/extras.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <array>
#include <bit>

namespace {

constexpr int hard_defence = 125; // of a hard target, once it is pierced

long within_limits(long damage) { return std::clamp(damage, 1L, most_damage); }
// A defence of 0 gives 0 instead of dividing by it; within_limits later raises that to 1.
long share(long part, long whole) { return whole == 0 ? 0 : part / whole; }

// A target with a defence below 0 is hard: only critical blows and a few skills get through.
struct Defence {
    long value;
    // From 0 up, BtlBaceDamageGet returns it at once, without percentages, critical bonus or dice.
    // -1 means the formula runs with value.
    long damage = -1; // counted already
};
Defence defence_against(const Blow& b)
{
    Rules& game = b.game;
    // The kind of blow isn't asked, so magic has to get past a hard target as well. The second
    // defence term counts only for targets that aren't hard.
    const int defence = game.btl_chr_def[b.target];
    if (defence >= 0) return {defence + game.btl_chr_def2[b.target]};
    if (b.is_critical() || b.worn(worn::pierces_shells) != 0) return {hard_defence};
    if (b.skill.effect == skill_effect::hurts_the_hard) return {0, b.skill.value};
    if (b.skill.effect == skill_effect::pierces_the_hard) return {hard_defence};
    // Rolls of 70 to 99 scratch the target for 1 damage; the other 70 in 100 are a miss, which
    // also clears attack_hit_flg.
    if (srnd(game) % 100 > 69) return {0, 1};
    game.attack_hit_flg = false;
    return {0, 0};
}

long fixed_damage(const Rules& game, int choice)
{
    constexpr std::array by_difficulty{99'999L, 200'000L, 999'999L, 2'000'000L};
    // Only choice 3 depends on the difficulty; any level above 3 uses the last entry.
    if (choice == 0) return 5'000;
    if (choice != 3) return 99'999;
    return by_difficulty[std::min<int>(game.scr_flg[flag.difficulty], 3)];
}

// Damage that no stat decides; -1 when the formula does.
long damage_apart_from_stats(const Blow& b)
{
    Rules& game = b.game;
    const int target = b.target, value = b.skill.value;
    const bool sturdy = game.btl_chr_flg[target] & mark::sturdy;
    const bool can_be_cut = game.normalBtlMode || b.on_party; // not the great foes of the story
    // A value of 30 takes 300 from 1,000 HP, or 150 if the target is a sturdy member.
    const auto share_of = [&](long hp) {
        const long damage = within_limits(hp * value / 100);
        return b.on_party && sturdy ? damage / 2 : damage;
    };
    switch (b.skill.effect) {
    // Where HP can't be cut by share, -1 sends the skill on to the ordinary formula, so it still
    // strikes by its user's stats.
    case skill_effect::share_of_hp: return can_be_cut ? share_of(game.btl_chr_hp_write[target]) : -1;
    case skill_effect::share_of_full_hp: return can_be_cut ? share_of(game.btl_chr_hp_max[target]) : -1;
    case skill_effect::own_hp_as_damage: return game.btl_chr_hp_write[b.user];
    // A sturdy target takes a twentieth: 99,999 becomes 4,999.
    case skill_effect::fixed_damage: return fixed_damage(game, value) / (sturdy ? 20 : 1);
    case skill_effect::to_the_brink:
        // value is the chance in per cent. The roll comes first, so a random number is used up
        // even against a foe that can't be cut.
        if (srnd(game) % 100 >= value || !can_be_cut) return -1;
        game.hinshi_hit_flg = true;
        if (value != 100) BtlMessageReq(game, u"急所に当たった！！", u"", 60);
        // Leaves exactly 1 HP: a target with 250 takes 249.
        return game.btl_chr_hp_write[target] - 1;
    default: return -1;
    }
}

long base_damage(const Blow& b, long defence)
{
    // Attack squared over defence: 200 against 100 gives 400, so doubling the attack quadruples
    // the damage. Berserk adds 40 per cent before any share of mind is added, so that share isn't
    // raised.
    const Rules& game = b.game;
    long attack = game.btl_chr_atk[b.user] + game.btl_chr_atk2[b.user];
    if (game.btl_chr_flg2[b.user] & mark2::berserk) attack += 4 * attack / 10;
    const long mind = game.btl_chr_mnd[b.user] + game.btl_chr_mnd2[b.user];
    if (b.skill.effect == skill_effect::strikes_with_mind) attack += mind * b.skill.value / 100;
    // Magic squares mind against magic defence instead and ignores the defence passed in, even the
    // one set for a pierced target.
    if (b.kind == Blow::magic || (b.with_skill && b.skill.effect2 == skill_effect::magic_blow))
        return share(mind * mind, game.btl_chr_mdef[b.target] + game.btl_chr_mdef2[b.target]);
    attack += b.worn(worn::attack_by_mind) * mind / 100;
    return share(attack * attack, defence);
}

} // namespace

long BtlBaceDamageGet(Rules& game, int user, int target, int kind)
{
    // Defence goes first because it can settle the blow by itself; then come the damages no stat
    // decides. Only what remains gets the percentages, the critical bonus and the spread, in that
    // order.
    const Blow b{game, user, target, kind};
    const Defence defence = defence_against(b);
    if (defence.damage >= 0) return defence.damage;
    if (const long damage = damage_apart_from_stats(b); damage >= 0) return damage;

    long damage = BtlDamageChangeKoukaChk(game, user, target, base_damage(b, defence.value), kind);
    if (b.is_critical()) {
        // 400 damage becomes 500 with an ordinary critical, or 640 with a great one and gear worth
        // 10.
        damage +=
            damage * ((b.skill.effect == skill_effect::great_critical ? 50 : 25) + b.worn(worn::critical_damage)) / 100;
        // Skills that strike several times don't ask for the label here.
        if (game.btl_com_dat == command::attack || !IsBtlSkillMultiAttackType(game.selectSkillIdx))
            BtlDamageReqCtrl(game, target, 0, damage::critical_label, 8, 0, 0, -1);
    }
    // 400 has a spread of 40, so the dice give 360 to 440. Below 10 the spread is 0, and the + 1
    // keeps the remainder from dividing by zero.
    const long spread = damage / 10;
    return within_limits(damage + srnd(game) % (2 * spread + 1) - spread);
}

long BtlDamageChangeKoukaChk(Rules& game, int user, int target, long damage, int kind)
{
    const Blow b{game, user, target, kind};
    int change = damage_change(b);
    // Past -70 only a tenth of the rest counts: -170 becomes -80.
    if (change < -70) change = (change + 70) / 10 - 70; // however well guarded, some of it gets through
    damage += damage * change / 100;
    if (game.btl_chr_flg2[user] & mark2::stand_in) damage /= 2;
    if (b.on_party && game.btl_chr_flg[target] & mark::sturdy) damage /= 2;
    return within_limits(damage);
}

int BtlComboDamageUpGet(const Rules& game, int hits)
{
    if (hits < 1) return 0;
    // Each full 5 hits add 2 per cent, and each full 25 move one entry along the table. The cap at
    // 200 keeps the index at 8 or below.
    const int counted = std::min(hits, 200);
    const int bonus = 2 * (counted / 5) + hitDamageBonus[counted / 25];
    const Skill& skill = skill_data(game.selectSkillIdx);
    return skill.effect == skill_effect::likes_combos ? bonus + bonus * skill.value / 100 : bonus;
}

int BtlNormalAttackDamageUpChk(Rules& game, int user, int)
{
    // Enemies get nothing; the target is not looked at.
    return is_member(game, user) ? soubi_kouka_chk(game, user, worn::normal_damage) : 0;
}

// Elements.

int BtlEmySkillZokuGet(const Rules& game, int battler, int skill)
{
    const int enemy = battler - game.btl_ply_max;
    // An enemy's own element replaces that of its physical skills. It is numbered from 1 and
    // turned into a bit, so 3 becomes 4; 0 leaves the skill's element.
    if (enemy >= 0 && BtlSkillModeGet(skill) == physical_skill_command && game.btl_emy_zoku[enemy] > 0)
        return 1 << (game.btl_emy_zoku[enemy] - 1);
    return skill_data(skill).element;
}

int BtlZokuseiDamageChangeChk(Rules& game, int, int target, int elements)
{
    if (elements == 0) return 0;
    constexpr int weaknesses_hit = 15;
    // The whole value must match, not just one bit, so a blow of two elements misses a weakness to
    // one of them.
    const bool weak = BtlChrZokuGet(game, target) == elements;
    // Asking has a side effect: each call that finds a weakness adds to the mission counter, so
    // don't call it merely to preview a blow.
    if (weak) PanelMissionCounterAdd(game, weaknesses_hit, 1);
    const int enemy = target - game.btl_ply_max;
    const bool picky =
        enemy >= 0 && game.monster_dat_tbl[enemy][monster_column::traits] & monster_trait::elements_matter;
    if (picky) return weak ? 50 : -50;
    return weak ? 33 : 0;
}

// Counting.

int BtlTargetCountGet(const Rules& game)
{
    // One bit for each battler, so a target listed twice counts once: 4, 4 and 5 make 2.
    int found = 0;
    for (int i = 0; i < game.tag_set_idx_max; ++i)
        if (const int target = game.btl_tag_set_tbl[i]; target >= 0 && target < game.btl_chr_max) found |= 1 << target;
    return std::popcount(static_cast<unsigned>(found));
}

int BtlEmyAreaPlacedCount(const Rules& game, int battler)
{
    // Counts cells, so an enemy entered in several gives more than 1, and one not on the grid
    // gives 0.
    const auto& cells = game.area_emy_idx_tbl;
    return static_cast<int>(std::count(cells.begin(), cells.end(), battler));
}

long BtlDamageOverflowChk(long damage, int mode)
{
    // Mode 1 lets 0 and below through; other modes raise them to 1. The upper limit holds in both.
    damage = std::min(damage, most_damage);
    return mode == 1 ? damage : std::max(damage, 1L);
}

long BtlDamageOverflowChk2(long damage, int mode)
{
    // The same for amounts that hurt by being negative: -2,000,000,000 becomes -999,999,999, and 0
    // becomes -1 unless mode is 1.
    const long size = std::min(-damage, most_damage);
    return size <= 1 && mode != 1 ? -1 : -size;
}

// Kinds of skills.

bool IsIllegalButuriSkillType(int skill)
{
    return std::find(bskillTypeTbl.begin(), bskillTypeTbl.end(), skill) != bskillTypeTbl.end();
}

bool IsIllegalMagicSkillType(int skill)
{
    constexpr int magic_without_a_sign = 315;
    return skill == magic_without_a_sign;
}

bool IsBtlSkillRepeatOk(int skill)
{
    // Both effects are looked up, so a single one from the table is enough to forbid repeating.
    const Skill& row = skill_data(skill);
    const auto never_repeated = [](skill_effect::Kind effect) {
        return std::ranges::count(non_rep_skl_tbl, static_cast<short>(effect)) != 0;
    };
    return !is_divine_skill(skill) && !IsSupportTypeSkill(skill) && !never_repeated(row.effect) &&
           !never_repeated(row.effect2);
}
