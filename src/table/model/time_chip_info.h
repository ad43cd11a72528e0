// Time chips buy extra seconds for a turn. Both records announce their changes through the DelegateManager.
#pragma once

#include "net/packets/game/jackpots.h"
#include "table/model/types.h"

namespace table {

// The player's time chips at one table. Announces UpdateTimeChipInfo.
struct TimeChipInfo {
    packets::_e_time_chip_type mType{};
    int32 mCurCount = 0;
    int32 mMaxCount = 0;
    int32 mChargingRemainTime = 0;  // seconds until the next chip, at mChargingStartTime
    double mChargingStartTime = 0;  // real time
    bool mIsSet = false;

    void Init(packets::_e_time_chip_type type, int32 maxCount, int32 curCount, int32 chargingRemainTime);
    void SetCount(int32 curCount, int32 chargingRemainTime);  // only after Init
    void Clear() { *this = {}; }
    void Announce() const;
};

// The time that one seat's chips have bought. Announces UpdateTimeChipGaugeInfo.
struct TimeChipGaugeInfo {
    int32 mSeatId = 0;  // real seat index
    int32 mTotalTime = 0;
    int32 mRemainTime = 0;
    double mStartTime = 0;  // the real time at which all of mTotalTime was left
    bool mIsImmediate = false;
    bool mIsSet = false;

    void Set(int32 seatId, int32 totalTime, int32 remainTime, bool isImmediate, bool ignoreCallback);
    void SetStartTime(double startTime);  // 0 means now
    void Clear() { *this = {.mIsImmediate = mIsImmediate}; }
    void Announce() const;
};

}  // namespace table
