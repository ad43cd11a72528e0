/*
 * Turns one card by a single value: symbolID is empty while it lies closed, and Reset and Open
 * both go through SetTurned so that the button follows it.
 */
#include "slots/machines/1085/pick_game_card_1085.h"

namespace slots::machine1085 {

// Only a card that lies face down can be touched.
void PickGameCard1085::SetTurned(const std::string& symbol) {
    symbolID = symbol;
    GetObject().Get<engine::Button>()->SetSolid(symbol.empty());
}

void PickGameCard1085::Reset() {
    SetTurned({});
    animator->Play("Closed");
}

void PickGameCard1085::Open(const PickGameInfo& card, bool dimmed) {
    SetTurned(card.symbolID);
    multiple->SetActive(card.isMultiple);
    // The faces are compared with symbolID, so SetTurned has to come first.
    for (const auto& face : faces) face->GetObject().SetActive(face->SymbolID() == symbolID);
    animator->Play(dimmed ? "Missed" : "Open");
}

}  // namespace slots::machine1085
