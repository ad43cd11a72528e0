/*
 * Turns every card found below this object to its back, on creation and on request.
 */
#include "table/cards/stremming_hand_protecter.h"

#include "table/cards/card_base.h"

namespace table {

void StremmingHandProtecter::Refresh() {
    for (const auto& card : GetObject().GetAllBelow<CardBase>(true)) card->DisplayCardBack();
}

}  // namespace table
