/*
 * Places and sizes the table's window and rebuilds its view when the orientation changes. The
 * streaming bar counts twice: in pixels it makes the window higher, in layout units it makes the
 * canvas higher, so ShowStreamingBar changes the canvas, the aspect ratio and the window together.
 * DoSetTableType takes the bar away first, swaps the table in the pool, restores a size and brings
 * the bar back last. Between those steps it waits, so it looks up the view again after the wait.
 */
#include "app/streaming_mode.h"
#include "engine/ui/ui_canvas.h"
#include "net/packets/game/play.h"
#include "net/session/send.h"
#include "pc/desktop/sorted_places.h"
#include "pc/desktop/table_layouts.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/table_helpers.h"
#include "table/model/table_info.h"
#include "table/modes/table_display_number.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using namespace GlobalFunctionPC;

// The phone's table with the caption bar above it, in layout units.
constexpr engine::Vec2 kReference{720, 1280 + 44};
constexpr float kStreamingStrip = 58;  // hangs below the table

bool IsBarWanted() { return app::StreamingMode::Instance()->IsShowStreamingBar(); }

// A window without a monitor counts as fitting, so a saved size isn't thrown away when there is
// nothing to measure it against. The work area leaves out the taskbar.
bool FitsScreen(WindowHandle window, PixelSize size) {
    const auto monitor = Window::MonitorFromWindow(window, "FitsScreen");
    return !monitor || (size.width <= monitor->rcWork.Width() && size.height <= monitor->rcWork.Height());
}

}  // namespace

// Before the first frame, so that the window never jumps. The lobby has chosen the place, unless a tile is
// free. It brings the window forward, too, once the player isn't deciding elsewhere.
void PCTableWindow::SetStartPlace() {
    // Both numbers must be above zero. With only one of them set, the usual size for the
    // orientation is taken.
    const PixelSize size =
        Width > 0 && Height > 0 ? PixelSize{Width, Height} : TableSizes(IsHorizontal).usual;
    InitializeWindow("", size, ShowCommand::NoActivate);
    MoveWindow(mWindow, OnScreen(RECT::At({PosX, PosY}, size)), {}, false);
    const auto own = IsOwnPlace ? std::optional(Point{PosX, PosY}) : std::nullopt;
    // A claimed tile wins even over the window's own place. Without a tile, an own place stays as
    // it was set above, and only a window with neither gets the default size.
    const auto tile = SortedPlaces::Claim(GetHandle(), IsHorizontalMode(), own);
    if (!tile && own) return;
    if (!tile) SetDefaultSize(false);
    MoveWindow(mWindow, OnMonitor(tile.value_or(GetRect())), {}, false);
}

void PCTableWindow::SetMinMax() {
    GlobalFunctionPC::SetMinMax(mWindow, WindowRole::Table, IsHorizontal, false);
}

void PCTableWindow::SetDefaultSize(bool isForceDefault) {
    SetDefaultSize(IsHorizontalMode(), IsBarWanted(), isForceDefault);
}

void PCTableWindow::SetDefaultSize(bool isHorizontal, bool isStreaming, bool isForceDefault) {
    PixelSize size = LoadMoveWindow(isHorizontal, WindowRole::Table).Size();
    const int32_t bar = isStreaming ? StreamingBarHeight() : 0;
    // The saved size is tested with the bar on top of it: 1000 pixels saved and a bar of 50 must
    // find room for 1050. A missing saved size shows as zero and leads to the initial size, too.
    if (isForceDefault || size.width <= 0 || size.height <= 0 ||
        !FitsScreen(GetHandle(), {size.width, size.height + bar}))
        size = {GetInitWindowWidth(mWindow, isHorizontal, isStreaming, false),
                GetInitWindowHeight(mWindow, isHorizontal, isStreaming, false)};
    size.height += bar;
    MoveWindow(mWindow, RECT::At(GetRect().Corner(), size), {}, false);
}

void PCTableWindow::SetCanvasScale(bool isStreaming) {
    const float bar = isStreaming ? kStreamingStrip : 0;
    // With the strip the reference height is 1324 + 58 = 1382. The tables become 58 units shorter
    // and move up by 29, which frees the whole strip at the bottom instead of half of it at each
    // end.
    GetObject().GetAbove<engine::UiCanvas>()->SetReference({kReference.x, kReference.y + bar},
                                                           engine::UiCanvas::Fit::Expand);
    engine::Placement place = engine::Placement::Fill();
    place.position.y = bar / 2;
    place.size.y = -bar;
    tables_->SetPlace(place);
}

void PCTableWindow::ShowStreamingBar(bool show) {
    // The exchange stores the new state and compares the former one, so a repeated call neither
    // moves nor resizes the window.
    if (show == std::exchange(mIsStreamingMode, show)) return;
    SetCanvasScale(show);
    // This has to come before the size is worked out, which reads the ratio back from the window.
    // The width stays and the height follows.
    SetTableDefaultAspectRatio(mWindow, IsHorizontal, show);
    // The bar has the player's cards, and many tables are as high as the screen.
    const PixelSize size = SizeOfWidth(GetWidth(), mWindow.GetAspectRatio());
    MoveWindow(mWindow, OnScreen(RECT::At(GetRect().Corner(), size)), {}, false);
}

void PCTableWindow::SetTableType(bool isHorizontal, float delay) {
    const table::TablePtr table = GetTableInfo();
    if (table && table->IsTounament() && table->mTourIsEnd &&
        table->mTourState != packets::tour::_e_state::wait)
        return ProcessCloseTable();
    mCorSetTableType.Restart(*this, DoSetTableType(isHorizontal, delay));
}

// The game server stops sending while the view is built, and then sends the whole table.
engine::Routine PCTableWindow::DoSetTableType(bool isHorizontal, float delay) {
    _goLoading->SetActive(true);
    if (delay > 0) co_await engine::Seconds(delay);
    // This also resets mIsStreamingMode. Otherwise the call with true at the end would return
    // early for a bar that was already shown.
    ShowStreamingBar(false);
    session::SendTo(PCTableNetworkManager::GCKey, packets::P_App_GS_BackGround_REQ());
    if (const auto popups = GetTablePopupController()) popups->CloseAllPopup();
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::RunItMultiTime);
    const table::TablePtr table = GetTableInfo();
    const auto pool = table::GameTableController::Current();
    pool->RemoveAllGameTable();
    pool->SetTable(table);

    IsHorizontal = isHorizontal;
    // A layout index serves one rebuild. The exchange puts back -1, which stands for none, so the
    // next rebuild takes the default size again.
    if (const int32_t layout = std::exchange(mTableLayoutIndex, -1); layout == -1)
        SetDefaultSize(false);
    else
        LoadTableLayout(GetHandle(), layout, mTableDisplayNumber);
    session::SendTo(PCTableNetworkManager::GCKey, packets::P_App_GS_Front_REQ());

    co_await engine::Seconds(1);
    // A view implies a table, because GetTableView returns nothing without one. So the table's
    // info needs no check of its own here.
    if (const auto view = GetTableView(); view && view->_tableDisplayNumber)
        view->_tableDisplayNumber->SetNumber(GetTableInfo()->mDisplayNumber);
    SetTableDefaultAspectRatio(mWindow, isHorizontal, IsBarWanted());
    GlobalFunctionPC::SetMinMax(mWindow, WindowRole::Table, isHorizontal, IsBarWanted());
    if (IsBarWanted()) {
        ShowStreamingBar(true);
        SetDefaultSize(isHorizontal, true, false);
    }
    _goLoading->SetActive(false);
}

}  // namespace pc
