#include "render/letters.h"

#include <cmath>

bool LetterBook::load(engine::Renderer& renderer, engine::Bytes ttf)
{
    release();
    renderer_ = &renderer;
    ttf_ = std::move(ttf);
    if (loaded() && at(metric_size).valid()) return true;
    release();
    return false;
}

void LetterBook::release()
{
    ttf_.clear();
    sizes_.clear();
    advances_.clear();
}

float LetterBook::advance(char16_t character)
{
    if (advances_.empty()) advances_.assign(0x10000, NAN);
    float& known = advances_[character];
    if (std::isnan(known)) {
        const engine::Glyph& glyph = at(metric_size).glyph(character);
        known = glyph.exists ? glyph.advance : -1;
    }
    return known;
}

engine::Font& LetterBook::at(int pixels)
{
    if (const auto found = sizes_.find(pixels); found != sizes_.end()) return found->second;
    return sizes_.try_emplace(pixels, *renderer_, ttf_, pixels).first->second;
}
