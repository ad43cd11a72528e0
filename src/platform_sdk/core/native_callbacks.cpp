#include "platform_sdk/core/native_callbacks.h"

#include "engine/data/numbers.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace orvane {
namespace {

using engine::Json;

struct Handlers {
    std::map<int, OrvaneNativeCallbackManager::OnReturnMessage> by_number;
};

std::string SignedInPlayer() { return OV::IsLoggedIn() ? OV::Instance().UserInfo->pid : ""; }

// The page's answers are the player's consents. Its caller hears of success once they are saved.
void SaveTerms(Json message) {
    Json texts = Json::object();
    for (const auto& member : message.items())
        texts[member.key()] = engine::MemberText(message, member.key());
    OVTerms::UpsertTermsInfo(texts, [message, pid = SignedInPlayer()](const TermsResult& result) mutable {
        OVTerms::agreed_in_vain = !result.IsSuccess();
        if (result.IsSuccess()) {
            // Somebody who has signed in since then has agreed to nothing.
            if (pid == SignedInPlayer()) OVTerms::SetTermsAgree();
        } else {
            OVLog::SendOrvaneLog(
                "termsInfo", "saveDB_Fail",
                {{"error", "fail"}, {"code", std::to_string(result.errorCode)}, {"message", result.message}});
            message["WebViewState"] = std::to_string(std::int32_t(WebState::Fail));
        }
        OrvaneNativeCallbackManager::InvokeMessage(OrvaneNativeCallback(std::move(message)));
    });
}

void LogPause(const char* detail) {
    if (OV::Instance().IsInitialized)
        OVLog::SendOrvaneLog("orvane_util", detail, {{"GameCode", OVUtils::OrvaneSettings().TitleId}});
}

}  // namespace

int OrvaneNativeCallback::GetInt(std::string_view key) const {
    return engine::NumberOr0<std::int32_t>(GetString(key));
}
std::string OrvaneNativeCallback::GetString(std::string_view key) const {
    return engine::MemberText(message_, key);
}

int OrvaneNativeCallbackManager::AddReturnMessage(OnReturnMessage handler) {
    if (!handler) return 0;
    auto& handlers = Kept<Handlers>().by_number;
    const int number = static_cast<int>(handlers.size()) + 1;
    handlers[number] = std::move(handler);
    return number;
}

bool OrvaneNativeCallbackManager::InvokeMessage(const OrvaneNativeCallback& message) {
    const auto& handlers = Kept<Handlers>().by_number;
    const auto handler = handlers.find(message.GetCallbackNum());
    if (handler == handlers.end()) return false;
    const OnReturnMessage call = handler->second;  // a copy: it may add another one
    call(message);
    return true;
}

void OrvaneGameObject::Callback(const std::string& text) {
    OVUtils::OrvaneDebug("nativeResultStr :: " + text);
    const Json json = engine::ReadJson(text);
    if (!json.is_object()) return OVUtils::OrvaneWarning("A native message is no JSON object");
    const OrvaneNativeCallback message(json);
    const std::string location = message.GetString("WebLocation");
    const WebState state =
        message.HasKey("WebViewState") ? WebState(message.GetInt("WebViewState")) : WebState::Open;

    if (state == WebState::Success && location.ends_with("TermsInfo")) return SaveTerms(json);
    if (state == WebState::Close && location.ends_with("Promotion") && OVWebView::ShowNextPromotion()) return;
    if (state == WebState::Close && location.ends_with("AccessAuthority")) OVUtils::SetAccessAuthorized();
    OrvaneNativeCallbackManager::InvokeMessage(message);
}

void OrvaneGameObject::SendOrvaneLogFromNative(const std::string& text) {
    Json json = engine::ReadJson(text);
    if (!json.contains("logId") || !json.contains("detailId"))
        return OVUtils::OrvaneWarning(
            "SendOrvaneLogFromNative Error: no JSON object with logId and detailId");
    const std::string log_id = engine::MemberText(json, "logId");
    const std::string detail_id = engine::MemberText(json, "detailId");
    json.erase("logId");
    json.erase("detailId");
    OVLog::SendOrvaneLog(log_id, detail_id, json);
}

void OrvaneGameObject::OnSuspended() {
    if (!OVUtils::OrvaneSettings().EnableCustomBackground) LogPause("pause");
}
void OrvaneGameObject::OnResumed() {
    if (!OVUtils::OrvaneSettings().EnableCustomBackground) LogPause("unpause");
}
void OrvaneGameObject::OnFocusChanged(bool focused) {
    if (OVUtils::OrvaneSettings().EnableCustomBackground) LogPause(focused ? "unpause" : "pause");
}

}  // namespace orvane
