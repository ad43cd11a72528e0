#include "platform_sdk/webview/page_gate.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "platform_sdk/webview/own_connection.h"

namespace orvane {
namespace {

constexpr size_t kLongestRequest = 64 << 10;
constexpr size_t kMostConnections = 32;
constexpr size_t kMostWays = 64;  // whoever returns to an older page finds nothing
constexpr std::string_view kReadyTab = "/next", kHeadEnd = "\r\n\r\n";

std::string Reply(const char* status, const std::string& header, std::string_view body = {}) {
    constexpr const char* kAlways =
        "Cache-Control: no-store\r\nReferrer-Policy: no-referrer\r\nConnection: close";
    return fmt::format("HTTP/1.1 {}\r\n{}\r\nContent-Length: {}\r\n{}\r\n\r\n{}", status, header, body.size(),
                       kAlways, body);
}
std::string HtmlReply(std::string_view html) {
    return Reply("200 OK", "Content-Type: text/html; charset=utf-8", html);
}
std::string TextReply(std::string_view text) { return Reply("200 OK", "Content-Type: text/plain", text); }

bool MayGoOnLater() { return errno == EAGAIN || errno == EINTR; }

// With the body that its head announces.
bool IsWhole(const std::string& request) {
    const size_t head = request.find(kHeadEnd);
    if (head == request.npos) return false;
    constexpr std::string_view kLength = "\r\ncontent-length:";
    const std::string folded = engine::FoldCase(request.substr(0, head));
    const size_t at = folded.find(kLength);
    if (at == folded.npos) return true;
    const std::string length = folded.substr(at + kLength.size(), folded.find('\r', at + 2) - at);
    return request.size() - head - kHeadEnd.size() >= engine::NumberOr0<size_t>(engine::Trim(length));
}

// A provider's parameters stay encoded, or the value of one could pass for another.
std::string ReadSaid(std::string_view parameters) {
    return parameters.starts_with("to=") ? engine::UrlDecode(parameters.substr(3)) : std::string(parameters);
}

}  // namespace

PageGate::PageGate() : listener_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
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

std::string PageGate::Begin(Farewell farewell) {
    End();
    const auto key = [] { return engine::ToHex(engine::RandomBytes(16)); };
    ways_.push_back({key(), key(), std::move(farewell)});
    if (ways_.size() > kMostWays) ways_.pop_front();
    awaited_ = true;
    return Address(ways_.back().return_key);
}
std::string PageGate::LeadTo(const std::string& url) {
    ways_.back().entry = Reply("303 See Other", "Location: " + url);
    return Address(ways_.back().entry_key);
}
std::string PageGate::Serve(const std::string& html) {
    ways_.back().entry = HtmlReply(html);
    return Address(ways_.back().entry_key);
}

void PageGate::End() {
    if (awaited_) ways_.back().entry.clear();
    awaited_ = false;
    said_.reset();
}

bool PageGate::LeadReadyTab(const std::string& address) {
    const auto tab = std::ranges::find_if(connections_, &Connection::is_ready_tab);
    if (tab == connections_.end()) return false;
    tab->is_ready_tab = false;
    tab->unsent = TextReply(address);
    return true;
}

void PageGate::ReleaseTabs() {
    while (LeadReadyTab("")) continue;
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

// Browsers also open connections that they never use: the oldest give way. Each new one is read once before
// it can be the oldest.
void PageGate::Accept() {
    for (size_t taken = 0; taken < kMostConnections; ++taken) {
        const int socket = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (socket < 0) return;
        if (!IsOwnConnection(socket)) {
            close(socket);
            continue;
        }
        connections_.push_back({socket});
        if (connections_.size() <= kMostConnections) continue;
        close(connections_.front().socket);
        connections_.erase(connections_.begin());
    }
}

bool PageGate::Read(Connection& connection) {
    while (connection.is_ready_tab || !IsWhole(connection.request)) {
        if (connection.request.size() > kLongestRequest) return false;
        char buffer[4096];
        const ssize_t count = recv(connection.socket, buffer, sizeof buffer, 0);
        if (count <= 0) return count < 0 && MayGoOnLater();
        connection.request.append(buffer, static_cast<size_t>(count));
    }
    const bool answered = engine::RunGuarded(
        "PageGate", [&] { connection.unsent = ReplyTo(connection.request, connection.is_ready_tab); });
    if (!answered) return false;
    return connection.is_ready_tab || Write(connection);
}

bool PageGate::Write(Connection& connection) {
    const ssize_t count =
        send(connection.socket, connection.unsent.data(), connection.unsent.size(), MSG_NOSIGNAL);
    if (count < 0) return MayGoOnLater();
    connection.unsent.erase(0, static_cast<size_t>(count));
    return !connection.unsent.empty();
}

std::string PageGate::ReplyTo(const std::string& request, bool& is_ready_tab) {
    const std::string_view line = std::string_view(request).substr(0, request.find('\r'));
    const std::string_view method = line.substr(0, line.find(" /"));
    if (method == line) return Reply("400 Bad Request", "Content-Type: text/plain");  // there is no address
    if (method != "GET" && method != "POST") return Reply("405 Method Not Allowed", "Allow: GET, POST");
    const std::string_view target =
        line.substr(method.size() + 2, line.find(' ', method.size() + 2) - method.size() - 2);
    const std::string_view path = target.substr(0, target.find('?'));
    const std::string_view key = path.substr(0, path.find('/'));
    const auto way =
        std::ranges::find_if(ways_, [&](const Way& w) { return key == w.entry_key || key == w.return_key; });
    if (way == ways_.end()) return Reply("404 Not Found", "Content-Type: text/plain");
    if (key == way->entry_key) return way->entry.empty() ? HtmlReply(way->farewell("", false)) : way->entry;

    is_ready_tab = path.ends_with(kReadyTab);
    if (is_ready_tab) return {};
    if (method == "POST") return OnReturn(*way, ReadSaid(request.substr(request.find(kHeadEnd) + 4)));
    if (target != path) return OnReturn(*way, ReadSaid(target.substr(path.size() + 1)));
    if (way->shown.empty()) return OnReturn(*way, "");
    return HtmlReply(way->shown);
}

// The browser goes on to an address without a word, which it can load again.
std::string PageGate::OnReturn(Way& way, const std::string& said) {
    const bool awaited = awaited_ && &way == &ways_.back();
    const bool heard = awaited && !said_;  // the first word counts
    if (heard) said_ = said;
    if (heard || !awaited) way.shown = way.farewell(said, heard);
    return Reply("303 See Other", "Location: " + Address(way.return_key));
}

}  // namespace orvane
