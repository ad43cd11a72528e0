// The first minutes in the lobby, against the sandbox.
#include <gmock/gmock.h>

#include "app/account/account_manager.h"
#include "app/game_ui_manager.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/lobby_popup.h"
#include "login/scene_manager.h"
#include "net/packets/web/news.h"
#include "tests/harness/play_test.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

// The tests hold two answers against each other: IsOpen asks the popup manager, while IsLit looks
// at the "onUI" child of a tab on the screen.
class HomePageTest : public harness::PlayTest {
protected:
    HomePageTest() { EnterLobby(); }
    static bool IsOpen(const ui::PopupKind& kind) {
        return bool(ui::PopupManager::Instance()->GetInstantiatePopup(kind));
    }
    static bool IsLit(const char* tab) { return client::FindInSight(tab)->Find("onUI")->Active(); }
};

TEST_F(HomePageTest, WebRequestsCarryTheAccountAsItIsNow) {
    const auto account = app::AccountManager::Instance();
    // A copy, since the key in the account is replaced when the client signs in again after the
    // cut.
    const std::string first_key = account->sessionKey;
    CutLink();
    ASSERT_TRUE(Until([&] { return account->sessionKey != first_key; }));
    EXPECT_EQ(packets::KRV_NEWS_LIST_REQ().loginSessionKey, account->sessionKey);
    account->userName = "Renamed";
    EXPECT_EQ(packets::WebUser::Current().name, "Renamed");
}

TEST_F(HomePageTest, TheLitTabIsThatOfThePageHoweverSoonItIsClosed) {
    // Seconds between opening the page and its back button, so that the close falls at different
    // moments of the opening.
    for (const double pause : {0.05, 0.3, 0.55, 2.0}) {
        SCOPED_TRACE(pause);
        Press("menuMission");
        Wait(pause);
        ui::PopupManager::Instance()
            ->GetInstantiatePopup(ui::PopupType::MissionListPopup)
            ->GetObject()
            .Find("_btnBack")
            ->Get<engine::Button>()
            ->Click();
        Wait(3);
        // Whether the early click closed the page is left open; what counts is that the lit tab
        // agrees with the open popup.
        EXPECT_EQ(IsLit("menuMission"), IsOpen(ui::PopupType::MissionListPopup));
        EXPECT_EQ(IsLit("menuLobby"), IsOpen(ui::PopupType::LobbyMainPopup));
        // A page that stayed is closed here, so that the next pause starts from the lobby again.
        if (IsLit("menuMission")) Press("_btnBack");
        Wait(3);
        EXPECT_TRUE(IsLit("menuLobby") && Sees("enterGameButton"));
    }
}

TEST_F(HomePageTest, EverythingOnItLeadsSomewhere) {
    Shot("home");
    Press("_btn_Menu");
    Press("_button_transfer");
    Wait(1);
    EXPECT_TRUE(IsOpen(ui::PopupType::CoinTransferPopup));
    Press("_ButtonBeforeCancel");
    Wait(1);

    const auto banners = client::FindInSight("_simpleScroll")->Get<engine::SnappingCarousel>();
    // A carousel that turns by itself during the waits would spoil both comparisons of the page.
    banners->SetAutoAdvance(false);
    Wait(1);
    const int page = banners->Page();
    Press("_btnRight");
    Wait(1);
    EXPECT_NE(banners->Page(), page);
    Press("_btnLeft");
    Wait(1);
    EXPECT_EQ(banners->Page(), page);

    banners->PageAt(0)->Get<engine::Button>()->Click();
    Wait(1);
    Press("btn_Close");  // of the list of tournaments
    Wait(2);
    Press("_btn_ads");
    EXPECT_TRUE(Until([&] { return Screen().ShowsText(engine::Terms::Text("krv_live_charge_error")); }, 2));
}

TEST_F(HomePageTest, ItClosesOnTheWayToASlotMachine) {
    ui::ShowSystemMessagePopup("The Sunday special begins soon.");
    Wait(1);
    const auto message = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SystemMsg);
    // Both start as true, so the test also fails if SlotOpened is never raised.
    bool home_open = true, message_open = true;
    app::SceneManager::Instance()->SlotOpened.Add(&Client().ServiceRoot(), [&](int) {
        home_open = IsOpen(ui::PopupType::LobbyMainPopup);
        // The handle may be empty by then, which counts as closed.
        message_open = message && !message->IsClose();
    });
    // The test steps no frame between this call and the checks, so the popups must be gone, and
    // SlotOpened raised, before it returns.
    app::SceneManager::Instance()->ChangeSlotScene(7, 0);
    EXPECT_FALSE(home_open);
    EXPECT_FALSE(message_open);
}

}  // namespace
}  // namespace lobby
