// What the game reads by name: from the built data set, or from an archive file.
#pragma once

#include "engine/files.h"

#include <memory>

namespace engine {

struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba; // rows from the top, four bytes a pixel, alpha not multiplied in
};

std::optional<Picture> decode_picture(ByteView png);
std::optional<Picture> picture_size(ByteView png); // without its pixels: quick
bool write_png(const std::filesystem::path& path, const Picture& picture);

enum class AssetKind { picture, cuts, data, sound, model, font, record }; // png, cuts, bytes, ogg, glb, ttf, toml

// An open zip file. Names in it are those of the data set, without ending.
class Archive {
public:
    virtual ~Archive() = default;
    virtual bool has(std::string_view name, AssetKind kind) const = 0;
    virtual std::optional<Bytes> read(std::string_view name, AssetKind kind) const = 0;
};

std::shared_ptr<Archive> open_archive(const std::filesystem::path& path); // none if it is missing or damaged

// A missing file is logged once and answers none; the game goes on.
class Assets {
public:
    explicit Assets(std::filesystem::path data_set);
    std::optional<Bytes> read(std::string_view name, AssetKind kind) const;
    std::filesystem::path file(std::string_view name, AssetKind kind) const; // for who reads only parts of it
    const std::filesystem::path& path() const { return path_; }

private:
    std::filesystem::path path_;
};

}
