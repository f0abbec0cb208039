// What effects throw into the air, by name, as the data set describes it.
#pragma once

#include "engine/particles.h"
#include "engine/services.h"

#include <map>

class Sprays {
public:
    explicit Sprays(engine::Services& services); // reads all of them once
    bool has(std::string_view name) const { return sprays_.contains(name); }
    // Plays one at a place, below an object that owns it; answers how many emitters began.
    int play(std::string_view name, engine::Object& owner, engine::Vec3 at, float size = 1);

private:
    struct Part {
        engine::Emitter emitter;
        engine::Vec3 place{0}; // from the middle of the spray
    };
    Part read_part(const struct SprayWords& words);
    engine::MaterialPtr material(const std::string& picture, bool glow);

    engine::Services& services_;
    std::map<std::string, std::vector<Part>, std::less<>> sprays_;
    std::map<std::string, engine::MaterialPtr> materials_;
    unsigned seed_ = 0;
};
