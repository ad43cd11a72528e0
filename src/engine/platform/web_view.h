#pragma once
#include <functional>
#include <string>

#include "engine/base/geometry.h"
#include "engine/platform/platform.h"

namespace engine {

// One web page over the program's own screen.
class WebView {
public:
    struct Event {
        enum class Kind { Address, Loaded, Failed, Console, Closed };
        Kind kind;
        std::string text;  // the address, the error or the line
    };
    using Listener = std::function<void(const Event&)>;

    static WebView& Native();
    virtual ~WebView() = default;
    virtual void Show(const std::string& address, Listener listener) = 0;
    virtual void Place(const Rect& area) = 0;  // pixels of the window
    virtual void Close() = 0;                  // raises "closed"
    virtual bool Showing() = 0;
};

}  // namespace engine
