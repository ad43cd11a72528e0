// At each moment of a change to a machine and back, the link breaks, and the first answer on the way back is
// lost too; or the session ends for good. Scenes take their popups along, and fades end in another scene.
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

class Moments : public harness::PlayTest {
protected:
    static constexpr double kPatience = 15;  // seconds

    Moments() {
        EnterLobby();
        Scenario("features off\ngive poker_chip 200000\nslot list 1008");
    }
    void StandBeforeMachine() {
        Do("until root_poster\n  try btn_single\n  try tile_slot\n  wait 0.5\nend\nwait 1\ntry "
           "btn_single\nwait 0.5",
           "list", 60);
    }
    void Enter() { Press("root_poster"); }
    void Leave() {
        Enter();
        Do("expect widget loadingScreen\nexpect no widget loadingScreen\nwait 1\nkey Escape", "machine", 20);
    }
    bool IsBack() {
        const auto scenes = SceneManager::Instance();
        return session::WayBack::Instance()->GetState() == session::WayBack::State::linked &&
               session::NetworkManager::Instance()->IsLsConnected() && !scenes->IsChanging() &&
               !scenes->IsDark() &&
               !ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Reconnect);
    }
    // From the start of a fade to behind the end of the change, and once in its middle.
    void ForEachMoment(const std::function<void()>& then) {
        for (const auto change : {&Moments::Enter, &Moments::Leave}) {
            for (const double moment : {0.0, 0.6, 1.1, 1.2, 1.3, 1.7}) {
                SCOPED_TRACE(
                    fmt::format("{} s on the way {}", moment, change == &Moments::Enter ? "in" : "out"));
                StandBeforeMachine();
                (this->*change)();
                Wait(moment);
                then();
            }
        }
    }
};

class SignIn : public harness::PlayTest {};

TEST_F(Moments, ALostLinkIsFoundAgain) {
    ForEachMoment([this] {
        Scenario("reply CONN_Login never");
        CutLink();
        Wait(0.1);
        EXPECT_TRUE(Until([this] { return IsBack(); }, kPatience));
    });
}

TEST_F(Moments, WhatEndsTheSessionIsRead) {
    ForEachMoment([this] {
        Scenario(R"(push Error_INFO {"_errCd": -2103})");
        Wait(4);  // without a word, the client would sign in again by now, and throw out the other device
        EXPECT_FALSE(session::NetworkManager::Instance()->IsLsConnected());
        Do("expect text @account_error_same\npress btn_single");
        EnterLobby();
    });
}

// A player reads the terms in his browser, and signs in elsewhere meanwhile. Coming back, the client must not
// throw out the other device.
TEST_F(SignIn, ANoticeIsReadBeforeAnythingIsTried) {
    OpenBrowser();
    Do("press _goGuestButton\npress btn_DualType_Right", "intro", 60);
    ASSERT_TRUE(Until([] { return orvane::OVWebView::InBrowser(); }));
    Wait(1);
    Client().Suspend();
    Scenario(R"(push Error_INFO {"_errCd": -2103})");
    Wait(1);
    Client().Resume();
    Wait(10);
    EXPECT_FALSE(session::NetworkManager::Instance()->IsLsConnected());
    Do("expect text @account_error_same\npress btn_single");
    EXPECT_TRUE(Until([] { return session::NetworkManager::Instance()->IsLsConnected(); }));
}

// The first refusal is one failed try. Only the second one leads to the intro.
TEST_F(Moments, ARefusalCostsNoPage) {
    Do("press _btn_Menu\npress _btn_Setting\nexpect widget tabCash\nwait 0.5\ndrag _screenSwipe 0 700\nwait "
       "1\n"
       "press emoji/toggle_\nexpect widget btnSaveSettings");
    for (const char* answer : {"Get_Config", "CONN_Login"}) {
        Scenario(fmt::format("reply {} code -1116", answer));
        CutLink();
        Wait(0.1);
        EXPECT_TRUE(Until([this] { return IsBack(); }, kPatience)) << answer;
        EXPECT_TRUE(Sees("btnSaveSettings")) << answer;
    }
}

}  // namespace
}  // namespace app
