#pragma once

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots::machine1043 {

// From x to y, both included.
struct MinMaxFloat : engine::Vec2 {
    float Average() const { return (x + y) / 2; }
    float Pick() const;
};

// A piggy that peeps out beside the title.
class PlayFramePiggy1043 : public engine::Component {
public:
    void Appear();
    void FakeAppear(float loopDuration);
    void GoodSignal();
    void Win(float disappearDelay);
    void Disappear();

private:
    engine::Figure& Piggy() const { return *GetObject().Get<engine::Figure>(); }
    EXPOSE(PlayFramePiggy1043)
};

// The two piggies at the frame. One of them peeps out now and then; both come, with light over the reels and
// a rush of these, when something great is about to land.
class FramePiggies1043 : public engine::Component {
public:
    // Side by side with idle and spinning reels, until a signal stops it.
    void PlayAutoFramePiggy();
    void StopAutoFramePiggy() { autoRoutine.Stop(); }
    void DisappearAll();  // what they would hide is more important
    bool IsFramePiggyPlaying() const { return isFramePiggyPlaying; }

    // Both hold the reels' stop. The second one promises nothing. `forced`: all reels stop at once after it.
    engine::Routine PlayGoodSignal(bool forced);
    void EndGoodSignal();  // all reels rest
    bool CanFakeGoodSignal() const;
    engine::Routine PlayFakeGoodSignal();

    void OnCreated() override;

    float goodSignalProbability = 0.2f;

private:
    engine::Routine AutoFramePiggy();
    engine::Routine Peep();
    engine::Routine Rush(bool forced);
    void StopAllReelsAtOnce();
    PlayFramePiggy1043& AnyPiggy() const;

    MinMaxFloat autoFramePiggyInterval{{7, 15}}, startDelay{{0.1f, 0.4f}}, piggyAppearDuration{{0.8f, 1.4f}},
        piggyFakeAppearDuration{{0.5f, 1}};
    float autoFramePiggyDuration = 3, piggyGoodSignalDuration = 1.5f, piggyWinDelay = 1;
    float goodSignalOpenDuration = 3, goodSignalOpenDurationF = 3.75f;
    float goodSignalHideDuration = 0.5f;
    float goodSignalReelSpeed = 1.75f, goodSignalReelSpeedF = 1.75f;
    engine::Easing goodSignalReelSpeedCurve = engine::Ease::Linear,
                   goodSignalReelSpeedCurveF = engine::Ease::Linear;
    engine::Vec2 shakeStrength{14, 14};
    float shakeDuration = 0.8f;
    std::string sfxGoodSignal = "slot_anticipation", sfxGoodSignalPre = "slot_scatter",
                sfxGoodSignalForceStop = "slot_reel_stop", sfxGoodSignalLight = "slot_free_spins";
    engine::Ref<PlayFramePiggy1043> leftFramePiggy, rightFramePiggy;
    engine::Ref<engine::Animator> goodSignal;  // the light
    engine::Ref<engine::Object> shakeTransform;

    engine::Ref<SlotMachine> machine;
    engine::RoutineSlot autoRoutine;
    bool isFramePiggyPlaying = false;
    double lastFrameAppearedTime = 0;
    EXPOSE(FramePiggies1043, goodSignalProbability, autoFramePiggyInterval, startDelay, piggyAppearDuration,
           piggyFakeAppearDuration, autoFramePiggyDuration, piggyGoodSignalDuration, piggyWinDelay,
           goodSignalOpenDuration, goodSignalOpenDurationF, goodSignalHideDuration, goodSignalReelSpeed,
           goodSignalReelSpeedF, goodSignalReelSpeedCurve, goodSignalReelSpeedCurveF, shakeStrength,
           shakeDuration, sfxGoodSignal, sfxGoodSignalPre, sfxGoodSignalForceStop, sfxGoodSignalLight,
           leftFramePiggy, rightFramePiggy, goodSignal, shakeTransform)
};

}  // namespace slots::machine1043
