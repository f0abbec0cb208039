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

}

std::string archive_name(int no) { return "data" + zero_fill(no, 2) + ".bin"; }
std::string digest_name(int no) { return "data" + zero_fill(no, 2) + "_hs.bin"; }

bool any_archive(const engine::Folder& folder)
{
    for (int no = 0; no < archive_count; ++no)
        if (folder.exists(archive_name(no)) || folder.exists(digest_name(no))) return true;
    return false;
}

bool chk_md5(const engine::Folder& folder, int no)
{
    if (!folder.exists(archive_name(no)) || !folder.exists(digest_name(no))) return false;
    const auto digest = folder.read(digest_name(no));
    return digest && agrees(engine::md5_of_file(folder.path() / archive_name(no)), *digest);
}

Fetch::Fetch(engine::Services& services, std::string host, int no, Wanted wanted)
    : services_(services), host_(std::move(host)), no_(no), wanted_(wanted)
{
    ask(digest_name(no), digest_bytes);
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
    const double now = services_.clock->seconds();
    if (request_->received() != received_) {
        received_ = request_->received();
        deadline_ = now + next_byte_seconds;
    }
    return now > deadline_;
}

Fetch::Result Fetch::digest_came()
{
    digest_ = request_->take_body();
    if (digest_.size() != digest_bytes) return Result::network_error;
    if (wanted_ == Wanted::archive) {
        ask(archive_name(no_), largest_archive);
        return Result::running;
    }
    const engine::Folder& folder = services_.data_folder;
    outdated_ = !folder.exists(digest_name(no_)) || folder.read(digest_name(no_)) != digest_;
    return Result::done;
}

Fetch::Result Fetch::archive_came()
{
    const engine::Bytes archive = request_->take_body();
    if (!agrees(engine::md5(archive), digest_)) return Result::network_error;
    const engine::Folder& folder = services_.data_folder;
    const bool written = folder.write(archive_name(no_), archive) && folder.write(digest_name(no_), digest_);
    return written ? Result::done : Result::write_error;
}

Fetch::Result Fetch::poll()
{
    request_->poll();
    const bool archive = !digest_.empty();
    if (archive) progress_ = request_->progress();
    if (!request_->done()) return stalled() ? Result::network_error : Result::running;
    if (!request_->error().empty()) return Result::network_error;
    return archive ? archive_came() : digest_came();
}
