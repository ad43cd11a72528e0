#pragma once
#include "engine/ui/widget.h"

namespace engine {

// The root of what is shown. Below it, lengths are layout units: the reference size always has room on the
// screen in the way that the fit says. Nothing outside a canvas is drawn.
//
// Canvases are drawn by layer, then by order, then as they were shown. One inside another only lifts its part
// to another layer.
class UiCanvas : public Widget {
public:
    enum class Fit {
        Width,   // the reference width is the screen's
        Height,  // the reference height is the screen's
        Weight,  // between the two, by `weight`: 0 is the width
        Expand,  // both have room
        Shrink,  // the same, but magnified by no more than desktop_scale: a larger screen has more room
    };

    void SetReference(Vec2 size, Fit fit, float weight = 0);
    void SetLayer(int layer, int order = 0);
    int Layer() const { return layer_; }
    int Order() const { return order_; }
    // Pixels per layout unit.
    float PixelScale() const;

    // In drawing order, those that are active.
    static std::vector<Ref<UiCanvas>> AllShown();

    void OnShown() override;
    void OnResized() override { FitToScreen(); }
    void OnFilled() override { FitToScreen(); }

private:
    void FitToScreen();

    Vec2 reference_{720, 1280};
    Fit fit_ = Fit::Expand;
    float weight_ = 0;
    int layer_ = 0;
    int order_ = 0;
    EXPOSE(UiCanvas, reference_, fit_, weight_, layer_, order_)
};

bool ParseSetting(std::string_view text, UiCanvas::Fit& setting);
std::string PrintSetting(UiCanvas::Fit setting);

// Keeps its object inside the part of the screen that no notch or bar covers.
class SafeArea : public Widget {
public:
    // Pixels from the screen's lower left corner; an empty area is the whole screen.
    static void Set(const Rect& pixels);

    void OnShown() override { Apply(); }
    void OnResized() override { Apply(); }

private:
    void Apply();
    EXPOSE(SafeArea)
};

}  // namespace engine
