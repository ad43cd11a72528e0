#pragma once

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "engine/ui/image.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/stage/shake.h"
#include "slots/machines/1008/multiple_hud.h"

namespace slots::machine1008 {

// Free spins with a multiplier. Where it grows, the display counts up before the win is shown.
class SlotMachine1008 : public SlotMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine MultipleState();

    // No popup holds up the start of free spins, or a poor end: words over the reels tell of the start.
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultLosePopup(std::string name) override;
    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;

private:
    void OnStateStartHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    void OnStateEndHandler(int32 reelIndex, ReelState state, BaseReel& reel);
    void StartShake() { Shake(30); }  // until the reels slow down
    void StopShake() { Shake(0.3f); }
    void Shake(float seconds);
    void SetFreeReelAtMultiply(int64 multiple);

    // The lights below the reels.
    engine::Routine ChangeBottomLight(int32 reelIndex);
    void StartChangeBottomLight(int32 reelIndex);
    void StopChangeBottomLight(int32 reelIndex);

    // What turns behind the symbols.
    void SpinInnerReels(float speed, const std::string& skin);
    engine::Routine StopInnerReels();
    void SetInnerReelSpeed(float speed);

    float innerReelsNormalSpeed = 1;
    float innerReelsMultipleSpeed = 3;
    float innerReelStopSpeed = 0.06f;  // the part of the speed that a frame takes away
    engine::Vec2 shakeStrength{0.75f, 15};
    int shakeVibrato = 30;  // turns a second
    float shakeRandomness = 90;
    engine::Ref<SoundPlayerGroup> spinSoundList;  // one for each spin, in turn
    std::vector<engine::Color> reelBottomLightColors;

    engine::Ref<MultipleHUD> multipleHUD;
    engine::Ref<engine::Animator> reelDotAnimator;  // the lamps on the frame
    engine::Ref<ReelEffect> reelEffect;
    engine::Ref<engine::Object> freeReel0, freeReel1, shakeTarget, freeWords;
    std::vector<engine::Ref<engine::Image>> reelBottomLights;
    std::vector<engine::Ref<engine::Figure>> innerReelSkeletons;

    int64 currentMultipleValue = 1;
    float innerReelSpeed = 0;
    std::vector<engine::RoutineSlot> lightCycles;
    engine::RoutineSlot innerReelStop;
    engine::TweenHandle shaking;

    EXPOSE(SlotMachine1008, innerReelsNormalSpeed, innerReelsMultipleSpeed, innerReelStopSpeed, shakeStrength,
           shakeVibrato, shakeRandomness, spinSoundList, reelBottomLightColors, multipleHUD, reelDotAnimator,
           freeReel0, freeReel1, shakeTarget, freeWords, reelBottomLights, innerReelSkeletons, MultipleState)
};

}  // namespace slots::machine1008
