/*
 * Shows how many time chips can be used here, how many the player owns and how long the next one
 * charges, and lets him use one in his turn. Fill remembers the turn in which the popup opened,
 * and notices about chips, currency and turn then redraw it or close it. A use is recorded as
 * under way before it is sent, and that record also drives the cover on the button.
 */
#include "table/offers/time_chip_popup.h"

#include "app/account/account_manager.h"
#include "app/delegate_manager.h"
#include "app/text/term.h"
#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "studio/debug.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace table {
namespace {

using packets::_e_time_chip_type;
using session::Wish;

const ui::PopupClass<TimeChipPopup> time_chip_popup_row(ui::PopupType::TimeChip);

constexpr double kChargingStep = 0.2;

session::UnderWay& UnderWay() { return session::NetworkManager::Instance()->under_way; }

int64 OwnedChips() { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::time_chip); }

}  // namespace

void TimeChipPopup::OnCreated() {
    TablePopupBase::OnCreated();
    using enum app::eDelegateEnum;
    const auto delegates = app::DelegateManager::Instance();
    delegates->AddListener(UpdateTimeChipInfo, this, &TimeChipPopup::UpdateUI);
    delegates->AddListener(UpdateTimeChipCurrency, this, &TimeChipPopup::UpdateUI);
    delegates->AddListener(UpdateMyTurn, this, &TimeChipPopup::OnUpdateMyTurn);
    // The cover asks anew whether a use at this table is under way, so it also holds when the
    // popup is opened again before the answer has come.
    ui::BusyCover::Attach(_btnUse->GetObject(), [this] { return UnderWay().Has(Wish::TimeChip(mGCKey)); });
}

bool TimeChipPopup::Fill() {
    const Info* info = GetParam().GetObject<Info>("info");
    if (!info) {
        studio::QNDebug::LogErr("TimeChipPopup", "Parsing error.");
        return false;
    }
    mGCKey = info->GCKey;
    const TablePtr table = Table();
    if (!table || !table->mTimeChipInfo.mIsSet || table->mTimeChipInfo.mType == _e_time_chip_type::none) {
        studio::QNDebug::LogErr("TimeChipPopup", "Failded InitUI()");
        return false;
    }
    turn_ = Turn();
    UpdateUI();
    return true;
}

// The turn is known by the identity of its select info, not by a number: two different pointers
// mean two different turns.
SelectPtr TimeChipPopup::Turn() const {
    const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey);
    return view && view->IsMyTurn() ? view->_inputController->_actionControls->GetInfo() : nullptr;
}

// It goes with the turn for which it was opened: in the next one it would lie over his cards.
void TimeChipPopup::OnUpdateMyTurn() {
    if (IsClose()) return;
    UpdateUIButtonState();
    // The new turn is stored in any case. If the popup was opened out of turn, `before` is null
    // and the popup stays when his turn begins. It closes at the next change after that.
    if (const SelectPtr before = std::exchange(turn_, Turn()); before && before != turn_) ClosePopup();
}

void TimeChipPopup::UpdateUI() {
    const TablePtr table = Table();
    if (!table || IsClose()) return;
    const TimeChipInfo& chips = table->mTimeChipInfo;
    const bool ring = chips.mType == _e_time_chip_type::ring;
    // The maximum, the chips owned and the shop concern ring games only. Other types show just the
    // count that can be used.
    for (const auto& area : {_goEnableMaxCount, _goOwnTimeChip, _goBuy}) area->SetActive(ring);
    _textEnableCount->Set(chips.mIsSet ? app::FillTerm("use_timechip_popup_txt_count", chips.mCurCount) : "");
    _textEnableMaxCount->Set(chips.mIsSet ? app::FillTerm("use_timechip_popup_txt2", chips.mMaxCount) : "");
    _textOwnCount->Set(app::FillTerm("use_timechip_popup_txt_count", OwnedChips()));
    UpdateUICharging(chips);
    UpdateUIButtonState();
}

void TimeChipPopup::UpdateUICharging(const TimeChipInfo& chips) {
    // The start is on the same real-time clock, so the time that passed before the popup opened is
    // taken off. Started at 1000 with 125 seconds to go, at 1003 there are 122 left.
    const double left =
        chips.mChargingStartTime + chips.mChargingRemainTime - engine::World::Get().clock.RealTime();
    const bool charging =
        chips.mType == _e_time_chip_type::ring && chips.mCurCount < chips.mMaxCount && left > 0;
    _goChargingTime->SetActive(charging);
    if (!charging) return countdown_.Stop();
    const auto draw = [this] {
        // Rounded up, so that 0:00 does not show while time is left: 121.3 seconds become 122,
        // which is 2 minutes and 2 seconds.
        const int seconds = int(std::ceil(countdown_.Left()));
        _textChargingTime->Set(app::FillTerm("use_timechip_popup_remaintime", seconds / 60, seconds % 60));
    };
    // The end only hides the time. The count itself changes when the table's chip info is updated
    // and UpdateUI runs again.
    countdown_.Start(
        left, left, draw, [this] { _goChargingTime->SetActive(false); }, kChargingStep);
}

bool TimeChipPopup::IsDisableState() const {
    const TablePtr table = Table();
    const SeatPtr seat = MySeat();
    const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey);
    if (!seat || !view || !view->IsMyTurn()) return true;
    if (seat->IsSitout() || !table->IsPlayState() || table->mTourIsMyPlayEnd) return true;
    const TimeChipInfo& chips = table->mTimeChipInfo;
    // In a ring game a chip must be both usable at this table and owned. With other types the
    // account's chips do not count.
    return !chips.mIsSet || chips.mCurCount <= 0 ||
           (chips.mType == _e_time_chip_type::ring && OwnedChips() <= 0);
}

void TimeChipPopup::OnClickBuyButton() {
    if (const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey))
        view->OnClickIngameBuyTimeChipButton();
}

void TimeChipPopup::OnClickUseButton() {
    // The state is checked again, as the turn may have passed since the button was last drawn.
    // Begin comes last, because a use that is recorded but never sent would keep the button
    // covered.
    if (IsDisableState() || !CloseAnswered() || !UnderWay().Begin(Wish::TimeChip(mGCKey))) return;
    session::SendTo(mGCKey, packets::P_Time_Chip_Use_REQ());
}

}  // namespace table
