/*
 * Takes one choice for each showing and reports its index on closing. A press marks the choice,
 * raises onChoiceClicked and closes after closeDelay; when the time is up, the choice at
 * selectedIndex is clicked and goes the same way.
 */
#include "slots/framework/popups/choice_popup.h"

#include "engine/anim/tween.h"
#include "engine/ui/alpha_group.h"

namespace slots {

void ChoicePopup::Initialize(std::function<void(int32)> onSelected, bool enableAutoClose, bool useVibrate) {
    FeaturePopup::Initialize(enableAutoClose, useVibrate);
    selected = std::move(onSelected);
    isClicked = false;
    for (int32 i = 0; i < int32(choices.size()); ++i) {
        engine::Button& choice = *choices[size_t(i)];
        // Wired at the first showing only, or handlers would pile up with each further one.
        if (!isWired) choice.Clicked.Add(this, [this, i] { OnClick(i); });
        // Undoes the scale and fade that OnClick left from the last showing.
        choice.GetObject().SetScale(1);
        if (const auto look = choice.GetObject().Get<engine::AlphaGroup>()) look->SetOpacity(1);
    }
    isWired = true;
    onChoiceReady.Raise(choices, selectedIndex);
}

void ChoicePopup::OnClick(int32 index) {
    if (std::exchange(isClicked, true)) return;
    StopTimer();
    selectedIndex = index;
    PlaySound(clickSound);
    for (size_t i = 0; i < choices.size(); ++i) {
        const bool chosen = int32(i) == index;
        Animate(*choices[i], engine::Tween::Scale(chosen ? 1.08f : 0.92f),
                {.seconds = 0.25, .ease = engine::Ease::OutBack});
        if (!chosen && choices[i]->GetObject().Get<engine::AlphaGroup>())
            Animate(*choices[i], engine::Tween::Fade(0.35f), {.seconds = 0.2});
    }
    onChoiceClicked.Raise(*choices[size_t(index)], index);
    if (closeDelay >= 0) After(closeDelay, [this] { Close(); });
}

void ChoicePopup::OnTimesUp() {
    // A negative index turns into a huge one in the cast and fails the test as well.
    if (size_t(selectedIndex) < choices.size())
        choices[size_t(selectedIndex)]->Click();
    else
        Close();
}

void ChoicePopup::Close() {
    // FeaturePopup::Close has the same guard, but too late for the callback, which would run
    // twice.
    if (isClosing) return;
    if (selected) selected(selectedIndex);
    FeaturePopup::Close();
}

}  // namespace slots
