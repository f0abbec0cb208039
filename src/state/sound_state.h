// Music and sound effects.
#pragma once

#include "core/types.h"

struct SoundState {
    int plyKeepSeTime; // steps during which the same effect is not played again
};
