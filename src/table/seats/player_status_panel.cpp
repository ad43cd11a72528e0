/*
 * Fills the plate of a seat with name, stack, status line, made hand and the labels around them.
 * Initialize comes first, since it stores the table key and money type that later calls read;
 * SetUserInfo then brings the player, on whom the statistic and the tooltip depend. Table and
 * screen are looked up by key at each use and tested for null, so no pointer to either is kept.
 */
#include "table/seats/player_status_panel.h"

#include "app/game_setting_manager.h"
#include "app/palette.h"
#include "app/streaming_mode.h"
#include "app/text/amounts.h"
#include "studio/debug.h"
#include "table/model/hand_terms.h"
#include "table/model/table_info.h"
#include "table/model/table_local_setting_manager.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;
using namespace TableCommonFuction;
using packets::_e_select_flag;

// The handlers are added here rather than in Initialize, which may run again for another table and
// would add them twice.
void PlayerStatusPanel::OnCreated() {
    _btnBg->Entered.Add(this, [this](const Gesture&) { ShowTooltip(true); });
    _btnBg->Left.Add(this, [this](const Gesture&) { ShowTooltip(false); });
}

void PlayerStatusPanel::Initialize(int64 gcKey, SeatRingType ringType, int32 seatIndex, bool isMySeat) {
    const TablePtr table = GetTableInfo(gcKey);
    // Nothing has been written yet, so a failed lookup leaves the former key and settings in
    // place.
    if (!table) return studio::QNDebug::LogErr("PlayerStatusPanel", "TableInfo is null : gcKey({})", gcKey);
    mGCKey = gcKey;
    mIsMySeat = isMySeat;
    // Must precede the money type and ReadHudSettings, which both choose by it.
    mIsTour = IsTounamentGame(table->mSiNumber);
    mMoneyType = mIsTour ? MoneyType::Tournament : table->mMoneyType;
    ReadHudSettings();
    _playerAction->Set(table->mTourIsBountyTounament);
    _playerTag->ArrangeUIPosition(GetActionUIDiretion(ringType, seatIndex));
    _playerHUD->SetGCKey(gcKey);
    _playerBounty->SetGCKey(gcKey);
}

UIDirection PlayerStatusPanel::GetActionUIDiretion(SeatRingType ringType, int32 seatIndex) {
    return SeatSide(SeatUse::Action, ringType, seatIndex);
}

void PlayerStatusPanel::OnHidden() {
    mCorDisplayHand.Stop();
    // The tooltip belongs to the whole screen. The test keeps a plate without the pointer from
    // closing a bubble that another seat has opened.
    if (has_pointer_) ShowTooltip(false);
}

void PlayerStatusPanel::Reset() {
    ResetHandText();
    SetShown(_textStatusBG, false);
    SetActionText({}, false);
}

void PlayerStatusPanel::Clear() {
    _playerBounty->Show(false);
    mUserInfo = nullptr;
    // A cover left on at the last table must not keep hand names hidden at the next.
    mIsShowHandText = true;
}

// --- Name and stack

void PlayerStatusPanel::SetNickName(const std::string& nickName) {
    _textName->Set(nickName);
    _textName->SetColor(_defaultColorName);
}

void PlayerStatusPanel::DisplayChips(int64 gcKey, int64 chips, bool isHideChips) {
    const TablePtr table = GetTableInfo(gcKey);
    if (!table) return;
    _textChips->Set(
        isHideChips ? "" : app::DisplayChipText(chips, mMoneyType, table->mIsShowBBChip, table->mBBValue));
    // For a hidden stack of 5000 this holds 0, so the test for more than 0 in ShowTooltip fails
    // and the bubble does not give the amount away.
    shown_chips_ = isHideChips ? 0 : chips;
    // The pointer may already rest on the plate, and a second call passes the new amount to the
    // bubble.
    if (has_pointer_) ShowTooltip(true);
}

void PlayerStatusPanel::Refresh(int64 gcKey, int64 chips) {
    // Whether the stack is hidden comes from the stored player and not from the caller, so without
    // a player nothing is drawn.
    if (!mUserInfo) return;
    UpdateUIHUD();
    DisplayChips(gcKey, chips, mUserInfo->_hideChips);
}

void PlayerStatusPanel::DisplayState(const SeatPtr& seatInfo) {
    if (!seatInfo) return;
    // Hidden before the exits below, so that an empty seat, a stack of 0 or a settle type without
    // a text keeps no old status.
    SetShown(_textStatusBG, false);
    const UserPtr& user = seatInfo->mUserInfo;
    if (!user) return;
    DisplayChips(seatInfo->mGCKey, user->_chips, user->_hideChips);
    ShowChips(true);
    if (user->_chips == 0) return;

    using enum packets::_e_auto_settle_type;
    // Auto settle goes before sitting out: a player with both gets the settle text, or none if the
    // type is neither of the two below.
    if (!seatInfo->mIsAutoSettle) {
        if (seatInfo->IsSitout()) ShowStatus("common_leftseat", app::STATE_SITTING_OUT_COLOR);
    } else if (seatInfo->mAutoSettleType == bet_limit) {
        ShowStatus("krv_regulation_limit_wash_title", app::EQUITY_WIN_COLOR);
    } else if (seatInfo->mAutoSettleType == chip_down) {
        ShowStatus("ingame_popup_title_chipdown", app::EQUITY_WIN_COLOR);
    }
}

void PlayerStatusPanel::ShowStatus(std::string_view term, Color color) {
    _textStatus->SetTerm(term);
    _textStatus->SetColor(color);
    SetShown(_textStatusBG, true);
}

void PlayerStatusPanel::ToggleShowBBChip() {
    const TablePtr table = GetTableInfo(mGCKey);
    if (!table) return;
    // The unit is stored on the table, where each plate's DisplayChips reads it, so the whole
    // screen is updated and not this plate alone.
    table->SetShowBBChip(!table->mIsShowBBChip);
    if (const auto view = GetHoldemGameTable(mGCKey)) view->UpdateUIInGameOption(false);
}

void PlayerStatusPanel::ShowTooltip(bool isShow) {
    // Stored even when there is nothing to show: if chips arrive later, DisplayChips finds it set
    // and opens the bubble then.
    has_pointer_ = isShow;
    const bool has_chips = mUserInfo && shown_chips_ > 0;
    if (const auto view = GetHoldemGameTable(mGCKey))
        view->ShowPotTextTooltip(isShow && has_chips, shown_chips_, _transformPotTooltipLink);
}

// --- Labels

void PlayerStatusPanel::DisplayTag(int32 tag, bool isMySeat, bool isShowNote) {
    _playerTag->SetTag(tag, isShowNote, isMySeat);
}
void PlayerStatusPanel::DisplayBounty(int64 bounty) { _playerBounty->DisplayBounty(bounty); }
void PlayerStatusPanel::ShowBountyDetail(bool isShow) { _playerBounty->ShowDetail(isShow); }

void PlayerStatusPanel::DisplayActionText(_e_select_flag flag, bool isPlayFx, float, float) {
    SetActionText(GetObject().ActiveInTree() ? flag : _e_select_flag{}, isPlayFx);
}

void PlayerStatusPanel::SetActionText(_e_select_flag flag, bool isPlayFx) {
    _playerAction->SetAction(flag, isPlayFx);
}
std::string PlayerStatusPanel::ShownAction() const { return _playerAction->Shown(); }

void PlayerStatusPanel::SetUserInfo(UserPtr info) {
    mUserInfo = std::move(info);
    UpdateUIHUD();
}

void PlayerStatusPanel::ReadHudSettings() {
    const app::GameSettings& settings = *app::GameSettingManager::Instance();
    const app::HudType usual = mIsTour ? settings.GetTrHudType() : settings.GetHudType();
    const int local = TableLocalSettingManager::Instance()->_hudType;  // chosen at the table
    // A local value below 0 means no choice at the table. With 2, both types are cast from 2; with
    // -1, each falls back to its own game setting.
    _playerHUD->SetHudType(local >= 0 ? app::HudType(local) : usual);
    _playerHUD->SetHudTypeAOF(local >= 0 ? app::HudType_Aof(local) : settings.GetAofHudType());
}

void PlayerStatusPanel::UpdateUIHUD() { _playerHUD->Refresh(mUserInfo); }

// --- The made hand

void PlayerStatusPanel::DisplayHand(packets::_e_pkhand hand, float delay) {
    mCorDisplayHand.Restart(*this, CorDisplayHand(hand, delay));
}

Routine PlayerStatusPanel::CorDisplayHand(packets::_e_pkhand hand, float delay) {
    co_await Delay(delay);
    _textHand->Clear();
    _textHand->SetTerm(HandTerm(hand));
    ShowHandText(true);
    // Only the player's own hand goes on to the stream display, and only in streaming mode; the
    // plate has its text by now in either case.
    if (!mIsMySeat || !app::StreamingMode::Instance()->IsStreamingMode()) co_return;
    ShowStreamedHand(mGCKey, HandTerm(hand));
}

void PlayerStatusPanel::ShowHandText(bool isShow) {
    // While ToggleShowHandText(false) is in force, a delayed DisplayHand can still fill the text
    // without showing it, and ToggleShowHandText(true) brings it up later.
    SetShown(_textHandBG, isShow && mIsShowHandText && !_textHand->Get().empty());
}

void PlayerStatusPanel::ToggleShowHandText(bool isShow) {
    mIsShowHandText = isShow;
    ShowHandText(isShow);
}

void PlayerStatusPanel::ResetHandText() {
    // Comes first, since a DisplayHand that is still waiting would write the old hand's name after
    // the reset.
    mCorDisplayHand.Stop();
    _textHand->Clear();
    ShowHandText(false);
}

std::string PlayerStatusPanel::ShownHand() const { return _textHand->IsActive() ? _textHand->Get() : ""; }

}  // namespace table
