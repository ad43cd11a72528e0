#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "pc/channel/link_message.h"

namespace pc {

// Spaces the starting and ending of table windows: while one starts, the others wait for their turn. The
// lock holds until a window completes its handshake, and for five seconds at most.
class OpenCloseLock {
public:
    static constexpr double MAX_OPEN_CLOSE_LOCK_TIME = 5;

    // What is done when a turn has come.
    std::function<void(ProcessId)> close_table;
    std::function<void(int64_t gcKey)> open_table, open_slot;

    void Set(double now) { since_ = now; }
    void Clear() { since_.reset(); }
    bool IsSet() const { return since_.has_value(); }

    void PushCloseTable(ProcessId process) { Push(mCloseTableQue, process); }
    void PushOpenTable(int64_t gcKey) { Push(mOpenTableQue, gcKey); }
    void PushOpenSlot(int64_t gcKey) { Push(mOpenSlotQue, gcKey); }
    // The window has gone another way. Its key and its id may soon be another's.
    void Forget(int64_t gcKey, ProcessId process);

    // Each frame: at most one of each queue, the endings first.
    void UpdateTableOpenCloseLock(double now);

private:
    using Queue = std::deque<int64_t>;

    static void Push(Queue& queue, int64_t entry);  // unless it waits already
    std::optional<int64_t> TakeTurn(Queue& queue) const;

    std::optional<double> since_;
    Queue mCloseTableQue, mOpenTableQue, mOpenSlotQue;
};

}  // namespace pc
