#pragma once

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1085 {

// So many cells show that symbol, wherever they are.
struct QuickHitInfo {
    std::string symbolID;  // kAnySeven: red and blue ones together
    int32 count = 0;
    friend bool operator==(const QuickHitInfo&, const QuickHitInfo&) = default;
};
constexpr char kAnySeven[] = "100";

// A card of the pick game.
struct PickGameInfo {
    std::string symbolID;
    bool isMultiple = false;  // doubles its symbol's jackpot
    bool isEnd = false;       // completes three of a kind
    int32 pos = -1;           // on the board; -1: not there yet
    friend bool operator==(const PickGameInfo&, const PickGameInfo&) = default;
};

// What a spin has hit, and the state of the pick game.
class SlotMachineInfo1085 : public SlotMachineInfo {
public:
    using SlotMachineInfo::SlotMachineInfo;

    void SetData(const EnterData& enterData) override;
    void SetData(const BetData& betData) override { SlotMachineInfo::SetData(betData); }
    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override;
    void Update(const ChoiceData& choiceData) override { SlotMachineInfo::Update(choiceData); }
    void Update(const SpecialData& specialData) override;

    bool IsAnyQuickHit() const { return !QuickHitInfoList.empty(); }
    const PickGameInfo* LatestCard() const;  // that was opened; null for none

    std::vector<QuickHitInfo> QuickHitInfoList;  // in the order in which they are shown
    bool IsDifferentQuickHit = false;            // all reels show different symbols

    bool IsPickGameTrigger = false;  // a pick game is open
    bool IsPickGameBroken = false;   // it should be, but its values make no sense
    // All cards in the order in which they open. The server knows those that can be opened before the end;
    // the others are only for show.
    std::vector<PickGameInfo> PickGameInfoList;
    int32 PickGameEndIndex = 0;           // in that order
    int32 CurrentPickGameOpenIndex = -1;  // likewise; -1: none is open
    std::string PickGameHitSymbolId;
    int64 PickGameWinCoin = 0;

private:
    void UdpateQuickHit();
    void UpdatePickGame(const std::vector<int64>& values);
};

}  // namespace slots::machine1085
