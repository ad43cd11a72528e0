/*
 * Looks at the open tables every few frames and reports typed text that is lost, a table that asks
 * without being seen, and an object lying over the buttons late in a turn. LookAround gathers the
 * facts into a View, from this process or by asking the windows' processes. WatchCalls and
 * WatchCovers then carry frame counts per table number from one View to the next. AfterFrame must
 * run once per frame, because the counts stand for time.
 */
#include "tests/harness/unseen_calls.h"

#include <cmath>

#include "app/game_setting_manager.h"
#include "client/command_line/sight.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_base.h"
#include "table/screen/table_popup_controller.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/typed_texts.h"
#include "tests/harness/windows/parcel.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace harness {
namespace {

// kLongestLonely must be a multiple of kBetweenLooks, because the count grows in such steps and is
// compared with ==. The 18th lonely look brings it to 90.
constexpr int kBetweenLooks = 5, kLongestLonely = 90;  // frames; tables also need a moment to change places

constexpr int kReading = 3 * Playthrough::kFramesPerSecond;
// Together with kLongestCover this leaves some room: what covers the buttons from nine seconds
// before the end on is reported with about three seconds left.
constexpr double kLastSeconds = 9;  // of a turn
// Frames. What he opens himself so late has five seconds.
constexpr int kLongestCover = 6 * Playthrough::kFramesPerSecond;

// What has a clock and isn't listed here is an offer, also one that the client forgets to treat as such.
constexpr std::string_view kOnlyTell[] = {"WaitForProgress", "TableNotice", "TournamentStartNotice",
                                          "TournamentHandForHand", "TimeChip"};

// Visible buttons alone don't make a turn. Where the player has answered ahead, nothing is asked
// of him any more.
bool IsMyTurn(const table::HoldemGameTable& view) {
    const auto& buttons = *view._inputController->_actionControls;
    return buttons.IsActive() && buttons.IsShowButtons() && !view._inputController->IsAnsweredAhead();
}

// "Reconnecting" may lie over everything. A window is closed without its server.
bool IsServed(const table::HoldemGameTable& view) {
    return table::Window || session::NetworkManager::Instance()->tables.IsConnectedGSKey(view.mGCKey);
}

// The popup, or else the object, that takes the presses meant for one of the player's buttons.
std::string WhatCovers(const table::HoldemGameTable& view) {
    if (engine::World::Get().Suspended() || !IsMyTurn(view) || !IsServed(view)) return {};
    // A cover counts only from here on, so a popup may lie over the buttons earlier in the turn
    // without being named.
    if (view.Wants().left > kLastSeconds) return {};
    const table::ActionControls& controls = *view._inputController->_actionControls;
    if (view._inputController->IsAnswered(controls.GetInfo())) return {};
    for (const auto& button : controls.GetObject().GetAllBelow<table::ActionButton>()) {
        const engine::Object& object = button->GetObject();
        // Only a button that is visible and yet can't be pressed leads to the question of what
        // lies at its centre.
        if (!object.ActiveInTree() || client::CanBePressed(object)) continue;
        const auto hit = engine::Ui::Get().input.HitTest(object.ToWorld().Apply(object.Area().Centre()));
        // A hit inside the controls is no cover, since the press still lands among the player's
        // own buttons.
        if (!hit || hit->IsBelow(controls.GetObject())) continue;
        const auto popup = hit->GetAbove<ui::BasePopupMonoBehaviour>();
        // One sells him more time, the other asks whether to send his bet.
        if (popup && (popup->GetPopupType() == ui::PopupType::TimeChip ||
                      popup->GetPopupType() == ui::PopupType::BettingConfirmPopup))
            continue;
        // The id is part of the name, so that WatchCovers starts a new count when another object
        // of the same class takes the place of the first.
        return fmt::format("{} {}", popup ? popup->GetClass().Name() : hit->Name(), hit->Id());
    }
    return {};
}

// The turn goes before popups. An offer that opens during a turn therefore doesn't change the
// answer, and WatchCalls keeps its count for that table.
std::string WhatAsks(const table::HoldemGameTable& view) {
    if (IsMyTurn(view)) return "turn";
    // In a window, the table's popups lie with the program's.
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    engine::Object& area = table::Window ? program->GetObject() : view._tablePopupController->GetObject();
    for (const auto& popup : area.GetAllBelow<table::TablePopupBase>()) {
        const std::string_view kind = popup->GetPopupType().name;
        // A time that isn't finite means that no clock runs, so such a popup doesn't call the
        // player. Neither does one that is answered or listed in kOnlyTell.
        if (std::isfinite(popup->TimeToAnswer()) && !popup->IsAnswered() &&
            std::ranges::count(kOnlyTell, kind) == 0)
            return std::string(kind);
    }
    return {};
}

// True where the player can't be led to another table: outside lobby and game room, while
// suspended, with automatic switching turned off, or under a popup that has the keyboard or must
// be answered.
bool IsAway() {
    const ui::SceneType scene = app::SceneManager::Instance()->GetCurrentSceneType();
    const bool may_come = scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom;
    if (!may_come || engine::World::Get().Suspended() ||
        !app::GameSettingManager::Instance()->IsAutoSwitchTable())
        return true;
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(), [](const auto& popup) {
               // A null entry gives a null box here, and popup is tested below before anything is
               // read from it.
               const auto* box = dynamic_cast<const ui::CommonPopup*>(popup.Get());
               return popup && popup->IsActive() && (popup->IsInputFocus() || (box && box->MustAnswer()));
           });
}

UnseenCalls::View LookHere() {
    // TakeLost empties the list when it finds a loss, so a second look in the same frame would no
    // longer see it.
    UnseenCalls::View seen{.is_away = IsAway(), .lost_text = TypedTexts::Here().TakeLost()};
    const auto pool = table::GameTableController::Current();
    if (!pool) return seen;
    for (const auto& open : pool->GetAllActiveTable()) {
        const auto& view = static_cast<const table::HoldemGameTable&>(*open);
        seen.tables.push_back({.number = view.GetTableInfo()->mNumber,
                               .asks = WhatAsks(view),
                               .cover = view.IsShow() ? WhatCovers(view) : "",
                               .in_front = view.IsShow(),
                               .holds = view.Wants().Holds(),
                               .tells = view.Wants().kind == table::Want::Result});
    }
    return seen;
}

// Its window still shows for some seconds what the table asked, but nobody could answer.
bool HasEnded(const TableWindow& window) {
    const auto record =
        pc::PCLobbyNetworkManager::Instance()->records.GetProcessInfoFromProcessID(window.process);
    return !record || !session::NetworkManager::Instance()->tables.IsConnectedGSKey(record->_tableGCKey);
}

// Here the View's own is_away stays false. Each window may be away for itself, so its answer is
// put on its tables instead.
UnseenCalls::View LookIntoWindows(TableWindows& windows) {
    UnseenCalls::View all{.clicks = windows.Clicks(), .lost_text = TypedTexts::Here().TakeLost()};
    const auto in_front = windows.InFront();
    const std::vector<pc::WindowHandle>& stack = windows.desktop.stack;
    for (const auto& window : windows.Living()) {
        // The lambda runs in the window's process, so the TypedTexts and the tables that it reads
        // are those of that window.
        const auto seen = window->Ask([] { return LookHere(); });
        if (!seen.lost_text.empty()) all.lost_text = seen.lost_text;
        for (UnseenCalls::Table table : seen.tables) {
            // While he writes somewhere, a turn comes without the keyboard.
            table.in_front = window == in_front || (!stack.empty() && window->handle == stack.back());
            // WatchCalls heeds holds only for a table in front. A window that asks something
            // itself thus keeps the player while he looks at it, but not from behind.
            table.holds |= seen.is_away;
            const bool has_ended = HasEnded(*window);
            table.is_away = seen.is_away || has_ended;
            // The table's asks may still be filled, but is_away makes WatchCalls pass over it.
            // WatchCovers doesn't read is_away, so the cover has to be cleared.
            if (has_ended) table.cover.clear();
            all.tables.push_back(table);
        }
    }
    return all;
}

}  // namespace

// The values travel without names, in this order. A field that is left out here arrives from a
// window with its default value.
void Carry(Parcel& parcel, UnseenCalls::Table& table) {
    parcel(table.number, table.asks, table.cover, table.in_front, table.holds, table.tells, table.is_away);
}
void Carry(Parcel& parcel, UnseenCalls::View& view) {
    parcel(view.tables, view.is_away, view.clicks, view.lost_text);
}

UnseenCalls::View UnseenCalls::LookAround() {
    Playthrough& play = Playthrough::Current();
    return play.IsPc() ? LookIntoWindows(play.Windows()) : LookHere();
}

void UnseenCalls::AfterFrame() {
    if (++frames_ % kBetweenLooks != 0) return;
    const View view = look();
    if (!view.lost_text.empty()) report_("What the player was typing is lost: " + view.lost_text);
    WatchCalls(view);
    WatchCovers(view);
}

// The map is built anew at each look, so a table that has closed or is no longer covered loses its
// count.
void UnseenCalls::WatchCovers(const View& view) {
    std::map<int64_t, Cover> covers;
    for (const Table& table : view.tables) {
        if (table.cover.empty()) continue;
        Cover& cover = covers[table.number];
        // The count goes on only under the same name. If one object covers the buttons for 10
        // frames and another follows, the second begins at 5.
        if (const auto before = covers_.find(table.number);
            before != covers_.end() && before->second.name == table.cover)
            cover = before->second;
        cover.name = table.cover;
        cover.frames += kBetweenLooks;
        // Compared with == so that a cover that stays is reported once, which needs a limit that
        // is a multiple of kBetweenLooks.
        if (cover.frames == kLongestCover)
            report_(fmt::format("Table {}: {} lies over the buttons as the turn ends", table.number,
                                table.cover));
    }
    covers_ = std::move(covers);
}

void UnseenCalls::WatchCalls(const View& view) {
    const auto in_front = [&](bool Table::*does) {
        return std::ranges::any_of(view.tables,
                                   [does](const Table& table) { return table.in_front && table.*does; });
    };
    // Counts while a result lies in front and falls to 0 as soon as none does. A result that stays
    // longer than kReading no longer excuses the player, because is_reading then turns false.
    reading_ = in_front(&Table::tells) ? reading_ + kBetweenLooks : 0;
    const bool is_reading = reading_ > 0 && reading_ <= kReading;
    const bool is_kept = view.is_away || in_front(&Table::holds) || is_reading;
    // The exchange stores the new number and yields the old one, so this is true if the player
    // went to a window since the last look.
    const bool has_clicked = std::exchange(clicks_, view.clicks) != view.clicks;
    std::map<int64_t, Call> calls;
    for (const Table& table : view.tables) {
        if (table.asks.empty()) continue;
        Call& call = calls[table.number];
        // Once a table asks for something else, such as a popup after a turn, it gets a new Call,
        // with seen and lonely at their defaults.
        if (const auto before = calls_.find(table.number);
            before != calls_.end() && before->second.asks == table.asks)
            call = before->second;
        call.asks = table.asks;
        // Stays true as long as the table asks the same. A call that was in front once isn't
        // reported when the player leaves it again.
        call.seen |= table.in_front;
        if (has_clicked) call.lonely = 0;
        // A look at which something keeps the player adds nothing, but doesn't reset the count
        // either. 60 lonely frames, a decision elsewhere and 30 more lonely frames still make 90.
        if (call.seen || is_kept || table.is_away) continue;
        call.lonely += kBetweenLooks;
        if (call.lonely == kLongestLonely)
            report_(fmt::format("Table {} calls unseen, and nothing keeps the player from it: {}",
                                table.number, table.asks));
    }
    calls_ = std::move(calls);
}

}  // namespace harness
