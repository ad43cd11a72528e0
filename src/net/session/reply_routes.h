#pragma once

#include <deque>
#include <utility>

#include "net/packets/shared/enums.h"

namespace session {

// Who in the PC program waits for the replies of one kind, which don't say so themselves: the lobby process
// (0), or the window with that key. The server answers in the order of the requests.
class ReplyRoute {
public:
    void NextIsFor(packets::int64 window) { next_ = window; }
    void OnSent() { waiting_.push_back(std::exchange(next_, 0)); }
    // A reply that nobody asked for is the lobby's.
    packets::int64 Take() {
        if (waiting_.empty()) return 0;
        const packets::int64 key = waiting_.front();
        waiting_.pop_front();
        return key;
    }
    void Clear() { *this = {}; }

private:
    packets::int64 next_ = 0;
    std::deque<packets::int64> waiting_;
};

inline ReplyRoute SendFollowGCKey, SendBlockGCKey, SendChatGCKey;

// What the unanswered requests for the conditions of a transfer were about: their replies don't say it.
struct TransferQuestion {
    packets::int64 receiver = 0;  // 0: nobody yet
    packets::_e_currency currency = packets::_e_currency::gold;
};
inline std::deque<TransferQuestion> TransferQuestions;

}  // namespace session
