#pragma once
#include "colour.h"
#include "glb_reader.h"

// A small framed picture for lists: the part of the figure around a point, and a ground in a tint.
Image paint_emblem(const GlbFigure& figure, glm::vec3 middle, float extent, Colour tint);
