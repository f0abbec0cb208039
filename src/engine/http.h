// GET requests over https, http (loopback only) and file, one object a request, polled once a frame.
#pragma once

#include "engine/files.h"

#include <memory>
#include <string>

namespace engine {

struct Limits {
    double seconds = 10;                       // without a single new byte
    std::size_t bytes = std::size_t{64} << 20; // a longer body fails
};

class Request {
public:
    virtual ~Request() = default; // aborts a running one
    virtual void poll() = 0;      // never blocks
    virtual bool done() const = 0;
    virtual const std::string& error() const = 0; // empty when all went well
    virtual std::size_t received() const = 0;
    virtual float progress() const = 0; // 0 to 1, 0 while the length is unknown
    virtual Bytes take_body() = 0;      // empty after an error
};

class Http {
public:
    virtual ~Http() = default;
    virtual std::unique_ptr<Request> get(const std::string& url, Limits limits = {}) = 0;
    virtual bool reachable() const = 0; // is there any network at all
    // The same for one address: files and this machine itself are always within reach.
    virtual bool reachable(const std::string& url) const = 0;
};

std::unique_ptr<Http> make_http();
std::string escaped(std::string_view text);              // for a part of an address
std::string file_url(const std::filesystem::path& path); // file://, with blanks and the like escaped

}
