/*
 * Shows one banner whose panel depends on the type of the record. SetInfo offers the record to all
 * four panels and notes in sideways_ whether it is a jackpot. ShowToast and HideToast choose the
 * direction by that flag, so SetInfo has to come first.
 */
#include "ui/messages/broadcast_toast.h"

#include "app/sound/sound_manager.h"

namespace ui {

using engine::Ease;
using engine::Tween;

namespace {

constexpr double kSlideTime = 0.5;
constexpr float kHeight = 400;  // more than any banner has, with its distance from the screen's edge
constexpr int kJackpotSound = 69;

// Answers whether the record is of the panel's kind and has something in it.
template <class Record, class Panel>
bool Fill(const engine::Ref<Panel>& panel, const std::any& record) {
    // any_cast answers null unless the stored type is exactly Record, so a record fills at most
    // one panel and the others are switched off.
    const auto* info = std::any_cast<Record>(&record);
    const bool filled = info && panel && panel->SetInfo(*info);
    if (panel) panel->GetObject().SetActive(filled);
    return filled;
}

}  // namespace

bool BroadcastToast::SetInfo(const std::any& record) {
    const bool aof = Fill<packets::P_RingGame_Jackpot_Winner_Prize_INFO>(_broadcastToast_aof, record);
    const bool bbj =
        Fill<packets::P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(_broadcastToast_bbj, record);
    const bool png = Fill<packets::P_PNG_Multiple_INFO>(_broadcastToast_png, record);
    const bool badge = Fill<Badge_BroadcastToastInfo>(_broadcastToast_badge, record);
    sideways_ = aof || bbj;
    return aof || bbj || png || badge;
}

engine::TweenHandle BroadcastToast::Slide(engine::Vec2 to, engine::Easing ease) {
    return Animate(*objRoot, Tween::Position(to), {.seconds = kSlideTime, .ease = ease});
}

void BroadcastToast::ShowToast() {
    GetObject().SetActive(true);
    const float width = GetObject().Size().x;
    // The start lies outside the screen, so that the slide to {0, 0} has a way to go.
    objRoot->SetAnchoredPosition(sideways_ ? engine::Vec2{width, 0} : engine::Vec2{0, kHeight});
    Slide({}, Ease::OutExpo);
    if (sideways_) app::SoundManager::Instance()->PlaySound(kJackpotSound);
}

engine::TweenHandle BroadcastToast::HideToast() {
    // Goes on to the left, a quarter of the width beyond it: at a width of 1,000 the target is
    // -1,250.
    if (sideways_) return Slide({GetObject().Size().x * -1.25f, 0}, Ease::OutExpo);
    return Slide({0, kHeight}, Ease::InExpo);
}

}  // namespace ui
