#pragma once

#include <optional>

#include "net/packets/lobby/shared/account.h"

namespace lobby {

// Popups that greet the player, one after the other: each asks for the next when it closes. After the last
// one comes the operator's page of the day.
class Greetings {
public:
    using List = packets::List<packets::_s_popuplist_info>;

    void Set(List list);
    // Without a list, nothing.
    void ShowNext();

    // --- The steps of the two above, for a lobby with rules of its own
    void Hold(List list);
    std::optional<packets::_s_popuplist_info> TakeNext();
    static void Show(const packets::_s_popuplist_info& info);  // nothing for a kind without a popup

private:
    std::optional<List> list_;
    size_t next_ = 0;
};

}  // namespace lobby
