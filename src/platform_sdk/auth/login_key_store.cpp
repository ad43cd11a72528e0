#include "platform_sdk/auth/login_key_store.h"

#include <fmt/format.h>

#include <sstream>

#include "engine/store/device_keys.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {
namespace {

constexpr const char* kAccessToken = "OrvaneAccessToken";
constexpr const char* kRefreshToken = "OrvaneRefreshToken";
constexpr const char* kAccessProvider = "OrvaneAccessProvider";
constexpr const char* kUnansweredLinks = "OrvaneUnansweredLinks";

std::string GuestKeyName() { return OVUtils::OrvaneSettings().TitleId + "_OrvaneGuestKey"; }

// Keys that older versions wrote have names of their own.
std::string SocialKeyName(Platform channel, TokenType kind) {
    static const std::map<std::pair<Platform, TokenType>, const char*> kOldNames = {
        {{Platform::IosApple, TokenType::AccessToken}, "iOSAuthCode"},
        {{Platform::IosApple, TokenType::IdToken}, "iOSAppleToken"},
        {{Platform::IosApple, TokenType::userId}, "iOSAppleID"},
        {{Platform::LumBra, TokenType::AccessToken}, "OrvaneLumBraTok"},
        {{Platform::LumBra, TokenType::IdToken}, "OrvaneLumbraIDToken"},
        {{Platform::WebFacebook, TokenType::AccessToken}, "PCFBIDKey"},
        {{Platform::WebFacebook, TokenType::IdToken}, "PCFBIDToken"},
        {{Platform::WebGoogle, TokenType::AccessToken}, "PCGoogleAccessToken"},
        {{Platform::WebGoogle, TokenType::IdToken}, "PCGoogleIDKey"},
        {{Platform::WebApple, TokenType::AccessToken}, "PCAppleAccessToken"},
        {{Platform::WebApple, TokenType::IdToken}, "PCAppleIDKey"}};
    if (const auto found = kOldNames.find({channel, kind}); found != kOldNames.end()) return found->second;
    return fmt::format("OV_{}_{}", packets::ToText(channel), packets::ToText(kind));
}

template <class Visit>
void ForEachKind(const Visit& visit) {
    for (const auto& [name, number] : packets::MembersOf(MembersText(TokenType{}))) visit(TokenType(number));
}

engine::Preferences& Store() { return engine::StoredPreferences(); }

}  // namespace

void LoginKeyStore::Unlock(std::function<void()> done) {
    engine::DeviceKeys::Fetch(engine::Platform<engine::KeyStore>(), std::move(done));
}

void LoginKeyStore::SaveOVLoginTokens(Platform channel, const std::string& access,
                                      const std::string& refresh) {
    // Tokens of two sign-ins must never stand side by side.
    Store().InOneStep([&] {
        Store().SetSecret(kAccessToken, access);
        Store().SetSecret(kRefreshToken, refresh);
        Store().SetText(kAccessProvider, packets::ToText(channel));
    });
}

void LoginKeyStore::RemoveOVLoginTokens() {
    Store().Delete(kAccessToken);
    Store().Delete(kRefreshToken);
}

std::string LoginKeyStore::GetOVAccessToken() { return Store().GetSecret(kAccessToken); }
std::string LoginKeyStore::GetOVRefreshToken() { return Store().GetSecret(kRefreshToken); }
Platform LoginKeyStore::GetOVAccessProvider() {
    const std::string stored = Store().GetText(kAccessProvider);
    for (const auto& [name, number] : packets::MembersOf(MembersText(Platform{}))) {
        if (name == stored) return Platform(number);
    }
    return Platform::None;
}

void LoginKeyStore::SaveGuestKey(const std::string& key) { Store().SetSecret(GuestKeyName(), key); }
std::string LoginKeyStore::GetGuestKey() { return Store().GetSecret(GuestKeyName()); }
void LoginKeyStore::RemoveGuestKey() { Store().Delete(GuestKeyName()); }
bool LoginKeyStore::IsGuestKeyLocked() { return Store().IsSecretLocked(GuestKeyName()); }

// As "SB1001 Google Apple".
void LoginKeyStore::SetUnansweredLinks(const std::string& pid, const std::vector<AuthPlatform>& providers) {
    std::string words = providers.empty() ? "" : pid;
    for (const AuthPlatform provider : providers) words += ' ' + packets::ToText(provider);
    if (words != Store().GetText(kUnansweredLinks)) Store().SetText(kUnansweredLinks, words);
}

std::vector<AuthPlatform> LoginKeyStore::GetUnansweredLinks() {
    std::vector<AuthPlatform> providers;
    std::istringstream words(Store().GetText(kUnansweredLinks));
    std::string word;
    for (words >> word; words >> word;)
        if (const auto provider = packets::FromText<AuthPlatform>(word)) providers.push_back(*provider);
    return providers;
}

bool LoginKeyStore::HasUnansweredLinks(const std::string& pid) {
    return Store().GetText(kUnansweredLinks).starts_with(pid + ' ');
}

void LoginKeyStore::InOneStep(const std::function<void()>& change) { Store().InOneStep(change); }

void LoginKeyStore::SetSocialKey(Platform channel, const Keys& keys) {
    for (const auto& [kind, key] : keys) Store().SetSecret(SocialKeyName(channel, kind), key);
}

std::string LoginKeyStore::GetSocialKey(Platform channel, TokenType kind) {
    return Store().GetSecret(SocialKeyName(channel, kind));
}

TokenType LoginKeyStore::GetLoginTokenType(Platform channel) {
    for (const Platform by_id : {Platform::Google, Platform::IosGameCenter, Platform::IosApple,
                                 Platform::WebGoogle, Platform::WebApple}) {
        if (channel == by_id) return TokenType::IdToken;
    }
    return TokenType::AccessToken;
}

std::string LoginKeyStore::GetSocialLoginKey(Platform channel) {
    return GetSocialKey(channel, GetLoginTokenType(channel));
}

LoginKeyStore::Keys LoginKeyStore::CopySocialKey(Platform channel) {
    Keys keys;
    ForEachKind([&](TokenType kind) { keys[kind] = GetSocialKey(channel, kind); });
    return keys;
}

void LoginKeyStore::RemoveSocialKey(Platform channel) {
    ForEachKind([&](TokenType kind) { Store().Delete(SocialKeyName(channel, kind)); });
}

}  // namespace orvane
