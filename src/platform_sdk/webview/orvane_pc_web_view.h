// Shows one page at a time and tells its caller once how that ended, whatever happens.
//
// On a desktop the page stands in the player's browser, which says nothing about it. The service's own pages
// report through a PageGate. Of a tab that was closed, or never opened, we see nothing. So the game waits for
// a page that wants an answer until the player gives it up, which screens offer meanwhile: see
// WentToBrowser. Who stays in the game for a while has left a page for reading.
#pragma once
#include <memory>

#include "engine/core/component.h"
#include "engine/data/json.h"
#include "engine/platform/web_view.h"
#include "platform_sdk/webview/page.h"

namespace orvane {

class PageGate;

class OrvanePCWebView : public engine::Component {
public:
    OrvanePCWebView();
    ~OrvanePCWebView() override;

    void Show(Page page);
    void OnCloseWebView();       // the player has enough of the page
    void OnClickNotShowToday();  // and doesn't want to see it again today
    void OpenAgain();            // the tab was closed, or never came up
    bool IsInBrowser() const { return page_ && page_->WantsAnswer() && !tells_addresses_; }

    void OnCreated() override;
    void OnFrame() override;
    void OnFocusChanged(bool focused) override;

private:
    bool IsAskedAgain(const Page& page) const;
    bool HasRoomFor(const Page& page) const;
    std::string AddressToOpen();
    void GoThereFirst();
    void Open();
    void LeadToTab();
    void OpenTab();
    void OnEvent(const engine::WebView::Event& event);
    void OnAddress(const std::string& address);
    void OpenPaymentPage(const std::string& wait_page);
    void End(const engine::Json& message);
    void Report(const Page& page, engine::Json message);

    std::optional<Page> page_;        // nothing: none is shown
    std::string address_;             // that leads the browser to it
    std::unique_ptr<PageGate> gate_;  // from the first page that needs it on
    double returned_ = -100;          // real time at which a page has last reported
    std::optional<double> tab_due_;   // real time at which the page gets a new tab
    int number_ = 0;                  // of the page: events of earlier ones may still come
    bool tells_addresses_ = false;    // it stands in a view of our own
    bool payment_opened_ = false;

    EXPOSE(OrvanePCWebView, OnCloseWebView, OnClickNotShowToday)
};

}  // namespace orvane
