#include "table/input/numeric_pad.h"

#include "engine/draw/styles.h"

namespace table {

void NumericPad::ShowAmount(std::string_view digits, std::string_view short_text, bool allowed) {
    _numericAmountText->Set(digits);
    _numericAmountText->SetColor(GetAmountColor(allowed));
    _numericAmountTextSub->Set(short_text);
}

void NumericPad::SetBigBlinds(bool big_blinds) {
    _numericBtnDot->SetInteractable(big_blinds);
    for (const auto& unit : {_numericBtnK, _numericBtnM, _numericBtnB}) unit->SetInteractable(!big_blinds);
}

engine::Color GetAmountColor(bool allowed) { return engine::Styles::Color(allowed ? "brass" : "red"); }

}  // namespace table
