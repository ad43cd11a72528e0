#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "slots/framework/core/machine_base.h"
#include "slots/framework/play/machine_item.h"
#include "slots/framework/play/machine_item_group.h"

namespace slots {

class TumblingReelController;

// The machine's grids: the modes in which they play, their strips, and the symbols on them.
class MachineReels : public MachineBase {
public:
    MachineItemGroup& MachineGroup() const { return *machineGroup; }
    MachineItem& MainMachine() const { return machineGroup->MainItem(); }
    bool FastSpin() const { return fastSpin; }
    void SetFastSpin(bool isOn);
    bool IsForceStop() const { return isForceStop; }
    bool IsTumblingReelGroupActive() const;  // the main reels tumble
    engine::Ref<TumblingReelController> GetTumblingReelGroups(const ReelGroup& group) const;

protected:
    // --- Modes
    void SetReelMode(ReelMode mode);
    static ReelMode CalculateReelMode(bool isFreeSpin, bool isLinkRespin, bool isRespin);
    virtual void OnReelModeChanged(ReelMode /*mode*/) {}
    virtual void DispatchChangeReelMode(ReelMode mode) { OnChangeReelMode.Raise(mode); }

    // --- Strips
    virtual void ReelStripJumpToStartIndex(const EnterData& enterData);
    virtual engine::Routine ChangeReels();
    virtual void UpdateEnableReelGroupList();
    void TryChangeReelStrip(BaseReel& reel);
    void UpdateVariableSymbols(ReelGroup& group);
    void CreateReelStopInfo();
    virtual void DispatchReelStripChanged() { OnReelStripChanged.Raise(); }

    // --- Which reels of an awake machine item spin; an empty list is all of them
    void SetSpinReelIndexAt(int32 item, std::vector<int32> reels) {
        spinReelIndexList[size_t(item)] = std::move(reels);
    }
    void SetSpinReelIndex(std::vector<int32> reels) { SetSpinReelIndexAt(0, std::move(reels)); }
    void ResetSpinReelIndexAll();

    // --- Symbols, as they lay before free games
    virtual void SaveSymbols(bool includeStickySymbol);
    virtual void LoadSymbols();
    void RestoreReelsBeforeFreeGames();
    virtual void ShowDimPanel();
    virtual void HideDimPanel();
    void ResetReelsLook();
    // For a machine that waits for its player: nothing is dark unless a win is lit.
    void RestBoard();
    // Until no visible symbol of the main reels plays that animation any more.
    engine::Routine WaitForEndOfSymbolsSkeletonAnimation(std::string animationName, int32 track,
                                                         std::optional<int32> reelColumn = {});

    void SetupMachineItems();
    void SetupTumblingReelGroups();
    ReelMode ModeOnEnter() const;
    void SetIsForceStop(bool isOn);

    std::vector<engine::Ref<MachineItem>> machineItems;
    std::unique_ptr<MachineItemGroup> machineGroup;
    std::vector<engine::Ref<ReelGroup>> enableReelGroupList;
    std::vector<std::vector<int32>> spinReelIndexList;  // for each awake item
    std::map<const ReelGroup*, engine::Ref<TumblingReelController>> tumblingReelControllerDic;

private:
    bool fastSpin = false, isForceStop = false;
};

}  // namespace slots
