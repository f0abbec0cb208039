// Experience becomes levels, role points become role levels, and both become stats.
#include "data/growth.h"
#include "core/table.h"
#include "data/roles.h"
#include "extras/extras.h"
#include "party/party.h"
#include "party/stats.h"

#include <algorithm>

namespace {

constexpr int heroes = 4, last_level = 998, front = 4;
constexpr int missions_of_role_level[]{24, 45};

// Slots behind the front give -1 as well, so callers need only test for a negative result.
int hero_in(const Rules& game, int slot) // -1 for guests, who do not grow
{
    const int character = slot >= 0 && slot < front ? game.scr_hensu[word.formation[slot]] : -1;
    return character < heroes ? character : -1;
}

// What worn pieces add at each level.
struct LevelEffect {
    worn::Effect effect;
    int sign;
    Stat first, second; // the same: one stat
};
// A sign of -1 makes the effect's value a loss at each level.
constexpr std::array<LevelEffect, 5> level_effects{{{worn::level_hp, 1, max_hp, max_hp},
                                                    {worn::level_str_vit, 1, str, vit},
                                                    {worn::level_int_spd, 1, intelligence, spd},
                                                    {worn::level_str_less, -1, str, str},
                                                    {worn::level_int_less, -1, intelligence, intelligence}}};

// Worn effects are asked for by formation slot and not by character, so someone outside the
// formation gets nothing.
void apply_level_effects(Rules& game, int character)
{
    const int slot = tairetu_idx_get(game, character);
    if (slot < 0) return;
    for (const auto& [effect, sign, first, second] : level_effects) {
        const int value = sign * soubi_kouka_chk(game, slot, effect, 3);
        if (value == 0) continue;
        stat_add_set(game, character, first, value, 1);
        // Without this test an effect on a single stat would be added twice.
        if (second != first) stat_add_set(game, character, second, value, 1);
    }
}

int role_points_needed(int role, int level)
{
    return row_or(ply_next_skill_lv, level - 1 + roleClassLvOfsTbl[role_class(role)]);
}

}

// Levels below 98 have an entry each; later ones share one per hundred, so 98 to 198 read entry 0
// and 199 reads entry 1. At the last level nothing more is needed.
int GetNextExp(int level)
{
    if (level < 0 || level >= last_level) return 0;
    if (level < 98) return ply_next_lv[level];
    return ply_next_lv2[std::clamp((level - 99) / 100, 0, 8)];
}

// The word holds what is still missing, so experience is subtracted. With 30 missing and 100
// gained, 70 are left over; if the next two levels need 50 and 60, two levels are counted and 40
// are missing. The level itself stays as it is until ResultLvUp raises it, one per call.
int exp_dat_set(Rules& game, int slot, int exp)
{
    const int c = hero_in(game, slot);
    if (c < 0) return 0;
    auto& words = game.scr_hensu;
    sbyte& pending = game.lvup_cnt[0][slot];
    const int before = pending;
    int missing = sint_get(words, word.exp[2 * c]) - exp;
    while (missing < 1) {
        if (words[word.level[c]] + pending >= last_level) {
            missing = 0;
            break;
        }
        // The counter is a signed byte and would overflow past 127.
        if (pending == 127) break; // the rest waits for the next battle
        ++pending;
        missing += GetNextExp(words[word.level[c]] + pending);
    }
    sint_set(words, word.exp[2 * c], missing);
    return pending - before;
}

void ResultLvUp(Rules& game, int slot)
{
    const int c = hero_in(game, slot);
    if (c < 0) return;
    short& level = game.scr_hensu[word.level[c]];
    level = static_cast<short>(std::min(level + 1, last_level));
    lvup_dat_set(game, c, 1);
    // Needs the old battle maximum, so it must come before btl_chr_sp_max is renewed, and after
    // lvup_dat_set has raised the stats.
    const int sp_gained = chr_para_get(game, c, para::max_mp) - game.btl_chr_sp_max[slot];
    game.btl_chr_hp_max[slot] = game.btl_chr_hp[slot] = game.btl_chr_hp_write[slot] =
        chr_para_get(game, c, para::max_hp);
    game.btl_chr_sp_max[slot] = chr_para_get(game, c, para::max_mp);
    // Below difficulty 2 a level fills SP. From 2 on only the growth of the maximum is added: 40
    // of 100 becomes 50 of 110.
    if (game.scr_flg[flag.difficulty] < 2) {
        game.btl_chr_sp[slot] = game.btl_chr_sp_write[slot] = game.btl_chr_sp_max[slot];
    } else {
        game.btl_chr_sp[slot] += sp_gained;
        game.btl_chr_sp_write[slot] += sp_gained;
    }
    game.scr_hensu[word.sp[c]] = static_cast<short>(game.btl_chr_sp[slot]);
}

// Reads the level word, so the level must be raised before the call. Mode 1 adds what worn pieces
// give, mode 2 starts the count to the next level afresh, and other values do neither.
void lvup_dat_set(Rules& game, int character, int mode)
{
    if (character < 0 || character >= heroes) return;
    auto& words = game.scr_hensu;
    const int level = words[word.level[character]];
    for (int stat = 0; stat < stat_count; ++stat) set_level_stat(game, character, stat, level);
    if (mode == 2) sint_set(words, word.exp[2 * character], GetNextExp(level));
    if (mode == 1) apply_level_effects(game, character);
    // Comes after the stats and worn effects, because HP is filled to the new maximum.
    sint_set2(words, word.hp_low[character], word.hp_high[character], chr_para_get(game, character, para::max_hp));
    words[word.skill_gauge[character]] = full_skill_gauge;
}

int rp_dat_set(Rules& game, int slot, int role_slot, int points)
{
    const int c = hero_in(game, slot);
    // Role slots lie in blocks of four characters: character 2 with role slot 1 reads index 6.
    const int role = c < 0 ? -1 : game.scr_hensu[word.role_slot[c + 4 * role_slot]];
    if (role < 0 || role >= word.role_level.length) return 0;
    auto& words = game.scr_hensu;
    const int exp_word = word.role_exp[2 * role];
    sint_add(words, exp_word, points);
    int levels = 0;
    // Unlike experience, role points count upwards, and a level takes more than the needed points,
    // not just as many. With 250 points and needs of 100 and then 120, two levels are gained and
    // 30 points remain.
    for (int needed; sint_get(words, exp_word) > (needed = role_points_needed(role, RoleLvGet(game, role)));) {
        if (RoleLvGet(game, role) >= RoleMaxLvGet(game, role)) {
            // At the highest level surplus points are dropped, which also ends the loop.
            sint_set(words, exp_word, 0);
            break;
        }
        sint_add(words, exp_word, -needed);
        ++words[word.role_level[role]];
        ++game.role_lvup_cnt[slot][role_slot];
        ++levels;
        for (const auto& [stat, amount] : role_add_stat_tbl[role]) stat_add_set(game, c, stat, amount, 1);
        for (const int mission : missions_of_role_level) PanelMissionCounterSet(game, mission, RoleLvGet(game, role));
    }
    // Asked once after all levels are in, so it sees the final role level.
    if (levels > 0) magic_master_chk(game, slot, role, 0);
    return levels;
}

// Rounds down: levels 10, 11 and 13 give 11. An empty party gives 0 instead of dividing by zero.
int ChrLvAverageGet(const Rules& game)
{
    const int members = player_num_get(game);
    int sum = 0;
    for (int i = 0; i < members; ++i) sum += game.scr_hensu[word.level[party_member(game, i)]];
    return members ? sum / members : 0;
}
