/*
 * Plays the towers of stacked wilds around the base machine's own states. When a spin's result
 * carries a multiplier, the full reels become sticky towers column by column, and a counter rises
 * with each, before the base's SpinEndState runs. Whether the effect's object is active tells
 * ResultEndState if there is a counter to play out. The towers stay until the next spin starts or
 * the symbols are loaded anew.
 */
#include "slots/machines/1001/slot_machine_1001.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1001 {

using engine::Routine;
using engine::Seconds;

// --- States

Routine SlotMachine1001::SpinStartState() {
    MainMachine().GroupHelper().RemoveAllStickySymbols();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1001::SpinEndState() {
    // Turbo spins skip the towers. The effect then stays hidden, and ResultEndState goes straight
    // on to the base.
    if (CurrentPlayModeInProgress() != PlayMode::Turbo && IsAllWinsMultiplay())
        co_await TransformStackedWildSymbols();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1001::ResultEndState() {
    if (allWinsEffect->GetObject().Active()) {
        // The object stays active for half a second after the trigger, since hiding it at once
        // would cut the ending off.
        EndAllWinsMyltiply();
        co_await WaitForSeconds(0.5f, false);
        HideAllWinsMultiply();
    }
    co_await SlotMachine::ResultEndState();
}

// The last free spin goes with its towers and their multiplier.
void SlotMachine1001::LoadSymbols() {
    SlotMachine::LoadSymbols();
    MainMachine().GroupHelper().RemoveAllStickySymbols();
    HideAllWinsMultiply();
}

// --- Towers

bool SlotMachine1001::IsAllWinsMultiplay() const { return Info().GetSpinResult().AllWinsMultiplay > 0; }

Routine SlotMachine1001::TransformStackedWildSymbols() {
    // The counter is raised before it is shown, so the first tower reads X2 and a third one X4.
    // Each full reel takes 0.75 + 0.3 = 1.05 seconds before the next column is looked at.
    multiplier = 1;
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        BaseReel& reel = *reelGroup->GetReel(column);
        if (!IsFull(reel)) continue;
        BuildTower(reel);
        onStackedWildHit.Raise();
        MainMachine().GroupHelper().SetVisualSymbolsByID(stackedWildSymbolID, SymbolVisualType::Appear, 0,
                                                         true, true);
        co_await Seconds(0.75);
        ShowAllWinsMultiply();
        NextAllWinsMultiply();
        co_await Seconds(0.3);
    }
}

bool SlotMachine1001::IsFull(const BaseReel& reel) const {
    // One row with another symbol is enough to leave the whole reel as it is.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (reel.GetMainSymbol(row)->symbolID != stackedWildSymbolTargetID) return false;
    return true;
}

// One symbol lies on all rows. Its picture reaches up from the lowest one.
void SlotMachine1001::BuildTower(BaseReel& reel) {
    Symbol& tower = reel.CreateSymbol(stackedWildSymbolID);
    const engine::Vec2 foot = reel.GetMainSymbolWoldPosition(0);
    // Each row gets the same symbol and the position of row 0, so the rows share one object
    // instead of holding a copy each.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) reel.AddStickyMainSymbol(row, tower, foot);
    if (const auto growth = tower.GetObject().GetBelow<engine::Animator>()) growth->Play("Grow");
    SoundSystem::PlayEffect("slot_1001_stones");
    ShakeHelper::Shake("tower");
}

void SlotMachine1001::NextAllWinsMultiply() {
    multiplierText->Set(fmt::format("X{}", ++multiplier));
    allWinsEffect->SetTrigger("Next");
    SoundSystem::PlayEffect("slot_1001_flag");
}

// --- Flags

void SlotMachine1001::OnReelModeChanged(ReelMode mode) {
    // Modes other than these two leave the flags at the speed they have.
    if (mode == ReelMode::Free) SetFlagTimeScale(flagFreeTimeScale);
    if (mode == ReelMode::Regular) SetFlagTimeScale(flagRegularTimeScale);
}

void SlotMachine1001::SetFlagTimeScale(float timeScale) {
    for (const engine::Ref<engine::Figure>& flag : flagSkeletons) flag->SetSpeed(timeScale);
}

}  // namespace slots::machine1001
