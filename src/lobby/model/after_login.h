#pragma once

#include <functional>

#include "engine/core/component.h"

namespace lobby {

// The server forgets a subscription with the link. `renew` comes before the login's own command has run.
void AfterEachLogin(engine::Component& owner, std::function<void()> renew);

}  // namespace lobby
