#pragma once

#include "slots/framework/info/slot_machine_info.h"
#include "slots/machines/1071/values.h"

namespace slots::machine1071 {

// Holds back what a run of respins wins, until the last one.
class SlotMachineInfo1071 : public SlotMachineInfo {
public:
    using SlotMachineInfo::SlotMachineInfo;

    void SetTotalWin(int64 coinsWon, int64 pearls, int64 tickets) override;
    void SetTotalWinCoin(int64 coin);
    void AddTotalWInCoin(int64 coin);

    int64 Value(const Extra& extra, int32 place = 0) const { return ExtrasReader(extras).Get(extra, place); }
    int64 RunWin() const { return runWin; }
    bool StartsRun() const { return IsRespin && IsRespinStart; }
    bool IsInRun() const { return IsRespin && !IsRespinStart; }  // the cans stand still

private:
    int64 runWin = 0;  // so far
};

}  // namespace slots::machine1071
