/*
 * Lets the player choose how many tables of one group to open, then enters the group with that
 * number. The group travels boxed in the popup's parameters and is copied when the popup is shown.
 * Button taps and changes in the open tables all go through Change(), so the count is fitted to
 * the free places in a single spot.
 */
#include "lobby/lists/rings/open_multi_table_popup.h"

#include <algorithm>

#include "engine/content/terms.h"
#include "engine/ui/image.h"
#include "lobby/model/table_entry.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "ui/popup/opener.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

namespace tables = table::TableCommonFuction;

const ui::PopupKind kTableCountKind{156, "OpenMultiTablePopup"};
const ui::PopupClass<OpenMultiTablePopup> table_count_row(kTableCountKind);

void Enable(const engine::Ref<engine::Button>& button, bool on) {
    button->SetInteractable(on);
    if (const auto icon = button->GetObject().GetBelow<engine::Image>(true))
        icon->SetTint(on ? engine::Color{255, 255, 255} : engine::Color{255, 255, 255, 102});
}

}  // namespace

void ShowOpenMultiTablePopup(const Group& group) {
    static const ui::Opener open{kTableCountKind, "popup_instantiate_layer_OpenMultiTablePopup",
                                 ui::key::Boxed<Group>("info")};
    open(group);
}

void OpenMultiTablePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    table::TableInfoManager::Instance()->Changed.Add(this, &OpenMultiTablePopup::CheckTableCount);
    table::PcTables::Changed.Add(this, &OpenMultiTablePopup::CheckTableCount);
}

bool OpenMultiTablePopup::ShowPopup() {
    const Group* group = GetParam().GetObject<Group>("info");
    if (!group) return false;
    _group_view_data = *group;
    // Starts at one whatever an earlier showing left behind; CheckTableCount() below then fits it
    // to the free places.
    _openTableCount = 1;
    _textTitle->Set(TitleOf(group->group_name).text);
    _textBlind->Set(engine::Terms::Text("common_blind") + " " + BlindsText(*group));
    CheckTableCount();
    return InstantiatePopup::ShowPopup();
}

void OpenMultiTablePopup::CheckTableCount() { Change(0); }

void OpenMultiTablePopup::Change(int by) {
    const int free = std::max(tables::GetEmptyTableCount(), 0);
    // The upper bound is applied last, so the free places win: with 3 free, 3 plus 1 stays 3. With
    // none free the count is 0 and both buttons go off; once a place is free again, the 0 is
    // lifted back to 1.
    _openTableCount = std::min(std::max(_openTableCount + by, 1), free);
    _textTableCount->Set(std::to_string(_openTableCount));
    Enable(_btn_plus, _openTableCount < free);
    Enable(_btn_minus, _openTableCount > 1);
}

void OpenMultiTablePopup::OpenMultiTable() {
    if (IsClose()) return;  // a second tap while it fades
    // If EnterGroup() answers false, the popup stays open with its count.
    if (EnterGroup(_group_view_data, _openTableCount)) ClosePopup();
}

void OpenMultiTablePopup::CheckMaxTable() {
    if (tables::GetEmptyTableCount() > 0) return;
    if (table::PcLobby) table::PcLobby->FocusLobby();
    if (!HasFreePlace()) ClosePopup();
}

}  // namespace lobby
