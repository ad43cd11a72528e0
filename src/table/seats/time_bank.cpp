/*
 * Runs a countdown from the real clock: Play sets the start and the span, and OnFixedFrame works
 * out the time left afresh on each step, so late steps cause no drift. A zero mRemainTime marks it
 * as idle. Refresh reloads it from a seat, and Stop resets the display and ends the warning loop.
 */
#include "table/seats/time_bank.h"

#include "app/palette.h"
#include "app/sound/sound_manager.h"
#include "app/text/durations.h"
#include "engine/data/numbers.h"
#include "net/packets/game/play.h"
#include "net/session/send.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/seats/seat_tools.h"

namespace table {

using packets::_e_time;

static constexpr int kBankWarningSound = 2;
static constexpr float kWarningSeconds = 10;

void TimeBank::Play(int64 gcKey, bool isMySeat, uint16 remainTime, double startTime, _e_time type) {
    if (remainTime == 0) return;
    if (const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
        gcKey != 0 && (!table || table->mIsShowdown))
        return;
    GetObject().SetActive(true);
    mGCKey = gcKey;
    mIsMySeat = isMySeat;
    mStartTime = startTime;
    mRemainTime = remainTime;
    mType = type;
    mLapseTime = 0;
    // Time already gone plus time left: started 5 seconds ago with 15 left gives 20, so the gauge
    // opens at 0.75.
    mMaxTime = float(RealNow() - startTime) + remainTime;
    shownSeconds_ = -1;
    _textLeftTime->SetNumber(remainTime);
}

void TimeBank::Refresh(const SeatPtr& seat) {
    if (!seat) return;
    if (seat->mTimeInfoType != _e_time::none && seat->mTimeCount > 0)
        return Play(seat->mGCKey, seat->mIsMySeat, seat->mTimeCount, RealNow() - mLapseTime,
                    seat->mTimeInfoType);
    seat->SetTime(0, 0, _e_time::none);
    Stop();
}

void TimeBank::Stop() {
    GetObject().SetActive(false);
    mRemainTime = 0;
    mIsMySeat = false;
    SetShown(_goDisconnected, false);
    _textLeftTime->Set("00:00");
    if (std::exchange(mIsPlaySound, false))
        app::SoundManager::Instance()->Stop(app::E_SOUND_CHANNEL::Loop, int(mGCKey) - 1);
}

void TimeBank::OnFixedFrame() {
    if (mRemainTime == 0) return;
    mLapseTime = float(RealNow() - mStartTime);
    const float left = mMaxTime - mLapseTime;
    if (mIsMySeat && left < kWarningSeconds && !std::exchange(mIsPlaySound, true))
        app::SoundManager::Instance()->PlayLoop(kBankWarningSound, int(mGCKey));
    UpdateGauge();

    const int32 seconds = int32(engine::RoundToEven(left));
    // Rounding keeps -0.5 at 0, so the end comes just over half a second after zero. Stop clears
    // mIsMySeat and mRemainTime, so the request must go first and goes once.
    if (seconds < 0) {
        if (mIsMySeat) session::SendTo(mGCKey, packets::P_Timeout_REQ{});
        return Stop();
    }
    if (std::exchange(shownSeconds_, seconds) != seconds)
        _textLeftTime->Set(app::GetTimeStringMinute(seconds, false));
}

void TimeBank::UpdateGauge() {
    const float fill = mMaxTime > 0 ? 1 - std::clamp(mLapseTime / mMaxTime, 0.f, 1.f) : 1;
    if (_radialSlider)
        _radialSlider->SetValue(fill);
    else
        _imageGauge->SetShown(fill);
    if (!_useGaugeColor) return;
    // With a span of 20 seconds, yellow holds above 8.4, orange down to 2.4, then red.
    const bool red = mType == _e_time::turnLockWaitTime || fill <= 0.12f;
    _imageGauge->SetTint(red            ? app::TIME_GAUGE_COLOR_RED
                         : fill > 0.42f ? app::TIME_GAUGE_COLOR_YELLOW
                                        : app::TIME_GAUGE_COLOR_ORANGE);
}

}  // namespace table
