// The archives in the player's folder: are they whole, and how they are fetched. No screen.
#pragma once

#include "engine/services.h"

#include <string>

// A large archive can come in parts, numbered from 0, which are joined when all of them are there.
constexpr int whole_archive = -1;
constexpr int newest_archive = -2; // the one that the parts will make: it replaces the old one when it is whole

struct ArchiveFile {
    int no, part = whole_archive;
};

std::string archive_name(int no, int part = whole_archive); // "data00.bin", "X00data00.bin"
std::string digest_name(int no, int part = whole_archive);  // "data00_hs.bin", "X00data00_hs.bin": the MD5, 16 bytes

bool any_archive(const engine::Folder& folder);                               // or a part of one
bool chk_md5(const engine::Folder& folder, int no, int part = whole_archive); // it is there and its digest agrees

enum class Joined { yes, part_missing, write_error };
Joined join_parts(const engine::Folder& folder, int no, int parts);
void remove_parts(const engine::Folder& folder, int no, int parts);

// Fetches a digest, and then the archive or part if that is wanted. Old files stay until new ones have been checked.
class Fetch {
public:
    enum class Result { running, done, network_error, write_error };
    enum class Wanted { digest, archive, first_part }; // before the first part comes the digest of the whole

    Fetch(engine::Services& services, std::string host, ArchiveFile file, Wanted wanted);
    Result poll();                                          // once a frame
    float progress() const { return progress_; }            // 0 to 1
    const engine::Bytes& digest() const { return digest_; } // as it came

private:
    void ask(const std::string& name, std::size_t largest);
    bool stalled();
    Result digest_came();
    Result archive_came();

    engine::Services& services_;
    std::string host_;
    int no_, part_;
    Wanted wanted_;
    std::unique_ptr<engine::Request> request_;
    engine::Bytes digest_;
    std::size_t received_ = 0;
    double deadline_ = 0;
    float progress_ = 0;
};
