/*
 * Opens and closes a page of the tour with timed routines. SetOpen picks one of two speech boxes,
 * lays the spotlight over the page's object and starts Open, which brings in the light and then
 * the box. ActionHide starts Close, which takes them away in the opposite order and then calls
 * back. The box steps work on curSnapTextBox, which is set only in SetOpen, so that has to come
 * first.
 */
#include "ui/widgets/tutorial/tutorial_action_controller.h"

#include "engine/anim/tween.h"

namespace ui {

using engine::Animate;
using engine::Ease;
using engine::Seconds;
using engine::Tween;

void TutorialActionController::SetOpen(const TutorialPageTemplate& page, float delay, bool isNoBottom) {
    if (snapTextBox_ActionTarget.size() < 2) return;
    const bool up = page.GetSnapTextBox()->PointsUp();
    curSnapTextBox = snapTextBox_ActionTarget[up ? 0 : 1];
    snapTextBox_ActionTarget[up ? 1 : 0]->Hide();
    curSnapTextBox->Show();

    const engine::Ref<engine::Object> lit = page.GetSpotlightArea();
    // The centre goes through world coordinates, so the two objects need not share a parent.
    spotlightArea->GetObject().SetWorldPosition(lit->ToWorld().Apply(lit->Area().Centre()));
    spotlightArea->GetObject().SetSize(lit->Size());
    curSnapTextBox->SetInfos(page, isNoBottom);
    open_.Restart(*this, Open(delay));
}

engine::Routine TutorialActionController::Open(float delay) {
    co_await Seconds(delay);
    Appear();
    co_await Seconds(0.3);
    Appear_TextBox();
}

void TutorialActionController::ActionHide(std::function<void(std::string)> action) {
    close_.Restart(*this, Close(std::move(action)));
}

engine::Routine TutorialActionController::Close(std::function<void(std::string)> action) {
    Hide_TextBox();
    co_await Seconds(0.3);
    Hide();
    // Longer than the 0.3 seconds of the light's fade, so the callback finds it gone.
    co_await Seconds(0.5);
    if (action) action("Success");
}

void TutorialActionController::Appear() {
    Animate(*spotlightArea, Tween::Fade(1), {.seconds = 0.5, .ease = Ease::OutSine});
}

void TutorialActionController::Hide(std::function<void()> action) {
    Animate(*spotlightArea, Tween::Fade(0),
            {.seconds = 0.3, .ease = Ease::OutSine, .done = std::move(action)});
}

void TutorialActionController::Appear_TextBox() { curSnapTextBox->StartAction(); }
void TutorialActionController::Hide_TextBox() { curSnapTextBox->EndAction(); }

void TutorialActionController::EnableControll_LeftButton(bool isInteractable) {
    for (const engine::Ref<SnapTextBox>& box : snapTextBox_ActionTarget) box->ShowLeftButton(isInteractable);
}

}  // namespace ui
