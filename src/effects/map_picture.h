// What is done to the finished picture of the map. It lives with the camera that paints the map.
#pragma once

#include "effects/effects.h"
#include "engine/services.h"

#include "core/store_words.h"

#include <vector>

// What falls from the sky besides the kinds of weather.
enum { unseen_sky = -2, clear_sky = -1 };

// Kinds of requests beside the effects on the picture.
enum { white_fog = 100, particles, moving_particles };

struct MapPicture : engine::Behaviour {
    struct Change { // of the first number of an effect
        engine::PostEffect::Kind kind;
        float step, target;
        int left;
    };
    struct Request { // of a text, which repeats it in every step while its page is shown
        std::array<int, 6> words;
        int seen;
    };
    std::vector<Change> changes;
    std::vector<Request> requests;
    int bloom = -1, vignette = -1; // presets that were applied last
    float fog = 0;                 // that a text asked for on this map: battles take it away for a while
    ObjectId sky;                  // what falls from it
    int falling = unseen_sky;      // which kind
    engine::Vec3 middle{0};        // of the view, when it was last seen

    engine::PostEffect& effect(engine::PostEffect::Kind kind) { return object->camera->effect(kind); }
};

engine::Vec4 colour_of(int rgb);
MapPicture* map_picture(gameSystem& game);                           // none without a screen
bool is_repeated(gameSystem& game, const std::array<int, 6>& words); // the same text asked for the same a step ago
