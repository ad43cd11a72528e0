/*
 * Opens a window for a single large popup, picked by its number, and closes it again. Open sizes
 * and centres the window, fits the canvas, builds the table pool and shows the popup last. The
 * static Width, Height and PopupType must be set before that. The table kShown says both how a
 * popup is shown and whether the lobby is told when it closes.
 */
#include "pc/window/frame/pc_popup_window.h"

#include "app/table_joints.h"
#include "engine/ui/ui_canvas.h"
#include "pc/desktop/window_sizes.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_controller.h"

namespace pc {
namespace {

constexpr PixelSize kUsualSize{1024, 768};
constexpr double kFarewell = 0.2;  // seconds in which the last message leaves

// A popup kind without a row opens an empty window, which later closes without a word to the
// lobby.
struct Shown {
    // A reference, so the number is read when Find runs and not while kShown is being set up, when
    // the kind might not be initialised yet.
    const ui::PopupKind& kind;
    void (*show)();
    bool tells_lobby;
};

const Shown kShown[] = {
    {ui::PopupType::ProfilePopup, [] { ui::ShowProfileSeperatePopup(); }, true},
    {ui::PopupType::TournamentInfoSeperate, [] { ui::ShowTournamentInfoSeperatePopup(); }, true},
    {ui::PopupType::SitAndGoInfoSeperate, [] { ui::ShowSitAndGoInfoSeperatePopup(); }, true},
    {ui::PopupType::HandHistorySeperate, [] { ui::ShowHandHistorySeparatePopup(); }, true},
    {ui::PopupType::StreamingHand, [] { ui::ShowStreamingHandPopup(); }, false},
};

const Shown* Find(int32_t type) {
    for (const Shown& row : kShown)
        if (row.kind.number == type) return &row;
    return nullptr;
}

}  // namespace

engine::Ref<PCPopupWindow> PCPopupWindow::Instance() {
    return dynamic_cast<PCPopupWindow*>(WindowComponent::Instance().Get());
}

void PCPopupWindow::Open() {
    // Both measures must be positive, or neither is used: 800 by 0 gives 1024 by 768.
    const PixelSize size = Width > 0 && Height > 0 ? PixelSize{Width, Height} : kUsualSize;
    InitializeWindow("", GlobalFunctionPC::Scaled(size));
    mWindow.MoveWindow(Centred(GlobalFunctionPC::Scaled(size)));
    // The canvas gets the unscaled size and the window the scaled one, so the popup is laid out in
    // the same units at any scale.
    SetSize(size.width, size.height);
    app::BuildTablePool(*GetObject().GetBelow<ui::PopupController>()->GetGameRoomParent());
    ShowPopup();
}

void PCPopupWindow::ShowPopup() {
    if (const Shown* row = Find(PopupType)) row->show();
}

void PCPopupWindow::SetSize(int32_t width, int32_t height) {
    GetObject().GetAbove<engine::UiCanvas>()->SetReference({float(width), float(height)},
                                                           engine::UiCanvas::Fit::Expand);
}

bool PCPopupWindow::ExitCheck() {
    const Shown* row = Find(PopupType);
    if (!row || !row->tells_lobby) return true;
    // The check has this side effect, so it belongs to real closing and not to a mere question
    // whether the window could close.
    PCTableNetworkManager::Send(P_Popup_Close_REQ_PC{PCTableNetworkManager::GCKey, PopupType});
    return false;
}

// The lobby doesn't answer, so the window ends by itself.
void PCPopupWindow::OnClose() {
    // True means that no message is under way, so the window can go at once. Otherwise destroying
    // it here could cut off the message just sent.
    if (ExitCheck()) return DestroyWindow();
    After(
        kFarewell, [this] { DestroyWindow(); }, engine::CallClock::Real);
}

}  // namespace pc
