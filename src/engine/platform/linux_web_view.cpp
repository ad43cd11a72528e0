/*
 * Shows a web page by handing its address to the player's browser, and tells the listener through
 * the main queue what becomes of it. Show ends the page before, opens the address and adds a
 * BrowserWatch, which checks in each frame whether the browser has failed. If so, NoBrowser's
 * listeners get the page, or, without any, it fails. Close and failure both go through End, which
 * empties listener_, so that a page ends only once.
 */
#include "engine/base/main_queue.h"
#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/platform/device.h"
#include "engine/platform/no_browser.h"
#include "engine/platform/web_view.h"

namespace engine {
namespace {

// Lives while a page is open. The system says only later that it has no browser.
class BrowserWatch : public Component {
public:
    void OnFrame() override {
        if (!missing || (opened && !Platform<Browser>().Failed())) return;
        // Emptied before the call, so that it is reported once, and the function that runs is no
        // longer a member of a watch that it may destroy.
        std::exchange(missing, nullptr)();
    }

    bool opened = false;
    std::function<void()> missing;
    EXPOSE(BrowserWatch)
};

// The page opens in the player's browser. What happens there isn't known here: "closed" comes from Close
// alone.
class BrowserView : public WebView {
public:
    void Show(const std::string& address, Listener listener) override {
        Close();
        listener_ = std::move(listener);
        watch_ = World::Get().ServiceRoot().Add<BrowserWatch>();
        watch_->opened = Platform<Browser>().Open(address);
        watch_->missing = [this, address] { OnNoBrowser(address); };
        if (watch_->opened) Tell(listener_, {Event::Kind::Loaded, address});
    }
    void Place(const Rect&) override {}
    void Close() override { End({Event::Kind::Closed, ""}); }
    bool Showing() override { return listener_ != nullptr; }

private:
    void OnNoBrowser(const std::string& address) {
        // The watch ties give_up to this page: called late, it mustn't end one that was opened
        // since.
        const auto give_up = [this, address, watch = watch_] {
            if (watch) End({Event::Kind::Failed, address});
        };
        if (!NoBrowser.HasListeners()) return give_up();
        NoBrowser.Raise({address, give_up});
    }

    void End(Event event) {
        if (watch_) watch_->Destroy();
        if (const Listener listener = std::exchange(listener_, nullptr)) Tell(listener, std::move(event));
    }

    static void Tell(Listener listener, Event event) {
        PostToMain([listener = std::move(listener), event = std::move(event)] { listener(event); });
    }

    Listener listener_;
    Ref<BrowserWatch> watch_;
};

}  // namespace

WebView& WebView::Native() {
    static BrowserView view;
    return view;
}

}  // namespace engine
