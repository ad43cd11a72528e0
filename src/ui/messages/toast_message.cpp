#include "ui/messages/toast_message.h"

#include "ui/popup/popup_host.h"

namespace ui {

using engine::Ease;
using engine::Tween;

void ToastMessage::SetInfo(const app::Toast& toast) {
    _text_message_value->Set(toast.text);
    constexpr const char* kSigns[] = {"check-round", "warning-round", "info-round"};
    const bool has_sign = size_t(toast.icon) < std::size(kSigns);
    _icon->Show(has_sign);
    if (has_sign) _icon->Set("common", kSigns[size_t(toast.icon)]);
}

void ToastMessage::ShowToast() {
    GetObject().SetActive(true);
    if (line && Host().Scene() == SceneType::Lobby) {
        // Above the menu: in the middle of a page stands what the player reads.
        engine::Placement place = line->Place();
        place.anchor_min.y = place.anchor_max.y = place.pivot.y = 0;
        place.position.y = 190;
        line->SetPlace(place);
    }
    Animate(*this, Tween::Fade(1), {.seconds = kActionTime, .ease = Ease::OutSine});
}

engine::TweenHandle ToastMessage::HideToast() {
    return Animate(*this, Tween::Fade(0), {.seconds = kActionTime, .ease = Ease::OutSine});
}

}  // namespace ui
