#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/ov_terms.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"
#include "tests/platform_sdk/sdk_test.h"

namespace sandbox {
namespace {

using namespace orvane;

// The client's own SDK, with the sandbox's platform as its service.
class PlatformTest : public SdkTest {
protected:
    PlatformTest() {
        http.Answer("", [this](const engine::HttpRequest& request) {
            HttpRequest received{.method = request.method, .body = request.body};
            const size_t path = request.url.find('/', request.url.find("://") + 3);
            received.path = request.url.substr(path, request.url.find('?') - path);
            for (const auto& [name, value] : request.headers)
                received.headers[engine::FoldCase(name)] = value;
            const HttpReply reply = Answer(*service, received, "http://127.0.0.1:1");
            return ScriptedHttp::Status(reply.status, reply.body);
        });
    }

    AuthResult SignIn(AuthPlatform provider) {
        Heard<AuthResult> heard;
        OVAuth::Login(provider, heard.Listen(), nullptr, "a@b.test", "password");
        Wait();
        return heard.Only();
    }

    std::unique_ptr<World> service = std::make_unique<World>(5, 1'700'000'000);
};

TEST_F(PlatformTest, TheClientStartsAndAGuestSignsIn) {
    ASSERT_TRUE(Start().IsSuccess());
    EXPECT_EQ(engine::FromHex(engine::FromBase64(OVUtils::EncKey()).value()), LinkKey(*service));
    EXPECT_EQ(engine::FromHex(engine::FromBase64(OVUtils::IVKey()).value()), LinkStart(*service));
    EXPECT_EQ(OVUtils::IP(), "127.0.0.1");

    ASSERT_TRUE(SignIn(AuthPlatform::Guest).IsSuccess());
    const UserInfo user = *OV::Instance().UserInfo;
    EXPECT_EQ(user.pid, PlayerId(1001));
    EXPECT_TRUE(user.IsGuest());
    EXPECT_EQ(OwnerOf(*service, Ticket::sdk, user.OrvaneAccessToken), 1001);

    // Both are started anew, and the device still has its account.
    service = std::make_unique<World>(5, 1'700'000'000);
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    EXPECT_EQ(OV::Instance().UserInfo->pid, user.pid);

    // Another sandbox doesn't know it: the device gets a new one.
    service = std::make_unique<World>(6, 1'700'000'000);
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    EXPECT_EQ(OwnerOf(*service, Ticket::sdk, OV::Instance().UserInfo->OrvaneAccessToken), 1001);
}

TEST_F(PlatformTest, AnAccountIsKnownByItsProvider) {
    Start();
    ASSERT_TRUE(SignIn(AuthPlatform::Email).IsSuccess());
    const std::string pid = OV::Instance().UserInfo->pid;
    EXPECT_TRUE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Email));
    OVAuth::Logout();
    Wait();
    SignIn(AuthPlatform::Guest);
    EXPECT_NE(OV::Instance().UserInfo->pid, pid);
    OVAuth::Logout();
    Wait();
    SignIn(AuthPlatform::Email);
    EXPECT_EQ(OV::Instance().UserInfo->pid, pid);
}

TEST_F(PlatformTest, ConsentsAreKept) {
    Start();
    SignIn(AuthPlatform::Guest);
    OVTerms::UpdateTermsInfo({{TermsType::pushAgreement, true}});
    Wait();
    Heard<TermsResult> heard;
    OVTerms::GetTermsInfo(TermsType::none, heard.Listen());
    Wait();
    EXPECT_TRUE(heard.Only().TermsAgreeInfoDic.at(TermsType::pushAgreement));
    EXPECT_FALSE(heard.Only().TermsAgreeInfoDic.at(TermsType::smsAgreement));
}

TEST_F(PlatformTest, ACodeIsWorthNothingToOthers) {
    const auto post = [&](const std::string& path, const Json& body) {
        return Json::parse(Answer(*service, {"POST", path, {}, body.dump()}, "").body);
    };
    const std::string challenge = engine::ToBase64Url(engine::Sha256("verifier"));
    const auto code = [&] {
        return post("/Auth/v3/Authorize/T/guest", {{"CodeChallenge", challenge}})["authorizationCode"];
    };
    EXPECT_TRUE(post("/Auth/v3/Token/T", {{"AuthorizationCode", code()}, {"CodeVerifier", "other"}})
                    .contains("error"));
    const Json request{{"AuthorizationCode", code()}, {"CodeVerifier", "verifier"}};
    EXPECT_EQ(post("/Auth/v3/Token/T", request)["signType"], "signup");
    EXPECT_TRUE(post("/Auth/v3/Token/T", request).contains("error")) << "it works once";

    const HttpRequest others{"GET",
                             "/Auth/v3/LinkAccounts/T/" + PlayerId(1001),
                             {{"authorization", "Bearer " + MakeTicket(*service, Ticket::sdk, 1002)}}};
    EXPECT_EQ(Answer(*service, others, "").status, 400);
}

}  // namespace
}  // namespace sandbox
