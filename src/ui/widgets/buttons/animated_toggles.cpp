/*
 * Checks a toggle's state in each frame and hands a change to Follow, which switches an object or
 * plays a clip.
 */
#include "ui/widgets/buttons/animated_toggles.h"

#include "engine/anim/clip_player.h"

namespace ui {

void FollowedToggle::OnShown() {
    Toggle::OnShown();
    Follow(followed_ = On(), true);
}

void FollowedToggle::OnFrame() {
    if (std::exchange(followed_, On()) != On()) Follow(On(), false);
}

void ToggleEx::Follow(bool on, bool) {
    if (targetGraphic) targetGraphic->SetActive(!on);
}

void ActiveToggle::Follow(bool on, bool at_once) {
    const engine::Ref<engine::ClipPlayer> player = GetObject().Get<engine::ClipPlayer>();
    if (!player) return;
    const std::string& clip = on ? on_clip_ : off_clip_;
    // Posing the clip at its full length shows the end state without a movement.
    if (at_once)
        player->Pose(clip, player->Length(clip));
    else
        player->Play(clip);
}

}  // namespace ui
