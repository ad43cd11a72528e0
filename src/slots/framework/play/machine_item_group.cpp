/*
 * Keeps the grids of a machine in order and passes spins, stops and jumps on to those that are
 * awake. Nearly all of it goes through ForEachWithIndex, which numbers only the items it visits.
 * The index that picks a server grid, a list of reel indexes or a stop therefore counts awake
 * items, and shifts when one before it falls asleep.
 */
#include "slots/framework/play/machine_item_group.h"

#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/reel_strip_helper.h"

namespace slots {

void MachineItemGroup::Add(MachineItem& item) {
    if (!Contains(item)) itemList.push_back(&item);
}

void MachineItemGroup::Remove(MachineItem& item) {
    if (!Contains(item)) return;
    // Cut while the item is still known to be listed; an item that was never added keeps its link.
    item.GetReelGroup()->PrecedingReelGroup = nullptr;
    std::erase(itemList, &item);
}

bool MachineItemGroup::Contains(const MachineItem& item) const {
    return std::find(itemList.begin(), itemList.end(), &item) != itemList.end();
}

int32 MachineItemGroup::EnabledCount() const {
    return int32(std::count_if(itemList.begin(), itemList.end(),
                               [](const auto& item) { return !item->IsSleeping(); }));
}

MachineItem* MachineItemGroup::GetItem(int32 index) const {
    // Counts sleeping items too, unlike GetEnableItem: with A, B asleep and C, index 1 is B here
    // and C there.
    return index >= 0 && index < Count() ? itemList[size_t(index)].Get() : nullptr;
}

MachineItem* MachineItemGroup::GetEnableItem(int32 index) const {
    MachineItem* found = nullptr;
    ForEachWithIndex([&](MachineItem& item, int32 i) {
        if (i == index) found = &item;
    });
    return found;
}

bool MachineItemGroup::IsBusy() const {
    return AnyAwake([](const ReelGroup& group) { return group.IsBusy(); });
}

bool MachineItemGroup::IsSpinning() const {
    return AnyAwake([](const ReelGroup& group) { return group.IsSpinning(); });
}

bool MachineItemGroup::AnyAwake(bool (*test)(const ReelGroup&)) const {
    // Sleeping items are ignored even if their reels move, and an empty list gives false.
    return std::any_of(itemList.begin(), itemList.end(), [test](const auto& item) {
        return !item->IsSleeping() && test(*item->GetReelGroup());
    });
}

void MachineItemGroup::ForEach(const ForEachItemDelegate& action, bool force) const {
    ForEachWithIndex([&](MachineItem& item, int32) { action(item); }, force);
}

void MachineItemGroup::ForEachWithIndex(const std::function<void(MachineItem&, int32)>& action,
                                        bool force) const {
    int32 index = 0;
    // Walks over a copy, so an action may add or remove items. Sleep is tested as each item's turn
    // comes, so one that an earlier action put to sleep is skipped and takes no number.
    for (const engine::Ref<MachineItem>& item : std::vector(itemList))
        if (item && (force || !item->IsSleeping())) action(*item, index++);
}

void MachineItemGroup::IgnoreInterval() {
    // The same flag ends the wait in StopSpinInSequence.
    ForEach([](MachineItem& item) { item.GetReelGroup()->ignoreInterval = true; });
}

void MachineItemGroup::AllReelStripsJumpToStartIndex() {
    ForEach([](MachineItem& item) {
        for (int32 i = 0; i < item.GetReelGroup()->Column(); ++i) {
            ReelStrip& strip = item.GetReelGroup()->GetReel(i)->Strip();
            strip.Jump(int32(engine::RandomInteger(0, strip.Length())));
        }
    });
}

void MachineItemGroup::AllReelStripsJumpToStartIndexFromServer(const SlotMachineInfo& info) {
    ForEachWithIndex([&](MachineItem& item, int32 index) {
        // If the grid is too short there are no columns, and the strips stay where they are.
        const auto columns = item.Columns(info.GetSymsAt(index));
        for (size_t i = 0; i < columns.size(); ++i) {
            ReelStrip& strip = item.GetReelGroup()->GetReel(int32(i))->Strip();
            strip.Jump(item.StripHelper().FindStopIndexOnReelStrip(strip, columns[i]));
        }
    });
}

void MachineItemGroup::StartSpin(const std::vector<std::vector<int32>>& reelIndexList) {
    ForEachWithIndex([&](MachineItem& item, int32 index) {
        // An inactive group is skipped but still uses up its index. For the others the list needs
        // an entry at that index, or at() throws.
        if (item.GetReelGroup()->IsActive()) item.GetReelGroup()->StartSpin(reelIndexList.at(size_t(index)));
    });
}

void MachineItemGroup::StopSpin(const std::vector<ReelStopInfo>& stops) {
    ForEachWithIndex([&](MachineItem& item, int32 index) { item.GetReelGroup()->StopSpin(stops, index); });
}

// Each item stops once the last reel of the one before it slows down.
engine::Routine MachineItemGroup::StopSpinInSequence(std::vector<ReelStopInfo> stops) {
    // Fixed at the start; if items fall asleep during the waits, GetEnableItem runs out and the
    // routine ends early.
    const int32 count = EnabledCount();
    for (int32 index = 0; index < count; ++index) {
        const MachineItem* item = GetEnableItem(index);
        if (!item) co_return;
        const engine::Ref<ReelGroup> group = item->GetReelGroup();
        group->StopSpin(stops, index);
        engine::Ref<BaseReel> last;
        // Looks from the right for a reel that is still moving. If reels 3 and 4 of five are idle,
        // the wait is for reel 2; if none moves, there is no wait.
        for (int32 i = group->Column() - 1; i >= 0 && !last; --i) {
            const ReelState state = group->GetReel(i)->CurrentState();
            if (state != ReelState::Idle && state != ReelState::Stop) last = group->GetReel(i);
        }
        co_await engine::Until([&] {
            return !last || !group || group->ignoreInterval ||
                   (last->CurrentState() != ReelState::Wind && last->CurrentState() != ReelState::Spin);
        });
    }
}

}  // namespace slots
