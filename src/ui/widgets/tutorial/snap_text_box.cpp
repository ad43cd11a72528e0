/*
 * Sets up a tutorial box from the one in a page's template, then fades and scales it in or out.
 * SetInfos copies arrow, position and term; StartAction and EndAction run the animations.
 */
#include "ui/widgets/tutorial/snap_text_box.h"

#include "engine/anim/tween.h"

namespace ui {

using engine::Animate;
using engine::Ease;
using engine::Tween;
using engine::Vec2;

void SnapTextBox::OnCreated() {
    // Starts transparent, so that Show_FadeIn has something to fade in from.
    if (!isTemplete) SetOpacity(0);
}

void SnapTextBox::SetInfos(const TutorialPageTemplate& page, bool isNoButton) {
    const engine::Ref<SnapTextBox> box = page.GetSnapTextBox();
    SetArrowByType(box->arrowType);
    GetObject().SetLocalPosition(box->GetObject().LocalPosition());
    text_Context->SetTerm(box->contextID);
    if (rect_Bottom) rect_Bottom->SetActive(!isNoButton);
}

// The box hangs on the point where its arrow sits.
void SnapTextBox::SetArrowByType(ArrowType type) {
    constexpr float kSides[] = {0.5f, 0, 1};
    // Moves the arrow inwards from a corner: x is 44 at the left, -44 at the right and 0 in the
    // middle.
    constexpr float kFromCorner = 44;
    arrowType = type;
    // The remainder picks the side, 0 middle, 1 left, 2 right, so the order of ArrowType's values
    // matters: type 4 is left again.
    const Vec2 point{kSides[type % 3], PointsUp() ? 1.f : 0.f};
    engine::Placement place = GetObject().Place();
    place.pivot = point;
    GetObject().SetPlace(place);

    engine::Object& arrow = atlasimg_Arrow->GetObject();
    engine::Placement at = arrow.Place();
    at.anchor_min = at.anchor_max = point;
    at.pivot = {0.5f, 0};
    at.size = atlasimg_Arrow->GetSprite().NativeSize();
    // It covers the box's line.
    at.position = {(0.5f - point.x) * 2 * kFromCorner, PointsUp() ? -2.f : 2.f};
    // It turns about its pivot in the middle of one edge, so one sprite serves both directions.
    at.rotation = PointsUp() ? 0.f : 180.f;
    arrow.SetPlace(at);
}

void SnapTextBox::StartAction() {
    Animate(*this, Tween::Scale(1), {.seconds = 0.5, .ease = Ease::OutBack});
    Show_FadeIn();
}

void SnapTextBox::EndAction() {
    Animate(*this, Tween::Scale(0.7f), {.seconds = 0.5, .ease = Ease::OutSine});
    Hide_FadeOut();
}

void SnapTextBox::Show_FadeIn() {
    SetTakesInput(true);
    Show();
    Animate(*this, Tween::Fade(1), {.seconds = 0.3, .ease = Ease::OutSine});
}

void SnapTextBox::Hide_FadeOut() {
    // Hiding waits for the end of the fade, which would otherwise not be seen; until then the box
    // still takes input.
    Animate(*this, Tween::Fade(0), {.seconds = 0.3, .ease = Ease::OutSine, .done = [this] {
                                        Hide();
                                        SetTakesInput(false);
                                    }});
}

}  // namespace ui
