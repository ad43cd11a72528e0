/*
 * Signs players in through the buttons of the intro and checks what they read when it fails, and
 * that they can go on afterwards. A test first sets up the obstacle, such as a refusing web
 * answer, a locked key store, a full disk or a server that doesn't reply, then presses buttons and
 * looks for a text, a button or the lobby. StartAgain lets a test see what a later start makes of
 * what an earlier one stored. Login state lives in singletons and stored preferences, so some
 * tests also read or set it there.
 */
#include <sys/resource.h>

#include <csignal>

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "login/login_by_orvane.h"
#include "tests/harness/log/errors.h"
#include "tests/login/login_test.h"

namespace app {
namespace {

using ui::SceneType;

// Builds the body of an error answer: Refusal(7001) gives {"error":{"code":7001,"message":"no"}}.
// What is passed as more lands inside the inner object right after the message, so it has to begin
// with a comma to stay valid JSON.
std::string Refusal(int code, const std::string& more = "") {
    return R"({"error":{"code":)" + std::to_string(code) + R"(,"message":"no")" + more + "}}";
}

// Whatever the platform answers, the player reads why and finds the buttons again.
TEST_F(LoginTest, RefusedSignInsAreExplained) {
    const std::string guest = "/guest";
    const struct {
        int code;
        const char* term;
    } cases[] = {{7001, "krv_login_Cancle_notice"},
                 {7011, "krv_login_Cancle_notice"},
                 {-1204, "krv_login_Cancle_notice"},
                 {-1203, "dormant_account_guide"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.code);
        web_fault = WebFault{guest, 400, Refusal(c.code)};
        StartAgain();
        run->SignInAsGuest();
        EXPECT_TRUE(run->Says(c.term));
        // The explanation may come with one button or with two, depending on the case, so both are
        // tried and the one that isn't there is skipped.
        run->PressIfShown("btn_single");
        run->PressIfShown("btn_DualType_Left");
        EXPECT_TRUE(run->Offers("_goGuestButton"));
    }
    // There is no new start here: the page that has just shown the last refusal must itself be
    // able to sign the guest in.
    web_fault.reset();
    run->SignInAsGuest();
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));
}

// The desktop asks for its password, and the player lets that pass.
TEST_F(LoginTest, ALockedKeyStoreIsExplainedAndCostsNoAccount) {
    run->SignInAsGuest();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    const int64_t player = AccountManager::Instance()->userNumber;

    key_store.asks_password = true;
    key_store.opens = false;
    // Counted from the new start on, so that the visits of the first sign-in don't spoil the
    // comparison with the number of the question.
    key_store.visits = 0;
    StartAgain();
    run->Wait(40);
    EXPECT_FALSE(run->screen.Shows("_text_contents")) << "nobody blames the network meanwhile";
    // Each round ends one question without opening the store, reads the explanation and presses
    // the guest button, which leads to the next question. The visit count shows that one press
    // asks once. After the second round a third question is pending, and that one is answered with
    // an open store below.
    for (int question = 1; question <= 2; ++question) {
        EXPECT_EQ(key_store.visits, question);
        key_store.EndQuestion();
        ASSERT_TRUE(run->Says("login_key_store_locked"));
        run->PressIfShown("btn_single");
        run->SignInAsGuest();
        run->Wait(20);
    }

    key_store.opens = true;
    key_store.EndQuestion();
    ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
    // The same number means that the stored account was found again; a locked store mistaken for
    // an empty one would have led to a new guest.
    EXPECT_EQ(AccountManager::Instance()->userNumber, player);
}

// No file can grow while it lives.
class FullDisk {
public:
    FullDisk() {
        // Writing beyond the size limit raises SIGXFSZ, which ends the process by default.
        // Ignored, it lets the write fail with EFBIG, so that the code under test gets an error to
        // handle.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before_);
        // Only the soft limit drops to zero. The hard one stays as it was, since a process without
        // privileges couldn't raise it again in the destructor.
        const rlimit none{0, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_;
};

TEST_F(LoginTest, AGuestIsToldWhenTheAccountCantBeSaved) {
    harness::ExpectError("preferences.json: can't be written");
    harness::AllowError("can't be written");
    ASSERT_TRUE(run->Offers("_goGuestButton"));
    {
        // The limit holds for the whole process, so it is kept to this block and lifted before the
        // player confirms the message and goes on to the lobby.
        const FullDisk full;
        run->SignInAsGuest();
        EXPECT_TRUE(run->Says("login_guest_unsaved"));
    }
    run->PressIfShown("btn_single");
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));
}

// The platform had nobody to sign in when the program started.
TEST_F(LoginTest, TheAnswerOfTheStartIsntTakenForALaterOne) {
    Scenario("reply CONN_Login never");
    run->SignInAsGuest();
    ASSERT_TRUE(run->Says("network_delay_error"));
    Scenario("link normal");
    run->PressIfShown("btn_DualType_Right");
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));
}

// On a PC, too, where nobody stays signed in unless asked for.
TEST_F(LoginTest, TheOwnerOfALinkedProviderIsSignedInOnce) {
    // This flag is static and would outlast the test, so it is set back at the end. The checks
    // between are EXPECTs, which don't leave the test early.
    ProcessRole::isLobbyHorizontal = true;
    AccountManager::Instance()->accountType = AccountType::Google;
    LoginManager::Instance()->_linkResult.emplace();
    EXPECT_TRUE(run->Says("krv_login_Cancle_notice")) << "it was tried, though this one names nobody";
    EXPECT_FALSE(LoginManager::Instance()->_linkResult);
    ProcessRole::isLobbyHorizontal = false;
}

// The game can't see that a tab was closed.
TEST_F(LoginTest, APageInTheBrowserCanBeGivenUpFromTheGame) {
    // Stands in for the browser and gives no answer, so the page stays open until the game's own
    // close button is pressed. At the end it must no longer be showing.
    engine::ScriptedWebView never_answers;
    ASSERT_TRUE(run->Offers("_goGoogleBtn"));
    run->screen.Press("_goGoogleBtn");
    ASSERT_TRUE(run->Says("intro_in_browser"));
    run->Wait(4);
    run->screen.Press("_btnClosePage");
    run->Wait(1);
    EXPECT_TRUE(run->screen.ShowsText(engine::Terms::Text("krv_login_Cancle_notice")));
    EXPECT_FALSE(run->screen.Shows("_btnClosePage"));
    run->PressIfShown("btn_single");

    // Who gives up the terms hasn't agreed to them.
    run->SignInAsGuest();
    ASSERT_TRUE(run->Offers("_btnClosePage"));
    run->screen.Press("_btnClosePage");
    EXPECT_TRUE(run->Says("browser_terms_needed"));
    ASSERT_TRUE(run->Offers("btn_single"));
    run->screen.Press("btn_single");
    EXPECT_TRUE(run->Offers("_goGuestButton"));
    EXPECT_FALSE(never_answers.Showing());
}

TEST_F(LoginTest, AQuestionAnsweredWithNoSignsNobodyIn) {
    ASSERT_TRUE(run->Offers("_goGuestButton"));
    run->screen.Press("_goGuestButton");
    ASSERT_TRUE(run->Offers("btn_DualType_Left"));
    run->screen.Press("btn_DualType_Left");
    run->Wait(5);
    EXPECT_TRUE(run->screen.Shows("_goGuestButton"));
    EXPECT_EQ(engine::StoredPreferences().GetText("LoginType"), "");
}

// An account that needs a hand on it isn't signed in by itself, nor is one of a kind that there is no more.
TEST_F(LoginTest, OnlyProvidersSignInByThemselves) {
    for (const char* type : {"None", "Email", "UserID", "WeChat"}) {
        engine::StoredPreferences().SetText("LoginType", type);
        StartAgain();
        EXPECT_TRUE(run->Offers("_goGuestButton")) << type;
    }
    // The counterpart to the loop above: without it, the test would also pass if no stored type
    // were signed in at all.
    StoreLoginType(AccountType::APPLE);
    StartAgain();
    EXPECT_TRUE(run->Says("loading_login_apple"));
}

}  // namespace
}  // namespace app
