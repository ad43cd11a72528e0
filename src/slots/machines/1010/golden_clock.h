#pragma once

#include "engine/ui/text.h"
#include "slots/machines/1010/golden_time.h"

namespace slots::machine1010 {

// The dial over the reels.
class GoldenClock1010 : public engine::Component {
public:
    void DisplayTime(const GoldenTime1010& time);
    // To the present time; after an alarm clock has arrived, with a push.
    void UpdateMinuteHand(float angle);
    void ManualMoveStart(float angle);
    bool ManualMove = false;  // the hand waits for its push, or is being pushed
    // The time is dim while it stands still, but for a player who has just come.
    void Enter(bool inFreespins);
    void Pause() { ShowRunning(false); }
    void Resume() { ShowRunning(true); }
    // What is left of a golden time.
    void UpdateMode(const GoldenTime1010& time);
    void DisplayGauge(const GoldenTime1010& time);
    engine::Vec2 Target() const { return GetObject().ToWorld().Apply(GetObject().Area().Centre()); }

private:
    void Tick(const GoldenTime1010& time);
    void ShowRunning(bool runs);
    void FillGauge(float part, float seconds);

    engine::Ref<engine::Object> minuteHand, gaugeGolden, gaugeSuperGolden, currentGauge;
    engine::Ref<engine::Text> timeText;
    float scatterEffectMinuteDuration = 0.4f;  // seconds
    float shownAngle = 360, lastProgress = 0;
    bool isPause = true;
    EXPOSE(GoldenClock1010, minuteHand, gaugeGolden, gaugeSuperGolden, timeText, scatterEffectMinuteDuration)
};

// A golden frame on a reel, in golden times. Before the reels stop it finds the one full of wilds, and lights
// it.
class GoldenReelEffect1010 : public engine::Component {
public:
    engine::Routine LightIn(GoldenMode mode, int32 reelIndex, bool turbo);
    void LightOut(bool turbo);
    void In() { ShowFrame(1); }
    void Out() { ShowFrame(0); }

private:
    void ShowFrame(float opacity);
    engine::Routine MoveTo(float x, float seconds);
    engine::Routine ShakeAt(float x);

    engine::Ref<engine::Object> frame, light;
    int32 currentReelIndex = 2;
    float moveDuration = 0.4f, moveDurationForTurboMode = 0.15f;
    float effectDuration = 0.3f, effectDurationForTurboMode = 0.1f;
    float stopDuration = 0.7f, stopDurationForTurboMode = 0.35f;
    std::string stackWildShotSFX = "slot_1010_shot";
    EXPOSE(GoldenReelEffect1010, frame, light, moveDuration, moveDurationForTurboMode, effectDuration,
           effectDurationForTurboMode, stopDuration, stopDurationForTurboMode, stackWildShotSFX)
};

}  // namespace slots::machine1010
