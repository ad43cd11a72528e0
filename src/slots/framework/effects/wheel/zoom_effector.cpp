/*
 * Moves and scales several layers together, each by its ratio, and brings them back to the
 * positions and scales they had at the first run. ZoomReelEffect ties this to a ReelEffect: its
 * appearing plays the zoom towards the reel, its disappearing stops it.
 */
#include "slots/framework/effects/wheel/zoom_effector.h"

#include "engine/anim/tween.h"
#include "slots/framework/core/find.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/reels/base_reel.h"

namespace slots {

using engine::Tween;
using engine::Vec2;

void ZoomEffector::OnFirstRun() {
    for (size_t i = 0; i < targets.size(); ++i)
        zoomInfoList.push_back({targets[i], i < ratios.size() ? ratios[i] : 1, targets[i]->WorldPosition(),
                                targets[i]->Scale()});
}

void ZoomEffector::Play(Vec2 place) {
    if (zoomInfoList.empty()) return;
    // The cast makes a negative index large, so that it falls back to the first layer too.
    if (size_t(baseIndex) >= zoomInfoList.size()) baseIndex = 0;
    // Taken from the layer's present position, because the place is a present one as well; the way
    // is then added to the resting positions.
    const Vec2 way = zoomInfoList[size_t(baseIndex)].target->WorldPosition() - place - offset;
    for (const ZoomInfo& info : zoomInfoList) {
        const engine::TweenOptions options{
            .seconds = zoomInDuration, .delay = zoomInDelay, .ease = zoomInEase};
        // Otherwise tweens of an earlier zoom would go on pulling at the same object.
        Tween::StopAll(*info.target);
        Animate(*info.target, Tween::World(info.defaultPos + way * info.ratio), options);
        // With a zoomScale of 1.2 a ratio of 0.5 gives 1.1, and a ratio of 0 leaves 1.
        Animate(*info.target, Tween::Scale(info.ratio * (zoomScale - 1) + 1), options);
    }
}

void ZoomEffector::Stop() {
    for (const ZoomInfo& info : zoomInfoList) {
        const engine::TweenOptions options{
            .seconds = zoomOutDuration, .delay = zoomOutDelay, .ease = zoomOutEase};
        Tween::StopAll(*info.target);
        Animate(*info.target, Tween::World(info.defaultPos), options);
        Animate(*info.target, Tween::Scale(info.defaultScale), options);
    }
}

void ZoomReelEffect::OnFirstRun() {
    const engine::Ref<ReelEffect> effect = GetObject().GetAbove<ReelEffect>();
    // One named by the layout goes first.
    if (!zoomEffector) zoomEffector = FindInMachine<ZoomEffector>(*this);
    if (!effect || !zoomEffector) return;
    effect->onReelEffecAppear.Add(
        this, [this](int32, int32, BaseReel& reel) { zoomEffector->Play(reel.GetObject().WorldPosition()); });
    effect->onReelEffecDisappear.Add(this, [this] { zoomEffector->Stop(); });
}

}  // namespace slots
