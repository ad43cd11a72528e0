/*
 * Shows a notice when a page goes to the browser, except in the intro, and checks in each frame
 * whether that has ended.
 */
#include "ui/browser/browser_notice.h"

#include "platform_sdk/webview/ov_web_view.h"
#include "ui/popup/opener.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace ui {
namespace {

using orvane::OVWebView;

const PopupClass<BrowserNotice> browser_notice_class(PopupType::BrowserNotice);
const Opener ShowBrowserNotice{PopupType::BrowserNotice, "Common/BrowserNotice"};

// The intro says it by itself.
const studio::Receiver went_to_browser(orvane::WentToBrowser, [] {
    if (Host().Scene() != SceneType::Intro) ShowBrowserNotice();
});

}  // namespace

bool BrowserNotice::ShowPopup() {
    NoUseOnAosBack();
    // The page may have ended before the notice gets to show.
    return OVWebView::InBrowser() && InstantiatePopup::ShowPopup();
}

void BrowserNotice::OnFrame() {
    if (!OVWebView::InBrowser()) ClosePopup();
}

void BrowserNotice::OnClickOpenAgain() { OVWebView::OpenAgain(); }
// Doesn't close the notice itself: OnFrame does, once InBrowser is false.
void BrowserNotice::OnClickCancel() { OVWebView::CloseWebView(); }

}  // namespace ui
