/*
 * Fills the menu for sitting out and coming back, and keeps its four lines in step with the table.
 * Refresh derives from the table's model which lines can be used and checked. A click goes to the
 * table window or to the network manager, and the lines change when Refresh next reads the model.
 */
#include "pc/window/menus/sitout_popup.h"

#include "pc/link/messages/all_tables.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/table_helpers.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"

namespace pc {

using app::HotKeyType;

static const ui::PopupClass<SitoutPopup> sitout_row(ui::PopupType::Sitout);

bool SitoutPopup::Fill() {
    _itemSitout->Init([this](bool isOn) { Sitout(isOn, false); });
    _itemSitoutAll->Init([this](bool isOn) { Sitout(isOn, true); });
    _itemComeback->Init([this](bool) { Comeback(false); });
    _itemComebackAll->Init([this](bool) { Comeback(true); });
    Refresh();
    return true;
}

void SitoutPopup::Refresh() {
    _itemSitout->SetShortCut(HotKeyType::Sitout);
    _itemSitoutAll->SetShortCut(HotKeyType::SitoutAllTable);
    _itemComeback->SetShortCut(HotKeyType::Comeback);
    _itemComebackAll->SetShortCut(HotKeyType::ComebackAllTable);
    const table::TablePtr table = Table();
    // Without a table the hot key texts are still renewed, while the lines keep their last look.
    if (!table) return;

    const bool plays = table->IsMyPlayerInTable() && !table->mTourIsMyPlayEnd;
    const bool plays_ring = plays && app::IsRingGame(table->mSiNumber);
    const bool out = table->IsSitout();
    // For one ring game table that sits out alone, out is true and the flag for all is false:
    // coming back here and sitting out everywhere can be chosen, the other two can't. Outside ring
    // games both lines for all tables stay disabled.
    _itemSitout->SetDisable(!plays || out);
    _itemComeback->SetDisable(!plays || !out);
    _itemSitoutAll->SetDisable(!plays_ring || table->mPcIsSitoutAllTable);
    _itemComebackAll->SetDisable(!plays_ring || !table->mPcIsSitoutAllTable);
    _itemSitout->SetCheck(out);
    _itemSitoutAll->SetCheck(table->mPcIsSitoutAllTable);
}

void SitoutPopup::Sitout(bool isOn, bool isAll) {
    // The seat is asked first, so without one CloseAnswered isn't called.
    if (!MySeat() || !CloseAnswered()) return;
    if (const auto window = PCTableWindow::Instance()) window->ProcessSitout(isOn, isAll);
}

void SitoutPopup::Comeback(bool isAll) {
    if (!MySeat() || !CloseAnswered()) return;
    GlobalFunctionPC::ProcessComeback(mGCKey);
    if (isAll) PCTableNetworkManager::Send(P_Comeback_AllTable_REQ_PC{});
}

}  // namespace pc
