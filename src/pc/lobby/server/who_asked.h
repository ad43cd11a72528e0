#pragma once

#include <deque>

#include "net/packets/core/types.h"

namespace pc {

// The windows that wait for replies of one kind. These don't say who has asked, but which players they are
// about.
class WhoAsked {
public:
    using Players = packets::List<packets::int64>;

    void Note(packets::int64 window, Players players);
    // The open window that asked first about one of them, and still waits. 0: the lobby itself did.
    packets::int64 Take(const Players& players);

private:
    struct Question {
        packets::int64 window;
        Players players;
        double asked_at;  // real time
    };
    std::deque<Question> questions_;
};

inline WhoAsked SendFollowGCKey, SendBlockGCKey, SendChatGCKey;

}  // namespace pc
