#pragma once

#include <map>

#include "slots/framework/converters/long_symbols.h"
#include "slots/framework/reels/reel_strip_helper.h"

namespace slots {

// Shows long symbols on the reels of its group: on strips that know nothing of them, in results, and after
// the spin. While a reel slows down, it first lets the long symbol that comes in pass as a whole.
class LongSymbolConverter : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { reelStripHelper.ClearConvertReplacetID(); }

    engine::Event<BaseReel&> OnStateEnd;  // a reel that slows down knows how much it passes

private:
    bool IsFrozen() const { return freezeOnDisable && !GetObject().ActiveInTree(); }
    void OnMachineState(const std::string& state);
    void ConvertStrips();
    void OnReelStateStart(int32 index, ReelState state, BaseReel& reel);
    void OnReelStateEnd(int32 index, ReelState state, BaseReel& reel);

    std::string longSymbolID, emptySymbolID;
    int32 symbolHeight = 1;
    IndexList reelIndexes;
    std::vector<SubstituteVisual> substituteVisualInfos;
    bool initializeWhenEnter = true;
    bool useVariableSymbols = false;
    bool useVisualDelegate = true;
    bool freezeOnDisable = false;  // does nothing while its object is hidden

    engine::Ref<MachineWins> slotMachine;
    engine::Ref<ReelGroup> reelGroup;
    ReelStripHelper reelStripHelper;
    LongSymbols symbols;
    std::map<int32, int32> needEmptyCount;  // cells that each reel passes
    EXPOSE(LongSymbolConverter, longSymbolID, emptySymbolID, symbolHeight, reelIndexes, substituteVisualInfos,
           initializeWhenEnter, useVariableSymbols, useVisualDelegate, freezeOnDisable)
};

}  // namespace slots
