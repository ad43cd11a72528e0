#pragma once

#include <vector>

#include "engine/anim/ease.h"
#include "engine/core/component.h"
#include "slots/framework/effects/settings.h"

namespace slots {

// Brings a place of the scene to its middle and closer, and back. Layers that take a smaller share lie
// further away.
class ZoomEffector : public engine::Component {
public:
    void Play(engine::Vec2 worldPosition);
    void Stop();

    void OnFirstRun() override;

private:
    struct ZoomInfo {
        engine::Ref<engine::Object> target;
        float ratio = 1;
        engine::Vec2 defaultPos, defaultScale;
    };

    std::vector<engine::Ref<engine::Object>> targets;
    NumberList ratios;    // of the layers; 1 where none is given
    int32 baseIndex = 0;  // the layer that the place is counted from
    engine::Vec2 offset;
    float zoomScale = 1.2f;
    float zoomInDuration = 3.5f, zoomInDelay = 0, zoomOutDuration = 1, zoomOutDelay = 0;
    engine::Easing zoomInEase = engine::Ease::OutQuint, zoomOutEase = engine::Ease::OutQuint;
    std::vector<ZoomInfo> zoomInfoList;
    EXPOSE(ZoomEffector, targets, ratios, baseIndex, offset, zoomScale, zoomInDuration, zoomInDelay,
           zoomInEase, zoomOutDuration, zoomOutDelay, zoomOutEase, Stop)
};

// Beside or below a ReelEffect: closes in on the reel that it lights.
class ZoomReelEffect : public engine::Component {
public:
    void OnFirstRun() override;

private:
    engine::Ref<ZoomEffector> zoomEffector;  // the machine's
    EXPOSE(ZoomReelEffect, zoomEffector)
};

}  // namespace slots
