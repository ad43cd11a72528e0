#pragma once

#include "engine/ui/button.h"
#include "social/inbox/notices/notice_service.h"
#include "social/inbox/shell/inbox_page.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

// The latest hundred notices. Each opens in its place, which marks it as read.
class InBoxPage_Message : public InboxPage {
public:
    void SendGetNotificationInfo();  // lists them anew
    void DeleteShowMessage(int notificationNumber);

    void OnCreated() override;
    void OnShown() override { SendGetNotificationInfo(); }

private:
    void OnClick_AllDelete() { Delete(0); }
    void Delete(int number);
    void OnList(const app::FormReply& reply);
    void CheckListCount();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<engine::Button> btn_Message_AllDelte;  // there must be one that was read
    std::vector<InBoxMessage> list_Notification;
    int asked_ = 0;  // only the answer to the last question counts
    EXPOSE(InBoxPage_Message, _list, btn_Message_AllDelte, OnClick_AllDelete)
};

}  // namespace social
