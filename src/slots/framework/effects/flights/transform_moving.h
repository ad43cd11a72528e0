#pragma once

#include <string>
#include <vector>

#include "engine/anim/ease.h"
#include "engine/core/component.h"

namespace slots {

// One way to move and scale, with the name that starts it. An element below the TransformMoving.
class CameraMoveInfo : public engine::Component {
public:
    std::string triggerID;
    bool useMove = true, useWorldPositoin = false, useScale = true;
    engine::Vec2 movePos, scaleTo{1, 1};  // "scale" is that of the element itself
    engine::Easing moveEase = engine::Ease::Linear, scaleCurve = engine::Ease::Linear;
    float moveDelayTime = 0, moveDuration = 0, scaleDelayTime = 0, scaleDuration = 0;
    EXPOSE(CameraMoveInfo, triggerID, useMove, useWorldPositoin, movePos, moveEase, moveDelayTime,
           moveDuration, useScale, scaleTo, scaleCurve, scaleDelayTime, scaleDuration)
};

// Moves an object, mostly the whole scene, as clips and layouts ask for it by name.
class TransformMoving : public engine::Component {
public:
    void Play(const std::string& trigger, bool clearOnStart = false);
    void Stop();
    void OnCameraMoving(const std::string& trigger) { Play(trigger); }
    void OnCameraMovingStartClear(const std::string& trigger) { Play(trigger, true); }

private:
    engine::Object& Target() { return target ? *target : GetObject(); }

    engine::Ref<engine::Object> target;  // itself, unless the layout names another one
    EXPOSE(TransformMoving, target, Stop, OnCameraMoving, OnCameraMovingStartClear)
};

}  // namespace slots
