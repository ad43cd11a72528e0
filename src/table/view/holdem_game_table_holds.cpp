// What holds a table where it is.
#include <cmath>

#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "net/session/network_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_base.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/seat_tools.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "table/view/table_arrival.h"
#include "table/view/table_buttons.h"
#include "table/view/table_felt.h"

namespace table {
namespace {

namespace Kind = ui::PopupType;

constexpr double kTimeToSee = 3;  // a button that is new

bool IsAllIn(const TableInfo& table) {
    const SeatPtr mine = table.GetMySeatInfo();
    if (!mine || !mine->mUserInfo || !mine->mIsInPlay || mine->mIsFoldedInGame) return false;
    return table.IsPlayState() && (table.mIsShowdown || mine->mUserInfo->_chips == 0);
}

double TurnTimeLeft(const TablePtr& table) {
    const SeatPtr mine = table ? table->GetMySeatInfo() : nullptr;
    // Its clock comes in a packet of its own.
    if (!mine || mine->mTimeInfoType != packets::_e_time::turnWaitTime) return INFINITY;
    return mine->mStartTime + mine->mTimeCount - engine::World::Get().clock.RealTime();
}

// What the player was choosing, as "Add chips", holds him no more while it makes room for his hand.
bool IsAsking(const TablePopupBase& popup) {
    return popup.GetPopupType().traits.asks && !popup.IsAnswered() &&
           (popup.MustAnswer() || !popup.GetObject().OutOfSight());
}

// The one with the least time, if several are open.
Want OpenQuestion(const TablePopupController& popups) {
    Want want;
    for (const auto& popup : popups.Open()) {
        const auto* question = dynamic_cast<const TablePopupBase*>(popup.Get());
        if (!question || !IsAsking(*question)) continue;
        want.left = std::min(want.left, question->TimeToAnswer());
        want.kind = std::isfinite(want.left) ? Want::Question : Want::Box;
    }
    return want;
}

}  // namespace

Want HoldemGameTable::Wants() const {
    Want want = HoldsFor();
    want.plays = mTableInfo && IsAllIn(*mTableInfo);
    return want;
}

Want HoldemGameTable::HoldsFor() const {
    if (IsAction()) return {Want::Turn, TurnTimeLeft(mTableInfo)};
    if (const Want question = OpenQuestion(*_tablePopupController); question.Holds()) return question;
    const double now = engine::World::Get().clock.RealTime();
    if (std::isinf(offer_seen_at_) && mTableInfo) {
        const double break_end = mTableInfo->mTourBreakStartTime + mTableInfo->mTourBreakTimeSeconds;
        return {Want::Question, OffersReEntry() ? INFINITY : break_end - now};
    }
    const bool awaits_seat = session::NetworkManager::Instance()->under_way.Has(session::Wish::Seat(mGCKey));
    if (awaits_seat || now < offer_seen_at_) return {Want::Box};
    return {KeepsResult() ? Want::Result : Want::Nothing};
}

bool HoldemGameTable::OffersAddOn() const {
    const engine::Button& button = *_buttons->_btnAddOn;
    return button.GetObject().Active() && button.Interactable();
}

// With his result.
bool HoldemGameTable::OffersReEntry() const {
    const auto result = _tablePopupController->GetPopup(Kind::TournamentFinish);
    return result && result->MustAnswer() && mTableInfo && !mTableInfo->mTourIsLateRegistrationEnd;
}

// An add-on is for sale in one break only, and another entry until late registration ends. Who is elsewhere
// before he has seen the offer is called once.
void HoldemGameTable::CallForOffer() {
    const bool enters_again = OffersReEntry();
    if (!enters_again && !OffersAddOn())
        offer_seen_at_ = 0;
    else if (IsShow())
        SeeOffer();
    else if (offer_seen_at_ == 0 && mTableInfo && (enters_again || mTableInfo->mTourIsBreakTime))
        offer_seen_at_ = INFINITY;
}

void HoldemGameTable::SeeOffer() {
    offer_seen_at_ = std::min(offer_seen_at_, engine::World::Get().clock.RealTime() + kTimeToSee);
}

void HoldemGameTable::ComeByItself() {
    engine::Ui::Get().input.Renew();  // it may follow a press, which asked for something else
    SeeOffer();                       // over the PC's lobby it comes without the keyboard
    _inputController->_actionControls->Fill(engine::UiInput::kTimeToSee);
    if (IsAction()) _arrival->Play(*mTableInfo);
    _felt->Glow(TableArrival::kTime);
    if (const auto button = TableCommonFuction::GetMultiTableButton(mGCKey))
        button->Glow(TableArrival::kTime);
}

bool HoldemGameTable::KeepsResult() const {
    if (!mTableInfo) return false;
    // The server may end the session while the last hand is still being shown.
    if (_fxController->CheckExistResultInfo()) return true;
    const bool offers_entry = IsPopupOpened(Kind::Tournament_ConfirmInGame) || mTableInfo->mTourOffersReEntry;
    if (mTableInfo->mTourIsMyPlayEnd && offers_entry) return true;
    return IsPopupOpened(Kind::TournamentResult) || IsPopupOpened(Kind::TournamentFinish) ||
           IsPopupOpened(Kind::SpinAndGoResult);
}

}  // namespace table
