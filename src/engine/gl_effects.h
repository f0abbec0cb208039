// Effects over a finished picture: each reads a copy of it and paints over the whole again.
#pragma once

#include "engine/post.h"
#include "engine/view.h"

#include <epoxy/gl.h>
#include <span>

namespace engine {

class GlEffects {
public:
    GlEffects();
    ~GlEffects();
    // Reads and paints the frame buffer `canvas`, of this size, through a copy.
    void paint(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    // Softens the steps along edges within these parts, for whom several samples a pixel are too dear.
    void smooth(GLuint canvas, int width, int height, std::span<const Box> parts);

private:
    struct Copy // a picture that can be read while the canvas is painted
    {
        GLuint buffer = 0, texture = 0;
        int width = 0, height = 0;
        void fit(int new_width, int new_height, GLint at_the_edge);
    };
    void copy(GLuint canvas, int width, int height);
    void pass(PostEffect::Kind kind, int step, GLuint picture, const PostEffect& effect, float time);
    void darken_corners(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void lay_fog(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void glow(const PostEffect& effect, GLuint canvas, int width, int height, float time);

    GLuint programs_[16]{}; // by kind; then the single steps
    GLuint no_shape_ = 0;
    Copy whole_, small_[2];
};

}
