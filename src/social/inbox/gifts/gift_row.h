/*
 * Declares the row for one waiting gift, which keeps a copy of what it shows so that its buttons
 * can act on it later.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/account.h"
#include "ui/widgets/parts/countdown.h"

namespace social {

// A gift that waits.
class gridItem_Inbox_GiftItem : public engine::Component {
public:
    void Set(const packets::_s_inbox_gitf_info& gift, bool on_its_way = false);

private:
    void OnClickAcceptButton();
    void OnClickProfile();

    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _textTitle, _textMessage, _textTime;
    engine::Ref<engine::Object> obj_Unread;
    engine::Ref<engine::Button> btn_recive;
    engine::Ref<engine::Button> btn_Message;  // to the player who has sent it

    // As last given to Set, but with the end date that TextOf settled on.
    packets::_s_inbox_gitf_info gift_;
    // 0 when no player sent the gift; btn_Message is then hidden.
    packets::int64 userNo = 0;
    ui::Countdown time_left_{*this};
    EXPOSE(gridItem_Inbox_GiftItem, _icon, _textTitle, _textMessage, _textTime, obj_Unread, btn_recive,
           btn_Message, OnClickAcceptButton, OnClickProfile)
};

}  // namespace social
