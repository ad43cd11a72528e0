/*
 * Puts wrong, borrowed and late requests to the platform's routes and checks which error each one
 * gets. Requests go straight into Answer, with no connection between. Signing in takes two steps:
 * Authorize yields a code tied to the hash of a verifier, and Exchange trades the code and that
 * verifier for tickets. The world remembers codes, mails and reports between the calls of a test,
 * so their order matters.
 */
#include <gmock/gmock.h>

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "sandbox/server/world.h"
#include "sandbox/web/platform/reports.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using testing::HasSubstr;
using testing::Not;

// What a client that is wrong, or means harm, gets from the platform. Ours never asks these things.
class RefusalsTest : public testing::Test {
protected:
    // The last argument to Answer is the address the server takes as its own; nothing listens
    // there.
    HttpReply Ask(const std::string& method, const std::string& target, const std::string& body = {},
                  std::map<std::string, std::string> headers = {}) {
        HttpRequest request{.method = method, .headers = std::move(headers), .body = body};
        request.SetTarget(target);
        return Answer(world, request, "http://127.0.0.1:1");
    }
    // The reply must be JSON, or parsing throws. Without a bearer the header is still sent, with
    // nothing after the word.
    Json Post(const std::string& path, const Json& body, const std::string& bearer = {}) {
        return Json::parse(Ask("POST", path, body.dump(), {{"authorization", "Bearer " + bearer}}).body);
    }
    // Gives 0 when the reply has no error, so 0 means success in the checks below.
    static int Error(const Json& reply) { return reply.contains("error") ? int(reply["error"]["code"]) : 0; }

    Json Authorize(const std::string& way, Json body, const std::string& bearer = {}) {
        // The challenge is the Base64url form of the verifier's SHA-256, so the verifier itself is
        // first sent with Exchange.
        body["CodeChallenge"] = engine::ToBase64Url(engine::Sha256("verifier"));
        return Post("/Auth/v3/Authorize/T/" + way, body, bearer);
    }
    // By default everything is right, so a test changes just the part it is about. If authorizing
    // failed there is no code, and at() throws.
    Json Exchange(const Json& authorized, const char* verifier = "verifier",
                  const char* grant = "access_token") {
        return Post("/Auth/v3/Token/T", {{"AuthorizationCode", authorized.at("authorizationCode")},
                                         {"CodeVerifier", verifier},
                                         {"GrantType", grant}});
    }
    Json GuestCode() { return Authorize("guest", {{"DeviceId", "phone"}}); }

    World world{5, 1'700'000'000};
};

TEST_F(RefusalsTest, ACodeIsWorthNothingToOthers) {
    // Each refusal gets a fresh code, so an earlier failure can't be what causes it.
    EXPECT_EQ(Error(Exchange(GuestCode(), "other")), -6003);
    EXPECT_EQ(Error(Exchange(GuestCode(), "verifier", "refresh_token")), -9002);
    const Json code = GuestCode();
    EXPECT_EQ(Exchange(code)["signType"], "signup");
    EXPECT_EQ(Error(Exchange(code)), -6003) << "it works once";
}

TEST_F(RefusalsTest, ATicketServesOnePlayerForOnePurpose) {
    // Two players, though from the same phone: a guest who shows no GuestKey gets a new account.
    const Json own = Exchange(GuestCode()), other = Exchange(GuestCode());
    const std::string key = own["refreshToken"], bearer = own["orvaneAccessToken"];
    const std::string terms = "/Brennick/T/PlayerData/" + std::string(own["pid"]) + "/DeviceTermsInfo";
    // Keeps the key up to its last dot and puts a note naming another device behind it, so the
    // note no longer fits the rest.
    const std::string renoted =
        key.substr(0, key.rfind('.') + 1) + engine::ToBase64Url(R"({"provider":"guest","id":"tablet"})");
    // The requests are all made here, in this order and in one world. The same key succeeds in two
    // of them, so using it doesn't spend it. A true key from the wrong device gives -5202, while a
    // changed key or a ticket of another kind gives -5203.
    const std::pair<Json, int> cases[] = {
        {Post(terms, {}, own["accessToken"]), 0},
        {Post(terms, {}, other["accessToken"]), -6003},
        {Post(terms, {}, bearer), -6003},
        {Authorize("RefreshToken", {{"RefreshToken", key}}, bearer), 0},
        {Authorize("RefreshToken", {{"RefreshToken", key}}), -6003},
        {Authorize("RefreshToken", {{"RefreshToken", key}}, other["orvaneAccessToken"]), -6003},
        {Authorize("guest", {{"DeviceId", "phone"}, {"GuestKey", key}}), 0},
        {Authorize("guest", {{"DeviceId", "tablet"}, {"GuestKey", key}}), -5202},
        {Authorize("guest", {{"DeviceId", "tablet"}, {"GuestKey", renoted}}), -5203},
        {Authorize("guest", {{"DeviceId", "phone"}, {"GuestKey", bearer}}), -5203},
        {Authorize("google", {{"ProviderToken", key}}), -1003},
        {Authorize("nobody", {{"ProviderToken", key}}), -9002},
    };
    // The distance from the start of the array is the index of the case that failed.
    for (const auto& one : cases) EXPECT_EQ(Error(one.first), one.second) << "case " << &one - cases;
}

TEST_F(RefusalsTest, AProvidersTokenIsOnlyGoodAtThatProvider) {
    const std::string said = Ask("GET", "/Auth/T/Platform/Login/Google?name=Ada").location;
    const auto token = [&](const char* name) {
        // Skips the three characters of the name and takes all up to the next ampersand, or to the
        // end if none follows. From "it=abc&at=xyz" the name "it=" gives "abc".
        const size_t start = said.find(name) + 3;
        return Json{{"ProviderToken", said.substr(start, said.find('&', start) - start)}};
    };
    EXPECT_EQ(Error(Authorize("google", token("it="))), 0);
    EXPECT_EQ(Error(Authorize("google", token("at="))), -1003);
    EXPECT_EQ(Error(Authorize("apple", token("it="))), -1003);
}

TEST_F(RefusalsTest, AMailedCodeCannotBeSkippedGuessedOrKept) {
    const auto email = [&](const char* call, const Json& body) {
        return Post(std::string("/Auth/T/Email/v3/") + call, body);
    };
    const auto send = [&] {
        Json mail = email("SendEmailVerifyCode", {{"Email", "a@b.test"}, {"CallType", "reg"}});
        // Reads the code off the mail page as the six characters after the first bold tag, so the
        // newest mail's code must be the first one there.
        const std::string page = Ask("GET", "/mail").body;
        return Json{{"VerifyToken", mail["verifyToken"]},
                    {"VerifyCode", page.substr(page.find("<b>") + 3, 6)},
                    {"CallType", "reg"},
                    {"Password", "secret"}};
    };
    Json right = send(), wrong = right;
    // The code is right but hasn't been checked yet, and signing up must wait for that check.
    EXPECT_EQ(Error(email("SetEmailSignUp", right)), -5007);
    wrong["VerifyCode"] = "guess";
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Error(email("EmailVerifyCodeCheck", wrong)), -5014);
    // Five wrong tries have used up this mail, so even the right code comes too late.
    EXPECT_EQ(Error(email("EmailVerifyCodeCheck", right)), -5013);

    // A new mail is needed, as the first is already refused for its wrong tries and would not show
    // the time limit.
    right = send();
    world.clock.Step(std::chrono::minutes(11));
    EXPECT_EQ(Error(email("EmailVerifyCodeCheck", right)), -5018);
}

TEST_F(RefusalsTest, PagesLeadBackOnlyToThisMachine) {
    // Secrets go back in a form, since addresses are remembered.
    for (const auto& [page, way] :
         {std::pair<std::string, std::string>("/terms?", "http://127.0.0.1:5/key?to="),
          {"/Auth/T/Platform/Login/Apple?name=Ada&", R"(method="post" action="http://127.0.0.1:5/key")"},
          {"/partner/login?client_id=sandbox&name=Ada&",
           R"(method="post" action="http://127.0.0.1:5/key")"}}) {
        // Some pages lead back by an address and others by a form in the body, so both are joined
        // and searched together.
        const HttpReply reply = Ask("GET", page + "returnUrl=http://127.0.0.1:5/key");
        EXPECT_THAT(reply.location + reply.body, HasSubstr(way)) << page;
        // Each of these could pass a careless comparison: a host that merely begins like this
        // machine, the machine's name as the user part before an @, a script, and a line break
        // that would end a header.
        for (const char* away :
             {"https://away.test/", "http://127.0.0.1.away.test/", "http://127.0.0.1:5@away.test/",
              "javascript:alert(1)", "http://127.0.0.1:5/%0D%0ASet-Cookie:a"})
            EXPECT_EQ(Ask("GET", page + "returnUrl=" + away).status, 400) << page << away;
    }
    // With no returnUrl the page leads to the app's own scheme.
    EXPECT_THAT(Ask("GET", "/terms").body, HasSubstr(R"(href="orvane://success")"));
    EXPECT_EQ(Ask("GET", "/partner/login?client_id=other").status, 400);
}

// Browsers choose the letters by it: Chinese ones look different in Japanese.
TEST_F(RefusalsTest, PagesNameTheirLanguage) {
    for (const char* language : {"en", "zh-TW", "zh-CN", "ko", "ja"})
        EXPECT_THAT(Ask("GET", std::string("/terms?lang=") + language).body,
                    HasSubstr(fmt::format(R"(<html lang="{}">)", language)));
}

TEST_F(RefusalsTest, PagesShowWhatTheyAreGivenAsText) {
    // This address is stored and shown by the mail page, while the other pages show a piece of
    // their own path or query.
    Post("/Auth/T/Email/v3/SendEmailVerifyCode", {{"Email", "\"><script>@b.test"}, {"CallType", "reg"}});
    for (const char* page :
         {"/mail", "/Auth/T/Platform/Login/\"><script>", "/Auth/\"><script>/Platform/Login/Google",
          "/Auth/T/Platform/Login/Google?client_id=\"><script>"})
        EXPECT_THAT(Ask("GET", page).body,
                    testing::AllOf(HasSubstr("&#34;&#62;&#60;script"), Not(HasSubstr("<script"))))
            << page;
}

TEST_F(RefusalsTest, ReportsNeedTheirKeyAndOnlyTheLatestStay) {
    // A reference, so it shows what the later posts leave there.
    const Reports& reports = world.parts.Get<Reports>();
    EXPECT_EQ(Ask("POST", "/log/game", "body={}", {{"logkey", "other"}}).status, 401);
    EXPECT_THAT(Post("/v2/track", {{"iKey", "other"}}).dump(), HasSubstr("Invalid instrumentation key"));
    EXPECT_TRUE(reports.game_logs.empty() && reports.telemetry.empty());

    // Posts one more than are kept, counting from 0. The oldest has to go, which leaves report 1
    // in front.
    for (size_t i = 0; i <= Reports::kMostKept; ++i)
        Post("/v2/track", {{"iKey", Reports::kTelemetryKey}, {"i", i}});
    ASSERT_EQ(reports.telemetry.size(), Reports::kMostKept);
    EXPECT_EQ(reports.telemetry.front()["i"], 1);
}

}  // namespace
}  // namespace sandbox
