#pragma once

#include "net/packets/lobby/shared/account.h"

namespace sandbox {

class User;

// What the client shows a player who enters the lobby. Each feature adds its own, in any file, whenever the client
// asks:
//
//     const Greeting daily_bonus([](User& user, auto& list) { list.push_back({.type = popuplist::daily_bonus}); });
struct Greeting {
    using List = packets::List<packets::_s_popuplist_info>;
    explicit Greeting(void (*add)(User& user, List& list));
};

}  // namespace sandbox
