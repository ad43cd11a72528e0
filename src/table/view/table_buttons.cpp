/*
 * Decides which buttons of a table are shown and usable, and turns their presses into popups,
 * toasts or requests to the server. OnCreated finds the optional buttons and attaches the busy
 * covers; Init and the update methods then set the buttons from a TableInfo. The click handlers
 * keep no table of their own: they look it up anew through the view's mGCKey, and have to expect
 * that there is none. In a table window the shop is opened by a message through Window, otherwise
 * by a popup in the same process.
 */
#include "table/view/table_buttons.h"

#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/table_joints.h"
#include "app/text/game_labels.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/model/currency.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/model/tournament_joints.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/time_chip_short_cut_button.h"
#include "tournament/model/offer.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using orvane::IngameBtnType;
using tour::_e_tour_type;
using ui::PopupManager;

using ShopTab = ui::enums::ShopPopup::E_TAB_TYPE;

// While that list is open, the menu button and both shop buttons do nothing.
bool IsTableListOpen() {
    return bool(PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::InGameTableList));
}

// Accepts a missing table, so handlers may call it without a check. A tournament is reported with
// its buy-in, another table with its largest buy-in.
void Track(const TablePtr& table, IngameBtnType button) {
    if (!table) return;
    orvane::TrackingManager::Tracking_Click_IngameBtn(
        app::GetGameTypebyLog(table->mSiNumber, table->mTourType), button,
        table->IsTounament() ? table->mTourBuyinValue : table->mMaxBuyinValue);
}

// A result that isn't null proves that the table and the player's seat exist too. The handlers for
// adding chips and for chip down rely on that when they use the table without checking it.
UserPtr Me(const TablePtr& table) {
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    return seat ? seat->mUserInfo : nullptr;
}

}  // namespace

HoldemGameTable& TableButtons::View() const { return *GetObject().GetAbove<HoldemGameTable>(); }
TablePopupController& TableButtons::Popups() const { return *View()._tablePopupController; }
TablePtr TableButtons::Table() const { return GetTableInfo(View().mGCKey); }

void TableButtons::OnCreated() {
    // Either of these may be missing from the layout, so both are checked before use.
    _btnTimeChipShortCut = GetObject().GetBelow<TimeChipShortCutButton>(true);
    _rankButton = GetObject().GetBelow<TounamentRankingButton>(true);
    // The cover gets a function rather than a state, so the view's key is read at the time of
    // asking and the cover follows the table shown then.
    for (const auto& button : {_btnAddChip, _btnRebuy, _btnAddOn})
        ui::BusyCover::Attach(button->GetObject(), [this] { return IsTableBusy(View().mGCKey); });
    // Registering is also covered while a request for this tournament is unanswered, not just
    // while the table is busy.
    ui::BusyCover::Attach(_btnRegister->GetObject(), [this] {
        const TablePtr table = Table();
        return table && (IsTableBusy(table->mGCKey) || tournament::IsUnanswered(table->mTourIndex));
    });
}

// --- Which are seen

void TableButtons::Enable(engine::Ref<engine::Button> button, bool enabled) {
    // The button is switched off in any case; the fading needs an AlphaGroup on its object.
    button->SetInteractable(enabled);
    if (const auto group = button->GetObject().Get<engine::AlphaGroup>())
        group->SetOpacity(enabled ? 1 : 0.45f);
}

void TableButtons::Init(const TableInfo& table) {
    SetAddButton(table);
    UpdateTimeChipButton(table);
    _btnShop->Show(!app::ProcessRole::isMultiClient);
    const bool races = table.mSiNumber == _e_si_no::HO_NORMAL || table.mSiNumber == _e_si_no::OM_NORMAL;
    // Two conditions must hold: one of these two games, and a race that exists now.
    _btnRakeRace->Show(races && tournament::TournamentManager::Instance()->IsExistRakeRace());
    _goShopBadge->SetActive(app::HasOtherShopOffers());
    _btnChipDown->Show(IsAOFGame(table.mSiNumber));
    // Looks disabled until CheckChipDownButtonEnable finds a seat for the player.
    _btnChipDown->SetDisabledLook(true);
    if (_rankButton) _rankButton->Show(table.IsTounament(), table.mTourIsBountyTounament);
}

void TableButtons::Clear() {
    for (const auto& button : {_btnAddOn, _btnRebuy, _btnRegister}) button->Hide();
}

void TableButtons::SetAddButton(const TableInfo& table) {
    const SeatPtr seat = table.GetMySeatInfo();
    _btnAddChip->Show(IsRingGame(table.mSiNumber));
    // Without a seat, or with one that is only reserved, the button stays visible but can't be
    // pressed.
    Enable(_btnAddChip, seat && !seat->IsReserve());
}

void TableButtons::UpdateTimeChipButton(const TableInfo& table) {
    if (!_btnTimeChipShortCut) return;
    // The button gets its table before it is activated; without time chips it is just hidden.
    if (table.mTimeChipInfo.mIsSet) _btnTimeChipShortCut->Set(table.mGCKey);
    _btnTimeChipShortCut->GetObject().SetActive(table.mTimeChipInfo.mIsSet);
}

// More than a display update: with automatic chip down on, each call may send a request.
void TableButtons::CheckChipDownButtonEnable(const TableInfo& table) {
    const SeatPtr seat = table.GetMySeatInfo();
    _btnChipDown->Show();
    _btnChipDown->SetDisabledLook(!seat);
    if (!seat || !seat->mUserInfo || !table.mAofIsAutoChipDown) return;
    P_Chip_Down_Setting_REQ request;
    // Only what exceeds the largest buy-in goes: 1500 chips with a limit of 1000 send 500, while
    // 1000 or fewer send nothing.
    request.setting_chip = seat->mUserInfo->_chips - table.mMaxBuyinValue;
    request.is_auto = true;
    if (request.setting_chip > 0) session::SendTo(table.mGCKey, request);
}

// --- What they do

void TableButtons::OnClickMenuButton() {
    if (!IsTableListOpen() && Table()) Popups().ShowTableMenuPopup(View().mGCKey, _btnMenu->GetObject());
}

void TableButtons::OnClickGameSettingShortCutButton() {
    if (const TablePtr table = Table()) ShowIngameShortCutSettingPopup(table->mSiNumber);
    Track(Table(), IngameBtnType::setting);
}

void TableButtons::OnClickAddChipShortCutButton() {
    const TablePtr table = Table();
    Track(table, IngameBtnType::addchip);
    const UserPtr me = Me(table);
    if (!me) return;
    const int64 to_come = table->GetMySeatInfo()->mChipsToCome;
    // Full means that less than one big blind still fits, counting chips on their way. With a
    // limit of 200 and a big blind of 2, a stack of 198 can still add and 199 can't.
    const bool full = me->_chips + to_come > table->mMaxBuyinValue - table->mBBValue;
    // If chips on their way are part of what fills the stack, the player is shown those instead of
    // a refusal.
    if (full && to_come > 0) return ShowChipsToCome(*table);
    if (!full && Currency(table->mMoneyType).Balance() >= table->mBBValue) return AddChips(table->mGCKey);
    // Reached when the stack is full with nothing on its way, or when the balance doesn't cover
    // one big blind; the text tells which.
    PopupManager::Instance()->ShowToastPopup(
        engine::Terms::Text(full ? "addchip_over_ingame" : "addchip_lack_ingame"), 0.5,
        app::Toast::Icon::Info);
}

void TableButtons::OnClickHandHistoryButton() {
    const TablePtr table = Table();
    if (!table) return;
    // Asks for the hands this table has listed, by their stage numbers; nothing is opened here.
    P_Hnd_Hst_List_REQ request;
    for (const P_Hnd_Hst_Data& hand : table->mHandHistoryList) request.stage_no_list.push_back(hand.stage_no);
    session::SendTo(table->mGCKey, request);
    Track(table, IngameBtnType::handhistory);
}

void TableButtons::OnClickEmoticonButton() {
    Popups().ShowCommunityPopup(View().mGCKey);
    Track(Table(), IngameBtnType::emoji);
}

void TableButtons::OnClickIngameShopButton() {
    if (IsTableListOpen()) return;
    // The badge goes as soon as the shop is asked for, before the state behind it is refreshed.
    _goShopBadge->SetActive(false);
    app::RefreshShopReddot();
    if (Window)
        Window->Send_P_Shop_Open_REQ_PC(View().mGCKey, int(ShopTab::DIAMOND));
    else
        ui::ShowIngameShopPopup(ShopTab::SPECIAL);
    Track(Table(), IngameBtnType::shop);
}

void TableButtons::OnClickTimeChipShortCutButton() {
    const TablePtr table = Table();
    if (!table || !table->mTimeChipInfo.mIsSet) return;  // back at a seat, they come right after it
    Popups().ShowTimeChipPopup(View().mGCKey);
    Track(table, IngameBtnType::timechip);
}

void TableButtons::OnClickIngameBuyTimeChipButton() {
    if (IsTableListOpen()) return;
    if (Window)
        Window->Send_P_Shop_Open_REQ_PC(View().mGCKey, int(ShopTab::ITEM));
    else
        ui::ShowIngameBuyTimeChipPopup();
}

void TableButtons::OnClickMainPotButton() {
    const TablePtr table = Table();
    if (!table) return;
    // The choice is kept in the table, so the view has to be updated afterwards to show amounts in
    // the other unit.
    table->SetShowBBChip(!table->mIsShowBBChip);
    View().UpdateUIInGameOption(false);
}

void TableButtons::OnClickAddOnButton() {
    const TablePtr table = Table();
    if (!table) return;
    // Sends only the check with the table's add-on type; no popup is opened from here.
    P_TGM_AddonCheck_REQ request;
    request.type = table->mTourAddOnType;
    session::SendTo(table->mGCKey, request);
}

void TableButtons::OnClickRebuyButton() {
    if (const TablePtr table = Table())
        Popups().ShowTournamentRebuyPopup(table->mGCKey, table->mTourRebuyCmd);
    // Hidden after a press even if the table was gone and no popup came up.
    View().ShowRebuyButton(false);
}

void TableButtons::OnClickSNGRegisterButton() {
    app::SoundManager::Instance()->PlaySound(87);
    // Opens a confirmation with the table's amounts; the registration itself isn't sent from here.
    if (const TablePtr table = Table())
        Popups().ShowTournamentConfirmInGamePopup(table->mGCKey, table->mTourBuyinValue, table->mTourFeeValue,
                                                  table->mTourStartChipValue, table->mTourIsDoubleBuyin,
                                                  false, 0, 0, false, tour::_e_buyin_type::all, nullptr);
}

void TableButtons::OnClickTounamentButton() {
    const TablePtr table = Table();
    if (!table) return;
    // The end is tested first, so a closed tournament of either kind gives the message instead of
    // its info popup. A table whose type is none does nothing.
    if (table->mTourIsEnd)
        PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                 app::Say("tournament_closed"), {}, {}, {},
                                                 ui::TextAnchor::Left);
    else if (IsMultiTable(table->mTourType))
        Popups().ShowTournamentInfoInGamePopup(table->mGCKey, table->mTourIndex, table->mSiNumber);
    else if (table->mTourType != _e_tour_type::none)
        Popups().ShowSitAndGoInfoInGamePopup(table->mGCKey, table->mTourIndex, int(table->mNumber),
                                             table->mTourType);
}

void TableButtons::OnClickChipDownButton() {
    const TablePtr table = Table();
    if (const UserPtr me = Me(table))
        Popups().ShowChipDownPopup(table->mGCKey, me->_chips, table->mMaxBuyinValue, table->mSBValue,
                                   table->mBBValue, table->mAofChipDownMinValue, table->mAofChipDownMaxValue);
}

void TableButtons::OnClickRakeRace() {
    // Asked again on the press, since the race may have ended after Init showed the button.
    if (const TablePtr table = Table(); table && tournament::TournamentManager::Instance()->IsExistRakeRace())
        ui::ShowRakeRacePopup(table->mSBValue);
}

}  // namespace table
