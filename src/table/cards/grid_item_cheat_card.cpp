/*
 * Shows one card of a deck with its check mark, which each update sets again.
 */
#include "table/cards/grid_item_cheat_card.h"

namespace table {

void gridItem_CheatCard::UpdateInfo(uint16 cardValue) {
    _cardValue = cardValue;
    _imageCard->DisplayCard(cardValue);
    Check(true);
    GetObject().SetActive(true);
}

void gridItem_CheatCard::Check(bool check) {
    _isCheck = check;
    _imageCheck->Show(check);
}

}  // namespace table
