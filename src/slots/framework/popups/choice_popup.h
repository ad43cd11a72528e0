#pragma once

#include "engine/ui/button.h"
#include "slots/framework/popups/feature_popup.h"

namespace slots {

// The player chooses between features. When the time is up, the choice at selectedIndex is taken.
class ChoicePopup : public FeaturePopup {
public:
    void Initialize(std::function<void(int32)> onSelected, bool enableAutoClose, bool useVibrate);
    void Close() override;
    void OnTimesUp() override;

    engine::Event<const std::vector<engine::Ref<engine::Button>>&, int32> onChoiceReady;
    engine::Event<engine::Button&, int32> onChoiceClicked;

private:
    void OnClick(int32 index);

    std::vector<engine::Ref<engine::Button>> choices;
    int32 selectedIndex = 0;
    float closeDelay = 0.7f;  // seconds in which the choice is seen; below 0, onChoiceClicked closes it
    std::string clickSound;
    std::function<void(int32)> selected;
    bool isClicked = false, isWired = false;
    EXPOSE(ChoicePopup, choices, selectedIndex, closeDelay, clickSound)
};

}  // namespace slots
