// The file of one map: what the common script wants to know of it, its lists and its texts.
#pragma once

#include "image.h"
#include "reader.h"

// Labels that the common script knows by number.
inline const std::map<std::string, int> shared_labels{
    {"map-begins", 100}, {"map-figures", 101}, {"map-events", 102}, {"map-texts", 103}, {"map-due-events", 104},
};

constexpr int scene_event = 32, warp_event = 1; // kinds of events that the common script answers

struct World {
    std::map<std::string, MapScript> maps; // by name
    std::map<std::string, Places> places;  // by the stem of the map's files
    std::map<int, std::string> names;      // of maps, by field
    const Lexicon& lexicon;
    Numbers entry_events; // scenes on entry: each has a number of its own, for ever
};
std::string compile_map(const MapScript& script, const World& world);
