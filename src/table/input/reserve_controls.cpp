/*
 * Holds the choice a player makes ahead and turns it into an answer when his turn comes. Ticking a
 * toggle clears the other one and notes the time and the round. IsReserveAction compares that
 * round with the table's current one, and RunSelectReq then picks a flag and an amount from what
 * the turn offers and hands them to the panel's SendSelect, which clears the ticks.
 */
#include "table/input/reserve_controls.h"

#include "app/real_time.h"
#include "app/sound/sound_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"

namespace table {
namespace {

using enum packets::_e_select_flag;
using enum packets::RevBtn_t;
constexpr double kLastMoment = 0.5;  // seconds

using Choice = std::pair<packets::_e_select_flag, int64>;

Choice CheckOrFold(const packets::P_Select& offer) {
    return {Has(offer._int_btnFlags, CO_BTN_CHECK) ? CO_BTN_CHECK : CO_BTN_FOLD, 0};
}

// As much as the turn allows.
Choice AllIn(const packets::P_Select& offer) {
    for (const auto flag : {CO_BTN_ALLIN, CO_BTN_ALLIN_RAISE})
        if (Has(offer._int_btnFlags, flag)) return {flag, 0};
    // With CO_BTN_BET on offer, a raise chip of 0 and a maximum of 500, the answer is a bet of
    // 500; with a raise chip of 40, it is a raise to the same maximum. Where neither can be done
    // it checks, or else calls.
    const bool may_raise = Has(offer._int_btnFlags, CO_BTN_BET) || Has(offer._int_btnFlags, CO_BTN_RAISE);
    if (!may_raise || (!offer._long_raiseChip && !offer._long_maxRaiseChip))
        return Has(offer._int_btnFlags, CO_BTN_CHECK) ? Choice{CO_BTN_CHECK, 0}
                                                      : Choice{CO_BTN_CALL, offer._long_betChip};
    return {offer._long_raiseChip ? CO_BTN_RAISE : CO_BTN_BET, offer._long_maxRaiseChip};
}

}  // namespace

void ReserveControls::Set(packets::RevBtn_t flag, bool isShow) {
    if (!IsReserveAction()) Reset();  // the tick that he sees is the one that counts
    const SeatPtr seat = MySeat();
    if (!isShow || (seat && seat->IsSitout())) return SetShowButtons(false);
    _toggleFoldToAnyBet->Show(Has(flag, RevBtn_FOLD) || Has(flag, RevBtn_FoldToAnyBet));
    _txtFoldToAnyBet->SetTerm(Has(flag, RevBtn_FoldToAnyBet) ? "action_foldtoanybet" : "common_fold");
    _toggleAllin->Show(Has(flag, RevBtn_Call) || Has(flag, RevBtn_AllIn));
}

void ReserveControls::SetShowButtons(bool isShow) {
    _toggleFoldToAnyBet->Show(isShow);
    _toggleAllin->Show(isShow);
    if (!isShow) Show(false);  // their row is shared
}

void ReserveControls::Reset() {
    _toggleFoldToAnyBet->SetSilent(false);
    _toggleAllin->SetSilent(false);
}

bool ReserveControls::IsReserveAction() const {
    const TablePtr table = Table();
    if (!table) return false;
    const TableInfo::Round round = table->GetRound();
    return IsCheckedAllin() ? chosen_in_ == round : IsCheckedFoldToAnyBet() && chosen_in_.IsSameHand(round);
}

bool ReserveControls::RunSelectReq(int64, const SelectPtr& data, double waited) {
    if (!data || !IsReserveAction()) return false;
    // Now less the wait is when the turn came. At 20.0 with a wait of 3.0 that is 17.0: a tick at
    // 16.8 is 0.2 old and dropped, one at 16.0 is sent. A tick made after the turn came gives a
    // negative age and is dropped too.
    if (IsCheckedAllin() && app::QNRealTime::time() - waited - chosen_at_ < kLastMoment) {
        Reset();
        return false;
    }
    const auto [flag, amount] = IsCheckedFoldToAnyBet() ? CheckOrFold(data->_rSelect) : AllIn(data->_rSelect);
    return Panel().SendSelect(data, packets::_e_bet_action::ReserveBtn, flag, amount);
}

void ReserveControls::OnValueChangedAllinToggle(bool isOn) {
    // Takes the tick back without OnChosen, so a fold already armed stays ticked and keeps its
    // round.
    if (isOn && Panel().HasJustPlayed()) return _toggleAllin->SetSilent(false);
    OnChosen(isOn, *_toggleFoldToAnyBet);
}

void ReserveControls::OnChosen(bool isOn, engine::Toggle& other) {
    app::SoundManager::Instance()->PlaySound(0);
    // Unticking notes these too, but they are read only while a toggle is on.
    chosen_at_ = app::QNRealTime::time();
    if (const TablePtr table = Table()) chosen_in_ = table->GetRound();
    if (isOn) other.SetSilent(false);
}

}  // namespace table
