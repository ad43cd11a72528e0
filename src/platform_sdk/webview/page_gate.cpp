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

// Shown when the page has returned, whatever the player's language. The address with its tokens leaves the
// browser's history.
constexpr const char* kReturned = R"(<!DOCTYPE html>
<html><head><meta charset="utf-8"><title>&#10003;</title></head>
<body style="display:grid;place-items:center;height:90vh;font-size:30vmin;color:#2a9d62">&#10003;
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

std::string Decoded(std::string_view text) {
    std::string decoded;
    while (!text.empty()) {
        const auto byte = text[0] == '%' ? engine::FromHex(text.substr(1, 2)) : std::nullopt;
        decoded += byte && byte->size() == 1 ? *byte : std::string(1, text[0]);
        text.remove_prefix(byte && byte->size() == 1 ? 3 : 1);
    }
    return decoded;
}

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
    for (int socket; (socket = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;)
        connections_.push_back({socket, ""});
    std::erase_if(connections_, [this](Connection& connection) {
        const bool done = Answer(connection);
        if (done) close(connection.socket);
        return done;
    });
    return std::exchange(said_, std::nullopt);
}

// Browsers also open connections that they may never use: those stay without a request.
bool PageGate::Answer(Connection& connection) {
    char buffer[4096];
    ssize_t count;
    while ((count = recv(connection.socket, buffer, sizeof buffer, 0)) > 0)
        connection.request.append(buffer, static_cast<size_t>(count));
    const bool open = count < 0 && (errno == EAGAIN || errno == EINTR);
    if (connection.request.find("\r\n\r\n") == std::string::npos)
        return !open || connection.request.size() > kLongestRequest;
    const std::string reply = ReplyTo(connection.request);
    send(connection.socket, reply.data(), reply.size(), MSG_NOSIGNAL);
    return true;
}

std::string PageGate::ReplyTo(std::string_view request) {
    constexpr std::string_view kGet = "GET /";
    if (!request.starts_with(kGet)) return Reply("405 Method Not Allowed", "Allow: GET");
    request.remove_prefix(kGet.size());
    const std::string_view target = request.substr(0, request.find(' '));
    const std::string_view key = target.substr(0, target.find('?'));
    if (key == entry_key_) return entry_;
    if (key != return_key_) return Reply("404 Not Found", "Content-Type: text/plain");

    std::string_view said = target.substr(std::min(key.size() + 1, target.size()));
    if (said.starts_with("to=")) said.remove_prefix(3);
    said_ = Decoded(said);
    return HtmlReply(kReturned);
}

}  // namespace orvane
