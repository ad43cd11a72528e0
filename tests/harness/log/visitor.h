/*
 * Sends an HTTP request over a plain socket and collects the reply piece by piece. The constructor
 * connects, then the owner calls Ask or Post once and repeats Reply until `ended` is true.
 */
#pragma once
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>

namespace orvane {

// One connection of a browser to an address on this machine. It never waits.
class Visitor {
public:
    explicit Visitor(const std::string& address) {
        // In "//h:8080/pay" the path starts at the slash before "pay", and the port lies between
        // the last colon before it and that slash.
        const size_t path = address.find('/', address.find("//") + 2), port = address.rfind(':', path) + 1;
        request = "GET " + address.substr(path) + " HTTP/1.1\r\nHost: game\r\n\r\n";
        sockaddr_in server{};
        server.sin_family = AF_INET;
        server.sin_port = htons(static_cast<std::uint16_t>(std::stoi(address.substr(port, path - port))));
        // The host in the address isn't looked up; the connection goes to this machine.
        server.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        ended = connect(socket_, reinterpret_cast<sockaddr*>(&server), sizeof server) != 0;
    }
    ~Visitor() { close(socket_); }
    // A copy would close the same socket twice.
    Visitor(const Visitor&) = delete;
    Visitor& operator=(const Visitor&) = delete;

    void Ask() { Send(request); }
    void Post(const std::string& body) {
        const std::string path = request.substr(4, request.find(' ', 4) - 4);
        Send("POST " + path + " HTTP/1.1\r\nHost: game\r\nContent-Length: " + std::to_string(body.size()) +
             "\r\n\r\n" + body);
    }
    void Send(const std::string& text) {
        send(socket_, text.data(), text.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
    }
    // All that has arrived so far.
    const std::string& Reply() {
        char buffer[64 << 10];
        ssize_t count;
        while ((count = recv(socket_, buffer, sizeof buffer, MSG_DONTWAIT)) > 0) reply_.append(buffer, count);
        // Zero means that the other side has closed. EAGAIN means that nothing more has come yet;
        // any other error ends the visit.
        ended = count == 0 || errno != EAGAIN;
        return reply_;
    }

    std::string request;
    bool ended;  // by the other side, as last seen

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::string reply_;
};

}  // namespace orvane
