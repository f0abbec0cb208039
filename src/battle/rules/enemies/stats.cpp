// How strong an enemy is: shares of what its level has, by difficulty, and what makes it one of its kind.
#include "battle/rules/enemies/making.h"
#include "core/random.h"
#include "core/table.h"
#include "data/bestiary.h"
#include "data/encounters.h"
#include "data/enemy_groups.h"
#include "data/skills.h"

#include <algorithm>
#include <limits>

// Builds the enemy side of a battle and works out how strong each enemy is. BtlEmySet turns the
// chosen group into records and slightly varied levels, and BtlEmyDataGet turns a percentage and a
// level into a real amount. For the battler itself, rates_at gathers the difficulty percentages,
// with an extra for some large monsters, and strengthened applies them to the record. Records in
// monster_dat_tbl are shared by slot with the code that thinks, pays and revives.
void BtlEmySet(Rules& game)
{
    int enemy = 0;
    for (short& monster : game.now_monster_group_tbl) {
        // Empty places are skipped without using up a slot, so enemies stand in the tables without
        // gaps: a group of 5, -1, 9 fills slots 0 and 1.
        if (monster < 0) continue;
        // The loop variable is a reference, so an unknown number is also replaced by 0 in the
        // group table itself.
        if (monster >= monster_count) monster = 0;
        game.monster_dat_tbl[enemy] = monster_record(monster);
        game.btl_emy_lv[enemy++] = static_cast<short>(monster_data(monster).level + BtlEmyRandomLvGet(game));
    }
}

void BtlEmyNakamaYobuDataSet(Rules& game, int monster) { game.monster_dat_tbl_uni = monster_record(monster); }

int BtlEmyDataGet(int percent, int level, int mode)
{
    // Levels past the last row take that row plus a fixed gain per level above it: ten levels
    // above add ten times emy_lv100_parameter[mode], cut to a whole number.
    const int last = static_cast<int>(emy_stat_tbl.size()) - 1, above = std::max(level - last, 0);
    const long base = row(emy_stat_tbl, std::clamp(level, 0, last))[mode] +
                      static_cast<int>(emy_lv100_parameter[mode] * static_cast<float>(above));
    constexpr long most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(base * percent / 100, -most, most));
}

int BtlEmyNanidoChangeStatusGet(const Rules& game, int level, int mode, int bonus)
{
    constexpr std::array tables{&game_lv_late, &game_lv_spd_late, &game_lv_def_late};
    constexpr std::array bonuses{100, 50, 75};
    constexpr int normal = 1, first_hard = 2, first_harder_level = 3, first_level = 15, last_level = 25;
    if (mode < 0 || mode >= static_cast<int>(tables.size())) return 100;
    const auto& rates = *tables[mode];
    const int difficulty = difficulty_of(game);
    // The two lower difficulties read their percentage straight from the table, and neither level
    // nor bonus matters to them.
    if (difficulty < first_hard) return rates[difficulty];
    if (level < first_harder_level) return 100;
    // The gap to the normal rate opens with the level. A gap of 50 counts as 30 up to level 15, as
    // 40 at level 20 and in full from level 25 on. The bonus is added only up to level 15.
    const int grown = std::clamp(level, first_level, last_level);
    return game_lv_late[normal] + (rates[difficulty] - rates[normal]) * grown / last_level +
           (bonus && level <= first_level ? bonuses[mode] : 0);
}

int IsBtlEmyStatusUwanose(const Rules& game, int size, int monster)
{
    constexpr int hardest = 3, story_groups = 50, looked_at = 4;
    if (size < enemy_size::whole_grid || game.scr_flg[flag.difficulty] != hardest) return 0;
    // Only a monster absent from the first four places of the first 50 formations gets the bonus.
    return std::none_of(formation_tbl.begin(), formation_tbl.begin() + story_groups, [&](const Formation& formation) {
        return std::find(formation.begin(), formation.begin() + looked_at, monster) != formation.begin() + looked_at;
    });
}

int BtlEmyRandomLvGet(Rules& game)
{
    // The chances are running sums: rolls 0-69 add no level, 70-89 add one, 90-96 two and 97-99
    // three.
    constexpr std::array chances{70, 90, 97, 100};
    const int roll = srnd(game) % 100;
    return static_cast<int>(std::ranges::find_if(chances, [&](int chance) { return roll < chance; }) - chances.begin());
}

void BtlEmyDataCopy(Rules& game, int enemy, int from, int called)
{
    // A called enemy takes the record that BtlEmyNakamaYobuDataSet put aside, so that must run
    // first; from is ignored then.
    game.monster_dat_tbl[enemy] = called ? game.monster_dat_tbl_uni : game.monster_dat_tbl[from];
}

void BtlEmySkillSet(Rules& game, int enemy, int set)
{
    const auto& skills = row(monster_skill_tbl, set);
    std::ranges::transform(skills, game.btl_emy_skill[enemy].begin(), [](short skill) {
        return skill < static_cast<int>(skill_name_tbl.size()) ? skill : short{skill_of_empty_slot};
    });
}

// --- As a battler ---

EnemyRates rates_at(const Rules& game, const MonsterRecord& record, int monster)
{
    using namespace monster_column;
    const int bonus = IsBtlEmyStatusUwanose(game, record[size], monster);
    const auto rate = [&](int mode) { return BtlEmyNanidoChangeStatusGet(game, record[level], mode, bonus); };
    return {.hp = rate(0), .sp = rate(0), .str = rate(2), .def = rate(1), .spd = rate(1)};
}

NewBattler strengthened(const MonsterRecord& record, const EnemyRates& rates)
{
    using namespace monster_column;
    constexpr long most_hp = 99'999'999;
    const auto share = [&](Column stat, int rate) {
        return static_cast<int>(std::min(static_cast<long>(record[stat]) * rate / 100, most_hp));
    };
    // A hard target keeps its own def and mdef at every difficulty, since its rate is fixed at
    // 100.
    const int defence_rate = record[def] == hard_target ? 100 : rates.def, most = share(hp, rates.hp);
    const int points = share(sp, rates.sp);
    return {.is_enemy = true,
            .hp_max = most,
            .hp = most,
            .sp_max = points,
            .sp = points,
            .str = share(str, rates.str),
            .def = share(def, defence_rate),
            .mnd = share(mnd, rates.str),
            .mdef = share(mdef, defence_rate),
            .agl = share(spd, rates.spd),
            .picture = record[image],
            .status = 0,
            .size = record[size],
            .area = -1,
            .level = record[level]};
}
