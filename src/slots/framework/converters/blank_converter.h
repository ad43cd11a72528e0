#pragma once

#include "slots/framework/converters/symbol_runs.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class ReelGroup;

// Keeps blank cells and symbols taking turns on the reels of its group, where a strip is changed in the
// middle of a spin and where a reel slows down onto its stop. Ids of one set may follow each other without a
// blank.
class BlankConverter : public engine::Component {
public:
    void OnCreated() override;

private:
    bool IsBlank(const std::string& id) const { return id == blankSymbolID; }
    void OnJumpReelStrip(BaseReel& reel);
    void OnSlowdown(BaseReel& reel);

    std::string blankSymbolID;
    IdGroups groupingSymbolIDs;
    IdGroups groups;        // that come in runs
    IndexList groupCounts;  // how long the runs of each are
    SymbolRuns runs{
        [this](const std::string& id) { return groups.IndexOf(id); },
        [this](int32 group) { return size_t(group) < groupCounts.size() ? groupCounts[size_t(group)] : 1; }};
    engine::Ref<ReelGroup> reelGroup;
    EXPOSE(BlankConverter, blankSymbolID, groupingSymbolIDs, groups, groupCounts)
};

}  // namespace slots
