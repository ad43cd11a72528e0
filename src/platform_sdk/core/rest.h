// The calls of the service's REST API: each is one row, in the file that makes the call.
//
//     constexpr RestCall kCountryInfo{.method = "GET", .path = "/Brennick/Utility/CountryInfo"};
//     Send(kCountryInfo, {}, [](const RestReply& reply) { ... });
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/json.h"
#include "engine/http/http.h"
#include "platform_sdk/core/result.h"

namespace orvane {

// Whose access token proves who asks. Without a signed-in player such a call fails at once. If the token has
// expired, the call is made once more with a new one.
enum class Token {
    None,
    Service,  // UserInfo::AccessToken
    Sdk,      // UserInfo::OrvaneAccessToken
};

// What a failure is called. Texts may hold {0} the reason, {1} the status and {2} the reply, whose secrets
// are masked.
struct RestErrors {
    ErrorCode function = ErrorCode::ERROR_ORVANE_CLIENT_UTIL;  // when nobody is signed in
    std::int32_t channel = 0;                                  // likewise
    std::int32_t server = 0;                                   // added to the server's codes
    std::int32_t no_reply = std::int32_t(ErrorCode::ParsingError);
    std::int32_t unreadable = std::int32_t(ErrorCode::ParsingError);
    std::string_view no_reply_text = "exception: {0}, result: {2}";
    std::string_view unreadable_text = "exception: {0}, result: {2}";
    std::string_view refusal_text = "{1}";  // here {0} is the server's code and {1} its message
    bool traced = false;                    // no reply and an unreadable one are also written as an error
};

// The form of most replies. `json` is null when the reply is empty.
bool IsObjectOrNothing(int status, const engine::Json& json);

struct RestCall {
    std::string_view method;
    std::string_view path;  // {title}, {pid} of the signed-in player, {0} and so on of the caller
    Token token = Token::None;
    int retries = 0;
    bool says_language = false;   // in headers of their own
    std::string_view needs = {};  // the reply's members without which it is no success, with blanks between
    RestErrors errors = {};
    bool (*has_form)(int status, const engine::Json& json) = IsObjectOrNothing;
};

struct RestArguments {
    std::vector<std::string> path_parts = {};
    engine::Json body = nullptr;  // null: the request has none
    std::string text = {};        // a body in JSON whose very letters count, in place of that
    engine::HttpRequest::Fields headers = {};
};

// A success has a status of 2xx, no "error", the form of the call and all that it needs.
struct RestReply {
    orvane::Result Result;
    engine::Json json = nullptr;  // null when there was nothing readable
    bool refused = false;         // by the service itself: to ask again would change nothing
    int status = 0;               // 0: there was no reply
};

void Send(const RestCall& call, RestArguments arguments, std::function<void(const RestReply&)> done);

// The failure that a server's "code" and "message" stand for.
Result Refusal(const RestErrors& errors, const std::string& code, const std::string& message);

// The address of a call, for those that aren't sent as JSON.
std::string AddressOf(const RestCall& call, const std::vector<std::string>& path_parts = {});

}  // namespace orvane
