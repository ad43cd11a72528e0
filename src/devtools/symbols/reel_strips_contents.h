#pragma once

#include "devtools/frame/developer_tools_contents.h"
#include "engine/ui/widget.h"

namespace slots {
class BaseReel;
}

namespace devtools {

// The strip of one reel around its present place, with the visible rows lit. Drawn anew in every frame, so it
// follows whatever happens to the strip.
class ReelStripsContentsReel : public engine::Widget {
public:
    void Initialize(slots::BaseReel& shown);
    void OnDraw(engine::Canvas& canvas) override;

    // The cell, counted from the bottom, that shows the strip's current item: the lowest lit one.
    static int32 StopSymbolIndex(int32 cells, int32 mainSymbolsLength) {
        return cells / 2 - mainSymbolsLength / 2;
    }

private:
    int cells = 13;
    engine::Ref<slots::BaseReel> reel;
    EXPOSE(ReelStripsContentsReel, cells)
};

// The strips of the machine's main reels.
class ReelStripsContents : public SlotMachineContents {
public:
    void Initialize() override;

private:
    engine::Ref<engine::Object> reelRoot;
    EXPOSE(ReelStripsContents, reelRoot)
};

}  // namespace devtools
