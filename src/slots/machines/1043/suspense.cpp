/*
 * Builds tension while the reels are still turning, and decides whether a good sign is shown for
 * the result. The reel effect calls back here when it appears, which turns the music down and may
 * start the LongSpin routine; StopLongSpin undoes both. The stack effect takes another way: it is
 * disabled in the reel effect and shown from OnReelSlowsDown once the stack of sevens can still be
 * completed. HasGoodSignal and GoodSignalForceStop read the known result and then leave the rest
 * to chance.
 */
#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/machines/1043/piggies.h"
#include "slots/machines/1043/slot_machine_1043.h"

// What the machine promises before its reels have stopped. The result is known by then.
namespace slots::machine1043 {

using Type = SymbolVisualType;

constexpr int32 kPiggyPreset = 0, kStackPreset = 1;  // of the reel effect

// --- Reels that are held

void SlotMachine1043::FollowReelEffects() {
    reelEffect->Disable(kStackPreset);  // the machine shows it itself
    reelEffect->onReelEffecAppear.Add(this, &SlotMachine1043::OnReelEffectAppear);
    // The reel effect asks back here whether an effect has kept its promise, since that depends on
    // the whole result and not just on one reel.
    reelEffect->SetExternalJudgeEffectSuccess(
        [this](const ActivatedEffect& effect) { return JudgeEffectSuccess(effect); });
}

void SlotMachine1043::OnReelSlowsDown(int32 reelIndex, ReelState state, BaseReel&) {
    const int32 last = reelGroup->Column() - 1;
    // With five reels, last is 4, so this acts when reel 3 begins to slow down and the last one is
    // still to come.
    if (state != ReelState::Slowdown || reelIndex != last - 1 || !superStackInfo.IsChance() ||
        reelGroup->ignoreInterval)
        return;
    isSuperStackLongSpinning = true;
    reelEffect->ShowWithDuration(kStackPreset, last, reelEffect->GetPreset(kStackPreset).duration);
}

bool SlotMachine1043::JudgeEffectSuccess(const ActivatedEffect& effect) const {
    const bool isLast = effect.ReelIndex + 1 == reelGroup->Column();
    // On the last reel, a trigger symbol alone isn't enough for the piggy effect: respins or a
    // collect must follow as well. The stack effect and the earlier reels need just the symbol.
    return reelEffect->HasTriggerSymbol(effect) &&
           (effect.PresetIndex == kStackPreset || !isLast || StartsRespinsOrCollects());
}

void SlotMachine1043::OnReelEffectAppear(int32 presetIndex, int32, BaseReel&) {
    hush.TurnDown(1, 0.2f, 0.2f, SoundProofDepthType::Bgm);
    // A further reel's effect leaves a running loop alone, so its rhythm isn't broken.
    if (presetIndex == kPiggyPreset && !longSpin.Running()) longSpin.Restart(*this, LongSpin());
}

// The piggies that have landed tremble, and all else is dimmed.
engine::Routine SlotMachine1043::LongSpin() {
    // The first pass runs at once and the wait comes between passes. Repeating it also catches
    // reels that have stopped since the last pass.
    for (;; co_await engine::Seconds(spineLongSpinDurtaion)) {
        for (int32 i = 0; i < reelGroup->Column(); ++i) {
            const BaseReel& reel = *reelGroup->GetReel(i);
            if (reel.IsSpinning() || reel.CurrentState() == ReelState::Slowdown) continue;
            for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
                Symbol& symbol = *reel.GetMainSymbol(row);
                const PiggySymbol1043* const piggy = symbol.isLink ? PiggySymbol1043::Of(symbol) : nullptr;
                if (!piggy)
                    symbol.SetVisual(Type::Disable);
                else if (piggy->CanLongSpin())
                    symbol.SetVisual(Type::Etc4);
            }
        }
    }
}

void SlotMachine1043::StopLongSpin() {
    // The music comes back even when no loop runs, because OnReelEffectAppear turns it down for
    // the stack effect too.
    hush.Restore(0.3f);
    if (!longSpin.Running()) return;
    longSpin.Stop();
    ForEachSymbol(*reelGroup,
                  [](Symbol& symbol, int32) { symbol.SetVisual(symbol.isLink ? Type::Etc2 : Type::Idle); });
}

void SlotMachine1043::ForceStop() {
    StopLongSpin();
    if (wasGoodSignalOpened)
        OnForceStop.Raise();  // the reels keep their show
    else
        SlotMachine::ForceStop();
}

// --- Signals

bool SlotMachine1043::IsStackWorthASignal() const {
    return std::any_of(rules.signals.begin(), rules.signals.end(), [this](const Rules::Stack& stack) {
        // A rule is met by a stack at least as long as it asks for: with a count of 3, a stack of
        // 4 passes if its symbol is in the list.
        return superStackInfo.Count() >= stack.count &&
               std::count(stack.ids.begin(), stack.ids.end(), superStackInfo.SymbolID()) > 0;
    });
}

bool SlotMachine1043::HasGoodSignal() const {
    if (CurrentPlayModeInProgress() == PlayMode::Turbo) return false;
    const bool isBigwin = IsBigWin(Info().GetSpinResult().WinCoinsTotal);
    engine::LogInfo("HasGoodSignal - IsLinkRespinStart : {}", Info().IsLinkRespinStart);
    engine::LogInfo("HasGoodSignal - stackID : {}", superStackInfo.SymbolID());
    engine::LogInfo("HasGoodSignal - stack cnt : {}", superStackInfo.Count());
    engine::LogInfo("HasGoodSignal - HasCollectPay : {}", HasCollectPay());
    engine::LogInfo("HasGoodSignal - IsCollectBigwin : {}", isBigwin);
    const bool qualifies = Info().IsLinkRespinStart || IsStackWorthASignal() || (HasCollectPay() && isBigwin);
    // The random draw stands last, so it is made only for a result that qualifies while no frame
    // piggy is playing.
    return qualifies && !framePiggies->IsFramePiggyPlaying() &&
           engine::RandomFraction() <= framePiggies->goodSignalProbability;
}

bool SlotMachine1043::GoodSignalForceStop() const {
    return Info().IsLinkRespinStart && linkSymbolCountInSyms >= forceStopLinkCount &&
           engine::RandomFraction() <= forceStopAfterLinkGoodSignalProbability;
}

}  // namespace slots::machine1043
