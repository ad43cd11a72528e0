#pragma once

#include "table/cards/card_base.h"
#include "table/input/input_part.h"

namespace table {

// After a hand: buttons with the player's cards, which show one of them, or all, to the table.
class ShowCardButtonGroup : public InputPart {
public:
    void Set();
    void ClickButton(int index);  // -1: all cards

    void OnCreated() override;
    void OnShown() override;

private:
    engine::Ref<engine::Object> _btn1st, _btn2nd, _btnAll;
    engine::Ref<CardBase> _1stCard, _2ndCard;
    std::vector<engine::Ref<CardBase>> _allCards;
    double shown_at_ = 0;  // real time
    EXPOSE(ShowCardButtonGroup, _btn1st, _btn2nd, _btnAll, _1stCard, _2ndCard, _allCards, ClickButton)
};

}  // namespace table
