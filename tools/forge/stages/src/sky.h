#pragma once

#include "recipe.h"

#include <functional>

// The colour of the sky in a direction of view
using Sky = std::function<glm::vec3(glm::vec3 direction)>;

Sky make_sky(const Rule& rule);
