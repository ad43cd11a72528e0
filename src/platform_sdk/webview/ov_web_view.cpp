#include "platform_sdk/webview/ov_web_view.h"

#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/native_callbacks.h"

namespace orvane {

WebViewLocale::WebViewLocale(WebViewLocaleCode from) : code(packets::ToText(from)) {
    std::ranges::transform(code, code.begin(), [](char c) { return c == '_' ? '-' : std::tolower(c); });
    const bool chinese = from == WebViewLocaleCode::zh_CN || from == WebViewLocaleCode::zh_TW;
    language = chinese ? code : code.substr(0, 2);
    country = code.substr(3);
}

namespace {
struct Shown {
    WebViewLocaleCode locale = WebViewLocaleCode::en_US;
};
}  // namespace

void OVWebView::SetWebViewLocale(WebViewLocaleCode locale) { Kept<Shown>().locale = locale; }
WebViewLocaleCode OVWebView::GetWebViewLocale() { return Kept<Shown>().locale; }
bool OVWebView::ShowNextPromotion() { return false; }

void OVWebView::ShowSocialLoginWebView(Text, Settings, WebViewDelegateWithTokens done) {
    OrvaneNativeCallbackManager::AddReturnMessage(
        [done = std::move(done)](const OrvaneNativeCallback& message) {
            done(WebState(message.GetInt("WebViewState")),
                 {message.GetString("IDToken"), message.GetString("AccessToken"),
                  message.GetString("RefreshToken")});
        });
}

}  // namespace orvane
