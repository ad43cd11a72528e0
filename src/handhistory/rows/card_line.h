#pragma once

#include "engine/ui/widget.h"
#include "handhistory/model/hand.h"

namespace handhistory {

// The cards of one hand or board, side by side. Its children are the card views.
class CardLine : public engine::Widget {
public:
    // Cards that aren't given or weren't shown lie face down. Where `best` names cards, those are lit and the
    // others dimmed.
    void ShowHole(const Cards& cards, bool omaha, const Cards& best = {});
    void ShowBoard(const Cards& cards, const Cards& best = {}) { Lay(cards, kBoardCards, best); }

private:
    void Lay(const Cards& cards, size_t count, const Cards& best);

    float omahaSpacing = 2;  // below 0 where four cards have to overlap
    EXPOSE(CardLine, omahaSpacing)
};

}  // namespace handhistory
