/*
 * Answers questions about windows and carries out commands on them, for this process's own window
 * and for those of the children. A handle that the own desktop can place is handled there;
 * otherwise it is looked up among the records whose child has reported a state. Queries are
 * answered from that state, while commands go out as messages to the child. The handler registered
 * here fills the state on which the lookups depend.
 */
#include "pc/lobby/frame/linked_desktop.h"

#include "pc/link/messages/desktop.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"

namespace pc {
namespace {

using Record = WindowRecords::Record;

// The children's windows that have reported.
std::vector<Record> Reported() {
    const auto lobby = PCLobbyNetworkManager::Instance();
    if (!lobby) return {};
    std::vector<Record> windows = lobby->records.GetTableProcessList();
    for (const Record& slot : lobby->records.GetSlotProcessList()) windows.push_back(slot);
    // Every record that is left has a state, so callers read `_windowState` without a check of
    // their own.
    std::erase_if(windows, [](const Record& window) { return !window->_windowState; });
    return windows;
}

// Null for a window that `own` reaches by itself.
Record Foreign(const Desktop& own, WindowHandle handle) {
    if (own.VisibleRect(handle)) return nullptr;
    for (const Record& window : Reported())
        if (window->_windowHandle == handle) return window;
    // An unknown handle ends here too, so callers then fall back on the own desktop.
    return nullptr;
}

bool Send(const Record& window, const auto& request) {
    return PCLobbyNetworkManager::Instance()->SendClient(window->_tableGCKey, request);
}

const WindowHandlers handlers{
    Recv<P_Window_State_INFO_PC>([](const P_Window_State_INFO_PC& state, ProcessInfo& from) {
        const RECT rect = RECT::At({Pixels(float(state._left)), Pixels(float(state._top))},
                                   {Pixels(float(state._width)), Pixels(float(state._height))});
        // Each report replaces the whole state, including what Move and Show have written ahead of
        // it.
        from._windowState = WindowState{rect, state._isMinimized, state._isFocus, state._isWriting};
    }),
};

}  // namespace

WindowHandle LinkedDesktop::Foreground() const {
    if (const WindowHandle known = own_.Foreground()) return known;
    for (const Record& window : Reported())
        if (window->_windowState->focused) return window->_windowHandle;
    return 0;
}

std::optional<RECT> LinkedDesktop::VisibleRect(WindowHandle window) const {
    const Record foreign = Foreign(own_, window);
    return foreign ? foreign->_windowState->rect : own_.VisibleRect(window);
}

PixelSize LinkedDesktop::ClientSize(WindowHandle window) const {
    const Record foreign = Foreign(own_, window);
    // Children report a single rectangle, so its size serves as the client size too.
    return foreign ? foreign->_windowState->rect.Size() : own_.ClientSize(window);
}

bool LinkedDesktop::IsMinimized(WindowHandle window) const {
    const Record foreign = Foreign(own_, window);
    return foreign ? foreign->_windowState->minimized : own_.IsMinimized(window);
}

bool LinkedDesktop::Move(WindowHandle window, const RECT& visible) {
    const Record foreign = Foreign(own_, window);
    if (!foreign) return own_.Move(window, visible);
    // Written ahead of the child's next report, so that a query made in between already gets the
    // new place.
    foreign->_windowState->rect = visible;
    return Send(foreign, P_Window_Move_REQ_PC{visible.Left, visible.Top, visible.Width(), visible.Height()});
}

bool LinkedDesktop::Show(WindowHandle window, ShowCommand command) {
    const Record foreign = Foreign(own_, window);
    if (!foreign) return own_.Show(window, command);
    // The message carries only this flag, so every command other than Minimize counts as not
    // minimized.
    foreign->_windowState->minimized = command == ShowCommand::Minimize;
    return Send(foreign, P_Window_Show_REQ_PC{foreign->_windowState->minimized});
}

void LinkedDesktop::Raise(WindowHandle window, bool with_focus) {
    if (const Record foreign = Foreign(own_, window))
        Send(foreign, P_Window_Raise_REQ_PC{with_focus});
    else
        own_.Raise(window, with_focus);
}

}  // namespace pc
