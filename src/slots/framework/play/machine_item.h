#pragma once

#include <functional>
#include <string>
#include <vector>

#include "slots/framework/core/find.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

class BaseReel;
class DimPanel;
class PaylinesHelper;
class ReelGroupHelper;
class ReelStripHelper;
class SlotMachineInfo;
class SpinResult;
struct WinInfo;

// One of the grids of a machine: its reels, their lines and the panel that darkens them. Most machines have
// one.
class MachineItem : public GridRoot {
public:
    MachineItem();
    ~MachineItem() override;

    void Setup(const SlotMachineInfo& machine);
    void SetupPaylines(const SlotMachineInfo& machine);
    engine::Ref<ReelGroup> GetReelGroup() const {
        return overrideReelGroup ? overrideReelGroup : baseReelGroup;
    }
    void SetOverrideReelGroup(engine::Ref<ReelGroup> group, bool setActive);
    void ClearOverrideReelGroup(bool setActive);
    ReelGroupHelper& GroupHelper() const { return *groupHelper; }
    ReelStripHelper& StripHelper() const { return *stripHelper; }

    void Sleep() { sleeping = true; }  // leaves it out of what the group does
    void WakeUp() { sleeping = false; }
    void WakeIn(ReelMode mode);  // if the layout names the modes in which it plays
    bool IsSleeping() const { return sleeping; }
    void ClearLines();
    void DrawLine(const WinInfo& win, PaylineIgnoreType ignore, bool clearOthers);
    void DrawAllLines(const SpinResult& result, PaylineIgnoreType ignore, int32 awakeIndex);
    // What it tells of lines; the same one as long as the item lives.
    slots::PaylinesHelper& PaylinesHelper() const { return *linesHelper; }
    void ShowDimPanel();
    void HideDimPanel();

    void SaveSymbols(bool includeStickySymbol, bool includeValues);
    bool HasSavedSymbols() const { return !savedSymbols.empty(); }
    void LoadSymbols();
    void DrawSymbols(const std::vector<int32>& ids);  // any of these on each cell
    // The server's grids: row by row, from the top.
    void ChangeSymbols(const std::vector<int32>& syms);
    bool Fits(const std::vector<int32>& syms) const;  // has a symbol for each cell
    // The ids of each reel from the top, or nothing for a grid that doesn't fit.
    std::vector<std::vector<std::string>> Columns(const std::vector<int32>& syms) const;

    int32 index = 0;
    engine::Ref<ReelGroup> baseReelGroup;

private:
    void ShowOverride(bool shown);
    void BuildCommonEffects(ReelGroup& reels);
    engine::Ref<DimPanel> SetupDimPannel();  // of the present grid
    void ForEachCell(const std::function<void(BaseReel&, int32 row)>& call) const;

    std::vector<ReelMode> modes;  // in which it plays and is seen; none: its machine wakes it
    engine::Ref<ReelGroup> overrideReelGroup;
    bool reelGroupAutoSetup = true, dimPanelAutoSetup = true, sleeping = false;
    std::unique_ptr<ReelGroupHelper> groupHelper;
    std::unique_ptr<ReelStripHelper> stripHelper;
    std::unique_ptr<slots::PaylinesHelper> linesHelper;
    std::vector<int32> savedSymbols;
    std::vector<std::string> savedSymbolValues;
    EXPOSE(MachineItem, index, modes, baseReelGroup, reelGroupAutoSetup, dimPanelAutoSetup)
};

}  // namespace slots
