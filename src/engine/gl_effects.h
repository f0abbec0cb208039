// Effects over a finished picture: each reads a copy of it and paints over the whole again.
#pragma once

#include "engine/gl_canvas.h"
#include "engine/post.h"

namespace engine {

class GlEffects {
public:
    GlEffects();
    ~GlEffects();
    // Reads and paints the frame buffer `canvas`, of this size, through a copy.
    void paint(const PostEffect& effect, GLuint canvas, int width, int height, float time);

private:
    void copy(GLuint canvas, int width, int height);
    void pass(PostEffect::Kind kind, int step, GLuint picture, const PostEffect& effect, float time);
    void darken_corners(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void lay_fog(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void glow(const PostEffect& effect, GLuint canvas, int width, int height, float time);

    GLuint programs_[15]{}; // by kind; then the single steps
    GLuint no_shape_ = 0;
    Canvas whole_, small_[2]; // copies, which can be read while the canvas is painted
};

}
