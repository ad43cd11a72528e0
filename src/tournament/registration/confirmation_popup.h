#pragma once

#include "tournament/registration/complete_panel.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// What the two confirmations share: six panels of which "panel_type" shows one, and the way to the table when
// a result is closed.
class ConfirmationPopup : public ui::InstantiatePopup {
public:
    enum class E_PANEL_TYPE {
        Unknown = -1,
        Panel_Confirm,
        Panel_Registration,
        Panel_AuthRegistration,
        Panel_Registration_cancelConfirm,
        Panel_Registration_cancel,
        Panel_Registration_cancel_error,
        MAX
    };

    void OnCreated() override;
    void OnFrame() override;
    bool ShowPopup() override;
    void ClosePopup() override;
    void ClosePopupImmediate() override;
    void OnBackKey() override { OnClickClose(); }
    void OnAnswer() { cancelling_.Stop(); }  // to the cancellation, also a refusal
    bool WasAskedTwice() const { return asked_twice_; }
    // It stays open while there is no place for the table of a tournament that already runs.
    void OnClickClose();
    void OnClickConfirm();  // cancels the registration
    E_PANEL_TYPE PanelType() const { return _panelType; }
    // It asks whether to register for that tournament, or to cancel that.
    bool AsksAbout(int32_t tournament) const;

protected:
    virtual void ShowOffer(bool isReEntry) = 0;
    virtual int32_t OfferedTournament() const = 0;
    virtual void OnCancelling() {}
    virtual void OnClosing() = 0;

private:
    void CloseIfDone();

    std::vector<engine::Ref<engine::Object>> _goPanel;  // by E_PANEL_TYPE
    std::vector<engine::Ref<engine::Text>> _textCancelTourName;
    engine::Ref<MTT_Confirm_Complete> _goCompletePanel, _goAuthCompletePanel, _goCancelCompletePanel;

    E_PANEL_TYPE _panelType = E_PANEL_TYPE::Unknown;
    double shown_at_ = 0;             // the panel; real time
    bool knows_of_no_place_ = false;  // for his table
    int32_t _tourNo = -1;
    bool _isPokerChip = false;
    engine::RoutineSlot cancelling_;
    bool asked_twice_ = false;  // to cancel: the first answer got lost
    bool awaits_registrations_ = false;
    EXPOSE(ConfirmationPopup, _goPanel, _textCancelTourName, _goCompletePanel, _goAuthCompletePanel,
           _goCancelCompletePanel, OnClickClose, OnClickConfirm)
};

}  // namespace tournament
