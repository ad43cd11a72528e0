#include "slots/host/pc/table_list_page_slot.h"

#include "app/data_manager.h"
#include "engine/ui/layout.h"
#include "lobby/model/slot_list.h"
#include "slots/host/list/panel_slot_info.h"
#include "ui/openers/tables.h"

namespace slots {
namespace {

const studio::Receiver make_slot_screen(pc::MakeSlotScreen, [](engine::Object& root) {
    return engine::Ref<pc::TableListHost>(engine::Layouts::Build<TableListPage_SLOT>(root, false).Get());
});

}  // namespace

void TableListPage_SLOT::OnCreated() {
    TableListHost::OnCreated();
    loopListView_slotList->Init(0, this, &TableListPage_SLOT::OnGetSlotItemByGameType);
    _filter->onFilter.Add(this, &TableListPage_SLOT::OnFilter);
    _status->RetryWanted.Add(this, &TableListPage_SLOT::UpdatePage);
    lobby::SlotListFailed.Add(this, [this] { _status->ShowFailure(rows_.size()); });
}

// The server may change the list while it is shown.
void TableListPage_SLOT::OnShown() {
    TableListHost::OnShown();
    lobby::SlotListCame.Add(this, &TableListPage_SLOT::OnListCame);
}

void TableListPage_SLOT::OnHidden() {
    TableListHost::OnHidden();
    lobby::SlotListCame.Remove(this, &TableListPage_SLOT::OnListCame);
}

void TableListPage_SLOT::OnPage(const pc::ListFocus&) {
    GetObject().SetActive(true);
    UpdateEventUI();
    _filter->Update_TagList(packets::_e_slot_icon_type(), -1);
    rows_.clear();
    loopListView_slotList->SetCount(0);
    UpdatePage();
}

void TableListPage_SLOT::UpdatePage() {
    _status->ShowLoading(rows_.size());
    lobby::RefreshSlotList();
}

void TableListPage_SLOT::ShowMachines() {
    rows_ = ArrangeMachines(app::DataManager::Instance()->SlotListInfo, _filter->CurTag_Filter());
    _status->ShowResult(rows_.size());
    loopListView_slotList->SetCount(int(rows_.size()));
    loopListView_slotList->RefreshShown();
}

engine::Ref<engine::Object> TableListPage_SLOT::OnGetSlotItemByGameType(engine::ListView& list, int index) {
    if (index < 0 || size_t(index) >= rows_.size()) return {};
    const SlotListData& data = rows_[size_t(index)];
    const size_t columns = (data.slot_Infos.size() + 1) / 2;
    const engine::Ref<engine::Object> row =
        list.NewRow(!data.isSmallType ? std::string("Item_SlotBanner_big_pc")
                                      : fmt::format("Item_SlotBanner_small{}_pc", columns));
    if (row) row->Get<Item_SlotBanner>()->Update_ItemInfo(data.slot_Infos);
    return row;
}

void TableListPage_SLOT::OnClick_SlotHelp() { ui::ShowSlotHelpPopup(); }

}  // namespace slots
