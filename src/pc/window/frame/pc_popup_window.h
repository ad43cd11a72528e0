#pragma once

#include "pc/window/frame/window_component.h"

namespace pc {

// A window that shows one large popup, and the root of the scene "PCPopup".
class PCPopupWindow : public WindowComponent {
public:
    // From the command line.
    inline static int32_t Width = 0, Height = 0;
    inline static int32_t PopupType = 0;  // a PopupKind's number

    static engine::Ref<PCPopupWindow> Instance();  // empty in all other processes

    void ShowPopup();
    void SetSize(int32_t width, int32_t height);  // that the popup is drawn for
    // False when the lobby had to be told first. That has been done then.
    bool ExitCheck();

    void Open() override;

private:
    void OnClose() override;

    EXPOSE(PCPopupWindow)
};

}  // namespace pc
