#pragma once

#include <vector>

#include "engine/core/component.h"
#include "slots/framework/base/types.h"
#include "slots/framework/reels/symbol_visual_type.h"

namespace slots {

class ReelGroup;
class Symbol;
class SymbolPool;
class VerticalReel;

// With PassBy, sticky symbols stay where they are, and falling ones pass them.
ENUM(TumblingReelStickySymbolHandleType, int, None = 0, PassBy = 10)

// A reel whose symbols fall. After a win the winners vanish, and what lies above falls into the gaps.
class ITumblingReel {
public:
    virtual VerticalReel& GetVerticalReel() = 0;
    virtual TumblingReelStickySymbolHandleType GetStickySymbolHandleType() const = 0;

    // What the controller tells it.
    bool isExistSymbolDropAnyReel = false;    // a symbol that lies on some reel of the group has to fall
    bool isSymbolHitTumblingAllReel = false;  // the next spin fills the gaps
    bool isSymbolHitTumbling = false;         // this reel has lost symbols
    std::vector<int32> hitSymbolPositonList;  // those rows
    bool isContinueTumbling = false;          // the next spin drops the column all the same
    bool isSkipDelay = false;

protected:
    ~ITumblingReel() = default;
};

// The play modes in which falling symbols wait no longer.
ENUM(SkipDelayType, int, None = 0, Turbo = 10, FastAndTurbo = 20)

// Removes the winners from the tumbling reels of its group.
class TumblingReelController : public engine::Component {
public:
    void Initialize(ReelGroup& group, bool isTumbling);
    // The rows of each reel, counted from the bottom.
    void RemoveSymbol(const std::vector<std::vector<int32>>& hitSymbolPositionList);
    void SetTumbling(bool active);
    bool GetTumbling() const { return isSymbolHitTumbling; }
    void SetPlayMode(PlayMode playMode);

    SkipDelayType skipDelayType = SkipDelayType::FastAndTurbo;
    SymbolVisualType removeVisualType = SymbolVisualType::Etc9;  // how the winners go
    int32 removeVisualIndex = 0;
    float destorySymbolDelay = 1;  // seconds that they are seen

private:
    std::vector<ITumblingReel*> TumblingReels() const;  // in the order of their columns
    void RemoveFrom(ITumblingReel& reel, const std::vector<int32>& rows);
    static bool AnythingFalls(std::vector<int32> rows, int32 mainSymbolsLength);

    engine::Ref<ReelGroup> reelGroup;
    bool isSymbolHitTumbling = false;
    EXPOSE(TumblingReelController, skipDelayType, removeVisualType, removeVisualIndex, destorySymbolDelay)
};

}  // namespace slots
