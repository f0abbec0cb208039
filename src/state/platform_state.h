// Sharing, the trusted clock and other services of the device.
#pragma once

#include "core/types.h"

struct PlatformState {
    int twitter_req_stat; // the share question: 0 idle
};
