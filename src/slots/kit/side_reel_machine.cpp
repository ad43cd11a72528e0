/*
 * Lets a side reel with multipliers spin along with the main reels, by adding steps around the
 * states of SlotMachine. Where it stops is read from the extras of the result; chance decides only
 * the nudge and which symbols fill gaps in the strip of long free spins. In the base game a
 * multiplier in the centre row sends a coin to the pot, and in free spins it is shown large before
 * the win is counted. Free spins open once the coins are down and the pot has fired, and their end
 * puts back the reel's own strip.
 */
#include "slots/kit/side_reel_machine.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/cells.h"

namespace slots {

using engine::Routine;

constexpr char kBlank[] = "9";
constexpr int32 kRows = 3, kCentre = 1, kFullPot = 5;
constexpr int64 kFirstThatStays = 12, kHighest = 16;  // of the multipliers
// The id for a missing entry is the same as kBlank, so the two have to change together.
constexpr Extra kExtraReel{.index = 0, .count = kRows, .missing = 9};

int64 SideReelMachine::Value(const Extra& extra) const { return ExtrasReader(Info().extras).Get(extra); }

// From the top.
IdList SideReelMachine::ExtraReelIds() const {
    const ExtrasReader extras(Info().extras);
    IdList ids;
    for (int32 row = 0; row < kRows; ++row) ids.push_back(std::to_string(extras.Get(kExtraReel, row)));
    return ids;
}

std::string SideReelMachine::MultipleId() const { return ExtraReelIds()[kCentre]; }
Symbol& SideReelMachine::Centre() const { return *extraReel->Group().GetReel(0)->GetMainSymbol(kCentre); }

// The higher a multiplier, the more is made of it.
int32 SideReelMachine::GetMultipleIndex() const {
    const int64 id = ExtrasReader(Info().extras).Get(kExtraReel, kCentre);
    // Ids 16 and up give 2, 14 and 15 give 1, lower ones 0. The blank gives 0 as well, so it has
    // to be told apart by MultipleId.
    return id >= kHighest ? 2 : id >= kHighest - 2 ? 1 : 0;
}

Routine SideReelMachine::EnterState() {
    extraReel->Show(ExtraReelIds());
    pot->Show(Info().IsFreespin ? kFullPot : int32(Value(potLevel)));
    if (Info().IsFreespin) {
        // Whoever enters in the middle of free spins gets the changed strip at once, without the
        // run of EventReelControl.
        SetFreeStrip();
        pot->GetObject().Get<engine::Animator>()->Play("Fire");  // as ever since it has fired
    }
    co_await SlotMachine::EnterState();
}

// --- One spin. The side reel is the last to stop, the later the more there is won.

// A press that comes while the side reel is waited for hurries it.
void SideReelMachine::StartSpin() {
    if (isSpinningLonger) skipResult = true;
    SlotMachine::StartSpin();
}

void SideReelMachine::SetMachineGroupForSpin(PlayMode mode) {
    SlotMachine::SetMachineGroupForSpin(mode);
    SetReelsForSpin(extraReel->Group(), mode);
}

Routine SideReelMachine::SpinStartState() {
    extraReel->Begin();
    OnExtraReelTurns(true);
    co_await SlotMachine::SpinStartState();
}

// In turbo play, nobody waits for the side reel: it turns and stops with the others.
Routine SideReelMachine::SpinStopState() {
    if (CurrentPlayModeInProgress() != PlayMode::Turbo) {
        co_await SlotMachine::SpinStopState();
        co_return co_await StopExtraReel();
    }
    // Started but not yet waited for, so both stop side by side; the wait at the end keeps the
    // state from ending before the side reel stands.
    const engine::RoutineHandle stopping = Start(StopExtraReel());
    co_await SlotMachine::SpinStopState();
    co_await stopping;
}

float SideReelMachine::LongSpin() const {
    const int64 bet = GetCurrentTotalBet(), win = Info().GetSpinResult().WinCoinsTotal;
    const PlayMode mode = CurrentPlayModeInProgress();
    // A forced stop, no win or no bet means no extra wait; the bet is the measure for the steps
    // below.
    if (IsForceStop() || win == 0 || bet == 0 || mode == PlayMode::Turbo) return 0;
    if (mode == PlayMode::Fast) return 0.2f;
    // At a bet of 100, a win of 300 waits 0.4 seconds, 700 waits 0.9 and 1000 waits 1.5.
    return win < 5 * bet ? 0.4f : win < 10 * bet ? 0.9f : 1.5f;
}

int32 SideReelMachine::GetNudgeCount() const {
    if (CurrentReelMode() != ReelMode::Free || Info().GetSpinResult().WinCoinsHit == 0) return 0;
    const int64 roll = engine::RandomInteger(0, 100);
    // The roll is 0 to 99. With both rates at 25, 0 to 24 gives 1, 25 to 49 gives -1, and the rest
    // no nudge.
    return roll < rateNudgeUp ? 1 : roll < rateNudgeUp + rateNudgeDown ? -1 : 0;
}

Routine SideReelMachine::StopExtraReel() {
    if (const float seconds = LongSpin(); seconds > 0) co_await SpinLonger(seconds);
    // Rolled once and kept, so that the sound and the movement agree. The ids to stop at are the
    // same with or without a nudge.
    const int32 nudge = GetNudgeCount();
    if (nudge != 0) nudgeSound->Play();
    co_await extraReel->Stop(ExtraReelIds(), nudge);
    OnExtraReelTurns(false);
    OnExtraReelStopped();
}

Routine SideReelMachine::SpinLonger(float seconds) {
    longspinSound->Play();
    LightWinners();
    extraFire->SetActive(true);
    isSpinningLonger = true;
    co_await WaitForSeconds(seconds, false);
    // Both are cleared together: a press that has hurried the side reel must not go on to skip the
    // result as well.
    isSpinningLonger = skipResult = false;
    extraFire->SetActive(false);
    longspinSound->Stop();
}

// What the side reel is waited for.
void SideReelMachine::LightWinners() {
    ShowDimPanel();
    MainMachine().GroupHelper().HitAllSymbols(Info().GetSpinResult(), paylineIgnoreType,
                                              SymbolVisualType::Hit, 0, true, true);
}

void SideReelMachine::OnExtraReelStopped() {
    extraReelStopSound->Play();
    if (MultipleId() == kBlank) return;
    if (Info().GetSpinResult().WinCoinsHit > 0) {
        // Compared by address, not by id, because the same multiplier may also stand in the row
        // above or below.
        LightSymbols(extraReel->Group(), [this](const Symbol& symbol) { return &symbol == &Centre(); });
        // The pitch is 1, 1.25 or 1.5, by the index of the multiplier.
        extraSymbolHitSound->PlayWithPitch(1 + 0.25f * float(GetMultipleIndex()));
    }
    // This doesn't depend on a win: a multiplier beside a losing spin goes into the pot, too.
    if (CurrentReelMode() != ReelMode::Free) OnPotCoin();
}

void SideReelMachine::OnPotCoin() {
    // Read now and carried along by the coin, since in turbo play the next result may be there
    // before it lands.
    const int64 level = Value(potLevel);
    if (potCoins.empty()) return pot->Arrive(int32(level));
    // The flights take turns: with two of them, the coins use 0, 1, 0, 1, so one can start while
    // the other still flies.
    potCoins[nextPotCoin++ % potCoins.size()]->Fly(Centre().GetObject().WorldPosition(), pot->Target(),
                                                   [this, level] { pot->Arrive(int32(level)); });
}

Routine SideReelMachine::WaitForPotCoins() {
    if (std::ranges::any_of(potCoins, [](const auto& coins) { return coins->InTheAir() > 0; }))
        EndResultSkip();
    // They are in the air at the same time, so waiting for one after the other takes no longer
    // than the last to land.
    for (const engine::Ref<Flights>& coins : potCoins) co_await coins->WaitForAll();
}

// What it multiplies is seen before the win is counted.
Routine SideReelMachine::HitState() {
    // Not waited for: the siren has its own delay and sounds while the hit goes on.
    Start(FreespinIntroSiren());
    if (CurrentReelMode() == ReelMode::Free && MultipleId() != kBlank) {
        constexpr float kLarge = 1.7f;
        Centre().GetObject().SetScale(kLarge);
        Animate(Centre(), engine::Tween::Scale(1), {.seconds = 0.5, .ease = engine::Ease::OutBack});
        // By default this is 0.8 seconds, longer than the 0.5 of the tween, so the multiplier is
        // back at its size before the win is counted.
        co_await WaitForSeconds(potMutiplyAnimationTIme, false);
    }
    co_await SlotMachine::HitState();
}

Routine SideReelMachine::ResultEndState() {
    if (waitForPotCoins && CurrentPlayModeInProgress() != PlayMode::Turbo) co_await WaitForPotCoins();
    co_await SlotMachine::ResultEndState();
}

// --- Free spins

Routine SideReelMachine::ScatterState() {
    // This replaces the base state rather than adding to it, so the way on to the free spins has
    // to be named here.
    co_await WaitForSeconds(scatterHitDelayTime, false);
    NextState("FreespinStartState");
}

// A win that brings free spins, too, is heard twice.
Routine SideReelMachine::FreespinIntroSiren() {
    co_await WaitForSeconds(freeSirenDelayTime, false);
    if (Info().IsFreespinStart && Info().GetSpinResult().WinCoinsHit > 0) sirenSound->Play();
}

void SideReelMachine::Zoom(float scale) {
    const engine::Ref<engine::Object> frame = GetObject().Find("frame");
    // The tween isn't waited for; the caller goes on while the frame grows or shrinks.
    Animate(*frame, engine::Tween::Scale(scale), {.seconds = zoomInTime, .ease = engine::Ease::InOutQuad});
}

Routine SideReelMachine::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    // No coin may be left in the air: on landing it would call Arrive, whose animation would break
    // into the firing of the pot.
    co_await WaitForPotCoins();
    Zoom(zoomInValue);
    // Brings the pot to its last step, whatever level it had; if it is there already, it only
    // stirs.
    pot->Arrive(kFullPot);
    co_await pot->Fire();
    Zoom(1);
    co_await OnPotFired();
    co_await SlotMachine::OpenFreespinPopup(std::move(name), freeSpinCount);
    DressFreeReels();
    co_await EventReelControl();
}

// Beside the spin that has brought the free spins stands what it had there, not the last multiplier.
void SideReelMachine::SaveSymbols(bool includeStickySymbol) {
    SlotMachine::SaveSymbols(includeStickySymbol);
    shownBeforeFreeSpins = extraReel->Shown();
}

void SideReelMachine::LoadSymbols() {
    SlotMachine::LoadSymbols();
    // The exchange empties the saved ids, so they are put back once, and a load without a save
    // before it leaves the side reel as it is.
    if (!shownBeforeFreeSpins.empty()) extraReel->Show(std::exchange(shownBeforeFreeSpins, {}));
}

Routine SideReelMachine::FreespinEndState() {
    if (Info().TotalWinCoins > 0) sirenSound->Play();
    co_await SlotMachine::FreespinEndState();
    // Done after the base state, so the free strip stays on the reel until that has ended.
    extraReel->SetStrip(extraReel->OwnStrip());
    extraReel->Group().GetReel(0)->SetVisualAllMainSymbols(SymbolVisualType::Idle);  // nothing wins now
    pot->Rest();
    // Show and not Arrive, because the level falls here from the full pot, and Arrive never lowers
    // it.
    pot->Show(int32(Value(potLevel)));
}

bool SideReelMachine::IsValidEventReelSymbol(const std::string& symbolID) const {
    const int32 spins = Info().FreespinTotalCount;
    // With 12 free spins only "10" has to go, with 20 both do, with any other number neither.
    return (symbolID == "10" && (spins == 12 || spins == 20)) || (symbolID == "11" && spins == 20);
}

// The reel runs through all its symbols; those that have to go burst.
Routine SideReelMachine::EventReelControl() {
    // Asking for "10" is enough, as "11" never goes without it.
    if (!IsValidEventReelSymbol("10")) co_return;
    constexpr float kStep = 0.11f, kVanish = 0.3f;
    BaseReel& reel = *extraReel->Group().GetReel(0);
    // One step for each symbol of the strip makes a full round, and the length is read once,
    // before anything is changed.
    for (int32 i = reel.Strip().Length(); i > 0; --i) {
        co_await extraReel->Step(kStep);
        if (!IsValidEventReelSymbol(Centre().symbolID)) continue;
        freeExtraDelSound->Play();
        Centre().SetVisual(SymbolVisualType::Etc9);
        co_await engine::Seconds(kVanish);
        reel.ChangeMainSymbol(kCentre, kBlank);
    }
    // Only now, since the run needs the low multipliers still on the strip to let them burst.
    SetFreeStrip();
}

// Higher ones take their places.
void SideReelMachine::SetFreeStrip() {
    // Starts from the reel's own strip each time, so earlier replacements don't add up and the
    // length stays the same.
    IdList ids = extraReel->OwnStrip();
    for (std::string& id : ids)
        if (IsValidEventReelSymbol(id))
            id = std::to_string(engine::RandomInteger(kFirstThatStays, kHighest + 1));
    extraReel->SetStrip(ids);
}

}  // namespace slots
