#pragma once

#include "engine/core/component.h"

namespace table {

// Takes a table's presses, and in the PC program the keys of its window, from the program's return to the
// front until the table has been sent anew: what was answered before that would be asked once more, and
// answered twice.
class ResumeShield : public engine::Component {
public:
    bool IsUp() const;
    void OnTableSent();

    void OnFrame() override;
    void OnResumed() override;
    void OnHidden() override;

private:
    void Update();

    engine::Ref<engine::Object> shield_;
    double returned_until_ = 0;  // game time
    EXPOSE(ResumeShield, shield_)
};

}  // namespace table
