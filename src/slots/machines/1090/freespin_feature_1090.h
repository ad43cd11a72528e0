#pragma once

#include <array>

#include "slots/framework/reels/reel_group.h"
#include "slots/machines/1090/slot_machine_info_1090.h"

namespace slots::machine1090 {

// In free spins, giraffes take the middle reels. They duck as the reels start, and are back before these
// stop.
class FreespinFeature1090 : public engine::Component {
public:
    void Initialize(const SlotMachineInfo1090& machineInfo, engine::Ref<ReelGroup> reels);  // both outlive it

    engine::Routine Setup(bool isEnter);
    void Unsetup();
    void SpinStart();
    void SpinPreStop();
    void OnSlowdownEnd(int32 reelIndex, bool isForceStop);
    void SpinStop();                            // none may be missing now
    engine::Routine SpinEnd(bool immediately);  // their tags turn over, from the left

private:
    static constexpr size_t COUNT = SlotMachineInfo1090::WILD_REEL_COUNT;

    BaseReel& ReelAt(size_t place) const;
    void IntroLongWild(size_t place, const char* clip);
    engine::Routine FirstInitWildReel(size_t place, bool isForceStop);
    engine::Routine OutroLongWild(size_t place);
    void Remove(size_t place);
    void ActiveMultiple(size_t place, const char* clip);

    float setupDelayTime = 1, initScatterAppearDelayTime = 0.7f, activeMultipleDelayTime = 0.35f,
          outroTime = 0.25f;
    float firstInitWildReelSpinStopDelay = 1.25f, initWildReelSpinStopDelay = 1;

    const SlotMachineInfo1090* info = nullptr;
    engine::Ref<ReelGroup> reelGroup;
    std::array<engine::Ref<Symbol>, COUNT> longWilds;
    std::array<engine::RoutineSlot, COUNT> moves;  // that a giraffe is in the middle of
    EXPOSE(FreespinFeature1090, setupDelayTime, initScatterAppearDelayTime, activeMultipleDelayTime,
           outroTime, firstInitWildReelSpinStopDelay, initWildReelSpinStopDelay)
};

}  // namespace slots::machine1090
