#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/shop.h"
#include "social/inbox/shell/inbox_page.h"
#include "ui/widgets/parts/countdown.h"

namespace social {

// One look of the cards: the player uses it, or may choose it.
class Item_CardDeck : public engine::Component {
public:
    void UpdateInfo(const packets::_s_card_info& deck);

private:
    void OnClickUse();
    void SetExpiredTime(int seconds);

    engine::Ref<engine::Image> imgCardDeck;
    engine::Ref<engine::Surface> _plate;
    engine::Ref<engine::Text> text_cardName, text_remainTime;
    engine::Ref<engine::Object> btn_Select,
        btn_Selected;              // the mark of the deck in use; the button of the others
    std::string plate_ = "panel";  // its style, with "-selected" for the deck in use
    packets::_s_card_info info;
    ui::Countdown time_left_{*this};
    EXPOSE(Item_CardDeck, imgCardDeck, _plate, text_cardName, text_remainTime, btn_Select, btn_Selected,
           plate_, OnClickUse)
};

// The player's card decks, the usual one first. The choice shows at all open tables at once.
class InBoxPage_CardDeck : public InboxPage {
public:
    void UpedatePage(const packets::List<packets::_s_card_info>& listed);

    void OnCreated() override;
    void OnShown() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> loopList_Main;
    packets::List<packets::_s_card_info> list_cardDeck;
    EXPOSE(InBoxPage_CardDeck, loopList_Main)
};

}  // namespace social
