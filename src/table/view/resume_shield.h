#pragma once

#include "engine/core/component.h"

namespace table {

// Takes a table's presses from the program's return to the front until the table has been sent anew. What
// was answered before that would be asked once more, and answered twice.
class ResumeShield : public engine::Component {
public:
    void Lower();

    void OnResumed() override;
    void OnHidden() override { Lower(); }

private:
    engine::Routine LowerAnyway();

    engine::Ref<engine::Object> shield_;
    engine::RoutineSlot limit_;
    EXPOSE(ResumeShield, shield_)
};

}  // namespace table
