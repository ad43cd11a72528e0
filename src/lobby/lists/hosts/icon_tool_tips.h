// What the small icons in the rows of a list mean, told while the player presses one.
//
// A host has <IconToolTips/> as a late child, so that the tips lie over its lists. A row needs no more than
//
//     IconToolTips::Attach(*_btnChipDown, RowIcon::ChipDown);
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace lobby {

class TourIconToolTip : public engine::Component {
public:
    // Beside that point of the world, and wholly inside the host.
    void ShowIconPanel(engine::Vec2 targetPosition);
    void HideIconPanel();

private:
    engine::Ref<engine::Object> panel_icon;
    EXPOSE(TourIconToolTip, panel_icon, HideIconPanel)
};

enum class RowIcon { TourIcon, ChipDown, TimeChip, BadBeatCare };

class IconToolTips : public engine::Component {
public:
    // Those of the host that the object lies in; none outside of one.
    static engine::Ref<IconToolTips> Near(const engine::Object& inside);
    // Shows the tip as long as the control is pressed.
    static void Attach(engine::Control& control, RowIcon icon);

    void Show(RowIcon icon, engine::Vec2 targetPosition);
    void Hide(RowIcon icon);

    void OnHidden() override;

private:
    std::vector<engine::Ref<TourIconToolTip>> _toolTips;  // in the order of RowIcon
    EXPOSE(IconToolTips, _toolTips)
};

}  // namespace lobby
