#pragma once
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ui {

class SnapTextBox;

// One page of a guided tour, as its layout describes it: what to light up, and a box that is never shown but
// says where the speech box lies, where its arrow sits and what it says.
class TutorialPageTemplate : public engine::Component {
public:
    engine::Ref<engine::Object> GetSpotlightArea() const { return spotlightArea; }
    engine::Ref<SnapTextBox> GetSnapTextBox() const { return snapTextbox; }

private:
    engine::Ref<engine::Object> spotlightArea;
    engine::Ref<SnapTextBox> snapTextbox;
    EXPOSE(TutorialPageTemplate, spotlightArea, snapTextbox)
};

// A speech box with an arrow at its upper or lower edge, as high as its text.
class SnapTextBox : public engine::AlphaGroup {
public:
    enum ArrowType { Top, TopLeft, TopRight, Bottom, BottomLeft, BottomRight };
    using Action = std::function<void(SnapTextBox&)>;

    Action mSkip, mLeftButton, mRightButton;

    // Takes place, arrow and text from a page.
    void SetInfos(const TutorialPageTemplate& page, bool isNoButton);
    bool PointsUp() const { return arrowType < Bottom; }
    void SetArrowByType(ArrowType type);
    void ShowLeftButton(bool shown) { btn_Left->Show(shown); }

    void StartAction();
    void EndAction();
    void Show_FadeIn();
    void Hide_FadeOut();

    void OnCreated() override;

private:
    void OnClick_Skip() { Call(mSkip); }
    void OnClick_Left() { Call(mLeftButton); }
    void OnClick_Right() { Call(mRightButton); }
    void Call(Action action) {
        if (action) action(*this);
    }

    ArrowType arrowType = Top;
    bool isTemplete = false;
    std::string contextID;  // the term of its text
    engine::Ref<engine::Image> atlasimg_Arrow;
    engine::Ref<engine::Text> text_Context;
    engine::Ref<engine::Object> rect_Bottom;  // the buttons
    engine::Ref<engine::Button> btn_Left;
    EXPOSE(SnapTextBox, arrowType, isTemplete, contextID, atlasimg_Arrow, text_Context, rect_Bottom, btn_Left,
           OnClick_Skip, OnClick_Left, OnClick_Right)
};

}  // namespace ui
