#pragma once

#include <string>

#include "engine/core/event.h"

namespace app {

// A short message to the player, from the layers below the popups. The popups' manager listens and shows it.
struct Toast {
    enum class Icon { Check, Fail, Info, None };

    std::string text;
    double seconds = 2.5;
    Icon icon = Icon::None;
    bool keeps_time = false;  // it stands for its seconds, however many wait

    static engine::Event<const Toast&>& Wanted() {
        static engine::Event<const Toast&> event;
        return event;
    }
};

}  // namespace app
