#include "engine/data/dates.h"
#include "platform_sdk/core/enhanced_obfuscated_timestamp.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_time_zone.h"
#include "platform_sdk/core/ov_urls.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;

TEST(ResultTest, ReadsCodesInAllTheirForms) {
    EXPECT_EQ(Result(10990002, "").ErrorCodeToEnum(), ErrorCode::NotFound);
    EXPECT_EQ(Result(17998997, "").ErrorCodeToEnum(), ErrorCode::Unknown);
    EXPECT_EQ(Result(-1304, "").ErrorCodeToEnum(), ErrorCode::AlreadyLinkedAnotherAccount);
    EXPECT_EQ(Result::ParseErrorCode("invalidtoken"), -6003);
    EXPECT_EQ(Result::ParseErrorCode("-4711"), -4711);
    EXPECT_EQ(Result::ParseErrorCode("what?"), 1);
    EXPECT_EQ(Result(ErrorCode::ERROR_ORVANE_CLIENT_AUTH, 99, ErrorCode::AlreadyLoggedIn).ToString(),
              "orvane Result :: Fail, ErrorCode :: 10991015, Message :: AlreadyLoggedIn, Type :: Result");
}

class HttpTest : public SdkTest {
protected:
    // Seconds between the tries of a request that never works.
    std::vector<int> Waits(int status, int retries, RetryMode mode) {
        std::vector<double> sent;
        ScriptedHttp own_http;
        own_http.Answer("/tried", [&](auto&) {
            sent.push_back(world.clock.RealTime());
            return ScriptedHttp::Status(status);
        });
        int answers = 0;
        OrvaneHttp::SendOrvaneRequest(
            {.url = "https://api.test/tried", .retries = retries, .retry_mode = mode},
            [&](const engine::HttpReply& reply) {
                EXPECT_EQ(reply.status, status);
                ++answers;
            });
        Wait();
        EXPECT_EQ(answers, 1);
        std::vector<int> tenths;
        for (size_t i = 1; i < sent.size(); ++i) tenths.push_back(std::lround((sent[i] - sent[i - 1]) * 10));
        return tenths;
    }
};

TEST_F(HttpTest, TriesAgainAfterLongerAndLongerWaits) {
    EXPECT_THAT(Waits(0, 5, RetryMode::ConnectionError), ElementsAre(5, 10, 20));
    EXPECT_THAT(Waits(0, 2, RetryMode::ConnectionError), ElementsAre(10, 20));
    EXPECT_THAT(Waits(0, 0, RetryMode::ConnectionError), ElementsAre());
    EXPECT_THAT(Waits(500, 2, RetryMode::ConnectionError), ElementsAre());
    EXPECT_THAT(Waits(500, 1, RetryMode::EverythingButSuccess), ElementsAre(20));
}

TEST_F(HttpTest, AHeaderOfTheCallReplacesTheCommonOne) {
    OrvaneHttp::SendOrvaneRequest(
        {.url = "https://api.test/x", .headers = {{"Orvane-Accept-Language", "ja-JP"}}}, {});
    EXPECT_EQ(Header(http.Requests().at(0), "Orvane-Accept-Language"), "ja-JP");
}

TEST_F(HttpTest, LogsGoOutOneAfterTheOther) {
    http.Hold();
    std::vector<std::string> replies;
    const auto done = [&](const std::string& reply) { replies.push_back(reply); };
    OrvaneHttp::SendFerrowLog("https://log.test/log/1", "first", done);
    OrvaneHttp::SendFerrowLog("https://log.test/log/2", "second", done);
    OrvaneHttp::SendFerrowLog("", "nowhere", done);
    world.StepFor(1);
    EXPECT_EQ(Requests("/log/").size(), 1u);
    EXPECT_THAT(replies, ElementsAre("ferrowUrl not fount"));
    http.Release();
    world.StepFor(1);
    EXPECT_EQ(Requests("/log/").size(), 2u);
    EXPECT_EQ(replies.size(), 3u);
}

class PagesTest : public SdkTest {};

TEST_F(PagesTest, AreMadeForThePlayer) {
    EXPECT_EQ(OVURLs::PageURL(WebViewMode::Notice), "") << "the list didn't name it";
    OVURLs::ParseURL({{"notice", "https://a.test/{lang}/{os}"},
                      {"lumbraURL", "https://b.test/"},
                      {"customerserviceurl", "https://c.test/help/"},
                      {"limitLoseURL", "https://d.test/?p={pid}&g={gamename}&t={titleid}"},
                      {"uPPTestURL", "https://e.test/{platform}/{gamecode}"},
                      {"lumBraWebLoginURL", "https://f.test/in?x=1"},
                      {"lumBraOpenClientID", "me"}});
    using Mode = WebViewMode;
    EXPECT_EQ(OVURLs::PageURL(Mode::Notice), "https://a.test/en-us/AOS");
    EXPECT_EQ(OVURLs::PageURL(Mode::CertificationForUnresist, "p&1"),
              "https://b.test/Cert/OrvaneCert?Pid=p%261&TitleID=A1B2C&CallType=withdraw");
    EXPECT_EQ(OVURLs::PageURL(Mode::Customerservice), "https://c.test/help/");
    EXPECT_EQ(OVURLs::PageURL(Mode::Customerservice, "p1"), "https://c.test/help?pid=p1");
    EXPECT_EQ(OVURLs::PageURL(Mode::LimitLose, "p/1", 1005), "https://d.test/?p=p%2F1&g=KRVPokerNLH&t=A1B2C");
    EXPECT_EQ(OVURLs::PageURL(Mode::UPPTest, "p1", 2001), "https://e.test/upp-mobile/2001");
    EXPECT_EQ(OVURLs::Get(Url::lumBraWebLoginURL), "https://f.test/in?x=1&client_id=me");

    OVURLs::ParseURL({{"notice", "https://new.test"}});
    EXPECT_EQ(OVURLs::PageURL(Mode::Notice), "https://new.test");
    EXPECT_EQ(OVURLs::Get(Url::lumBraWebLoginURL), "https://f.test/in?x=1&client_id=me") << "left as it was";
}

TEST_F(PagesTest, KnowLanguageAndCountry) {
    EXPECT_EQ(OVLocale::ConvertLocaleCode("zh", "HK"), "zh-TW");
    EXPECT_EQ(OVLocale::ConvertLocaleCode("zh", "SG"), "zh-SG");
    for (const auto& [region, code] : {std::pair("GB", "en-GB"), {"", "ko-KR"}, {"XX", "ko-KR"}}) {
        device.facts.region = region;
        OVLocale::Get2LetterISOCodeFromSystemLanguage();
        EXPECT_EQ(OVLocale::GetLocaleCode(), code);
    }
}

TEST_F(PagesTest, KnowTheServicesTime) {
    world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2024-01-05 20:00:00")));
    EXPECT_EQ(OVTimeZone::GetCurrentDateTime(), "2024-01-06 05:00:00");
    OVTimeZone::SetOrvaneTimeZoneInfo(OrvaneTimeZoneType::CST);
    EXPECT_EQ(OVTimeZone::GetCurrentDateTime(), "2024-01-05 14:00:00");
    EXPECT_EQ(OVTimeZone::GetOrvaneTimeZoneDisplayName(), "-06:00");

    http.Answer("/CurrentTime", [](auto&) { return ScriptedHttp::Status(500); });
    http.Answer("time.test/api/timezone/Etc/UTC",
                R"({"utc_datetime":"2024-01-05T20:00:01.123456+00:00","unixtime":1704484801})");
    Heard<OrvaneTimeResult> heard;
    OVUtils::GetOrvaneTime(heard.Listen());
    Wait();
    EXPECT_EQ(heard.Only().OrvaneTimeInfo.UnixTime, 1704484801);
    EXPECT_EQ(heard.Only().OrvaneTimeInfo.UTCTime, "2024-01-05 20:00:01");
}

TEST_F(PagesTest, TheObfuscatedTimeHoldsTheRealOne) {
    http.Answer("/CurrentTime", R"({"UnixTime":"1704484801","UTCTime":"2024-01-31 23:58:59"})");
    for (int i = 0; i < 20; ++i) {
        std::string digits;
        EnhancedObfuscatedTimestamp::ObfuscateByRearrangingAndAddingNoise([&](auto& text) { digits = text; });
        world.StepFor(1);
        ASSERT_EQ(digits.size(), 24u);
        const auto pair = [&](size_t at) { return std::stoi(digits.substr(at * 2, 2)); };
        EXPECT_EQ((pair(0) - pair(1) + 60) % 60, 58) << "minute";
        EXPECT_EQ((pair(4) - 1 - pair(5) + 31) % 31 + 1, 31) << "day";
        EXPECT_EQ((pair(10) - 1 - pair(11) + 12) % 12 + 1, 1) << "month";
    }
}

}  // namespace
}  // namespace orvane
