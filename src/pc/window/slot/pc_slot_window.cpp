/*
 * Runs the window of a slot machine: registers its scene, opens it at a size that fits the
 * monitor, and reacts to pointer and close messages. Open needs SlotTitle and isPortrait to be set
 * beforehand. Closing is passed as a signal to the machine instead of ending the window here.
 * Pointer messages raise the window and tell the lobby about the highlight, and then go on to
 * WindowComponent, which handles closing and moving.
 */
#include "pc/window/slot/pc_slot_window.h"

#include "app/signal_manager.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "login/scene_manager.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"
#include "pc/link/messages/windows.h"
#include "pc/window/client/pc_table_network_manager.h"

namespace pc {

using Link = PCTableNetworkManager;

namespace {

constexpr float kCaption = 34;        // in units of the canvas
constexpr double kBetweenCloses = 3;  // real seconds

const bool kSlotWindowRegistered = [] {
    engine::World::RegisterScene("PCSlot", [](engine::Object& root) {
        auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
        // The caption is added to the height either way: 720 by 1314 upright, 1280 by 754 lying.
        canvas.SetReference(PCSlotWindow::isPortrait ? engine::Vec2{720, 1280 + kCaption}
                                                     : engine::Vec2{1280, 720 + kCaption},
                            engine::UiCanvas::Fit::Expand);
        engine::Layouts::Build<PCSlotWindow>(canvas.GetObject());
    });
    return true;
}();

}  // namespace

// Behind the others, as a turn may have come meanwhile. The lobby brings it forward.
void PCSlotWindow::Open() {
    const PixelSize size = UsualSize();
    const std::string title = SlotTitle.empty() ? "KRV Slot" : SlotTitle;
    InitializeWindow(title, size, ShowCommand::NoActivate);
    _captionBar->SetTitle(title);
    mWindow.SetWindowStyle();
    mWindow.SetAspectRatio(GlobalFunctionPC::GetAspectRatio(!isPortrait, false, true));
    mWindow.MoveWindow(Centred(size));
    app::SceneManager::Instance()->ChangeSceneType(ui::SceneType::Slot);  // system messages ask for it
}

// With its caption it must still fit the monitor.
PixelSize PCSlotWindow::UsualSize() const {
    using namespace GlobalFunctionPC;
    // The caption is added after scaling, so the size covers the machine and the bar.
    const PixelSize size{
        GetInitWindowWidth(mWindow, !isPortrait, false, true),
        GetInitWindowHeight(mWindow, !isPortrait, false, true) + Scaled(app::Slot_Window_Caption_Height)};
    const auto monitor = Window::MonitorFromWindow(GetHandle(), "PCSlotWindow");
    // Without a known monitor the room equals the window's own height, and the size stays as it
    // is.
    const int32_t room = monitor ? monitor->rcWork.Height() : size.height;
    // Too tall a window shrinks with its proportions kept. A size of 720 by 1314 with 1000 of room
    // becomes a height of 1000 at a ratio of about 0.548.
    return size.height <= room ? size : SizeOfHeight(room, float(size.width) / float(size.height));
}

void PCSlotWindow::SetMinMax() { GlobalFunctionPC::SetMinMax(mWindow, WindowRole::Slot, !isPortrait, false); }

void PCSlotWindow::OnClose() {
    const double now = engine::World::Get().clock.RealTime();
    // Repeated closing within three seconds sends one signal. The start value of -10 lets the
    // first through even at time zero.
    if (now - asked_to_close_ < kBetweenCloses) return;
    asked_to_close_ = now;
    app::SignalManager::Instance()->EmitSlotLeave();
}

void PCSlotWindow::WndProc(WindowMessage message) {
    // A pointer message alone isn't enough: the cursor must lie strictly inside the window's
    // rectangle.
    if (message == WindowMessage::PointerMove && IsCursorInWindowArea()) ShowHighlight(true);
    if (message == WindowMessage::PointerLeave) ShowHighlight(false);
    WindowComponent::WndProc(message);
}

void PCSlotWindow::ShowHighlight(bool show) {
    // The exchange keeps the new state and returns the old, so the many moves within the window
    // neither send again nor take the focus again.
    if (std::exchange(mIsHighLight, show) == show) return;
    Link::Send(P_Table_Highlight_REQ_PC{Link::GCKey, show, false});
    // Only on entering. Leaving takes the highlight back but doesn't lower the window.
    if (show) SetFocus();
}

void PCSlotWindow::OnClickMainLobby() { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::MainLobby); }

}  // namespace pc
