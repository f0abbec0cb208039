#include "rgba.h"

#include <fstream>
#include <iterator>
#include <png.h>
#include <stdexcept>

std::vector<std::uint8_t> encode_rgba(int width, int height, const void* pixels)
{
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    header.width = png_uint_32(width);
    header.height = png_uint_32(height);
    header.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(header);
    std::vector<std::uint8_t> png(size);
    if (!png_image_write_to_memory(&header, png.data(), &size, 0, pixels, 0, nullptr))
        throw std::runtime_error(header.message);
    png.resize(size);
    return png;
}

Rgba decode_rgba(const void* png, std::size_t size)
{
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&header, png, size)) throw std::runtime_error(header.message);
    header.format = PNG_FORMAT_RGBA;
    Rgba picture{int(header.width), int(header.height), std::vector<std::uint8_t>(PNG_IMAGE_SIZE(header))};
    if (!png_image_finish_read(&header, nullptr, picture.bytes.data(), 0, nullptr))
        throw std::runtime_error(header.message);
    return picture;
}

std::vector<std::uint8_t> file_bytes(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

void write_bytes(const std::vector<std::uint8_t>& bytes, const std::string& path)
{
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    if (!file.flush()) throw std::runtime_error("cannot write " + path);
}
