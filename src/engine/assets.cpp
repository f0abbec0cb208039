/*
 * Loads named assets as whole blocks of bytes, either from loose files in the data set's folder or
 * from the entries of a zip archive. Both routes turn name and kind into a file name in the same
 * way, and both report a failure through one helper, which logs it and hands back an empty result.
 * The folder route checks the name before it touches the disk.
 */
#include "engine/assets.h"

#include "engine/services.h"

#include <zip.h>

namespace engine {

namespace {

struct KindOfFile {
    std::string_view ending, word;
};
// Indexed by the value of AssetKind, so the order must match that enum: sound is 3, which gives
// ".ogg". A new kind needs its row in the same place.
constexpr KindOfFile kinds[]{{".png", "picture"}, {".cuts", "cut table"}, {".bytes", "data file"}, {".ogg", "sound"},
                             {".glb", "model"},   {".ttf", "font"},       {".toml", "record"}};
// 256 MiB. The size an archive states for an entry decides how much memory read() allocates, so it
// is limited first.
constexpr zip_uint64_t largest_entry = 256u << 20;

const KindOfFile& kind_of_file(AssetKind kind) { return kinds[static_cast<std::size_t>(kind)]; }

std::string file_name(std::string_view name, AssetKind kind)
{
    return std::string(name) + std::string(kind_of_file(kind).ending);
}

std::optional<Bytes> missing(std::string_view name, AssetKind kind, const std::string& where)
{
    log_once("missing " + std::string(kind_of_file(kind).word) + " \"" + std::string(name) + "\" in " + where);
    return {};
}

// Names come from scripts and tables as well: they must not lead out of the data set.
bool stays_inside(std::string_view name)
{
    return !name.empty() && name.front() != '/' && name.find("..") == name.npos;
}

class ZipArchive final : public Archive {
public:
    ZipArchive(zip_t* zip, std::string path) : zip_(zip), path_(std::move(path)) {}
    // Lets go of the archive without writing anything back to it.
    ~ZipArchive() override { zip_discard(zip_); }
    bool has(std::string_view name, AssetKind kind) const override
    {
        return zip_name_locate(zip_, file_name(name, kind).c_str(), 0) >= 0;
    }
    std::optional<Bytes> read(std::string_view name, AssetKind kind) const override;

private:
    zip_t* zip_;
    std::string path_;
};

std::optional<Bytes> ZipArchive::read(std::string_view name, AssetKind kind) const
{
    zip_stat_t entry{};
    // zip_stat answers 0 when it finds the entry. Its index is then used for opening, which saves
    // a second search by name.
    if (zip_stat(zip_, file_name(name, kind).c_str(), 0, &entry) || entry.size > largest_entry)
        return missing(name, kind, path_);
    zip_file_t* file = zip_fopen_index(zip_, entry.index, 0);
    if (!file) return missing(name, kind, path_);
    Bytes bytes(entry.size);
    const zip_int64_t count = zip_fread(file, bytes.data(), entry.size);
    // The check sum is compared only when the reader asks for what lies behind the end.
    std::uint8_t beyond = 0;
    const bool whole = count == static_cast<zip_int64_t>(entry.size) && zip_fread(file, &beyond, 1) == 0;
    // The close comes first in the condition so that it also happens after a short read.
    if (zip_fclose(file) != 0 || !whole) return missing(name, kind, path_ + " (damaged)");
    return bytes;
}

}

std::shared_ptr<Archive> open_archive(const std::filesystem::path& path)
{
    int error = 0;
    zip_t* zip = zip_open(path.c_str(), ZIP_RDONLY, &error);
    if (zip) return std::make_shared<ZipArchive>(zip, path.filename().string());
    // An archive that does not exist is no error and stays out of the log; other failures are
    // logged.
    if (error != ZIP_ER_NOENT) log_once("damaged archive " + path.filename().string());
    return nullptr;
}

Assets::Assets(std::filesystem::path data_set) : path_(std::move(data_set)) {}

std::optional<Bytes> Assets::read(std::string_view name, AssetKind kind) const
{
    if (stays_inside(name))
        if (auto bytes = read_file(file(name, kind))) return bytes;
    return missing(name, kind, "the data set");
}

std::filesystem::path Assets::file(std::string_view name, AssetKind kind) const
{
    return path_ / "assets" / file_name(name, kind);
}

}
