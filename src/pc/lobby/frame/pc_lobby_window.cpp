/*
 * Runs the lobby's window: opens it where it last stood, keeps its place in the preferences, asks
 * before quitting, and does timed work for the login and the tables' windows. Create() only builds
 * the component on a canvas of its own; Open() then initializes the window, places it and
 * subscribes to popups and terms. After that, messages arrive in WndProc, which stores the place
 * and the maximized flag before the base class gets them. The timed work runs as routines in
 * slots, where a restart takes the place of the earlier run.
 */
#include "pc/lobby/frame/pc_lobby_window.h"

#include <fmt/ranges.h>

#include <array>
#include <sstream>

#include "app/hot_keys.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/lobby/login_hooks.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/window/frame/caption_bar.h"
#include "ui/openers/shop.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using ui::PopupManager;

constexpr char STRING_WINDOW_TITLE[] = "pc_window_name";  // a term, which the caption bar shows too
constexpr double MAX_CHECK_PLAY_TIME = 3600;              // seconds between two reminders
constexpr double MAX_DELAY_TIME_PROCESS_LOCKLIST = 1.5;   // seconds between two windows
constexpr int kOverScenesAndTheirFade = 200;

// Both receivers look the window up at each call, so a command that comes while there is none does
// nothing.
const studio::Receiver start_check(commands::StartPlayTimeCheck, [] {
    if (const auto window = PCLobbyWindow::Instance()) window->StartPlayTimeCheck();
});
const studio::Receiver stop_check(commands::StopPlayTimeCheck, [] {
    if (const auto window = PCLobbyWindow::Instance()) window->StopPlayTimeCheck();
});

constexpr char kPlace[] = "lobby_window_place";
constexpr char kMaximized[] = "lobby_window_maximized";

void KeepPlace(const RECT& place) {
    // LastPlace reads these four numbers back in the same order, so the two must change together.
    // A window of 1320 by 850 at 100, 50 is kept as "100 50 1320 850".
    const std::array numbers{place.Left, place.Top, place.Width(), place.Height()};
    engine::StoredPreferences().SetText(kPlace, fmt::to_string(fmt::join(numbers, " ")));
}

void KeepMaximized(bool is_maximized) {
    engine::Preferences& stored = engine::StoredPreferences();
    // The flag compares as 0 or 1, and the store is written only when it differs. WndProc comes
    // here after every move, mostly with no change.
    if (stored.GetInteger(kMaximized) != is_maximized) stored.SetInteger(kMaximized, is_maximized);
}

// Where the player has put the window. Empty if that monitor has gone.
std::optional<RECT> LastPlace() {
    std::istringstream text(engine::StoredPreferences().GetText(kPlace));
    int32_t left = 0, top = 0;
    PixelSize size;
    // An absent or broken text fails to parse and counts as no place, as does a size without area.
    // The point tested next lies 20 below the middle of the top edge: for "100 50 1320 850" it is
    // 760, 70.
    if (!(text >> left >> top >> size.width >> size.height) || size.width <= 0 || size.height <= 0) return {};
    // Its corner may lie at the screen's edge, or a little beyond.
    if (!Window::IsIncludeScreen(left + size.width / 2, top + 20)) return {};
    return RECT::At({left, top}, size);
}

}  // namespace

engine::Ref<PCLobbyWindow> PCLobbyWindow::Create() {
    auto& canvas = engine::World::Get().ServiceRoot().AddChild("lobby window").Add<engine::UiCanvas>();
    canvas.SetReference({app::Build_Window_Width_Min_Horizontal, app::Build_Window_Height_Min_Horizontal},
                        engine::UiCanvas::Fit::Shrink);
    canvas.SetLayer(kOverScenesAndTheirFade);
    return engine::Layouts::Build<PCLobbyWindow>(canvas.GetObject());
}

engine::Ref<PCLobbyWindow> PCLobbyWindow::Instance() {
    // The cast gives null where the process's window component is of another class, as well as
    // where there is none.
    return dynamic_cast<PCLobbyWindow*>(WindowComponent::Instance().Get());
}

void PCLobbyWindow::Open() {
    const PixelSize wanted = GlobalFunctionPC::Scaled({Width, Height});
    InitializeWindow(engine::Terms::Text(STRING_WINDOW_TITLE), wanted);
    // Fitting to the screen may change the size, so the usual size is taken from the fitted result
    // and centred anew. A stored place goes before it, and the one chosen is fitted again.
    const PixelSize usual = GlobalFunctionPC::OnScreen(Centred(wanted)).Size();
    mWindow.MoveWindow(GlobalFunctionPC::OnScreen(LastPlace().value_or(Centred(usual))));
    // Place and maximized flag are stored apart, so the window first gets its place and is then
    // maximized.
    if (engine::StoredPreferences().GetInteger(kMaximized)) _captionBar->Maximize();
    app::HotKeyManager::Instance()->Load();
    PopupManager::Instance()->ControllerChanged.Add(this, &PCLobbyWindow::OnPopupControllerChanged);
    engine::Terms::Changed().Add(
        this, [this] { CurrentDesktop().SetTitle(GetHandle(), engine::Terms::Text(STRING_WINDOW_TITLE)); });
}

void PCLobbyWindow::OnPopupControllerChanged() {
    if (const auto popups = PopupManager::Instance()->GetPopupController())
        popups->SetCaptionBar(_captionBar);
}

void PCLobbyWindow::WndProc(WindowMessage message) {
    // Maximizing alone doesn't store the rectangle, so the place from the last move or resize
    // outlives it.
    if (message == WindowMessage::ExitSizeMove) KeepPlace(GetRect());
    // The end of a move is checked as well, so that a stored 1 goes back to 0 once the window is
    // no longer maximized.
    if (message == WindowMessage::Maximize || message == WindowMessage::ExitSizeMove)
        KeepMaximized(_captionBar->IsMaximized());
    const auto server = PCLobbyNetworkManager::Instance();
    if (message == WindowMessage::LeftButtonUp && server) server->attention.OnLobbyUsed();
    WindowComponent::WndProc(message);
}

void PCLobbyWindow::SetMinMax() {
    GlobalFunctionPC::SetMinMax(mWindow, WindowRole::Lobby, app::ProcessRole::isLobbyHorizontal, false);
}

// --- Closing

void PCLobbyWindow::OnClose() {
    const auto server = PCLobbyNetworkManager::Instance();
    // Without the server or a popup controller the question isn't asked, and the window closes at
    // once.
    if (!server || !PopupManager::Instance()->GetPopupController()) return DestroyWindow();
    // Stops a second close from sending the request and asking the question again.
    if (IsShowMsgPopup()) return;
    // Goes out before the player has answered, so it is sent even if he then decides to stay.
    server->BroadCast_P_SAVE_TABLE_REQ_PC();
    const int32_t tables = server->GetOpenedTableCount();
    Ask(tables < 1 ? engine::Terms::Text("exit_game") : app::FillTerm("setting_exit_playgame", tables),
        app::ApplicationQuit);
}

// --- The time played

void PCLobbyWindow::StartPlayTimeCheck() { play_time_.Restart(*this, DoCheckPlayTime()); }

void PCLobbyWindow::StopPlayTimeCheck() {
    play_time_.Stop();
    // Only stopping resets the count. A start without a stop before it begins a new wait but goes
    // on with the old number.
    mPlayTimeHour = 1;
}

engine::Routine PCLobbyWindow::DoCheckPlayTime() {
    for (;;) {
        co_await engine::RealSeconds(MAX_CHECK_PLAY_TIME);
        // The number is taken when the hour ends, not when the toast is shown: 1 after 3600
        // seconds, 2 after another 3600. A toast that is shown late still names its own hour.
        const auto tell = [hours = mPlayTimeHour++] {
            PopupManager::Instance()->ShowToastPopup(app::FillTerm("krv_pc_time_view", hours), 3,
                                                     app::Toast::Icon::Info);
        };
        if (const auto server = PCLobbyNetworkManager::Instance())
            server->attention.CallLobby(tell);
        else
            tell();
    }
}

// --- For the tables' windows

void PCLobbyWindow::ShowShopPopup(int32_t type) { mCorShowShopPopup.Restart(*this, DoShowShopPopup(type)); }

engine::Routine PCLobbyWindow::DoShowShopPopup(int32_t type) {
    PopupManager::Instance()->CloseAllPopup(ui::PopupType::LobbyLive);
    // Another call during this wait restarts the routine, so only the tab asked for last is
    // opened.
    co_await engine::Seconds(1.2);
    FocusLobby();
    ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE(type));
}

void PCLobbyWindow::ProcessLockList(std::vector<int64_t> list) {
    mCorProcessLockList.Restart(*this, DoProcessLockList(std::move(list)));
}

engine::Routine PCLobbyWindow::DoProcessLockList(std::vector<int64_t> list) {
    const auto server = PCLobbyNetworkManager::Instance();
    if (!server) co_return;
    // The windows open in ascending order of their numbers, whatever order the list came in.
    std::ranges::sort(list);
    for (size_t i = 0; i < list.size(); ++i) {
        PopupManager::Instance()->ShowLoadingUI();
        // A table that already has a record is passed over without the wait, so a list of open
        // tables runs through at once.
        if (server->records.GetProcessInfo(list[i])) continue;
        server->ExcuteTableProcess(list[i], MAX_DELAY_TIME_PROCESS_LOCKLIST * double(i));
        co_await engine::Seconds(MAX_DELAY_TIME_PROCESS_LOCKLIST);
    }
    // An empty list comes straight here. A list replaced midway doesn't, and hiding is then up to
    // the run that took its place.
    PopupManager::Instance()->HideLoadingUI();
}

}  // namespace pc
