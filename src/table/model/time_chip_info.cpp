/*
 * Keeps a count of time chips and the running time of a seat's chips, each stamped with the real
 * time so that a reader can work out what is left without further updates. Changes are emitted as
 * events without data, and only once a record is set.
 */
#include "table/model/time_chip_info.h"

#include "app/delegate_manager.h"
#include "app/real_time.h"
#include "studio/debug.h"

namespace table {

using app::DelegateManager;
using app::eDelegateEnum;
using app::QNRealTime;

void TimeChipInfo::Init(packets::_e_time_chip_type type, int32 maxCount, int32 curCount,
                        int32 chargingRemainTime) {
    mType = type;
    mMaxCount = maxCount;
    // Has to come before SetCount, which refuses a record that isn't set and would announce
    // nothing.
    mIsSet = true;
    SetCount(curCount, chargingRemainTime);
}

void TimeChipInfo::SetCount(int32 curCount, int32 chargingRemainTime) {
    if (!mIsSet) return studio::QNDebug::LogErr("TimeChipInfo", "Not initialized TimeChipInfo");
    mCurCount = curCount;
    mChargingRemainTime = chargingRemainTime;
    // The remaining seconds hold for this moment, so both are renewed together.
    mChargingStartTime = QNRealTime::time();
    Announce();
}

void TimeChipInfo::Announce() const {
    if (mIsSet) DelegateManager::Instance()->Emit(eDelegateEnum::UpdateTimeChipInfo);
}

// The start is dated back by the time already used: with 30 seconds in total and 20 left at time
// 100, it is 100 - (30 - 20) = 90.
void TimeChipGaugeInfo::Set(int32 seatId, int32 totalTime, int32 remainTime, bool isImmediate,
                            bool ignoreCallback) {
    *this = {.mSeatId = seatId,
             .mTotalTime = totalTime,
             .mRemainTime = remainTime,
             .mStartTime = QNRealTime::time() - (double(totalTime) - remainTime),
             .mIsImmediate = isImmediate,
             .mIsSet = true};
    if (!ignoreCallback) Announce();
}

void TimeChipGaugeInfo::SetStartTime(double startTime) {
    mStartTime = startTime == 0 ? QNRealTime::time() : startTime;
}

void TimeChipGaugeInfo::Announce() const {
    if (mIsSet) DelegateManager::Instance()->Emit(eDelegateEnum::UpdateTimeChipGaugeInfo);
}

}  // namespace table
