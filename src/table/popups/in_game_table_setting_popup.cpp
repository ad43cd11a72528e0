/*
 * Shows which unit, felt and statistic the table uses now, and puts a click into effect at once.
 * The player's picks are kept in TableLocalSettingManager, where a negative number means that
 * nothing was picked; the lookups then fall back to the general game settings. Toggles are matched
 * to settings by their position in the list.
 */
#include "table/popups/in_game_table_setting_popup.h"

#include "app/game_kind.h"
#include "app/game_setting_manager.h"
#include "table/model/table_info.h"
#include "table/model/table_local_setting_manager.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_status_panel.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

using Toggles = std::vector<engine::Ref<engine::Toggle>>;

const ui::PopupClass<InGameTableSettingPopup> in_game_table_setting_popup_row(
    ui::PopupType::InGameTableSetting);

// The toggles are one group, which turns the others off.
void Select(const Toggles& toggles, int index) {
    // The cast makes a negative index huge, so one comparison catches both ends and leaves the
    // toggles as they are.
    if (size_t(index) < toggles.size()) toggles[size_t(index)]->SetSilent(true);
}

int Selected(const Toggles& toggles) {
    // With no toggle on, this gives the size of the list: 3 for three toggles, which is no valid
    // position.
    return int(std::find_if(toggles.begin(), toggles.end(), [](auto& t) { return t->On(); }) -
               toggles.begin());
}

}  // namespace

bool InGameTableSettingPopup::Fill() {
    const TablePtr table = Table();
    if (!table) return false;
    // Both flags must be set before Colors() and Huds() are used below, since these choose their
    // list by them.
    _isAOF = app::IsAOFGame(table->mSiNumber);
    _isBounty = table->mTourIsBountyTounament;
    _goColor->SetActive(!_isBounty);
    _goColorBounty->SetActive(_isBounty);
    _goHud->SetActive(!_isAOF);
    _goHudAOF->SetActive(_isAOF);

    (table->mIsShowBBChip ? _toggleDisplayBB : _toggleDisplayChips)->SetSilent(true);
    Select(Colors(), CurrentColor(*table));
    Select(Huds(), CurrentHud(*table));
    return true;
}

int InGameTableSettingPopup::CurrentColor(const TableInfo& table) const {
    // The player's own pick goes first, and 0 is a valid one. Next comes the type handed to the
    // popup, then the setting for this kind of game.
    if (const int chosen = TableLocalSettingManager::Instance()->_tableType; chosen >= 0) return chosen;
    if (const auto given = Boxed("tempTableImageType", app::TableType::None); given != app::TableType::None)
        return int(given);
    const auto settings = app::GameSettingManager::Instance();
    // Bounty is tested before the tournament setting, so that a bounty tournament gets its own
    // felt.
    if (_isBounty) return int(settings->GetTrBTableImageIndex());
    if (app::IsTounamentGame(table.mSiNumber)) return int(settings->GetTrTableImageIndex());
    return int(_isAOF ? settings->GetAofTableImageIndex() : settings->GetTableImageIndex());
}

int InGameTableSettingPopup::CurrentHud(const TableInfo& table) const {
    if (const int chosen = TableLocalSettingManager::Instance()->_hudType; chosen >= 0) return chosen;
    const auto settings = app::GameSettingManager::Instance();
    if (_isAOF) return int(settings->GetAofHudType());
    return int(app::IsTounamentGame(table.mSiNumber) ? settings->GetTrHudType() : settings->GetHudType());
}

void InGameTableSettingPopup::OnChangedDisplayBB(bool isOn) {
    if (const TablePtr table = Table()) table->SetShowBBChip(isOn);
    TableLocalSettingManager::Instance()->_isDisplayBB = isOn;
    Refresh();
}

void InGameTableSettingPopup::OnClickColorButton(bool isOn) {
    const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey);
    // A toggle that goes off reports too, and is ignored. Without a view the pick isn't stored
    // either.
    if (!isOn || !view) return;
    const int color = TableLocalSettingManager::Instance()->_tableType = Selected(Colors());
    view->SetTableColor(app::TableType(color), true);
}

void InGameTableSettingPopup::OnClickHudTypeButton(bool isOn) {
    if (!isOn) return;
    TableLocalSettingManager::Instance()->_hudType = Selected(Huds());
    Refresh();
}

void InGameTableSettingPopup::Refresh() {
    const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey);
    if (!view) return;
    // The panels read the settings anew, so a handler has to store its change before it calls
    // Refresh().
    for (const auto& panel : view->GetObject().GetAllBelow<PlayerStatusPanel>(true)) {
        panel->ReadHudSettings();
        panel->UpdateUIHUD();
    }
    view->UpdateUIInGameOption(false);
}

}  // namespace table
