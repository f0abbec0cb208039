// OpenGL ES 3 without any window: whoever paints keeps the picture.
#pragma once

#include <memory>

namespace engine {

class GlContext {
public:
    virtual ~GlContext() = default;
};

std::unique_ptr<GlContext> make_gl_context(); // current from now on; none where there is no such driver

}
