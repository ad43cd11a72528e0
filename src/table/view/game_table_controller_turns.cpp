// What the pool does by itself: it keeps the player's hand free of popups, and shows the table that waits.
#include <cmath>

#include "app/game_setting_manager.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "table/model/table_window.h"
#include "table/view/game_table_controller.h"
#include "table/view/holdem_game_table.h"
#include "table/view/multi_table_button.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using Front = engine::Ref<HoldemGameTable>;

constexpr double kSameClock = 0.5;  // seconds
// Of a call, which takes no press in the first half second. In less, the player may have left without
// noticing that he hasn't answered it.
constexpr double kSeen = 1.5;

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
    FitProfile(front && front->IsAction());
    for (const Table& open : GetAllActiveTable()) NoteCall(*ViewOf(open));
    if (TablesMayCome() && !(front && front->Wants().Holds()) && !IsTableSliding() && !IsAskedElsewhere())
        BringWaitingTable();
}

void GameTableController::MakeRoomForPlay(bool plays) {
    if (std::exchange(plays_, plays) == plays) return;
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    if (popups) plays ? void(popups->PausePopup()) : popups->ResumePopup();
    if (settings_) settings_->GetObject().SetActive(!plays);
}

// Who looks a player up in his own turn still sees his clock and the buttons.
void GameTableController::FitProfile(bool turn) {
    constexpr float kBelow = 390;  // of the stage, from its lower edge
    const auto profile = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::ProfilePopup);
    if (!profile || profile->IsClose() || !profile->IsActive() || turn == (fitted_ == profile)) return;
    fitted_ = turn ? profile : nullptr;
    if (!turn) return profile->OnChangeResolution();
    engine::Placement place = profile->GetObject().Place();
    place.size.y -= kBelow;
    place.position.y += kBelow / 2;
    profile->GetObject().SetPlace(place);
    if (const auto content = profile->GetObject().Find("objRoot"))
        content->SetSize({content->Size().x, content->Size().y - kBelow});
}

void GameTableController::OpenSettings() {
    ui::ShowGameSettingInGamePopup();
    settings_ = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::GameSetting);
}

// The one with the least time left. Who has seen it and swiped away isn't pulled back.
void GameTableController::BringWaitingTable() {
    std::vector<Table> waiting = GetAllActiveTable();
    std::erase_if(waiting, [](const Table& open) {
        const Front table = ViewOf(open);
        return table->mCall == Want::Nothing || table->mCallSeen >= kSeen;
    });
    if (const Table next = MostUrgent(waiting)) {
        BringToFront(next->mTableIndex);
        ViewOf(next)->ComeByItself();
    }
}

GameTableController::Table GameTableController::MostUrgent(const std::vector<Table>& tables) {
    const auto first = std::ranges::min_element(tables, [](const Table& one, const Table& other) {
        return ViewOf(one)->Wants().ComesBefore(ViewOf(other)->Wants());
    });
    return first == tables.end() ? Table() : *first;
}

// A turn that ends in an offer has called twice.
void GameTableController::NoteCall(HoldemGameTable& table) {
    const Want want = table.Wants();
    const bool asks = want.kind == Want::Question;
    if (const auto button = GetMultiTableButton(table.mTableIndex))
        button->ShowQuestion(asks ? want.left : 0);
    const Want::Kind call = want.Calls() ? want.kind : Want::Nothing;
    if (std::exchange(table.mCall, call) != call) {
        table.mCallSeen = 0;
        // An offer's buttons come where the player may be pressing something else.
        if (asks && table.IsShow()) table.TakeNoPress();
    } else if (table.IsShow()) {
        table.mCallSeen += engine::World::Get().clock.RealStep();
    }
}

// It knows all windows, and brings the one forward that waits for the player.
void GameTableController::TellLobby(const HoldemGameTable& table) {
    Want want = table.Wants();
    if (!want.Holds() && IsAskedElsewhere()) want = {Want::Box};
    const double ends = engine::World::Get().clock.RealTime() + want.left;
    // A clock that goes on is the same one; it may be given more time.
    const bool same_clock = ends == told_end_ || std::abs(ends - told_end_) < kSameClock;
    if (std::exchange(told_want_, want.kind) == want.kind && same_clock) return;
    told_end_ = ends;
    Window->Send_P_Window_Want_INFO_PC(want);
}

}  // namespace table
