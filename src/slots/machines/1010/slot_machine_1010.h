#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1010/golden_clock.h"

namespace slots::machine1010 {

// The server's clock turns the machine golden. Alarm clocks on the reels push it; it stands still while
// nobody plays, and in free spins.
class SlotMachine1010 : public SlotMachine {
public:
    static constexpr int64 SCATTER_BONUS_MILLITIME = 60'000;
    static constexpr float AUTO_STOP_SECOND = 60;

    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine ResultEndState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

private:
    bool IsFree() const;
    int64 Value(int32 extra, int64 missing) const;
    engine::Routine CalculateServerTime();
    engine::Routine DisplayStackedWildReel();
    void CollectScatters();
    void AddScatterTime(int32 reel, int32 row);
    void OnScatterEffectComplete();
    void OnReelSlowDownEnd(int32 reelIndex, ReelState reelState, BaseReel& reel);

    void UpdateClockAndMode();
    static bool IsGoldenMode(GoldenMode mode) { return mode > GoldenMode::Normal; }
    engine::Routine ChangeMode(GoldenMode mode);
    engine::Routine DisplayGoldenText();
    void ChangeReelIntervalType();
    void ShowMode();
    void StartAutoPause();
    void PauseClock();
    void ResumeClock();

    engine::Ref<GoldenTime1010> goldenTime;
    engine::Ref<GoldenClock1010> clock;
    engine::Ref<GoldenReelEffect1010> goldenReelEffect;
    engine::Ref<Flights> scatterEffect, sparks;
    engine::Ref<engine::Animator> goldenTextAnim;
    engine::Ref<SoundPlayer> golden1TextSFX, superGoldenTextSFX, scatterAppearSFX;
    float goldenStartDuration = 1.3f;
    bool changeStopOrderWhenStacked = false;  // the lit reel is the first to stop

    GoldenMode currentMode = GoldenMode::Normal;
    bool lockMode = false;  // from the spin's start to its end
    int32 timeScatterCount = 0, flyingScatterCount = 0, stackedWildReelIndex = -1;
    engine::CallId autoPause = 0;
    Hush hush;  // of the tune, while a golden time is announced
    EXPOSE(SlotMachine1010, goldenTime, clock, goldenReelEffect, scatterEffect, sparks, goldenTextAnim,
           golden1TextSFX, superGoldenTextSFX, scatterAppearSFX, goldenStartDuration,
           changeStopOrderWhenStacked)
};

}  // namespace slots::machine1010
