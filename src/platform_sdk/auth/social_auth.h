// Sign-ins that another company vouches for: first the player signs in there, then its tokens here.
#pragma once
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

// The channel itself, or its provider's page where this device lacks the provider's software.
Platform ChannelOnThisDevice(Platform channel);

// Through the provider's own software on this device.
class SocialAuth : public BaseAuth {
public:
    NESTED_ENUM(State, std::int32_t, NotLoggedIn = 0, LoggedIn = 1, LoginFailed = 2, InitializeFailed = 3)
    using StateDelegate = std::function<void(State state, const std::string& message)>;

    using BaseAuth::BaseAuth;
    void Login(Callback<AuthResult> done) override;
    void AutoLogin(Callback<AuthResult> done) override;
    void Link(Callback<LinkResult> done) override;
    void Logout() override;
    void RevokeAccessToken() override;
    engine::Json CreateAPIBody(API api) const override;

    // The account to which the provider already belongs, by the keys that the failed link handed over.
    void LoginToAlreadyLinkedAnotherAccount(const AlreadyLoginAccountData& account,
                                            Callback<AuthResult> done);

protected:
    // Stores the provider's tokens. Answers once.
    virtual void LoginToSocial(Callback<Result> done);
    // Whether the provider's last sign-in still holds. Answers once.
    virtual void GetLoginState(StateDelegate done);

private:
    void IfStillLoggedIn(Callback<AuthResult> done, std::function<void(Callback<AuthResult>)> go_on);
    void FailedSocialLogin(API api, const Result& result);
};

// Through the provider's page.
class WebAuth : public SocialAuth {
public:
    using SocialAuth::SocialAuth;
    void Logout() override { BaseAuth::Logout(); }
    const char* GetPlatformType() const override { return "web"; }
    engine::Json CreateAPIBody(API api) const override;

    void SetSettings(const WebViewSettings& settings) { settings_ = settings; }
    void LoginToWebSocialTokens(const std::string& tokens, Callback<AuthResult> done);

protected:
    void LoginToSocial(Callback<Result> done) override;
    void GetLoginState(StateDelegate done) override { done(State::LoggedIn, {}); }

private:
    void Keep(const WebViewLoginTokens& tokens);

    WebViewSettings settings_;
    bool page_ended_ = false;
};

}  // namespace orvane
