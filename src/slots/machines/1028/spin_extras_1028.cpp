/*
 * Turns the flat list of numbers that comes with a spin into a pot level, a feature and that
 * feature's data. ProcessingExtras drops what the last spin left, copies the list into extraQueue
 * and lets the readers take from its front, so their order is the format.
 */
#include "slots/machines/1028/spin_extras_1028.h"

#include "engine/base/log.h"

namespace slots::machine1028 {

bool SpinExtras1028::HasNudgeFeature() const {
    return featureType == FeatureType::Nudge || featureType == FeatureType::NudgeAndLink ||
           featureType == FeatureType::NudgeAndPotBonus;
}

bool SpinExtras1028::HasLinkFeature() const {
    return featureType == FeatureType::Link || featureType == FeatureType::NudgeAndLink;
}

bool SpinExtras1028::HasPotBonusFeature() const {
    return featureType == FeatureType::PotBonus || featureType == FeatureType::NudgeAndPotBonus;
}

void SpinExtras1028::ForgetFeatures() {
    featureType = FeatureType::None;
    potBonusPickQueue.clear();
    nudgeDataList.clear();
}

void SpinExtras1028::ProcessingExtras(const std::vector<int64>& extras, int32 columns,
                                      CoinManager1028& coins) {
    ForgetFeatures();
    coins.Clear();
    extraQueue.assign(extras.begin(), extras.end());
    GetPotLevel();
    GetFeatureType();
    if (HasNudgeFeature()) GetNudgeValue(columns);
    if (HasPotBonusFeature()) GetPotBonus();
    if (HasLinkFeature()) GetLinkFeature(coins);
    extraQueue.clear();
}

int64 SpinExtras1028::Take() {
    // A list that is too short reads as zeros, which means level 0 and FeatureType::None.
    if (extraQueue.empty()) return 0;
    const int64 value = extraQueue.front();
    extraQueue.pop_front();
    return value;
}

void SpinExtras1028::GetPotLevel() {
    PotLevel = int32(Take());
    PotValue = Take();
    engine::LogInfo("Pot level {} ({})", PotLevel, PotValue);
}

void SpinExtras1028::GetFeatureType() {
    const int64 value = Take();
    // 0 to 5 are accepted. Otherwise the None from ForgetFeatures stands, and the rest of the list
    // is dropped unread.
    if (value >= 0 && value <= int64(FeatureType::NudgeAndPotBonus))
        featureType = FeatureType(value);
    else
        engine::LogWarning("!!!!!! Feature value Invalid !!!!!! '{}'", value);
}

// For each reel a direction, 1 down and any other up, and a number of rows.
void SpinExtras1028::GetNudgeValue(int32 columns) {
    for (int32 reel = 0; reel < columns; ++reel) {
        if (extraQueue.size() < 2)
            return engine::LogWarning("Extras value invalid. Nudge feature must 10 values");
        const int64 direction = Take();
        const int32 count = int32(Take());
        // A pair is consumed even if its reel stays put: {0, 0} adds nothing, {1, 2} adds -2 and
        // {2, 1} adds 1.
        if (direction > 0) nudgeDataList.push_back({reel, direction == 1 ? -count : count});
    }
}

// The whole remainder becomes the picks; ForgetFeatures emptied the other queue, so extraQueue
// ends up empty.
void SpinExtras1028::GetPotBonus() { std::swap(potBonusPickQueue, extraQueue); }

void SpinExtras1028::GetLinkFeature(CoinManager1028& coins) {
    while (extraQueue.size() >= 4) {
        // Declarators are evaluated from left to right, so the fields come off in order. A rest of
        // fewer than four is ignored.
        const int64 spin = Take(), id = Take(), pos = Take();
        coins.AddLinkData(int32(spin), std::to_string(id), pos, Take());
    }
}

}  // namespace slots::machine1028
