#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind SmallMessageBox{20, "SmallMessageBox"};
inline const PopupKind SystemMessage{56, "SystemMessage"};
}  // namespace PopupType

// A short text that closes itself, a second after its play time.
class SmallMessageBoxPopup : public InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _textMsg;
    EXPOSE(SmallMessageBoxPopup, _textMsg)
};

// The same from the server; without a play time it stays until somebody closes it.
class SystemMessagePopup : public InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _textMsg;
    EXPOSE(SystemMessagePopup, _textMsg)
};

inline const Opener ShowSmallMessageBox{
    PopupType::SmallMessageBox, "popup_instantiate_layer_Small_MessageBox", key::Boxed<int64_t>("gcKey"),
    key::Text("message"), key::Boxed<float>("PlayTime")};
inline const Opener ShowSystemMessage{PopupType::SystemMessage, "popup_instantiate_layer_SystemPopup",
                                      key::Text("message"), key::Boxed<float>("PlayTime")};

// Closes a popup a second after its "PlayTime", in real time, even if it is hidden then. Without one it
// closes after that second, or stays.
void CloseInTime(BasePopupMonoBehaviour& popup, bool zero_stays);

}  // namespace ui
