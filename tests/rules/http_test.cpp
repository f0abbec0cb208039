#include "engine/http.h"

#include <arpa/inet.h>
#include <atomic>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {

using namespace engine;

// Answers one request after the other on loopback, each badly in the way that its path asks for.
class BadServer {
public:
    BadServer()
    {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, 4);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        top = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { serve(); });
    }
    ~BadServer()
    {
        ending_ = true;
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
    }
    std::string top;

private:
    void serve()
    {
        for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0; close(client)) {
            std::string request(2000, 0);
            request.resize(static_cast<std::size_t>(std::max<ssize_t>(0, recv(client, request.data(), 2000, 0))));
            answer(client, request.substr(0, request.find(" HTTP")));
        }
    }

    static bool say(int client, const std::string& text)
    {
        return send(client, text.data(), text.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(text.size());
    }

    void answer(int client, const std::string& request)
    {
        const std::string ok = "HTTP/1.1 200 OK\r\nConnection: close\r\n";
        if (request == "GET /good")
            say(client, ok + "Content-Length: 10\r\n\r\n12345"), usleep(20'000), say(client, "67890");
        if (request == "GET /breaks") say(client, ok + "Content-Length: 100\r\n\r\nonly this");
        if (request == "GET /boasts") say(client, ok + "Content-Length: 99999999999999\r\n\r\nonly this");
        if (request == "GET /none") say(client, "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\npage");
        if (request == "GET /away") say(client, "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n");
        if (request == "GET /endless")
            for (say(client, ok + "\r\n"); say(client, std::string(1000, 'e'));) {
            }
        if (request == "GET /stalls") {
            say(client, ok + "Content-Length: 10\r\n\r\n12345");
            char byte;
            while (!ending_ && recv(client, &byte, 1, MSG_DONTWAIT) != 0) usleep(1000);
        }
    }

    int listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::atomic<bool> ending_ = false;
    std::thread thread_;
};

struct Answer {
    std::string error, body;
};

Answer fetch(const std::string& url, Limits limits = {.seconds = 0.5, .bytes = 50'000})
{
    const auto request = make_http()->get(url, limits);
    while (!request->done()) request->poll(), usleep(500);
    const Bytes body = request->take_body();
    return {request->error(), {body.begin(), body.end()}};
}

TEST(Http, AGoodAnswerArrivesWhole)
{
    const BadServer server;
    const Answer answer = fetch(server.top + "/good");
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.body, "1234567890");
}

TEST(Http, BadAnswersEndInAnErrorAndNoBody)
{
    const BadServer server;
    for (const std::string path : {"/breaks", "/boasts", "/none", "/away", "/endless", "/stalls"}) {
        const Answer answer = fetch(server.top + path);
        EXPECT_NE(answer.error, "") << path;
        EXPECT_EQ(answer.body, "") << path;
    }
    EXPECT_NE(fetch("https" + server.top.substr(4) + "/good").error, "");
}

TEST(Http, ProgressIsSeenAndARunningRequestCanBeDropped)
{
    const BadServer server;
    auto request = make_http()->get(server.top + "/stalls", {.seconds = 60});
    while (request->received() < 5) request->poll(), usleep(500);
    EXPECT_FLOAT_EQ(request->progress(), 0.5f);
    EXPECT_TRUE(request->take_body().empty()) << "half a body is none";
    request.reset();
    EXPECT_EQ(fetch(server.top + "/good").body, "1234567890");
}

TEST(Http, PlainTextLeavesThisMachineNever)
{
    for (const std::string url :
         {"http://example.org/", "http://127.0.0.1.example.org/", "http://10.0.0.1/", "ftp://localhost/", ""})
        EXPECT_TRUE(make_http()->get(url)->done()) << url;
}

TEST(Http, FilesWithAnyNameAreFetchedTheSameWay)
{
    const std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("銀 砂#1%." + std::to_string(getpid()));
    std::ofstream(path) << "sand";
    EXPECT_EQ(fetch(file_url(path)).body, "sand");
    std::filesystem::remove(path);
    EXPECT_NE(fetch(file_url(path)).error, "");
}

}
