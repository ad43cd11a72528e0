#pragma once

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace sandbox {

struct HttpRequest {
    std::string method;
    std::string path;                            // decoded, without the query
    std::map<std::string, std::string> headers;  // names in small letters
    std::string body;
    std::string query;  // as it came, without the question mark

    void SetTarget(std::string_view target);  // "/a/b?c=d"
};

struct HttpReply {
    int status = 200;
    std::string kind = "application/json";
    std::string body;
    std::string location;  // where a browser is to go on
    int64_t date = 0;      // in Unix seconds; 0: it isn't said
};

// Plain HTTP/1.1 on loopback, as much of it as our client uses. Everything happens on the thread that runs
// `io`.
class HttpServer {
public:
    using Respond = std::function<void(const HttpReply&)>;  // once per request, now or later
    using Handler = std::function<void(const HttpRequest&, Respond)>;

    // Port 0 takes a free one.
    HttpServer(asio::io_context& io, Handler handler, int port = 0);
    ~HttpServer() { *handler_ = nullptr; }

    int port() const { return acceptor_.local_endpoint().port(); }

private:
    void Accept();

    std::shared_ptr<Handler> handler_;  // empty once we are gone: connections may last a little longer
    asio::ip::tcp::acceptor acceptor_;
};

}  // namespace sandbox
