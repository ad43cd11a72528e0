/*
 * Lets the player tick the tables to go back to. ShowPopup copies and sorts the entries, and from
 * then on a tick is a place in that sorted copy, which the rows, the counter and the final choice
 * share. A click goes from the row to ClickItem, which accepts or refuses it. Both ways out ask
 * first: confirming hands the ticked entries to ReturnToTables, and cancelling clears the stored
 * list.
 */
#include "lobby/lists/hosts/lock_list_popup.h"

#include <fmt/format.h>

#include "app/data_manager.h"
#include "app/game_kind.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "lobby/model/return_to_tables.h"
#include "table/model/table_common.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using engine::Terms;
using packets::P_CONN_LockList;
using Box = ui::MessageBoxPopup;
using Tables = packets::List<P_CONN_LockList>;

const ui::PopupClass<LockListPopup> lock_list_row(ui::PopupType::LockList);

// The order of the tests matters: a tournament number comes first, then the start time that sets a
// multi-table tournament apart from the two smaller kinds. Without a number the game itself
// decides, and what fits nothing gets a blank.
const char* GameTerm(const P_CONN_LockList& entry) {
    if (entry.tourNo != 0) {
        if (entry.time_start != 0) return "common_mtt";
        return entry.tour_type == packets::tour::_e_tour_type::png_game ? "common_png" : "common_sng";
    }
    if (app::IsAOFGame(entry.si_no)) return "lobbytitle_list_sub_aof";
    if (!app::IsRingGame(entry.si_no)) return "^blank";
    return app::IsPLOGame(entry.si_no) ? "common_plo" : "common_nlh";
}

std::string RunningTime(const P_CONN_LockList& entry) {
    if (entry.tourNo == 0 || entry.time_start == 0) return {};
    // A start that still lies ahead counts as 0. Started at 1000 and read at 4600, it gives 3600
    // seconds, one hour.
    const int64_t seconds =
        std::max<int64_t>(engine::UnixSeconds(app::GetCurrentUTCTime()) - entry.time_start, 0);
    return Terms::Text("common_progresstime") + " " + app::GetTimeStringHourMin_str(int32_t(seconds));
}

}  // namespace

bool LockListPopup::ShowPopup() {
    const Tables* tables = GetParam().GetObject<Tables>("locklist");
    // A missing list keeps the popup shut; an empty one doesn't.
    if (!tables) return false;
    _locklists = *tables;
    // By game, then by club; entries equal in both keep the order in which they came. No tick may
    // be set before this, because it would point at another entry afterwards.
    std::ranges::stable_sort(_locklists, {},
                             [](const P_CONN_LockList& held) { return std::pair(held.si_no, held.clubNo); });
    // Ticks from an earlier opening would be places in the former list.
    _locklistChoice.clear();
    ShowCount();
    InstantiatePopup::ShowPopup();
    _scrollKRV->Init(int(_locklists.size()), this, &LockListPopup::OnGetItemByIndex);
    PlayOpenSound();
    return true;
}

engine::Ref<engine::Object> LockListPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto made = list.NewRow("Item_Recovery");
    made->SetName(fmt::format("Item_Recovery{}", index));
    made->Get<Item_LockList_TableInfo>()->UpdateInfo(_locklists[size_t(index)], index,
                                                     _locklistChoice.contains(index));
    return made;
}

bool LockListPopup::ClickItem(int index) {
    // erase returns 1 for a ticked entry, and its tick is gone with that. For any other the limit
    // is tested before the insert: with a maximum of 4 and 4 ticks set, the fifth is refused and
    // nothing changes.
    if (!_locklistChoice.erase(index)) {
        if (std::ssize(_locklistChoice) >= table::TableCommonFuction::GetMaxTableCount()) return false;
        _locklistChoice.insert(index);
    }
    ShowCount();
    return true;
}

void LockListPopup::ShowCount() {
    _textRecoveryCount->Set(
        fmt::format("({}/{})", _locklistChoice.size(), table::TableCommonFuction::GetMaxTableCount()));
    _goConfirm->SetActive(!_locklistChoice.empty());
}

void LockListPopup::OnClickConfirm() {
    ui::PopupManager::Instance()->ShowMessageBox(
        Box::E_MESSAGEBOX_TYPE::CONFIRMCANCEL, ui::Answer(this, &LockListPopup::OnConfirmSend),
        app::Say("multi_table_recovery_restore_pop", int(_locklistChoice.size())));
}

void LockListPopup::OnConfirmSend(int returnCode) {
    // The answer arrives later than the question, and this popup may have been closed in between.
    if (returnCode != Box::Yes || IsClose()) return;
    Tables chosen;
    // The set runs in ascending order, so the tables go out as they are sorted, not as they were
    // ticked.
    for (const int index : _locklistChoice) chosen.push_back(_locklists[size_t(index)]);
    ReturnToTables(chosen);
    ClosePopup();
}

void LockListPopup::OnClickClose() {
    ui::PopupManager::Instance()->ShowMessageBox(Box::E_MESSAGEBOX_TYPE::CONFIRMCANCEL,
                                                 ui::Answer(this, &LockListPopup::OnCancel),
                                                 app::Say("multi_table_recovery_restore_cancel"));
}

void LockListPopup::OnCancel(int returnCode) {
    if (returnCode != Box::Yes) return;
    app::DataManager::Instance()->SetLockList({});  // or the next return to the lobby would ask again
    ClosePopup();
}

void Item_LockList_TableInfo::UpdateInfo(const P_CONN_LockList& entry, int index, bool isCheck) {
    _index = index;
    _textGameType->SetTerm(GameTerm(entry));
    _textStake->Set(Terms::Text(entry.tourNo != 0 ? "mtt_info_buyin" : "common_blind") + " " + entry.stake);
    _textMTT_Time->Set(RunningTime(entry));
    _goPokerChipIcon->Show(app::IsTableCurrencyPokerChip(entry.si_no));
    _imageCheckOn->Show(isCheck);
}

void Item_LockList_TableInfo::OnClickItem() {
    // The image is turned only after ClickItem has accepted, so a refused tick leaves the row as
    // it was.
    if (GetObject().GetAbove<LockListPopup>()->ClickItem(_index)) _imageCheckOn->Show(!IsCheck());
}

}  // namespace lobby
