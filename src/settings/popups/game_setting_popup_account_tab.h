#pragma once

#include "app/account/account_manager.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"

namespace orvane {
struct LinkResult;
}

namespace settings {

// Who has signed in and how, and what can be done with the account. It edits no setting. Phones and PCs share
// it and have a layout each.
class GameSettingPopupAccountTab : public engine::Component {
public:
    // That of the settings that are open, if any.
    static engine::Ref<GameSettingPopupAccountTab> Current();

    void RefeshBindEmailButton();
    // As far as the server has told.
    void ShowAgentState();
    // The venue has taken the player, or not.
    void SuccessJoinPub() { ShowAgentState("common_registe_complete"); }
    void RejectJoinPub() { ShowAgentState("common_rejection"); }

    void OnShown() override;

private:
    void Initialize();
    void ShowAgentState(const char* term);

    // --- Linking a guest to a provider
    void OnClickLink(const std::string& provider);
    void OnLinked(const orvane::LinkResult& result, const struct LinkProvider& provider);
    void LinkError(const orvane::LinkResult& result, app::AccountType type);

    void OnClickBindUnlinkEmailButton();
    void OnClickCouponButton();
    void OnClickTrackingButton();
    void OnClickLogoutButton();
    void OnClickAccountCloseButton();
    // Closing an account where players have to prove who they are.
    void OnClickYes(int button);
    void OnClickTermsOfServiceButton();
    void OnClickPrivacyPolicyButton();
    void OnClickHomepageButton();
    void OnClickContactUSButton();
    void OnClickGameInfoButton();
    void OnClickQRButton();

    engine::Ref<engine::Text> _textUID, _textLinkAccount, _textBindEmailButton, _textAgentState;
    engine::Ref<engine::Surface> _imageLinkAccount;
    engine::Ref<engine::Text> _textLetter;
    engine::Ref<engine::Object> _goNoProvider;
    engine::Ref<engine::Object> _goBindEmail, _goCoupon, _goRegistBtn, _gologout, _goAccount, _goAccountDel;
    EXPOSE(GameSettingPopupAccountTab, _textUID, _textLinkAccount, _textBindEmailButton, _textAgentState,
           _imageLinkAccount, _textLetter, _goNoProvider, _goBindEmail, _goCoupon, _goRegistBtn, _gologout,
           _goAccount, _goAccountDel, OnClickLink, OnClickBindUnlinkEmailButton, OnClickCouponButton,
           OnClickTrackingButton, OnClickLogoutButton, OnClickAccountCloseButton, OnClickYes,
           OnClickTermsOfServiceButton, OnClickPrivacyPolicyButton, OnClickHomepageButton,
           OnClickContactUSButton, OnClickGameInfoButton, OnClickQRButton)
};

}  // namespace settings
