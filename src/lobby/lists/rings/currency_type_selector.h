#pragma once

#include <functional>

#include "engine/ui/toggle.h"
#include "ui/openers/enums.h"

namespace lobby {

// Switches a list between games for coins and games for poker chips, and remembers the choice between runs.
// Selectors with the same key share it: <CurrencyTypeSelector UNIQE_KEY_VALUE="_NLH"/>.
class CurrencyTypeSelector : public engine::Component {
public:
    using TYPE = ui::enums::CurrencyTypeSelector::TYPE;

    // The stored choice, which lists go by when they open. The toggles show it from then on.
    TYPE GetSelectedType();
    TYPE GetCurrentSelectedType() const { return curType; }
    // Stores and shows a choice without calling back. NONE counts as poker chips.
    TYPE ManualChangeType(TYPE type);
    // Hears only what the player does.
    void SetSelector(std::function<void(TYPE)> callback) { _curCallback = std::move(callback); }
    void SetKey(std::string suffix) { UNIQE_KEY_VALUE = std::move(suffix); }

    void OnCreated() override;
    void OnShown() override { GetSelectedType(); }

private:
    std::string Key() const { return "CURRENCY_TYPE_SELECTOR" + UNIQE_KEY_VALUE; }
    TYPE Show(TYPE type);
    void OnToggle(TYPE type, bool on);

    engine::Ref<engine::Toggle> _toggle_CoinType, _toggle_PokerChipType;
    std::string UNIQE_KEY_VALUE;
    std::function<void(TYPE)> _curCallback;
    TYPE curType = TYPE::COIN;
    EXPOSE(CurrencyTypeSelector, _toggle_CoinType, _toggle_PokerChipType, UNIQE_KEY_VALUE)
};

}  // namespace lobby
