#pragma once

#include <string>

#include "pc/window/frame/window_component.h"

namespace pc {

// The window of a slot machine, and the root of the scene "PCSlot". The machine's own scene lies in it, which
// also decides how the window ends.
class PCSlotWindow : public WindowComponent {
public:
    // From the command line.
    inline static std::string SlotTitle;
    inline static bool isPortrait = false;

    void Open() override;
    void WndProc(WindowMessage message) override;

private:
    void OnClose() override;  // asks the machine, which may be busy
    void SetMinMax() override;
    PixelSize UsualSize() const;
    void ShowHighlight(bool show);  // comes to the top under the pointer
    void OnClickMainLobby();

    bool mIsHighLight = false;
    double asked_to_close_ = -10;  // real time
    EXPOSE(PCSlotWindow, OnClickMainLobby)
};

}  // namespace pc
