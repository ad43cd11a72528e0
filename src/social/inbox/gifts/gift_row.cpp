/*
 * Fills one row of the gift list and passes its clicks on: accepting goes to the page above, which
 * does the collecting, and the profile button opens the sender's profile.
 */
#include "social/inbox/gifts/gift_row.h"

#include "social/inbox/gifts/gift_texts.h"
#include "social/inbox/gifts/inbox_page_gift.h"
#include "social/inbox/shell/time_left.h"
#include "ui/openers/people.h"

namespace social {

void gridItem_Inbox_GiftItem::Set(const packets::_s_inbox_gitf_info& gift, bool on_its_way) {
    const GiftText text = TextOf(gift);
    gift_ = gift;
    // The date from TextOf replaces the gift's own: it is empty for codes without a limit, and
    // InBoxPage_Gift::Collect, which gets this copy, would otherwise turn such a gift down as
    // expired.
    gift_.end_date = text.end_date;
    userNo = text.sender;
    _icon->Set(GiftIcon(text.currency, gift.tick_name, gift.cnt));
    _textTitle->Set(text.title);
    _textMessage->Set(text.body);
    _textMessage->Show(!text.body.empty());
    btn_recive->SetInteractable(!on_its_way);
    btn_Message->Show(userNo != 0);
    obj_Unread->SetActive(gift.is_read == 1);
    ShowTimeLeft(time_left_, _textTime, text.end_date);
}

void gridItem_Inbox_GiftItem::OnClickAcceptButton() {
    if (const auto page = GetObject().GetAbove<InBoxPage_Gift>()) page->Collect(gift_);
}

void gridItem_Inbox_GiftItem::OnClickProfile() {
    if (userNo != 0) ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, userNo, 0);
}

}  // namespace social
