#pragma once
#include "engine/anim/animator.h"

namespace engine {

// Plays one state of its object's Animator, and hands on what the state's clip calls.
class AnimatorController : public Component {
public:
    using OnEventCallback = std::function<void(int index, int eventType)>;
    using OnEndEventCallback = std::function<void(int index)>;
    using OnSoundEventCallback = std::function<void(int soundIndex)>;

    // Shows the object and plays the state from its start. The action comes once, at the end of the clip, and
    // at once where there is no animator or no such state.
    void Play(const std::string& animationName, std::function<void()> action = {});
    // With calls of the clip that tell the caller's own index; -1 wants none.
    void Play(const std::string& animationName, int index, OnEventCallback onEvent,
              OnEndEventCallback onEndEvent = {}, OnSoundEventCallback onSoundEvent = {});
    void PlayLastFrame(const std::string& animationName);
    void Stop() { GetObject().SetActive(false); }

    // What clips call.
    void OnAnimationEnd();
    void OnEvent(int eventType);
    void OnEndEvent();
    void OnSoundEvent(int soundIndex);

private:
    void Start(const std::string& animationName);
    Animator* GetAnimator();

    Ref<Animator> _animator;
    std::function<void()> _action;
    std::string _animationName;
    OnEventCallback _onEventCallback;
    OnEndEventCallback _onEndEventCallback;
    OnSoundEventCallback _onSoundEventCallback;
    int _index = -1;
    EXPOSE(AnimatorController, _animator, Stop, OnAnimationEnd, OnEvent, OnEndEvent, OnSoundEvent)
};

}  // namespace engine
