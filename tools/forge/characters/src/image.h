/*
 * Holds a picture as one vector of pixels, row after row, and declares the ways to combine
 * pictures and to turn them into PNG bytes or files and back.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

// A picture with straight (not premultiplied) alpha.
struct Image {
    struct Pixel {
        uint8_t r = 0, g = 0, b = 0, a = 0;
        bool operator==(const Pixel&) const = default;
    };

    // Every pixel starts as transparent black.
    Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}

    // x and y must lie inside the picture; in one 10 wide, (3, 2) is pixel 23.
    Pixel& at(int x, int y) { return pixels[size_t(y) * width + x]; }
    const Pixel& at(int x, int y) const { return pixels[size_t(y) * width + x]; }
    void paste(const Image& source, int x, int y); // replaces what was there
    void draw(const Image& source, int x, int y);  // over what is there
    Image cropped(int x, int y, int crop_width, int crop_height) const;

    Image halved() const;

    int width, height;
    std::vector<Pixel> pixels;
};

std::vector<uint8_t> encode_png(const Image& image);
Image decode_png(const uint8_t* data, size_t size);
Image load_png(const std::string& path);
void save_png(const Image& image, const std::string& path);
