#pragma once

#include "engine/lists/scroll_view.h"
#include "engine/ui/button.h"
#include "net/packets/core/types.h"

namespace slots {

enum class ButtonBehaviour { Prev, Next, First, Last };
ENUM(ButtonDisableType, packets::int32, None = 0, Noninteractive = 1, InactiveSceneObject = 2)

// Buttons that turn the pages of a pager, or move a scroll view by what it shows. Around both:
//
//     <Column class="ListViewControlPanel">
//       <SwipePager name="target"/>
//       <Button name="next" click="GoToNext"/>
//     </Column>
class ListViewControlPanel : public engine::Component {
public:
    void GoToPrev() { Run(ButtonBehaviour::Prev, moveDuration); }
    void GoToNext() { Run(ButtonBehaviour::Next, moveDuration); }
    void GoToFirst() { Run(ButtonBehaviour::First, moveDuration); }
    void GoToLast() { Run(ButtonBehaviour::Last, moveDuration); }
    void Run(ButtonBehaviour behaviour, float seconds);

    void OnFrame() override { UpdateButtons(); }

private:
    void UpdateButtons();
    void SetActiveButton(const engine::Ref<engine::Button>& button, bool isOn) const;

    engine::Ref<engine::ScrollView> target;
    engine::Ref<engine::Button> prev, next, first, last;
    ButtonDisableType disableType = ButtonDisableType::Noninteractive;  // of those that lead nowhere
    float moveDuration = 0.3f;                                          // seconds
    EXPOSE(ListViewControlPanel, target, prev, next, first, last, disableType, moveDuration, GoToPrev,
           GoToNext, GoToFirst, GoToLast)
};

}  // namespace slots
