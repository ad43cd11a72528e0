#pragma once

#include "engine/ui/alpha_group.h"
#include "slots/framework/effects/flights/flights.h"

namespace slots::machine1083 {

// The comb that golden bears fill in free spins. At each mark, one more symbol becomes a bear.
class GoldBearCollector1083 : public engine::Component {
public:
    static constexpr char UPGRADE_TARGET_SYMBOL[] = "11";
    static constexpr int32 MAX_COLLECT_COUNT = 15;

    void Initialize(int32 count);  // at once, with what the marks have brought
    void StartCollect();           // what lies at the marks steps back
    engine::Routine Collect(engine::Vec2 from);
    void EndCollect();
    bool IsMaxCount() const { return currentCollectedCount >= MAX_COLLECT_COUNT; }
    int32 GetCurrentStep(int32 count) const;
    // If a new mark has been reached. The symbols of all marks so far are handed over.
    engine::Routine Upgrade(std::function<void(const std::string& symbolID)> onUpgradeSymbol);

private:
    void ChangeCount();

    IndexList needfulCollectCount{0};  // from which count on each step holds
    IdList upgradeSymbolByStep;
    std::vector<engine::Ref<engine::Object>> cells, stepMarks;  // shown when they are full
    engine::Ref<engine::AlphaGroup> steps;
    engine::Ref<Flights> trail;
    float collectDelayTime = 0.3f, upgradeAfterDelayTime = 1;  // seconds
    int32 currentCollectedCount = 0, currentStep = 0;
    EXPOSE(GoldBearCollector1083, needfulCollectCount, upgradeSymbolByStep, cells, stepMarks, steps, trail,
           collectDelayTime, upgradeAfterDelayTime)
};

}  // namespace slots::machine1083
