/*
 * Keeps a queue of states and one routine that plays them, each to its end before the next. A
 * request starts that routine only if nothing plays or waits; otherwise the running routine comes
 * to it in time. Immediate play uses a second slot and leaves the queue alone. Hiding keeps the
 * queue for the next showing, while resuming skips it.
 */
#include "table/sequencer/fx_controller.h"

#include <algorithm>

#include "engine/base/log.h"

namespace table {

bool FXController::SetFXState(FXState fxState, int64 gcKey, bool immediatePlay) {
    mGCKey = gcKey;
    if (immediatePlay && IsActive()) {
        out_of_turn_.Restart(*this, Step(fxState, gcKey));
        return true;
    }
    if (fxState == FXState::Waiting) {
        mCurrFxState = fxState;
        return false;
    }
    // Asked before the push, after which the queue isn't empty and IsResting would be false.
    const bool starts = IsResting() && IsActive();
    mReserveQue.push_back(fxState);
    if (starts) in_turn_.Restart(*this, PlayReserved());
    return starts;
}

engine::Routine FXController::PlayReserved() {
    while (!mReserveQue.empty()) {
        mCurrFxState = mReserveQue.front();
        mReserveQue.pop_front();
        try {
            co_await Step(mCurrFxState, mGCKey);
        } catch (...) {
            engine::LogCaught("A step of the table");
        }
    }
    mCurrFxState = FXState::Waiting;
}

void FXController::DoNextReservedFXState(bool immediatePlay) {
    // Restarting the slot ends the step that waits for the replay and goes on with the queue.
    if (!immediatePlay && mCurrFxState == FXState::RunItMultiTime) in_turn_.Restart(*this, PlayReserved());
}

bool FXController::IsExistReservedFXState(FXState fXState) const {
    return std::find(mReserveQue.begin(), mReserveQue.end(), fXState) != mReserveQue.end();
}

void FXController::Clear() {
    mReserveQue.clear();
    mCurrFxState = FXState::Waiting;
    is_behind_ = false;
}

void FXController::ResetFx() {
    StopAllRoutines();
    Clear();
}

void FXController::OnChangedGameState(bool isPause) {
    if (isPause) return StopAllRoutines();
    SkipToPresent();
    // Set after the skip, because Clear resets it.
    is_behind_ = true;
}

void FXController::OnShown() {
    if (!mReserveQue.empty()) in_turn_.Restart(*this, PlayReservedNextFrame());
}

// The rest of the table may be shown after this component.
engine::Routine FXController::PlayReservedNextFrame() {
    co_await engine::NextFrame();
    co_await PlayReserved();
}

void FXController::OnHidden() {
    StopAllRoutines();
    // The stopped routine can't do this itself any more.
    mCurrFxState = FXState::Waiting;
}

}  // namespace table
