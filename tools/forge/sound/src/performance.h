// Plays a score with the orchestra and mixes it into one recording.
#pragma once

#include "mastering.h"
#include "notation.h"

struct Recording {
    Stereo sound;
    // In samples. A player that reaches the end goes back by `loop_length` (0 = plays once).
    std::size_t loop_length = 0;
    double limiting = 0;   // strongest reduction in d_b
    double seam_error = 0; // d_b: sound after the jump against the sound that would have followed

    std::size_t loop_start() const { return sound.size() - loop_length; }
};

Recording perform(const Score& score);
