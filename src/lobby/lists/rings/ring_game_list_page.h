#pragma once

#include "lobby/lists/banners/winner_list_popups.h"
#include "lobby/lists/hosts/multi_table_page.h"
#include "lobby/lists/rings/ring_page.h"
#include "lobby/lists/rings/table_list_view.h"

namespace lobby {

// A phone's list of hold'em, Omaha or all-in-or-fold. MultiTablePopup holds one for each.
class RingGameListPage : public RingPage, public MultiTablePage {
public:
    // The currency counts only when `isFocueced`; else it is the one that the player chose last for that
    // game.
    void OnPage(GameType selectedGameType, int focucedTagIndex_, CurrencyType currencyType, bool isFocueced);

    void OpenPage(const ListOpening& opening) override;
    void LeavePage() override { OnChangeNextPage(); }
    void ClosePage() override;
    void RefreshPage(ListPage) override { Renew(); }

private:
    engine::Ref<engine::Object> OnGetTableByGameType(engine::ListView& list, int index) override;
    void OnClickGroupItem(const Group& group) override;
    void OnCurrencyChanged() override;
    void onClick_bbjBannerUserListBtn() override;
    void onClick_aofJackpotUserListBtn() override;

    engine::Ref<SubPopup_TableListView> sub_TableListView;
    engine::Ref<SubPopup_AOF_JackpotUserList> sub_AOFListView;
    engine::Ref<SubPopup_BBJ_JackpotUserList> sub_BBJListView;
    EXPOSE(RingGameListPage, sub_TableListView, sub_AOFListView, sub_BBJListView)
};

// Its rows.
class Item_RingGameList : public RingRow {
private:
    void Enter() override;
    EXPOSE(Item_RingGameList)
};

}  // namespace lobby
