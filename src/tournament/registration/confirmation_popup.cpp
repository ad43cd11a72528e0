#include "tournament/registration/confirmation_popup.h"

#include "net/session/way_back.h"
#include "tournament/model/offer.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/registration/quick_entry.h"

namespace tournament {

void ConfirmationPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    session::WayBack::Instance()->Restored.Add(this, [this] {
        OnAnswer();
        awaits_registrations_ = true;
    });
    TournamentManager::Instance()->RegistrationsChanged.Add(this, [this] {
        if (std::exchange(awaits_registrations_, false)) CloseIfDone();
    });
}

// An answer that was lost with the link shows in the registrations, which follow the login.
void ConfirmationPopup::CloseIfDone() {
    const auto model = TournamentManager::Instance();
    const bool bought =
        _panelType == E_PANEL_TYPE::Panel_Confirm && model->IsPlayingTournament(OfferedTournament());
    const bool cancelled =
        _panelType == E_PANEL_TYPE::Panel_Registration_cancelConfirm && !model->IsRegistTournament(_tourNo);
    if (!IsClose() && (bought || cancelled)) ClosePopup();
}

bool ConfirmationPopup::AsksAbout(int32_t tournament) const {
    if (IsClose()) return false;
    return _panelType == E_PANEL_TYPE::Panel_Confirm
               ? OfferedTournament() == tournament
               : _panelType == E_PANEL_TYPE::Panel_Registration_cancelConfirm && _tourNo == tournament;
}

bool ConfirmationPopup::ShowPopup() {
    using enum E_PANEL_TYPE;
    const studio::QNVariant& bag = GetParam();
    InstantiatePopup::ShowPopup();
    cancelling_.Stop();
    if (bag.IsExistKey("panel_type")) _panelType = E_PANEL_TYPE(bag.GetInt("panel_type"));
    for (size_t i = 0; i < _goPanel.size(); ++i) _goPanel[i]->SetActive(int(i) == int(_panelType));
    if (_panelType == Panel_Confirm) ShowOffer(bag.GetFlag("isReEntry"));
    if (_panelType <= Panel_Confirm) return true;

    const std::string name = bag.GetString("tour_name");
    _tourNo = bag.GetInt("tour_no");
    _isPokerChip = bag.GetFlag("isPokerChip");
    for (const auto& text : _textCancelTourName) text->Set(name);
    if (_panelType == Panel_Registration) _goCompletePanel->UpdateInfo(name, bag.GetInt("tour_time"));
    if (_panelType == Panel_AuthRegistration) _goAuthCompletePanel->UpdateAuthInfo(name);
    _goCancelCompletePanel->UpdateCancelInfo(bag.GetFlag("isLimit"));
    return true;
}

// Whoever closes it: a paid seat must not stay empty.
void ConfirmationPopup::ClosePopup() {
    if (IsClose()) return;
    UseQuickEntry();
    ForgetQuickEntry();
    InstantiatePopup::ClosePopup();
    OnClosing();
}

// When another table's turn covers the result, he can't close it, and his seat would stay empty. While there
// is no place for the table, the entry stays kept.
void ConfirmationPopup::OnFrame() {
    InstantiatePopup::OnFrame();
    if (GetObject().OutOfSight() && HasQuickEntry() && PlaceForTournament(false)) ClosePopup();
}

void ConfirmationPopup::OnClickClose() {
    if (UseQuickEntry()) ClosePopup();
}

void ConfirmationPopup::OnClickConfirm() {
    if (cancelling_.Running()) return;
    asked_twice_ = false;
    cancelling_.Restart(*this, CancelRegistration(_tourNo, _isPokerChip, [this] { asked_twice_ = true; }));
    OnCancelling();
}

}  // namespace tournament
