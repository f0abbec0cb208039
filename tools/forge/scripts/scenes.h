// Scenes become messages: pages of text, choices with their answers, and pages of codes that act.
#pragma once

#include "reader.h"

#include <string>

constexpr int first_scene_message = 1000, scenes_in_thousand = 100, first_entry_message = 10000;
constexpr int stroll_message = 900; // as the common script knows it

struct Stage {
    std::map<std::string, int> figures; // by name
    std::map<std::string, int> scenes;  // the number of the message that begins each
    std::map<int, int> flag_words;      // copies of flags, which this map's lists ask
    Numbers counts;
    Places places;
    const World& world;
    const MapScript& script;
};
// `next_label` numbers the places that choices lead to; they are one count for a map.
std::string scene_messages(const Scene& scene, Stage& stage, int& next_label);
