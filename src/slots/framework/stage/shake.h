#pragma once

#include "engine/anim/tween.h"

namespace slots {

struct ShakeSettings {
    float delay = 0;
    float duration = 0.3f;
    engine::Vec2 strength{20, 20};  // how far it goes at first
    int vibrato = 10;               // turns a second
    float randomness = 90;          // degrees that a turn may miss the opposite side by
    engine::Easing ease = engine::Ease::Linear;
};

// Pushes an object about, less and less, until it lies where it was. Several at once add up.
engine::TweenHandle Shake(engine::Animated target, const ShakeSettings& settings);

// Makes its object one of those that shake by that name: <Node class="ShakeHelper" id="impact"
// strength="12">.
class ShakeHelper : public engine::Component, private ShakeSettings {
public:
    // All objects of that name, in all machines.
    static void Shake(std::string_view id);
    static void Stop(std::string_view id);  // each lies where it was at once
    static void StopAndShake(std::string_view id);

    void OnCreated() override { all.push_back(this); }
    void OnDestroyed() override { std::erase(all, this); }

private:
    static void ForEach(std::string_view id, void (ShakeHelper::*call)());
    void ShakeThis();
    void StopThis();

    inline static std::vector<ShakeHelper*> all;
    std::string id;
    std::vector<engine::TweenHandle> shaking;
    EXPOSE(ShakeHelper, id, delay, duration, strength, vibrato, randomness, ease)
};

// Shakes whatever has that name while it is shown, or when it is told to.
class ShakeTrigger : public engine::Component {
public:
    void Shake(std::string id) { ShakeHelper::Shake(id); }
    void Stop(std::string id) { ShakeHelper::Stop(id); }
    void StopAndShake(std::string id) { ShakeHelper::StopAndShake(id); }

    void OnShown() override {
        if (shakeOnEnable) StopAndShake(shakeID);
    }
    void OnHidden() override {
        if (stopOnDisable) Stop(shakeID);
    }

private:
    bool shakeOnEnable = false, stopOnDisable = true;
    std::string shakeID;
    EXPOSE(ShakeTrigger, shakeOnEnable, stopOnDisable, shakeID, Shake, Stop, StopAndShake)
};

}  // namespace slots
