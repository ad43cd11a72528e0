#pragma once
#include "engine/core/component.h"

// A window of the PC program shows everything smaller when it is made smaller. A text with one of these
// components shrinks less, and stays readable: it is scaled about its pivot.
namespace ui {

// In two steps, in a table's window.
class TextResizer : public engine::Component {
public:
    void OnShown() override { Fit(); }
    void OnResized() override { Fit(); }

private:
    void Fit();

    int _resizeFontAdjustment1 = 0;  // its size in a middle window; 0: a little more than usual
    int _resizeFontAdjustment2 = 0;  // and in a small one
    EXPOSE(TextResizer, _resizeFontAdjustment1, _resizeFontAdjustment2)
};

// Without steps, up to a largest size in the smallest window of a table or the lobby.
class FontSizeController : public engine::Component {
public:
    void OnShown() override { Fit(); }
    void OnResized() override { Fit(); }

private:
    void Fit();

    float _maxSize = 25;
    EXPOSE(FontSizeController, _maxSize)
};

}  // namespace ui
