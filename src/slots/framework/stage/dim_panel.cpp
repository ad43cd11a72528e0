/*
 * Fades shades in and out by the opacity of their AlphaGroup. SetUp notes once how opaque each
 * target is laid out and sets it to 0; Show fades back to the noted value and Hide to 0.
 * MultiObjectColorToggle does the like with a single group on its own object.
 */
#include "slots/framework/stage/dim_panel.h"

#include "engine/anim/tween.h"

namespace slots {

using engine::Tween;

void DimPanel::SetUp() {
    // A second pass would note the zeros of the first as defaults. Show and Hide call this too, in
    // case they come before OnCreated.
    if (!defaultAlphas.empty()) return;
    for (const engine::Ref<engine::AlphaGroup>& target : targetList) {
        defaultAlphas.push_back(target->Opacity());
        target->SetOpacity(0);
        if (&target->GetObject() != &GetObject()) target->Hide();
    }
}

void DimPanel::Show(float duration) {
    SetUp();
    for (size_t i = 0; i < targetList.size(); ++i) {
        if (!targetList[i]) continue;
        targetList[i]->Show();
        Animate(*targetList[i], Tween::Fade(defaultAlphas[i]), {.seconds = duration, .ease = showEase});
    }
}

void DimPanel::Hide(float duration) {
    SetUp();
    for (const engine::Ref<engine::AlphaGroup>& target : targetList) {
        if (!target) continue;
        const auto hide = [this, target] {
            // The panel's own object stays shown at opacity 0, since hiding it would hide the
            // panel too.
            if (&target->GetObject() != &GetObject()) target->Hide();
        };
        Animate(*target, Tween::Fade(0), {.seconds = duration, .ease = hideEase, .done = hide});
    }
}

void MultiObjectColorToggle::Fade(float from, float to) {
    engine::Ref<engine::AlphaGroup> group = GetObject().Get<engine::AlphaGroup>();
    if (!group) group = &GetObject().Add<engine::AlphaGroup>();
    group->SetOpacity(from);
    Animate(*group, Tween::Fade(to), {.seconds = duration, .ease = engine::Ease::Linear});
}

}  // namespace slots
