#pragma once

#include "engine/anim/figure.h"
#include "table/model/card_define.h"

namespace table::CardDefine {

// Gives a figure the card's face and shows it: in the design chosen for that table, or in the general one.
void SetCardImage(const engine::Ref<engine::Figure>& sg, Suit suit, Number number, int64 gcKey);
void SetCardImage(const engine::Ref<engine::Figure>& sg, Suit suit, Number number);

}  // namespace table::CardDefine
