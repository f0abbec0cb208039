// Letters on one texture, drawn when first asked for.
#pragma once

#include "engine/renderer.h"

namespace engine {

struct Glyph
{
    Rect place;   // from the pen on the baseline to the picture, y down, in pixels at the size asked for
    Rect texture; // fractions of the atlas
    float advance = 0;
    bool exists = false;
};

class Font
{
public:
    Font(Renderer& renderer, Bytes ttf, int pixels); // the size at which letters are drawn into the atlas
    ~Font();
    const Glyph& glyph(char16_t character); // a missing one has `exists` false and no picture
    const TexturePtr& atlas() const;
    bool valid() const;

private:
    struct Face;
    std::unique_ptr<Face> face_;
};

}
