/*
 * Checks what the rest of the SDK stands on: result codes, retries, reading of replies, masking of
 * secrets, push, page addresses, languages and time. A typical test lays down an answer with
 * http.Answer, makes a call, moves the world's clock so that waiting work runs, and then looks at
 * what the callback heard or which requests went out. A later answer for the same address replaces
 * the earlier one, so one test can serve several replies in turn. ReplyTest signs a player in
 * before each test, and PushKitTest builds on it.
 */
#include "engine/base/crypto.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "platform_sdk/core/enhanced_obfuscated_timestamp.h"
#include "platform_sdk/core/native_callbacks.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/core/ov_time_zone.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/push/ov_push.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

TEST(ResultTest, ReadsCodesInAllTheirForms) {
    EXPECT_EQ(Result(10990002, "").ErrorCodeToEnum(), ErrorCode::NotFound);
    EXPECT_EQ(Result(17998997, "").ErrorCodeToEnum(), ErrorCode::Unknown);
    EXPECT_EQ(Result(-1304, "").ErrorCodeToEnum(), ErrorCode::AlreadyLinkedAnotherAccount);
    // The service sends codes as names or as numbers in text. Names are found whatever their case,
    // numbers are taken as they are, and text that is neither becomes 1.
    EXPECT_EQ(Result::ParseErrorCode("invalidtoken"), -6003);
    EXPECT_EQ(Result::ParseErrorCode("-4711"), -4711);
    EXPECT_EQ(Result::ParseErrorCode("what?"), 1);
    // No message is given here, so the name of the enum value takes its place.
    EXPECT_EQ(Result(ErrorCode::ERROR_ORVANE_CLIENT_AUTH, 99, ErrorCode::AlreadyLoggedIn).ToString(),
              "orvane Result :: Fail, ErrorCode :: 10991015, Message :: AlreadyLoggedIn, Type :: Result");
}

class HttpTest : public SdkTest {
protected:
    // Seconds between the tries of a request that never works.
    std::vector<int> Waits(int status, int retries, RetryMode mode) {
        std::vector<double> sent;
        // A network of its own for each measurement. The answer below refers to local variables,
        // so it has to disappear together with them and must not stay behind in the fixture's
        // network. It is declared after the list it fills and is therefore destroyed before it.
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
        // The caller hears of the last try only, not of each one that failed.
        EXPECT_EQ(answers, 1);
        // The gaps are rounded to whole tenths of a second, so 0.5 seconds come back as 5. A
        // single try has no gap and gives an empty list.
        std::vector<int> tenths;
        for (size_t i = 1; i < sent.size(); ++i) tenths.push_back(std::lround((sent[i] - sent[i - 1]) * 10));
        return tenths;
    }
};

// The waits are the last ones of the row 0.5, 1 and 2 seconds: two retries wait 1 and 2, one retry
// waits 2. Asking for five still gives three retries. A reply with status 500 did arrive, so it is
// no connection error and is tried again only in the mode that accepts nothing but success.
TEST_F(HttpTest, TriesAgainAfterLongerAndLongerWaits) {
    EXPECT_THAT(Waits(0, 5, RetryMode::ConnectionError), ElementsAre(5, 10, 20));
    EXPECT_THAT(Waits(0, 2, RetryMode::ConnectionError), ElementsAre(10, 20));
    EXPECT_THAT(Waits(0, 0, RetryMode::ConnectionError), ElementsAre());
    EXPECT_THAT(Waits(500, 2, RetryMode::ConnectionError), ElementsAre());
    EXPECT_THAT(Waits(500, 1, RetryMode::EverythingButSuccess), ElementsAre(20));
}

TEST_F(HttpTest, AHeaderOfTheCallReplacesTheCommonOne) {
    // The callback is empty, which is allowed for a caller who doesn't care about the reply.
    OrvaneHttp::SendOrvaneRequest(
        {.url = "https://api.test/x", .headers = {{"Orvane-Accept-Language", "ja-JP"}}}, {});
    EXPECT_EQ(Header(http.Requests().at(0), "Orvane-Accept-Language"), "ja-JP");
}

// The second log waits until the first has its reply, so just one request is out while the network
// is held. A log without an address doesn't join the queue: it is answered during the hold, before
// the two that were sent earlier.
TEST_F(HttpTest, LogsGoOutOneAfterTheOther) {
    http.Hold();
    std::vector<std::string> replies;
    const auto done = [&](const engine::HttpReply& reply) { replies.push_back(reply.body); };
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

class ReplyTest : public SdkTest {
protected:
    ReplyTest() { StartAndSignIn(); }

    // The lambda keeps copies of the status and body, because it is used long after this function
    // has returned.
    void Serve(int status, const std::string& body) {
        http.Answer("api.test", [=](auto&) { return ScriptedHttp::Status(status, body); });
    }
    RestReply Call() {
        RestReply heard;
        Send({.method = "POST", .path = "/call"}, {}, [&](const RestReply& reply) { heard = reply; });
        world.StepFor(1);
        return heard;
    }
    TermsResult Consents() {
        Heard<TermsResult> heard;
        OVTerms::GetTermsInfo(TermsType::none, heard.Listen());
        world.StepFor(1);
        return heard.Only();
    }
    PromotionResult Promotions() {
        Heard<PromotionResult> heard;
        OVUtils::GetPromotionInfo(WebViewLocaleCode::ko_KR, "", heard.Listen());
        world.StepFor(1);
        return heard.Only();
    }
};

TEST_F(ReplyTest, JsonOfAnotherFormIsNoSuccess) {
    for (const char* error : {"not of the expected form", "an error that can't be read", "no JSON"})
        harness::ExpectError(error);
    // Brackets nested 200,000 deep are well-formed JSON, but a reader that calls itself for each
    // level would run out of stack. Such a reply has to end in an ordinary error like the others.
    const std::string deep = R"({"error":)" + std::string(200'000, '[') + std::string(200'000, ']') + "}";
    for (const std::string& body :
         std::vector<std::string>{"42", R"("ok")", "[1]", R"({"error":"busy"})", deep}) {
        // Cut short because the deep body is some 400,000 characters long.
        SCOPED_TRACE(body.substr(0, 20));
        Serve(200, body);
        // The status is 200 throughout, so the failure comes from the form of the body alone, and
        // all three ways of calling report it as 3.
        EXPECT_EQ(Call().Result.errorCode, 3);
        EXPECT_EQ(Consents().errorCode, 3);
        EXPECT_EQ(Promotions().errorCode, 3);
    }
}

// What counts as a good reply depends on the call. Consents need an object whose values can be
// read as yes or no, so {} passes and an empty body or a list doesn't. Promotions take all three
// of these as "none", but not an object with a foreign field.
TEST_F(ReplyTest, EachCallKnowsItsOwnForm) {
    harness::ExpectError("not of the expected form");
    struct Case {
        const char* body;
        int consents, promotions;  // the error codes
    };
    for (const Case& c :
         {Case{"", 3, 0}, Case{"[]", 3, 0}, Case{"{}", 0, 0}, Case{R"({"pushAgreement":true})", 0, 3},
          Case{R"({"pushAgreement":"perhaps"})", 3, 3}}) {
        SCOPED_TRACE(c.body);
        Serve(200, c.body);
        EXPECT_EQ(Consents().errorCode, c.consents);
        EXPECT_EQ(Promotions().errorCode, c.promotions);
    }
    const LogLines log;
    // The last reply served is still the one with "perhaps", so this call fails again, now with
    // the log being recorded.
    Consents();
    EXPECT_THAT(log.text, HasSubstr("<color=red>TermsAPI exception: "));

    Serve(400, R"({"error":{"code":"InvalidToken","message":"no"}})");
    // The same refusal is told in two ways. Consents translate the service's name into its number;
    // promotions keep a code of their own and put the name and text into the message.
    EXPECT_EQ(Consents().errorCode, -6003);
    EXPECT_EQ(Promotions().errorCode, 17993997);
    EXPECT_EQ(Promotions().message, "errorCode: InvalidToken, messgae: no");
}

// Callers delete stored credentials on a refusal.
TEST_F(ReplyTest, OnlyTheServicesLastWordIsARefusal) {
    // The body is the same for all four, so the status makes the difference. 401 is a decision of
    // the service, while 408, 429 and 503 may pass, and credentials deleted because of them would
    // be lost for nothing.
    for (const auto& [status, refused] : {std::pair(401, true), {408, false}, {429, false}, {503, false}}) {
        Serve(status, R"({"error":{"code":-6003,"message":"no"}})");
        EXPECT_EQ(Call().refused, refused) << status;
    }
    // The status would be a refusal, but the error isn't the object that the service sends, so
    // somebody in between may have answered.
    Serve(403, R"({"error":"blocked by a proxy"})");
    EXPECT_FALSE(Call().refused);
}

TEST_F(ReplyTest, ConsentsAskForThePlayerBeforeThePushToken) {
    OVUtils::OrvaneSettings().PushPlatform = PushPlatform::Google;
    notifications.push_token.clear();
    EXPECT_EQ(Consents().errorCode, 15000002);
    // Now both the player and the push token are missing. The code for the missing player shows
    // which of the two is checked first.
    OV::Instance().UserInfo.reset();
    EXPECT_EQ(Consents().errorCode, 18001001);
}

TEST_F(ReplyTest, AConsentCountsOnlyForWhoGaveIt) {
    Serve(204, "");
    // The consent is given by player-1, and player-2 signs in before the clock moves on, so the
    // reply arrives when somebody else is playing.
    OrvaneGameObject::Callback(R"({"WebViewState":3,"WebLocation":"TermsInfo","smsAgreement":true})");
    OV::CreateUserInfo(Platform::Guest, OrvaneLoginResult::Read(Json::parse(Account("player-2"))));
    Wait();
    // The consent is still sent for the player who gave it, as the text "true" although the page
    // reported a plain true. The 204 must not mark player-2 as having agreed.
    EXPECT_EQ(Json::parse(Requests("/player-1/DeviceTerms").at(0).body)["smsAgreement"], "true");
    EXPECT_FALSE(OVTerms::IsTermsAgree());
}

// Both messages break off inside the token, so they can't be parsed, and an error text that quotes
// its input would give the token away.
TEST_F(ReplyTest, ABrokenMessageShowsNoToken) {
    const LogLines log;
    OrvaneGameObject::Callback(R"({"callBackNum":1,"AccessToken":"hush)");
    OrvaneGameObject::SendOrvaneLogFromNative(R"({"logId":"a","IDToken":"hush)");
    // Shows that the failure was logged at all. Otherwise an empty log would pass the check below.
    EXPECT_THAT(log.text, HasSubstr("SendOrvaneLogFromNative Error: "));
    EXPECT_THAT(log.text, Not(HasSubstr("hush")));
}

// The whole value has to go, whatever its shape: nested objects, a list with a closing bracket
// inside a string, or a value on the next line. The field after it must survive, which shows that
// the mask ended in the right place.
TEST(MaskTest, TakesAllThatStandsUnderASecretName) {
    for (const char* text :
         {R"({"tokens":{"a":"hush","b":{"c":"hush"},"d":"hush"},"n":1})",
          R"({"tokens":["]",["hush"],"hush"],"n":1})", "{\"token\":\n\t\"hush\",\"n\":1}"}) {
        EXPECT_THAT(MaskSecrets(text),
                    testing::AllOf(Not(HasSubstr("hush")), testing::EndsWith(R"(,"n":1})")));
    }
    // The value never ends here, so everything to the end of the text is taken.
    EXPECT_EQ(MaskSecrets(R"({"tokens":{"a":"hush)"), R"({"tokens":***)");
}

class PushKitTest : public ReplyTest {
protected:
    int Code(const std::function<void(Callback<PushResult>)>& call) {
        Heard<PushResult> heard;
        call(heard.Listen());
        Wait();
        return heard.Only().errorCode;
    }
    static void SendToOthers(Callback<PushResult> done) {
        OVPush::SendTargetPushNotification({"p"}, {.message = "a\nb"}, std::move(done));
    }
};

// No push platform is set, so the kit answers with an error and sends nothing. SetTag reports its
// empty value instead, although the kit is missing there as well.
TEST_F(PushKitTest, IsMissingOnAPc) {
    const size_t before = http.Requests().size();
    EXPECT_EQ(Code(OVPush::Initialize), 15001012);
    EXPECT_EQ(Code(OVPush::GetPushToken), 15001012);
    EXPECT_EQ(Code(SendToOthers), 15001012);
    EXPECT_EQ(Code([](auto done) { OVPush::SetTag(TagKeyType::LocaleCode, "", done); }), 15000007);
    EXPECT_EQ(http.Requests().size(), before);
}

TEST_F(PushKitTest, IsLoggedAtItsFirstUse) {
    OVUtils::OrvaneSettings().PushPlatform = PushPlatform::Google;
    Serve(200, R"({"token":"t"})");
    EXPECT_EQ(Code(OVPush::Initialize), 0);
    EXPECT_EQ(Code(SendToOthers), 0);
    // The line break travels as a backslash and an n. They are still two characters after the JSON
    // around them has been parsed.
    EXPECT_EQ(Json::parse(Requests("/Push/Target").at(0).body)["message"], R"(a\nb)");
    const auto kits = SdkLogs("orvane_util", "getkit");
    // Two calls have used the kit by now, but it is logged once. Other kits may write the same
    // event, hence the search by name.
    EXPECT_EQ(std::ranges::count_if(kits, [](auto& kit) { return kit["kitName"] == "Core_PushKit"; }), 1);
}

// The first reminder is scheduled directly with the system and the second through OVPush. Neither
// naming the foreign number nor cancelling everything may remove the first, while the second has
// to be gone.
TEST_F(PushKitTest, CancelsNobodyElsesReminders) {
    const int reminder = notifications.Schedule({.title = "Tournament"}, 60);
    OVPush::SendLocalPushNotification({.title = "Soon", .intervalSec = 60});
    OVPush::CancelLocalPush(std::to_string(reminder));
    OVPush::CancelAllLocalPush();
    EXPECT_THAT(notifications.scheduled, ElementsAre(testing::Key(reminder)));
}

TEST_F(SdkTest, ADesktopIsKnownByItsFirstNetworkCard) {
    EXPECT_EQ(OVUtils::GetUWPDeviceUniqueIdentifier(), device.facts.device_id);
    device.hardware_address = "0A1B2C3D4E5F";
    // The hash is taken over the address as text, twelve characters, and not over the six bytes
    // that they spell. A change here would make known devices look new.
    EXPECT_EQ(OVUtils::GetUWPDeviceUniqueIdentifier(), engine::ToBase64(engine::Sha256("0A1B2C3D4E5F")));
}

class PagesTest : public SdkTest {};

TEST_F(PagesTest, AreMadeForThePlayer) {
    // Asking for a page before the list has arrived is allowed and gives an empty address.
    EXPECT_EQ(OVURLs::PageURL(WebViewMode::Notice), "") << "the list didn't name it";
    OVURLs::ParseURL({{"notice", "https://a.test/{lang}/{os}"},
                      {"lumbraURL", "https://b.test/"},
                      {"customerserviceurl", "https://c.test/help/"},
                      {"limitLoseURL", "https://d.test/?p={pid}&g={gamename}&t={titleid}"},
                      {"uPPTestURL", "https://e.test/{platform}/{gamecode}"}});
    using Mode = WebViewMode;
    EXPECT_EQ(OVURLs::PageURL(Mode::Notice), "https://a.test/en-us/AOS");
    // This page has no entry of its own: it is built on lumbraURL. The & in the player's id is
    // escaped as %26, or it would begin another parameter.
    EXPECT_EQ(OVURLs::PageURL(Mode::CertificationForUnresist, "p&1"),
              "https://b.test/Cert/OrvaneCert?Pid=p%261&TitleID=A1B2C&CallType=withdraw");
    EXPECT_EQ(OVURLs::PageURL(Mode::Customerservice), "https://c.test/help/");
    // With a player the slash at the end gives way to the query; without one the address stays as
    // listed.
    EXPECT_EQ(OVURLs::PageURL(Mode::Customerservice, "p1"), "https://c.test/help?pid=p1");
    // The number of the game is turned into a name for {gamename}, while {titleid} remains that of
    // the app.
    EXPECT_EQ(OVURLs::PageURL(Mode::LimitLose, "p/1", 1005), "https://d.test/?p=p%2F1&g=KRVPokerNLH&t=A1B2C");
    EXPECT_EQ(OVURLs::PageURL(Mode::UPPTest, "p1", 2001), "https://e.test/upp-mobile/2001");
    OVURLs::SetCouponURL("https://f.test/coupon");
    EXPECT_EQ(OVURLs::PageURL(Mode::Coupon), "https://f.test/coupon");

    // A new list changes the addresses it names and keeps the rest.
    OVURLs::ParseURL({{"notice", "https://new.test"}});
    EXPECT_EQ(OVURLs::PageURL(Mode::Notice), "https://new.test");
    EXPECT_EQ(OVURLs::Get(Url::lumbraURL), "https://b.test/") << "left as it was";
}

TEST_F(PagesTest, KnowLanguageAndCountry) {
    EXPECT_EQ(OVLocale::ConvertLocaleCode("zh", "HK"), "zh-TW");
    EXPECT_EQ(OVLocale::ConvertLocaleCode("zh", "SG"), "zh-SG");
    // An empty or unknown region falls back to ko-KR.
    for (const auto& [region, code] : {std::pair("GB", "en-GB"), {"", "ko-KR"}, {"XX", "ko-KR"}}) {
        device.facts.region = region;
        // Called for what it stores: the language is worked out here, and GetLocaleCode returns
        // the outcome.
        OVLocale::Get2LetterISOCodeFromSystemLanguage();
        EXPECT_EQ(OVLocale::GetLocaleCode(), code);
    }
}

TEST_F(PagesTest, KnowTheServicesTime) {
    world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2024-01-05 20:00:00")));
    // The time zone is nine hours ahead of UTC until another is set, so 20:00 becomes 05:00 on the
    // next day. CST is six hours behind and gives 14:00.
    EXPECT_EQ(OVTimeZone::GetCurrentDateTime(), "2024-01-06 05:00:00");
    OVTimeZone::SetOrvaneTimeZoneInfo(OrvaneTimeZoneType::CST);
    EXPECT_EQ(OVTimeZone::GetCurrentDateTime(), "2024-01-05 14:00:00");
    EXPECT_EQ(OVTimeZone::GetOrvaneTimeZoneDisplayName(), "-06:00");

    // The SDK's own time service fails, so the public form of reply from the second address has to
    // do. Its fraction of a second is dropped.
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
    // Repeated because the noise can differ from call to call, and a single round might miss the
    // case where a sum wraps around.
    for (int i = 0; i < 20; ++i) {
        std::string digits;
        EnhancedObfuscatedTimestamp::ObfuscateByRearrangingAndAddingNoise([&](auto& text) { digits = text; });
        world.StepFor(1);
        // Stops here when the length is wrong, because cutting pairs out of a shorter text would
        // throw.
        ASSERT_EQ(digits.size(), 24u);
        const auto pair = [&](size_t at) { return std::stoi(digits.substr(at * 2, 2)); };
        // The first pair is the minute plus the second pair, modulo 60. With a noise of 5, minute
        // 58 is written as 03, and 3 - 5 + 60 gives 58 again.
        EXPECT_EQ((pair(0) - pair(1) + 60) % 60, 58) << "minute";
        // Days and months count from 1, so they are shifted to 0 before the modulo and back after
        // it. With a noise of 4, day 31 is written as 04: (4 - 1 - 4 + 31) % 31 + 1 is 31.
        EXPECT_EQ((pair(4) - 1 - pair(5) + 31) % 31 + 1, 31) << "day";
        EXPECT_EQ((pair(10) - 1 - pair(11) + 12) % 12 + 1, 1) << "month";
    }
}

}  // namespace
}  // namespace orvane
