/*
 * A page that shows machines as rows of a list view. A choice in the filter and an arriving
 * machine list both end in ShowMachines, which gets neither of them as an argument and so must
 * look up the current state itself. The page's own hooks override those of the table list host.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "lobby/lists/rings/tag_filter.h"
#include "pc/lobby/tables/table_list_host.h"
#include "slots/host/list/slot_rows.h"
#include "ui/widgets/parts/list_status.h"

namespace slots {

// The machines in the PC program's lobby, side by side.
class TableListPage_SLOT : public pc::TableListHost {
public:
    void OnPage(const pc::ListFocus& focus) override;
    void UpdatePage() override;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnFilter(const lobby::Tag_Filter::Selection&) { ShowMachines(); }
    void OnListCame(const packets::List<packets::_s_slot_info>&) { ShowMachines(); }
    void ShowMachines();
    void OnClick_SlotHelp();
    engine::Ref<engine::Object> OnGetSlotItemByGameType(engine::ListView& list, int index);

    engine::Ref<engine::ListView> loopListView_slotList;
    engine::Ref<ui::ListStatus> _status;
    engine::Ref<lobby::Tag_Filter> _filter;
    std::vector<SlotListData> rows_;
    EXPOSE(TableListPage_SLOT, loopListView_slotList, _status, _filter, OnClick_SlotHelp)
};

}  // namespace slots
