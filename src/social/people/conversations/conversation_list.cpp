#include "social/people/conversations/conversation_list.h"

#include "app/lives.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

constexpr int kConversationsOfPage = 20;

const UserMessageInfo* WithPartner(const std::vector<UserMessageInfo>& among, int32 user) {
    const auto found = std::ranges::find(among, user, &UserMessageInfo::_userNo);
    return found == among.end() ? nullptr : &*found;
}

}  // namespace

void ConversationList::OnCreated() {
    PagedList::OnCreated();
    View().Init(0, this, &ConversationList::RowAt);
    PageWanted.Add(this, &ConversationList::AskForPage);
    NewsCame.Add(this, [this](const ConversationNews&) { Refresh(); });
    ConversationsChanged.Add(this, &ConversationList::Refresh);
    app::LinkRestored.Add(this, &ConversationList::Refresh);
}

void ConversationList::OnShown() {
    if (stale_) Refresh();
}

void ConversationList::Load() {
    _messageList.clear();
    has_more_ = false;
    stale_ = false;
    Restart();
    TicksChanged.Raise();
    AskForPage();
}

// Deleted conversations bring later ones forward, so the next page follows from what is here.
void ConversationList::AskForPage() {
    const int page = int(_messageList.size()) / kConversationsOfPage + 1;
    Ask(Messenger::Conversations, Page(kConversationsOfPage, page), this,
        [this, request = ++request_](const app::FormReply& reply) {
            if (request == request_) OnPage(reply);
        });
}

void ConversationList::OnPage(const app::FormReply& reply) {
    if (!reply) return ShowFailure();
    const auto page = ConversationsOf(reply);
    const size_t before = _messageList.size();
    for (const UserMessageInfo& info : page)
        if (!WithPartner(_messageList, info._userNo)) _messageList.push_back(info);
    has_more_ = page.size() == kConversationsOfPage && _messageList.size() > before;
    Redraw();
    Loaded.Raise();
    if (stale_) Refresh();
}

void ConversationList::Refresh() {
    stale_ = true;
    if (!IsActive() || IsLoading()) return;  // later
    Ask(Messenger::Conversations, Page(kConversationsOfPage, 1), this,
        [this, request = ++request_](const app::FormReply& reply) {
            if (request == request_ && reply) OnFirstPageAgain(reply);
        });
}

// What was loaded of later pages stays behind the new first one.
void ConversationList::OnFirstPageAgain(const app::FormReply& reply) {
    stale_ = false;
    auto conversations = ConversationsOf(reply);
    const size_t first = conversations.size();
    for (UserMessageInfo& info : conversations)
        if (const auto* old = WithPartner(_messageList, info._userNo)) info._isDelete = old->_isDelete;
    if (first == kConversationsOfPage)
        for (const UserMessageInfo& info : _messageList)
            if (!WithPartner(conversations, info._userNo)) conversations.push_back(info);
    has_more_ = first == kConversationsOfPage && (has_more_ || _messageList.size() < first);
    _messageList = std::move(conversations);
    Redraw();
}

void ConversationList::ShowSample(std::vector<UserMessageInfo> conversations) {
    ++request_;
    _messageList = std::move(conversations);
    Redraw();
}

void ConversationList::Redraw() {
    Select(selected_);
    ShowRows(_messageList.size(), has_more_);
    TicksChanged.Raise();
}

void ConversationList::Select(int32 user) {
    selected_ = user;
    for (UserMessageInfo& info : _messageList)
        if (info._userNo == user) info._newCount = 0;
    View().RefreshShown();
}

void ConversationList::SetTicking(bool ticking) {
    ticking_ = ticking;
    TickAll(false);
}

void ConversationList::Tick(int32 chat_number, bool ticked) {
    for (UserMessageInfo& info : _messageList)
        if (info._chatNo == chat_number) info._isDelete = ticked;
    TicksChanged.Raise();
}

void ConversationList::TickAll(bool ticked) {
    for (UserMessageInfo& info : _messageList) info._isDelete = ticked;
    View().RefreshShown();
    TicksChanged.Raise();
}

std::vector<int32> ConversationList::TickedNumbers() const {
    std::vector<int32> numbers;
    for (const UserMessageInfo& info : _messageList)
        if (info._isDelete) numbers.push_back(info._chatNo);
    return numbers;
}

void ConversationList::DeleteTicked() {
    const auto numbers = TickedNumbers();
    if (numbers.empty()) return;
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    Ask(Messenger::DeleteConversations, {{"numstr", NumberList(numbers)}}, this,
        [this, numbers](const app::FormReply& reply) {
            ui::PopupManager::Instance()->HideLoadingUI();
            if (reply) OnDeleted(numbers);
        });
}

void ConversationList::OnDeleted(const std::vector<int32>& numbers) {
    std::erase_if(_messageList, [&](const UserMessageInfo& info) {
        return std::ranges::find(numbers, info._chatNo) != numbers.end();
    });
    SetTicking(false);
    if (_messageList.empty() && has_more_) return Load();
    Redraw();
    Loaded.Raise();
}

engine::Ref<engine::Object> ConversationList::RowAt(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(_messageList)) return {};
    const auto row = list.NewRow(row_);
    row->SetName(fmt::format("item_krvMessage{}", index));
    row->Get<ConversationRow>()->ShowIn(*this, _messageList[size_t(index)], index);
    return row;
}

}  // namespace social
