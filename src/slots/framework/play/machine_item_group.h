#pragma once

#include <functional>
#include <vector>

#include "slots/framework/play/machine_item.h"

namespace slots {

// All grids of a machine, in order.
class MachineItemGroup {
public:
    using ForEachItemDelegate = std::function<void(MachineItem&)>;

    void Add(MachineItem& item);  // once
    void Remove(MachineItem& item);
    bool Contains(const MachineItem& item) const;
    int32 Count() const { return int32(itemList.size()); }
    int32 EnabledCount() const;
    MachineItem& MainItem() const { return *itemList.front(); }
    MachineItem* GetItem(int32 index) const;
    MachineItem* GetEnableItem(int32 index) const;  // counts awake ones only
    bool IsBusy() const;                            // an awake one spins or stops
    bool IsSpinning() const;

    // The awake ones, or all of them.
    void ForEach(const ForEachItemDelegate& action, bool force = false) const;
    void ForEachWithIndex(const std::function<void(MachineItem&, int32)>& action, bool force = false) const;

    void IgnoreInterval();
    void AllReelStripsJumpToStartIndex();
    void AllReelStripsJumpToStartIndexFromServer(const SlotMachineInfo& info);
    void StartSpin(const std::vector<std::vector<int32>>& reelIndexList);
    void StopSpin(const std::vector<ReelStopInfo>& stops);
    engine::Routine StopSpinInSequence(std::vector<ReelStopInfo> stops);

private:
    bool AnyAwake(bool (*test)(const ReelGroup&)) const;

    std::vector<engine::Ref<MachineItem>> itemList;
};

}  // namespace slots
