/*
 * Gives the start and the end popup of free spins a shared opening and closing around a timeline.
 * Begin resets the state and stores the callback, OnTransition runs it, and OnCloseReady makes
 * clicks count. Close plays the end of the timeline before the framework's popup really closes.
 */
#pragma once

#include <functional>

#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/stage/timelines/timeline_player.h"

namespace slots::machine1101 {

// What both popups share: a timeline that changes the machine behind them, and lets the player close them
// from some moment on.
template <class Popup>
class TimelinePopup1101 : public Popup {
public:
    void OnCloseReady() { isCloseReady = true; }
    void OnTransition() {
        if (onStartClick) onStartClick();
    }
    void Close() override {
        // A second call does nothing, so the end is played once even if a click and another caller
        // both close.
        if (!std::exchange(isClosed, true)) this->Start(End());
    }

protected:
    void Begin(std::function<void()> transition) {
        // The popups are cached and used again, so what the last showing left has to go.
        clickCount = 0;
        isClosed = isCloseReady = false;
        onStartClick = std::move(transition);
        timeline->OnStart();
    }
    // Clicks before the popup is ready give 0 and are not counted.
    int32 Click() { return isCloseReady ? ++clickCount : 0; }

    engine::Ref<PopupTimeline> timeline;

private:
    engine::Routine End() {
        co_await timeline->OnEnd();
        // Names the base class, because a plain Close() would end in the override above, which
        // ignores it by now.
        Popup::Close();
    }

    std::function<void()> onStartClick;
    bool isClosed = false, isCloseReady = false;
    int32 clickCount = 0;
};

class FreeStartPopup1101 : public TimelinePopup1101<FreeSpinPopup> {
public:
    void Initialize(std::function<void()> onStartClick, int32 freeSpinCount, bool enableAutoClose,
                    bool useVibrate, bool muteBgm) {
        Begin(std::move(onStartClick));
        FreeSpinPopup::Initialize(freeSpinCount, enableAutoClose, useVibrate, muteBgm);
    }
    void OnClickedBtn() {
        if (Click() == 1) Close();
    }
    EXPOSE(FreeStartPopup1101, timeline, OnCloseReady, OnTransition, OnClickedBtn)
};

class FreeEndPopup1101 : public TimelinePopup1101<ResultWinPopup> {
public:
    using ResultWinPopup::Initialize;
    void Initialize(std::function<void()> onStartClick, int64 coins, bool enableAutoClose,
                    std::function<void()> onShare) {
        Begin(std::move(onStartClick));
        ResultWinPopup::Initialize(coins, enableAutoClose, std::move(onShare));
    }
    // Counts up over the set time; a first click then calls Counting with 0 seconds.
    void OnStartCoinCounting() { Counting(winCoinDuration); }
    // The first press ends the count, the second closes.
    void OnClickedBtn() {
        const int32 click = Click();
        if (click == 1) Counting(0);
        if (click > 1) Close();
    }

private:
    float winCoinDuration = 1.5f;
    EXPOSE(FreeEndPopup1101, timeline, winCoinDuration, OnCloseReady, OnTransition, OnClickedBtn,
           OnStartCoinCounting)
};

}  // namespace slots::machine1101
