// A new player's first evening, from the start to the end. What they see is kept as pictures in the build
// folder's screenshots/.
#include "app/account/account_manager.h"
#include "engine/draw/canvas.h"
#include "net/packets/lobby/system/missions.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/table_info_manager.h"
#include "tests/login/login_test.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using engine::Terms;
using session::NetworkManager;
using ui::SceneType;

class FirstRunTest : public LoginTest {
protected:
    FirstRunTest() { std::filesystem::create_directories(SCREENSHOTS); }

    void EnterLobby() {
        run->SignInAsGuest();
        ASSERT_TRUE(run->ComesTo(SceneType::Lobby));
        ASSERT_TRUE(run->Offers("enterGameButton"));
        run->Wait(2);
    }
    // As a player would, once nothing is being waited for: on a busy machine the lobby's replies come late.
    void Press(const char* button) {
        ASSERT_TRUE(run->Until([] { return !ui::PopupManager::Instance()->IsShowLoadingUI(); }));
        run->screen.Press(button);
    }
    // What the player sees now, after what moves has come to rest.
    void Shot(const std::string& name) {
        run->Wait(0.5);
        run->world.SetScreenSize({720, 1280});
        run->Wait(0.05);
        const auto canvas = engine::Canvas::InMemory(720, 1280);
        canvas->Begin();
        run->ui.Draw(*canvas);
        canvas->End();
        EXPECT_TRUE(canvas->Shot().SavePng(std::filesystem::path(SCREENSHOTS) / (name + ".png")));
    }
    // The text of a message box, which is closed.
    std::string Told(const char* button = "btn_single") {
        if (!run->Offers(button)) return "nothing";
        const std::string text = run->screen.TextOf("_text_contents");
        run->PressIfShown(button);
        return text;
    }
};

TEST_F(FirstRunTest, LeadsToTheLobbyThroughALostLinkAndOut) {
    Shot("01-start");
    ASSERT_TRUE(run->Offers("_goGuestButton"));
    Shot("02-sign-in");
    run->screen.Press("_goGuestButton");
    ASSERT_TRUE(run->Offers("btn_DualType_Right"));
    Shot("03-guest");
    run->PressIfShown("btn_DualType_Left");
    EnterLobby();
    Shot("04-lobby");

    Press("_btn_Menu");
    ASSERT_TRUE(run->Offers("_button_transfer"));
    Shot("05-menu");
    run->screen.PressKey(engine::Key::Escape);
    ASSERT_TRUE(run->Until([&] { return !run->screen.Shows("_button_transfer"); }));

    Scenario("link silent");
    Scenario("drop links");
    ASSERT_TRUE(run->Says("reconnect_trying"));
    Shot("06-reconnecting");
    ASSERT_TRUE(run->Says("reconnect_failed"));
    Shot("07-no-connection");
    Scenario("link normal");
    Scenario("drop links");
    run->screen.Press("_textTry");
    ASSERT_TRUE(run->Says("reconnect_done"));
    ASSERT_TRUE(run->Until([&] { return !NetworkManager::Instance()->_relogin; }));
    run->Wait(3);
    EXPECT_TRUE(run->screen.Shows("enterGameButton")) << "and the home page is there again";

    run->screen.PressKey(engine::Key::Escape);
    ASSERT_TRUE(run->Says("exit_game"));
    Shot("08-quit");
    run->PressIfShown("btn_DualType_Right");
    EXPECT_TRUE(run->world.QuitRequested());
}

// The table's slot is reserved only until the table is there.
TEST_F(FirstRunTest, LeadsToATable) {
    EnterLobby();
    Press("enterGameButton");
    ASSERT_TRUE(run->ComesTo(SceneType::GameRoom));
    run->Wait(1);
    Shot("09-table");
    EXPECT_EQ(NetworkManager::Instance()->tables.GetConnectedGSKeyList().size(), 1u);
    EXPECT_EQ(table::TableInfoManager::Instance()->GetTableCount(), 1);
    EXPECT_TRUE(table::TableInfoManager::Instance()->GetReserveTableIndexList().empty());
}

// Whatever ends a visit is told. Guests come back to the same account.
TEST_F(FirstRunTest, WhoIsSentOutCanComeBack) {
    const struct {
        const char* scenario;
        const char* term;
        const char* picture;
    } cases[] = {
        {"push P_Error_INFO {\"_errCd\": -2103}", "account_error_same", "10-elsewhere"},
    };
    EnterLobby();
    const int64_t player = AccountManager::Instance()->userNumber;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.scenario);
        Scenario(c.scenario);
        Scenario("after 0.5 drop links");
        ASSERT_TRUE(run->Says(c.term));
        session::Send(packets::P_Get_Card_List_REQ{});  // the lobby hasn't noticed yet: no reason to wait
        Shot(c.picture);
        Told();
        ASSERT_TRUE(run->ComesTo(SceneType::Intro));
        EnterLobby();
        EXPECT_EQ(AccountManager::Instance()->userNumber, player);
    }

    Scenario("maintenance now -1 3600 We are laying new felt.");
    ASSERT_TRUE(run->Offers("_textMaintenanceTime"));
    Shot("11-maintenance");
}

}  // namespace
}  // namespace app
