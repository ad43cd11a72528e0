/*
 * Declares the row for a ticket in the box; its buttons find the popup through the popup manager,
 * so the row holds no pointer to it.
 */
#pragma once

#include "engine/core/routine.h"
#include "engine/data/dates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace tournament {

// One kind of ticket in the box: how many, and for how long still.
class gridItem_TicketBox : public engine::Component {
public:
    void SetItemInfo(const packets::P_Ticket_List_V2& info);

    // Starts the countdown anew from the stored ticket.
    void OnShown() override { Tick(); }

private:
    void OnClickEnterButton();
    void OnClickTicketInfoButton();
    void Tick();
    engine::Routine DoUpdateTime(engine::UtcTime end);

    engine::Ref<engine::Object> _goNormal, _goLive, _goTicketCount, _goLiveEventButton;
    engine::Ref<engine::Text> _textTicketName, _textExpireTime, _textCount;
    engine::Ref<engine::Image> _imageTicket;
    // A copy, so the countdown and the buttons don't depend on the box's list, which each reply
    // replaces.
    packets::P_Ticket_List_V2 _info;
    // Holds one countdown at a time.
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(gridItem_TicketBox, _goNormal, _goLive, _goTicketCount, _goLiveEventButton, _textTicketName,
           _textExpireTime, _textCount, _imageTicket, OnClickEnterButton, OnClickTicketInfoButton)
};

}  // namespace tournament
