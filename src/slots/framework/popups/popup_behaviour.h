#pragma once

#include <functional>
#include <string>

#include "engine/anim/animator.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "net/packets/core/types.h"

namespace slots {

using packets::int32;
using packets::int64;

// The root of a slot machine's popup. PopupSystem shows it; it closes itself.
class PopupBehaviour : public engine::Component {
public:
    // Tells that it starts closing. Then closeDelegate closes it, after an animation for example, or it
    // closes at once.
    virtual void Close();

    std::function<void()> closeDelegate;

protected:
    // It has begun to close, or the player has chosen: its time can't run out any more.
    void StopTimer();
    // A clip by its name. No name is silent.
    static void PlaySound(const std::string& clip);
    static void Vibrate();

    EXPOSE(PopupBehaviour, Close)
};

// Opens and closes the popup on its object with the animator there. The popup closes when the animation has
// ended.
class PopupAnimator : public engine::Component {
public:
    static constexpr char STATE_OPEN[] = "OpenState", STATE_CLOSE[] = "CloseState";

    void Play() {
        if (currentState.empty()) StartState(STATE_OPEN);
    }
    void StartState(const std::string& state);
    void StopState();
    void OnClose();
    const std::string& CurrentState() const { return currentState; }

    engine::Event<> onOpen, onClose, onCloseState;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { StopState(); }

private:
    engine::Routine OpenState();
    engine::Routine CloseState();
    bool IsAnimationPlay(const std::vector<std::string>& names) const;
    void DispatchOpen();
    void DispatchClose();

    engine::Ref<PopupBehaviour> popup;
    engine::Ref<engine::Animator> animator;  // none: no animation
    bool playOnEnable = true;
    std::vector<std::string> openAnimation{"Open"};
    std::string openTrigger;  // none: the animator opens by itself
    std::vector<std::string> closeAnimation{"Close"};
    std::string closeTrigger = "Close";  // a trigger, or else the state to play
    std::string currentState;
    engine::RoutineSlot routine;
    EXPOSE(PopupAnimator, playOnEnable, openAnimation, openTrigger, closeAnimation, closeTrigger)
};

ENUM(PopupClosingType, int32, Self = 0, External = 1)

// Closes the popup on its object after a time, or only says that the time is up.
class PopupAutoCloser : public engine::Component {
public:
    void SetDuration(float seconds) { duration = seconds; }
    float GetDuration() const { return duration; }
    void SetSystemPause(bool isPause) { isSystemPause = isPause; }

    engine::Event<> onTimesUp;

    void OnShown() override;
    void OnHidden() override { Stop(); }
    void Stop() { timer.Stop(); }

private:
    engine::Routine Timer();

    float duration = 10;  // seconds
    PopupClosingType type = PopupClosingType::Self;
    bool isSystemPause = false;
    engine::RoutineSlot timer;
    EXPOSE(PopupAutoCloser, duration, type, SetSystemPause)
};

// A popup that the back key closes.
class PopupBackable : public PopupBehaviour {
public:
    virtual bool CanBack() const { return allowBackButton; }
    virtual void GoBack() { Close(); }
    void OnFrame() override;

private:
    bool allowBackButton = true;
    EXPOSE(PopupBackable, allowBackButton)
};

}  // namespace slots
