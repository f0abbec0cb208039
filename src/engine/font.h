// Letters on one texture, drawn when first asked for.
#pragma once

#include "engine/renderer.h"

namespace engine {

struct Glyph {
    Rect place;   // from the pen on the baseline to the picture, y down, in pixels at the size asked for
    Rect texture; // fractions of the atlas from its lower left corner, so the top of the letter lies at y + height
    float advance = 0;
    bool exists = false;
};

class Font {
public:
    Font(Renderer& renderer, const std::filesystem::path& ttf,
         int pixels); // the size at which letters are drawn into the atlas
    ~Font();
    // A missing one has `exists` false and no picture. `seen_at` is the size of the letters in pixels of the window:
    // they get a picture of exactly that size, while `place` and `advance` stay in the units of the font's own size.
    Glyph glyph(char16_t character, float seen_at = 0);
    const TexturePtr& atlas() const;
    // Rises when the atlas was full and began anew: letters asked for before have moved.
    int generation() const;
    bool valid() const;

private:
    struct Face;
    std::unique_ptr<Face> face_;
};

}
