#pragma once

#include "engine/core/component.h"

namespace settings {

// What there is to read about the game and its rules, and whom to write to.
class AccountHelp : public engine::Component {
private:
    void OnClickTermsOfServiceButton();
    void OnClickPrivacyPolicyButton();
    void OnClickHomepageButton();
    void OnClickContactUSButton();
    void OnClickGameInfoButton();
    EXPOSE(AccountHelp, OnClickTermsOfServiceButton, OnClickPrivacyPolicyButton, OnClickHomepageButton,
           OnClickContactUSButton, OnClickGameInfoButton)
};

}  // namespace settings
