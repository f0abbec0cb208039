/*
 * Checks how the game keeps time when somebody changes the machine's clock, with a date service
 * and a clock that the tests drive. The fixture hands the service over to the platform services
 * and keeps a plain pointer to it, so that a test can switch it off or choose its reply. An
 * absence has a fixed order: the time is saved, the clocks are moved, and the game judges them on
 * return. The last test feeds dates to the daily bonus and follows what a new day renews.
 */
#include "extras/extras.h"
#include "game_fixture.h"
#include "platform/platform.h"

#include <gtest/gtest.h>

namespace {

constexpr long minute = 60'000;

// A date service that says what the test wants; nothing at all when `reply` is empty.
struct DateService final : engine::Http {
    struct Answer final : engine::Request {
        explicit Answer(std::string text) : text(std::move(text)) {}
        void poll() override {}
        // An empty text never becomes done, which plays a service that does not answer.
        bool done() const override { return !text.empty(); }
        const std::string& error() const override { return no_error; }
        std::size_t received() const override { return 0; }
        float progress() const override { return 0; }
        engine::Bytes take_body() override { return {text.begin(), text.end()}; }
        std::string text, no_error;
    };
    std::unique_ptr<engine::Request> get(const std::string& url, engine::Limits) override
    {
        asked = url;
        return std::make_unique<Answer>(reply);
    }
    bool reachable() const override { return true; }
    bool reachable(const std::string&) const override { return online; }

    std::string reply, asked;
    bool online = true;
};

struct ClockTest : testing::Test {
    ClockTest()
    {
        auto http = std::make_unique<DateService>();
        service = http.get();
        test.services.http = std::move(http);
        test.services.device.date_host = "https://date";
        game.sys_save[option.accept_missions] = 1;
    }
    // Away for some minutes, while somebody sets the machine's clock ahead.
    void go_away(int minutes, int set_ahead)
    {
        suspendTimeSave(game);
        test.clock().advance(minutes * 60.0);
        engine::DateTime start{2026, 4, 1, 9};
        // The shift adds up over the calls and is applied to the same start each time. For -50 the
        // quotient is 0 and the remainder -50, so the hour stays 9 and the minute becomes -50.
        start.hour += (clock_ahead += set_ahead) / 60;
        start.minute += clock_ahead % 60;
        test.clock().set_date(start);
        keepUtcTimeReset(game);
    }
    long device() { return engine::milliseconds_since_1970(test.clock().utc()); }

    TestGame test;
    gameSystem& game = test.game;
    DateService* service;
    int clock_ahead = 0;
};

}

TEST_F(ClockTest, without_the_service_the_uptime_tells_what_passed)
{
    EXPECT_EQ(getUtcTime(game), device());
    const long start = device();
    service->online = false;
    go_away(10, 0);
    EXPECT_EQ(game.sys_save[option.clock_back], 0);
    go_away(10, 120);
    // Twice ten minutes of uptime; the two hours put on the clock do not count.
    EXPECT_EQ(getUtcTime(game), start + 20 * minute);
    EXPECT_EQ(game.sys_save[option.clock_back], 1);
    EXPECT_EQ(game.sys_save[option.clock_back_pending], 1);

    service->online = true; // silent: the wait ends
    go_away(10, 0);
    EXPECT_EQ(game.sys_save[option.clock_back], 2);
    // The seconds and the text after them are ignored: 10:30 is 90 minutes after the start at
    // 9:00.
    service->reply = "2026-04-01 10:30:59 and more";
    go_away(1, 0);
    EXPECT_EQ(getUtcTime(game), start + 90 * minute);
    EXPECT_FALSE(game.keepSuspendUtcTimeSaveFlg);
    EXPECT_EQ(service->asked, "https://date/link/get_date.php?pname=rinsora&lang=ja&device=Android&dbg=0&ver=");
}

TEST_F(ClockTest, the_tolerance_has_exact_ends)
{
    service->online = false;
    go_away(0, -50);
    EXPECT_EQ(game.sys_save[option.clock_back], 0);
    // Moves the clock from 50 minutes behind to 50 ahead, which counts as a change although 50
    // behind did not.
    go_away(0, 100);
    EXPECT_EQ(game.sys_save[option.clock_back], 1);
}

TEST_F(ClockTest, a_new_day_renews_missions_and_roulette)
{
    struct Case {
        const char* reply;
        int day_count, spins, changes; // afterwards
    };
    game.sys_save[option.day_count] = 99;
    // A day count of 100 is followed by 0. Replies without a date, or with one that does not
    // exist, change nothing; 2024 has a 29 February but no 30. Going back a year renews nothing,
    // yet the earlier date is kept, so the day after it counts again.
    for (const Case& c : {Case{"no date at all..", 99, 0, 3}, Case{"2024-02-30 00:00", 99, 0, 3},
                          Case{"2024-02-28 23:59", 100, 3, 3}, // the first day ever seen forgives nothing
                          Case{"2024-02-28 00:00", 100, 0, 3}, Case{"2024-02-27 12:00", 100, 0, 3},
                          Case{"2024-02-29 00:00", 0, 3, 0}, Case{"2024-03-01 00:05", 1, 3, 0},
                          // The machine's clock a year ahead, and right again.
                          Case{"2025-03-01 00:00", 2, 3, 0}, Case{"2024-03-02 00:00", 2, 0, 3},
                          Case{"2024-03-03 00:00", 3, 3, 0}}) {
        game.sys_save[option.spins_left] = 0;
        game.sys_save[option.clock_back] = 3;
        game.sys_save[option.daily_quest_done] = 1;
        service->reply = c.reply;
        reward_daily_bonus_chk(game);
        EXPECT_EQ(game.sys_save[option.day_count], c.day_count) << c.reply;
        EXPECT_EQ(game.sys_save[option.spins_left], c.spins) << c.reply;
        EXPECT_EQ(game.sys_save[option.clock_back], c.changes) << c.reply;
        EXPECT_EQ(game.sys_save[option.daily_quest_done], c.spins == 0) << c.reply;
    }
    EXPECT_EQ(game.dayQuestOrders[2], 1);
    // 13 does not fit the last reply, 3 March, so the same reply puts 3 back.
    game.sys_save[option.reset_date + 2] = 13;
    game.sys_save[option.spins_left] = 0;
    game.dayQuestOrders = {};
    reward_daily_bonus_chk(game);
    EXPECT_EQ(game.sys_save[option.reset_date + 2], 3);
    EXPECT_EQ(game.sys_save[option.spins_left], 0) << "a repair is no new day";
    EXPECT_EQ(game.dayQuestOrders[2], 1) << "but missions are accepted as on any day";
}
