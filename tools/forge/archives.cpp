/*
 * Packs the data set into numbered zip archives, each with its MD5 digest and, where the table
 * asks for it, cut into parts as well. For every archive the files are picked and described in a
 * note; if the note from the last run says the same, the archive stays. Otherwise the old note
 * goes first, the zip is written and read back for digest and parts, and the new note comes last,
 * so that a note stands only beside finished work.
 */
#include "archives.h"

#include "core/text.h"
#include "data/downloads.h"
#include "data/sounds.h"
#include "engine/files.h"

#include <algorithm>
#include <cstdio>
#include <zip.h>

namespace fs = std::filesystem;

namespace {

using Files = std::map<std::string, fs::path>;

// Archives below first_picture_archive take music, the others the names in their row of the table.
// A name is tried with each ending, and what the set does not have is passed over.
Files files_of(const DataSet& set, int archive)
{
    Files files;
    const auto take = [&](std::string_view name) {
        for (const char* ending : {".png", ".cuts", ".ogg"})
            if (const auto found = set.assets.find(std::string(name) + ending); found != set.assets.end())
                files.insert(*found);
    };
    if (archive < first_picture_archive) {
        // The comparison yields 0 or 1 and so the number of the archive: sounds before
        // second_music_archive_from go into archive 0, the rest into archive 1.
        for (int no = 0; no < music_count; ++no)
            if (archive == (no >= second_music_archive_from)) take(sound_name(no));
    } else {
        for (const std::string_view name : data_in_bundle_tbl[archive - first_picture_archive]) take(name);
    }
    return files;
}

// Pictures and music are compressed as they are. The time is fixed: same sources, same bytes.
bool write_zip(const Files& files, const fs::path& path)
{
    // A zip date keeps the day in the lowest five bits, the month above them and the years since
    // 1980 above those: 1 << 5 | 1 is month 1, day 1, year 0.
    constexpr zip_uint16_t first_of_january_1980 = 1 << 5 | 1;
    constexpr zip_uint32_t plain_file = 0100644u << 16; // whatever rights the sources have here
    fs::remove(path);
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    if (!zip) return false;
    // The list makes a file of an archive that has nothing else yet.
    std::string list;
    // libzip does not copy this text and reads it only in zip_close, so it has to live and stay
    // unchanged until then.
    for (const auto& [name, file] : files) list += name + '\n';
    Files all = files;
    // The empty path marks the entry whose bytes come from the list and not from a file.
    all.emplace("contents.txt", "");
    for (const auto& [name, file] : all) {
        zip_source_t* source = file.empty() ? zip_source_buffer(zip, list.data(), list.size(), 0)
                                            : zip_source_file(zip, file.c_str(), 0, -1);
        const zip_int64_t entry = source ? zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        if (entry < 0) {
            zip_discard(zip);
            return false;
        }
        zip_set_file_compression(zip, entry, ZIP_CM_STORE, 0);
        zip_file_set_dostime(zip, entry, 0, first_of_january_1980, 0);
        if (!file.empty()) zip_file_set_external_attributes(zip, entry, 0, ZIP_OPSYS_UNIX, plain_file);
    }
    // Only here are the sources read and the archive written, so a source that cannot be read may
    // show itself as late as this.
    return zip_close(zip) == 0;
}

// Pieces of nearly the same size, each with its digest, for archives that come in parts.
bool write_parts(const fs::path& host, const std::string& name, engine::ByteView bytes, int parts)
{
    // 10 bytes in 3 parts give a size of 4 and pieces of 4, 4 and 2. With few bytes the last
    // pieces can be empty; their files are written all the same, so the number of parts holds.
    const std::size_t size = bytes.size() / parts + 1;
    for (int part = 0; part < parts; ++part) {
        const engine::ByteView piece = bytes.first(std::min(size, bytes.size()));
        const std::string part_name = "X" + zero_fill(part, 2) + name;
        if (!engine::write_file(host / (part_name + ".bin"), piece) ||
            !engine::write_file(host / (part_name + "_hs.bin"), engine::md5(piece)))
            return false;
        bytes = bytes.subspan(piece.size());
    }
    return true;
}

// Unchanged files keep their archive: its list of files with their times is written beside it.
std::string contents(const Files& files, int parts)
{
    // The number of parts is in the note, so that a change of it alone renews the archive.
    std::string text = parts > 1 ? "parts " + std::to_string(parts) + '\n' : "";
    // A change is noticed by the name, the size or the name of the folder that holds the file; the
    // bytes themselves are not compared.
    for (const auto& [name, file] : files)
        text += name + ' ' + std::to_string(fs::file_size(file)) + ' ' + file.parent_path().filename().string() + '\n';
    return text;
}

}

bool write_archives(const DataSet& set, const fs::path& output)
{
    const fs::path host = output / "download/apk_files" / download_product, notes = output / "archives";
    fs::create_directories(host);
    fs::create_directories(notes);
    for (int archive = 0; archive < archive_count; ++archive) {
        const std::string name = "data" + zero_fill(archive, 2);
        const fs::path path = host / (name + ".bin"), note = notes / name;
        const Files files = files_of(set, archive);
        const int parts = sub_download_file_tbl[archive];
        const std::string wanted = contents(files, parts);
        const auto written = engine::read_file(note);
        if (fs::exists(path) && written && std::string(written->begin(), written->end()) == wanted) continue;
        fs::remove(note); // until all is written: somebody may end this here
        const auto bytes = write_zip(files, path) ? engine::read_file(path) : std::nullopt;
        // Each step runs only if the one before it succeeded. After a failure the note is absent,
        // and the next run writes this archive again.
        if (!bytes || !engine::write_file(host / (name + "_hs.bin"), engine::md5(*bytes)) ||
            (parts > 1 && !write_parts(host, name, *bytes, parts)) ||
            !engine::write_file(note, {reinterpret_cast<const std::uint8_t*>(wanted.data()), wanted.size()})) {
            std::fprintf(stderr, "cannot write %s\n", path.c_str());
            return false;
        }
    }
    return true;
}
