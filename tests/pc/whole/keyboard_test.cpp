// Whatever comes while he writes: no letter does anything but write, and the keyboard stays where he is.
#include "app/hot_keys.h"
#include "app/settings/change_setting.h"
#include "engine/ui/input_field.h"
#include "lobby/model/table_entry.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/table_helpers.h"
#include "sandbox/lobby/ring_games.h"
#include "table/input/nhplo_input_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "tests/pc/frame/frame_fixture.h"
#include "tests/table/whole/sitting/sitting.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using table::Want;

enum Place { kLobby, kTable, kMachine };

struct Field {
    const char* name;
    Place place;
    const char* way;      // to it
    bool always = false;  // also in the short run
};

// His name can't be changed while a table is open.
constexpr Field kFields[] = {
    {"a message to a friend", kLobby,
     "press _btnETC\npress _btnSocial\npress item_krvFriend0\npress _chatPopup/_inputField", true},
    {"the search for players", kLobby,
     "press _btnETC\npress _btnSocial\npress _btnFind\npress _goSearchTab/_inputField"},
    {"gold to send", kLobby, "press _btnETC\npress _btnTransfer\npress _input"},
    {"its receiver", kLobby, "press _btnETC\npress _btnTransfer\npress _ButtonSearch\npress _inputField"},
    {"auto rebuy", kLobby, "press _btnETC\npress _btnSetting\npress tabPlay\npress field_"},
    {"a quick bet", kLobby,
     "press _btnETC\npress _btnSetting\npress tabPlay\npress bet_pre_flop_1st/_kind\nwait 0.5\npress Big "
     "blinds\n"
     "press bet_pre_flop_1st/_field"},
    {"a ticket's code", kLobby,
     "press _btnETC\npress _btnInbox\npress tab_tickets\npress ticket_2/btn_enter\npress _btn_Confirm\n"
     "press popups/_input"},
    {"a layout's name", kLobby, "press _btnETC\npress _btnSetting\npress tabLayout\npress layout0/_name"},
    {"a coupon", kLobby, "press _btnETC\npress _btnSetting\npress tabAccount\npress btnCoupon\npress _input"},
    {"his recommender", kLobby,
     "press _btnETC\npress _btnSetting\npress tabAccount\npress _goRegistBtn\npress _input"},
    {"the search for films", kLobby, "press _btnNews\npress tab_videos\npress _inputField_search"},
    {"a comment on a film", kLobby,
     "press _btnNews\npress tab_videos\npress video_0/open\nwait 3\npress counts/_replyButton"},
    {"a message", kTable, "tap 502 274\npress _buttonMessage\npress _inputField", true},
    {"a note", kTable, "tap 502 274\npress _memoInput"},
    {"a tag's name", kTable, "tap 502 274\npress _btnTag\npress _InputTagText"},
    {"a report", kTable, "tap 502 274\npress _btnReport\npress _inputContent"},
    {"a buy-in", kTable, "until _btnOK\n try _btnEmptyState\n wait 0.5\nend\npress _inputField"},
    {"added chips", kTable,
     "until _btnOK\n try _btnEmptyState\n wait 0.5\nend\npress _textMinBuyIn\npress _btnOK\nwait 1\n"
     "press _btnAddChip\npress _inputField"},
    {"coins", kMachine, "press myCoin\npress _inputField", true},
    {"the number of spins", kMachine, "press autoModeButton\nwait 0.6\npress inputField"},
};

class KeyboardTest : public FrameTest {
protected:
    void OpenTables() {
        EnterLobby();
        Scenario("features off");
        Do("patience 60\npress _btnTableList_holdem");
        for (const int window : {1, 2}) {
            Do("window lobby\nwait 3\npress _btn_enterGroup", "tables", 20);
            ASSERT_TRUE(Until([&] { return WindowCount() == window; }));
        }
        Wait(3);
    }
    void Use(Place place) {
        if (place == kTable) return GoToWindow(1);
        GoToLobby();
        if (place == kLobby) return;
        Do("sandbox slot list 1008\npress _btnTableList_slot\npress root_poster\nwindow 3\n"
           "expect widget spinButton\nexpect no widget loadingScreen\nwait 1",
           "machine", 60);
    }
    bool IsWrittenIn(Place place) {
        const auto is_written_in = [] {
            return engine::InputField::InUse() || app::HotKeyManager::Instance()->mIsSetting;
        };
        return place == kLobby ? is_written_in() : Addressed()->Lives() && Addressed()->Ask(is_written_in);
    }

    // --- What may come. Each answers whether the keyboard has stayed.
    bool GoesOn(Place place, const std::string& text = "kx 1nb`") {
        const WindowHandle own = Desk().foreground;
        Write(text);
        made_room_ = made_room_ || (place == kTable && HasTurn());
        return made_room_ || (Desk().foreground == own && IsWrittenIn(place));
    }
    bool HasTurn() {
        return Window(1)->Ask([] { return GlobalFunctionPC::GetTableView()->Wants().kind == Want::Turn; });
    }
    // As far as the lobby knows. It is about to be lost, and so comes over a question, too.
    void Call(int window, Want::Kind kind) {
        Window(window)->Ask(
            [](int32 kind) {
                PCTableNetworkManager::Send(P_Window_Want_INFO_PC{kind, 9});
            },
            int32(kind));
    }
    bool AnotherTableCalls(Place place) {
        Call(2, Want::Turn);
        const bool goes_on = GoesOn(place) && Desk().stack.back() == Window(2)->handle;
        Call(2, Want::Nothing);
        return goes_on;
    }
    bool ATableOpensAndDies(Place place) {
        const int before = WindowCount();
        lobby::EnterRingGame(packets::_e_si_no::HO_NORMAL,
                             int32(sandbox::RingGameOptions().front()._gameOptionNo));
        bool goes_on = true;
        while (goes_on && WindowCount() == before) goes_on = GoesOn(place, "k");
        goes_on = goes_on && GoesOn(place, "kx 1nb` kx 1nb`");
        Windows().Kill(*Window(before + 1));
        return goes_on && GoesOn(place, "kx 1nb` kx 1nb`");  // the lobby offers the way back
    }
    bool TheLanguageChanges(Place place) {
        bool goes_on = true;
        for (const app::Language language : {app::Language::KO, app::Language::EN}) {
            app::RequestSettingChange("language", int(language));
            goes_on = goes_on && GoesOn(place);
        }
        return goes_on;
    }
    // What he writes in may have to make room.
    void HisOwnTableCalls() {
        constexpr auto kSet = [](table::InputController kind) {
            GlobalFunctionPC::GetTableView()->_inputController->SetControls(kind);
        };
        Window(1)->Ask(kSet, table::InputController::Action);
        Write("kx 1nb` kx 1nb`");
        Window(1)->Ask(kSet, table::InputController::None);
    }
    // The tables' windows end, and come back. He hasn't noticed yet.
    void TheLinkIsLost() {
        const auto ends = Window(1);
        CutLink();
        while (ends->Lives()) Write("kx");
        for (int seconds = 0; seconds < 15; ++seconds) Write("kx 1`");
    }

    // One field after another.
    void WriteAll(Place place);
    void WriteIn(const Field& field);

    bool made_room_ = false;  // for his own turn. He types on, and that must do nothing
};

void KeyboardTest::WriteIn(const Field& field) {
    const Place place = field.place;
    made_room_ = false;
    Use(place);
    Do(field.way, field.name, 20);
    ASSERT_TRUE(GoesOn(place));
    EXPECT_TRUE(AnotherTableCalls(place));
    EXPECT_TRUE(ATableOpensAndDies(place));
    EXPECT_TRUE(TheLanguageChanges(place));
    if (place == kTable) HisOwnTableCalls();
    TheLinkIsLost();
}

void KeyboardTest::WriteAll(Place place) {
    for (const Field& field : kFields) {
        if (field.place != place || !(field.always || table::InFull())) continue;
        SCOPED_TRACE(field.name);
        try {
            WriteIn(field);
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what() << ' ' << Shot(field.name)
                          << ShotOfDesktop(std::string(field.name) + "-all");
        }
        ui::PopupManager::Instance()->CloseAllPopup();
        for (int window = 1; window <= WindowCount(); ++window) {
            Window(window)->Ask([] { ui::PopupManager::Instance()->CloseAllPopup(); });
            GoToWindow(window);
            Do("wait 1\ntry _btnCancel");  // a buy-in
        }
        GoToLobby();
        Do("repeat 4\n wait 0.7\n try btn_DualType_Left\n try btn_single\nend\ntry _btnLobby\nwait 1");
    }
}

TEST_F(KeyboardTest, WhateverComesHeWritesOn) {
    OpenTables();
    for (const Place place : {kLobby, kTable, kMachine}) WriteAll(place);
}

// The chat takes the focus back for his next message, and steps aside at the same time.
TEST_F(KeyboardTest, WhoSendsAMessageInHisTurnPlaysOnByKeys) {
    OpenTables();
    GoToWindow(1);
    Do("until _btnOK\n try _btnEmptyState\n wait 0.5\nend\npress _btnOK\nwait 1\ntap 502 274\n"
       "press _buttonMessage\npress _inputField",
       "chat", 60);
    for (int i = 0; i < 300 && !HasTurn(); ++i) Write("a");
    ASSERT_TRUE(HasTurn());
    EXPECT_FALSE(Strike(engine::Key::Return)) << "it is sent";
    Wait(1);
    EXPECT_TRUE(Strike(engine::Key::X));
    EXPECT_TRUE(Until([this] { return !HasTurn(); }, 2));
}

// He has sent a message as another table came in front of the chat, and plays that by X.
TEST_F(KeyboardTest, AKeyForTheTableInFrontLeavesTheChatBehindIt) {
    OpenTables();
    GoToWindow(1);
    Do("tap 502 274\npress _buttonMessage\npress _inputField");
    const auto text = [this] {
        return Window(1)->Ask([] {
            const auto* field = dynamic_cast<engine::InputField*>(engine::Ui::Get().input.Focus().Get());
            return field ? field->Get() : std::string("no field");
        });
    };
    Write("gg");
    Strike(engine::Key::Return);
    Write("i");
    Call(2, Want::Turn);
    Wait(0.6);
    EXPECT_FALSE(Strike(engine::Key::X, "x"));
    EXPECT_EQ(text(), "ix");
    EXPECT_TRUE(Until([&] { return Desk().foreground == Window(2)->handle; }, 1.2));
    Wait(1);
    EXPECT_TRUE(Strike(engine::Key::X, "x"));
    EXPECT_EQ(text(), "i");
    Call(2, Want::Nothing);
}

// By a double click on "-", as by one on a result's "OK", he presses at whatever lies below.
TEST_F(KeyboardTest, ASecondClickOnAWindowThatGoesMeansNothingBelow) {
    OpenTables();
    for (const double pause : {0.1, 0.3}) {
        SCOPED_TRACE(pause);
        GoToWindow(1);
        ASSERT_TRUE(Sees("_btnMenu"));
        Wait(1);
        GoToWindow(2);
        Wait(1);
        Desk().Show(Window(2)->handle, ShowCommand::Minimize);
        Wait(pause);
        const auto clicks = [] {
            engine::UiInput& input = engine::Ui::Get().input;
            const auto menu = engine::World::Get().Find("_btnMenu");
            return menu && input.Ready(*menu);
        };
        EXPECT_FALSE(Window(1)->Ask(clicks));
        Wait(0.45);
        EXPECT_TRUE(Window(1)->Ask(clicks));
        Desk().Show(Window(2)->handle, ShowCommand::Restore);
    }
}

TEST_F(KeyboardTest, TheKeyboardGoesToTheTableInFrontOnceHeIsThrough) {
    OpenTables();
    const auto is_at = [&](int window) { return Desk().foreground == Window(window)->handle; };

    // By the key for the next table. That lies there already, and so takes the next key at once.
    GoToWindow(1);
    Wait(2);
    Strike(engine::Key::Tab);
    EXPECT_TRUE(is_at(2));
    EXPECT_TRUE(Strike(engine::Key::X));

    // While he sets a hot key, any may be the one that he wants.
    Use(kLobby);
    Do("press _btnETC\npress _btnSetting\npress tabKeys\npress hotkey_Fold/set_btn");
    Call(2, Want::Turn);
    Wait(1);
    EXPECT_EQ(Desk().stack.back(), Window(2)->handle);
    Do("strike X\nexpect in hotkey_Fold X");
    EXPECT_TRUE(Until([&] { return is_at(2); }, 2));
    Wait(0.5);
    Call(2, Want::Nothing);

    // What he presses after leaving a field isn't meant for what lies behind the table.
    Use(kLobby);
    Do("press _btnNews\npress tab_videos\npress _inputField_search\nwrite x");
    Call(2, Want::Turn);
    Wait(0.5);
    for (const engine::Key key : {engine::Key::Tab, engine::Key::Tab, engine::Key::Return})
        EXPECT_FALSE(Strike(key));
    EXPECT_TRUE(Until([&] { return is_at(2); }, 2));
}

}  // namespace
}  // namespace pc
