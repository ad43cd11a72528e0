/*
 * Presents a win: lights its symbols, counts its coins up and opens a popup for the larger ones.
 * HitByGrade weighs the win against the bet and goes on to HitNormal or HitBigwin, while
 * HitJackpot is called on its own with a jackpot grade. After a popup, CountWin does the counting
 * that HitNormal does beside the symbols. They share the chosen win sound, the routine that keeps
 * symbols lit and the skip flags, which ReadyToResultSkip sets and EndResultSkip clears.
 */
#include "slots/framework/play/machine_wins.h"

#include "engine/core/world.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/framework/stage/sound/win_sound_player.h"

namespace slots {

using engine::NextFrame;
using engine::Routine;

Routine MachineWins::HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                               bool hitSymbols) {
    const bool turbo = playModeInProgress == PlayMode::Turbo;
    // In turbo a duration of 0 means that no symbols light up, so the board must not be darkened
    // either.
    if (hitSymbols && (!turbo || turboAutoSpinWinAnimDuration > 0)) ShowDimPanel();
    const float winDuration = ChooseWinSound(grade, winCoins);
    // Turbo shows every normal hit at the same grade, whatever the win was.
    if (turbo) grade = WinGrade::Normal;
    if (dispatchWinCoins) {
        // The count starts before the symbols are lit, so that both run side by side.
        DispatchWinCoins(winCoins, winDuration, grade);
        DispatchTotalWinCoins(totalWinCoins, winDuration);
    }
    if (!hitSymbols) {
        // With neither symbols nor a count there is nothing to see, and the routine goes on at
        // once.
        if (dispatchWinCoins) co_await WaitForSeconds(winDuration, false);
    } else if (turbo) {
        if (turboAutoSpinWinAnimDuration > 0) co_await HitSymbols(turboAutoSpinWinAnimDuration);
    } else {
        co_await HitWhileCounting(winDuration);
    }
    if (!dispatchWinCoins) co_return;
    // A duration of 0 sets the full amounts, so bar and total end on the right figures even if the
    // count was cut short.
    DispatchWinCoins(winCoins, 0, grade);
    DispatchTotalWinCoins(totalWinCoins, 0);
}

// Answers how long the win counts up: as long as its sound, if the machine has sounds.
float MachineWins::ChooseWinSound(WinGrade grade, int64 winCoins) {
    const bool turbo = playModeInProgress == PlayMode::Turbo;
    constexpr float kTurboWinDuration = 0, kMiniWinDuration = 5;
    // Turbo asks for the sound of a win of 0 and always counts in no time. Otherwise a sound of
    // 3.2 seconds gives a count of 3.2; without one, a Mini win takes 5 and other grades
    // winCoinDuration.
    winSoundInfo = FindWinSound(turbo ? 0 : winCoins);
    if (turbo) return kTurboWinDuration;
    if (winSoundInfo) return winSoundInfo->duration;
    return grade == WinGrade::Mini ? kMiniWinDuration : winCoinDuration;
}

std::shared_ptr<const WinSoundInfo> MachineWins::FindWinSound(int64 winCoins) const {
    // A missing or disabled player gives an empty answer, which sends ChooseWinSound to its fixed
    // durations.
    if (!winSoundPlayer || !winSoundPlayer->Enabled()) return {};
    return winSoundPlayer->GetInfo(winCoins, Info().CurrentTotalBet());
}

// By hand, the hits go on beside the next states. Else they are shortened to the win, and waited for.
Routine MachineWins::HitWhileCounting(float winDuration) {
    float hitDuration = hitAnimationTime;
    if (IsManualPlay()) {
        hitSymbolsRoutine.Restart(*this, HitSymbols(hitDuration));
        co_await WaitForSeconds(winDuration, false);
    } else {
        // With hits of 3 seconds and a minimum of 1 in auto play, a win of 2 cuts the hits to 2,
        // and a win of 0.5 cuts them to 1. A win of 5 leaves them at 3, and the remaining 2 are
        // waited for below.
        if (winDuration < hitDuration) hitDuration = std::max(winDuration, hitAnimationTimeInAuto);
        co_await HitSymbols(hitDuration);
    }
    co_await WaitForSeconds(winDuration - hitDuration, false);
}

bool MachineWins::IsManualPlay() const {
    // Any one of these means that the machine carries on without a press, now or as its next step.
    const SlotMachineInfo& now = Info();
    return !AutoSpin() && !now.IsRespin && !now.IsFreespin && !now.IsFreespinStart &&
           !now.IsFreespinRestart && !now.IsLinkRespinStart && !isForceAutoSpinWithoutPay;
}

// The shade belongs to lit symbols. Alone it would stay until the next spin.
void MachineWins::HitBesidePopup() {
    ShowDimPanel();
    // Not waited for, so the symbols stay lit while the caller opens its popup. Restart ends the
    // hits of an earlier win.
    hitSymbolsRoutine.Restart(*this, HitSymbols(hitAnimationTime));
}

Routine MachineWins::HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                               bool hitSymbols) {
    if (hitSymbols) HitBesidePopup();
    // Leaves the lit symbols in view for a moment before the popup covers them.
    co_await WaitForSeconds(bigwinHitDelayTime, false);
    OnBigWinOpened.Raise(winCoins, grade);
    co_await OpenBigWinPopup(grade, winCoins);
    // Raised after the popup has closed but before the coins are counted, so listeners can act
    // between the two.
    OnBigWinClosed.Raise(winCoins, grade);
    if (dispatchWinCoins) co_await CountWin(grade, winCoins, totalWinCoins, false);
}

Routine MachineWins::HitJackpot(int32 jackpotGrade, int64 winCoins, int64 totalWinCoins,
                                bool dispatchWinCoins, bool hitSymbols) {
    if (hitSymbols) HitBesidePopup();
    co_await WaitForSeconds(jackpotHitDelayTime, false);
    co_await OpenJackpotPopup(jackpotGrade, winCoins);
    OnJackpotClosed.Raise(winCoins, jackpotGrade);
    // Jackpots have no win grade; the last argument tells the bar what kind of win it is.
    if (dispatchWinCoins) co_await CountWin(WinGrade::None, winCoins, totalWinCoins, true);
}

// The player may skip it as any other win, whatever has been skipped before.
Routine MachineWins::HitByGrade(int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins, bool hitSymbols) {
    const WinGrade grade = SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet());
    // A skip left over from an earlier win would cut this one short.
    skipResult = false;
    Start(ReadyToResultSkip(0));
    if (IsBigWin(grade))
        co_await HitBigwin(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
    else
        co_await HitNormal(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
}

Routine MachineWins::CountWin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool isJackpot) {
    // This count has a fixed length, so the sound chosen for an earlier win must not linger.
    winSoundInfo = nullptr;
    if (playModeInProgress != PlayMode::Turbo) {
        // Skipping is armed again, since the popup may have used up the earlier skip. Turbo leaves
        // all this out and just sets the final amounts.
        Start(ReadyToResultSkip(0));
        DispatchWinCoins(winCoins, winCoinDuration, grade, isJackpot);
        DispatchTotalWinCoins(totalWinCoins, winCoinDuration);
        co_await WaitForSeconds(winCoinDuration, false);
    }
    DispatchWinCoins(winCoins, 0, grade, isJackpot);
    DispatchTotalWinCoins(totalWinCoins, 0);
}

// Skipping is possible from then on, until the next idle or EndResultSkip.
Routine MachineWins::ReadyToResultSkip(float delay) {
    // Time is counted in game steps: a delay of 0.5 at steps of 0.25 takes two frames. Reaching
    // idle meanwhile drops the request, as there is no longer a win to skip. With a delay of 0 the
    // loop is passed over, and with it the idle test.
    for (float passed = 0; passed < delay; passed += engine::World::Get().clock.GameStep()) {
        if (currentState == "IdleState") co_return;
        co_await NextFrame();
    }
    // Listeners are called before the flag is set, so validSkipResult may still be false inside
    // them.
    OnEnableSkip.Raise();
    validSkipResult = true;
}

// What follows lasts as long as it lasts: the bar offers no press that would do nothing.
void MachineWins::EndResultSkip() {
    skipResult = validSkipResult = false;
    OnEndSkip.Raise();
}

void MachineWins::StopMusic(float fadeOut) {
    if (const auto sounds = SoundSystem::Get()) sounds->StopBGM(fadeOut);
    // Another stop replaces the routine still waiting from the last one, so only one is ever
    // pending.
    musicReturns.Restart(*this, BringMusicBack());
}

Routine MachineWins::BringMusicBack() {
    constexpr float kBreath = 0.3f;
    for (float silent = 0; silent < kBreath; silent += engine::World::Get().clock.GameStep()) {
        co_await NextFrame();
        if (PopupSystem::Get()->Count() == 0 || !SoundSystem::Get()->IsSilent()) silent = 0;
    }
    // The tune is chosen only now, so it suits the state the machine has reached by then and not
    // the one in which the music stopped.
    if (const auto sounds = GetObject().GetBelow<MachineSounds>(true)) sounds->ChooseTune();
}

}  // namespace slots
