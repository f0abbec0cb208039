// All that a battle keeps. Between battles its values are stale.
#pragma once

#include "state/battle/action.h"
#include "state/battle/battlers.h"
#include "state/battle/marks.h"
#include "state/battle/requests.h"
#include "state/battle/spoils.h"
#include "state/battle/turn.h"

struct BattleState : BattlersState, TurnState, ActionState, BattleRequests, SpoilsState {};
