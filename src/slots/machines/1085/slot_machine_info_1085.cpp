/*
 * Turns the server's values into quick hits and the state of the pick game. Entry, spin and pick
 * pass their extras to the same UpdatePickGame after the base has taken its part, so the cards are
 * built anew from whichever answer came last. Values that don't fit together close the game and
 * raise IsPickGameBroken instead, which the machine reads to report the error.
 */
#include "slots/machines/1085/slot_machine_info_1085.h"

#include <algorithm>

#include "engine/data/random.h"
#include "slots/framework/info/extras.h"

namespace slots::machine1085 {
namespace {

constexpr int32 kDifferentWin = 1, kQuickHitWin = 2;  // features of wins

// The extras of entry, spin and pick alike. sandbox/slots/machines/1085 has the same table.
constexpr int32 kServerCards = 9, kCards = 12;
constexpr Extra kIsOpen{.index = 0};
// A run takes count values from its index on: the symbols lie at 1 to 9, the multiples at 10 to
// 18, the positions at 24 to 32.
constexpr Extra kSymbols{.index = 1, .count = kServerCards};
constexpr Extra kMultiples{.index = 10, .count = kServerCards};
constexpr Extra kEnd{.index = 19};
constexpr Extra kOpened{.index = 20};
constexpr Extra kWinCoins{.index = 22};
constexpr Extra kPositions{.index = 24, .count = kServerCards};  // from 1 on; 0 for cards that are closed
constexpr Extra kBlueSevenJackpot{.index = 33};                  // after a pick; 0: as before

bool IsSeven(const std::string& symbol) { return symbol == "8" || symbol == "9"; }

}  // namespace

void SlotMachineInfo1085::SetData(const EnterData& enterData) {
    SlotMachineInfo::SetData(enterData);
    UpdatePickGame(enterData.extras);
}

void SlotMachineInfo1085::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn,
                                  int32 reelRow, bool includeFeature) {
    SlotMachineInfo::SetData(spinData, machineCount, reelColumn, reelRow, includeFeature);
    UdpateQuickHit();
    UpdatePickGame(spinData.extras);
}

void SlotMachineInfo1085::Update(const SpecialData& specialData) {
    SlotMachineInfo::Update(specialData);
    UpdatePickGame(specialData.extras);
    const int64 jackpot = ExtrasReader(specialData.extras).Get(kBlueSevenJackpot);
    if (jackpot > 0 && !finalJackpotCoins.empty()) finalJackpotCoins.front() = jackpot;
}

// Red and blue sevens come last, and as one where both are there.
void SlotMachineInfo1085::UdpateQuickHit() {
    IsDifferentQuickHit = GetSpinResult().GetFeatureWinInfo(kDifferentWin);
    QuickHitInfoList.clear();
    std::vector<QuickHitInfo> sevens;
    for (const WinInfo* win : GetSpinResult().GetFeatureWinInfoList(kQuickHitWin))
        for (const auto& [symbol, count] : win->hitSymbolIdList)
            (IsSeven(symbol) ? sevens : QuickHitInfoList).push_back({symbol, count});
    if (sevens.empty()) return;
    // A single kind of seven keeps its own id, as the loop doesn't run then. Three of "8" and four
    // of "9" become seven of kAnySeven.
    for (size_t i = 1; i < sevens.size(); ++i) {
        sevens.front().symbolID = kAnySeven;
        sevens.front().count += sevens[i].count;
    }
    QuickHitInfoList.push_back(sevens.front());
}

void SlotMachineInfo1085::UpdatePickGame(const std::vector<int64>& values) {
    const ExtrasReader extras(values);
    IsPickGameTrigger = extras.Get(kIsOpen) == 1;
    IsPickGameBroken = false;
    if (!values.empty()) PickGameInfoList.clear();
    if (!IsPickGameTrigger) return;

    const int64 end = extras.Get(kEnd), opened = extras.Get(kOpened);
    // The end must be one of the server's cards, and no more cards may be open than lead up to it:
    // with the end at index 4, five at most.
    if (!extras.Has(kPositions) || end < 0 || end >= kServerCards || opened < 0 || opened > end + 1) {
        engine::LogWarning("The pick game of machine {} has {} values, its end at {} and {} open cards", ID,
                           values.size(), end, opened);
        // With the flag down LatestCard gives null, so the fields below, which still hold older
        // values, are not taken for an open card.
        IsPickGameTrigger = false;
        IsPickGameBroken = true;
        return;
    }
    PickGameEndIndex = int32(end);
    // A count becomes an index: 3 open cards give 2, and none gives -1.
    CurrentPickGameOpenIndex = int32(opened) - 1;
    PickGameHitSymbolId = std::to_string(extras.Get(kSymbols, PickGameEndIndex));
    PickGameWinCoin = extras.Get(kWinCoins);

    // Three cards are drawn from these without repeats. The winning symbol is left out, so they
    // can't show more of it; even when it is one of the four, three remain and the draw doesn't
    // run dry.
    std::vector<std::string> others{"6", "7", "8", "9"};
    std::erase(others, PickGameHitSymbolId);
    for (int32 i = 0; i < kCards; ++i) {
        PickGameInfo& card = PickGameInfoList.emplace_back();
        card.isEnd = i == PickGameEndIndex;
        if (i < kServerCards) {
            card.symbolID = std::to_string(extras.Get(kSymbols, i));
            card.isMultiple = extras.IsOn(kMultiples, i);
            // Positions come from 1 on: 1 becomes 0, 12 becomes 11, and 0 becomes -1 for a closed
            // card.
            card.pos = int32(std::clamp<int64>(extras.Get(kPositions, i), 0, kCards)) - 1;
        } else {
            const auto drawn = others.begin() + engine::RandomInteger(0, int64(others.size()));
            card.symbolID = *drawn;
            others.erase(drawn);
        }
    }
}

const PickGameInfo* SlotMachineInfo1085::LatestCard() const {
    // An index of -1 turns into a huge number here, so the one comparison with the size also
    // covers the case that no card is open.
    const size_t index = size_t(CurrentPickGameOpenIndex);
    return IsPickGameTrigger && index < PickGameInfoList.size() ? &PickGameInfoList[index] : nullptr;
}

}  // namespace slots::machine1085
