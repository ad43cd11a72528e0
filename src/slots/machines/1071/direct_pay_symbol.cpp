/*
 * Keeps the price tag on a symbol in step with that symbol. The tag listens to its symbol's value
 * and visual, while the machine's paint calls set or count up the number and splash the tag.
 */
#include "slots/machines/1071/direct_pay_symbol.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/machines/1071/values.h"

namespace slots::machine1071 {

using engine::Tween;

void DirectPaySymbol1071::OnCreated() {
    Component::OnCreated();
    const engine::Ref<Symbol> symbol = GetObject().GetAbove<Symbol>();
    if (!symbol) return;
    symbol->onExtraValueChange.Add(this, &DirectPaySymbol1071::OnValueChange);
    symbol->onVisualActivationChange.Add(this, &DirectPaySymbol1071::OnVisualChange);
    // A value set before the handlers were added raises no event here, so it is shown by hand.
    OnValueChange(symbol->extraValue);
}

void DirectPaySymbol1071::OnValueChange(const std::string& value) {
    tag->SetActive(!value.empty());
    if (!value.empty()) SetDp(std::atoll(value.c_str()));
}

// The price is pale where nobody pays it.
void DirectPaySymbol1071::OnVisualChange(Symbol& symbol, SymbolVisualType visualType, bool isOn) {
    if (isOn && visualType != SymbolVisualType::Stop) unsold->SetActive(symbol.GetVisual() == UNSOLD);
}

void DirectPaySymbol1071::IncreaseDp(float time, int64 value) {
    // The mark follows the number as it counts: from 800 to 1200 it comes on at 1000. Without
    // counting time it is set directly below.
    SetNumber(*dpText, value, {.countingTime = time},
              [this](const NumberStatus&, int64 now) { SetBigWinDP(now >= CHECK_BIG_NUM); });
    if (time <= 0) SetBigWinDP(value >= CHECK_BIG_NUM);
}

void DirectPaySymbol1071::Splash(const std::string& style) {
    splash->SetStyle(style);
    // The tag ends at scale 1 and the splash faded out, ready for another splash.
    engine::Sequence()
        .Then(*splash, Tween::Fade(1), {.seconds = 0.08})
        .With(*tag, Tween::Scale(1.35f), {.seconds = 0.12, .ease = engine::Ease::OutQuad})
        .Then(*splash, Tween::Fade(0), {.seconds = 0.5})
        .With(*tag, Tween::Scale(1), {.seconds = 0.25, .ease = engine::Ease::InOutQuad})
        .Start(*this);
}

}  // namespace slots::machine1071
