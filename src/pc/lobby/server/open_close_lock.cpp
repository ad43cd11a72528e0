/*
 * Keeps waiting entries in order of arrival and without duplicates, and hands the front of each
 * queue to its callback while the lock isn't set.
 */
#include "pc/lobby/server/open_close_lock.h"

#include <algorithm>

namespace pc {

void OpenCloseLock::Push(Queue& queue, int64_t entry) {
    if (std::ranges::count(queue, entry) == 0) queue.push_back(entry);
}

void OpenCloseLock::Forget(int64_t gcKey, ProcessId process) {
    std::erase(mOpenTableQue, gcKey);
    std::erase(mCloseTableQue, process);
}

std::optional<int64_t> OpenCloseLock::TakeTurn(Queue& queue) const {
    if (IsSet() || queue.empty()) return {};
    const int64_t entry = queue.front();
    queue.pop_front();
    return entry;
}

void OpenCloseLock::UpdateTableOpenCloseLock(double now) {
    if (since_ && now - *since_ > MAX_OPEN_CLOSE_LOCK_TIME) Clear();
    if (const auto process = TakeTurn(mCloseTableQue)) close_table(ProcessId(*process));
    // The lock is tested anew for each queue: if close_table or open_table sets it, the entries
    // behind stay queued.
    if (const auto gcKey = TakeTurn(mOpenTableQue)) open_table(*gcKey);
    if (const auto gcKey = TakeTurn(mOpenSlotQue)) open_slot(*gcKey);
}

}  // namespace pc
