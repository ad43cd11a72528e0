#pragma once

#include <functional>
#include <vector>

#include "net/packets/core/json.h"
#include "sandbox/server/user.h"
#include "sandbox/web/http_server.h"

// What web requests get, one row for each, in any file.
//
//     const Routes rows{
//         Page("GET /Brennick/Utility/CountryInfo", [](const WebCall& call) -> Json { ... }),
//         Service("/conf", 2, [](const WebCall& call) -> Json { ... }),
//         UserService<KRV_NEWS_LIST_REQ>("/news", [](User& user, const auto& request) { ... }),
//     };
namespace sandbox {

using engine::Json;

struct WebCall {
    World& world;
    const HttpRequest& request;
    std::vector<std::string> parts;  // of the path, where the row has *
    Json fields;                     // of the form (texts) or of the JSON body
    std::string root;                // the address of this web server, such as "http://127.0.0.1:8080"

    std::string Text(std::string_view field) const { return engine::MemberText(fields, field); }
    int64_t Number(std::string_view field) const;
    std::string Parameter(std::string_view name) const;  // of the query
    std::string Header(const std::string& name) const;   // by its name in small letters
    // Who sent the service request. None if the session key isn't that user's.
    User* Sender() const;
};

struct Route {
    std::string method;  // empty for a service, which has a number instead
    std::string path;
    int operation = 0;
    std::function<HttpReply(const WebCall&)> answer;
};

struct Routes {
    Routes(std::initializer_list<Route> routes);
};

HttpReply ToReply(HttpReply reply);
HttpReply ToReply(const Json& json);

// A plain address: "GET /a/*/b", where * stands for anything. The function returns Json or an HttpReply.
template <class Function>
Route Page(std::string_view method_and_path, Function function) {
    const size_t blank = method_and_path.find(' ');
    return {std::string(method_and_path.substr(0, blank)), std::string(method_and_path.substr(blank + 1)), 0,
            [function](const WebCall& call) { return ToReply(function(call)); }};
}

// An operation of one of the game's services, as `p` in the form or the body names it. "result" 0 goes in
// front of what the function returns.
Route Service(std::string path, int operation, std::function<Json(const WebCall&)> function);
// The same for players who are logged in.
Route UserService(std::string path, int operation, std::function<Json(User&, const WebCall&)> function);

// The same with the client's own records for request and reply.
template <class Request, class Function>
Route UserService(std::string path, Function function) {
    return UserService(std::move(path), Request().p, [function](User& user, const WebCall& call) {
        const auto request = packets::FromJson<Request>(call.fields);
        if (!request) return Json{{"result", -1}};
        auto reply = function(user, *request);
        reply.result = 0;
        return packets::ToJson(reply);
    });
}

HttpReply Answer(World& world, const HttpRequest& request, const std::string& root);

}  // namespace sandbox
