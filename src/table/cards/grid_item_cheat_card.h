#pragma once

#include "table/cards/card_base.h"

namespace table {

// A card of a deck that a developer puts together. A tap takes its check mark away, or gives it back.
class gridItem_CheatCard : public engine::Component {
public:
    void UpdateInfo(uint16 cardValue);
    bool GetCardCheck() const { return _isCheck; }
    uint16 GetCardIndex() const { return _cardValue; }

private:
    void OnClickCard() { Check(!_isCheck); }
    void Check(bool check);

    engine::Ref<engine::Image> _imageCheck;
    engine::Ref<CardBase> _imageCard;
    bool _isCheck = true;
    uint16 _cardValue = 0;
    EXPOSE(gridItem_CheatCard, _imageCheck, _imageCard, OnClickCard)
};

}  // namespace table
