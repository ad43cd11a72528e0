#pragma once

#include "engine/data/random.h"
#include "studio/singleton.h"
#include "table/model/card.h"

namespace devtools {

// The deck that test screens deal from. Its last card is the top one.
class TestCardDeckManager : public studio::QNMonoSingleton<TestCardDeckManager> {
public:
    void OnCreated() override { Reset(); }
    // All 52 cards, in a new order.
    void Reset() {
        _cardDeckList.clear();
        for (int value = 0; value < table::CardDefine::kHiddenValue; ++value)
            _cardDeckList.push_back(table::Card::FromValue(value));
        engine::Shuffle(_cardDeckList);
    }
    // Begins anew when the last one has gone.
    table::Card GetCard() {
        if (_cardDeckList.empty()) Reset();
        const table::Card card = _cardDeckList.back();
        _cardDeckList.pop_back();
        return card;
    }

private:
    std::vector<table::Card> _cardDeckList;
    EXPOSE(TestCardDeckManager)
};

}  // namespace devtools
