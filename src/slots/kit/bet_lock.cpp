/*
 * Compares the index of the current total bet with the one that unlocks a feature, and switches
 * objects, a sound and an event by the result. Update alone works out the state: at the start, on
 * a change of bet or terms, and when the index is set. Ask only requests the bet from the machine
 * and leaves isLocked as it is.
 */
#include "slots/kit/bet_lock.h"

#include "app/text/term.h"
#include "engine/core/world.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {

void BetLock::OnSlotMachineStart() {
    machine = GetObject().GetAbove<SlotMachine>();
    if (!machine) return;
    machine->OnTotalBetChange.Add(this, [this](int64) { Update(); });
    engine::Terms::Changed().Add(this, [this] { Update(); });
    Update();
}

// May come before the machine is known: the index is kept, and OnSlotMachineStart runs Update
// again.
void BetLock::SetUnlockIndex(int32 betIndex) {
    unlockIndex = betIndex;
    Update();
}

void BetLock::Update() {
    if (!machine) return;
    if (unlockValue)
        unlockValue->Set(app::FillTerm(
            "slots_kit_lock", SlotMachineUtils::ShortCoins(machine->Info().GetTotalBet(unlockIndex))));
    // With an unlock index of 3, bet indexes 0 to 2 are locked and 3 is open.
    const bool before = std::exchange(isLocked, machine->Info().TotalBetIndex < unlockIndex);
    for (const auto& object : locked) object->SetActive(isLocked);
    for (const auto& object : unlocked) object->SetActive(!isLocked);
    // The objects are set on every run, but the sound and the event come only with a change.
    if (before == isLocked) return;
    SoundSystem::PlayEffect(isLocked ? lockSound : unlockSound);
    OnChanged.Raise(isLocked);
}

void BetLock::Ask() {
    constexpr double kBetweenRequests = 0.2;  // seconds
    const double now = engine::World::Get().clock.RealTime();
    // Measured in real time from the last accepted touch: after one at 10.0, another at 10.1 is
    // dropped.
    if (!isLocked || !machine || machine->AutoSpin() || now < lastAsked + kBetweenRequests) return;
    lastAsked = now;
    machine->OnTotalBetButtonClicked(machine->Info().GetTotalBet(unlockIndex));
}

}  // namespace slots
