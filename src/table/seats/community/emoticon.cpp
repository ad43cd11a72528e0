/*
 * Plays an animated emoticon over a seat: it grows, runs its animation once forward, then shrinks,
 * and its object is switched off when the shrinking is done.
 */
#include "table/seats/community/emoticon.h"

#include <fmt/format.h>

#include "engine/anim/tween.h"

namespace table {

using namespace engine;

static constexpr double kPop = 0.3;  // seconds

Sprite Emoticon::Picture(int32 index) {
    // Two digits at least: index 7 gives "emoticon_07", and the animation's name is padded alike.
    return Sprites::Find("014.ingame", fmt::format("emoticon_{:02}", index));
}

void Emoticon::Display(int32 index) {
    // Comes before the checks, so an index out of range still clears the emoticon that stands.
    HideEmoticon();
    if (index < 0 || index >= MAX_EMOTICON_COUNT || !_aniEmoticon || !IsActive()) return;
    _imageEmoticon->Set(Picture(index));
    _aniEmoticon->GetObject().SetActive(true);
    Animate(*this, Tween::Scale(1), {.seconds = kPop, .ease = Ease::OutBack});
    _aniEmoticon->PlayForward(fmt::format("Item_Emoji_{:02}", index),
                              [this](AnimationController&) { HideEmoticon(kPop); });
}

void Emoticon::HideEmoticon(double seconds) {
    const auto hide = [this] {
        if (_aniEmoticon) _aniEmoticon->GetObject().SetActive(false);
    };
    Animate(*this, Tween::Scale(0), {.seconds = seconds, .ease = Ease::InBack, .done = hide});
}

}  // namespace table
