/*
 * Fetches files and web addresses with libcurl without blocking. The constructor checks the
 * address and hands the transfer to a multi handle of its own. Nothing moves until poll, in which
 * curl calls take for each piece of the body; poll then calls end on success, failure or silence.
 * Once done_ is set it stays set, and an error always goes with an empty body.
 */
#include "engine/http.h"

#include <algorithm>
#include <arpa/inet.h>
#include <chrono>
#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <utility>

namespace engine {

namespace {

using Moment = std::chrono::steady_clock::time_point;
Moment now() { return std::chrono::steady_clock::now(); }

struct Address {
    std::string scheme, host;
};

// An address that curl cannot read yields empty strings, which the constructor refuses. A file
// address without a host leaves text null, hence the test.
Address parse(const std::string& url)
{
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0)) return {};
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parsed.get(), which, &text, 0);
        const std::string copy = text ? text : "";
        curl_free(text);
        return copy;
    };
    return {part(CURLUPART_SCHEME), part(CURLUPART_HOST)};
}

bool is_this_machine(const std::string& host)
{
    in_addr address{};
    return host == "localhost" || host == "[::1]" ||
           (inet_pton(AF_INET, host.c_str(), &address) == 1 && ntohl(address.s_addr) >> 24 == 127);
}

class CurlRequest final : public Request {
public:
    CurlRequest(const std::string& url, Limits limits);
    ~CurlRequest() override;
    void poll() override;
    bool done() const override { return done_; }
    const std::string& error() const override { return error_; }
    std::size_t received() const override { return received_; }
    float progress() const override;
    Bytes take_body() override { return done_ ? std::exchange(body_, {}) : Bytes(); }

private:
    static std::size_t take(char* bytes, std::size_t, std::size_t count, void* request);
    void end(std::string error);

    CURLM* multi_ = curl_multi_init();
    CURL* easy_ = curl_easy_init();
    Limits limits_;
    Bytes body_;
    std::size_t received_ = 0;
    Moment last_byte_ = now();
    std::string error_;
    bool done_ = false;
};

CurlRequest::CurlRequest(const std::string& url, Limits limits) : limits_(limits)
{
    const Address address = parse(url);
    const bool allowed = address.scheme == "https" || address.scheme == "file" ||
                         (address.scheme == "http" && is_this_machine(address.host));
    if (!allowed) {
        end("address refused: " + url);
        return;
    }
    curl_easy_setopt(easy_, CURLOPT_URL, url.c_str());
    curl_easy_setopt(easy_, CURLOPT_PROTOCOLS_STR, "https,http,file");
    // Redirects may lead to https only, so no server can point a request at a local file or down
    // to http.
    curl_easy_setopt(easy_, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy_, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy_, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy_, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(easy_, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy_, CURLOPT_QUICK_EXIT, 1L); // an abort does not wait for the name server
    if (is_this_machine(address.host)) curl_easy_setopt(easy_, CURLOPT_PROXY, "");
    curl_easy_setopt(easy_, CURLOPT_WRITEFUNCTION, &CurlRequest::take);
    // curl keeps this pointer, so the object must not move while the handle is in use.
    curl_easy_setopt(easy_, CURLOPT_WRITEDATA, this);
    curl_multi_add_handle(multi_, easy_);
}

CurlRequest::~CurlRequest()
{
    // A refused or timed-out request is not in multi_ at this point; curl lets that pass.
    curl_multi_remove_handle(multi_, easy_);
    curl_easy_cleanup(easy_);
    curl_multi_cleanup(multi_);
}

std::size_t CurlRequest::take(char* bytes, std::size_t, std::size_t count, void* request)
{
    auto& self = *static_cast<CurlRequest*>(request);
    // Written as a subtraction because a sum could overflow; received_ never exceeds the limit.
    // With a limit of 100 and 90 received, 10 more pass, while 11 end the transfer with
    // CURLE_WRITE_ERROR.
    if (count > self.limits_.bytes - self.received_) return CURL_WRITEFUNC_ERROR;
    self.body_.insert(self.body_.end(), bytes, bytes + count);
    self.received_ += count;
    self.last_byte_ = now();
    return count;
}

void CurlRequest::end(std::string error)
{
    error_ = std::move(error);
    done_ = true;
    if (!error_.empty()) body_.clear();
}

void CurlRequest::poll()
{
    if (done_) return;
    int running = 0, waiting = 0;
    curl_multi_perform(multi_, &running);
    while (const CURLMsg* message = curl_multi_info_read(multi_, &waiting)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        return end(result == CURLE_OK            ? ""
                   : result == CURLE_WRITE_ERROR ? "the answer is longer than allowed"
                                                 : curl_easy_strerror(result));
    }
    // Silence counts from creation or from the last piece of body, not over the whole transfer. It
    // is judged after curl_multi_perform, so bytes that waited through a long frame renew the time
    // first.
    if (now() - last_byte_ < std::chrono::duration<double>(limits_.seconds)) return;
    curl_multi_remove_handle(multi_, easy_);
    end("no answer in time");
}

float CurlRequest::progress() const
{
    if (done_) return error_.empty() ? 1 : 0;
    curl_off_t length = 0;
    curl_easy_getinfo(easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length > 0 ? std::min(1.0f, static_cast<float>(received_) / static_cast<float>(length)) : 0;
}

class CurlHttp final : public Http {
public:
    std::unique_ptr<Request> get(const std::string& url, Limits limits) override
    {
        return std::make_unique<CurlRequest>(url, limits);
    }
    bool reachable() const override;
    bool reachable(const std::string& url) const override
    {
        const Address address = parse(url);
        return address.scheme == "file" || is_this_machine(address.host) || reachable();
    }
};

// Only looks for a running interface with an IP address besides loopback; nothing is sent, so true
// does not promise an answer.
bool CurlHttp::reachable() const
{
    ifaddrs* all = nullptr;
    if (getifaddrs(&all)) return false;
    bool found = false;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        const bool has_address =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        found |= has_address && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return found;
}

}

std::unique_ptr<Http> make_http()
{
    // The static sets curl up once, before the first handle exists, however often this is called.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)ready;
    return std::make_unique<CurlHttp>();
}

std::string escaped(std::string_view text)
{
    constexpr std::string_view plain = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789/-._~";
    constexpr char digits[] = "0123456789ABCDEF";
    std::string result;
    for (const char c : text) {
        // Without the cast a byte above 127 could be negative and index before digits. A blank
        // (0x20) becomes %20.
        const auto byte = static_cast<unsigned char>(c);
        if (plain.find(c) != plain.npos)
            result += c;
        else
            result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return result;
}

std::string file_url(const std::filesystem::path& path)
{
    return "file://" + escaped(std::filesystem::absolute(path).string());
}

}
