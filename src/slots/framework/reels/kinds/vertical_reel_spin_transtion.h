#pragma once

#include <vector>

#include "slots/framework/reels/vertical_reel.h"

namespace slots {

// Another way for a reel to move. Each part of it that is enabled takes the place of the reel's own.
class VerticalReelSpinTranstionInfo : public engine::Component, public VerticalReelMotion {
public:
    void SetEnalbeAll(bool isOn) {
        enableWind = enableSpin = enableSlowdown = enableBounce = enableNudge = isOn;
    }
    VerticalReelSpinTranstionInfo& Copy(const VerticalReel& reel);  // takes the reel's
    void Paste(VerticalReel& reel) const;

private:
    void Take(const VerticalReelMotion& from, VerticalReelMotion& to) const;

    bool enableWind = false, enableSpin = false, enableSlowdown = false, enableBounce = false,
         enableNudge = false;
    EXPOSE(VerticalReelSpinTranstionInfo, enableWind, windRelativeY, windDuration, windAnimationCurve,
           enableSpin, spinSpeed, useAcceleration, accelerationTime, accelerationAnimationCurve,
           enableSlowdown, slowdownRelativeY, slowdownDuration, slowdownAnimationCurve, swapVisualOnSlowdown,
           enableBounce, bounceDuration, bounceAnimationCurve, swapVisualOnBounce, enableNudge, nudgeInterval,
           nudgeMovingAtOnce, nudgeDuration, nudgeCurve)
};

// Switches a reel between the ways to move that stand below it:
//
//     <VerticalReel class="VerticalReelSpinTranstion">
//       <VerticalReelSpinTranstionInfo enableSpin="true" spinSpeed="25"/>
class VerticalReelSpinTranstion : public engine::Component {
public:
    void OnCreated() override;
    void SetDefault();      // as the reel moved at first
    void Set(int32 index);  // none past the end
    void AddSetting(engine::Ref<VerticalReelSpinTranstionInfo> info);
    void RemoveSetting(const engine::Ref<VerticalReelSpinTranstionInfo>& info) { std::erase(settings, info); }
    int32 Count() const { return int32(settings.size()); }

private:
    std::vector<engine::Ref<VerticalReelSpinTranstionInfo>> settings;
    engine::Ref<VerticalReel> verticalReel;
    VerticalReelMotion origin;
    EXPOSE(VerticalReelSpinTranstion, SetDefault, Set)
};

// Shakes things sideways while the reel spins, the more the faster it is.
class VerticalReelWiggle : public engine::Component {
public:
    void OnFirstRun() override;

private:
    void OnReelState(ReelState state);
    engine::Routine Wiggle();

    std::vector<engine::Ref<engine::Object>> targetObjects;
    float amplitude = 1, frequency = 1, diffLimit = 1;  // in rows
    std::vector<engine::Vec2> initialPositions;
    engine::Ref<VerticalReel> verticalReel;
    engine::RoutineSlot wiggle;
    EXPOSE(VerticalReelWiggle, targetObjects, amplitude, frequency, diffLimit)
};

}  // namespace slots
