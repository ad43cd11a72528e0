#pragma once

#include <deque>
#include <vector>

#include "slots/machines/1028/coin_manager_1028.h"

namespace slots::machine1028 {

struct NudgeData {
    int32 reelIndex = 0, nudgeCount = 0;  // rows, upwards
    friend bool operator==(const NudgeData&, const NudgeData&) = default;
};

// What a spin's extras say. They are as long as its features need, and are read from the front.
class SpinExtras1028 {
public:
    NESTED_ENUM(FeatureType, int, None = 0, Nudge = 1, Link = 2, NudgeAndLink = 3, PotBonus = 4,
                NudgeAndPotBonus = 5)

    void ProcessingExtras(const std::vector<int64>& extras, int32 columns, CoinManager1028& coins);
    void ForgetFeatures();  // the pot's level stays
    bool HasNudgeFeature() const;
    bool HasLinkFeature() const;
    bool HasPotBonusFeature() const;

    int32 PotLevel = 0;
    int64 PotValue = 0;
    FeatureType featureType = FeatureType::None;
    std::deque<int64> potBonusPickQueue;  // jackpot grades, in the order in which they are uncovered
    std::vector<NudgeData> nudgeDataList;

private:
    int64 Take();
    void GetPotLevel();
    void GetFeatureType();
    void GetNudgeValue(int32 columns);
    void GetPotBonus();
    void GetLinkFeature(CoinManager1028& coins);

    std::deque<int64> extraQueue;
};

}  // namespace slots::machine1028
