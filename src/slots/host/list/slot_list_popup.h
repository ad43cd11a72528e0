#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "lobby/lists/rings/tag_filter.h"
#include "slots/host/list/slot_rows.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/list_status.h"

namespace slots {

// All machines, as the lobby knows them.
class SlotListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void RefreshList(bool isUpdate);  // an update leaves the list where it is
    void UpdateAdrewardBtn();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnListCame(const Machines&) { RefreshList(true); }
    void OnFilter(const lobby::Tag_Filter::Selection&) { RefreshList(false); }
    void Ask();
    void OnClick_Ads();
    void OnClick_SlotHelp();
    engine::Ref<engine::Object> OnGetSlotItemByGameType(engine::ListView& list, int index);

    engine::Ref<engine::ListView> loopListView_slotList;
    engine::Ref<ui::ListStatus> _status;
    engine::Ref<engine::Object> _btnAds;
    engine::Ref<lobby::Tag_Filter> _filter;
    std::vector<SlotListData> rows_;
    EXPOSE(SlotListPopup, loopListView_slotList, _status, _btnAds, _filter, OnClick_Ads, OnClick_SlotHelp)
};

}  // namespace slots
