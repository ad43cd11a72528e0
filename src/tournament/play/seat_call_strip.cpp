#include "tournament/play/seat_call_strip.h"

#include "engine/ui/ui.h"
#include "login/scene_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

constexpr int kRoomForButton = 2;  // the most tables beside which the button has its words

}  // namespace

void SeatCallStrip::OnCreated() {
    Component::OnCreated();
    for (size_t i = 0; i < GetObject().SiblingIndex(); ++i)
        if (GetObject().Parent()->Child(i).Get<SeatCallStrip>()) ++place_;
    SeatCalls::Instance()->AddStrip(*this);
    TournamentManager::Instance()->SeatCallsChanged.Add(this, &SeatCallStrip::Refresh);
    Refresh();
}

// The tables stay active behind the lobby, and the home page behind other pages.
bool SeatCallStrip::IsInSight() const {
    if (!GetObject().ActiveInTree()) return false;
    if (at_table_)
        return app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::GameRoom &&
               !IsCovered();
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    return popups && popups->GetLastInstantiatePopup() == GetObject().GetAbove<ui::InstantiatePopup>();
}

// By a page. The dim ground around a box leaves it in sight, and what blocks the screen for a moment is no
// popup.
bool SeatCallStrip::IsCovered() const {
    const engine::Object& own = GetObject();
    const auto hit = engine::Ui::Get().input.HitTest(own.ToWorld().Apply(own.Area().Centre()));
    return hit && hit->Name() != "objDontTouch" && hit->GetAbove<ui::BasePopupMonoBehaviour>();
}

void SeatCallStrip::Refresh() {
    const auto calls = TournamentManager::Instance()->WaitingSeatCalls();
    GetObject().SetActive(place_ < calls.size());
    if (place_ >= calls.size()) return;
    const auto* call = calls[place_];
    // Whoever is about to press means the seat that stood here before.
    if (std::exchange(seat_, call->Seat()) != call->Seat()) engine::Ui::Get().input.Renew(&GetObject());
    _textTourName->Set(SeatCalls::NameOf(*call));
    _textState->Set(SeatCalls::StateOf(*call, "play_enter_title"));
    late_->SetActive(call->PlaysWithoutHim());
    const bool is_ring = call->way._tournamentNumber == 0;
    trophy_->SetActive(!is_ring);
    chips_->SetActive(is_ring);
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

void SeatCallStrip::OnClickEnter() { SeatCalls::Instance()->Take(seat_); }

}  // namespace tournament
