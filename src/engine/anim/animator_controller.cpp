/*
 * Starts a state on the Animator beside it and turns the operations that the clip calls into
 * callbacks. Both ways to play store their callbacks first and then go through Start;
 * OnAnimationEnd closes the round by disabling the animator and calling the action.
 */
#include "engine/anim/animator_controller.h"

namespace engine {

Animator* AnimatorController::GetAnimator() {
    if (!_animator) _animator = GetObject().Get<Animator>();
    return _animator.Get();
}

void AnimatorController::Play(const std::string& animationName, std::function<void()> action) {
    // Stored before Start, which may end at once for want of an animator or state and then calls
    // the action within this Play.
    _action = std::move(action);
    Start(animationName);
}

void AnimatorController::Play(const std::string& animationName, int index, OnEventCallback onEvent,
                              OnEndEventCallback onEndEvent, OnSoundEventCallback onSoundEvent) {
    _action = nullptr;
    _index = index;
    _onEventCallback = std::move(onEvent);
    _onEndEventCallback = std::move(onEndEvent);
    _onSoundEventCallback = std::move(onSoundEvent);
    Start(animationName);
}

void AnimatorController::Start(const std::string& animationName) {
    GetObject().SetActive(true);
    _animationName = animationName;
    Animator* animator = GetAnimator();
    if (!animator) return OnAnimationEnd();
    animator->SetEnabled(true);
    // Rebind clears what was asked for before, so it must come ahead of Play.
    animator->Rebind();
    animator->Play(animationName);
}

void AnimatorController::PlayLastFrame(const std::string& animationName) {
    GetObject().SetActive(true);
    _animationName = animationName;
    if (Animator* animator = GetAnimator()) animator->Play(animationName, 1);
}

void AnimatorController::OnAnimationEnd() {
    if (Animator* animator = GetAnimator()) animator->SetEnabled(false);
    // The action may call Play again. So the animator is disabled before it, not after, and
    // _action is emptied first to leave room for a new one.
    if (const auto action = std::exchange(_action, nullptr)) action();
}

void AnimatorController::OnEvent(int eventType) {
    if (_onEventCallback && _index != -1) _onEventCallback(_index, eventType);
}

void AnimatorController::OnEndEvent() {
    if (_onEndEventCallback && _index != -1) _onEndEventCallback(_index);
}

void AnimatorController::OnSoundEvent(int soundIndex) {
    if (_onSoundEventCallback && soundIndex != -1) _onSoundEventCallback(soundIndex);
}

}  // namespace engine
