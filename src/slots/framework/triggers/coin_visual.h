#pragma once

#include <string>
#include <vector>

#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// For coins with parts of their own, in the symbol's layout: a label for each jackpot, and a text for every
// other value. Plain coins need none: their picture carries the value.
class CoinVisual : public engine::Component {
public:
    virtual void SetValue(const std::string& value);
    const std::string& GetValue() const { return value; }
    virtual void HideAll();
    virtual void ShowDP(const std::string& amount);       // anything but a jackpot
    virtual void ChangeVisualColor(engine::Color color);  // of what shows the value
    virtual void ChangeTextColor(engine::Color color);
    engine::Ref<engine::Text> GetCoinText() const { return coinText; }
    void ChangeCoinText(int32 index);  // of several texts

    void OnCreated() override;
    void OnHidden() override;

protected:
    virtual void OnVisualActivationChangeHandler(Symbol& symbol, SymbolVisualType type, bool activation);
    engine::Ref<engine::Object> LabelOf(const std::string& jackpot) const;

    engine::Ref<Symbol> symbol;

private:
    engine::Ref<engine::Object> grand, mega, major, minor, mini;
    std::vector<engine::Ref<engine::Text>> coinTextList;
    engine::Ref<engine::Text> coinText;  // the one in use
    bool resetValueOnDisable = false;
    int32 idleOrder = 0, hitOrder = 1;
    std::string value;
    EXPOSE(CoinVisual, grand, mega, major, minor, mini, coinTextList, resetValueOnDisable, idleOrder,
           hitOrder)
};

}  // namespace slots
