#pragma once

#include "ui/popup/base_popup.h"

// Fixed notices that stand in their scene. Layouts say what they tell.
namespace ui {

namespace PopupType {
inline const PopupKind GiftBox{221, "GiftBox", {.in_scene = true}};
inline const PopupKind Notice{222, "Notice", {.in_scene = true}};
inline const PopupKind MultiLogin{223, "MultiLogin", {.in_scene = true}};
}  // namespace PopupType

class NoticePopup : public AlwaysPopup {
private:
    void OnClickClose();
    EXPOSE(NoticePopup, OnClickClose)
};

class GiftBoxPopup : public NoticePopup {
private:
    EXPOSE(GiftBoxPopup)
};

// The account is in use elsewhere: there is no way on but to quit.
class MultiLoginPopup : public AlwaysPopup {
private:
    void OnClickQuit();
    EXPOSE(MultiLoginPopup, OnClickQuit)
};

}  // namespace ui
