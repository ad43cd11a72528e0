#include "slots/kit/side_reel_machine.h"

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

Routine SideReelMachine::EnterState() {
    extraReel->Show(ExtraReelIds());
    pot->Show(Info().IsFreespin ? kFullPot : int32(Value(potLevel)));
    co_await SlotMachine::EnterState();
}

// --- One spin. The side reel is the last to stop, the later the more there is won.

Routine SideReelMachine::SpinStartState() {
    if (CurrentPlayModeInProgress() != PlayMode::Turbo) {
        extraReel->Begin();
        OnExtraReelTurns(true);
    }
    co_await SlotMachine::SpinStartState();
}

Routine SideReelMachine::SpinStopState() {
    co_await SlotMachine::SpinStopState();
    co_await StopExtraReel();
}

float SideReelMachine::LongSpin() const {
    const int64 bet = GetCurrentTotalBet(), win = Info().GetSpinResult().WinCoinsTotal;
    if (IsForceStop() || win == 0 || bet == 0) return 0;
    if (CurrentPlayModeInProgress() == PlayMode::Fast) return 0.2f;
    return win < 5 * bet ? 0.4f : win < 10 * bet ? 0.9f : 1.5f;
}

Routine SideReelMachine::StopExtraReel() {
    const IdList ids = ExtraReelIds();
    if (!extraReel->Group().IsBusy()) {
        extraReel->Show(ids);
    } else {
        if (const float seconds = LongSpin(); seconds > 0) {
            longspinSound->Play();
            LightWinners();
            co_await WaitForSeconds(seconds, true);
            longspinSound->Stop();
        }
        // One too far, and then a nudge.
        const int64 roll = engine::RandomInteger(0, 100);
        const int32 nudge = roll < rateNudgeUp ? 1 : roll < rateNudgeUp + rateNudgeDown ? -1 : 0;
        if (CurrentReelMode() == ReelMode::Free && Info().GetSpinResult().WinCoinsTotal > 0 && nudge != 0) {
            co_await extraReel->Stop(nudge > 0 ? IdList{ids[1], ids[2], kBlank}
                                               : IdList{kBlank, ids[0], ids[1]});
            co_await engine::Seconds(0.25f);
            extraReel->Show(ids);
        } else {
            co_await extraReel->Stop(ids);
        }
        OnExtraReelTurns(false);
    }
    extraReelStopSound->Play();
    if (CurrentReelMode() != ReelMode::Free && ids[kCentre] != kBlank) OnPotCoin();
}

// What the side reel is waited for.
void SideReelMachine::LightWinners() {
    ShowDimPanel();
    MainMachine().GroupHelper().HitAllSymbols(Info().GetSpinResult(), paylineIgnoreType,
                                              SymbolVisualType::Hit, 0, true, true);
}

void SideReelMachine::OnPotCoin() {
    const int64 level = Value(potLevel);
    potCoins->Fly(Centre().GetObject().WorldPosition(), pot->Target(),
                  [this, level] { pot->Arrive(int32(level)); });
}

// What it multiplies is seen before the win is counted.
Routine SideReelMachine::HitState() {
    if (CurrentReelMode() == ReelMode::Free && MultipleId() != kBlank) {
        LightSymbols(extraReel->Group(), [this](const Symbol& symbol) { return &symbol == &Centre(); });
        extraSymbolHitSound->Play();
        if (CurrentPlayModeInProgress() != PlayMode::Turbo) co_await WaitForSeconds(0.5f, false);
    }
    co_await SlotMachine::HitState();
}

Routine SideReelMachine::ResultEndState() {
    if (CurrentPlayModeInProgress() != PlayMode::Turbo) co_await potCoins->WaitForAll();
    co_await SlotMachine::ResultEndState();
}

// --- Free spins

Routine SideReelMachine::ScatterState() {
    co_await WaitForSeconds(scatterHitDelayTime, false);
    NextState("FreespinStartState");
}

Routine SideReelMachine::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    co_await potCoins->WaitForAll();
    pot->Arrive(kFullPot);
    co_await pot->Fire();
    co_await OnPotFired();
    co_await SlotMachine::OpenFreespinPopup(std::move(name), freeSpinCount);
    co_await EventReelControl();
}

Routine SideReelMachine::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    pot->Rest();
    pot->Show(int32(Value(potLevel)));
}

bool SideReelMachine::IsValidEventReelSymbol(const std::string& symbolID) const {
    const int32 spins = Info().FreespinTotalCount;
    return (symbolID == "10" && (spins == 12 || spins == 20)) || (symbolID == "11" && spins == 20);
}

// The reel runs through its symbols; those that have to go flash up and are wiped out.
Routine SideReelMachine::EventReelControl() {
    if (!IsValidEventReelSymbol("10")) co_return;
    constexpr float kStep = 0.09f, kVanish = 0.4f;
    IdList ids{"9", "12", "9", "10", "9", "14", "9", "11", "9", "13",
               "9", "10", "9", "15", "9", "11", "9", "16", "9"};
    for (size_t top = ids.size() - kRows; top > 0; --top) {
        extraReel->Show({ids[top - 1], ids[top], ids[top + 1]});
        if (IsValidEventReelSymbol(ids[top])) {
            freeExtraDelSound->Play();
            Centre().SetVisual(SymbolVisualType::Hit);
            co_await engine::Seconds(kVanish);
            ids[top] = kBlank;
        }
        co_await engine::Seconds(kStep);
    }
}

}  // namespace slots
