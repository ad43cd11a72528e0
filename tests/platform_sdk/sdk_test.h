// A started SDK against a scripted service.
#pragma once
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/background.h"
#include "engine/core/world.h"
#include "engine/http/scripted_http.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {

using engine::Json;
using engine::ScriptedHttp;

// What the program logs from now on, a line each.
struct LogLines {
    std::string text;
    // Listens as long as this object lives and writes to its text, so the object must stay where
    // it was made. It is declared after the text and so ends before it.
    std::shared_ptr<void> listening =
        engine::ListenToLog([this](const engine::LogEvent& event) { text += event.text + '\n'; });
};

// The answers to one operation.
template <class Answered>
struct Heard {
    std::vector<Answered> all;
    Callback<Answered> Listen() {
        // The callback refers to this object, which has to outlive the operation.
        return [this](const Answered& answer) { all.push_back(answer); };
    }
    // Fails the test unless there was exactly one answer, but returns something to read in either
    // case: the last answer, or one with the code -1 if none came. A test can thus go on to its
    // next check instead of crashing.
    const Answered& Only() const {
        EXPECT_EQ(all.size(), 1u);
        static const Answered kNone(-1, "no answer");
        return all.empty() ? kNone : all.back();
    }
};

// Sets up the scripted platform and service and the settings that lead to them. It doesn't start
// the SDK, so a test can change answers or settings before it calls Start().
struct SdkStage {
    ~SdkStage() { engine::KeepBackgroundOnMain(false); }
    SdkStage() {
        // Work for other threads stays on this one, so it is done in the same order in each run.
        engine::KeepBackgroundOnMain(true);
        engine::SetLogWritten(false);
        // Stored values outlive a test. Without this, an earlier test's player or keys would be
        // found at the next start.
        engine::StoredPreferences().DeleteAll();
        for (const char* stored : {"login_history.json", "stored-keys"})
            std::filesystem::remove_all(engine::DataFolder() / stored);
        OrvaneSharedSettings& settings = OVUtils::OrvaneSettings();
        settings.TitleId = "A1B2C";
        settings.ConfigUrl = "https://first.test/orvane-client-config-url-list/{0}/Urlist";
        settings.ConfigCDNUrl = "https://second.test/orvane-client-config-url-list/{0}/Urlist";
        settings.TimeServiceUrl = "https://time.test";
        settings.TelemetryUrl = "https://telemetry.test";

        // Both addresses of the list above contain this text, so either gets the same reply.
        http.Answer("/Urlist", UrlList().dump());
        http.Answer("/CountryInfo", R"({"IP":"192.0.2.7","CountryCode":"JP"})");
        http.Answer("/SecretKey", R"({"EncKey":"enc-1","IVKey":"iv-1"})");
        http.Answer("/log", R"({"success":true})");
        http.Answer("/v2/track", "{}");
        http.Answer("/Authorize/", R"({"authorizationCode":"code-1"})");
        http.Answer("/Token/A1B2C", Account("player-1"));
        http.Answer("/LinkAccounts/", R"({"linkedInfo":[]})");
    }

    static Json UrlList() {
        return {{"tovrinURL", "https://api.test"},
                {"orvaneFerrowURL", "https://log.test/log/orvane"},
                {"projectFerrowURL", "https://log.test/log/game"},
                {"ferrowLogKey", "log-key"},
                {"terms", "https://pages.test/terms"}};
    }
    static std::string Account(const std::string& pid, const std::string& type = "signin") {
        // Each token has a beginning of its own before the player's id, so a test can tell which
        // one was sent, or search for any of them.
        return Json({{"pid", pid},
                     {"accessToken", "service-" + pid},
                     {"orvaneAccessToken", "access-" + pid},
                     {"refreshToken", "refresh-" + pid},
                     {"signType", type}})
            .dump();
    }

    // Long enough for all tries of one operation.
    void Wait() { world.StepFor(10); }

    OrvaneInitResult Start(bool auto_login = false) {
        Heard<OrvaneInitResult> heard;
        OV::Initialize(
            {.downloadPlatform = DownloadPlatform::APK, .zone = Zone::DEV, .bEnableAutoLogin = auto_login},
            heard.Listen());
        // The listener is local, so the start has to finish before this returns.
        Wait();
        return heard.Only();
    }
    void StartAndSignIn() {
        EXPECT_TRUE(Start().IsSuccess());
        // Hands over the account as if the service had just sent it, which spares the tests the
        // way through a sign-in.
        OV::CreateUserInfo(Platform::Guest, OrvaneLoginResult::Read(Json::parse(Account("player-1"))));
    }

    std::vector<engine::HttpRequest> Requests(const std::string& in_url) const {
        std::vector<engine::HttpRequest> found;
        // Copies the matching requests in the order they were made, so what is sent later doesn't
        // change the result. The text may stand anywhere in the address.
        std::ranges::copy_if(http.Requests(), std::back_inserter(found), [&](const auto& request) {
            return request.url.find(in_url) != std::string::npos;
        });
        return found;
    }
    // The fields of the SDK's log events of this name, in their order.
    std::vector<Json> SdkLogs(const std::string& log_id, const std::string& detail_id) const {
        std::vector<Json> found;
        for (const auto& request : Requests("/log/orvane")) {
            // The JSON follows after "body=", and its field I_LogDes is a text that holds JSON
            // again, so it is parsed twice. A description that isn't JSON gives a discarded value
            // instead of an exception, so the number of events stays right.
            const Json event = Json::parse(request.body.substr(std::strlen("body=")));
            if (event["I_LogId"] == log_id && event["I_LogDetailId"] == detail_id)
                found.push_back(Json::parse(event["I_LogDes"].get<std::string>(), nullptr, false));
        }
        return found;
    }
    static std::string Header(const engine::HttpRequest& request, const std::string& name) {
        std::string value;
        for (const auto& header : request.headers) {
            // Values of a header that was sent twice are joined, so a comparison with the single
            // value fails. A missing one gives an empty text. The name must match in case.
            if (header.first == name) value += header.second;
        }
        return value;
    }

    // Declared first, so it is there before the scripted parts and is destroyed after them.
    engine::World world;
    ScriptedHttp http;
    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedNotifications notifications;
    engine::ScriptedGallery gallery;
    engine::ScriptedWebView web_view;
    engine::ScriptedSocialSignIn social;
    engine::ScriptedAttribution attribution;
};

// The stage is a base and not a member, so it is complete before the constructor of a fixture
// starts the SDK.
class SdkTest : public testing::Test, protected SdkStage {};

}  // namespace orvane
