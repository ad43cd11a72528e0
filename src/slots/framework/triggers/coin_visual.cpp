/*
 * Shows a coin symbol's extra value either as a jackpot label or as text. The symbol's events
 * drive it: a new value hides everything and then shows the one part that fits, and a change of
 * visual moves the symbol in front or back.
 */
#include "slots/framework/triggers/coin_visual.h"

#include "engine/ui/image.h"

namespace slots {

void CoinVisual::OnCreated() {
    // Chooses the text in use first, since SetValue below hides and fills it.
    ChangeCoinText(0);
    symbol = GetObject().GetAbove<Symbol>();
    if (!symbol) return;
    symbol->onExtraValueChange.Add(this, [this](const std::string& text) { SetValue(text); });
    symbol->onVisualActivationChange.Add(this, [this](Symbol& shown, SymbolVisualType type, bool activation) {
        OnVisualActivationChangeHandler(shown, type, activation);
    });
    // The event tells only of later changes; the value the symbol already has is fetched here.
    SetValue(symbol->extraValue);
}

void CoinVisual::OnHidden() {
    if (resetValueOnDisable && symbol) SetValue(symbol->extraValue);
}

engine::Ref<engine::Object> CoinVisual::LabelOf(const std::string& jackpot) const {
    const std::pair<const char*, engine::Ref<engine::Object>> labels[] = {
        {"grand", grand}, {"mega", mega}, {"major", major}, {"minor", minor}, {"mini", mini}};
    // The match is exact, in lower case. A jackpot whose label the layout leaves out gives a null
    // reference, just like an ordinary amount, and so is shown as text.
    for (const auto& [name, label] : labels)
        if (jackpot == name) return label;
    return {};
}

void CoinVisual::HideAll() {
    for (const auto& label : {grand, mega, major, minor, mini})
        if (label) label->SetActive(false);
    coinText->Hide();
}

void CoinVisual::SetValue(const std::string& text) {
    HideAll();
    value = text;
    if (value.empty()) return;
    if (const engine::Ref<engine::Object> label = LabelOf(value))
        label->SetActive(true);
    else
        ShowDP(value);
}

void CoinVisual::ShowDP(const std::string& amount) {
    coinText->Show();
    coinText->Set(amount);
}

void CoinVisual::ChangeVisualColor(engine::Color color) {
    const engine::Ref<engine::Object> label = LabelOf(value);
    if (!label) return ChangeTextColor(color);
    if (const auto image = label->Get<engine::Image>()) image->SetTint(color);
}

void CoinVisual::ChangeTextColor(engine::Color color) { coinText->SetColor(color); }

void CoinVisual::ChangeCoinText(int32 index) {
    for (const auto& text : coinTextList) text->Hide();
    // A negative index turns into a huge size_t and ends here as well. All texts are then hidden,
    // but the one in use before remains the target of ShowDP.
    if (size_t(index) >= coinTextList.size()) return;
    coinText = coinTextList[size_t(index)];
    coinText->Show();
}

void CoinVisual::OnVisualActivationChangeHandler(Symbol& shown, SymbolVisualType type, bool activation) {
    // Only the start of these three visuals raises the order; the end of one, or the start of
    // another kind, puts it back to idleOrder.
    const bool inFront = activation && (type == SymbolVisualType::Appear || type == SymbolVisualType::Hit ||
                                        type == SymbolVisualType::Etc1);
    shown.SetAdditionalSortingOrder(inFront ? hitOrder : idleOrder);
}

}  // namespace slots
