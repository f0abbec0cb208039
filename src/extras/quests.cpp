// Which chapters and quests the player has met, and which side quests can be reported.
#include "data/quests.h"
#include "data/fields.h"
#include "data/story.h"

#include "core/store.h"
#include "core/table.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>
#include <ranges>
#include <span>

namespace {

constexpr int first_state = 400, first_side_quest = 130, counted = 20, paid = 99; // states are bytes of scr_flg
constexpr int best_weapon = 1239, forging_draws = 1234;                           // play records

// Brings each kind of term to one number that SubQuestClearCheck can compare with at_least.
int value_of(const Rules& game, const QuestTerm& term)
{
    const auto& words = game.scr_hensu;
    switch (term.kind) {
    case quest_value::flag: return row_or(game.scr_flg, term.index);
    case quest_value::word: return row_or(words, term.index);
    case quest_value::item: return get_have_item_num(game, term.index, 0);
    case quest_value::gold: return sint_get(words, word.gold);
    case quest_value::guild_coins: return guild_coin_get(game);
    case quest_value::level_word: return row_or(words, word.level + term.index);
    case quest_value::bestiary: return get_zukan_num(game);
    case quest_value::record_word: return words[best_weapon];
    case quest_value::record_long: return sint_get(words, forging_draws);
    case quest_value::quests_paid:
        // Counts the side quests whose progress word has reached 99, among the first 20.
        return static_cast<int>(std::count_if(&words[word.side_quest], &words[word.side_quest] + counted,
                                              [](short progress) { return progress >= paid; }));
    }
    // An unknown kind gets a value so low that ordinary terms stay unmet.
    return -9999;
}

// In the prolonged year one season after the other is found, and brought to its god.
int aim_of_seasons(const Rules& game)
{
    constexpr int claimed = 6241, delivered = 6245, first_season = 44, gods = 39, seasons = 4;
    // The first season not yet delivered decides: if it is claimed, the aim is the gods' field 39,
    // otherwise its own field. With season 0 delivered and season 1 unclaimed that is 44 + 1 = 45.
    for (int season = 0; season < seasons; ++season)
        if (!game.scr_flg[delivered + season]) return game.scr_flg[claimed + season] ? gods : first_season + season;
    return gods;
}

}

// Quests after the story do not use a state byte; their state follows from the flags of their
// steps. All others are read from byte 400 + quest.
int quest_state(const Rules& game, int quest)
{
    const auto begun = [&](int step) { return game.scr_flg[row_or(steps_after_the_story, step)] != 0; };
    const int step = quest - after_the_story, last_step = static_cast<int>(steps_after_the_story.size()) - 1;
    if (step < 0 || step > last_step) return row_or(game.scr_flg, first_state + quest);
    // A step counts as done once the next has begun, so the last step can run but never becomes
    // done here.
    return step < last_step && begun(step + 1) ? chapter_done : begun(step) ? quest_runs : quest_unknown;
}

void begin_chapter(Rules& game, int chapter)
{
    game.scr_hensu[word.chapter] = static_cast<short>(chapter);
    // Cleared first because the loop below writes only the steps already reached; words left from
    // a later chapter would otherwise survive. If several steps set the same word, the last in the
    // table wins.
    std::fill_n(&game.scr_hensu[word.story], word.story.length, short{0});
    for (const StoryStep& step : story_steps)
        if (chapter >= step.chapter) game.scr_hensu[word.story[step.story]] = step.value;
    if (chapter > 0) game.scr_flg[flag.world_map_open] = 1;
    // For chapter 5, chapters 0 to 4 become done, 5 runs and the rest up to last_chapter are
    // unknown, so going back also resets later ones.
    for (int i = 0; i <= last_chapter; ++i)
        game.scr_flg[first_state + i] = i < chapter ? chapter_done : i == chapter ? quest_runs : quest_unknown;
    day_quest_reset(game); // the first missions come with their chapter
    shop_random_wep_reset(game);
    shop_random_amr_reset(game); // who travels fast still finds pieces for today's level
}

void set_quest_list(Rules& game, QuestList list)
{
    // Borders of the parts in quest_narabi_tbl: part p runs from starts[p] up to but not including
    // starts[p + 1], so part 3 holds entries 144 to 152. The values of QuestList serve as part
    // numbers.
    constexpr int starts[] = {0, 121, 141, 144, 153};
    const auto add = [&](int part) {
        for (const short quest : std::span(quest_narabi_tbl).subspan(starts[part], starts[part + 1] - starts[part]))
            if (quest_state(game, quest) != 0) game.have_item_list[game.have_item_list_max++] = quest;
    };
    constexpr int after_story = 3;
    // The list is the shared have_item_list, filled here with quest numbers; resetting its length
    // drops what it held before.
    game.have_item_list_max = 0;
    add(list);
    if (list == story_quests) add(after_story);
}

int get_now_quest(const Rules& game)
{
    constexpr int last = 120, first_ending = 114;
    // The lowest running number wins. If none runs, a finished 120 counts before a finished 114,
    // and -1 means neither.
    for (int chapter = 0; chapter < first_side_quest; ++chapter)
        if (quest_state(game, chapter) == quest_runs) return chapter;
    return quest_state(game, last) == chapter_done           ? last
           : quest_state(game, first_ending) == chapter_done ? first_ending
                                                             : -1;
}

// What the memo names last, on this card or an earlier one. Some places lie inside others, off the map.
int aim_of_story(const Rules& game)
{
    if (get_now_quest(game) == after_the_story) return aim_of_seasons(game);
    // Searches backwards, from the last line of the current card to the first, then the cards
    // before it. With no current quest the loop is skipped and field 0 returned.
    for (int quest = get_now_quest(game); quest >= 0; --quest)
        for (const std::u16string_view line : quest_setumei_tbl[quest] | std::views::reverse) {
            // Takes the last bracketed name of the line. If the opening bracket is absent, npos +
            // 1 wraps to 0 and the name starts with the line.
            const std::size_t from = line.rfind(u'【') + 1, to = line.rfind(u'】');
            if (to == line.npos) continue;
            const auto place = std::ranges::find(fields, line.substr(from, to - from), &Field::name);
            if (place != fields.end() && place->travel.sign.x != off_the_map)
                return static_cast<int>(place - fields.begin());
        }
    return 0;
}

bool SubQuestClearCheck(const Rules& game, int quest)
{
    if (quest < 0 || quest >= static_cast<int>(sub_quest_clear_tbl.size())) return false;
    const QuestTerms& terms = sub_quest_clear_tbl[quest];
    // All terms must hold; a quest with an empty list of terms therefore counts as clear.
    return std::all_of(terms.begin(), terms.end(),
                       [&](const QuestTerm& term) { return value_of(game, term) >= term.at_least; });
}

bool sub_quest_to_report(const Rules& game, bool missions_too)
{
    constexpr int daily_missions_from = 20;
    // The first 20 entries are side quests and the daily missions follow, so the shorter limit
    // leaves the missions out.
    const int quests = missions_too ? static_cast<int>(sub_quest_clear_tbl.size()) : daily_missions_from;
    for (int quest = 0; quest < quests; ++quest)
        if (quest_state(game, first_side_quest + quest) != quest_done && SubQuestClearCheck(game, quest)) return true;
    return false;
}

void AllSubQuestChk(Rules& game)
{
    constexpr int all_done = 94;
    // One unfinished side quest ends the check. The word is only ever set here, not taken back.
    for (int quest = 0; quest < counted; ++quest)
        if (quest_state(game, first_side_quest + quest) != quest_done) return;
    game.scr_hensu[all_done] = 1;
}
