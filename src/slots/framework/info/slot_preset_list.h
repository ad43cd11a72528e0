#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots {

// How a machine looks from outside: <slot title="Triple Bell" sky="crimson" hero="1F514">, an emoji's code
// point.
struct SlotPosterItem {
    int32 id = 0;
    std::string name;
    SlotOrientationType orientation = SlotOrientationType::Portrait;
    bool show = true;  // to players
    std::string sky = "violet", hero = "1F3B0", scenery;
};

// The machines that the client has content for: content/slots/NUMBER.xml.
class SlotPresetList {
public:
    static const SlotPresetList& Shared();  // read when first asked for

    std::vector<SlotPosterItem> items;  // by their numbers

    std::vector<SlotPosterItem> FindShown() const;
    const SlotPosterItem* Find(int32 slotID) const;
    SlotPosterItem PosterOf(int32 slotID) const;  // a plain one for an unknown machine
    bool IsSlotInDev(int32 slotID) const;         // unknown, or not shown
    bool IsLandscape(int32 slotID) const { return Is(slotID, SlotOrientationType::Landscape); }
    bool IsPortrait(int32 slotID) const { return Is(slotID, SlotOrientationType::Portrait); }

private:
    bool Is(int32 slotID, SlotOrientationType orientation) const;
};

// The labels of what players load for a machine.
namespace AssetBundleName {
inline constexpr char COMMON[] = "slot_common";
inline std::string Slot(int32 slotID) { return "slot_" + std::to_string(slotID); }
}  // namespace AssetBundleName

}  // namespace slots
