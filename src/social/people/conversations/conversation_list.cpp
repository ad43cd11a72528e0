/*
 * Lists the player's conversations page by page and lets several be ticked and deleted. Pages
 * arrive through rows_, and OnRows puts this list's own state back on the fresh rows: ticks go by
 * chat number, the selected conversation by user number. The truth about ticks is ticked_;
 * _isDelete in the rows is a copy for drawing, renewed by OnRows and ShowTicks.
 */
#include "social/people/conversations/conversation_list.h"

#include "app/lives.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

constexpr int kConversationsOfPage = 20;

}  // namespace

void ConversationList::OnCreated() {
    PagedList::OnCreated();
    View().Init(0, this, &ConversationList::RowAt);
    // The user's number identifies a row.
    rows_.Bind(
        *this, this, [](const UserMessageInfo& info) { return info._userNo; },
        [this](int page, auto take) { return AskForPage(page, std::move(take)); });
    rows_.Came.Add(this, &ConversationList::OnRows);
    NewsCame.Add(this, [this](const ConversationNews&) { Refresh(); });
    ConversationsChanged.Add(this, &ConversationList::Refresh);
}

void ConversationList::Load() {
    // OnRows raises Loaded only while this is set, so once for a load and not for each renewal.
    loading_ = true;
    rows_.Load();
    TicksChanged.Raise();
}

engine::Routine ConversationList::AskForPage(int page, std::function<void(Rows::Page)> take) {
    return Ask(Messenger::Conversations, Page(kConversationsOfPage, page),
               [take = std::move(take)](const app::FormReply& reply) {
                   if (!reply) return;
                   auto conversations = ConversationsOf(reply);
                   // Counted before the vector is moved away. 19 conversations end the list, while
                   // 20 call for another page, even if that one turns out empty.
                   const bool last = conversations.size() < kConversationsOfPage;
                   take({std::move(conversations), last});
               });
}

void ConversationList::Refresh() { rows_.Renew(); }

void ConversationList::OnRows() {
    std::set<int32> still_there;
    for (UserMessageInfo& info : rows_.rows) {
        // Ticks of conversations that are gone are dropped: with 3 and 7 ticked and only 7 and 9
        // in the rows, 7 remains.
        info._isDelete = ticked_.contains(info._chatNo);
        if (info._isDelete) still_there.insert(info._chatNo);
        if (info._userNo == selected_) info._newCount = 0;
    }
    ticked_ = std::move(still_there);
    TicksChanged.Raise();
    if (std::exchange(loading_, false)) Loaded.Raise();
}

void ConversationList::ShowSample(std::vector<UserMessageInfo> conversations) {
    rows_.Show(std::move(conversations));
}

void ConversationList::Select(int64 user) {
    // Remembered, because a later page may bring an unread count for this user again, which OnRows
    // then clears.
    selected_ = user;
    for (UserMessageInfo& info : rows_.rows)
        if (info._userNo == user) info._newCount = 0;
    View().RefreshShown();
}

void ConversationList::SetTicking(bool ticking) {
    ticking_ = ticking;
    // Ticking begins and ends with nothing ticked, and the rows are redrawn in the new mode.
    TickAll(false);
}

void ConversationList::Tick(int32 chat_number, bool ticked) {
    if (ticked)
        ticked_.insert(chat_number);
    else
        ticked_.erase(chat_number);
    ShowTicks();
}

void ConversationList::TickAll(bool ticked) {
    ticked_.clear();
    if (ticked)
        for (const UserMessageInfo& info : rows_.rows) ticked_.insert(info._chatNo);
    ShowTicks();
}

void ConversationList::ShowTicks() {
    for (UserMessageInfo& info : rows_.rows) info._isDelete = ticked_.contains(info._chatNo);
    View().RefreshShown();
    TicksChanged.Raise();
}

void ConversationList::DeleteTicked() {
    // A copy, since the ticks may change before the reply comes, and exactly the numbers sent must
    // be removed.
    const std::vector<int32> numbers(ticked_.begin(), ticked_.end());
    if (numbers.empty()) return;
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    Ask(Messenger::DeleteConversations, {{"numstr", NumberList(numbers)}}, this,
        [this, numbers](const app::FormReply& reply) {
            // Hidden before the result is looked at, so a failure doesn't leave the player
            // waiting. The ticks then stay for another try.
            ui::PopupManager::Instance()->HideLoadingUI();
            if (reply) OnDeleted(numbers);
        });
}

void ConversationList::OnDeleted(const std::vector<int32>& numbers) {
    rows_.RemoveIf(
        [&](const UserMessageInfo& info) { return std::ranges::count(numbers, info._chatNo) > 0; });
    SetTicking(false);
    // If nothing is left, the next OnRows raises Loaded once more; the call below reports the
    // state as it is now.
    loading_ = rows_.rows.empty();  // until the next page has come
    Loaded.Raise();
}

engine::Ref<engine::Object> ConversationList::RowAt(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(rows_.rows)) return {};
    const auto row = list.NewRow(row_, rows_.rows[size_t(index)]._chatNo);
    row->SetName(fmt::format("item_krvMessage{}", index));
    row->Get<ConversationRow>()->ShowIn(*this, rows_.rows[size_t(index)], index);
    return row;
}

}  // namespace social
