/*
 * Lays a hand or a board out on the card views below this widget. ShowHole settles spacing and
 * count, and Lay then sets every view anew, so nothing of the hand drawn before remains.
 */
#include "handhistory/rows/card_line.h"

#include <algorithm>

#include "app/text/hands.h"
#include "engine/ui/container.h"
#include "table/cards/card_base.h"

namespace handhistory {

void CardLine::ShowHole(const Cards& cards, bool omaha, const Cards& best) {
    constexpr float kHoldemSpacing = 2;
    // Three known cards already mean a four-card hand, even without the omaha flag.
    const bool four = omaha || cards.size() > 2;
    GetObject().Get<engine::Row>()->SetSpacing({four ? omahaSpacing : kHoldemSpacing, 0});
    Lay(cards, four ? kMostHoleCards : 2, best);
}

void CardLine::Lay(const Cards& cards, size_t count, const Cards& best) {
    const auto views = GetObject().GetAllBelow<table::CardBase>(true);
    for (size_t i = 0; i < views.size(); ++i) {
        table::CardBase& view = *views[i];
        // With a count of 2 and one card given, the second view gets kHiddenCard and shows its
        // back.
        const auto card = i < cards.size() ? cards[i] : app::kHiddenCard;
        view.ResetValue();
        if (card < app::kHiddenCard)
            view.DisplayCard(card);
        else
            view.DisplayCardBack();
        view.ShowShadow(count == kMostHoleCards && omahaSpacing < 0);
        view.SetGrayColor(false);
        view.ShowSelectEffect(!best.empty(), std::ranges::count(best, card) > 0);
        view.Show(i < count);
    }
}

}  // namespace handhistory
