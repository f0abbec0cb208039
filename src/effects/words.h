// The words of an effect's line of time. Start delay, battle speed and who may move figures are the same for all.
#pragma once

#include "effects/families.h"
#include "effects/playing.h"

struct EffectWord {
    std::string_view name;
    bool leads = false; // only the leading effect of an action does it
    void (*begin)(gameSystem&, RunningEffect&, const EffectStep&) = nullptr; // once
    void (*go_on)(gameSystem&, RunningEffect&, LastingStep&) = nullptr; // each step of the game until its time is over
    bool in_real_time = false;                                          // also while a blow holds the scene
    bool may_stay = false; // as long as its effect, when it is not told for how long
};

std::span<const EffectWord> effect_words();
