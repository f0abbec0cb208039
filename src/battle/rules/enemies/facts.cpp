// What the bestiary tells of a monster: as it is met at its own level, on the difficulty that is set.
#include "battle/battle.h"
#include "battle/rules/enemies/making.h"

#include <algorithm>

namespace {

bool tougijyou_monster_chk(int monster) // it lives in the arena, which has a difficulty of its own
{
    constexpr int first = 307, last = 335;
    return monster >= first && monster <= last;
}

long reward(const Rules& game, const MonsterRecord& record, monster_column::Column column, enemy_stat::Mode mode)
{
    constexpr std::array per_cent{100, 100, 125, 150};
    const int share = record[column];
    if (share == 0) return 0;
    const long usual = std::max(1, BtlEmyDataGet(share, record[monster_column::level], mode));
    return usual * per_cent[difficulty_of(game)] / 100;
}

}

MonsterFacts monster_facts(const Rules& game, int monster)
{
    using namespace monster_column;
    constexpr int most_hp = 99'999'999;
    const MonsterRecord record = monster_record(monster);
    const int rate = tougijyou_monster_chk(monster) ? 100 : rates_at(game, record, monster).hp;
    const int share = static_cast<int>(long{record[hp]} * rate / 100);
    const int points = record[def] == hard_target ? share : BtlEmyDataGet(share, record[level], enemy_stat::hp);
    return {.element = record[element],
            .hp = std::clamp(points, 1, most_hp),
            .exp = reward(game, record, exp, enemy_stat::exp),
            .gold = reward(game, record, gold, enemy_stat::gold),
            .drops = {record[drops], record[drops + 1], record[drops + 2]},
            .opens = (record[traits] & monster_trait::opens_at_once) != 0};
}
