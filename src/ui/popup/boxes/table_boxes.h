/*
 * Declares a table's question box and its notice strip, with their kinds and the openers that fill
 * their bags. The question carries a key from the opener through to its callback, so that the
 * receiver can tell which table was answered. The keys named in the openers are those that the
 * ShowPopup methods and CloseInTime read.
 */
#pragma once

#include <functional>

#include "engine/ui/text.h"
#include "ui/popup/boxes/message_box_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind NoticeMessage{3, "NoticeMessage", {.above_all = true}};
inline const PopupKind TableMessageBox{64, "TableMessageBox"};
}  // namespace PopupType

// A question of one table.
class TableMessageBoxPopup : public TablePopup {
public:
    // A type of its own, not the one in MessageBoxPopup: the bag must hold this one under "Type".
    enum class E_MESSAGEBOX_TYPE { Unknown, OK, YESNO, MAX };
    using enum MessageBoxPopup::E_BUTTON_TYPE;
    using OnCloseMessageBox = std::function<void(int button, int64_t gc_key)>;

    bool ShowPopup() override;
    void ClosePopup() override;
    void ClosePopupImmediate() override;

private:
    // Keeps the code as it stands, which is Unknown until a button is pressed. The close button of
    // MessageBoxPopup answers No instead.
    void OnClickClose() { Press(mBtnType); }
    void OnClickOk() { Press(Ok); }
    void OnClickYES() { Press(Yes); }
    void OnClickNO() { Press(No); }
    void Press(int button);
    void TellAnswer();

    engine::Ref<engine::Object> _goOK, _goYESNO;
    engine::Ref<engine::Text> _textMsg;
    // Handed back unchanged with the answer; 0 when the bag has none.
    int64_t mGCKey = 0;  // the table's
    int mBtnType = Unknown;
    // Emptied when the answer is told, and set anew by ShowPopup.
    OnCloseMessageBox mCloseCallback;

    EXPOSE(TableMessageBoxPopup, _goOK, _goYESNO, _textMsg, OnClickClose, OnClickOk, OnClickYES, OnClickNO)
};

// A strip over a table. One without a play time can be closed by the player after ten seconds.
class NoticeMessage : public TablePopup {
public:
    enum class Type { None, Normal, Simple };

    bool ShowPopup() override;

private:
    void OnClickClose() { ClosePopup(); }

    engine::Ref<engine::Object> _goNormal, _goSimple, _goCloseBtn;
    engine::Ref<engine::Text> _textMsg, _textMsgSimple;
    EXPOSE(NoticeMessage, _goNormal, _goSimple, _goCloseBtn, _textMsg, _textMsgSimple, OnClickClose)
};

// The type is required: ShowPopup logs an error and returns false without it.
inline const TableOpener ShowTableMessageBox{PopupType::TableMessageBox,
                                             "popup_instantiate_layer_TableMessageBox",
                                             key::Boxed<TableMessageBoxPopup::E_MESSAGEBOX_TYPE>("Type"),
                                             key::Boxed<TableMessageBoxPopup::OnCloseMessageBox>("callback"),
                                             key::Text("message"),
                                             key::Boxed<int64_t>("gcKey")};
// The play time must stay a float, since CloseInTime asks for that type. Zero means that the strip
// doesn't close by itself.
inline const TableOpener ShowNoticeMessage{PopupType::NoticeMessage, "popup_instantiate_layer_NoticeMessage",
                                           key::Text("message"), key::Boxed<float>("PlayTime"),
                                           key::Boxed<NoticeMessage::Type>("Type")};

}  // namespace ui
