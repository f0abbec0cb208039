/*
 * Asks a web service for the date and turns its answer into UTC milliseconds. ask_date polls the
 * request until it is done or patience runs out, then hands the body to read_date_reply, which
 * checks the numbers before converting them. Without a configured host the machine's own clock
 * answers instead.
 */
#include "platform/date_service.h"

#include <charconv>
#include <chrono>

namespace {

constexpr double patience_seconds = 2; // the picture stands still meanwhile
constexpr std::size_t longest_reply = 4096;
constexpr long japan_is_ahead = 9 * 3'600'000;

std::optional<int> number_at(std::string_view text, std::size_t from, std::size_t length)
{
    const std::string_view digits = text.substr(from, length);
    int value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    // from_chars stops at the first character that is no digit, so the end check refuses "1x". It
    // does accept a minus sign, hence the test for negatives.
    if (error != std::errc() || end != digits.data() + digits.size() || value < 0) return std::nullopt;
    return value;
}

}

std::optional<long> read_date_reply(std::string_view reply)
{
    constexpr std::size_t places[][2] = {{0, 4}, {5, 2}, {8, 2}, {11, 2}, {14, 2}};
    // Sixteen characters reach to the end of the minutes, so no substr below can start past the
    // text. What follows them is ignored.
    if (reply.size() < 16) return std::nullopt;
    int values[5];
    for (int i = 0; i < 5; ++i) {
        const auto value = number_at(reply, places[i][0], places[i][1]);
        if (!value) return std::nullopt;
        values[i] = *value;
    }
    const auto [year, month, day, hour, minute] = values;
    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    if (year == 0 || !date.ok() || hour > 23 || minute > 59) return std::nullopt;
    // 09:30 in Japan becomes 00:30 UTC of the same day.
    return engine::milliseconds_since_1970({year, month, day, hour, minute}) - japan_is_ahead;
}

std::optional<long> ask_date(engine::Services& services, const std::string& version)
{
    engine::Clock& clock = *services.clock;
    const std::string& host = services.device.date_host;
    // Cut to whole minutes, as fine as the service's reply is.
    if (host.empty()) return engine::milliseconds_since_1970(clock.utc()) / 60'000 * 60'000;

    const std::string url =
        host + "/link/get_date.php?pname=rinsora&lang=ja&device=Android&dbg=0&ver=" + engine::escaped(version);
    const auto request = services.http->get(url, {.seconds = patience_seconds, .bytes = longest_reply});
    const double started = clock.seconds();
    // This blocks the caller. The loop keeps its own time limit, so it ends even if the request
    // never reports that it is done.
    for (request->poll(); !request->done(); request->poll()) {
        if (clock.seconds() - started > patience_seconds) return std::nullopt;
        clock.sleep(5);
    }
    const engine::Bytes body = request->take_body();
    return read_date_reply({reinterpret_cast<const char*>(body.data()), body.size()});
}
