#include "platform_sdk/webview/ov_web_view.h"

#include "engine/base/log.h"
#include "engine/core/service.h"
#include "engine/data/text.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/native_callbacks.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/webview/orvane_pc_web_view.h"

namespace orvane {
namespace {

struct Language {
    WebViewLocaleCode locale = WebViewLocaleCode::en_US;
};

struct Promotions {
    std::vector<PromotionInfo> pages;  // still to show; the first one is on the screen
    WebViewSettings settings;
    int caller = 0;  // the same for all pages, so that the last one answers it; 0: none are running
};

void Show(Page page) { engine::Service<OrvanePCWebView>::Get()->Show(std::move(page)); }

// "webpurchase_success"
std::string LogDetail(WebState state) {
    std::string detail = engine::FoldCase(packets::ToText(state));
    constexpr std::string_view kPurchase = "webpurchase";
    if (detail.starts_with(kPurchase)) detail.insert(kPurchase.size(), "_");
    return detail;
}

// What the page reports is logged, its tokens are not.
template <class Delegate, class Tell>
int AddCaller(const Delegate& done, Tell tell) {
    if (!done) return 0;
    return OrvaneNativeCallbackManager::AddReturnMessage([done, tell](const OrvaneNativeCallback& message) {
        const int value = message.GetInt("WebViewState");
        const WebState state = packets::IsDefined(WebState(value)) ? WebState(value) : WebState::Unknown;
        engine::Json fields = {{"gamecode", OVUtils::OrvaneSettings().TitleId},
                               {"webViewState", std::to_string(value)},
                               {"location", message.GetString("WebLocation")}};
        if constexpr (std::is_same_v<Delegate, WebViewDelegateWithOptStrings>)
            fields["optString"] = message.GetString("OptString");
        fields["callbackNum"] = message.GetCallbackNum();
        OVLog::SendOrvaneLog("orvane_webview", LogDetail(state), fields);
        tell(done, state, message);
    });
}
int AddCaller(const WebViewDelegate& done) {
    return AddCaller(done, [](auto& done, WebState state, auto&) { done(state); });
}
int AddCaller(const WebViewDelegateWithOptStrings& done) {
    return AddCaller(done, [](auto& done, WebState state, const OrvaneNativeCallback& message) {
        done(state, message.GetString("OptString"));
    });
}

void Tell(const WebViewDelegate& done, WebState state) {
    if (done) done(state);
}

void ShowFirstPromotion() {
    const Promotions& promotions = Kept<Promotions>();
    Show({.url = promotions.pages.front().url,
          .settings = promotions.settings,
          .callback = promotions.caller,
          .mode = WebViewMode::Promotion});
}

void StartPromotions(std::vector<PromotionInfo> pages, const WebViewSettings& settings,
                     const WebViewDelegate& done) {
    if (pages.empty() || Kept<Promotions>().caller != 0) return Tell(done, WebState::Close);
    const WebViewDelegate end = [done](WebState state) {
        Kept<Promotions>().caller = 0;
        Tell(done, state);
    };
    Kept<Promotions>() = {std::move(pages), settings, AddCaller(end)};
    ShowFirstPromotion();
}

}  // namespace

WebViewLocale::WebViewLocale(WebViewLocaleCode from) : code(engine::FoldCase(packets::ToText(from))) {
    std::ranges::replace(code, '_', '-');
    const bool chinese = from == WebViewLocaleCode::zh_CN || from == WebViewLocaleCode::zh_TW;
    language = chinese ? code : code.substr(0, 2);
    country = code.substr(3);
}

void OVWebView::SetWebViewLocale(WebViewLocaleCode locale) { Kept<Language>().locale = locale; }
WebViewLocaleCode OVWebView::GetWebViewLocale() { return Kept<Language>().locale; }

// --- Any address

void OVWebView::ShowWebView(Text url, Settings settings, WebViewDelegate done) {
    Show({.url = url, .settings = settings, .callback = AddCaller(done)});
}

void OVWebView::ShowWebView(Text url, Settings settings, WebViewDelegateWithOptStrings done) {
    Show({.url = url, .settings = settings, .callback = AddCaller(done), .purpose = PagePurpose::Shop});
}

void OVWebView::ShowSocialLoginWebView(Text url, Settings settings, WebViewDelegateWithTokens done) {
    const int caller = AddCaller(done, [](auto& done, WebState state, const OrvaneNativeCallback& message) {
        done(state, {message.GetString("IDToken"), message.GetString("AccessToken"),
                     message.GetString("RefreshToken")});
    });
    Show({.url = url, .settings = settings, .callback = caller, .purpose = PagePurpose::SignIn});
}

void OVWebView::ShowWebViewFromHTML(Text method, Text url, const PostData& fields, Settings settings,
                                    WebViewDelegateWithOptStrings done) {
    Show({.url = url,
          .settings = settings,
          .callback = AddCaller(done),
          .purpose = PagePurpose::Shop,
          .form = PageForm{method, fields}});
}

void OVWebView::CloseWebView() {
    using View = engine::Service<OrvanePCWebView>;
    if (View::Exists()) View::Get()->OnCloseWebView();
}

bool OVWebView::InBrowser() {
    using View = engine::Service<OrvanePCWebView>;
    return View::Exists() && View::Get()->IsInBrowser();
}

void OVWebView::OpenAgain() {
    if (InBrowser()) engine::Service<OrvanePCWebView>::Get()->OpenAgain();
}

// --- The service's own pages

void OVWebView::ShowWebView(WebViewMode mode, Settings settings, WebViewDelegate done, Text pid,
                            int game_code) {
    if (mode == WebViewMode::Promotion) return StartPromotions(Kept<Promotions>().pages, settings, done);
    Page page{.url = OVURLs::PageURL(mode, pid, game_code), .settings = settings, .mode = mode};
    if (pid.empty() && page.IsPersonal()) {
        engine::LogError("PID not found. please set PID");
        return Tell(done, WebState::Fail);
    }
    page.callback = AddCaller(done);
    if (mode == WebViewMode::TermsInfo) page.settings.ShowCloseButton = false;  // it wants an answer
    Show(std::move(page));
}

void OVWebView::ShowCertification(CertificationCallType kind, Text pid, WebViewDelegate done,
                                  Settings settings) {
    constexpr WebViewMode kModes[] = {WebViewMode::Certification, WebViewMode::CertificationForUnresist,
                                      WebViewMode::CertificationForReleaseDormancy,
                                      WebViewMode::CertificationForCertOnly};
    if (!packets::IsDefined(kind)) return Tell(done, WebState::Fail);
    ShowWebView(kModes[std::int32_t(kind)], settings, std::move(done), pid);
}

void OVWebView::ShowTermsInfo(WebViewDelegate done, Settings settings) {
    if (!OVTerms::IsTermsAgree()) return ShowWebView(WebViewMode::TermsInfo, settings, std::move(done));
    if (!OVTerms::IsRequiredTermsMigration()) return Tell(done, WebState::Close);
    OVTerms::TermsMigration([done = std::move(done), settings](const TermsResult& result) {
        if (!result.IsSuccess()) {
            OVTerms::RemoveTermsAgree();
            return ShowWebView(WebViewMode::TermsInfo, settings, done);
        }
        OVTerms::SetTermsMigration();
        Tell(done, WebState::Close);
    });
}

void OVWebView::ShowAccessAuthority(WebViewDelegate done, Settings settings) {
    if (OVUtils::IsAccessAuthorized()) return Tell(done, WebState::Close);
    ShowWebView(WebViewMode::AccessAuthority, settings, std::move(done));
}

// --- Promotions

void OVWebView::ShowPromotion(const PromotionInfo& promotion, WebViewDelegate done, Settings settings) {
    StartPromotions({promotion}, settings, done);
}

void OVWebView::ShowPromotion(WebViewDelegate done, Settings settings) {
    if (const auto& left = Kept<Promotions>().pages; !left.empty())
        return StartPromotions(left, settings, done);
    OVUtils::GetPromotionInfo(
        GetWebViewLocale(), "", [done = std::move(done), settings](const PromotionResult& result) {
            if (result.PromotionInfoList.empty()) return Tell(done, WebState::Close);
            std::string list;
            for (const PromotionInfo& promotion : result.PromotionInfoList)
                list += (list.empty() ? "" : ", ") + promotion.ToString();
            OVLog::SendOrvaneLog("orvane", "_openURLSuccess", {{"mode", "Promotion"}, {"URLList", list}});
            StartPromotions(result.PromotionInfoList, settings, done);
        });
}

bool OVWebView::ShowNextPromotion() {
    Promotions& promotions = Kept<Promotions>();
    if (!promotions.pages.empty()) promotions.pages.erase(promotions.pages.begin());
    if (promotions.pages.empty()) return false;
    ShowFirstPromotion();
    return true;
}

}  // namespace orvane
