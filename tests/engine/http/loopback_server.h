// A web server of a few lines on this machine.
#pragma once
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <list>
#include <string>
#include <thread>

// A socket that listens on a free port.
inline int Listen(int& port) {
    // Port 0 lets the system pick a free one, and getsockname() reads back which it was. Throws if
    // the socket can't be bound or can't listen.
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* raw = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener, raw, size) != 0 || listen(listener, 64) != 0) throw std::runtime_error("no port");
    getsockname(listener, raw, &size);
    port = ntohs(address.sin_port);
    return listener;
}

// A single thread serves one connection after another, and the path decides the answer.
class LoopbackServer {
public:
    static constexpr int64_t kBigSize = 3'000'000;

    LoopbackServer() : listener_(Listen(port_)), thread_([this] { Run(); }) {}
    ~LoopbackServer() {
        // Wakes the thread out of accept(), which then fails and ends its loop. The sockets are
        // closed after the join, when the thread no longer uses them.
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
        for (int silent : silent_) close(silent);
    }

    std::string Url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port_) + path;
    }

private:
    void Run() {
        for (int peer; (peer = accept(listener_, nullptr, nullptr)) >= 0;) {
            if (Answer(peer, ReadRequest(peer))) close(peer);
        }
    }

    static std::string ReadRequest(int peer) {
        std::string request;
        char part[4096];
        // Unknown until the head is complete, so reading goes on. With the head ending at 100 and
        // a length of 2, it becomes 100 + 4 + 2 = 106. Without a length before that end, the body
        // counts as empty.
        size_t wanted = std::string::npos;
        while (request.size() < wanted) {
            ssize_t count = recv(peer, part, sizeof part, 0);
            if (count <= 0) break;
            request.append(part, static_cast<size_t>(count));
            size_t head = request.find("\r\n\r\n");
            size_t length = request.find("Content-Length: ");
            if (head != request.npos)
                wanted = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
        }
        return request;
    }

    // False when the connection stays open, without an answer.
    bool Answer(int peer, const std::string& request) {
        std::string path = request.substr(request.find(' ') + 1);
        // Cuts at the second space; if there is none, nothing is erased.
        path.erase(std::min(path.find(' '), path.size()));
        std::string head = "200 OK", body = "sorry";
        // The socket is kept for the destructor to close, so the client waits in vain.
        if (path == "/silent") return silent_.push_back(peer), false;
        if (path == "/echo") body = request;
        if (path == "/big") body.assign(kBigSize, 'x');
        // "/status/404" becomes "404 No".
        if (path.starts_with("/status/")) head = path.substr(8) + " No";
        if (path.starts_with("/to")) head = "302 Found\r\nLocation: " + path.substr(3);
        // "/cut" promises 15 bytes and sends the 5 of "sorry" before closing.
        size_t length = body.size() + (path == "/cut" ? 10 : 0);
        std::string reply = "HTTP/1.1 " + head +
                            "\r\nConnection: close\r\nContent-Length: " + std::to_string(length) +
                            "\r\n\r\n" + body;
        for (size_t sent = 0; sent < reply.size();) {
            // May take just a part, hence the loop. The flag turns a lost client into an error
            // instead of a signal that ends the process.
            ssize_t count = send(peer, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
            if (count <= 0) break;
            sent += static_cast<size_t>(count);
        }
        return true;
    }

    // The order matters: Listen() writes the port here, and the thread comes last because it uses
    // the members above it at once.
    int port_ = 0;
    int listener_;
    std::list<int> silent_;
    std::thread thread_;
};
