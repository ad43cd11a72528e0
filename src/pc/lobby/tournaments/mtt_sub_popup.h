#pragma once

#include "pc/lobby/tournaments/table_list_page_tournament.h"
#include "ui/popup/base_popup.h"

namespace pc {

// A screen of tournaments that covers another page of the PC lobby: those that a ticket pays for, or those of
// a tag. In that page's layout: <MTT_SubPopup name="..."/>, as a late child.
class MTT_SubPopup : public ui::BasePopupMonoBehaviour {
public:
    void UpdateInfo(const packets::P_Ticket_List_V2& info_);
    // An empty title leaves the one that it has.
    void UpdateInfo(const std::string& tag_, CurrencyType type_, bool onBuyinAble,
                    std::string_view mainTitle);
    void RefreshInfo();  // of the last ticket

    TableListPage_Tournament& GetListPage() const { return *mttListPage; }

private:
    void Open();
    void OnClickClose() { DisablePopup(); }

    engine::Ref<TableListPage_Tournament> mttListPage;
    engine::Ref<engine::Text> text_mainTitle;
    std::optional<packets::P_Ticket_List_V2> _info;
    EXPOSE(MTT_SubPopup, mttListPage, text_mainTitle, OnClickClose)
};

}  // namespace pc
