/*
 * Turns RGBA pixels into PNG bytes and back in memory, and moves whole files in and out of byte
 * vectors. Writing goes row by row through libpng, while reading uses its simplified interface.
 * Files that cannot be opened or written and PNG data that cannot be decoded end in a
 * runtime_error.
 */
#include "rgba.h"

#include <fstream>
#include <iterator>
#include <png.h>
#include <stdexcept>

// Our pictures are flat areas: without filters they become smaller, and the game reads them in half the time.
std::vector<std::uint8_t> encode_rgba(int width, int height, const void* pixels)
{
    std::vector<std::uint8_t> bytes;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop header = png_create_info_struct(png);
    // libpng hands over the file in pieces and passes no vector, so it is fetched from the pointer
    // given to png_set_write_fn.
    const auto append = [](png_structp writer, png_bytep part, std::size_t size) {
        auto& all = *static_cast<std::vector<std::uint8_t>*>(png_get_io_ptr(writer));
        all.insert(all.end(), part, part + size);
    };
    png_set_write_fn(png, &bytes, append, nullptr);
    png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_NONE);
    png_set_compression_level(png, 9);
    png_set_IHDR(png, header, png_uint_32(width), png_uint_32(height), 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_BASE, PNG_FILTER_TYPE_BASE);
    png_write_info(png, header);
    // The rows must follow each other without gaps, four bytes a pixel.
    for (int y = 0; y < height; ++y)
        png_write_row(png, static_cast<png_const_bytep>(pixels) + std::size_t(y) * std::size_t(width) * 4);
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &header);
    return bytes;
}

Rgba decode_rgba(const void* png, std::size_t size)
{
    png_image header{};
    // libpng refuses the header unless the version is set first.
    header.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&header, png, size)) throw std::runtime_error(header.message);
    // Must come before PNG_IMAGE_SIZE, which depends on it. Whatever the file stores, libpng then
    // converts it to four bytes a pixel.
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
    // Bytes may still wait in the buffer, and a full disk shows only when they are written out.
    if (!file.flush()) throw std::runtime_error("cannot write " + path);
}
