/*
 * Runs a machine whose wilds stay in place during free spins, and whose free spins are preceded by
 * a show of pinatas. ScatterState raises isPinataState, IdleState sees it and turns to
 * PinataState, and that leads on to FreespinStartState. In free spins, a reel that stops hands its
 * wilds to the wilds member, and StopSpin puts ordinary symbols beneath them in later results
 * until LeaveFreespins releases them. Scatters are followed reel by reel for their sounds and
 * looks.
 */
#include "slots/machines/1073/slot_machine_1073.h"

#include "engine/data/random.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1073 {
namespace {

using engine::Routine;
using engine::Seconds;

constexpr int32 PINATA_COUNT = 9, NORMAL_SYMBOLS = 11;
constexpr Extra kPinatas{.index = 0, .count = PINATA_COUNT};

bool IsWild(int32 id) { return id == 21 || id == 22; }
// Wilds are held only on the three middle reels, 1 to 3.
bool IsWildReel(int32 index) { return index >= 1 && index <= 3; }
int32 AnyNormalSymbol() { return int32(engine::RandomInteger(1, NORMAL_SYMBOLS + 1)); }

}  // namespace

// --- States

void SlotMachine1073::PostInitialize(const EnterData& enterData) {
    // Attached before the base initialisation, so that no change of state during it is missed.
    reelGroup->OnStateEnd.Add(this, &SlotMachine1073::OnReelState);
    ReelEffect& effect = *GetObject().GetBelow<ReelEffect>(true);
    effect.onReelEffecAppear.Add(this, [this](int32, int32, BaseReel&) { OnReelEffectAppear(); });
    SlotMachine::PostInitialize(enterData);
}

void SlotMachine1073::StopSpin(const SpinData& spinData) {
    // Must read the untouched result. The next step may overwrite wild ids in the copy, and a win
    // through a held wild would then lose its sound.
    SetIsHitWildSymbol(spinData);
    SpinData shown = spinData;
    HideBelowWilds(shown);
    SlotMachine::StopSpin(shown);
}

Routine SlotMachine1073::EnterState() {
    // A player who comes back in the middle of free spins sees the wilds held again, taken from
    // the symbols on the reels. Before the first spin there is nothing to hold.
    if (Info().IsFreespin && Info().FreespinCurrentCount > 0) {
        for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
            AddStickyWildSymbol(reel, *reelGroup->GetReel(reel));
        co_await Seconds(1.5);
    } else {
        sfxGameIntro->Play();
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1073::IdleState() {
    // Normally the base class idles. With the flag set, the machine clears both win displays and
    // goes to the pinatas instead.
    if (!isPinataState) {
        co_await SlotMachine::IdleState();
        co_return;
    }
    NextState("PinataState");
    DispatchTotalWinCoins(0, 0);
    ResetWinCoins();
    co_await engine::NextFrame();
}

Routine SlotMachine1073::SpinStartState() {
    Dance("Idle");
    wilds->Rest();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1073::HitState() {
    if (Info().IsFreespinStart) co_await Seconds(0.5);
    co_await SlotMachine::HitState();
}

Routine SlotMachine1073::HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                                   bool hitSymbols) {
    // The flag was set in StopSpin for this very result.
    if (isHitWildSymbol) sfxWildHit->Play();
    Dance(Info().IsFreespinStart ? "HitScatter" : "Hit");
    co_await SlotMachine::HitNormal(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
}

Routine SlotMachine1073::HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                                   bool hitSymbols) {
    if (isHitWildSymbol) sfxWildHit->Play();
    Dance(Info().IsFreespinStart ? "HitScatter" : "Bigwin");
    co_await SlotMachine::HitBigwin(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
}

void SlotMachine1073::Dance(const char* trigger) { machineEffectAnimator->SetTrigger(trigger); }

// --- The horses

Routine SlotMachine1073::ScatterState() {
    // Set before the base routine, so that the flag is up when the machine next becomes idle.
    isPinataState = true;
    sfxScatterBell->Play();
    co_await SlotMachine::ScatterState();
    HideDimPanel();
}

// Checks the numbers, plays the show step by step and leaves the sum for the popup of the free
// spins. Each awaited step must finish before the next, or the count would start while pinatas are
// still swinging.
Routine SlotMachine1073::PinataState() {
    std::vector<int32> pinataValueList;
    for (const int64 value : ExtrasReader(Info().extras).All(kPinatas))
        pinataValueList.push_back(int32(value));
    // The test for an empty list is needed because all_of is true for one. A single value of 0 or
    // less cancels the whole show.
    const bool makes_sense = !pinataValueList.empty() &&
                             std::ranges::all_of(pinataValueList, [](int32 value) { return value > 0; });
    // Emptied first, so that the sum of an earlier show can't reach the popup if this one is
    // skipped.
    pinataTotalCount.reset();
    // Lowered before any wait; otherwise the next idle state would lead here again.
    isPinataState = false;
    // Chosen before the early return, so the free spins follow with or without the show.
    NextState("FreespinStartState");
    if (!makes_sense) co_return;  // the server's count will do
    // Values of 1, 2, 1, 1, 3, 1, 1, 2 and 1 give 13, the same number that the trails add up on
    // screen.
    pinataTotalCount = std::accumulate(pinataValueList.begin(), pinataValueList.end(), 0);

    OnEnableSpinButton.Raise(false);
    ShowFeature(*this, "pinata");
    Dance("Idle");
    pinataFeature->UnactivePinataCount();
    rootAnimator->SetTrigger("Pinata");
    co_await WaitForCheckAutoPlayForFeatureStart();
    co_await Seconds(pinataBeforDelayTime);
    pinataFeature->PinataStart();
    co_await Seconds(pinataFirstDelayTime);
    co_await pinataFeature->PinataStop(pinataValueList, pinataTermDelayTime);
    co_await Seconds(pinataLastDelayTime);
    pinataFeature->PinataResult();
    co_await Seconds(1);
    co_await pinataFeature->PinataAddCount(pinataValueList, pinataAddCountDelayTime);
    pinataFeature->TriggerResult();
    co_await Seconds(freespinPopupDelayTime);
}

Routine SlotMachine1073::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    // The empty name takes the place of "pinata", after the base routine has run.
    ShowFeature(*this, "");
    rootAnimator->SetTrigger("Free");
    co_await Seconds(freespinSpinStartDelayTime);
}

Routine SlotMachine1073::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    co_await SlotMachine::OpenFreespinPopup(std::move(name),
                                            freeSpinCount ? freeSpinCount : pinataTotalCount);
    sfxPinataExplosion->Play();
}

Routine SlotMachine1073::OpenResultWinPopup(std::string name, float alpha) {
    co_await SlotMachine::OpenResultWinPopup(std::move(name), alpha);
    sfxPinataExplosion->Play();
}

// The total is celebrated in the base game.
Routine SlotMachine1073::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    co_await TotalFreespinBigWin();
}

Routine SlotMachine1073::LeaveFreespins() {
    co_await SlotMachine::LeaveFreespins();
    rootAnimator->SetTrigger("Normal");
    Dance("Idle");
    // The held wilds belong to the free spins and would otherwise cover the reels of the base
    // game.
    wilds->ReleaseAll();
    co_await Seconds(1);
}

// --- Wilds that stay

void SlotMachine1073::SetIsHitWildSymbol(const SpinData& spinData) {
    isHitWildSymbol = std::ranges::any_of(spinData.pays, [&](const auto& pay) {
        // Bit n of pos stands for cell n, so a pos of 10 covers cells 1 and 3. The limit of 63
        // keeps the shift within the width of a 64-bit number.
        for (size_t cell = 0; cell < std::min<size_t>(spinData.syms.size(), 63); ++cell)
            if (((pay.pos >> cell) & 1) != 0 && IsWild(spinData.syms[cell])) return true;
        return false;
    });
}

// The reels bring something else there, or a wild would be seen twice.
void SlotMachine1073::HideBelowWilds(SpinData& spinData) const {
    // Cells outside the result are passed over; a negative one becomes huge in the cast and fails
    // the same test.
    for (const int32 cell : wilds->All())
        if (size_t(cell) < spinData.syms.size()) spinData.syms[size_t(cell)] = AnyNormalSymbol();
}

void SlotMachine1073::AddStickyWildSymbol(int32 reelIndex, BaseReel& reel) {
    if (!IsWildReel(reelIndex)) return;
    bool isFirst = true;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = reel.GetMainSymbol(row);
        const int32 cell = Cells::Of(*reelGroup).At(reelIndex, row);
        // A cell that is already held is skipped, so it is neither held twice nor heard again.
        if (!symbol->isWild || wilds->On(cell)) continue;
        // One sound per reel, however many new wilds it brings.
        if (std::exchange(isFirst, false)) sfxWildAppear->Play();
        // Held before the reel's symbol is replaced, because the id must still be that of the
        // wild.
        wilds->Hold(cell, symbol->symbolID);
        reel.ChangeMainSymbol(row, std::to_string(AnyNormalSymbol()));
    }
}

// --- Reels that stop

void SlotMachine1073::OnReelState(int32 reelIndex, ReelState state, BaseReel& reel) {
    // Scatters are counted on the slowdown, so their sound comes before the reel stands. Wilds
    // wait for the full stop, as their symbols are exchanged on the reel.
    if (state == ReelState::Slowdown) CountScatters(reelIndex, reel);
    if (state != ReelState::Stop) return;
    if (reelIndex + 1 == reelGroup->Column() && isLongspin) OnReelEffectDisappear();
    if (Info().InFreespins()) AddStickyWildSymbol(reelIndex, reel);
}

// Reels 0, 2 and 4 bring them. One is heard only while no reel before it has failed.
void SlotMachine1073::CountScatters(int32 reelIndex, const BaseReel& reel) {
    if (reelIndex == 0) scatterList.clear();
    if (reelIndex % 2 != 0) return;
    // With one scatter on each of reels 0, 2 and 4, the needed numbers are 1, 2 and 3, and the
    // pitches 1, 1.12 and 1.24. If reel 0 had none, reel 2 reaches 1 of 2 and stays silent.
    const size_t before = scatterList.size(), needed = size_t(reelIndex / 2) + 1;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (const auto symbol = reel.GetMainSymbol(row); symbol->isScatter) scatterList.push_back(symbol);
    // The second test silences a reel that brought none although the number fits, as when reel 0
    // had two and reel 2 has nothing.
    if (scatterList.size() != needed || scatterList.size() == before) return;
    sfxAppearScatters->PlayWithPitch(1 + 0.12f * float(before));
    if (reelIndex < 4) return scatterList.back()->SetVisual(SymbolVisualType::Etc2);
    // The last reel completes the set, so all the scatters get the look together, including those
    // that OnReelEffectAppear had changed.
    for (const auto& symbol : scatterList) symbol->SetVisual(SymbolVisualType::Etc2);
}

// The scatters found so far take on a waiting look while the remaining reels spin on.
void SlotMachine1073::OnReelEffectAppear() {
    isLongspin = true;
    for (const auto& symbol : scatterList) symbol->SetVisual(SymbolVisualType::Etc1);
}

void SlotMachine1073::OnReelEffectDisappear() {
    isLongspin = false;
    // If free spins were won, the scatters keep their look; otherwise they come to rest. The flag
    // is cleared either way.
    if (Info().IsFreespinStart) return;
    for (const auto& symbol : scatterList) symbol->SetVisual(SymbolVisualType::Idle);
}

}  // namespace slots::machine1073
