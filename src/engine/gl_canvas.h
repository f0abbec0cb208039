// What is painted on. Without several samples a pixel it can be read like any picture.
#pragma once

#include <epoxy/gl.h>

namespace engine {

struct Canvas {
    GLuint buffer = 0, picture = 0, parts[2]{};
    int width = 0, height = 0, samples = -1;
    bool deep = false;
    // True: it is a new one, and its picture is bound.
    bool fit(int new_width, int new_height, int new_samples = 0, bool new_deep = false);
    void drop() const;
};

}
