#pragma once

#include <functional>
#include <string>
#include <vector>

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class ReelGroup;
class ReelStripHelper;
class MachineWins;

// "Hit>Etc1" or "Idle:1>Etc2": a visual, and the one that stands for it.
struct SubstituteVisual {
    SymbolVisualInfo target, visual;
};
bool ParseSetting(std::string_view text, SubstituteVisual& substitute);
std::string PrintSetting(const SubstituteVisual& substitute);

// One picture over several cells. The server sends its id for each of them; on the reels the lowest cell, the
// head, has that id and the picture, and the others have an empty one.
struct LongSymbols {
    using Condition = std::function<bool(int32 reel, int32 index)>;  // leaves that cell as it is

    std::string longID, emptyID;
    int32 height = 1;  // in cells
    IndexList reels;
    std::vector<SubstituteVisual> substitutes;
    bool useDelegates = false;  // the empty cells pass on to the head what they are asked to show

    bool IsMember(const std::string& id) const { return id == longID || id == emptyID; }
    void ConvertStrip(ReelStrip& strip, bool inserts) const;  // makes room for what the strip cuts short
    void ConvertSymbols(BaseReel& reel) const;
    // Of a symbol that begins in the column, so many cells lie below it.
    int32 CellsBelow(const std::vector<std::string>& ids) const;
    // The column, from the top, as the converted strips have it.
    std::vector<std::string> ConvertColumn(std::vector<std::string> ids) const;
    // Finds the stops of all its reels anew.
    void ConvertResult(MachineWins& machine, ReelGroup& group, ReelStripHelper& helper) const;

    void GiveVisuals(ReelGroup& group, const Condition& except = {});
    void TakeVisuals();
    std::vector<engine::Ref<Symbol>> changed;  // the empty cells that GiveVisuals has changed
};

}  // namespace slots
