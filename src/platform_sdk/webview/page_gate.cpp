#include "platform_sdk/webview/page_gate.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"

namespace orvane {
namespace {

constexpr size_t kLongestRequest = 64 << 10;
constexpr size_t kMostConnections = 32;

// Shown when the page has returned, whatever the player's language. The address with its tokens leaves the
// browser's history.
constexpr const char* kReturned = R"(<!DOCTYPE html>
<html><head><meta charset="utf-8"><title>&#10003;</title></head>
<body style="display:grid;place-items:center;height:90vh;font-size:30vmin;color:#3fa06b;background:#0d1312">
&#10003;
<script>history.replaceState(null, "", "/"); window.close();</script></body></html>
)";

std::string Reply(const char* status, const std::string& header, std::string_view body = {}) {
    constexpr const char* kAlways =
        "Cache-Control: no-store\r\nReferrer-Policy: no-referrer\r\nConnection: close";
    return fmt::format("HTTP/1.1 {}\r\n{}\r\nContent-Length: {}\r\n{}\r\n\r\n{}", status, header, body.size(),
                       kAlways, body);
}
std::string HtmlReply(std::string_view html) {
    return Reply("200 OK", "Content-Type: text/html; charset=utf-8", html);
}

bool MayGoOnLater() { return errno == EAGAIN || errno == EINTR; }

}  // namespace

PageGate::PageGate()
    : listener_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)),
      entry_key_(engine::ToHex(engine::RandomBytes(16))),
      return_key_(engine::ToHex(engine::RandomBytes(16))) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* const raw = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    if (bind(listener_, raw, size) == 0 && listen(listener_, SOMAXCONN) == 0 &&
        getsockname(listener_, raw, &size) == 0)
        port_ = ntohs(address.sin_port);
    else
        engine::LogError("Pages can't report back: {}", std::strerror(errno));
}

PageGate::~PageGate() {
    for (const Connection& connection : connections_) close(connection.socket);
    close(listener_);
}

std::string PageGate::Address(const std::string& key) const {
    return fmt::format("http://127.0.0.1:{}/{}", port_, key);
}

std::string PageGate::LeadTo(const std::string& url) {
    entry_ = Reply("303 See Other", "Location: " + url);
    return Address(entry_key_);
}
std::string PageGate::Serve(const std::string& html) {
    entry_ = HtmlReply(html);
    return Address(entry_key_);
}

std::optional<std::string> PageGate::Poll() {
    Accept();
    std::erase_if(connections_, [this](Connection& connection) {
        const bool goes_on = connection.unsent.empty() ? Read(connection) : Write(connection);
        if (!goes_on) close(connection.socket);
        return !goes_on;
    });
    return std::exchange(said_, std::nullopt);
}

// Browsers also open connections that they never use, and anybody on this machine can: the oldest give way.
// Each new one is read once before it can be the oldest.
void PageGate::Accept() {
    for (size_t taken = 0; taken < kMostConnections; ++taken) {
        const int socket = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (socket < 0) return;
        connections_.push_back({socket});
        if (connections_.size() <= kMostConnections) continue;
        close(connections_.front().socket);
        connections_.erase(connections_.begin());
    }
}

bool PageGate::Read(Connection& connection) {
    while (connection.request.find("\r\n\r\n") == std::string::npos) {
        if (connection.request.size() > kLongestRequest) return false;
        char buffer[4096];
        const ssize_t count = recv(connection.socket, buffer, sizeof buffer, 0);
        if (count <= 0) return count < 0 && MayGoOnLater();
        connection.request.append(buffer, static_cast<size_t>(count));
    }
    connection.unsent = ReplyTo(connection.request);
    return Write(connection);
}

bool PageGate::Write(Connection& connection) {
    const ssize_t count =
        send(connection.socket, connection.unsent.data(), connection.unsent.size(), MSG_NOSIGNAL);
    if (count < 0) return MayGoOnLater();
    connection.unsent.erase(0, static_cast<size_t>(count));
    return !connection.unsent.empty();
}

std::string PageGate::ReplyTo(std::string_view request) {
    constexpr std::string_view kGet = "GET /";
    if (!request.starts_with(kGet)) return Reply("405 Method Not Allowed", "Allow: GET");
    request.remove_prefix(kGet.size());
    const std::string_view target = request.substr(0, request.find(' '));
    const std::string_view key = target.substr(0, target.find('?'));
    if (key == entry_key_) return entry_;
    if (key != return_key_) return Reply("404 Not Found", "Content-Type: text/plain");

    // A provider's parameters stay encoded, or the value of one could pass for another.
    const std::string_view query = target.substr(std::min(key.size() + 1, target.size()));
    if (!said_) said_ = query.starts_with("to=") ? engine::UrlDecode(query.substr(3)) : std::string(query);
    return HtmlReply(kReturned);
}

}  // namespace orvane
