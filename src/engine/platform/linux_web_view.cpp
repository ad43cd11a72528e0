#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/platform/device.h"
#include "engine/platform/processes.h"
#include "engine/platform/web_view.h"

namespace engine {
namespace {

// The page opens in the player's browser. What happens there isn't known here: "closed" comes from Close
// alone.
class BrowserView : public WebView {
public:
    void Show(const std::string& address, Listener listener) override {
        Opened(Platform<Browser>().Open(address), address, std::move(listener));
    }
    void ShowHtml(const std::string& html, Listener listener) override {
        const std::string file = DataFolder() / "page.html";
        const bool opened =
            WriteFile(file, html, Access::OnlyUser) && Platform<Processes>().Start({"xdg-open", file});
        Opened(opened, file, std::move(listener));
    }
    void Place(const Rect&) override {}
    void Close() override {
        if (const Listener listener = std::exchange(listener_, nullptr))
            Tell(listener, {Event::Kind::Closed, ""});
    }
    bool Showing() override { return listener_ != nullptr; }

private:
    void Opened(bool opened, const std::string& address, Listener listener) {
        Close();
        Tell(listener, {opened ? Event::Kind::Loaded : Event::Kind::Failed, address});
        if (opened) listener_ = std::move(listener);
    }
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
