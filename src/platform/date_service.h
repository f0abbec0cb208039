// Somebody else's clock. Only this folder uses it.
#pragma once

#include "engine/services.h"

#include <optional>
#include <string_view>

// The reply begins "2024-01-02 09:30", Japan time. Milliseconds since 1970, UTC; none when it is no date.
std::optional<long> read_date_reply(std::string_view reply);

// Asks, and waits for a moment. None when nobody answered in time, or not with a date.
std::optional<long> ask_date(engine::Services& services, const std::string& version);
