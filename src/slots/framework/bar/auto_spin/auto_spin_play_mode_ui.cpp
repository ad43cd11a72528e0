/*
 * Turns two toggles into the single value of the play mode condition: Fast, Turbo, or Normal when
 * both are off. A toggle's change is written as an edit, and applied at once while auto play runs.
 * Besides this it keeps two places where a machine can put an object of its own; each is hidden
 * until Place fills it and again after Clear.
 */
#include "slots/framework/bar/auto_spin/auto_spin_play_mode_ui.h"

#include "engine/ui/alpha_group.h"

namespace slots {

constexpr float kUnavailableAlpha = 0.4f;

void AutoSpinPlayModeUI::Initialize(AutoPlayInfo& autoPlay) {
    autoPlayInfo = &autoPlay;
    PlayModeCondition& condition = Condition();
    // Set silently, so that turning them off here doesn't come back through OnToggle as a choice
    // of the player.
    const auto allOff = [this] {
        fastToggle->SetSilent(false);
        turboToggle->SetSilent(false);
    };
    allOff();
    condition.onClear.Add(this, [=](bool reset, const AppliedConditionValue&, const EditConditionValue&) {
        // A clear without reset leaves the toggles as the player set them.
        if (reset) allOff();
    });
    fastToggle->Changed.Add(this, [this](bool isOn) { OnToggle(PlayMode::Fast, isOn); });
    turboToggle->Changed.Add(this, [this](bool isOn) { OnToggle(PlayMode::Turbo, isOn); });
    condition.onChangePlayModeEnabled.Add(this, &AutoSpinPlayModeUI::UpdateToggleActive);
    // The event reports only later changes, so the first state is read from the condition here.
    UpdateToggleActive(PlayMode::Fast, condition.enabled && condition.EnableFastMode());
    UpdateToggleActive(PlayMode::Turbo, condition.enabled && condition.EnableTurboMode());
    if (customQuickUIButton) customQuickUIButton->Clicked.Add(this, [this] { onCustomQuickUIClick.Raise(); });
    if (customTurboUIButton) customTurboUIButton->Clicked.Add(this, [this] { onCustomTurboUIClick.Raise(); });
    for (const engine::Ref<engine::Object>& place : {customQuickUI, customTurboUI})
        if (place) place->SetActive(false);
}

void AutoSpinPlayModeUI::UpdateToggleActive(PlayMode playMode, bool active) {
    // Normal has no toggle of its own; without this return it would be taken for Turbo.
    if (playMode == PlayMode::Normal) return;
    engine::Object& object = (playMode == PlayMode::Fast ? fastToggle : turboToggle)->GetObject();
    engine::Ref<engine::AlphaGroup> group = object.Get<engine::AlphaGroup>();
    if (!group) group = &object.Add<engine::AlphaGroup>();
    // Only the look and the input change. A toggle that was on stays on, and the condition isn't
    // edited.
    group->SetOpacity(active ? 1 : kUnavailableAlpha);
    group->SetTakesInput(active);
}

void AutoSpinPlayModeUI::OnToggle(PlayMode mode, bool isOn) {
    // When one toggle goes off while the other is on, the mode belongs to the other. Writing
    // Normal here would undo it.
    if (!isOn && (fastToggle->On() || turboToggle->On())) return;
    const PlayMode chosen = isOn ? mode : PlayMode::Normal;
    // Changes the mode alone and passes on the edited on state as it is.
    Condition().Edit(Condition().EditValue().isOn, PlayModeCondition::ConvertPlayModeToValue(chosen));
    if (autoPlayInfo->IsOnWithApply()) Condition().Apply();
}

void AutoSpinPlayModeUI::Place(engine::Ref<engine::Object>& placed, const engine::Ref<engine::Object>& place,
                               engine::Ref<engine::Object> target, const char* name) {
    if (!place) return engine::LogWarning("{}가 null 입니다.", name);
    // A place takes one object. A second one is refused and not swapped in, so Clear has to come
    // first.
    if (placed) return engine::LogWarning("이미 설정 된 {}가 존재 합니다.", name);
    placed = target;
    place->SetActive(true);
    target->SetParent(*place, engine::Keep::LocalPlace);
}

void AutoSpinPlayModeUI::Clear(engine::Ref<engine::Object>& placed, const engine::Ref<engine::Object>& place,
                               bool destroy) {
    if (placed && destroy)
        placed->Destroy();
    else if (placed)
        placed->SetParent(engine::World::Get().Detached(), engine::Keep::LocalPlace);
    placed = nullptr;
    if (place) place->SetActive(false);
}

}  // namespace slots
