// What the SDK does for the signed-in player, besides signing in.
#include "platform_sdk/auth/ov_profile.h"
#include "platform_sdk/core/native_callbacks.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/push/ov_push.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::Pair;

class PlayerTest : public SdkTest {
protected:
    PlayerTest() { StartAndSignIn(); }
    // The body of the latest request whose address contains this text. There must be one, and it
    // must be JSON, or the test fails here.
    Json Body(const std::string& in_url) const { return Json::parse(Requests(in_url).back().body); }
};

// --- Consents

TEST_F(PlayerTest, ReadsAndWritesConsents) {
    http.Answer("/DeviceTermsInfo",
                R"({"pushAgreement":null,"smsAgreement":false,"marketingAgreement":true,"other":1})");
    Heard<TermsResult> heard;
    OVTerms::GetTermsInfo(TermsType::none, heard.Listen());
    Wait();
    // A consent that is null reads as true, and "other" is left out because it is no known kind.
    // The order is that of the dictionary, not of the reply.
    EXPECT_THAT(heard.Only().TermsAgreeInfoDic,
                ElementsAre(Pair(TermsType::marketingAgreement, true), Pair(TermsType::smsAgreement, false),
                            Pair(TermsType::pushAgreement, true)));

    OVTerms::UpdateTermsInfo({{TermsType::pushAgreement, false}});
    // "/DeviceTerms" is also found in the address of "/DeviceTermsInfo", so the last match is
    // taken. The request is there without a wait, as it is made within the call.
    const auto request = Requests("/DeviceTerms").back();
    EXPECT_EQ(request.method, "PUT");
    EXPECT_EQ(request.url, "https://api.test/Brennick/A1B2C/PlayerData/player-1/DeviceTerms");
    // The service's own token, "service-" and the id, not the one that begins with "access-".
    EXPECT_EQ(Header(request, "Authorization"), "Bearer service-player-1");
    // Consents and platform are sent as texts, not as JSON values of their own. The device token
    // is empty because push hasn't been initialized.
    EXPECT_EQ(Json::parse(request.body),
              Json::parse(R"({"pushAgreement":"false","deviceToken":"","platform":"3"})"));
}

// --- Messages of pages

class MessageTest : public PlayerTest {
protected:
    // Answers the states that the page's caller hears of.
    std::vector<int> Say(const char* state, const char* location) {
        std::vector<int> heard;
        // The number ties the message to its listener: it goes out as callBackNum and leads the
        // message back to this function.
        const int number =
            OrvaneNativeCallbackManager::AddReturnMessage([&heard](const OrvaneNativeCallback& message) {
                heard.push_back(message.GetInt("WebViewState"));
            });
        // Doubled braces are single ones in the result. The state is sent as text and still read
        // as a number above.
        OrvaneGameObject::Callback(fmt::format(
            R"({{"callBackNum":"{}","WebViewState":"{}","WebLocation":"{}","smsAgreement":"true"}})", number,
            state, location));
        // The listener writes to a local list, so the answer has to come before this method
        // returns.
        Wait();
        return heard;
    }
};

TEST_F(MessageTest, ConsentsAreSavedBeforeTheCallerHears) {
    harness::ExpectError("status 500");
    http.Answer("/DeviceTerms", [](auto&) { return ScriptedHttp::Status(500); });
    // The page said 3, but the caller hears 2, because the service refused the consents. The SDK
    // then doesn't count the terms as agreed either.
    EXPECT_THAT(Say("3", "PCWeb_TermsInfo"), ElementsAre(2)) << "not saved: failed";
    EXPECT_FALSE(OVTerms::IsTermsAgree());

    http.Answer("/DeviceTerms", [](auto&) { return ScriptedHttp::Status(204); });
    EXPECT_THAT(Say("3", "PCWeb_TermsInfo"), ElementsAre(3));
    EXPECT_EQ(Body("/DeviceTerms")["smsAgreement"], "true");
    EXPECT_TRUE(OVTerms::IsTermsAgree());
    // Saving the consents of a page also settles the migration, so the player isn't asked again
    // for it.
    EXPECT_FALSE(OVTerms::IsRequiredTermsMigration());
}

TEST_F(MessageTest, OthersGoStraightToTheirCaller) {
    // The state goes through unchanged. Only the second location below also notes that the rights
    // were explained.
    EXPECT_THAT(Say("1", "PCWeb"), ElementsAre(1));
    EXPECT_FALSE(OVUtils::IsAccessAuthorized());
    EXPECT_THAT(Say("1", "PCWeb_AccessAuthority"), ElementsAre(1));
    EXPECT_TRUE(OVUtils::IsAccessAuthorized());
    // Neither text that isn't JSON nor a number without a listener may stop the program.
    OrvaneGameObject::Callback("no JSON");
    OrvaneGameObject::Callback(R"({"callBackNum":"99"})");
    OrvaneGameObject::SendOrvaneLogFromNative(R"({"logId":"native","detailId":"event","n":1})");
    // The event's name is made of logId and detailId with "_" between them.
    EXPECT_EQ(attribution.events.back(), "native_event");
}

// --- Push

class PushTest : public PlayerTest {
protected:
    // Runs after the player has signed in, so the push platform is set but the device isn't
    // registered until a test does it.
    PushTest() {
        OVUtils::OrvaneSettings().PushPlatform = PushPlatform::Google;
        http.Answer("/DeviceTerms", [](auto&) { return ScriptedHttp::Status(204); });
    }
    Heard<PushResult> heard_;
};

TEST_F(PushTest, RegistersTheDeviceAndItsTag) {
    OVPush::SetTag(TagKeyType::LocaleCode, "ko-KR", heard_.Listen());
    // A tag needs a registered device. The refusal comes at once, without a request to wait for.
    EXPECT_EQ(heard_.Only().errorCode, 15000007);
    // Only() wants exactly one answer, so the list is emptied before each new operation.
    heard_.all.clear();
    OVPush::Initialize(heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    // Registering sends the token and the platform but no consents, so it can't change what the
    // player has chosen.
    EXPECT_EQ(Body("/DeviceTerms"), Json::parse(R"({"deviceToken":"push-1","platform":"0"})"));

    // The service knows the locale tag as A0001. GetTag has to find it under that name and give
    // back the SDK's own key.
    http.Answer("/DeviceTag", R"({"A0001":"ko-KR"})");
    heard_.all.clear();
    OVPush::SetTag(TagKeyType::LocaleCode, "", heard_.Listen());
    // The device is registered by now, so this refusal is about the empty value.
    EXPECT_EQ(heard_.Only().errorCode, 15000005);
    heard_.all.clear();
    OVPush::SetTag(TagKeyType::LocaleCode, "ko-KR", heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    heard_.all.clear();
    OVPush::GetTag(TagKeyType::LocaleCode, heard_.Listen());
    Wait();
    EXPECT_EQ(heard_.Only().TagInfo, std::pair(TagKeyType::LocaleCode, std::string("ko-KR")));
}

TEST_F(PushTest, WritesQuotesAndLineBreaksThatCanBeReadAgain) {
    http.Answer("/Push/Target", R"({"token":"t"})");
    // Both texts would break the JSON if they were put in as they are: the quote would end the
    // text, and a raw line break isn't allowed inside one.
    OVPush::SendTargetPushNotification({"p1", "p2"}, {.title = "Say \"hi\"", .message = "a\nb"},
                                       heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    EXPECT_EQ(Body("/Push/Target")["title"], "Say \"hi\"");
    EXPECT_EQ(Body("/Push/Target")["target"], Json({"p1", "p2"}));
}

TEST_F(PushTest, RemindsOnThisDevice) {
    std::string id;
    OVPush::SendLocalPushNotification({.title = "Soon", .intervalSec = 60},
                                      [&](const std::string& given) { id = given; });
    ASSERT_EQ(notifications.scheduled.size(), 1u);
    EXPECT_EQ(notifications.scheduled.begin()->second.seconds, 60);
    // An empty id names no reminder and must not be taken as all of them.
    OVPush::CancelLocalPush("");
    EXPECT_EQ(notifications.scheduled.size(), 1u);
    OVPush::CancelLocalPush(id);
    EXPECT_TRUE(notifications.scheduled.empty());
}

// --- Pictures and promotions

TEST_F(PlayerTest, SendsAPictureAndDeletesItsCopy) {
    http.Answer("/ProfilesImageSend",
                R"({"resultNo":1,"resultMessage":"","resultData":"https://a.test/p.png"})");
    gallery.picture = engine::Picture(2, 2);
    Heard<ProfileResult> heard;
    OVProfile::SetProfileImage(heard.Listen());
    Wait();
    EXPECT_EQ(heard.Only().ProfileUrl, "https://a.test/p.png");
    const std::string body = Requests("/ProfilesImageSend").at(0).body;
    // The picture is sent as PNG, and the form says so in a field of its own.
    EXPECT_NE(body.find("PNG\r\n"), std::string::npos);
    // The order of the fields in the form is fixed. If titleId were missing, find would give the
    // largest number and fail this as well.
    EXPECT_LT(body.find("titleId"), body.find("clientExtension"));
    // The picture is written to a file for sending, which must be gone afterwards.
    for (const auto& file : std::filesystem::directory_iterator(engine::DataFolder()))
        EXPECT_FALSE(file.path().filename().string().starts_with("picked-"));

    // The gallery gives no picture, as when the player picks none. That is an answer without
    // success.
    gallery.picture = {};
    heard.all.clear();
    OVProfile::SetProfileImage(heard.Listen());
    Wait();
    EXPECT_FALSE(heard.Only().IsSuccess());

    // For reading, this number means that the player has no picture, which is a success with an
    // empty address and not an error.
    http.Answer("/ProfilesImageSend", R"({"resultNo":-101,"resultMessage":"none"})");
    heard.all.clear();
    OVProfile::LoadProfileUrl(heard.Listen());
    Wait();
    EXPECT_TRUE(heard.Only().IsSuccess());
    EXPECT_EQ(heard.Only().ProfileUrl, "");
}

TEST_F(PlayerTest, ChecksAPicturesFileAndLeavesItAlone) {
    http.Answer("/ProfilesImageSend", [](auto&) {
        return ScriptedHttp::Status(400, R"({"resultNo":-402,"resultMessage":"not that kind"})");
    });
    const engine::TempFolder folder;
    // Two dots in the name: the part after the last one is the extension.
    const std::string largest = folder.Path() / "me.old.jpg", too_large = folder.Path() / "large.png";
    // Exactly 10,000,000 bytes are still accepted and one more is too many.
    engine::WriteFile(largest, std::string(10'000'000, 'x'));
    engine::WriteFile(too_large, std::string(10'000'001, 'x'));
    // The first three are stopped on the device with the SDK's number. The last is sent, and the
    // service's own number and message reach the caller.
    const std::tuple<std::string, int, const char*> files[] = {{"", 1310005, "file path empty"},
                                                               {largest + '2', 1310005, "file not found"},
                                                               {too_large, 1310005, "file size over"},
                                                               {largest, -402, "not that kind"}};
    for (const auto& [path, code, message] : files) {
        Heard<ProfileResult> heard;
        OVProfile::SaveProfileImage(path, heard.Listen());
        Wait();
        EXPECT_EQ(heard.Only().errorCode, code);
        EXPECT_EQ(heard.Only().message, message);
    }
    const auto requests = Requests("/ProfilesImageSend");
    // One request for four files: the others never went out.
    ASSERT_EQ(requests.size(), 1u);
    // The field's value stands between the empty line and the next line break, so this shows "jpg"
    // without a dot and without "old".
    EXPECT_NE(requests[0].body.find("\r\n\r\njpg\r\n"), std::string::npos);
    // The file is the game's, unlike the copy made of a picked picture, and must stay.
    EXPECT_TRUE(std::filesystem::exists(largest));
}

TEST_F(PlayerTest, ReadsPromotions) {
    http.Answer("/ContentData", R"([{"title":"Sale","url":"https://a.test"},{"title":"Cup","priority":3}])");
    Heard<PromotionResult> heard;
    OVUtils::GetPromotionInfo(WebViewLocaleCode::zh_TW, "7", heard.Listen());
    Wait();
    ASSERT_EQ(heard.Only().PromotionInfoList.size(), 2u);
    // "Sale" names no priority and gets -1. It stays in front of "Cup" with 3, as the list keeps
    // the order of the reply.
    EXPECT_EQ(heard.Only().PromotionInfoList[0].priority, -1);
    EXPECT_EQ(heard.Only().PromotionInfoList[1].priority, 3);
    const auto request = Requests("/ContentData").at(0);
    EXPECT_EQ(Header(request, "X-Orvane-Language") + ' ' + Header(request, "X-Orvane-Country"), "zh-tw tw");
    EXPECT_EQ(request.body, R"({"promotionId":"7"})");
}

}  // namespace
}  // namespace orvane
