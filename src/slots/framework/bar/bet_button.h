#pragma once

#include "slots/framework/bar/widgets/hold_button.h"
#include "slots/framework/base/types.h"

namespace slots {

class BottomUI;

// Steps the bet up or down: once for a press, again and again while held, and only when the last step has
// been answered.
class BetButton : public engine::Component {
public:
    NESTED_ENUM(Direction, int, Up = 0, Down = 1)

    void OnFirstRun() override;
    void OnShown() override;

private:
    void OnButtonRelease();
    void OnButtonHold();
    engine::Routine ChangeBet();

    Direction direction{};
    float holdTriggerTime = 0.5f, holdInterval = 0.2f;
    engine::Ref<UIHoldButton> holdButton;
    engine::Ref<BottomUI> bottomUI;
    engine::RoutineSlot change;
    EXPOSE(BetButton, direction, holdTriggerTime, holdInterval)
};

}  // namespace slots
