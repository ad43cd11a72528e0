#pragma once

#include "app/account/account_manager.h"
#include "engine/core/component.h"
#include "platform_sdk/auth/ov_auth.h"

namespace settings {

// With whom players sign in, and how the account's page shows it.
struct LinkProvider {
    const char* name;  // as the layouts, and the device's memory of the last sign-in, call it
    app::AccountType type;
    orvane::AuthPlatform platform = orvane::AuthPlatform::None;
    const char* login = nullptr;  // for the log
    const char* letter = "";
    const char* disc = "";
};
// None for guests, and for those who have a name and a password.
const LinkProvider* ProviderOf(app::AccountType type);

// Links a guest to a provider, so that the account is found again on other devices.
class AccountLink : public engine::Component {
public:
    engine::Event<> Linked;

private:
    void OnClickLink(const std::string& name);
    void OnLinked(const orvane::LinkResult& result, const LinkProvider& provider);
    void LinkError(const orvane::LinkResult& result, app::AccountType type);
    EXPOSE(AccountLink, OnClickLink)
};

}  // namespace settings
