/*
 * Two kinds of switches for scene objects. The first sets the active state of listed objects
 * directly. The second remembers a state and shows it by an object, a tint and animator
 * parameters, all of which go through Show.
 */
#include "slots/framework/base/look/toggles.h"

#include "engine/anim/tween.h"
#include "engine/base/log.h"

namespace slots {

// --- SceneObjectVisibleToggle

void SceneObjectVisibleToggle::SetOn(bool on) {
    isOn = on;
    for (const auto& target : onTargets) target->SetActive(on);
    for (const auto& target : offTargets) target->SetActive(!on);
}

engine::Ref<engine::Object> SceneObjectVisibleToggle::ActiveObject() const {
    const auto found = std::ranges::find_if(targets, [](const auto& target) { return target->Active(); });
    // Null when none of the targets is active.
    return found == targets.end() ? nullptr : *found;
}

void SceneObjectVisibleToggle::TurnOnByIndexInMultiple(int32 index) {
    // Only the upper end is refused. A negative index matches no target in the loop, so it hides
    // them all, which TurnOff relies on.
    if (index >= Count())
        return engine::LogWarning("==== 인덱스 범위를 벗어난 값입니다 : {0}, {1}", index, Count());
    for (int32 i = 0; i < Count(); ++i) targets[size_t(i)]->SetActive(i == index);
}

void SceneObjectVisibleToggle::TurnOnByNameInMultiple(const std::string& name) {
    for (const auto& target : targets)
        if (target == &GetObject())
            engine::LogWarning("대상에 자기 자신이 포함되어 있습니다.");
        else
            target->SetActive(target->Name() == name);
}

// --- DisplayToggle

void DisplayToggle::OnCreated() {
    Component::OnCreated();
    // Show is called directly, since SetOn with the state already held would find no change and do
    // nothing.
    Show(isOn, true);
}

void DisplayToggle::SetOn(bool on) {
    // Repeating the same state neither restarts the tint nor fires the trigger again.
    if (std::exchange(isOn, on) != on) Show(on, false);
}

void DisplayToggle::Show(bool on, bool immediately) {
    if (activated) activated->SetActive(on);
    if (tints) {
        engine::TweenOptions way;
        // Going on and going off have their own times, picked by the state that is being entered.
        if (!immediately) way.seconds = double(on ? onDuration : offDuration);
        if (!immediately) way.delay = double(on ? onDelay : offDelay);
        Animate(*this, engine::Tween::Tint(on ? onColor : offColor), way);
    }
    const engine::Ref<engine::Animator> animator = GetObject().Get<engine::Animator>();
    if (!animator) return;
    const std::string& trigger = on ? onTrigger : offTrigger;
    if (!trigger.empty()) animator->SetTrigger(trigger);
    // The trigger starts a transition once, while the bool stays set for as long as the state
    // lasts; a layout may name either or both.
    if (!boolParameter.empty()) animator->SetBool(boolParameter, on);
}

}  // namespace slots
