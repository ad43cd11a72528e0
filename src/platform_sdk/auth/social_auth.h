// Sign-ins that another company vouches for: first the player signs in there, then its tokens here.
#pragma once
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

// Through the provider's own software on this device.
class SocialAuth : public BaseAuth {
public:
    using BaseAuth::BaseAuth;
    void Login(Callback<AuthResult> done) override;
    void Link(Callback<LinkResult> done) override;
    void Logout() override;
    engine::Json CreateAPIBody(API api) const override;

    // The account to which the provider already belongs, by the keys that the failed link handed over.
    void LoginToAlreadyLinkedAnotherAccount(const AlreadyLoginAccountData& account,
                                            Callback<AuthResult> done);

protected:
    // Stores the provider's tokens. Answers once.
    virtual void LoginToSocial(Callback<Result> done);

private:
    void FailedSocialLogin(API api, const Result& result);
};

// Through the provider's page.
class WebAuth : public SocialAuth {
public:
    using SocialAuth::SocialAuth;
    const char* GetPlatformType() const override { return "web"; }
    engine::Json CreateAPIBody(API api) const override;

    void SetSettings(const WebViewSettings& settings) { settings_ = settings; }
    void LoginToWebSocialTokens(const std::string& tokens, Callback<AuthResult> done);

protected:
    void LoginToSocial(Callback<Result> done) override;

private:
    WebViewSettings settings_;
};

}  // namespace orvane
