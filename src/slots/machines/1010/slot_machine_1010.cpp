/*
 * Ties the golden time to the course of a spin: the time picks the mode, and the mode sets gauge,
 * frame, music pitch and reel intervals. The clock runs from spin start until a while after the
 * result, and rests in free spins. During a spin lockMode keeps the ticking time from changing the
 * mode; only the server's time may do so, before the reels stop. Scatters then fly to the clock
 * and add their time on arrival, which can be as late as the next spin, so flyingScatterCount
 * outlives the spin that started them.
 */
#include "slots/machines/1010/slot_machine_1010.h"

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1010 {

using engine::Routine;

constexpr int32 kTime = 0, kScatters = 1, kStackedWild = 2;
constexpr char SCATTER_ID[] = "11", collectSFX[] = "slot_1010_shimmer";
constexpr int32 kSparks = 4;  // around each alarm clock

bool SlotMachine1010::IsFree() const { return Info().IsFreespin || Info().IsFreespinStart; }

int64 SlotMachine1010::Value(int32 extra, int64 missing) const {
    return ExtrasReader(Info().extras).Get({.index = extra, .missing = missing});
}

Routine SlotMachine1010::EnterState() {
    constexpr float kInterval = 0.1f;
    goldenTime->Init(Value(kTime, 0), kInterval);
    goldenTime->OnSecondTick.Add(this, [this](GoldenTime1010& time) {
        clock->DisplayTime(time);
        clock->DisplayGauge(time);
        UpdateClockAndMode();
    });
    reelGroup->OnStateEnd.Add(this, &SlotMachine1010::OnReelSlowDownEnd);
    // Set before UpdateClockAndMode, which then finds no change. A player who enters in a golden
    // time sees its look at once, without the announcement.
    currentMode = goldenTime->GetCurrentMode();
    clock->Enter(IsFree());
    clock->DisplayTime(*goldenTime);
    UpdateClockAndMode();
    ShowMode();
    co_await SlotMachine::EnterState();
}

// --- One spin

Routine SlotMachine1010::SpinStartState() {
    timeScatterCount = 0;
    CancelCall(std::exchange(autoPause, 0));
    if (!IsFree()) ResumeClock();
    // From here until ResultEndState a tick that reaches a new phase moves the hand but leaves the
    // mode as it is.
    lockMode = true;
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1010::SpinStopState() {
    // The order matters: the server's time settles the mode, the mode decides whether a reel is
    // lit, and the lit reel may change the stop order that the base state works with.
    co_await CalculateServerTime();
    co_await DisplayStackedWildReel();
    co_await SlotMachine::SpinStopState();
}

// Alarm clocks that are still in the air bring their minutes when they arrive.
Routine SlotMachine1010::CalculateServerTime() {
    if (Info().GetExtrasCount() == 0) co_return;
    // If a bonus were 60,000, two clocks in the air and a server time of 30,000 would give
    // -90,000, which becomes 3,510,000, still in the hour before.
    int64 time = Value(kTime, 0) - flyingScatterCount * SCATTER_BONUS_MILLITIME;
    if (time < 0) time += GoldenTime1010::MAX_MILLISECONDS;
    timeScatterCount = int32(Value(kScatters, 0));
    goldenTime->SyncTime(time);
    // SyncTime has already raised its events, but lockMode kept them from starting this change.
    // Here it is awaited, so the announcement ends before the reels stop.
    co_await ChangeMode(goldenTime->GetCurrentMode());
}

Routine SlotMachine1010::DisplayStackedWildReel() {
    // -1 stands for no lit reel and matches no index in OnReelSlowDownEnd.
    stackedWildReelIndex = IsGoldenMode(currentMode) ? int32(Value(kStackedWild, -1)) : -1;
    if (stackedWildReelIndex < 0 || stackedWildReelIndex >= reelGroup->Column()) co_return;
    if (changeStopOrderWhenStacked) {
        std::vector<ReelStopInfo>& stops = Info().GetSpinResult().ReelStopInfoList;
        // Only the lit reel moves to the front and the others keep their order: 0 1 2 3 4 with
        // reel 3 lit becomes 3 0 1 2 4.
        std::stable_partition(stops.begin(), stops.end(), [&](const ReelStopInfo& stop) {
            return stop.reelIndex == stackedWildReelIndex;
        });
    }
    // No scatter can land there: nobody waits for one.
    GetObject().GetBelow<ReelEffect>(true)->DisableColumnBySimbolID(SCATTER_ID, {stackedWildReelIndex});
    co_await goldenReelEffect->LightIn(currentMode, stackedWildReelIndex,
                                       CurrentPlayModeInProgress() == PlayMode::Turbo);
}

void SlotMachine1010::OnReelSlowDownEnd(int32 reelIndex, ReelState reelState, BaseReel& reel) {
    if (reelState != ReelState::Slowdown) return;
    const bool isLit = reelIndex == stackedWildReelIndex;
    if (isLit) goldenReelEffect->LightOut(CurrentPlayModeInProgress() == PlayMode::Turbo);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        if (isLit && symbol.isWild) symbol.SetVisual(SymbolVisualType::Appear);
        if (IsFree() || symbol.symbolID != SCATTER_ID) continue;
        scatterAppearSFX->Play();
        symbol.SetVisual(SymbolVisualType::Appear);
    }
}

// --- Alarm clocks push the hand

Routine SlotMachine1010::SpinEndState() {
    // Undoes what DisplayStackedWildReel switched off for the lit reel, so that the next spin
    // starts with all columns.
    GetObject().GetBelow<ReelEffect>(true)->EnableColumnBySymbolID(SCATTER_ID);
    CollectScatters();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1010::ResultStartState() {
    // A short rest when there is no win, and in golden times after any result; turbo mode goes
    // without it.
    const bool rests = Info().GetSpinResult().WinGrade == WinGrade::None || IsGoldenMode(currentMode);
    if (rests && CurrentPlayModeInProgress() != PlayMode::Turbo) co_await engine::Seconds(0.1);
    co_await SlotMachine::ResultStartState();
}

void SlotMachine1010::CollectScatters() {
    // With nothing to collect no arrival will move the limit on, so it is done here.
    if (IsFree() || timeScatterCount <= 0) return goldenTime->UpdateNextLimit();
    // Goes reel by reel from the top and stops at the server's count, even if more scatters are in
    // view. The flights are not awaited.
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        for (int32 row = 0; row < reelGroup->Row() && timeScatterCount > 0; ++row)
            if (reelGroup->GetReel(reel)->GetMainSymbol(row)->isScatter) {
                --timeScatterCount;
                AddScatterTime(reel, row);
            }
}

void SlotMachine1010::AddScatterTime(int32 reel, int32 row) {
    const PlayMode mode = CurrentPlayModeInProgress();
    // The upper row curves one way and the lower row the other, while the middle one flies
    // straight. Equal min and max leave no room for chance.
    const float bend = row == 0 ? -0.35f : row == 2 ? 0.35f : 0;
    // Counted before the flight starts, because OnScatterEffectComplete takes it off again, also
    // when no flight came about.
    ++flyingScatterCount;
    SoundSystem::PlayEffect(collectSFX);
    const engine::Vec2 start = reelGroup->GetSymbolPos(reel, row);
    for (int32 i = 0; i < kSparks; ++i) sparks->Fly(start, clock->Target(), {.delay = 0.06f * float(i)});
    const auto flying = scatterEffect->Fly(start, clock->Target(),
                                           {.duration = mode == PlayMode::Turbo  ? 0.3f
                                                        : mode == PlayMode::Fast ? 0.5f
                                                                                 : 0.7f,
                                            .min = bend,
                                            .max = bend},
                                           [this] { OnScatterEffectComplete(); });
    // Without a flight there is no arrival, so the time is credited at once and the count stays
    // right.
    if (!flying) OnScatterEffectComplete();
}

void SlotMachine1010::OnScatterEffectComplete() {
    --flyingScatterCount;
    // A resting clock takes no bonus. The flight is no longer counted, so the next server time is
    // shown in full.
    if (!goldenTime->IsPause()) {
        clock->ManualMove = true;  // or the hand would jump there
        goldenTime->AddScatterTime(SCATTER_BONUS_MILLITIME);
        clock->ManualMoveStart(goldenTime->GetClockAngle());
    }
    UpdateClockAndMode();
    // The limit moves on only after the last arrival, so several clocks together cannot push the
    // time past the next phase.
    if (flyingScatterCount == 0) goldenTime->UpdateNextLimit();
}

// --- Golden times

void SlotMachine1010::UpdateClockAndMode() {
    clock->UpdateMinuteHand(goldenTime->GetClockAngle());
    // The change is started and not awaited, as this also runs from a tick. Later ticks find
    // currentMode already changed and do not start it again.
    if (!lockMode && goldenTime->GetCurrentMode() != currentMode)
        Start(ChangeMode(goldenTime->GetCurrentMode()));
}

Routine SlotMachine1010::ChangeMode(GoldenMode mode) {
    if (std::exchange(currentMode, mode) == mode) co_return;
    // The announcement comes first, and the new look and pitch follow when it is over. Going back
    // to normal time happens without one.
    if (IsGoldenMode(mode)) co_await DisplayGoldenText();
    ShowMode();
    hush.Restore(0.3f);
}

Routine SlotMachine1010::DisplayGoldenText() {
    const bool isSuper = currentMode == GoldenMode::Super;
    goldenTextAnim->Play(isSuper ? "Super" : "Golden");
    (isSuper ? superGoldenTextSFX : golden1TextSFX)->Play();
    // ChangeMode restores the music afterwards. In free spins it is not turned down at all.
    if (!IsFree()) hush.TurnDown(1, 0.3f, 0, SoundProofDepthType::Bgm);
    co_await engine::Seconds(goldenStartDuration);
}

void SlotMachine1010::ChangeReelIntervalType() {
    reelGroup->intervalType = currentMode == GoldenMode::Golden  ? IntervalType::Extra1
                              : currentMode == GoldenMode::Super ? IntervalType::Extra2
                                                                 : IntervalType::Default;
}

void SlotMachine1010::ShowMode() {
    ChangeReelIntervalType();
    // The gauge goes by the time itself, everything else here by currentMode.
    clock->UpdateMode(*goldenTime);
    IsGoldenMode(currentMode) ? goldenReelEffect->In() : goldenReelEffect->Out();
    if (const auto sounds = GetObject().GetBelow<MachineSounds>(true))
        sounds->SetTunePitch(IsGoldenMode(currentMode) ? 1.25f : 1);
    // Free spins hide the feature look though the mode stays golden, which is why their start and
    // end call ShowMode again without a change of mode.
    const bool free = IsFree() || currentMode == GoldenMode::Normal;
    ShowFeature(*this, free ? "" : currentMode == GoldenMode::Super ? "super" : "golden");
}

Routine SlotMachine1010::ResultEndState() {
    // Remembered before the lock opens: a phase reached during the spin takes effect in
    // UpdateClockAndMode, and the wait below gives its announcement time to finish.
    const GoldenMode before = currentMode;
    lockMode = false;
    StartAutoPause();
    UpdateClockAndMode();
    if (currentMode != before && IsGoldenMode(currentMode))
        co_await WaitForSeconds(goldenStartDuration, true);
    co_await SlotMachine::ResultEndState();
}

// --- When the clock stands still

void SlotMachine1010::StartAutoPause() {
    // Drops an earlier call first, so that at most one pause is pending.
    CancelCall(std::exchange(autoPause, 0));
    if (!IsFree()) autoPause = After(AUTO_STOP_SECOND, [this] { PauseClock(); });
}

void SlotMachine1010::PauseClock() {
    // Time and dial are always switched together; otherwise the digits would look dim while they
    // run, or bright while they stand.
    goldenTime->Pause();
    clock->Pause();
}

void SlotMachine1010::ResumeClock() {
    goldenTime->Resume();
    clock->Resume();
}

Routine SlotMachine1010::ScatterState() {
    // The pending pause must not stop the clock in the middle of this state; FreespinStartState
    // pauses it itself.
    CancelCall(std::exchange(autoPause, 0));
    co_await SlotMachine::ScatterState();
}

Routine SlotMachine1010::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    PauseClock();
    ShowMode();
    co_await engine::Seconds(0.3);
}

Routine SlotMachine1010::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    ResumeClock();
    ShowMode();
}

}  // namespace slots::machine1010
