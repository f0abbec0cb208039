// The shaders, one for each way of painting.
#pragma once

#include "engine/material.h"

#include <array>
#include <epoxy/gl.h>

namespace engine {

struct GlProgram {
    GLuint id = 0;
    GLint camera = -1, world = -1;
    GLint cut = -1;    // scale and offset of the picture on the triangles
    GLint tint = -1;   // times the vertex colour
    GLint screen = -1; // pixels of the viewport; width of the outline, or -1 for letters; a nudge to the upper left
    GLint over = -1;   // "_OverColor"
    GLint line = -1;   // weight, speed and alpha of the stripes of rare creatures, dissolve level
    GLint time = -1;
    GLint sharp = -1; // size of a texture with sharp pixels; below 0: sharp at whole scales only; 0: never
};

GLuint link_program(const char* vertex, const std::string& fragment); // 0 if it fails; the reason is logged

class GlPrograms {
public:
    GlPrograms();
    ~GlPrograms();
    const GlProgram& of(Program program) const { return programs_[static_cast<std::size_t>(program)]; }

private:
    std::array<GlProgram, 7> programs_;
};

}
