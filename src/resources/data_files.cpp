/*
 * Reads pictures, music and data files by name. The name or the music number picks an archive
 * path, and read_from looks there before it turns to the engine's assets. read_data_file adds a
 * size limit, and file_read copies its result into a buffer of the caller.
 */
#include "core/text.h"
#include "data/downloads.h"
#include "engine/services.h"
#include "resources/packed.h"
#include "resources/resources.h"

#include <algorithm>

namespace {

constexpr std::size_t largest_data_file = 409'600;

std::string archive_path(const gameSystem& game, int no) { return game.mem_path + "data" + zero_fill(no, 2) + ".bin"; }

std::optional<engine::Bytes> read_from(const gameSystem& game, const std::string& archive, std::string_view name,
                                       engine::AssetKind kind)
{
    if (!game.engine) return {};
    // An empty path, an archive that does not open and one without this name all lead to the
    // assets. Once the archive has the name, its answer stands, even if the read fails.
    if (const auto opened = archive.empty() ? nullptr : engine::open_archive(archive);
        opened && opened->has(name, kind))
        return opened->read(name, kind);
    return game.engine->assets.read(name, kind);
}

}

std::string get_data_bundle_name(const gameSystem& game, std::string_view name)
{
    const int archive = picture_archive(name);
    return archive < 0 ? std::string() : archive_path(game, archive);
}

std::string get_bgm_bundle_name(const gameSystem& game, int no)
{
    // The comparison is the archive number: 0 below the limit, 1 from it on.
    return archive_path(game, no >= second_music_archive_from);
}

std::optional<engine::Bytes> read_asset(const gameSystem& game, std::string_view name, engine::AssetKind kind)
{
    return read_from(game, get_data_bundle_name(game, name), name, kind);
}

std::optional<engine::Bytes> read_music(const gameSystem& game, int no, std::string_view name)
{
    return read_from(game, get_bgm_bundle_name(game, no), name, engine::AssetKind::sound);
}

std::vector<ubyte> read_data_file(const gameSystem& game, std::string_view name)
{
    // The archive is chosen by the name without its extension, but the file is read by its full
    // name.
    const std::string archive = get_data_bundle_name(game, name.substr(0, name.find('.')));
    auto bytes = read_from(game, archive, name, engine::AssetKind::data).value_or(engine::Bytes());
    if (bytes.size() <= largest_data_file) return bytes;
    engine::log_once("data file \"" + std::string(name) + "\" is too long");
    return {};
}

int file_read(gameSystem& game, std::string_view name, std::span<sbyte> destination)
{
    const std::vector<ubyte> bytes = read_data_file(game, name);
    const std::size_t count = std::min(bytes.size(), destination.size());
    std::copy_n(bytes.begin(), count, destination.begin());
    // Missing, empty and overlong files all give -1. A longer file is cut to the buffer, and a
    // shorter one leaves the rest of the buffer as it was.
    return bytes.empty() ? -1 : static_cast<int>(count);
}
