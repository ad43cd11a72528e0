#pragma once

#include "engine/core/component.h"

namespace table {

// Takes a table's presses, and in the PC program the keys of its window. From the program's return to the
// front until the table has been sent anew: what was answered before that would be asked once more, and
// answered twice. And for a moment after the table came by itself: the press was meant for the one before. A
// key that is still held then goes on being meant for that one.
class ResumeShield : public engine::Component {
public:
    void OnCameByItself(double seconds);
    bool IsUp() const;
    void OnTableSent();

    void OnFrame() override;
    void OnResumed() override;
    void OnHidden() override;

private:
    void Update();

    engine::Ref<engine::Object> shield_;
    double returned_until_ = 0, came_until_ = 0;  // game time
    EXPOSE(ResumeShield, shield_)
};

}  // namespace table
