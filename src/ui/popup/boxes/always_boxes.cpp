/*
 * Ties three kinds of standing notice to their classes, and answers their buttons: one closes the
 * notice, the other quits the program.
 */
#include "ui/popup/boxes/always_boxes.h"

#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace ui {
namespace {

const PopupClass<NoticePopup> notice(PopupType::Notice);
const PopupClass<GiftBoxPopup> gift_box(PopupType::GiftBox);
const PopupClass<MultiLoginPopup> multi_login(PopupType::MultiLogin);

}  // namespace

void NoticePopup::OnClickClose() { ClosePopup(); }

void MultiLoginPopup::OnClickQuit() { Host().Quit(); }

}  // namespace ui
