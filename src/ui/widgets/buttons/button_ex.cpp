/*
 * Adds three things to a plain button: it grows while pressed, drops clicks that come too soon
 * after the last accepted one, and greys out its images when disabled.
 */
#include "ui/widgets/buttons/button_ex.h"

namespace ui {

using engine::Gesture;
using engine::Image;
using engine::Ref;

void ButtonEx::OnCreated() {
    Button::OnCreated();
    mScaleDefault = GetObject().Scale();
}

void ButtonEx::OnShown() {
    Button::OnShown();
    ShowPressed(false);
}

void ButtonEx::OnHidden() {
    Button::OnHidden();
    free_at_ = 0;
}

void ButtonEx::OnGesture(const Gesture& gesture) {
    // The handlers run by Button::OnGesture may destroy this button; the Ref then turns empty and
    // nothing more is touched.
    const Ref<ButtonEx> self = this;
    Button::OnGesture(gesture);
    if (!self) return;
    if (gesture.kind == Gesture::Kind::Press) ShowPressed(true);
    if (gesture.kind == Gesture::Kind::Release) ShowPressed(false);
}

void ButtonEx::ShowPressed(bool pressed) {
    if (_useClickFX) GetObject().SetScale(mScaleDefault * (pressed ? 1.1f : 1.f));
}

void ButtonEx::OnClick(const Gesture& gesture) {
    const double now = engine::World::Get().clock.GameTime();
    // With a delay of 2, a click accepted at 10 drops those until 12, less kGrace; dropped clicks
    // do not extend the wait.
    if (now + engine::Clock::kGrace < free_at_) return;
    free_at_ = now + buttonClickDelay;
    Button::OnClick(gesture);
}

void ButtonEx::SetDisable(bool isDisable) {
    if (_goDisable) _goDisable->SetActive(isDisable);
    // Disabling twice would store the grey tints as the ones to restore.
    if (isDisable == IsDisable()) return;
    std::vector<Ref<Image>> images = _imageAdditional;
    images.push_back(_imageIcon);
    mAddImgColorList.resize(images.size());
    for (size_t i = 0; i < images.size(); ++i) {
        if (isDisable) mAddImgColorList[i] = images[i]->Tint();
        images[i]->SetTint(isDisable ? _colorDisableText : mAddImgColorList[i]);
    }
    SetEnabled(!isDisable);
    UpdateLook();
}

void ButtonEx::SetIconImage(std::string_view imgName, bool isNativeSize) {
    _imageIcon->Set("014.ingame", imgName);
    if (isNativeSize) _imageIcon->SetNativeSize();
}

}  // namespace ui
