/*
 * Renders characters with FreeType when they are first asked for and packs them into one atlas
 * texture. `Font::glyph` looks in the cache; on a miss `Face::draw` renders the letter,
 * `Face::place` finds room, and the pixels go to the cursor `x`, `y`. A full atlas empties the
 * cache and raises `generation`, so whoever keeps texture rectangles must compare it and ask
 * again.
 */
#include "engine/font.h"

#include <algorithm>
#include <cmath>
#include <ft2build.h>
#include <unordered_map>
#include FT_FREETYPE_H

namespace engine {

namespace {

// The gap leaves a free pixel right of and below each letter, so that smooth sampling does not
// pick up its neighbour.
constexpr int atlas_width = 4096, first_height = 512, last_height = 2048, gap = 1;

}

struct Font::Face {
    Renderer& renderer;
    int pixels;
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    // Uses `renderer`, which must therefore be declared before it.
    TexturePtr atlas = renderer.make_mask(atlas_width, first_height);
    std::unordered_map<std::uint32_t, Glyph> glyphs; // by character and size
    int x = 0, y = 0, row = 0;                       // where the next letter goes; height of its row
    int generation = 0;

    bool place(int width, int height);
    Glyph draw(char16_t character, int size);
};

// Letters fill rows from the top. When no row is left the atlas begins anew, larger as long as that is possible.
bool Font::Face::place(int width, int height)
{
    // Measured against the first height, so whatever passes also fits into an atlas that has just
    // begun anew.
    if (width > atlas_width || height > first_height) return false;
    if (x + width > atlas_width) x = 0, y += row, row = 0;
    // With `y` at 500 a letter 40 high needs 540 rows, so 512 become 1024. At 2048 the same
    // texture is filled again from the top.
    if (y + height > atlas->height) {
        if (atlas->height < last_height) atlas = renderer.make_mask(atlas_width, 2 * atlas->height);
        x = y = row = 0;
        glyphs.clear();
        ++generation;
    }
    row = std::max(row, height);
    return true;
}

Glyph Font::Face::draw(char16_t character, int size)
{
    Glyph glyph;
    const FT_UInt index = FT_Get_Char_Index(face, character);
    if (index == 0) return glyph;
    // Loaded twice: at the font's own size for the advance, so that layout does not depend on the
    // window, then at `size` for the picture.
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixels));
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return glyph;
    glyph.exists = true;
    // FreeType counts in 64ths of a pixel: 640 means 10.
    glyph.advance = static_cast<float>(face->glyph->advance.x) / 64;
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(size));
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT | FT_LOAD_RENDER)) return glyph;

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // A space ends here, with an advance but no picture.
    if (width == 0 || height == 0 || !place(width + gap, height + gap)) return glyph;
    Picture picture{width + gap, height + gap, {}}; // the gap is cleared as well: an older letter may have stood there
    picture.rgba.resize(static_cast<std::size_t>(picture.width * picture.height) * 4);
    for (int line = 0; line < height; ++line)
        for (int column = 0; column < width; ++column)
            picture.rgba[static_cast<std::size_t>(line * picture.width + column) * 4 + 3] =
                bitmap.buffer[line * bitmap.pitch + column];
    renderer.update(*atlas, x, y, picture);

    // With `pixels` 20 and `size` 40 the unit is 0.5, so a bitmap 30 wide takes up 15.
    const float unit = static_cast<float>(pixels) / static_cast<float>(size);
    glyph.place = {static_cast<float>(face->glyph->bitmap_left) * unit,
                   static_cast<float>(-face->glyph->bitmap_top) * unit, static_cast<float>(width) * unit,
                   static_cast<float>(height) * unit};
    // Read only after `place`, which may have put in a taller atlas.
    const auto rows = static_cast<float>(atlas->height);
    // In 512 rows, a letter 32 high at the top gets y 0.9375 and height 0.0625.
    glyph.texture = {static_cast<float>(x) / atlas_width, 1 - static_cast<float>(y + height) / rows,
                     static_cast<float>(width) / atlas_width, static_cast<float>(height) / rows};
    x += picture.width;
    return glyph;
}

Font::Font(Renderer& renderer, const std::filesystem::path& ttf, int pixels) : face_(new Face{renderer, pixels})
{
    Face& own = *face_;
    if (FT_Init_FreeType(&own.library)) return;
    if (FT_New_Face(own.library, ttf.c_str(), 0, &own.face)) own.face = nullptr;
}

Font::~Font()
{
    // The face goes first, because closing the library would free it as well.
    if (face_->face) FT_Done_Face(face_->face);
    if (face_->library) FT_Done_FreeType(face_->library);
}

Glyph Font::glyph(char16_t character, float seen_at)
{
    if (!face_->face) return {};
    const int size = seen_at > 0 ? std::clamp(static_cast<int>(std::lround(seen_at)), 6, 200) : face_->pixels;
    // Size 14 and character 65 give 917569; the clamp to 200 keeps the size within the upper 16
    // bits.
    const std::uint32_t key = static_cast<std::uint32_t>(size) << 16 | character;
    if (const auto found = face_->glyphs.find(key); found != face_->glyphs.end()) return found->second;
    const Glyph glyph = face_->draw(character, size); // may empty the list
    return face_->glyphs[key] = glyph;
}

const TexturePtr& Font::atlas() const { return face_->atlas; }
int Font::generation() const { return face_->generation; }
bool Font::valid() const { return face_->face != nullptr; }

}
