// Web pages over the game. The callback hears of each state that the page reports, and of Close or Fail at
// the latest when nothing can be shown.
#pragma once
#include <utility>
#include <vector>

#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

class OVWebView {
public:
    using Text = const std::string&;
    using Settings = const WebViewSettings&;
    using PostData = std::vector<std::pair<std::string, std::string>>;

    // The language of the pages; American English until it is set.
    static void SetWebViewLocale(WebViewLocaleCode locale);
    static WebViewLocaleCode GetWebViewLocale();

    // --- Any address
    static void ShowWebView(Text url, Settings settings, WebViewDelegate done);
    static void ShowWebView(Text url, Settings settings, WebViewDelegateWithOptStrings done);
    static void ShowSocialLoginWebView(Text url, Settings settings, WebViewDelegateWithTokens done);
    // A page that posts a form to the address.
    static void ShowWebViewFromHTML(Text method, Text url, const PostData& fields, Settings settings,
                                    WebViewDelegateWithOptStrings done);
    static void CloseWebView();

    // --- The service's own pages
    static void ShowWebView(WebViewMode mode, WebViewSettings settings, WebViewDelegate done, Text pid = {},
                            int game_code = 2001);
    static void ShowNotice(WebViewDelegate done, Settings settings = {});
    static void ShowGameGuide(WebViewDelegate done, Settings settings = {});
    static void ShowUPPInfo(WebViewDelegate done, Settings settings = {});
    static void ShowTermsInfo(WebViewDelegate done, Settings settings = {});
    static void ShowAccessAuthority(WebViewDelegate done, Settings settings = {});
    static void ShowCertification(CertificationCallType kind, Text pid, WebViewDelegate done,
                                  Settings settings = {});
    static void ShowUPPTest(int game_code, Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowSetLimitLose(int game_code, Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowLimitLose(int game_code, Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowCustomerservice(Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowVIPCustomerservice(Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowCustomerInquiry(Text pid, WebViewDelegate done, Settings settings = {});
    static void ShowVIPCustomerInquiry(Text pid, WebViewDelegate done, Settings settings = {});

    // --- Promotions: one page after the other
    static void ShowPromotion(WebViewDelegate done, Settings settings = {});
    static void ShowPromotion(const PromotionInfo& promotion, WebViewDelegate done, Settings settings = {});
    // Called when a promotion was closed. False: it was the last one.
    static bool ShowNextPromotion();
};

}  // namespace orvane
