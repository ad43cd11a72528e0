// A web client for tests: answers from a table, and remembers what was asked.
//
//   ScriptedHttp http;                                 is TheHttp() until it goes
//   http.Answer("/conf", R"({"result":0})");
//   http.Answer("/shop", [](const HttpRequest& request) { return ScriptedHttp::Status(500); });
#pragma once
#include <map>
#include <memory>

#include "engine/http/http.h"

namespace engine {

class ScriptedHttp : public Http {
public:
    ScriptedHttp() : before_(ReplaceHttp(this)) {}
    ~ScriptedHttp() override { ReplaceHttp(before_); }

    using Responder = std::function<HttpReply(const HttpRequest&)>;
    static HttpReply Status(int status, std::string body = {});  // 0: no reply

    // For every request whose address holds the text. Of several rows the latest holds; without one there is
    // no reply.
    void Answer(std::string in_url, Responder responder);
    void Answer(std::string in_url, std::string body);

    // The server is slow: replies wait until they are released.
    void Hold() { held_ = true; }
    void Release();

    const std::vector<HttpRequest>& Requests() const { return requests_; }

    int Send(HttpRequest request, Callback on_reply) override;
    void Cancel(int number) override { waiting_.erase(number); }

private:
    struct Waiting {
        HttpRequest request;
        Callback on_reply;
    };
    void Queue(int number);
    void Deliver(int number);

    Http* before_;
    std::vector<std::pair<std::string, Responder>> rows_;
    std::vector<HttpRequest> requests_;
    std::map<int, Waiting> waiting_;
    bool held_ = false;
    std::shared_ptr<int> alive_ = std::make_shared<int>();  // what is queued when this goes is dropped
};

}  // namespace engine
