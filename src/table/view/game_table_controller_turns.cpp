// What the pool does by itself: it keeps the player's hand free of popups, and shows the table that waits.
#include "app/game_setting_manager.h"
#include "login/scene_manager.h"
#include "table/model/table_window.h"
#include "table/view/game_table_controller.h"
#include "table/view/holdem_game_table.h"
#include "ui/openers/general.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using Front = engine::Ref<HoldemGameTable>;

Front ViewOf(const engine::Ref<GameTable>& table) { return dynamic_cast<HoldemGameTable*>(table.Get()); }

// The program's own popups lie over all tables.
bool IsAskedElsewhere() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(), [](const auto& popup) {
               if (!popup || popup->IsClose() || !popup->IsActive()) return false;
               const auto* question = dynamic_cast<const ui::CommonPopup*>(popup.Get());
               return popup->IsInputFocus() || (question && question->MustAnswer());
           });
}

bool TablesMayCome() {
    const auto scene = app::SceneManager::Instance()->GetCurrentSceneType();
    return app::GameSettingManager::Instance()->IsAutoSwitchTable() &&
           (scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom);
}

}  // namespace

// A window of the PC program has a single table, with the focus or without.
Front GameTableController::TableInFront() const {
    if (Window) return mGameTableList.empty() ? Front() : ViewOf(mGameTableList.front());
    return ViewOf(GetActiveTable());
}

void GameTableController::OnFrame() {
    const Front front = TableInFront();
    MakeRoomForPlay(front && front->PlaysNow());
    if (Window) return front ? TellLobby(*front) : void();
    for (const Table& open : GetAllActiveTable()) {
        const Front table = ViewOf(open);
        table->mWasInFront = table->IsAction() && (table->mWasInFront || table == front);
    }
    if (TablesMayCome() && !(front && front->KeepsFront()) && !IsTableSliding() && !IsAskedElsewhere())
        BringWaitingTable();
}

void GameTableController::MakeRoomForPlay(bool plays) {
    if (std::exchange(plays_, plays) == plays) return;
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    if (popups) plays ? void(popups->PausePopup()) : popups->ResumePopup();
    if (settings_) settings_->GetObject().SetActive(!plays);
}

void GameTableController::OpenSettings() {
    ui::ShowGameSettingInGamePopup();
    settings_ = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::GameSetting);
}

// The one with the least time left. Who has swiped away from a table isn't pulled back to it.
void GameTableController::BringWaitingTable() {
    Front next;
    for (const Table& open : GetAllActiveTable()) {
        const Front table = ViewOf(open);
        if (!table->IsAction() || table->mWasInFront) continue;
        if (!next || table->TurnTimeLeft() < next->TurnTimeLeft()) next = table;
    }
    if (!next) return;
    BringToFront(next->mTableIndex);
    next->ComeByItself();
}

// It knows all windows, and brings the one forward that waits for the player.
void GameTableController::TellLobby(const HoldemGameTable& table) {
    const bool turn = table.IsAction(), keeps_front = table.KeepsFront() || IsAskedElsewhere();
    const bool changed = std::exchange(told_turn_, turn) != turn;
    if (std::exchange(told_keeps_front_, keeps_front) != keeps_front || changed)
        Window->Send_P_Window_Turn_INFO_PC(turn, keeps_front);
}

}  // namespace table
