/*
 * Drives two countdowns on a seat from the real clock: the turn's ring, run by RunTurn in turn_,
 * and the time-chip ring, run in chip_ by the routine that Enter picks. ringRuns_ tells whether
 * the turn's ring still runs, and state_ where the chip ring stands. If chip seconds were granted
 * when the turn runs out, RunTurn hands over to Counting; if not, it waits briefly for a chip and
 * then stops. Stop cancels both routines and clears the state they share.
 */
#include "table/seats/time_gauge.h"

#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "engine/anim/tween.h"
#include "table/model/table_info.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_lookups.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;
using packets::_e_time;
using TableCommonFuction::GetTableInfo;

namespace {

// Seconds
constexpr double CHARGING_ANIM_TIME = 0.3;
constexpr double TIMECHIP_USE_ENTRY_TIME = 0.8;
constexpr double ANIMATOR_EVENT_END_WAIT_TIME = 1;  // the empty ring waits so long for a time chip
constexpr int32 TIMECHIP_CAUTION_EFFECT_ACTIVETIME = 5;
constexpr double kHurry = 5;
constexpr double kWarning = 10;

constexpr int kWarningSound = 2;
constexpr Color kCautionPulse{171, 38, 38};

}  // namespace

void TimeGauge::SetSeat(int64 gcKey, bool isMySeat) {
    mGCKey = gcKey;
    mIsMySeat = isMySeat;
}

void TimeGauge::UpdateUI(const SeatPtr& seat, float elapseTime) {
    const TablePtr table = seat ? GetTableInfo(seat->mGCKey) : nullptr;
    if (!table || seat->mTimeInfoType == _e_time::none) return;
    SetSeat(seat->mGCKey, seat->mIsMySeat);
    const double start = seat->mStartTime - elapseTime;
    const bool ring = seat->mTimeCount > 0 && RealNow() - start < seat->mMaxTimeCount;
    if (ring) Play(mGCKey, mIsMySeat, seat->mMaxTimeCount, seat->mTimeCount, start, seat->mTimeInfoType);

    const TimeChipGaugeInfo& chips = table->mTimeChipGaugeInfo;
    if (!chips.mIsSet || chips.mSeatId != seat->mRealSeatIndex) return;
    // While the turn's ring runs, the chip's seconds have not begun, so the recorded remainder
    // holds. Otherwise they count from the recorded start: 20 in total, begun 6.5 seconds ago,
    // leave 14.
    const int32 left = ringRuns_ ? chips.mRemainTime : chips.mTotalTime - int32(RealNow() - chips.mStartTime);
    if (left > 0) PlayTimeChip(chips.mTotalTime, left, !ringRuns_, false);
}

void TimeGauge::Play(int64 gcKey, bool isMySeat, uint16 maxTime, uint16 remainTime, double startTime,
                     _e_time type) {
    if (remainTime == 0 || !IsActive()) return;
    if (const TablePtr table = GetTableInfo(gcKey); gcKey != 0 && (!table || table->mIsShowdown)) return;
    if (startTime <= 0) startTime = RealNow();
    // Stop below clears the chip seconds, so those granted during a running turn are saved here
    // and put back. Once the ring has ended they are dropped.
    const int32 granted = ringRuns_ ? mTimeChipTotalTime : 0;
    Stop();
    SetSeat(gcKey, isMySeat);
    if (type == _e_time::turnLockWaitTime) return _disconnectGauge->Play(remainTime, startTime);
    mTimeChipTotalTime = granted;
    // The larger value as the span keeps the ring from opening above full, and rules out a
    // division by zero: 15 left of a stated 0 runs as 15 of 15.
    turn_.Restart(*this, RunTurn(startTime + remainTime, std::max(maxTime, remainTime)));
}

Routine TimeGauge::RunTurn(double end, float maxTime) {
    ringRuns_ = true;
    SetShown(_goNormalTimer, true);
    _textSeconds->Show();
    int64 shown = -1;
    for (double left; (left = end - RealNow()) > 0; co_await NextFrame()) {
        _imageRing->SetShown(float(left / maxTime));
        _imageRing->SetTint(left <= kHurry ? hurryColor : calmColor);
        const int64 seconds = int64(engine::RoundToEven(left));  // as on the button above
        if (std::exchange(shown, seconds) != seconds) _textSeconds->SetNumber(seconds);
        // Told on each frame, so a chip granted in mid-turn changes the glow at once.
        ShowGlow(true, mTimeChipTotalTime > 0, left <= kHurry);
        if (left < kWarning) SetWarningSound(true);
    }
    ringRuns_ = false;
    _imageRing->SetShown(0);
    _textSeconds->SetNumber(0);
    if (mTimeChipTotalTime > 0) {
        SetTimeChipStartTime();
        // Enter stops turn_, the slot that this routine runs in, so it must be the last step.
        co_return Enter(eTimeChipState::Counting);
    }
    co_await RealSeconds(ANIMATOR_EVENT_END_WAIT_TIME);
    // A chip used during the wait enters Use, which leaves this routine running, so the state must
    // be checked before everything is cleared.
    if (state_ == eTimeChipState::None) Stop();
}

void TimeGauge::Stop() {
    turn_.Stop();
    chip_.Stop();
    state_ = eTimeChipState::None;
    ringRuns_ = caution_ = false;
    mTimeChipTotalTime = mTimeChipCountingNumber = 0;
    for (const Ref<Object>& part : {_goNormalTimer, _goTimeChipGauge, _goTimeChipWave, _goTimeChipDot,
                                    _goTimeChipNumber, _goTimeChipUsed})
        SetShown(part, false);
    if (_repeatColor) _repeatColor->StopRepeatAlpha();
    if (_disconnectGauge) _disconnectGauge->Stop();
    SetWarningSound(false);
    ShowGlow(false, false, false);
}

bool TimeGauge::IsShown() const {
    const auto shown = [](const Ref<Object>& part) { return part && part->ActiveInTree(); };
    return shown(_goNormalTimer) || shown(_goTimeChipGauge) ||
           (_disconnectGauge && _disconnectGauge->IsActive());
}

// Each table of a phone has a loop of its own.
void TimeGauge::SetWarningSound(bool on) {
    if (on && mIsMySeat && !warningSlot_) {
        // The slot is remembered because SetSeat may change the key before the loop is stopped.
        // Zero means silent, so repeated calls from RunTurn start one loop.
        warningSlot_ = app::ProcessRole::isMultiClient ? 1 : int(mGCKey);
        app::SoundManager::Instance()->PlayLoop(kWarningSound, warningSlot_);
    } else if (!on && warningSlot_) {
        const int index = std::exchange(warningSlot_, 0) - 1;
        if (const auto sounds = app::SoundManager::Instance())
            sounds->Stop(app::E_SOUND_CHANNEL::Loop, index);
    }
}

void TimeGauge::ShowGlow(bool isShow, bool isTimeChip, bool is5Sec) {
    if (mFxMyTurnEffect) mFxMyTurnEffect->Show(isShow, isTimeChip, is5Sec);
}

// --- Time chips

void TimeGauge::PlayTimeChip(int32 totalTime, int32 remainTime, bool isImmediateCall, bool isSetStartTime) {
    if (totalTime < 1 || remainTime < 1) return Stop();
    if (!IsActive()) return;
    mTimeChipTotalTime = totalTime;
    // Sets the start back by what is spent: 14 left of 20 puts it 6 seconds ago. A remainder above
    // the total counts as nothing spent.
    mTimeChipStartTime = RealNow() - std::max(totalTime - remainTime, 0);
    if (isImmediateCall) {
        if (isSetStartTime) SetTimeChipStartTime();
        return Enter(eTimeChipState::Counting, false);
    }
    SetShown(_goTimeChipUsed, false);  // its clip starts when it is shown
    SetShown(_goTimeChipUsed, true);
    ShowGlow(true, true, false);
    // The entry already playing goes on, and the new total set above is enough. From None a chip
    // plays that entry; from the other states the ring refills through Charging.
    if (state_ == eTimeChipState::Use) return;
    if (state_ == eTimeChipState::None) return Enter(eTimeChipState::Use);
    if (isSetStartTime) SetTimeChipStartTime();
    Enter(eTimeChipState::Charging);
}

void TimeGauge::SetTimeChipStartTime() {
    mTimeChipStartTime = RealNow();
    const TablePtr table = GetTableInfo(mGCKey);
    // Also kept in the table's record, from which UpdateUI later resumes the countdown.
    if (table && table->mTimeChipGaugeInfo.mIsSet) table->mTimeChipGaugeInfo.SetStartTime(mTimeChipStartTime);
}

void TimeGauge::Enter(eTimeChipState state, bool entryEffect) {
    state_ = state;
    SetCaution(false);
    // Use leaves the turn's ring running, since a chip may be used before the turn is over. The
    // other states end it.
    if (state == eTimeChipState::Use) return chip_.Restart(*this, RunUse());
    turn_.Stop();
    ringRuns_ = false;
    SetShown(_goNormalTimer, true);
    _imageRing->SetShown(0);
    _textSeconds->Hide();
    // RunUse and RunCharging get here from chip_ itself, so this restart replaces the caller,
    // which must do nothing afterwards.
    chip_.Restart(*this, state == eTimeChipState::Counting ? RunCounting(entryEffect) : RunCharging());
}

Routine TimeGauge::RunUse() {
    // With the turn over, the chip's seconds begin before the entry animation, which takes 0.8 of
    // them.
    if (!ringRuns_) SetTimeChipStartTime();
    const double start = RealNow();
    for (double part; (part = (RealNow() - start) / TIMECHIP_USE_ENTRY_TIME) < 1; co_await NextFrame())
        ShowChipRing(float(part));
    ShowChipRing(1);
    if (ringRuns_)
        state_ = eTimeChipState::None;
    else
        Enter(eTimeChipState::Counting);
}

Routine TimeGauge::RunCounting(bool entryEffect) {
    SetShown(_goTimeChipDot, true);
    if (entryEffect && _goTimeChipNumber) {
        _goTimeChipNumber->SetScale(1.6f);
        Animate(*_goTimeChipNumber, Tween::Scale(1), {.seconds = CHARGING_ANIM_TIME, .ease = Ease::OutBack});
    }
    TellMultiTableButton();
    for (double spent; (spent = RealNow() - mTimeChipStartTime) < mTimeChipTotalTime; co_await NextFrame()) {
        ShowChipRing(float(1 - spent / mTimeChipTotalTime));
        // Dropping the fraction of the time spent rounds the number up: with 20 in total, 0.8
        // spent shows 20 and 19.5 spent shows 1. The loop ends before 0 would show.
        ShowChipNumber(mTimeChipTotalTime - int32(spent));
        SetCaution(mTimeChipCountingNumber <= TIMECHIP_CAUTION_EFFECT_ACTIVETIME);
        ShowGlow(true, true, caution_);
    }
    for (const Ref<Object>& part : {_goTimeChipGauge, _goTimeChipDot, _goTimeChipNumber})
        SetShown(part, false);
    // Not None, so a further chip refills the ring through Charging instead of playing the entry
    // again.
    state_ = eTimeChipState::Enabled;
}

Routine TimeGauge::RunCharging() {
    const double start = RealNow();
    const float fill = _imageTimeChipRing->Shown();
    const int32 number = mTimeChipCountingNumber;
    for (float part; (part = float((RealNow() - start) / CHARGING_ANIM_TIME)) < 1; co_await NextFrame()) {
        // Refills from what is on display: from number 3 to a total of 20, halfway shows 11.
        ShowChipRing(std::lerp(fill, 1.f, part));
        ShowChipNumber(int32(std::lerp(float(number), float(mTimeChipTotalTime), part)));
    }
    Enter(eTimeChipState::Counting);
}

// The dot rides on the ring's end.
void TimeGauge::ShowChipRing(float fill) {
    SetShown(_goTimeChipGauge, true);
    _imageTimeChipRing->SetShown(fill);
    // A fill of 0.75 turns the dot by -90 degrees.
    if (_goTimeChipDot) _goTimeChipDot->SetRotation(-360 * (1 - fill));
}

void TimeGauge::ShowChipNumber(int32 number) {
    mTimeChipCountingNumber = number;
    SetShown(_goTimeChipNumber, true);
    _textTimeChip->SetNumber(number);
}

void TimeGauge::SetCaution(bool on) {
    _textTimeChip->SetColor(on ? hurryColor : Color{});
    // RunCounting calls this on each frame, so the wave and the pulse are touched on a change
    // alone, or the pulse would keep starting over.
    if (std::exchange(caution_, on) == on) return;
    SetShown(_goTimeChipWave, on);
    if (_repeatColor) _repeatColor->PlayRepeatAlpha(1, 0.6f, on ? 0.5f : 1, on ? kCautionPulse : Color{});
}

void TimeGauge::TellMultiTableButton() const {
    if (!mIsMySeat) return;
    const float spent = float(RealNow() - mTimeChipStartTime);
    if (const auto button = TableCommonFuction::GetMultiTableButton(mGCKey))
        button->SetTime(std::max(mTimeChipTotalTime - int32(spent), 0), spent);
}

}  // namespace table
