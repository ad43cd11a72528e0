#pragma once

#include <set>

#include "social/model/messenger.h"
#include "ui/widgets/parts/paged_rows.h"

namespace social {

class ConversationList;

// A row that shows one conversation.
class ConversationRow : public engine::Component {
public:
    virtual void ShowIn(ConversationList& list, const UserMessageInfo& info, int index) = 0;
    EXPOSE(ConversationRow)
};

// The player's conversations, newest first. New messages bring it up to date by themselves. Ticks belong to
// conversations, wherever these move.
class ConversationList : public ui::PagedList {
public:
    void Load();     // from the first page
    void Refresh();  // quietly, in place
    void ShowSample(std::vector<UserMessageInfo> conversations);

    const std::vector<UserMessageInfo>& Conversations() const { return rows_.rows; }
    // Whose chat stands beside the list: nothing is unread there.
    void Select(int64 user);
    int64 Selected() const { return selected_; }

    void SetTicking(bool ticking);
    bool IsTicking() const { return ticking_; }
    void Tick(int32 chat_number, bool ticked);
    void TickAll(bool ticked);
    int Ticked() const { return int(ticked_.size()); }
    void DeleteTicked();

    // It was loaded from the first page, or conversations were deleted; or what is ticked changed.
    engine::Event<> Loaded;
    engine::Event<> TicksChanged;
    // Whoever listens shows the chat in place of the popup.
    engine::Event<int> ChatWanted;

    void OnCreated() override;

private:
    using Rows = ui::PagedRows<UserMessageInfo>;
    engine::Routine AskForPage(int page, std::function<void(Rows::Page)> take);
    void OnRows();
    void OnDeleted(const std::vector<int32>& numbers);
    void ShowTicks();
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    std::string row_ = "item_krvMessage";  // the template
    Rows rows_;
    bool loading_ = false;  // from the first page
    bool ticking_ = false;
    std::set<int32> ticked_;  // by _chatNo
    int64 selected_ = 0;
    EXPOSE(ConversationList, row_)
};

}  // namespace social
