#include "ui/messages/toast_message.h"

#include "engine/ui/ui.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_host.h"

namespace ui {

using engine::Ease;
using engine::Tween;

void ToastMessage::SetInfo(const app::Toast& toast) {
    _text_message_value->Set(toast.text);
    own_time_ = toast.keeps_time ? toast.seconds : 0;
    constexpr const char* kSigns[] = {"check-round", "warning-round", "info-round"};
    const bool has_sign = size_t(toast.icon) < std::size(kSigns);
    _icon->Show(has_sign);
    if (has_sign) _icon->Set("common", kSigns[size_t(toast.icon)]);
}

void ToastMessage::ShowToast() {
    GetObject().SetActive(true);
    // Above the menu: in the middle of a page stands what the player reads.
    if (line && Host().Scene() == SceneType::Lobby) PutAt(0, 190);
    Animate(*this, Tween::Fade(1), {.seconds = kActionTime, .ease = Ease::OutSine});
}

// At a table, it makes room for a box that is open or opens now.
void ToastMessage::OnLateFrame() {
    if (!line || Host().Scene() != SceneType::GameRoom || line->Place().pivot.y == 1) return;
    const auto hit = engine::Ui::Get().input.HitTest(line->WorldPosition());
    if (hit && hit->GetAbove<BasePopupMonoBehaviour>()) PutAt(1, -14);
}

void ToastMessage::PutAt(float edge, float distance) {
    engine::Placement place = line->Place();
    place.anchor_min.y = place.anchor_max.y = place.pivot.y = edge;
    place.position.y = distance;
    line->SetPlace(place);
}

engine::TweenHandle ToastMessage::HideToast() {
    return Animate(*this, Tween::Fade(0), {.seconds = kActionTime, .ease = Ease::OutSine});
}

}  // namespace ui
