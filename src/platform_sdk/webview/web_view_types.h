#pragma once
#include <functional>
#include <string>

#include "net/packets/core/enumeration.h"

namespace orvane {

ENUM(WebViewMode, std::int32_t, Notice = 0, Coupon = 1, Certification = 2, TermsInfo = 3, Promotion = 4,
     SetLimitLose = 5, LimitLose = 6, UPPTest = 7, Customerservice = 8, UPPInfo = 9, CustomerInquiry = 10,
     GameGuide = 11, CertificationForUnresist = 12, CertificationForReleaseDormancy = 13,
     CertificationForCertOnly = 14, VIPCustomerservice = 15, VIPCustomerInquiry = 16, AccessAuthority = 17,
     None = 18)

// What a page reports. One page may report several.
ENUM(WebState, std::int32_t, Open = 0, Close = 1, Fail = 2, Success = 3, WebPurchaseSuccess = 4,
     WebPurchaseFail = 5, NotSupported = 6, NotCertificated = 7, LumBraLogin = 8, SuccessAll = 9,
     OrvaneAuthWebSocialLogin = 10, Unknown = 9999)

ENUM(CertificationCallType, std::int32_t, Certification = 0, Unresist = 1, ReleaseDormancy = 2, CertOnly = 3)

ENUM(WebViewLocaleCode, std::int32_t, ar_AR = 0, de_DE = 1, es_ES = 2, fr_FR = 3, id_ID = 4, it_IT = 5,
     ja_JP = 6, ko_KR = 7, nl_NL = 8, pt_PT = 9, ru_RU = 10, th_TH = 11, tr_TR = 12, vi_VN = 13, zh_CN = 14,
     zh_TW = 15, en_US = 16)

// A language and a country as pages and requests want them: small letters, "ko-kr", "ko", "kr". Both Chinese
// writings keep the country in their language, "zh-tw".
struct WebViewLocale {
    explicit WebViewLocale(WebViewLocaleCode code);
    std::string code, language, country;
};

// How a page is shown in a view of our own. In the player's browser only the close button matters: a page
// that has none wants an answer.
struct WebViewSettings {
    bool ShowFullScreen = true;  // or else in a window of the size below
    bool ShowControlBar = false;
    bool ShowNotToday = false;  // a button that hides the page for the rest of the day
    bool ShowFloatingBackButton = false;
    bool ShowCloseButton = true;
    bool ShowTitleBar = false;
    bool ShowURL = false;
    int SmallScreenWidth = 400;
    int SmallScreenHeight = 720;
};

struct WebViewLoginTokens {
    std::string IdToken, AccessToken, RefreshToken;
};

using WebViewDelegate = std::function<void(WebState)>;
using WebViewDelegateWithTokens = std::function<void(WebState, const WebViewLoginTokens&)>;
using WebViewDelegateWithOptStrings = std::function<void(WebState, const std::string& opt_string)>;

}  // namespace orvane
