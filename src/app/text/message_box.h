#pragma once

#include <functional>

#include "app/text/words.h"
#include "engine/core/event.h"

namespace app {

// A message that the player has to confirm, from the layers below the popups. The popups' manager listens and
// opens a box.
struct MessageBox {
    using OnClosed = std::function<void(int button)>;

    Words text;
    Words title;
    OnClosed closed;

    static engine::Event<const MessageBox&>& Wanted() {
        static engine::Event<const MessageBox&> event;
        return event;
    }
};

}  // namespace app
