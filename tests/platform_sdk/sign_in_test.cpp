/*
 * Tests signing in, linking and remembering accounts against scripted replies, looking at the
 * requests sent, the answers given and what is stored afterwards. A sign-in first gets a code and
 * then changes it into tokens; what proves the player comes from a stored key, a provider's
 * software or an address that a page goes to. The fixtures build on one another: SignInTest starts
 * the SDK, LinkTest adds a guest who is signed in, HistoryTest adds accounts that were remembered.
 * Several tests script a reply that acts while it is being given, to let the player leave or sign
 * in elsewhere in the middle of a call.
 */
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/native_callbacks.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Outcome = engine::SocialSignIn::Answer::Outcome;

// Keeps the order in which the members stand, so a comparison with ElementsAre also fixes the
// order in the request.
std::vector<std::string> Names(const std::string& text) {
    std::vector<std::string> names;
    const Json json = Json::parse(text);
    for (const auto& member : json.items()) names.push_back(member.key());
    return names;
}

class SignInTest : public SdkTest {
protected:
    SignInTest() { Start(); }

    template <class ProviderOrChannel>
    const AuthResult& SignIn(ProviderOrChannel way) {
        // Emptied so that Only speaks of this sign-in alone. The reference given back is good
        // until the next one empties it again.
        heard_.all.clear();
        OVAuth::Login(way, heard_.Listen());
        Wait();
        return heard_.Only();
    }
    const AuthResult& SignInAgain() {
        heard_.all.clear();
        OVAuth::AutoLogin(heard_.Listen());
        Wait();
        return heard_.Only();
    }
    // The reply is copied into the answer, which is used for later requests as well and outlives
    // the caller's text.
    void Refuse(const std::string& in_url, const std::string& reply) {
        http.Answer(in_url, [reply](auto&) { return ScriptedHttp::Status(400, reply); });
    }
    // The fields of the log events with this detail id.
    std::vector<Json> Logged(const std::string& detail) const {
        std::vector<Json> events;
        for (const auto& request : Requests("/log/orvane")) {
            // The body has something in front of the JSON, so reading starts at the first brace.
            // The field I_LogDes is itself JSON written as text and has to be parsed a second
            // time.
            const Json event = Json::parse(request.body.substr(request.body.find('{')));
            if (event["I_LogDetailId"] == detail)
                events.push_back(Json::parse(engine::MemberText(event, "I_LogDes")));
        }
        return events;
    }
    // Speaks of the newest request with this address, and there has to be one.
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
    // The first request shows only the hash, the second the verifier behind it. Whoever caught the
    // code in between couldn't change it into tokens without the verifier.
    EXPECT_EQ(Json::parse(authorize.body)["CodeChallenge"], engine::ToBase64Url(engine::Sha256(verifier)));
    EXPECT_EQ(token["AuthorizationCode"], "code-1");
    EXPECT_EQ(token["GrantType"], "access_token");
    EXPECT_EQ(token["CountryCode"], "JP");

    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-1");
    EXPECT_EQ(OV::Instance().UserInfo->AccessToken, "service-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "access-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVRefreshToken(), "refresh-player-1");
    EXPECT_EQ(LoginKeyStore::GetOVAccessProvider(), Platform::Guest);

    // A second sign-in is refused while the first one holds. The tests therefore sign out before
    // they try another way.
    EXPECT_EQ(SignIn(AuthPlatform::Guest).errorCode, 10991015) << "somebody is signed in";
}

TEST_F(SignInTest, AGuestKeepsTheAccountByItsKey) {
    // The reply says "signup", so the account is a new one, and its refresh token is kept as the
    // guest's key.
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
    // The first request carried the old key. After its refusal a second one goes out with an empty
    // key, and when that is refused too the answer is given instead of trying on.
    ASSERT_EQ(Requests("/guest").size(), 2u);
    EXPECT_EQ(Body("/guest")["GuestKey"], "");
}

TEST_F(SignInTest, SignsInAgainWithTheStoredTokens) {
    // Only the store knows of these tokens, as nobody has signed in yet. The restart has to find
    // them there.
    LoginKeyStore::SaveOVLoginTokens(Platform::WebGoogle, "old-access", "old-refresh");
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    const auto refresh = Requests("/RefreshToken").at(0);
    // The old access token goes in the header and the refresh token in the body. The code that
    // comes back is then changed into new tokens, which replace the stored ones.
    EXPECT_EQ(Header(refresh, "Authorization"), "Bearer old-access");
    EXPECT_EQ(Json::parse(refresh.body)["RefreshToken"], "old-refresh");
    EXPECT_EQ(Body("/Token/")["GrantType"], "refresh_token");
    EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "access-player-1");
    // The channel comes from the store too. The replies of the service don't have to name it.
    EXPECT_EQ(OV::Instance().UserInfo->AccessPlatform, Platform::WebGoogle);
}

TEST_F(SignInTest, TellsWhyAnAccountIsLocked) {
    http.Answer("/Token/A1B2C", [](auto&) {
        // The remaining time arrives as the text "3600" and has to be given to the game as a
        // number.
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

TEST_F(SignInTest, ReadsEachFormOfARefusal) {
    harness::ExpectError("status 400");
    // A code may be a number written as text or stand in an object that is itself written as text.
    // A word that isn't known gives 1, as does an error without a code. Where an object is
    // expected and something else stands there it is 3, but a null for "data" does no harm.
    const std::pair<const char*, int> refusals[] = {{R"({"errorcode":"-1304"})", -1304},
                                                    {R"({"errorcode":"alreadylinkedanotheraccount"})", 1},
                                                    {R"({"error":"{\"code\":-7777}"})", -7777},
                                                    {R"({"error":{"message":"no code"}})", 1},
                                                    {R"({"error":"no object"})", 3},
                                                    {R"({"error":{"code":-1203},"detail":"no object"})", 3},
                                                    {R"({"error":{"code":-1203},"data":null})", -1203}};
    for (const auto& [reply, code] : refusals) {
        // A refused sign-in leaves nobody signed in, so the next form can be tried without signing
        // out.
        Refuse("/device", reply);
        EXPECT_EQ(SignIn(AuthPlatform::Device).errorCode, code) << reply;
    }
}

// --- Providers

TEST_F(SignInTest, UsesTheProvidersOwnSoftwareWhereTheDeviceHasIt) {
    harness::ExpectError("LineForVannockAuth");
    social.answers["Google"] = {Outcome::SignedIn, "", {{"id", "google-id"}}};
    EXPECT_TRUE(SignIn(AuthPlatform::Google).IsSuccess());
    const Json body = Body("/google");
    // "app" tells the service that the token comes from the provider's software. From a page it
    // would be "web".
    EXPECT_EQ(body["Platform"], "app");
    EXPECT_EQ(body["ProviderToken"], "google-id");

    OVAuth::Logout();
    social.answers["Google"] = {Outcome::Cancelled, "no", {}};
    // The last four digits tell the kind of failure and those before them the provider. 1011
    // stands for a player who cancelled.
    EXPECT_EQ(SignIn(AuthPlatform::Google).errorCode, 10001011);
    EXPECT_EQ(SignIn(AuthPlatform::GameCenter).errorCode, 10040002) << "has no page either";
    EXPECT_THAT(heard_.Only().message, testing::HasSubstr("not available"));
    EXPECT_EQ(SignIn(AuthPlatform::Line).errorCode, 10991012) << "only LineBiz is LINE";
}

TEST_F(SignInTest, TellsWhyAProvidersSoftwareFailed) {
    // The outcome alone doesn't decide. Line's status 3003 and Apple's error 1001 count as
    // cancelled although the outcome is Failed, while a cancelled GameCenter is a plain failure.
    // Apple's sign-in without a user fails even though its software reports success, and a token
    // in a message is masked before the game sees it.
    const std::tuple<Platform, engine::SocialSignIn::Answer, int, const char*> failures[] = {
        {Platform::Google, {Outcome::Cancelled, "", {}}, 10001011, "LoginUserCancelled"},
        {Platform::Google, {Outcome::Failed, "down", {}, 7}, 10001277, "Status: 7, Message: down"},
        {Platform::Facebook,
         {Outcome::Failed, "access_token=a", {{"access", "a"}}},
         10011277,
         "access_token=***"},
        {Platform::Line,
         {Outcome::Failed, "left", {}, 3003},
         10181011,
         "LineAuth Login failed Code: 3003, Message: left"},
        {Platform::IosApple, {Outcome::Failed, "error 1001", {}}, 10071011, "error 1001"},
        {Platform::IosApple, {Outcome::SignedIn, "", {{"id", "i"}}}, 10071277, "userId Not Found"},
        {Platform::IosGameCenter, {Outcome::Cancelled, "", {}}, 10041277, "Failed GameCenter Login"}};
    for (const auto& [channel, answer, code, message] : failures) {
        SCOPED_TRACE(message);
        // The scripted software is listed by provider and not by channel, so IosApple is looked up
        // as "Apple".
        const std::string provider = packets::ToText(ConvertToAuthPlatform(channel));
        social.answers[provider] = answer;
        EXPECT_EQ(SignIn(channel).errorCode, code);
        EXPECT_EQ(heard_.Only().message, message);
        // After a failure the provider's software is signed out again, so the next try doesn't
        // begin with a half-finished state.
        EXPECT_EQ(social.calls.back(), "SignOut " + provider);
        const Json logged = Logged("login_fail").back();
        EXPECT_EQ(logged["code"], code);
        // 10181011 % 10000 is 1011 and so counts as cancelled; 10001277 gives 1277 and doesn't.
        EXPECT_EQ(logged["isCancelled"], code % 10000 == 1011);
    }
    // Each of these ended before the service was asked for anything.
    EXPECT_THAT(Requests("/Authorize/"), IsEmpty());
}

TEST_F(SignInTest, GameCenterProvesAPlayerByTheGameId) {
    social.answers["GameCenter"] = {Outcome::SignedIn, "", {{"user", "G:1"}}};
    EXPECT_TRUE(SignIn(AuthPlatform::GameCenter).IsSuccess());
    // The part after the comma is empty, as the software gave nothing but the user.
    EXPECT_EQ(Body("/gamecenter")["ProviderToken"], "G:1,");
}

TEST_F(SignInTest, SignsInAgainOnlyWhileTheProviderAgrees) {
    const std::tuple<Platform, Outcome, int, const char*> states[] = {
        {Platform::Google, Outcome::Cancelled, 10001277, "state: NotLoggedIn, errorMessage: Canceled"},
        {Platform::Facebook, Outcome::SignedOut, 10011277, "state: NotLoggedIn, errorMessage: why"},
        {Platform::Line, Outcome::Failed, 10181277, "state: LoginFailed, errorMessage: why"},
        {Platform::IosApple, Outcome::SignedIn, 10071277,
         "state: NotLoggedIn, errorMessage: "}};  // no user id
    for (const auto& [channel, outcome, code, message] : states) {
        // Puts the stored state in place for each channel in turn, as if the player had signed in
        // this way before.
        LoginKeyStore::SaveOVLoginTokens(channel, "a", "r");
        LoginKeyStore::SetSocialKey(channel, {{TokenType::AccessToken, "kept"}});
        social.answers[packets::ToText(ConvertToAuthPlatform(channel))] = {outcome, "why", {}};
        EXPECT_EQ(SignInAgain().errorCode, code);
        EXPECT_EQ(heard_.Only().message, message);
        // A provider that disagrees for the moment doesn't cost the player what is stored, so a
        // later start can still succeed. It isn't reported as a failed sign-in either.
        EXPECT_EQ(LoginKeyStore::GetSocialKey(channel, TokenType::AccessToken), "kept");
    }
    EXPECT_THAT(Requests("/Authorize/"), IsEmpty());
    EXPECT_THAT(Logged("login_fail"), IsEmpty());

    LoginKeyStore::SaveOVLoginTokens(Platform::Line, "a", "r");
    // Only the outcome is changed. Line needs no more than that, whereas for Apple SignedIn
    // without a user wasn't enough.
    social.answers["LineBiz"].outcome = Outcome::SignedIn;
    EXPECT_TRUE(SignInAgain().IsSuccess());
    EXPECT_EQ(Body("/RefreshToken")["Platform"], "app");
}

TEST_F(SignInTest, OnlyLineAndAppleTakeTheirTokensBack) {
    // All three are asked, but only LineBiz gets as far as the provider's software. Facebook and
    // Apple leave no call there.
    for (const auto provider : {AuthPlatform::Facebook, AuthPlatform::Apple, AuthPlatform::LineBiz})
        OVAuth::RevokeAuthToken(provider);
    EXPECT_THAT(social.calls, ElementsAre("Revoke LineBiz"));

    // Nothing is stored yet, so this call must send nothing. The second finds the code, sends it
    // in a DELETE and removes it from the store.
    BaseAuth::Make(Platform::IosApple)->RevokeAccessToken();
    LoginKeyStore::SetSocialKey(Platform::IosApple, {{TokenType::AccessToken, "code"}});
    BaseAuth::Make(Platform::IosApple)->RevokeAccessToken();
    Wait();
    const auto requests = Requests("/Auth/A1B2C/Platform/Apple/AccessToken");
    ASSERT_EQ(requests.size(), 1u) << "none without a code, and no second try";
    EXPECT_EQ(requests[0].method + requests[0].body, R"(DELETE{"providerToken":"code"})");
    EXPECT_THAT(LoginKeyStore::GetSocialKey(Platform::IosApple, TokenType::AccessToken), IsEmpty());
}

TEST_F(SignInTest, OrElseItsPageHandsOverTheTokens) {
    OVAuth::Login(AuthPlatform::LineBiz, heard_.Listen());
    world.StepFor(1);
    // The page is open and a second has gone by, yet the game hears nothing until the page hands
    // something over.
    EXPECT_TRUE(heard_.all.empty());
    PageGoesTo("orvane://at=line-a&it=line-i&rt=line-r");
    EXPECT_TRUE(heard_.Only().IsSuccess());
    const Json body = Body("/linebiz");
    EXPECT_EQ(body["Platform"], "web");
    // Line is proven by its access token, "at" in the address, while Google above was proven by
    // its id token.
    EXPECT_EQ(body["ProviderToken"], "line-a");
    EXPECT_EQ(body["ProviderRefreshToken"], "line-r");

    // The sign-out names the channel of the app, but what the page's channel has stored must go as
    // well.
    OVAuth::Logout(Platform::Line);
    EXPECT_THAT(LoginKeyStore::GetSocialLoginKey(Platform::WebLine), IsEmpty());
}

TEST_F(SignInTest, APageThatHasOpenedIsNotYetOver) {
    // Callbacks are numbered one after the other, so the number after this one will belong to the
    // page that the sign-in opens. Nothing else may be registered in between.
    const int page = OrvaneNativeCallbackManager::AddReturnMessage([](auto&) {}) + 1;
    OVAuth::Login(AuthPlatform::Apple, heard_.Listen());
    // State 0 reports only that the page has opened. It is logged, and the sign-in goes on waiting
    // for an address.
    OrvaneGameObject::Callback(fmt::format(R"({{"callBackNum":"{}","WebViewState":"0"}})", page));
    Wait();
    ASSERT_EQ(Logged("open").size(), 1u);
    EXPECT_THAT(heard_.all, IsEmpty());
    PageGoesTo("orvane://at=a&it=i");
    EXPECT_TRUE(heard_.Only().IsSuccess());
}

TEST_F(SignInTest, TellsHowAPageEndedWithoutTokens) {
    // Closing the page counts as cancelled. An address that says success but brings no tokens is a
    // failure just like "fail", since there is nothing to sign in with.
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
    // The "at=x" here is the value of format and must not be taken for a token. The real one is
    // split at its first equals sign only, so "at=a=1" gives "a=1".
    OVAuth::LoginToWebSocialTokens(AuthPlatform::Apple, "orvane://in?format=at=x&at=a=1&it=i&rt=r",
                                   heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    const auto keys = LoginKeyStore::CopySocialKey(Platform::WebApple);
    EXPECT_EQ(keys.at(TokenType::AccessToken), "a=1");
    EXPECT_EQ(keys.at(TokenType::IdToken), "i");
    EXPECT_EQ(keys.at(TokenType::RefreshToken), "r");
}

// --- Codes

TEST_F(SignInTest, EachStepOfASignUpCarriesTheTokenOfTheLast) {
    harness::ExpectError("RequestTimeout");
    http.Answer("/SendEmailVerifyCode", R"({"verifyToken":"sent"})");
    http.Answer("/EmailVerifyCodeCheck", R"({"verifyToken":"checked"})");
    // Counted before, because the start may have logged some already. The three steps below must
    // then add one each.
    const size_t kits = Logged("getkit").size();
    OVAuth::SendVerificationCodeWithEmail("a@b.test", EmailVerifyCallType::Unlock, {});
    // The waits are needed: each step sends the token that the reply to the one before has
    // brought, first "sent", then "checked".
    Wait();
    OVAuth::VerifyEmailVerificationCode("12", EmailVerifyCallType::Unlock, {});
    Wait();
    OVAuth::SignUpEmail("pw", {});
    Wait();
    EXPECT_EQ(Body("/EmailVerifyCodeCheck").dump(),
              R"({"VerifyCode":"12","VerifyToken":"sent","CallType":"unl","DurationMinute":""})");
    EXPECT_EQ(Body("/SetEmailSignUp")["VerifyToken"], "checked");
    EXPECT_EQ(Logged("getkit").size(), kits + 3);

    // A value outside the enum is refused on the spot. The answer is there without waiting, and
    // the number of requests shows that none was sent.
    OVAuth::SendVerificationCodeWithEmail("a@b.test", EmailVerifyCallType(5), heard_.Listen());
    EXPECT_EQ(heard_.Only().errorCode, 10990005);
    EXPECT_EQ(Requests("/SendEmailVerifyCode").size(), 1u);
}

// --- Links

class LinkTest : public SignInTest {
protected:
    // A guest is signed in before each of these tests, and Google's software stands ready to prove
    // a player.
    LinkTest() {
        SignIn(AuthPlatform::Guest);
        social.answers["Google"] = {Outcome::SignedIn, "", {{"id", "google-id"}}};
    }
    const LinkResult& Link(AuthPlatform provider) {
        linked_.all.clear();
        OVAuth::Link(provider, linked_.Listen());
        Wait();
        return linked_.Only();
    }
    const LinkResult& Unlink(AuthPlatform provider) {
        linked_.all.clear();
        OVAuth::Unlink(provider, linked_.Listen());
        Wait();
        return linked_.Only();
    }
    Heard<LinkResult> linked_;
};

TEST_F(LinkTest, MakesTheProviderTheNextSignIn) {
    http.Answer("/player-1/Social", Account("player-1"));
    // The Apple entry lacks its regDate and is left out of the player's list, while the whole ones
    // beside it are taken.
    http.Answer("SearchOption", R"({"linkedInfo":[
        {"provider":"GOOGLE","providerId":"g1","os":"1","regDate":"2024"},
        {"provider":"Apple","providerId":"a1","os":"1"},
        {"provider":"LineBiz","providerId":"l1","os":"1","regDate":"2024"}]})");
    ASSERT_TRUE(Link(AuthPlatform::Google).IsSuccess());
    // From now on the stored way in is Google and no longer Guest, so the next start goes by the
    // link.
    EXPECT_EQ(LoginKeyStore::GetOVAccessProvider(), Platform::Google);
    EXPECT_EQ(OV::Instance().UserInfo->GetProviderInfo(AuthPlatform::Google)->Id, "g1");
    EXPECT_FALSE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Apple)) << "the entry isn't whole";
    EXPECT_FALSE(OV::Instance().UserInfo->IsGuest());
}

TEST_F(LinkTest, LeadsToTheAccountThatOwnsTheProvider) {
    http.Answer("/Social", [](auto&) {
        return ScriptedHttp::Status(409, R"({"errorcode":"AlreadyLinkedAnotherAccount","message":"taken"})");
    });
    // A copy, since the result is used after later calls have emptied the list it came from. It
    // also carries Google's tokens, which are needed to sign in to the other account.
    const LinkResult taken = Link(AuthPlatform::Google);
    EXPECT_EQ(taken.errorCode, -1304);
    EXPECT_EQ(taken.AlreadyLoginAccountData->LoginKeyDic.at(TokenType::IdToken), "google-id");
    // Until the game decides, the refused provider isn't stored and the guest stays signed in.
    EXPECT_THAT(LoginKeyStore::GetSocialLoginKey(Platform::Google), IsEmpty());
    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-1");

    http.Answer("/Token/A1B2C", Account("player-2"));
    social.answers["Google"].tokens = {};  // still signed in there, with nothing new
    heard_.all.clear();
    OVAuth::LoginToAlreadyLinkedAnotherAccount(taken, heard_.Listen());
    Wait();
    EXPECT_TRUE(heard_.Only().IsSuccess());
    // The software gave no new token this time, so the one kept in the refused result is sent.
    EXPECT_EQ(Body("/google")["ProviderToken"], "google-id");
    EXPECT_EQ(OV::Instance().UserInfo->pid, "player-2");

    // The kept token isn't enough by itself: when Google's software no longer agrees, the sign-in
    // fails before it.
    social.answers["Google"].outcome = Outcome::Failed;
    heard_.all.clear();
    OVAuth::LoginToAlreadyLinkedAnotherAccount(taken, heard_.Listen());
    Wait();
    EXPECT_EQ(heard_.Only().errorCode, 10001277);
}

TEST_F(LinkTest, WhatIsKnownOfLinksOutlivesAListThatDoesNotCome) {
    LoginKeyStore::SaveGuestKey("key");
    http.Answer("/player-1/", Account("player-1"));
    // The list of links can't be read, so what the SDK knows after these calls comes from their
    // own success: Google is added, Email added and taken away again.
    http.Answer("SearchOption", R"({"linkedInfo":"nonsense"})");
    ASSERT_TRUE(Link(AuthPlatform::Google).IsSuccess());
    ASSERT_TRUE(Link(AuthPlatform::Email).IsSuccess());
    ASSERT_TRUE(Unlink(AuthPlatform::Email).IsSuccess());
    EXPECT_TRUE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Google));
    EXPECT_FALSE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Email));

    OVAuth::Logout();
    EXPECT_THAT(LoginKeyStore::GetSocialLoginKey(Platform::Google), IsEmpty());
    EXPECT_EQ(LoginKeyStore::GetGuestKey(), "key") << "only a guest's goes";
}

TEST_F(LinkTest, UnlinkingNeedsNoSoftware) {
    // No software is scripted for GameCenter, and signing in with it fails for that reason above.
    // Undoing a link is a matter for the service alone.
    EXPECT_TRUE(Unlink(AuthPlatform::GameCenter).IsSuccess());
    EXPECT_EQ(Requests("/LinkAccounts/").at(1).body, R"({"Provider":"GameCenter"})");
}

// --- The player leaves while something is under way

TEST_F(LinkTest, ALateReplySignsNobodyInAgain) {
    http.Answer("/Social", [](auto&) {
        // Runs after the request was sent and before its reply is read. The reply reports success,
        // but the player it speaks of has left by then.
        OVAuth::Logout();
        return ScriptedHttp::Status(200, Account("player-1"));
    });
    EXPECT_EQ(Link(AuthPlatform::Google).errorCode, 10991001);
    EXPECT_FALSE(OV::IsLoggedIn());
    EXPECT_THAT(LoginKeyStore::GetOVRefreshToken(), IsEmpty());
    EXPECT_THAT(LoginKeyStore::GetSocialLoginKey(Platform::Google), IsEmpty());
}

TEST_F(LinkTest, AProviderDoesNotGoToTheNextPlayer) {
    OVAuth::Link(AuthPlatform::Apple, linked_.Listen());
    // The page is still open for the first player. Signing out has to close it, or its tokens
    // would be linked to whoever signs in next.
    OVAuth::Logout();
    http.Answer("/Token/A1B2C", Account("player-2"));
    SignIn(AuthPlatform::Device);
    EXPECT_FALSE(web_view.Showing());
    EXPECT_EQ(linked_.Only().errorCode, 10131011) << "the page has closed with its player";
    EXPECT_THAT(Requests("/Social"), IsEmpty());
}

// Whoever waits too long chooses another way in. Then the first one's answer comes.
TEST_F(SignInTest, AnOvertakenSignInFailsAndStoresNothing) {
    social.answers["Google"] = {Outcome::SignedIn, "", {{"id", "google-id"}}};
    // Only AutoLogin needs stored tokens, but they are there for the others as well, so that all
    // four ways start alike.
    LoginKeyStore::SaveOVLoginTokens(Platform::Device, "old", "old");
    Heard<AuthResult> first, second;
    const std::function<void()> ways[] = {
        [&] { OVAuth::Login(AuthPlatform::Guest, first.Listen()); },
        [&] { OVAuth::Login(AuthPlatform::Google, first.Listen()); },
        [&] { OVAuth::LoginToWebSocialTokens(AuthPlatform::Facebook, "at=a", first.Listen()); },
        [&] { OVAuth::AutoLogin(first.Listen()); }};
    for (const auto& begin : ways) {
        // A sign-in can be overtaken while it waits for its code or for its tokens, so each way is
        // tried with both.
        for (const std::string step : {"/Authorize/", "/Token/"}) {
            SCOPED_TRACE(fmt::format("{} {}", &begin - ways, step));
            first.all.clear();
            second.all.clear();
            // Undoes what the round before has scripted for this address, so that only the chosen
            // step behaves in a special way.
            http.Answer("/Token/", Account("player-2"));
            http.Answer(step, [&second, step, late = true](auto&) mutable {
                // Only the first request at this step is overtaken. The flag has to fall before
                // Login is called, because the second sign-in passes through this same answer and
                // would otherwise start a third. At "/Token/" the first request thus gets the
                // player "late" and the second gets "player-2".
                const bool overtaken = std::exchange(late, false);
                if (overtaken) OVAuth::Login(AuthPlatform::Device, second.Listen());
                return ScriptedHttp::Status(200, step == "/Token/"
                                                     ? Account(overtaken ? "late" : "player-2", "signup")
                                                     : R"({"authorizationCode":"code-1"})");
            });
            begin();
            Wait();
            EXPECT_EQ(first.Only().errorCode, 10991001);
            EXPECT_TRUE(second.Only().IsSuccess());
            EXPECT_EQ(OV::Instance().UserInfo->pid, "player-2");
            EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "access-player-2");
            // The overtaken reply may say "signup", which would give a guest a key. Coming too
            // late, it must not leave one.
            EXPECT_THAT(LoginKeyStore::GetGuestKey(), IsEmpty());
            OVAuth::Logout();
            // The sign-out has cleared the store, and the next round needs the tokens again.
            LoginKeyStore::SaveOVLoginTokens(Platform::Device, "old", "old");
        }
    }
}

TEST_F(SignInTest, AStartThatWasOvertakenSignsNobodyIn) {
    LoginKeyStore::SaveOVLoginTokens(Platform::Device, "old", "old");
    http.Hold();
    Heard<OrvaneInitResult> started;
    OV::Initialize({.downloadPlatform = DownloadPlatform::APK}, started.Listen());
    // The start is held back in the middle of its work when the player signs in by hand. After the
    // release both go on.
    OVAuth::Login(Platform::Device, {});
    http.Release();
    Wait();
    EXPECT_TRUE(started.Only().IsSuccess());
    // The start itself has worked, but it has no sign-in to tell of, as its own was given up for
    // the other one.
    EXPECT_FALSE(started.Only().AuthResult);
    EXPECT_TRUE(OV::IsLoggedIn());
}

TEST_F(SignInTest, IsNoSuccessWhenThePlayerIsGoneAgain) {
    // Two ways to be gone: signing out, and starting the SDK anew without the automatic sign-in.
    const std::function<void()> ways_out[] = {
        [] { OVAuth::Logout(); },
        [] { OV::Initialize({.downloadPlatform = DownloadPlatform::APK, .bEnableAutoLogin = false}, {}); }};
    for (const auto& leave : ways_out) {
        // The list of links is fetched when the tokens have already come. Leaving just then must
        // still turn the sign-in into a failure.
        http.Answer("SearchOption", [leave](auto&) {
            leave();
            return ScriptedHttp::Status(200, R"({"linkedInfo":[]})");
        });
        EXPECT_EQ(SignIn(AuthPlatform::Device).errorCode, 10991001);
    }
}

TEST_F(LinkTest, AccountsOfThisDeviceCantBeLinked) {
    // A guest has nothing to prove himself with beyond this device, so such a link is refused.
    EXPECT_EQ(Link(AuthPlatform::Guest).errorCode, 10171012);
}

// --- Remembered accounts

class HistoryTest : public SignInTest {
protected:
    void SignInThroughPage(const std::string& pid) {
        http.Answer("/Token/A1B2C", Account(pid));
        OVAuth::LoginToWebSocialTokens(AuthPlatform::Google, "at=a&it=i&rt=r", {});
        Wait();
        // Has to come before the sign-out, as it remembers the player who is signed in at the
        // moment.
        OVAuth::SaveCurrentLoginDataInHistory();
        world.StepFor(1);
        OVAuth::Logout();
    }
    std::vector<std::string> Players() const {
        std::vector<std::string> players;
        // Asks for far more than the ten that are kept, so an eleventh would show.
        for (const auto& entry : OVAuth::GetLoginHistoryList(100)) players.push_back(entry.PID);
        return players;
    }
};

TEST_F(HistoryTest, KeepsTheLastTenNewestFirst) {
    for (int i = 1; i <= 11; ++i) SignInThroughPage("p" + std::to_string(i));
    // An account that comes back moves to the front and isn't listed twice. p1 had already fallen
    // out when p11 came.
    SignInThroughPage("p5");
    EXPECT_THAT(Players(), ElementsAre("p5", "p11", "p10", "p9", "p8", "p7", "p6", "p4", "p3", "p2"));
    OVAuth::RemoveLoginHistory("p11");
    EXPECT_EQ(OVAuth::GetLoginHistoryList(2).at(1).PID, "p10");
}

TEST_F(HistoryTest, EachRememberedAccountCanSignInAgain) {
    harness::ExpectError("RequestTimeout");
    SignInThroughPage("p1");
    // Stands for tokens of somebody else, to see whether a failed try writes over them.
    LoginKeyStore::SaveOVLoginTokens(Platform::Device, "other", "other");
    const LoginHistoryData entry = OVAuth::GetLoginHistoryList(1).at(0);

    // Status 0 means that no reply came at all. Nobody has refused the account, so it stays in the
    // list for another try.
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

TEST_F(HistoryTest, ForgetsAnAccountThatEitherStepRefuses) {
    for (const char* pid : {"p1", "p2", "p3"}) SignInThroughPage(pid);
    // Each round takes the newest entry. p3 is refused at "/Token/A1B2C" and p2 at
    // "/RefreshToken", which leaves p1. The later step has to be scripted first: once the refresh
    // is refused, the tokens are no longer asked for.
    for (const char* step : {"/Token/A1B2C", "/RefreshToken"}) {
        Refuse(step, R"({"error":{"code":-6006}})");
        OVAuth::LoginToLoginHistoryData(OVAuth::GetLoginHistoryList(1).at(0), {});
        Wait();
    }
    EXPECT_THAT(Players(), ElementsAre("p1"));
}

TEST_F(HistoryTest, ReadsWhatOlderVersionsWroteInTheClear) {
    const auto file = engine::DataFolder() / "login_history.json";
    // The closing brace is missing here, so that one file can add the date to the entry and the
    // other can end it without.
    const std::string entry =
        R"({"AuthPlatform":2,"PID":"p1","OrvaneAccessToken":"clear-a","OrvaneRefreshToken":"clear-r")";
    engine::WriteFile(file, "[" + entry + R"(,"LoginDateUTC":"2024-01-05 10:00:00"}])");
    EXPECT_THAT(Players(), ElementsAre("p1"));
    // Reading alone has already replaced the file: the entry is still known, but its tokens can't
    // be read in it any more.
    EXPECT_EQ(engine::ReadFile(file)->find("clear-a"), std::string::npos);

    // Without a date the entry can't be used. The list is then empty, and the file with its
    // readable tokens is removed.
    engine::WriteFile(file, "[" + entry + "}]");
    EXPECT_THAT(Players(), IsEmpty());
    EXPECT_FALSE(std::filesystem::exists(file));
}

}  // namespace
}  // namespace orvane
