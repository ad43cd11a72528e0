#pragma once

#include "shop/offers/special_offer_panel.h"
#include "ui/openers/shop.h"
#include "ui/popup/base_popup.h"

namespace shop {

// What the lobby offers a player who enters: one special offer, or the news that the series packages are
// there.
class SpecialOfferPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

private:
    void GoToPopup();     // to the shop's special offers
    void HideForAWeek();  // if the player wants that

    engine::Ref<SpecialOfferPanel> _panel;
    engine::Ref<engine::Object> _packageevent;
    engine::Ref<engine::Toggle> _checkButton;

    ui::OfferPopupType _offertype{};
    int32_t _product_num = 0;
    EXPOSE(SpecialOfferPopup, _panel, _packageevent, _checkButton, GoToPopup)
};

// An offer of the beginners' road, which the server makes at any time. One that comes meanwhile is shown
// next.
class SharkRoadOfferPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

private:
    engine::Ref<SpecialOfferPanel> _panel;
    EXPOSE(SharkRoadOfferPopup, _panel)
};

}  // namespace shop
