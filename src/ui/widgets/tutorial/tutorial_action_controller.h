#pragma once
#include "ui/widgets/tutorial/snap_text_box.h"

namespace ui {

// Leads through a guided tour: lights up one part of the screen after the other, with a speech box beside it.
class TutorialActionController : public engine::Component {
public:
    void SetOpen(const TutorialPageTemplate& page, float delay, bool isNoBottom);
    // Calls back with "Success".
    void ActionHide(std::function<void(std::string)> action);

    // The spotlight alone, and the speech box alone.
    void Appear();
    void Hide(std::function<void()> action = {});
    void Appear_TextBox();
    void Hide_TextBox();
    // The first page has no way back.
    void EnableControll_LeftButton(bool isInteractable);

private:
    engine::Routine Open(float delay);
    engine::Routine Close(std::function<void(std::string)> action);

    // The first for arrows at the top, the second for those at the bottom.
    std::vector<engine::Ref<SnapTextBox>> snapTextBox_ActionTarget;
    engine::Ref<engine::AlphaGroup> spotlightArea;

    engine::Ref<SnapTextBox> curSnapTextBox;
    engine::RoutineSlot open_, close_;
    EXPOSE(TutorialActionController, snapTextBox_ActionTarget, spotlightArea)
};

}  // namespace ui
