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

class OfferChoice;

// A press on a tile chooses it. What there is to know, and the button that buys, stand beside the tiles.
class Item_SpecialOffer_pc : public OfferView {
public:
    void UpdateInfo(Item offer) override;

private:
    void OnClickChoose();
    engine::Ref<OfferChoice> Choice();

    engine::Ref<engine::Object> _goChosen;
    bool listens_ = false;
    EXPOSE(Item_SpecialOffer_pc, _goChosen, OnClickChoose)
};

class OfferDetail : public Item_SpecialOffer {
public:
    void UpdateInfo(Item offer) override;

private:
    engine::Ref<engine::Text> _textKicker;
    EXPOSE(OfferDetail, _textKicker)
};

// Around the tiles and the detail of the chosen one; at first, that is the first.
class OfferChoice : public engine::Component {
public:
    void Choose(int32_t number);
    int32_t Chosen() const { return number_; }
    engine::Event<> Changed;

    void OnCreated() override;
    void OnShown() override { Redraw(); }

private:
    void Redraw();

    engine::Ref<OfferDetail> _detail;
    int32_t number_ = 0;
    EXPOSE(OfferChoice, _detail)
};

}  // namespace shop
