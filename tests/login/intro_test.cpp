// What a player can meet between the start and the lobby.
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "engine/ui/surface.h"
#include "login/login_manager.h"
#include "login/scene_manager.h"
#include "platform_sdk/core/ov.h"
#include "tests/harness/play_test.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

class IntroTest : public harness::PlayTest {
protected:
    // ProcessRole is static and outlives a test, so the tests that follow get the phone role back.
    ~IntroTest() override { ProcessRole::Set(session::Role::phone); }

    bool Says(const char* term) { return Screen().ShowsText(engine::Terms::Text(term)); }
    bool ComesToSay(const char* term) {
        return Until([&] { return Says(term); });
    }
    bool ComesToLobby(double seconds = 30) {
        return Until([] { return SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::Lobby; },
                     seconds);
    }
    void SignInAsGuest() {
        Press("_goGuestButton", 30);
        Press("btn_DualType_Right");
    }
};

// This desktop's own web view, with an opener that is missing or that gives up a moment later.
class NoBrowserTest : public IntroTest, public testing::WithParamInterface<bool> {
protected:
    struct Desktop : engine::InPlaceOf<engine::WebView> {
        void Show(const std::string& address, Listener listener) override {
            Native().Show(address, listener);
        }
        void Place(const engine::Rect&) override {}
        void Close() override { Native().Close(); }
        bool Showing() override { return Native().Showing(); }
    } desktop;
    // The parameter picks how opening fails. With false, Open itself refuses; with true, Open
    // reports success and Failed then says that it came to nothing.
    struct Opener : engine::InPlaceOf<engine::Browser> {
        bool Open(const std::string& page) override {
            address = page;
            return GetParam();
        }
        bool Failed() override { return GetParam(); }
        std::string address;
    } opener;
};

TEST_P(NoBrowserTest, AGuestIsToldAndGetsIn) {
    SignInAsGuest();
    ASSERT_TRUE(ComesToSay("intro_no_browser"));
    Wait(1);
    Shot("no-browser");
    Press("btn_DualType_Right");
    EXPECT_TRUE(ComesToLobby());
}

TEST_P(NoBrowserTest, ThePageWaitsForWhoOpensItByHand) {
    Press("_goGoogleBtn", 30);
    ASSERT_TRUE(ComesToSay("intro_no_browser"));
    // The left button puts the address on the clipboard and leaves the login waiting for a page
    // opened by hand. Closing that wait counts as a cancelled login and is told as one.
    Press("btn_DualType_Left");
    Wait(2);
    EXPECT_EQ(engine::Platform<engine::Clipboard>().Text(), opener.address);
    EXPECT_TRUE(Says("intro_in_browser"));
    Press("_btnClosePage");
    EXPECT_TRUE(ComesToSay("krv_login_Cancle_notice"));
    Wait(1);
}

TEST_P(NoBrowserTest, NobodyIsToldToTryAProviderAgain) {
    Press("_goGoogleBtn", 30);
    ASSERT_TRUE(ComesToSay("intro_no_browser"));
    Press("btn_DualType_Right");
    Wait(2);
    // Going back from the missing browser is no cancelled login, unlike closing the waiting page,
    // so the notice must stay away.
    EXPECT_FALSE(Says("krv_login_Cancle_notice"));
    EXPECT_TRUE(Sees("_goGuestButton"));
}

INSTANTIATE_TEST_SUITE_P(Opener, NoBrowserTest, testing::Bool());

TEST_F(IntroTest, AQuestionDimsTheButtonsBehindIt) {
    ASSERT_TRUE(Until([&] { return Sees("_goGuestButton"); }));
    Shot("sign-in");
    Press("_goGuestButton");
    const auto box = ui::PopupManager::Instance()->Find<ui::CommonPopup>();
    EXPECT_EQ(box->GetObject().Find("objDontTouch")->Get<engine::Surface>()->Style(), "shade");
}

TEST_F(IntroTest, TheShippedContentPassesItsTestAtOnce) {
    int rounds = 0;
    engine::Ref<engine::Component> work;
    // The download state may last for several frames, so a round is counted by its work component:
    // the same one seen again adds nothing, a different one adds one.
    after_each_frame = [&] {
        const auto login = LoginManager::Instance();
        if (login->GetState() != LoginState::Download_AssetBundle || work == &login->Work()) return;
        work = &login->Work();
        ++rounds;
    };
    ASSERT_TRUE(Until([&] { return Sees("_goGuestButton"); }));
    EXPECT_EQ(rounds, 1);
}

TEST_F(IntroTest, TryingAgainClosesTheFailure) {
    ASSERT_TRUE(Until([&] { return Sees("_goGuestButton"); }));
    ui::ShowReconnectPopup(ui::ReconnectType::Fail);
    ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Reconnect)->Perform("OnClickTryAgain");
    Wait(0.5);
    EXPECT_FALSE(Says("reconnect_failed"));
}

TEST_F(IntroTest, AGuestNeverGetsTheAccountThatWasSignedInBefore) {
    ASSERT_TRUE(Until([&] { return Sees("_goGuestButton"); }));
    // Leaves the platform signed in with somebody else's Google account. The check below makes
    // sure of that, as otherwise the test would pass without proving anything.
    auto& refused = orvane::OV::Instance().UserInfo.emplace();
    refused.pid = "somebody else";
    refused.OrvaneAccessToken = "their token";
    refused.AccessPlatform = orvane::Platform::Google;
    ASSERT_TRUE(orvane::OV::IsLoggedIn());
    SignInAsGuest();
    EXPECT_TRUE(ComesToLobby());
    EXPECT_NE(AccountManager::Instance()->playfabID, "somebody else");
}

TEST_F(IntroTest, APcSignsInByItselfOnlyWhereThePlayerAgreed) {
    const auto start_as_pc = [&] {
        Restart();
        ProcessRole::isLobbyHorizontal = true;
    };
    const auto stored = [] { return engine::StoredPreferences().GetInteger("PC_KeepLogin_Global"); };
    // Leaves an account behind that could sign in by itself; without it, staying out of the lobby
    // after the restart would prove nothing.
    EnterLobby();
    start_as_pc();
    EXPECT_FALSE(ComesToLobby(15));
    Press("_toggleKeepLogin");
    // The left button declines and leaves 0 stored, the right one further down agrees and stores
    // 1. With the 1, the last start has to reach the lobby without a press.
    Press("btn_DualType_Left");
    EXPECT_EQ(stored(), 0);
    Wait(1);
    Press("_toggleKeepLogin");
    Press("btn_DualType_Right");
    EXPECT_EQ(stored(), 1);
    Wait(1);
    SignInAsGuest();
    ASSERT_TRUE(ComesToLobby());
    start_as_pc();
    EXPECT_TRUE(ComesToLobby());
}

TEST_F(IntroTest, ASecondClientOnAPcIsRefused) {
    // O_CREAT makes the file but not the folders above it.
    std::filesystem::create_directories(engine::DataFolder());
    const std::string file = engine::DataFolder() / "client.lock";
    int locked[2];
    ASSERT_EQ(pipe(locked), 0);
    // A lockf lock belongs to a process and does not stop its own holder, so another process has
    // to take it.
    const pid_t first = fork();
    if (first == 0) {
        const char done = lockf(open(file.c_str(), O_RDWR | O_CREAT, 0600), F_LOCK, 0) == 0;
        // The byte tells the parent that the lock is held. The child then sleeps to keep it, and
        // leaves by _exit so that it runs none of the test's own cleanup.
        if (write(locked[1], &done, 1) == 1) sleep(60);
        _exit(0);
    }
    char done = 0;
    EXPECT_EQ(read(locked[0], &done, 1), 1);
    ProcessRole::isMultiClient = true;
    Wait(1);
    EXPECT_TRUE(Says("krv_launchs_n"));
    // The system drops the lock with the process, and waiting for its end makes sure of that
    // before the restart.
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);

    Restart();
    ProcessRole::isMultiClient = true;
    Wait(1);
    EXPECT_FALSE(Says("krv_launchs_n"));
}

}  // namespace
}  // namespace app
