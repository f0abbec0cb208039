// What effects throw into the air, by name, as the data set describes it.
#pragma once

#include "engine/particles.h"
#include "engine/services.h"

#include <map>

class Sprays {
public:
    explicit Sprays(engine::Services& services); // reads all of them once
    bool has(std::string_view name) const { return sprays_.contains(name); }
    struct How {
        engine::Vec3 at{0}; // below the object that owns it
        float size = 1, speed = 1;
        int blow = 0; // of a flurry
        bool mirrored = false;
        bool over_figures = false;           // none of them hides it, wherever it is
        std::optional<engine::Vec3> to = {}; // flies there: what moves by 1 to the right arrives
    };
    int play(std::string_view name, engine::Object& owner, const How& how); // how many emitters began

private:
    struct Part {
        engine::Emitter emitter;
        engine::Vec3 place{0}; // from the middle of the spray
        std::string picture;   // read when it is first thrown
        bool glows = false;
    };
    struct Spray {
        std::vector<Part> parts;
        float again = 0; // degrees by which each further blow of a flurry is turned
    };
    Part read_part(const struct SprayWords& words);
    engine::MaterialPtr material(const std::string& picture, bool glows);

    engine::Services& services_;
    std::map<std::string, Spray, std::less<>> sprays_;
    std::map<std::string, engine::MaterialPtr> materials_;
    unsigned seed_ = 0;
};
