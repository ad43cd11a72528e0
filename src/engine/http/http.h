// Web requests. Replies come on the main thread, in a later frame, never inside the call.
//
//   TheHttp().Send(HttpRequest::Form(url, {{"p", "1"}}), [](const HttpReply& reply) { ... });
//
// Whoever sends from an object binds the callback to it, so that a late reply finds nobody rather than a dead
// object.
#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Stricter than HttpReply::Succeeded, which lets a 3xx pass.
constexpr bool Is2xx(int status) { return status / 100 == 2; }

struct HttpReply {
    enum class Outcome {
        Succeeded,
        NoReply,  // nobody there, no valid certificate, cut off, out of time
        Refused,  // a status of 400 or more
    };
    Outcome outcome = Outcome::NoReply;
    std::string error;     // why it did not succeed
    int status = 0;        // 0: there was no reply
    std::string body;      // of a refusal too
    std::string url = {};  // of what has answered, after all redirects; empty: that of the request
    int64_t date = 0;      // when it was sent, in Unix seconds by the server's clock; 0: unknown

    bool Succeeded() const { return outcome == Outcome::Succeeded; }
};

struct HttpRequest {
    using Fields = std::vector<std::pair<std::string, std::string>>;  // in their order
    struct Section {
        std::string name;
        std::string data;
        std::string kind;       // its content type; may be empty
        std::string file_name;  // empty for a plain value
    };

    std::string method = "GET";
    std::string url;
    Fields headers;
    std::string body;
    std::string user, password;  // sent when there is a user

    // Seconds for the whole transfer. Without a limit it ends once no byte has moved for 60 s.
    double time_limit = 0;

    // The body of a successful reply goes to this file in place of the reply. The file appears when it is
    // complete.
    std::filesystem::path to_file;
    std::function<void(int64_t loaded, int64_t total)> on_progress;  // in bytes; total is 0 while unknown

    static HttpRequest Get(std::string url) { return {.url = std::move(url)}; }
    // These are POSTs; set `method` for another one.
    static HttpRequest Json(std::string url, std::string json);  // has 5 s
    static HttpRequest Form(std::string url, const Fields& fields);
    static HttpRequest Multipart(std::string url, const std::vector<Section>& sections);
};

class Http {
public:
    using Callback = std::function<void(const HttpReply&)>;

    virtual ~Http() = default;

    // Answers a number, never 0, to cancel by.
    virtual int Send(HttpRequest request, Callback on_reply) = 0;

    // Breaks the transfer off; its callback never comes. For pictures and other things that only this side
    // cares about: a post may mean something to the server, so let it run out and ignore the reply.
    virtual void Cancel(int number) = 0;
};

// The program's client. Tests put a ScriptedHttp in its place.
Http& TheHttp();
Http* ReplaceHttp(Http* http);  // answers the one before; none stands for the real one

}  // namespace engine
