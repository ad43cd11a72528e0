/*
 * Lists the player's notices and deletes them singly or all at once. SendGetNotificationInfo asks
 * for the list and OnList replaces the rows with the answer; after a deletion the list is asked
 * for again. list_Notification is what the rows and the delete button go by, so CheckListCount
 * follows each change of its length.
 */
#include "social/inbox/notices/inbox_page_message.h"

#include "social/inbox/notices/notice_rows.h"
#include "social/inbox/shell/inbox_pages.h"

namespace social {

void InBoxPage_Message::OnCreated() {
    _list->View().Init(0, this, &InBoxPage_Message::OnGetItemByIndex);
    _list->PageWanted.Add(this, &InBoxPage_Message::SendGetNotificationInfo);
}

void InBoxPage_Message::SendGetNotificationInfo() {
    // Only an empty list starts over; rows that are already there stay until the answer replaces
    // them.
    if (list_Notification.empty()) _list->Restart();
    // The answer keeps the number of its question: if 1 and 2 are both under way, the answer to 1
    // finds asked_ at 2 and is dropped.
    ListNotices(this, [this, asked = ++asked_](const app::FormReply& reply) {
        if (asked == asked_) OnList(reply);
    });
}

void InBoxPage_Message::OnList(const app::FormReply& reply) {
    if (!reply) return _list->ShowFailure();
    list_Notification = reply.List<InBoxMessage>();
    if (const auto inbox = GetObject().GetAbove<InboxPages>())
        inbox->SetSeen(app::Inbox::Message, int(list_Notification.size()));
    CheckListCount();
}

void InBoxPage_Message::CheckListCount() {
    _list->ShowRows(list_Notification.size(), false);
    // A notice with new_ at 0 has been read.
    btn_Message_AllDelte->Show(std::ranges::count(list_Notification, 0, &InBoxMessage::new_) > 0);
}

void InBoxPage_Message::DeleteShowMessage(int notificationNumber) {
    // The row goes at once, before the server has answered. A number that isn't listed sends
    // nothing.
    const size_t gone = std::erase_if(
        list_Notification, [&](const InBoxMessage& notice) { return notice.number == notificationNumber; });
    if (gone == 0) return;
    CheckListCount();
    Delete(notificationNumber);
}

// What a failed deletion has left is listed again the next time.
void InBoxPage_Message::Delete(int number) {
    DeleteNotice(number, this, [this] { SendGetNotificationInfo(); });
}

engine::Ref<engine::Object> InBoxPage_Message::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("Item_Inbox_Message", list_Notification.at(size_t(index)).number);
    row->SetName(fmt::format("notice_{}", index));
    // Changes the page's own copy too, so a row that is filled again shows the notice as read.
    const auto on_read = [this](int number) {
        for (InBoxMessage& notice : list_Notification)
            if (notice.number == number) notice.new_ = 0;
        // No count is needed, as at least this notice has now been read.
        btn_Message_AllDelte->Show();
    };
    row->Get<Item_Inbox_Message>()->UpdateInfo(index, list_Notification.at(size_t(index)), on_read);
    return row;
}

}  // namespace social
