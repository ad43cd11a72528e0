#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "settings/popups/account_link.h"

namespace ui {
class CommonPopup;
}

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
    void OnCodeTaken();

    void OnCreated() override;
    void OnShown() override;

private:
    void Initialize();
    void RefeshBindEmailButton();
    void ShowAgentState(const char* term);
    template <class Reply, class Request, class Text>
    void AskForCode(const char* title, const char* description, Text Request::*field);
    template <class Reply, class Request>
    engine::Routine SendCode(Request request);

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
    engine::RoutineSlot code_;
    engine::Ref<ui::CommonPopup> unsure_;  // says that nobody knows what has come of the code
    EXPOSE(GameSettingPopupAccountTab, _textUID, _textLinkAccount, _textBindEmailButton, _textAgentState,
           _imageLinkAccount, _textLetter, _goNoProvider, _goBindEmail, _goCoupon, _goRegistBtn, _gologout,
           _goAccountDel, _goAccount, OnClickBindUnlinkEmailButton, OnClickCouponButton,
           OnClickTrackingButton, OnClickQRButton)
};

}  // namespace settings
