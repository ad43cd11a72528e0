/*
 * Shows a typed amount and lets its field tell the state of the typing: the text's colour, the
 * ground, the caret and the frame all follow from two inputs, whether the amount is allowed and
 * how far the typing has got.
 */
#include "table/input/numeric_pad.h"

#include "engine/draw/styles.h"
#include "engine/ui/surface.h"
#include "engine/ui/ui.h"

namespace table {

void NumericPad::ShowAmount(std::string_view digits, std::string_view short_text, bool allowed, bool chosen) {
    if (_numericAmountText)
        ShowTyped(*_numericAmountText, digits, allowed, chosen ? Typing::Chosen : Typing::Begun);
    _numericAmountTextSub->Set(short_text);
}

void NumericPad::SetBigBlinds(bool big_blinds) {
    _numericBtnDot->SetInteractable(big_blinds);
    for (const auto& unit : {_numericBtnK, _numericBtnM, _numericBtnB}) unit->SetInteractable(!big_blinds);
}

bool NumericPad::TakesEnter() const {
    engine::UiInput& input = engine::Ui::Get().input;
    // Stops at the first key that is taken, so one call uses up at most one of the two.
    return input.Take(engine::Key::Return, GetObject()) || input.Take(engine::Key::KeypadEnter, GetObject());
}

engine::Color GetAmountColor(bool allowed) { return engine::Styles::Color(allowed ? "brass" : "red"); }

void ShowTyped(engine::Text& text, std::string_view digits, bool allowed, Typing typing) {
    const bool chosen = typing == Typing::Chosen;
    text.Set(digits);
    // A chosen amount is in ink even when it isn't allowed; then only the frame, "well-wrong",
    // says so.
    text.SetColor(chosen ? engine::Styles::Color("ink") : GetAmountColor(allowed));
    engine::Object& ground = *text.GetObject().Parent();
    ground.Get<engine::Surface>()->SetStyle(chosen ? "amount-chosen" : "");
    ground.Find("caret")->SetActive(typing == Typing::Begun);
    ground.Parent()->GetAbove<engine::Surface>()->SetStyle(typing == Typing::No ? "well"
                                                           : allowed            ? "well-typing"
                                                                                : "well-wrong");
}

}  // namespace table
