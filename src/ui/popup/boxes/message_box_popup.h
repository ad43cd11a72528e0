#pragma once

#include <functional>

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace ui {

namespace PopupType {
inline const PopupKind MessageBox{2, "MessageBox", {.above_all = true, .always_new = true}};
}

// A question on the top layer, with its own set of buttons for each type. It tells its callback the button
// when it closes, by whatever way: Unknown, when none was pressed.
class MessageBoxPopup : public InstantiatePopup {
public:
    enum class E_MESSAGEBOX_TYPE { Unknown, OK, YESNO, CONFIRMCANCEL, CONFIRM, MAX };
    enum E_BUTTON_TYPE { Unknown = -1, Ok, Yes, No, MAX };
    using OnCloseMessageBox = std::function<void(int button)>;

    bool ShowPopup() override;
    void ClosePopup() override;
    void ClosePopupImmediate() override;
    void SetMessage(std::string_view message) { _textMsg->Set(message); }

private:
    void OnClickClose() { Press(No); }
    void OnClickOk() { Press(Ok); }
    void OnClickYES() { Press(Yes); }
    void OnClickNO() { Press(No); }
    void Press(int button);
    void TellAnswer();

    engine::Ref<engine::Object> _goOK, _goYESNO, _goCONFIRMCANCEL, _goCONFIRM;
    engine::Ref<engine::Text> _textTitle, _textMsg, _textConfirmButton, _textCancelButton;
    int _returnCode = Unknown;
    OnCloseMessageBox _closeMessageBox;

    EXPOSE(MessageBoxPopup, _goOK, _goYESNO, _goCONFIRMCANCEL, _goCONFIRM, _textTitle, _textMsg,
           _textConfirmButton, _textCancelButton, OnClickClose, OnClickOk, OnClickYES, OnClickNO)
};

}  // namespace ui
