#pragma once
#include "engine/ui/image.h"

namespace ui {

// A picture bent between two curves, such as a card with a lifted corner. The curves' points are parts of the
// object's size, from its lower left corner, so the bend grows with it.
class UICurl : public engine::Image {
public:
    using Curve = std::array<engine::Vec2, 4>;  // cubic, from left to right

    void Set(const Curve& up, const Curve& down);
    using Image::Set;
    void Restore();  // flat again
    Curve Up() const { return {pointUp1, pointUp2, pointUp3, pointUp4}; }
    Curve Down() const { return {pointDown1, pointDown2, pointDown3, pointDown4}; }

    // Where a point of the flat picture lies on the bent one.
    engine::Vec2 GetBCurveSandwichSpacePoint(engine::Vec2 flat) const;
    // Bends like the part of another picture that it lies on. Both have the same parent.
    void ReferenceCUIForBCurves(const UICurl& reference);

    void OnDraw(engine::Canvas& canvas) override;

private:
    bool isCurved = true;
    float resolution = 5;  // a straight piece is at most 100 / resolution long
    engine::Vec2 pointUp1{0, 1}, pointUp2{1 / 3.f, 1}, pointUp3{2 / 3.f, 1}, pointUp4{1, 1};
    engine::Vec2 pointDown1{0, 0}, pointDown2{1 / 3.f, 0}, pointDown3{2 / 3.f, 0}, pointDown4{1, 0};
    EXPOSE(UICurl, isCurved, resolution, pointUp1, pointUp2, pointUp3, pointUp4, pointDown1, pointDown2,
           pointDown3, pointDown4)
};

}  // namespace ui
