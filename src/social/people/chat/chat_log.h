#pragma once

#include "social/model/records.h"

namespace social {

// The messages of one conversation, oldest first, and how new pages of the service join them.
class ChatLog {
public:
    using Messages = std::vector<UserMessageDetailInfo>;

    // `most_after_older`: how many stay when earlier ones were loaded.
    explicit ChatLog(size_t most_after_older = 1000) : most_after_older_(most_after_older) {}

    const Messages& All() const { return messages_; }
    int32 Newest() const { return newest_; }  // the number after which the service is asked; 0 at first
    // Nothing when there are surely no earlier ones to ask for.
    std::optional<int32> Oldest() const;

    void Clear();
    void Forget() { messages_.clear(); }  // they were deleted: only newer ones can come
    // What came after Newest. It also brings what this client has shown beforehand.
    void AddNewer(const Messages& page);
    // Answers at which place the message now stands that was the first.
    int AddOlder(const Messages& page);
    // Known to this client only, until the service sends it.
    void AddLocal(std::string text, std::string time);
    void DropLocal(const std::string& text);

private:
    bool Holds(int32 number) const;
    void DropFirst(size_t most);

    static constexpr size_t kMost = 100;
    size_t most_after_older_;
    Messages messages_;
    int32 newest_ = 0;
};

}  // namespace social
