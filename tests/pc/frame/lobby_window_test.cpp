/*
 * Runs the lobby's window in the play harness, on a made-up desktop and a clock that the tests
 * push on, and checks what reaches the desktop, such as its rectangle, title and stacking. Input
 * goes in as pointer and key events, presses on named widgets or window messages; results are read
 * from Desk(), the screen and the singletons. Many effects show after some frames, hence the calls
 * of Wait between an action and its check.
 */
#include "app/text/term.h"
#include "pc/lobby/frame/linked_desktop.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "tests/pc/frame/frame_fixture.h"

namespace pc {
namespace {

class LobbyWindow : public FrameTest {
protected:
    // From a place in the window, by so many pixels.
    void Drag(Point from, Point by, int button = 0) {
        using Kind = engine::PointerEvent::Kind;
        // Events carry a position inside the window, the desktop a cursor on the screen. The
        // rectangle is read anew for each event, because the window may have moved or grown under
        // the cursor since the last one.
        const auto feed = [&](Kind kind) {
            const RECT rect = Lobby().rect;
            const engine::Vec2 inside{float(Desk().cursor.X - rect.Left), float(Desk().cursor.Y - rect.Top)};
            engine::Ui::Get().input.Feed(engine::PointerEvent{kind, inside, button});
            Frame();
        };
        Desk().cursor = {Lobby().rect.Left + from.X, Lobby().rect.Top + from.Y};
        feed(Kind::Press);
        Desk().cursor = {Desk().cursor.X + by.X, Desk().cursor.Y + by.Y};
        // Without a distance this is a plain click.
        if (by != Point()) feed(Kind::Move);
        feed(Kind::Release);
    }

    int Boxes() {
        return int(ui::PopupManager::Instance()->GetPopupController()->GetInstantiatePopupList().size());
    }
};

TEST_F(LobbyWindow, IsDraggedSizedAndMaximisedByItsDrawnFrameAlreadyInTheIntro) {
    Wait(3);
    EXPECT_EQ(Lobby().frame, WindowFrame::NoCaption);
    EXPECT_EQ(Lobby().rect, RECT::At({300, 95}, {1320, 850}));
    // The other button drags nothing: the next drag still starts from a window at 300, 95 and ends
    // at 100, 45.
    Drag({400, 15}, {-100, 20}, 1);
    Drag({400, 15}, {-200, -50});
    EXPECT_EQ(Lobby().rect, RECT::At({100, 45}, {1320, 850}));
    // Pulled by its left edge, the window keeps its right one at 1420, and the height follows the
    // width: 1100 * 850 / 1320 = 708.
    Drag({1, 400}, {220, 0});
    EXPECT_EQ(Lobby().rect, RECT::At({320, 45}, {1100, 708}));
    Drag({1098, 706}, {-900, -600});
    const RECT smallest = RECT::At({320, 45}, {930, 599});
    EXPECT_EQ(Lobby().rect, smallest);

    Press("_captionBar/_btnMax");
    Frame();
    Drag({400, 15}, {});
    EXPECT_EQ(Lobby().rect.Height(), 1040) << "a click on the bar restores nothing";
    Press("_captionBar/_btnMax");
    EXPECT_EQ(Lobby().rect, smallest);
    Frame();
    Press("_captionBar/_btnMin");
    EXPECT_TRUE(Lobby().minimized);
}

TEST_F(LobbyWindow, AKeyThatIsHeldWhileItComesByItselfCountsForNothingThere) {
    Wait(3);
    const auto counts_after = [](double seconds) {
        PCLobbyWindow::Instance()->ComeByItself();
        PCLobbyWindow::Instance()->OnKeyboardDue();
        Current().Wait(seconds);
        engine::UiInput& input = engine::Ui::Get().input;
        input.Feed(engine::KeyEvent{engine::Key::X});
        const bool counts = input.WentDown(engine::Key::X);
        // Let go again, with time to settle, so that the next call starts with the key up.
        input.Feed(engine::KeyEvent{engine::Key::X, false});
        Current().Wait(0.5);
        return counts;
    };
    EXPECT_TRUE(counts_after(0.6));
    // A key held down for another window would repeat into this one. The press after 0.6 seconds
    // is taken for such a repeat, the one after 1.6 seconds for a real press.
    Desk().foreign_key_held = true;
    EXPECT_FALSE(counts_after(0.6)) << "its first repeat";
    EXPECT_TRUE(counts_after(1.6)) << "one that sticks is none";
}

TEST_F(LobbyWindow, ComesBackWhereItStoodAndAsLargeAsTheScreenAllows) {
    Wait(3);
    Drag({400, 15}, {200, -50});
    const RECT place = Lobby().rect;
    Restart();
    EXPECT_EQ(Lobby().rect, place);
    Wait(3);
    Press("_captionBar/_btnMax");
    const RECT maximized = Lobby().rect;
    ASSERT_GT(maximized.Width(), place.Width());
    Restart();
    EXPECT_EQ(Lobby().rect, maximized);
    Wait(3);
    Press("_captionBar/_btnMax");
    EXPECT_EQ(Lobby().rect, place);

    // The remembered 1320 x 850 no longer fits into 1280 x 680. The checks leave one pixel of
    // slack.
    Desk().monitors = {{{0, 0, 1280, 720}, {0, 0, 1280, 680}, MONITORINFOEX::kPrimary}};
    Restart();
    EXPECT_LE(Lobby().rect.Right, 1281);
    EXPECT_LE(Lobby().rect.Bottom, 681);
    EXPECT_GE(Lobby().rect.Top, -1);
}

TEST_F(LobbyWindow, ItsNameFollowsTheLanguageOnTheTaskBarToo) {
    EnterLobby();
    EXPECT_EQ(Lobby().title, "Card room");
    Do("language KO");
    EXPECT_EQ(Lobby().title, "카드룸");
}

TEST_F(LobbyWindow, AsksOnceBeforeClosingAndNamesTheOpenTables) {
    EnterLobby();
    // Counted beforehand, since other boxes may be open already; two requests to close must add
    // one box, not two.
    const int others = Boxes();
    Press("_captionBar/_btnClose");
    SendWindowMessage(WindowMessage::Close);
    Do("expect text @exit_game\nkey Tab");
    EXPECT_EQ(Boxes(), others + 1);
    const auto focus = engine::Ui::Get().input.FocusByKey();
    EXPECT_EQ(focus ? focus->GetObject().Name() : "", "btn_DualType_Left")
        << "and not the window's own buttons";

    // A lost link sweeps all boxes away, unanswered. The window can still be closed.
    ui::PopupManager::Instance()->CloseAllPopup();
    ui::PopupManager::Instance()->CloseAllMsgPopup();
    OpenTable();
    GoToLobby();
    SendWindowMessage(WindowMessage::Close);
    Wait(1);
    EXPECT_TRUE(Screen().ShowsText(app::FillTerm("setting_exit_playgame", 1)));
    Press("btn_DualType_Left");
    Wait(1);
    EXPECT_FALSE(Client().QuitRequested());
    SendWindowMessage(WindowMessage::Close);
    Wait(1);
    Screen().Press("btn_DualType_Right");
    // Steps by hand and stops at the frame that asks to quit, after one second at the latest.
    for (int frame = 0; frame < 60 && !Client().QuitRequested(); ++frame) Client().Step(1.0 / 60);
    EXPECT_TRUE(Client().QuitRequested());
}

TEST_F(LobbyWindow, TellsEachHourPlayedAndCountsAnewAfterALogout) {
    Wait(3);
    const auto window = PCLobbyWindow::Instance();
    const auto tells_after_an_hour = [&](int hour) {
        const std::string text = app::FillTerm("krv_pc_time_view", hour);
        Lobby().minimized = true;
        // 3590 + 8 seconds is just short of the hour, 3 more are past it. The second call starts
        // about a second late, at 3601, and still checks at 7199 and 7202, on both sides of 7200.
        Client().Step(3590);
        Wait(8);
        const bool early = Screen().ShowsText(text);
        Wait(3);
        return !early && Screen().ShowsText(text) && !Lobby().minimized;
    };
    window->StartPlayTimeCheck();
    EXPECT_TRUE(tells_after_an_hour(1));
    EXPECT_TRUE(tells_after_an_hour(2));
    window->StopPlayTimeCheck();
    EXPECT_FALSE(tells_after_an_hour(1));
    window->StartPlayTimeCheck();
    EXPECT_TRUE(tells_after_an_hour(1));
}

TEST_F(LobbyWindow, OpensWaitingTablesInOrderAndApart) {
    EnterLobby();
    const WindowRecords& records = PCLobbyNetworkManager::Instance()->records;
    std::map<int64_t, double> started;
    after_each_frame = [&] {
        for (const auto& table : records.GetTableProcessList())
            started.try_emplace(table->_tableGCKey, Client().clock.RealTime());
    };
    for (const int64_t key : {2, 5, 7}) PCLobbyNetworkManager::Instance()->records.Expect(key);
    // Named backwards and with 2 given twice, yet the starts must come as 2, 5, 7.
    PCLobbyWindow::Instance()->ProcessLockList({7, 5, 2, 2});
    EXPECT_TRUE(ui::PopupManager::Instance()->IsShowLoadingUI());
    Wait(5);
    // The hook refers to locals of this test, so it goes before ASSERT_EQ can return.
    after_each_frame = {};
    ASSERT_EQ(started.size(), 3u);
    EXPECT_NEAR(started.at(5) - started.at(2), 1.5, 0.1);
    EXPECT_NEAR(started.at(7) - started.at(5), 1.5, 0.1);
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowLoadingUI());
}

TEST_F(LobbyWindow, ReachesWindowsThatItsDesktopDoesNotKnowOverTheLink) {
    EnterLobby();
    OpenTable();
    GoToLobby();
    MadeUpDesktop empty;
    // The desktop behind it is empty, so what linked knows of the table must have come over the
    // link. table + 1 stands for a window that doesn't exist.
    LinkedDesktop linked(empty);
    const WindowHandle table = Window(1)->handle;
    EXPECT_EQ(linked.VisibleRect(table), Table(1).rect);
    EXPECT_EQ(linked.VisibleRect(table + 1), std::nullopt);
    EXPECT_FALSE(linked.Move(table + 1, {}));

    const RECT place = RECT::At({-20, 30}, {448, 800});
    EXPECT_TRUE(linked.Move(table, place));
    linked.Raise(table, false);
    linked.Show(table, ShowCommand::Minimize);
    Wait(0.2);
    EXPECT_EQ(Table(1).rect, place);
    EXPECT_TRUE(Table(1).minimized);
    EXPECT_EQ(Desk().stack.back(), table);
    EXPECT_EQ(linked.Foreground(), 0);

    Table(1).minimized = false;
    Table(1).rect = RECT::At({500, 0}, {336, 600});
    linked.Raise(table, true);
    Wait(0.2);
    EXPECT_EQ(linked.VisibleRect(table), Table(1).rect);
    EXPECT_FALSE(linked.IsMinimized(table));
    EXPECT_EQ(linked.Foreground(), table);
}

}  // namespace
}  // namespace pc
