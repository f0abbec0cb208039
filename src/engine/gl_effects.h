// Effects over a finished picture: each reads a copy of it and paints over the whole again.
#pragma once

#include "engine/gl_canvas.h"
#include "engine/post.h"
#include "engine/view.h"

#include <span>

namespace engine {

class GlEffects {
public:
    explicit GlEffects(GLenum colours); // in their order on the canvas
    ~GlEffects();
    // Reads and paints the frame buffer `canvas`, of this size, through a copy.
    void paint(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    // Paints these parts of the frame buffer from a picture that is smaller or larger.
    void stretch(GLuint picture, GLuint canvas, int width, int height, std::span<const Box> parts);
    // Softens the steps along edges within these parts, for whom several samples a pixel are too dear.
    void smooth(GLuint canvas, int width, int height, std::span<const Box> parts);

private:
    void fit_whole(int width, int height);
    void copy(GLuint canvas, int width, int height);
    void pass(PostEffect::Kind kind, int step, GLuint picture, const PostEffect& effect, float time);
    void darken_corners(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void lay_fog(const PostEffect& effect, GLuint canvas, int width, int height, float time);
    void glow(const PostEffect& effect, GLuint canvas, int width, int height, float time);

    GLuint programs_[17]{}; // by kind; then the single steps
    GLuint no_shape_ = 0;
    Canvas whole_, small_[2]; // copies, which can be read while the canvas is painted
};

}
