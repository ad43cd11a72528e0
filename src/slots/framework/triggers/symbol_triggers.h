#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

class ReelGroup;

// Calls operations by name when the symbol above shows a certain visual, and when it shows another one again:
//
//     <SymbolVisualTrigger visualType="Hit" trigger="Gallop" cancel="Rest"/>
class SymbolVisualTrigger : public engine::Component {
public:
    void OnShown() override;
    void OnHidden() override;
    bool CheckCondition(const Symbol& symbol) const;
    void Trigger() { GetObject().Perform(trigger); }
    void Cancel() { GetObject().Perform(cancel); }

private:
    void OnVisualActivation(Symbol& symbol, SymbolVisualType type, bool activation);

    SymbolVisualType visualType = SymbolVisualType::Hit;
    int32 visualIndex = 0;
    bool checkSubstitute = false;  // asks what is really shown, not what was asked for
    std::string trigger, cancel;
    engine::Ref<Symbol> symbol;
    bool triggered = false;
    EXPOSE(SymbolVisualTrigger, visualType, visualIndex, checkSubstitute, trigger, cancel, Trigger, Cancel)
};

// Tells when certain symbols have landed on a reel, one above the other.
class SymbolsAppearedTrigger : public engine::Component {
public:
    void OnFirstRun() override;
    void OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    static bool IsMainSymbolsIncludesTargetSymbols(const std::vector<std::string>& mainSymbols,
                                                   const std::vector<std::string>& targetSymbols);

    engine::Event<int32> onSymbolsAppeared;  // the reel

private:
    std::string targetSymbolChunk;  // their ids from the bottom up, with commas between them
    std::string appeared;           // an operation to call with the reel
    engine::Ref<ReelGroup> reelGroup;
    EXPOSE(SymbolsAppearedTrigger, targetSymbolChunk, appeared, reelGroup)
};

}  // namespace slots
