#pragma once

#include <functional>
#include <string>

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

// Scatters that turn into wilds and stay until the free spins end. Those that start the free spins become the
// first kind, those that land later the second, which the server sends as such.
//
//     <StickyScatters name="scatters" wild1ID="11" wild2ID="12" sctterID="13" otherSymbolIDs="6,7,8,9,10"/>
class StickyScatters : public engine::Component {
public:
    // What the reels show below the wilds, and scatters where new ones shall turn. Before the base's
    // StopSpin.
    void ModifySpinDataForFreeSpins(SpinData& spinData) const;
    // Scatters in sight that haven't turned yet: bit reel x rows + row. 0: none.
    uint32_t GetScatterPos() const;

    using OnTurned = std::function<void(Symbol& wild, int32 reel, int32 row)>;
    engine::Routine StickyScatterToWildAnimation(std::string stickySymbolID, uint32_t scatterPos,
                                                 OnTurned onTurned, float delay);
    // Of somebody who comes back, perhaps before the first free spin.
    void KeepWilds(bool areTurned);
    void ReleaseAll();

    std::string wild1ID, wild2ID, sctterID;
    IdList otherSymbolIDs;
    float stickyDelay = 0.3f, stickyDuration = 2.5f;  // after each, and after the last one

private:
    ReelGroup& Group() const;

    EXPOSE(StickyScatters, wild1ID, wild2ID, sctterID, otherSymbolIDs, stickyDelay, stickyDuration)
};

}  // namespace slots
