/*
 * Checks what the SDK reports about itself against the sandbox, which keeps the logs and telemetry
 * it receives. The tests act as a player, then call Arrived, which sends one last log and waits
 * until its telemetry has come through, and examine the copy it gives back. One test looks for the
 * expected entries, the other for credentials that must not be among them or in the program's own
 * log.
 */
#include "sandbox/web/platform/reports.h"

#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/log/ov_log.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/served/served_test.h"

namespace orvane {
namespace {

using sandbox::Reports;
using testing::Contains;
using testing::IsSupersetOf;

class ReportsTest : public ServedTest {
protected:
    // All that was sent until now. Both queues keep their order, so the last log has to be waited for.
    Reports Arrived() {
        const auto last = [](auto done) {
            // The note holds characters with a meaning of their own in forms and addresses. If one
            // step encoded or decoded once too often, %41 would become A and the plus a space.
            OVLog::SendGameLog("game", "last", EventLevel::VeryLow, {{"note", "a&b=%41+"}}, done);
        };
        EXPECT_TRUE(Await<LogResult>(last).IsSuccess());
        Reports reports;
        EXPECT_TRUE(Until([&] {
            // The reports are copied out by way of Do, as the server works on them in its own
            // thread. The copy can then be read without it.
            server->Do([&](sandbox::Server& there) { reports = there.world.parts.Get<Reports>(); });
            // The log's own answer says nothing about the telemetry, which travels separately. Its
            // event carries both names joined, so "game" and "last" are found as "game_last".
            return std::ranges::count(Each(reports.telemetry, "/data/baseData/name"), "game_last") > 0;
        }));
        return reports;
    }
    // The member is a JSON pointer, so "/data/baseData/exceptions/0/message" takes the first
    // exception's message. A report without that member gives an empty text, which lets reports of
    // different kinds stand in one list.
    static std::vector<std::string> Each(const std::deque<Json>& reports, const char* member) {
        std::vector<std::string> texts;
        for (const Json& report : reports) texts.push_back(report.value(Json::json_pointer(member), ""));
        return texts;
    }
};

TEST_F(ReportsTest, LogsAndTelemetryArriveWhereTheyBelong) {
    harness::ExpectError("something broke");
    ASSERT_EQ(Login(AuthPlatform::Guest), 0);
    engine::LogError("something broke");
    const Reports reports = Arrived();

    // Only a part of the entries is named, since starting and signing in report more than these.
    // The game log, however, must be the one that Arrived sent.
    EXPECT_THAT(Each(reports.sdk_logs, "/I_LogDetailId"), IsSupersetOf({"orvaneStart", "check", "login"}));
    ASSERT_EQ(reports.game_logs.size(), 1u);
    EXPECT_EQ(reports.game_logs[0]["I_PID"], Player().pid);
    EXPECT_EQ(reports.game_logs[0]["I_LogDes"], R"({"note":"a&b=%41+"})");
    EXPECT_THAT(Each(reports.telemetry, "/data/baseData/name"),
                IsSupersetOf({"orvane_account_login", "POST /Auth/v3/Token/A1B2C"}));
    EXPECT_THAT(Each(reports.telemetry, "/data/baseData/exceptions/0/message"), Contains("something broke"));
}

TEST_F(ReportsTest, NoCredentialIsAmongThemOrInTheProgramsLog) {
    std::string written;
    const auto listening = engine::ListenToLog([&](const engine::LogEvent& event) { written += event.text; });
    std::vector<std::string> secrets{"right password", "wrong password"};
    // Called after each step that may bring new tokens, because the earlier ones are replaced and
    // couldn't be asked for later. An empty token would be found in any text and fail the test, so
    // each has to be there when it is noted.
    const auto note_tokens = [&] {
        const UserInfo player = Player();
        secrets.insert(secrets.end(),
                       {player.AccessToken, player.OrvaneAccessToken, player.OrvaneRefreshToken});
    };
    ASSERT_EQ(Login(AuthPlatform::Guest), 0);
    note_tokens();
    ASSERT_TRUE(Launch().IsAutoLoggedIn());
    note_tokens();
    ASSERT_EQ(LinkAs(AuthPlatform::Twitter, "Ada").errorCode, 0);
    note_tokens();
    // Read while the player is still signed in, as the sign-out below clears what is stored of the
    // provider.
    for (const TokenType kind : {TokenType::AccessToken, TokenType::IdToken, TokenType::RefreshToken})
        secrets.push_back(LoginKeyStore::GetSocialKey(Platform::Twitter, kind));
    ASSERT_EQ(LinkEmail("ada@example.test", "right password"), 0);
    note_tokens();
    ASSERT_TRUE(Launch().IsAutoLoggedIn());
    note_tokens();
    // Also serves the check below, which needs this request's path in both texts to show that
    // requests are reported at all.
    Revoke();
    OVAuth::Logout();
    ASSERT_EQ(Login(AuthPlatform::Email, "ada@example.test", "wrong password"), -1502);
    secrets.insert(secrets.end(), {OVUtils::EncKey(), OVUtils::IVKey()});

    const Reports reports = Arrived();
    const std::string sent = Json{reports.sdk_logs, reports.game_logs, reports.telemetry}.dump();
    for (const std::string& text : {sent, written}) {
        ASSERT_NE(text.find("/Auth/v3/Token/Revoke"), text.npos) << "requests are told of at all";
        for (const std::string& secret : secrets) EXPECT_EQ(text.find(secret), text.npos) << secret;
    }
}

}  // namespace
}  // namespace orvane
