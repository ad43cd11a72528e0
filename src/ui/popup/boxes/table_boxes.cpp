/*
 * Shows two popups of a table: a question that reports the pressed button together with a key, and
 * a notice strip that can close by itself. The question takes its state from the bag, and both of
 * its ways of closing end in TellAnswer. The notice chooses one of two layouts and sets its timers
 * before the base shows it.
 */
#include "ui/popup/boxes/table_boxes.h"

#include "studio/debug.h"
#include "ui/popup/boxes/timed_boxes.h"
#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<TableMessageBoxPopup> message_box(PopupType::TableMessageBox);
const PopupClass<NoticeMessage> notice_message(PopupType::NoticeMessage);

}  // namespace

bool TableMessageBoxPopup::ShowPopup() {
    const auto* type = GetParam().GetObject<E_MESSAGEBOX_TYPE>("Type");
    if (!type) {
        studio::QNDebug::LogErr("TableMessageBoxPopup", "ShowPopup - _vParam.IsExistKey(Type) is false");
        return false;
    }
    const auto* gc_key = GetParam().GetObject<int64_t>("gcKey");
    const auto* callback = GetParam().GetObject<OnCloseMessageBox>("callback");
    mGCKey = gc_key ? *gc_key : 0;
    mCloseCallback = callback ? *callback : nullptr;
    // Reset on each showing, so that an earlier answer isn't reported when the box now closes
    // without a press.
    mBtnType = Unknown;
    _textMsg->Set(GetParam().GetString("message"));
    if (_goOK) _goOK->SetActive(*type == E_MESSAGEBOX_TYPE::OK);
    if (_goYESNO) _goYESNO->SetActive(*type == E_MESSAGEBOX_TYPE::YESNO);
    return TablePopup::ShowPopup();
}

void TableMessageBoxPopup::Press(int button) {
    mBtnType = button;
    ClosePopup();
}

void TableMessageBoxPopup::ClosePopup() {
    TablePopup::ClosePopup();
    TellAnswer();
}

void TableMessageBoxPopup::ClosePopupImmediate() {
    TablePopup::ClosePopupImmediate();
    TellAnswer();
}

void TableMessageBoxPopup::TellAnswer() {
    // Emptied before the call, so one showing gives one answer at most.
    if (const auto answered = std::exchange(mCloseCallback, {})) answered(mBtnType, mGCKey);
}

bool NoticeMessage::ShowPopup() {
    const auto* type = GetParam().GetObject<Type>("Type");
    // A missing type, None and Normal all give the normal layout.
    const bool simple = type && *type == Type::Simple;
    if (_goNormal) _goNormal->SetActive(!simple);
    if (_goSimple) _goSimple->SetActive(simple);
    (simple ? _textMsgSimple : _textMsg)->Set(GetParam().GetString("message"));
    CloseInTime(*this, true);

    if (_goCloseBtn) _goCloseBtn->SetActive(false);
    // Otherwise a strip shown again after 7 seconds would get its button at 10 instead of 17.
    CancelCalls("close button");
    const auto reveal = [this] { _goCloseBtn->SetActive(true); };
    // With a play time of 5 the strip closes after 6 seconds, before this; with 20 the button
    // comes at 10 and the strip closes at 21.
    if (_goCloseBtn) After(10, reveal, engine::CallClock::Real, "close button");
    return TablePopup::ShowPopup();
}

}  // namespace ui
