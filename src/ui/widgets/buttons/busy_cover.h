#pragma once

#include <functional>

#include "engine/ui/button.h"

namespace ui {

// Lies over a button while what it asks for is on its way: no press reaches the button, and what takes longer
// than a moment is shown by three dots.
//
//     ui::BusyCover::Attach(enter_->GetObject(), [this] { return under_way.Has(Wish::Order(product_)); });
class BusyCover : public engine::Control {
public:
    static void Attach(engine::Object& button, std::function<bool()> is_busy);  // asked in each frame

    void OnCreated() override { usual_size_ = dots_->Size(); }
    void OnShown() override;

private:
    engine::Routine ShowDots();
    void FitDots();

    engine::Ref<engine::Object> dots_;
    engine::Vec2 usual_size_;  // theirs
    engine::RoutineSlot showing_;
    EXPOSE(BusyCover, dots_)
};

}  // namespace ui
