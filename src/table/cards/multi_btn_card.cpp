/*
 * Draws a card as number text and a suit icon, with a separate text style for hearts and diamonds.
 */
#include "table/cards/multi_btn_card.h"

namespace table {

void MultiBtnCard::DisplayCard(int32 cardValue, bool /*isHoldem*/) {
    SetCard(cardValue);
    _cardNumber->Set(CardDefine::GetCardNumberString(mNumber));
    _cardNumber->SetStyle(mSuit == Suit::Heart || mSuit == Suit::Diamond ? "card-number-red" : "card-number");
    const std::string icon = GetCardSuitIconName(mSuit);
    // A suit outside the four has no icon, and this call then leaves image and visibility as they
    // were.
    if (icon.empty()) return;
    _imageCard->Set("014.ingame", icon);
    Show(true);
}

std::string MultiBtnCard::GetCardSuitIconName(Suit suit) {
    constexpr const char* kIcons[] = {"icon_clover", "icon_diamond", "icon_heart", "icon_spade"};
    return size_t(suit) < std::size(kIcons) ? kIcons[size_t(suit)] : "";
}

void MultiBtnCard::Reset() {
    CardBase::Reset();
    _cardNumber->Clear();
}

}  // namespace table
