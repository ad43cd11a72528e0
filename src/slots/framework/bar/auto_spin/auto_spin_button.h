#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "slots/framework/bar/widgets/hold_button.h"
#include "slots/framework/info/auto_play_info.h"

namespace slots {

class BottomUI;
class MachineWins;

// A tap opens the settings of auto play, a long press starts or stops it with those that it has.
class AutoSpinButton : public engine::Component {
public:
    void SetInteractable(bool isOn);

    void OnFirstRun() override;

private:
    void OnButtonRelease();
    void OnButtonHold();
    void OnStopButtonClickHandler();
    void UpdateDisplay();
    void UdpateText();
    void UpdateStopButton();
    void SetStopButtonObjectListInteractable(bool isOn);

    bool useHold = true;
    float holdTriggerTime = 0.6f;
    engine::Ref<engine::Text> spinText;
    engine::Ref<engine::Object> effect;  // while auto play runs
    // Surface styles by play mode. "-play" is added to them while it runs.
    std::string normalAutoDisplay = "slot-key", fastAutoDisplay = "slot-key-fast",
                turboAutoDisplay = "slot-key-turbo";
    engine::Ref<engine::Button> stopButton;
    std::vector<engine::Ref<engine::AlphaGroup>> stopButtonObjectList;  // locked while it runs
    float stopButtonObjectOnDelay = 0.5f;

    engine::Ref<engine::Button> button;
    engine::Ref<UIHoldButton> holdButton;
    engine::Ref<BottomUI> bottomUI;
    engine::Ref<MachineWins> machine;
    AutoPlayInfo* autoPlayInfo = nullptr;
    EXPOSE(AutoSpinButton, useHold, holdTriggerTime, spinText, effect, normalAutoDisplay, fastAutoDisplay,
           turboAutoDisplay, stopButton, stopButtonObjectList, stopButtonObjectOnDelay)
};

}  // namespace slots
