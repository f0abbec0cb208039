// Time that a player cannot move by changing the machine's clock: what the date service said, and what has passed
// since.
#include "core/text.h"
#include "engine/services.h"
#include "platform/date_service.h"
#include "platform/platform.h"
#include "save/save.h"

namespace {

long device_time(const gameSystem& game) { return engine::milliseconds_since_1970(game.engine->clock->utc()); }

std::optional<long> ask(gameSystem& game) { return ask_date(*game.engine, utf8(game.ver_str2)); }

// The machine's clock and the time that really passed should agree within the hour.
void utcTimeInjusticeChk(gameSystem& game)
{
    constexpr long tolerated = 50 * 60'000;
    const long ahead = device_time(game) - game.keepUtcTime;
    if (ahead >= -tolerated && ahead < tolerated) return;
    ++game.sys_save[option.clock_back];
    game.sys_save[option.clock_back_pending] = 1;
    setRecord(game, system_record, game.sys_save);
}

}

long getUtcTime(const gameSystem& game) { return game.keepUtcTime + device_time(game) - game.keepUtcLocalTime; }

// The first pause counts until the service has answered again, so that several absences add up.
void suspendTimeSave(gameSystem& game)
{
    if (game.keepSuspendUtcTimeSaveFlg) return;
    game.keepSuspendUtcTime = device_time(game);
    game.keepDriveTime = game.engine->clock->uptime();
    game.keepSuspendUtcTimeSaveFlg = true;
}

void keepUtcTimeReset(gameSystem& game)
{
    game.keepUtcLocalTime = device_time(game);
    const std::string& host = game.engine->device.date_host;
    const bool reachable = host.empty() || game.engine->http->reachable(host);
    if (const auto date = reachable ? ask(game) : std::nullopt) {
        game.keepUtcTime = *date;
        game.keepSuspendUtcTimeSaveFlg = false;
        return;
    }
    game.keepUtcTime = game.keepSuspendUtcTime + game.engine->clock->uptime() - game.keepDriveTime;
    utcTimeInjusticeChk(game);
}

std::optional<long> trusted_date(gameSystem& game)
{
    game.keepUtcTime = game.keepUtcLocalTime = device_time(game);
    const auto date = ask(game);
    if (date) game.keepUtcTime = *date;
    return date;
}
