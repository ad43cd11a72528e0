#pragma once

#include "engine/content/web_pictures.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "ui/popup/base_popup.h"

namespace social {

// A live event's ticket, above the inbox: what it is good for, and handing it in.
class TicketPage_DetailInfoPopup : public ui::BasePopupMonoBehaviour {
public:
    void Show(const packets::P_MTT_Ticket_Detail_RES& detail, const packets::P_Ticket_List_V2& ticket);
    void UpdateState_Delete();  // it was handed in

private:
    void ShowButtons(bool used);
    void LoadPicture();
    void OnClickUseOnline();
    void OnClickConfirm();

    engine::Ref<engine::Surface> _ticket;
    engine::Ref<engine::Image> _picture;  // the event's own, in place of the drawn one
    engine::Ref<engine::Text> _textPictureTitle, _textTicketTitle, _textTicketDate, _textSerial, _textEndDate,
        _textContents;
    engine::Ref<engine::Object> _btn_UseOnline, _btn_Confirm, _btn_exprie;

    packets::P_MTT_Ticket_Detail_RES _curInfo;
    packets::P_Ticket_List_V2 _listInfo;
    engine::WebPictures::Load load_;
    EXPOSE(TicketPage_DetailInfoPopup, _ticket, _picture, _textPictureTitle, _textTicketTitle,
           _textTicketDate, _textSerial, _textEndDate, _textContents, _btn_UseOnline, _btn_Confirm,
           _btn_exprie, OnClickUseOnline, OnClickConfirm, DisablePopup)
};

}  // namespace social
