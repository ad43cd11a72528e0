#pragma once

#include "engine/core/component.h"
#include "slots/framework/base/types.h"

namespace slots {

// The shape of a screen. A higher value is a smaller ratio of width to height.
ENUM(ResolutionType, int, UNKNOWN = 0, L_IPHONE_X = 100, L_IPHONE = 101, L_16_9 = 102, L_16_10 = 103,
     L_3_2 = 104, L_4_3 = 105, L_6_5 = 120, P_6_5 = 180, P_4_3 = 200, P_3_2 = 201, P_16_10 = 202,
     P_16_9 = 203, P_IPHONE = 204, P_IPHONE_X = 205)
ENUM(ComparisonType, int, Greater = 0, Less = 1, Equal = 2, GreaterOrEqual = 3, LessOrEqual = 4)

float CalcAspect(engine::Vec2 size);  // to four decimals; 0 without a height
float GetAspectFrom(ResolutionType type);
ResolutionType GetResolutionType(engine::Vec2 size);

// A place for screens of a certain shape.
struct TransformPreset {
    ComparisonType compareType = ComparisonType::Equal;
    ResolutionType resolution = ResolutionType::UNKNOWN;
    engine::Vec2 localPos;
    float localScale = 1;

    bool IsMatchedCondition(float aspect) const;
};
// "GreaterOrEqual P_4_3 0 40 0.8; Less P_16_9 0 -20 1"
bool ParseSetting(std::string_view text, std::vector<TransformPreset>& presets);
std::string PrintSetting(const std::vector<TransformPreset>& presets);

// Moves and scales its object by the shape of the screen: by the first preset that fits, or else from its own
// place on the screen that it was made for towards the nearest preset. Without presets it grows with the
// ratio.
class ResolutionTransform : public engine::Component {
public:
    void UpdateElement();

    void OnCreated() override;
    void OnFrame() override;

private:
    void Place(engine::Vec2 position, float scale);
    const TransformPreset* FindNearestPreset(float aspect) const;

    ResolutionType referenceResolution = ResolutionType::P_16_9;
    std::vector<TransformPreset> presets;
    bool useInterpolation = false;
    bool useLocalPos = true, useLocalScale = true;  // what it changes
    engine::Vec2 originalLocalPos, originalLocalScale;
    float currentAspect = 0;
    EXPOSE(ResolutionTransform, referenceResolution, presets, useInterpolation, useLocalPos, useLocalScale)
};

}  // namespace slots
