/*
 * Holds the table of all routes and finds the one that answers a request. Routes objects in other
 * files fill the table as they are built, before requests come in. Answer reads the body into
 * fields, looks for a route by method and path or by path and operation number, and calls it with
 * a WebCall that also carries what the stars in the path stood for. What nobody answers is logged.
 */
#include "sandbox/web/routes.h"

#include "engine/base/log.h"
#include "engine/data/encoding.h"
#include "engine/data/numbers.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

std::vector<Route>& All() {
    // Static inside a function, so it exists as soon as the first Routes object needs it, whatever
    // order the files' globals are built in.
    static std::vector<Route> all;
    return all;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    // With "a&b" the first round finds the end at 1, adds "a" and drops two characters; the second
    // finds no end, adds "b" and stops. Empty text gives one empty part.
    for (size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        end = text.find(separator);
        parts.push_back(text.substr(0, end));
    }
    return parts;
}

bool Match(std::string_view pattern, std::string_view text, std::vector<std::string>& parts) {
    const size_t star = pattern.find('*');
    if (star == pattern.npos) return pattern == text;
    if (!text.starts_with(pattern.substr(0, star))) return false;
    text.remove_prefix(star);
    pattern.remove_prefix(star + 1);
    for (size_t length = 0; length <= text.size(); ++length) {
        parts.emplace_back(text.substr(0, length));
        if (Match(pattern, text.substr(length), parts)) return true;
        // Taken back after a failed try, so parts is unchanged when the whole match fails and
        // FindRoute can go on to the next route with it.
        parts.pop_back();
    }
    return false;
}

Json FormFields(std::string body) {
    // Before decoding, so that a plus sent as "%2B" stays a plus. Splitting also comes first,
    // which lets a value hold an encoded "&".
    std::ranges::replace(body, '+', ' ');
    Json fields = Json::object();
    for (const std::string_view field : Split(body, '&')) {
        // A field without "=" is a name with an empty value. Only the first "=" divides, so
        // "a=1=2" gives "1=2".
        const size_t equals = std::min(field.find('='), field.size());
        fields[engine::UrlDecode(field.substr(0, equals))] =
            engine::UrlDecode(field.substr(std::min(equals + 1, field.size())));
    }
    return fields;
}

// Also what calls itself a form but is JSON.
Json FieldsOf(const HttpRequest& request) {
    Json json = engine::ReadJson(request.body);
    return json.is_object() ? json : FormFields(request.body);
}

const Route* FindRoute(WebCall& call) {
    for (const Route& route : All()) {
        if (!route.method.empty() && route.method != call.request.method) continue;
        // Services have no method and share paths, so the field "p" tells them apart. The first
        // route that fits wins.
        if (route.method.empty() && route.operation != call.Number("p")) continue;
        if (Match(route.path, call.request.path, call.parts)) return &route;
    }
    return nullptr;
}

bool IsService(std::string_view path) {
    return std::ranges::any_of(All(),
                               [&](auto& route) { return route.operation != 0 && route.path == path; });
}

}  // namespace

Routes::Routes(std::initializer_list<Route> routes) {
    for (const Route& route : routes) {
        const auto same = [&](const Route& other) {
            return other.method == route.method && other.path == route.path &&
                   other.operation == route.operation;
        };
        // Only identical routes are refused. Where different patterns overlap, the one registered
        // earlier answers.
        if (std::ranges::any_of(All(), same)) throw std::logic_error("two answers to " + route.path);
        All().push_back(route);
    }
}

int64_t WebCall::Number(std::string_view field) const { return engine::NumberOr0<int64_t>(Text(field)); }

std::string WebCall::Parameter(std::string_view name) const {
    return engine::MemberText(FormFields(request.query), name);
}

std::string WebCall::Header(const std::string& name) const {
    const auto header = request.headers.find(name);
    return header == request.headers.end() ? "" : header->second;
}

User* WebCall::Sender() const {
    User* user = world.FindUser(Number("userNo"));
    // Without the test for an empty key, a call with an empty loginSessionKey would pass for a
    // user who has no session.
    return user && !user->session_key.empty() && Text("loginSessionKey") == user->session_key ? user
                                                                                              : nullptr;
}

HttpReply ToReply(HttpReply reply) { return reply; }
HttpReply ToReply(const Json& json) { return {.body = engine::JsonText(json)}; }

Route Service(std::string path, int operation, std::function<Json(const WebCall&)> function) {
    return {"", std::move(path), operation, [function = std::move(function)](const WebCall& call) {
                Json reply{{"result", 0}};
                // The function's members overwrite the default, which is how UserService turns the
                // result into -1 for a call without a valid session.
                reply.update(function(call));
                return ToReply(reply);
            }};
}

Route UserService(std::string path, int operation, std::function<Json(User&, const WebCall&)> function) {
    return Service(std::move(path), operation, [function = std::move(function)](const WebCall& call) {
        User* user = call.Sender();
        return user ? function(*user, call) : Json{{"result", -1}};
    });
}

HttpReply Answer(World& world, const HttpRequest& request, const std::string& root) {
    WebCall call{world, request, {}, FieldsOf(request), root};
    if (const Route* route = FindRoute(call)) return route->answer(call);
    // The path is known but the operation isn't: the client gets a success with an empty list, not
    // the 404 of an unknown path.
    if (IsService(request.path)) {
        engine::LogError("The sandbox has no answer to {}, operation {}", request.path, call.Number("p"));
        return {.body = R"({"result":0,"list":[]})"};
    }
    engine::LogError("The sandbox has no answer to {} {}", request.method, request.path);
    return {.status = 404, .body = "{}"};
}

}  // namespace sandbox
