#pragma once
#include "body.h"
#include "creature.h"

#include <set>

// A trait of the heroes' recipes, with dyes instead of colours.
struct Wear {
    std::string trait, style;
    std::vector<std::string> dyes = {};
};

// The heroes' bones and movements, without any shapes. `weapon` decides how the right arm is held.
void add_folk_bones(Creature& c, const Measures& measures, const std::string& weapon);
// `build` makes something in the right hand, pointing up; `turn` is how it leans while the creature stands ready.
void in_hand(Creature& c, glm::vec3 turn, const std::function<void()>& build);

// A body as the heroes have it, with the same bones and movements. Bones in `without` stay empty.
// Returns the head, for a face.
Globe add_folk(Creature& c, const std::vector<Wear>& outfit, const std::set<Bone>& without = {});

enum class Mood { Calm, Cross, Sly, Stern }; // the stern one's mouth is under a beard
// The heroes' face; `eyes` and `brows` are dyes.
void add_face(Creature& c, const Globe& head, const std::string& eyes, const std::string& brows, Mood mood);
