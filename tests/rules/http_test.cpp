/*
 * Runs the HTTP client against a small server on this machine and checks that a request ends
 * either with a whole body and no error, or with an error and no body. The path of the address
 * picks how the server behaves, and fetch polls a request to its end and hands back error and body
 * together. Each test that needs the server keeps it as a local, so its address is good only until
 * that test returns.
 */
#include "engine/http.h"
#include "loopback_server.h"

#include <fstream>
#include <gtest/gtest.h>

namespace {

using namespace engine;

// Answers badly, each time in the way that the path asks for.
struct BadServer : LoopbackServer {
    BadServer() : LoopbackServer(answer) {}

    static void answer(const Client& client, const std::string& path)
    {
        const std::string ok = "HTTP/1.1 200 OK\r\nConnection: close\r\n";
        // Two halves 20 ms apart, so the body has to be gathered over several polls.
        if (path == "/good") client.say(ok + "Content-Length: 10\r\n\r\n12345"), usleep(20'000), client.say("67890");
        if (path == "/breaks") client.say(ok + "Content-Length: 100\r\n\r\nonly this");
        // Claims far more than the 50'000 bytes that fetch allows.
        if (path == "/boasts") client.say(ok + "Content-Length: 99999999999999\r\n\r\nonly this");
        if (path == "/none") client.say("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\npage");
        // A client that followed this would hand over a local file as the body.
        if (path == "/away") client.say("HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n");
        // Without a length only a limit of the client can end this; the loop stops once say
        // answers false.
        if (path == "/endless")
            for (client.say(ok + "\r\n"); client.say(std::string(1000, 'e'));) {
            }
        if (path == "/stalls") client.say(ok + "Content-Length: 10\r\n\r\n12345"), client.say_nothing_more();
    }
};

struct Answer {
    std::string error, body;
};

// Half a second bounds the stalled answer, 50'000 bytes the endless one.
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
    // Only "http" is cut off and replaced, so a secure handshake meets a server that speaks plain
    // text.
    EXPECT_NE(fetch("https" + server.top.substr(4) + "/good").error, "");
}

TEST(Http, ProgressIsSeenAndARunningRequestCanBeDropped)
{
    const BadServer server;
    // With 60 seconds to go the request is surely still running when it is dropped; 5 of 10 bytes
    // make 0.5.
    auto request = make_http()->get(server.top + "/stalls", {.seconds = 60});
    while (request->received() < 5) request->poll(), usleep(500);
    EXPECT_FLOAT_EQ(request->progress(), 0.5f);
    EXPECT_TRUE(request->take_body().empty()) << "half a body is none";
    request.reset();
    EXPECT_EQ(fetch(server.top + "/good").body, "1234567890");
}

TEST(Http, PlainTextLeavesThisMachineNever)
{
    // Done without a single poll: these are refused at once. The second only begins like the
    // loopback address.
    for (const std::string url :
         {"http://example.org/", "http://127.0.0.1.example.org/", "http://10.0.0.1/", "ftp://localhost/", ""})
        EXPECT_TRUE(make_http()->get(url)->done()) << url;
}

TEST(Http, FilesWithAnyNameAreFetchedTheSameWay)
{
    // Space, # and % have a meaning in an address, so file_url must escape them. The process
    // number keeps parallel runs apart.
    const std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("銀 砂#1%." + std::to_string(getpid()));
    std::ofstream(path) << "sand";
    EXPECT_EQ(fetch(file_url(path)).body, "sand");
    std::filesystem::remove(path);
    EXPECT_NE(fetch(file_url(path)).error, "");
}

}
