// Quests, roulette, forging and other side content.
#pragma once

#include "core/types.h"

struct ExtrasState {
    Array<int, 3> dayQuestOrders;
};
