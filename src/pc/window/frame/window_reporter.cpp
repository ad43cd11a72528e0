/*
 * Carries the lobby's requests to this process's window, and tells the lobby over the link how the
 * window stands. The three handlers below act on the open WindowComponent. OnLateFrame compares
 * the window's state and the player's wishes with what was last sent, and sends just what has
 * changed. A request clears the remembered state, so a report follows even where the window didn't
 * move.
 */
#include "pc/window/frame/window_reporter.h"

#include "app/hot_keys.h"
#include "pc/link/messages/desktop.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/window_component.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace pc {
namespace {

WindowHandle OwnWindow() {
    const auto window = WindowComponent::Instance();
    // Zero stands for no window, as requests can be handled while no component is open.
    if (!window) return 0;
    // Clearing before the request is carried out makes the next OnLateFrame send the real state,
    // even if it equals the last one sent.
    if (const auto reporter = window->GetObject().GetBelow<WindowReporter>()) reporter->ReportAgain();
    return window->GetHandle();
}

void Recv_P_Window_Move_REQ_PC(const P_Window_Move_REQ_PC& request) {
    CurrentDesktop().Move(OwnWindow(),
                          RECT::At({request._left, request._top}, {request._width, request._height}));
}

void Recv_P_Window_Show_REQ_PC(const P_Window_Show_REQ_PC& request) {
    Window::ShowWindow(OwnWindow(), request._isMinimized ? ShowCommand::Minimize : ShowCommand::Normal);
}

void Recv_P_Window_Raise_REQ_PC(const P_Window_Raise_REQ_PC& request) {
    CurrentDesktop().Raise(OwnWindow(), request._withFocus);
    // Without focus the lobby is told at once. With focus the keyboard may come later, so
    // OnKeyboardDue is told instead.
    if (!request._withFocus) WindowReporter::ReportRaised();
    const auto window = WindowComponent::Instance();
    if (window && request._withFocus) window->OnKeyboardDue();
}

const client::Handlers rows{
    client::On(Recv_P_Window_Move_REQ_PC),
    client::On(Recv_P_Window_Show_REQ_PC),
    client::On(Recv_P_Window_Raise_REQ_PC),
};

}  // namespace

void WindowReporter::ReportRaised() {
    PCTableNetworkManager::Send(P_Window_Raised_INFO_PC{PCTableNetworkManager::GCKey});
}

void WindowReporter::ReportUsed() {
    PCTableNetworkManager::Send(P_Window_Used_INFO_PC{PCTableNetworkManager::GCKey});
}

void WindowReporter::ReportWishes() {
    const table::TablePtr table = table::TableCommonFuction::GetTableInfo(PCTableNetworkManager::GCKey);
    const std::array wishes{table && table->mPcIsExitAfterHandEnd, table && table->mAofIsAutoChipDown,
                            table && table->mPcIsExitAfterHandEndAllTable};
    // The exchange stores the new wishes and compares the old. Both start as all false, so a table
    // without wishes sends nothing.
    if (wishes == std::exchange(wishes_, wishes)) return;
    const auto [leaves, takes_off, everywhere] = wishes;
    PCTableNetworkManager::Send(
        P_Table_Wishes_INFO_PC{int32(table ? table->mNumber : 0), false, leaves, takes_off, everywhere});
}

void WindowReporter::OnLateFrame() {
    ReportWishes();
    const auto window = WindowComponent::Instance();
    if (!window) return;
    const bool focused = window->IsFocus();
    const bool writes = focused && app::HotKeyManager::Instance()->IsWriting();
    const WindowState state{window->GetRect(), window->IsIconic(), focused, writes};
    // An empty reported_ differs from every state, so the first frame and the one after
    // ReportAgain both send.
    if (state == std::exchange(reported_, state)) return;
    const RECT& rect = state.rect;
    PCTableNetworkManager::Send(P_Window_State_INFO_PC{rect.Left, rect.Top, rect.Width(), rect.Height(),
                                                       state.minimized, state.focused, state.is_written_in});
}

}  // namespace pc
