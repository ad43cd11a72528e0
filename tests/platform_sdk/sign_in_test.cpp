#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> Names(const std::string& text) {
    std::vector<std::string> names;
    const Json json = Json::parse(text);
    for (const auto& member : json.items()) names.push_back(member.key());
    return names;
}

class SignInTest : public SdkTest {
protected:
    SignInTest() { Start(); }

    const AuthResult& SignIn(AuthPlatform provider) {
        heard_.all.clear();
        OVAuth::Login(provider, heard_.Listen());
        Wait();
        return heard_.Only();
    }
    Json Body(const std::string& in_url) const { return Json::parse(Requests(in_url).back().body); }
    // The sign-in page goes to this address.
    void PageGoesTo(const std::string& address) {
        web_view.Raise({engine::WebView::Event::Kind::Address, address});
        Wait();
    }

    Heard<AuthResult> heard_;
};

TEST_F(SignInTest, ChangesACodeIntoTokensThatOnlyTheAskerGets) {
    ASSERT_TRUE(SignIn(AuthPlatform::Guest).IsSuccess());
    const auto authorize = Requests("/Authorize/").at(0);
    EXPECT_EQ(authorize.url, "https://api.test/Auth/v3/Authorize/A1B2C/guest");
    EXPECT_THAT(Names(authorize.body),
                ElementsAre("Platform", "DeviceType", "DeviceId", "GuestKey", "CodeChallenge"));

    const Json token = Body("/Token/");
    const std::string verifier = token["CodeVerifier"];
    EXPECT_EQ(verifier.size(), 16u);
    EXPECT_EQ(Json::parse(authorize.body)["CodeChallenge"], engine::ToBase64Url(engine::Sha256(verifier)));
    EXPECT_EQ(token["AuthorizationCode"], "code-1");
    EXPECT_EQ(token["GrantType"], "access_token");
    EXPECT_EQ(token["CountryCode"], "JP");

    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-1");
    EXPECT_EQ(OV::Instance().UserInfo->AccessToken, "service-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "access-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVRefreshToken(), "refresh-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVAccessProvider(), Platform::Guest);

    EXPECT_EQ(SignIn(AuthPlatform::Guest).errorCode, 10991015) << "somebody is signed in";
}

TEST_F(SignInTest, AGuestKeepsTheAccountByItsKey) {
    http.Answer("/Token/A1B2C", Account("player-1", "signup"));
    SignIn(AuthPlatform::Guest);
    EXPECT_EQ(LoginKeyStore::GetGuestKey(), "refresh-player-1");

    const auto restarted = Start(true);
    EXPECT_TRUE(restarted.IsAutoLoggedIn());
    EXPECT_EQ(Body("/guest")["GuestKey"], "refresh-player-1");

    OVAuth::Logout();
    EXPECT_THAT(LoginKeyStore::GetGuestKey(), IsEmpty());
    EXPECT_FALSE(OV::IsLoggedIn());
}

TEST_F(SignInTest, ARefusedGuestKeyIsGivenUpOnceAndNoMore) {
    LoginKeyStore::SaveGuestKey("old");
    http.Answer("/guest", [](auto&) {
        return ScriptedHttp::Status(400, R"({"error":{"code":-5202,"message":"who?"}})");
    });
    EXPECT_EQ(SignIn(AuthPlatform::Guest).errorCode, -5202);
    ASSERT_EQ(Requests("/guest").size(), 2u);
    EXPECT_EQ(Body("/guest")["GuestKey"], "");
}

TEST_F(SignInTest, SignsInAgainWithTheStoredTokens) {
    LoginKeyStore::SaveOVLoginTokens(Platform::WebGoogle, "old-access", "old-refresh");
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    const auto refresh = Requests("/RefreshToken").at(0);
    EXPECT_EQ(Header(refresh, "Authorization"), "Bearer old-access");
    EXPECT_EQ(Json::parse(refresh.body)["RefreshToken"], "old-refresh");
    EXPECT_EQ(Body("/Token/")["GrantType"], "refresh_token");
    EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "access-player-1");
    EXPECT_EQ(OV::Instance().UserInfo->AccessPlatform, Platform::WebGoogle);
}

TEST_F(SignInTest, TellsWhyAnAccountIsLocked) {
    http.Answer("/Token/A1B2C", [](auto&) {
        return ScriptedHttp::Status(
            403,
            R"({"error":{"code":-1202,"message":"closing"},"detail":{"pid":"p7","unlockTimeToSecond":"3600"}})");
    });
    const AuthResult& result = SignIn(AuthPlatform::Device);
    EXPECT_EQ(result.errorCode, -1202);
    EXPECT_EQ(result.message, "closing");
    EXPECT_EQ(result.RestrictData->PID, "p7");
    EXPECT_EQ(result.RestrictData->RemainTimeForUnlock, 3600);
}

// --- Providers

TEST_F(SignInTest, UsesTheProvidersOwnSoftwareWhereTheDeviceHasIt) {
    social.answers["Google"] = {engine::SocialSignIn::Answer::Outcome::SignedIn, "", {{"id", "google-id"}}};
    EXPECT_TRUE(SignIn(AuthPlatform::Google).IsSuccess());
    const Json body = Body("/google");
    EXPECT_EQ(body["Platform"], "app");
    EXPECT_EQ(body["ProviderToken"], "google-id");

    OVAuth::Logout();
    social.answers["Google"] = {engine::SocialSignIn::Answer::Outcome::Cancelled, "no", {}};
    EXPECT_EQ(SignIn(AuthPlatform::Google).errorCode, 10001011);
    EXPECT_EQ(SignIn(AuthPlatform::GameCenter).errorCode, 10991012) << "has no page either";
    EXPECT_EQ(SignIn(AuthPlatform::Line).errorCode, 10991012) << "only LineBiz is LINE";
}

TEST_F(SignInTest, OrElseItsPageHandsOverTheTokens) {
    OVAuth::Login(AuthPlatform::LineBiz, heard_.Listen());
    world.StepFor(1);
    EXPECT_TRUE(heard_.all.empty());
    PageGoesTo("orvane://at=line-a&it=line-i&rt=line-r");
    EXPECT_TRUE(heard_.Only().IsSuccess());
    const Json body = Body("/linebiz");
    EXPECT_EQ(body["Platform"], "web");
    EXPECT_EQ(body["ProviderToken"], "line-a");
    EXPECT_EQ(body["ProviderRefreshToken"], "line-r");
}

TEST_F(SignInTest, TellsHowAPageEndedWithoutTokens) {
    const std::tuple<const char*, int, const char*> ends[] = {{"orvane://close", 10131011, "Close"},
                                                              {"orvane://fail", 10131277, "Fail"},
                                                              {"orvane://success", 10131277, "Success"}};
    for (const auto& [address, code, message] : ends) {
        heard_.all.clear();
        OVAuth::Login(AuthPlatform::Apple, heard_.Listen());
        PageGoesTo(address);
        EXPECT_EQ(heard_.Only().errorCode, code);
        EXPECT_EQ(heard_.Only().message, message);
    }
}

TEST_F(SignInTest, ReadsTheTokensOfAnAddress) {
    OVAuth::LoginToWebSocialTokens(AuthPlatform::Apple, "orvane://in?format=at=x&at=a=1&it=i&rt=r",
                                   heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    const auto keys = LoginKeyStore::CopySocialKey(Platform::WebApple);
    EXPECT_EQ(keys.at(TokenType::AccessToken), "a=1");
    EXPECT_EQ(keys.at(TokenType::IdToken), "i");
    EXPECT_EQ(keys.at(TokenType::RefreshToken), "r");
}

// --- Links

class LinkTest : public SignInTest {
protected:
    LinkTest() {
        SignIn(AuthPlatform::Guest);
        social.answers["Google"] = {
            engine::SocialSignIn::Answer::Outcome::SignedIn, "", {{"id", "google-id"}}};
    }
    const LinkResult& Link(AuthPlatform provider) {
        OVAuth::Link(provider, linked_.Listen());
        Wait();
        return linked_.Only();
    }
    Heard<LinkResult> linked_;
};

TEST_F(LinkTest, MakesTheProviderTheNextSignIn) {
    http.Answer("/player-1/Social", Account("player-1"));
    http.Answer("SearchOption", R"({"linkedInfo":[
        {"provider":"GOOGLE","providerId":"g1","os":"1","regDate":"2024"},
        {"provider":"Apple","providerId":"a1","os":"1"},
        {"provider":"LineBiz","providerId":"l1","os":"1","regDate":"2024"}]})");
    ASSERT_TRUE(Link(AuthPlatform::Google).IsSuccess());
    EXPECT_EQ(LoginKeyStore::GetOVAccessProvider(), Platform::Google);
    EXPECT_EQ(OV::Instance().UserInfo->GetProviderInfo(AuthPlatform::Google)->Id, "g1");
    EXPECT_FALSE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Apple)) << "the entry isn't whole";
    EXPECT_FALSE(OV::Instance().UserInfo->IsGuest());
}

TEST_F(LinkTest, LeadsToTheAccountThatOwnsTheProvider) {
    http.Answer("/Social", [](auto&) {
        return ScriptedHttp::Status(409, R"({"errorcode":"AlreadyLinkedAnotherAccount","message":"taken"})");
    });
    const LinkResult taken = Link(AuthPlatform::Google);
    EXPECT_EQ(taken.errorCode, -1304);
    EXPECT_EQ(taken.AlreadyLoginAccountData->LoginKeyDic.at(TokenType::IdToken), "google-id");
    EXPECT_THAT(LoginKeyStore::GetSocialLoginKey(Platform::Google), IsEmpty());
    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-1");

    http.Answer("/Token/A1B2C", Account("player-2"));
    heard_.all.clear();
    OVAuth::LoginToAlreadyLinkedAnotherAccount(taken, heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    EXPECT_EQ(Body("/google")["ProviderToken"], "google-id");
    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-2");
}

TEST_F(LinkTest, AccountsOfThisDeviceCantBeLinked) {
    EXPECT_EQ(Link(AuthPlatform::Guest).errorCode, 10171012);
}

// --- Remembered accounts

class HistoryTest : public SignInTest {
protected:
    void SignInThroughPage(const std::string& pid) {
        http.Answer("/Token/A1B2C", Account(pid));
        OVAuth::LoginToWebSocialTokens(AuthPlatform::Google, "at=a&it=i&rt=r", {});
        Wait();
        OVAuth::SaveCurrentLoginDataInHistory();
        world.StepFor(1);
        OVAuth::Logout();
    }
    std::vector<std::string> Players() const {
        std::vector<std::string> players;
        for (const auto& entry : OVAuth::GetLoginHistoryList(100)) players.push_back(entry.PID);
        return players;
    }
};

TEST_F(HistoryTest, KeepsTheLastTenNewestFirst) {
    for (int i = 1; i <= 11; ++i) SignInThroughPage("p" + std::to_string(i));
    SignInThroughPage("p5");
    EXPECT_THAT(Players(), ElementsAre("p5", "p11", "p10", "p9", "p8", "p7", "p6", "p4", "p3", "p2"));
    OVAuth::RemoveLoginHistory("p11");
    EXPECT_EQ(OVAuth::GetLoginHistoryList(2).at(1).PID, "p10");
}

TEST_F(HistoryTest, EachRememberedAccountCanSignInAgain) {
    SignInThroughPage("p1");
    LoginKeyStore::SaveOVLoginTokens(Platform::Device, "other", "other");
    const LoginHistoryData entry = OVAuth::GetLoginHistoryList(1).at(0);

    http.Answer("/RefreshToken", [](auto&) { return ScriptedHttp::Status(0); });
    OVAuth::LoginToLoginHistoryData(entry, heard_.Listen());
    Wait();
    EXPECT_EQ(heard_.Only().errorCode, 10);
    EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "other") << "nothing is stored before it worked";
    EXPECT_THAT(Players(), ElementsAre("p1"));

    heard_.all.clear();
    http.Answer("/RefreshToken", R"({"authorizationCode":"code-2"})");
    OVAuth::LoginToLoginHistoryData(entry, heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    EXPECT_EQ(OV::Instance().UserInfo->AccessPlatform, Platform::WebGoogle);
}

TEST_F(HistoryTest, ReadsWhatOlderVersionsWroteInTheClear) {
    const auto file = engine::DataFolder() / "login_history.json";
    const std::string entry =
        R"({"AuthPlatform":2,"PID":"p1","OrvaneAccessToken":"clear-a","OrvaneRefreshToken":"clear-r")";
    engine::WriteFile(file, "[" + entry + R"(,"LoginDateUTC":"2024-01-05 10:00:00"}])");
    EXPECT_THAT(Players(), ElementsAre("p1"));
    EXPECT_EQ(engine::ReadFile(file)->find("clear-a"), std::string::npos);

    engine::WriteFile(file, "[" + entry + "}]");
    EXPECT_THAT(Players(), IsEmpty());
    EXPECT_FALSE(std::filesystem::exists(file));
}

}  // namespace
}  // namespace orvane
