#pragma once

#include <memory>
#include <string>

#include "engine/platform/web_view.h"

namespace orvane {
class Visitor;
}
namespace sandbox {
class Server;
}

namespace harness {

// The player's browser, for pages on which there is something to press, such as a checkout. While it lives,
// pages open here. Each step takes some frames: the client hands its page over, and hears of what was
// pressed, through a real connection.
class Browser : public engine::InPlaceOf<engine::WebView> {
public:
    explicit Browser(sandbox::Server& server);
    ~Browser() override;

    // Call it in each frame until it answers true.
    bool Shows(const std::string& text);
    // Presses the link or button with that text, or the link with that id.
    void Follow(const std::string& link);

    void Show(const std::string& address, Listener listener) override;
    void Place(const engine::Rect&) override {}
    void Close() override {}
    bool Showing() override { return false; }

private:
    void Open(const std::string& address);
    void Step();
    void SendItself();
    bool PressInForm(const std::string& button);

    sandbox::Server& server_;
    std::unique_ptr<orvane::Visitor> visitor_;  // of the client's own web server, while it answers
    std::string page_;
};

}  // namespace harness
