// Signing in and out, and linking accounts. Everything answers once, through the callback.
#pragma once
#include "platform_sdk/auth/auth_results.h"
#include "platform_sdk/auth/login_history.h"

namespace orvane {

struct WebViewSettings;

ENUM(ProviderSearchType, std::int32_t, All = 0, Social = 1, Email = 2, Device = 3)
ENUM(EmailVerifyCallType, std::int32_t, Register = 0, ChangePassword = 1, ReVerify = 2, Unlock = 3, Link = 4)
ENUM(SendSMSType, std::int32_t, AccountVerification = 0, ReAccountVerification = 1, Verification = 2)
ENUM(VerifySMSType, std::int32_t, ConfirmPhoneNumber = 0, VerifyVerificationCode = 1)
ENUM(SMSType, std::int32_t, cert = 0, confirm = 1)

class OVAuth {
public:
    using Text = const std::string&;

    // --- Signing in. Only while nobody is signed in.
    // With settings only a web page will do; the e-mail provider alone needs the last two.
    static void Login(AuthPlatform provider, Callback<AuthResult> done,
                      const WebViewSettings* settings = nullptr, Text email = {}, Text password = {});
    // The same through a channel that no provider's name leads to, such as Apple's own software.
    static void Login(Platform channel, Callback<AuthResult> done, const WebViewSettings* settings = nullptr,
                      Text email = {}, Text password = {});
    // With tokens that a web page handed over: "at=...&it=...&rt=...".
    static void LoginToWebSocialTokens(AuthPlatform provider, Text tokens, Callback<AuthResult> done);
    // After a link failed, because the provider's account belongs to another player: changes to that one.
    static void LoginToAlreadyLinkedAnotherAccount(const LinkResult& failed, Callback<AuthResult> done);
    static void LoginToLoginHistoryData(const LoginHistoryData& account, Callback<AuthResult> done);
    // With what the last sign-in left behind. The start-up calls it.
    static void AutoLogin(Callback<AuthResult> done);

    // --- Signing out
    static void Logout(std::function<void()> done = {});
    static void Logout(Platform channel);  // of this one alone
    static void RevokeOrvaneRefreshToken(std::function<void()> done = {});
    // The provider's own token. Most providers can't.
    static void RevokeAuthToken(AuthPlatform provider);

    // --- Linked accounts
    static void Link(AuthPlatform provider, Callback<LinkResult> done, Text email_password = {});
    static void Unlink(AuthPlatform provider, Callback<LinkResult> done);
    static void GetProviderInfo(ProviderSearchType which, Callback<ProviderInfoResult> done);

    // --- E-mail: send a code, have it checked, then sign up, change the password or link.
    static void SendVerificationCodeWithEmail(Text email, EmailVerifyCallType purpose,
                                              Callback<AuthResult> done);
    static void VerifyEmailVerificationCode(Text code, EmailVerifyCallType purpose,
                                            Callback<AuthResult> done);
    static void SignUpEmail(Text password, Callback<AuthResult> done);  // signs nobody in
    static void ChangeEmailPassword(Text password, Callback<AuthResult> done);

    // --- SMS, for the signed-in player
    // Without language and country: those of the device.
    static void SendVerificationCodeWithSMS(Text phone_number, SendSMSType kind, Callback<AuthResult> done,
                                            std::string language = {}, std::string country = {});
    static void VerifySMSVerificationCode(Text code, VerifySMSType kind, Callback<AuthResult> done);
    static void SendSMSCertCode(SMSType kind, Text phone_number, Callback<SMSCertResult> done);
    static void VerifySMSCertCode(SMSType kind, Text code, Text verify_token, Callback<SMSCertResult> done);

    // --- Remembered accounts, newest first
    static std::vector<LoginHistoryData> GetLoginHistoryList(int at_most);
    static void SaveCurrentLoginDataInHistory(bool delete_same_player = true);
    static void RemoveLoginHistory(Text pid);
    static void ClearLoginHistoryList();
};

}  // namespace orvane
