#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Pixels of four bytes: red, green, blue and alpha, which is not multiplied in.
struct Rgba {
    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;
};

std::vector<std::uint8_t> encode_rgba(int width, int height, const void* pixels);
Rgba decode_rgba(const void* png, std::size_t size);

std::vector<std::uint8_t> file_bytes(const std::string& path);
void write_bytes(const std::vector<std::uint8_t>& bytes, const std::string& path);
