#pragma once

#include "engine/core/component.h"

namespace table {

// Takes a table's presses and keys. From the program's return to the front until the table has been sent
// anew: what was answered before that would be asked once more, and answered twice. And for a moment after
// the table came by itself: the press was meant for the one before.
class ResumeShield : public engine::Component {
public:
    void Raise(double seconds);  // never shortens the time of an earlier call
    void Lower();
    bool IsUp() const { return shield_->Active(); }

    void OnResumed() override;
    void OnHidden() override { Lower(); }

private:
    engine::Routine LowerAfter(double seconds);

    engine::Ref<engine::Object> shield_;
    engine::RoutineSlot limit_;
    double until_ = 0;  // game time
    EXPOSE(ResumeShield, shield_)
};

}  // namespace table
