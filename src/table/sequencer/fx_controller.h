#pragma once

#include <deque>

#include "engine/core/component.h"
#include "table/model/types.h"
#include "table/sequencer/steps.h"

namespace table {

// Plays states one at a time, in the order in which they were asked for. No step can hold it up for good: one
// that throws, or is cut short by hiding the component, loses only its own turn.
class FXController : public engine::Component {
public:
    enum class FXState {
#define STATE(NAME, NUMBER, ...) NAME = NUMBER,
        TABLE_STEPS(STATE)
#undef STATE
        // These have no packet.
        Waiting = 3,
        RunItMultiTime = 23,  // lasts as long as the view's replay
        ActiveShowCardButton = 28,
        TourneyReward = 31,
        BountyChip = 46,
    };

    // Asks for a state, and answers whether its step has started; otherwise it is reserved. A step that
    // doesn't wait is over when this returns. With immediatePlay it runs beside the current one.
    bool SetFXState(FXState fxState, int64 gcKey, bool immediatePlay = false);
    // The view's replay is over. Other states end with their steps, and take no notice of this.
    void DoNextReservedFXState(bool immediatePlay = false);

    FXState GetState() const { return mCurrFxState; }
    bool IsExistReservedFXState(FXState fXState) const;
    // All that has arrived has been played. Animations that steps don't wait for may still run.
    bool IsResting() const { return mCurrFxState == FXState::Waiting && mReserveQue.empty(); }

    // Drops what waits. The running step plays on, until it ends or another one starts.
    virtual void Clear();
    // Stops the running step too.
    void ResetFx();
    void OnChangedGameState(bool isPause);
    // The program is back in front, and the server sends the whole table again: what waits is past.
    virtual void SkipToPresent() { Clear(); }
    // Until then, what arrives is past too. No request may follow from it.
    bool IsBehind() const { return is_behind_; }

    void OnShown() override;
    void OnHidden() override;
    void OnSuspended() override { OnChangedGameState(true); }
    void OnResumed() override { OnChangedGameState(false); }

protected:
    bool is_behind_ = false;
    const std::deque<FXState>& Reserved() const { return mReserveQue; }
    virtual engine::Routine Step(FXState /*fxState*/, int64 /*gcKey*/) { co_return; }

private:
    engine::Routine PlayReserved();
    engine::Routine PlayReservedNextFrame();

    int64 mGCKey = 0;
    FXState mCurrFxState = FXState::Waiting;
    std::deque<FXState> mReserveQue;
    engine::RoutineSlot in_turn_, out_of_turn_;
    EXPOSE(FXController)
};

}  // namespace table
