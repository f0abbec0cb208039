// The game's one font, drawn at every size that texts use so that each letter lies on whole pixels.
#pragma once

#include "engine/font.h"

#include <map>
#include <string_view>

constexpr int metric_size = 30; // widths are measured at this size and scaled

class LetterBook {
public:
    bool load(engine::Renderer& renderer, engine::Bytes ttf);
    void release();
    bool loaded() const { return !ttf_.empty(); }
    float advance(char16_t character); // at the metric size; negative when the font lacks it
    engine::Font& at(int pixels);

private:
    engine::Renderer* renderer_ = nullptr;
    engine::Bytes ttf_;
    std::map<int, engine::Font> sizes_;
    std::vector<float> advances_;
};
