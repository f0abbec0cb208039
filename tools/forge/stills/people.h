// The people of the game as large figures in any pose.
#pragma once
#include "body.h"
#include "motion.h"
#include "toon.h"

#include <map>

class People {
public:
    People(const std::string& palette, const std::string& dyes, const std::vector<std::string>& casts);

    // As tall as `size` times a map figure. The point between the feet lies in the middle, 8/10 down.
    Image person(const std::string& name, float size, float turn, const Pose& pose, float pitch = 8,
                 bool asleep = false) const;
    // The large portrait with parts of its face.
    Image portrait(const std::string& name, const std::vector<std::string>& parts) const;
    Image person(const std::string& name, float size, float turn) const;
    Image dog(float size, float turn, float head_turn = 0, bool lies = false) const;
    const Recipe& recipe(const std::string& name) const;
    const Palette& palette() const { return palette_; }

private:
    Palette palette_;
    std::map<std::string, Recipe> recipes_;
};
constexpr int figure_room = 110; // the side of a figure's picture at size 1
