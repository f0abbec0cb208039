// What the resources keep of the engine.
#pragma once

#include "engine/services.h"
#include "state/game.h"

struct ResourceWork {
    struct Texture {
        engine::TexturePtr picture;
        std::string file;    // where it came from, for the way back after a pause
        std::string name;    // model textures are shared by name
        bool leaves = false; // before the next step
    };
    std::array<Texture, 200> textures;

    // Pictures that no slot holds any more stay for a moment: the next screen often wants the same again.
    struct Released {
        std::string file;
        engine::TexturePtr picture;
        int steps = 120; // until it leaves
    };
    std::vector<Released> released;

    struct ModelTemplate {
        engine::ModelPtr model;
        std::string name;
    };
    static constexpr int model_slots = 100;
    std::array<ModelTemplate, model_slots> templates;
    std::array<bool, model_slots> model_leaves;
};

ResourceWork& kept(gameSystem& game);
engine::TexturePtr load_picture(gameSystem& game, std::string_view name);
