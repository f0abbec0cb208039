/*
 * Keeps an off-screen frame buffer at the size, sample count and depth its user asks for. `fit`
 * makes the GL names once and renews their storage when one of these values changes; `drop`
 * deletes them.
 */
#include "engine/gl_canvas.h"

#include <initializer_list>

namespace engine {

bool Canvas::fit(int new_width, int new_height, int new_samples, bool new_deep)
{
    // `samples` starts at -1, so a first call with 0 or more samples gets past this. An unchanged
    // canvas leaves the GL bindings alone.
    if (width == new_width && height == new_height && samples == new_samples && deep == new_deep) return false;
    width = new_width, height = new_height, samples = new_samples, deep = new_deep;
    if (!buffer) {
        glGenFramebuffers(1, &buffer);
        glGenTextures(1, &picture);
        glGenRenderbuffers(2, parts);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    const auto attach = [this](GLenum place, GLuint part, GLenum kind) {
        glBindRenderbuffer(GL_RENDERBUFFER, part);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, kind, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, part);
    };
    // With several samples the colour goes to a render buffer, which no shader can read; `picture`
    // then gets no storage.
    if (samples > 0)
        attach(GL_COLOR_ATTACHMENT0, parts[0], GL_RGBA8);
    else {
        glBindTexture(GL_TEXTURE_2D, picture);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
        // The default filter expects smaller levels, and without them the texture could not be
        // read.
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    }
    // Detached first, or a canvas that is no longer deep would keep a depth buffer of its old
    // size.
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, 0);
    if (deep) attach(GL_DEPTH_STENCIL_ATTACHMENT, parts[1], GL_DEPTH24_STENCIL8);
    return true;
}

void Canvas::drop() const
{
    glDeleteFramebuffers(1, &buffer);
    glDeleteTextures(1, &picture);
    glDeleteRenderbuffers(2, parts);
}

}
