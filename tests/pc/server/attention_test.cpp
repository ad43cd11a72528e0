// Which table gets the player and his keyboard.
#include "app/hot_keys.h"
#include "commands/boxes.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/server/lobby_views.h"
#include "table/model/pc_tables.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/pc/server/server_fixture.h"
#include "ui/openers/games.h"

namespace pc {
namespace {

using table::Want;

// Plays the table windows towards a real lobby: they send the link's messages, and the outcome is
// read from the simulated desktop and from the requests that each window got. Keyboard and Calls
// number tables from 1 in the order of opening, while `windows` is indexed from 0, so windows[2]
// is table 3.
class AttentionTest : public ServerTest {
protected:
    // The player has clicked into the first of them.
    void Open(int count) {
        while (count-- > 0) OpenTable();
        Click(windows[0]);
    }
    void Click(FakeWindow& window) {
        // Acts on the desktop directly, as a click would, and leaves it to the lobby to notice
        // within the wait.
        Windows().BringToFront(window.handle);
        Wait(0.1);
    }
    // Returns once the lobby's record shows this kind of want. If the record showed the same kind
    // before, that proves nothing about the new message; tests that repeat a kind use Send.
    void Tell(FakeWindow& window, Want::Kind kind, float left = P_Window_Want_INFO_PC::kNoClock) {
        window.Send(P_Window_Want_INFO_PC{kind, left});
        ASSERT_TRUE(Soon([&] { return RecordOf(window)->_want.kind == kind; }));
    }
    void Report(FakeWindow& window, bool writes) {
        window.Send(
            P_Window_State_INFO_PC{._width = 500, ._height = 800, ._isFocus = true, ._isWriting = writes});
        ASSERT_TRUE(Soon([&] {
            // A window that has not reported yet has no state, so this also waits for the first
            // report.
            const auto& state = RecordOf(window)->_windowState;
            return state && state->is_written_in == writes;
        }));
    }
    void WriteInLobby(bool writes) {
        app::HotKeyManager::Instance()->mIsSetting = writes;  // as good as a field
        Wait(0.1);
    }
    // The number of the table that has it, from 1; 0 for the lobby.
    int Keyboard() {
        // Gives a change that is under way time to arrive. Each call thus moves the clock by 0.2
        // s, which counts towards the time limits in the tests.
        Wait(0.2);
        for (size_t i = 0; i < windows.size(); ++i)
            if (Windows().desktop.foreground == windows[i].handle) return int(i) + 1;
        // -1 means that neither a table nor the lobby has it; tests set the foreground to 0 to
        // stand for another program.
        return Windows().desktop.foreground == PCLobbyWindow::Instance()->GetHandle() ? 0 : -1;
    }
    // A table's own process raises it.
    int Calls(int number) { return windows[size_t(number - 1)].Count("P_Table_Focus_REQ_PC"); }
};

TEST_F(AttentionTest, TurnsThatComeTogetherAreShownOneAfterAnother) {
    Open(3);
    // Table 2 has 14 seconds and table 3 has 13. Both are sent before any time passes, so the
    // order of sending can't decide.
    for (int i : {1, 2}) windows[i].Send(P_Window_Want_INFO_PC{Want::Turn, float(15 - i)});
    EXPECT_EQ(Keyboard(), 3) << "it has less time left";
    Wait(3);
    EXPECT_EQ(Keyboard(), 3) << "he is deciding there";
    Tell(windows[0], Want::Question, 5);
    EXPECT_EQ(Keyboard(), 3);
    EXPECT_TRUE(windows[0].Last<P_Player_Wanted_INFO_PC>()->_isWanted);
    Tell(windows[2], Want::Nothing);
    // The offer has less than 5 seconds left and table 2's turn about 10, so the offer comes first
    // though it was told later.
    EXPECT_EQ(Keyboard(), 1) << "an offer's clock runs too";
    Wait(2);
    Tell(windows[0], Want::Result);
    // A result holds the keyboard for a while after it was told: still at about 2.2 seconds, and
    // no longer at about 2.9.
    Wait(2);
    EXPECT_EQ(Keyboard(), 1) << "he is reading it";
    Wait(0.5);
    EXPECT_EQ(Keyboard(), 2);
    Tell(windows[1], Want::Nothing);
    EXPECT_EQ(Keyboard(), 2);
    Tell(windows[2], Want::Result);
    EXPECT_EQ(Keyboard(), 3) << "it came while he was elsewhere";
    // He leaves before the result's time is up, and it must not pull him back.
    Click(windows[1]);
    EXPECT_EQ(Keyboard(), 2) << "and is shown once";
    EXPECT_FALSE(windows[0].Last<P_Player_Wanted_INFO_PC>()->_isWanted);
}

TEST_F(AttentionTest, TablesThatAreOpenedTogetherStayBehindTheFirstHoweverSlowlyTheyStart) {
    // All three are asked for before one has started, so they belong together even though their
    // windows appear four seconds apart.
    for (int i = 0; i < 3; ++i) AskForTable();
    for (int i = 0; i < 3; ++i) {
        Wait(4);
        Report(Greet(Started(i)), false);
        EXPECT_EQ(Keyboard(), 1);
    }
}

TEST_F(AttentionTest, TheNextTurnAtATableMayFollowAtOnce) {
    Open(2);
    Tell(windows[0], Want::Turn, 15);
    Wait(2);
    Tell(windows[1], Want::Turn, 9);
    // He has answered, and goes to the other table himself before his next turn at the first is reported.
    windows[0].Send(P_Window_Want_INFO_PC{Want::Turn, 15});
    // The turn above was sent without waiting for the record, which says Turn already from the
    // first one. The click thus comes while the message may still be on its way.
    Click(windows[1]);
    Wait(1);
    Tell(windows[1], Want::Nothing);
    EXPECT_EQ(Keyboard(), 1);
}

TEST_F(AttentionTest, WhileHeWritesAllComesWithoutTheKeyboardWhichFollowsThen) {
    Open(3);
    const auto knows = [&](int i) { return *windows[i].Last<P_Player_Wanted_INFO_PC>(); };
    Report(windows[0], true);
    Tell(windows[0], Want::Box);  // he has opened a message there
    Tell(windows[1], Want::Turn, 15);
    Wait(1);
    // Table 2 has been called forward once, yet the keyboard is still where he types.
    EXPECT_EQ(std::pair(Keyboard(), Calls(2)), std::pair(1, 1));
    EXPECT_TRUE(knows(0)._isBehind && !knows(0)._isWriting);
    EXPECT_TRUE(!knows(1)._isBehind && knows(1)._isWriting) << "the pointer must not bring it";
    Tell(windows[0], Want::Nothing);
    Report(windows[0], false);
    EXPECT_EQ(Keyboard(), 2);
    EXPECT_FALSE(knows(0)._isBehind || knows(1)._isWriting);

    // He may as well click where he is writing.
    Tell(windows[1], Want::Nothing);
    Report(windows[1], true);
    Tell(windows[2], Want::Question, 15);
    EXPECT_EQ(Calls(3), 1);
    // The click into the window where he writes brings it back on top of table 3, which had come
    // over it.
    windows[1].Send(P_Window_Used_INFO_PC{windows[1].gcKey});
    EXPECT_TRUE(Soon([&] { return Windows().desktop.stack.back() == windows[1].handle; }));
    EXPECT_EQ(Keyboard(), 2);

    // Its window may go while he writes. Whoever has the keyboard then must know that he types on.
    windows[0].Send(P_Window_State_INFO_PC{});
    Windows().desktop.foreground = 0;
    Kill(windows[1]);
    // Two frames and not a call of Keyboard, which would let 0.2 seconds pass: the word must be
    // out at once. It lapses within the 1.2 seconds below.
    Frames(2);
    EXPECT_TRUE(knows(2)._isWriting);
    Wait(1.2);
    EXPECT_FALSE(knows(2)._isWriting);
}

TEST_F(AttentionTest, ATableThatIsRefusedTheKeyboardHoldsUpNobody) {
    Open(3);
    // A window that is missing from the stack can't be brought to the front here, which stands for
    // the system's refusal.
    std::erase(Windows().desktop.stack, windows[1].handle);
    Tell(windows[1], Want::Turn, 10);
    Tell(windows[2], Want::Turn, 15);
    // Table 2 has less time and is tried first, so for the moment nobody moves. A second later
    // table 3 gets its chance.
    EXPECT_EQ(Keyboard(), 1);
    Wait(1);
    EXPECT_EQ(Keyboard(), 3);
    // Once it can be raised, its turn is still remembered.
    Windows().desktop.stack.push_back(windows[1].handle);
    Tell(windows[2], Want::Nothing);
    EXPECT_EQ(Keyboard(), 2);
}

// On a busy machine, the keyboard may be on its way for seconds, and no window reports it.
TEST_F(AttentionTest, AKeyboardThatComesLateLeavesNoTurnBehind) {
    Open(3);
    std::erase(Windows().desktop.stack, windows[1].handle);
    Tell(windows[1], Want::Turn, 10);
    Wait(0.2);
    // Nobody has the keyboard while it is on its way to table 2.
    Windows().desktop.foreground = 0;
    Tell(windows[2], Want::Turn, 15);
    Wait(2.5);
    Tell(windows[1], Want::Nothing);
    // By now the turn at table 2 is over. The click plays the keyboard's late arrival there, and
    // it must be sent on to table 3, whose turn still runs.
    Windows().desktop.stack.push_back(windows[1].handle);
    Click(windows[1]);
    EXPECT_EQ(Keyboard(), 3) << "he was led away from it";
}

TEST_F(AttentionTest, WhoLeavesATableThatHeHasSeenIsLeftAloneUntilHeHasAnsweredAnother) {
    Open(3);
    Tell(windows[1], Want::Turn, 15);
    ASSERT_EQ(Keyboard(), 2);
    Wait(1);
    Click(windows[0]);
    EXPECT_EQ(Keyboard(), 2) << "he may have pressed before it took presses, and not seen that it didn't";
    // About 1.2 seconds after the table came, leaving it was undone. With this wait, the same
    // click counts as his choice.
    Wait(1.5);
    Click(windows[0]);
    Wait(1);
    EXPECT_EQ(Keyboard(), 1);
    // Answering at another table ends his choice to stay away: afterwards he is led back to table
    // 2, whose turn is still open.
    Tell(windows[2], Want::Turn, 15);
    ASSERT_EQ(Keyboard(), 3);
    Tell(windows[2], Want::Nothing);
    EXPECT_EQ(Keyboard(), 2);
}

TEST_F(AttentionTest, WhatOpensOrIsToldDuringADecisionWaits) {
    Open(2);
    Tell(windows[0], Want::Turn, 15);
    FakeWindow& opened = OpenTable();
    Report(opened, false);
    int told = 0;
    // The function is called when the lobby is shown, so `told` tells whether the news have come.
    Lobby().attention.CallLobby([&] { ++told; });
    Wait(2);
    EXPECT_EQ(Keyboard(), 1);
    // This want has no kind, just _plays, and that alone holds back both the new table and the
    // lobby.
    windows[0].Send(P_Window_Want_INFO_PC{._left = P_Window_Want_INFO_PC::kNoClock, ._plays = true});
    Wait(2);
    EXPECT_EQ(std::pair(Keyboard(), told), std::pair(1, 0)) << "his all-in is played out";
    Tell(windows[0], Want::Nothing);
    Wait(1.5);
    // The lobby's news go before the table that was opened meanwhile, and that table then loses
    // its claim to be shown as new.
    EXPECT_EQ(std::pair(Keyboard(), told), std::pair(0, 1)) << "the lobby has news";
    EXPECT_FALSE(RecordOf(opened)->_visit.is_new);

    // He hasn't gone there himself, and will want to go on by keys.
    Tell(windows[1], Want::Turn, 15);
    EXPECT_EQ(Keyboard(), 2);
    Tell(windows[1], Want::Nothing);
    Wait(1);
    // He was led to table 2 and did not click into it, so a table that opens now, the fourth,
    // still comes forward.
    Report(OpenTable(), false);
    EXPECT_EQ(Keyboard(), 4);
}

TEST_F(AttentionTest, TheLobbyStaysBehindOnceItsNewsHaveGone) {
    Open(1);
    Tell(windows[0], Want::Turn, 15);
    commands::Tell("The link is lost");
    Lobby().attention.CallLobby();
    Wait(2);
    // The box is closed while the turn still runs. When the turn ends, the call made above has
    // lost its reason, and the lobby must not come.
    ui::PopupManager::Instance()->CloseAllMsgPopup();
    Tell(windows[0], Want::Nothing);
    Wait(3);
    EXPECT_EQ(Keyboard(), 1);
}

TEST_F(AttentionTest, AfterALostLinkThePlayerGoesOnWhereHeWas) {
    SitDown(OpenTable());
    SitDown(OpenTable());
    // Compares by table number, since the tables get new windows once the link is back.
    const auto in_front = [&] {
        const int number = Keyboard();
        return number == 0 ? 0 : RecordOf(windows[size_t(number - 1)])->_tableNo;
    };
    for (const int back : {1, 2, 0}) {
        // The two restarted tables are added behind the old ones, so the current pair is the last
        // two: with four windows and back = 2, this is windows[2], the first of the second pair.
        const size_t open = windows.size();
        Windows().BringToFront(back == 0 ? PCLobbyWindow::Instance()->GetHandle()
                                         : windows[open - size_t(back)].handle);
        Wait(0.2);
        const uint32_t before = in_front();
        CutLink();
        for (const size_t index : {open, open + 1}) Report(Greet(Started(int(index))), false);
        Wait(3);
        EXPECT_EQ(in_front(), before) << back;
    }
}

TEST_F(AttentionTest, ATurnThatWouldBeLostComesOverAQuestionAndLeadsBack) {
    Open(2);
    Tell(windows[0], Want::Box);
    Tell(windows[1], Want::Turn, 15);
    Wait(3);
    // An open box holds off a turn at first. About 6 seconds after the turn began, with some 9
    // left of 15, the turn comes over it.
    EXPECT_EQ(Keyboard(), 1) << "he may have answered by then";
    Wait(3);
    EXPECT_EQ(Keyboard(), 2);
    Tell(windows[1], Want::Nothing);
    EXPECT_EQ(Keyboard(), 1);
    // Table 2's turn has less time, but he is already deciding at table 1, and a turn is not
    // interrupted for another turn as it was for the box.
    Tell(windows[0], Want::Turn, 9);
    Tell(windows[1], Want::Turn, 5);
    EXPECT_EQ(Keyboard(), 1) << "a turn gives way to none";
}

TEST_F(AttentionTest, OthersNewsAreToldWhereThePlayerIsAndRaiseNothing) {
    Open(2);
    Click(windows[1]);
    const auto jackpot = [&](int i) { return windows[i].Count("P_RingGame_Jackpot_Winner_Prize_INFO_PC"); };
    // The winner is another player, so the message goes to the table that he has in front of him,
    // and to no other.
    Scenario(R"(push RingGame_Jackpot_Winner_Prize_INFO {"table_no":7,"user_no":77})");
    EXPECT_EQ(Keyboard(), 2);
    EXPECT_EQ(std::pair(jackpot(0), jackpot(1)), std::pair(0, 1));
    Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
    Wait(0.1);
    Scenario(R"(push RingGame_Jackpot_Winner_Prize_INFO {"table_no":7,"user_no":77})");
    EXPECT_EQ(Keyboard(), 0);
    // Still the one from before: with the lobby in front, no table is told.
    EXPECT_EQ(jackpot(0) + jackpot(1), 1);
}

TEST_F(AttentionTest, AQuestionInTheLobbyComesBackUntilItIsAnswered) {
    Open(2);
    Tell(windows[0], Want::Turn, 15);
    int answers = 0;
    commands::Ask("Back to the table?", [&](bool) { ++answers; });
    Lobby().attention.CallLobby();
    Wait(1);
    Tell(windows[0], Want::Nothing);
    Wait(1);
    ASSERT_EQ(Keyboard(), 0);
    // The box has just come back to the front, and its button can't be pressed yet.
    EXPECT_THROW(Press("btn_DualType_Right", 0.1), std::runtime_error) << "it was meant for the table";
    Wait(2);
    Tell(windows[1], Want::Turn, 15);
    ASSERT_EQ(Keyboard(), 2);
    Tell(windows[1], Want::Nothing);
    // The question is still open, so the lobby returns after this turn as well. Once answered, it
    // no longer does, and he stays at table 2 below.
    Wait(1.5);
    EXPECT_EQ(Keyboard(), 0);
    Press("btn_DualType_Right");
    EXPECT_EQ(answers, 1);
    Wait(1);
    Tell(windows[1], Want::Turn, 15);
    Wait(1);
    Tell(windows[1], Want::Nothing);
    EXPECT_EQ(Keyboard(), 2);
}

TEST_F(AttentionTest, NoKeyForATableAnswersTheLobbysQuestionBeneathIt) {
    Open(2);
    const WindowHandle lobby = PCLobbyWindow::Instance()->GetHandle();
    Windows().BringToFront(lobby);
    Wait(0.2);
    // Asks whether to close, and the message below then covers the question. The lobby must come
    // back for the question even though it isn't the topmost box.
    SendWindowMessage(WindowMessage::Close);   // "Your tables close with the game"
    commands::Tell("You have a new message");  // over it
    Wait(1);
    Tell(windows[0], Want::Turn, 15);
    EXPECT_EQ(Keyboard(), 1);
    Tell(windows[0], Want::Nothing);
    Wait(1.5);
    EXPECT_EQ(Keyboard(), 0) << "he hasn't answered it";
}

// With the lobby on another monitor, Return is for the box there, and not for the table that has come.
TEST_F(AttentionTest, ABoxThatHeGoesOnSeeingKeepsTheKeyboard) {
    Open(2);
    for (FakeWindow& window : windows) {
        Report(window, false);
        Click(window);
    }
    const auto lobby = PCLobbyWindow::Instance();
    for (const bool covers : {false, true}) {
        SCOPED_TRACE(covers);
        const RECT place = lobby->GetRect();
        // A table either lies exactly over the lobby or begins at its right edge, where the box
        // remains in view.
        const int32 left = covers ? place.Left : place.Right;
        windows[1].Send(P_Window_State_INFO_PC{left, place.Top, place.Width(), place.Height()});
        Windows().BringToFront(lobby->GetHandle());
        Wait(0.2);
        for (const char* text : {"You have a new message", "Your coupon's reward lies in your inbox"})
            commands::Tell(text);
        Wait(1);
        // The count goes on from one round to the next, so what matters is the one call more.
        const int calls = Calls(2);
        Tell(windows[1], Want::Turn, 15);
        Wait(1);
        EXPECT_EQ(Keyboard(), covers ? 2 : 0);
        EXPECT_EQ(Calls(2), calls + 1) << "it comes in any case";
        // Runs just where the box stays visible. Two messages are open: after the first Return one
        // is left (others = 1), after the second none, and then the table gets the keyboard.
        for (int others = 1; !covers && others >= 0; --others) {
            EXPECT_EQ(Keyboard(), 0) << "one still waits";
            engine::Ui::Get().input.Feed(engine::KeyEvent{engine::Key::Return});
            Wait(0.1);
            engine::Ui::Get().input.Feed(engine::KeyEvent{engine::Key::Return, false});
            Wait(1);
            EXPECT_EQ(ui::PopupManager::Instance()->IsShowInstantiatePopup(), others > 0)
                << "and the boxes take its keys";
        }
        EXPECT_EQ(Keyboard(), 2);
        Tell(windows[1], Want::Nothing);
        ui::PopupManager::Instance()->CloseAllMsgPopup();
        Wait(2);
    }
}

TEST_F(AttentionTest, ABoxKeepsNobodyFromPlayingByKeys) {
    Open(1);
    const RECT place = PCLobbyWindow::Instance()->GetRect();
    const auto strike = [this](engine::Key key) {
        // Press and release with a wait after each; the result is where the keyboard is
        // afterwards.
        for (const bool down : {true, false}) {
            engine::Ui::Get().input.Feed(engine::KeyEvent{key, down});
            Wait(0.1);
        }
        return Keyboard();
    };
    for (const bool again : {false, true}) {
        SCOPED_TRACE(again);
        windows[0].Send(P_Window_State_INFO_PC{place.Right, place.Top, place.Width(), place.Height()});
        Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
        Wait(0.2);
        commands::Ask("Sign out?", [](bool) {});
        Wait(1);
        Tell(windows[0], Want::Turn, 15);
        Wait(1);
        EXPECT_EQ(Keyboard(), 0);
        EXPECT_EQ(strike(engine::Key::Tab), 0) << "to the box's next button";
        // Tab belongs to the box, as it moves between its buttons. X is no key for the box, so the
        // keyboard goes over to the table whose turn it is.
        EXPECT_EQ(strike(engine::Key::X), 1);
        Tell(windows[0], Want::Nothing);
        ui::PopupManager::Instance()->CloseAllMsgPopup();
        Wait(2);
    }
}

// Whatever lay below gets the second half of a double click.
TEST_F(AttentionTest, AllHearOfAWindowThatHasGone) {
    Open(3);
    const auto gone = [this] {
        Wait(0.1);
        const auto* told = windows[0].Last<P_Player_Wanted_INFO_PC>();
        // Before the first such message nothing has been told, which counts as none gone.
        return told ? told->_windowsGone : 0;
    };
    auto& desktop = Windows().desktop;
    EXPECT_EQ(gone(), 0);
    // Minimizing counts as going, and restoring changes nothing. Closing a table and minimizing
    // the lobby count as well.
    desktop.Show(windows[1].handle, ShowCommand::Minimize);
    EXPECT_EQ(gone(), 1);
    desktop.Show(windows[1].handle, ShowCommand::Restore);
    EXPECT_EQ(gone(), 1);
    Kill(windows[2]);
    ASSERT_TRUE(Soon([&] { return !RecordOf(windows[2]); }));
    EXPECT_EQ(gone(), 2);
    desktop.Show(PCLobbyWindow::Instance()->GetHandle(), ShowCommand::Minimize);
    EXPECT_EQ(gone(), 3);
}

TEST_F(AttentionTest, OnlyAQuestionGoesOnWaitingForHim) {
    Open(1);
    const auto lobby = PCLobbyWindow::Instance();
    const RECT place = lobby->GetRect();
    // "You are registered", and "Give up your seat?"
    constexpr std::pair<int, bool> kPanels[] = {{1, false}, {3, true}};
    for (const bool covers : {false, true}) {
        windows[0].Send(P_Window_State_INFO_PC{covers ? place.Left : place.Right, place.Top, place.Width(),
                                               place.Height()});
        for (const auto& [panel, asks] : kPanels) {
            SCOPED_TRACE(fmt::format("covers {}, asks {}", covers, asks));
            Windows().BringToFront(lobby->GetHandle());
            Wait(0.2);
            ui::Show_MTT_ConfirmPopup(panel, 7, "Quick Cup", false, 0, false, ui::OnRefresh());
            Wait(6);
            Tell(windows[0], Want::Turn, 15);
            Wait(1);
            // A box keeps the keyboard during a turn if it asks something and no table covers it;
            // of the four rounds this is one.
            EXPECT_EQ(Keyboard(), asks && !covers ? 0 : 1);
            Tell(windows[0], Want::Nothing);
            Wait(2);
            // After the turn, the lobby is in front for a question in either place, while a mere
            // notice leaves him at the table.
            EXPECT_EQ(Keyboard(), asks ? 0 : 1);
            ui::PopupManager::Instance()->CloseAllPopup();
            Wait(1);
        }
    }
}

TEST_F(AttentionTest, AQuestionThatHeHasLeftStaysWhereItIs) {
    Open(1);
    const WindowHandle lobby = PCLobbyWindow::Instance()->GetHandle();
    const RECT place = PCLobbyWindow::Instance()->GetRect();
    // Puts the table beside the lobby or over it, and leaves the lobby in front.
    const auto place_table = [&](int32 left) {
        windows[0].Send(P_Window_State_INFO_PC{left, place.Top, place.Width(), place.Height()});
        Windows().BringToFront(lobby);
        Wait(0.2);
    };
    const auto ask = [] {
        ui::PopupManager::Instance()->CloseAllPopup();
        ui::Show_MTT_ConfirmPopup(3, 7, "Quick Cup", false, 0, false, ui::OnRefresh());
    };
    // One turn, for which he clicks into the table himself, and then 2 seconds for the lobby to
    // come back or not.
    const auto play = [&] {
        Tell(windows[0], Want::Turn, 15);
        Click(windows[0]);
        Tell(windows[0], Want::Nothing);
        Wait(2);
        return Keyboard();
    };
    place_table(place.Right);
    ask();
    EXPECT_EQ(play(), 1) << "he goes on seeing it, and plays by keys";
    place_table(place.Left);
    // Covered by the table, the question is out of his sight, so he is led back to it.
    EXPECT_EQ(play(), 0);
    // Now the lobby has been in front for more than 4 seconds with the question in view. Leaving
    // it after that counts as his decision.
    Wait(4);
    EXPECT_EQ(play(), 1) << "he had time to answer";
    place_table(place.Left);
    // Replaces the question by a new one, since the lobby no longer comes back for the old.
    ask();
    Windows().desktop.foreground = 0;
    EXPECT_EQ(play(), 1) << "he had gone to another program";
}

// His turns leave him no more than two seconds at a time.
TEST_F(AttentionTest, AQuestionThatHePlaysOnBesideComesNoMore) {
    Open(1);
    Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
    Wait(0.2);
    Do("press _btnETC\npress _btnSetting\npress tabAccount\npress _gologout\nexpect widget "
       "btn_DualType_Right");
    // The number of the last turn after which the lobby came back, from 1. If it comes after turns
    // 1 and 2 and then stays away, this is 2.
    int came = 0;
    for (int turn = 0; turn < 8; ++turn) {
        Tell(windows[0], Want::Turn, 15);
        Wait(1);
        EXPECT_EQ(Keyboard(), 1);
        Tell(windows[0], Want::Nothing);
        Wait(2.5);
        came = Keyboard() == 0 ? turn + 1 : came;
    }
    EXPECT_GE(came, 1);
    // With eight turns, at least the last three must leave him at the table.
    EXPECT_LE(came, 5);
}

TEST_F(AttentionTest, NewsThatATableCoversAtOnceComeAgain) {
    Open(2);
    Lobby().attention.CallLobby();
    ASSERT_EQ(Keyboard(), 0);
    // This click follows the lobby's coming by a fraction of a second and is undone. The same
    // click once more is obeyed.
    Click(windows[1]);  // or its window was late with the keyboard
    EXPECT_EQ(Keyboard(), 0);
    Click(windows[1]);
    EXPECT_EQ(Keyboard(), 2) << "he has chosen it";
}

TEST_F(AttentionTest, WhoWritesInTheLobbyGoesOnThere) {
    Open(2);
    const WindowHandle lobby = PCLobbyWindow::Instance()->GetHandle();
    Windows().BringToFront(lobby);
    WriteInLobby(true);
    Tell(windows[0], Want::Turn, 15);
    EXPECT_EQ(Keyboard(), 0);
    // The table came to the front without the keyboard, which stays with what he writes.
    EXPECT_EQ(Calls(1), 1);
    Tell(windows[1], Want::Turn, 10);
    Wait(2);
    EXPECT_EQ(Calls(2), 0) << "he may be about to decide at the first";
    // Going back to the lobby's window and clicking in it ends his stay at table 1. Table 2, which
    // had been held back, is now called, and table 1 is not called a second time.
    Windows().BringToFront(lobby);
    SendWindowMessage(WindowMessage::LeftButtonUp);
    EXPECT_EQ(Keyboard(), 0);
    EXPECT_EQ(Calls(1), 1) << "it was left for the lobby";
    EXPECT_EQ(Calls(2), 1);

    // The lobby still has the keyboard, and must be raised nevertheless.
    Windows().desktop.Raise(windows[1].handle, false);
    FocusLobby();
    // The last in the stack lies on top. A check of the foreground alone would not show that the
    // lobby was still covered.
    EXPECT_EQ(Windows().desktop.stack.back(), lobby);

    for (const int i : {0, 1}) Tell(windows[i], Want::Nothing);
    Tell(windows[1], Want::Turn, 10);
    EXPECT_EQ(Keyboard(), 0);
    // The end of writing does not release the keyboard at once: nothing moves after 0.2 seconds,
    // and table 2 has it a second later.
    WriteInLobby(false);
    EXPECT_EQ(Keyboard(), 0) << "he may be looking for the next letter";
    Wait(1);
    EXPECT_EQ(Keyboard(), 2);
}

// From a table that came over it, so the lobby has the keyboard already.
TEST_F(AttentionTest, WhoAsksForTheLobbyLeavesTheTable) {
    Open(2);
    Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
    WriteInLobby(true);
    Tell(windows[0], Want::Turn, 15);
    Wait(2);
    ASSERT_EQ(Calls(1), 1);
    // The lobby has the keyboard already, so no change of window shows that he has left table 1.
    // The request itself must, and table 2 then comes without the delay of the test above.
    FocusLobby();
    Tell(windows[1], Want::Turn, 10);
    EXPECT_EQ(Keyboard(), 0);
    EXPECT_EQ(Calls(2), 1) << "he is deciding nowhere";
    EXPECT_EQ(Calls(1), 1);
    WriteInLobby(false);
}

TEST_F(AttentionTest, WhoAsksForTheLobbyEarlyInHisTurnIsNotHeldBack) {
    Open(1);
    Tell(windows[0], Want::Turn, 15);
    // Asked for right after the turn came, so the table stays in front. The same request 0.7
    // seconds later is granted.
    FocusLobby();
    EXPECT_EQ(Keyboard(), 1) << "he pressed before he could see it";
    const int calls = Calls(1);
    Wait(0.7);
    EXPECT_EQ(Calls(1), calls) << "it has come, and can be played";
    FocusLobby();
    Wait(2);
    EXPECT_EQ(Keyboard(), 0);
    // About 8 of the turn's 15 seconds have passed by now, and the table comes back once. After he
    // leaves a second time, 5 more seconds bring nothing.
    Wait(5);
    EXPECT_EQ(Keyboard(), 1) << "it would be lost";
    Wait(0.7);
    FocusLobby();
    Wait(5);
    EXPECT_EQ(Keyboard(), 0) << "he has chosen to";
}

TEST_F(AttentionTest, ATurnCallsFromASlotMachine) {
    Open(1);
    Lobby().ExcuteSlotProcess(1052, 1052, "Slot", 1);
    // The machine is the second process to start, and so counts as number 2 for Keyboard.
    Click(Greet(Started(1)));
    ASSERT_EQ(Keyboard(), 2);
    Tell(windows[0], Want::Turn, 15);
    EXPECT_EQ(Keyboard(), 1);
}

TEST_F(AttentionTest, AMachineThatOpensInATurnComesAfterIt) {
    Open(1);
    Lobby().ExcuteSlotProcess(1052, 1052, "Slot", 1);
    Tell(windows[0], Want::Turn, 15);
    // Its window first appears while he decides at table 1, and so it has to wait until that turn
    // is over.
    Report(Greet(Started(1)), false);
    EXPECT_EQ(Keyboard(), 1);
    Tell(windows[0], Want::Nothing);
    EXPECT_EQ(Keyboard(), 2);
}

TEST_F(AttentionTest, AMachineTakesNoKeysThatAreMeantForAnotherProgram) {
    Open(1);
    Lobby().ExcuteSlotProcess(1052, 1052, "Slot", 1);
    // He changes to another program after asking for the machine and before its window is there.
    // The machine is then called to the front once, and the keyboard stays where it is.
    Windows().desktop.foreground = 0;
    FakeWindow& machine = Greet(Started(1));
    machine.Send(P_Window_State_INFO_PC{._width = 500, ._height = 800});
    Wait(2);
    EXPECT_EQ(Keyboard(), -1);
    EXPECT_EQ(machine.Count("P_Table_Focus_REQ_PC"), 1) << "it comes without it";
}

TEST_F(AttentionTest, ATableThatTakesTheKeyOfAClosedOneComesForwardToo) {
    Open(2);
    Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
    Tell(windows[0], Want::Turn, 15);
    ASSERT_EQ(Keyboard(), 1);
    // Frees the key, and the next table gets the same one. What was remembered about the closed
    // table must not make the new one look as if he had seen it.
    Lobby().RemoveProcess(windows[0].process);
    Windows().BringToFront(PCLobbyWindow::Instance()->GetHandle());
    Wait(2);
    FakeWindow& next = OpenTable();
    ASSERT_EQ(next.gcKey, windows[0].gcKey);
    Report(next, false);
    // The closed table's window keeps its place in `windows`, so the new one is number 3.
    EXPECT_EQ(Keyboard(), 3);
}

TEST_F(AttentionTest, HoweverTablesAreLinedUpTheOneInUseLiesOnTop) {
    Open(3);
    Click(windows[1]);
    Tell(windows[1], Want::Turn, 15);
    // The table in use must end on top whichever way the tables are arranged.
    const std::function<void()> ways[] = {
        [&] { Lobby().Broadcast_P_Table_Custom_Layout_REQ_PC(0); },
        [&] { Lobby().TableSort(Table_Sort_Type::Tile); },
        [&] { Lobby().TableSort(Table_Sort_Type::Cascade); },
    };
    for (const auto& line_up : ways) {
        line_up();
        // Raises them in order and leaves table 3 on top, as windows that move late may do. Within
        // a second, table 2 must be back there.
        for (const FakeWindow& window : windows) Windows().desktop.Raise(window.handle, false);
        Wait(1);
        EXPECT_EQ(Windows().desktop.stack.back(), windows[1].handle);
    }
    // The last way was the cascade, so these are its places: the table in use stands furthest to
    // the right.
    const auto left = [&](int i) { return Windows().desktop.windows.at(windows[i].handle).rect.Left; };
    EXPECT_GT(left(1), std::max(left(0), left(2))) << "it covers no title";
}

TEST_F(AttentionTest, ATableThatComesForwardTooLateHidesNotTheOneWithTheKeyboard) {
    Open(3);
    Tell(windows[0], Want::Turn, 15);
    const auto& stack = Windows().desktop.stack;
    for (int i : {1, 2}) {
        // The window comes forward without the keyboard and then reports it. On that report the
        // lobby puts the table with the running turn back on top.
        Windows().desktop.Raise(windows[i].handle, false);
        windows[i].Send(P_Window_Raised_INFO_PC{windows[i].gcKey});
        EXPECT_TRUE(Soon([&] { return stack.back() == windows[0].handle; }));
    }
}

TEST_F(AttentionTest, OverAnotherProgramTablesComeOneAfterAnother) {
    Open(2);
    Wait(2);
    Windows().desktop.foreground = 0;
    Wait(0.2);
    Tell(windows[0], Want::Turn, 15);
    EXPECT_EQ(Keyboard(), -1) << "he may be writing";
    // Called forward without getting the keyboard.
    EXPECT_EQ(Calls(1), 1) << "also the one that he had left";
    Tell(windows[1], Want::Turn, 15);
    Wait(1);
    // Table 1's turn is still open, and a second call would lay table 2 over it.
    EXPECT_EQ(Calls(2), 0);
    Tell(windows[0], Want::Nothing);
    Wait(1);
    EXPECT_EQ(Calls(2), 1);
    // A turn that goes unanswered over another program is called again, here within about 6
    // seconds.
    Wait(6);
    EXPECT_EQ(Calls(2), 2) << "the other program may cover it";
}

TEST_F(AttentionTest, ATableThatWasPutAwayInItsTurnHoldsUpNobody) {
    Open(2);
    Tell(windows[0], Want::Turn, 15);
    Wait(2);
    // He had 2 seconds to see the turn and then put the table away himself. Unlike in the test
    // before, its open turn no longer holds back table 2.
    Windows().desktop.Show(windows[0].handle, ShowCommand::Minimize);
    Windows().desktop.foreground = 0;
    Tell(windows[1], Want::Turn, 15);
    Wait(1);
    EXPECT_EQ(Calls(2), 1);
    EXPECT_EQ(Calls(1), 0) << "he has seen it";
}

TEST_F(AttentionTest, NoTableComesOverAnotherProgramAfterALiningUp) {
    Open(2);
    Lobby().TableSort(Table_Sort_Type::Cascade);
    // Long enough for the tables to have been arranged. After that the lobby must stop putting one
    // on top, or it would cover the window raised below.
    Wait(0.6);
    auto& desktop = Windows().desktop;
    desktop.Raise(PCLobbyWindow::Instance()->GetHandle(), false);  // stands for the other program's window
    desktop.foreground = 0;
    Wait(2);
    EXPECT_EQ(desktop.stack.back(), PCLobbyWindow::Instance()->GetHandle());
}

TEST_F(AttentionTest, TheKeyForTheNextTableLeadsToOneThatWaits) {
    Open(3);
    Tell(windows[0], Want::Turn, 15);
    Tell(windows[2], Want::Turn, 15);
    windows[0].Send(P_Table_Focus_Change_REQ_PC{windows[0].gcKey, true});
    // Table 2 lies between them, but nothing waits there, so the key passes over it.
    EXPECT_EQ(Keyboard(), 3);
    Tell(windows[1], Want::Turn, 20);
    // With something waiting at all three, three presses lead to each of them once. The request
    // comes from the window that has the keyboard at the time.
    for (int next : {2, 1, 3}) {
        FakeWindow& used = windows[size_t(Keyboard() - 1)];
        used.Send(P_Table_Focus_Change_REQ_PC{used.gcKey, true});
        EXPECT_EQ(Keyboard(), next) << "each in its turn";
    }
    Tell(windows[1], Want::Nothing);
    Tell(windows[0], Want::Nothing);
    Tell(windows[2], Want::Nothing);
    // Nothing waits any more, so the key goes to the neighbour, and `false` goes backwards: from
    // table 3 to table 2.
    windows[2].Send(P_Table_Focus_Change_REQ_PC{windows[2].gcKey, false});
    EXPECT_EQ(Keyboard(), 2);
}

TEST_F(AttentionTest, OfATournamentsTablesHisOwnComesFirst) {
    Open(3);
    // All three belong to the same tournament. With nothing else to tell them apart, the first is
    // found.
    for (FakeWindow& window : windows) RecordOf(window)->_tournamentID = 77;
    const auto found = [] { return *table::PcLobby->FindTournamentTable(77); };
    EXPECT_EQ(found(), windows[0].gcKey);
    Tell(windows[1], Want::Result);
    EXPECT_EQ(found(), windows[1].gcKey);
    // A table where he plays goes before one that he watches, even though something waits at the
    // other.
    RecordOf(windows[2])->_isObserve = false;
    EXPECT_EQ(found(), windows[2].gcKey);
}

}  // namespace
}  // namespace pc
