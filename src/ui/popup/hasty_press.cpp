/*
 * Shuts off a popup's input for half a second, unless it was opened while input was being handled.
 */
#include "ui/popup/hasty_press.h"

#include "engine/ui/alpha_group.h"
#include "engine/ui/ui.h"

namespace ui {

void TakeNoHastyPress(BasePopupMonoBehaviour& popup) {
    constexpr double kArrivalTime = 0.5;
    if (engine::Ui::Get().input.Handling()) return;
    const auto take = [&popup](bool takes) {
        engine::Object& object = popup.GetObject();
        // A popup without a group gets one at the first call, and the later call finds it.
        const engine::Ref<engine::AlphaGroup> group = object.Get<engine::AlphaGroup>();
        (group ? *group : object.Add<engine::AlphaGroup>()).SetTakesInput(takes);
    };
    take(false);
    popup.After(
        kArrivalTime, [take] { take(true); }, engine::CallClock::Real);
}

}  // namespace ui
