#include "pc/window/slot/pc_slot_window.h"

#include "app/signal_manager.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"

namespace pc {
namespace {

constexpr double kBetweenCloses = 3;  // real seconds

const bool kSlotWindowRegistered = [] {
    engine::World::RegisterScene("PCSlot", [](engine::Object& root) {
        auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
        canvas.SetReference(PCSlotWindow::isPortrait ? engine::Vec2{720, 1280} : engine::Vec2{1280, 720},
                            engine::UiCanvas::Fit::Expand);
        engine::Layouts::Build<PCSlotWindow>(canvas.GetObject());
    });
    return true;
}();

}  // namespace

void PCSlotWindow::Open() {
    using namespace GlobalFunctionPC;
    const PixelSize size{GetInitWindowWidth(mWindow, !isPortrait, false, true),
                         GetInitWindowHeight(mWindow, !isPortrait, false, true) + app::Slot_Window_Caption_Height};
    InitializeWindow(SlotTitle.empty() ? "KRV Slot" : SlotTitle, size);
    mWindow.SetWindowStyle();
    mWindow.SetAspectRatio(GlobalFunctionPC::GetAspectRatio(!isPortrait, false, true));
    mWindow.MoveWindow(Centred(size));
}

void PCSlotWindow::SetMinMax() { GlobalFunctionPC::SetMinMax(mWindow, WindowRole::Slot, !isPortrait, false); }

void PCSlotWindow::OnClose() {
    const double now = engine::World::Get().clock.RealTime();
    if (now - asked_to_close_ < kBetweenCloses) return;
    asked_to_close_ = now;
    app::SignalManager::Instance()->EmitSlotLeave();
}

}  // namespace pc
