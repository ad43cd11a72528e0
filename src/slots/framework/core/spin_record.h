#pragma once

#include <deque>

#include "engine/core/event.h"
#include "engine/core/ref.h"
#include "net/packets/core/types.h"
#include "slots/framework/base/types.h"

namespace slots {

class MachineBase;
class SlotMachineInfo;
struct MachineEvents;

// Statistics of the spins of one machine, for the developer: nothing in play depends on them.
class SpinRecord : public engine::Tracked {
public:
    __extension__ using Total = __int128;  // the sum of any amounts that a session can bring together

    enum class SpinType { None, Base, Free, Link, Respin };
    struct SpinRecordHistory {
        SpinType spinType = SpinType::None;
        int64 win = 0;
        int64 coins = 0;  // how far the balance has moved since the record began
    };
    static constexpr int32 MAX_HISTORY = 300;

    explicit SpinRecord(MachineBase& machine);
    SpinRecord(MachineEvents& events, const SlotMachineInfo& info);

    void UpdateWin();  // once for each result, when it is final
    void Reset();      // all but the running balance
    int32 GetHistoryCount() const { return int32(spinRecordHistories.size()); }
    SpinRecordHistory GetHistory(int32 index) const;  // 0 is the newest; empty for what isn't there

    float CurrentRTP() const { return Ratio(TotalWin * 100, TotalBet); }  // percent
    Total TotalBetAverage() const { return Average(TotalBet, BaseSpinCount); }
    Total TotalWinAverage() const { return Average(TotalWin, TotalSpinCount); }
    Total BaseWinAverage() const { return Average(BaseWin, BaseSpinCount); }
    Total FreeWinAverage() const { return Average(FreeWin, FreeSpinCount); }
    Total LinkWinAverage() const { return Average(LinkWin, LinkSpinCount); }
    Total RespinWinAverage() const { return Average(RespinWin, RespinCount); }
    float FreeSpinCountAverage() const { return Ratio(FreeSpinCount, FreeTriggerCount); }  // of a feature
    float LinkSpinCountAverage() const { return Ratio(LinkSpinCount, LinkTriggerCount); }

    engine::Event<> OnUpdate;
    int64 CoinsAtStartOfRecording = 0;
    float TargetRTP = 0;  // as the server says
    int32 TotalSpinCount = 0;
    Total TotalBet = 0, TotalWin = 0;
    int32 BaseSpinCount = 0;  // paid ones
    Total BaseWin = 0;
    int32 FreeTriggerCount = 0, FreeSpinCount = 0;
    Total FreeWin = 0;
    int32 LinkTriggerCount = 0, LinkSpinCount = 0;
    Total LinkWin = 0;
    int32 RespinCount = 0;
    Total RespinWin = 0;

private:
    static Total Average(Total sum, int32 count) { return count > 0 ? sum / count : 0; }
    static float Ratio(Total sum, Total count);  // to two decimals, halves to even; 0 without a count
    void OnPayCoins(int64 cost);
    SpinType Classify() const;
    void Count(SpinType type, int64 win);

    const SlotMachineInfo& info;
    std::deque<SpinRecordHistory> spinRecordHistories;
    int64 coins = 0;
};

}  // namespace slots
