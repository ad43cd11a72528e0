/*
 * Links a guest's account to a sign-in provider and deals with the answer. OnClickLink finds the
 * provider by the name its button passes and starts the link. OnLinked then records the new
 * account type and raises Linked, or hands a failure to LinkError, which shows a message or offers
 * to leave this account for the one already linked. ProviderOf reads the same table for pages that
 * show the provider.
 */
#include "settings/popups/account_link.h"

#include <algorithm>

#include "commands/boxes.h"
#include "login/login_by_orvane.h"
#include "login/login_manager.h"
#include "platform_sdk/services/tracking_manager.h"
#include "settings/popups/account_exit.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace settings {

using app::AccountManager;
using app::AccountType;
using orvane::AuthPlatform;
using orvane::LinkResult;

static constexpr LinkProvider kProviders[] = {
    {"Google", AccountType::Google, AuthPlatform::Google, "GOOGLE_LOGIN", "G", "badge-red"},
    {"Facebook", AccountType::Facebook, AuthPlatform::Facebook, "FACEBOOK_LOGIN", "F", "badge-blue"},
    {"Apple", AccountType::APPLE, AuthPlatform::Apple, "APPLE_LOGIN", "A", "provider-grey"},
    {"LINE", AccountType::Line, AuthPlatform::LineBiz, "LINE_LOGIN", "L", "badge-green"},
    {"Lumbra", AccountType::LumbraPC, AuthPlatform::None, nullptr, "Lu", "badge-violet"}};

// The result points into a static table and stays valid for the whole run. A type without a row
// gives nullptr, so callers must check.
const LinkProvider* ProviderOf(AccountType type) {
    const auto found = std::ranges::find(kProviders, type, &LinkProvider::type);
    return found == std::end(kProviders) ? nullptr : found;
}

void AccountLink::OnClickLink(const std::string& name) {
    const auto provider = std::ranges::find(kProviders, name, &LinkProvider::name);
    if (provider == std::end(kProviders)) return;
    orvane::OVAuth::Link(provider->platform, ui::Answer(this, [this, provider](const LinkResult& result) {
                             OnLinked(result, *provider);
                         }));
}

void AccountLink::OnLinked(const LinkResult& result, const LinkProvider& provider) {
    ui::PopupManager::Instance()->HideLoadingUI();
    if (!result.IsSuccess()) return LinkError(result, provider.type);
    // Set before Linked is raised, because listeners read it: the account tab's Initialize decides
    // by it whether to show the guest's parts.
    AccountManager::Instance()->accountType = provider.type;
    app::StoreLoginType(provider.type);
    orvane::TrackingManager::Tracking_Login(provider.login);
    Linked.Raise();
}

void AccountLink::LinkError(const LinkResult& result, AccountType type) {
    // The remainder keeps the last four digits, so 17004 and 7004 both reach case 7004. It also
    // keeps the sign, which is why -1303 can be matched as it stands.
    switch (result.errorCode % 10000) {
        case 7003:
        case 7006:
        case 7007:
            return commands::TellTerm("guest_link_error_1");
        case 7004:
            return commands::TellTerm("guest_link_error_2");
        case 7005:
            return commands::TellTerm("guest_link_error_3");
        case 7011:
        case 7012:
            return commands::TellTerm("guest_link_error_4");
        case -1303:
            return;  // he had pressed twice, and the first answer has linked it
        case 7008:
        case -1304:
            break;
        default:
            return commands::TellTerm("guest_link_error");
    }
    // Somebody else's account, or an older one of this player: the next sign-in enters it.
    const int tables = ui::Host().OpenTables();
    const auto question =
        tables > 0 ? app::Say("login_guest_connect_playgame", tables) : app::Say("login_guest_connect_error");
    // The result is captured by value, since the player may answer after this function has
    // returned and its reference is gone.
    commands::Ask(question, [result, type](bool yes) {
        if (!yes) return;
        app::LoginManager::Instance()->_linkResult = result;
        AccountManager::Instance()->accountType = type;
        LeaveAccount(false);
    });
}

}  // namespace settings
