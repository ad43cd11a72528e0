#pragma once

#include <map>
#include <string>
#include <vector>

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_strip_helper.h"

namespace slots {

class ReelGroup;
class MachineWins;

// Makes neighbouring reels one big reel for a while: they spin as one, over one strip, and each symbol covers
// as many rows as there are reels. The first reel has the pictures, the cells that they cover have the null
// symbol.
//
//     maker.SetNullSymbol("0").SetReelStrip(ids).SetBigSymbolIDMap(bigOnes).StartBigSymbol(1, 3);
class BigSymbolReelMaker : public engine::Tracked {
public:
    BigSymbolReelMaker(MachineWins& slotMachine, ReelGroup& reelGroup);

    BigSymbolReelMaker& SetNullSymbol(const std::string& symbolID);
    BigSymbolReelMaker& SetReelStrip(const std::vector<std::string>& symbolIDs);
    BigSymbolReelMaker& SetBigSymbolIDMap(const std::map<std::string, std::string>& source);
    BigSymbolReelMaker& StartBigSymbol(int32 start, int32 size);
    // Smoothly: a big symbol that the reels' upper edge cuts is completed first.
    BigSymbolReelMaker& StopBigSymbol(bool smooth = false);
    bool IsActivated() const { return startIndex >= 0 && symbolSize > 0; }
    bool IsBigSymbol(const std::string& symbolID) const;

private:
    void OnMachineState(const std::string& state);
    void OnStopSpin();
    void OnReelState(int32 index, ReelState state, BaseReel& reel);
    void SetVisualDelegates();
    int32 MissingRows() const;
    const std::string& NullOr(const std::string& id) const {
        return nullSymbolID.empty() ? id : nullSymbolID;
    }

    engine::Ref<MachineWins> slotMachine;
    engine::Ref<ReelGroup> reelGroup;
    std::string nullSymbolID;
    std::map<std::string, std::string> bigSymbolIDMap;
    std::vector<int32> syncReelIndices;
    int32 addedConsecutiveCount = 0;  // of the first reel's present symbol
    ReelStrip bigReelStrip;
    ReelStripHelper reelStripHelper;
    int32 startIndex = 0, symbolSize = 0;
    std::vector<engine::Ref<Symbol>> visualChangedSymbolList;
};

}  // namespace slots
