/*
 * Declares the play mode row of the auto play settings, with its fast and turbo toggles and a
 * place beside each for a machine's own object. The setters and clearers for quick and turbo share
 * Place and Clear, which get the slot to change by reference.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "slots/framework/info/auto_play_info.h"

namespace slots {

// Quick or turbo spins, or neither. A machine may put an element of its own beside each.
class AutoSpinPlayModeUI : public engine::Component {
public:
    void Initialize(AutoPlayInfo& autoPlay);
    // Needs Initialize first, as it reads through autoPlayInfo.
    PlayModeCondition& Condition() const { return autoPlayInfo->playModeCondition; }
    void UpdateToggleActive(PlayMode playMode, bool active);
    void SetCustomQuickUI(engine::Ref<engine::Object> target) {
        Place(quick, customQuickUI, target, "CustomQuickUI");
    }
    void SetCustomTurboUI(engine::Ref<engine::Object> target) {
        Place(turbo, customTurboUI, target, "CustomTurboUI");
    }
    void ClearCustomQuickUI(bool destroy) { Clear(quick, customQuickUI, destroy); }
    void ClearCustomTurboUI(bool destroy) { Clear(turbo, customTurboUI, destroy); }

    // Raised when the buttons of the custom places are clicked, so a machine can react without
    // knowing those buttons.
    engine::Event<> onCustomQuickUIClick, onCustomTurboUIClick;

private:
    static void Place(engine::Ref<engine::Object>& placed, const engine::Ref<engine::Object>& place,
                      engine::Ref<engine::Object> target, const char* name);
    static void Clear(engine::Ref<engine::Object>& placed, const engine::Ref<engine::Object>& place,
                      bool destroy);
    void OnToggle(PlayMode mode, bool isOn);

    // Both toggles must be set, since they are used without a check. The places and their buttons
    // below may be missing.
    engine::Ref<engine::Toggle> fastToggle, turboToggle;
    engine::Ref<engine::Object> customQuickUI, customTurboUI;  // the places
    engine::Ref<engine::Button> customQuickUIButton, customTurboUIButton;
    // Empty means that the place is free; Place refuses to fill a slot that isn't.
    engine::Ref<engine::Object> quick, turbo;  // what a machine has put there
    AutoPlayInfo* autoPlayInfo = nullptr;
    EXPOSE(AutoSpinPlayModeUI, fastToggle, turboToggle, customQuickUI, customTurboUI, customQuickUIButton,
           customTurboUIButton)
};

}  // namespace slots
