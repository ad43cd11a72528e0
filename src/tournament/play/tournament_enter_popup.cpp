#include "tournament/play/tournament_enter_popup.h"

#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentEnterPopup> tournament_enter_row(ui::PopupType::TournamentEnter);

void TournamentEnterPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    TournamentManager::Instance()->SeatCallsChanged.Add(this, &TournamentEnterPopup::CloseIfOver);
}

bool TournamentEnterPopup::ShowPopup() {
    tournament_ = SeatCalls::Instance()->Offered();
    _textTourName->Set(GetParam().GetString("tourname"));
    return InstantiatePopup::ShowPopup();
}

void TournamentEnterPopup::CloseIfOver() {
    if (!IsClose() && !TournamentManager::Instance()->FindSeatCall(tournament_)) ClosePopup();
}

void TournamentEnterPopup::OnClickEnter() {
    if (IsClose()) return;
    SeatCalls::Instance()->Take(tournament_);
    ClosePopup();
}

}  // namespace tournament
