#pragma once

#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/window/frame/pc_table_window.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"

namespace pc {

inline void PrintTo(const RECT& rect, std::ostream* out) {
    *out << rect.Width() << "x" << rect.Height() << " at " << rect.Left << "," << rect.Top;
}

// The PC program on one monitor of 1920 x 1080 with a task bar of 40.
class FrameTest : public harness::PcPlayTest {
protected:
    MadeUpDesktop& Desk() { return Windows().desktop; }
    MadeUpDesktop::MadeUpWindow& Lobby() { return Desk().windows.at(PCLobbyWindow::Instance()->GetHandle()); }
    MadeUpDesktop::MadeUpWindow& Table(int number) { return Desk().windows.at(Window(number)->handle); }

    // As a watcher. Presses then go to its window.
    void OpenTable() {
        const int before = WindowCount();
        GoToLobby();
        Do("press _btnTableList_holdem\nwait 3\npress obj_btn_SelectEnter");
        ASSERT_TRUE(Until([&] { return WindowCount() > before; }));
        GoToWindow(before + 1);
        Do("expect widget btnMainLobby\nwait 2");
    }

    // Until the player holds cards, and is asked to act.
    void SitDown() {
        Do("patience 120\nuntil _btnOK\ntry _btnEmptyState\nwait 0.5\nend\npress _btnOK\nexpect widget "
           "fold/_actionBtns");
    }

    // Within a frame of that window, where its desktop is the real one.
    template <class Function>
    void InTable(int number, Function) {
        Window(number)->Ask(
            [] { PCTableWindow::Instance()->After(0, [] { Function()(*PCTableWindow::Instance()); }); });
        Wait(0.2);
    }
};

}  // namespace pc
