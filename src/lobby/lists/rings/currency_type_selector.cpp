/*
 * Keeps two toggles as one choice, stored as "TRUE" for coins and "FALSE" for poker chips.
 * Reading, storing and tapping all end in Show, which sets the toggles silently so that OnToggle
 * isn't called again.
 */
#include "lobby/lists/rings/currency_type_selector.h"

#include "engine/store/preferences.h"

namespace lobby {

using TYPE = CurrencyTypeSelector::TYPE;

void CurrencyTypeSelector::OnCreated() {
    _toggle_CoinType->Changed.Add(this, [this](bool on) { OnToggle(TYPE::COIN, on); });
    _toggle_PokerChipType->Changed.Add(this, [this](bool on) { OnToggle(TYPE::POKERCHIP, on); });
}

TYPE CurrencyTypeSelector::GetSelectedType() {
    // With nothing stored yet, the choice is coins.
    return Show(engine::StoredPreferences().GetText(Key(), "TRUE") == "TRUE" ? TYPE::COIN : TYPE::POKERCHIP);
}

TYPE CurrencyTypeSelector::ManualChangeType(TYPE type) {
    engine::StoredPreferences().SetText(Key(), type == TYPE::COIN ? "TRUE" : "FALSE");
    return Show(type == TYPE::COIN ? TYPE::COIN : TYPE::POKERCHIP);
}

TYPE CurrencyTypeSelector::Show(TYPE type) {
    curType = type;
    (type == TYPE::COIN ? _toggle_CoinType : _toggle_PokerChipType)->SetSilent(true);
    (type == TYPE::COIN ? _toggle_PokerChipType : _toggle_CoinType)->SetSilent(false);
    return type;
}

void CurrencyTypeSelector::OnToggle(TYPE type, bool on) {
    // The toggle that goes off is ignored, so a choice calls back once.
    if (!on) return;
    ManualChangeType(type);
    if (_curCallback) _curCallback(type);
}

}  // namespace lobby
