/*
 * Serves HTTP to programs on the same machine. HttpServer accepts sockets and gives each its own
 * Connection, which goes round in a circle: read the head, read the body, call the handler, write
 * the reply, read the next head. A Connection lives only through the callbacks that hold it, so
 * when a step fails and starts nothing new, the socket closes by itself. All share one handler;
 * once that is emptied, nothing more is accepted or answered.
 */
#include "sandbox/web/http_server.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <asio/read.hpp>
#include <asio/read_until.hpp>
#include <asio/streambuf.hpp>
#include <asio/write.hpp>
#include <charconv>

#include "engine/data/encoding.h"
#include "engine/data/text.h"

namespace sandbox {
namespace {

// A longer head makes the read fail, and a longer announced body is refused in ReadLines. Either
// ends the connection without a reply.
constexpr size_t kMostHead = 64 << 10, kMostBody = 16 << 20;  // bytes

class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(asio::ip::tcp::socket socket, std::shared_ptr<HttpServer::Handler> handler)
        : socket_(std::move(socket)), handler_(std::move(handler)) {}

    void ReadHead() {
        // The read may bring in more than the head. size ends just behind the empty line, and the
        // rest waits in received_.
        asio::async_read_until(socket_, asio::dynamic_buffer(received_, kMostHead), "\r\n\r\n",
                               [self = shared_from_this()](std::error_code error, size_t size) {
                                   if (!error) self->OnHead(size);
                               });
    }

private:
    void OnHead(size_t size) {
        const std::string head = received_.substr(0, size);
        received_.erase(0, size);
        const auto body_size = ReadLines(head);
        if (!body_size) return;  // nothing that we could answer; the connection ends with us
        // Part of the body may have come with the head: of 100 bytes with 30 here, 70 are missing.
        // If more than the body is here, min keeps the difference from wrapping below 0, and the
        // read ends at once.
        const size_t missing = *body_size - std::min(*body_size, received_.size());
        asio::async_read(socket_, asio::dynamic_buffer(received_), asio::transfer_exactly(missing),
                         [self = shared_from_this(), body_size](std::error_code error, size_t) {
                             if (!error) self->OnBody(*body_size);
                         });
    }

    // Answers the length of the body.
    std::optional<size_t> ReadLines(std::string_view head) {
        // The connection is used again, so headers of the previous request must not linger.
        request_ = {};
        size_t end = head.find("\r\n");
        const std::string_view first = head.substr(0, end);
        const size_t blank = first.find(' ');
        if (blank == first.npos) return {};
        request_.method = first.substr(0, blank);
        // Up to the second blank: "GET /news?x=1 HTTP/1.1" gives "/news?x=1".
        request_.SetTarget(first.substr(blank + 1, first.find(' ', blank + 1) - blank - 1));

        // end stands at the line break behind the last line read. The head was cut at its first
        // empty line, so the loop is sure to arrive there.
        while (head.substr(end) != "\r\n\r\n") {
            const size_t start = end + 2;
            end = head.find("\r\n", start);
            const std::string_view line = head.substr(start, end - start);
            // A line without a colon is split at its last character, which keeps both substr calls
            // in range. No line is empty here, as an empty one ends the head.
            const size_t colon = std::min(line.find(':'), line.size() - 1);
            // Names are folded, so look them up in lower case. When a name comes twice, the last
            // value stays.
            request_.headers[engine::FoldCase(line.substr(0, colon))] = engine::Trim(line.substr(colon + 1));
        }
        size_t size = 0;
        // Without this header the text is empty and the size stays 0, as for a plain GET.
        const std::string& length = request_.headers["content-length"];
        std::from_chars(length.data(), length.data() + length.size(), size);
        return size <= kMostBody ? std::optional(size) : std::nullopt;
    }

    void OnBody(size_t size) {
        request_.body = received_.substr(0, size);
        received_.erase(0, size);
        // The handler may answer later, as the callback keeps the connection alive. It must answer
        // once only: a second reply would change sent_ while it is being written.
        if (!*handler_) return;
        (*handler_)(request_, [self = shared_from_this()](const HttpReply& reply) { self->Write(reply); });
    }

    void Write(const HttpReply& reply) {
        const auto from = RangeStart(reply);
        if (!from) return Write(reply, "");
        const size_t whole = reply.body.size();
        HttpReply part = reply;
        part.status = 206;
        part.body.erase(0, *from);
        // For "bytes=1000-" and a body of 5000 this says "bytes 1000-4999/5000". The body is
        // already cut, so the Content-Length becomes 4000.
        Write(part, fmt::format("Content-Range: bytes {}-{}/{}\r\n", *from, whole - 1, whole));
    }

    // Players of films jump to any place of a file: "Range: bytes=1000-".
    std::optional<size_t> RangeStart(const HttpReply& reply) {
        constexpr std::string_view kUnit = "bytes=";
        const std::string& range = request_.headers["range"];
        // Only ranges that are open at the end are cut. Others, such as "bytes=0-499", get the
        // whole body with status 200, which HTTP allows.
        if (reply.status != 200 || !range.starts_with(kUnit) || !range.ends_with('-')) return {};
        size_t from = 0;
        std::from_chars(range.data() + kUnit.size(), range.data() + range.size(), from);
        return from < reply.body.size() ? std::optional(from) : std::nullopt;
    }

    void Write(const HttpReply& reply, const std::string& more_lines) {
        const bool has_body = reply.status != 204;
        sent_ = fmt::format("HTTP/1.1 {} -\r\nContent-Type: {}\r\n{}", reply.status, reply.kind, more_lines);
        if (reply.kind.starts_with("text/html")) sent_ += "Cache-Control: no-store\r\n";
        // A date of 0 means that the reply has none.
        if (reply.date != 0)
            sent_ +=
                fmt::format("Date: {:%a, %d %b %Y %H:%M:%S} GMT\r\n", fmt::gmtime(std::time_t(reply.date)));
        if (!reply.location.empty()) sent_ += fmt::format("Location: {}\r\n", reply.location);
        if (has_body) sent_ += fmt::format("Content-Length: {}\r\n", reply.body.size());
        sent_ += "\r\n";
        // HEAD gets the same lines as GET, with the length of the body but not the body.
        if (has_body && request_.method != "HEAD") sent_ += reply.body;
        // The buffer only points to the text, so sent_ has to be a member that lasts until the
        // write is done.
        asio::async_write(socket_, asio::buffer(sent_),
                          [self = shared_from_this()](std::error_code error, size_t) {
                              if (!error) self->ReadHead();
                          });
    }

    asio::ip::tcp::socket socket_;
    std::shared_ptr<HttpServer::Handler> handler_;
    // What has arrived and isn't used yet, perhaps already the start of the next request.
    std::string received_;
    // Kept until the reply is written, which still needs the method and the range.
    HttpRequest request_;
    std::string sent_;
};

}  // namespace

// Split before decoding, so that an encoded question mark stays in the path: "/a%3Fb?c=1" gives
// "/a?b" and "c=1". The query stays encoded, or an "&" inside a value would look like a separator.
void HttpRequest::SetTarget(std::string_view target) {
    const size_t mark = target.find('?');
    path = engine::UrlDecode(target.substr(0, mark));
    query = mark == target.npos ? "" : target.substr(mark + 1);
}

// With port 0 the system chooses a free one.
HttpServer::HttpServer(asio::io_context& io, Handler handler, int port)
    : handler_(std::make_shared<Handler>(std::move(handler))),
      acceptor_(io, {asio::ip::address_v4::loopback(), uint16_t(port)}) {
    Accept();
}

void HttpServer::Accept() {
    // The callback holds the handler itself and looks at it first. If it has been emptied, it
    // returns without touching the server.
    acceptor_.async_accept([this, handler = handler_](std::error_code error, asio::ip::tcp::socket socket) {
        if (!*handler) return;
        // A failed accept is passed over, and the next one is awaited all the same.
        if (!error) std::make_shared<Connection>(std::move(socket), handler)->ReadHead();
        Accept();
    });
}

}  // namespace sandbox
