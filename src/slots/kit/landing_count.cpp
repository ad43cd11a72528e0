/*
 * Counts chosen symbols as the reels come to rest, and passes each find on as a sound, an event
 * and an operation. SpinStartState starts the count anew. Each reel is weighed by CanStillCome
 * when its slowdown ends, and one that leaves the feature out of reach stays silent.
 */
#include "slots/kit/landing_count.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

void LandingCount::OnFirstRun() {
    const engine::Ref<ReelGroup> group = FindInMachine<ReelGroup>(*this);
    const engine::Ref<SlotMachine> machine = GetObject().GetAbove<SlotMachine>();
    if (!group || !machine) return;
    group->OnStateEnd.Add(this, &LandingCount::OnStateEnd);
    machine->OnStateChange.Add(this, [this](const std::string& state) {
        if (state != "SpinStartState") return;
        count = 0;
        isBroken = false;
    });
}

bool LandingCount::CanStillCome(int32 landed, int32 reelsLeft) const {
    // A run ends with the first reel that brings none. Otherwise each reel to come counts as one:
    // with a need of 3 and five reels, nothing on the first three leaves 0 + 0 + 2, too few.
    return run ? !isBroken && landed > 0 : count + landed + reelsLeft >= need;
}

void LandingCount::OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown || !IsActive()) return;
    const ReelGroup& group = *reel.GetObject().GetAbove<ReelGroup>();
    std::vector<engine::Ref<Symbol>> landed;
    for (int32 row = 0; row < reel.ResultRows(); ++row)
        if (const auto symbol = reel.GetMainSymbol(row); symbol && symbols.Contains(symbol->symbolID))
            landed.push_back(symbol);
    const int32 reelsLeft = group.GetReelStopOrderCount() - 1 - group.GetStopOrderOfReelIndex(reelIndex);
    if (!CanStillCome(int32(landed.size()), reelsLeft)) {
        isBroken = true;
        return;
    }
    if (landed.empty()) return;
    // A run counts reels, so two symbols on one reel add 1. Otherwise they add 2.
    count += run ? 1 : int32(landed.size());
    // The count is at least 1 here, so the index starts at 0. Beyond the last sound, that one
    // repeats.
    if (!sounds.empty()) SoundSystem::PlayEffect(sounds[std::min(size_t(count), sounds.size()) - 1]);
    for (const auto& symbol : landed) OnLanded.Raise(count, *symbol);
    if (!trigger.empty()) GetObject().Perform(trigger);
}

}  // namespace slots
