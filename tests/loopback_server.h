// Answers one request after the other on loopback, as the test says.
#pragma once

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <functional>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

// Listens on a loopback port and, on one thread, accepts a connection, reads its request, hands
// the path to the answer callback and closes the socket before taking the next. The callback runs
// on that thread, so what it shares with the test needs guarding. The ending flag lets a silent
// answer stop, so that the destructor can join.
class LoopbackServer {
public:
    class Client {
    public:
        Client(int socket, const std::atomic<bool>& ending) : socket_(socket), ending_(ending) {}
        bool say(const std::string& text) const
        {
            return send(socket_, text.data(), text.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(text.size());
        }
        void say_nothing_more() const // until the other side gives up
        {
            // With MSG_DONTWAIT an idle connection yields -1 and an orderly close 0.
            char byte;
            while (!ending_ && recv(socket_, &byte, 1, MSG_DONTWAIT) != 0) usleep(1000);
        }

    private:
        int socket_;
        const std::atomic<bool>& ending_;
    };
    using Answer = std::function<void(const Client& client, const std::string& path)>;

    explicit LoopbackServer(Answer answer) : answer_(std::move(answer))
    {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, 4);
        // Port 0 let bind choose a free one; here it is read back.
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        top = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { serve(); });
    }
    ~LoopbackServer()
    {
        // The flag frees a waiting answer and the shutdown a waiting accept; closing comes after
        // the join, when the thread no longer uses the listener.
        ending_ = true;
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
    }
    std::string top; // of its addresses

private:
    void serve()
    {
        for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0; close(client)) {
            std::string request(2000, 0);
            request.resize(static_cast<std::size_t>(std::max<ssize_t>(0, recv(client, request.data(), 2000, 0))));
            // "GET /a HTTP/1.1" gives 4, then "/a"; an empty request gives an empty path.
            const std::size_t path = request.find(' ') + 1;
            answer_({client, ending_}, request.substr(path, request.find(' ', path) - path));
        }
    }

    Answer answer_;
    int listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::atomic<bool> ending_ = false;
    std::thread thread_;
};
