// The objects that the game finds by name.
#pragma once

#include "engine/scene.h"

void build_scene(engine::Scene& scene);
