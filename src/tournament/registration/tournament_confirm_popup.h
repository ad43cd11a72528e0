#pragma once

#include "tournament/registration/confirmation_popup.h"
#include "tournament/registration/offer_panel.h"

namespace tournament {

class Confirm_RegistPanel : public OfferPanel {
public:
    void UpdateInfo(const packets::_s_list_info& info, bool isReEntry);
    void UpdateInfo(int32 clubNumber, const packets::_s_club_list_info& info, bool isReEntry);

protected:
    void Buy() override;
    bool MayDouble(const Means& means) const override;

private:
    EXPOSE(Confirm_RegistPanel)
};

// The confirmation of the older lists and of the ticket box. It closes when the request is sent: the result
// shows in MTT_ConfirmPopup. Here panel 3 says that a cancellation is done, and panel 4 asks for it.
class TournamentConfirmPopup : public ConfirmationPopup {
public:
    bool ShowPopup() override;

protected:
    void ShowOffer(bool isReEntry) override;
    int32_t OfferedTournament() const override { return _goRegistPanel->Tournament(); }
    void OnCancelling() override { ClosePopup(); }
    void OnClosing() override;

private:
    engine::Ref<Confirm_RegistPanel> _goRegistPanel;
    EXPOSE(TournamentConfirmPopup, _goRegistPanel)
};

}  // namespace tournament
