// Sharing, the trusted clock and other services of the device.
#pragma once

#include "core/types.h"

#include <memory>

struct PlatformState {
    std::shared_ptr<class zarunEulaClass> eulaAndroid; // the user agreement
    int twitter_req_stat;                              // the share question: 0 idle

    // The trusted clock, in milliseconds UTC: what was believed when, and how the device stood at the first pause
    // since.
    long keepUtcTime, keepUtcLocalTime;
    long keepSuspendUtcTime, keepDriveTime;
    bool keepSuspendUtcTimeSaveFlg;
};
