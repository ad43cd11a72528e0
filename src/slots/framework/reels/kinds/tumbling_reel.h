#pragma once

#include "slots/framework/reels/kinds/vertical_mega_ways_reel.h"
#include "slots/framework/reels/tumbling_reel_controller.h"

namespace slots {

// DropOut: the old column falls away. DropIn: a new one falls in. DropFill: what lies on the reel falls into
// gaps. DropNewFill: new symbols fill the rest.
ENUM(TumblingState, int, None = 0, DropOut = 1, DropIn = 2, DropFill = 3, DropNewFill = 4)

// DropOnce: a forced stop, or a play mode that skips delays, drops all that is left at once.
ENUM(ForceStopType, int, None = 0, DropOnce = 1)

// How symbols fall; times are in seconds. A set of these can be kept and copied over a reel's own:
//
//     static_cast<TumblingMotion&>(*reel) = motionInFreeSpins;
struct TumblingMotion {
    bool isTumblingSpin = true;  // else spins scroll, and only winners tumble
    float dropOutDuration = 0.3f;
    float dropOutSymbolIntervalTime = 0.05f;  // between two rows
    engine::Easing dropOutAnimationCurve = engine::Ease::Linear;
    SymbolVisualType dropOutSymbolVisualType = SymbolVisualType::Spin;

    float dropInDelay = 0;
    float dropInDuration = 0.3f;
    float dropInSymbolIntervalTime = 0.05f;
    engine::Easing dropInAnimationCurve = engine::Ease::Linear;
    SymbolVisualType dropInSymbolVisualType = SymbolVisualType::Spin;
    float dropInBounceDuration = 0.3f;
    engine::Easing dropInBounceAnimationCurve = engine::Ease::Linear;

    float dropFillDelay = 0;
    float dropNewFillDelay = 0;  // more, for the new symbols, when others fall first
    float dropFillDuration = 0.15f;
    float dropFillSymbolIntervalTime = 0.05f;
    engine::Easing dropFillAnimationCurve = engine::Ease::Linear;
    float dropFillBounceDuration = 0.3f;
    engine::Easing dropFillBounceAnimationCurve = engine::Ease::Linear;
};

// Lets the symbols of a vertical reel fall instead of scroll.
template <class Reel>
class TumblingReel : public Reel, public ITumblingReel, public TumblingMotion {
public:
    VerticalReel& GetVerticalReel() override { return *this; }
    TumblingReelStickySymbolHandleType GetStickySymbolHandleType() const override {
        return stickySymbolHandleType;
    }

    // In rows. Below 0 a symbol falls too far, and its bounce takes it back.
    float dropInRelativeY = -0.3f, dropFillRelativeY = -0.3f;
    int32 defaultTumblingVisualIndex = 0;
    slots::ForceStopType forceStopType = slots::ForceStopType::DropOnce;
    TumblingReelStickySymbolHandleType stickySymbolHandleType = TumblingReelStickySymbolHandleType::PassBy;

    // With the main row. The first and the last row of a drop also raise the events below.
    engine::Event<BaseReel&, int32, TumblingState> onSymbolDropStart, onSymbolDropEnd;
    engine::Event<TumblingState> onDropStart, onDropEnd;

protected:
    engine::Routine OnIdleState() override;
    engine::Routine OnWindState() override;
    engine::Routine OnSpinState() override;
    engine::Routine OnSlowdownState() override;
    engine::Routine OnBounceState() override;
    engine::Routine OnNudgeState() override;
    void SetStartSpintSymbolVisual() override;

private:
    // One symbol on its way.
    struct Fall {
        float wait = 0, time = 0, distance = 0;
        bool started = false, ended = false;
    };

    engine::Routine DropOut();
    engine::Routine DropIn();
    engine::Routine Fill();
    engine::Routine DropSymbols(float distance, float duration, float interval, engine::Easing curve,
                                bool bounce, TumblingState state);
    engine::Routine DropFillSymbols(int32 firstNew);
    engine::Routine BounceSymbol(engine::Ref<Symbol> symbol, bool dropIn);
    engine::Routine WaitTime(float seconds, bool skippable);
    engine::Routine WaitForStop();

    int32 AddNewDropSymbol(int32 missing);
    void ChangeSymbolDropIndex();
    void SetActiveSymbols();
    bool PassesBySticky() const {
        return stickySymbolHandleType == TumblingReelStickySymbolHandleType::PassBy &&
               this->ContainsStickySymbols();
    }
    bool Skips() const {
        return forceStopType == slots::ForceStopType::DropOnce && (this->forceStop || isSkipDelay);
    }
    bool MoveSymbol(int32 index, Fall& fall, float duration, const engine::Easing& curve);
    void RaiseStart(int32 index, int32 first, TumblingState state);
    void RaiseEnd(int32 index, int32 last, TumblingState state);
};

#define EXPOSE_TUMBLING(Class)                                                                               \
    EXPOSE(Class, isTumblingSpin, dropOutDuration, dropOutSymbolIntervalTime, dropOutAnimationCurve,         \
           dropOutSymbolVisualType, dropInDelay, dropInDuration, dropInRelativeY, dropInSymbolIntervalTime,  \
           dropInAnimationCurve, dropInSymbolVisualType, dropInBounceDuration, dropInBounceAnimationCurve,   \
           dropFillDelay, dropNewFillDelay, dropFillDuration, dropFillRelativeY, dropFillSymbolIntervalTime, \
           dropFillAnimationCurve, dropFillBounceDuration, dropFillBounceAnimationCurve,                     \
           defaultTumblingVisualIndex, forceStopType, stickySymbolHandleType)

class VerticalTumblingReel : public TumblingReel<VerticalReel> {
    EXPOSE_TUMBLING(VerticalTumblingReel)
};

class VerticalMegaWaysTumblingReel : public TumblingReel<VerticalMegaWaysReel> {
    EXPOSE_TUMBLING(VerticalMegaWaysTumblingReel)
};

}  // namespace slots
