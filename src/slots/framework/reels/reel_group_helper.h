#pragma once

#include <functional>
#include <string>
#include <vector>

#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol_visual_type.h"

namespace slots {

class SpinResult;
struct WinInfo;

// Does one thing to all reels of a group, or to all visible symbols. Where a sticky symbol lies on a cell,
// `includeStickySymbol` chooses it in place of the one below.
class ReelGroupHelper {
public:
    explicit ReelGroupHelper(engine::Ref<ReelGroup> group) : reelGroup(std::move(group)) {}
    void SetReelGroup(engine::Ref<ReelGroup> group) { reelGroup = std::move(group); }

    // --- Wins. Those of an ignored feature light nothing. Index -1 is the one that the first symbol shows.
    void HitSymbols(const WinInfo& winInfo, PaylineIgnoreType ignore, SymbolVisualType visualType,
                    int32 visualIndex, bool includeStickySymbol, bool disableOtherSymbols);
    void HitAllSymbols(const SpinResult& spinResult, PaylineIgnoreType ignore, SymbolVisualType visualType,
                       int32 visualIndex, bool includeStickySymbol, bool disableOtherSymbols);
    void HitAllSymbols(int32 machineIndex, const SpinResult& spinResult, PaylineIgnoreType ignore,
                       SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol,
                       bool disableOtherSymbols);
    // Answers the highest row that was hit, or -1.
    int32 HitSymbol(int32 reelIndex, const std::string& symbolId, int32 visualIndex, bool includeStickySymbol,
                    bool disableOtherSymbols);
    void HitScatterSymbols(int32 visualIndex, bool includeStickySymbol);
    void HitScatterSymbols(int32 mainSymbolIndex, int32 visualIndex,
                           bool includeStickySymbol);  // of that row
    void HitLinkSymbols(int32 visualIndex, bool includeStickySymbol);
    void HitJackpotSymbols(int32 visualIndex, bool includeStickySymbol);

    bool IsAnySymbolLit() const;
    void LightenDisabledSymbols();

    // --- Looks. Symbols that show one of `exceptTypes` keep it.
    void SetVisualAllSymbols(SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol);
    void SetVisualAllSymbols(SymbolVisualType visualType, const std::vector<SymbolVisualType>& exceptTypes,
                             int32 visualIndex, bool includeStickySymbol);
    void SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol);
    void SetVisualSymbolsAtReelIndex(int32 reelIndex, SymbolVisualType visualType, int32 visualIndex,
                                     bool includeStickySymbol);
    void SetVisualSymbolsByID(const std::string& symbolID, SymbolVisualType visualType, int32 visualIndex,
                              bool includeStickySymbol, bool ignoreSameVisualType);
    void SetAllSubstituteVisualSymbols(SymbolVisualInfo target, SymbolVisualInfo visual);
    void RemoveAllSubstituteVisualSymbols();

    // --- Reels
    void RemoveAllStickySymbols();
    int32 GetCountBySymbolID(const std::string& symbolID, bool includeStickySymbol) const;
    void ChangeSymbolsWithCurrentReelStripIndex();  // after the strips changed below resting reels
    void SetTimeRateAll(float rate);
    void SetKeepSpinning(bool isOn);
    void SetForceStop(bool isOn);

    engine::Ref<ReelGroup> reelGroup;

private:
    void ForEachReel(const std::function<void(BaseReel&)>& call) const;
    void ForEachMainSymbol(bool includeStickySymbol,
                           const std::function<void(Symbol&, int32 row)>& call) const;
    void Hit(bool Symbol::*kind, int32 visualIndex, bool includeStickySymbol, int32 onlyRow = -1);
    void Disable(bool includeStickySymbol);
};

}  // namespace slots
