/*
 * Closes popups and animates them. A timer of type Self and the default GoBack both call
 * PopupBehaviour::Close, which stops the timer, tells PopupSystem that closing starts, and then
 * hands over to closeDelegate or closes at once. PopupAnimator installs itself as that delegate,
 * plays the closing animation and calls PopupSystem::Close at the end.
 */
#include "slots/framework/popups/popup_behaviour.h"

#include "app/vibration.h"
#include "engine/core/world.h"
#include "engine/ui/ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/popups/popup_system.h"
#include "ui/popup/popup_manager.h"

namespace slots {

using engine::NextFrame;
using engine::Routine;

// --- PopupBehaviour

void PopupBehaviour::Close() {
    const engine::Ref<PopupSystem> system = PopupSystem::Get();
    if (!system) return;
    StopTimer();
    system->StartClosing(*this);
    // Whoever sets closeDelegate takes over the duty to call PopupSystem::Close in the end;
    // without that the popup stays.
    if (closeDelegate) return closeDelegate();
    system->Close(*this);
}

void PopupBehaviour::StopTimer() {
    if (const auto closer = GetObject().Get<PopupAutoCloser>()) closer->Stop();
}

// Deep enough for popups that keep all else quiet.
void PopupBehaviour::PlaySound(const std::string& clip) { SoundSystem::PlayEffect(clip, {.depth = 1}); }

void PopupBehaviour::Vibrate() { app::Vibration::Vibrate(400); }

// --- PopupAnimator

void PopupAnimator::OnCreated() {
    popup = GetObject().Get<PopupBehaviour>();
    if (!animator) animator = GetObject().Get<engine::Animator>();
    // Without an animator the delegate stays unset, so Close removes the popup at once.
    if (animator && popup) popup->closeDelegate = [this] { OnClose(); };
}

void PopupAnimator::OnShown() {
    // Forgets the last state, because StartState ignores the one it is already in; a cached popup
    // opens anew.
    currentState.clear();
    if (playOnEnable) StartState(STATE_OPEN);
}

void PopupAnimator::StopState() {
    currentState.clear();
    routine.Stop();
}

void PopupAnimator::StartState(const std::string& state) {
    if (currentState == state) return;
    StopState();
    currentState = state;
    if (!animator) return DispatchOpen();
    routine.Restart(*this, state == STATE_OPEN ? OpenState() : CloseState());
}

void PopupAnimator::OnClose() {
    if (currentState == STATE_CLOSE) return;
    if (animator) return StartState(STATE_CLOSE);
    DispatchClose();
}

// What the animator is told takes effect at the end of the frame.
Routine PopupAnimator::OpenState() {
    if (!openAnimation.empty()) {
        if (!openTrigger.empty()) animator->SetTrigger(openTrigger);
        // Looks only after a frame; before that the old state would still be reported and could
        // end the wait.
        do co_await NextFrame();
        while (IsAnimationPlay(openAnimation));
    }
    DispatchOpen();
}

Routine PopupAnimator::CloseState() {
    onCloseState.Raise();
    if (!closeAnimation.empty() && !closeTrigger.empty()) {
        if (animator->HasParameter(closeTrigger))
            animator->SetTrigger(closeTrigger);
        else
            animator->Play(closeTrigger);
        do co_await NextFrame();
        while (IsAnimationPlay(closeAnimation));
    }
    DispatchClose();
    if (popup) PopupSystem::Get()->Close(*popup);
}

// The first listed name that is the current state decides, until its StateTime reaches 1; in any
// other state this is true only while a next state is pending.
bool PopupAnimator::IsAnimationPlay(const std::vector<std::string>& names) const {
    for (const std::string& name : names)
        if (animator->State() == name) return animator->StateTime() < 1;
    return !animator->NextState().empty();
}

static void Tell(engine::Object& object, std::string_view operation) {
    for (const auto& component : object.GetAllBelow<engine::Component>())
        if (component && &component->GetObject() == &object) component->Perform(operation);
}

void PopupAnimator::DispatchOpen() {
    onOpen.Raise();
    Tell(GetObject(), "OnAnimatorOpen");
}

void PopupAnimator::DispatchClose() {
    onClose.Raise();
    Tell(GetObject(), "OnAnimatorClose");
}

// --- PopupAutoCloser

void PopupAutoCloser::OnShown() { timer.Restart(*this, Timer()); }

Routine PopupAutoCloser::Timer() {
    double passed = 0;
    // duration is read each frame, so SetDuration also works on a running timer: 3 set after 5
    // seconds ends it at the next check.
    while (passed < duration) {
        co_await NextFrame();
        if (!isSystemPause) passed += engine::World::Get().clock.GameStep();
    }
    co_await NextFrame();
    if (type == PopupClosingType::External)
        onTimesUp.Raise();
    else if (const engine::Ref<PopupBehaviour> popup = GetObject().Get<PopupBehaviour>())
        popup->Close();
}

// --- PopupBackable

void PopupBackable::OnFrame() {
    // The common boxes lie above all popups of machines.
    const bool lies_on_top =
        PopupSystem::Get()->IsOnTop(*this) && !ui::PopupManager::Instance()->IsShowInstantiatePopup();
    // Escape is taken last, so a popup that may not go back leaves the key to others.
    if (lies_on_top && CanBack() && engine::Ui::Get().input.Take(engine::Key::Escape)) GoBack();
}

}  // namespace slots
