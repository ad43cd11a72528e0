#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "slots/framework/effects/flights/curve_movement.h"

namespace slots {

// The times and objects of one flight in three parts. An element below the MovableEffect.
class MovableEffectPreset : public engine::Component {
public:
    float TotalDuration() const { return moveDelay + movableEffect->duration + endDuration; }
    void ShowAll(bool shown);

    float startDelay = 0;
    engine::Ref<engine::Object> startEffect;  // where it begins
    bool startEffectAutoDisable = false;      // as the flight begins
    float moveDelay = 0;                      // after the start effect
    engine::Ref<CurveMovement> movableEffect;
    bool movableEffectAutoDisable = false;  // as it arrives
    float endDuration = 0;
    engine::Ref<engine::Object> endEffect;  // where it arrives
    EXPOSE(MovableEffectPreset, startDelay, startEffect, startEffectAutoDisable, moveDelay, movableEffect,
           movableEffectAutoDisable, endDuration, endEffect)
};

// Something lights up, flies to another place, and bursts there. One flight at a time; Flights has many.
class MovableEffect : public engine::Component {
public:
    NESTED_ENUM(State, int, StartEffect = 0, Move = 1, EndEffect = 2)
    struct Way {
        engine::Vec2 to;
        std::optional<engine::Vec2> from;  // its own place, if there is none
        int32 presetIndex = 0;
        bool isLocalPosition = false;
    };
    using OnComplete = std::function<void()>;
    using OnStateChange = std::function<void(State)>;

    // Refused while one is under way. Answers whether it began.
    bool Play(const Way& way, OnComplete onComplete = {}, OnStateChange onStateChange = {});
    engine::Routine WaitForPlayComplete(Way way, OnStateChange onStateChange = {});
    void Stop(bool ignoreEffectActivationReset = false);  // reports completion
    bool IsPlaying() const { return bool(currentPreset); }

    void AddPreset(engine::Ref<MovableEffectPreset> preset);
    void RemovePreset(engine::Ref<MovableEffectPreset> preset) { std::erase(presets, preset); }
    engine::Ref<MovableEffectPreset> GetPreset(int32 index = 0) const;
    void SetMovementSpeed(float timeScale, bool autoReset);
    float GetMovementSpeed() const { return presets.empty() ? 1 : presets.front()->movableEffect->timeScale; }
    void ResetMovementSpeed() { SetMovementSpeed(1, false); }

    void OnFilled() override;
    void OnHidden() override { Stop(); }

private:
    engine::Routine Run(Way way, OnStateChange onStateChange);

    std::vector<engine::Ref<MovableEffectPreset>> presets;
    engine::Ref<MovableEffectPreset> currentPreset;
    OnComplete complete;
    EXPOSE(MovableEffect, Stop)
};

}  // namespace slots
