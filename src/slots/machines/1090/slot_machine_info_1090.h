#pragma once

#include <array>
#include <map>
#include <string>

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1090 {

// Of a wild, by its multiplier.
ENUM(WildGrade, int, Low = 1, Middle = 5, High = 25)
WildGrade GetWildGrade(int32 wildMultiple);

// What the wild with that id multiplies by; 0 for other symbols.
int32 GetMultiple(const std::string& symbolID);

// The server counts respins as a link; here they are respins, played on the machine's own reels.
class SlotMachineInfo1090 : public SlotMachineInfo {
public:
    static constexpr size_t WILD_REEL_COUNT = 3;  // reels 1 to 3, at places 0 to 2

    using SlotMachineInfo::SetData;
    using SlotMachineInfo::SlotMachineInfo;

    void SetData(const EnterData& enterData) override;
    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override;
    void SetRespin(bool respinStart, int32 respinCount) override;
    void SetTotalWin(int64 coins, int64 pearls, int64 tickets) override;

    // The result is one of the feature, not the one that began it.
    bool IsRespinSpin() const { return (IsRespin && !IsRespinStart) || IsRespinEnd; }
    bool IsFreespinSpin() const { return InFreespins(); }

    int32 RespinRemainingCount = 0;
    std::map<int32, std::string> RespinWildSymbols() const;  // by the server's cells

    std::array<bool, WILD_REEL_COUNT> isInitWildReels{};       // they are wild
    std::array<bool, WILD_REEL_COUNT> isFirstInitWildReels{};  // since this result
    std::array<int32, WILD_REEL_COUNT> wildMultipleByReels{};
    void ClearIsInitWildReels() { isInitWildReels = {}; }

private:
    bool IsWildReel(size_t place) const;
    void SetupWildReels();
    void ShowInitWildReelSyms(size_t place);
};

}  // namespace slots::machine1090
