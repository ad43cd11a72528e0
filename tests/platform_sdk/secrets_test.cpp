/*
 * Checks that credentials are masked in text and that none turns up where others could read it.
 * One test runs the masking functions on single strings. The fixture then scripts replies whose
 * credentials share a marker word, walks through the SDK's sign-in, link, code, push and terms
 * calls, and searches the log, the answers, the reports and the stored files for that word. Log
 * lines and answers are searched as they come, requests and files in one sweep afterwards, so the
 * sweep has to follow the walk.
 */
#include "platform_sdk/core/secrets.h"

#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/auth/ov_profile.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/push/ov_push.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

TEST(SecretsTest, AreMaskedWhereverTheyStand) {
    // Left is the input, right what must come back. Only the value goes: key names, spacing and
    // neighbouring fields stay as they were. The escaped quote in a\"b doesn't end its value, a
    // value without a closing quote is masked to the end of the text, and an empty one stays
    // empty. The last case holds "key" and "code" in plain prose and must come back unchanged.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {R"({"accessToken":"abc","pid":"p1"})", R"({"accessToken":"***","pid":"p1"})"},
        {R"({"accessToken" : "a\"b","x":1})", R"({"accessToken" : "***","x":1})"},
        {R"({"AccessToken":"cut off)", R"({"AccessToken":"***)"},
        {R"({"des":"{\"IDToken\":\"abc\",\"n\":1}"})", R"({"des":"{\"IDToken\":\"***\",\"n\":1}"})"},
        {R"({"tokens":["a","b"],"n":1})", R"({"tokens":***],"n":1})"},
        {R"({"token":"","n":1})", R"({"token":"","n":1})"},
        {"Authorization: Bearer abc.def", "Authorization: ***"},
        {"[ headerKey :: Authorization, headerValue :: Bearer abc ]",
         "[ headerKey :: Authorization, headerValue :: Bearer ***"},
        {"https://a.test/?pid=1&refreshToken=abc&n=2", "https://a.test/?pid=1&refreshToken=***&n=2"},
        {"orvane://at=abc&it=def&format=1", "orvane://at=***&it=***&format=1"},
        {"The hotkey: F1, code: 17", "The hotkey: F1, code: 17"},
    };
    for (const auto& [text, masked] : cases) EXPECT_EQ(MaskSecrets(text), masked);
    // In a request body the member "code" counts as a secret too, while the pid stays readable.
    EXPECT_EQ(MaskRequestBody(R"({"pid":"1","code":"1234"})"), R"({"pid":"1","code":"***"})");
    // The whole query is cut off here, question mark included, instead of being masked value by
    // value.
    EXPECT_EQ(WithoutQuery("https://a.test/shop?token=abc"), "https://a.test/shop");
}

// Every credential of the service and the player holds this word. It may go to the service, and stand
// encrypted in the player's folder. Nowhere else.
class SearchTest : public SdkTest {
protected:
    // Values that may be seen, such as the pid p1, are kept free of it, or the search would report
    // them.
    static constexpr const char* kWord = "hush";

    SearchTest() {
        listening_ = engine::ListenToLog([this](const engine::LogEvent& event) { Look("log", event.text); });
        Json list = UrlList();
        // The log key counts as a credential and carries the word. The instrumentation key
        // doesn't, so it may show up in what is searched.
        list["ferrowLogKey"] = "hush-log";
        list["azureAppInsightsInstrumentationKey"] = "public-key";
        http.Answer("/Urlist", list.dump());
        http.Answer("/SecretKey", R"({"EncKey":"hush-enc","IVKey":"hush-iv"})");
        http.Answer("/Authorize/", R"({"authorizationCode":"hush-code"})");
        http.Answer("/Token/A1B2C", Tokens("signup"));
        http.Answer("/Social", Tokens("signin"));
        http.Answer("/Email/", R"({"verifyToken":"hush-verify"})");
        http.Answer("/SmsCert/", R"({"smsVerifyToken":"hush-sms"})");
        notifications.push_token = "hush-push";
        OVUtils::OrvaneSettings().PushPlatform = PushPlatform::Google;
        const engine::SocialSignIn::Answer google{engine::SocialSignIn::Answer::Outcome::SignedIn,
                                                  "",
                                                  {{"id", "hush-id"}, {"access", "hush-google"}}};
        social.answers["Google"] = google;
    }

    // The doubled braces are fmt's way to write single ones. The type ends up in signType, the
    // last member, and the test with failing replies relies on that when it cuts the text.
    static std::string Tokens(const char* type) {
        return fmt::format(R"({{"pid":"p1","accessToken":"hush-service","orvaneAccessToken":"hush-access",)"
                           R"("refreshToken":"hush-refresh","signType":"{}"}})",
                           type);
    }

    // Answers how often this was looked at.
    void Look(const std::string& where, const std::string& text) {
        EXPECT_EQ(text.find(kWord), std::string::npos) << where << ": " << text;
        // Looks that find nothing are counted as well, so that SearchAll can tell a place without
        // the word from one that was never looked at.
        ++looked_[where];
    }
    Callback<Result> Listen() {
        return [this](const Result& result) { Look("answer", result.ToString()); };
    }

    // The answers are searched but not checked for success, so the same walk also serves when the
    // service refuses everything. The waits stand where a later call needs what an earlier one
    // brought.
    void UseEverything() {
        Start();
        OVAuth::Login(AuthPlatform::Guest, Listen());
        Wait();
        OVAuth::Link(AuthPlatform::Google, Listen());
        OVAuth::SendSMSCertCode(SMSType::cert, "1", Listen());
        OVAuth::VerifySMSCertCode(SMSType::cert, "hush-1", "hush-2", Listen());
        OVAuth::VerifySMSVerificationCode("hush-3", VerifySMSType::ConfirmPhoneNumber, Listen());
        OVPush::Initialize(Listen());
        OVTerms::GetTermsInfo(TermsType::none, Listen());
        OVProfile::LoadProfileUrl(Listen());
        Wait();
        OVAuth::RevokeOrvaneRefreshToken();
        OVAuth::SaveCurrentLoginDataInHistory();
        // Starts again with what is stored, so that the automatic sign-in is part of the walk too.
        Start(true);
        OVAuth::Logout();
        OVAuth::Login(AuthPlatform::Email, Listen(), nullptr, "a@b.test", "hush-password");
        OVAuth::SendVerificationCodeWithEmail("a@b.test", EmailVerifyCallType::Register, Listen());
        // The reply to the sending brings a token that the check of the code hands back, so it has
        // to be there first.
        Wait();
        OVAuth::VerifyEmailVerificationCode("hush-4", EmailVerifyCallType::Register, Listen());
        Wait();
        OVAuth::SignUpEmail("hush-password", Listen());
        OVAuth::Logout();
        OVAuth::Login(AuthPlatform::Apple, Listen());
        // Apple has no scripted answer of its own software, so its page is used, and this address
        // hands over the three tokens.
        web_view.Raise({engine::WebView::Event::Kind::Address, "orvane://at=hush-a&it=hush-apple&rt=hush-r"});
        Wait();
        OVAuth::SaveCurrentLoginDataInHistory();
        OVAuth::GetLoginHistoryList(1);
        Wait();
    }

    // Requests to the service itself are left out, as credentials belong there. Only those to the
    // log and telemetry hosts are searched, address and body together.
    void SearchAll() {
        for (const auto& request : http.Requests()) {
            if (request.url.find("log.test") != std::string::npos)
                Look("log event", request.url + request.body);
            if (request.url.find("telemetry.test") != std::string::npos)
                Look("telemetry", request.url + request.body);
        }
        for (const auto& entry : std::filesystem::recursive_directory_iterator(engine::DataFolder())) {
            if (entry.is_regular_file()) Look("file", *engine::ReadFile(entry.path()));
        }
        // At least two looks at each place are demanded. With an empty folder or a silent log the
        // search would otherwise pass without having shown anything.
        for (const char* where : {"log", "answer", "log event", "telemetry", "file"})
            EXPECT_GT(looked_[where], 1) << where;
    }

    std::map<std::string, int> looked_;
    // Stands after looked_ and is therefore released before it, as members are destroyed in
    // reverse order. The listener writes to looked_.
    std::shared_ptr<void> listening_;
};

TEST_F(SearchTest, NoCredentialLeavesItsWay) {
    harness::ExpectError("RequestTimeout");
    harness::ExpectError("no reply");
    UseEverything();
    // Shows that the marked tokens were really taken over. If they had been dropped on the way,
    // finding none would mean little.
    EXPECT_EQ(OV::Instance().UserInfo->OrvaneAccessToken, "hush-access");
    SearchAll();
}

TEST_F(SearchTest, NorWhenEverythingFails) {
    harness::ExpectError("RequestTimeout");
    harness::ExpectError("exception: ");
    // The first walk still succeeds, so that credentials are held and stored when the failures
    // begin.
    UseEverything();
    const std::string tokens = Tokens("signin");
    // The 20 characters cut off are exactly "signType":"signin"}, which leaves broken JSON with
    // whole tokens in it. The other two replies carry the word in an error message and in a page
    // that is no JSON. Adding an empty string makes each element a std::string, since the list
    // needs one common type.
    for (const std::string& reply : {tokens.substr(0, tokens.size() - 20),
                                     R"({"error":{"code":1,"message":"bad token=hush"}})" + std::string(),
                                     "<p>Authorization: Bearer hush</p>" + std::string()}) {
        http.Answer("api.test", [reply](auto&) { return ScriptedHttp::Status(500, reply); });
        UseEverything();
    }
    SearchAll();
}

}  // namespace
}  // namespace orvane
