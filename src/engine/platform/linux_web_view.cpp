#include "engine/base/main_queue.h"
#include "engine/platform/device.h"
#include "engine/platform/web_view.h"

namespace engine {
namespace {

// The page opens in the player's browser. What happens there isn't known here: "closed" comes from Close
// alone.
class BrowserView : public WebView {
public:
    void Show(const std::string& address, Listener listener) override {
        Close();
        const bool opened = Platform<Browser>().Open(address);
        Tell(listener, {opened ? Event::Kind::Loaded : Event::Kind::Failed, address});
        if (opened) listener_ = std::move(listener);
    }
    void Place(const Rect&) override {}
    void Close() override {
        if (const Listener listener = std::exchange(listener_, nullptr))
            Tell(listener, {Event::Kind::Closed, ""});
    }
    bool Showing() override { return listener_ != nullptr; }

private:
    static void Tell(Listener listener, Event event) {
        PostToMain([listener = std::move(listener), event = std::move(event)] { listener(event); });
    }

    Listener listener_;
};

}  // namespace

WebView& WebView::Native() {
    static BrowserView view;
    return view;
}

}  // namespace engine
