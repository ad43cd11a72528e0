#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/widget.h"
#include "table/model/types.h"

namespace table {

// A chip is worth ten to the power of its unit.
enum class ChipUnit {
    Chip_1,
    Chip_10,
    Chip_100,
    Chip_1k,
    Chip_10k,
    Chip_100k,
    Chip_1m,
    Chip_10m,
    Chip_100m,
    Chip_1b,
    Chip_10b,
    Chip_100b,
    Chip_Max
};

// One pile of equal chips. Its area is that of the lowest chip; it draws the others above it.
class ChipSlot : public engine::Widget {
public:
    static constexpr int32 kCapacity = 9;

    void SetImage(ChipUnit type, int32 count, bool isBbcChip);
    void CopyFrom(const ChipSlot& other);
    int32 Count() const { return mCount; }
    const std::string& SpriteName() const { return chip_.Name(); }

    void Reset();          // empty, and at its place
    void ResetPosition();  // at rest and whole, at its place

    void PlayAnimationPushStack();  // grows chip by chip
    // From a point on the screen to its place, and from where it is to a point on the screen.
    void PlayAnimationBettingMove(engine::Vec2 from, float delayTime);
    void PlayAnimationMove(engine::Vec2 to, float time, float delayTime, bool isFade, bool isHide);

    void OnDraw(engine::Canvas& canvas) override;

private:
    float thickness = 2.5f;  // of one chip
    float alpha = 1;
    float piled = 1;  // the part of the chips that lies there

    engine::Sprite chip_, shadow_;
    int32 mCount = 0;
    bool moving_ = false;
    std::optional<engine::Vec2> mOrgPos;  // while it is away from its place
    EXPOSE(ChipSlot, thickness, alpha, piled)
};

}  // namespace table
