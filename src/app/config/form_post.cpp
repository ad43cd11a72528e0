/*
 * Sends calls of the web API as form posts and turns the raw HTTP answer into a FormReply. A
 * player's call first gets the player's number and session key in front of its own fields, then
 * goes through PostForm, which puts the operation code before those, so its body begins with p,
 * userNo, loginSessionKey. The answer is parsed before the handler sees it.
 */
#include "app/config/form_post.h"

#include "app/account/account_manager.h"
#include "app/text/texts.h"
#include "engine/base/log.h"
#include "engine/data/json.h"
#include "engine/http/http.h"

namespace app {
namespace {

// The session key stands in the request, so nothing of that is logged.
FormReply Read(const engine::HttpReply& reply, const std::string& url, int operation) {
    // Starts as Failed with no json, so each early return below reports a failed call.
    FormReply read;
    if (!reply.Succeeded()) {
        engine::LogWarning("{} p={}: Response error {}", url, operation, reply.error);
        return read;
    }
    engine::Json json = engine::ReadJson(reply.body);
    // A service may write backslashes where JSON allows none. The rest can be read without them.
    if (json.is_discarded())
        json = engine::ParseJson(GetReplaceMsg(reply.body), url).value_or(engine::Json());
    // When the second reading fails too, json is null, which is no object, and the call ends as
    // failed here.
    if (!json.is_object() || !json.contains("result") || !engine::TakeMember(json, "result", read.result)) {
        engine::LogWarning("{} p={}: the reply has no result", url, operation);
        return read;
    }
    read.json = std::make_shared<const engine::Json>(std::move(json));
    // A refused call, say with result 5, still keeps its json, so the handler can read the members
    // that came with it.
    read.outcome = read.result == 0 ? FormReply::Outcome::Done : FormReply::Outcome::Refused;
    return read;
}

}  // namespace

int64_t FormReply::Number(const char* member) const {
    int64_t number = 0;
    if (json) engine::TakeMember(*json, member, number);
    return number;
}

std::string FormReply::Text(const char* member) const {
    std::string text;
    if (json) engine::TakeMember(*json, member, text);
    return text;
}

void PostForm(WebService service, int operation, FormFields fields, engine::Ref<engine::Tracked> owner,
              FormHandler handler) {
    const std::string& url = GameConfig::Current().Url(service);
    fields.insert(fields.begin(), {"p", std::to_string(operation)});
    // The capture copies the text behind the url reference, so the log names the address that was
    // used even if the zone changes before the answer.
    engine::TheHttp().Send(engine::HttpRequest::Form(url, fields),
                           [=, handler = std::move(handler)](const engine::HttpReply& reply) {
                               if (owner) handler(Read(reply, url, operation));
                           });
}

void PostFormAsPlayer(WebService service, int operation, FormFields fields,
                      engine::Ref<engine::Tracked> owner, FormHandler handler) {
    const auto account = AccountManager::Instance();
    fields.insert(fields.begin(), {{"userNo", std::to_string(account->userNumber)},
                                   {"loginSessionKey", account->sessionKey}});
    PostForm(service, operation, std::move(fields), std::move(owner), std::move(handler));
}

}  // namespace app
