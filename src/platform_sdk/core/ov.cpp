#include "platform_sdk/core/ov.h"

#include "engine/base/log.h"
#include "engine/core/service.h"
#include "engine/store/preferences.h"
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/native_callbacks.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_time_zone.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/default_log_data.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

// Who signed in last, for the log events of processes that don't sign in themselves.
constexpr const char* kPlayer = "OrvanePlayer";

void ReadDevice(const OrvaneSettings& settings) {
    OVLocale::Get2LetterISOCodeFromSystemLanguage();
    OrvaneDefaultLogData::SetLogData("I_Store", std::to_string(std::int32_t(settings.downloadPlatform)));
    OrvaneDefaultLogData::SetLogData("I_PackageName", settings.packageName);
    OrvaneDefaultLogData::SetLogData("I_PlatformADID", OVUtils::GetPlatformADID());
    OrvaneDefaultLogData::SetLogData("I_TimeZone", OVTimeZone::GetOrvaneTimeZoneDisplayName());
    OrvaneDefaultLogData::SetLogData("I_UserTimeZone", OVTimeZone::GetLocalTimeZoneDisplayName());
}

// `start`: the operation. Who has signed in since it began, or has started anew, isn't signed in once more.
void OnStarted(const std::shared_ptr<BaseAuth>& start, const Callback<OrvaneInitResult>& done) {
    OV& ov = OV::Instance();
    ov.IsInitialized = true;
    engine::Service<OrvaneGameObject>::Get();
    engine::Service<OVLog>::Get();
    OVLog::SendOrvaneLog("orvane_util", "orvaneStart", {{"gamecode", OVUtils::OrvaneSettings().TitleId}});
    if (!ov.Settings.bEnableAutoLogin || !start->IsNewestSignIn()) return Answer(done, OrvaneInitResult());
    OVAuth::AutoLogin([done](const AuthResult& signed_in) {
        OrvaneInitResult result;
        result.AuthResult = signed_in;
        Answer(done, result);
    });
}

}  // namespace

OV& OV::Instance() { return Kept<OV>(); }

void OV::Initialize(OrvaneSettings settings, Callback<OrvaneInitResult> done) {
    if (OVUtils::OrvaneSettings().TitleId.empty())
        return Answer<OrvaneInitResult>(
            done, {ErrorCode::ERROR_ORVANE_CLIENT_UTIL, 0, ErrorCode::InitializeFailed, "titleId is empty"});
    if (settings.downloadPlatform == DownloadPlatform::None)
        engine::LogInfo("OrvaneSettings DownloadPlatform setting required");
    if (settings.packageName.empty()) engine::LogInfo("OrvaneSettings PackageName setting required");

    BaseAuth::EndSignIns();
    OV& ov = Instance();
    ov.Settings = std::move(settings);
    ov.UserInfo.reset();
    ReadDevice(ov.Settings);
    const auto start = std::make_shared<BaseAuth>(Platform::None);
    OVUtils::LoadUrlList([start, done = std::move(done)](const Result& result) {
        if (!result.IsSuccess()) return Answer(done, FailureAs<OrvaneInitResult>(result));
        // Only who signs in needs secrets, for which the system may ask for a password.
        if (Instance().Settings.bEnableAutoLogin)
            return LoginKeyStore::Unlock([start, done] { OnStarted(start, done); });
        OrvaneDefaultLogData::SetLogData("I_PID", engine::StoredPreferences().GetText(kPlayer));
        OnStarted(start, done);
    });
}

orvane::UserInfo& OV::CreateUserInfo(Platform channel, const OrvaneLoginResult& reply) {
    OrvaneDefaultLogData::SetLogData("I_PID", reply.PID);
    engine::StoredPreferences().SetText(kPlayer, reply.PID);
    return Instance().UserInfo.emplace(orvane::UserInfo{.pid = reply.PID,
                                                        .AccessPlatform = channel,
                                                        .AccessToken = reply.AccessToken,
                                                        .OrvaneAccessToken = reply.OrvaneAccessToken,
                                                        .OrvaneRefreshToken = reply.OrvaneRefreshToken,
                                                        .providerInfoList = {}});
}

const ProviderInfo* UserInfo::GetProviderInfo(AuthPlatform provider) const {
    const auto found = std::ranges::find(providerInfoList, provider, &ProviderInfo::Provider);
    return found == providerInfoList.end() ? nullptr : &*found;
}

}  // namespace orvane
