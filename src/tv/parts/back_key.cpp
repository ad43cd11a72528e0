/*
 * Raises Pressed late in a frame in which Escape went down.
 */
#include "tv/parts/back_key.h"

#include "engine/ui/ui.h"

namespace tv {

void BackKey::OnLateFrame() {
    if (engine::Ui::Get().input.WentDown(engine::Key::Escape)) Pressed.Raise();
}

}  // namespace tv
