#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_urls.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class StartTest : public SdkTest {};

TEST_F(StartTest, FetchesTheAddressesTheCountryAndTheTrafficKey) {
    EXPECT_TRUE(Start().IsSuccess());
    EXPECT_EQ(OVUtils::EncKey(), "enc-1");
    EXPECT_EQ(OVUtils::IVKey(), "iv-1");
    EXPECT_EQ(OVUtils::IP(), "192.0.2.7");
    EXPECT_EQ(OVLocale::GeoCountryCode(), "JP");
    EXPECT_FALSE(OV::IsLoggedIn());

    const auto request = Requests("/SecretKey").at(0);
    EXPECT_EQ(request.method, "POST");
    EXPECT_EQ(request.url, "https://api.test/Brennick/Utility/SecretKey");
    EXPECT_EQ(Header(request, "Orvane-Accept-Language"), "en-US");
    EXPECT_EQ(Header(request, "Orvane-ClientSDK-Version"), "3.4.0.7");
    EXPECT_EQ(Header(request, "Orvane-OS-Type"), "1");
}

TEST_F(StartTest, AsksTheFirstHostThreeTimesAndTheSecondTwice) {
    http.Answer("/Urlist", [](auto&) { return ScriptedHttp::Status(503, "busy"); });
    const auto result = Start();
    EXPECT_EQ(result.errorCode, 18000008);
    EXPECT_EQ(result.message, "busy");
    std::vector<std::string> hosts;
    for (const auto& request : Requests("/Urlist")) hosts.push_back(request.url.substr(8, 6));
    EXPECT_THAT(hosts, ElementsAre("first.", "first.", "first.", "second", "second"));
    EXPECT_THAT(Requests("/Urlist").at(0).url, HasSubstr("/A1B2C/Urlist"));

    http.Answer("/Urlist", UrlList().dump());
    EXPECT_TRUE(Start().IsSuccess()) << "a later start begins anew";
}

TEST(StartFailureTest, FailsWhenAStepThatMattersFails) {
    struct Case {
        const char* call;
        int status;
        const char* reply;
        int code;  // 0: the start succeeds all the same
    };
    for (const Case& c :
         {Case{"/Urlist", 200, "<html>", 18000008}, Case{"/Urlist", 200, "[]", 18000008},
          Case{"/CountryInfo", 0, "", 0}, Case{"/CountryInfo", 200, "nonsense", 0},
          Case{"/SecretKey", 0, "", 18000008}, Case{"/SecretKey", 500, "", 18000008},
          Case{"/SecretKey", 200, "{}", 18000008}, Case{"/SecretKey", 200, R"({"EncKey":"e"})", 18000008},
          Case{"/SecretKey", 400, R"({"error":{"code":-1003,"message":"no"}})", 17998997},
          Case{"/SecretKey", 400, R"({"code":"InvalidToken","message":"no"})", 17993997},
          Case{"/SecretKey", 200, R"({"EncKey":{},"IVKey":[]})", 18000008}}) {
        SCOPED_TRACE(testing::Message() << c.call << ' ' << c.status << ' ' << c.reply);
        SdkStage stage;
        stage.http.Answer(c.call, [&](auto&) { return ScriptedHttp::Status(c.status, c.reply); });
        EXPECT_EQ(stage.Start().errorCode, c.code);
        EXPECT_EQ(OV::Instance().IsInitialized, c.code == 0);
    }
}

TEST_F(StartTest, KeepsAnEarlierKeyWhenTheServiceSendsNone) {
    Start();
    http.Answer("/SecretKey", R"({"EncKey":"enc-2"})");
    EXPECT_TRUE(Start().IsSuccess());
    EXPECT_EQ(OVUtils::EncKey() + OVUtils::IVKey(), "enc-1iv-1");
}

TEST_F(StartTest, NeverShowsAKeyReplyThatCantBeRead) {
    http.Answer("/SecretKey", "bare-key");
    EXPECT_EQ(Start().message, "Parsing error with result :: ***, exception :: no JSON");
}

TEST_F(StartTest, TellsOfFailedDownloadsOnceItKnowsWhere) {
    const auto busy = [](auto&) { return ScriptedHttp::Status(503, "busy"); };
    const LogLines log;
    http.Answer("/Urlist", busy);
    Start();
    EXPECT_THAT(log.text, HasSubstr(R"(orvane_init error: {"configRetryCount":4)"));

    http.Answer("/Urlist", UrlList().dump());
    Start();
    http.Answer("/Urlist", busy);
    Start();
    const auto errors = SdkLogs("orvane_init", "error");
    ASSERT_EQ(errors.size(), 5u);
    EXPECT_EQ(errors[3], Json({{"configRetryCount", 3},
                               {"error", "HTTP status 503"},
                               {"content", "busy"},
                               {"configUrl", OVUtils::OrvaneSettings().ConfigCDNUrl}}));

    http.Answer("/Urlist", "<html>");
    Start();
    EXPECT_EQ(SdkLogs("orvane_init", "exception").size(), 1u);
    EXPECT_EQ(OVURLs::Get(Url::tovrinURL), "https://api.test");
}

TEST_F(StartTest, ALaterListKeepsWhatItLeavesOut) {
    const auto start_with = [&](const Json& entries) {
        http.Answer("/Urlist", entries.dump());
        Start();
        return OVURLs::Get(Url::lumBraWebLoginURL);
    };
    EXPECT_EQ(start_with({{"lumBraWebLoginURL", "https://a.test?x=1"}, {"lumBraOpenClientID", "me"}}),
              "https://a.test?x=1&client_id=me");
    EXPECT_EQ(start_with({{"lumBraWebLoginURL", nullptr}}), "https://a.test?x=1&client_id=me");
    EXPECT_EQ(start_with({{"lumBraWebLoginURL", "https://b.test/"}}), "https://b.test?client_id=me");
    EXPECT_EQ(start_with({{"lumBraWebLoginURL", ""}}), "");
}

TEST_F(StartTest, NeedsATitle) {
    OVUtils::OrvaneSettings().TitleId.clear();
    const auto result = Start();
    EXPECT_EQ(result.errorCode, 18000008);
    EXPECT_EQ(result.message, "titleId is empty");
    EXPECT_TRUE(http.Requests().empty());
}

TEST_F(StartTest, SignsInAgainWhereItCan) {
    const auto result = Start(true);
    EXPECT_TRUE(result.IsSuccess());
    EXPECT_FALSE(result.IsAutoLoggedIn());
    EXPECT_EQ(result.AuthResult->message, "Not Found OrvaneAccessToken");
}

}  // namespace
}  // namespace orvane
