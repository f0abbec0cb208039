// Music and sound effects.
#pragma once

#include "core/types.h"

struct SoundState {
    int plyKeepSe, plyKeepSeTime; // the last effect, and the steps during which it is not played again
};
