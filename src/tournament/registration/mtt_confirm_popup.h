#pragma once

#include "tournament/registration/confirmation_popup.h"
#include "tournament/registration/offer_panel.h"

namespace tournament {

class MTT_Confirm_Regist : public OfferPanel {
public:
    void UpdateInfo(const packets::_s_mtt_krv_lobby_detail_base_data& detail_data,
                    std::shared_ptr<const MTT_ListInfo> listInfo, bool isReEntry);

protected:
    void Buy() override;
    bool MayDouble(const Means& means) const override;

private:
    EXPOSE(MTT_Confirm_Regist)
};

// Registers for a tournament and cancels that, on phone and PC. It stays as it is until the reply, whose
// command opens it again on the panel of the result. The openers are Show_MTT_ConfirmPopup.
class MTT_ConfirmPopup : public ConfirmationPopup {
public:
    bool ShowPopup() override;

protected:
    void ShowOffer(bool isReEntry) override;
    int32_t OfferedTournament() const override { return _goRegistPanel->Tournament(); }
    void OnClosing() override;

private:
    engine::Ref<MTT_Confirm_Regist> _goRegistPanel;
    std::function<void()> _callback_onRefresh;  // the first opener's: the commands pass none
    EXPOSE(MTT_ConfirmPopup, _goRegistPanel)
};

}  // namespace tournament
