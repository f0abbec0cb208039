/*
 * Reads and writes PNG through the simplified interface of libpng. Reading starts with the header,
 * which gives the size; after that the pixels are read or the image is freed.
 */
#include "engine/assets.h"

#include <png.h>

namespace engine {

std::optional<Picture> decode_picture(ByteView bytes)
{
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&header, bytes.data(), bytes.size())) return std::nullopt;
    header.format = PNG_FORMAT_RGBA;
    Picture picture{static_cast<int>(header.width), static_cast<int>(header.height), {}};
    picture.rgba.reserve(PNG_IMAGE_SIZE(header) + 16); // a painter may want a little room behind it
    picture.rgba.resize(PNG_IMAGE_SIZE(header));
    // The row stride of 0 asks for rows that follow one another without gaps.
    if (png_image_finish_read(&header, nullptr, picture.rgba.data(), 0, nullptr)) return picture;
    png_image_free(&header);
    return std::nullopt;
}

std::optional<Picture> picture_size(ByteView bytes)
{
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&header, bytes.data(), bytes.size())) return std::nullopt;
    // The size stays in the header, but what libpng holds for reading the pixels has to be freed.
    png_image_free(&header);
    return Picture{static_cast<int>(header.width), static_cast<int>(header.height), {}};
}

bool write_png(const std::filesystem::path& path, const Picture& picture)
{
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    header.width = static_cast<png_uint_32>(picture.width);
    header.height = static_cast<png_uint_32>(picture.height);
    header.format = PNG_FORMAT_RGBA;
    // A width of 0 or less fails before a file is opened.
    return picture.width > 0 && png_image_write_to_file(&header, path.c_str(), 0, picture.rgba.data(), 0, nullptr);
}

}
