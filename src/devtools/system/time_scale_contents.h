#pragma once

#include <string>
#include <vector>

#include "devtools/frame/developer_key.h"
#include "devtools/frame/developer_tools_contents.h"
#include "engine/ui/slider.h"

namespace devtools {

// How fast the game's time runs: 0 stands still. Shift with the arrows works while the page is closed too,
// and then says so in a notice.
class TimeScaleContents : public DeveloperToolsContents {
public:
    bool PreInitialize() override;
    void Initialize() override;
    void SetActive(bool isOn) override;
    void OnFrame() override;
    void OnDestroyed() override;

    void SetValue(float value, bool forceUpdate = false);
    void TogglePause() { SetValue(currentTimeScale == 0 ? 1 : 0); }

private:
    void UpdateSlider();
    void UpdateShortcut();
    void UpdatePauseAndResumtItem();
    void ShowToast();

    struct TimeScaleContentItem {
        float TimeScale;
        engine::Ref<DeveloperKey> key;
    };
    std::vector<TimeScaleContentItem> items;
    engine::Ref<engine::Object> itemRoot, toastView;
    engine::Ref<engine::Slider> timeScaleSlider;
    engine::Ref<engine::Text> timeScaleText, toastText;
    float currentTimeScale = 1;
    EXPOSE(TimeScaleContents, itemRoot, toastView, timeScaleSlider, timeScaleText, toastText)
};

}  // namespace devtools
