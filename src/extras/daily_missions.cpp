// Three missions a day: fifteen monsters of a habitat each, for a few stones.
#include "core/random.h"
#include "core/store_words.h"
#include "data/bestiary.h"
#include "data/quests.h"
#include "extras/extras.h"
#include "menu/rewards.h"
#include "save/save.h"

#include <algorithm>
#include <vector>

namespace {

// So the side quests 20, 21 and 22 are the missions 0, 1 and 2, and each block of flags and words
// below has three places in that order.
constexpr int missions = 3, first_mission = 20;                                        // of the side quests
constexpr int first_state = 550, first_kills = 80, first_habitat = 95, drawn_on = 976; // flags, then words
constexpr int all_kills = 15;

// Where the party has met somebody.
std::vector<short> habitats(const Rules& game)
{
    std::vector<short> areas;
    // Areas are looked up in the exclusions by heading, which is -2 - area: area 3 is -5.
    for (short area = 0; area < bestiary_areas; ++area)
        if (!dailyQuestExclusionChk(-2 - area) && zukan_list_kaihou_chk(game, area)) areas.push_back(area);
    return areas;
}

std::array<short, missions> draw(Rules& game, const std::vector<short>& from)
{
    // -1 marks a free place and equals no area.
    std::array<short, missions> drawn{-1, -1, -1};
    for (auto next = drawn.begin(); next != drawn.end();) {
        const short area = from[static_cast<std::size_t>(srnd(game)) % from.size()];
        // An area drawn already is thrown away and drawn again: 4, 4, 7, 2 gives 4, 7, 2. With
        // fewer than three areas this would never end, so the caller must see to that.
        if (std::ranges::find(drawn, area) == drawn.end()) *next++ = area;
    }
    return drawn;
}

// What one game has done today is done in all.
void finish_what_is_done(Rules& game)
{
    for (int m = 0; m < missions; ++m) {
        if (!game.sys_save[option.daily_quest_done[m]]) continue;
        game.scr_flg[first_state + m] = quest_done;
        game.scr_flg[first_kills + m] = all_kills;
        game.scr_hensu[word.late_quest_told[m]] = 1;
    }
}

}

bool dailyQuestExclusionChk(int heading)
{
    return std::ranges::find(dailyQuestExclusionTbl, heading) != dailyQuestExclusionTbl.end();
}

void day_quest_reset(Rules& game)
{
    constexpr int missions_known = 130; // in the story
    if (game.scr_hensu[word.story] < missions_known) return;
    const std::vector<short> areas = habitats(game);
    // Nothing is written in this case, so the draw can still happen later on the same day, once a
    // third habitat is open.
    if (areas.size() < missions) return;
    // Drawn today already: the targets and kills stay, and only what is done is carried over.
    if (game.scr_hensu[drawn_on] == game.sys_save[option.day_count]) return finish_what_is_done(game);

    const auto targets = draw(game, areas);
    for (int m = 0; m < missions; ++m) {
        game.scr_flg[first_state + m] = quest_runs;
        game.scr_flg[first_kills + m] = 0;
        game.scr_hensu[first_habitat + m] = targets[static_cast<std::size_t>(m)];
        game.scr_hensu[word.late_quest_told[m]] = 0;
        game.scr_hensu[word.daily_accepted[m]] = static_cast<short>(game.dayQuestOrders[m]);
    }
    // Must follow the loop, which has just set all three missions to running with no kills.
    finish_what_is_done(game);
    // Ties the draw to this day, so that the next call takes the short way above.
    game.scr_hensu[drawn_on] = game.sys_save[option.day_count];
}

// The mark goes to the disk before the reward: nothing is paid twice, whatever happens in between.
bool SubQuestGetItem(gameSystem& game, int quest)
{
    constexpr int missions_paid = 1209;
    const int mission = quest - first_mission;
    if (mission < 0 || mission >= missions) return false;
    const MissionReward& reward = mission_rewards[static_cast<std::size_t>(mission)];
    // Without room nothing is marked or paid, and the reward can be fetched later.
    if (!has_room_for(game, reward.item, reward.count)) return false;
    game.sys_save[reward.done_today] = 1;
    setRecord(game, system_record, game.sys_save);
    give_reward(game, reward.item, reward.count);
    Update_Counter(game, missions_paid, 1);
    game.scr_flg[first_state + mission] = quest_done;
    return true;
}
