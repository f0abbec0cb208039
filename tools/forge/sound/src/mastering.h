// Room, loudness and limiting: what happens to a mix after the last note is played.
#pragma once

#include "dsp.h"

// Adds `source` to `mix` at sample `start`; pan runs from -1 (left) to 1 (right).
void add(Stereo& mix, const Samples& source, std::size_t start, double gain, double pan);

// A small bright hall; returns only the reflections.
Stereo reverb(const Stereo& source, double seconds);

// Loudness in LUFS (ITU-R BS.1770): of a whole piece, pauses left out, or of its loudest tenth of a second.
double integrated_loudness(const Stereo& sound);
double loudest_moment(const Stereo& sound);

double peak_of(const Stereo& sound);
void scale(Stereo& sound, double gain);

// Turns peaks above -1.5 d_b down smoothly; returns the strongest reduction in d_b.
double limit(Stereo& sound);

// Cuts off what is no longer heard and fades the last moments.
void trim_end(Stereo& sound);
