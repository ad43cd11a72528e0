#include "pc/window/frame/window_reporter.h"

#include "pc/link/messages/desktop.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/window_component.h"

namespace pc {
namespace {

WindowHandle OwnWindow() {
    const auto window = WindowComponent::Instance();
    if (!window) return 0;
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
}

const client::Handlers rows{
    client::On(Recv_P_Window_Move_REQ_PC),
    client::On(Recv_P_Window_Show_REQ_PC),
    client::On(Recv_P_Window_Raise_REQ_PC),
};

}  // namespace

void WindowReporter::OnLateFrame() {
    const auto window = WindowComponent::Instance();
    if (!window) return;
    const WindowState state{window->GetRect(), window->IsIconic(), window->IsFocus()};
    if (state == std::exchange(reported_, state)) return;
    PCTableNetworkManager::Send(P_Window_State_INFO_PC{state.rect.Left, state.rect.Top, state.rect.Width(),
                                                       state.rect.Height(), state.minimized, state.focused});
}

}  // namespace pc
