#pragma once

#include "shop/offers/offer_view.h"

namespace shop {

// A day of what pays out daily.
class Item_Calender : public engine::Component {
public:
    void UpdateInfo(int day, bool isCheck, bool isPassed);

private:
    engine::Ref<engine::Text> _textNum;
    engine::Ref<engine::Image> _imgMark;
    EXPOSE(Item_Calender, _textNum, _imgMark)
};

// The card of a special offer in the shop. Phones have it as a row of their list, the PC lobby's page as a
// tile.
class Item_SpecialOffer : public OfferView {
public:
    void UpdateInfo(Item offer) override;

private:
    bool IsInShop() const override { return true; }
    void CheckCalender();
    void OncClick_OpenCalender() { _goCalender->SetActive(true); }
    void OncClick_CloseCalender() { _goCalender->SetActive(false); }

    engine::Ref<engine::Object> _goCalender, _obj_calender, _obj_calender_btn;
    EXPOSE(Item_SpecialOffer, _goCalender, _obj_calender, _obj_calender_btn, OncClick_OpenCalender,
           OncClick_CloseCalender)
};

class Item_SpecialOffer_pc : public Item_SpecialOffer {
    EXPOSE(Item_SpecialOffer_pc)
};

}  // namespace shop
