// Which table comes to the front by itself.
#include <cmath>

#include "app/game_setting_manager.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_popup_controller.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using Front = engine::Ref<HoldemGameTable>;

constexpr double kSameClock = 0.5;  // seconds
// Of a call, which takes no press in the first half second. In less, the player may have left without
// noticing that he hasn't answered it.
constexpr double kSeen = 1.5;

double RealNow() { return engine::World::Get().clock.RealTime(); }

Front ViewOf(const engine::Ref<GameTable>& table) { return dynamic_cast<HoldemGameTable*>(table.Get()); }

// An answer that is still on its way holds him there, but calls him no more: he may have gone to the lobby,
// or another table's time runs out.
Want CallOf(const HoldemGameTable& table) {
    Want want = table.Wants();
    if (want.kind == Want::Turn && table._inputController->IsTurnAnswered()) want.kind = Want::Box;
    return want;
}

// The program's own popups lie over all tables.
bool IsAskedElsewhere() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(), [](const auto& popup) {
               return popup && !popup->IsClose() && popup->InSight() &&
                      (popup->IsInputFocus() || popup->MustAnswer());
           });
}

bool TablesMayCome() {
    const auto scene = app::SceneManager::Instance()->GetCurrentSceneType();
    return app::GameSettingManager::Instance()->IsAutoSwitchTable() &&
           (scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom);
}

// The lobby's pages cover the tiles of the open tables, and none may come by itself.
void TellOfCall(const HoldemGameTable& table) {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    const auto page = popups ? popups->GetLastInstantiatePopup() : nullptr;
    const TablePtr info = table.GetTableInfo();
    const bool in_lobby = app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::Lobby;
    if (TablesMayCome() || !in_lobby || !info || !page || page->IsMainLobbyRoot()) return;
    const char* const term = table.mCall == Want::Turn ? "table_arrived" : "table_asks";
    ui::PopupManager::Instance()->ShowToastPopup(
        fmt::format("{}\n{}", NameOf(*info), engine::Terms::Text(term)), 4, app::Toast::Icon::Info);
}

}  // namespace

// A window of the PC program has a single table, with the focus or without.
Front GameTableController::TableInFront() const {
    if (Window) return mGameTableList.empty() ? Front() : ViewOf(mGameTableList.front());
    return ViewOf(GetActiveTable());
}

void GameTableController::OnFrame() {
    const Front front = TableInFront();
    if (Window) return front ? TellLobby(*front) : void();
    for (const Table& open : GetAllActiveTable()) NoteCall(*ViewOf(open));
    if (!TablesMayCome() || IsTableSliding()) return;
    Want here = front ? CallOf(*front) : Want();
    if (!here.Holds() && IsAskedElsewhere()) here.kind = Want::Box;
    if (!here.Holds()) GoBackToQuestion();
    BringWaitingTable(here);
}

// The one with the least time left. Who has seen it and swiped away isn't pulled back. Where the player is
// deciding, only a turn comes that would else be lost.
void GameTableController::BringWaitingTable(const Want& here) {
    std::vector<Table> waiting = GetAllActiveTable();
    std::erase_if(waiting, [&](const Table& open) {
        const Front table = ViewOf(open);
        return table->mCall == Want::Nothing || table->mCallSeen >= kSeen ||
               (here.Holds() && !here.GivesWayTo(table->Wants()));
    });
    const Table next = MostUrgent(waiting);
    if (!next) return;
    if (here.Holds()) {
        left_ = GetActiveTable();
        came_over_ = next;
    }
    BringByItself(next);
}

void GameTableController::BringByItself(const Table& table) {
    table->mComesByItself = true;
    BringToFront(table->mTableIndex);
    ViewOf(table)->ComeByItself();
}

// Also to one in a box of the program's, as "Leave the table?".
void GameTableController::GoBackToQuestion() {
    const Table left = std::exchange(left_, {});
    if (!left || GetActiveTable() != came_over_ || !left->GetTableInfo()) return;
    if (ViewOf(left)->Wants().Holds() || left->_tablePopupController->Question()) BringByItself(left);
}

GameTableController::Table GameTableController::MostUrgent(const std::vector<Table>& tables) {
    const auto first = std::ranges::min_element(tables, [](const Table& one, const Table& other) {
        return ViewOf(one)->Wants().ComesBefore(ViewOf(other)->Wants());
    });
    return first == tables.end() ? Table() : *first;
}

// A turn that ends in an offer has called twice.
void GameTableController::NoteCall(HoldemGameTable& table) {
    const Want want = CallOf(table);
    const bool has_clock = want.kind == Want::Question && std::isfinite(want.left);
    if (const auto button = GetMultiTableButton(table.mTableIndex)) {
        button->ShowQuestion(has_clock ? want.left : 0);
        button->ShowResult(table.KeepsResult());
    }
    const Want::Kind call = want.Calls() ? want.kind : Want::Nothing;
    if (std::exchange(table.mCall, call) != call) {
        table.mCallSeen = 0;
        if (call != Want::Nothing) TellOfCall(table);
    } else if (table.IsShow()) {
        table.mCallSeen += engine::World::Get().clock.RealStep();
    }
}

// It knows all windows, and brings the one forward that waits for the player.
void GameTableController::TellLobby(const HoldemGameTable& table) {
    Want want = Window->IsLeaving() ? Want() : CallOf(table);
    if (!want.Holds() && IsAskedElsewhere()) want.kind = Want::Box;
    // There is nothing to read before its page opens.
    if (want.kind == Want::Result && table._fxController->CheckExistResultInfo()) want.kind = Want::Nothing;
    const double ends = RealNow() + want.left;
    // A clock that goes on is the same one; it may be given more time.
    const bool same_clock = ends == told_end_ || std::abs(ends - told_end_) < kSameClock;
    const bool same = told_want_.kind == want.kind && told_want_.plays == want.plays;
    told_want_ = want;
    if (same && same_clock) return;
    told_end_ = ends;
    Window->Send_P_Window_Want_INFO_PC(want);
}

}  // namespace table
