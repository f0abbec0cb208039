// The archives in the player's folder: are they whole, and how they are fetched. No screen.
#pragma once

#include "engine/services.h"

#include <string>

std::string archive_name(int no); // "data00.bin"
std::string digest_name(int no);  // "data00_hs.bin": its MD5, 16 bytes

bool any_archive(const engine::Folder& folder);
bool chk_md5(const engine::Folder& folder, int no); // it is there and its digest agrees

// Fetches a digest, and then the archive if that is wanted. The old files stay until new ones have been checked.
class Fetch {
public:
    enum class Result { running, done, network_error, write_error };
    enum class Wanted { digest, archive };

    Fetch(engine::Services& services, std::string host, int no, Wanted wanted);
    Result poll();                               // once a frame
    float progress() const { return progress_; } // 0 to 1
    bool outdated() const { return outdated_; }  // the digest that came is not that of the player's archive

private:
    void ask(const std::string& name, std::size_t largest);
    bool stalled();
    Result digest_came();
    Result archive_came();

    engine::Services& services_;
    std::string host_;
    int no_;
    Wanted wanted_;
    std::unique_ptr<engine::Request> request_;
    engine::Bytes digest_;
    std::size_t received_ = 0;
    double deadline_ = 0;
    float progress_ = 0;
    bool outdated_ = false;
};
