#pragma once

#include "slots/framework/converters/long_symbols.h"
#include "slots/framework/converters/symbol_runs.h"

namespace slots {

// Long: a head and empty cells. Stack: one id in several cells. Group: ids of one set in several cells.
ENUM(ConvertType, int, Long = 0, Stack = 1, Group = 2, None = 3)

// Never lets the reels of its group cut a long symbol, a stack or a run of ids, where their strips are
// changed in the middle of a spin and where they slow down onto their stops. It can also keep blank cells
// between symbols.
class ReelConverter : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void SetCustomDelegateTrigger();  // as after a spin, less what LongSymbolCondition leaves out
    void RemoveDelegateTrigger() { symbols.TakeVisuals(); }

    LongSymbols::Condition LongSymbolCondition;

private:
    bool IsFrozen() const { return freezeOnDisable && !GetObject().ActiveInTree(); }
    bool IsLong() const { return convertType == ConvertType::Long; }
    bool IsBlankID(const std::string& id) const { return id == blankSymbolID; }
    int32 GroupOf(const std::string& id) const;  // -1: no part of anything
    int32 NeededAtTop(const BaseReel& reel) const;
    void ReplaceWithRandom(BaseReel& reel, int32 index) const;

    void OnMachineState(const std::string& state);
    void ConvertStrips();
    void OnJumpReelStrip(BaseReel& reel);
    void OnReelState(int32 index, ReelState state, BaseReel& reel);
    void OnSlowdown(int32 index, BaseReel& reel);
    void ClearCutRun(BaseReel& reel) const;
    bool LeadIn(BaseReel& reel, int32 window, int32& pass) const;

    ConvertType convertType = ConvertType::None;
    std::string longSymbolID, emptySymbolID, stackSymbolID;
    IdGroups groupingSymbolIDs;
    IndexList reelIndexes;
    int32 count = 1;   // cells of one long symbol, stack or run
    IdList randomIds;  // in place of what is cut
    bool isBlank = false;
    std::string blankSymbolID;
    std::vector<SubstituteVisual> substituteVisualInfos;
    bool useVisualDelegate = false, initializeWhenEnter = true, freezeOnDisable = true;

    engine::Ref<MachineWins> slotMachine;
    engine::Ref<ReelGroup> reelGroup;
    ReelStripHelper* reelStripHelper = nullptr;  // the machine's own
    LongSymbols symbols;
    SymbolRuns runs{[this](const std::string& id) { return GroupOf(id); }, [this](int32) { return count; }};
    bool isInitialized = false;
    EXPOSE(ReelConverter, convertType, longSymbolID, emptySymbolID, stackSymbolID, groupingSymbolIDs,
           reelIndexes, count, randomIds, isBlank, blankSymbolID, substituteVisualInfos, useVisualDelegate,
           initializeWhenEnter, freezeOnDisable, SetCustomDelegateTrigger, RemoveDelegateTrigger)
};

}  // namespace slots
