#include "platform_sdk/core/ov_urls.h"

#include "engine/data/encoding.h"
#include "engine/http/http.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace orvane {
namespace {

struct Registry {
    std::map<Url, std::string> urls;
    std::string coupon;
};

// A page's address is an entry of the list with places for values; some have more behind it.
struct PagePattern {
    Url url;
    const char* path = "";
    std::vector<std::pair<const char*, const char*>> parameters = {};  // left out where the value is empty
};

PagePattern Certification(const char* call_type) {
    return {Url::lumbraURL,
            "Cert/OrvaneCert/",
            {{"Pid", "{pid}"}, {"TitleID", "{titleid}"}, {"CallType", call_type}}};
}
PagePattern Service(Url url) { return {url, "", {{"pid", "{pid}"}}}; }

const std::map<WebViewMode, PagePattern> kPages = {
    {WebViewMode::Notice, {Url::notice}},
    {WebViewMode::Certification, Certification("")},
    {WebViewMode::TermsInfo, {Url::terms}},
    {WebViewMode::SetLimitLose, {Url::setLimitLoseURL}},
    {WebViewMode::LimitLose, {Url::limitLoseURL}},
    {WebViewMode::UPPTest, {Url::uPPTestURL}},
    {WebViewMode::Customerservice, Service(Url::customerserviceurl)},
    {WebViewMode::UPPInfo, {Url::uppInfo}},
    {WebViewMode::CustomerInquiry, Service(Url::customerinquiryurl)},
    {WebViewMode::GameGuide, {Url::gameguideurl}},
    {WebViewMode::CertificationForUnresist, Certification("withdraw")},
    {WebViewMode::CertificationForReleaseDormancy, Certification("releasedormant")},
    {WebViewMode::CertificationForCertOnly, Certification("certonly")},
    {WebViewMode::VIPCustomerservice, Service(Url::vipCustomerserviceurl)},
    {WebViewMode::VIPCustomerInquiry, Service(Url::vipCustomerinquiryurl)},
    {WebViewMode::AccessAuthority, {Url::accessAuthority}},
};

// The partner's names of its games. We know our own.
std::string GameName(int game_code) { return game_code == 1005 ? "KRVPokerNLH" : std::to_string(game_code); }

using Values = std::vector<std::pair<std::string_view, std::string>>;

std::string Fill(std::string text, const Values& values, std::string (*write)(std::string_view)) {
    for (const auto& [place, value] : values) {
        const std::string written = write(value);
        for (size_t at = text.find(place); at != text.npos; at = text.find(place, at + written.size()))
            text.replace(at, place.size(), written);
    }
    return text;
}

}  // namespace

void OVURLs::ParseURL(const engine::Json& list) {
    auto& urls = Kept<Registry>().urls;
    for (const auto& [name, number] : packets::MembersOf(MembersText(Url{})))
        engine::TakeMember(list, name, urls[Url(number)]);

    // Only an address that has just come lacks the client.
    std::string sign_in;
    engine::TakeMember(list, "lumBraWebLoginURL", sign_in);
    if (!sign_in.empty())
        urls[Url::lumBraWebLoginURL] = AddParameter(sign_in, "client_id", OVUtils::LumBraOpenClientID());
}

const std::string& OVURLs::Get(Url url) { return Kept<Registry>().urls[url]; }
void OVURLs::Set(Url url, std::string address) { Kept<Registry>().urls[url] = std::move(address); }
void OVURLs::SetCouponURL(std::string address) { Kept<Registry>().coupon = std::move(address); }

std::string OVURLs::PageURL(WebViewMode mode, const std::string& pid, int game_code) {
    if (mode == WebViewMode::Coupon) return Kept<Registry>().coupon;
    const auto page = kPages.find(mode);
    if (page == kPages.end() || Get(page->second.url).empty()) return {};
    const Values values = {{"{lang}", WebViewLocale(OVWebView::GetWebViewLocale()).code},
                           {"{os}", "AOS"},
                           {"{pid}", pid},
                           {"{titleid}", OVUtils::OrvaneSettings().TitleId},
                           {"{gamename}", GameName(game_code)},
                           {"{gamecode}", std::to_string(game_code)},
                           {"{platform}", "upp-mobile"}};
    std::string url = Fill(Get(page->second.url) + page->second.path, values, engine::UrlEncode);
    for (const auto& [name, pattern] : page->second.parameters) {
        const std::string value =
            Fill(pattern, values, [](std::string_view text) { return std::string(text); });
        if (!value.empty()) url = AddParameter(url, name, value);
    }
    return url;
}

std::string OVURLs::AddParameter(std::string url, std::string_view name, std::string_view value) {
    if (url.ends_with('/')) url.pop_back();
    url += url.find('?') == url.npos ? '?' : '&';
    return url.append(name) + '=' + engine::UrlEncode(value);
}

}  // namespace orvane
