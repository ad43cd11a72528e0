/*
 * Runs the client's own SDK against a sandbox world, with each request answered in the same
 * process by AnswerAtOnce. SDK calls give their results to listeners, so a test calls, waits, and
 * only then reads what was heard or what the SDK now holds. Replacing the world between calls
 * plays a restarted or a different service.
 */
#include "engine/data/encoding.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/ov_terms.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "tests/platform_sdk/sdk_test.h"
#include "tests/sandbox/web/bridge.h"

namespace sandbox {
namespace {

using namespace orvane;

// The client's own SDK, with the sandbox's platform as its service.
class PlatformTest : public SdkTest {
protected:
    PlatformTest() {
        // Looks up the service at each request, so a world put in its place later answers from
        // then on.
        http.Answer("", [this](const auto& request) { return AnswerAtOnce(*service, request); });
    }

    AuthResult SignIn(AuthPlatform provider) {
        // Has to live until Wait returns, because the answer is delivered to it during the wait.
        Heard<AuthResult> heard;
        OVAuth::Login(provider, heard.Listen());
        Wait();
        return heard.Only();
    }

    std::unique_ptr<World> service = std::make_unique<World>(5, 1'700'000'000);
};

TEST_F(PlatformTest, TheClientStartsAndAGuestSignsIn) {
    ASSERT_TRUE(Start().IsSuccess());
    // The SDK holds its key as Base64 of hex digits, so both are undone before comparing with the
    // raw bytes.
    EXPECT_EQ(engine::FromHex(engine::FromBase64(OVUtils::EncKey()).value()), LinkKey(*service));
    EXPECT_EQ(engine::FromHex(engine::FromBase64(OVUtils::IVKey()).value()), LinkStart(*service));
    EXPECT_EQ(OVUtils::IP(), "127.0.0.1");

    ASSERT_TRUE(SignIn(AuthPlatform::Guest).IsSuccess());
    // A copy, since starting again replaces what the SDK holds.
    const UserInfo user = *OV::Instance().UserInfo;
    EXPECT_EQ(user.pid, PlayerId(1001));
    EXPECT_TRUE(user.IsGuest());
    EXPECT_EQ(OwnerOf(*service, Ticket::sdk, user.OrvaneAccessToken), 1001);

    // Both are started anew, and the device still has its account.
    service = std::make_unique<World>(5, 1'700'000'000);
    // The new world has the same seed but no memory of the first, and still it must recognise the
    // player from what the device kept.
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    EXPECT_EQ(OV::Instance().UserInfo->pid, user.pid);

    // Another sandbox doesn't know it: the device gets a new one.
    service = std::make_unique<World>(6, 1'700'000'000);
    EXPECT_TRUE(Start(true).IsAutoLoggedIn());
    // The number is 1001 again because this is the first account in a world of its own.
    EXPECT_EQ(OwnerOf(*service, Ticket::sdk, OV::Instance().UserInfo->OrvaneAccessToken), 1001);
}

TEST_F(PlatformTest, AnAccountIsKnownByItsProvider) {
    Start();
    ASSERT_TRUE(SignIn(AuthPlatform::Device).IsSuccess());
    // Copied before the logout. The guest in between shows that the account comes back by its
    // provider and isn't just the last one used.
    const std::string pid = OV::Instance().UserInfo->pid;
    EXPECT_TRUE(OV::Instance().UserInfo->ContainsProvider(AuthPlatform::Device));
    OVAuth::Logout();
    Wait();
    SignIn(AuthPlatform::Guest);
    EXPECT_NE(OV::Instance().UserInfo->pid, pid);
    OVAuth::Logout();
    Wait();
    SignIn(AuthPlatform::Device);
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
    // Never set by this test, yet it must be listed as refused, since at() throws for a missing
    // entry.
    EXPECT_FALSE(heard.Only().TermsAgreeInfoDic.at(TermsType::smsAgreement));

    OVTerms::TermsMigration({});
    Wait();
    Heard<TermsResult> one;
    OVTerms::GetTermsInfo(TermsType::requiredCheck, one.Listen());
    Wait();
    // Asking for one kind must return that entry and no others.
    EXPECT_THAT(one.Only().TermsAgreeInfoDic,
                testing::ElementsAre(std::pair(TermsType::requiredCheck, true)));
}

}  // namespace
}  // namespace sandbox
