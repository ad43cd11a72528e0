#pragma once

#include "engine/anim/ease.h"
#include "engine/ui/alpha_group.h"

namespace slots {

// Darkens a grid of the machine while its wins are shown. What it fades in lies below it, each as opaque as
// the layout says:
//
//     <DimPanel>
//       <Surface name="targetList" style="shade" opacity="0.6" solid="false"/>
//     </DimPanel>
class DimPanel : public engine::Component {
public:
    void Show() { Show(showDuration); }
    void Show(float duration);
    void Hide() { Hide(hideDuration); }
    void Hide(float duration);
    int GetCount() const { return int(targetList.size()); }

    void OnCreated() override { SetUp(); }

private:
    void SetUp();

    float showDuration = 0.15f, hideDuration = 0.15f;
    engine::Easing showEase = engine::Ease::Linear, hideEase = engine::Ease::Linear;
    std::vector<engine::Ref<engine::AlphaGroup>> targetList;
    std::vector<float> defaultAlphas;
    EXPOSE(DimPanel, showDuration, hideDuration, showEase, hideEase, targetList)
};

// Fades in all that is below it when it is enabled, and out when it is disabled.
class MultiObjectColorToggle : public engine::Component {
public:
    void OnShown() override { Fade(0, 1); }
    void OnHidden() override { Fade(1, 0); }

private:
    void Fade(float from, float to);

    float duration = 1;
    EXPOSE(MultiObjectColorToggle, duration)
};

}  // namespace slots
