#pragma once

#include "social/model/messenger.h"
#include "ui/widgets/parts/paged_list.h"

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
    void Refresh();  // quietly, in place, as soon as it is shown
    void ShowSample(std::vector<UserMessageInfo> conversations);

    const std::vector<UserMessageInfo>& Conversations() const { return _messageList; }
    // Whose chat stands beside the list: nothing is unread there.
    void Select(int32 user);
    int32 Selected() const { return selected_; }

    void SetTicking(bool ticking);
    bool IsTicking() const { return ticking_; }
    void Tick(int32 chat_number, bool ticked);
    void TickAll(bool ticked);
    int Ticked() const { return int(TickedNumbers().size()); }
    void DeleteTicked();

    // A page was loaded, or conversations were deleted; or what is ticked changed.
    engine::Event<> Loaded;
    engine::Event<> TicksChanged;
    // Whoever listens shows the chat in place of the popup.
    engine::Event<int> ChatWanted;

    void OnCreated() override;
    void OnShown() override;

private:
    void AskForPage();
    void OnPage(const app::FormReply& reply);
    void OnFirstPageAgain(const app::FormReply& reply);
    void OnDeleted(const std::vector<int32>& numbers);
    std::vector<int32> TickedNumbers() const;
    void Redraw();
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    std::string row_ = "item_krvMessage";  // the template
    std::vector<UserMessageInfo> _messageList;
    bool ticking_ = false;
    bool has_more_ = false;
    bool stale_ = false;  // something has happened that the first page doesn't show yet
    int32 selected_ = 0;
    int request_ = 0;  // counts them: what an earlier one brings is dropped
    EXPOSE(ConversationList, row_)
};

}  // namespace social
