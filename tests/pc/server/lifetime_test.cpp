// How windows start, are let in, and end.
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/network_manager.h"
#include "pc/channel/link_server.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/lobby/server/window_launcher.h"
#include "pc/lobby/server/window_processes.h"
#include "pc/lobby/server/window_queues.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "tests/pc/server/server_fixture.h"

namespace pc {
namespace {

using namespace packets;
using testing::ElementsAre;
using testing::IsEmpty;

// The tests play the game server, the lobby and the table windows against each other. Watcher
// counts serve as numbered markers: one is sent to a session key with Watchers, and WatchersSeenBy
// tells which of them reached a window and in what order.
class LifetimeTest : public ServerTest {
protected:
    void Watchers(int64 count, int64 gcKey) {
        P_Watching_User_Cnt_INFO info;
        info.watching_user_cnt = count;
        Arrive(info, gcKey);
    }
    // The sandbox's own counts are far smaller.
    std::vector<int64> WatchersSeenBy(const FakeWindow& window) {
        std::vector<int64> counts;
        // Markers start at 1000, so a test that sends a smaller count will not find it here.
        for (const auto& info : window.Copies<P_Watching_User_Cnt_INFO>())
            if (info.watching_user_cnt >= 1000) counts.push_back(info.watching_user_cnt);
        return counts;
    }
};

TEST_F(LifetimeTest, AWindowIsToldWhatItNeedsAndThenGetsItsPacketsInOrder) {
    // No window exists yet, but P_Betting_Limit_INFO_PC is expected in the list below. What came
    // earlier has to be kept for windows that start later.
    Arrive(P_Betting_Limit_INFO{});
    FakeWindow& window = StartTable();
    EXPECT_EQ(window.arguments.role, app::MultiClientType::Table);
    EXPECT_EQ(window.arguments.port, PCLobbyNetworkManager::Port);
    EXPECT_GT(window.arguments.size.height, window.arguments.size.width);

    std::vector<int64> sent;
    // The argument is worked out before the vector grows, so the first marker is 1000 + 0, the
    // next 1001, and so on. emplace_back returns the new element, so what is sent and what is
    // recorded can't differ.
    const auto push = [&] { Watchers(sent.emplace_back(1000 + std::ssize(sent)), window.gcKey); };
    // Markers 1000 to 1024 are sent before the window is greeted and have to be held for it.
    Wait(1);
    while (sent.size() < 25) push();
    Wait(1);
    Greet(window);
    // A greeting alone doesn't open the direct way. If marker 1025 went straight out now, it would
    // overtake the 25 that still wait. After two seconds the queue has drained and 1026 needs no
    // queue.
    EXPECT_FALSE(Lobby().Queues().IsSendableToTable(window.gcKey));
    push();  // connected, but behind the others
    Wait(2);
    push();  // at once
    Frames();
    EXPECT_EQ(WatchersSeenBy(window), sent);

    Names heard = window.Heard();
    // This erases a range: the first P_Table_Enter_Start_INFO_PC and whatever was heard after it,
    // the markers included. What remains is the introduction, whose exact order is checked next.
    heard.erase(std::ranges::find(heard, "P_Table_Enter_Start_INFO_PC"), heard.end());
    EXPECT_THAT(
        heard,
        ElementsAre("P_Setting_Change_RES_PC", "P_Get_Balance_RES_PC", "P_Table_Wishes_INFO_PC",
                    "P_Table_Open_Delay_INFO_PC", "P_Account_Data_INFO_PC", "P_Config_INFO_PC",
                    "P_HotKey_Data_INFO_PC", "P_Get_Shop_Special_List_RES_PC", "P_Tournament_Data_INFO_PC",
                    "P_Chat_Bubble_String_INFO_PC", "P_Betting_Limit_INFO_PC", "P_Table_Count_INFO_PC",
                    "P_AllTable_Sitout_INFO_PC", "P_Get_Card_List_RES_PC", "P_Table_Display_Number_INFO_PC",
                    "P_SpinAndGo_INFO_PC"));
    EXPECT_EQ(window.Last<P_Account_Data_INFO_PC>()->_userNumber,
              app::AccountManager::Instance()->userNumber);
    EXPECT_THAT(window.Last<P_HotKey_Data_INFO_PC>()->_listHotkey, testing::Not(IsEmpty()));

    // Looks up the newest copy on each call, so the second use sees the update. There has to be at
    // least one copy, as back() on an empty vector is undefined; the list above has shown that the
    // balance came.
    const auto gold = [&] { return window.Copies<P_Get_Balance_RES>().back().data.gold; };
    const auto account = app::AccountManager::Instance();
    EXPECT_EQ(gold(), account->GetCurrency(_e_currency::gold));
    // Nothing is sent by hand here. The change of currency must by itself reach a window that is
    // already open.
    account->SetCurrency(_e_currency::gold, 12'345, 1'000);
    Frames();
    EXPECT_EQ(gold(), 12'345);
}

TEST_F(LifetimeTest, EightTablesStartOneAfterAnotherAndThereIsNoNinth) {
    // Keys are given out from 1 upwards, and a key is taken as soon as the table is asked for,
    // long before its window runs.
    for (int64 gcKey = 1; gcKey <= 8; ++gcKey) {
        ASSERT_EQ(AskForTable(), gcKey);
        Frames(15);
    }
    EXPECT_EQ(windows.size(), 1u);
    EXPECT_EQ(Lobby().GetEmptyTableIndex(), -1) << "those that wait for their windows count";

    Wait(5);
    EXPECT_EQ(windows.size(), 2u) << "without a handshake, the next one starts after five seconds";
    // The order matters: a window starts only when the one before it has been greeted or its five
    // seconds are over, so greeting index 2 first would find nothing to greet.
    for (int index = 0; index < 8; ++index) Greet(Started(index));
    Frames();
    // A set drops duplicates, so eight entries mean that no two records share a table number.
    std::set<uint32> numbers;
    for (const FakeWindow& window : windows) {
        EXPECT_EQ(window.Last<P_Table_Count_INFO_PC>()->_count, 8);
        EXPECT_EQ(window.Last<P_Table_Display_Number_INFO_PC>()->_displayNumber, window.gcKey);
        numbers.insert(RecordOf(window)->_tableNo);
    }
    EXPECT_EQ(numbers.size(), 8u) << "what came before a window started is in its record too";
    EXPECT_FALSE(numbers.contains(0));

    // windows[1] has key 2, so 2 becomes the free index. The window behind it keeps its key 3 but
    // is shown as number 2, and the count falls from 8 to 7.
    Kill(windows[1]);
    Frames();
    EXPECT_EQ(Lobby().GetEmptyTableIndex(), 2);
    EXPECT_EQ(windows[2].Last<P_Table_Display_Number_INFO_PC>()->_displayNumber, 2);
    EXPECT_EQ(windows[2].Last<P_Table_Count_INFO_PC>()->_count, 7);
}

TEST_F(LifetimeTest, ClosingAsksTheGameServerUnlessItIsDirect) {
    FakeWindow& first = OpenTable();
    FakeWindow& second = OpenTable();
    FakeWindow& third = OpenTable();
    Wait(10);
    // With false the close isn't direct: the window is asked with P_RelayDisconnected_REQ_PC and
    // lives until it has answered. The connection check sent right behind it must still get its
    // reply in the meantime.
    first.Send(P_Close_REQ_PC{first.gcKey, false, 1, first.process});
    first.Send(P_TableToLobby_Connect_Check_REQ_PC{first.gcKey});
    ASSERT_TRUE(Soon([&] { return first.Last<P_RelayDisconnected_REQ_PC>(); }));
    EXPECT_TRUE(first.Last<P_TableToLobby_Connect_Check_RES_PC>());
    EXPECT_TRUE(first.Lives());
    first.Send(P_RelayDisconnected_RES_PC{first.gcKey, false});
    EXPECT_TRUE(Soon([&] { return !first.Lives() && !HasSession(first.gcKey); }));

    // The packet names the third window's key and process but comes over the second one's
    // connection. The sender is what counts, so the second ends.
    second.Send(P_Close_REQ_PC{third.gcKey, true, 1, third.process});
    EXPECT_TRUE(Soon([&] { return !second.Lives() && !HasSession(second.gcKey); }));
    EXPECT_TRUE(third.Lives() && HasSession(third.gcKey)) << "a window can close nobody but itself";

    // While this window is starting, the third gets the reply to its forced close, but its end is
    // only expected once this one has been greeted.
    FakeWindow& starting = StartTable();
    third.Send(P_Force_Table_Close_REQ_PC{third.gcKey, third.process});
    EXPECT_TRUE(Soon([&] { return third.Last<P_Force_Table_Close_RES_PC>(); })) << "its end has to wait";
    Greet(starting);
    EXPECT_TRUE(Soon([&] { return !third.Lives() && !HasSession(third.gcKey); }));
}

TEST_F(LifetimeTest, AKilledWindowLeavesNothingForTheNextOneWithItsKey) {
    FakeWindow& victim = OpenTable();
    SitDown(victim);
    Kill(victim);
    // The victim was the first table, so its key is 1. The key must be free before the next table
    // starts, or that one would get 2.
    EXPECT_TRUE(Until([&] { return !HasSession(1); }, 1));

    FakeWindow& unborn = StartTable();
    ASSERT_EQ(unborn.gcKey, 1);
    // This marker waits for a window that dies before it connects. If the queue outlived the
    // window, the next holder of key 1 would receive 1111.
    Watchers(1111, 1);
    Wait(1);
    Kill(unborn);
    Frames();
    FakeWindow& next = Greet(StartTable());
    // Gives leftovers time to turn up, so that an empty list afterwards means something.
    Wait(2);
    EXPECT_EQ(next.gcKey, 1);
    EXPECT_EQ(next.Count("P_Table_Enter_Start_INFO_PC"), 1);
    EXPECT_THAT(WatchersSeenBy(next), IsEmpty());
}

TEST_F(LifetimeTest, WhatASeatedPlayerWantsWaitsForTheNextWindow) {
    FakeWindow& victim = OpenTable();
    SitDown(victim);
    victim.Send(P_Table_Wishes_INFO_PC{0, false, false, true, true});
    // The wishes must be in the record before the kill, or they would be lost with the window.
    ASSERT_TRUE(Soon([&] { return RecordOf(victim)->_takesOffExcess; }));
    // Read now, because the record goes with the window. Wishes are looked up by table number and
    // not by session key, so they are found whichever key the table gets next.
    const auto number = int32_t(RecordOf(victim)->_tableNo);
    Kill(victim);
    Frames();
    const auto wishes = table::TableInfoManager::Instance()->TakeWishes(number);
    EXPECT_TRUE(wishes.takes_off_excess && wishes.leaves_everywhere);
}

TEST_F(LifetimeTest, ATableThatWaitsBehindAnotherComesWhenThatDies) {
    FakeWindow& used = OpenTable();
    FakeWindow& waiting = OpenTable();
    used.Send(P_Window_Want_INFO_PC{table::Want::Turn, 15});
    ASSERT_TRUE(Soon([&] { return used.Count("P_Table_Focus_REQ_PC") == 1; }));
    waiting.Send(P_Window_Want_INFO_PC{table::Want::Turn, 15});
    // Waits until the server knows of the second want. Without this, a count of 0 could just mean
    // that the packet was still on its way.
    ASSERT_TRUE(Soon([&] { return RecordOf(waiting)->_want.Calls(); }));
    EXPECT_EQ(waiting.Count("P_Table_Focus_REQ_PC"), 0);

    // The first window never gave up its turn, so its death has to pass the focus on.
    Kill(used);
    EXPECT_TRUE(Soon([&] { return waiting.Count("P_Table_Focus_REQ_PC") == 1; }));
}

// Each part sets a different silence against its time limit; where a record is checked shortly
// before the limit, the wait must be neither too short nor endless.
TEST_F(LifetimeTest, NoWindowIsWaitedForWithoutEnd) {
    FakeWindow& deaf = OpenTable();
    Wait(10);
    CutRelays();
    ASSERT_TRUE(Until([&] { return deaf.Last<P_RelayDisconnected_REQ_PC>(); }, 1));
    // The window has been asked and doesn't answer. After four seconds its record must still be
    // there, and within two more it must be gone.
    Wait(4);
    EXPECT_TRUE(RecordOf(deaf));
    EXPECT_TRUE(Until([&] { return !RecordOf(deaf) && !HasSession(deaf.gcKey); }, 2)) << "it never answered";
    ASSERT_TRUE(Soon([&] { return !deaf.Lives(); }));

    // Unlike the first one, this table gets no ten seconds before the relays are cut. It is ended
    // without being asked.
    FakeWindow& young = OpenTable();
    CutRelays();
    EXPECT_TRUE(Soon([&] { return !young.Lives(); }));
    EXPECT_FALSE(young.Last<P_RelayDisconnected_REQ_PC>());

    FakeWindow& cut_off = OpenTable();
    // Only the connection ends here, the process still runs. The record has to go, the player is
    // told, and the process must be ended as well.
    cut_off.CloseLink();
    EXPECT_TRUE(Until([&] { return !RecordOf(cut_off) && !HasSession(cut_off.gcKey); }, 8));
    EXPECT_TRUE(Soon([&] { return Screen().ShowsText(engine::Terms::Text("pc_table_died")); }));
    ASSERT_TRUE(Soon([&] { return !cut_off.Lives(); }));

    FakeWindow& hung = StartTable();
    // This window never connects. It is still waited for at 59 seconds and given up by 61.
    Wait(59);
    EXPECT_TRUE(RecordOf(hung));
    EXPECT_TRUE(Until([&] { return !RecordOf(hung) && !HasSession(hung.gcKey); }, 2));
}

TEST_F(LifetimeTest, TheConnectionWatchEndsOnlyASilentWindow) {
    FakeWindow& silent = OpenTable();
    FakeWindow& awake = OpenTable();
    Lobby().Start(Lobby().DoCheckConnect());
    // Five rounds, each at most 21 seconds after the last. The silent window answers none of them
    // and has lost its record after the fifth.
    for (int checks = 1; checks <= 5; ++checks) {
        ASSERT_TRUE(
            Until([&] { return awake.Count("P_LobbyToTable_Connected_Check_REQ_PC") == checks; }, 21));
        // The reply carries the silent window's key and process. It must count for the connection
        // it came over; otherwise it would keep the silent window alive and let the awake one be
        // ended.
        awake.Send(P_LobbyToTable_Connected_Check_RES_PC{silent.gcKey, silent.process});
    }
    EXPECT_FALSE(RecordOf(silent));
    EXPECT_TRUE(RecordOf(awake));
    EXPECT_TRUE(Soon([&] { return Screen().ShowsText(engine::Terms::Text("pc_table_died")); }));
}

TEST_F(LifetimeTest, ATableWhoseWindowCantStartIsLeft) {
    // Starting a program that doesn't exist makes the launch itself fail, so no window ever
    // connects.
    LaunchWindow = [](ChildProcesses& children, auto arguments) {
        return children.Start("/nowhere", arguments);
    };
    harness::ExpectError("ExcuteTableProcess Fail !!!");
    table::PcLobby->mTotalLockListCount = 2;  // holds it back until it has been seen to connect
    const int64 gcKey = AskForTable();
    EXPECT_TRUE(Until([&] { return !HasSession(gcKey); }, 10));
    // The session has ended and its key is free for the next table.
    EXPECT_EQ(Lobby().GetEmptyTableIndex(), gcKey);
}

TEST_F(LifetimeTest, ATableThatEndsWhileItsWindowOpensIsntWaitedForInVain) {
    FakeWindow& window = StartTable();
    CutRelays();
    EXPECT_TRUE(Until([&] { return Screen().ShowsText(engine::Terms::Text("krv_cant_table")); }, 2));
    // The window connects after its table has already ended. It has to be closed then, not left
    // with nothing to show.
    Greet(window);
    EXPECT_TRUE(Soon([&] { return !window.Lives(); }));
}

TEST_F(LifetimeTest, AStrangerGetsNothingRebindsNothingAndHasNothingKilled) {
    FakeWindow& player = OpenTable();
    FakeWindow& starting = StartTable();
    const ConnectionId bound = RecordOf(player)->_connnectID;
    // The first token has the right length but was never given out; the second belongs to a window
    // that has already connected. Each is tried against a connected and a starting window, four
    // cases in all.
    for (const std::string& token : {std::string(kLaunchTokenSize, 'x'), player.token}) {
        for (const FakeWindow* victim : {&player, &starting}) {
            FakeWindow stranger(0, victim->arguments, token);
            stranger.Connect();
            // The stranger isn't one of the fixture's windows, so it is polled here; the comma
            // operator does that before each look at its state.
            ASSERT_TRUE(Soon([&] { return stranger.Poll(), stranger.IsConnected(); }));
            stranger.Send(Table_Connect_Complete_PC{victim->gcKey, victim->process, 1});
            stranger.Send(P_Force_Table_Close_REQ_PC{victim->gcKey, victim->process});
            EXPECT_TRUE(Soon([&] { return stranger.Poll(), stranger.lost; }));
            EXPECT_THAT(stranger.received, IsEmpty());
        }
    }
    EXPECT_TRUE(player.Lives() && starting.Lives());
    EXPECT_EQ(RecordOf(player)->_connnectID, bound);
    EXPECT_FALSE(RecordOf(starting)->_connectComplete);

    // One of our own children is believed no more than its token says.
    starting.Connect();
    // It is connected with its own token but hasn't said which window it is, so its comeback
    // request must have no effect and the broadcast must pass it by.
    ASSERT_TRUE(Soon([&] { return starting.IsConnected(); }));
    starting.Send(P_Comeback_AllTable_REQ_PC{});
    Frames();
    Lobby().BroadCast_P_SAVE_TABLE_REQ_PC();
    harness::ExpectError("Process Info is Null");
    // It now claims the player's key and process. The claim costs it the connection, and the
    // player's binding stays as it was.
    starting.Send(Table_Connect_Complete_PC{player.gcKey, player.process, 1});
    EXPECT_TRUE(Soon([&] { return starting.lost; }));
    EXPECT_THAT(starting.received, IsEmpty());
    EXPECT_EQ(RecordOf(player)->_connnectID, bound);
    EXPECT_EQ(player.Count("P_Comeback_AllTable_RES_PC"), 0) << "nothing counts before the handshake";
    EXPECT_EQ(player.Count("P_SAVE_TABLE_REQ_PC"), 1);
}

TEST_F(LifetimeTest, AfterALostLinkTheTablesAreRejoinedInNewWindows) {
    SitDown(OpenTable());
    SitDown(OpenTable());
    Wait(10);
    FakeWindow& starting = StartTable();
    // The third table needs its number in the records before the link is cut, or the list to
    // compare with would be one short.
    ASSERT_TRUE(Soon([&] { return Lobby().records.GetTableNumberList().size() == 3; }));
    const std::vector<int32> tables = Lobby().records.GetTableNumberList();
    CutLink();
    EXPECT_TRUE(
        Soon([&] { return windows[0].Last<Table_Disconnect>() && windows[1].Last<Table_Disconnect>(); }));
    EXPECT_TRUE(Soon([&] { return !starting.Lives(); })) << "it could never be told";

    // Dead windows stay in the list: 0 to 2 are the old ones, so the rejoined tables are 3 to 5.
    for (const int index : {3, 4, 5}) Greet(Started(index));
    Wait(2);
    EXPECT_FALSE(windows[0].Lives() || windows[1].Lives());
    EXPECT_THAT(Lobby().records.GetTableNumberList(), testing::UnorderedElementsAreArray(tables));
    for (const int index : {3, 4, 5}) EXPECT_EQ(windows[index].Count("P_Table_Enter_Start_INFO_PC"), 1);
    // Three tables are back, but the player had sat down at only two.
    EXPECT_EQ(Lobby().records.GetPlayTableCount(), 2);
}

TEST_F(LifetimeTest, ARejoinDoesntWaitForATableThatNeverConnects) {
    table::PcLobby->mTotalLockListCount = 2;
    AskForTable();
    // The locked table holds the launch back for at least four seconds. Within five more the lock
    // is given up, its count is 0 and the window starts.
    Wait(4);
    EXPECT_THAT(windows, IsEmpty());
    EXPECT_TRUE(Until([&] { return windows.size() == 1; }, 5));
    EXPECT_EQ(table::PcLobby->mTotalLockListCount, 0);
}

TEST_F(LifetimeTest, ALogoutEndsTheWindowsAndTheNextPlayerGetsNewOnes) {
    FakeWindow& before = OpenTable();
    session::NetworkManager::Instance()->Logout(true);
    EXPECT_TRUE(Soon([&] { return !before.Lives(); }));
    EnterLobby();

    LinkServer squatter([](std::string_view) { return std::nullopt; });
    const uint16_t taken = PCLobbyNetworkManager::Port;
    // First and last port are the same, so exactly the usual one is occupied. The window's
    // arguments must then name the higher port that the server found.
    squatter.Listen(taken, taken);
    FakeWindow& after = OpenTable();
    EXPECT_GT(after.arguments.port, taken);
}

TEST_F(LifetimeTest, ThereIsOneSlotWindowAndItsTitleIsOneArgument) {
    // Quotes, spaces, a semicolon and a variable would all be changed if the title went through a
    // shell or were split into words.
    const std::string title = "Lucky \"7\"; rm -r $HOME";
    Lobby().ExcuteSlotProcess(1052, 1052, title, 1);
    // A slot window is already open, so this second call must start nothing.
    Lobby().ExcuteSlotProcess(1043, 1043, "Second", -1);
    ASSERT_EQ(windows.size(), 1u);
    FakeWindow& slot = Greet(windows[0]);
    EXPECT_EQ(slot.arguments.role, app::MultiClientType::Slot);
    EXPECT_THAT(slot.arguments.slotTitle, testing::EndsWith("$HOME"));
    EXPECT_EQ(RecordOf(slot)->_tableName, title);
    EXPECT_EQ(Lobby().GetOpenedTableCount(), 0);

    // This window is connected, so it is told to close. It doesn't count as an open table, but it
    // does count as a slot until then.
    Lobby().CloseAllSlotTable();
    EXPECT_TRUE(Soon([&] { return slot.Last<P_SLOT_Close_INFO_PC>(); }));
    EXPECT_EQ(Lobby().records.GetOpenedSlotCount(), 0);
}

TEST_F(LifetimeTest, ASlotWindowThatNeverConnectedIsntLeftBehind) {
    Lobby().ExcuteSlotProcess(1052, 1052, "Closed", 1);
    Lobby().CloseAllSlotTable();
    EXPECT_TRUE(Soon([&] { return !windows[0].Lives(); })) << "it couldn't hear that it should close";

    Lobby().ExcuteSlotProcess(1043, 1043, "Hung", 1);
    // One second past the minute that a window gets to connect. A slot record left behind would
    // block the next machine.
    Wait(61);
    EXPECT_EQ(Lobby().records.GetOpenedSlotCount(), 0) << "or no other machine could be played";
}

TEST_F(LifetimeTest, WhatWasAskedWithoutALinkDoesntTakeALaterReply) {
    CutLink();
    ASSERT_TRUE(Until([] { return !session::NetworkManager::Instance()->IsLsConnected(); }, 1));
    // Sent while the link is down, so no reply to it can come. It must not stay in the list of
    // those waiting for one.
    session::Send(P_Set_Follower_REQ{});
    ASSERT_TRUE(Until([] { return !session::NetworkManager::Instance()->_relogin; }, 30));
    Wait(3);

    FakeWindow& window = OpenTable();
    // Keeps the sandbox from answering, so the reply sent by hand below is the only one. If the
    // earlier request still waited, it would take that reply and the window would count 0.
    Scenario("reply Set_Follower always never");
    harness::AllowError("Set_Follower");
    window.Ask(P_Set_Follower_REQ{}, window.gcKey);
    Frames();
    Arrive(P_Set_Follower_RES{});
    Frames();
    EXPECT_EQ(window.Count("P_Set_Follower_RES_PC"), 1);
}

}  // namespace
}  // namespace pc
