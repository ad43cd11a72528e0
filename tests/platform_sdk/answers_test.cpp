// Whatever the network does, each operation answers exactly once, and nothing but a real success counts as
// one.
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/auth/ov_profile.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/push/ov_push.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using Tell = std::function<void(const Result&)>;

// One row per public call. The lambda fixes the other arguments and leaves just the callback open,
// so calls with unlike signatures run in one loop. A Tell fits their differently typed callbacks
// because it reads the answer as a plain Result.
struct Operation {
    const char* name;
    // Whether the call needs a signed-in player. The last test runs the rows marked true without
    // one and wants a refusal.
    bool signed_in;
    bool empty_is_success;  // a 2xx without a body says all there is to say
    std::function<void(Tell)> call;
};

// The three tests all walk this list, so a new row is covered by them at once, and a wrong flag in
// it makes them expect the wrong answer.
const std::vector<Operation>& Operations() {
    static const std::vector<Operation> all = {
        {"sign in as guest", false, false, [](Tell t) { OVAuth::Login(AuthPlatform::Guest, t); }},
        {"sign in by device", false, false, [](Tell t) { OVAuth::Login(AuthPlatform::Device, t); }},
        {"sign in by e-mail", false, false,
         [](Tell t) { OVAuth::Login(AuthPlatform::Email, t, nullptr, "a@b.test", "pw"); }},
        {"sign in with page tokens", false, false,
         [](Tell t) { OVAuth::LoginToWebSocialTokens(AuthPlatform::Apple, "at=a&it=i", t); }},
        {"sign in again", false, false,
         [](Tell t) {
             // These are the same tokens that Known stores, so this row still ends with the "a"
             // and "r" that the first test compares.
             LoginKeyStore::SaveOVLoginTokens(Platform::Device, "a", "r");
             OVAuth::AutoLogin(t);
         }},
        {"sign in from history", false, false,
         [](Tell t) {
             OVAuth::LoginToLoginHistoryData({AuthPlatform::Google, "p", "a", "r", ""}, t);
         }},
        {"link e-mail", true, false, [](Tell t) { OVAuth::Link(AuthPlatform::Email, t, "pw"); }},
        {"unlink", true, true, [](Tell t) { OVAuth::Unlink(AuthPlatform::Apple, t); }},
        {"linked accounts", true, false,
         [](Tell t) { OVAuth::GetProviderInfo(ProviderSearchType::Social, t); }},
        {"send e-mail code", false, false,
         [](Tell t) { OVAuth::SendVerificationCodeWithEmail("a@b.test", EmailVerifyCallType::Unlock, t); }},
        {"check e-mail code", false, false,
         [](Tell t) { OVAuth::VerifyEmailVerificationCode("1", EmailVerifyCallType::Register, t); }},
        {"sign up", false, true, [](Tell t) { OVAuth::SignUpEmail("pw", t); }},
        {"change password", false, true, [](Tell t) { OVAuth::ChangeEmailPassword("pw", t); }},
        {"send SMS code", true, true,
         [](Tell t) { OVAuth::SendVerificationCodeWithSMS("1", SendSMSType::Verification, t); }},
        {"check SMS code", true, true,
         [](Tell t) { OVAuth::VerifySMSVerificationCode("1", VerifySMSType::ConfirmPhoneNumber, t); }},
        {"send SMS certificate", true, false, [](Tell t) { OVAuth::SendSMSCertCode(SMSType::cert, "1", t); }},
        {"check SMS certificate", true, true,
         [](Tell t) { OVAuth::VerifySMSCertCode(SMSType::cert, "1", "v", t); }},
        {"profile picture", true, false, [](Tell t) { OVProfile::LoadProfileUrl(t); }},
        {"consents", true, true, [](Tell t) { OVTerms::GetTermsInfo(TermsType::none, t); }},
        {"new consents", true, true,
         [](Tell t) {
             OVTerms::UpdateTermsInfo({{TermsType::pushAgreement, false}}, t);
         }},
        {"migrated consents", true, true, [](Tell t) { OVTerms::TermsMigration(t); }},
        {"push", true, true, [](Tell t) { OVPush::Initialize(t); }},
        {"push to others", true, false, [](Tell t) { OVPush::SendTargetPushNotification({"p"}, {}, t); }},
        {"time", false, false, [](Tell t) { OVUtils::GetOrvaneTime(t); }},
        {"promotions", true, true,
         [](Tell t) { OVUtils::GetPromotionInfo(WebViewLocaleCode::ko_KR, "", t); }},
    };
    return all;
}

// A reply served to whatever the operation sends. Status 0 means that no reply came at all.
struct Network {
    const char* name;
    int status;
    const char* body;
};
// None of these ten may count as a success. Four of them carry status 200, so the status alone
// can't decide: the body has to be read as well, even when it is a web page or breaks off in the
// middle.
constexpr Network kNetworks[] = {
    {"gone", 0, ""},
    {"an outage", 503, ""},
    {"an outage with a page", 502, "<html>bad gateway</html>"},
    {"an outage with an object", 500, "{}"},
    {"an outage with a list", 500, "[1]"},
    {"a page of somebody else", 200, "<html>Sign in to the hotel</html>"},
    {"half a reply", 200, R"({"authorizationCode":"c","pid":"p","verify)"},
    {"an error without a code", 200, R"({"error":"broken"})"},
    {"a refusal", 400, R"({"error":{"code":-9002,"message":"no"}})"},
    {"the other kind of refusal", 200, R"({"errorcode":"InvalidToken","message":"no"})"}};

class AnswersTest : public testing::Test {
protected:
    // A service that has seen the player before.
    struct Known : SdkStage {
        // The flag decides just whether a player is signed in. The stored guest key and tokens are
        // the same either way.
        explicit Known(bool signed_in) {
            // Without a push platform the push rows would answer 15001012 and send nothing, as
            // PushKitTest shows, and would never meet the network under test.
            OVUtils::OrvaneSettings().PushPlatform = PushPlatform::Google;
            Start();
            // The player is made straight from an account reply, so no sign-in has to pass through
            // the scripted network first.
            if (signed_in)
                OV::CreateUserInfo(Platform::Device, OrvaneLoginResult::Read(Json::parse(Account("p"))));
            // Stored last, so these are the values in the store when the operation begins and the
            // ones to compare with afterwards.
            LoginKeyStore::SaveGuestKey("guest");
            LoginKeyStore::SaveOVLoginTokens(Platform::Device, "a", "r");
        }
    };

    // Runs one operation against one reply in two phases. While the network is held nothing may be
    // heard; after the release exactly one result must come, with the expected outcome.
    static void Check(Known& stage, const Operation& operation, const Network& network, bool expect_success) {
        SCOPED_TRACE(testing::Message() << operation.name << ", " << network.name);
        stage.http.Answer("/",
                          [network](auto&) { return ScriptedHttp::Status(network.status, network.body); });
        // Held before the call, or the reply could arrive ahead of the check that nothing was
        // heard yet.
        stage.http.Hold();
        std::vector<Result> heard;
        operation.call([&](const Result& result) { heard.push_back(result); });
        stage.world.StepFor(1);
        EXPECT_TRUE(heard.empty()) << "the reply hasn't come yet";
        stage.http.Release();
        // Long enough for a request that is tried again, since HttpTest measures waits of 0.5, 1
        // and 2 seconds. A second answer that came late would show up here too.
        stage.world.StepFor(20);
        // Stops the check here when nothing was heard, because the next lines read the first
        // result.
        ASSERT_EQ(heard.size(), 1u);
        EXPECT_EQ(heard[0].IsSuccess(), expect_success) << heard[0].ToString();
        // Callers may look at the code instead of IsSuccess, so zero has to go with success and
        // with nothing else.
        EXPECT_EQ(heard[0].errorCode == 0, expect_success);
    }
};

TEST_F(AnswersTest, ComeOnceAndFailuresChangeNothing) {
    harness::ExpectError("RequestTimeout");
    harness::ExpectError("exception: ");
    for (const Operation& operation : Operations()) {
        // The ten replies share one stage, so the harm done by any of them is still visible in the
        // checks at the end of the round.
        Known stage(operation.signed_in);
        for (const Network& network : kNetworks) Check(stage, operation, network, false);
        // An empty object can be a full answer where an empty body is one: consents read {} as
        // success. Those rows are left out here.
        if (!operation.empty_is_success) Check(stage, operation, {"an empty object", 200, "{}"}, false);

        SCOPED_TRACE(operation.name);
        // Two of the replies are refusals by the service, yet even these must leave the stored
        // credentials as Known wrote them.
        EXPECT_EQ(LoginKeyStore::GetOVAccessToken(), "a");
        EXPECT_EQ(LoginKeyStore::GetOVRefreshToken(), "r");
        EXPECT_EQ(LoginKeyStore::GetGuestKey(), "guest");
        // A failure neither signs a player in nor signs one out.
        EXPECT_EQ(OV::IsLoggedIn(), operation.signed_in);
    }
}

TEST_F(AnswersTest, AreSuccessesWithoutABodyWhereNothingIsAsked) {
    harness::ExpectError("exception: ");
    for (const Operation& operation : Operations()) {
        Known stage(operation.signed_in);
        // With 204 and no body, "unlink" succeeds because the status says it all, while "sign in
        // as guest" fails because there is no account to read.
        Check(stage, operation, {"a good status and nothing else", 204, ""}, operation.empty_is_success);
    }
}

TEST_F(AnswersTest, SayThatSomebodyMustSignInFirst) {
    for (const Operation& operation : Operations()) {
        if (!operation.signed_in) continue;
        SCOPED_TRACE(operation.name);
        Known stage(false);
        // Counted after the stage has started, so the requests of the start itself don't matter.
        const size_t requests = stage.Requests("api.test").size();
        std::vector<Result> heard;
        operation.call([&](const Result& result) { heard.push_back(result); });
        stage.Wait();
        ASSERT_EQ(heard.size(), 1u);
        EXPECT_EQ(heard[0].ErrorCodeToEnum(), ErrorCode::LoginBeforeCallThisFunction);
        // The refusal must come from the SDK itself, without asking the service.
        EXPECT_EQ(stage.Requests("api.test").size(), requests);
    }
}

}  // namespace
}  // namespace orvane
