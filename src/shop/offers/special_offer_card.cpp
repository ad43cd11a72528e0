/*
 * Fills the cards, tiles and detail that show special offers in the shop. In the PC lobby
 * OfferChoice holds the chosen number: a pressed tile hands its own number up, the choice redraws
 * the detail and raises Changed, and the tiles then set or clear their marks. Overrides of
 * UpdateInfo call the base first, because Offer() returns the new offer only after that.
 */
#include "shop/offers/special_offer_card.h"

#include "engine/ui/layout.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/offer_texts.h"

namespace shop {

void Item_Calender::UpdateInfo(int day, bool isCheck, bool isPassed) {
    _textNum->Set(std::to_string(day));
    _imgMark->GetObject().SetActive(isPassed);
    // A day that isn't said yet shows its number alone; isCheck doesn't matter then.
    if (!isPassed) return;
    _imgMark->Set("icons", isCheck ? "check" : "close");
    _imgMark->SetTint(engine::Styles::Color(isCheck ? "green" : "red"));
}

void Item_SpecialOffer::UpdateInfo(Item offer) {
    OfferView::UpdateInfo(std::move(offer));
    const bool pays = IsDaily(*Offer()) && !Offer()->_special_reward_str.empty();
    // A card that is given another offer must not keep the old calendar open.
    OncClick_CloseCalender();
    _obj_calender_btn->SetActive(pays);
    if (pays) CheckCalender();
}

// "1||0": collected on the first day, not yet said of the second, missed on the third.
void Item_SpecialOffer::CheckCalender() {
    if (!_obj_calender) return;
    while (_obj_calender->ChildCount() > 0) _obj_calender->Child(0).Destroy();
    std::string_view days = Offer()->_special_reward_str;
    for (int day = 1; day <= Offer()->_special_benefit_day; ++day) {
        const std::string_view state = days.substr(0, days.find('|'));
        // Takes the separator along, but never more than is left. After the last entry days stays
        // empty, so the remaining days count as not yet said.
        days.remove_prefix(std::min(days.size(), state.size() + 1));
        engine::Layouts::Build<Item_Calender>(*_obj_calender)->UpdateInfo(day, state == "1", !state.empty());
    }
}

// --- In the PC lobby

engine::Ref<OfferChoice> Item_SpecialOffer_pc::Choice() {
    for (engine::Object* above = GetObject().Parent(); above; above = above->Parent())
        if (const auto choice = above->Get<OfferChoice>()) return choice;
    return {};
}

void Item_SpecialOffer_pc::UpdateInfo(Item offer) {
    OfferView::UpdateInfo(std::move(offer));
    const auto choice = Choice();
    const auto mark = [this, choice] {
        _goChosen->SetActive(choice && choice->Chosen() == Offer()->_itemNum);
    };
    mark();
    // Subscribes once, however often the tile is filled; mark reads Offer() when it runs and so
    // follows the present offer. Without a choice above, listens_ stays false and a later call can
    // still subscribe.
    if (choice && !std::exchange(listens_, true)) choice->Changed.Add(this, mark);
}

void Item_SpecialOffer_pc::OnClickChoose() {
    if (const auto choice = Choice()) choice->Choose(Offer()->_itemNum);
}

void OfferDetail::UpdateInfo(Item offer) {
    Item_SpecialOffer::UpdateInfo(std::move(offer));
    _textKicker->Set(OfferKicker(*Offer()));
}

void OfferChoice::OnCreated() { ShopLists::Instance()->OffersChanged.Add(this, &OfferChoice::Redraw); }

void OfferChoice::Choose(int32_t number) {
    number_ = number;
    Redraw();
}

void OfferChoice::Redraw() {
    const Items offers = ShopLists::Instance()->Goods(ShopTab::SPECIAL);
    _detail->GetObject().SetActive(!offers.empty());
    if (offers.empty()) return;
    const auto chosen = std::ranges::find(offers, number_, [](const Item& offer) { return offer->_itemNum; });
    const Item& shown = chosen == offers.end() ? offers.front() : *chosen;
    // A number that is gone, or the 0 at the start, has fallen back to the first offer. It is
    // stored before Changed is raised, since the tiles compare with Chosen().
    number_ = shown->_itemNum;
    _detail->UpdateInfo(shown);
    Changed.Raise();
}

}  // namespace shop
