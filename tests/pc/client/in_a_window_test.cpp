// A real lobby and two real windows against the sandbox: what a table needs from the lobby arrives.
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "engine/content/terms.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

class InAWindowTest : public harness::PcPlayTest {};

TEST_F(InAWindowTest, ASettingChangedAtOneTableHoldsAtAll) {
    EnterLobby();
    // The first window is opened from the lobby; "window lobby" then goes back there to open the
    // second. Each is given time to settle before it is used.
    Do("press _btnTableList_holdem\npress _btn_enterGroup\nexpect windows 1\nwait 2\n"
       "window lobby\npress _btn_enterGroup\nexpect windows 2\nwait 3");
    const auto gold = [] { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold); };
    // Ask runs its function in the window, so this compares the window's own AccountManager with
    // the lobby's.
    EXPECT_EQ(Window(2)->Ask(
                  [] { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold); }),
              gold());

    // The comma gives Ask a value to bring back.
    Window(1)->Ask([] { return app::RequestSettingChange("language", int(app::Language::JP)), true; });
    Wait(1);
    for (const int number : {1, 2}) {
        // Window 2 asked for nothing, so its new language can only have come by way of the lobby.
        EXPECT_EQ(Window(number)->Ask([] { return engine::Terms::Text("window_menu_exit"); }), "今すぐ退出");
        EXPECT_FALSE(Window(number)->Ask([] { return ui::PopupManager::Instance()->IsShowLoadingUI(); }));
    }
}

}  // namespace
}  // namespace pc
