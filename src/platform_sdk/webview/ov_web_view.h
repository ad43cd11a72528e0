// Web pages over the game.
//
// The callback comes once: with what the page reports, or with Close or Fail when the player leaves it or
// signs out, when there is no page to show, nothing to ask, or another page is in the way. Only who asks the
// same again while the player is at it takes the answer over.
#pragma once
#include <utility>
#include <vector>

#include "engine/core/event.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/webview/web_view_types.h"
#include "studio/hook.h"

namespace orvane {

// A page on which the player has something to do has opened in the browser. Whoever shows that, also offers
// to open it again and to give it up: only the player knows whether its tab is still there.
inline studio::Hook<void()> WentToBrowser{"OVWebView.WentToBrowser"};

class OVWebView {
public:
    using Text = const std::string&;
    using Settings = const WebViewSettings&;
    using PostData = std::vector<std::pair<std::string, std::string>>;

    // The language of the pages; American English until it is set.
    static void SetWebViewLocale(WebViewLocaleCode locale);
    static WebViewLocaleCode GetWebViewLocale();
    static std::string GetWebViewLanguage() { return WebViewLocale(GetWebViewLocale()).language; }

    // --- Any address. The first form is for reading: such a page can neither sign in nor sell.
    static void ShowWebView(Text url, Settings settings, WebViewDelegate done);
    // A shop. The text is the number of the order.
    static void ShowWebView(Text url, Settings settings, WebViewDelegateWithOptStrings done);
    static void ShowSocialLoginWebView(Text url, Settings settings, WebViewDelegateWithTokens done);
    // A shop that gets a form.
    static void ShowWebViewFromHTML(Text method, Text url, const PostData& fields, Settings settings,
                                    WebViewDelegateWithOptStrings done);
    static void CloseWebView();

    static bool InBrowser();  // see WentToBrowser
    static void OpenAgain();
    // Somebody has paid on a page for which the game no longer waited.
    inline static engine::Event<> PaidLate;

    // --- The service's own pages. Those about the player's identity and limits need the player's id.
    static void ShowWebView(WebViewMode mode, Settings settings, WebViewDelegate done, Text pid = {},
                            int game_code = 2001);
    static void ShowNotice(WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::Notice, settings, std::move(done));
    }
    static void ShowGameGuide(WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::GameGuide, settings, std::move(done));
    }
    static void ShowUPPInfo(WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::UPPInfo, settings, std::move(done));
    }
    static void ShowCertification(CertificationCallType kind, Text pid, WebViewDelegate done,
                                  Settings settings = {});
    static void ShowUPPTest(int game_code, Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::UPPTest, settings, std::move(done), pid, game_code);
    }
    static void ShowSetLimitLose(int game_code, Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::SetLimitLose, settings, std::move(done), pid, game_code);
    }
    static void ShowLimitLose(int game_code, Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::LimitLose, settings, std::move(done), pid, game_code);
    }
    static void ShowCustomerservice(Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::Customerservice, settings, std::move(done), pid);
    }
    static void ShowVIPCustomerservice(Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::VIPCustomerservice, settings, std::move(done), pid);
    }
    static void ShowCustomerInquiry(Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::CustomerInquiry, settings, std::move(done), pid);
    }
    static void ShowVIPCustomerInquiry(Text pid, WebViewDelegate done, Settings settings = {}) {
        ShowWebView(WebViewMode::VIPCustomerInquiry, settings, std::move(done), pid);
    }
    // Both only until the player has agreed.
    static void ShowTermsInfo(WebViewDelegate done, Settings settings = {});
    static void ShowAccessAuthority(WebViewDelegate done, Settings settings = {});

    // --- Promotions: one page after the other. The callback hears of the last one; while they run,
    // a further request is answered with Close.
    static void ShowPromotion(WebViewDelegate done, Settings settings = {});
    static void ShowPromotion(const PromotionInfo& promotion, WebViewDelegate done, Settings settings = {});
    // Called when a promotion was closed. False: it was the last one.
    static bool ShowNextPromotion();
};

}  // namespace orvane
