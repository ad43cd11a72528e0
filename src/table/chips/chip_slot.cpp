/*
 * Draws one pile of equal chips and animates it by tweens on its opacity, on the part of the pile
 * that lies there, and on its place. A flight first brings the pile to rest and then notes its
 * place in mOrgPos, so that ResetPosition can put it back from wherever the tween has got to.
 * SetImage or CopyFrom has to fill the pile first, since a count of 0 draws nothing.
 */
#include "table/chips/chip_slot.h"

#include <algorithm>
#include <cmath>

#include "engine/anim/tween.h"
#include "engine/draw/canvas.h"

namespace table {
namespace {

using engine::Ease;
using engine::Tween;

constexpr float kPileTime = 0.1f;
constexpr float kBetTime = 0.3f;

}  // namespace

void ChipSlot::SetImage(ChipUnit type, int32 count, bool isBbcChip) {
    const int unit = int(type);
    mCount = std::clamp(count, 0, kCapacity);
    // Four units share the first number: Chip_10k is unit 4, so 4 / 4 + 1 and 4 % 4 + 1 give
    // chip_2_1.
    chip_ = engine::Sprites::Find(
        "014.ingame", isBbcChip ? "chip_bbc" : fmt::format("chip_{}_{}", unit / 4 + 1, unit % 4 + 1));
    shadow_ = engine::Sprites::Find("014.ingame", "chip_shadow");
}

void ChipSlot::CopyFrom(const ChipSlot& other) {
    chip_ = other.chip_;
    shadow_ = other.shadow_;
    mCount = other.mCount;
}

void ChipSlot::Reset() {
    ResetPosition();
    mCount = 0;
}

void ChipSlot::ResetPosition() {
    // Stopped first, or a running tween would write over the values restored below.
    Tween::StopAll(*this);
    if (mOrgPos) GetObject().SetAnchoredPosition(*std::exchange(mOrgPos, std::nullopt));
    alpha = piled = 1;
    moving_ = false;
}

void ChipSlot::PlayAnimationPushStack() {
    piled = 0;
    Animate(*this, Tween::To("piled", {1}), {.seconds = kPileTime, .ease = Ease::Linear});
}

void ChipSlot::PlayAnimationBettingMove(engine::Vec2 from, float delayTime) {
    ResetPosition();
    mOrgPos = GetObject().AnchoredPosition();
    moving_ = true;
    alpha = 0;
    GetObject().SetWorldPosition(from);
    Animate(*this, Tween::To("alpha", {1}), {.seconds = 0.04, .delay = delayTime});
    Animate(*this, Tween::Position(*mOrgPos),
            {.seconds = kBetTime, .delay = delayTime, .ease = Ease::OutExpo, .done = [this] {
                 moving_ = false;
             }});
}

void ChipSlot::PlayAnimationMove(engine::Vec2 to, float time, float delayTime, bool isFade, bool isHide) {
    ResetPosition();
    if (mCount == 0) return;
    mOrgPos = GetObject().AnchoredPosition();
    moving_ = true;
    Animate(*this, Tween::World(to),
            {.seconds = time, .delay = delayTime, .ease = Ease::OutExpo, .done = [this, isHide] {
                 // The pile stays at its destination, with moving_ still set, until ResetPosition
                 // brings it back.
                 if (isHide) mCount = 0;
             }});
    if (isFade)
        Animate(*this, Tween::To("alpha", {0}),
                {.seconds = std::max(0.f, time - 0.2f), .delay = delayTime + time / 4});
}

void ChipSlot::OnDraw(engine::Canvas& canvas) {
    // Rounded up, so 5 chips at piled = 0.3 make 1.5 and draw 2.
    const int32 count = int32(std::ceil(float(mCount) * piled));
    if (count == 0 || alpha <= 0) return;
    engine::SpriteLook look;
    look.tint.a = uint8(255 * alpha);
    engine::Rect area = DrawArea();
    if (!moving_) canvas.DrawSprite(shadow_, {area.x, area.y + thickness, area.w, area.h}, look);
    for (int32 i = 0; i < count; ++i, area.y -= thickness) canvas.DrawSprite(chip_, area, look);
}

}  // namespace table
