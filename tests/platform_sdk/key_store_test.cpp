// What the system's key store means for signing in.
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/log/default_log_data.h"
#include "platform_sdk/log/ov_log.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

class KeyStoreTest : public SdkTest {
protected:
    AuthResult SignInAsGuest() {
        Heard<AuthResult> heard;
        OVAuth::Login(AuthPlatform::Guest, heard.Listen());
        Wait();
        return heard.Only();
    }
    // Makes the player from a ready account reply, without the network, and then writes that
    // player into the history.
    void Remember(const std::string& pid) {
        OV::CreateUserInfo(Platform::WebApple, OrvaneLoginResult::Read(Json::parse(Account(pid))));
        OVAuth::SaveCurrentLoginDataInHistory();
    }
};

// A locked store is not an empty one. If it were taken for empty, the SDK would sign up a new
// guest and the player would lose the old account.
TEST_F(KeyStoreTest, AGuestWhoseKeyIsLockedAwayGetsNoNewAccount) {
    http.Answer("/Token/A1B2C", Account("player-1", "signup"));
    Start(true);
    ASSERT_TRUE(SignInAsGuest().IsSuccess());

    http.Answer("/Token/A1B2C", Account("player-1"));
    key_store.opens = false;
    const OrvaneInitResult started = Start(true);
    EXPECT_TRUE(started.IsSuccess()) << "other ways to sign in stay open";
    EXPECT_FALSE(started.IsAutoLoggedIn());
    EXPECT_EQ(SignInAsGuest().errorCode, 10171016);
    // This one belongs to the first sign-in, so the failed attempt didn't reach the service.
    EXPECT_EQ(Requests("/Authorize/").size(), 1u);

    key_store.opens = true;
    EXPECT_TRUE(SignInAsGuest().IsSuccess()) << "it asks the store again";
    // The guest key is the refresh token of the account that was made first, so the same guest
    // comes back.
    EXPECT_EQ(Json::parse(Requests("/Authorize/").back().body)["GuestKey"], "refresh-player-1");
}

// As a window of the PC program, in the middle of a hand.
TEST_F(KeyStoreTest, WhoDoesntSignInAsksForNoPassword) {
    Start(true);
    ASSERT_TRUE(SignInAsGuest().IsSuccess());
    const int visits = key_store.visits;
    // Emptied so that the id checked below can't be a leftover: the start without sign-in has to
    // find it again, and without visiting the key store.
    OrvaneDefaultLogData::SetLogData("I_PID", "");
    Start(false);
    EXPECT_EQ(key_store.visits, visits);
    OVLog::SendGameLog("table", "opened", EventLevel::VeryLow, {});
    Wait();
    EXPECT_THAT(Requests("/log/game").back().body, testing::HasSubstr(R"("I_PID":"player-1")"));
}

TEST_F(KeyStoreTest, AGuestWhoseKeyIsLostBeginsAnew) {
    harness::ExpectError("can't be opened");
    http.Answer("/Token/A1B2C", Account("player-1", "signup"));
    Start(true);
    SignInAsGuest();

    // Here the store opens but no longer holds the secret. Nothing can bring the old account back,
    // so a new one is right.
    key_store.secrets.clear();
    http.Answer("/Token/A1B2C", Account("player-2", "signup"));
    Start(true);
    EXPECT_TRUE(SignInAsGuest().IsSuccess());
    EXPECT_EQ(LoginKeyStore::GetGuestKey(), "refresh-player-2");
}

TEST_F(KeyStoreTest, RememberedAccountsOutlastALockedStore) {
    Start(true);
    Remember("player-1");

    key_store.opens = false;
    Start(true);
    EXPECT_THAT(OVAuth::GetLoginHistoryList(10), testing::IsEmpty());
    // The history can't be read now. Writing a new one with player-2 alone would wipe out
    // player-1, so this entry is given up instead.
    Remember("player-2");

    key_store.opens = true;
    Start(true);
    EXPECT_THAT(OVAuth::GetLoginHistoryList(10),
                testing::ElementsAre(testing::Field(&LoginHistoryData::PID, "player-1")));
}

}  // namespace
}  // namespace orvane
