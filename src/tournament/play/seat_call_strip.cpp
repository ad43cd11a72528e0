#include "tournament/play/seat_call_strip.h"

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/registration.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

constexpr double kToFirstHand = 10;  // seconds from the call
constexpr int kRoomForButton = 2;    // the most tables beside which the button has its words

}  // namespace

void SeatCallStrip::OnCreated() {
    Component::OnCreated();
    stack_ = GetObject().AddChild("stack", false).Add<AbsentStack>();
    SeatCalls::Instance()->AddStrip(*this);
    TournamentManager::Instance()->SeatCallsChanged.Add(this, &SeatCallStrip::Refresh);
    Refresh();
}

// The tables stay active behind the lobby, and the home page behind other pages.
bool SeatCallStrip::IsInSight() const {
    if (!GetObject().ActiveInTree()) return false;
    if (at_table_) return app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::GameRoom;
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && popups->GetLastInstantiatePopup() == GetObject().GetAbove<ui::InstantiatePopup>();
}

void SeatCallStrip::Refresh() {
    const auto* call = TournamentManager::Instance()->OldestSeatCall();
    GetObject().SetActive(call != nullptr);
    if (!call) return;
    const bool late = engine::World::Get().clock.RealTime() - call->came_at > kToFirstHand;
    tournament_ = call->packet->tour_no;
    _textTourName->Set(call->packet->tour_name);
    stack_->SetTable(tournament_, call->packet->table_no);
    stack_->GetObject().SetActive(late && IsInSight());
    std::string state = engine::Terms::Text(late ? "play_enter_late" : "play_enter_title");
    if (const auto chips = stack_->Chips()) state += " · " + engine::NumberText(*chips, "#,0");
    _textState->Set(state);
    late_->SetActive(late);
    if (at_table_) MakeRoomForButtons();
}

// One for each table, and one to add a table.
void SeatCallStrip::MakeRoomForButtons() {
    constexpr float kButton = 68, kRoom = 626;
    const int tables = table::TableInfoManager::Instance()->GetTableCount();
    const int buttons = std::min(tables + 1, table::TableCommonFuction::GetMaxTableCount());
    GetObject().SetSize({kRoom - kButton * float(buttons), GetObject().Size().y});
    _btnTakeSeat->SetActive(tables <= kRoomForButton);
    _btnTakeSeatSmall->SetActive(tables > kRoomForButton);
}

void SeatCallStrip::OnClickEnter() { SeatCalls::Instance()->Take(tournament_); }

}  // namespace tournament
