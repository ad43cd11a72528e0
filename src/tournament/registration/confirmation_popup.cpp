#include "tournament/registration/confirmation_popup.h"

#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "net/session/way_back.h"
#include "table/model/pc_tables.h"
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
    // The machine takes the place of the whole scene.
    app::SceneManager::Instance()->SlotOpened.Add(this, [this](int) { ClosePopupImmediate(); });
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
    shown_at_ = engine::World::Get().clock.RealTime();
    knows_of_no_place_ = false;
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
    UseQuickEntry(knows_of_no_place_);
    InstantiatePopup::ClosePopup();
    OnClosing();
}

void ConfirmationPopup::ClosePopupImmediate() {
    if (!IsClose()) UseQuickEntry(knows_of_no_place_);
    InstantiatePopup::ClosePopupImmediate();
}

// When another table's turn covers the result, he can't close it, and his seat would stay empty. The PC's
// lobby may lie behind the table where he plays. While there is no place for the table, the entry stays kept.
void ConfirmationPopup::OnFrame() {
    InstantiatePopup::OnFrame();
    constexpr double kToRead = 3;  // seconds
    const bool was_read = table::PcLobby && engine::World::Get().clock.RealTime() - shown_at_ > kToRead;
    if ((was_read || GetObject().OutOfSight()) && HasQuickEntry() && PlaceForTournament(false)) ClosePopup();
}

// Without a place for his table he is told to close one. If he would rather go on, he presses once more.
void ConfirmationPopup::OnClickClose() {
    if (!HasQuickEntry() || knows_of_no_place_ || PlaceForTournament(true)) return ClosePopup();
    knows_of_no_place_ = true;
}

void ConfirmationPopup::OnClickConfirm() {
    if (cancelling_.Running()) return;
    asked_twice_ = false;
    cancelling_.Restart(*this, CancelRegistration(_tourNo, _isPokerChip, [this] { asked_twice_ = true; }));
    OnCancelling();
}

}  // namespace tournament
