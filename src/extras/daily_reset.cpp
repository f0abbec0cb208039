// Missions and roulette begin anew with every day in Japan, as the date service tells it.
#include "core/random.h"
#include "core/store.h"
#include "extras/extras.h"
#include "platform/platform.h"
#include "save/save.h"

#include <chrono>

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

// The date takes four bytes from `reset_date` on: two for the year, one for the month, one for the
// day. It is returned unchecked, so callers ask `ok()` before counting days with it; year 0 stands
// for a save that has no day yet.
year_month_day stored_day(const gameSystem& game)
{
    const int at = option.reset_date;
    return {std::chrono::year(bdat_get(game.sys_save, at, 2)),
            std::chrono::month(static_cast<unsigned>(bdat_get(game.sys_save, at + 2, 1))),
            std::chrono::day(static_cast<unsigned>(bdat_get(game.sys_save, at + 3, 1)))};
}

// Hands over the whole of `sys_save` at the end, so whatever `begin_day` changed there goes along.
// That is why it has to run after it.
void store_day(gameSystem& game, year_month_day today)
{
    const int at = option.reset_date;
    bdat_set(game.sys_save, at, int(today.year()), 2);
    bdat_set(game.sys_save, at + 2, static_cast<int>(unsigned(today.month())), 1);
    bdat_set(game.sys_save, at + 3, static_cast<int>(unsigned(today.day())), 1);
    setRecord(game, system_record, game.sys_save);
}

// Needs `minute` from 0 to 59. The random numbers are stepped that many times, so the new day's
// draws depend on when it began.
void begin_day(gameSystem& game, int minute, bool first_ever)
{
    constexpr int last_day = 100, forgiven_changes = 3;
    auto& options = game.sys_save;
    for (int i = 0; i < option.daily_quest_done.length; ++i) options[option.daily_quest_done[i]] = 0;
    game.dayQuestOrders.fill(options[option.accept_missions] != 0);
    // Counts 99, 100, 0, and so on: it starts over instead of outgrowing its signed byte.
    options[option.day_count] =
        static_cast<sbyte>(options[option.day_count] >= last_day ? 0 : options[option.day_count] + 1);
    // Up to 3 are wiped out by a new day; from 4 on the count stays.
    if (!first_ever && options[option.clock_back] <= forgiven_changes) options[option.clock_back] = 0;
    options[option.spins_left] = 3;
    for (int i = 0; i < minute; ++i) srnd(game);
}

}

void reward_daily_bonus_chk(gameSystem& game)
{
    const auto date = trusted_date(game);
    if (!date) return;
    using namespace std::chrono;
    // Nine hours ahead of UTC: 15:30 UTC becomes 00:30 of the next day, hence a new date and
    // minute 30.
    const sys_time<milliseconds> now(milliseconds(*date) + hours(9));
    const sys_days today = floor<days>(now);
    const int minute = static_cast<int>(floor<minutes>(now - today).count() % 60);

    const year_month_day last = stored_day(game);
    const bool first_ever = last.year() == year(0);
    if (first_ever || (last.ok() && today > sys_days(last))) {
        begin_day(game, minute, first_ever);
        return store_day(game, today);
    }
    if (!last.ok() || today < sys_days(last)) store_day(game, today); // the clock was ahead, and is right again
    if (game.sys_save[option.accept_missions]) game.dayQuestOrders.fill(1);
}
