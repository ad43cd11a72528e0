#pragma once

#include <functional>
#include <string>

#include "slots/framework/reels/base_reel.h"

namespace slots {

// Symbols that come in runs of a certain length, such as stacks, and that no jump of a strip may cut.
struct SymbolRuns {
    std::function<int32(const std::string& id)> groupOf;  // -1: part of none
    std::function<int32(int32 group)> lengthOf;

    int32 RunAtTop(const BaseReel& reel) const;
    // Cells that must still come in to complete it. Several runs may follow each other.
    int32 NeededAtTop(const BaseReel& reel) const;
    // Moves the strip's next cell so that the run at the top is completed, and one that begins comes whole.
    // Answers whether there was anything to keep whole.
    bool KeepWhole(const BaseReel& reel, int32 neededAtTop, int32& next) const;
};

}  // namespace slots
