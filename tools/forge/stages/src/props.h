// The library of things that stand on a stage.
#pragma once

#include "light.h"
#include "mesh.h"
#include "recipe.h"

#include <map>
#include <string>

struct Craft {
    void (*make)(Clay& clay, const Colours& colours);
    size_t colours;     // how many it needs
    bool grown = false; // looks good from all sides, in any size
};
using Crafts = std::map<std::string, Craft>;

Crafts plants();
Crafts rocks();
Crafts buildings();
Crafts things();

const Craft& craft_named(const Rule& rule);
