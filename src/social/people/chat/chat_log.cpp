/*
 * Joins pages of the message service into one list ordered by number, with entries marked kLocal
 * for what only this client has shown. Newer pages are appended and move newest_ on, earlier ones
 * are sorted in, and both end in DropFirst, which trims at the old end.
 */
#include "social/people/chat/chat_log.h"

namespace social {

void ChatLog::Clear() {
    messages_.clear();
    newest_ = 0;
}

std::optional<int32> ChatLog::Oldest() const {
    if (messages_.empty() || messages_.front()._seq == newest_) return {};
    const int32 first = messages_.front()._seq;
    return first == UserMessageDetailInfo::kLocal ? std::nullopt : std::optional(first);
}

bool ChatLog::Holds(int32 number) const {
    return std::ranges::find(messages_, number, &UserMessageDetailInfo::_seq) != messages_.end();
}

void ChatLog::DropFirst(size_t most) {
    if (messages_.size() > most) messages_.erase(messages_.begin(), messages_.end() - ptrdiff_t(most));
}

// Expects the page oldest first, as newest_ becomes the number of the last message appended. Local
// entries go even when the page is empty, so a page asked for before they were added must not be
// handed in.
void ChatLog::AddNewer(const Messages& page) {
    std::erase_if(messages_, [](const auto& one) { return one._seq == UserMessageDetailInfo::kLocal; });
    for (const auto& message : page) {
        if (Holds(message._seq)) continue;
        messages_.push_back(message);
        newest_ = message._seq;
    }
    DropFirst(kMost);
}

int ChatLog::AddOlder(const Messages& page) {
    const size_t before = messages_.size();
    for (const auto& message : page)
        if (!Holds(message._seq)) messages_.push_back(message);
    const size_t added = messages_.size() - before;
    // What only this client knows was written last.
    const auto place = [](const auto& one) { return uint32_t(one._seq); };
    std::ranges::stable_sort(messages_, {}, place);
    const size_t all = messages_.size();
    DropFirst(most_after_older_);
    // The former first message moves down by what was added and up by what was trimmed: with a
    // limit of 1000, 980 held and 50 earlier ones make 1030, 30 go, and it stands at 20.
    return int(added) - int(all - messages_.size());
}

void ChatLog::AddLocal(std::string text, std::string time) {
    messages_.push_back({._seq = UserMessageDetailInfo::kLocal,
                         ._my = 1,
                         ._chat = std::move(text),
                         ._lastRecvTime = std::move(time)});
}

void ChatLog::DropLocal(const std::string& text) {
    const auto local = std::ranges::find_if(messages_, [&](const auto& message) {
        return message._seq == UserMessageDetailInfo::kLocal && message._chat == text;
    });
    if (local != messages_.end()) messages_.erase(local);
}

}  // namespace social
