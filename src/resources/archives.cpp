/*
 * Tells whether archives are intact by holding them against the 16-byte MD5 file beside them,
 * builds whole ones out of parts, and fetches either over HTTP. Fetch is driven by polling: its
 * constructor asks for a digest, and poll hands a finished request to digest_came, which may ask
 * for the next file, or to archive_came, which writes the body once it agrees. join_parts relies
 * on the digest that Fetch stored under the newest_archive name before the first part.
 */
#include "resources/archives.h"

#include "core/text.h"
#include "data/downloads.h"

#include <algorithm>

namespace {

constexpr std::size_t digest_bytes = 16, largest_archive = std::size_t{256} << 20;
constexpr double first_byte_seconds = 10, next_byte_seconds = 1;

bool agrees(const engine::Digest& archive, const engine::Bytes& digest)
{
    return digest.size() >= digest_bytes && std::ranges::equal(archive, engine::ByteView(digest).first(digest_bytes));
}

// For archive 0 the whole one gives "data00", newest_archive gives "Xdata00" and part 3 gives
// "X03data00".
std::string stem(int no, int part)
{
    const std::string name = "data" + zero_fill(no, 2);
    if (part == whole_archive) return name;
    return part == newest_archive ? "X" + name : "X" + zero_fill(part, 2) + name;
}

}

std::string archive_name(int no, int part) { return stem(no, part) + ".bin"; }
std::string digest_name(int no, int part) { return stem(no, part) + "_hs.bin"; }

bool any_archive(const engine::Folder& folder)
{
    // The newest digest counts too, because Fetch writes it before the first part arrives.
    for (int no = 0; no < archive_count; ++no)
        for (const std::string& name : {archive_name(no), digest_name(no), digest_name(no, newest_archive)})
            if (folder.exists(name)) return true;
    return false;
}

bool chk_md5(const engine::Folder& folder, int no, int part)
{
    if (!folder.exists(archive_name(no, part)) || !folder.exists(digest_name(no, part))) return false;
    const auto digest = folder.read(digest_name(no, part));
    return digest && agrees(engine::md5_of_file(folder.path() / archive_name(no, part)), *digest);
}

Joined join_parts(const engine::Folder& folder, int no, int parts)
{
    std::vector<std::string> names;
    for (int part = 0; part < parts; ++part) {
        if (!chk_md5(folder, no, part)) return Joined::part_missing;
        names.push_back(archive_name(no, part));
    }
    // The joined file gets its own name first, so the old archive stays in place until the new one
    // has passed its check.
    if (!folder.join(names, archive_name(no, newest_archive))) return Joined::write_error;
    // Sound parts that make no sound archive are of several editions: all have to come again.
    const bool whole = chk_md5(folder, no, newest_archive);
    if (whole && !(folder.rename(archive_name(no, newest_archive), archive_name(no)) &&
                   folder.rename(digest_name(no, newest_archive), digest_name(no))))
        return Joined::write_error;
    // Reached after a good join and after one whose digest disagrees. In the second case the parts
    // have to go, or they would pass their own checks again and be joined to the same bad result.
    remove_parts(folder, no, parts);
    return whole ? Joined::yes : Joined::part_missing;
}

void remove_parts(const engine::Folder& folder, int no, int parts)
{
    // Starts at -2 to take the joined file and its digest along, and skips -1, which is the
    // archive in use.
    for (int part = newest_archive; part < parts; ++part) {
        if (part == whole_archive) continue;
        folder.remove(archive_name(no, part));
        folder.remove(digest_name(no, part));
    }
}

Fetch::Fetch(engine::Services& services, std::string host, ArchiveFile file, Wanted wanted)
    : services_(services), host_(std::move(host)), no_(file.no), part_(file.part), wanted_(wanted)
{
    ask(digest_name(no_, wanted == Wanted::first_part ? whole_archive : part_), digest_bytes);
}

void Fetch::ask(const std::string& name, std::size_t largest)
{
    request_ =
        services_.http->get(host_ + "/apk_files/" + std::string(download_product) + '/' + name, {.bytes = largest});
    received_ = 0;
    deadline_ = services_.clock->seconds() + first_byte_seconds;
}

// The first byte may take its time; after it they have to keep coming.
bool Fetch::stalled()
{
    // Asked at 100 s, the deadline is 110; bytes noticed at 104 move it to 105, and later bytes
    // push it on again.
    const double now = services_.clock->seconds();
    if (request_->received() != received_) {
        received_ = request_->received();
        deadline_ = now + next_byte_seconds;
    }
    return now > deadline_;
}

Fetch::Result Fetch::digest_came()
{
    const engine::Folder& folder = services_.data_folder;
    engine::Bytes digest = request_->take_body();
    if (digest.size() != digest_bytes) return Result::network_error;
    if (wanted_ == Wanted::first_part) {
        if (!folder.write(digest_name(no_, newest_archive), digest)) return Result::write_error;
        // digest_ is still empty here, so poll brings the digest of the part back to this method,
        // which then goes on to the part itself.
        wanted_ = Wanted::archive;
        ask(digest_name(no_, part_), digest_bytes);
        return Result::running;
    }
    digest_ = std::move(digest);
    if (wanted_ == Wanted::digest) return Result::done;
    ask(archive_name(no_, part_), largest_archive);
    return Result::running;
}

Fetch::Result Fetch::archive_came()
{
    const engine::Bytes archive = request_->take_body();
    if (!agrees(engine::md5(archive), digest_)) return Result::network_error;
    const engine::Folder& folder = services_.data_folder;
    // The digest is written after the archive, and not at all if the archive could not be written.
    const bool written =
        folder.write(archive_name(no_, part_), archive) && folder.write(digest_name(no_, part_), digest_);
    return written ? Result::done : Result::write_error;
}

Fetch::Result Fetch::poll()
{
    request_->poll();
    // A kept digest means that the request on its way is for the archive; progress stays 0 until
    // then.
    const bool archive = !digest_.empty();
    if (archive) progress_ = request_->progress();
    if (!request_->done()) return stalled() ? Result::network_error : Result::running;
    if (!request_->error().empty()) return Result::network_error;
    return archive ? archive_came() : digest_came();
}
