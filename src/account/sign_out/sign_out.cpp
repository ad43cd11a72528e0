#include "account/sign_out/sign_out.h"

#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/ov.h"

namespace app {

using orvane::LoginKeyStore;
using orvane::OV;
using orvane::OVAuth;
using orvane::Platform;

void Logout() {
    // Signing out forgets a guest's key, which is all there is of the account. At no time does the disk lack
    // it.
    LoginKeyStore::InOneStep([] {
        const std::string guest = LoginKeyStore::GetGuestKey();
        OVAuth::Logout();
        if (!guest.empty()) LoginKeyStore::SaveGuestKey(guest);
    });
}

void LogoutAll() {
    const auto& user = OV::Instance().UserInfo;
    const Platform signed_in_by = user ? user->AccessPlatform : Platform::None;
    for (const Platform channel : {Platform::LumBra, Platform::Facebook, Platform::Google, Platform::Line})
        OVAuth::Logout(channel);
    if (const auto provider = ConvertToAuthPlatform(signed_in_by);
        ConvertToPlatform(provider) != Platform::None)
        OVAuth::RevokeAuthToken(provider);
    if (OV::IsLoggedIn()) Logout();
}

}  // namespace app
