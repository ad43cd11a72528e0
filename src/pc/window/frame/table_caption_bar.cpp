/*
 * Keeps a table's caption bar in step with the table by asking again and again: once a second
 * which buttons can be pressed, ten times a second what the player plans. Plans and button states
 * are derived anew from the table's info and popups, and only the two parts of the title are
 * stored here. The click handlers test the state again before they open a popup, since the look of
 * a button can be out of date.
 */
#include "pc/window/frame/table_caption_bar.h"

#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "engine/data/text.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/table_helpers.h"
#include "pc/window/menus/sitout_popup.h"
#include "pc/window/menus/table_exit_popup.h"
#include "table/model/player_pref_key.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using GlobalFunctionPC::GetTableInfo;
using GlobalFunctionPC::GetTablePopup;
using GlobalFunctionPC::GetTablePopupController;

// The fading needs an AlphaGroup below the button. Without one the button still changes whether it
// can be pressed.
void Enable(const engine::Ref<engine::Button>& button, bool on) {
    if (!button) return;
    button->SetInteractable(on);
    if (const auto look = button->GetObject().GetBelow<engine::AlphaGroup>()) look->SetOpacity(on ? 1 : 0.3f);
}

bool IsMatching() { return bool(GetTablePopup(ui::PopupType::PickAndGoMatching)); }

bool CanAddChips(const table::TableInfo& table) {
    const table::SeatPtr seat = table.GetMySeatInfo();
    if (!seat || !seat->mUserInfo || seat->IsReserve()) return false;
    if (table.IsTounament() || app::IsAOFGame(table.mSiNumber)) return false;
    const int64 chips = seat->mUserInfo->_chips;
    const auto currency = table::TableCommonFuction::GetTableCurrency(GetTableInfo());
    // There must be room for one mBBValue below the maximum, and the account must hold at least as
    // much. With a maximum of 200 and an mBBValue of 2, a player with 198 chips can add some and
    // one with 199 can't. The first comparison still stops a full stack when mBBValue is 0.
    return chips < table.mMaxBuyinValue && chips <= table.mMaxBuyinValue - table.mBBValue &&
           app::AccountManager::Instance()->GetCurrency(currency) >= table.mBBValue;
}

// The order is the priority: leaving hides moving, and moving hides sitting out. A null result
// means no text, which also happens when IsChecked is true only because of one of the flags for
// all tables.
const char* PlanOf(const table::TableInfo& table) {
    if (table.mPcIsExitAfterHandEnd && !table.IsTounament()) return "window_plan_leave";
    if (table::TableCommonFuction::MovesAfterHand(table.mGCKey)) return "window_plan_move";
    if (!table.IsSitout()) return nullptr;
    return table.GetMySeatInfo()->IsSitout() ? "common_leftseat" : "window_plan_sitout";
}

}  // namespace

void TableCaptionBar::OnCreated() {
    CaptionBar::OnCreated();
    // CheckDisableButton leaves the buttons alone until there is a table, so they have to start
    // out disabled.
    for (const auto& button : {_btnAddChip, _btnSorting, _btnSitout}) Enable(button, false);
    Every(1, [this] { CheckDisableButton(); });
    Every(0.1, [this] { ShowPlan(); });
}

// --- The title

void TableCaptionBar::SetTableName(const std::string& name) {
    // A name of nothing but white space leaves the former name in place.
    if (name.find_first_not_of(" \t\r\n") == std::string::npos) return;
    const bool wide = app::GameSettingManager::IsHorizontalMode();
    // In the wide mode a name of 52 characters stays whole, and one of 53 becomes 49 and three
    // dots, which is 52 again. In the narrow mode names above 14 characters keep their first 13
    // before the dots.
    const size_t longest = wide ? 52 : 14, kept = wide ? 49 : 13;
    mTableName = engine::CountCharacters(name) > longest ? engine::CutCharacters(name, kept) + "..." : name;
    RefreshTitleText();
}

void TableCaptionBar::SetStageNumber(const std::string& number) {
    mStageNumber = number;
    RefreshTitleText();
}

void TableCaptionBar::RefreshTitleText() { SetTitle(mTableName + " " + mStageNumber); }

// In the place of the viewers' number, which the table shows as well.
void TableCaptionBar::ShowPlan() {
    // IsChecked is true only with a table, so the info can be dereferenced after it.
    const char* plan = IsChecked() ? PlanOf(*GetTableInfo()) : nullptr;
    _textObserver->Show(!plan);
    plan_->Show(plan);
    if (plan) plan_->SetTerm(plan);
}

// --- The buttons

bool TableCaptionBar::IsChecked() {
    const table::TablePtr table = GetTableInfo();
    return table &&
           (table->mPcIsExitAfterHandEnd || table->mPcIsExitAfterHandEndAllTable || table->IsSitout() ||
            table->mPcIsSitoutAllTable || table::TableCommonFuction::MovesAfterHand(table->mGCKey));
}

void TableCaptionBar::RefreshChecked() {
    const auto popups = GetTablePopupController();
    if (!popups) return;
    if (const auto menu = popups->GetPopup<TableExitPopup>(ui::PopupType::TableExit)) menu->Refresh();
    if (const auto menu = popups->GetPopup<SitoutPopup>(ui::PopupType::Sitout)) menu->Refresh();
}

// The result speaks of the chips alone, though all three buttons are set. Without a table it is
// true, which keeps OnClickAddChipButton from reaching for one.
bool TableCaptionBar::CheckDisableButton() {
    const table::TablePtr table = GetTableInfo();
    if (!table) return true;
    const bool can_add = CanAddChips(*table);
    Enable(_btnAddChip, can_add);
    Enable(_btnSorting, !IsMatching());
    Enable(_btnSitout, table->IsMyPlayerInTable() && !IsMatching());
    return !can_add;
}

void TableCaptionBar::OnClickAddChipButton() {
    // Checks at the click, because the last regular check can be a second old.
    if (!CheckDisableButton()) table::TableCommonFuction::AddChips(GetTableInfo()->mGCKey);
}

void TableCaptionBar::OnClickSortingButton() {
    const auto popups = GetTablePopupController();
    if (!popups || IsMatching()) return;
    // While this preference is set, a toast appears in place of the layout popup.
    if (!table::PlayerPrefKey::IsPlayerPrefKey_MultiTableOpening())
        return popups->ShowTableLayoutPopup(GetTableInfo()->mGCKey);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("common_table_trans"), 2,
                                                 app::Toast::Icon::Info);
}

void TableCaptionBar::OnClickSettingButton() { PCTableNetworkManager::Send_P_Lobby_Setting_Page_REQ_PC(); }

void TableCaptionBar::OnClickSitoutButton() {
    const auto popups = GetTablePopupController();
    if (popups && GetTableInfo()->IsMyPlayerInTable()) popups->ShowSitoutPopup(GetTableInfo()->mGCKey);
}

void TableCaptionBar::OnClickCloseButton() { GlobalFunctionPC::CloseTable(); }

}  // namespace pc
