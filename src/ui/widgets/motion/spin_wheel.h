#pragma once
#include "engine/anim/tween.h"

namespace ui {

// A prize wheel that turns to a chosen slice, each time in another way.
class SpinWheel : public engine::Component {
public:
    using OnAnimationEnd = std::function<void(int wheelIndex)>;
    enum class Direction { Left, Right };

    void SetItemNumber(int number) { itemNumber = number; }
    // Another spin takes the place of one that is still under way.
    void StartWheel(int index, OnAnimationEnd callback);
    bool IsSpinning() const { return spin_.Running(); }

    void OnHidden() override { spin_.Stop(); }

private:
    int prizes = 8;  // slices
    int itemNumber = 0;
    float playTime = 3;  // seconds, and full turns
    float speed = 1;     // of the way while it spins
    Direction _direction = Direction::Right;
    std::string animationCurves = "OutCubic OutQuart OutQuint";  // one of them each time

    engine::TweenHandle spin_;
    EXPOSE(SpinWheel, prizes, itemNumber, playTime, speed, _direction, animationCurves)
};

}  // namespace ui
