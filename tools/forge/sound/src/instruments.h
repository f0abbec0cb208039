// The orchestra: every instrument is a row of numbers for one of four ways to make sound.
#pragma once

#include "dsp.h"

#include <string>

struct Tone {
    int pitch = 60;      // MIDI number; for the drum kit the letter of the drum
    double seconds = 1;  // until the key is released
    double velocity = 1; // 1 = normal
    std::uint32_t seed = 1;
};

inline double frequency_of(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }

bool is_instrument(const std::string& name);

// Plays one tone including its fade-out. Throws std::out_of_range for an unknown name.
Samples play(const std::string& instrument, const Tone& tone);
