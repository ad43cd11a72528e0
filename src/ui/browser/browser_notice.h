#pragma once

#include "ui/popup/base_popup.h"

namespace ui {

namespace PopupType {
inline const PopupKind BrowserNotice{197, "BrowserNotice", {.on_top = true}};
}

// The player has something to do on a page in the browser, and the game waits for it: such a tab may have
// been closed, or lie behind others. It goes when the page has ended.
class BrowserNotice : public InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnFrame() override;

private:
    void OnClickOpenAgain();
    void OnClickCancel();

    EXPOSE(BrowserNotice, OnClickOpenAgain, OnClickCancel)
};

}  // namespace ui
