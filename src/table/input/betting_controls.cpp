/*
 * Holds the amount of a bet or raise and keeps presets, slider, wheel, keypad and display in step
 * with it. Set() opens a turn: it takes the range from the packet, then the step, the pad and the
 * presets, and last the amount. Choices and typed keys both end in SetBettingValue(), which clamps
 * and redraws. Choices go through Choose() first, so that the next digit starts a new amount.
 * Interrupt() has to run before Reset(), or the amount is lost with the turn.
 */
#include "table/input/betting_controls.h"

#include "app/delegate_manager.h"
#include "app/game_kind.h"
#include "app/game_setting_manager.h"
#include "app/real_time.h"
#include "app/text/amounts.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "engine/draw/styles.h"
#include "engine/store/preferences.h"
#include "engine/ui/ui.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/wheel_listener.h"
#include "table/model/currency.h"
#include "table/model/seat_info.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"

namespace table {
namespace {

constexpr const char* PLAYERPREF_NUMERICPAD_KEY = "BettingNumericPad";

// Tournaments have a unit setting of their own. With any unit but the two blinds the step is 1,
// which leaves whole amounts uncut.
int64 StepOf(const TableInfo& table) {
    const auto settings = app::GameSettingManager::Instance();
    switch (app::IsTounamentGame(table.mSiNumber) ? settings->GetTRBetSliderUnit()
                                                  : settings->GetBetSliderUnit()) {
        case app::BetSlideUnit::BigBlind:
            return table.mBBValue;
        case app::BetSlideUnit::SmallBlind:
            return table.mSBValue;
        default:
            return 1;
    }
}

// The larger of bet and raise counts: with 0 for the bet and 400 for the raise, the least is 400.
// Negative values count as 0.
int64 LeastBet(const packets::P_Select_CMD& turn) {
    return std::max({turn._rSelect._long_betChip, turn._rSelect._long_raiseChip, int64(0)});
}

// Each bound belongs to the lower colour: 30 is blue and 31 green, 60 is green and 61 brass, and
// red starts at 100.
const char* ColorOfPercent(int percent) {
    return percent <= 30 ? "blue" : percent <= 60 ? "green" : percent < 100 ? "brass" : "red";
}

}  // namespace

void BettingControls::OnCreated() {
    _numericPad->KeyPressed.Add(this, &BettingControls::SetClickNumbericButton);
    _numericPad->CloseWanted.Add(this, [this] { SetClickShowNumericPad(false); });
    GetObject().Get<WheelListener>()->Turned.Add(this, &BettingControls::OnWheel);
    // Keys of the keyboard go through OnEventInputNumeric(), which checks first that the controls
    // are shown and uncovered. Those of the pad go straight to the amount.
    app::HotKeyManager::Instance()->OnEventInputNumericDelegate.Add(this,
                                                                    &BettingControls::OnEventInputNumeric);
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateShowBBChip, this,
                                                  &BettingControls::Redraw);
    _closeArea->SetActive(app::IsMobileDevice());  // in a window of the PC program they stay open
}

// The question was about the amount of a turn that is over.
void BettingControls::OnHidden() {
    if (const auto popups = TableCommonFuction::GetTablePopupController(Panel().GetGCKey()))
        popups->ClosePopup(ui::PopupType::BettingConfirmPopup);
}

void BettingControls::Set(const packets::P_Select_CMD& turn) {
    const TablePtr table = Table();
    if (!table) return Reset();
    // Asked before interrupted_ is cleared below, since the answer rests on it.
    const bool goes_on = GoesOn(turn);
    turn_ = KeyOf(turn, *table);
    interrupted_ = {};
    // A negative maximum becomes 0, because std::clamp in SetBettingValue() needs an upper bound
    // that isn't below its lower one.
    range_ = {.min = LeastBet(turn),
              .max = std::max(turn._rSelect._long_maxRaiseChip, int64(0)),
              .stack = turn._long_userChip,
              .pot = std::max(turn.calc_bet_pot_chip, int64(0)),
              .big_blind = table->mBBValue,
              .pot_limit = table->mGameType == packets::_e_game_limit::pot_limit};
    mStackSliderUnitValue = StepOf(*table);
    _stackTitleText->SetTerm(app::IsPLOGame(table->mSiNumber) ? "plo_slide_bar_text"
                                                              : "common_betting_bar_text");
    ShowPad(engine::StoredPreferences().GetInteger(PLAYERPREF_NUMERICPAD_KEY) == 1);
    FillPresets(*table);
    // Going on leaves the entry as it stands, so typing continues where it broke off, and only the
    // maximum can cut the amount. A fresh turn starts at the minimum, or at the maximum where that
    // is lower.
    goes_on ? SetBettingValue(mBettingValue) : Choose(range_.min);
}

void BettingControls::Reset() {
    range_ = {};
    presets_ = {};
    // An empty key means that nothing was interrupted. Otherwise the amount stays for the next
    // Set() to take up.
    if (interrupted_ == TurnKey()) mBettingValue = 0;
}

BettingControls::TurnKey BettingControls::KeyOf(const packets::P_Select_CMD& turn, const TableInfo& table) {
    return {table.GetRound(), turn._long_userChip, LeastBet(turn)};
}

void BettingControls::Interrupt() {
    if (IsShow()) interrupted_ = turn_;
}

bool BettingControls::GoesOn(const packets::P_Select_CMD& turn) const {
    const TablePtr table = Table();
    return table && interrupted_ == KeyOf(turn, *table);
}

void BettingControls::FillPresets(const TableInfo& table) {
    const app::BetPresets& presets = app::GameSettingManager::Instance()->GetBetPresets(
        app::IsTounamentGame(table.mSiNumber), app::IsPLOGame(table.mSiNumber));
    const bool pre_flop = Has(table.mState, packets::_e_table_state_t::CO_STATE_BET_FIRST);
    for (size_t i = 0; i < presets_.size(); ++i) {
        // Every offer is filled even if the layout has fewer buttons or texts, for
        // SetClickBetButton() takes the amount from here and not from the button.
        presets_[i] = pre_flop ? Offer(presets.pre_flop[i], range_) : Offer(presets.post_flop[i], range_);
        if (i < _betShortTexts.size()) _betShortTexts[i]->Set(presets_[i].caption);
        if (i < _betShortBtns.size()) _betShortBtns[i]->SetInteractable(presets_[i].enabled);
    }
}

// --- The amount

void BettingControls::SetBettingValue(int64 betValue) {
    // The lower bound is 0 and not the minimum: with a minimum of 200, typing 350 has to pass
    // through 3 and 35.
    mBettingValue = std::clamp<int64>(betValue, 0, range_.max);
    UpdateUI(false);
}

// An amount that wasn't typed: the next key starts a new one.
void BettingControls::Choose(int64 amount) {
    entry_.Choose();
    SetBettingValue(amount);
}

// Who has less than the least raise goes all-in with what he has, and that stays as it is.
bool BettingControls::Correct() {
    // Example: with a minimum of 500 and a maximum of 300, an amount of 300 is bounded to 500, and
    // SetBettingValue() cuts it back to 300. Comparing the final amount with the first therefore
    // answers false, and the all-in can go out. With a minimum of 200 and a maximum of 900, a
    // typed 35 becomes 200 and the answer is true.
    const int64 before = mBettingValue, amount = range_.Bound(before);
    if (amount != before) Choose(amount);
    return mBettingValue != before;
}

void BettingControls::SetClickBetButton(int index) {
    // A negative index becomes a huge size_t, so one comparison turns away both ends.
    if (size_t(index) < presets_.size() && presets_[size_t(index)].enabled)
        Choose(presets_[size_t(index)].amount);
}

void BettingControls::SetSliderValueByDelta(int delta) {
    // Bounded, unlike typing: from 100 with a minimum of 90, one step of 20 down gives 90 and not
    // 80.
    Choose(range_.Bound(mBettingValue + delta * mStackSliderUnitValue));
}

// The wheel may still turn from a list that he was scrolling as his turn came.
void BettingControls::OnWheel(float notches) {
    const double now = app::QNRealTime::time();
    const bool has_rested = now - wheel_ignored_at_ >= engine::UiInput::kTimeToSee;
    if (!has_rested || !engine::Ui::Get().input.Ready(Panel()._actionControls->GetObject())) {
        // Each ignored turn restarts the wait, so a wheel that keeps rolling stays ignored until
        // it has paused for kTimeToSee. A turn that counts leaves the time alone, and the next can
        // act at once.
        wheel_ignored_at_ = now;
        return;
    }
    // A notch is worth a hundredth of the maximum: at 5,000, two notches add 100.
    Choose(range_.Bound(mBettingValue + int64(double(notches) * double(range_.max / 100))));
}

void BettingControls::OnChangedStackSlider(double position) {
    Choose(AmountAt(position, range_.min, range_.max, mStackSliderUnitValue));
}

void BettingControls::SetClickNumbericButton(app::eNumericPad key) {
    const TablePtr table = Table();
    if (!table) return;
    const int64 unit = table->mIsShowBBChip ? range_.big_blind : Currency(table->mMoneyType).Unit();
    // Not through Choose(), which would make every digit the first one again.
    SetBettingValue(entry_.Press(key, mBettingValue, range_.max, unit, table->mIsShowBBChip));
}

void BettingControls::OnEventInputNumeric(app::eNumericPad key) {
    if (!IsShow() || Panel().IsCovered()) return;
    // "kk" is no amount, but a message: he hasn't seen yet that his turn has come.
    const bool multiplies = key >= app::eNumericPad::NumberK && key <= app::eNumericPad::NumberB;
    // The test above counts on K, M and B standing side by side in eNumericPad.
    if (multiplies && entry_.IsFirstInput()) return engine::Ui::Get().input.BreakOffTyping();
    if (key == app::eNumericPad::Clear)
        GiveUpTyping();
    else
        SetClickNumbericButton(key);
}

// The least that may be bet is left: a bet of nothing can't be sent.
bool BettingControls::GiveUpTyping() {
    // With the pad closed and no digit typed there is nothing to give up, and the caller learns it
    // from false.
    if (!IsShow() || Panel().IsCovered() || (!IsPadOpen() && entry_.IsFirstInput())) return false;
    // This also stores the pad as closed, so the next turn opens with the slider.
    if (IsPadOpen()) SetClickShowNumericPad(false);
    Choose(range_.min);
    return true;
}

bool BettingControls::GoBack() {
    if (!IsShow() || Panel().IsCovered() || !_closeArea->Active()) return false;
    OnClickCloseArea();
    return true;
}

// --- What is seen

std::string BettingControls::BettingValueSimpleString() const {
    const TablePtr table = Table();
    return table ? app::DisplayChipText(mBettingValue, table->mMoneyType, table->mIsShowBBChip,
                                        range_.big_blind, entry_.AwaitsDecimal())
                 : "";
}

// In chips, a fraction being typed is kept as text beside the whole amount and is joined on here.
// In big blinds the short form serves for both.
std::string BettingControls::BettingValueString() const {
    const TablePtr table = Table();
    return table && !table->mIsShowBBChip
               ? Currency(table->mMoneyType).Digits(mBettingValue) + entry_.Fraction()
               : BettingValueSimpleString();
}

// SetBettingValue() passes false, as a new amount doesn't change what the presets offer.
void BettingControls::UpdateUI(bool isUpateBettingValue) {
    const TablePtr table = Table();
    if (!table) return;
    if (isUpateBettingValue) FillPresets(*table);  // the settings or the language have changed
    ShowAmount();
    const int percent = range_.Percent(mBettingValue);
    _stackPercentText->Set(fmt::format("({}%)", percent));
    _stackPercentText->SetColor(engine::Styles::Color(ColorOfPercent(percent)));
    // Set silently: a report back through OnChangedStackSlider() would cut a typed amount to a
    // multiple of the step.
    _stackSlider->SetSilent(PositionOf(mBettingValue, range_.min, range_.max));
    _stackPlusBtn->SetInteractable(mBettingValue < range_.max);
    _stackMinusBtn->SetInteractable(mBettingValue > range_.min);
    _numericPad->SetBigBlinds(table->mIsShowBBChip);
    // Raised last, when amount and display agree, and also when the amount came out the same.
    OnChangedBettingValue.Raise();
}

void BettingControls::ShowAmount() {
    const bool typing = IsPadOpen(), allowed = range_.Allows(mBettingValue);
    if (_bettingAmountText)
        ShowTyped(*_bettingAmountText, BettingValueString(), allowed,
                  !typing                 ? Typing::No
                  : entry_.IsFirstInput() ? Typing::Chosen
                                          : Typing::Begun);
    padSign_->SetActive(!typing);
    amountHint_->Show(typing);
    if (!typing) return;
    const TablePtr table = Table();
    const bool too_low = table && mBettingValue < range_.min;
    amountHint_->Set(too_low ? app::FillTerm("table_input_at_least",
                                             app::DisplayChipText(range_.min, table->mMoneyType,
                                                                  table->mIsShowBBChip, range_.big_blind))
                             : engine::Terms::Text(Panel()._actionControls->GetActionButton(
                                                       packets::_e_select_flag::CO_BTN_BET)
                                                       ? "common_bet"
                                                       : "common_raise"));
    amountHint_->SetColor(engine::Styles::Color(too_low ? "red" : "dim"));
}

void BettingControls::OnFixedFrame() {
    const SeatPtr seat = IsPadOpen() ? MySeat() : nullptr;
    if (!seat || !timeLeft_) return;
    // Example: started at 100 with 15 seconds, at 109 there are 6 left; of a maximum of 15 that is
    // a bar of 0.4. Without a maximum the bar is empty, which avoids dividing by zero.
    const double left = seat->mStartTime + seat->mTimeCount - app::QNRealTime::time();
    auto place = timeLeft_->Place();
    place.anchor_max.x = seat->mMaxTimeCount ? float(std::clamp(left / seat->mMaxTimeCount, 0.0, 1.0)) : 0;
    timeLeft_->SetPlace(place);
}

void BettingControls::SetClickShowNumericPad(bool isShow) {
    // Only this way stores the state. Set() calls ShowPad() directly, since it applies what is
    // stored.
    engine::StoredPreferences().SetInteger(PLAYERPREF_NUMERICPAD_KEY, isShow);
    ShowPad(isShow);
}

void BettingControls::ShowPad(bool isShow) {
    _numericPad->GetObject().SetActive(isShow);
    _padGround->SetActive(isShow);
    _sliderRow->SetActive(!isShow);
    // The look of the amount and its hint depend on whether the pad is open.
    ShowAmount();
}

void BettingControls::OnClickBettingNumericBtn() {
    SetClickShowNumericPad(!_numericPad->GetObject().Active());
}

void BettingControls::OnClickCloseArea() { Panel().SetControls(InputController::Action); }

}  // namespace table
