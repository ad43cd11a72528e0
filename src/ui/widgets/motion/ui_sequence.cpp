/*
 * Raises each step's event and waits out its time before going on to the next one.
 */
#include "ui/widgets/motion/ui_sequence.h"

namespace ui {

engine::Routine UISequencePlayer::Run() {
    const std::vector<engine::Ref<UISequence>> steps = GetObject().GetAllBelow<UISequence>();
    for (const engine::Ref<UISequence>& step : steps) {
        step->OnUISequence.Raise();
        co_await engine::Seconds(step->Time());
    }
}

}  // namespace ui
