// The file of one map: what the common script wants to know of it, its lists and its texts.
#pragma once

#include "image.h"
#include "reader.h"

// Labels that the common script knows by number.
inline const std::map<std::string, int> shared_labels{
    {"map-begins", 100}, {"map-figures", 101},    {"map-events", 102},
    {"map-texts", 103},  {"map-due-events", 104}, {"map-covers", 105},
};

constexpr int scene_event = 32, warp_event = 1, boarding_event = 26; // kinds that the common script answers

std::string compile_map(const MapScript& script, const World& world);
