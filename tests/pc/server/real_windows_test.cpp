// The server with the program's own windows at its other end.
#include <gmock/gmock.h>

#include "lobby/model/table_entry.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/conversations.h"
#include "social/people/chat/friend_chat_popup.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

// Windows are numbered from 1, and a function given to Ask runs inside the window, where
// Instance() and World::Get() mean that window's own objects and not the lobby's. SitDown and
// PlayATurn go back to the lobby when done, so a test can drive the lobby right after them.
class RealWindowsTest : public harness::PcPlayTest {
protected:
    RealWindowsTest() {
        EnterLobby();
        Scenario("features off");
    }

    static int32 Option() { return int32(sandbox::RingGameOptions().front()._gameOptionNo); }
    WindowRecords& Records() { return PCLobbyNetworkManager::Instance()->records; }

    // The new window gets the next number: with one open, this waits until window 2 exists and has
    // a table. A failed ASSERT leaves only this helper, not the test that called it.
    void Open() {
        const int before = WindowCount();
        lobby::EnterRingGame(packets::_e_si_no::HO_NORMAL, Option());
        ASSERT_TRUE(Until([&] { return WindowCount() > before && TableIn(before + 1) != 0; }, 20));
    }
    // Gives 0 as long as the window has no table, which is what the waits in these tests look for.
    int32 TableIn(int window) {
        return Window(window)->Ask([] {
            const auto table = table::TableInfoManager::Instance()->GetTableInfo();
            return table ? int32(table->mNumber) : 0;
        });
    }
    // By the tables' numbers.
    std::map<int32, RECT> Places() {
        // Keyed by table because a rejoined table may come back under another window number. Call
        // this only when each window has its table: those without one would share the key 0 and
        // overwrite each other.
        std::map<int32, RECT> places;
        for (int window = 1; window <= WindowCount(); ++window)
            places[TableIn(window)] = Windows().desktop.windows.at(Window(window)->handle).rect;
        return places;
    }
    void SitDown(int window) {
        GoToWindow(window);
        // The empty seat is tried every half second until the OK button appears, so it doesn't
        // matter how long the table takes to be ready.
        Do("until _btnOK\n try _btnEmptyState\n wait 0.5\nend\nwait 0.5\npress _btnOK", "sit down", 30);
        GoToLobby();
    }
    void PlayATurn(int window) {
        GoToWindow(window);
        // Until it is the player's turn there are no action buttons; meanwhile the toggle for
        // joining directly is tried.
        Do("until _actionBtns\n try _toggleDirectJoin\n wait 0.3\nend\nwait 0.5\npress call/_actionBtns",
           "turn", 240);
        GoToLobby();
    }
};

TEST_F(RealWindowsTest, TheTablesAreRejoinedAfterALostLinkAndAfterARestart) {
    Open();
    Open();
    SitDown(1);
    SitDown(2);
    PlayATurn(1);
    const std::set<int32> tables{TableIn(1), TableIn(2)};
    ASSERT_EQ(tables.size(), 2u);
    // A cascade gives the two windows different tops. Without that, tables that came back in each
    // other's places could go unnoticed.
    PCLobbyNetworkManager::Instance()->TableSort(Table_Sort_Type::Cascade);
    Wait(2);
    const auto places = Places();
    ASSERT_NE(places.begin()->second.Top, places.rbegin()->second.Top);

    for (const bool restart : {false, true}) {
        // Held before the link is cut, because afterwards Window(1) and Window(2) mean the new
        // windows.
        const auto old_first = Window(1), old_second = Window(2);
        if (restart) {
            Restart();
            EnterLobby();
        } else {
            CutLink();
        }
        ASSERT_TRUE(Until([&] { return !old_first->Lives() && !old_second->Lives(); }, 20));
        // Two windows aren't enough: their tables must be known too, or the numbers and places
        // compared next would be those of table 0.
        ASSERT_TRUE(Until([&] { return WindowCount() == 2 && TableIn(1) != 0 && TableIn(2) != 0; }, 30));
        EXPECT_EQ((std::set{TableIn(1), TableIn(2)}), tables);
        EXPECT_EQ(Places(), places) << "each comes back where it was";
        Wait(1);
        EXPECT_EQ(Records().GetPlayTableCount(), 2);
    }

    // The screen is now smaller, with a work area that ends at 728. The remembered places may
    // reach beyond it, so a rejoined window has to be fitted in; one pixel over is allowed.
    Windows().desktop.monitors = {{{0, 0, 1366, 768}, {0, 0, 1366, 728}, MONITORINFOEX::kPrimary}};
    const auto old_first = Window(1), old_second = Window(2);
    CutLink();
    ASSERT_TRUE(Until([&] { return !old_first->Lives() && !old_second->Lives(); }, 20));
    ASSERT_TRUE(Until([&] { return WindowCount() == 2 && TableIn(1) != 0 && TableIn(2) != 0; }, 30));
    for (const auto& [table, place] : Places())
        EXPECT_LE(place.Bottom, 729) << "its buttons are at the bottom";
}

// The table's window, from which it was sent, ends with the link.
TEST_F(RealWindowsTest, AMessageThatALostLinkSwallowedComesBackInTheTablesNewWindow) {
    // Serves both for the first window and for the one that replaces it after the lost link, hence
    // the long wait for a table.
    const auto open_chat = [this] {
        ASSERT_TRUE(Until([&] { return WindowCount() == 1 && TableIn(1) != 0; }, 30));
        Wait(3);
        GoToWindow(1);
        Window(1)->Ask([] {
            ui::ShowFriendChatPopup(
                std::make_shared<const social::UserListInfo>(social::UserListInfo{._userNo = 1500}));
        });
        Wait(1);
    };
    // And empties the field.
    const auto typed = [this] {
        return Window(1)->Ask([] {
            const auto chat = ui::PopupManager::Instance()->Find<social::FriendChatPopup>();
            const auto field = chat->GetObject().GetBelow<engine::InputField>();
            const std::string text = field->Get();
            field->Set({});
            return text;
        });
    };
    sandbox::User& partner = Sandbox().GetUser(1500);
    Open();
    SitDown(1);
    // In the first round the message never reaches the partner; in the second it does and only the
    // reply is missing. The window sees the same in both.
    for (const bool arrives : {false, true}) {
        open_chat();
        Scenario("reply Chatting_Send never");
        Do("press _inputField\ntype Good game!\npress _btnSend\nwait 0.5");
        EXPECT_EQ(typed(), "");
        // A reference to the partner's stored conversation, so clearing it undoes the delivery. It
        // also leaves the list empty for the second round, which again expects exactly one
        // message.
        auto& messages = sandbox::ConversationOf(partner, Player().number).messages;
        ASSERT_EQ(messages.size(), 1u);
        if (!arrives) messages.clear();
        const auto window = Window(1);
        GoToLobby();
        CutLink();
        ASSERT_TRUE(Until([&] { return !window->Lives(); }, 20));
        open_chat();
        // A lost message returns to the field to be sent again. One that arrived must not, or the
        // partner would get it twice.
        EXPECT_EQ(typed(), arrives ? "" : "Good game!");
        Do("press _btnCloseChat");
        GoToLobby();
    }
}

TEST_F(RealWindowsTest, AWindowGoesByTheServersClock) {
    const auto is_behind = [] {
        const engine::Clock& clock = engine::World::Get().clock;
        return clock.ServerUtcTicks() - clock.UtcTicks();
    };
    // A tick is 100 nanoseconds: 3,600 seconds times 10,000,000 make 36,000,000,000.
    constexpr int64 kAnHour = 36'000'000'000;
    engine::Clock& clock = engine::World::Get().clock;
    // Set before the window opens, so the window has to learn the difference as it starts.
    clock.SetServerUtcTicks(clock.UtcTicks() + kAnHour);
    Open();
    EXPECT_EQ(Window(1)->Ask(is_behind), kAnHour);
}

TEST_F(RealWindowsTest, SeveralTablesOpenTogetherAndAllAreDifferent) {
    packets::_s_p_group_view_data group{.game_option_No = Option(), .si_no = packets::_e_si_no::HO_NORMAL};
    ASSERT_TRUE(lobby::EnterGroup(group, 4));
    ASSERT_TRUE(Until([&] { return WindowCount() == 4; }, 4));
    ASSERT_TRUE(Until([&] { return TableIn(4) != 0; }, 4));
    Wait(1);
    EXPECT_EQ(Windows().desktop.foreground, Window(1)->handle) << "the others stay behind the first";
    EXPECT_EQ(Windows().desktop.stack.back(), Window(1)->handle);
    std::set<int32> lefts;
    // Four different left edges also prove four different tables, since two windows at one table
    // would share an entry in Places.
    for (const auto& [table, place] : Places()) lefts.insert(place.Left);
    EXPECT_EQ(lefts.size(), 4u) << "four tables, and none hides another whole";
}

TEST_F(RealWindowsTest, AWindowMovesToAnotherTableAndEndsWithItsSession) {
    // When eight tables are rejoined, the old windows still hold the first eight keys.
    for (int64 gcKey = 1; gcKey < 16; ++gcKey)
        session::NetworkManager::Instance()->tables.SetTableDataInfo(gcKey, {});
    Open();
    // Keys 1 to 15 are taken, so the window must have got 16. The move request below relies on
    // that number.
    ASSERT_TRUE(Records().GetTable(16));
    Wait(11);
    const int32 before = TableIn(1);
    const auto window = Window(1);
    // The request is sent from inside the window, so it takes the way through the lobby's server
    // that a player's own move would take.
    window->Ask(
        [](int32 option) {
            packets::P_RingGame_Table_Move_GS_Info_REQ move;
            move.si_no = packets::_e_si_no::HO_NORMAL;
            move.gameOptinNo = option;
            move.relay_client_key = 16;
            session::Send(move);
        },
        Option());
    Wait(6);
    ASSERT_TRUE(window->Lives());
    EXPECT_NE(TableIn(1), before);
    // The same window has a new table, and the records must follow: exactly the new number, with
    // the old one gone.
    EXPECT_THAT(Records().GetTableNumberList(), testing::ElementsAre(TableIn(1)));
    // Sitting down and playing a turn shows that packets still find their way in both directions
    // after the move.
    SitDown(1);
    PlayATurn(1);

    CutRelays();
    EXPECT_TRUE(Until([&] { return !window->Lives(); }, 2));
}

}  // namespace
}  // namespace pc
