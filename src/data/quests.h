// Story chapters 0-120, side quests 130-149 and daily missions 150-152 share one numbering.
#pragma once

#include "data/list.h"

#include <array>
#include <string_view>

extern const std::array<std::u16string_view, 165> quest_name_tbl;
// Chapters: up to 3 lines. Side quests: client, place, two lines of the request, -, reward. Missions: two lines.
extern const std::array<std::array<std::u16string_view, 8>, 165> quest_setumei_tbl;

extern const std::array<short, 169> quest_narabi_tbl; // quests in the order of the lists

// A side quest is done when each value has reached its number.
namespace quest_value {
enum Kind : short {
    flag = 0, // byte of scr_flg
    word = 1, // word of scr_hensu
    item = 2, // pieces held
    gold = 3,
    guild_coins = 4,
    level_word = 5, // word 950 + index
    bestiary = 9,
    record_word = 10, // word 1239
    quests_paid = 11, // of the words 60 to 79, those at 99 or more
    record_long = 14, // 32 bits at word 1234
};
}
struct QuestTerm {
    quest_value::Kind kind;
    short index, at_least;
};
using QuestTerms = List<QuestTerm, 5>;
extern const std::array<QuestTerms, 23> sub_quest_clear_tbl;

// What to defeat: a monster, or of a mission the word that holds a group of the bestiary.
struct QuestTarget {
    short quest, state_flag, count, counter_flag, target;
};
extern const std::array<QuestTarget, 6> sub_quest_mon_cnt;

struct MissionReward {
    short item, count; // of things, stones, guild coins or gold, as menu/rewards.h has them
    short done_today;  // byte of the system record
};
extern const std::array<MissionReward, 3> mission_rewards;

// Where one lands before the client, unless the story holds one back: then at the field's usual place.
struct QuestPlace {
    short field, x, y;
    short facing; // as figures of a map have it
};
extern const std::array<QuestPlace, 15> sub_quest_rura_tbl;
struct WarpLimit {
    short word, from, to; // held back while from <= word < to
};
using WarpLimits = List<WarpLimit, 3>;
extern const std::array<WarpLimits, 10> sub_quest_rura_seigen_tbl; // from field 1

// While the quest runs, its area has encounters even for a strong party.
struct QuestArea {
    short state_flag, area;
};
extern const std::array<QuestArea, 2> sub_quest_encount_up;
