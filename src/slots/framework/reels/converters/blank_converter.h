#pragma once

#include "slots/framework/reels/base_reel.h"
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
    int32 AfterGroup(BaseReel& reel, int32 next) const;

    std::string blankSymbolID;
    IdGroups groupingSymbolIDs;
    IdGroups groups;        // that come in runs
    IndexList groupCounts;  // how long the runs of each are
    engine::Ref<ReelGroup> reelGroup;
    EXPOSE(BlankConverter, blankSymbolID, groupingSymbolIDs, groups, groupCounts)
};

}  // namespace slots
