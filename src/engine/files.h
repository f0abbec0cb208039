// The player's own files, all in one private folder.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Bytes = std::vector<std::uint8_t>;
using ByteView = std::span<const std::uint8_t>;
using Digest = std::array<std::uint8_t, 16>;

// None when the file is missing or cannot be read whole.
std::optional<Bytes> read_file(const std::filesystem::path& path);
// Writes beside the file, flushes, and renames: the old bytes or the new ones are there, never a mixture.
bool write_file(const std::filesystem::path& path, ByteView bytes);
Digest md5(ByteView bytes);
Digest md5_of_file(const std::filesystem::path& path); // without holding all of it

// A folder and the names in it. Names with a path in them are refused.
class Folder {
public:
    explicit Folder(std::filesystem::path path); // makes it if it is missing
    const std::filesystem::path& path() const { return path_; }
    std::filesystem::path path_of(std::string_view name) const;
    std::optional<Bytes> read(std::string_view name) const;
    bool write(std::string_view name, ByteView bytes) const;
    bool append(std::string_view name, ByteView bytes) const;
    bool join(std::span<const std::string> names, std::string_view whole) const; // one after the other, as `write`
    bool exists(std::string_view name) const;
    bool remove(std::string_view name) const;
    bool rename(std::string_view from, std::string_view to) const;
    void sweep() const; // half-written files of programs that were killed

private:
    std::filesystem::path path_;
};

}
