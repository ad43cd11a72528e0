// Codes by e-mail and SMS, and what they allow.
#include "platform_sdk/auth/orvane_auth_common.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

using engine::Json;

constexpr RestCall Post(std::string_view path, std::string_view needs = {}, Token token = Token::None,
                        bool says_language = false) {
    return {.method = "POST",
            .path = path,
            .token = token,
            .retries = 2,
            .says_language = says_language,
            .needs = needs,
            .errors = kAuthErrors};
}
constexpr RestCall kSendEmailCode =
    Post("/Auth/{title}/Email/v3/SendEmailVerifyCode", "verifyToken", Token::None, true);
constexpr RestCall kCheckEmailCode = Post("/Auth/{title}/Email/v3/EmailVerifyCodeCheck", "verifyToken");
constexpr RestCall kSignUp = Post("/Auth/{title}/Email/v3/SetEmailSignUp");
constexpr RestCall kChangePassword = Post("/Auth/{title}/Email/v3/SetEmailPasswordChange");
constexpr RestCall kSendSmsCode = Post("/Auth/{title}/Message/{0}/Send");
constexpr RestCall kCheckSmsCode = Post("/Auth/{title}/Message/{0}");
constexpr RestCall kSendSmsCert = Post("/Auth/v3/SmsCert/{title}/SendSms", "smsVerifyToken", Token::Sdk);
constexpr RestCall kCheckSmsCert = Post("/Auth/v3/SmsCert/{title}/VerifyCode", {}, Token::Sdk);

// Answers whether there is such a purpose; otherwise the caller hears so.
bool CheckPurpose(EmailVerifyCallType purpose, const Callback<AuthResult>& done) {
    if (!packets::IsDefined(purpose)) Refuse(done, ErrorCode::InvalidParameter, "callType");
    return packets::IsDefined(purpose);
}

const char* CallType(EmailVerifyCallType purpose) {
    constexpr const char* kTexts[] = {"reg", "pwr", "evf", "unl", "lnk"};
    return kTexts[size_t(purpose)];
}

template <class Answered>
std::function<void(const RestReply&)> AnswerWith(Callback<Answered> done) {
    return [done = std::move(done)](const RestReply& reply) {
        Answer(done,
               reply.Result.IsSuccess() ? Answered() : FailureAs<Answered>(OrvaneFailResult::Read(reply)));
    };
}

// Each code that was sent or found right comes with the token for the next step.
std::function<void(const RestReply&)> KeepVerifyToken(Callback<AuthResult> done) {
    return [answer = AnswerWith(std::move(done))](const RestReply& reply) {
        if (reply.Result.IsSuccess()) EmailVerifyToken() = engine::MemberText(reply.json, "verifyToken");
        answer(reply);
    };
}

// Answers whether somebody is signed in; otherwise the caller hears so.
template <class Answered>
bool CheckSignedIn(const Callback<Answered>& done) {
    if (OV::IsLoggedIn()) return true;
    Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    return false;
}

}  // namespace

void OVAuth::SendVerificationCodeWithEmail(Text email, EmailVerifyCallType purpose,
                                           Callback<AuthResult> done) {
    BaseAuth::AnnounceKit(Platform::Email);
    if (!CheckPurpose(purpose, done)) return;
    Send(kSendEmailCode, {.body = {{"Email", email}, {"CallType", CallType(purpose)}, {"Ip", OVUtils::IP()}}},
         KeepVerifyToken(std::move(done)));
}

void OVAuth::VerifyEmailVerificationCode(Text code, EmailVerifyCallType purpose, Callback<AuthResult> done) {
    BaseAuth::AnnounceKit(Platform::Email);
    if (!CheckPurpose(purpose, done)) return;
    Send(kCheckEmailCode,
         {.body = {{"VerifyCode", code},
                   {"VerifyToken", EmailVerifyToken()},
                   {"CallType", CallType(purpose)},
                   {"DurationMinute", ""}}},
         KeepVerifyToken(std::move(done)));
}

void OVAuth::SignUpEmail(Text password, Callback<AuthResult> done) {
    BaseAuth::AnnounceKit(Platform::Email);
    OVLog::SendOrvaneLog("orvane_account", "check",
                         {{"check_type", "1"}, {"gamecode", OVUtils::OrvaneSettings().TitleId}});
    Send(kSignUp,
         {.body = {{"VerifyToken", EmailVerifyToken()},
                   {"CountryCode", OVLocale::GeoCountryCode()},
                   {"Password", password},
                   {"DurationMinute", ""}}},
         [done = std::move(done)](const RestReply& reply) {
             if (reply.Result.IsSuccess()) return Answer(done, AuthResult());
             Answer(done, OrvaneFailResult::Read(reply).WithRestriction<AuthResult>());
         });
}

void OVAuth::ChangeEmailPassword(Text password, Callback<AuthResult> done) {
    BaseAuth::AnnounceKit(Platform::Email);
    Send(kChangePassword,
         {.body = {{"VerifyToken", EmailVerifyToken()}, {"Password", password}, {"DurationMinute", ""}}},
         AnswerWith(std::move(done)));
}

void OVAuth::SendVerificationCodeWithSMS(Text phone_number, SendSMSType kind, Callback<AuthResult> done,
                                         std::string language, std::string country) {
    if (!CheckSignedIn(done)) return;
    if (language.empty()) language = OVLocale::GetLanguageCode();
    if (country.empty()) country = OVLocale::GetCountryCode();
    Send(kSendSmsCode,
         {.path_parts = {packets::ToText(kind)},
          .body = {{"pid", OV::Instance().UserInfo->pid}, {"phoneNumber", phone_number}},
          .headers = {{"X-Orvane-Language", language}, {"X-Orvane-Country", country}}},
         AnswerWith(std::move(done)));
}

void OVAuth::VerifySMSVerificationCode(Text code, VerifySMSType kind, Callback<AuthResult> done) {
    if (!CheckSignedIn(done)) return;
    Send(kCheckSmsCode,
         {.path_parts = {packets::ToText(kind)},
          .body = {{"pid", OV::Instance().UserInfo->pid}, {"code", code}}},
         AnswerWith(std::move(done)));
}

void OVAuth::SendSMSCertCode(SMSType kind, Text phone_number, Callback<SMSCertResult> done) {
    Send(kSendSmsCert, {.body = {{"SendSmsType", packets::ToText(kind)}, {"PhoneNumber", phone_number}}},
         [done = std::move(done)](const RestReply& reply) {
             SMSCertResult result;
             if (reply.Result.IsSuccess()) {
                 result.SmsVerifyToken = engine::MemberText(reply.json, "smsVerifyToken");
             } else {
                 const auto failure = OrvaneFailResult::Read(reply);
                 result = FailureAs<SMSCertResult>(failure);
                 result.CertFailData = failure.CertFailData;
             }
             Answer(done, result);
         });
}

void OVAuth::VerifySMSCertCode(SMSType kind, Text code, Text verify_token, Callback<SMSCertResult> done) {
    Send(kCheckSmsCert,
         {.body = {{"SendSmsType", packets::ToText(kind)},
                   {"VerifyCode", code},
                   {"VerifyToken", verify_token}}},
         AnswerWith(std::move(done)));
}

}  // namespace orvane
