#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "settings/popups/account_link.h"

namespace settings {

// Who has signed in and how; the account's address and codes. It edits no setting. Phones and PCs share it
// and have a layout each. AccountLink, AccountExit and AccountHelp do the rest of what the page offers.
class GameSettingPopupAccountTab : public engine::Component {
public:
    // What commands may have changed.
    void Refresh();
    // The venue has taken the player, or not.
    void SuccessJoinPub() { ShowAgentState("setting_recommended"); }
    void RejectJoinPub() { ShowAgentState("common_rejection"); }

    void OnCreated() override;
    void OnShown() override;

private:
    void Initialize();
    void RefeshBindEmailButton();
    void ShowAgentState(const char* term);

    void OnClickBindUnlinkEmailButton();
    void OnClickCouponButton();
    void OnClickTrackingButton();
    void OnClickQRButton();

    engine::Ref<engine::Text> _textUID, _textLinkAccount, _textBindEmailButton, _textAgentState;
    engine::Ref<engine::Surface> _imageLinkAccount;
    engine::Ref<engine::Text> _textLetter;
    engine::Ref<engine::Object> _goNoProvider;
    engine::Ref<engine::Object> _goBindEmail, _goCoupon, _goRegistBtn, _gologout, _goAccountDel;
    engine::Ref<AccountLink> _goAccount;  // for guests
    EXPOSE(GameSettingPopupAccountTab, _textUID, _textLinkAccount, _textBindEmailButton, _textAgentState,
           _imageLinkAccount, _textLetter, _goNoProvider, _goBindEmail, _goCoupon, _goRegistBtn, _gologout,
           _goAccountDel, _goAccount, OnClickBindUnlinkEmailButton, OnClickCouponButton,
           OnClickTrackingButton, OnClickQRButton)
};

}  // namespace settings
