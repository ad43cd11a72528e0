#pragma once

#include "app/hot_keys.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace table {

// The keys for typing an amount, with a line that shows it.
class NumericPad : public engine::Component {
public:
    engine::Event<app::eNumericPad> KeyPressed;
    engine::Event<> CloseWanted;

    void ShowAmount(std::string_view digits, std::string_view short_text, bool allowed, bool chosen = false);
    // Big blinds have the decimal point, chips K, M and B.
    void SetBigBlinds(bool big_blinds);
    // The real key that does what the tick does.
    bool TakesEnter() const;

private:
    void OnKey(int key) { KeyPressed.Raise(app::eNumericPad(key)); }
    void OnClickClose() { CloseWanted.Raise(); }

    engine::Ref<engine::Text> _numericAmountText, _numericAmountTextSub;
    engine::Ref<engine::Button> _numericBtnDot, _numericBtnK, _numericBtnM, _numericBtnB;
    EXPOSE(NumericPad, _numericAmountText, _numericAmountTextSub, _numericBtnDot, _numericBtnK, _numericBtnM,
           _numericBtnB, OnKey, OnClickClose)
};

// Brass for an amount that is allowed, red for another.
engine::Color GetAmountColor(bool allowed);

enum class Typing { No, Chosen, Begun };

// An amount in its field, whose frame says whether it is being typed and allowed. Between the two lies the
// ground of a chosen amount, which the first digit replaces; with the text it holds the "caret".
void ShowTyped(engine::Text& text, std::string_view digits, bool allowed, Typing typing);

}  // namespace table
