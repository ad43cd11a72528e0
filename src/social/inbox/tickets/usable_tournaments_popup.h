#pragma once

#include "tournament/lists/pages/mtt_list_page.h"
#include "ui/popup/base_popup.h"

namespace social {

// The tournaments that a ticket pays for, above the inbox of phones.
class TicketPage_UseAblePopup : public ui::BasePopupMonoBehaviour {
public:
    void UpdateInfo(const packets::P_Ticket_List_V2& ticket);
    void RefreshInfo();

private:
    engine::Ref<tournament::MTT_ListPage_Normal> mttListPage;
    engine::Ref<engine::Text> _textTicket;
    std::optional<packets::P_Ticket_List_V2> _info;
    EXPOSE(TicketPage_UseAblePopup, mttListPage, _textTicket, DisablePopup)
};

}  // namespace social
