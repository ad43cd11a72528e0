#pragma once

#include "engine/ui/text.h"
#include "table/cards/card_base.h"

namespace table {

// A card small enough for a table's button: its number above the sign of its suit.
class MultiBtnCard : public CardBase {
public:
    void DisplayCard(int32 cardValue, bool isHoldem);
    void DisplayCard(Number number, Suit suit) override { DisplayCard(Card(number, suit).Value(), true); }
    static std::string GetCardSuitIconName(Suit suit);
    void Reset() override;

private:
    engine::Ref<engine::Text> _cardNumber;
    EXPOSE(MultiBtnCard, _cardNumber)
};

}  // namespace table
