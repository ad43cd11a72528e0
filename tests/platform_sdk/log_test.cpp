/*
 * Checks what the SDK's logging sends and to whom: the log service, the advertiser's attribution
 * and telemetry. The fixture serves a list of addresses, to which a test may add telemetry
 * settings, starts the SDK, logs something, lets the clock run and reads the requests that went
 * out. Telemetry is found again by its address and sorted by the kind of each item. The tests also
 * cover the limits: how many logs may wait, what is masked or left out, and when telemetry falls
 * silent.
 */
#include "platform_sdk/log/ov_log.h"

#include "engine/core/service.h"
#include "platform_sdk/log/application_insights.h"
#include "platform_sdk/log/default_log_data.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class LogTest : public SdkTest {
protected:
    // The telemetry settings come with the list of addresses, so they have to be merged into it
    // and served before the start reads it.
    void StartWith(const Json& telemetry) {
        Json list = UrlList();
        list.update(telemetry);
        http.Answer("/Urlist", list.dump());
        Start();
    }
    // Each request carries one item. Those of the given kind are returned without their envelope,
    // in the order they were sent.
    std::vector<Json> Telemetry(const std::string& kind) const {
        std::vector<Json> found;
        for (const auto& request : Requests("/v2/track")) {
            const Json item = Json::parse(request.body);
            if (item["name"] == kind) found.push_back(item["data"]["baseData"]);
        }
        return found;
    }
    std::vector<std::string> Events() const {
        std::vector<std::string> names;
        for (const Json& event : Telemetry("EventData")) names.push_back(event["name"]);
        return names;
    }
    // Sends one game log against the given reply and returns the code its caller hears, which is 0
    // if the service took it.
    int Fail(const std::string& reply, int status = 200) {
        http.Answer("/log/game", [=](auto&) { return ScriptedHttp::Status(status, reply); });
        Heard<LogResult> heard;
        OVLog::SendGameLog("game", "first", EventLevel::VeryLow, nullptr, heard.Listen());
        Wait();
        return heard.Only().errorCode;
    }
};

// The spaces are deliberate: the key has to arrive as "key-1".
const Json kKey = {{"azureAppInsightsInstrumentationKey", " key-1 "}};

TEST_F(LogTest, AnEventCarriesAllThatIsKnown) {
    Start();
    OVLog::SendGameLog("option", "broadcast", EventLevel::VeryLow, {{"mode", 2}, {"text", "a \"b\""}});
    Wait();
    const auto request = Requests("/log/game").at(0);
    EXPECT_EQ(Header(request, "logkey"), "log-key");
    ASSERT_EQ(request.body.substr(0, 5), "body=");
    // The body is a form with a single field, and the JSON begins after the five characters of
    // "body=".
    const Json fields = Json::parse(request.body.substr(5));
    EXPECT_EQ(fields.size(), 24u);
    EXPECT_EQ(fields["I_LogId"], "option");
    // The details are JSON kept as text inside the outer JSON, so they need to be parsed a second
    // time by whoever reads them.
    EXPECT_EQ(fields["I_LogDes"], R"({"mode":2,"text":"a \"b\""})");
    EXPECT_EQ(fields["I_GameCode"], "A1B2C");
    EXPECT_EQ(fields["I_Store"], "4");
    EXPECT_EQ(fields["I_GeoCountryCode"], "JP");
    EXPECT_EQ(attribution.events.back(), "option_broadcast");

    // A name that isn't among the fields is ignored, so the count below stays at 24.
    OrvaneDefaultLogData::SetLogData("I_Unknown", "x");
    OrvaneDefaultLogData::SetLogProviderCode(Platform::Twitter);
    OrvaneDefaultLogData::SetPaymentPlatform(StorePlatform::PCCasino);
    EXPECT_EQ(Json::parse(OrvaneDefaultLogData::DicToJsonString()).size(), 24u);
    EXPECT_EQ(OrvaneDefaultLogData::GetLogDictData("I_ChannelType"), "1000");
    EXPECT_EQ(OrvaneDefaultLogData::GetLogDictData("I_PaymentPlatform"), "100");
}

TEST_F(LogTest, TellsWhetherTheServiceTookIt) {
    // Before the start there is no address to send to, and the caller is told so instead of being
    // left without an answer.
    EXPECT_EQ(Fail("{}"), 17000007) << "not started";
    Start();
    EXPECT_EQ(Fail(R"({"success":true})"), 0);
    // Two kinds of failure: 17000009 when the reply can be read but isn't a success, be it by its
    // flag or its status, and 17000003 when nothing readable came back.
    EXPECT_EQ(Fail(R"({"success":false})"), 17000009);
    EXPECT_EQ(Fail("busy"), 17000003);
    EXPECT_EQ(Fail(R"({"success":true})", 500), 17000009);
    EXPECT_EQ(Fail("", 0), 17000003);
}

TEST_F(LogTest, ASilentServiceLetsOnlySoManyWait) {
    Start();
    http.Hold();
    Heard<LogResult> heard;
    for (int i = 0; i < 600; ++i)
        OVLog::SendGameLog("game", "many", EventLevel::VeryLow, nullptr, heard.Listen());
    // Of 600 logs 500 may wait. The other 100 are answered with a failure while the network is
    // still held, so memory doesn't grow without end and no caller is forgotten.
    EXPECT_EQ(heard.all.size(), 100u);
    EXPECT_TRUE(std::ranges::none_of(heard.all, &Result::IsSuccess));
    http.Release();
    world.StepFor(60);
    EXPECT_EQ(heard.all.size(), 600u);
    EXPECT_EQ(Requests("/log/game").size(), 500u);
}

TEST_F(LogTest, FieldsAreMaskedForEveryReceiver) {
    // Takes the place of the attribution service as long as it exists and keeps the last fields it
    // was given.
    struct Advertiser : engine::InPlaceOf<engine::Attribution> {
        std::map<std::string, std::string> last;
        void Report(const std::string&, const std::map<std::string, std::string>& fields) override {
            last = fields;
        }
    } advertiser;
    Start();
    // Three cases at once: a value under a secret name is replaced whole, a token inside an
    // address is cut out of it, and a harmless number stays.
    OVLog::SendOrvaneLog("a", "b", {{"tokens", {"hush"}}, {"page", "orvane://at=hush"}, {"n", 1}});
    Wait();
    EXPECT_THAT(SdkLogs("a", "b"),
                ElementsAre(Json({{"tokens", "***"}, {"page", "orvane://at=***"}, {"n", 1}})));
    // The advertiser receives text only, so the number 1 arrives as "1". The map sorts the names.
    EXPECT_EQ(Json(advertiser.last).dump(), R"({"n":"1","page":"orvane://at=***","tokens":"***"})");
}

TEST_F(LogTest, AnEnvelopeSaysWhoSendsItAndWhen) {
    StartWith(kKey);
    ApplicationInsights::CreateUserSession("user-1", "session-1");
    OVLog::SendGameLog("game", "first", EventLevel::VeryLow);
    Wait();
    Json item = Json::parse(Requests("/v2/track").back().body);
    EXPECT_THAT(item["time"].get<std::string>(), testing::MatchesRegex("[0-9-]{10}T[0-9:]{8}Z"));
    EXPECT_EQ(item["tags"].size(), 14u);
    EXPECT_EQ(item["tags"]["ai.user.id"], "user-1");
    EXPECT_EQ(item["tags"]["ai.session.id"], "session-1");
    EXPECT_EQ(item["data"]["baseType"], "EventData");
    EXPECT_EQ(item["data"]["baseData"]["properties"]["LogType"], "Project");
    // No details were given, so the property is missing and not empty.
    EXPECT_FALSE(item["data"]["baseData"]["properties"].contains("detail"));
}

// Empty settings lack the key, the second text breaks off, and the third has a list where yes or
// no belongs. Each leaves a warning, and the start afterwards must work without telemetry.
TEST(TelemetrySettingsTest, ThatAreMissingOrBrokenLeaveItOff) {
    for (const auto& [settings, warning] :
         {std::pair("", "Application Insights Instrumentation Key is required!"),
          {R"({"instrumentationKey":"k)", "Initialize error: "},
          {R"({"instrumentationKey":"k","ignoreErrors":[]})", "Initialize error: "}}) {
        SCOPED_TRACE(settings);
        SdkStage stage;
        // Recording starts after the stage is built, so the warning of Initialize is the first
        // thing in the log.
        const LogLines log;
        ApplicationInsights::Initialize(*settings ? Json{{"azureApplicationInsights", settings}}
                                                  : Json::object());
        EXPECT_THAT(log.text, testing::StartsWith(warning));
        stage.Start();
        EXPECT_TRUE(stage.Requests("/v2/track").empty());
    }
}

TEST(TelemetrySettingsTest, TellExceptionsFromErrors) {
    harness::ExpectError("wrong");
    harness::ExpectError("a hook: thrown");
    // Each round silences one of the two kinds, and both are then caused. Just the other one may
    // arrive, which shows that they are told apart.
    for (const auto& [ignored, told] :
         {std::pair("ignoreErrors", "Exception"), {"ignoreExceptions", "Error"}}) {
        SdkStage stage;
        ApplicationInsights::Initialize(
            {{"azureApplicationInsights", {{"instrumentationKey", "k"}, {ignored, true}}}});
        stage.Start();
        const size_t before = stage.Requests("/v2/track").size();
        engine::LogError("wrong");
        // The exception is caught by RunGuarded and logged, so the test goes on.
        engine::RunGuarded("a hook", [] { throw std::runtime_error("thrown"); });
        stage.Wait();
        ASSERT_EQ(stage.Requests("/v2/track").size(), before + 1);
        EXPECT_THAT(stage.Requests("/v2/track").back().body,
                    HasSubstr(fmt::format(R"("typeName":"{}")", told)));
    }
}

TEST_F(LogTest, TelemetryHearsOfEventsErrorsAndRequests) {
    harness::ExpectError("xxxxx");
    StartWith(kKey);
    EXPECT_THAT(Events(), ElementsAre("orvane_util_getkit", "orvane_util_orvaneStart"));
    EXPECT_EQ(Json::parse(Requests("/v2/track").at(0).body)["iKey"], "key-1");

    // Longer than telemetry accepts: of 40,000 characters the first 32,768 are sent.
    engine::LogError("{}", std::string(40000, 'x'));
    Wait();
    const Json error = Telemetry("ExceptionData").at(0);
    EXPECT_EQ(error["exceptions"][0]["typeName"], "Error");
    EXPECT_EQ(error["exceptions"][0]["message"].get<std::string>().size(), 32768u);

    const Json request = Telemetry("RequestData").at(0);
    // The name consists of the method and path, without the host.
    EXPECT_EQ(request["name"], "GET /Brennick/Utility/CountryInfo");
    EXPECT_EQ(request["responseCode"], "200");
    EXPECT_EQ(request["properties"]["TitleId"], "A1B2C");
}

TEST_F(LogTest, TheServiceSaysWhatTelemetryLeavesOut) {
    harness::ExpectError("unheard");
    StartWith({{"azureApplicationInsights",
                {{"instrumentationKey", "key-1"},
                 {"ignoreGameEventFlag", 1},
                 {"ignoreOrvaneRequests", true},
                 {"ignoreErrors", true}}}});
    engine::LogError("unheard");
    OVLog::SendGameLog("game", "low", EventLevel::VeryLow);
    OVLog::SendGameLog("game", "high", EventLevel::High);
    OVLog::SendOrvaneLog("sdk", "low");
    Wait();
    EXPECT_THAT(Events(),
                ElementsAre("orvane_util_getkit", "orvane_util_orvaneStart", "game_high", "sdk_low"));
    EXPECT_TRUE(Telemetry("RequestData").empty());
    EXPECT_TRUE(Telemetry("ExceptionData").empty());
}

// A failed telemetry request must not be reported through telemetry, or each report would cause
// the next. One warning therefore makes exactly one request, even though it fails.
TEST_F(LogTest, OfflineTelemetryNeitherTalksToItselfNorGrows) {
    StartWith(kKey);
    http.Answer("/v2/track", [](auto&) { return ScriptedHttp::Status(0); });
    const size_t before = Requests("/v2/track").size();
    engine::LogWarning("once");
    Wait();
    EXPECT_EQ(Requests("/v2/track").size(), before + 1);

    http.Hold();
    for (int i = 0; i < 1000; ++i) engine::LogWarning("many");
    http.Release();
    Wait();
    // Most of the thousand warnings are dropped while the network is held, so a long time offline
    // doesn't fill the memory.
    EXPECT_LT(Requests("/v2/track").size(), before + 300);
}

TEST_F(LogTest, AWrongKeyTurnsTelemetryOff) {
    StartWith(kKey);
    // Status 400 with this text means that no later item would be accepted either. The first
    // refusal therefore ends telemetry, and the second warning sends nothing.
    http.Answer("/v2/track", [](auto&) { return ScriptedHttp::Status(400, "Invalid instrumentation key"); });
    engine::LogWarning("refused");
    Wait();
    const size_t before = Requests("/v2/track").size();
    engine::LogWarning("unheard");
    Wait();
    EXPECT_EQ(Requests("/v2/track").size(), before);
}

TEST_F(LogTest, PausesAreLogged) {
    Start();
    world.Suspend();
    world.Resume();
    Wait();
    // The start logs events of its own, so just the last two are compared, and their order
    // matters.
    EXPECT_THAT(std::vector(attribution.events.end() - 2, attribution.events.end()),
                ElementsAre("orvane_util_pause", "orvane_util_unpause"));
}

}  // namespace
}  // namespace orvane
