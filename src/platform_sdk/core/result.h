// What every operation of the SDK answers with: once, on the main thread.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "net/packets/core/enumeration.h"

namespace orvane {

ENUM(ResultCode, std::int32_t, Success = 0, Fail = 1)

// Negative codes come from the server, the others are made here. The ERROR_ORVANE_ names are the bases of
// composed codes.
ENUM(ErrorCode, std::int32_t,
     // sign-in
     InvalidSocialToken = -1003, FailedSocialLogin = -1006, ExpiredSocialToken = -1031,
     ExpiredTwitterToken = -1036, UnavailableLumbraAccount = -1037, RegistrationLimitExceeded = -1038,
     AutoLoginFailed = -1051,
     // state of the account
     NotAvailableWithdrawalAccount = -1202, NotAvailableDormancyAccount = -1203, NotAbleAccount = -1204,
     UnregisteredAccount = -1205, UserAlreadyExist = -1206, NotFoundAccount = -1207,
     // links
     LinkAccountsNotFound = -1301, AlreadyLinkedAccount = -1303, AlreadyLinkedAnotherAccount = -1304,
     UnlinkWithCurrentProvider = -1341, UnlinkWithOneOrLess = -1342, LumbraLinkFailedWithCI = -1381,
     // password and certification
     AccountLockedPwMissMatch = -1501, InvalidPassword = -1502, NullVerifyDate = -1504,
     CertInfoNotFound = -1901,
     // e-mail
     FailedToSendEmail = -5003, EmailLimitOver = -5004, EmailLimitOverIP = -5005,
     RegisteredEmailAccount = -5006, FailEmailTokenValidation = -5007, NotFoundEmailSendLog = -5008,
     UsedEmailToken = -5009, InvalidEmailTokenType = -5011, FailCountOverEmailToken = -5012,
     FailCountOverEmailVerifyCode = -5013, IncorrectEmailVerifyCode = -5014, UnregisteredEmailUser = -5016,
     EmailAccountNotLocked = -5017, ExpiredVerifyCodeToken = -5018, ExistPassword = -5020,
     // guest
     GuestAccountNotFound = -5201, GuestDeviceInfoMismatch = -5202, InvalidGuestUserKey = -5203,
     // SMS
     SmsSendFailed = -5101, LimitExceededWithPhoneNumber = -5111, LimitExceededWithIP = -5112,
     CertDataNotFound = -5113, CertDataAlreadyExist = -5114, CertDataLimitExceeded = -5115,
     MismatchPhoneNumber = -5116, InvalidSmsToken = -5131, VerifyCodeMismatch = -5132,
     VerifyCodeMismatchLimitExceeded = -5133,
     // tokens
     TokenExpired = -6002, InvalidToken = -6003, ExpiredRefreshToken = -6006,
     // server
     InvalidParameters = -9002, ServerTryCatchError = -9999,
     // client
     None = 0, Unknown = 1, NotFound = 2, ParsingError = 3, InvalidParameter = 5, NotInitialized = 7,
     InitializeFailed = 8, FerrowLogSendError = 9, RequestTimeout = 10, LoginBeforeCallThisFunction = 1001,
     LoginUserCancelled = 1011, ThisAPINotSupportOnTargetPlatform = 1012, AlreadyLoggedIn = 1015,
     NotAvailable = 1016, RegistrationExceeded = 1017, LoginFailed = 1277,
     // store
     InternalServerError = 2, ConsumeFail = 4003, PurchaseFail = 4005, PurchaseCancel = 4017,
     InternalError = 4019, MissingParameter = 4020, InvalidOrderId = 4022, InvalidReceiptData = 4023,
     AlreadyUsed = 4024, AlreadyConsumed = 4025, BadRequest = 4026, AlreadyExists = 4027,
     // ads
     RequestTooFast = 8000, ReachedMaxRequest = 8001, AdNotAvailable = 8009,
     // profile
     AuthenticationFailed = -401, InvalidFileExtension = -402,
     // partner account
     BoundUser = -101, DeleteUserFailed = -182, CannotDeleteUser = -183, CannotFoundUserData = -184,
     AlreadyBind = -185, ErrorOccured = -186, CannotFindGuestAccount = -187, AlreadyBindAccount = -188,
     BindFailed = -189, BindFailedWithSocialToken = -190, BindFailedWithSocialInfo = -191,
     BindFailedWithSocialData = -192, AccountCannotUse = -193, BlockedAccount = -194,
     ExtractDataFailed = -195, AuthenticateFailed = -196, OristelDataError = -197, OristelSystemError = -198,
     OristelServerError = -199,
     // Two of them have a zero fewer than the others.
     ERROR_ORVANE_CLIENT_AUTH = 10000000, ERROR_ORVANE_CLIENT_IAP = 11000000,
     ERROR_ORVANE_CLIENT_ADS = 1200000, ERROR_ORVANE_CLIENT_PROFILE = 1300000,
     ERROR_ORVANE_CLIENT_WEBVIEW = 14000000, ERROR_ORVANE_CLIENT_PUSH = 15000000,
     ERROR_ORVANE_CLIENT_CHAT = 16000000, ERROR_ORVANE_CLIENT_LOG = 17000000,
     ERROR_ORVANE_CLIENT_UTIL = 18000000)

struct Result {
    ResultCode resultCode = ResultCode::Success;
    std::int32_t errorCode = 0;  // 0, a server's code, or a composed one
    std::string message;

    Result() = default;  // success
    Result(std::int32_t error_code, std::string why)
        : resultCode(ResultCode::Fail), errorCode(error_code), message(std::move(why)) {}
    // A failure that the SDK itself found. Without a text the message is the code's name.
    Result(ErrorCode function, std::int32_t platform, ErrorCode error, std::string why = {})
        : Result(GetResultErrorCode(function, platform, error),
                 why.empty() ? packets::ToText(error) : std::move(why)) {}
    virtual ~Result() = default;
    Result(const Result&) = default;
    Result& operator=(const Result&) = default;

    bool IsSuccess() const { return resultCode == ResultCode::Success; }
    virtual std::string ToString() const;

    // The base of the function, then the platform or store times 10000, then the code.
    static std::int32_t GetResultErrorCode(ErrorCode function, std::int32_t platform, ErrorCode error) {
        return std::int32_t(function) + platform * 10000 + std::int32_t(error);
    }
    // The way back from a composed code. Unknown when there is no such code.
    ErrorCode ErrorCodeToEnum() const;
    // A server's "code": a name in any letter case, or a number; Unknown for everything else.
    static std::int32_t ParseErrorCode(std::string_view text);
};

// The same failure as the answer of another operation.
template <class Answered>
Answered FailureAs(const Result& failure) {
    return {failure.errorCode, failure.message};
}

template <class Answered>
using Callback = std::function<void(const Answered&)>;

// Most callers may leave the callback out.
template <class Answered>
void Answer(const Callback<Answered>& callback, const Answered& result) {
    if (callback) callback(result);
}

}  // namespace orvane
