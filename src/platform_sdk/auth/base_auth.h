// The ways to sign in. Each object serves one operation, and lives until that has answered.
#pragma once
#include <memory>

#include "engine/data/json.h"
#include "platform_sdk/auth/auth_results.h"

namespace orvane {

struct WebViewSettings;

enum class API { Login, Link, Unlink };

class BaseAuth : public std::enable_shared_from_this<BaseAuth> {
public:
    // Nothing for a channel that only the service knows. The last two are for e-mail alone.
    static std::shared_ptr<BaseAuth> Make(Platform channel, const std::string& email = {},
                                          const std::string& password = {});

    // Each use of a channel is logged; Make does it itself. False when the client has no such channel.
    static bool AnnounceKit(Platform channel);

    explicit BaseAuth(Platform channel);
    virtual ~BaseAuth() = default;

    // A new sign-in, a sign-out and a new start of the SDK end what was under way. The page that the player
    // had open closes, and an earlier sign-in fails: nothing that still comes of it is stored.
    static void EndSignIns();
    // Around each sign-in of OVAuth: the answered callback tells `done` how it went.
    Callback<AuthResult> BeginSignIn(Callback<AuthResult> done);
    // Nothing has ended this operation.
    bool IsNewestSignIn() const;

    virtual void Login(Callback<AuthResult> done);
    virtual void AutoLogin(Callback<AuthResult> done);  // with what the last sign-in left behind
    virtual void Link(Callback<LinkResult> done);
    void Unlink(Callback<LinkResult> done);
    virtual void Logout();               // forgets the channel's keys
    virtual void RevokeAccessToken() {}  // the provider's own; most can't

    const std::string& GetPlayer() const { return player_; }  // who was signed in when the operation began
    Platform GetPlatform() const { return platform_; }
    AuthPlatform GetProvider() const { return ConvertToAuthPlatform(platform_); }
    virtual const char* GetPlatformType() const { return "app"; }
    virtual const char* GetLinkProviderName() const { return "Social"; }
    virtual engine::Json CreateAPIBody(API api) const;

protected:
    // A failure that was found here, not by the service.
    template <class Answered>
    Answered Failed(ErrorCode error, std::string message = {}) const {
        return {ErrorCode::ERROR_ORVANE_CLIENT_AUTH, std::int32_t(platform_), error, std::move(message)};
    }

private:
    const Platform platform_;
    const std::string player_;
    int sign_in_;  // its number, or that of the one during which this operation began
};

// An account that belongs to this device, by a key that the service hands out once.
class GuestAuth : public BaseAuth {
public:
    using BaseAuth::BaseAuth;
    void Login(Callback<AuthResult> done) override;
    void AutoLogin(Callback<AuthResult> done) override;
    void Logout() override;
    engine::Json CreateAPIBody(API api) const override;

    // By the service: there is no such account any more, or no longer a guest's.
    static bool IsKeyRefused(const Result& result);

private:
    void LoginWithStoredKey(Callback<AuthResult> done);
};

class DeviceAuth : public BaseAuth {
public:
    using BaseAuth::BaseAuth;
    engine::Json CreateAPIBody(API api) const override;
};

class EmailAuth : public BaseAuth {
public:
    EmailAuth(Platform channel, std::string email, std::string password)
        : BaseAuth(channel), email_(std::move(email)), password_(std::move(password)) {}
    void Link(Callback<LinkResult> done) override;
    const char* GetLinkProviderName() const override { return "email"; }
    engine::Json CreateAPIBody(API api) const override;

private:
    const std::string email_, password_;
};

// What the checks of e-mail codes hand out, for signing up, for a new password and for links.
std::string& EmailVerifyToken();

}  // namespace orvane
