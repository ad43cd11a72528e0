#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

namespace tournament {

// One prize: an amount with its icon, so many tickets, or a thing. In a layout: <TournamentPrizeItem/>, as
// wide as its content.
class TournamentPrizeItem : public engine::Component {
public:
    void SetPrizeItem(packets::_e_currency rewardType, packets::int64 rewardAmount,
                      std::string_view rewardName, bool isBubble = false, bool is2ndTournament = false,
                      bool hasBounty = false);

private:
    void ShowAmount(packets::_e_currency type, packets::int64 amount, bool hasBounty);

    engine::Ref<engine::Object> _goPrize, _goTextTicket, _goTextPrizeMerchandise, _obj_BubbleIcon;
    engine::Ref<engine::Text> _textPrize, _textTicket, _textPrizeMerchandise;
    engine::Ref<engine::Image> _imageItem, _icon_Ticket;
    EXPOSE(TournamentPrizeItem, _goPrize, _goTextTicket, _goTextPrizeMerchandise, _obj_BubbleIcon, _textPrize,
           _textTicket, _textPrizeMerchandise, _imageItem, _icon_Ticket)
};

}  // namespace tournament
