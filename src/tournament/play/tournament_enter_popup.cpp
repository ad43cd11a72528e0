/*
 * Shows one waiting seat and passes the player's answer to SeatCalls: it copies the offered seat
 * when it opens, looks the seat's call up again on each fixed frame, and puts the seat off or
 * takes it when a button is pressed.
 */
#include "tournament/play/tournament_enter_popup.h"

#include "engine/ui/ui.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

static const ui::PopupClass<TournamentEnterPopup> tournament_enter_row(ui::PopupType::TournamentEnter);

bool TournamentEnterPopup::ShowPopup() {
    seat_ = SeatCalls::Instance()->Offered();
    _textTourName->Set(GetParam().GetString("tourname"));
    Refresh();
    PlayOpenSound();  // the player may be looking elsewhere
    return InstantiatePopup::ShowPopup();
}

void TournamentEnterPopup::Refresh() {
    // A call that is no longer found has ended without the player's answer, so the popup closes
    // with neither PutOff nor Take.
    if (const auto* call = TournamentManager::Instance()->FindSeatCall(seat_))
        _textState->Set(SeatCalls::StateOf(*call, "play_enter_text"));
    else if (!IsClose())
        ClosePopup();
}

// It may have been open for long behind a box, for which the key was meant.
bool TournamentEnterPopup::IsUseOnAosBack() const {
    return InstantiatePopup::IsUseOnAosBack() &&
           engine::Ui::Get().input.Ready(GetObject(), engine::Key::Escape);
}

void TournamentEnterPopup::OnClickClose() {
    // A press that arrives after the popup has closed must not answer for the seat a second time.
    if (IsClose()) return;
    SeatCalls::Instance()->PutOff(seat_);
    ClosePopup();
}

void TournamentEnterPopup::OnClickEnter() {
    if (IsClose()) return;
    SeatCalls::Instance()->Take(seat_);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::SpinAndGoBuyin);  // he has one
    ClosePopup();
}

}  // namespace tournament
