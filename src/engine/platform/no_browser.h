#pragma once
#include <functional>
#include <string>

#include "engine/core/event.h"

namespace engine {

// A page of the web view that no browser took. It stays open, so that the player can open its address by
// hand.
struct UnopenedPage {
    std::string address;
    std::function<void()> give_up;  // the page fails, unless it has ended meanwhile
};

// Without a listener, such a page fails at once.
inline Event<const UnopenedPage&> NoBrowser;

}  // namespace engine
