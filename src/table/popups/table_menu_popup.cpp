/*
 * Drives a table's drop-down menu from entries that already lie in its layout. Each entry is
 * matched by its type text to an enum value, given a click action, and then shown, greyed or
 * hidden by the state of the table. A refresh starts with everything hidden; it runs on opening,
 * when the busy state of the table flips, and when called from outside. A click has to close the
 * popup before its action runs, and most actions find the table again by its key.
 */
#include "table/popups/table_menu_popup.h"

#include "app/game_kind.h"
#include "app/process_role.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/currency.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/model/user_info.h"
#include "table/popups/table_menu_actions.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

using enum TableMenuBtnType;
using engine::Ref;

const ui::PopupClass<TableMenuPopup> table_menu_popup_row(ui::PopupType::TableMenu);

// At least a big blind must fit on the stack, and be in the account.
bool CanAddChips(const TableInfo& table) {
    // A reserved place counts as no seat. With a maximum buy-in of 40,000 and a big blind of 200,
    // stacks up to 39,800 pass.
    const SeatPtr seat = table.GetMySeatInfo();
    if (!seat || seat->IsReserve()) return false;
    const int64 chips = seat->mUserInfo ? seat->mUserInfo->_chips : 0;
    // When the big blind is zero the second test alone would let a full stack through, so the
    // first one is needed as well.
    return chips < table.mMaxBuyinValue && chips <= table.mMaxBuyinValue - table.mBBValue &&
           Currency(table.mMoneyType).Balance() >= table.mBBValue;
}

bool IsMyPlayerAlone(const TableInfo& table) { return table.GetPlayerCount() == 1 && table.GetMySeatInfo(); }

}  // namespace

bool TableMenuPopup::Fill() {
    items_ = GetObject().GetAllBelow<TableMenuMobileItem>(true);
    for (const auto& item : items_) {
        // The parsed type is copied into the action, because the local is gone by the time of the
        // click. Text that names no type leaves the entry without an action.
        if (const auto type = packets::FromText<BtnType>(item->TypeName()))
            item->SetData([this, type] { OnClickItem(*type); });
    }
    SetPosition(Boxed<Ref<engine::Object>>("Transform"));
    UpdateUIItems();
    return true;
}

// Its upper left corner goes to the lower left one of the button.
void TableMenuPopup::SetPosition(Ref<engine::Object> parent) {
    // Without a button to hang from, the popup stays where its layout put it.
    if (!parent) return;
    const engine::Rect button = parent->Area();
    _trBase->SetWorldPosition(parent->ToWorld().Apply({button.x, button.y}));
}

// Compares text, and the first match wins. The result is empty when the layout has no such entry,
// so callers have to test it.
Ref<TableMenuMobileItem> TableMenuPopup::Item(BtnType type) const {
    const std::string name = packets::ToText(type);
    for (const auto& item : items_)
        if (item->TypeName() == name) return item;
    return {};
}

void TableMenuPopup::AddItem(BtnType type, bool isDisable) {
    // An entry missing from the layout is skipped without an error. The disabled state is written
    // each time, so none is left over from an earlier refresh.
    const auto item = Item(type);
    if (!item) return;
    item->GetObject().SetActive(true);
    item->SetDisable(isDisable);
}

// Chips may arrive while the menu is open: then he can change the table.
void TableMenuPopup::OnFrame() {
    TablePopupBase::OnFrame();
    const bool busy = TableCommonFuction::IsTableBusy(mGCKey);
    // Stores the new state and compares the old one in a single step, so the list is rebuilt on a
    // change and not on every frame. A table that is busy on opening gets one more refresh on the
    // first frame.
    if (std::exchange(is_busy_, busy) != busy) UpdateUIItems();
}

void TableMenuPopup::UpdateUIItems() {
    // AddItem can show entries but not hide them, so whatever no longer applies has to go first.
    for (const auto& item : items_) item->GetObject().SetActive(false);
    const TablePtr table = Table();
    if (!table) return AddItem(Exit);

    const bool ring = app::IsRingGame(table->mSiNumber), aof = app::IsAOFGame(table->mSiNumber);
    if (ring && app::ProcessRole::isMultiClient) AddItem(AddChip, !CanAddChips(*table));
    if (ring || aof) UpdateMoveItem();
    if (ring || aof || app::IsTounamentGame(table->mSiNumber)) {
        AddItem(Setting);
        UpdateSitoutItem(*table);
    }
    // One entry or the other appears, not both. A player alone at the table gets Exit even when
    // call time would apply.
    AddItem(menu::CheckCallTime(*table) && !IsMyPlayerAlone(*table) ? CallTime : Exit);
    if (!app::ProcessRole::isMultiClient) AddItem(Lobby);  // the only way there that leaves the tables open
    if (Window && Window->GetTableCount() >= 2)
        for (const BtnType type : {MainLobby, TileTable, CascadeTable}) AddItem(type);

    if (const auto item = Item(ExitReserve))
        table->mIsExitNextRound ? item->Set("game_not_exit", "play")
                                : item->Set("menu_exitnextround", "clock");
}

void TableMenuPopup::UpdateMoveItem() {
    // With a move after the hand pending, the entry stays enabled and offers to stay. Otherwise a
    // reserved move or a busy table greys it.
    const bool may_stay = TableCommonFuction::MovesAfterHand(mGCKey);
    AddItem(MoveTable, !may_stay && (TableCommonFuction::IsReserveMoveTable(mGCKey) ||
                                     TableCommonFuction::IsTableBusy(mGCKey)));
    if (const auto item = Item(MoveTable))
        may_stay ? item->Set("table_menu_stay", "play") : item->Set("table_menu_move", "swap");
}

bool TableMenuPopup::CanSitout(const TableInfo& table) const {
    if (!table.GetMySeatInfo()) return false;
    // Outside tournaments a seat is enough. A tournament must also be running with the player
    // still in it, and no result popup may be open.
    if (!app::IsTounamentGame(table.mSiNumber)) return true;
    const auto popups = Controller();
    return table.mTourIsStart && !table.mTourIsEnd && !table.mTourIsMyPlayEnd &&
           !popups->IsShowPopup(ui::PopupType::TournamentResult) &&
           !popups->IsShowPopup(ui::PopupType::SpinAndGoResult);
}

void TableMenuPopup::UpdateSitoutItem(const TableInfo& table) {
    const SeatPtr seat = table.GetMySeatInfo();
    const auto input = TableCommonFuction::GetInputController(mGCKey);
    // A sit-out that is merely ticked in the controls counts like one already in force, so the
    // entry then offers the way back.
    const bool away = seat && (seat->IsSitout() || (input && input->IsCheckedSitout()));
    // The block holds up to and including its level: with a block level of 5 it applies at level 5
    // and ends at 6. It is not applied to a player who is away, so it can't keep him from coming
    // back.
    const bool blocked =
        !away && table.IsSitOutBlock() && table.mTourSitoutBlockLevel >= table.mTourCurrLevel;
    AddItem(Sitout, blocked || !CanSitout(table));
    if (const auto item = Item(Sitout))
        away ? item->Set("krv_hotkey_comeback", "play") : item->Set("menu_sitout", "pause");
}

void TableMenuPopup::OnClickItem(BtnType type) {
    // A false result ends the click here, before any action is started.
    if (!CloseAnswered()) return;
    switch (type) {
        case AddChip:
            return TableCommonFuction::AddChips(mGCKey);
        case Setting:
            return ui::ShowGameSettingInGamePopup();
        case Sitout:
            return menu::SitoutOrComeBack(mGCKey);
        case StandUp:
            return menu::StandUp(mGCKey);
        case MoveTable:
            return TableCommonFuction::Send_RingGame_Table_Move_GS_Info_REQ(mGCKey);
        case Exit:
            return menu::Exit(mGCKey);
        case CallTime:
            return menu::StartCallTime(mGCKey);
        case ExitReserve:
            if (const TablePtr table = Table()) table->mIsExitNextRound = !table->mIsExitNextRound;
            return;
        case Lobby:
            if (const auto tables = TableCommonFuction::GetGameTableController()) tables->ShowLobby();
            return;
        case MainLobby:
        case TileTable:
        case CascadeTable:
            // Sends the distance from MainLobby: 0, 1 for TileTable, 2 for CascadeTable. These
            // three must stay adjacent and in this order in the enum.
            if (Window) Window->Send_P_Table_Sort_REQ_PC(int(type) - int(MainLobby));
            return;
        default:
            return;
    }
}

}  // namespace table
