// How what was drawn for phones shows in the wide window of the PC lobby.
#pragma once

#include "engine/core/component.h"

namespace ui {

// A scene's canvas: a phone's screen, or in the PC lobby its window, with a unit for each pixel of 1320 x
// 850.
engine::Object& AddSceneCanvas(engine::Object& root);
// Where layouts of phones go on such a canvas: the canvas itself, or a new stage on it.
engine::Object& PlaceForPhoneLayouts(engine::Object& canvas);

// The window below its caption bar, in a phone's units at about two thirds of their size. Popups on it stand
// in a column of a phone's width, and dim the whole window.
class WindowStage : public engine::Component {
public:
    static void HoldPopups(engine::Object& popup_controller);
    static void DimAround(engine::Object& popup);

    void OnShown() override { Fit(); }
    void OnResized() override { Fit(); }

private:
    void Fit();
    EXPOSE(WindowStage)
};

// On the root of a popup that is drawn for the PC lobby, class="WindowPopup" gives it the whole window below
// the caption bar, in the window's own units.
class WindowPopup : public engine::Component {
public:
    void OnLateFrame() override;
    EXPOSE(WindowPopup)
};

}  // namespace ui
