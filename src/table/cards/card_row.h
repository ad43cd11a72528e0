#pragma once

#include <span>
#include <vector>

#include "table/cards/card_base.h"

namespace table {

using CardRow = std::vector<engine::Ref<CardBase>>;

// Fills a row of still cards from the left, and hides the rest of it. A card that isn't known lies face down.
void ShowCards(const CardRow& row, std::span<const int32> values, int64 gcKey = 0);

}  // namespace table
