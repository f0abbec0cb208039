/*
 * Reads, replaces, hashes and tidies files through POSIX calls and the standard library. A
 * whole-file replacement runs through `replace_file`, which fills a temporary file, flushes it and
 * renames it over the target; `write_file` and `Folder::join` supply only the filling step.
 * `Folder` turns a bare name into a path with `path_of`, and a refused name becomes an empty path
 * on which the later step fails. `sweep` reads the process id back out of the temporary names, so
 * the format in `replace_file` and the parsing there must change together.
 */
#include "engine/files.h"

#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <memory>
#include <openssl/evp.h>
#include <string>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace engine {

namespace fs = std::filesystem;

namespace {

// A descriptor that a failed step leaves closed.
class Descriptor {
public:
    // A failed open leaves -1, which the methods test, so callers need not check it separately.
    Descriptor(const fs::path& path, int flags) : fd_(::open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    ~Descriptor()
    {
        if (fd_ >= 0) ::close(fd_);
    }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    bool write(ByteView bytes) const
    {
        // A write may take fewer bytes than offered: if 6 of 10 are taken, the next turn offers
        // the last 4. Nothing to write counts as success only on an open descriptor.
        while (fd_ >= 0 && !bytes.empty()) {
            const ssize_t written = ::write(fd_, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written <= 0) return false;
            bytes = bytes.subspan(static_cast<std::size_t>(written));
        }
        return fd_ >= 0;
    }
    bool flush() const { return fd_ >= 0 && ::fsync(fd_) == 0; }
    // The member becomes -1 before the result is known, so the destructor cannot close the same
    // number again after another file has received it.
    bool close() { return fd_ >= 0 && ::close(std::exchange(fd_, -1)) == 0; }

private:
    int fd_;
};

}

std::optional<Bytes> read_file(const fs::path& path)
{
    std::error_code error;
    if (!fs::is_regular_file(path, error)) return {};
    // Opening at the end makes `tellg` give the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    Bytes bytes(static_cast<std::size_t>(file.tellg()));
    file.seekg(0);
    // An empty file succeeds here and gives an empty vector, which differs from none.
    if (!file.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()))) return {};
    return bytes;
}

namespace {

// `fill` writes the new bytes into a file beside the old one, which then takes its name.
template <class Fill> bool replace_file(const fs::path& path, const Fill& fill)
{
    // Two running games must not write into each other's half-finished file.
    fs::path fresh = path;
    // For process 4242, `save` becomes `save.4242.tmp`, in the same folder so that the rename
    // stays within one file system.
    fresh += "." + std::to_string(::getpid()) + ".tmp";
    Descriptor file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
    std::error_code error;
    // The bytes must be on the disk before the name moves, or a crash could leave the name on an
    // incomplete file.
    if (fill(file) && file.flush() && file.close())
        fs::rename(fresh, path, error);
    else
        error = std::make_error_code(std::errc::io_error);
    if (error) {
        std::error_code ignored;
        fs::remove(fresh, ignored);
        return false;
    }
    // The new name itself must reach the disk too.
    Descriptor(path.has_parent_path() ? path.parent_path() : fs::path("."), O_RDONLY | O_DIRECTORY).flush();
    return true;
}

}

bool write_file(const fs::path& path, ByteView bytes)
{
    return replace_file(path, [&](const Descriptor& file) { return file.write(bytes); });
}

Digest md5(ByteView bytes)
{
    Digest digest{};
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    return digest;
}

Digest md5_of_file(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> sum(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    EVP_DigestInit_ex(sum.get(), EVP_md5(), nullptr);
    std::array<char, 1 << 16> part;
    // The last, short read fails but still reports its bytes, so the count decides: 150000 bytes
    // come as 65536, 65536, 18928, then 0. A file that does not open gives the digest of no bytes.
    while (file.read(part.data(), part.size()).gcount() > 0)
        EVP_DigestUpdate(sum.get(), part.data(), static_cast<std::size_t>(file.gcount()));
    Digest digest{};
    EVP_DigestFinal_ex(sum.get(), digest.data(), nullptr);
    return digest;
}

Folder::Folder(fs::path path) : path_(std::move(path))
{
    std::error_code error;
    fs::create_directories(path_, error);
}

fs::path Folder::path_of(std::string_view name) const
{
    // `a/b`, `..` and the empty name all give an empty path.
    const bool plain = !name.empty() && name != "." && name != ".." && name.find('/') == name.npos;
    return plain ? path_ / name : fs::path();
}

std::optional<Bytes> Folder::read(std::string_view name) const { return read_file(path_of(name)); }

bool Folder::write(std::string_view name, ByteView bytes) const
{
    const fs::path path = path_of(name);
    return !path.empty() && write_file(path, bytes);
}

// Adds to the file in place, without the temporary file that `write` uses.
bool Folder::append(std::string_view name, ByteView bytes) const
{
    Descriptor file(path_of(name), O_WRONLY | O_CREAT | O_APPEND);
    return file.write(bytes) && file.close();
}

bool Folder::join(std::span<const std::string> names, std::string_view whole) const
{
    const fs::path path = path_of(whole);
    // The old file stays whole until the rename, so `whole` may itself be among `names`.
    return !path.empty() && replace_file(path, [&](const Descriptor& file) {
        Bytes piece(1 << 20);
        for (const std::string& name : names) {
            std::ifstream part(path_of(name), std::ios::binary);
            if (!part) return false;
            while (part.read(reinterpret_cast<char*>(piece.data()), static_cast<std::streamsize>(piece.size())),
                   part.gcount() > 0)
                if (!file.write(ByteView(piece).first(static_cast<std::size_t>(part.gcount())))) return false;
            // Reaching the end also makes a read fail; only `bad` tells a real read error from it.
            if (part.bad()) return false;
        }
        return true;
    });
}

bool Folder::exists(std::string_view name) const
{
    std::error_code error;
    return fs::is_regular_file(path_of(name), error);
}

bool Folder::remove(std::string_view name) const
{
    std::error_code error;
    // `fs::remove` would delete an empty folder too, so only a regular file gets that far.
    return exists(name) && fs::remove(path_of(name), error);
}

void Folder::sweep() const
{
    std::error_code error;
    std::vector<fs::path> left;
    for (const fs::directory_entry& entry : fs::directory_iterator(path_, error)) {
        const fs::path& file = entry.path();
        if (file.extension() != ".tmp") continue;
        // `save.4242.tmp` has the stem `save.4242`, whose extension without its dot is 4242. With
        // no number the result is 0 and the file stays.
        const int writer = std::atoi(file.stem().extension().string().erase(0, 1).c_str());
        // Signal 0 only asks whether the process exists. An id of 0 or below would address process
        // groups, and a refusal for lack of rights means the writer still lives.
        if (writer > 0 && ::kill(writer, 0) != 0 && errno == ESRCH) left.push_back(file);
    }
    for (const fs::path& file : left) fs::remove(file, error);
}

bool Folder::rename(std::string_view from, std::string_view to) const
{
    std::error_code error;
    if (path_of(to).empty()) return false;
    fs::rename(path_of(from), path_of(to), error);
    return !error;
}

}
