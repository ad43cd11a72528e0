#pragma once

#include "engine/core/component.h"

namespace settings {

// Signing out, and closing the account for good.
class AccountExit : public engine::Component {
private:
    void OnClickLogoutButton();
    void OnClickAccountCloseButton();
    // Closing an account where players have to prove who they are.
    void OnClickYes(int button);
    EXPOSE(AccountExit, OnClickLogoutButton, OnClickAccountCloseButton, OnClickYes)
};

// `also_provider`: the next sign-in asks again who it is. On a PC the lobby closes its windows when its link
// goes.
void LeaveAccount(bool also_provider);

}  // namespace settings
