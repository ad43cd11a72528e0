// Shows one page at a time and tells its caller once how that ended, whatever happens.
//
// On a desktop the page stands in the player's browser, which says nothing about it. The service's own pages
// report through a PageGate. Of a tab that was closed, or never opened, we only see that the game is in
// front: who stays there for a while has left the page.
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

    void OnCreated() override;
    void OnFrame() override;
    void OnFocusChanged(bool focused) override;

private:
    bool HasRoomFor(const Page& page) const;
    std::string AddressToOpen();
    void EndUnlessPlayerLeaves(double seconds);
    void OnEvent(const engine::WebView::Event& event);
    void OnAddress(const std::string& address);
    void OpenPaymentPage(const std::string& wait_page);
    void End(const engine::Json& message);
    void Report(const Page& page, engine::Json message);

    std::optional<Page> page_;  // nothing: none is shown
    std::unique_ptr<PageGate> gate_;
    int number_ = 0;                // of the page: events of earlier ones may still come
    bool tells_addresses_ = false;  // it stands in a view of our own
    bool payment_opened_ = false;

    EXPOSE(OrvanePCWebView, OnCloseWebView, OnClickNotShowToday)
};

}  // namespace orvane
