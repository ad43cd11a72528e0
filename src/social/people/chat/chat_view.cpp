/*
 * Shows one conversation as rows of a list and keeps it up to date. Open, Refresh and LoadOlder go
 * through AskFor, whose reply reaches OnPage; that joins the page to log_, tells the listeners and
 * redraws. Three counters decide what becomes of a reply: opened_ for a change of conversation,
 * refreshed_ for a later request for newer messages, and spoken_ for bubbles added meanwhile.
 * Change the log before calling ShowState and Redraw, as both read it.
 */
#include "social/people/chat/chat_view.h"

#include "app/text/server_time.h"
#include "net/session/way_back.h"
#include "social/people/chat/chat_bubbles.h"

namespace social {

void ChatView::OnCreated() {
    // The member was built with the default limit, so it is made again to follow most_.
    log_ = ChatLog(size_t(most_));
    _loopListView->Init(0, this, &ChatView::RowAt);
    _loopListView->DragEnded.Add(this, [this](const engine::Gesture&) { LoadOlder(); });
    _loopListView->WheelTurned.Add(this, [this](const engine::Gesture& wheel) {
        if (wheel.move.y > 0) LoadOlder();
    });
    engine::Terms::Changed().Add(this, [this] { _loopListView->RefreshShown(); });
    session::WayBack::Instance()->Restored.Add(this, [this] {
        if (IsActive()) Refresh();  // what is fetched counts as read
    });
}

// A table hides its popups while it is the player's turn.
void ChatView::OnShown() {
    if (std::exchange(hidden_, false)) Refresh();
}

// Taken by value because Retry passes partner_ itself, which Close resets before it is assigned
// again.
void ChatView::Open(Partner partner) {
    Close();
    partner_ = std::move(partner);
    ShowState(true, false);
    AskFor(Wanted::Latest);
}

void ChatView::Close() {
    ++opened_;
    hidden_ = loading_older_ = false;
    partner_ = {};
    log_.Clear();
    Redraw(0);
}

void ChatView::Refresh() {
    if (partner_.user != 0) AskFor(Wanted::Newer);
}

void ChatView::ShowSample(Partner partner, const ChatLog::Messages& messages) {
    Close();
    partner_ = std::move(partner);
    log_.AddNewer(messages);
    ShowState(false, false);
    Redraw(int(messages.size()));
}

void ChatView::ShowOwn(std::string text) {
    ++spoken_;
    log_.AddLocal(std::move(text), engine::DateText(app::GetCurrentUTCTime(), "yyyy-MM-dd HH:mm:ss"));
    ShowState(false, false);
    Redraw(int(log_.All().size()));
}

void ChatView::DropOwn(const std::string& text) {
    log_.DropLocal(text);
    ShowState(false, false);
    // Without a place the list isn't told to move, so the player isn't sent to the top or the end.
    Redraw({});
}

void ChatView::DeleteAll() {
    Ask(Messenger::DeleteHistory, social::With(partner_.user), this,
        [this, opened = opened_](const app::FormReply& reply) {
            if (!reply || opened != opened_) return;
            ConversationsChanged.Raise();
            log_.Forget();
            ShowState(false, false);
            Redraw(0);
        });
}

// The finger lets go where the first message is in sight.
void ChatView::LoadOlder() {
    const bool at_top = _loopListView->RowAt(0) && _loopListView->CornerInView(0, {0, 1}).y < 100;
    if (loading_older_ || !at_top || !log_.Oldest()) return;
    // Holds back further pulls until OnPage gets the reply. Close frees it too, since a reply for
    // a closed conversation never reaches OnPage.
    loading_older_ = true;
    AskFor(Wanted::Older);
}

void ChatView::AskFor(Wanted wanted) {
    const bool older = wanted == Wanted::Older;
    // Latest and Newer send the same fields: after Open the log is empty and Newest is 0, so the
    // request starts from 0. Older sends the first number held.
    app::FormFields place{{"seq", std::to_string(older ? log_.Oldest().value_or(0) : log_.Newest())},
                          {"up", older ? "1" : "0"}};
    // Of the requests for newer messages just the last counts: when a second one raises refreshed_
    // from 4 to 5, the reply that carries 4 is dropped. Earlier pages leave the counter alone, so
    // they don't cancel a refresh.
    const int refreshed = older ? refreshed_ : ++refreshed_;
    Ask(Messenger::History, social::With(partner_.user) + place, this,
        [=, this, opened = opened_, spoken = spoken_](const app::FormReply& reply) {
            if (opened != opened_ || (!older && refreshed != refreshed_)) return;
            // What the player has written since then isn't on this page, and would vanish.
            if (reply && !older && spoken != spoken_) return AskFor(wanted);
            OnPage(wanted, reply);
        });
}

void ChatView::OnPage(Wanted wanted, const app::FormReply& reply) {
    if (wanted == Wanted::Older) loading_older_ = false;
    // A failure is shown only when there is nothing to read; otherwise the messages stay in view.
    if (!reply) return ShowState(false, Empty());
    partner_.picture = reply.Text("img");
    PartnerTold.Raise(reply);
    const auto page = MessagesOf(reply);
    std::optional<int> top;  // without anything new, the player goes on reading
    if (wanted == Wanted::Older) {
        top = log_.AddOlder(page);
    } else {
        // The number of messages can't tell whether something new came: a local bubble may give
        // way to its numbered message, and a full log is trimmed again.
        const int32 newest = log_.Newest();
        log_.AddNewer(page);
        if (log_.Newest() != newest) top = int(log_.All().size());
        LatestTold.Raise(page);
    }
    ShowState(false, false);
    Redraw(top);
}

void ChatView::ShowState(bool loading, bool failed) {
    _goLoading->Show(loading);
    _goFailed->Show(failed);
    _goNoChat->Show(!loading && !failed && Empty());
}

void ChatView::Redraw(std::optional<int> top) {
    const int count = int(log_.All().size());
    // The count goes first, because the place refers to the new rows.
    _loopListView->SetCount(count, false, true);
    if (top) _loopListView->MoveTo(*top);
    CountChanged.Raise();
}

engine::Ref<engine::Object> ChatView::RowAt(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(log_.All())) return {};
    const UserMessageDetailInfo& message = log_.All()[size_t(index)];
    const bool own = message._my == 1;
    if (message._type == UserMessageDetailInfo::kTransfer) {
        const auto row = list.NewRow("item_UserMessage_Transfer");
        row->Get<gridItem_TransferChatItem>()->UpdateInfo(message, partner_.user);
        return row;
    }
    // Another type, or a text whose _my is neither 0 nor 1, gets no row.
    if (message._type != UserMessageDetailInfo::kText || (!own && message._my != 0)) return {};
    const auto row = list.NewRow(own ? "chat_my" : "chat_another");
    row->Get<ChatItemInfo>()->UpdateInfo(message._chat, message._lastRecvTime, partner_.picture,
                                         partner_.online, own ? "" : partner_.frame,
                                         packets::_e_client_label(own ? 0 : partner_.label));
    return row;
}

}  // namespace social
