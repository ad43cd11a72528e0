#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class ReelGroup;
class MachineBase;

// How a preset is chosen.
ENUM(FeedType, int, ReelMode = 0, Key = 1, Server = 2)

// Strips for the reels of a group.
struct ReelStripPreset {
    slots::FeedType feedType = slots::FeedType::ReelMode;
    slots::ReelMode mode = slots::ReelMode::Regular;
    std::string key;
    IdGroups symbolChunks;  // the ids of each reel, from the bottom up
};

// One in a layout, for reels whose strips the server doesn't send:
//
//     <ReelGroup columns="2" rows="1" symbols="1012">
//       <ReelStripPresetInfo mode="Free" symbolChunks="3,3,1,7; 2,5,6"/>
class ReelStripPresetInfo : public engine::Component, public ReelStripPreset {
    EXPOSE(ReelStripPresetInfo, feedType, mode, key, symbolChunks)
};

// Gives the reels of its group their strips: the server's, or those of the preset for the machine's mode.
class ReelStripFeed : public engine::Component {
public:
    // A preset that doesn't exist changes nothing.
    void Feed(ReelMode reelMode);
    void Feed(const std::string& key, ReelMode reelMode = ReelMode::None);
    // The strips of all of the machine's grids. From then on the presets are forgotten.
    void Feed(const std::vector<std::string>& serverReels);
    void OnReelStripChanged();  // feeds the machine's present strips

    void OnFilled() override;
    void OnCreated() override;
    void OnSlotMachineAwake();
    void OnSlotMachineStageChange(const std::string& state);  // notes where the reels stop
    void SetStopIndex(int32 reelIndex, int32 stopIndex);
    int32 GetStopIndex(int32 reelIndex) const;  // -1: unknown
    void ClearStopIndex() { stopIndexes.clear(); }

    ReelGroup* GetReelGroup();
    MachineBase* GetSlotMachine();
    int32 ReelColumns();
    int32 ReelRows();

    std::vector<ReelStripPreset> presets;
    ReelMode CurrentReelMode = ReelMode::None;
    std::string CurrentPresetKey;
    bool forcedWhenServerReelsExists = true;
    int32 relatvieMachineItemIndex = 0;  // whose strips and stops it uses
    int32 startColumnIndex = 0;          // earlier strips belong to other groups
    IdList fallbackReelStrip;            // where the server's is empty

private:
    void SetReelStrips(const ReelStripPreset& preset, bool reverse);

    engine::Ref<ReelGroup> reelGroup;
    engine::Ref<MachineBase> slotMachine;
    std::vector<int32> stopIndexes;
    EXPOSE(ReelStripFeed, forcedWhenServerReelsExists, relatvieMachineItemIndex, startColumnIndex,
           fallbackReelStrip, OnReelStripChanged, OnSlotMachineAwake)
};

}  // namespace slots
