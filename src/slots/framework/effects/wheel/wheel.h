#pragma once

#include <functional>
#include <vector>

#include "engine/anim/ease.h"
#include "engine/core/component.h"
#include "slots/framework/effects/settings.h"

namespace slots {

// How a wheel is spun: <WheelVariation speed="0.7" decelerateSpinCount="3"/>
class WheelVariation : public engine::Component {
public:
    float speed = 0.5f;
    float accelerateTime = 1.5f;
    engine::Easing accelerateAnimation = engine::Ease::Linear;
    int32 decelerateSpinCount = 2;
    float decelerateTime = 2;
    engine::Easing decelerateAnimation = engine::Ease::InOutQuad;
    EXPOSE(WheelVariation, speed, accelerateTime, accelerateAnimation, decelerateSpinCount, decelerateTime,
           decelerateAnimation)
};

// A wheel of chance. It turns until the machine knows which sector has won, runs on to that one, and comes to
// rest there after some slower turns.
//
//     <Wheel items="1,1,2,1,1,2" ...><WheelFace .../></Wheel>
class Wheel : public engine::Component {
public:
    static constexpr float MAX_SPEED = 1, MIN_SPEED = 0.01f, SPEED_RANGE = 800;  // degrees a second at 1
    NESTED_ENUM(Direction, int, Left = 0, Right = 1)
    NESTED_ENUM(State, int, IdleState = 0, SpinState = 1, EndState = 2)

    void Spin(float speed);  // again: changes the speed
    void Spin(const WheelVariation& variation);
    // While it spins. A wheel that is hidden meanwhile has stopped as well.
    void Stop(int32 stopIndex, std::function<void()> onStop = {});
    void GoTo(int32 index);  // at once, while it rests
    State CurrentState() const { return currentState; }
    float CurrentSpeed() const { return currentSpeed; }

    struct WheelItem {
        float weight = 1, startAngle = 0, endAngle = 0, centerAngle = 0;
    };
    const std::vector<WheelItem>& Items() const { return sectors; }
    float PointerAngle(int32 index) const;  // the wheel's turn with that sector at the pointer

    void OnFilled() override;
    void OnShown() override;
    void OnHidden() override;

private:
    engine::Routine Turn();
    engine::Routine ChangeSpeed(float speed);
    engine::Routine ComeToRest();
    void Rest();
    int32 Clamped(int32 index) const;
    float DirectionValue() const { return direction == Direction::Left ? 1.f : -1.f; }

    engine::Ref<engine::Object> target;  // itself, unless the layout names another one
    NumberList items;                    // the weights of the sectors
    float speedChangeTime = 1.5f, decelerateTime = 2;
    engine::Easing speedChangeAnimation = engine::Ease::Linear, decelerateAnimation = engine::Ease::InOutQuad;
    int32 decelerateSpinCount = 2;
    Direction direction = Direction::Left;

    std::vector<WheelItem> sectors;
    State currentState = State::IdleState;
    float currentSpeed = 0, turned = 0;  // degrees
    int32 stopIndex = 0;
    std::function<void()> onStop;
    engine::RoutineSlot changeSpeed, turning;
    EXPOSE(Wheel, target, items, speedChangeTime, speedChangeAnimation, decelerateTime, decelerateSpinCount,
           decelerateAnimation, direction)
};

}  // namespace slots
