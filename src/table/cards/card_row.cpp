/*
 * Fills a row of cards; values beyond its length are ignored.
 */
#include "table/cards/card_row.h"

namespace table {

void ShowCards(const CardRow& row, std::span<const int32> values, int64 gcKey) {
    for (size_t i = 0; i < row.size(); ++i) {
        CardBase& card = *row[i];
        card.Reset();
        card.GetObject().SetActive(i < values.size());
        if (i >= values.size()) continue;
        card.SetGCKey(gcKey);
        CardDefine::IsFaceValue(values[i]) ? card.DisplayCard(values[i]) : card.DisplayCardBack();
        // DisplayCardBack changes the picture only, and Reset has hidden the card.
        card.Show();
    }
}

}  // namespace table
