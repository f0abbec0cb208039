/*
 * Supplies time from two sources: the operating system, or a counter that moves only when it is
 * advanced. The real clock measures elapsed time on the steady clock and reads dates separately,
 * so a changed system date does not disturb seconds(). The stepped clock derives its dates by
 * adding the counter to a start date through std::chrono's calendar.
 */
#include "engine/clock.h"

#include <chrono>
#include <ctime>
#include <thread>

namespace engine {

namespace {

using std::chrono::milliseconds;

long long steady_ns() { return std::chrono::nanoseconds(std::chrono::steady_clock::now().time_since_epoch()).count(); }

DateTime from_tm(const std::tm& t, int millisecond)
{
    // std::tm counts years from 1900 and months from 0: 126 and 3 become 2026 and April.
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec, millisecond};
}

template <class Convert> DateTime now(Convert convert)
{
    // Seconds and milliseconds come from one reading, so they belong together even at the turn of
    // a second.
    std::timespec at{};
    std::timespec_get(&at, TIME_UTC);
    std::tm parts{};
    convert(&at.tv_sec, &parts);
    return from_tm(parts, static_cast<int>(at.tv_nsec / 1'000'000));
}

std::chrono::sys_time<milliseconds> instant(const DateTime& date)
{
    using namespace std::chrono;
    const sys_days day = year_month_day(year(date.year), month(static_cast<unsigned>(date.month)),
                                        std::chrono::day(static_cast<unsigned>(date.day)));
    return day + hours(date.hour) + minutes(date.minute) + seconds(date.second) + milliseconds(date.millisecond);
}

DateTime later(const DateTime& from, milliseconds passed)
{
    using namespace std::chrono;
    const auto at = instant(from) + passed;
    // Splits the sum into whole days and the time within the day, so carries reach the date:
    // 23:59:59.500 plus 600 ms gives 00:00:00.100 on the next day. floor also rounds down for
    // instants before 1970.
    const auto midnight = floor<days>(at);
    const year_month_day date(midnight);
    const hh_mm_ss time(at - midnight);
    return {int(date.year()),
            static_cast<int>(unsigned(date.month())),
            static_cast<int>(unsigned(date.day())),
            static_cast<int>(time.hours().count()),
            static_cast<int>(time.minutes().count()),
            static_cast<int>(time.seconds().count()),
            static_cast<int>(time.subseconds().count())};
}

}

long milliseconds_since_1970(const DateTime& utc) { return instant(utc).time_since_epoch().count(); }

RealClock::RealClock() : start_ns_(steady_ns()) {}
double RealClock::seconds() const { return static_cast<double>(steady_ns() - start_ns_) / 1e9; }
long RealClock::uptime() const
{
    std::timespec at{};
    // CLOCK_BOOTTIME goes on counting while the machine is suspended, unlike the monotonic clock.
    clock_gettime(CLOCK_BOOTTIME, &at);
    return at.tv_sec * 1000 + at.tv_nsec / 1'000'000;
}
DateTime RealClock::local() const { return now(localtime_r); }
DateTime RealClock::utc() const { return now(gmtime_r); }
void RealClock::sleep(int ms) { std::this_thread::sleep_for(milliseconds(ms)); }

DateTime SteppedClock::local() const
{
    // Adding 0.5 rounds to the nearest millisecond: one step of 1/60 s is 16.67 and becomes 17.
    return later(start_, milliseconds(static_cast<long long>(seconds_ * 1000 + 0.5)));
}
DateTime SteppedClock::utc() const { return later(local(), -std::chrono::hours(9)); }

}
