#include "platform_sdk/webview/orvane_pc_web_view.h"

#include "engine/base/crypto.h"
#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "engine/http/http.h"
#include "engine/platform/come_forward.h"
#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/native_callbacks.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/webview/farewell.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "platform_sdk/webview/page_gate.h"
#include "platform_sdk/webview/page_message.h"

namespace orvane {
namespace {

using engine::Json;
using engine::WebView;

// Seconds with the game in front that mean that a page for reading is left, and until a player who has
// returned has read so, if no further page comes.
constexpr double kStay = 5, kFarewell = 2;
constexpr double kLongestWay = 20;                   // to a page whose address holds a ticket
constexpr double kTabComes = 1;                      // until the browser has shown what it got
constexpr double kOpening = 0.5;                     // in which a view of our own says that it is one
constexpr const char* kBack = "the player is back";  // names the delayed calls
constexpr const char* kForward = "the game comes forward";
constexpr const char* kOpened = "the page has opened";
// What a browser writes when a page tries to close itself.
constexpr const char* kSelfClose = "Scripts may close only the windows that were opened by it";

bool IsWebAddress(const std::string& url) {
    const std::string folded = engine::FoldCase(url);
    return (folded.starts_with("https://") || folded.starts_with("http://")) &&
           std::ranges::none_of(url, [](unsigned char letter) { return letter <= ' ' || letter == 127; });
}

Json Closed(const Page& page) { return PageMessage(WebState::Close, DefaultLocation(page.mode)); }

// A page that can't be closed has failed without an answer: its caller takes Close for "nothing to ask".
Json Unanswered(const Page& page) {
    return page.settings.ShowCloseButton ? Closed(page)
                                         : PageMessage(WebState::Fail, DefaultLocation(page.mode));
}

bool HoldsSecrets(const std::string& url) { return MaskSecrets(url) != url; }

// The rest of the address stays as it is, and what follows "#" stays last.
std::string WithReturnAddress(std::string url, const std::string& back) {
    const size_t end = std::min(url.find('#'), url.size());
    return url.insert(end, fmt::format("{}returnUrl={}&lang={}", url.find('?') < end ? '&' : '?',
                                       engine::UrlEncode(back), engine::Terms::Current().code));
}

bool IsPaid(const std::string& said, const Page& page) {
    const Json message = ReadPageMessage(said, page.purpose, page.mode);
    return message["WebViewState"] == PageMessage(WebState::WebPurchaseSuccess, "")["WebViewState"];
}

// The address comes from a server and may hold tokens: its digest names the page as well.
std::string HiddenKey(const Page& page) { return "NotOpenToday_" + engine::ToHex(engine::Sha256(page.url)); }
std::string Today() {
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    return engine::DateText(engine::ToLocal(now), "yyyyMMdd");
}
bool IsNotOpenToday(const Page& page) {
    return engine::StoredPreferences().GetText(HiddenKey(page)) == Today();
}

engine::Rect AreaOf(const WebViewSettings& settings) {
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    if (settings.ShowFullScreen) return {0, 0, screen.x, screen.y};
    const auto width = static_cast<float>(settings.SmallScreenWidth);
    const auto height = static_cast<float>(settings.SmallScreenHeight);
    return {(screen.x - width) / 2, (screen.y - height) / 2, width, height};
}

}  // namespace

OrvanePCWebView::OrvanePCWebView() = default;
OrvanePCWebView::~OrvanePCWebView() = default;

void OrvanePCWebView::OnCreated() {
    OVLog::SendKitLog("Core_WebViewKit", OVUtils::kVersion, {{"className", GetClass().Name()}});
}

void OrvanePCWebView::Show(Page page) {
    if (!IsWebAddress(page.url)) {
        OVUtils::OrvaneError("No page: " + WithoutQuery(page.url));
        return Report(page, Closed(page));
    }
    if (IsNotOpenToday(page)) return Report(page, Closed(page));
    if (IsAskedAgain(page)) return void(page_->callback = page.callback);
    if (!HasRoomFor(page)) return Report(page, Unanswered(page));
    OnCloseWebView();

    page_ = std::move(page);
    address_.clear();
    tells_addresses_ = payment_opened_ = false;
    CancelCalls(kForward);
    HoldsSecrets(page_->url) ? GoThereFirst() : Open();
}

// Browsers keep addresses for ever. A service that gets a ticket in one leads on to another, which is all
// that the browser needs.
void OrvanePCWebView::GoThereFirst() {
    engine::HttpRequest request = engine::HttpRequest::Get(page_->url);
    request.time_limit = kLongestWay;
    engine::TheHttp().Send(request, [self = engine::Ref(this), number = ++number_](const auto& reply) {
        if (!self || !self->page_ || self->number_ != number) return;
        if (!reply.Succeeded())
            return self->End(PageMessage(WebState::Fail, DefaultLocation(self->page_->mode)));
        if (!reply.url.empty()) self->page_->url = reply.url;
        self->Open();
    });
}

void OrvanePCWebView::Open() {
    address_ = AddressToOpen();
    if (address_.empty()) return OnCloseWebView();
    // From where the player has just returned, a tab may be about to ask for the next page.
    const engine::World& world = engine::World::Get();
    const bool returned = !world.Focused() && world.clock.RealTime() < returned_ + kTabComes;
    tab_due_ = returned ? returned_ + kTabComes : 0;
    LeadToTab();
    const auto tell = [this] {
        if (IsInBrowser()) WentToBrowser();
    };
    After(kOpening, tell, engine::CallClock::Real, kOpened);
}

void OrvanePCWebView::LeadToTab() {
    if (!tab_due_) return;
    const bool led = gate_ && gate_->LeadReadyTab(address_);
    if (!led && engine::World::Get().clock.RealTime() < *tab_due_) return;
    tab_due_.reset();
    if (!led) OpenTab();
}

void OrvanePCWebView::OpenTab() {
    WebView& view = engine::Platform<WebView>();
    view.Place(AreaOf(page_->settings));
    view.Show(address_, [self = engine::Ref(this), number = ++number_](const WebView::Event& event) {
        if (self && self->page_ && self->number_ == number) self->OnEvent(event);
    });
}

void OrvanePCWebView::OpenAgain() {
    if (!IsInBrowser() || address_.empty()) return;  // or it is still on its way there
    tab_due_.reset();
    OpenTab();
}

// As after a lost link. The player reads on in the same tab, and the newer caller gets the answer.
bool OrvanePCWebView::IsAskedAgain(const Page& page) const {
    return page_ && page.mode != WebViewMode::None && page.mode == page_->mode && page.WantsAnswer() &&
           page.url == page_->url;
}

// The tab of a page for reading may be long gone, so it gives way; but not to a promotion, for which the
// player hasn't asked.
bool OrvanePCWebView::HasRoomFor(const Page& page) const {
    return !page_ || (!tells_addresses_ && !page_->WantsAnswer() && page.mode != WebViewMode::Promotion);
}

// Empty when the page would have no way back.
std::string OrvanePCWebView::AddressToOpen() {
    const bool reports = page_->mode != WebViewMode::None || page_->WantsAnswer();
    if (!reports && !HoldsSecrets(page_->url)) return page_->url;
    if (!gate_ || !gate_->IsOpen()) gate_ = std::make_unique<PageGate>();
    if (!gate_->IsOpen()) return {};
    const auto farewell = [page = Page{.purpose = page_->purpose, .mode = page_->mode}](
                              const std::string& said, bool awaited) {
        if (!awaited && IsPaid(said, page)) OVWebView::PaidLate.Raise();
        return FarewellPage(said, page, awaited);
    };
    const std::string back = gate_->Begin(farewell);
    const std::string url = reports ? WithReturnAddress(page_->url, back) : page_->url;
    return page_->form ? gate_->Serve(GetOrvaneHTML(url, *page_->form)) : gate_->LeadTo(url);
}

// --- What happens to the page

void OrvanePCWebView::OnFrame() {
    const auto said = gate_ ? gate_->Poll() : std::nullopt;
    if (gate_ && engine::World::Get().Focused()) gate_->ReleaseTabs();  // nobody would see them change
    LeadToTab();
    if (!said) return;
    returned_ = engine::World::Get().clock.RealTime();
    OnAddress(*said);
    After(
        kFarewell, [] { engine::ComeForward.Raise(); }, engine::CallClock::Real, kForward);
}

void OrvanePCWebView::OnEvent(const WebView::Event& event) {
    switch (event.kind) {
        case WebView::Event::Kind::Address:
            tells_addresses_ = true;
            CancelCalls(kBack);
            return OnAddress(event.text);
        case WebView::Event::Kind::Loaded:
            OVUtils::OrvaneWarning("OnLoad :: " + WithoutQuery(page_->url));
            return OVLog::SendOrvaneLog(
                "orvane_webview", "load",
                {{"url", WithoutQuery(page_->url)}, {"location", DefaultLocation(page_->mode)}});
        case WebView::Event::Kind::Console:
            OVUtils::OrvaneDebug("OnConsoleMessage: " + event.text);
            if (event.text.find(kSelfClose) != std::string::npos) OnCloseWebView();
            return;
        case WebView::Event::Kind::Failed:
        case WebView::Event::Kind::Closed:
            return End(Closed(*page_));
    }
}

void OrvanePCWebView::OnAddress(const std::string& address) {
    if (engine::FoldCase(address).starts_with("mailto:")) return OVUtils::OrvaneDebug("Enter mailto");
    if (!IsWebAddress(address)) return End(ReadPageMessage(address, page_->purpose, page_->mode));
    OVUtils::OrvaneDebug("OnUrlChanged :: " + WithoutQuery(address));
    OpenPaymentPage(address);
}

// The shop's page waits while the player pays in the browser.
void OrvanePCWebView::OpenPaymentPage(const std::string& wait_page) {
    const std::string folder = OVURLs::Get(Url::orvaneBPURL) + "Purchase/Pg/";
    if (payment_opened_ ||
        !engine::FoldCase(wait_page).starts_with(engine::FoldCase(folder + "ResultWait.aspx")))
        return;
    payment_opened_ = true;
    std::string guid = engine::ToHex(engine::RandomBytes(16));
    std::ranges::transform(guid, guid.begin(), [](char digit) { return std::toupper(digit); });
    engine::Platform<engine::Browser>().Open(fmt::format("{}Ready.aspx?param1={}&param3={}&guid={}", folder,
                                                         Parameter(wait_page, "param1"),
                                                         Parameter(wait_page, "param3"), guid));
}

void OrvanePCWebView::OnCloseWebView() {
    if (page_) End(Unanswered(*page_));
}

void OrvanePCWebView::OnClickNotShowToday() {
    if (!page_) return;
    engine::StoredPreferences().SetText(HiddenKey(*page_), Today());
    OVLog::SendOrvaneLog(
        "orvane_webview", "close",
        {{"gamecode", OVUtils::OrvaneSettings().TitleId}, {"location", WithoutQuery(page_->url)}});
    OnCloseWebView();
}

void OrvanePCWebView::OnFocusChanged(bool focused) {
    CancelCalls(kBack);
    if (!focused || !page_ || tells_addresses_ || page_->WantsAnswer()) return;
    After(
        kStay, [this] { OnCloseWebView(); }, engine::CallClock::Real, kBack);
}

// --- The end

void OrvanePCWebView::End(const Json& message) {
    CancelCalls(kBack);
    CancelCalls(kOpened);
    const Page page = *std::exchange(page_, std::nullopt);
    ++number_;  // what still comes for this page isn't the next one's
    if (gate_) gate_->End();
    tab_due_.reset();
    engine::Platform<WebView>().Close();
    Report(page, message);
}

// In a later frame, when nothing of the page is left.
void OrvanePCWebView::Report(const Page& page, Json message) {
    message["callBackNum"] = std::to_string(page.callback);
    After(
        0, [text = engine::JsonText(message)] { OrvaneGameObject::Callback(text); }, engine::CallClock::Real);
}

}  // namespace orvane
